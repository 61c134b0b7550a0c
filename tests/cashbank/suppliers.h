// An establishment and two suppliers with bank accounts.
#pragma once

#include "cashbank/transfers/transfer.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/settings/settlement_settings.h"
#include "suite/settings/transfer_settings.h"
#include "tables/kontrahe.h"
#include "tables/przelwez.h"
#include "tables/zaklad.h"
#include "tests/support/records.h"

#include <gtest/gtest.h>

namespace dorva {

// Gives a test an installation with filled tables and a scripted console. Keys are queued first,
// the tested function then consumes them, and the test reads its results from the register or from
// the printed file.
struct Suppliers : testing::Test, Installation {
    Suppliers()
    {
        p_query = 1;
        // With this value orders enter the register without a question, so the scripts hold no
        // answer for one.
        rr_ewid_p = 3;
        pro.load();
        change_establishment([](table::Zaklad& own) {
            own.nazwa = "Biuro Alfa";
            own.ulica = "Polna";
            own.nr_d = "1";
            own.kod = "00950";
            own.miasto = "Warszawa";
            own.bank = "Bank Pierwszy";
            own.konto = "61 1090 1014 0000 0712 1981 2874";
        });
        // The accounts are written in different ways on purpose, with the country letters and
        // blanks here and as bare digits below, so that printing has to cope with both.
        add_supplier("     1", "ZAK", "P.H. \"X`ak\", L`o`dz`"_t, "PL27 1140 2004 0000 3002 0135 5387");
        add_supplier("     2", "NOWAK", "Nowak", "83101010230000261395100000");
    }
    // Keys left over mean that an expected question never came, which fails the test. The body
    // runs before the Installation base is destroyed, so the settings are released while it still
    // exists.
    ~Suppliers() override
    {
        EXPECT_TRUE(console.finished()) << join(console.messages(), "\n");
        pro.release();
    }

    static void change_establishment(const std::function<void(table::Zaklad&)>& edit)
    {
        Transaction change;
        table::Zaklad own;
        // The record has to be found and locked before the edit; if either fails, the helper
        // returns and nothing is changed.
        ASSERT_TRUE(own.by_symbol.seek(p_przds, p_zkld) && change.lock(own));
        edit(own);
        ASSERT_TRUE(change.commit());
    }
    static void add_supplier(std::string number, std::string skrot, std::string name, std::string account)
    {
        put<table::Kontrahe>({{"kontrahent", number},
                              {"skrot", skrot},
                              {"nazwa", name},
                              {"nip", "526-025-09-95"},
                              {"ulica", "Kwiatowa"},
                              {"nr_d", "5"},
                              {"nr_m", "3"},
                              {"kod", "90001"},
                              {"miasto", "L`o`dz`"_t},
                              {"konto", account}});
    }

    // Leaves the transfer's own date unset; 2 May is the date of the invoice, while the orders
    // come out dated 15 May.
    static Transfer invoice(std::string kontrahent = "     1")
    {
        return {.kontrahent = std::move(kontrahent),
                .kwota = round2(1230),
                .dokument = "Fz ",
                .nr_dowodu = "12/2024",
                .data_dok = {2024, 5, 2}};
    }

    // Date, amount, currency and title of each entry, the title with single blanks.
    static Lines registered_transfers()
    {
        Lines entries;
        table::Przelwez entry;
        for (Range all = entry.all(); all.next();)
            entries.push_back(
                squeezed(entry.data().text() + " " + str(entry.wartosc()) + " " + entry.waluta() + " " + entry.tytulem()));
        return entries;
    }
    static std::string squeezed(std::string text)
    {
        // Only a blank after a blank is dropped, so the zeros in 0000 and the line breaks stay as
        // they are.
        text.erase(std::ranges::unique(text, [](char a, char b) { return a == ' ' && b == ' '; }).begin(), text.end());
        return trim(text);
    }

    ScriptedConsole& accept() { return console.press({key::ctrl_w}); }
    // Answers the question for the device; printout() then gives the text, once.
    ScriptedConsole& into_file() { return console.answer("Plik tekstowy").press({key::enter, key::enter}); }
    static std::string printout(const std::string& name)
    {
        // A file that is not there gives an empty text, so the failure appears in the comparison
        // and not here.
        const std::string path = "WYDRUKI\\" + name + ".txt",
                          text = from_utf8(replaced(read_file(path).value_or(""), "\r\n", "\n"));
        // Removed after reading, so that a later check in the same test cannot pass on an old
        // printout.
        remove_files(path);
        return text;
    }
    // Each piece is looked for on its own, so their order is not checked, and a missing one does
    // not stop the search for the others.
    static void expect_in(const std::string& text, const Lines& pieces)
    {
        for (const std::string& piece : pieces)
            EXPECT_NE(text.find(piece), text.npos) << to_utf8(piece + "\nis not in\n" + text);
    }
};

}
