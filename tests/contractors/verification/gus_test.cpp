#include "contractors/verification/gus.h"

#include "contractors/contractor_form.h"
#include "contractors/verification/registers.h"
#include "enterprise/enterprise_form.h"
#include "tables/przeds.h"
#include "tests/contractors/contractors.h"
#include "tests/support/stand_in.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

const std::string long_name = "Zakl`ady Wytwo`rcze Aparatury Wysokiego Napie`cia imienia Kazimierza Szpotan`skiego S.A."_t;

struct Gus : Contractors {
    static StandIn program() { return StandIn{"GUS/BrvGUS.bat"}; }
    static StandIn answering(const std::string& further = {}) // of two equal keys the first counts
    {
        // The fourth argument is the path of the answer file. Some values need tidying by the
        // reader: the tests expect the town without its control character, 00-950 as 00950 and
        // 0000123450 as 123450.
        return program().writes("$4",
                                "[Dane_podstawowe]\r\n" + further + "\r\nNIP=1234563218\r\nNazwa=" + long_name +
                                    "\r\nKod=00-950\r\nMiejscowosc=War\x1Bszawa\r\nUlica=Aleja Rotmistrza Witolda Pileckiego\r\n"
                                    "Nr_domu=7\r\nGmina=Wola\r\nFax=22 1\r\nNazwa_skrocona=ZWAR\r\n"
                                    "Data_rejestracji=2001-02-03\r\nNumer_w_rejestrze=0000123450\r\n");
    }
};

TEST_F(Gus, AddsAContractorFromTheList)
{
    add({{.skrot = "KOT"_t}});
    const StandIn gus = answering();
    p_kom_haslo = "tajne";
    p_kom_token = "AB";
    console.press({key::ctrl_f9}).type("123-456.32 18").press({key::enter, key::ctrl_w, key::esc});
    kontrahenci();

    // The typed dash, dot and blank must be gone from the NIP. The digits after the token are not
    // set here, so only their number is checked.
    EXPECT_THAT(gus.arguments(),
                ElementsAre("tajne", testing::MatchesRegex("AB[0-9]{8}"), "1234563218", testing::EndsWith("/GUS/KNTPRZDS.ini")));
    ASSERT_TRUE(kontrahe.by_nip.seek(p_przds, "1234563218"));
    EXPECT_EQ(kontrahe.skrot(), first(long_name, 10));
    EXPECT_EQ(kontrahe.nazwapelna(), long_name);
    EXPECT_EQ(kontrahe.kod() + trim(kontrahe.miasto()), "00950Warszawa");
    // Joined before trimming, so that a blank at the break between the two fields survives.
    EXPECT_EQ(trim(kontrahe.ulica() + kontrahe.ulica2()), "Aleja Rotmistrza Witolda Pileckiego");
    EXPECT_TRUE(kontrahe.fax.empty());
}

TEST_F(Gus, FillsTheFormsAndKeepsTheirShortCodes)
{
    answering();
    add({{.skrot = "KOT"_t, .nazwa = "Kot"_t, .nip = "PL 1234563218"}});
    ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, "KOT"));
    console.press({key::ctrl_f9, key::enter, key::ctrl_w});
    edyt_kontr(kontrahe);
    EXPECT_EQ(current() + trim(kontrahe.nr_d()), "KOT7");

    ASSERT_TRUE(przeds.by_number.seek(p_przds));
    auto firm = detached(przeds);
    firm.skrot = "MY";
    firm.nip = "123-456-32-18";
    console.press({key::ctrl_f9}).look([&] { EXPECT_TRUE(console.shows("NIP przedsie`biorstwa:"_t)); });
    console.press({key::enter, key::ctrl_w}).answer("Nie"); // no e-mail address
    EXPECT_TRUE(edit_dorv(firm, [] { return true; }));
    EXPECT_EQ(trim(firm.nazwa() + firm.nazwa2()), long_name);
    EXPECT_THAT((Lines{trim(firm.skrot()), trim(firm.nip()), trim(firm.gmina()), trim(firm.nazwa_skr()), trim(firm.numer_rej()),
                       firm.data_rej().text()}),
                ElementsAre("MY", "1234563218", "Wola", "ZWAR", "123450", "03.02.2001"));
}

// Huta is still in the entry field when Ctrl-F9 opens the question, so Esc must bring it back
// unchanged.
TEST_F(Gus, GivenUpLeavesTheNameThatIsBeingTyped)
{
    ASSERT_TRUE(przeds.by_number.seek(p_przds));
    auto firm = detached(przeds);
    firm.skrot = "MY";
    console.go_to("Nazwa:").press({key::ctrl_y}).type("Huta").press({key::ctrl_f9, key::esc, key::ctrl_w}).answer("Nie");
    EXPECT_TRUE(edit_dorv(firm, [] { return true; }));
    EXPECT_EQ(trim(firm.nazwa()), "Huta");
}

