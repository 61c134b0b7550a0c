/*
 * Rounds numbers as decimals and turns them into text and back. Rounding and output rest on
 * units(), which gives a number's size as a whole count of its last decimal; the sign is handled
 * apart, so halves go away from zero on both sides. filled() writes that count from the right into
 * a row of places, which str() builds from a width and transform() takes from a picture. Amounts
 * in words start from whole hundredths instead and are taken apart by groups of thousands.
 */
#include "platform/text/number.h"

#include "platform/text/text.h"

#include <array>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace dorva {

namespace {

// Indexed by the number of decimals. at() throws std::out_of_range for more than 15 and for a
// negative number, which becomes huge as size_t.
constexpr std::array<double, 16> powers{1e0, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15};

// The whole part of `value`, which is not negative, or the next whole number when at least `step` of the way to it is
// done. Decimals have no exact double: what falls short by no more than a few operations lose has arrived.
double whole_from(double value, double step)
{
    constexpr double lost = 0x1p-50;
    const double below = std::floor(value);
    // 1.005 * 100 is 100.49999999999999 as a double; the allowance of about 9e-14 lets it count as
    // half way, so it gives 101. The cap of 0.1 matters for large values: from 2^49 on the
    // allowance would reach 0.5 and even whole numbers would gain one.
    return value - below >= step - std::min(value * lost, 0.1) ? below + 1 : below;
}

// The size of a number in units of its last decimal, rounded.
double units(double value, int decimals)
{
    return whole_from(std::abs(value) * powers.at(static_cast<std::size_t>(decimals)), 0.5);
}

// A size of 0 stays without a sign, so -0.001 rounded to two decimals is 0 and not -0.
double with_sign_of(double value, double size)
{
    return value < 0 && size != 0 ? -size : size;
}

// The digits of a number in the 9s of `places`, the last decimal in the last 9; asterisks when it does not fit.
std::string filled(std::string places, double value, int decimals)
{
    const double size = units(value, decimals);
    const bool showable = size < 1e19; // neither too large for the digits below nor a division by zero
    auto rest = showable ? static_cast<std::uint64_t>(size) : 0;
    bool minus = value < 0 && rest != 0;
    int written = 0;
    // From the right, digits are written until none are left and at least one stands before the
    // point, so 0.05 keeps its zero. Other characters stay as they are among the digits. In front
    // of them the nearest 9 or blank takes the minus and the rest turn blank: -1234.5 in "999
    // 999.99" gives " -1 234.50".
    for (auto place = places.rbegin(); place != places.rend(); ++place) {
        if (rest != 0 || written <= decimals) {
            if (*place != '9')
                continue;
            *place = static_cast<char>('0' + rest % 10);
            rest /= 10;
            ++written;
        } else if (*place == '9' || *place == ' ') {
            *place = minus ? '-' : ' ';
            minus = false;
        }
    }
    // Digits left over or a minus that found no place mean that the number does not fit.
    return showable && rest == 0 && !minus ? places : std::string(places.size(), '*');
}

// A sum that outgrows its picture takes the places of the blanks between the groups of digits.
std::string without_groups(std::string_view picture)
{
    std::string places{picture};
    // The length stays the same: "999 999.99" becomes "9999999.99", which has room for 1234567.89.
    // The search goes on from the same place because the last 9 of one match may begin the next.
    for (std::size_t gap = places.find("9 9"); gap != places.npos; gap = places.find("9 9", gap))
        places[gap + 1] = '9';
    return places;
}

struct Picture {
    bool inserts = false; // the template's other characters are shown between those of the text
    bool upper = false;
    // A view into the caller's picture, so a Picture must not outlive that text.
    std::string_view places;

    explicit Picture(std::string_view picture) : places{picture}
    {
        if (!places.starts_with('@'))
            return;
        inserts = places.starts_with("@R");
        upper = places.starts_with("@!");
        places.remove_prefix(std::min<std::size_t>(places.size(), 2));
        // The digits behind "@S" belong to the function part and are dropped with it. The test
        // reads `picture`, as `places` has already lost its first two characters.
        if (picture.starts_with("@S"))
            places.remove_prefix(std::min(places.size(), places.find_first_not_of("0123456789")));
        if (places.starts_with(' '))
            places.remove_prefix(1);
    }
};

}

double round_to(double value, int decimals)
{
    return with_sign_of(value, units(value, decimals) / powers.at(static_cast<std::size_t>(decimals)));
}

Money round2(double value)
{
    const double grosze = units(value, 2);
    // Written as a negation so that NaN is refused too. The limit lies a little below the largest
    // 64-bit integer, about 9.22e18, which keeps the cast below defined.
    if (!(grosze < 9e18))
        throw std::range_error{std::string{"Wynik obliczen` przekracza zakres kwot !"_t}};
    return Money::from_grosze(static_cast<std::int64_t>(with_sign_of(value, grosze)));
}

