/*
 * Masks, shows, checks and counts up account numbers. Pictures and displayed numbers share
 * mask_of(), so separators stand in the same places in forms and messages. An asterisk marks a
 * synthetic number, whose part before it is the beginning shared by the accounts it covers.
 */
#include "accounting/accounts/account_number.h"

#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/settings/accounting_settings.h"

namespace dorva {

namespace {

constexpr std::string_view digits = "0123456789";
// What it exceeds `account_width` by is the room for separators.
constexpr std::size_t shown_width = 18;

// An "X" for every character of a number, with the separators between them. Whatever the setting says, every character
// has a place, and every place takes an asterisk.
std::string mask_of(std::string_view number)
{
    const Loaded settings{fk, p_przds(), p_zkld()};
    // The first digit picks the setting; an empty number or one beginning with an asterisk uses
    // entry 0.
    const std::size_t first_digit = number.empty() ? digits.npos : digits.find(number[0]);
    std::string mask;
    std::size_t places = 0;
    for (const char letter : rtrim(fk_p[first_digit == digits.npos ? 0 : first_digit]())) {
        const bool is_place = std::string_view{"9ANX!#"}.find(letter) != std::string_view::npos;
        if (places < account_width && (is_place || mask.size() - places < shown_width - account_width)) {
            mask += is_place ? 'X' : letter;
            places += is_place;
        }
    }
    // A setting with too few places is filled up: "999-99" gives XXX-XX and then an X for each
    // place left.
    return mask + std::string(account_width - places, 'X');
}

}

bool is_synthetic(std::string_view number)
{
    return number.find('*') != number.npos;
}

// "201***" gives "201".
std::string covered_by(std::string_view synthetic)
{
    return first(synthetic, synthetic.find('*'));
}

std::string synthetic_over(std::string_view beginning)
{
    return fit(beginning, account_width, '*');
}

std::string account_picture(std::string_view number)
{
    return "@R " + mask_of(number);
}

// With the mask XXX-XX-XXX, "20110" is shown as "201-10", padded to the fixed width.
std::string Zwroc_konto(std::string_view number)
{
    const std::string letters = rtrim(number);
    std::string shown;
    std::size_t used = 0;
    for (const char place : mask_of(number))
        if (used < letters.size()) // no separators behind the end of a short number
            shown += place == 'X' ? letters[used++] : place;
    return fit(shown, shown_width);
}

bool Nr_ko_pic(std::string_view typed)
{
    if (typed.empty() || (typed[0] != '*' && digits.find(typed[0]) == digits.npos))
        return refuse({"Pierwszy znak nr konta musi byc` cyfra` lub gwiazdka` <0123456789*> !"_t});
    // Blanks at the end only mean a short number; one inside is refused.
    if (rtrim(typed).find(' ') != std::string::npos)
        return refuse({"W nr konta nie mox`e wyste`powac` znak pusty <spacja> !"_t});
    // Behind the first asterisk only asterisks may follow: "201***" passes, "20*1" does not.
    return typed.find_first_not_of('*', typed.find('*')) == typed.npos;
}

// Raises the digits behind the first `kept` characters and keeps their count: "2010099" with 3
// kept has the tail "0099" and becomes "2010100".
bool NastKonto(std::string& number, std::size_t kept)
{
    const std::string tail = trim(part(number, kept));
    if (tail.empty())
        return refuse({"Nie mox`na nadac` naste`pnego numeru konta, dla tej pozycji kursora!"_t});
    constexpr Text cannot = "Nie mox`na nadac` naste`pnego numeru konta."_t;
    if (tail.find_first_not_of(digits) != tail.npos)
        return refuse({cannot, "Nie wszystkie znaki od kursora w prawo sa` numerykami!"_t});
    // A tail of nines, such as "99", would need one more digit.
    if (tail.find_first_not_of('9') == tail.npos)
        return refuse({cannot, "Spowodowal`oby to wydl`ux`enia cia`gu znakowego"_t, "powyx`ej obecnej dl`ugos`ci!"_t});
    number = fit(first(number, kept) + str_zero(number_from(tail) + 1, static_cast<int>(tail.size())), number.size());
    return true;
}

}
