// Full books of 2024 with a few accounts. After every test the journal has to be whole.
#pragma once

#include "accounting/posting/posting.h"
#include "platform/text/number.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_konta.h"
#include "tables/fk_m.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/fk_poz_m.h"
#include "tables/fk_s_nag.h"
#include "tables/fk_s_poz.h"
#include "tables/fk_stat.h"
#include "tables/opis.h"
#include "tests/support/records.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace dorva;
using testing::Contains, testing::ElementsAre, testing::HasSubstr;

// The constructor writes one event and five accounts, and the destructor checks the whole journal,
// so a test needs no check of its own for numbering, balance marks or stray lines. A test that
// damages these on purpose must repair them before it ends.
struct Journal : testing::Test, Installation {
    Journal()
    {
        fk.load(p_przds(), p_zkld());
        // The number is stored in four places, right-aligned, and the requests below name the
        // event in that same form.
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
        add_account("100");
        add_account("700");
        // Only this account belongs to a contractor, so a receivable of contractor 1 can find it.
        // A test with another contractor has to add an account for him.
        add_account("201", {{"rozrach", "T"}, {"kontrahent", "     1"}});
        add_account("400", {{"krag", "T"}});
        add_account("900", {{"blokada_k", "T"}});
    }
    ~Journal() override
    {
        // Runs before the release, while the settings are still loaded. If script keys remain, the
        // messages so far show where the program went another way.
        EXPECT_EQ(flaw(), "");
        EXPECT_TRUE(console.finished()) << to_utf8(join(console.messages(), "\n"));
        fk.release();
    }

    static Money zl(double amount) { return round2(amount); }

    // A record of this establishment and of 2024, unless the values say otherwise.
    template <class Row> static void add(const Fields& values)
    {
        Row record;
        ::add(record, values, {{"przeds", p_przds()}, {"zaklad", p_zkld()}, {"rok", "2024"}});
    }
    // Changes a stored record behind the program's back, as another station would. The number is
    // the record's place in the table, counted from 1.
    template <class Row> static void set(RecordNumber number, const std::string& field, const std::string& value)
    {
        Row record;
        ASSERT_TRUE(record.go(number));
        change(record, {{field, value}});
    }
    static void add_account(const std::string& number, Fields values = {})
    {
        // merge keeps what the caller gave and fills in the rest, so "rozrach" stays "T" for
        // account 201.
        values.merge(Fields{{"konto", number}, {"typ_konta", "a"}, {"nazwa", "Konto " + number}, {"rozrach", "N"}});
        add<table::FkKonta>(values);
    }

    // For other fixtures: the enterprise keeps full accounts, in which Kowalski has the account 201.
    static void keep_full_accounts()
    {
        _brv_fk = true;
        p_fk = true;
        // The constructor of Journal writes the same account, so calling this in a Journal test
        // would store 201 twice.
        add_account("201", {{"rozrach", "T"}, {"kontrahent", "     1"}});
    }

    struct SchemaLine {
        int quantity;
        std::string konto, strona;
        double procent = 0;
    };
    static void add_schema(std::string operation, std::string symbol, std::string name, std::vector<SchemaLine> lines)
    {
        // The reference is the count of schemas plus one, the first being 1 in six places. It
        // stays unique only as long as no schema is removed. Header and lines are tied by this
        // number and the operation.
        const std::string reference = str(static_cast<double>(table::FkSNag{}.count() + 1), 6);
        add<table::FkSNag>({{"operacja", operation}, {"dokument", symbol}, {"nazwa", name}, {"odnosnik", reference}});
        for (const auto& [quantity, konto, strona, procent] : lines)
            add<table::FkSPoz>({{"operacja", operation},
                                {"odnosnik", reference},
                                {"zmienna", str(quantity)},
                                {"konto", konto},
                                {"strona", strona},
                                {"procent", str(procent)},
                                {"opis", name}});
    }

    // Two ready lines under "Pk", posted without a question.
    static PostingRequest transfer(std::string number, double amount = 10)
    {
        // Both lines carry the same amount on opposite sides, so the document balances for any
        // amount.
        return {.operacja = "d",
                .dokument = "Pk ",
                .nr_dowodu = number,
                .data_ksg = {2024, 5, 15},
                .amounts = SingleAmount{zl(amount)},
                .ready_lines = {{"100", Side::debit, zl(amount)}, {"700", Side::credit, zl(amount)}},
                .only_ready_lines = true,
                .event = PostedEvent{"   1", ""}};
    }
    // A receivable of the contractor of account 201, which goes there alone.
    static PostingRequest receivable(std::string symbol, std::string number, double amount)
    {
        // With neither a schema nor ready lines, the document has a single line and does not
        // balance, which flaw() accepts as long as the header says so. No posting date is set
        // here.
        return {.operacja = "r",
                .kontrahent = "     1",
                .dokument = symbol,
                .nr_dowodu = number,
                .amounts = SettlementAmounts{.wartosc = zl(amount)},
                .roads = {.by_schema = false, .to_settlement_account = true},
                .event = PostedEvent{"   1", ""}};
    }

    // "Fa 1: 201 w 123.00, 700 m 123.00" for every document.
    static Lines documents()
    {
        Lines all;
        table::FkNagl header;
        table::FkPoz line;
        for (Range headers = header.all(); headers.next();) {
            Lines lines;
            for (Range own = line.by_reference.range(header.przeds, header.zaklad, header.odnosnik); own.next();)
                lines.push_back(trim(line.konto()) + " " + line.wn_ma() + " " + trim(str(line.kwota(), 15, 2)));
            all.push_back(trim(header.dokument()) + " " + trim(header.nr_dowodu()) + ": " + join(lines, ", "));
        }
        return all;
    }

    // Returns the first fault found, or an empty text. Lines must be numbered 1, 2, 3 without a
    // gap or repetition, a header needs at least one line and a true balance mark, and a split
    // needs its line.
    static std::string flaw()
    {
        table::FkNagl header;
        table::FkPoz line;
        table::FkPozM share;
        // Counts the lines reached through headers. A line whose header is gone is never reached,
        // so this falls short of the table's count at the end.
        std::size_t lines = 0;
        for (Range headers = header.all(); headers.next();) {
            int count = 0;
            Money balance;
            for (Range own = line.by_reference.range(header.przeds, header.zaklad, header.odnosnik); own.next(); ++lines) {
                if (line.nr_poz() != str(++count, 3))
                    return "a gap in the lines";
                // Debits add and credits subtract: 123 on both sides leaves 0 and needs the mark
                // "1", while a lone credit of 100 leaves -100 and needs "0".
                balance += line.wn_ma() == "w" ? line.kwota() : -line.kwota();
            }
            if (count == 0 || header.bilansowy() != (balance == zero_zl ? "1" : "0"))
                return "an empty header, or one wrong about its balance";
        }
        for (Range shares = share.all(); shares.next();)
            if (!line.by_reference.seek(share.przeds, share.zaklad, share.odnosnik, share.nr_poz))
                return "a split without its line";
        return lines == line.count() ? "" : "a line without its header";
    }

    // The next key finds this text on the screen.
    ScriptedConsole& enters_number(std::string_view number)
    {
        // Only queues the answer, so call it before the posting that asks for the number.
        return sees("Podaj numer dekretu FK:").type(number).press({key::enter});
    }
};
