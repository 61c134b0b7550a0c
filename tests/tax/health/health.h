// The books of a taxpayer, with the steps that all computations of the health contribution end in.
#pragma once

#include "platform/files/files.h"
#include "platform/print/settings.h"
#include "suite/settings/ledger_settings.h"
#include "tax/health/monthly.h"
#include "tax/health/yearly.h"
#include "tax/sheet/sheet.h"
#include "tests/support/tax_books.h"

namespace dorva {

// Sets the shared switches anew for each test, as GoogleTest builds a fresh fixture every time.
// Derived fixtures change them in their own constructors, which run after this one.
struct HealthBooks : TaxBooks {
    HealthBooks()
    {
        qen_data = Date{2026, 6, 10};
        p_graf = false;
        kk_zdr_mc = false;
    }

    // ASSERT_TRUE needs a function that returns void, so constructors call this helper instead of
    // asserting themselves.
    static void choose(int year, const TaxpayerYear& choices) { ASSERT_TRUE(_ustaw_pod(owner, year, choices)); }
    static void take_stock(Date day, double value)
    {
        // A stock-taking is an ordinary book entry marked "a", with the value of the stock in the
        // purchase column.
        book(day, [&](Entry& entry) {
            entry.remanent = "a";
            entry.zakup = round2(value);
        });
    }
    static void paid(int year, int first_month, int last_month, double amount)
    {
        // Both end months are included, and each gets the full amount.
        for (int month = first_month; month <= last_month; ++month)
            sheet(year, month, [&](Row& row) { row.ubezp_zdr = round2(amount); });
    }
    static Row stored(int year, int month) { return SheetYear{owner, year}.row(month); }

    ScriptedConsole& views_summary() { return console.answer("Tak").press({key::esc}); }
    static std::string text_of(std::optional<Money> amount) { return amount ? trim(str(*amount, 12, 2)) : "none"; }
    // The period names the row of the sheet; the income comes from two months earlier. The answers
    // are queued first because the computation asks to show its summary before it returns.
    std::string monthly(Period row)
    {
        views_summary();
        return text_of(skl_zdr(taxpayer, row));
    }
    std::string yearly(int year, bool flat_rate = false)
    {
        views_summary();
        return text_of(skl_zdr_roczna(owner, year, flat_rate));
    }

    // The summary that was viewed last: in plain letters, without empty lines and rules, one blank between words.
    static std::string summary(std::string_view ending = ".zdr")
    {
        std::string text;
        // A file that can't be read gives an empty text, so a check for some wording fails instead
        // of crashing.
        for (const std::string& line : read_lines(process_name() + std::string{ending}).value_or(Lines{})) {
            Lines words = split(encode(line, Encoding::plain), " ");
            std::erase(words, "");
            if (!words.empty() && !words.front().starts_with("--"))
                text += join(words, " ") + '\n';
        }
        return text;
    }
    static testing::AssertionResult summary_has(std::string_view text, std::string_view ending = ".zdr")
    {
        // The yearly summary has the ending "r.zdr". A failed check prints the whole condensed
        // text.
        return testing::AssertionResult{summary(ending).find(text) != std::string::npos} << summary(ending);
    }
};

}
