// The ledger program with one taxpayer, and his shares, books and monthly sheet made without their screens.
#pragma once

#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/wlasnosc.h"
#include "tables/zaklad_s.h"
#include "tax/forms/declaration.h"
#include "tax/taxpayers/monthly_rows.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {

struct TaxBooks : testing::Test, Installation {
    using Row = table::PodatnS;
    using Entry = table::Vivuvu;
    static constexpr std::string_view owner = "   1", main_firm = "   0";

    TaxBooks();
    void TearDown() override { EXPECT_TRUE(console.finished()); }

    template <class Record, class Write> static void change(Record& record, Write write)
    {
        ASSERT_TRUE(change_record(record, [&] { write(record); }));
    }

    void add_firm(std::string_view przeds); // that keeps the book
    static void own(int year, std::string_view przeds = main_firm, Fraction share = whole_enterprise);
    static void change_share(int year, std::string_view przeds, int first_month, int last_month, const Share& share);
    static void book(Date day, const std::function<void(Entry&)>& write, std::string_view przeds = main_firm); // without totals
    static void book(Date day, double revenue, double costs, std::string_view przeds = main_firm);             // with them
    static void totals(int year, int month, const std::function<void(table::ZakladS&)>& write,
                       std::string_view przeds = main_firm);
    static void sheet(int year, int month, const std::function<void(Row&)>& write);

    // Incomes of 40 000, 45 000 and 50 000 from January to March, and a social contribution of 1 800 in each.
    static void first_quarter(int year, TaxForm form = TaxForm::scale);

    static TaxYear tax_year(int year);
    static Declaration declared(AdvancePeriod period) { return declare(tax_year(period.year), period); }

    table::Podatnik taxpayer;
};

// The positions from `first` to `last` as texts, joined by "|".
std::string positions_text(const FormValues& values, int first, int last);

}
