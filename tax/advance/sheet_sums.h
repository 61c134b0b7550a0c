// What a taxpayer has entered on his monthly sheet, added up from January.
#pragma once

#include "tables/podatn_s.h"

#include <vector>

namespace dorva {

// Each amount of this record is the sum of its column; its other fields are blank. Of the free profession, the rental and the
// co-ownerships it holds the taxpayer's percentage. What his year does not count is 0: the free profession from 2001, individual
// costs before 2006, exempt income and rental under the linear tax.
struct SheetSums : table::PodatnS {
    SheetSums();

    Money liquidation_tax; // on the liquidation stocks of all these months
};

// A year's rows, read once.
class SheetYear {
public:
    SheetYear(std::string_view taxpayer, int year);

    table::PodatnS row(int month) const; // blank when it is missing

    // The sheet summed up to this month, in any year (r2003_Dod_par_mies, r2006_Dod_par_mies, r2020_Dod_par_mies).
    SheetSums through(int last_month) const;

private:
    int year_;
    bool linear_;
    std::vector<table::PodatnS> rows_;
};

// The stock that is left when a business ends is taxed at 10 % of the income that it holds.
struct LiquidationStock {
    Money value{};
    int percent = 0; // of income in the value; 0: there is no such stock
    Money income{};  // whole zloty

    Money tax() const { return round2(income * 10 / 100); }
};
LiquidationStock liquidation_stock(const table::PodatnS& row);

Money sum_zal_s(std::string_view taxpayer, int year, int last_month); // the advances paid from January

}
