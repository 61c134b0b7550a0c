/*
 * Works through the lists of enterprises and establishments as an operator would: choosing,
 * adding, changing, removing and marking. A test queues its script and calls `choose`, which opens
 * the list and demands that the script is used up. The outcome is read from the current pair, the
 * messages, the tables or the settings files. What the lists permit depends on the global
 * `qenconfig`, on the rights of the operator and on the options in `EnterpriseChoice`. Other
 * stations change data through `look` callbacks or as a `Station` of their own.
 */
#include "enterprise/enterprises.h"

#include "enterprise/enterprise_parameters.h"
#include "enterprise/enterprise_picker.h"
#include "enterprise/firm_names.h"
#include "enterprise/pattern.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/settings/host_settings.h"
#include "suite/settings/sales_settings.h"
#include "tables/dokument.h"
#include "tables/upr_oper.h"
#include "tests/enterprise/office.h"
#include "tests/support/records.h"
#include "tests/support/stations.h"

namespace dorva {
namespace {

// Starts with enterprise 0 from the installation, ALFA as 1 and BETA as 2. ALFA has the single
// establishment "0", so choosing it opens no second list; BETA has "0", "1" and "2".
struct Lists : Office {
    Lists()
    {
        // EXPECT is used because the fatal ASSERT macros do not compile in a constructor.
        EXPECT_EQ(add("ALFA"_t), "   1");
        EXPECT_EQ(add("BETA"_t), "   2");
        EXPECT_EQ(add_establishment("   2", "FILIA 1"_t), "1");
        EXPECT_EQ(add_establishment("   2", "FILIA 2"_t), "2");
    }
    // Number and symbol joined, so "21" is enterprise 2 with establishment 1.
    static std::string current() { return trim(p_przds()) + p_zkld(); }
    void choose(const EnterpriseChoice& choice = {})
    {
        Wyb_zakl(choice);
        EXPECT_TRUE(console.finished());
    }
};

TEST_F(Lists, GoOverToWhateverIsChosen)
{
    console.type("alf").press({key::enter});
    choose();
    EXPECT_EQ(current(), "10");
    EXPECT_EQ(p_nazwa_p(), "ALFA, ALFA Sp. z o.o., ...");

    console.press({key::down, key::esc}); // Esc chooses as well
    // BETA has three establishments, so their list follows before the choice is complete.
    console.look([&] { EXPECT_TRUE(console.shows("Lista zakl`ado`w"_t)); }).type("filia 2").press({key::enter});
    choose();
    EXPECT_EQ(current(), "22");
    EXPECT_EQ(first(p_nazwa_z(), 7), "FILIA 2");

    // Numbers 7 and 12 leave gaps and give two numbers that begin with 1, for the search by number
    // below.
    put<table::Przeds>({{"przeds", "   7"}, {"miasto", "Opole"}});
    put<table::Przeds>({{"przeds", "  12"}});
    // In order of numbers, "5" finds nothing of its own and stops at the next one, 7, whose town
    // is Opole. "1" must find enterprise 1, not 12.
    console.press({key::right, key::right}).look([&] { EXPECT_TRUE(console.shows("Wg wew. numeru")); }).type("5");
    sees("Opole").press({key::backspace}).type("1").press({key::ctrl_w});
    choose();
    EXPECT_EQ(current(), "10");

    EXPECT_TRUE(zmien_p_z("   2", "1"));
    // An unknown establishment, an unknown enterprise and a blank symbol are refused, and the pair
    // stays as the line before has set it.
    EXPECT_FALSE(zmien_p_z("   2", "7") || zmien_p_z("   9", "0") || zmien_p_z("   1", ""));
    EXPECT_EQ(current(), "21");
}

TEST_F(Lists, OpenAndChooseAnEnterpriseAsAnotherStationHasLeftIt)
{
    const auto moves_to = [](const char* town) {
        return [=] {
            // A table object of its own, so that the list under test keeps its place.
            table::Przeds enterprise;
            enterprise.by_number.seek("   1");
            table::Przeds edited = detached(enterprise);
            edited.miasto = town;
            // The last argument is the record as it was before the change.
            EXPECT_TRUE(change_enterprise(enterprise, edited, detached(enterprise)));
        };
    };
    console.type("alf").look(moves_to("Opole")).press({key::f4});
    // The town changes once more just before Enter, so the choice must read the record again and
    // not rely on what F4 showed.
    sees("Opole").press({key::esc}).look(moves_to("Radom")).press({key::enter});
    choose();
    table::Zaklad establishment;
    ASSERT_TRUE(establishment.by_symbol.seek("   1", "0"));
    // The change was made to the enterprise; its establishment "0" has taken the town over.
    EXPECT_EQ(trim(establishment.miasto()), "Radom");
}

TEST_F(Lists, AreOnlyShownByProgramsThatDoNotKeepThem)
{
    qenconfig = std::string{program::settlements};
    // Ins, Del and F6 must do nothing at all here: no form, no message, no second list.
    console.press({key::ins, key::del, key::f6}).look([&] { EXPECT_FALSE(console.shows("Ins-Dodaj")); }).press({key::enter});
    choose();
    EXPECT_EQ(console.messages(), Lines{});
}

TEST_F(Lists, AreKeptButNotShortenedByFourMorePrograms)
{
    qenconfig = "POMOST";
    // Del on ALFA is ignored; had it opened a question, the keys after it would have gone astray.
    console.type("alf")
        .press({key::del, key::f2, key::ins})
        .type("GAMMA")
        .go_to("Nazwa:")
        .type("Gamma")
        .press({key::ctrl_w})
        .answer("Nie");
    console.press({key::f6, key::ins}).type("SKLEP").go_to("Nazwa:").type("Sklep").press({key::ctrl_w}).answer("Nie");
    console.press({key::del, key::enter, key::enter, key::enter});
    choose();
    EXPECT_EQ(numbers(), "0 1 2 3");
    // "0" was made together with GAMMA and "1" is SKLEP; the Del in this list has removed neither.
    EXPECT_EQ(symbols("   3"), "01");
    EXPECT_EQ(console.messages().size(), 2u); // both about the address of e-mail
    const auto has_types = [](std::string_view number) {
        // Opens the table in the folder of that enterprise, then looks for a document type under
        // its number.
        return table::Dokument{enterprise_folder(number)}.by_symbol.seek(number);
    };
    EXPECT_TRUE(has_types("   1"));
    EXPECT_FALSE(has_types("   3")); // only the supervisor takes them over from the pattern
}

TEST_F(Lists, SendAHostToTheSupervisorForRemovals)
{
    qenconfig = "POMOST";
    const Temporarily host{jaki_system, false}, own_screens{czy_z_dorva, true};
    const Temporarily product{okresl_system, payroll::connected};
    // Both Del keys bring a message, which Enter closes. The Enter after the first one opens the
    // establishments, and the last Enter chooses.
    console.type("bet").press({key::ins, key::del, key::enter, key::enter, key::del, key::enter, key::enter});
    choose();
    ASSERT_EQ(console.messages().size(), 2u);
    EXPECT_TRUE(console.messages()[0].starts_with("System Mini BRAVILO jest"));
    EXPECT_TRUE(console.messages()[1].starts_with("System Mini BRAVILO mox`e"_t));

    // The standalone product may remove an establishment, so FILIA 2 goes and "01" remains.
    okresl_system = payroll::standalone;
    console.press({key::enter}).type("filia 2").press({key::del}).answer("Tak").press({key::enter});
    choose();
    EXPECT_EQ(symbols("   2"), "01");
}

TEST_F(Lists, ApplyAndSaveAsMuchAsTheCallerAsks)
{
    const auto saved_in = [](std::string_view file) {
        SettingValues values = read_values(file);
        // `try_emplace` supplies "0" when the file has no such entry, so an unsaved setting reads
        // like enterprise 0.
        return trim(std::get<std::string>(values.try_emplace("p_przds", "0").first->second));
    };
    system_settings.load();
    // Puts a known pair into effect, so that a later "1" in a file can come from a choice below
    // and nothing else.
    ASSERT_TRUE(zmien_p_z("   0", "0"));
    const std::string name = p_nazwa_p();
    console.type("alf").press({key::enter});
    // The pair changes, but neither the name nor the settings file follows.
    choose({.zmien = false});
    EXPECT_EQ(current(), "10");
    EXPECT_EQ(daj_par_przds().nazwa_p, name);
    EXPECT_EQ(saved_in("dorva.mem"), "0");

    console.press({key::enter});
    // Now the name follows too, while the file still keeps the old pair.
    choose({.mala_dorva = false});
    EXPECT_EQ(first(daj_par_przds().nazwa_p, 4), "ALFA");
    EXPECT_EQ(saved_in("dorva.mem"), "0");

    // Once a payroll folder is set, the same option saves the pair there and in the main file as
    // well.
    const Temporarily payroll{_path_plac, std::string{"PLACE\\"}};
    console.press({key::enter});
    choose({.mala_dorva = false});
    EXPECT_EQ(saved_in("PLACE\\par_prog.mem"), "1");
    EXPECT_EQ(saved_in("dorva.mem"), "1");
}

TEST_F(Lists, LoadTheSettingsOfSalesForTheNewPair)
{
    sp.load("   1", "0");
    sp_kr_nip = 2;
    ASSERT_TRUE(sp.save());
    // Released, so that the 2 expected below has to be loaded from the saved file by the choice
    // itself.
    sp.release();
    qenconfig = std::string{program::sales};
    console.type("alf").press({key::enter});
    choose();
    EXPECT_EQ(sp_kr_nip(), 2);
    // `sp` is shared by the whole process, so the settings must not stay loaded for the next test.
    sp.release();
}

TEST_F(Lists, TakeAHostsStandardsFromBesideThePrograms)
{
    table::Dokument types;
    console.press({key::enter});
    // Without the file the call returns false and adds nothing; the queued Enter closes its
    // message.
    EXPECT_FALSE(Standardy(types, "   0", "Z", Standards::program_folder));
    EXPECT_TRUE(console.messages().at(0).starts_with("Bl`a`d otwarcia bazy \"DOKUMENT.wzr\"."_t));

    const std::size_t before = types.count();
    const std::string file = program_folder() + "DOKUMENT.wzr";
    ASSERT_TRUE(copy_file(std::string{pattern_folder} + "DOKUMENT.dbf", file));
    EXPECT_TRUE(Standardy(types, "   0", "Z", Standards::program_folder));
    // The file is a copy of the pattern from which enterprise 0 has its types, so taking it over
    // once adds the same number again.
    EXPECT_EQ(types.count(), 2 * before);

    table::Zaklad added, data;
    data.detach();
    data.przeds = "   0";
    console.press({key::enter}); // the host has no file of print formats
    // The new establishment gets a set of types too, which makes three sets in the table.
    EXPECT_TRUE(dorva::add_establishment(added, data, Screens::older));
    table::Przeds enterprise;
    console.press({key::enter});
    EXPECT_TRUE(dorva::add_enterprise(enterprise, detached(enterprise), nullptr, Screens::older));
    // The file lies beside the programs and would outlast the test, so it goes before the ASSERT
    // further down can end it early.
    remove_files(file);
    EXPECT_EQ(added.zaklad(), "1");
    EXPECT_EQ(types.count(), 3 * before);

    const std::string number = enterprise.przeds();
    // The new enterprise has exactly one set, kept in its own folder under establishment "0".
    EXPECT_EQ(table::Dokument{enterprise_folder(number)}.by_symbol.range(number, "0").count(), before);
    table::Zaklad first{enterprise_folder(number)};
    ASSERT_TRUE(first.by_symbol.seek(number, "0"));
    EXPECT_EQ(trim(first.nazwa()), "Zakl`ad nr 0, przeds nr "_t + number);
    // No folder named after this process may be left behind.
    EXPECT_FALSE(folder_exists(process_name() + '\\'));
}

TEST_F(Lists, KeepOutWhoeverHasNoRight)
{
    Transaction change;
    ASSERT_TRUE(change.append(upr_oper));
    upr_oper.operator_ = login_name();
    upr_oper.rodzaj = "p";
    // The one right on record is for enterprise 0, and that is enough to close ALFA to this
    // operator.
    upr_oper.kod = "   0";
    upr_oper.dostep = true;
    ASSERT_TRUE(change.commit());
    console.type("alf");
    // Five ways into the enterprise, each refused with its own message; hence the five equal lines
    // expected below.
    for (const int key : {key::enter, key::f4, key::f6, key::del, key::f7})
        console.press({key, key::enter}); // read why not
    console.press({key::esc});
    choose();
    EXPECT_EQ(console.messages(), Lines(5, "Brak uprawnien` ! Przedsie`biorstwo nr 1"_t));
    EXPECT_EQ(current(), "00");
}

TEST_F(Lists, AddChangeAndRemove)
{
    const auto store = [this] { console.press({key::ctrl_w}).answer("Nie"); }; // without an address of e-mail
    console.press({key::ins}).type("GAMMA").go_to("Nazwa:").type("Gamma s.c.");
    store();
    console.look([&] { EXPECT_TRUE(console.shows("Gamma s.c.")); }).press({key::f4}).type("DELTA");
    store();
    console.press({key::f6, key::ins}).type("SKLEP").go_to("Nazwa:").type("Sklep");
    store();
    console.press({key::enter});
    console.press({key::enter, key::enter});
    choose();
    EXPECT_EQ(numbers(), "0 1 2 3");
    // GAMMA, by now renamed DELTA, got number 3, and SKLEP is its establishment 1.
    EXPECT_EQ(current(), "31");

    console.press({key::f6, key::del}).answer("Tak").press({key::enter}); // the list ends with the establishment
    choose();
    // With the current establishment gone, the enterprise remains and its establishment "0" takes
    // over.
    EXPECT_EQ(current(), "30");
    console.press({key::del}).answer("Tak").press({key::enter});
    choose();
    // Removing the current enterprise leads back to enterprise 0 with establishment 0.
    EXPECT_EQ(current(), "00");
    console.press({key::del, key::enter, key::enter});
    choose();
    EXPECT_EQ(console.messages().back(), "Usunie`cie pierwszego przedsie`biorstwa jest niemox`liwe !"_t);
    EXPECT_EQ(numbers(), "0 1 2");
}

TEST_F(Lists, KeepWhatAnotherStationHasSavedButNotItsEnterprise)
{
    system_settings.load();
    ASSERT_TRUE(zmien_p_z("   1", "0"));
    // The other station saves a setting and a different pair to the same file after this one has
    // loaded it.
    test::Station other{[] {
        p_st_blok = "Windykacja";
        return zmien_p_z("   2", "1");
    }};
    ASSERT_TRUE(other.ends_well());
    // This save must write the own pair without putting back the older value of `p_st_blok`;
    // reloading the file shows whether both hold.
    ASSERT_TRUE(zmien_p_z("   1", "0"));
    system_settings.load();
    EXPECT_EQ(p_st_blok(), "Windykacja");
    EXPECT_EQ(current(), "10");
    EXPECT_TRUE(p_nazwa_p().starts_with("ALFA") && p_nazwa_z().starts_with("ALFA"));
}

TEST_F(Lists, EndTheProgramOfAnOperatorWhoRemovesHisOnlyEnterprise)
{
    // The only right is for enterprise 1, so nothing is left to this operator once it is removed,
    // although enterprise 2 still exists.
    put<table::UprOper>({{"operator", login_name()}, {"rodzaj", "p"}, {"kod", "   1"}, {"dostep", "T"}});
    ASSERT_TRUE(zmien_p_z("   1", "0"));
    console.press({key::del}).answer("Tak").press({key::enter});
    EXPECT_THROW(choose(), ProgramEnd);
    // The exception leaves `choose` before its own check of the script, so the check is made here.
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(numbers(), "0 2");
}

TEST_F(Lists, OfferToMakeAFolderThatIsMissing)
{
    // Closed first, because Windows does not let a folder go while files in it are open.
    close_tables();
    // The number of removed items proves that the folder was really there.
    ASSERT_TRUE(std::filesystem::remove_all(real_path("PRZEDS\\P0001")) > 0);
    console.type("alf").press({key::enter}).answer("Nie");
    choose();
    EXPECT_EQ(current(), "00");
    // The first Enter chooses ALFA, the second agrees to make the folder.
    console.type("alf").press({key::enter, key::enter});
    choose();
    EXPECT_EQ(current(), "10");
    // The new folder holds establishment "0" again, so the enterprise can be used at once.
    EXPECT_EQ(symbols("   1"), "0");
}

TEST_F(Lists, MarkSeveral)
{
    ASSERT_TRUE(zmien_p_z("   2", "0"));
    std::string symbols;
    const auto after = [&](std::initializer_list<int> keys) {
        // The leading Enter opens the establishments of the enterprise. `symbols` carries the
        // marks in and out and keeps them from one call to the next.
        console.press({key::enter}).press(keys);
        choose({.cOznZakl = &symbols});
        return symbols;
    };
    // Plus turns a mark over and steps down: "0" and "1" are marked, then back at the top "0"
    // loses its mark and "1" remains.
    EXPECT_EQ(after({key::plus, key::plus, key::ctrl_page_up, key::plus, key::enter}), "1");
    // Alt+Minus clears the marks on the screen, but Esc leaves the text of the caller as it was;
    // with Enter, on the next line, it becomes empty.
    EXPECT_EQ(after({key::alt_minus, key::esc}), "1");
    EXPECT_EQ(after({key::alt_minus, key::enter}), "");
    // Marking leaves the current pair alone.
    EXPECT_EQ(current(), "20");
    console.type("alf");
    EXPECT_EQ(after({}), "0"); // its only one

    Lines marked;
    // Ins marks BETA at the end of the list; Enter then returns the first row, so the marked and
    // the chosen enterprise differ.
    console.press({key::ctrl_page_down, key::ins, key::ctrl_page_up, key::enter});
    EXPECT_EQ(wyb_przeds("a"_t, &marked), "   0");
    EXPECT_EQ(marked, Lines{"   2"});
    console.press({key::esc});
    // Esc gives no value here, unlike in `Wyb_zakl`, where it chooses.
    EXPECT_EQ(wyb_przeds("o"_t), std::nullopt);
}

TEST_F(Lists, WriteTheFileOfFoldersOnDemand)
{
    console.press({key::f2, key::enter, key::esc});
    choose();
    EXPECT_EQ(console.messages(), Lines{"Plik z opisem podkatalogo`w przedsie`biorstw zostal` utworzony."_t});
}

TEST(EstablishmentSymbols, AreDigitsAndThenLetters)
{
    // 0 to 9 give digits, 10 to 35 capitals and 36 to 61 small letters; a number outside 0 to 61
    // gives an empty text.
    EXPECT_EQ(SymbNrZkld(0) + SymbNrZkld(10) + SymbNrZkld(36) + SymbNrZkld(61), "0Aaz");
    EXPECT_EQ(SymbNrZkld(-1) + SymbNrZkld(62), "");
}

}
}
