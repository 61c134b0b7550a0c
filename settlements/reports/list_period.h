// The days that a list covers, and a contractor's records of those days.
#pragma once

#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <string_view>

namespace dorva {

struct Days {
    Date from, to; // both included
    bool has(Date day) const { return from <= day && day <= to; }
};
inline const Days every_day{{}, {9999, 12, 31}};
Days days_of_working_year(); // 1 January to 31 December

// Of the records of one contractor; the values are those of a choice in a form.
namespace record_order {
inline constexpr int by_date = 1, by_number = 2;
}

// Asks for the period and, when `order` is given, for a record_order; false on Esc.
bool Daj_okres(Days& period, int* order = nullptr);

// For other forms that ask for a period.
inline constexpr Text option_hints = "F2-Lista,\x18\x19-Wybo`r pozycji,\x1B\x1ASPACE-Zmiana,Ctrl_W-Zapis,Esc-Rezygnacja"_t;
bool is_valid_period(const Days& period); // false after a message

// Both move the cursor given. They do the work of the handlers fun_matka, f_przed1 and fun_dziecko.
Range documents_in(const Days& period, table::Rozrach& document, std::string_view contractor, std::string_view side,
                   int order = record_order::by_date);
Range payments_in(const Days& period, table::Platnosc& payment, std::string_view contractor, std::string_view direction,
                  int order = record_order::by_date);

}
