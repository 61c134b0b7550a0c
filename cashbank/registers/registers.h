// A register is a cash desk or a bank account: a record of KASA, with its receipts and payouts in KASA_OBR.
#pragma once

#include "platform/text/text.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

// Values of the field typ.
namespace register_kind {
inline constexpr std::string_view cash_desk = "k", bank = "b";
}

// The direction of a document is not stored with it: it is the field oper_kier of its type.
namespace direction {
inline constexpr std::string_view receipt = "s", payout = "z";

constexpr std::string_view opposite(std::string_view direction)
{
    return direction == receipt ? payout : receipt;
}
}

// "Cash desk" or "bank" in the forms that Polish sentences need.
struct RegisterWords {
    Text name, genitive, accusative, plural_genitive;
    Text of_document, of_documents; // the adjective in the genitive
};
const RegisterWords& words_for(std::string_view typ);

// The documents of a register whose key in an order of KASA_OBR goes on with `parts`.
template <class... Parts> Range in_register(Order& order, const table::Kasa& kasa, const Parts&... parts)
{
    return order.range(kasa.przeds, kasa.zaklad, kasa.typ, kasa.numer_ks, parts...);
}

bool has_documents(const table::Kasa& kasa);

// Stores the definition of a register: a new one, on which the cursor then stands, or the one under the cursor. Its balances
// move by the change of the opening balances. False: nothing was written.
bool Zastap(bool dodaj, const table::Kasa& edited, table::Kasa& kasa);

// Deletes the documents of a register, then the register with its bank statements. False when the user stops that: the
// balances then agree with the documents that are left.
bool Usun_poz(table::Kasa& kasa);

}
