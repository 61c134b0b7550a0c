/*
 * Works on texts held in code page 852, one byte to a character, and converts them to and from
 * other pages and UTF-8. The pages are lists of Unicode characters, from which tables of 256
 * entries are computed at compile time for conversion, letter case and sorting; mapped() then only
 * looks up each byte. UTF-8 has no table, since its characters differ in length, and is read and
 * written character by character. The helpers for fields and lines count bytes as columns, and by
 * a blank they mean the space alone.
 */
#include "platform/text/text.h"

#include "platform/text/unicode.h"

#include <array>
#include <cstdint>

namespace dorva {

namespace {

using Letters = std::array<char, 256>; // what each character becomes

// Where char is signed, the letters from 0x80 on are negative and would index in front of a table.
constexpr unsigned char code(char letter)
{
    return static_cast<unsigned char>(letter);
}

std::string mapped(std::string_view text, const Letters& letters)
{
    std::string result(text.size(), '\0');
    std::transform(text.begin(), text.end(), result.begin(), [&](char letter) { return letters[code(letter)]; });
    return result;
}

// The characters of the one-byte encodings up to code 0xFF. U+FFFD stands where a page has none.
using Page = std::u16string_view;
// A page ends at code 0xFF, so its length tells where it starts: 128 characters start at 0x80.
constexpr Page page852 = u"ÇüéâäůćçłëŐőîŹÄĆ"
                         u"ÉĹĺôöĽľŚśÖÜŤťŁ×č"
                         u"áíóúĄąŽžĘę¬źČş«»"
                         u"░▒▓│┤ÁÂĚŞ╣║╗╝Żż┐"
                         u"└┴┬├─┼Ăă╚╔╩╦╠═╬¤"
                         u"đĐĎËďŇÍÎě┘┌█▄ŢŮ▀"
                         u"ÓßÔŃńňŠšŔÚŕŰýÝţ´"
                         u"\u00AD˝˛ˇ˘§÷¸°¨˙űŘř■\u00A0";
// Starts at 0xA0. For the codes 0x80 to 0x9F between() gives "?", while whole_page() lets them
// stand for themselves.
constexpr Page page_latin2 = u"\u00A0Ą˘Ł¤ĽŚ§¨ŠŞŤŹ\u00ADŽŻ"
                             u"°ą˛ł´ľśˇ¸šşťź˝žż"
                             u"ŔÁÂĂÄĹĆÇČÉĘËĚÍÎĎ"
                             u"ĐŃŇÓÔŐÖ×ŘŮÚŰÜÝŢß"
                             u"ŕáâăäĺćçčéęëěíîď"
                             u"đńňóôőö÷řůúűüýţ˙";
constexpr Page page1250 = u"€\uFFFD‚\uFFFD„…†‡\uFFFD‰Š‹ŚŤŽŹ"
                          u"\uFFFD‘’“”•–—\uFFFD™š›śťžź"
                          u"\u00A0ˇ˘Ł¤Ą¦§¨©Ş«¬\u00AD®Ż"
                          u"°±˛ł´µ¶·¸ąş»Ľ˝ľż"
                          u"ŔÁÂĂÄĹĆÇČÉĘËĚÍÎĎ"
                          u"ĐŃŇÓÔŐÖ×ŘŮÚŰÜÝŢß"
                          u"ŕáâăäĺćçčéęëěíîď"
                          u"đńňóôőö÷řůúűüýţ˙";
constexpr Page page_mazovia = u"ÇüéâäàąçêëèïîćÄĄ"
                              u"ĘęłôöĆûùŚÖÜ¢Ł¥śƒ"
                              u"ŹŻóÓńŃźż¿⌐¬½¼¡«»"
                              u"░▒▓│┤╡╢╖╕╣║╗╝╜╛┐"
                              u"└┴┬├─┼╞╟╚╔╩╦╠═╬╧"
                              u"╨╤╥╙╘╒╓╫╪┘┌█▄▌▐▀"
                              u"αßΓπΣσµτΦΘΩδ∞φε∩"
                              u"≡±≥≤⌠⌡÷≈°∙·√ⁿ²■\u00A0";
// Codes are reckoned from the length of a page, so one character too few or too many would shift
// others to wrong codes.
static_assert(page852.size() == 128 && page_latin2.size() == 96 && page1250.size() == 128 && page_mazovia.size() == 128);

// The nearest plain character, "?" when there is none.
constexpr char plain(char32_t character)
{
    constexpr std::string_view letters = "AAAAAAACEEEEIIIIDNOOOOOxOUUUUYTs" // from U+00C0
                                         "aaaaaaaceeeeiiiidnooooo/ouuuuyty"
                                         "AaAaAaCcCcCcCcDdDdEeEeEeEeEeGgGg"
                                         "GgGgHhHhIiIiIiIiIiIiJjKkkLlLlLlL"
                                         "lLlNnNnNnnNnOoOoOoOoRrRrRrSsSsSs"
                                         "SsTtTtTtUuUuUuUuUuUuWwYyYZzZzZzs";
    static_assert(letters.size() == 0x180 - 0xC0);
    // Paired by position with the string below.
    constexpr std::u32string_view signs = U"„“”‟«»˝‚‘’‛‹›´‐‑‒–—―−\u00AD…•·∙°¤¦€§ȘșȚț\u00A0\u2009\u202F│║─═";
    constexpr std::string_view their_plain = "\"\"\"\"\"\"\"'''''''--------.***o*|ESSsTt   ||--";
    static_assert(signs.size() == their_plain.size());

    if (character < 0x80)
        return static_cast<char>(character);
    if (character >= 0xC0 && character < 0x180)
        return letters[character - 0xC0];
    if (const auto place = signs.find(character); place != signs.npos)
        return their_plain[place];
    // The straight lines │║─═ have been answered from `signs`, so what arrives here is mostly
    // corners and crossings.
    const bool corner = character >= 0x2500 && character < 0x2580;
    const bool block = character >= 0x2580 && character <= 0x25A0;
    return corner ? '+' : block ? '#' : '?';
}

constexpr char on_page(char32_t character, Page page)
{
    // Characters from U+FFFD on are not looked up. The cast to 16 bits would turn U+10104 into
    // U+0104, a false "Ą", and U+FFFD would match a code that the page leaves undefined.
    const auto place = character < 0x80 || character >= 0xFFFD ? page.npos : page.find(static_cast<char16_t>(character));
    // "Ą" is at place 36 of page852, which gives 0x80 + 36 = 0xA4. On an empty page nothing is
    // found, so every character becomes plain.
    return place == page.npos ? plain(character) : static_cast<char>(0x100 - page.size() + place);
}

// Goes from code to character on one page and back to a code on the other. The result has one byte
// for each byte, so field widths survive a conversion.
constexpr Letters between(Page from, Page to)
{
    Letters letters{};
    const auto begin = letters.size() - from.size();
    for (std::size_t i = 0; i < letters.size(); ++i)
        letters[i] = i < 0x80 ? static_cast<char>(i) : i < begin ? '?' : on_page(from[i - begin], to);
    return letters;
}

// In the order of Encoding.
constexpr Letters encoded[]{between(page852, page_latin2), between(page852, page1250), between(page852, page_mazovia),
                            between(page852, {})};
// There is no entry for Encoding::plain, which decode() answers before it looks here.
constexpr Letters decoded[]{between(page_latin2, page852), between(page1250, page852), between(page_mazovia, page852)};

// Paired by position with `small`. A letter added here must be on page852 in both forms; otherwise
// on_page() gives a plain letter, and the entry of an ordinary ASCII letter is overwritten.
constexpr std::u16string_view capitals = u"ÇŐŹÄĆÉĹĽŚÖÜŤŁĄŽĘČÁÂĚŞŻĂĐĎËŇÍÎŢŮÓÔŃŠŔÚŰÝŘ";
constexpr std::u16string_view small = u"çőźäćéĺľśöüťłąžęčáâěşżăđďëňíîţůóôńšŕúűýř";
static_assert(capitals.size() == small.size());

constexpr Letters exchanged(char first, char last, std::u16string_view from, char new_first, std::u16string_view to)
{
    Letters letters{};
    // Whatever has no other case, such as digits, signs and "ß", stays itself.
    for (std::size_t i = 0; i < letters.size(); ++i)
        letters[i] = static_cast<char>(i);
    for (char letter = first; letter <= last; ++letter)
        letters[code(letter)] = static_cast<char>(new_first + (letter - first));
    for (std::size_t i = 0; i < from.size(); ++i)
        letters[code(on_page(from[i], page852))] = on_page(to[i], page852);
    return letters;
}
constexpr Letters to_upper = exchanged('a', 'z', small, 'A', capitals);
constexpr Letters to_lower = exchanged('A', 'Z', capitals, 'a', small);

// Gives each code its rank in sorting. A Polish letter comes directly behind its plain letter: "A"
// has 65, "Ą" 66, and "B" moves on to 67; "Ź" comes before "Ż" as in `polish`. Capitals still sort
// before small letters, and the remaining characters follow in the order of the page.
constexpr Letters alphabet = [] {
    constexpr std::u16string_view polish = u"ĄĆĘŁŃÓŚŹŻąćęłńóśźż";
    Letters places{};
    int next = 0;
    for (std::size_t i = 0; i < places.size(); ++i) {
        // These have had their rank together with their plain letter; a second one would leave a
        // gap and move them to the end.
        if (i >= 0x80 && polish.find(page852[i - 0x80]) != polish.npos)
            continue;
        places[i] = static_cast<char>(next++);
        for (const char16_t letter : polish) {
            if (i < 0x80 && plain(letter) == static_cast<char>(i))
                places[code(on_page(letter, page852))] = static_cast<char>(next++);
        }
    }
    return places;
}();

// What the console has always shown for the codes 0x10 to 0x1F: arrows of key hints, the section sign.
constexpr std::u16string_view low_signs = u"►◄↕‼¶§▬↨↑↓→←∟↔▲▼";

// Three bytes are enough for 16 bits. "ą", U+0105, takes the middle way and becomes C4 85.
void append_utf8(std::string& text, char16_t character)
{
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        text += static_cast<char>(0x80 | (character & 0x3F));
    } else {
        text += static_cast<char>(0xE0 | character >> 12);
        text += static_cast<char>(0x80 | (character >> 6 & 0x3F));
        text += static_cast<char>(0x80 | (character & 0x3F));
    }
}

std::string utf8(std::string_view text)
{
    std::string result;
    result.reserve(text.size() + text.size() / 4);
    for (const char letter : text) {
        const auto c = code(letter);
        // Codes below 0x10, line feeds and tabs among them, pass unchanged. The signs for 0x10 to
        // 0x1F do not all come back: from_utf8_text() makes "?" of "►", which is not on page852.
        append_utf8(result, c >= 0x80 ? page852[c - 0x80u] : c >= 0x10 && c < 0x20 ? low_signs[c - 0x10u] : c);
    }
    return result;
}

// Takes the next character off a UTF-8 text; U+FFFD for a sequence that is none.
char32_t next_character(std::string_view& text)
{
    constexpr char32_t none = 0xFFFD;
    // The smallest character that may use so many following bytes. A longer spelling than needed,
    // such as E0 80 80, is refused at the end.
    constexpr char32_t least[]{0, 0x80, 0x800, 0x10000};
    const auto lead = code(text.front());
    text.remove_prefix(1);
    if (lead < 0x80)
        return lead;
    // 0x80 to 0xBF can only follow a lead byte, C0 and C1 would only spell ASCII in two bytes, and
    // from F5 on the value passes U+10FFFF.
    if (lead < 0xC2 || lead > 0xF4)
        return none;
    const int more = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // Keeps the lead byte's share of the value: 5 bits with one byte to follow, 4 with two, 3 with
    // three.
    char32_t character = lead & (0x3Fu >> more);
    for (int i = 0; i < more; ++i) {
        // The byte that does not belong is left in the text and read next: C4 41 gives U+FFFD and
        // then "A".
        if (text.empty() || (code(text.front()) & 0xC0) != 0x80)
            return none;
        character = character << 6 | (code(text.front()) & 0x3Fu);
        text.remove_prefix(1);
    }
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    return character < least[more] || surrogate || character > 0x10FFFF ? none : character;
}

// Marks without a width of their own: accents behind their letter, joiners, the mark at the start of a file.
bool invisible(char32_t character)
{
    return (character >= 0x300 && character < 0x370) || (character >= 0x200B && character <= 0x200F) || character == 0xFEFF;
}

std::string from_utf8_text(std::string_view text)
{
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        const char32_t character = next_character(text);
        // A letter with its accent as a separate character loses the accent: "a" and U+0328 give
        // "a", not "ą".
        if (!invisible(character))
            result += on_page(character, page852);
    }
    return result;
}

