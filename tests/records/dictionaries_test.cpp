/*
 * Exercises the small dictionaries, such as forms of payment and reserved tax numbers, together
 * with the fields that take values from them. Slowniki edits a dictionary on the screen; the pick
 * and check functions open the same kind of list to fill or approve a field of a contractor. Each
 * test queues its keys first, then compares the table, the field and the messages. The tables are
 * shared globals, so a field like nip.opis is read straight after the call that moved to it.
 */
#include "records/dictionaries.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "records/bank_accounts.h"
#include "suite/parameters.h"
#include "tables/forma_pl.h"
#include "tables/kontrahe.h"
#include "tables/nip.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"
#include "tests/support/records.h"
#include "tests/support/stations.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct Dictionaries : testing::Test, Installation {
    Dictionaries() { p_query = 1; }

    // dictionary.entry takes no argument: it reads the record on which the range has just placed
    // the table, so it has to be called after next. Entries come in the dictionary's own order.
    static std::string entries(const Dictionary& dictionary)
    {
        std::string texts;
        Range all = dictionary.order.range();
        while (all.next())
            texts += rtrim(dictionary.entry()) + ";";
        return texts;
    }
};

TEST_F(Dictionaries, AreKeptOnTheScreen)
{
    EXPECT_EQ(entries(payment_forms), "goto`wka;karta pl`atnicza;kompensata;przelew;za pobraniem;"_t);

    // F4 edits the first entry, goto`wka, and Ctrl+W keeps it. Outside an edit typing searches, so
    // prz moves to przelew, which Del removes once Left has moved the answer from no to yes.
    console.press({key::f4, key::end})
        .type(" dzis`"_t)
        .press({key::ctrl_w, key::ins})
        .type("czek")
        .press({key::enter, key::ins})
        .type("weksel")
        .press({key::esc}) // not kept
        .type("prz")       // search
        .press({key::del, key::left, key::enter, key::esc});
    Slowniki(payment_forms);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(entries(payment_forms), "czek;goto`wka dzis`;karta pl`atnicza;kompensata;za pobraniem;"_t);

    // F8 empties the whole dictionary, again only after Left has chosen yes.
    console.press({key::f8, key::left, key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Sl`ownik jest pusty !"_t)); })
        .press({key::enter})
        .press({key::enter, key::enter, key::esc}); // an empty entry is refused
    Slowniki(payment_forms);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(entries(payment_forms), "");
}

TEST_F(Dictionaries, ArePrintedAndServeFields)
{
    report_shows(console, {"kompensata", "za pobraniem"}).press({key::esc});
    Slowniki(payment_forms);

    // A detached record can be assigned without a transaction, so the tests fill fields without
    // storing a contractor.
    auto contractor = detached(kontrahe);
    // The first call takes przelew. The second searches for kompensata but ends with Esc, so the
    // field must keep its value.
    console.type("prz").press({key::enter}).type("kom").press({key::esc});
    daj_forknt(contractor.forma_pl);
    daj_forknt(contractor.forma_pl);
    EXPECT_EQ(trim(contractor.forma_pl()), "przelew");

    put<table::Nip>({{"nip", "526-025-02-74"}});
    console.look([&] { EXPECT_TRUE(console.shows("526-025-02-74")); }).press({key::esc});
    _nip("526");
}

TEST_F(Dictionaries, TakeAnEmptyFormOfPaymentForAContractor)
{
    p_query = 1;
    auto contractor = detached(kontrahe);
    contractor.forma_pl = "weksel";
    // weksel is not in the dictionary, so the check opens the list. Ending it with an empty form
    // is a valid choice: the check passes and the field is cleared.
    console.press({key::ins, key::enter, key::enter});
    EXPECT_TRUE(ok_forknt(contractor.forma_pl));
    EXPECT_TRUE(contractor.forma_pl.empty());
}

TEST_F(Dictionaries, ShowAndFindEntriesStoredWithBackticks)
{
    Transaction change;
    ASSERT_TRUE(change.append(forma_pl));
    // No _t here, so the backtick is stored as a character of its own. Showing, searching and
    // has_entry work with the converted text and must still match this record.
    forma_pl.forma_plat = "wpl`ata";
    ASSERT_TRUE(change.commit());
    console.type("wpl`a"_t).look([&] { EXPECT_TRUE(console.shows("wpl`ata"_t)); }).press({key::enter});
    EXPECT_EQ(pick_from(payment_forms), fit("wpl`ata"_t, 30));
    EXPECT_TRUE(has_entry(payment_forms, "wpl`ata"_t));
}

TEST_F(Dictionaries, TellTheCallerOfNewEntriesOnly)
{
    Lines added;
    // A copy, so that the hook does not stay in the shared payment_forms. The hook reads forma_pl
    // and relies on the table standing on the new entry when it runs; a changed entry and an
    // abandoned one do not call it.
    Dictionary watched = payment_forms;
    watched.added = [&] { added.push_back(trim(forma_pl.forma_plat())); };
    console.press({key::f4, key::enter, key::ins, key::esc, key::ins}).type("czek").press({key::enter, key::esc});
    Slowniki(watched);
    EXPECT_EQ(added, Lines{"czek"});
}

TEST_F(Dictionaries, AreNotChangedWhileAnotherStationEditsThem)
{
    const std::string before = entries(payment_forms);
    test::HoldingStation other{[](const auto& hold) {
        // The reservation lasts as long as this function, so hold has to be called inside it; it
        // keeps the other station waiting until release.
        const Reservation reserved{forma_pl};
        return reserved && hold();
    }};
    // After one failed attempt the user is asked whether to go on trying, which gives the scripted
    // answers something to reply to.
    table_surroundings().lock_attempts = 1;
    console.press({key::f4}).answer("Nie").press({key::del}).answer("Nie"); // tries no longer
    console.press({key::f8}).answer("Tak").press({key::esc});
    Slowniki(payment_forms);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(entries(payment_forms), before);
    EXPECT_TRUE(other.release());
}

TEST_F(Dictionaries, WarnOtherProgramsOfAReservedNipAndPickIt)
{
    auto contractor = detached(kontrahe);
    // The number is not reserved yet, so it is entered as new and handed to the field.
    console.answer("Tak").type("5260250274").press({key::enter, key::enter});
    _nip_1(contractor.nip);
    EXPECT_EQ(trim(contractor.nip()), "5260250274");
    // True means that the number may be used. A free one passes without a question, while for the
    // reserved one the answer decides.
    EXPECT_TRUE(Nip("5260001246"));
    console.answer("Nie");
    EXPECT_FALSE(Nip(contractor.nip()));
}

TEST_F(Dictionaries, OfAHostFillABankAccount)
{
    auto contractor = detached(kontrahe);
    // The hook is a global that F2 consults, so it is cleared after the call lest it reach later
    // tests. It fills bank and account together; the second pair on the screen is index 1 in the
    // arrays.
    _F2_BankBlok_ = [] { return BankAccount{"PKO", "123"}; };
    console.go_to("Nr rachunku 2:").press({key::f2, key::ctrl_w});
    Dod_banki(contractor);
    _F2_BankBlok_ = {};
    EXPECT_EQ(trim(contractor.bank[1]()) + trim(contractor.konto[1]()), "PKO123");
}

TEST_F(Dictionaries, LeaveTheFinishedBankAccountsInTheRecordOnEsc)
{
    auto contractor = detached(kontrahe);
    // Moving on has completed the bank name, so it stays in the record. Esc drops only the 12
    // still being typed.
    console.type("PKO").go_to("Nr rachunku 2:").type("12").press({key::esc}).answer("Nie");
    Dod_banki(contractor);
    EXPECT_EQ(trim(contractor.bank[0]()) + trim(contractor.konto[1]()), "PKO");
}

TEST_F(Dictionaries, GiveAnEntryToAField)
{
    // The value keeps the width of the caller's string: karta pl`atnicza is cut to ten characters,
    // the backtick pair counting as one letter.
    std::string form(10, ' ');
    console.press({key::down, key::enter});
    EXPECT_TRUE(pick_into(form, payment_forms));
    EXPECT_EQ(form, "karta pl`at"_t);

    // l sorts between kompensata and przelew, so the list opens on przelew.
    form = "l         "; // the next entry is offered
    console.press({key::enter});
    EXPECT_TRUE(pick_into(form, payment_forms));
    EXPECT_EQ(form, "przelew   ");

    console.press({key::up, key::esc});
    EXPECT_FALSE(pick_into(form, payment_forms));
    EXPECT_EQ(form, "przelew   ");
    EXPECT_TRUE(console.finished());
}

TEST_F(Dictionaries, GiveAContractorAShortFormOfPaymentOrNone)
{
    {
        Transaction change;
        ASSERT_TRUE(change.append(forma_pl));
        // This fills the 30 characters of an entry but exceeds the 21 that the message below
        // allows for a contractor.
        forma_pl.forma_plat = "przelew w cia`gu czternastu dni"_t;
        ASSERT_TRUE(change.commit());
    }
    auto contractor = detached(kontrahe);
    TextField& form = contractor.forma_pl;
    // A blank form and one found in the dictionary pass without opening the list, so no keys are
    // queued for them.
    EXPECT_TRUE(ok_forknt(form));
    form = "kompensata";
    EXPECT_TRUE(ok_forknt(form));

    // The text is unknown and sorts between przelew and the long entry. Enter is refused because
    // that entry is too long, Ctrl+W because the typed text is not in the dictionary. Failed
    // checks leave the field alone, so each call starts from the same place until Up reaches
    // przelew.
    form = "przelew 14 dni"; // the dictionary stands on the long entry
    console.press({key::enter}).look([&] { EXPECT_TRUE(console.shows("21 znako`w"_t)); }).press({key::enter});
    EXPECT_FALSE(ok_forknt(form));
    console.press({key::ctrl_w}).look([&] { EXPECT_TRUE(console.shows("14 dni w sl`owniku!"_t)); }).press({key::enter});
    EXPECT_FALSE(ok_forknt(form));
    console.press({key::esc});
    EXPECT_FALSE(ok_forknt(form));
    console.press({key::up, key::enter});
    EXPECT_TRUE(ok_forknt(form));
    EXPECT_EQ(rtrim(form()), "przelew");
    EXPECT_TRUE(console.finished());
}

TEST_F(Dictionaries, WarnOfReservedNumbers)
{
    // The number is typed with dashes but stored as digits only; Ctrl+F5 opens the description of
    // the entry.
    console.press({key::enter})
        .type("526-025-02-74")
        .press({key::enter, key::ctrl_f5})
        .type("wyl`udzenie"_t)
        .press({key::ctrl_w, key::esc});
    Slowniki(reserved_nips);
    EXPECT_EQ(nip.opis(), "wyl`udzenie"_t);
    EXPECT_EQ(entries(reserved_nips), "5260250274;");

    // Despite its name, Bad_nip returns true when the number may be used. With false as its second
    // argument it refuses a reserved number silently; otherwise it asks, and Enter alone means no.
    EXPECT_TRUE(Bad_nip("5261040828"));
    EXPECT_FALSE(Bad_nip("526 025 02 74", false));
    console.look([&] { EXPECT_TRUE(console.shows("NIP o nr: 526-025-02-74 jest zastrzex`ony !"_t)); }).press({key::enter});
    EXPECT_FALSE(Bad_nip("526-025-02-74"));
    console.press({key::left, key::enter});
    EXPECT_TRUE(Bad_nip("526-025-02-74"));
    EXPECT_TRUE(console.finished());
}

}
}
