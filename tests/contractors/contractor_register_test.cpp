/*
 * Tests the register as a list on the screen and as a service to other code. kontrahenci() browses
 * it, f_kontrah() resolves a typed short code or lets the user pick, and contractor_field() does
 * the same inside a form. Moving through the list moves kontrahe, so current() tells in a queued
 * check which row the cursor is on. Keys and checks are queued first and run inside the call, in
 * that order; finished() at the end shows that nothing of the script was left over.
 */
#include "contractors/contractors.h"

#include "contractors/contractor_card.h"
#include "contractors/contractor_checks.h"
#include "contractors/contractor_form.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "suite/program.h"
#include "tables/rozrach.h"
#include "tests/contractors/contractors.h"

namespace dorva {
namespace {

// They get the numbers 1 to 4. By short code they follow as KOT, KOWAL, LIS, NOWAK, and KOT is the
// only one who is not regular, which several tests rely on.
struct ContractorRegister : Contractors {
    ContractorRegister()
    {
        add({{.skrot = "KOWAL"_t, .nazwa = "Kowalski Jan"_t, .nip = "526-025-02-74", .numer = "12", .miasto = "Wrocl`aw"_t},
             {.skrot = "NOWAK"_t, .nazwa = "Apteka Nowak"_t, .nip = "DE 123456789", .numer = "7", .miasto = "Adamo`w"_t},
             {.skrot = "KOT"_t, .nazwa = "Zakl`ad Kot"_t, .regular = false, .tel = "22 100", .miasto = "L`o`dz`"_t},
             {.skrot = "LIS"_t, .nazwa = "Lis i synowie"_t, .tel = "12 500"}});
    }

