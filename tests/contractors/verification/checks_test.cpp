/*
 * Checks three registers that are asked through outside programs: active payers, the white list of
 * accounts and VIES. A StandIn takes the place of such a program, keeps the request file it was
 * given and writes a prepared answer, so both directions can be compared. The tests also look at
 * what happens without a program, after a failed one or with an answer that cannot be used, and
 * that work files are removed.
 */
#include "contractors/verification/active_payers.h"
#include "contractors/verification/vies.h"
#include "contractors/verification/white_list.h"

#include "platform/text/number.h"
#include "tables/naglowek.h"
#include "tables/vat.h"
#include "tests/contractors/contractors.h"
#include "tests/support/stand_in.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::_;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The four contractors differ in their NIP: with dashes, with "PL", from abroad, and none. The
// cursor is left on the first, KOT, which several tests rely on.
struct Registers : Contractors {
    Registers()
    {
        p_graf = false;
        add({{.skrot = "KOT"_t, .nip = "123-456-32-18"},
             {.skrot = "LIS"_t, .nip = "PL 526-025-02-74"},
             {.skrot = "BAUER"_t, .nip = "DE 123 456 789"},
             {.skrot = "NIKT"_t}});
        kontrahe.by_number.seek(p_przds, "     1");
    }

    // The texts are captured by copy, because the script runs the check after this call has
    // returned. On failure the whole screen is printed.
    std::function<void()> shows(Lines texts)
    {
        return [=, this] {
            for (const std::string& text : texts)
                EXPECT_TRUE(console.shows(text)) << text << '\n' << join(console.rows(), "\n");
        };
    }

    // An entry of the sales register for each contractor; the cursor stays on the last.
    void register_sales(Date day, std::initializer_list<int> contractors)
    {
        table::Naglowek document;
        Transaction change;
        for (const int contractor : contractors) {
            ASSERT_TRUE(change.append(entry) && change.append(document));
            entry.przeds = document.przeds = p_przds();
            entry.zaklad = document.zaklad = p_zkld();
            // The record number of the entry becomes the shared odnosnik, which ties the entry to
            // the document that names its contractor.
            entry.odnosnik = document.odnosnik = str(entry.number(), 6);
            entry.rodz_ewid = "S";
            entry.nr_ewid = "1";
            entry.data_obow = day;
            document.kontrahent = str(contractor, 6);
        }
        ASSERT_TRUE(change.commit());
    }
    table::Vat entry;
};

TEST_F(Registers, SayThatNothingWasCheckedWithoutTheirPrograms)
{
    console.press({key::shift_f9, key::enter});
    console.press({key::alt_f9}).answer("Tak").press({key::enter});
    console.press({key::shift_f2}).answer("Tak").press({key::enter, key::esc});
    kontrahenci();
    // The places marked _ are the questions asked before the second and third check.
    EXPECT_THAT(console.messages(), ElementsAre("Brak programu BRVSTVAT\\BrvStVAT.bat.\nNiczego nie sprawdzono.", _,
                                                HasSubstr("Brak programu VIES\\Vies.bat.\nWeryfikacja nie mog"), _,
                                                "Brak programu BIALISTA\\brvbiali.bat.\nNiczego nie sprawdzono."));
    // A check that could not start must not leave its request behind.
    for (const char* left : {"BRVSTVAT/*", "BIALISTA/*", "*.ies"})
        EXPECT_EQ(files_like(left), Lines{});
}

// The order differs from that of the request: LIS comes before Kot, and BAUER is missing. Results
// therefore have to be matched by NIP and not by position.
const std::string white_list_answer = "[Weryfikacja]\nData=2024-05-15\nIDWeryfikacji=X7\n[LiczbaKontrahentow]\nLiczba=2\n"
                                      "[DanePodstawowe_1]\nNIP=5260250274\nStatusVAT=Zwolniony\n[NumeryKont_1]\nKonto_1=3344\n"
                                      "[DanePodstawowe_2]\nNazwa=Kot sp.j.\nNIP=1234563218\nREGON=55\nStatusVAT=Czynny\n"
                                      "[NumeryKont_2]\nKonto_1=77\nKonto_2=1122\n";

