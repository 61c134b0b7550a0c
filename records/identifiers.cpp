/*
 * Checks, strips and formats tax, statistical and personal numbers and bank accounts. The
 * functions that end in is_right judge a number without a word to the user; vNip, vRegon and
 * vPesel hand that verdict to may_stay, which accepts, asks or refuses as the caller and the
 * settings want. Check digits rest on one weighted sum, with weights and a last step for each kind
 * of number, and whole accounts on a remainder modulo 97. The first two characters tell a Polish
 * number from one of another country, so the prefix is looked at before the digits.
 */
#include "records/identifiers.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/table/table.h"
#include "suite/parameters.h"
#include "suite/settings/program_options.h"

#include <algorithm>
#include <iterator>

namespace dorva {
namespace {

// Countries whose numbers are EU VAT numbers

struct Country {
    std::string_view code;
    Text name;
};
// These are VAT prefixes, not ISO codes throughout: Greece is EL, and XI stands for Northern
// Ireland. The codes are in capitals and compared as they are, so a number in small letters must
// be raised first.
constexpr Country countries[]{
    {"AT", "Austria"_t},   {"BE", "Belgia"_t},     {"DK", "Dania"_t},     {"FI", "Finlandia"_t},       {"FR", "Francja"_t},
    {"EL", "Grecja"_t},    {"ES", "Hiszpania"_t},  {"NL", "Holandia"_t},  {"IE", "Irlandia"_t},        {"LU", "Luksemburg"_t},
    {"DE", "Niemcy"_t},    {"PT", "Portugalia"_t}, {"SE", "Szwecja"_t},   {"GB", "Wielka Brytania"_t}, {"IT", "Wl`ochy"_t},
    {"CY", "Cypr"_t},      {"CZ", "Czechy"_t},     {"EE", "Estonia"_t},   {"LT", "Litwa"_t},           {"LV", "L`otwa"_t},
    {"MT", "Malta"_t},     {"PL", "Polska"_t},     {"SK", "Sl`owacja"_t}, {"SI", "Sl`owenia"_t},       {"HU", "We`gry"_t},
    {"BG", "Bul`garia"_t}, {"RO", "Rumunia"_t},    {"HR", "Chorwacja"_t}, {"XI", "Wielka Brytania"_t},
};

// The country that a number begins with, none for a number without one.
const Country* country_of(std::string_view number)
{
    const auto* found = std::ranges::find(countries, number.substr(0, 2), &Country::code);
    return found == std::end(countries) ? nullptr : found;
}

// Digits

bool is_letter(char character)
{
    return upper(character) >= 'A' && upper(character) <= 'Z';
}

constexpr std::string_view separators = " -/_\\";

// Does the last digit follow from the others, each taken times its weight?
bool check_digit_fits(std::string_view number, std::string_view weights, int (*digit_of)(int sum))
{
    // The exact length is part of the check, and the digits must be proved before the sum
    // subtracts '0' from them.
    if (number.size() != weights.size() + 1 || !std::ranges::all_of(number, is_digit))
        return false;
    int sum = 0;
    for (std::size_t i = 0; i < weights.size(); ++i)
        sum += (number[i] - '0') * (weights[i] - '0');
    return number.back() - '0' == digit_of(sum);
}

// The check of a field: what the user is told about a wrong number, and whether it may stay.
bool may_stay(bool right, WrongNumber wrong, const Setting<bool>& strict, const std::string& refusal, const std::string& finding)
{
    // With as_set, a wrong number stays without a word when the setting is not strict, and brings
    // the question when it is. Only refused gives a message and no choice.
    if (right || (wrong == WrongNumber::as_set && !strict()))
        return true;
    if (wrong != WrongNumber::refused)
        return confirm(false, "Czy chcesz go zaakceptowac` ?"_t, {finding});
    message(refusal);
    return false;
}

// The remainder modulo 97 of a text in which letters stand for the numbers 10 to 35.
int remainder_97(std::string_view text)
{
    // Reducing at each step keeps the value below 10000 however long the text is. A letter takes
    // two decimal places: P is 25 and L is 21, so PL counts as 2521.
    int remainder = 0;
    for (const char character : text)
        remainder = (is_digit(character) ? remainder * 10 + character - '0' : remainder * 100 + character - 'A' + 10) % 97;
    return remainder;
}

// What is wrong with an account number; no lines when it is right.
Lines fault_of_account(std::string_view account)
{
    // For a blank account this is its size, so it goes on as a Polish one without digits and fails
    // at the length.
    const std::size_t start = std::min(account.find_first_not_of(' '), account.size());
    const bool has_country = start + 1 < account.size() && is_letter(account[start]) && is_letter(account[start + 1]);
    if (start < account.size() && !is_digit(account[start]) && !has_country)
        return {"Numer konta powinien zaczynac` sie` od cyfry lub"_t, "dwo`ch liter!"_t};
    const std::string country = has_country ? upper(account.substr(start, 2)) : "PL";
    const bool polish = country == "PL";

    // Two check digits come first, then in a Polish account the eight of the branch. Branch
    // 12345676 fits: its first seven digits give 116, whose last digit is 6.
    std::string number;
    for (std::size_t i = has_country ? start + 2 : start; i < account.size(); ++i) {
        if (account[i] == ' ')
            continue;
        // Blanks are skipped but dashes are a fault here, so other callers strip them first. The
        // place told to the user counts from 1 and includes the blanks.
        if (!is_digit(account[i]) && (polish || !is_letter(account[i])))
            return {"Znak nr " + std::to_string(i + 1) + " powinien byc` cyfra`!"_t};
        number += upper(account[i]);
    }
    // The branch of a Polish bank has a check digit of its own.
    if (polish && !number.empty() && !check_digit_fits(part(number, 2, 8), "7139713", [](int sum) { return sum % 10; }))
        return {"Niepoprawny numer oddzial`u banku!"_t};
    // The check digits and the country move to the end for the sum, as the IBAN standard has it,
    // and the remainder must be 1.
    if ((polish && number.size() != 26) || remainder_97(part(number, 2) + country + first(number, 2)) != 1)
        return {"Numer konta jest niepoprawny."_t, "Bl`e`dna suma kontrolna!"_t};
    return {};
}

}

bool nip_is_right(std::string_view nip)
{
    std::string number = without(separators, nip);
    // PL must be tested first, as it is in the list of countries too. Numbers of the other
    // countries pass by their prefix alone, without a look at their digits.
    if (number.starts_with("PL"))
        number.erase(0, 2);
    else if (country_of(number))
        return true;
    // For 1234563218 the sum is 118, which leaves 8, the last digit. A remainder of 10 matches no
    // digit, so such a number is wrong.
    return check_digit_fits(number, "657234567", [](int sum) { return sum % 11; });
}

bool regon_is_right(std::string_view regon)
{
    // A remainder of 10 becomes the digit 0. For 123456785 the sum is 192, which leaves 5.
    const auto check_digit = [](int sum) { return sum % 11 % 10; };
    const std::string number = without(separators, regon);
    if (number.size() == 14) // a unit of a firm: the firm's own number comes first
        return regon_is_right(first(number, 9)) && check_digit_fits(number, "2485097361248", check_digit);
    // Lengths other than 7 and 9 end here as well and fail on the number of weights.
    return check_digit_fits(number, number.size() == 7 ? "234567" : "89234567", check_digit);
}

bool pesel_is_right(std::string_view pesel)
{
    const std::string number = trim(pesel);
    // Also proves that there are eleven digits, which the reading by position below relies on. The
    // outer remainder turns a 10 into 0.
    if (!check_digit_fits(number, "1379137913", [](int sum) { return (10 - sum % 10) % 10; }))
        return false;
    // Begins with the date of birth; the month tells the century.
    const auto two_digits = [&](int from) { return (number[from] - '0') * 10 + number[from + 1] - '0'; };
    // Months 21 to 32 belong to the years from 2000: 05 and 24 give 1900 + 5 + 100, so April 2005.
    const int year = 1900 + two_digits(0) + two_digits(2) / 20 * 100;
    return year <= Date::today().year() + 5 && !Date{year, two_digits(2) % 20, two_digits(4)}.empty();
}

std::string plain_account(std::string_view account)
{
    // Capitals come first, so that a prefix in small letters is dropped as well. A foreign prefix
    // stays.
    const std::string plain = without(".,\xFF", without(separators, upper(account))); // the last is a no-break space
    return plain.size() == 28 && plain.starts_with("PL") ? plain.substr(2) : plain;
}

bool czy_iban(std::string_view account)
{
    // Goes by the length alone; digits and check sum are left to account_is_right.
    return plain_account(account).size() == 26;
}

bool is_older_account(std::string_view account)
{
    // The added dash closes the last group. The sort code of eight digits is the first group, or
    // the second when two digits stand before it, and at least one more group must follow.
    const Lines groups = split(without(" ", account) + "-", "-");
    const std::size_t sort_code = groups.front().size() == 2 ? 1 : 0;
    const auto is_number = [](const std::string& group) { return !group.empty() && std::ranges::all_of(group, is_digit); };
    if (groups.size() < sort_code + 2 || groups[sort_code].size() != 8 || !std::ranges::all_of(groups, is_number))
        return false;
    // An account of 26 characters may be a new one written with dashes. It counts as older only
    // without the two leading digits and when the new check fails.
    return !czy_iban(account) || (sort_code == 0 && !account_is_right(plain_account(account)));
}

bool is_polish_account(std::string_view account)
{
    const std::string plain = plain_account(account);
    // The length is tested before the first character is read, and that character must be a digit,
    // which keeps out accounts with a foreign prefix.
    return (czy_iban(plain) && is_digit(plain.front()) && account_is_right(plain)) || is_older_account(account);
}

bool account_is_right(std::string_view account)
{
    return fault_of_account(account).empty();
}

bool vNip(std::string_view nip, WrongNumber wrong)
{
    // A field with nothing but separators counts as empty. This exception is made for the NIP
    // alone; an empty Regon or Pesel is treated as a wrong one.
    const bool right = nip_is_right(nip) || (wrong == WrongNumber::empty_or_asked && without(separators, nip).empty());
    return may_stay(right, wrong, p_kontrnip, "Wprowadzono bl`e`dny NIP"_t, "Wprowadzony NIP jest nieprawidl`owy."_t);
}

bool vRegon(std::string_view regon, WrongNumber wrong)
{
    return may_stay(regon_is_right(regon), wrong, p_kontrreg, "Wprowadzono bl`e`dny Regon"_t,
                    "Wprowadzony Regon jest nieprawidl`owy."_t);
}

bool vPesel(std::string_view pesel, WrongNumber wrong)
{
    return may_stay(pesel_is_right(pesel), wrong, p_kontrpes, "Wprowadzono bl`e`dny Pesel"_t,
                    "Wprowadzony PESEL jest nieprawidl`owy."_t);
}

bool sprkonto(std::string_view account)
{
    // Setting 2 checks every account, 1 leaves out blank ones, and other values switch the check
    // off.
    if (p_kontospr() != 2 && (p_kontospr() != 1 || blank(account)))
        return true;
    const Lines fault = fault_of_account(account);
    if (!fault.empty())
        message(fault);
    return fault.empty();
}

std::string daj_nip(std::string_view nip, NipForm form)
{
    if (form.eu)
        return form.picture ? std::string(15, 'X') : daj_nip_ue(nip);
    std::string number = trim(nip);
    // A number of another EU country gives blanks in the Polish form, which _daj_NIP_ relies on; a
    // PL prefix is dropped.
    if (const Country* country = country_of(upper(number)))
        number = country->code == "PL" ? trim(part(number, 2)) : "";
    if (!form.picture)
        return fit(nip_is_digits_only() ? without(separators, number) : number, 13);
    const auto has_dash_at = [&](std::size_t place) { return part(number, place, 1) == "-"; };
    // The dashed picture is for numbers grouped as 999-999-99-99. One grouped as 999-99-99-999 has
    // its dashes elsewhere and gets the picture without fixed places.
    if (!has_dash_at(3) || !has_dash_at(7) || !has_dash_at(10))
        return std::string(13, '9');
    return nip_is_digits_only() ? "9999999999   " : "999-999-99-99";
}

std::string daj_nip_ue(std::string_view nip)
{
    const std::string number = trim(nip);
    // DE123-456-789 becomes DE 123456789; a number without a known prefix gives 15 blanks.
    return fit(country_of(upper(number)) ? first(number, 2) + " " + without(" -", part(number, 2)) : "", 15);
}

std::string _daj_NIP_(std::string_view nip)
{
    const std::string polish = daj_nip(nip);
    return blank(polish) ? daj_nip_ue(nip) : polish;
}

std::string without(std::string_view unwanted, std::string_view text)
{
    std::string rest{text};
    std::erase_if(rest, [&](char character) { return unwanted.find(character) != unwanted.npos; });
    return rest;
}

std::string WyczyscNIP(std::string_view nip)
{
    // Dots go too, which are not among the separators used by the checks.
    return without(".", without(separators, nip));
}

bool czyNipUE(std::string_view nip)
{
    // The length is tested before the places are read. The third character is not looked at, so DE
    // 123 and ATU123 both pass.
    return nip.size() > 4 && country_of(nip) && is_digit(nip[3]) && is_digit(nip[4]);
}

std::string NIP_kod_kraju(std::string_view nip)
{
    const Country* country = country_of(trim(nip));
    return std::string{country ? country->code : "PL"};
}

std::string NIP_kraj(std::string_view nip)
{
    // Needs no test for null: the code comes from the list of countries or is PL, which must
    // therefore stay in that list.
    return country_of(NIP_kod_kraju(nip))->name;
}

// Three outcomes: an account, an empty one when the record has none, and nothing when the user
// leaves the menu.
std::optional<BankAccount> Wyb_bank(const Table& record, std::string_view title)
{
    constexpr std::size_t width = 36;
    const auto shown = [](const std::string& text) { return fit(shortened(text, width), width); };

    std::vector<BankAccount> accounts;
    Lines lines;
    // The fields are bank and konto without a number, then with 1 to 9. Pairs that the table lacks
    // are skipped, and one filled half is enough to list a pair.
    for (int number = 0; number <= 9; ++number) {
        const std::string suffix = number == 0 ? "" : std::to_string(number);
        const Field* bank = record.field("bank" + suffix);
        const Field* konto = record.field("konto" + suffix);
        if (!bank || !konto || (bank->empty() && konto->empty()))
            continue;
        const BankAccount& account = accounts.emplace_back(trim(bank->as_text()), trim(konto->as_text()), number);
        lines.push_back(shown(account.bank) + " \xB3 " + shown(account.konto));
    }
    if (accounts.empty())
        return BankAccount{};
    // A single account is taken without a menu. Menu lines count from 1, and 0 means that the user
    // gave up.
    const int chosen = accounts.size() == 1 ? 1 : menu(lines, std::string{title});
    return chosen ? std::optional{accounts[chosen - 1]} : std::nullopt;
}

}
