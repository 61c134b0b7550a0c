/*
 * Drives the interest rate tables through a scripted console and then checks what was stored,
 * refused or printed. The script has to be laid down before the call that reads it, rek_ods() or
 * Daj_odsetki(). Rates that a test does not type come from add_rate().
 */
#include "settlements/interest/rate_tables.h"

#include "tests/settlements/interest/debts.h"
#include "tests/support/printed.h"

using namespace dorva;

namespace {

struct RateTables : Debts {
    // Walks the index by kind and date, so the expected texts list P before Z and older days
    // first.
    static std::string stored()
    {
        Lines rates;
        table::Odsetki rate;
        for (Range all = rate.by_kind_and_date.range(); all.next();)
            rates.push_back(rate.rodzaj() + rate.data_ods().key() + " " + str(rate.procent()) + "/" + str(rate.rodz_proc()));
        return join(rates, ", ");
    }
};

TEST_F(RateTables, KeepOneRateForADay)
{
    // The same day as the rate typed below, but of kind P: a day is taken per kind, not over both
    // tables.
    add_rate({2024, 5, 15}, 9, "P");
    console.answer("Tabela 2");
    sees("Brak wprowadzonych procento`w odsetek !"_t).answer("Tak");
    console.press({key::enter}).type("12").press({key::enter}).answer("Miesie`cznej"_t).type("1.5").press({key::enter});
    console.press({key::ins, key::enter});
    is_told("Wprowadzono jux` odsetki na dzien` 15.05.2024 !"_t);
    console.type("01062024").press({key::enter}).type("365").press({key::enter}).type("11.25").press({key::enter});
    console.look([&] { EXPECT_EQ(stored(), "P20240515 9/365, Z20240515 1.5/30, Z20240601 11.25/365"); });
    console.press({key::f4, key::enter, key::enter}).type("8").press({key::enter});
    console.type("202405").press({key::del}).answer("Tak").press({key::esc});
    rek_ods();
    EXPECT_EQ(stored(), "P20240515 9/365, Z20240601 8/365");
}

TEST_F(RateTables, RefuseWhatTheyCannotCompute)
{
    const Debt debt{due, zl(1000)};
    const auto refusal = [&](std::string table) {
        console.press({key::enter});
        EXPECT_FALSE(Daj_odsetki("Fa  1", debt, end_of_october, table));
        return console.messages().back();
    };
    EXPECT_TRUE(refusal("P").starts_with("Brak wprowadzonych"));
    add_rate(due + 1, 10);
    EXPECT_TRUE(refusal("Z").starts_with("Brak wprowadzonych")) << "the other table does not help";
    EXPECT_TRUE(refusal("P").starts_with("Dla dokumentu Fa  1"));
    add_rate(due, 20);
    add_rate(end_of_october + 1, 0);
    console.answer("Tabela 1");
    // One day at 20 percent gives 0.55 and 59 days at 10 percent give 16.16, over a year of 365
    // days. The zero rate begins a day too late to count.
    EXPECT_EQ(Daj_odsetki("", debt, end_of_october, "").value().total, zl(16.71));
    console.press({key::esc});
    EXPECT_FALSE(Daj_odsetki("", debt, end_of_october, ""));
    // A zero rate in force on the closing day itself is refused, unlike the one that starts the
    // day after.
    add_rate(end_of_october, 0);
    EXPECT_TRUE(refusal("P").starts_with("Dla daty odsetek 31.10.2023"));
}

TEST_F(RateTables, ArePrintedOneByOne)
{
    add_rates();
    add_rate({2020, 1, 1}, 7, "Z");
    report_shows(console.answer("Tabela 2"), {"Wykaz odsetek", "01.01.2020", "7.00"}).press({key::esc});
    rek_ods();
}

}