TEST_F(Registers, TheWhiteListTellsGoodAccountsFromUnknownOnes)
{
    {
        Transaction change;
        ASSERT_TRUE(change.lock(kontrahe));
        // Blanks and dashes do not count: "1-1 22" agrees with Konto_2=1122 in the answer. The
        // account 3344 does appear there, but under the NIP of LIS, so for KOT it is unknown.
        kontrahe.konto = "1-1 22";
        kontrahe.konto[3] = "3344"; // registered, but by another payer
        ASSERT_TRUE(change.commit());
    }
    StandIn program{"BIALISTA/brvbiali.bat"};
    program.keeps("$4").writes("$5", white_list_answer);
    console.answer("Weryfikacja")
        .look(shows({" 1. KOT       , NIP: 1234563218 status: Czynny", "1. Konto: 1-1 22 poprawne", "2. Konto: 3344 Nie istnieje",
                     " 2. BAUER     , NIP: DE123456789 status: Brak na lis`cie"_t,
                     " 3. LIS       , NIP: PL5260250274 status: Zwolniony"}))
        .press({key::esc});
    console.answer("Plik raportu")
        .look(shows({"15.05.2024, Identyfikator weryfikacji: X7", "  1. 3344"}))
        .press({key::ctrl_page_down})
        .look(shows({" 2. Przedsie`biorstwo: Kot sp.j."_t, "NIP: 1234563218, REGON: 55"}))
        .press({key::esc})
        .answer("Rezygnacja");
    const RecordNumber kot = kontrahe.number();
    // NIKT comes second here but has no NIP, so it is skipped without a gap: the request has
    // Liczba=3 and BAUER becomes NIP_2.
    EXPECT_TRUE(WerBiaLi(std::vector{kot, kot + 3, kot + 2, kot + 1}));

    EXPECT_THAT(program.arguments(), ElementsAre(_, _, "Search", _, _));
    EXPECT_THAT(program.kept(), testing::ContainsRegex("Liczba=3\r.*Data=20..-..-..\r.*NIP_1=1234563218\r\nNIP_2=DE123456789\r"));
    for (const char* left : {"BIALISTA/*.ini", "BIALISTA/*.bia", "*.bia"})
        EXPECT_EQ(files_like(left), Lines{});
}

TEST_F(Registers, TheWhiteListRefusesWhatItCannotCheck)
{
    const auto refusal = [&](std::size_t count, const std::optional<std::vector<Lines>>& accounts = {}) {
        console.press({key::enter});
        // The braces make a list with count copies of the same payer.
        EXPECT_FALSE(BlWeryfikacja({count, {"     1", "1234563218"}}, accounts));
        return console.messages().back();
    };
    StandIn program{"BIALISTA/brvbiali.bat"};
    program.keeps("$4");
    // The limit is 30 payers. Both this refusal and the next, with one list of accounts for two
    // payers, come before the program is started, while 30 payers do reach it and fail for want of
    // an answer file.
    EXPECT_THAT(refusal(31), HasSubstr("Przekroczona"));
    EXPECT_THAT(refusal(2, std::vector<Lines>(1)), HasSubstr("niezgodna"));
    EXPECT_FALSE(program.ran());
    EXPECT_THAT(refusal(30), HasSubstr("Brak pliku z danymi"));
    console.press({key::enter});
    EXPECT_FALSE(WerBiaLi(std::vector{kontrahe.number() + 3})); // has no NIP
    // A contractor without a NIP still leads to a request, with no payers in it.
    EXPECT_THAT(program.kept(), HasSubstr("Liczba=0"));
    program.writes("$5", "");
    EXPECT_THAT(refusal(1), HasSubstr("Nieudany odczyt"));
    program.dies();
    EXPECT_THAT(refusal(1), HasSubstr("(kod 137).\nNiczego nie sprawdzono"));
}

TEST_F(Registers, APreparedAnswerOfTheWhiteListIsShownAsATest)
{
    // The marker file and a ready answer are enough for the test mode, so no StandIn is needed.
    // The answer belongs to the user here and must still exist afterwards.
    ASSERT_TRUE(create_new_file("BLPLIKI.TST") && write_file("BIALISTA/BiaLiWyn.ini", white_list_answer));
    console.look(shows({"TRYB TESTOWY"})).press({key::enter}).look(shows({"TRYB TESTOWY", "X7"})).press({key::esc});
    EXPECT_TRUE(BlWeryfikacja({{"     1", "1234563218"}}));
    EXPECT_TRUE(file_exists("BIALISTA/BiaLiWyn.ini"));
}