// The characters of all 256 codes. A code that the page leaves undefined stands for itself.
std::u16string whole_page(Encoding encoding)
{
    // Two pages are known here: whatever is not latin2 is taken as 1250.
    const Page high = encoding == Encoding::latin2 ? page_latin2 : page1250;
    std::u16string all;
    for (char16_t place = 0; place < 256; ++place) {
        const std::size_t from_end = 256u - place;
        const char16_t character = from_end <= high.size() ? high[high.size() - from_end] : place;
        all += character == u'\uFFFD' ? place : character;
    }
    return all;
}

std::string_view without_end_blanks(std::string_view text)
{
    // For a text of blanks alone npos + 1 wraps to 0, which gives the empty text.
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

std::string_view without_blanks(std::string_view text)
{
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(' ')));
    return without_end_blanks(text);
}

std::string with_tabs_as_blanks(std::string_view text)
{
    std::string result;
    for (const char letter : text) {
        // A tab leads to the next multiple of 8, always by at least one blank: from column 2 to 8,
        // from column 8 to 16.
        if (letter == '\t')
            result.resize((result.size() / 8 + 1) * 8, ' ');
        else
            result += letter;
    }
    return result;
}

}

std::string display(std::string_view text)
{
    std::string result(text.size(), '\0');
    result.resize(detail::to_display(text.data(), text.size(), result.data()));
    return result;
}

