// Document types under which something can be posted to the journal.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// Has the symbol of one picked: a payment of the side `czy_zapl` ("s", "z" or "sz"), else one that suits the operation.
// Nothing when there is none, with a message, or the user gives up. `proposed` may be blank.
std::optional<std::string> Daj_fk_dokum(std::string_view czy_zapl, std::string_view operacja, std::string_view proposed = {});

}
