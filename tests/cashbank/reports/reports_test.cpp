/*
 * Checks the printed and on-screen reports of a register: the cash report with its page totals and
 * layouts, the menu that narrows documents down, and the list of registers. Output goes to a file
 * and is read back with printed(), and Reports::amounts() picks the figures out of a labelled
 * line. Keys and answers are queued first, because the report calls run to their end on their own.
 * The expected sums include the opening 100 of the register.
 */
#include "cashbank/reports/cash_report.h"
#include "cashbank/reports/register_list.h"
#include "cashbank/reports/reports_menu.h"
#include "platform/print/settings.h"
#include "tables/waluty.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/support/records.h"

#include <regex>

namespace {

struct Reports : CashDesk {
    Reports()
    {
        p_query = 1;
        p_graf = false;
    }
    const DocumentSelection may{{2024, 5, 1}, {2024, 5, 31}};

    // The amounts of the line of a text that holds the label.
    static Lines amounts(const std::string& text, std::string_view label)
    {
        // Blanks are removed so that 1 235.00 is read as one amount, 1235.00. Amounts that then
        // touch still separate, since each ends after two decimals. A missing label gives an empty
        // list, and a label on the last line reads to the end of the text.
        const std::size_t start = text.find(label);
        const std::string line = start == text.npos ? "" : replaced(text.substr(start, text.find('\n', start) - start), " ", "");
        static const std::regex amount{R"(-?\d+\.\d\d)"};
        return {std::sregex_token_iterator{line.begin(), line.end(), amount}, {}};
    }
    std::string report(const DocumentSelection& selection, std::string_view columns)
    {
        // The answers have to follow the order of the questions: first the form, then the columns,
        // then the print target.
        console.press({key::f2, key::ctrl_w}).answer(columns);
        print_to_file(console);
        EXPECT_TRUE(print_cash_report(kasa, selection));
        return printed();
    }
};

TEST_F(Reports, CashReportCarriesItsTotalsFromPageToPage)
{
    // One receipt lies before May and one after it, and neither may appear among the turnover of
    // the month.
    std::vector<Entry> entries{{"Kp", 999, 30, {2024, 4, 30}}, {"Kp", 998, 1, {2024, 6, 1}}};
    // Document n is worth n, and each third one is a payout. Dates run from 1 May to 1 May + 150 /
    // 5 = 31 May, so all 150 stay within the period.
    for (int number = 1; number <= 150; ++number)
        entries.push_back({number % 3 ? "Kp" : "Kw", number, 1.0 * number, Date{2024, 5, 1} + number / 5});
    book(entries);
    for (const bool with_rules : {false, true}) {
        kas_rozdz = with_rules;
        const Lines pages = split(report(may, "1 - Uwagi"), "\f");
        // At least three pages are needed, so that one has both a total brought forward and one
        // carried on.
        ASSERT_GT(pages.size(), 2u);
        // The sums start anew for each setting but run on across the pages of one report.
        double received = 0, paid = 0;
        const auto totals = [&] { return Lines{trim(str(received, 12, 2)), trim(str(paid, 12, 2))}; };
        for (const std::string& page : pages) {
            EXPECT_LE(std::ssize(split(page, "\n")), p_licz_wie());
            // Checked before the lines of the page are added, so it must equal the total at the
            // foot of the page before. The first page brings nothing forward.
            EXPECT_EQ(amounts(page, "z przeniesienia"), &page == &pages.front() ? Lines{} : totals());
            for (const std::string& line : split(page, "\n"))
                if (const Lines own = amounts(replaced(line, "|", ";"), "Pozycja"); own.size() == 2) {
                    received += number_from(own[0]);
                    paid += number_from(own[1]);
                }
            // The last page closes with the turnover in place of a carried total.
            EXPECT_EQ(amounts(page, &page == &pages.back() ? "Obroty:" : "do przeniesienia"), totals());
        }
        // 1 to 150 add up to 11325. The multiples of 3 make 3825 of that, which leaves 7500
        // received. With 100 + 30 from before May the end is 130 + 7500 - 3825 = 3805.
        EXPECT_THAT(totals(), ElementsAre("7500.00", "3825.00"));
        EXPECT_THAT(amounts(pages.back(), "Stan poprzedni:"), ElementsAre("130.00"));
        EXPECT_THAT(amounts(pages.back(), "Stan obecny:"), ElementsAre("3805.00"));
    }
    // June begins with the balance May ended on. The receipt of 1 June belongs to the period and
    // is not in the previous balance.
    EXPECT_THAT(amounts(report({{2024, 6, 1}, {2024, 6, 30}}, "1 - Uwagi"), "Stan poprzedni:"), ElementsAre("3805.00"));
}

TEST_F(Reports, CashReportHasLinesOfOneWidthInEveryLayout)
{
    book({{"Kp", 1, 1230}, {"Kw", 1, 200}});
    // The widths come to 189, 277, 220 and 155. They depend on the layout, on the chosen columns
    // and on whether a single contractor is selected.
    const struct {
        int layout;
        std::string contractor, columns;
        std::size_t width;
    } cases[]{{1, "", "8 - Konto", 168 + 21},
              {2, "", "10 - Konto", 146 + 19 + 41 + 71},
              {1, "     1", "3 - Uwagi + Dok", 168 - 13 + 43 + 22},
              {2, "     1", "2 - Dok", 146 - 11 + 20}};
    for (const auto& [layout, contractor, columns, width] : cases) {
        kas_raport = layout;
        const Lines lines = split(report({may.from, may.to, contractor}, columns), "\n");
        ASSERT_EQ(lines.size(), 22u) << join(lines, "\n");
        for (std::size_t line = 10; line < 21; ++line)
            EXPECT_EQ(lines[line].size(), width) << lines[line];
    }
}

TEST_F(Reports, MenuNarrowsTheSummaryToAContractorAndAMonth)
{
    book({{"Kp", 1, 1230}, {"Kw", 1, 200}, {"Kp", 2, 5, {2024, 5, 10}, "     2"}});
    console.answer("Raport").press({key::ctrl_w, key::esc});
    is_told("Brak danych dla zadanych"); // the period begins with the working day
    console.answer("Kontrahent").answer("Wybrany").type("Kowalski").press({key::enter});
    // The second attempt takes the whole of May for one contractor: 100 + 1230 - 200 = 1130. The
    // receipt of 5 from the other contractor is left out.
    console.answer("Daty").press({key::f2}).answer("maj").press({key::ctrl_w}).answer("Obliczenia").press({key::f2, key::enter});
    console.look([&] {
        const std::string screen = join(console.rows(), "\n");
        EXPECT_THAT(screen, HasSubstr("Kowalski       Okres od: 01.05.2024      do: 31.05.2024"));
        EXPECT_THAT(amounts(screen, "Stan kasy"), ElementsAre("1130.00"));
    });
    console.press({key::esc, key::esc});
    G_kasa(kasa, CashReports::of_period);
}

TEST_F(Reports, SelectedDocumentsAreListedPrintedAndDeleted)
{
    book({{"Kp", 1, 1230}, {"Kw", 1, 200}, {"Kp", 2, 5, {2024, 5, 10}, "     2"}});
    console.answer("Generator").press({key::ctrl_w});
    print_to_file(console).look(
        [] { EXPECT_THAT(printed(), testing::AllOf(HasSubstr("Obroty dla kasy: Glowna"), HasSubstr("1 235.00"))); });
    console.press({key::esc}).answer("Wydruki").press({key::ctrl_w});
    // Splitting at the heading gives one part more than there are headings, so 4 parts mean three
    // printed documents.
    print_to_file(console).look([] { EXPECT_EQ(split(printed(), "K A S A").size(), 4u); }).press({key::esc, key::esc});
    G_kasa(kasa, CashReports::of_selection);

    console.answer("Kontrahent").answer("Wybrany").type("Kowalski").press({key::enter});
    // Refusing the question must leave all three documents. After the second attempt only the
    // other contractor's receipt of 5 remains, which makes 105.
    console.answer("Kasowanie").press({key::ctrl_w}).answer("Nie").look([&] { EXPECT_EQ(document.count(), 3u); });
    console.press({key::ctrl_w}).answer("Tak").press({key::esc, key::esc});
    G_kasa(kasa, CashReports::deletion);
    EXPECT_EQ(balance(), "105");
}

TEST_F(Reports, ListOfRegistersHasOneKind)
{
    // The fixture has a cash desk already, so the list of banks can prove that it leaves the other
    // kind out.
    add_register("b", "Rachunek");
    console.press({key::ctrl_w});
    print_to_file(console).press({key::esc});
    Wydr_kas("b");
    EXPECT_THAT(printed(), testing::AllOf(HasSubstr("Wykaz banko`w"_t), HasSubstr("Rachunek"), Not(HasSubstr("Glowna"))));
}

TEST_F(Reports, CurrencyOfAConditionIsPickedAmongTheRates)
{
    put<table::Waluty>({{"waluta", "EUR"}, {"data_wal", "20240513"}});
    // One key for each of the two calls: Enter picks the currency of the only rate, and Esc gives
    // no currency at all.
    console.press({key::enter, key::esc});
    EXPECT_EQ(Gen_walute(), "EUR");
    EXPECT_FALSE(Gen_walute());
}

}
