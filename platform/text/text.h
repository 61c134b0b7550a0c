// Polish text. At run time every text is in code page 852, one byte a column; the program's own texts
// are written in the source with a backtick behind the base letter and converted by the compiler.
#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

namespace detail {

// The letter that `letter` followed by a backtick stands for, 0 for none. "x`" is z with a dot, "z`" z with an acute.
constexpr char polish_letter(char letter)
{
    constexpr std::string_view base = "ACELNOSZXacelnoszx";
    constexpr std::string_view polish = "\xA4\x8F\xA8\x9D\xE3\xE0\x97\x8D\xBD\xA5\x86\xA9\x88\xE4\xA2\x98\xAB\xBE";
    const auto place = base.find(letter);
    return place == base.npos ? '\0' : polish[place];
}

constexpr std::size_t to_display(const char* source, std::size_t length, char* target)
{
    std::size_t used = 0;
    for (std::size_t i = 0; i < length; ++i) {
        const char letter = i + 1 < length && source[i + 1] == '`' ? polish_letter(source[i]) : '\0';
        target[used++] = letter ? letter : source[i];
        i += letter ? 1 : 0;
    }
    return used;
}

template <std::size_t N> struct SourceText {
    char data[N]{};
    std::size_t size = 0;
    consteval SourceText(const char (&source)[N]) : size{to_display(source, N - 1, data)} {}
};

template <SourceText text> inline constexpr SourceText kept = text;

}

// A text of the program: a view of its characters that becomes a std::string wherever one is wanted.
class Text : public std::string_view {
public:
    constexpr Text() = default;
    constexpr Text(const char* data, std::size_t size) : std::string_view{data, size} {}
    operator std::string() const { return std::string{data(), size()}; }

    friend std::string operator+(Text a, Text b) { return std::string{a} += b; }
    friend std::string operator+(Text a, const std::string& b) { return std::string{a} += b; }
    friend std::string operator+(const std::string& a, Text b) { return std::string{a} += b; }
    friend std::string operator+(std::string&& a, Text b) { return std::move(a += b); }
    friend std::string operator+(Text a, const char* b) { return std::string{a} += b; }
    friend std::string operator+(const char* a, Text b) { return std::string{a} += b; }
    friend std::string operator+(Text a, char b) { return std::string{a} += b; }
};

template <detail::SourceText text> consteval Text operator""_t()
{
    return {detail::kept<text>.data, detail::kept<text>.size};
}

using Lines = std::vector<std::string>;

// The display form of a text that may hold backticks (templates, dictionaries, old tables). Applying it twice does no harm.
std::string display(std::string_view text);

std::string upper(std::string_view text);
std::string lower(std::string_view text);
std::string capitalised(std::string_view text); // with a capital first letter
char upper(char letter);
char lower(char letter);
constexpr bool is_digit(char character)
{
    return character >= '0' && character <= '9';
}

std::string trim(std::string_view text);           // without blanks on either side
std::string rtrim(std::string_view text);          // without blanks at the end
bool blank(std::string_view text);                 // nothing but blanks
bool same(std::string_view a, std::string_view b); // equal but for blanks at the end

// Exactly `width` characters, text left, right or centred; a longer text keeps its first ones.
std::string fit(std::string_view text, std::size_t width, char fill = ' ');
std::string fit_right(std::string_view text, std::size_t width, char fill = ' ');
std::string fit_centre(std::string_view text, std::size_t width, char fill = ' ');

// Part of a text, never beyond its end; `from` counts from 0.
std::string part(std::string_view text, std::size_t from, std::size_t count = std::string::npos);
inline std::string first(std::string_view text, std::size_t count)
{
    return part(text, 0, count);
}
// At most `width` characters: of a longer text its beginning and "...", or "..." and its end, as for a path.
std::string shortened(std::string_view text, std::size_t width);
std::string end_of(std::string_view text, std::size_t width);
std::string replaced(std::string text, std::string_view what, std::string_view by);

// Neighbouring separators enclose an empty part, one at the very end opens none.
Lines split(std::string_view text, std::string_view separator);
std::string join(const Lines& parts, std::string_view separator);
// Lines of at most `width` characters, broken between words where possible.
Lines wrap(std::string_view text, std::size_t width, bool between_words = true);

bool like(std::string_view pattern, std::string_view text); // "?" one character, "*" any rest
bool contains_ignoring_case(std::string_view text, std::string_view sought);

// A tax number with blanks, "-", "/" and "\" removed, upper case, filled with blanks to the length of the input.
std::string plain_nip(std::string_view text);

// Place of a character in the Polish alphabet: codes as they are, each Polish letter behind its base letter.
// Sorts keys of collated orders byte by byte; digits, blanks and plain letters keep their mutual order.
std::string collation_key(std::string_view text);

// Between encodings a character that the other one lacks becomes its plain letter or sign, else "?". In UTF-8 the codes
// 0x10 to 0x1F are the signs that the console shows for them: arrows, the section sign.
enum class Encoding { latin2, windows1250, mazovia, plain, utf8 };
std::string encode(std::string_view text, Encoding encoding);
std::string decode(std::string_view text, Encoding encoding); // typographic quotes and dashes become plain
inline std::string to_utf8(std::string_view text)
{
    return encode(text, Encoding::utf8);
}
inline std::string from_utf8(std::string_view text)
{
    return decode(text, Encoding::utf8);
}

}
