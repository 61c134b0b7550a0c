// The accounting program on 15 May 2024, with an empty chart, and the records that other programs write.
#pragma once

#include "accounting/accounts/account_form.h"
#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/turnovers.h"
#include "accounting/accounts/year_status.h"
#include "platform/text/number.h"
#include "suite/period.h"
#include "suite/program.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_obr.h"
#include "tables/fk_poz.h"
#include "tables/fk_stat.h"
#include "tables/kontrahe.h"
#include "tests/support/installation.h"
#include "tests/support/records.h"

#include <gmock/gmock.h>

namespace dorva {

// Construction loads the fk settings and destruction releases them, once per test. The static
// helpers write table rows directly, without any of the program's own checks, so a test has to
// supply consistent data. The console helpers queue keys and checks that run only when the program
// reads the keyboard, so they must be called before the function under test.
struct ChartOfAccounts : testing::Test, Installation {
    using Account = table::FkKonta;

    ChartOfAccounts()
    {
        qenconfig = std::string{program::accounting};
        p_query = 1;
        fk.load(p_przds(), p_zkld());
    }
    ~ChartOfAccounts() override { fk.release(); }

    // The year starts on 1 April of today's calendar year: with the default day it is 2024-04-01.
    // A day from January to March would therefore lie before p_dpoczrok. Only the accounting
    // program passes the day through dajDateKO; any other gets it unchanged.
    static void begin_years_in_april(Date today = {2024, 5, 15}, std::string_view running = program::accounting)
    {
        qenconfig = std::string{running};
        p_dpoczrok = Date{today.year(), 4, 1};
        qen_data = running == program::accounting ? dajDateKO(today, Reckoning::accounting) : today;
    }

    // A record of these books and of 2024, unless the fields say otherwise.
    template <class Row> static void put(const Fields& fields)
    {
        // The establishment defaults to books_keeper() and not to p_zkld(), which is also the key
        // that all() reads by.
        Row row;
        ::add(row, fields, {{"przeds", p_przds()}, {"zaklad", books_keeper()}, {"rok", "2024"}});
    }

    // An ending star is repeated up to the full width, while other numbers are filled with blanks.
    // Lookups need this form as much as rows do.
    static std::string stored(std::string_view number) { return fit(number, account_width, number.ends_with('*') ? '*' : ' '); }

    // "2*" is the synthetic account. No sums are kept.
    static void given(std::string_view number, Fields fields = {})
    {
        // merge adds only the keys that the caller has not given, so a test's own "rozrach" wins
        // over the "N" here.
        fields.merge(Fields{{"konto", stored(number)},
                            {"typ_konta", is_synthetic(number) ? "s" : "a"},
                            {"nazwa", "Konto " + std::string{number}},
                            {"rozrach", "N"},
                            {"regula", "1"}});
        put<Account>(fields);
    }

    // The year of the row stays 2024 whatever the day is, since rok is not derived from it.
    static void line(std::string_view number, Date day, std::string side, double amount, std::string status = "0",
                     std::string establishment = "0")
    {
        put<table::FkPoz>({{"zaklad", establishment},
                           {"konto", stored(number)},
                           {"data_ksg", day.key()},
                           {"wn_ma", side},
                           {"kwota", str(amount)},
                           {"wart_w_dew", str(amount / 4)},
                           {"status", status}});
    }

    static void contractor(int number, std::string short_code)
    {
        put<table::Kontrahe>({{"kontrahent", str(number, 6)}, {"skrot", short_code}, {"nazwa", "Firma " + short_code}});
    }

    // One record for month 12 is enough to close the whole year; the other months get none.
    static void close_year(std::string year = "2024") { put<table::FkStat>({{"rok", year}, {"miesiac", "12"}, {"status", "2"}}); }

    static Account account(std::string_view number, std::string_view year = "2024")
    {
        Account found;
        find_account(found, year, stored(number));
        return found;
    }

    // A field of all accounts of 2024, by their numbers.
    static Lines all(TextField Account::*field = &Account::konto)
    {
        Lines values;
        Account each;
        // A synthetic number is cut back to the part it covers plus one star, so "2*" reads here
        // as it was given. Other fields only lose their trailing blanks.
        for (Range chart = each.by_number.range(p_przds, books_keeper(), "2024"); chart.next();)
            values.push_back(field == &Account::konto && is_synthetic(each.konto()) ? covered_by(each.konto()) + '*'
                                                                                    : rtrim((each.*field)()));
        return values;
    }

    // Types into the form of a new account, and stays in it.
    ScriptedConsole& type_account(std::string_view number)
    {
        return console.press({key::ctrl_y}).type(number).go_to("Nazwa:").type("Nowe");
    }

    ScriptedConsole& sees(Lines texts)
    {
        // The texts are captured by value because the check runs later, when the script reaches it
        // and the caller's arguments are gone.
        return console.look([this, texts] {
            for (const std::string& text : texts)
                EXPECT_TRUE(console.shows(text)) << text << '\n' << to_utf8(join(console.rows(), "\n"));
        });
    }
    // The amounts in the row that holds a label, between single blanks.
    ScriptedConsole& sees_row(std::string label, std::string amounts)
    {
        return console.look([this, label, amounts] {
            Lines words;
            // Byte B3 becomes a blank first, so that amounts it separates turn into words of their
            // own. Only words with a point count as amounts. If several rows hold the label, their
            // amounts are joined in screen order; if none does, the result is empty.
            for (const std::string& row : console.rows())
                if (const auto place = row.find(label); place != row.npos)
                    for (const std::string& word : split(replaced(part(row, place + label.size()), "\xB3", " "), " "))
                        if (word.find('.') != word.npos)
                            words.push_back(word);
            EXPECT_EQ(join(words, " "), amounts) << to_utf8(join(console.rows(), "\n"));
        });
    }
};

inline Sides sides(double debit, double credit)
{
    return {round2(debit), round2(credit)};
}

// GoogleTest finds this by argument-dependent lookup, so it has to stay in the namespace of Sides.
inline void PrintTo(const Sides& sides, std::ostream* out)
{
    *out << str(sides.debit) << " / " << str(sides.credit);
}

}