std::string upper(std::string_view text)
{
    return mapped(text, to_upper);
}

std::string lower(std::string_view text)
{
    return mapped(text, to_lower);
}

char upper(char letter)
{
    return to_upper[code(letter)];
}

char lower(char letter)
{
    return to_lower[code(letter)];
}

std::string capitalised(std::string_view text)
{
    std::string result{text};
    if (const auto place = text.find_first_not_of(' '); place != text.npos)
        result[place] = upper(result[place]);
    return result;
}

std::string trim(std::string_view text)
{
    return std::string{without_blanks(text)};
}

std::string rtrim(std::string_view text)
{
    return std::string{without_end_blanks(text)};
}

bool blank(std::string_view text)
{
    return text.find_first_not_of(' ') == text.npos;
}

bool same(std::string_view a, std::string_view b)
{
    return without_end_blanks(a) == without_end_blanks(b);
}

std::string fit(std::string_view text, std::size_t width, char fill)
{
    std::string result{text.substr(0, width)};
    result.resize(width, fill);
    return result;
}

std::string fit_right(std::string_view text, std::size_t width, char fill)
{
    // A text that is too long loses its end here too, although it is set to the right: "12345" in
    // width 3 gives "123".
    text = text.substr(0, width);
    return std::string(width - text.size(), fill).append(text);
}