TEST_F(Gus, WarnsOfAClosedOrSuspendedBusiness)
{
    // An end date outweighs a suspension. A resumption lifts the suspension only if it is later:
    // 2019-05-01 does not cancel 2020-03-01, while 2020-06-01 does. An empty text stands for no
    // warning.
    const std::pair<const char*, Text> cases[]{
        {"Data_zakonczenia=2021-05-04\nData_zawieszenia=20200301", "zakon`czyl` dzial`alnos`c` gospodarcza` dnia: 04.05.2021"_t},
        {"Data_zawieszenia=2020-03-01", "zawiesil` dzial`alnos`c` gospodarcza` dnia: 01.03.2020"_t},
        {"Data_zawieszenia=2020-03-01\nData_wznowienia=2019-05-01", "zawiesil`"_t},
        {"Data_zawieszenia=2020-03-01\nData_wznowienia=2020-06-01", {}},
    };
    for (const auto& [dates, warning] : cases) {
        answering(dates);
        console.press({key::enter});
        if (!warning.empty())
            console.look([&, warning = warning] { EXPECT_TRUE(console.shows(warning)); }).press({key::enter});
        EXPECT_EQ(KontZInter(Sought::contractor, "1234563218").has_value(), warning.empty()) << dates;
    }
}

TEST_F(Gus, LetsTheUserPickAnActivity)
{
    answering("Liczba_dzialalnosci=3\nNazwa_2=Filia\nMiejscowosc_2=Radom\nUlica_2=Polna\nNr_domu_2=1\nNr_lokalu_2=2");
    console.press({key::enter}).answer("Brak").press({key::enter, key::down});
    console.look([&] { EXPECT_TRUE(console.shows("Radom ul. Polna 1/2")); }).press({key::enter});
    const auto answer = KontZInter(Sought::contractor, "1234563218");
    ASSERT_TRUE(answer);
    // The second activity has no Kod_2, so the post code stays empty and is not borrowed from the
    // 00-950 of the first.
    EXPECT_EQ(answer->nip + answer->name + answer->post_code, "1234563218Filia");
}

TEST_F(Gus, GivesNothingAndSaysWhyWhenTheRegisterHasNotAnswered)
{
    const auto refusal = [&](std::string_view nip = "1234563218") {
        console.press({key::enter, key::esc, key::esc});
        EXPECT_FALSE(KontZInter(Sought::contractor, nip));
        return console.messages().back();
    };
    EXPECT_EQ(refusal(), "Brak programu GUS\\BrvGUS.bat.\nNiczego nie sprawdzono.");
    const StandIn gus = answering();
    // Both numbers are refused before the program starts. The two dashes count as separators and
    // leave nothing.
    EXPECT_THAT(refusal("1234563218&ls"), HasSubstr("tylko litery i cyfry"));
    EXPECT_THAT(refusal("--"), HasSubstr("pusty"));
    EXPECT_FALSE(gus.ran());
    program(); // the answer of the last run is still there
    EXPECT_THAT(refusal(), HasSubstr("Nie znaleziono pliku KNTPRZDS.ini"));
    // A full answer is written here too, yet an exit code other than 0 spoils it.
    answering().exits(2);
    EXPECT_THAT(refusal(), HasSubstr("(kod 2)"));
    // A BRVGUS.err outweighs the answer, even when it is empty. 2051 gives the message that
    // nothing was found, 500 a question to the user.
    program().writes("BRVGUS.err", "2051 brak");
    EXPECT_EQ(refusal(), "Nie znaleziono danych kontrahenta dla numeru NIP: 1234563218");
    answering().writes("BRVGUS.err", "500");
    EXPECT_THAT(refusal(), HasSubstr("Chcesz obejrze"));
    answering().writes("BRVGUS.err", "");
    EXPECT_THAT(refusal(), HasSubstr("w pliku BRVGUS.err!"));
}

TEST(GusNames, AreSplitIntoThreeLinesAtMost)
{
    EXPECT_THAT(podz_nazwe("", 6), ElementsAre());
    // With 6 characters a line, abcdefgh is too long and becomes five letters and a dash, then fgh
    // padded with blanks.
    EXPECT_THAT(podz_nazwe("abcdef abcdefgh", 6), ElementsAre("abcdef", "abcde-", "fgh   "));
    // ab and cdefg together would need 8, so they get a line each. The third line cannot take the
    // rest, and hi jk would leave no room for the dots.
    EXPECT_THAT(podz_nazwe("ab cdefg hi jk lm no p", 6), ElementsAre("ab    ", "cdefg ", "hi ..."));
}

}
