/*
 * Tests the form in which contractors are entered and changed. dane_kontrah() adds one, starting
 * from a prepared record, and edyt_kontr() changes the one that kontrahe stands on. The keys are
 * queued before the call, and afterwards kontrahe stands on the stored record, so its fields can
 * be compared directly. Around a change the form also writes the earlier state to the archive and
 * a line to the log, and other stations may hold the tables it needs; both are tested here.
 */
#include "contractors/contractor_form.h"

#include "contractors/contractor_details.h"
#include "contractors/contractor_lists.h"
#include "platform/table/errors.h"
#include "platform/text/number.h"
#include "tables/arch_knt.h"
#include "tables/delnagl.h"
#include "tests/contractors/contractors.h"
#include "tests/support/stations.h"

namespace dorva {
namespace {

struct ContractorForm : Contractors {};

TEST_F(ContractorForm, AddsAContractor)
{
    // The script types neither town nor post code, so "30-001 Krako`w" on the screen shows that
    // the form proposes these two. The code is kept without its hyphen.
    p_miasto = fit("Krako`w"_t, 23);
    p_kod = "30001";
    // The texts must follow the order of the fields. The 101 typed as discount is not accepted,
    // and the 10 typed after it is what gets stored.
    console.press({key::f3, key::f8})
        .type("ALFA")
        .press({key::enter, key::space, key::enter})
        .type("7")
        .press({key::enter})
        .look([&] {
            EXPECT_TRUE(console.shows("Skro`t: ALFA        Status: Dostawca            Grupa: 1  VAT: Nie Stal`y: Nie"_t));
        })
        .type("Alfa sp. z o.o.")
        .press({key::enter})
        .type("123-456-32-18")
        .press({key::enter, key::enter})
        .type("1500,50")
        .press({key::enter, key::enter})
        .type("101") // no discount
        .press({key::enter, key::enter})
        .type("10")
        .press({key::enter})
        .type("Aleja Jana Nowaka-Jezioran`skiego w Krakowie"_t)
        .press({key::enter})
        .type("12")
        .press({key::enter, key::enter, key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Poczta: 30-001 Krako`w"_t)); })
        .press({key::ctrl_w});
    ASSERT_TRUE(dane_kontrah(kontrahe, new_contractor()));
    EXPECT_TRUE(console.finished());

    EXPECT_EQ(kontrahe.przeds(), p_przds());
    // The built-in contractor has number 0, so the first one added gets 1.
    EXPECT_EQ(kontrahe.kontrahent(), "     1");
    EXPECT_EQ(kontrahe.dostawca(), "1");
    EXPECT_EQ(kontrahe.grupa(), "1");
    EXPECT_FALSE(kontrahe.czy_vat());
    EXPECT_FALSE(kontrahe.wybrany());
    EXPECT_EQ(rtrim(kontrahe.nip()), "123-456-32-18");
    EXPECT_EQ(kontrahe.limit_z(), round2(1500.5));
    EXPECT_EQ(kontrahe.upust(), 10);
    // The street is longer than its field: ulica is filled to the last character and the rest goes
    // on in ulica2, even in the middle of a word.
    EXPECT_EQ(kontrahe.ulica(), "Aleja Jana Nowaka-Jezioran`sk"_t);
    EXPECT_EQ(rtrim(kontrahe.ulica2()), "iego w Krakowie");
    EXPECT_EQ(last_logged(), "1204 ALFA       nr:      1 Przeds: " + p_przds());
    // A new contractor has no earlier state, so nothing is archived.
    EXPECT_EQ(table::ArchKnt{}.count(), 0u);
}

// Nothing is written, archived or logged when nothing was changed.
TEST_F(ContractorForm, KeepsTheStateBeforeAChange)
{
    add({{"BETA"_t, "Beta"_t}});
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    console.press({key::ctrl_w});
    edyt_kontr(kontrahe);
    EXPECT_EQ(last_logged(), "");

    // The windows of the form: additional data, address for letters, accounts, whole name.
    console.press({key::f4})
        .type("01.02.2024")
        .press({key::ctrl_w, key::f7})
        .type("Krzywa")
        .press({key::ctrl_w, key::f2})
        .type("Bank")
        .press({key::ctrl_w, key::ctrl_f5})
        .type("Beta i synowie")
        .press({key::ctrl_w});
    console.press({key::f7, key::f8, key::esc}).press({key::f4}).type("05.05.2025").press({key::esc}); // given up
    console.go_to("Nazwa:").type("Betax").press({key::ctrl_w});
    edyt_kontr(kontrahe);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(rtrim(kontrahe.nazwa()), "Betax");
    // Still the date confirmed with Ctrl-W; the 05.05.2025 typed later was given up with Esc.
    EXPECT_EQ(kontrahe.data(), (Date{2024, 2, 1}));
    EXPECT_EQ(rtrim(kontrahe.korulica()), "Krzywa");
    EXPECT_EQ(rtrim(kontrahe.bank()), "Bank");
    EXPECT_EQ(kontrahe.nazwapelna(), "Beta i synowie");
    EXPECT_EQ(kontrahe.data_wpisu(), Date::today());
    EXPECT_EQ(last_logged(), "1206 BETA       nr:      1 Przeds: " + p_przds());
    table::ArchKnt archive;
    ASSERT_TRUE(archive.by_date.seek(p_przds, "     1"));
    // The archive keeps the name from before the change, while the contractor himself is already
    // "Betax".
    EXPECT_EQ(rtrim(archive.nazwa()), "Beta");

    console.look([&] { EXPECT_TRUE(console.shows("Data:   01.02.2024")); }).press({key::space});
    show_dod(kontrahe);
}

// Another station holds the archive: the user learns that nothing was stored, and has lost nothing of what he typed.
TEST_F(ContractorForm, StoresNoChangeWithoutTheStateBeforeIt)
{
    add({{"BETA"_t, "Beta"_t}});
    // The station reports through ready that it holds the archive, and waits on done before it
    // lets go. Both pipes must be open before it starts, as its function uses them.
    int ready[2], done[2];
    ASSERT_TRUE(::pipe(ready) == 0 && ::pipe(done) == 0);
    char byte = 0;
    test::Station other{[&] {
        Transaction change;
        table::ArchKnt arch_knt;
        // Nothing is committed, so the appended record only serves to hold the table and is
        // dropped when the function returns.
        return change.append(arch_knt) && ::write(ready[1], "x", 1) == 1 && ::read(done[0], &byte, 1) == 1;
    }};
    // Blocks until the archive is really held; otherwise the form might store its change before
    // the station gets there.
    ASSERT_EQ(::read(ready[0], &byte, 1), 1);
    // With a single attempt the question whether to go on trying comes without a long wait.
    table_surroundings().lock_attempts = 1;

    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    // The first Ctrl-W fails at the archive and Esc declines another attempt. The form must then
    // stay open with "Gamma" in it while the table still has "Beta", and the second Ctrl-W stores
    // it.
    console.go_to("Nazwa:")
        .type("Gamma")
        .press({key::ctrl_w, key::esc}) // tries no longer
        .look([&] { EXPECT_TRUE(console.shows("Dane nie zostal`y zapisane !"_t)); })
        .press({key::enter})
        .look([&] {
            EXPECT_TRUE(console.shows("Nazwa: Gamma"));
            EXPECT_EQ(rtrim(table::Kontrahe{kontrahe}.nazwa()), "Beta");
            // The station has to end before the second Ctrl-W, which would otherwise meet the same
            // held archive.
            ASSERT_EQ(::write(done[1], "x", 1), 1);
            EXPECT_TRUE(other.ends_well());
        })
        .press({key::ctrl_w});
    edyt_kontr(kontrahe);
    EXPECT_EQ(rtrim(kontrahe.nazwa()), "Gamma");
}

// p_kontrah sets how strictly a short code already in use is treated: with 1 it is stored without
// a word, with 2 after a question that Enter accepts, with 3 it is refused. A known NIP or numer
// is refused already at 2.
TEST_F(ContractorForm, AsksAboutValuesThatAnotherOneHas)
{
    // The NIP is stored without hyphens and typed with them below, so the comparison has to
    // disregard them.
    add({{"GAMMA"_t, "Gamma"_t, true, "1234563218", "K-1"}});
    const std::string known_code = "Kontrahent o skro`cie \"GAMMA\" jux` istnieje !"_t;
    struct Case {
        int strictness;
        std::string skrot, nip, numer;
        std::string told; // and Enter answers as proposed
        bool stored;
    };
    const Case cases[] = {
        {2, "GAMMA", "", "", known_code, true},
        {3, "GAMMA", "", "", known_code, false},
        {1, "GAMMA", "", "", "", true},
        {2, "DELTA", "123-456-32-18", "", "Istnieje jux` kontrahent o nr NIP \"123-456-32-18\" !"_t, false},
        {2, "DELTA", "", "K-1", "Istnieje jux` kontrahent o numerze \"K-1\" !"_t, false},
    };
    // What one round stores is still there in the next, so GAMMA soon exists more than once. These
    // copies have neither NIP nor numer, so the later cases can only meet the first contractor.
    for (const Case& known : cases) {
        SCOPED_TRACE(known.skrot + known.nip + known.numer + str(known.strictness));
        p_kontrah = known.strictness;
        table::Kontrahe prepared = new_contractor();
        prepared.nazwa = "Inny";
        prepared.nip = known.nip;
        prepared.numer = known.numer;
        console.type(known.skrot).press({key::ctrl_w});
        if (!known.told.empty())
            console.look([&] { EXPECT_TRUE(console.shows(known.told)); }).press({key::enter});
        // A refusal leaves the form open, and Esc is needed to get out of it.
        if (!known.stored)
            console.press({key::esc});
        EXPECT_EQ(dane_kontrah(kontrahe, prepared), known.stored);
        EXPECT_TRUE(console.finished());
    }
}

// With p_ochr_dan set, storing a person first asks for the reason. Esc at that question stores
// nothing but keeps the form, so the second Ctrl-W asks again; the reason is then stored with the
// day and the operator.
TEST_F(ContractorForm, AsksWhyAPersonIsEntered)
{
    p_ochr_dan = true;
    console.type("JAN").go_to("Nazwa:").type("Jan Kot").press({key::ctrl_w});
    console.press({key::esc}).look([&] { EXPECT_TRUE(console.shows("Dane nie zostal`y zapisane !"_t)); }).press({key::enter});
    console.press({key::ctrl_w}).type("umowa").press({key::enter, key::enter});
    ASSERT_TRUE(dane_kontrah(kontrahe, new_contractor(contractor_kind::one_off)));
    EXPECT_EQ(rtrim(kontrahe.powod_wpr()), "umowa");
    EXPECT_EQ(kontrahe.data_wpr(), Date::today());
    EXPECT_EQ(rtrim(kontrahe.operator_()), qenoperator());
    EXPECT_FALSE(kontrahe.wybrany());
}

// The NIP "brak" has to be confirmed, and the contractor must still be wybrany at the end although
// F8 was pressed.
TEST_F(ContractorForm, LetsLittleBeChangedInTheBuiltInOne)
{
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, no_contractor));
    console.type("-")
        .look([&] { EXPECT_TRUE(console.shows("Zalecane dane dla JPK")); })
        .press({key::enter})
        .type("brak")
        .press({key::enter})
        .answer("Tak") // accepts the NIP
        .type("-")
        .press({key::f8, key::enter});
    edyt_kontr(kontrahe);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(rtrim(kontrahe.nip()), "brak");
    EXPECT_EQ(rtrim(kontrahe.miasto()), "-");
    EXPECT_TRUE(kontrahe.wybrany());
}

// The cursor only passes the prepared NIP, yet it is checked as if typed. The weighted sum of its
// first nine digits is 230, which leaves 10 when divided by 11, and no last digit can match that.
// The unknown group "?" is replaced by "1".
TEST_F(ContractorForm, ChecksANumberThatCameWithTheContractor)
{
    table::Kontrahe prepared = new_contractor();
    prepared.nazwa = "Omega";
    prepared.nip = "1234567890";
    prepared.grupa = "?";
    console.type("OMEGA")
        .press({key::enter, key::enter, key::enter, key::enter, key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Wprowadzony NIP jest nieprawidl`owy."_t)); })
        .answer("Tak")
        .press({key::ctrl_w});
    ASSERT_TRUE(dane_kontrah(kontrahe, prepared));
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(kontrahe.grupa(), "1");
}

// Ctrl-Ins fills the form from the payer in delnagl. Of the 75 characters of the name nazwa takes
// 70 and nazwapelna all, the post code loses its hyphen, and "12/4" is split into house 12 and
// flat 4.
TEST_F(ContractorForm, TakesThePayerOfAnElectronicOrder)
{
    const std::string street = "Bardzo Dl`uga Ulica za Rogiem Rynku"_t, name(75, 'x');
    Transaction change;
    ASSERT_TRUE(change.append(delnagl));
    delnagl.pay_sname = "OMEGA";
    delnagl.pay_desc = name;
    delnagl.pay_pcode = "00-950";
    delnagl.pay_str = street;
    delnagl.pay_no = "12/4";
    ASSERT_TRUE(change.commit());

    // Stores the filled form as it is, then leaves the register.
    console.press({key::ctrl_ins, key::ctrl_w, key::esc});
    kontrahenci();
    delnagl.leave();
    EXPECT_TRUE(console.finished());
    ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, "OMEGA"));
    EXPECT_EQ(kontrahe.nazwa(), name.substr(0, 70));
    EXPECT_EQ(kontrahe.nazwapelna(), name);
    EXPECT_EQ(kontrahe.kod(), "00950");
    EXPECT_EQ(rtrim(kontrahe.ulica() + kontrahe.ulica2()), street);
    EXPECT_EQ(rtrim(kontrahe.nr_d()), "12");
    EXPECT_EQ(rtrim(kontrahe.nr_m()), "4");
}

// Stations that add at once never give the same number.
TEST_F(ContractorForm, NumbersContractorsOfAllStations)
{
    constexpr int each = 15;
    const auto add_some = [&] {
        // Enough attempts to outwait the other stations, since the script has no answer for a
        // question about a held table.
        table_surroundings().lock_attempts = 100;
        for (int i = 0; i < each; ++i) {
            console.go_to("Nazwa:").type("Stacja").press({key::ctrl_w});
            if (!dane_kontrah(kontrahe, new_contractor()))
                return false;
        }
        return true;
    };
    // All of them enter the same data, and at this setting a code already in use raises no
    // question.
    p_kontrah = 1;
    std::vector<test::Station> stations;
    for (int i = 0; i < 3; ++i)
        stations.emplace_back(add_some);
    // The records can be counted only when every station has ended.
    for (test::Station& station : stations)
        EXPECT_TRUE(station.ends_well());

    Range all = kontrahe.by_number.range(p_przds);
    // Numbers are read in ascending order from the built-in 0. Three stations with 15 each give 45
    // more, so 0 to 45 must follow without a gap or a repetition.
    int expected = 0;
    for (; all.next(); ++expected)
        EXPECT_EQ(kontrahe.kontrahent(), str(expected, 6));
    EXPECT_EQ(expected, 3 * each + 1);
}

}
}