std::string str(double value)
{
    // Room for the longest fixed notation: the largest doubles have 309 digits, the smallest need
    // over 320 decimals.
    std::array<char, 400> text;
    const auto written = [&](std::to_chars_result result) { return std::string{text.data(), result.ptr}; };
    if (value == std::floor(value) && std::abs(value) < 1e15)
        return written(std::to_chars(text.begin(), text.end(), static_cast<std::int64_t>(value)));

    // 15 digits are what a double surely holds; behind them stands what earlier operations have lost.
    const auto end = std::to_chars(text.begin(), text.end(), value, std::chars_format::scientific, 14).ptr;
    // 0.1 + 0.2 is 0.30000000000000004; read back from 15 digits it is 0.3, and the shortest form
    // is then "0.3".
    std::from_chars(text.begin(), end, value);
    return written(std::to_chars(text.begin(), text.end(), value, std::chars_format::fixed));
}

std::string str(double value, int width, int decimals)
{
    std::string places(static_cast<std::size_t>(std::max(width, 0)), '9');
    // The point takes one place of the width. Width 3 with 2 decimals leaves ".99": 0.05 gives
    // ".05", and 1.05 gives asterisks.
    if (decimals > 0 && width > decimals)
        places[static_cast<std::size_t>(width - decimals - 1)] = '.';
    else if (decimals > 0)
        return std::string(places.size(), '*');
    return filled(std::move(places), value, decimals);
}

std::string str_zero(double value, int width, int decimals)
{
    std::string text = str(value, width, decimals);
    const auto blanks = std::min(text.find_first_not_of(' '), text.size());
    text.replace(0, blanks, blanks, '0');
    // The zeros went in front of the minus: "  -5" is "00-5" by now, and the exchange makes it
    // "-005". Without blanks the minus changes places with itself.
    if (text[blanks] == '-')
        std::swap(text[0], text[blanks]);
    return text;
}

double number_from(std::string_view text)
{
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(' ')));
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+'))
        text.remove_prefix(1);

    const auto belongs = [](char sign) { return is_digit(sign) || sign == '.' || sign == ','; };
    // The sign is off by now, and std::from_chars would not take a plus anyway. Commas turn into
    // points, and a second point ends the number. Without a leading number the value stays 0.
    std::string number{text.begin(), std::ranges::find_if_not(text, belongs)};
    std::replace(number.begin(), number.end(), ',', '.');
    double value = 0;
    std::from_chars(number.data(), number.data() + number.size(), value, std::chars_format::fixed);
    return with_sign_of(negative ? -1 : 1, value);
}

double whole(double value)
{
    // A step of 1 cuts the decimals off, except where only the loss of earlier operations is
    // missing: 0.29 * 100 is 28.999999999999996 and gives 29.
    return with_sign_of(value, whole_from(std::abs(value), 1));
}

int hundredths(Money amount)
{
    // The remainder has the sign of the amount: -12.34 leaves -34, hence the std::abs.
    return static_cast<int>(std::abs(amount.grosze() % 100));
}

double round_to_unit(double amount, double unit)
{
    // The inner rounding finds the number of units, the outer one clears what the multiplication
    // adds: 1.23 by 0.05 is 24.6 units, so 25, so 1.25.
    return round_to(round_to(amount / unit, 0) * unit, 2);
}

std::string transform(double value, std::string_view picture)
{
    const auto places = Picture{picture}.places;
    if (places.empty())
        return str(value);
    if (places.find('9') == places.npos)
        return std::string{places};
    // The 9s behind the first point are the decimals to round to; a picture without a point has
    // none.
    const auto decimals = places.substr(std::min(places.find('.'), places.size()));
    const int count = static_cast<int>(std::count(decimals.begin(), decimals.end(), '9'));
    const std::string text = filled(std::string{places}, value, count);
    return text.starts_with('*') ? filled(without_groups(places), value, count) : text;
}

std::string transform(std::string_view text, std::string_view picture)
{
    const Picture form{picture};
    if (form.places.empty())
        return form.upper ? upper(text) : std::string{text};

    std::string result{form.places};
    std::size_t used = 0;
    for (char& place : result) {
        const bool taken = std::string_view{"9ANX!"}.find(place) != std::string_view::npos;
        if (taken) {
            const char letter = used < text.size() ? text[used] : ' ';
            place = place == '!' ? upper(letter) : letter;
        }
        // With "@R" a character of the picture uses up no letter: "00950" in "99-999" gives
        // "00-950". Without it the letter at that place is skipped: "00x950" gives "00-950" as
        // well. A text that is too short is filled with blanks, and what is too long is cut off.
        used += taken || !form.inserts ? 1 : 0;
    }
    return form.upper ? upper(result) : result;
}

