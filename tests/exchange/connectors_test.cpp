/*
 * Checks the connectors to the EBI, PCO and EHANDEL exchanges from their stored settings through
 * to the folders and files they leave behind. The fixture registers warehouses, loads the EBI and
 * PCO settings and releases them again after the test. A test then changes a setting either in
 * memory or by writing its .mem file and loading anew. Messages are announced with is_told before
 * the call that raises them, so the order of these lines matters. Results are mostly read back
 * from the disk, which also shows what was not touched.
 */
#include "exchange/connectors/connector.h"
#include "exchange/connectors/ebi_settings.h"
#include "exchange/connectors/exchange_points.h"
#include "exchange/connectors/pco_settings.h"
#include "exchange/connectors/scrambler.h"
#include "exchange/connectors/warehouse_card.h"
#include "exchange/e_commerce.h"
#include "exchange/error_log.h"
#include "tables/id_magaz.h"
#include "tables/kontrahe.h"
#include "tables/matgrupy.h"
#include "tables/zaklad.h"
#include "tests/stock/sales_program.h"

using testing::MatchesRegex;

namespace {

struct Connectors : SalesProgram {
    Connectors()
    {
        // Only these three numbers get a warehouse record here. Tests that use 7 rely on it having
        // none.
        for (const char* number : {"1", "2", "3"})
            put<table::IdMagaz>({{"magazyn", number}});
        // The folder is stored without its final backslash, and loading has to add it: "STYK" is
        // later read as "STYK\".
        write_values("ebi.mem", {{"ebi_fcat", "STYK"}});
        EXPECT_TRUE(ini_ebi() && ini_pco());
    }
    ~Connectors() override
    {
        // The setting sets outlive the fixture, so without the release the next test would start
        // with the values of this one.
        for (SettingSet* set : std::initializer_list<SettingSet*>{&ebi, &pco, &eh})
            set->release();
    }

