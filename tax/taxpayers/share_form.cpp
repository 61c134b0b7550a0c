/*
 * Lets the user enter a share for one month, for the rest of the year or for all months, and
 * writes it into a Wlasnosc record. Zmiana_udzialu has ask_share obtain a fraction or a percentage
 * and gives the answer to store, which rewrites the months of the ShareScope in one transaction.
 * data_pocz asks separately for a starting day. Giving up travels back as an empty optional, so
 * nothing is written.
 */
#include "tax/taxpayers/share_form.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "tables/wlasnosc.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr int top = screen_rows - 12; // of the share's window

bool begins_within_month(const ShareScope& scope)
{
    // Day 1 counts as the whole month; a split there would leave no days for the first fraction.
    return scope.month != 0 && scope.day > 1;
}

std::string described(const ShareScope& scope, int year)
{
    if (scope.month == 0)
        return "Wszystkie miesia`ce."_t;
    if (begins_within_month(scope))
        return "Od dnia " + str_zero(scope.day, 2) + '.' + str_zero(scope.month, 2) + '.' + str(year, 4) +
               (scope.to_year_end ? " do kon`ca roku."_t : " do kon`ca miesia`ca."_t);
    const std::string month = trim(month_name(scope.month));
    return scope.to_year_end ? "Od miesia`ca "_t + month + " do kon`ca roku."_t : "Miesia`c "_t + month + ".";
}

std::optional<Fraction> ask_fraction(Fraction fraction)
{
    Form form{{top, 35, top + 5, 46}, "Udzial`"_t, confirm_hints};
    form.field(top + 2, 40, "", fraction.numerator).picture("999").leave([&] { return fraction.numerator >= 0; });
    form.label(top + 3, 39, std::string(5, '\xC4'));
    form.field(top + 4, 40, "", fraction.denominator).picture("999").leave([&] { return fraction.denominator > 0; });
    // Tested again for a form confirmed without leaving the denominator field: an empty share
    // starts with 0 there.
    form.accept([&] { return fraction.denominator > 0; });
    if (form.run() == key::esc)
        return std::nullopt;
    // Denominator 100 skips the rounding, so 33.33 stays; with any other denominator it becomes
    // 33.
    if (!fraction.is_percentage()) // the field has not shown the decimals of a former percentage
        fraction.numerator = round_to(fraction.numerator, 0);
    return fraction;
}

std::optional<Fraction> ask_percentage(const Fraction& before)
{
    // The cap keeps the value within the picture. A share of 1/3 is offered as 33.33 and, once
    // confirmed, is stored as 33.33/100.
    double percent = std::min(round_to(before.value() * 100, 2), 999.99);
    Form form{{top, 35, top + 3, 46}, "Udzial`"_t, confirm_hints};
    form.field(top + 2, 37, "", percent).picture("999.99").leave([&] { return percent >= 0; });
    form.label(top + 2, 44, "%");
    return form.run() == key::esc ? std::nullopt : std::optional{Fraction{percent, 100}};
}

bool store(table::Wlasnosc& record, const ShareScope& scope, const Fraction& fraction)
{
    Transaction change;
    if (!change.lock(record))
        return false;
    // Month 0 gives 1 to 12, month 5 gives 5 to 5, and month 5 with to_year_end gives 5 to 12.
    const int last = scope.month == 0 || scope.to_year_end ? 12 : scope.month;
    // Only the starting month can be split. From 15 May to the year's end, May keeps its first
    // fraction and gets the new one from day 15, while June to December take the new one whole,
    // losing any change day they had.
    for (int month = std::max(scope.month, 1); month <= last; ++month)
        set_share(record, month,
                  month == scope.month && begins_within_month(scope) ? Share{share_in(record, month).first, scope.day, fraction}
                                                                     : Share{fraction});
    return change.commit();
}

bool ok_datap(int day, Date first_day)
{
    const std::string month = "Data pocza`tku udzial`u w miesia`cu: "_t + month_name(first_day.month());
    if (day < 1)
        return refuse({month, "nie mox`e byc` mniejsza nix` "_t + first_day.text()});
    // The upper limit follows the month's length, so 29 February passes only in a leap year.
    return day <= first_day.month_end().day() ||
           refuse({month, "nie mox`e byc` wie`ksza nix` "_t + first_day.month_end().text()});
}

}

std::optional<Fraction> ask_share(const table::Wlasnosc& record, const ShareScope& scope)
{
    // For the whole year January's share serves as the starting value.
    const Share stored = share_in(record, std::max(scope.month, 1));
    // A second fraction of zero is not offered; the first is the more useful start.
    const Fraction start = begins_within_month(scope) && stored.second.value() != 0 ? stored.second : stored.first;
    const int kind = choose(described(scope, record.rok()) + " Udzial` w formie:"_t, {"Ul`amka"_t, "Procentu"_t},
                            stored.first.is_percentage() ? 2 : 1);
    if (kind == 0)
        return std::nullopt;
    return kind == 1 ? ask_fraction(start) : ask_percentage(start);
}

bool Zmiana_udzialu(table::Wlasnosc& record, const ShareScope& scope)
{
    const auto fraction = ask_share(record, scope);
    // A message appears only when storing fails; giving up returns false silently.
    return fraction && (store(record, scope, *fraction) || refuse({"Udzial` nie zostal` zapisany !"_t}));
}

std::optional<int> data_pocz(const table::Wlasnosc& record, int month, std::string_view explanation)
{
    const int year = record.rok();
    // A month without a change has day 0, which ok_datap would refuse, so the form starts at 1.
    int day = std::max(share_in(record, month).change_day, 1);
    Form form{{explanation.empty() ? 10 : 9, 17, 13, 62}, "Wprowadz` date` pocza`tkowa` udzial`u"_t, confirm_hints};
    form.label(11, 20, explanation);
    form.field(12, 20, "Data pocza`tkowa udzial`u: "_t, day).picture("99").leave([&] { return ok_datap(day, {year, month, 1}); });
    form.label(12, 47, '.' + str_zero(month, 2) + '.' + str(year, 4), Colour::bold);
    return form.run() == key::esc ? std::nullopt : std::optional{day};
}

}
