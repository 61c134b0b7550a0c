// Whose books the program works in, and their years.
//
// An enterprise keeps books per establishment, or common ones for all. With common books the chart, the statuses, the
// turnovers and the cost centres are stored under one establishment, while every journal record keeps its own.
//
// A year is the accounting year, written as the four digits of the calendar year in which it begins; its months count from its
// first one. Every Date here is a day of the calendar.
#pragma once

#include "platform/table/order.h"
#include "suite/parameters.h"

#include <string>
#include <string_view>

namespace dorva {

bool common_books();
std::string books_keeper(); // the establishment under which the chart is stored

// The journal records of these books whose key goes on with `parts`, from an order and its twin for common books:
//     in_books(line.by_account, line.common_by_account, number)
template <class... Parts> Range in_books(Order& own, Order& common, const Parts&... parts)
{
    return common_books() ? common.range(p_przds, parts...) : own.range(p_przds, p_zkld, parts...);
}

std::string accounting_year(Date day);
int accounting_month(Date day);
std::string working_year(); // of the working date, the same in every program
int working_month();

Date first_day(std::string_view year, int month = 1);
Date last_day(std::string_view year, int month = 12);

std::string month_key(int month); // as tables store it, " 1" to "12"

}
