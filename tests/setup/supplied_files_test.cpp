/*
 * Checks the files supplied with the program and the two text formats it reads: presets, with one
 * "name = value" on a line, and figures, tab-separated columns under a heading. use_presets()
 * returns one message for each line it refuses and still applies the others, while add_figures()
 * stops with a message on the console. A setting takes its value from the saved set, then from the
 * presets, then from its declared default.
 */
#include "tests/support/installation.h"

#include "platform/files/presets.h"
#include "platform/table/transaction.h"
#include "start/figures.h"
#include "start/installation.h"
#include "suite/settings/settlement_settings.h"
#include "tables/dochodow.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace dorva;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Supplied : testing::Test, Installation {};

}

TEST_F(Supplied, FilesAreAllCopiedAndNeverOverwritten)
{
    for (const auto& [from, to] : {std::pair{"main/", main_folder()}, std::pair{"enterprise/", enterprise_folder()}})
        for (const std::string& name : files_below(templates_folder() + from))
            EXPECT_EQ(read_file(to + name), read_file(templates_folder() + from + name)) << name;
    // Contents that differ from the template must survive a second completion.
    ASSERT_TRUE(write_file("ustawienia.txt", "rr_dni = 7") && complete_installation());
    EXPECT_EQ(read_file(presets_file), "rr_dni = 7");
}

TEST_F(Supplied, FilesOfThePatternReachANewEnterpriseWhateverTheirNames)
{
    // Capitals, a suffix other than txt and a file without a suffix two folders deep: the copying
    // may not depend on a list of known names. The presets file only lends its contents.
    const Lines names{"NOTA.TXT", "logo.prn", "Pisma\\2024\\list"};
    for (const std::string& name : names)
        ASSERT_TRUE(copy_missing(presets_file, "przeds\\wzor\\" + name));
    add_enterprise("  12");
    for (const std::string& name : names)
        EXPECT_TRUE(file_exists("przeds\\p0012\\" + name)) << name;
}

// "#name = value" is a setting that is commented out, "# " begins prose.
TEST_F(Supplied, PresetsNameRealSettingsOnceAndShowTheirTrueDefaults)
{
    std::string commented_out;
    std::set<std::string> names;
    for (const std::string& line : read_lines(presets_file).value_or(Lines{})) {
        // Skips blank lines and a lone "#" as well as prose.
        if (line.size() < 2 || line.starts_with("# "))
            continue;
        const std::string setting = part(line, line.starts_with('#') ? 1 : 0);
        // insert() reports a name that is already there, so a setting may appear once only,
        // whether commented out or not.
        EXPECT_TRUE(names.insert(trim(first(setting, setting.find('=')))).second) << line;
        if (line.starts_with('#'))
            commented_out += setting + '\n';
    }
    // An unreadable file gives no lines at all, and the comparison below would then pass without
    // having compared anything.
    ASSERT_FALSE(names.empty());
    const auto values = [](std::string_view presets) {
        EXPECT_EQ(use_presets(presets), Lines{});
        SettingValues all;
        for (AnySetting* setting : stored_settings()) {
            // reset() takes the setting back to its default under the presets just applied, so the
            // two maps differ exactly where a commented-out value is not the declared default.
            setting->reset();
            all[setting->name()] = setting->stored();
        }
        return all;
    };
    const SettingValues declared = values("");
    for (const auto& [name, value] : values(commented_out))
        EXPECT_TRUE(value == declared.at(name)) << name;
}

TEST_F(Supplied, PresetsLieBetweenTheDefaultAndTheFileOfTheSet)
{
    // The saved 20 has to win over the preset 30. rr_dni was never assigned, so the file of the
    // set does not hold it and the preset 21 shows through.
    rr_szer_nr = 20;
    ASSERT_TRUE(rr.save());
    // One text with a byte order mark, both line ends, a tab, spaces, capitals in a name and UTF-8
    // letters. Backslashes stand for themselves, even just before the closing quote.
    EXPECT_EQ(use_presets("\xEF\xBB\xBFrr_dni=21\r\nrr_szer_nr = 30\n RR_SLO_1\t= \"Zwłoka\\n\\\""), Lines{});
    rr.load(p_przds(), p_zkld());
    EXPECT_EQ(rr_dni(), 21);
    EXPECT_EQ(rr_szer_nr(), 20);
    EXPECT_EQ(rr_slo_1(), "Zwl`oka\\n\\"_t);
}

TEST_F(Supplied, PresetsThatCannotBeReadAreReportedByTheirLine)
{
    EXPECT_THAT(
        use_presets("# uwaga\n\nrr_dni\nrr_dnie = 3\nrr_dni = \"3\"\nrr_waldzis = tak\nqenoperator = \"ala\"\nrr_dni = 3"),
        ElementsAre(HasSubstr("wiersz 3"), HasSubstr("wiersz 4"), HasSubstr("wiersz 5"), HasSubstr("wiersz 6"),
                    HasSubstr("wiersz 7")));
    EXPECT_EQ(rr_dni(), 3);
}

TEST_F(Supplied, FiguresAddOnlyTheYearsThatAreMissing)
{
    table::Dochodow scale;
    const auto before = scale.count();
    write_file("skala.tsv", "# Skala\nrok\tokres\tkoniec\n1901\t\t100.50\n");
    ASSERT_TRUE(add_figures(scale, "skala.tsv"));
    // 1901 is already in the table, so its 7 is passed over. Both rows of 1902 are taken: whether
    // a year is missing is judged before the file adds anything, not row by row.
    write_file("skala.tsv", "rok\tokres\tkoniec\n1901\t\t7\n1902\t\t8\n1902\t   II\t9\n");
    ASSERT_TRUE(add_figures(scale, "skala.tsv"));
    Lines rows;
    // Added rows follow the old ones, so reading starts at before + 1 and ends at the first record
    // that does not exist.
    for (auto number = before + 1; scale.go(static_cast<RecordNumber>(number)); ++number)
        rows.push_back(trim(scale.rok.as_text()) + rtrim(scale.okres()) + ' ' + trim(scale.koniec.as_text()));
    EXPECT_EQ(rows, (Lines{"1901 100.50", "1902 8.00", "1902   II 9.00"}));

    for (const std::string_view bad : {"rok\tkoniec\n1903\t1,5\n", "rok\tkoniec\n1903\n", "#\nrok\tkres\n",
                                       "rok\tstala_2\n1903\t12\n", "rok\tkoniec\n19030\t1\n"}) {
        write_file("skala.tsv", bad);
        console.press({key::enter});
        EXPECT_FALSE(add_figures(scale, "skala.tsv"));
        EXPECT_THAT(console.messages().back(), HasSubstr("wiersz 2 "));
    }
}

TEST_F(Supplied, FiguresNameAYearThatABegunScaleKeepsOut)
{
    table::Dochodow band;
    // Changes a band of 2025, a year that the supplied figures have too.
    ASSERT_TRUE(band.by_upper_bound.seek_last(2025) && change_record(band, [&] { band.stala_2 = 0; }));
    Transaction change;
    ASSERT_TRUE(change.append(band));
    band.rok = 2099; // not in the file
    ASSERT_TRUE(change.commit());
    const auto before = band.count();

    console.press({key::enter});
    EXPECT_TRUE(complete_installation());
    // Exactly one message, naming 2025: the year 2099 is passed over in silence. The installation
    // still counts as complete and no row is added.
    EXPECT_THAT(console.messages(), ElementsAre(HasSubstr("2025")));
    EXPECT_EQ(band.count(), before);
}
