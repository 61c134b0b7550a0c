#include "jpk/bank_statement.h"

#include "jpk/communication.h"
#include "jpk/control_file.h"
#include "jpk/copying.h"
#include "jpk/settings.h"
#include "tables/dokument.h"
#include "tables/jpk_staging.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/wyciag.h"
#include "tests/jpk/enterprise.h"
#include "tests/support/stand_in.h"
#include "tests/support/stations.h"

using namespace dorva;

namespace {

struct BankStatementFile : ReportingEnterprise {
    BankStatementFile()
    {
        // WPL adds to the balance and WYP takes from it: 1000 + 100 - 30 + 5 gives the statement's
        // 1075. The operations go in newest first, so the staged rows also show that they are
        // sorted by day.
        put<table::Kontrahe>({{"kontrahent", "     1"}, {"nazwa", "Sklep"}});
        put<table::Dokument>({{"dokument", "WPL"}, {"oper_kier", "s"}});
        put<table::Dokument>({{"dokument", "WYP"}, {"oper_kier", "z"}});
        operation("WPL", "20240401", "5");
        operation("WYP", "20240320", "30");
        operation("WPL", "20240315", "100");
    }

    static void operation(const char* type, const char* day, const char* amount, Fields other = {})
    {
        // insert leaves a key that is already there alone, so the fields given in other win over
        // these.
        other.insert({{"typ", "b"},
                      {"numer_ks", "   1"},
                      {"dokument", type},
                      {"nr_dowodu", "7"},
                      {"data_ksg", day},
                      {"kwota", amount},
                      {"kontrahent", "     1"},
                      {"tresc", "Przelew"}});
        put<table::KasaObr>(other);
    }

    // Agrees to the first question and accepts the parameters. Callers add the keys for whatever
    // messages come next.
    ScriptedConsole& start() { return console.answer("Tak").press({key::ctrl_w}); }
    bool is_made() // takes the closing message
    {
        // This key must be queued after all those of the caller, since the closing message comes
        // last.
        console.press({key::enter});
        jpk_rap(bank, statement);
        return console.messages().back() == "Raport JPK_WB zostal` wykonany!"_t;
    }
    bool said(std::string_view text) const { return join(console.messages(), "\n").find(text) != std::string::npos; }
    // The control file of a run; while it exists, another run is refused.
    static bool is_blocked() { return file_exists(staging_folder() + "JPK_WB.ktr"); }