    // "  2|  3|", after "!" when it failed.
    static std::string rebuilt(const WarehouseList& before, WarehouseList wanted)
    {
        // wanted is a copy that zrob_styk corrects, so the text returned is the list as it stands
        // after the run, not the list that was asked for.
        const bool is_done = zrob_styk(before, wanted);
        return (is_done ? "" : "!") + wanted.text();
    }
    // A missing file counts as no lines, so the comparison in the test fails instead of an
    // exception ending it.
    static Lines lines_of(const std::string& path) { return read_lines(path).value_or(Lines{}); }
};

TEST_F(Connectors, LoadTheirSettingsOrNameTheFolderThatCannotBeMade)
{
    EXPECT_EQ(ebi_fcat(), "STYK\\");
    // Values of the wrong type are stored on purpose, such as a number for the text ebi_fcat.
    // Loading must still succeed.
    write_values("ebi.mem", {{"ebi_fcat", 1.0}, {"ebi_wersja", 2.0}, {"ebi_asjfile", true}});
    write_values(enterprise_folder() + "PCO\\PCO.mem", {{"pco_init", true}, {"pco_spacja", 1.0}});
    write_values("EHANDEL.mem", {{"eh_e_file", false}, {"eh_i_mag9", 4.0}});
    EXPECT_TRUE(ini_ebi() && ini_pco() && Ini_eh() && folder_exists("EHANDEL"));
    // Joined, the three mistyped texts yield just one blank, and eh_i_file, which was not stored,
    // adds its default name.
    EXPECT_EQ(ebi_fcat() + eh_e_file() + pco_spacja() + eh_i_file(), " ehan_imp.xml");
    EXPECT_TRUE(!ebi_asjfile() && pco_init() && eh_i_mag[9]() == 4);

    std::filesystem::remove_all(real_path(pco_connector.folder()));
    // A plain file now occupies the name of the folder, so the folder cannot be made. The start
    // reports 1004 with the path, and pco_init, true before, reads false.
    write_file(enterprise_folder() + "PCO", "");
    const ExchangeStart start = ini_pco();
    EXPECT_EQ(str(start.error) + start.detail, "1004Brak katalogu roboczego \"PRZEDS\\P0000\\PCO\\\"");
    EXPECT_FALSE(pco_init());
}

TEST_F(Connectors, LogTheLastErrorWhereTheRunningProgramKeepsIt)
{
    // No connector is named in qenconfig yet. The call still succeeds, but nothing is written
    // below EBI.
    EXPECT_TRUE(eh_zap_err(1004));
    EXPECT_THAT(files_below("EBI\\"), ElementsAre());

    qenconfig = "EBI";
    eb_operacja = "eksport";
    eb_plik = "a.txt";
    EXPECT_TRUE(eh_zap_err(1012, "opis"));
    // Writing to a folder that does not exist fails and logs its own error, 1001 with DOS error 3.
    // It replaces the entry for 1012, since the log keeps just the last error.
    EXPECT_FALSE(zap_linie("BRAK\\a.txt", "x"));
    EXPECT_THAT(lines_of("EBI\\EBI.ERR"), ElementsAre(MatchesRegex("Data: [0-9.]{10}, Czas: [0-9:]{8}, eksport, plik: a.txt"),
                                                      "Blad #1001: Blad DOSa nr 3", "Plik: a.txt Nie znaleziono sciezki"));
    qenconfig = "PCO";
    // A blank description counts as none, so the log shows the standard text for 1012.
    EXPECT_TRUE(eh_zap_err(1012, "  "));
    EXPECT_THAT(lines_of(enterprise_folder() + "PCO\\PCO.ERR"), ElementsAre(HasSubstr("Czas"), "Blad #1012: Inny blad"));

    qenconfig = "EHANDEL";
    ASSERT_TRUE(Ini_eh());
    eh_i_fcat = "EBI\\";
    eh_zap_err(1001);
    // During an import the log moves to the folder in eh_i_fcat. The entry for 1001, written
    // before, stays in EHANDEL.
    p_eh_wymiana = "IMPORT";
    eh_zap_err(1030);
    EXPECT_EQ(read_file("EHANDEL\\fhand.err"), "Blad #1001: Nieokreslony blad DOSa\r\n");
    EXPECT_EQ(read_file("EBI\\fhand.err"), "Blad #1030: Brak kontrahenta\r\n");
}

TEST_F(Connectors, ExchangePointsFollowTheListAndTheWarehousesThatExist)
{
    EXPECT_EQ(rebuilt({}, {1, 2, 7}), "  1|  2|  7|");
    for (const char* file : {"STYK\\1\\sent\\a", "STYK\\1\\b", "STYK\\2\\recv\\kept"})
        ASSERT_TRUE(write_file(file, ""));
    // Going from 1, 2, 7 to 3, 2, 7 removes point 1 with its files, makes point 3 and leaves the
    // files of point 2 alone. 7 has no warehouse record and drops out, and the list comes back
    // sorted.
    EXPECT_EQ(rebuilt({1, 2, 7}, {3, 2, 7}), "  2|  3|");
    EXPECT_THAT(folders_in("STYK"), ElementsAre("2", "3"));
    EXPECT_THAT(files_below("STYK\\"), ElementsAre("2\\recv\\kept"));

    // The PCO exchange point is made directly in its own folder, with the same five subfolders as
    // a warehouse point of EBI.
    pco_fcat = "P\\";
    EXPECT_TRUE(pco_styk());
    for (const char* point : {"P", "STYK\\3"})
        EXPECT_THAT(folders_in(point), ElementsAre("export", "import", "recv", "sent", "tmp"));
}

TEST_F(Connectors, ExchangePointsStopAtTheFirstFailure)
{
    rebuilt({}, {1, 2, 3});
    // A foreign subfolder blocks the removal of point 2. Point 1 is gone by then, point 3 is not
    // reached and stays listed, and 4 is not made.
    make_folders("STYK\\2\\obcy");
    is_told("STYK\\2\\");
    EXPECT_EQ(rebuilt({1, 2, 3}, {4}), "!  3|");
    // A file named 4 blocks the new folder, so the run ends there and 5 is not tried.
    write_file("STYK\\4", "");
    is_told("Bl`a`d tworzenia katalogu:"_t);
    EXPECT_EQ(rebuilt({3}, {3, 4, 5}), "!  3|");
    EXPECT_THAT(folders_in("STYK"), ElementsAre("2", "3"));
}

TEST_F(Connectors, NeverDeleteOutsideAnExchangePoint)
{
    const Lines tables = files_like("*");
    make_folders("STYK\\2");
    // Both links lead back to the main folder: one stands in for a whole exchange point, the other
    // for a subfolder of one. Following either while deleting would remove the tables.
    for (const char* link : {"STYK/1", "STYK/2/export"})
        std::filesystem::create_directory_symlink(folder.path(), folder.path() / link);
    for (const int linked : {1, 2}) {
        is_told("Nie usunie`to naste`puja`cego katalogu:"_t);
        EXPECT_EQ(rebuilt({linked}, {}), "!");
    }
    // With the main folder itself as the root, a blank number would mean that folder and ".." its
    // parent. Both entries are dropped without deleting anything.
    ebi_fcat = ".\\";
    EXPECT_EQ(rebuilt(WarehouseList::from_text("   | ..|"), {}), "");
    ebi_fcat = " ";
    is_told("ebi_fcat");
    EXPECT_EQ(rebuilt({1}, {2}), "!  1|");
    // Comparing with the list taken at the start proves that the files of the main folder survived
    // all the attempts above.
    EXPECT_EQ(files_like("*"), tables);
}

TEST_F(Connectors, WarehouseCardTakesFromTheEstablishmentWhatAWarehouseLacks)
{
    table::Zaklad firm;
    firm.all().first();
    change(firm, {{"nazwa", "Hurtownia"},
                  {"skrot", "Hurt"},
                  {"nip", "5260250274"},
                  {"kod", "00950"},
                  {"miasto", "Wola"},
                  {"ulica", "Prosta"},
                  {"nr_d", "12"},
                  {"nr_m", "4"},
                  {"tel", "111"},
                  {"fax", "222"},
                  {"email", "a@b.pl"}});
    // The address is split at semicolons into street, number, post code, town and telephone. The
    // number is left empty, so 12/4 comes from the establishment. In the name the bar, the CR and
    // the LF each become a blank, as a bar would end the field in the exported line.
    put<table::IdMagaz>({{"magazyn", "12"}, {"nazwa_mag", "A|B\r\nC"}, {"adres_mag", "Krzywa;;90-001;L`o`dz`;333"_t}});
    is_told("Plik magazyno`w EBI MAG_"_t);
    EXPECT_TRUE(ebi_magtxt({12, 1}));
    EXPECT_THAT(lines_of("EBI\\" + files_like("EBI\\MAG_????.TXT").at(0)),
                ElementsAre("ID_MAG|ID_DYST|KODOWANIE|NIP|NAZWA|SKROT|MIASTO|KOD|ULICA|NR_LOK|TEL|FAX|EMAIL|",
                            "12||LATIN2|5260250274|A B  C|A B  C|L`o`dz`|90001|Krzywa|12/4|333|222|a@b.pl|"_t,
                            "1||LATIN2|5260250274|Hurtownia|Hurt|" + fit("Wola", 23) + "|00950|Prosta|12/4|111|222|a@b.pl|"));

    add_enterprise("   5");
    is_told("Nie znaleziono w systemie DORVA magazynu: \"1\"");
    EXPECT_FALSE(ebi_magtxt({1}, "   5", "0"));
    // An unknown warehouse fails the whole export, and the file of the first export no longer lies
    // there either.
    EXPECT_THAT(files_like("EBI\\*"), ElementsAre());
}

TEST_F(Connectors, SelectionIsConvertedOnceAndReadOnEveryCall)
{
    for (const Connector* connector : {&ebi_connector, &pco_connector}) {
        const auto store = [&](std::string_view file, std::string condition) {
            write_values(connector->folder() + std::string{file}, {{"r_selekcji", condition}});
        };
        EXPECT_FALSE(sel_kontr(*connector));
        store(connector->old_selection_file, "old");
        EXPECT_EQ(sel_kontr(*connector), "old");
        EXPECT_EQ(sel_kontr(*connector), "old");
        // Once the new file exists it decides alone: a blank condition means no selection and must
        // not bring the old one back.
        store(connector->selection_file, "  ");
        EXPECT_FALSE(sel_kontr(*connector));
    }
}

TEST_F(Connectors, FirstListedGroupOfAMaterialDecides)
{
    for (const char* group : {"AAA", "B", "CCC"})
        put<table::Matgrupy>({{"material", "SOK"}, {"grupa", group}});
    const std::string material = fit("SOK", 13);
    ebi_grkomp = "B|CCC|";
    pco_grkomp = "B|CCC|";
    EXPECT_EQ(ebi_jakagr(material), EbiGroups::grkomp);
    // B stands in both lists now, and ebi_grkon wins. The blanks after the B in the list do not
    // matter. AAA is in neither list and is passed over.
    ebi_grkon = "B  |";
    EXPECT_EQ(ebi_jakagr(material), EbiGroups::grkon);
    EXPECT_EQ(ebi_jakagr(fit("SO", 13)), EbiGroups::none);
    EXPECT_TRUE(pco_gr_zyw(material));
    // Without CCC the answer turns false, although the material still belongs to the listed B.
    pco_grkomp = "B|";
    EXPECT_FALSE(pco_gr_zyw(material));
}

TEST_F(Connectors, ContractorCheckNamesTheFirstEmptyValue)
{
    table::Kontrahe contractor;
    contractor.all().first();
    EXPECT_TRUE(ebi_sprknt(contractor, {}));
    change(contractor, {{"kontrahent", "     1"}});
    EXPECT_TRUE(ebi_sprknt(contractor, {"s", "n", "m", "u", "k", "1"}));
    sees("Eksport do Platformy Connector");
    is_told("Nazwa kontrahenta nie mox`e byc` pusta!"_t);
    // The name and the last value are both empty, but only the name, which comes first, is
    // reported.
    EXPECT_FALSE(ebi_sprknt(contractor, {"s", " ", "m", "u", "k", ""}, pco_connector));
}

TEST_F(Connectors, UnscramblingGivesTheIdentifierBack)
{
    // Runs through the codes above the blank, up to 255, as a full identifier of 13 characters and
    // as a short one with a blank inside.
    for (int code = 33; code < 256; ++code)
        for (const std::string& plain :
             {std::string(13, static_cast<char>(code)), "9 " + std::string(1, static_cast<char>(code))})
            EXPECT_EQ(ebi_ukryty(ebi_ukryty(plain), false), plain);
    EXPECT_THAT(ebi_ukryty("5901234123457"), MatchesRegex("XXX[0-9]{26}"));
    // Only 13 characters are kept: the 14th, a 4, is lost.
    EXPECT_EQ(ebi_ukryty(ebi_ukryty("12345678901234"), false), "1234567890123");
    is_told("bl`e`dnie zaszyfrowany!"_t);
    EXPECT_EQ(ebi_ukryty("XXX" + std::string(26, '0'), false), "");
}

}
