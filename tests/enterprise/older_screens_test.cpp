/*
 * Plays the enterprise and parameter screens for a payroll host through a scripted console. Keys,
 * answers and looks are queued first; Wyb_zakl() or edit_parameters() then consumes them, so a
 * script must be complete before the call. What a host may do depends on the globals
 * okresl_system, qenconfig, net_priorytet and jaki_system, which the fixture sets and the tests
 * change between two runs. Results are read from the current choice, the tables and the messages.
 */
#include "enterprise/enterprises.h"

#include "enterprise/enterprise_form.h"
#include "enterprise/parameters_form.h"
#include "enterprise/payroll_link.h"
#include "platform/files/files.h"
#include "platform/table/upkeep.h"
#include "suite/settings/host_settings.h"
#include "tables/keduzakl.h"
#include "tables/place.h"
#include "tests/enterprise/office.h"

#include <gmock/gmock.h>

namespace dorva {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

// A payroll program outside the suite, with the enterprises 0 and ALFA.
struct OlderScreens : Office {
    OlderScreens()
    {
        // Numbers are right-aligned in four characters, so seeks need "   1" and not "1".
        EXPECT_EQ(add("ALFA"_t), "   1");
        system_settings.load();
        p_query = 1;
        qenconfig = "UMZLEC";
        jaki_system = false;
        okresl_system = payroll::basic;
    }
    // Runs the chooser on what has been queued so far. A script that is not finished afterwards
    // fails the test, so a superfluous key is noticed as well.
    void choose()
    {
        Wyb_zakl();
        EXPECT_TRUE(console.finished());
    }
    // The number without its padding, followed by the symbol of the establishment: "20" is
    // establishment 0 of enterprise 2.
    static std::string current() { return trim(p_przds()) + p_zkld(); }
    // Gives a detached record, so a state taken before a form runs can be compared with a later
    // one.
    static table::Przeds stored(std::string_view number)
    {
        table::Przeds record;
        record.by_number.seek(number);
        return detached(record);
    }
    std::string last_message() const { return console.messages().back(); }
    // This form asks about a blank REGON and NIP whenever the cursor leaves them.
    ScriptedConsole& pass_numbers()
    {
        return console.press({key::enter, key::enter}).answer("Tak").press({key::enter}).answer("Tak");
    }
    // The name is typed twice, once before the cursor passes the two numbers and once after them.
    ScriptedConsole& fill_in(std::string_view name)
    {
        console.type(name);
        return pass_numbers().type(name);
    }

