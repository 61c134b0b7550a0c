/*
 * Paints each declaration page from generated values and checks its size, the column where chosen
 * values end and the order of the positions. A page is described by its first position and a
 * string with one letter per position; values_of() turns these into the input and printed() into
 * the text to look for, so the two must change together. The later tests read bold, underlined and
 * small runs back with styled(), and paint single blocks into a page that already has lines.
 */
#include "platform/print/job.h"
#include "platform/print/settings.h"
#include "platform/text/number.h"
#include "suite/settings/ledger_settings.h"
#include "tax/pages/page_blocks.h"
#include "tax/pages/text_pages.h"

#include <gtest/gtest.h>
#include <regex>

using namespace dorva;
using namespace dorva::pit5;

namespace {

// A letter for each position: t text, z zloty, g grosze, n number, x a box to tick.
std::string times(int count, const std::string& kinds)
{
    return count == 0 ? "" : kinds + times(count - 1, kinds);
}
std::string pairs(int count)
{
    return times(count, "zg");
}
// These strings are built at start-up in the order of the file and `pages` copies them, so they
// have to stand above it. A business takes 13 positions, another source 11 and a zone 23.
const std::string business = "ttttn" + pairs(4), other_source = "ttn" + pairs(4), zone = "tttttttxxxn" + pairs(6);
const std::string third_page = pairs(4) + "t" + pairs(4) + "t" + pairs(6) + "t" + pairs(2) + "zzg";
const std::string tax = pairs(3) + "t" + pairs(2) + "ttzgttzg";

// The line counts from 1, and last_column is the number of columns up to and including the last
// character of the value.
struct Place {
    int position, line, last_column;
};

struct Page {
    const Picture& picture;
    int first;
    std::string kinds;
    std::vector<Place> places;
    std::map<int, std::size_t> widths_from{}; // by line; else 127
};

// The pages of a form continue each other's numbers: the first ends at 23 + 28 = 51 and the second
// starts at 52. A letter too many or too few shifts the positions behind it.
const std::vector<Page> pages{
    {nPit5s1,
     1,
     times(23, "t") + pairs(14),
     {{3, 20, 125}, {10, 30, 53}, {19, 37, 76}, {26, 47, 80}, {51, 59, 122}},
     {{1, 101}, {5, 127}, {7, 55}, {10, 127}, {12, 126}, {13, 127}}},
    {nPit5s2, 52, pairs(11) + "t" + pairs(5), {{52, 4, 122}, {74, 34, 97}, {84, 59, 125}}},
    {nPit5s3, 85, third_page, {{93, 11, 97}, {113, 42, 122}, {120, 54, 122}}},
    {nPit5s4, 123, tax + pairs(2) + "zz" + pairs(8), {{135, 21, 97}, {146, 34, 123}, {163, 58, 125}}, {{60, 0}, {61, 127}}},
    {nPit5s5, 164, "zgtxxxt" + times(4, business) + times(5, other_source), {{170, 9, 125}, {214, 38, 25}, {268, 57, 125}}},
    {nPit5s6, 278, times(2, zone) + "nnnnntttt", {{283, 10, 84}, {328, 33, 125}, {331, 41, 63}}},
    {nPit5s2_5, 52, pairs(15) + "tzg", {{80, 54, 122}, {82, 59, 98}}},
    {nPIT5s3_5, 85, third_page, {{102, 21, 97}, {121, 59, 115}}},
    {nPit5s4_5, 123, tax + pairs(9) + "txxxt", {{154, 47, 122}, {160, 55, 125}, {164, 59, 125}}},
    {nPit5s5_5, 165, times(5, business) + times(5, other_source), {{217, 32, 65}, {276, 59, 25}}},
    {nPit5s6_5, 285, times(2, zone) + "nnnnnntttt", {{311, 22, 125}, {335, 34, 92}, {338, 39, 125}}},
    {nPIT5As1,
     1,
     times(10, "t") + times(5, business),
     {{9, 24, 53}, {67, 57, 25}},
     {{1, 101}, {5, 127}, {10, 55}, {13, 127}, {59, 0}, {61, 127}}},
    {nPIT5As2, 76, times(2, business) + pairs(4) + times(7, other_source) + pairs(4) + "tttt", {{177, 45, 125}, {197, 59, 64}}},
    {nPit5x,
     1,
     times(10, "t") + "zgzzzgtttt",
     {{13, 32, 123}, {14, 36, 122}, {19, 47, 63}},
     {{1, 101}, {5, 127}, {8, 55}, {11, 0}, {12, 127}, {49, 0}, {61, 127}}},
};

// Apart from a ticked box, the text carries its position, so a value in the wrong place is
// noticed. Position 107 gives "T107", "7 107", "07" or "9107", depending on its kind.
std::string printed(char kind, int position)
{
    return kind == 't'   ? "T" + str(position)
           : kind == 'z' ? "7 " + str_zero(position, 3)
           : kind == 'g' ? str_zero(position % 100, 2)
           : kind == 'n' ? str(9000 + position)
                         : "X";
}

FormValues values_of(int first, const std::string& kinds)
{
    FormValues values;
    for (int position = first; const char kind : kinds) {
        if (kind == 't' || kind == 'x')
            values[position] = kind == 't' ? printed(kind, position) : "@1";
        else
            values[position] = kind == 'z' ? 7000 + position : kind == 'g' ? position % 100 : 9000 + position;
        ++position;
    }
    return values;
}

// What stands between the codes, in the order of the page.
Lines styled(const Lines& lines, Text on, Text off)
{
    Lines runs;
    for (const std::string& piece : split(" " + join(lines, ""), on))
        if (piece.find(off) != piece.npos)
            runs.push_back(trim(print::without_codes(first(piece, piece.find(off)))));
    return runs;
}
Lines in_bold(const Lines& lines)
{
    return styled(lines, print::bold_on, print::bold_off);
}

TEST(TextPages, KeepTheirSizeAndShowEachPositionInItsBox)
{
    // The last columns in `pages` belong to this alignment; another setting moves the values
    // inside their boxes.
    const Temporarily right{kkk_justuj, 2};
    for (const bool boxes : {true, false})
        for (const Page& page : pages) {
            const Temporarily frames{p_graf, boxes};
            const Lines lines = painted(page.picture, values_of(page.first, page.kinds));
            ASSERT_EQ(lines.size(), 61u);
            // The last line holds the name and number of the page, which tells in a failure which
            // page was painted.
            SCOPED_TRACE(trim(print::without_codes(lines.back())));
            std::size_t width = 127;
            for (int line = 1; const std::string& text : lines) {
                width = page.widths_from.contains(line) ? page.widths_from.at(line) : width;
                EXPECT_EQ(print::width(text), width) << line;
                ++line;
            }
            const std::string all = join(lines, "");
            // find_first_of compares single chars, so the frame characters are converted first: in
            // UTF-8 each takes three bytes, and one of those could match something else.
            EXPECT_EQ(all.find_first_of(from_utf8("┌┐└┘┬┴┼├┤─│")) != all.npos, boxes);
            for (const auto [position, line, column] : page.places) {
                const std::string text = first(print::without_codes(lines.at(line - 1)), column);
                EXPECT_TRUE(text.ends_with(printed(page.kinds.at(position - page.first), position))) << to_utf8(text);
            }
        }
}

TEST(TextPages, ShowEveryPositionOnceAndInOrder)
{
    for (const Page& page : pages) {
        const std::string text = print::without_codes(join(painted(page.picture, values_of(page.first, page.kinds)), "\n"));
        std::size_t place = 0;
        for (int position = page.first; const char kind : page.kinds) {
            const std::size_t found = text.find(kind == 'x' ? "[X]" : printed(kind, position), place);
            ASSERT_NE(found, text.npos) << position;
            // Two digits are easily found elsewhere on the page, so the grosze must start at most
            // 13 characters behind the start of their zloty: 2 already skipped and 11 here.
            EXPECT_TRUE(kind != 'g' || found - place <= 11) << position; // right behind its zloty
            // Two is the length of the shortest texts, such as "T1" or "05", so the same
            // characters cannot count for two positions.
            place = found + 2;
            ++position;
        }
    }
}

TEST(TextPages, FollowThePrintOptions)
{
    FormValues values = values_of(52, pairs(11) + "t" + pairs(5));
    values[54] = 1'234'567'890;
    values.set_amount(56, round2(-0.5));
    values[74] = "  {{1}} #001 ~~ ";
    Lines lines = text_page(4, 2, values);
    EXPECT_EQ(in_bold(lines).size(), 2u); // the heading and the footer
    EXPECT_EQ(styled({lines[2]}, print::underline_on, print::underline_off)[0].substr(0, 13), "1. ODLICZENIA");
    EXPECT_EQ(styled({lines[5], lines[27], lines[60]}, print::small_on, print::small_off), (Lines{"2.", "41.", "10.", "(4)"}));
    EXPECT_NE(lines[7].find(" -0.50 "), std::string::npos);
    EXPECT_NE(lines[5].find(" 1234567890.55"), std::string::npos);
    // The outer blanks are dropped before the text is centred in its 57 columns, and what looks
    // like a field or a code is printed as it stands.
    EXPECT_EQ(print::without_codes(lines[33]).substr(40, 57), fit_centre("{{1}} #001 ~~", 57));

    const Temporarily bold{kkk_bold, 2}, compact{kkk_pitsza, 2}, left{kkk_justuj, 3};
    lines = text_page(4, 2, values);
    // The text of position 74 shares its line with an amount but is not among the bold runs: with
    // this setting only the amounts are.
    EXPECT_EQ(in_bold({lines[5], lines[33]}), (Lines{"1234567890.55", "7075.76"}));
    EXPECT_EQ(print::without_codes(lines[33]).substr(40, 5), "{{1}}");
    // `values` starts at position 52, so the first page has to be painted without a single value
    // of its own.
    EXPECT_EQ(trim(print::without_codes(text_page(5, 1, values).back())), "PIT-5(5)  1/6");

    // Only the exact text "@1" ticks a box; a blank behind it leaves the box empty.
    values[161] = "@ ", values[162] = "@1", values[163] = "@1 ";
    EXPECT_TRUE(std::regex_search(print::without_codes(text_page(5, 4, values)[56]), std::regex{R"(\[ \] 1.*\[X\] 2.*\[ \] 3)"}));
}

TEST(PageBlocks, ReplaceTheirOwnLines)
{
    const Temporarily plain{p_graf, false};
    const FormValues values = values_of(3, business + other_source + pairs(4) + "ttt");
    // The blocks fill the 16 lines between the first and the last, whose dashes must still be
    // there at the end.
    Lines page(18, "-");
    FormValues with_share = values;
    // Positions 7 and 18 are the "n" of the business and of the other source: 3 + 4 and 16 + 2.
    // Both are printed with eight decimals.
    with_share[7] = 33.5, with_share[18] = 100;
    Pit5Dane(page, with_share, {13, 3, 2}, 1, false);
    // The three numbers are the printed number of a box, the position of the first value and the
    // line, counted from 1. {98, 16, 7} puts "98." on page[6] and takes its first value from
    // position 16.
    Pit5ADane(page, with_share, {98, 16, 7}, 2);
    Pit5Razem(page, values, {74, 27, 11});
    Pit5Oswiadczenie(page, values, {133, 35, 13});
    EXPECT_EQ(page.front() + page.back(), "--");
    for (std::size_t line = 1; line < 17; ++line)
        EXPECT_EQ(print::width(page[line]), 127u) << line;
    EXPECT_EQ(join(styled(page, print::small_on, print::small_off), " "),
              "13 14 15 16 17 18 19 20 21 98 99 100 101 102 103 104 76 77 78 79 133 134 135 136");
    EXPECT_EQ(join(in_bold(page), "|"), "T3|T4|T5|T6|33.50000000|7 008|09|7 010|11|7 012|13|7 014|15|"
                                        "T16|T17|100.00000000|7 019|20|7 021|22|7 023|24|7 025|26|"
                                        "7 027|28|7 029|30|7 031|32|7 033|34|T35|T36|T37");
    EXPECT_TRUE(print::without_codes(page[6]).starts_with("|   |2| 98.Z`ro`dl`o"_t));
    EXPECT_EQ(page[12], "|   /" + std::string(121, '-') + "|");

    EXPECT_TRUE(page[5].starts_with("|   |" + print::underline_on));
    // Painting the block again replaces its lines instead of adding to them. With true the
    // underline starts right at the left border, without the narrow column before it.
    Pit5Dane(page, with_share, {13, 3, 2}, 1, true);
    EXPECT_TRUE(page[5].starts_with("|" + print::underline_on));

    EXPECT_EQ(Mala_liczba(7), print::small_on + "7." + print::small_off);
    for (const auto& [format, text] : {std::pair{1, "   1 234 567"}, {2, "     1234567"}, {3, "************"}}) {
        const Temporarily chosen{kkk_pitsza, format};
        EXPECT_EQ(_str2(1'234'567), text);
    }
}

}
