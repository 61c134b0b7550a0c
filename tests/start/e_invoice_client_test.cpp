/*
 * Checks the hand-over to the separate e-invoice client KSeFKlient.exe. zap2ksini() writes what
 * the client must know into KSeF/ksef.ini, ksf_mozna() tells whether it is enough, and
 * run_e_invoice_client() starts the client and returns messages about what went wrong. While the
 * client runs for one station, no other may rewrite the file or start it. A StandIn or a lambda
 * takes the client's place.
 */
#include "start/e_invoice_client.h"

#include "platform/files/ini.h"
#include "suite/operator.h"
#include "tables/przeds.h"
#include "tests/support/installation.h"
#include "tests/support/real_program.h"
#include "tests/support/stand_in.h"
#include "tests/support/stations.h"
#include "xml/ksef_settings.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct EInvoiceClient : testing::Test, Installation {
    static void describe_enterprise(std::string_view nip, std::string_view environment)
    {
        Transaction change;
        ASSERT_TRUE(przeds.by_number.seek(p_przds) && change.lock(przeds));
        przeds.skrot = "ALFA";
        przeds.nip = nip;
        przeds.ksef_srod = environment;
        ASSERT_TRUE(change.commit());
    }
    // Differs from the station's own data, above all in its environment P, so that a file wrongly
    // overwritten can be told by it.
    const KsefHandOver of_another_station{"inny", "7", 9, "5260250274", "P"};
};

TEST_F(EInvoiceClient, IsReadyOnlyWithAKnownOperatorANipAndAnEnvironment)
{
    // The file is written even while something is lacking; only ksf_mozna() refuses, with a
    // message that needs its Enter.
    const auto lack = [&] {
        EXPECT_TRUE(zap2ksini());
        console.press({key::enter});
        EXPECT_FALSE(ksf_mozna());
        return console.messages().back();
    };
    ASSERT_TRUE(write_file("KSeF/ksef.ini", "[Klient]\r\nOkno=3\r\n"));
    note_operator();
    qenoperator = "anna";
    EXPECT_EQ(lack(), "Nie okres`lono ux`tkownika programu."_t);
    // The second call must find anna again. The first operator noted has number 1 and she gets 2,
    // which IdUzytkownik=2 below confirms.
    note_operator();
    note_operator();
    EXPECT_THAT(lack(), HasSubstr("NIP"));
    describe_enterprise("123-456 32/18", "");
    EXPECT_THAT(lack(), HasSubstr("rodowiska"));
    describe_enterprise("123-456 32/18", "D");
    EXPECT_TRUE(zap2ksini() && ksf_mozna());
    // The client's own section stays as it was and the others are added after it. The tax number
    // is reduced to its digits, from "123-456 32/18" to 1234563218.
    EXPECT_EQ(
        read_file("KSeF/ksef.ini"),
        "[Klient]\r\nOkno=3\r\n\r\n[Dorva]\r\nUzytkownik=anna\r\nPrzeds=0\r\nIdUzytkownik=2\r\nPrzedsNIP=1234563218\r\nKatalog=" +
            main_folder() + "\r\nSrodowiskoKSeF=D\r\n\r\n[KSeF]\r\nKatalog=" + main_folder() + "KSeF/\r\n");

    // Without the folder nothing can be written. No Enter is queued here, so ksf_mozna(false) has
    // to refuse without waiting for a key.
    std::filesystem::remove_all(folder.path() / "KSeF");
    EXPECT_FALSE(zap2ksini() || ksf_mozna(false));
}

TEST_F(EInvoiceClient, KeepsTheSettingsOfItsStationWhileItRuns)
{
    note_operator();
    describe_enterprise("1234563218", "D");
    const StandIn client{"KSeF/KSeFKlient.exe"};
    ASSERT_TRUE(ksf_ini_tworz(of_another_station));
    // Another process holds the client open: hold() is called inside the function that stands for
    // the running program and returns only at release().
    test::HoldingStation running{
        [](const auto& hold) { return run_e_invoice_client([&](auto&&...) { return hold() ? 0 : 1; }).empty(); }};
    EXPECT_FALSE(ksf_ini_tworz(of_another_station));
    EXPECT_EQ(ksf_ini_czytaj()->environment, "D");
    // The launcher is empty because the refusal has to come before anything is started.
    EXPECT_THAT(run_e_invoice_client({}), ElementsAre(HasSubstr("na innym stanowisku")));
    EXPECT_TRUE(running.release());
    EXPECT_THAT(run_e_invoice_client([](auto&&...) { return 4; }), ElementsAre(HasSubstr("(kod 4)")));
}

TEST_F(EInvoiceClient, IsStartedFromTheMenuOfProgramsWhichThenComesBack)
{
    describe_enterprise("1234563218", "D");
    close_tables();
    RealProgram suite{"dorva-suite", {main_folder()}};
    const auto choose_client = [&] {
        suite.wait_for("Data robocza");
        suite.type("\x1B");
        suite.wait_for("do KSeF");
        suite.type("\x1B[F\x1B[A\r"); // the line before the last
    };
    choose_client();
    // The client is not there yet at the first choice. It is put in place while the message waits,
    // and the same line then works without a restart of the suite.
    suite.wait_for("Brak programu KSeF");
    StandIn client{"KSeF/KSeFKlient.exe"};
    client.keeps("ksef.ini").interrupts_its_caller();
    suite.type("\n");
    choose_client();
    suite.wait_for("program ROZRACHUNKI");
    EXPECT_THAT(client.kept(), HasSubstr("Uzytkownik=" + login_name() + "\r\nPrzeds=0\r\nIdUzytkownik=1\r\n"));
}

TEST_F(EInvoiceClient, SharesASettingAndItsListOfEnterprises)
{
    ASSERT_TRUE(write_file("KSeF/KSeFKlient.ini", "[Default]\nInne=5\nKsefSprXSD=1\n"));
    KSeF_ini();
    // The loaded 1 becomes 2. Saving keeps the foreign entry Inne=5 and ends the lines with CR LF.
    ksf_sprxsd = ksf_sprxsd() + 1;
    KSeF_zapisz();
    EXPECT_EQ(read_file("KSeF/KSeFKlient.ini"), "[Default]\r\nInne=5\r\nKsefSprXSD=2\r\n");

    add_enterprise("   1");
    ASSERT_TRUE(write_file("KSeF/PRZEDS_IMP.csv", "\"10\";\"1\"\n\"0\";\"Alfa\"\n\"7\"\n"));
    ksf_ksefklient = "KSeF";
    // The padding of the number is ignored. Neither "10" nor the 1 in the second column may pass
    // for enterprise 1.
    EXPECT_TRUE(Przeds2KSeF("   0"));
    EXPECT_FALSE(Przeds2KSeF("   1") || Przeds2KSeF("   7"));
    KSeF_rel();
    console.press({key::enter});
    EXPECT_FALSE(Przeds2KSeF("   0"));
}

}