std::string fit_centre(std::string_view text, std::size_t width, char fill)
{
    text = text.substr(0, width);
    // An odd blank goes to the right: "ab" in width 5 has one in front and two behind.
    std::string result((width - text.size()) / 2, fill);
    result.append(text).resize(width, fill);
    return result;
}

std::string part(std::string_view text, std::size_t from, std::size_t count)
{
    // substr() throws when it starts behind the end; the limit makes that an empty part.
    return std::string{text.substr(std::min(from, text.size()), count)};
}

std::string shortened(std::string_view text, std::size_t width)
{
    // The width must be at least 3, the room of the dots, because the subtraction is unsigned.
    return text.size() <= width ? std::string{text} : first(text, width - 3) + "...";
}

std::string end_of(std::string_view text, std::size_t width)
{
    return text.size() <= width ? std::string{text} : "..." + part(text, text.size() - (width - 3));
}

std::string replaced(std::string text, std::string_view what, std::string_view by)
{
    if (what.empty())
        return text;
    // Goes on behind what was put in, so replacing "a" by "aa" ends.
    for (auto place = text.find(what); place != text.npos; place = text.find(what, place + by.size()))
        text.replace(place, what.size(), by);
    return text;
}

// A separator at the end opens no further part: "a;b;" gives two parts, ";a" an empty one and "a".
// An empty text gives none, an empty separator the whole text as one.
Lines split(std::string_view text, std::string_view separator)
{
    Lines parts;
    while (!text.empty()) {
        const auto end = separator.empty() ? text.npos : text.find(separator);
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end == text.npos ? text.size() : end + separator.size());
    }
    return parts;
}

std::string join(const Lines& parts, std::string_view separator)
{
    std::string text;
    for (const auto& part : parts) {
        // Compares addresses, since a later part may have the same text as the first.
        if (&part != &parts.front())
            text += separator;
        text += part;
    }
    return text;
}

