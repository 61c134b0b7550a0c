/*
 * Checks the dictionaries of payment forms and of reserved tax numbers through their screens and
 * through the functions that use them on a field or a number. A test queues its keystrokes first
 * and then makes the call that consumes them, so the order of the two matters. Afterwards
 * finished() proves that no queued step is left over, and entries reads the table back for
 * comparison.
 */
#include "contractors/dictionaries.h"

#include "platform/console/keys.h"
#include "platform/console/terminal.h"
#include "platform/table/transaction.h"
#include "suite/parameters.h"
#include "tables/forma_pl.h"
#include "tables/kontrahe.h"
#include "tables/nip.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

class Dictionaries : public testing::Test {
protected:
    // The field leads to its own table, so the caller passes just the column to fill. The rows are
    // committed together after the last one.
    static void add(TextField& entry, std::initializer_list<std::string_view> texts)
    {
        Transaction change;
        for (const std::string_view text : texts) {
            ASSERT_TRUE(change.append(entry.table()));
            entry = text;
        }
        ASSERT_TRUE(change.commit());
    }

    // Follows the dictionary's own order and closes an entry with ";", so an empty dictionary
    // gives "" and a trailing empty entry would still show.
    static std::string entries(const Dictionary& dictionary)
    {
        std::string texts;
        Range all = dictionary.order.range();
        while (all.next())
            texts += rtrim(dictionary.entry()) + ";";
        return texts;
    }

    // Declared before the console, so it is built first and destroyed last.
    Installation installation_{&forma_pl, &nip, &kontrahe};
    ScriptedConsole console_;
};

TEST_F(Dictionaries, AreKeptOnTheScreen)
{
    const Temporarily questions{p_query, 1};
    console_.look([&] { EXPECT_TRUE(console_.shows("Sl`ownik jest pusty !"_t)); })
        .press({key::enter})
        .press({key::enter}) // an empty entry is refused
        .type("przelew")
        .press({key::enter, key::ins})
        .type("goto`wka"_t)
        .press({key::enter, key::f4, key::end})
        .type(" dzis`"_t)
        .press({key::ctrl_w})
        .type("prz") // search
        .press({key::ins})
        .type("karta")
        .press({key::esc}) // not kept
        .look([&] { EXPECT_TRUE(console_.shows("przelew") && !console_.shows("karta")); })
        .press({key::del, key::left, key::enter, key::esc});
    Slowniki(payment_forms);
    EXPECT_TRUE(console_.finished());
    // Typing "prz" moved to "przelew", which the confirmed Del removed; the text typed after F4
    // and End was added to the other entry.
    EXPECT_EQ(entries(payment_forms), "goto`wka dzis`;"_t);

    add(forma_pl.forma_plat, {"a", "b", "c"});
    console_.press({key::f8, key::left, key::enter, key::right, key::enter}); // all, then no new one
    Slowniki(payment_forms);
    EXPECT_TRUE(console_.finished());
    EXPECT_EQ(entries(payment_forms), "");
}

TEST_F(Dictionaries, GiveAnEntryToAField)
{
    add(forma_pl.forma_plat, {"goto`wka"_t, "karta", "przelew"});
    std::string form(20, ' ');
    // One Down from the first entry, "goto`wka", reaches "karta".
    console_.press({key::down, key::enter});
    EXPECT_TRUE(pick_into(form, payment_forms));
    EXPECT_EQ(form, fit("karta", 20));

    // "kb" sorts after "karta" and before "przelew", so Enter alone takes "przelew".
    form = fit("kb", 20); // the next entry is offered
    console_.press({key::enter});
    EXPECT_TRUE(pick_into(form, payment_forms));
    EXPECT_EQ(form, fit("przelew", 20));

    console_.press({key::esc});
    EXPECT_FALSE(pick_into(form, payment_forms));
    EXPECT_EQ(form, fit("przelew", 20));
    EXPECT_TRUE(console_.finished());
}

TEST_F(Dictionaries, GiveAContractorAShortFormOfPaymentOrNone)
{
    add(forma_pl.forma_plat, {"goto`wka"_t, "przelew w cia`gu czternastu dni"_t});
    auto contractor = detached(kontrahe);
    TextField& form = contractor.forma_pl;
    EXPECT_TRUE(ok_forknt(form));
    form = "goto`wka"_t;
    EXPECT_TRUE(ok_forknt(form));

    form = "karta";
    // "karta" is missing and sorts just before the long entry. That entry has 30 characters and is
    // refused with a message naming 21.
    console_.press({key::enter}); // the dictionary stands on the long one
    console_.look([&] { EXPECT_TRUE(console_.shows("21 znako`w"_t)); }).press({key::enter});
    EXPECT_FALSE(ok_forknt(form));
    console_.press({key::ctrl_w}).look([&] { EXPECT_TRUE(console_.shows("karta w sl`owniku!"_t)); }).press({key::enter});
    EXPECT_FALSE(ok_forknt(form));
    console_.press({key::esc});
    EXPECT_FALSE(ok_forknt(form));
    // Up leaves the long entry for "goto`wka", which fits, so the check now succeeds and fills the
    // field.
    console_.press({key::up, key::enter});
    EXPECT_TRUE(ok_forknt(form));
    EXPECT_EQ(rtrim(form()), "goto`wka"_t);
    EXPECT_TRUE(console_.finished());
}

TEST_F(Dictionaries, WarnOfReservedNumbers)
{
    const Temporarily questions{p_query, 1};
    console_.press({key::enter})
        .type("526-025-02-74")
        .press({key::enter, key::ctrl_f5})
        .type("wyl`udzenie"_t)
        .press({key::ctrl_w, key::esc});
    Slowniki(reserved_nips);
    EXPECT_EQ(nip.opis(), "wyl`udzenie"_t);
    // The number was typed with dashes but is kept as bare digits.
    EXPECT_EQ(entries(reserved_nips), "5260250274;");

    // True means that the number may be used: it is not reserved, or the user accepts it at the
    // question.
    EXPECT_TRUE(Bad_nip("5261040828"));
    // Spaces do not hide a reserved number. With false as second argument the refusal needs no
    // key, so none is queued.
    EXPECT_FALSE(Bad_nip("526 025 02 74", false));
    console_.look([&] { EXPECT_TRUE(console_.shows("NIP o nr: 526-025-02-74 jest zastrzex`ony !"_t)); }).press({key::enter});
    EXPECT_FALSE(Bad_nip("526-025-02-74"));
    console_.press({key::left, key::enter});
    EXPECT_TRUE(Bad_nip("526-025-02-74"));
    EXPECT_TRUE(console_.finished());
}

}
}