    // Only the view is kept until the script runs, so the characters behind it must live that
    // long; literals do.
    auto stands_on(std::string_view skrot)
    {
        return [skrot] { EXPECT_EQ(current(), skrot); };
    }
};

TEST_F(ContractorRegister, FindsByEveryColumn)
{
    const struct {
        int column; // steps to the right of the short code
        Text typed;
        std::string_view found;
    } cases[] = {{0, "no"_t, "NOWAK"},      {1, "zakl`"_t, "KOT"},  {2, "wroc"_t, "KOWAL"},
                 {3, "526-025"_t, "KOWAL"}, {4, "de 1"_t, "NOWAK"}, {5, "7"_t, "NOWAK"}};
    for (const auto& search : cases) {
        // Brings the cursor back to the short code from whichever column the last search ended in.
        console.press({key::end, key::home, key::right}); // the first column holds marks
        for (int i = 0; i < search.column; ++i)
            console.press({key::right});
        console.type(search.typed).look(stands_on(search.found));
    }
    console.press({key::esc});
    kontrahenci();
    EXPECT_TRUE(console.finished());
}

// A NIP is found whether PL is stored, typed, both or neither, and whatever the hyphens and the
// case. "DE" stays part of the number.
TEST_F(ContractorRegister, TakesANipWithAndWithoutPLForTheSame)
{
    add({{.skrot = "POL"_t, .nazwa = "Polmos"_t, .nip = "PL1234563218"}});
    const std::pair<Text, std::string_view> searches[]{
        {"123456"_t, "POL"}, {"pl526-025"_t, "KOWAL"}, {"PL1234"_t, "POL"}, {"DE123"_t, "NOWAK"}};
    console.press({key::right, key::right, key::right});
    for (const auto& [typed, found] : searches)
        console.type(typed).look(stands_on(found)).press({key::f10});
    console.press({key::esc});
    kontrahenci();

    // Both directions: the first is stored with PL and checked without it, the second the other
    // way round.
    for (const char* doubled : {"123-456-32-18", "PL5260250274"}) {
        console.look([&] { EXPECT_TRUE(console.shows("Istnieje jux` kontrahent"_t)); }).press({key::esc});
        EXPECT_FALSE(Spr_nip(doubled, 0));
    }
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, KeepsASelectionForEveryColumn)
{
    // The check expects exactly the given codes: each of the others must be missing. They are
    // copied into a vector because the array behind an initializer_list ends with the call, long
    // before the check runs.
    const auto shows = [&](std::initializer_list<std::string_view> codes) {
        return [&, codes = std::vector(codes)] {
            for (const std::string_view code : {"KOWAL", "KOT", "NOWAK", "LIS"})
                EXPECT_EQ(console.shows("\xB3 " + std::string{code} + " "), std::ranges::count(codes, code) == 1) << code;
        };
    };
    // The selection belongs to the column of short codes: one column to the right all are listed,
    // and back on the left it applies again.
    console.press({key::f3}).type("ko").press({key::enter}).look(shows({"KOWAL", "KOT"}));
    console.press({key::right}).look(shows({"KOWAL", "KOT", "NOWAK", "LIS"}));
    console.press({key::left}).look(shows({"KOWAL", "KOT"})).press({key::esc});
    kontrahenci();
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, SortsByAFurtherFieldForAWhile)
{
    // F7 has no further order to switch to until Shift-F6 has chosen a field. Then typing searches
    // in that field, and "12" finds LIS by the telephone 12 500.
    console.press({key::f7}).look([&] { EXPECT_TRUE(console.shows("Brak uporza`dkowania."_t)); }).press({key::enter});
    console.press({key::shift_f6, key::enter, key::enter, key::f7}).type("12").look(stands_on("LIS"));
    console.press({key::down}).look(stands_on("KOT")); // 22 100 follows 12 500
    // The first Esc leaves only the further order and keeps the contractor, the second one closes
    // the register.
    console.press({key::esc}).look([&] {
        EXPECT_EQ(current(), "KOT");
        EXPECT_TRUE(console.shows("Del-Kasowanie"));
    });
    console.press({key::esc});
    qenconfig = std::string{program::supervisor};
    kontrahenci();
    EXPECT_TRUE(console.finished());
}

// The kind comes from the register in which Ins was pressed, so BYK is not wybrany though nobody
// typed that. After the four of the fixture he gets number 5.
TEST_F(ContractorRegister, AddsOfItsKindAndShowsTheNewOne)
{
    console.press({key::ins}).type("BYK").go_to("Nazwa:").type("Byk s.c.").press({key::ctrl_w});
    console.look([&] {
        EXPECT_EQ(current(), "BYK");
        EXPECT_EQ(kontrahe.kontrahent(), "     5");
        EXPECT_FALSE(kontrahe.wybrany());
        EXPECT_TRUE(console.shows("Kontrahenci jednokrotni"));
    });
    console.press({key::esc});
    kontrahenci({.kind = contractor_kind::one_off});
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, ShowsWhatAnotherStationChanges)
{
    // Another table object plays the other station: it commits its change while the list is on the
    // screen. No key follows, so the new name can only appear because the list looks again while
    // idle.
    console.type("kow").look([&] {
        table::Kontrahe other;
        Transaction change;
        ASSERT_TRUE(other.by_short_name.seek(p_przds, "KOWAL") && change.lock(other));
        other.nazwa = "Kowalski i syn";
        ASSERT_TRUE(change.commit());
    });
    console.idle().look([&] { EXPECT_TRUE(console.shows("Kowalski i syn")); });
    console.press({key::ctrl_q, key::esc}).type("li").look(stands_on("LIS")).press({key::esc}); // another search
    kontrahenci();
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, MarksThirtyAtMost)
{
    for (int i = 0; i < 30; ++i)
        add({{.skrot = "M"_t}});
    // The list needs more than thirty rows, since each plus has to mark a further contractor for
    // the count of 30 below.
    console.press({key::right, key::ctrl_page_up});
    for (int i = 0; i < 30; ++i)
        console.press({key::plus});
    console.press({key::plus}).look([&] { EXPECT_TRUE(console.shows("Maksymalnie mox`na zaznczyc` 30"_t)); });
    console.press({key::enter, key::shift_f2}).look([&] {
        EXPECT_TRUE(console.shows("Liczba zaznaczonych kontrahento`w: 30"_t));
    });
    // Minus takes the marks away, and the verification then asks about a single contractor.
    console.press({key::enter, key::minus, key::shift_f2}).look([&] {
        EXPECT_TRUE(console.shows("Zweryfikowac` kontrahenta?"_t));
    });
    console.press({key::esc, key::esc});
    kontrahenci();
    EXPECT_TRUE(console.finished());
}

// A code that names one contractor is taken at once; else the list opens.
TEST_F(ContractorRegister, TakesATypedShortCode)
{
    // Number 5, regular, so that the code KOT now names two contractors, the other being the
    // one-off number 3.
    add({{.skrot = "KOT"_t, .nazwa = "Drugi Kot"_t}});
    // KOT is taken at once with number 5, which is one of the two, and when only regular ones
    // count. Number 1 belongs to KOWAL and decides nothing, so the list opens. A code that nobody
    // has opens it at the next one, KOWALSKI at LIS, and ZENIT, which is past the end, at the
    // last.
    const struct {
        std::string_view typed, number;
        ContractorPick pick;
        std::string_view listed_at; // empty: taken at once
        std::string_view taken;     // number
    } cases[] = {
        {"NOWAK", "", {}, "", "     2"},
        {"nowak", "", {}, "", "     2"},
        {"", "", {}, "", "     0"},
        {"", "", {.kind = contractor_kind::one_off}, "KOT", "     3"},
        {"KOT", "     5", {}, "", "     5"},
        {"KOT", "     1", {}, "KOT", "     3"},
        {"KOT", "", {.kind = contractor_kind::regular}, "", "     5"},
        {"NOWAK", "", {.always_list = true}, "NOWAK", "     2"},
        {"li", "", {}, "LIS", "     4"},
        {"KOWALSKI", "", {}, "LIS", "     4"},
        {"ZENIT", "", {}, "NOWAK", "     2"},
        {"LIS", "", {.fits = [](const table::Kontrahe& chosen) { return !same(chosen.skrot(), "LIS"); }}, "LIS", ""},
    };
    for (const auto& given : cases) {
        SCOPED_TRACE(given.typed);
        std::string skrot = fit(given.typed, 10), number{given.number};
        if (!given.listed_at.empty())
            console.look(stands_on(given.listed_at)).press({key::enter});
        // Enter on LIS is refused by fits and leaves the list open, so only Esc ends it.
        if (given.taken.empty())
            console.press({key::esc});
        EXPECT_EQ(f_kontrah(skrot, number, given.pick), !given.taken.empty());
        EXPECT_TRUE(console.finished());
        EXPECT_EQ(number, given.taken);
        // When nobody is taken the caller keeps what was typed; otherwise he gets the full code of
        // the contractor, as "li" becomes LIS.
        EXPECT_EQ(skrot, given.taken.empty() ? fit(given.typed, 10) : kontrahe.skrot());
    }
    // Typing in the opened list begins a new search instead of adding to ZENIT.
    std::string skrot = "ZENIT", number;
    console.type("lis").press({key::enter}); // another search
    EXPECT_TRUE(f_kontrah(skrot, number, {}));
    EXPECT_EQ(number, "     4");
}

TEST_F(ContractorRegister, RefusesTheBuiltInContractorWhereARealOneIsNeeded)
{
    std::string skrot(10, ' '), number;
    // The blank code opens the list at the built-in contractor. The first Enter picks him and is
    // refused, the second closes the message, and the list is still there for the search.
    console.press({key::enter, key::enter}).type("kot").press({key::enter});
    EXPECT_TRUE(f_kontrah(skrot, number, {.may_be_empty = false}));
    EXPECT_EQ(console.messages(), Lines{"Nalex`y okres`lic` kontrahenta 'niepustego' !"_t});
    EXPECT_EQ(number, "     3");
}

TEST_F(ContractorRegister, KeepsItsViewsInTheUsersOwnOrder)
{
    _brv_rozrach = true;
    console.press({key::shift_f6, key::enter, key::enter, key::f7}).type("12");
    // The text is captured by copy, because the checks run in kontrahenci(), after the list of
    // pairs is gone.
    for (const auto& [pressed, shown] : {std::pair{key::ctrl_f2, "Nazwa banku i nr rachunku"_t},
                                         {key::ctrl_f8, "Do wykorzystania:"_t},
                                         {key::alt_f8, "Status klienta"_t}})
        console.press({pressed}).look([this, shown] { EXPECT_TRUE(console.shows(shown)); }).press({key::esc});
    console.press({key::f4, key::del}).look([&] {
        EXPECT_TRUE(console.shows("F7/Esc/Ctrl_W-Powro`t"_t));
    }); // nothing is changed here
    console.press({key::esc, key::esc});
    kontrahenci();
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, ServesACallerWithPreparedDataAKeyAndTheWhiteList)
{
    // Passed by pointer below, so it has to outlive the call of f_kontrah().
    table::Kontrahe prepared = new_contractor();
    prepared.skrot = "ZENIT";
    prepared.nazwa = "Zenit S.A.";
    std::string skrot, number, helped;
    // Ctrl-W stores the prepared contractor, and the list then stands on him: F1 hands him to the
    // caller's function, and Shift-F2 asks about verifying him. Esc drops that question and Enter
    // chooses him.
    console.press({key::ctrl_w, key::f1, key::shift_f2}).look([&] {
        EXPECT_TRUE(console.shows("Zweryfikowac` kontrahenta?"_t));
    });
    console.press({key::esc, key::enter});
    EXPECT_TRUE(f_kontrah(skrot, number, {.white_list = true, .prepared = &prepared, .on_f1 = [&](const table::Kontrahe& listed) {
                                              helped = trim(listed.nazwa());
                                          }}));
    EXPECT_EQ(number, "     5");
    EXPECT_EQ(helped, "Zenit S.A.");
}

TEST_F(ContractorRegister, ChoosesNobodyWhileACallersPanelIsShown)
{
    const ContractorPanel panel = [](Window& window, const table::Kontrahe& listed) {
        window.print(window.area().top + 1, 3, "Panel " + listed.skrot());
    };
    // The panel replaces the contractor's own data, so one of the two texts is always on the
    // screen and never both.
    const auto shows_panel = [this](bool shown) {
        return [=, this] {
            EXPECT_EQ(console.shows("Panel LIS"), shown);
            EXPECT_NE(console.shows("Nazwa: Lis"), shown);
        };
    };
    std::string skrot = "LIS", number;
    // While the panel of price lists is shown, Enter chooses nobody. Ctrl-F7 brings back the
    // contractor's data, and only the Enter after it ends the list.
    console.press({key::enter, key::ctrl_w, key::f4})
        .look(shows_panel(true))
        .press({key::ctrl_f7})
        .look(shows_panel(false))
        .press({key::enter});
    EXPECT_TRUE(f_kontrah(skrot, number, {.always_list = true, .price_lists = panel}));
    // The same for the packaging, whose panel is switched off with Alt-F5.
    console.press({key::enter}).look(shows_panel(true)).press({key::alt_f5, key::enter});
    EXPECT_TRUE(f_kontrah(skrot, number, {.always_list = true, .packaging = panel}));
    // With chooses_in_packaging the list opens without the panel, and Enter chooses even when
    // Alt-F5 has brought it up.
    console.look(shows_panel(false)).press({key::alt_f5}).look(shows_panel(true)).press({key::enter});
    EXPECT_TRUE(f_kontrah(skrot, number, {.always_list = true, .packaging = panel, .chooses_in_packaging = true}));
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, WithACardReaderStillSearchesByDigitsAndAddsWithoutACard)
{
    // The file has to be there before the register opens.
    ASSERT_TRUE(create_new_file("czytkart"));
    add({{.skrot = "3M"_t}});
    // A code that begins with a digit must still be searched for as typed text, also when a pause
    // follows.
    console.type("3m").idle().look(stands_on("3M")).press({key::esc});
    kontrahenci();

    Transaction change;
    // KOT is the only one-off contractor. Without him the register of that kind is empty and
    // offers to add the first one.
    ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, "KOT") && change.lock(kontrahe));
    change.erase(kontrahe);
    ASSERT_TRUE(change.commit());
    // "Tak" accepts adding and "Nie" declines the card, after which the ordinary form opens.
    console.answer("Tak").look([&] { EXPECT_TRUE(console.shows("dane z karty systemu ZERAZAD")); }).answer("Nie");
    console.type("BYK").go_to("Nazwa:").type("Byk s.c.").press({key::ctrl_w}).look(stands_on("BYK")).press({key::esc});
    kontrahenci({.kind = contractor_kind::one_off});
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, OffersToAddTheFirstOfAKind)
{
    {
        Transaction change;
        ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, "KOT") && change.lock(kontrahe));
        change.erase(kontrahe);
        ASSERT_TRUE(change.commit());
    }
    std::string skrot, number;
    // Esc declines the offer, so there is nobody to choose and f_kontrah() returns false.
    console.look([&] { EXPECT_TRUE(console.shows("Rejestr kontrahento`w jednokrotnych jest pusty !"_t)); }).press({key::esc});
    EXPECT_FALSE(f_kontrah(skrot, number, {.kind = contractor_kind::one_off, .always_list = true}));
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, ShowsAContractorAlone)
{
    ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, "LIS"));
    console.look([&] {
        EXPECT_TRUE(console.shows("Informacja o kontrahencie"));
        EXPECT_TRUE(console.shows("Nazwa: Lis i synowie"));
        EXPECT_TRUE(console.shows("Tel: 12 500"));
    });
    console.press({key::enter});
    show_kontrah(kontrahe);
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorRegister, ServesFieldsOfForms)
{
    std::string skrot;
    // Receives the number in memory only; nothing is committed in this test.
    auto document = detached(rozrach);
    int copies = 1;
    Form form{{5, 5, 9, 75}};
    // The user sees and types the short code, while the form keeps the number in
    // document.kontrahent. The two must always belong to the same contractor.
    contractor_field(form, 7, 7, "Kontrahent: ", skrot, document.kontrahent, {.may_be_empty = false});
    form.field(8, 7, "Kopie: ", copies);
    // The field may not stay empty, so the list opens; F4 switches it to the one-off contractors,
    // of whom KOT is the only one.
    console.press({key::f4}).look([&] { EXPECT_TRUE(console.shows("Kontrahenci jednokrotni")); });
    console.press({key::enter}).look([&] { EXPECT_TRUE(console.shows("Kontrahent: KOT         Zakl`ad Kot"_t)); });
    // Ctrl-W directly after typing must still resolve the code, or the document would keep number
    // 3 of KOT.
    console.type("LIS").press({key::ctrl_w});
    EXPECT_EQ(form.run(), key::ctrl_w);
    EXPECT_EQ(document.kontrahent(), "     4");
}

TEST_F(ContractorRegister, KeepsADescriptionAndExplainsItsColours)
{
    console.type("LIS").press({key::ctrl_f5}).look([&] { EXPECT_TRUE(console.shows("Skro`t kontrahenta: LIS"_t)); });
    console.type("Dzwonic rano").press({key::ctrl_w, key::ctrl_k});
    console.look([&] { EXPECT_TRUE(console.shows("Status: \"Blokada\"")); }).press({key::esc, key::esc});
    kontrahenci();
    // Sought anew, so that the description is read from the table and not from what the register
    // left behind.
    ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, "LIS"));
    EXPECT_EQ(trim(kontrahe.opis()), "Dzwonic rano");
}

}
}