TEST_F(Registers, ActivePayersOfAMonthAreAskedAboutOnceAndPrinted)
{
    // April 30 and June 1 lie just outside the month, May 1 and May 31 just inside. The May 31
    // call has to be last, because akn_sprawdz takes the month from the entry under the cursor.
    register_sales({2024, 4, 30}, {3});
    register_sales({2024, 6, 1}, {3});
    register_sales({2024, 5, 1}, {1, 4});
    register_sales({2024, 5, 31}, {2, 1});
    StandIn program{"BRVSTVAT/BrvStVAT.bat"};
    // The last number belongs to none of the contractors; it is still printed, with an empty short
    // code.
    program.keeps("$3").writes(
        "$4", " #wyniki weryfikacji NIP# \r\n1234563218 - Czynny\r\n5260250274 - Zwolniony\r\n7777777777 - ?\r\n");
    console.look(shows({"Kontrahent: NIKT. Brak NIP."})).press({key::enter}).answer("Ekran");
    console.look(shows({"|      1 | KOT        | 1234563218 | Czynny                    |",
                        "| LIS        | 5260250274 | Zwolniony", "|            | 7777777777 | ?"}));
    console.press({key::esc});
    EXPECT_TRUE(akn_sprawdz(entry));
    // KOT has two entries in May but is asked about once. NIKT was reported for its missing NIP,
    // and BAUER has no entry in the month.
    EXPECT_EQ(program.kept(), "#NIP-y do weryfikacji#\r\n\r\n1234563218\r\n5260250274");
    EXPECT_EQ(files_like("BRVSTVAT/*.NIP"), Lines{});
}

TEST_F(Registers, NoReportOfActivePayersComesFromAWrongNumberOrAnswer)
{
    const auto refusal = [&](std::string_view answer) {
        // This object is a temporary that ends with the statement, so the check below works with
        // what it has left on disk.
        StandIn{"BRVSTVAT/BrvStVAT.bat"}.writes("$4", answer);
        console.press({key::enter});
        EXPECT_FALSE(akn_sprawdz(kontrahe));
        return console.messages().back();
    };
    EXPECT_THAT(refusal(""), HasSubstr("nie posiada wynik"));
    kontrahe.by_short_name.seek(p_przds, "BAUER");
    // The register takes Polish numbers, so "DE" is refused as a wrong NIP, whatever the answer
    // says.
    EXPECT_EQ(refusal(""), "Kontrahent: BAUER. Bl`e`dny NIP!."_t);
}

// The word in brackets tells an answer from a request, whose first line is otherwise the same.
const std::string vies_heading = "# Weryfikacja podatnikow VAT (zweryfikowany) #\r\nPRZEDS:    0\r\n";

TEST_F(Registers, ViesReportsOnAMonth)
{
    // BAUER is entered twice and 0 is the built-in contractor, so the request holds two rows,
    // BAUER and LIS. KOT falls in June and stays out.
    register_sales({2024, 5, 31}, {3, 0, 3, 2});
    register_sales({2024, 6, 1}, {1});
    const std::string bauer = "BAUER      DE 123456789         ", lis = "LIS        PL 5260250274        ";
    StandIn program{"VIES/Vies.bat"};
    // Request and answer share the file $1, so the request is kept before the answer replaces it.
    program.keeps("$1").writes("$1", vies_heading + bauer + ' ' + fit("VALID", 26) + "2024-05-15 10:00:00");
    console.look(shows({"| L.p.  | Skro`t knt. |Kraj|"_t, "|     1 | BAUER      | DE | 123456789          | VALID  "}));
    console.press({key::f6}).answer("Ekran").look(shows({"Wydruk", "| VALID  "})).press({key::esc, key::esc});
    sprvies("S", "1", {2024, 5});
    EXPECT_EQ(program.kept(), "# Weryfikacja podatnikow VAT #\r\nPRZEDS:    0\r\n" + bauer + "\r\n" + lis);
    EXPECT_EQ(files_like("*.ies"), Lines{});
}

TEST_F(Registers, ViesDoesNotTakeItsOwnRequestForAnAnswer)
{
    // Nothing is written at first, so the file still holds the request when it is read back, and
    // its first line gives it away.
    StandIn program{"VIES/Vies.bat"};
    console.look(shows({"Bl`e`dna pierwsza linia."_t})).press({key::enter});
    sprvies("     1");
    // The error file carries the name of the process; its text is shown to the user and the file
    // is gone afterwards.
    program.writes(process_name() + "v.err", "awaria");
    console.answer("Tak").look(shows({"awaria"})).press({key::esc}).answer("Tak");
    sprvies(kontrahe);
    EXPECT_EQ(files_like("VIES/*.err"), Lines{});
}

}
