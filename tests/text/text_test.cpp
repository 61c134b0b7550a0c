/*
 * Checks the text functions, which work on strings with one byte for each character, so that
 * widths and positions can be counted in bytes. Literals with _t and display turn a letter
 * followed by a backtick into a Polish one, and to_utf8 and from_utf8 convert at the border to the
 * outside. Case, collation and the other encodings build on that page and have to treat bytes
 * above 127 as letters.
 */
#include "platform/text/text.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(Display, TurnsBackticksIntoPolishLettersOnce)
{
    const auto text = display("Zaz`o`l`c` gex`la` ` jaz`n`");
    EXPECT_EQ(to_utf8(text), "Zaźółć geżlą ` jaźń");
    // A second pass changes nothing: the converted letters carry no backtick any more, and the
    // lone one has no letter before it.
    EXPECT_EQ(display(text), text);
    EXPECT_EQ(to_utf8("A`C`E`L`N`O`S`Z`X`"_t), "ĄĆĘŁŃÓŚŹŻ");
}

TEST(Case, KnowsPolishLetters)
{
    EXPECT_EQ(upper("za`z`o`l`c` 12"_t), "ZA`Z`O`L`C` 12"_t);
    EXPECT_EQ(lower("ZA`Z`O`L`C` 12"_t), "za`z`o`l`c` 12"_t);
    EXPECT_EQ(capitalised("  s`roda"_t), "  S`roda"_t);
    // Letters of the page that are not Polish change case too, while the frame character, the
    // signs and the sharp s stay as they are.
    EXPECT_EQ(upper(from_utf8("│ß×÷čű")), from_utf8("│ß×÷ČŰ"));
    EXPECT_TRUE(contains_ignoring_case("Zapl`ata"_t, "L`ATA"_t));
    EXPECT_TRUE(contains_ignoring_case("", ""));
    // Only case is ignored: a plain L does not match the Polish letter written with a stroke.
    EXPECT_FALSE(contains_ignoring_case("Zapl`ata"_t, "LATA"));
}

TEST(Width, IsKeptExactly)
{
    EXPECT_EQ(fit("abc", 5), "abc  ");
    EXPECT_EQ(fit_right("abc", 5, '.'), "..abc");
    EXPECT_EQ(fit_centre("abc", 6), " abc  ");
    // Text that is too long loses its right end in all three functions, even in the one that
    // aligns to the right.
    EXPECT_EQ(fit("abc", 2) + fit_right("abc", 2) + fit_centre("abc", 2), "ababab");
    // Positions count from 0, and a start beyond the end gives an empty text: "bc", "b" and
    // nothing.
    EXPECT_EQ(part("abc", 1) + part("abc", 1, 1) + part("abc", 9), "bcb");
    EXPECT_EQ(trim("  a b ") + "|" + rtrim("  a ") + "|" + trim("   "), "a b|  a|");
    EXPECT_TRUE(same("ab  ", "ab"));
    EXPECT_FALSE(same(" ab", "ab"));
    // Separators are dropped, letters raised, and the result filled to 16 characters.
    EXPECT_EQ(plain_nip(" pl 526-000/12\\4"), "PL526000124     ");
}

TEST(Parts, OfAText)
{
    const struct {
        std::string_view text, separator;
        Lines parts;
    } cases[]{
        {"a~~b", "~~", {"a", "b"}}, {"a,,b,", ",", {"a", "", "b"}}, {",a", ",", {"", "a"}}, {"", ",", {}}, {"ab", "", {"ab"}}};
    for (const auto& [text, separator, parts] : cases)
        EXPECT_EQ(split(text, separator), parts) << text;
    EXPECT_EQ(join({"", "a", ""}, ", "), ", a, ");
    // Inserted text is not searched again; otherwise replacing X by XX would never end.
    EXPECT_EQ(replaced("aXXa", "X", "XX"), "aXXXXa");
}

TEST(Wrapping, BreaksBetweenWordsWherePossible)
{
    const struct {
        std::string_view text;
        std::size_t width;
        bool between_words;
        Lines lines;
    } cases[]{
        {"", 5, true, {}},
        {"     ", 3, true, {}},
        {"abc de fgh", 6, true, {"abc de", "fgh"}},
        {"abc   def", 5, true, {"abc", "def"}},
        {"abcdefgh ij", 5, true, {"abcde", "fgh", "ij"}},
        {"abcdefgh ij", 5, false, {"abcde", "fgh i", "j"}},
        {"  abcdef", 4, true, {"  ab", "cdef"}},
        {"ab\r\n\r\ncd\n", 5, true, {"ab", "", "cd"}},
        {"a\tb", 20, true, {"a       b"}},
    };
    for (const auto& [text, width, between_words, lines] : cases)
        EXPECT_EQ(wrap(text, width, between_words), lines) << text;
}

