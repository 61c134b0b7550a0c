// One-column dictionaries: picker, editor and printout in one, and the forms of payment.
#pragma once

#include "platform/table/table.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

struct Dictionary {
    Table& table;
    Order& order;
    TextField& entry;
    std::string heading;
    std::string layout; // names the saved layouts of its printout
};
void slowniki(const Dictionary& dictionary); // maintenance
std::optional<std::string> pick_from(const Dictionary& dictionary, std::string_view current = {});

void formy_platnosci();                                                      // maintenance of the forms of payment
std::optional<std::string> pick_payment_form(std::string_view current = {}); // _Forma_pl

}