Lines wrap(std::string_view text, std::size_t width, bool between_words)
{
    // With a width of 0 the loop below would cut off nothing and never end.
    width = std::max<std::size_t>(width, 1);
    Lines lines;
    for (std::string& paragraph : split(between_words ? without_end_blanks(text) : text, "\n")) {
        if (paragraph.ends_with('\r'))
            paragraph.pop_back();
        paragraph = with_tabs_as_blanks(paragraph);
        std::string_view rest = between_words ? without_end_blanks(paragraph) : paragraph;
        while (rest.size() > width) {
            // A blank right behind the width counts as well, so "aaa bbb" in width 3 gives "aaa"
            // and "bbb".
            auto end = between_words ? rest.rfind(' ', width) : width;
            // A word longer than the line is cut at the width. The same holds when only
            // indentation stands before the blank, which would otherwise give an empty line.
            if (end == rest.npos || blank(rest.substr(0, end)))
                end = width;
            lines.push_back(between_words ? rtrim(rest.substr(0, end)) : std::string{rest.substr(0, end)});
            // There is a letter to find: the end blanks are gone and `rest` is longer than `end`.
            rest.remove_prefix(between_words ? rest.find_first_not_of(' ', end) : end);
        }
        lines.emplace_back(rest);
    }
    return lines;
}

// "*" stands for any run of characters, "?" for one. On a mismatch only the last "*" takes one
// character more and the comparison starts again behind it; earlier ones need no second try. For
// "a*c" and "abcc" the star takes "b", then "bc".
bool like(std::string_view pattern, std::string_view text)
{
    pattern = without_end_blanks(pattern);
    text = without_end_blanks(text);
    std::size_t p = 0;
    std::size_t t = 0;
    std::size_t star = pattern.npos;
    std::size_t behind_star = 0; // where the text goes on behind what the last "*" stands for
    while (p < pattern.size() || t < text.size()) {
        if (p < pattern.size() && pattern[p] == '*') {
            star = p++;
            // The star begins with nothing and grows only when needed.
            behind_star = t;
        } else if (p < pattern.size() && (pattern[p] == '?' || pattern[p] == (t < text.size() ? text[t] : ' '))) {
            ++p;
            ++t;
        } else if (star != pattern.npos && behind_star < text.size()) {
            p = star + 1;
            t = ++behind_star;
        } else {
            return false;
        }
    }
    return true;
}

bool contains_ignoring_case(std::string_view text, std::string_view sought)
{
    // An empty `sought` is in every text, but in an empty text the search gives end(), hence the
    // second test.
    return std::search(text.begin(), text.end(), sought.begin(), sought.end(),
                       [](char a, char b) { return lower(a) == lower(b); }) != text.end() ||
           sought.empty();
}

std::string plain_nip(std::string_view text)
{
    std::string nip = upper(text);
    std::erase_if(nip, [](char letter) { return letter == ' ' || letter == '-' || letter == '/' || letter == '\\'; });
    // Filled up to the old length, so a field keeps its width: "12-34" becomes "1234 ".
    nip.resize(text.size(), ' ');
    return nip;
}

// Keys are for comparing byte by byte, not for showing; they are as long as the text.
std::string collation_key(std::string_view text)
{
    return mapped(text, alphabet);
}

std::string encode(std::string_view text, Encoding encoding)
{
    // UTF-8 is sorted out first, as `encoded` has no entry for it. It is also the one encoding
    // that can lengthen the text.
    return encoding == Encoding::utf8 ? utf8(text) : mapped(text, encoded[static_cast<std::size_t>(encoding)]);
}

std::string page_to_utf8(std::string_view text, Encoding page)
{
    const std::u16string characters = whole_page(page);
    std::string result;
    for (const char letter : text)
        append_utf8(result, characters[code(letter)]);
    return result;
}

std::string utf8_to_page(std::string_view text, Encoding page, std::string (*spell)(char32_t))
{
    const std::u16string characters = whole_page(page);
    std::string result;
    while (!text.empty()) {
        const char32_t character = next_character(text);
        // The first 128 characters of both pages equal their codes and need no search. A broken
        // sequence arrives as U+FFFD, which whole_page() never contains, so it goes to `spell`
        // like other characters that the page lacks.
        const auto found = character < 0x80 ? characters.begin() + character : std::ranges::find(characters, character);
        if (found == characters.end())
            result += spell(character);
        else
            result += static_cast<char>(found - characters.begin());
    }
    return result;
}

std::string decode(std::string_view text, Encoding encoding)
{
    switch (encoding) {
    case Encoding::utf8:
        return from_utf8_text(text);
    case Encoding::plain:
        return std::string{text};
    default:
        return mapped(text, decoded[static_cast<std::size_t>(encoding)]);
    }
}

}