TEST(Pattern, MatchesWithWildcards)
{
    const struct {
        std::string_view pattern, text;
        bool matches;
    } cases[]{
        {"4?????????????", "401-1         ", true},
        {"4?????????????", "501", false},
        {"401", "401   ", true},
        {"401", "4011", false},
        {"40*", "40", true},
        {"40*", "401-12", true},
        {"4*1", "4011", true},
        {"4*1", "4012", false},
        {"*", "", true},
        {"?1", "11", true},
        {"", "  ", true},
        {"", "1", false},
    };
    for (const auto& [pattern, text, matches] : cases)
        EXPECT_EQ(like(pattern, text), matches) << pattern << " and " << text;
}

TEST(Collation, FollowsThePolishAlphabet)
{
    const auto sorted = from_utf8(" 09AĄBCĆDEĘFLŁMNŃOÓPSŚTZŹŻaąbcćdeęflłmnńoópsśtzźż");
    // Each character is compared with its neighbour in the list, so a failure names the place
    // where the order breaks.
    for (std::size_t i = 1; i < sorted.size(); ++i)
        EXPECT_LT(collation_key(part(sorted, i - 1, 1)), collation_key(part(sorted, i, 1))) << i;

    std::string all;
    for (int i = 0; i < 256; ++i)
        all += static_cast<char>(i);
    auto key = collation_key(all);
    // Everything up to and including A keeps its own code; places move only after that, where the
    // Polish letters come in.
    EXPECT_EQ(part(key, 0, 'A' + 1), part(all, 0, 'A' + 1));
    // Compared as unsigned, since char may be signed and would then put the upper half first.
    std::sort(key.begin(), key.end(), [](unsigned char a, unsigned char b) { return a < b; });
    EXPECT_EQ(key, all); // no two characters share a place
}

TEST(Encoding, KeepsEveryCharacterOfThePageThroughUtf8)
{
    std::string upper_half;
    for (int i = 0x80; i < 0x100; ++i)
        upper_half += static_cast<char>(i);
    const auto utf8 = to_utf8(upper_half);
    EXPECT_EQ(from_utf8(utf8), upper_half);
    // Eight bytes are four characters here, as each of them takes two in UTF-8.
    EXPECT_EQ(utf8.substr(0, 8), "Çüéâ");
    EXPECT_EQ(to_utf8("\xDA\xC4\xC2\xBF\xB3\xF5\xFF"), "┌─┬┐│§\u00A0");
    // These four control codes stand for arrows, but the line end must pass through unchanged.
    EXPECT_EQ(to_utf8("\x18\x19\x1A\x1B\r\n"), "↑↓→←\r\n"); // arrows of key hints
}

TEST(Encoding, KnowsThePolishLettersOfEveryPage)
{
    const std::string letters = "A`C`E`L`N`O`S`Z`X`a`c`e`l`n`o`s`z`x`"_t;
    const struct {
        Encoding encoding;
        // The bytes follow the order of letters above, so each table is checked in both directions
        // at once.
        std::string_view bytes;
    } cases[]{
        {Encoding::latin2, "\xA1\xC6\xCA\xA3\xD1\xD3\xA6\xAC\xAF\xB1\xE6\xEA\xB3\xF1\xF3\xB6\xBC\xBF"},
        {Encoding::windows1250, "\xA5\xC6\xCA\xA3\xD1\xD3\x8C\x8F\xAF\xB9\xE6\xEA\xB3\xF1\xF3\x9C\x9F\xBF"},
        {Encoding::mazovia, "\x8F\x95\x90\x9C\xA5\xA3\x98\xA0\xA1\x86\x8D\x91\x92\xA4\xA2\x9E\xA6\xA7"},
    };
    for (const auto& [encoding, bytes] : cases) {
        EXPECT_EQ(encode(letters, encoding), bytes);
        EXPECT_EQ(decode(bytes, encoding), letters);
    }
    EXPECT_EQ(encode(letters, Encoding::plain), "ACELNOSZZacelnoszz");
    // A page without frame characters gets plain signs that look similar, one for one, so the
    // width of a drawn table is kept.
    EXPECT_EQ(encode("\xC9\xCD\xB3\xDB", Encoding::windows1250), "+-|#");
}

TEST(Encoding, TakesForeignTextAsPlainlyAsNeeded)
{
    // A character the page has is kept, such as the e with an acute accent. Others fall back to a
    // similar plain one, and to a question mark if there is none.
    const struct {
        std::string_view utf8, text;
    } cases[]{
        {"„Søren” – l’été…", "\"Soren\" - l'\x82t\x82."},
        {"\uFEFFñ Œ € Ж 😀", "n O E ? ?"},
        {"a\xFFz \xC5", "a?z ?"},                       // no character, one cut short
        {"\xC0\xAF \xED\xA0\x80 \xE2\x82z", "?? ? ?z"}, // overlong, surrogate, unfinished
    };
    for (const auto& [utf8, text] : cases)
        EXPECT_EQ(from_utf8(utf8), text) << utf8;
    EXPECT_EQ(decode("\x84x\x94 \x96", Encoding::windows1250), "\"x\" -");
}
