/*
 * Tests the warehouse register, the choice and marking of warehouses, and the lists kept for
 * operators and for the EBI exchange. Nearly all of it goes through wyb_mag, whose mode decides
 * whether the list edits, marks or picks. A test first queues keys, answers and expected messages,
 * then makes the call that works through them. A look() in the script runs in the middle of that
 * call, which lets a test check the state there or act as another station.
 */
#include "enterprise/folders.h"
#include "exchange/connectors/ebi_settings.h"
#include "platform/table/upkeep.h"
#include "records/warehouse_options.h"
#include "stock/warehouse_choices.h"
#include "stock/warehouse_filters.h"
#include "stock/warehouse_register.h"
#include "stock/warehouses.h"
#include "suite/operator.h"
#include "tables/jm.h"
#include "tables/setslo.h"
#include "tables/upr_oper.h"
#include "tests/stock/sales_program.h"

namespace {

struct Warehouses : SalesProgram {
    static void given(std::initializer_list<int> numbers)
    {
        for (const int number : numbers)
            put<table::IdMagaz>({{"magazyn", str(number)}, {"nazwa_mag", "Hala " + str(number)}});
    }
    static std::vector<int> numbers() { return dajTabMagi().numbers; }
    static void maintain() { wyb_mag({.mode = WarehouseMode::edit}); }
    // Leaving with Esc also gives a result, namely the marks from before, so the result is used
    // directly.
    static std::string marked(WarehouseList before = {})
    {
        return wyb_mag({.mode = WarehouseMode::mark, .marked = before})->marked.as_filter();
    }
};

TEST(WarehouseLists, TakeOnlyNumbersFromAText)
{
    // Blanks, dots and repeated numbers drop out; the rest keep their order, each written three
    // wide with a bar.
    EXPECT_EQ(WarehouseList::from_text(" 12|   | ..|  1| 12|").text(), " 12|  1|");
    // Whole numbers are compared: a plain search of the text would find 1 inside 11.
    EXPECT_FALSE(WarehouseList::from_text(" 11|").contains(1));
    EXPECT_EQ(WarehouseList::from_text("wszystkie").as_filter(), "wszystkie");
}

TEST_F(Warehouses, AreAddedUnderUniqueNumbersAndEdited)
{
    // Number 7 of another zaklad must not stand in the way of a 7 here.
    put<table::IdMagaz>({{"zaklad", "A"}, {"magazyn", "7"}});
    sees("Baza magazyno`w jest pusta !"_t).answer("Tak").type("7").go_to("Nazwa magazynu").type("Hala").press({key::ctrl_w});
    console.press({key::ins}).type("7").press({key::enter});
    is_told("Jux` jest magazyn o takim numerze !"_t).press({key::home, key::ctrl_y}).type("2").go_to("Nazwa magazynu");
    // The number 2 was free when it was typed, so it has to be checked again on saving.
    console.look([] { given({2}); }).press({key::ctrl_w}); // another station is quicker
    is_told("Jux` jest magazyn o takim numerze !"_t).press({key::esc});
    // In the list, 7 finds the existing warehouse and Enter opens it, so Sklep replaces the name
    // Hala given at first.
    console.type("7").press({key::enter}).type("Sklep").press({key::ctrl_w, key::esc});
    maintain();
    EXPECT_THAT(dajTabMagi(true).labels, ElementsAre(fit(" Nie wybrany", 23), fit("  2 - Hala 2", 21), fit("  7 - Sklep", 21)));
}

TEST_F(Warehouses, StayWhileTheyHaveCardsWaitingDocumentsOrAFolder)
{
    given({1, 2});
    // This card keeps warehouse 1 from being deleted. The card with filt 22 does not protect
    // warehouse 2, which goes in the end.
    put<table::StanMag>({{"magazyn", "1"}, {"filt", "0"}});
    put<table::StanMag>({{"magazyn", "2"}, {"filt", "22"}});
    put<table::Setslo>({{"magazyn", "  2"}});
    table::SetNagl document{set_katalog(2)};
    ASSERT_TRUE(make_folders(set_katalog(2)) && create_table(document));
    add(document, {{"status", "2"}});

    console.press({key::del}).answer("Tak");
    is_told("Dane magazynu sa wykorzystane !").press({key::down, key::del}).answer("Tak");
    is_told("jest przypisany do SETa");
    // The obstacles for warehouse 2 are cleared one by one: a document of status 2 stops the first
    // attempt, the extra folder KOPIA the second, and the third deletes the warehouse together
    // with its folder.
    is_told("nieprzesl`ane dokumenty"_t).look([&] {
        EXPECT_THAT(numbers(), ElementsAre(1, 2));
        Transaction change;
        ASSERT_TRUE(change.lock(document, 1));
        document.status = "3";
        ASSERT_TRUE(change.commit() && make_folders(set_katalog(2) + "KOPIA"));
    });
    console.press({key::del}).answer("Tak");
    is_told("jest przypisany do SETa");
    is_told("magazyn nie be`dzie usunie`ty !"_t).look([&] { remove_folder(set_katalog(2) + "KOPIA"); });
    console.press({key::del}).answer("Tak");
    is_told("jest przypisany do SETa").press({key::esc});
    maintain();
    EXPECT_THAT(numbers(), ElementsAre(1));
    EXPECT_FALSE(folder_exists(set_katalog(2)));
}

TEST_F(Warehouses, LeaveTheExchangeWhenTheyAreDeleted)
{
    given({1, 2});
    ASSERT_TRUE(write_values("ebi.mem", {{"ebi_init", true}, {"ebi_magi", "  1|  2|"}, {"ebi_fcat", "STYK\\"}}));
    console.press({key::del});
    sees("Magazyn: 1 zawiera towary").answer("Tak").press({key::esc});
    is_told("Plik magazyno`w EBI"_t);
    // The folder of warehouse 1 must go together with its subfolder sent, while the one for
    // warehouse 2 does not exist yet and is made by the call.
    ASSERT_TRUE(make_folders("STYK\\1\\sent"));
    wyb_mag({.mode = WarehouseMode::edit, .ebi = true});
    EXPECT_FALSE(ebi.loaded());
    EXPECT_EQ(read_values("ebi.mem").at("ebi_magi"), SettingValue{"  2|"});
    EXPECT_THAT(folders_in("STYK"), ElementsAre("2"));
    // The file for the exchange has a heading and one line for the warehouse that is left.
    EXPECT_THAT(read_lines("EBI\\" + files_like("EBI\\MAG_*").at(0)).value(),
                ElementsAre(HasSubstr("ID_MAG"), testing::StartsWith("2||")));
}

TEST_F(Warehouses, ThatAnotherStationAddsToTheExchangeStayThere)
{
    given({1, 2, 3});
    const auto exchange = [](const char* list) {
        ASSERT_TRUE(write_values("ebi.mem", {{"ebi_init", true}, {"ebi_magi", list}, {"ebi_fcat", "STYK\\"}}));
    };
    exchange("  1|  2|");
    // The other station adds 3 while the list is open. The deletion of 1 must therefore be applied
    // to the list as stored by then; writing back the one read at the start would lose the 3.
    console.press({key::del}).answer("Tak").look([&] { exchange("  1|  2|  3|"); }).press({key::esc});
    is_told("Plik magazyno`w EBI"_t);
    wyb_mag({.mode = WarehouseMode::edit, .ebi = true});
    EXPECT_EQ(read_values("ebi.mem").at("ebi_magi"), SettingValue{"  2|  3|"});
}

TEST_F(Warehouses, StayInTheExchangeAsLongAsTheyHaveAFolder)
{
    given({1, 2, 3});
    ASSERT_TRUE(write_values("ebi.mem", {{"ebi_init", true}, {"ebi_magi", "  1|  2|  3|"}, {"ebi_fcat", "STYK\\"}}));
    // The subfolder obcy keeps STYK\2 from being removed. Warehouse 2 then stays in the exchange,
    // moved to the end of its list, and no MAG_ file is written.
    ASSERT_TRUE(make_folders("STYK\\1") && make_folders("STYK\\2\\obcy") && make_folders("STYK\\3"));
    console.press({key::del}).answer("Tak").press({key::del}).answer("Tak").press({key::esc});
    is_told("Nie usunie`to naste`puja`cego katalogu:"_t);
    wyb_mag({.mode = WarehouseMode::edit, .ebi = true});
    EXPECT_THAT(folders_in("STYK"), ElementsAre("2", "3"));
    EXPECT_EQ(read_values("ebi.mem").at("ebi_magi"), SettingValue{"  3|  2|"});
    EXPECT_THAT(files_like("EBI\\MAG_*"), ElementsAre());
}

TEST_F(Warehouses, ArePickedByTheirNumberOrTheNext)
{
    int typed = 5;
    console.answer("Nie");
    EXPECT_FALSE(ok_magazyn(typed));
    given({1, 11, 15, 200});
    // There is no warehouse 5, so the first call opens the list, where 12 leads to the next
    // number, 15. The second call finds 15 and needs no keys.
    console.type("12");
    sees("Wg numeru magazynu").press({key::esc});
    EXPECT_TRUE(ok_magazyn(typed) && ok_magazyn(typed));
    EXPECT_EQ(typed, 15);
    // Backspace turns 12 into 1, which is picked. 999 lies beyond the last number and ends at 200,
    // after a second Enter.
    console.type("12").press({key::backspace, key::enter}).type("999").press({key::enter, key::enter});
    EXPECT_EQ(slow_mag(), 1);
    EXPECT_EQ(slow_mag(), 200);
    EXPECT_EQ(wyb_mag({.magazyn = 11})->magazyn, 11);
}

TEST_F(Warehouses, AreMarked)
{
    given({1, 2, 12});
    // Ins changes the mark and moves on a line: from the second line, 2 gets a mark and 12 loses
    // its own.
    console.press({key::down, key::ins, key::ins, key::enter});
    EXPECT_EQ(marked({12}), "  2|");
    console.press({key::ins, key::esc});
    EXPECT_EQ(marked({12}), " 12|");
    // With 1 and 2 added to 12 every warehouse is marked, which is given as one word instead of a
    // list.
    console.press({key::ins, key::ins, key::ctrl_w});
    EXPECT_EQ(marked({12}), "wszystkie");
    console.press({key::ins, key::enter});
    EXPECT_EQ(marked({12, 99}), " 12| 99|  1|"); // as many marks as warehouses, but one is of a deleted warehouse

    console.press({key::ins, key::f2});
    marked();
    EXPECT_EQ(saved_marking().text(), "  1|");
    note_operator();
    // The marking saved while sp_filt_me was 1 is not found under 2. Back at 1 it is there again,
    // until Del removes its file.
    sp_filt_me = 2;
    EXPECT_TRUE(saved_marking().empty());
    sp_filt_me = 1;
    console.press({key::del});
    is_told("zostal` usunie`ty !"_t).press({key::enter});
    EXPECT_EQ(marked(saved_marking()), "wszystkie");
    EXPECT_FALSE(file_exists(filt_mem()));
}

TEST_F(Warehouses, AreGivenToEachOperator)
{
    given({1, 2});
    note_operator();
    put<table::Ho>({{"id", " zofia"}, {"id_ho", "2"}});
    console.answer(login_name()).press({key::ins, key::enter}).answer("zofia").press({key::down, key::ins, key::enter, key::esc});
    choose_operators_warehouses();
    EXPECT_EQ(daj_mag_op("   1").text(), "  1|");
    EXPECT_EQ(daj_mag_op("   2").text(), "  2|");
    // Without an argument the list is empty until a level is entered for the operator. With level
    // 4 below, the warehouse assigned to this operator counts.
    EXPECT_TRUE(daj_mag_op().empty());

    Transaction change;
    table::UprOper level;
    ASSERT_TRUE(change.append(level));
    level.operator_ = qenoperator();
    level.rodzaj = "u";
    level.kod = "4";
    ASSERT_TRUE(change.commit());
    EXPECT_EQ(daj_mag_op().text(), "  1|");

    // F8 clears the list of zofia, so only one operator remains in the file.
    console.answer("zofia").press({key::f8, key::enter, key::esc});
    choose_operators_warehouses();
    EXPECT_EQ(read_values(op_fil_mag()).size(), 1u);
}

TEST_F(Warehouses, KnowTheUnitsOfMeasure)
{
    put<table::Jm>({{"jm", "  szt"}, {"nazwa", "sztuka"}});
    // Blanks around the unit do not matter. An unknown unit gives a name of 20 blanks, not an
    // empty text.
    EXPECT_EQ(trim(jm_nazwa("szt ")), "sztuka");
    EXPECT_EQ(jm_nazwa("kg"), std::string(20, ' '));
}

}