namespace {

struct Noun {
    Text one, few, many;

    Text after(std::uint64_t count) const
    {
        // Polish counting: 2 to 4 at the end take `few`, except 12 to 14. So 22 takes `few`, while
        // 12, 21 and 0 take `many`.
        const auto last = count % 10;
        const bool teen = count / 10 % 10 == 1;
        return count == 1 ? one : last >= 2 && last <= 4 && !teen ? few : many;
    }
};

constexpr Text below_twenty[]{"zero"_t,         "jeden"_t,       "dwa"_t,           "trzy"_t,         "cztery"_t,
                              "pie`c`"_t,       "szes`c`"_t,     "siedem"_t,        "osiem"_t,        "dziewie`c`"_t,
                              "dziesie`c`"_t,   "jedenas`cie"_t, "dwanas`cie"_t,    "trzynas`cie"_t,  "czternas`cie"_t,
                              "pie`tnas`cie"_t, "szesnas`cie"_t, "siedemnas`cie"_t, "osiemnas`cie"_t, "dziewie`tnas`cie"_t};
constexpr Text tens[]{""_t,
                      ""_t,
                      "dwadzies`cia"_t,
                      "trzydzies`ci"_t,
                      "czterdzies`ci"_t,
                      "pie`c`dziesia`t"_t,
                      "szes`c`dziesia`t"_t,
                      "siedemdziesia`t"_t,
                      "osiemdziesia`t"_t,
                      "dziewie`c`dziesia`t"_t};
constexpr Text hundreds[]{""_t,          "sto"_t,        "dwies`cie"_t, "trzysta"_t,  "czterysta"_t,
                          "pie`c`set"_t, "szes`c`set"_t, "siedemset"_t, "osiemset"_t, "dziewie`c`set"_t};

struct Group {
    std::uint64_t size;
    Noun name;
};
// Largest first, because add_number() hands the remainder on to the next group. The largest amount
// has 92 of the first group, within what add_below_thousand() can name.
constexpr Group groups[]{
    {1'000'000'000'000'000, {"biliard"_t, "biliardy"_t, "biliardo`w"_t}},
    {1'000'000'000'000, {"bilion"_t, "biliony"_t, "biliono`w"_t}},
    {1'000'000'000, {"miliard"_t, "miliardy"_t, "miliardo`w"_t}},
    {1'000'000, {"milion"_t, "miliony"_t, "miliono`w"_t}},
    {1'000, {"tysia`c"_t, "tysia`ce"_t, "tysie`cy"_t}},
};
constexpr Noun zloty{"zl`oty"_t, "zl`ote"_t, "zl`otych"_t};
constexpr Noun grosz{"grosz"_t, "grosze"_t, "groszy"_t};

void add(std::string& words, std::string_view word)
{
    if (!words.empty())
        words += ' ';
    words += word;
}

// Numbers from 0 to 999; for 0 it adds nothing, so a round million gets no words behind its group.
// The tables are entered at 100 and 20 or above, so their first entries only keep the index equal
// to the digit.
void add_below_thousand(std::string& words, std::uint64_t number)
{
    if (number >= 100)
        add(words, hundreds[number / 100]);
    number %= 100;
    if (number >= 20) {
        add(words, tens[number / 10]);
        number %= 10;
    }
    if (number > 0)
        add(words, below_twenty[number]);
}

// A thousand is "jeden tysiąc": in front of a bare "tysiąc" a cash receipt would have room for another number.
void add_number(std::string& words, std::uint64_t number)
{
    if (number == 0)
        add(words, below_twenty[0]);
    for (const auto& [size, name] : groups) {
        if (number >= size) {
            add_below_thousand(words, number / size);
            add(words, name.after(number / size));
            number %= size;
        }
    }
    add_below_thousand(words, number);
}

}

std::string amount_text(double amount)
{
    // Trimming takes away the blanks that fill the picture on the left. From 1e17 on, filled()
    // gives asterisks.
    return trim(transform(amount, "999 999 999 999 999 999.99"));
}

std::string in_words(Money amount, InWords form)
{
    // Negated as an unsigned number, which is defined for the smallest 64-bit value as well, where
    // a signed negation would overflow.
    const auto size =
        amount < zero_zl ? -static_cast<std::uint64_t>(amount.grosze()) : static_cast<std::uint64_t>(amount.grosze());
    std::string words{amount < zero_zl ? "minus" : ""};
    add_number(words, size / 100);
    if (form == InWords::currency_free)
        return words + ' ' + str_zero(static_cast<double>(size % 100), 2) + "/100";
    add(words, zloty.after(size / 100));
    add_number(words, size % 100);
    add(words, grosz.after(size % 100));
    return words;
}

}
