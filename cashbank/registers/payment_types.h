// The document types that a receipt or a payout can have.
#pragma once

#include "platform/text/text.h"

#include <optional>

namespace dorva {

struct NewNumber;

struct PaymentType {
    std::string symbol, name, direction;
    bool is_foreign; // for registers in another currency than PLN
};
using PaymentTypes = std::vector<PaymentType>;

// Of the current establishment, by symbol: those that suit a currency and a direction, where these are given.
PaymentTypes payment_types(std::optional<std::string> currency = {}, std::string_view direction = {});
Lines menu_lines(const PaymentTypes& types, std::string_view separator);
void tell_no_payment_types(std::string_view currency); // and where they are defined

// The list of a field for a symbol, two rows below it.
struct PaymentTypeList {
    PaymentTypes types;
    int field_row;
    std::string_view separator = " |";
};
// Accepts a typed symbol that the list has. Otherwise, and always with `walid`, the user chooses one. On true `number` is the
// type's next number; false: the user has chosen none.
bool Kas_spr_dok(bool walid, std::string& symbol, NewNumber& number, const PaymentTypeList& list);

}
