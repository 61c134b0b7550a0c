// What a contractor owes, against the credit limit.
#pragma once

#include "platform/text/money.h"

#include <string_view>

namespace dorva {

namespace table {
struct Kontrahe;
}

struct Debt {
    Money amount{};       // receivables less payables, still to pay, in PLN
    bool overdue = false; // one of the counted documents was due before today
    bool complete = true; // false: the user interrupted, or gave up entering an exchange rate, and only a part is counted
};
enum class Counted { all, overdue };
Debt obl_zadluzenie(std::string_view contractor, Counted counted = Counted::all); // none without the settlements program

void show_debt(const table::Kontrahe& contractor); // beside the limit, until a key is pressed

}
