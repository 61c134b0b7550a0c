// How printed transfer orders and payment demands get into their register.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

namespace registered { // kinds of entry, the field co
inline constexpr std::string_view transfer = "1", demand = "2", interest_demand = "3", note_demand = "4";
}

struct RegisterEntry {
    std::string_view co;
    std::string oper_kier, kontrahent;
    Date data;
    Money wartosc;
    std::string waluta, tytulem;
    std::string opis{};
    bool ewidencjonowac = false; // without a question, whatever rr_ewid_p says
    bool split_pay = false;
    Money kw_podatku{};
};

// Registers it when rr_ewid_p says so, which may ask. Gives its reference number; nothing when it was not written.
std::optional<std::string> Add_przel(const RegisterEntry& entry);

bool registers_printouts(); // false when rr_ewid_p keeps the register empty

// For callers that decide before they print, and register afterwards.
bool wants_registered(const std::string& question); // as rr_ewid_p says: never, after this question, or always
Text registration_question(std::string_view kind);

}