    const table::Kasa bank =
        put<table::Kasa>({{"typ", "b"}, {"numer_ks", "   1"}, {"konto", "61 1090-1014 0000 0712 1981 2874"}});
    const table::Wyciag statement =
        put<table::Wyciag>({{"data_p", "20240315"}, {"data_k", "20240401"}, {"saldo_p", "1000"}, {"saldo_k", "1075"}});
    StandIn program{"JPK/JPK_WB.exe"};
};

TEST_F(BankStatementFile, IsStagedMadeAndCopied)
{
    // One day too early, one day too late, and another account: none of these may appear among the
    // staged rows.
    operation("WPL", "20240314", "1");
    operation("WPL", "20240402", "1");
    operation("WPL", "20240320", "1", {{"numer_ks", "   2"}});
    p_jpk_kp = 1;
    p_pol = 1; // does not concern the staged tables
    program.copies("$1", real_path("SEEN"))
        .writes("$4/$3/JPK_WB_$6.xml", "<JPK/>")
        .writes("$1/JPK_WB.rap", std::string(75, 'x') + "\r\n\r\n");
    start().press({key::enter});
    EXPECT_TRUE(is_made());
    // The line of 75 characters is broken after 69, which leaves 6 for the next.
    EXPECT_TRUE(said("Utworzono plik JPK:\n" + std::string(69, 'x') + "\nxxxxxx\nRaport"));
    EXPECT_EQ(program.arguments(),
              (Lines{real_path("PRZEDS/P0000/JPKTMP_0"), "2", "ZakiSyn", real_path("PLIKI_JPK/"), "1", "2024_03"}));
    EXPECT_FALSE(is_blocked());

    EXPECT_TRUE(rows_of(table::Nagl{"WB", "SEEN\\"}).at(0).ends_with("|20240315|20240401|PLN|1435|1"));
    EXPECT_EQ(rows_of(table::Podm1{"WB", "SEEN\\"}),
              Lines{"123-456-78-90|Hurtownia||PL|mazowieckie|Warszawa|Wola|Prosta|12|3|Warszawa|00-950|Warszawa|"});
    // The account number loses its blanks and dash and gets PL in front.
    EXPECT_EQ(rows_of(table::Wbrach{"SEEN\\"}), Lines{"PL61109010140000071219812874|1000.00|1075.00"});
    // The last column is the running balance: 1000 + 100 = 1100, less 30 is 1070, plus 5 is 1075.
    EXPECT_EQ(rows_of(table::Wbwiersz{"SEEN\\"}),
              (Lines{"1|20240315|Sklep|Przelew|100.00|1100.00", "2|20240320|Sklep|Przelew|-30.00|1070.00",
                     "3|20240401|Sklep|Przelew|5.00|1075.00"}));

    console.answer("Tak")
        .go_to("Katalog")
        .type("BIURO\\2024")
        .press({key::enter})
        .answer("Tak")
        .answer("Tak")
        .press({key::enter});
    EXPECT_TRUE(jpk_kopiuj("JPK_WB"));
    // The folder did not exist before, so copying has to make it.
    EXPECT_EQ(read_file("BIURO\\2024\\JPK_WB_2024_03.xml"), "<JPK/>");
}

TEST_F(BankStatementFile, HasAllErrorsInOneLogAndRunsNothing)
{
    change_first<table::Przeds>({{"skarbowy", ""}, {"miasto", ""}});
    operation("XXX", "20240316", "1", {{"kontrahent", "     9"}, {"tresc", ""}});
    operation("WPL", "20240317", "1", {{"kontrahent", "     0"}});
    start().look([&] { EXPECT_TRUE(console.shows("nie okres`lono kodu urze`du skarbowego!"_t)); }).press({key::esc});
    EXPECT_FALSE(is_made());

    const Lines errors = errors_in(staging_folder() + "JPK_WB.err");
    // The gaps in the enterprise's data and in both operations are all listed, so checking does
    // not stop at the first error.
    ASSERT_EQ(errors.size(), 6U);
    EXPECT_EQ(errors[5], "Dokument: WPL nr: 7 z dnia: 17.03.2024/Brak nazwy kontrahenta!");
    EXPECT_EQ(rows_of(table::Wbwiersz{staging_folder()}), Lines{});
    EXPECT_FALSE(program.ran() || is_blocked());
}

TEST_F(BankStatementFile, IsNotMadeFromOldTablesWhenTheLogFailsOrTheUserInterrupts)
{
    start();
    EXPECT_TRUE(is_made());
    const StandIn next{"JPK/JPK_WB.exe"};
    start().interrupt();
    EXPECT_FALSE(is_made());

    // A folder with the log's name makes it impossible to write the log.
    make_folders(staging_folder() + "JPK_WB.err");
    start().press({key::enter});
    EXPECT_FALSE(is_made());
    EXPECT_FALSE(next.ran() || is_blocked());
}

TEST_F(BankStatementFile, IsDoneOnlyWhenTheProgramEndsWell)
{
    // The list names a finished file, but the program's error log outweighs it.
    program.writes("$1/JPK_WB.rap", "stary.xml").writes("LOGS/JPK_WB.err", "Zly schemat");
    start().press({key::enter}).answer("Tak").look([&] { EXPECT_TRUE(console.shows("Zly schemat")); }).press({key::esc});
    EXPECT_FALSE(is_made());

    StandIn{"JPK/JPK_WB.exe"}.exits(3); // neither the old list of files nor the old log is shown again
    start().press({key::enter});
    EXPECT_FALSE(is_made());
    EXPECT_TRUE(said("(kod 3)"));

    remove_files("JPK\\JPK_WB.exe");
    start().press({key::enter}).answer("Tak").look([&] { EXPECT_TRUE(console.shows("RunShell")); }).press({key::esc});
    EXPECT_FALSE(is_made());

    for (const char* target : {"", "BRAK"}) {
        p_jpkkat = target;
        start().press({key::enter});
        EXPECT_FALSE(is_made());
    }
    EXPECT_TRUE(said("Nie zdefiniowano katalogu") && said("Brak katalogu docelowego"));
    // A control file left by any of these failures would block the next run.
    EXPECT_FALSE(is_blocked());
}

TEST_F(BankStatementFile, IsBlockedByAKilledRunUntilItIsFreed)
{
    make_folders(staging_folder());
    {
        // The station ends while it holds the control file, so the file stays behind as after a
        // crash.
        const test::HoldingStation killed{[](const auto& hold) { return ControlFile{"JPK_WB"} && hold(); }};
    }
    start().press({key::enter});
    EXPECT_FALSE(is_made());
    EXPECT_TRUE(said("Inny ux`ytkownik"_t));

    // The first call is declined and must leave the block in place; only the second frees it.
    console.answer("Nie").press({key::enter}).answer("Tak").press({key::enter});
    EXPECT_FALSE(jpkdelblok("JPK_WB"));
    EXPECT_TRUE(jpkdelblok("JPK_WB"));
    start();
    EXPECT_TRUE(is_made());

    console.press({key::enter});
    EXPECT_FALSE(jpkdelblok("*"));
}

TEST_F(BankStatementFile, CanBeMadeWhileTheProgramOfAnEarlierRunIsStillOpen)
{
    start();
    // The other station has finished is_made and waits in hold, so the run here must not find
    // itself blocked.
    test::HoldingStation earlier{[&](const auto& hold) { return is_made() && hold(); }};
    EXPECT_TRUE(is_made());
    EXPECT_TRUE(earlier.release());
}

TEST_F(BankStatementFile, IsNeverCopiedOverAFileInSilence)
{
    p_jpk_kp = 2;
    for (const char* folder : {"PLIKI_JPK\\2024\\03\\", "KOPIA\\"}) {
        make_folders(folder);
        // Each file contains the name of its own folder, so its content later tells whether it was
        // overwritten.
        write_file(folder + std::string{"JPK_WB_1.XML"}, folder);
    }
    console.answer("luty").press({key::enter});
    EXPECT_FALSE(jpk_kopiuj("JPK_WB"));

    // Spelt differently, this is the folder that the file lies in. It has to be recognised after
    // resolving "..", or the file would be copied onto itself.
    console.answer("marzec").answer("Tak").go_to("Katalog").type("pliki_jpk/2024/../2024/03").press({key::ctrl_w}).answer("Tak");
    console.look([&] { EXPECT_TRUE(console.shows("na niego samego")); }).press({key::enter});
    console.press({key::home, key::ctrl_y}).type("KOPIA").press({key::ctrl_w}).answer("Tak").answer("Nie");
    // Looks between the refusal and the second try: after "Nie" the old file must be untouched.
    console.look([&] { EXPECT_EQ(read_file("KOPIA\\JPK_WB_1.XML"), "KOPIA\\"); });
    console.press({key::ctrl_w}).answer("Tak").answer("Tak").press({key::enter});
    EXPECT_TRUE(jpk_kopiuj("JPK_WB"));
    EXPECT_EQ(read_file("KOPIA\\JPK_WB_1.XML"), "PLIKI_JPK\\2024\\03\\");
}

TEST(SubjectFolder, LiesInsideTheTargetFolder)
{
    // Blanks are dropped, and separators, wildcards and leading dots become "_", while dots after
    // a letter stay: "AB S.A." gives "ABS.A.". A name left as ".." would lead out of the target
    // folder.
    for (const auto& [name, folder] :
         Fields{{"??????????", "__________"}, {"../a\\*", "___a__"}, {". .", "__"}, {".", "_"}, {"AB S.A.", "ABS.A."}})
        EXPECT_EQ(subject_folder_name(name), folder);
}

TEST_F(BankStatementFile, TheLogOfTheProgramIsEmptiedWhenTooLong)
{
    write_file("a.log", std::string(500'000, 'x'));
    write_file("wpis", "z pliku");
    pisz_error("a.log", {.text = "y", .dated = false});
    // At 500,000 bytes the "y" is still appended. The next entry finds the file longer than that
    // and starts it afresh, so the heading comes first.
    EXPECT_EQ(read_file("a.log")->size(), 500'001U);
    pisz_error("a.log", {.text = "wpis", .is_file = true});
    EXPECT_TRUE(like("\r\n==> *", *read_file("a.log")) && read_file("a.log")->ends_with("\r\n\tz pliku"));
}

}