    // The payroll product's own tables.
    static void connect(std::string_view path, int kind = 6, bool in_subfolder = true, int paths = 5)
    {
        table::Place tables;
        table::PlaceDbp folders;
        // A failed ASSERT leaves only this helper, not the test that called it.
        ASSERT_TRUE(remove_table(tables) && create_table(tables) && create_table(folders));
        Transaction change;
        for (int number = 1; number <= paths; ++number) {
            ASSERT_TRUE(change.append(folders));
            folders.path_text = number == 5 ? path : "C:\\PLACE";
        }
        for (const char* name : {"ZAKLAD", "PRZEDS.DBF"}) {
            ASSERT_TRUE(change.append(tables));
            tables.base_name = name;
        }
        // The record still stands on the row appended last, so these two settings go to PRZEDS.DBF
        // and not to ZAKLAD.
        tables.base_path = kind;
        tables.podkatalog = in_subfolder;
        ASSERT_TRUE(change.commit());
        // Closed first, so that the file is copied and removed while no table here holds it open.
        close_tables();
        ASSERT_TRUE(copy_file("PLACEDBP.dbf", "place.dbp") && remove_table(folders));
    }
};

TEST_F(OlderScreens, LetAHostKeepItsEnterprises)
{
    // The check runs when the script gets this far, with the chooser on the screen, and not while
    // the script is being queued.
    console.look([&] { EXPECT_THAT(console.row(24), HasSubstr("Ctrl_F2-B")); }).press({key::ins});
    fill_in("BETA").press({key::ctrl_w}); // no question about the e-mail address
    console.press({key::f4});
    pass_numbers()
        .go_to("Tlx:")
        .type("590")
        .look([&] { EXPECT_TRUE(console.shows("ILN:")); })
        .press({key::ctrl_w, key::esc}); // Esc chooses
    choose();
    EXPECT_EQ(current(), "20");
    EXPECT_EQ(p_nazwa_p(), fit("BETA", 100));
    EXPECT_EQ(trim(zaklad.tlx()), "590");
    EXPECT_EQ(std::get<std::string>(read_values("dorva.mem").at("p_przds")), "   2");

    // The settings files end in the number of an enterprise; removing number 2 must take the first
    // of them and leave the second.
    ASSERT_TRUE(make_folders("xpf/STAWKI") && write_file("xpf/STAWKI/abc___2.mem", "") &&
                write_file("xpf/STAWKI/abc___1.mem", ""));
    console.press({key::del}).answer("Tak").press({key::enter});
    choose();
    EXPECT_THAT(last_message(), StartsWith("Przedsie`biorstwo zostal`o usunie`te."_t));
    EXPECT_EQ(numbers(), "0 1");
    EXPECT_EQ(current(), "00");
    EXPECT_EQ(files_like("xpf/STAWKI/*"), Lines{"abc___1.mem"});
}

TEST_F(OlderScreens, LetAHostKeepUpToTenEstablishments)
{
    console.type("alf").press({key::f6, key::ins});
    fill_in("FILIA").press({key::ctrl_w, key::f4});
    pass_numbers().go_to("Ulica:").type("Polna").press({key::ctrl_w});
    console.press({key::del, key::enter, key::enter, key::enter}); // this product removes none
    choose();
    EXPECT_EQ(current(), "11");
    EXPECT_EQ(trim(zaklad.ulica()), "Polna");

    // With 0 and 1 these eight make ten, so the next Ins is refused with the message about 10.
    for (int more = 2; more < 10; ++more)
        add_establishment("   1", "INNA"_t);
    okresl_system = payroll::connected;
    net_priorytet = payroll::folder_of_suite;
    console.press({key::enter, key::ins, key::enter, key::del, key::enter, key::enter});
    choose();
    EXPECT_THAT(console.messages(), testing::Contains(HasSubstr("wynosi 10 !")));
    EXPECT_THAT(last_message(), StartsWith("System Mini BRAVILO jest"));

    // Without this priority the removal is no longer refused. It takes establishment 1, the
    // current one, and the choice falls back to 0: "11" becomes "10".
    net_priorytet = 0;
    console.press({key::enter, key::del}).answer("Tak").press({key::enter});
    choose();
    EXPECT_EQ(symbols("   1"), "023456789");
    EXPECT_EQ(current(), "10");
}

TEST_F(OlderScreens, AllowEachHostItsOwn)
{
    add_establishment("   1", "FILIA"_t);
    okresl_system = payroll::none;
    qenconfig = "POMOST"; // adds enterprises only
    console.type("alf").press({key::del, key::enter, key::ins, key::enter});
    choose();
    EXPECT_EQ(symbols("   1"), "01");

    // The name is noted while enterprise 0 is current. Choosing enterprise 1 under DYSTRYB changes
    // the number but leaves this name as it was.
    ASSERT_TRUE(zmien_p_z("   0", "0"));
    const std::string name = p_nazwa_p();
    qenconfig = "DYSTRYB";
    console.type("alf").press({key::ins, key::f3, key::f7, key::f4}).look([&] { EXPECT_TRUE(console.shows("Przegla`d"_t)); });
    console.press({key::space, key::enter}); // no list of establishments
    choose();
    EXPECT_EQ(current(), "10");
    EXPECT_EQ(p_nazwa_p(), name);
}

TEST_F(OlderScreens, KeepTheEnterprisesOfAConnectedPayroll)
{
    okresl_system = payroll::standalone;
    // The path decides here: with a folder in it the enterprise may not be removed, with the " \\"
    // used below it may.
    connect("C:\\DORVA");
    console.type("alf").press({key::del, key::enter, key::enter});
    choose();
    EXPECT_THAT(last_message(), StartsWith("System Mini BRAVILO jest"));

    connect(" \\");
    console.press({key::del}).answer("Tak").press({key::enter});
    choose();
    EXPECT_EQ(numbers(), "0");
}

TEST_F(OlderScreens, TellWhetherThePayrollIsConnected)
{
    // No payroll tables have been made yet. The answer is then yes, with one message to be read.
    console.press({key::enter});
    EXPECT_TRUE(czy_mpfir());
    EXPECT_THAT(last_message(), HasSubstr("DOSa"));

    const struct {
        const char* path;
        int kind;
        bool in_subfolder;
        int paths;
        bool connected;
    } cases[]{{"", 6, true, 5, false}, {"D:", 5, true, 5, false}, {"D:", 6, false, 5, false}, {"", 5, false, 4, true}};
    for (const auto& [path, kind, in_subfolder, paths, connected] : cases) {
        connect(path, kind, in_subfolder, paths);
        EXPECT_EQ(czy_mpfir(), connected) << path << kind << in_subfolder << paths;
    }
    EXPECT_FALSE(folder_exists(process_name() + '\\'));
}

TEST_F(OlderScreens, LeaveTheRecordAsItWasOnEsc)
{
    const table::Przeds before = stored("   1");
    console.type("alf").press({key::f4}).type("INNA").press({key::f3, key::space, key::ctrl_w});
    console.press({key::f4}).go_to("Ulica").type("Polna").press({key::ctrl_w}).type("01022020").press({key::ctrl_w});
    console.press({key::esc, key::esc});
    choose();
    EXPECT_TRUE(stored("   1").equals(before));
    // The payer's form was confirmed with a Ctrl_W of its own, so its street stays although the
    // enterprise was left with Esc.
    table::Keduzakl payer;
    ASSERT_TRUE(payer.by_payer.seek("P", "   1"));
    EXPECT_EQ(trim(payer.ulica1()), "Polna");
}

TEST_F(OlderScreens, KeepTheFullParametersOnEsc)
{
    jaki_system = true;
    table::Przeds edited = stored("   1");
    edited.fk_wsp_zak = "7"; // removed since
    edited.kasowa = 4;
    edited.vat_nievat = 2;
    console.look([&] {
        EXPECT_THAT(console.row(20), HasSubstr("Sposo`b rozliczania: zaloczkowo"_t));
        EXPECT_FALSE(console.shows("roku obrachunkowego"));
    });
    console.press({key::space}).go_to("Sposo`b rozliczania"_t).press({key::esc});
    // The result is true although the last key was Esc, and the fields checked below still hold
    // what was set above, even the establishment 7 that no longer exists.
    EXPECT_TRUE(edit_parameters(edited, Screens::older));
    EXPECT_TRUE(edited.czy_vat());
    EXPECT_EQ(edited.fk_wsp_zak() + edited.fk_porz(), "72");
    EXPECT_EQ(edited.vat_nievat(), 2);
    EXPECT_TRUE(edited.dpoczrok.empty());
}

}
}
