/*
 * Finds the exchange rate that applies on a day and converts amounts with it. At the centre is
 * find(), which puts the cursor on the last rate up to the wanted day and asks the user where the
 * choice is open; dobra_wal() repeats it and offers the entry of a new rate when it fails. The two
 * conversions get their rate through rate_for(), which also deals with PLN, a given rate and a
 * rate of zero, and then round through converted_amount(). An empty result means that there is no
 * usable amount, while expected_zloty() works without questions.
 */
#include "currency/conversion.h"

#include "currency/rate_entry.h"
#include "currency/rate_form.h"
#include "currency/rate_register.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "tables/stan_mag.h"
#include "tables/waluty.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace dorva {

namespace {

// The position is the numeric value of RateFor, so a change in the order of that enumeration must
// be made here too.
constexpr std::string_view taxes[]{"", "dochodowego", "VAT", "VAT|dochodowego"}; // by RateFor

bool for_tax(const RateOfDay& wanted)
{
    return wanted.purpose != RateFor::register_;
}

// The rates of the currency between two days. For taxes only those of the national bank count.
Range rates(table::Waluty& base, const RateOfDay& wanted, Date from, Date to)
{
    // The two indexes have different keys: the one for taxes starts with "T", the mark of a
    // national bank rate. In both the date comes last, so a range over days is ordered by day and
    // its last record is the most recent.
    const std::string& currency = wanted.currency;
    return for_tax(wanted) ? base.by_nbp_and_currency.range_between({"T", currency, from}, {"T", currency, to})
                           : base.by_currency_and_date.range_between({currency, from}, {currency, to});
}

Range rates_of_day(table::Waluty& base, const RateOfDay& wanted)
{
    // The day is that of the record under the cursor, not wanted.day, so the cursor must already
    // stand on a rate.
    return rates(base, wanted, base.data_wal(), base.data_wal());
}

void tell_missing(table::Waluty& base, const RateOfDay& wanted)
{
    const std::string nbp = for_tax(wanted) ? " NBP" : "";
    // The range over all days tells two cases apart: the currency has no rate at all, or it has
    // some but none up to the wanted day.
    if (rates(base, wanted, {}, {9999, 12, 31}).empty())
        message("Brak waluty" + nbp + ": " + wanted.currency + " !");
    else
        message("Brak kursu waluty" + nbp + " " + wanted.currency + " na dzien`: "_t + wanted.day.text() + ".");
}

bool takes_day_before(table::Waluty& base, const RateOfDay& wanted)
{
    Lines about{"Wybo`r dnia kursu waluty "_t + wanted.currency, "Dzien` biex`a`cy: "_t + wanted.day.text()};
    // The values are shown only when the day has a single rate. With several banks it is not yet
    // known which one will be used.
    if (rates_of_day(base, wanted).count() == 1) {
        about.push_back("Kurs sprzedaxy:  "_t + rate_text(base.kurs_wal_s()));
        about.push_back("Kurs zakupu:     "_t + rate_text(base.kurs_wal_z()));
        about.push_back("Kurs s`redni:     "_t + rate_text(base.kurs_sred()));
    }
    // Only the first answer keeps the current day; any other result counts as the day before.
    return choose("Wybierz dzien` waluty"_t, {"Dzien` biex`a`cy"_t, "Inny (poprzedni)"_t}, 1, about) != 1;
}

std::string source(const table::Waluty& rate)
{
    return rate.kurs_nbp() == "T" ? "Kurs NBP" : rate.bank();
}

bool is_still_right(const table::Waluty& rate, const RateOfDay& wanted)
{
    const std::string values = rate.data_wal().text() + " ( kurs zakupu: " + trim(rate_text(rate.kurs_wal_z())) +
                               ", kurs sprzedax`y: "_t + trim(rate_text(rate.kurs_wal_s())) + " )";
    if (for_tax(wanted))
        return confirm(true, "Czy podany kurs NBP jest nadal aktualny ?",
                       {"Okres`lenie kursu waluty dla potrzeb podatku: "_t + std::string{taxes[static_cast<int>(wanted.purpose)]},
                        "Ostatni kurs NBP dla waluty " + wanted.currency + " wprowadzono w dniu:", values});
    return confirm(true, "Czy podany kurs jest nadal aktualny ?",
                   {"Ostatni kurs dla waluty " + wanted.currency + " wprowadzono w dniu:", values, source(rate)});
}

// Has the user choose when several banks have a rate of the day.
bool choose_bank(table::Waluty& rate, const Range& of_day)
{
    Browse list{rate};
    show_rates(list, rate);
    list.column("Bank", [&] { return source(rate); });
    list.show(of_day);
    Screen screen{list,
                  "Wybierz kurs waluty " + rate.waluta() + " z dnia " + rate.data_wal().text() + " jes`li jest aktualny"_t,
                  "Enter-Wybo`r,Esc-Rezygnacja"_t,
                  {5, 2, 18, 77}};
    screen.ends_on({key::enter});
    // Enter leaves the cursor of `rate` on the chosen line, and that is how the choice reaches the
    // caller.
    const bool chosen = screen.run() != key::esc;
    if (!chosen)
        message("Nie wybrano kursu waluty !");
    return chosen;
}

// Puts the cursor on the rate of the day, or on the last one before it, as the user decides.
bool find(table::Waluty& base, RateOfDay& wanted, std::vector<std::string>* accepted)
{
    // For 12 March, with rates of 8 and 10 March, this stops on 10 March. It fails only when there
    // is nothing on or before the day.
    if (!rates(base, wanted, {}, wanted.day).last()) {
        tell_missing(base, wanted);
        return false;
    }
    const bool is_of_day = base.data_wal() == wanted.day;
    // The exchange clears the flag before the question, so the repeated search does not ask again.
    // Since `wanted` is changed itself, a rate entered later in dobra_wal() gets the earlier day
    // as well.
    if (is_of_day && std::exchange(wanted.may_choose_day, false) && takes_day_before(base, wanted)) {
        wanted.day = wanted.day - 1;
        return find(base, wanted, accepted);
    }
    // An older rate of a currency already accepted is taken without a question, and also without a
    // choice between banks.
    if (!is_of_day && accepted && std::ranges::find(*accepted, wanted.currency) != accepted->end())
        return true;
    const Range of_day = rates_of_day(base, wanted);
    // Several rates of the day found lead to the choice of a bank, which also stands for the
    // user's consent. A single rate is taken silently if it is of the wanted day and must be
    // confirmed if it is older.
    const bool taken = of_day.count() > 1 ? choose_bank(base, of_day) : is_of_day || is_still_right(base, wanted);
    if (taken && !is_of_day && accepted)
        accepted->push_back(wanted.currency);
    return taken;
}

bool wants_other_than_zero()
{
    return confirm(true, "Chcesz wprowadzic` poprawny kurs ?"_t, {"Wprowadzony kurs waluty jest ro`wny zero !"_t});
}

double value_for(std::string_view side, const Rate& rate)
{
    return side == "s" ? rate.sell : side == "z" ? rate.buy : rate.middle;
}

std::optional<double> rate_for(const RateOfDay& wanted, std::string_view side, std::optional<double> given)
{
    if (is_pln(wanted.currency))
        return 1;
    // A given rate of 0 is returned only if the user insists on it; otherwise the search below
    // starts as if none had been given.
    if (given && (*given != 0 || !wants_other_than_zero()))
        return given;
    std::optional<Rate> rate = dobra_wal(wanted);
    while (true) {
        if (rate) {
            const double value = value_for(side, *rate);
            if (value != 0 || !wants_other_than_zero())
                return value;
            // The user picks another rate, starting from the day of the one that was zero. If
            // nothing is picked, the next turn of the loop asks whether to give up.
            rate = pick_rate({wanted.currency, for_tax(wanted), rate->day});
        } else {
            if (confirm(false, "Czy zrezygnowac` z zapisu ?"_t, {"Do zapisu danych konieczne jest podanie kursu waluty !"_t}))
                return {};
            rate = dobra_wal(wanted);
        }
    }
}

std::optional<Converted> converted(double amount, double rate)
{
    const auto rounded = converted_amount(amount);
    return rounded ? std::optional{Converted{*rounded, rate}} : std::nullopt;
}

}

std::optional<Money> converted_amount(double amount)
{
    constexpr double largest = 999'999'999'999.99; // the largest amount that a table can store
    // Rounding comes before the comparison: 999,999,999,999.994 becomes .99 and passes, while .996
    // becomes a full 1,000,000,000,000.00 and is refused. The absolute value applies the same
    // limit to negative amounts.
    if (std::abs(round_to(amount, 2)) <= largest)
        return round2(amount);
    message({"Kwota po przeliczeniu wg kursu waluty przekracza zakres kwot !"_t, "Nalex`y sprawdzic` kwote` i kurs."_t});
    return {};
}

std::optional<Rate> dobra_wal(const RateOfDay& wanted, std::vector<std::string>* accepted)
{
    if (is_pln(wanted.currency) || !open_tables({&waluty}))
        return {};
    table::Waluty base;
    // A copy is searched with, because find() may change the day and the flag.
    RateOfDay sought = wanted;
    while (!find(base, sought, accepted)) {
        const auto entered = zapis_wal(sought.currency, sought.day, for_tax(sought));
        // Giving up, or a rate entered for the wanted currency, ends the search. If the user
        // entered a rate for a different currency, the wanted one is still missing and is looked
        // for again.
        if (!entered || entered->currency == sought.currency)
            return entered;
    }
    return rate_of(base);
}

std::optional<Rate> dobra_wal(const RateOfDay& wanted, const table::StanMag& card, bool aktualny,
                              std::vector<std::string>* accepted)
{
    return card.aktualny() == aktualny ? dobra_wal(wanted, accepted) : std::nullopt;
}

std::optional<Converted> przelicz_na_zl(Money amount, const RateOfDay& rate, std::string_view side, std::optional<double> given)
{
    const auto found = rate_for(rate, side, given);
    return found ? converted(amount * *found, *found) : std::nullopt;
}

Money expected_zloty(Money amount, const RateOfDay& rate, std::string_view side)
{
    if (is_pln(rate.currency))
        return amount;
    table::Waluty base;
    // The last rate up to the day is used however old it is. With PLN the amount has already been
    // returned unchanged.
    return rates(base, rate, {}, rate.day).last() ? round2(amount * value_for(side, rate_of(base))) : zero_zl;
}

std::optional<Converted> przelicz_na_walute(Money pln, const RateOfDay& rate, std::string_view side, std::optional<double> given)
{
    const auto found = rate_for(rate, side, given);
    // A rate of 0 gives the amount 0 instead of a division by zero. Otherwise 425.00 PLN at 4.25
    // gives 100.00.
    return found ? converted(*found == 0 ? 0 : pln / *found, *found) : std::nullopt;
}

std::optional<Rate> dajKurs4id(std::string_view id, const RateOfDay& otherwise)
{
    if (blank(id))
        return {};
    table::Waluty base;
    return base.by_number.seek(id) ? rate_of(base) : dobra_wal(otherwise);
}

double wart_kursu(const Rate& rate, int kind)
{
    return kind == 1 ? rate.buy : kind == 2 ? rate.sell : kind == 3 ? rate.middle : 1;
}

}
