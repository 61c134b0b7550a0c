/*
 * Works out the health contribution of a flat-rate taxpayer for one month. In January skl_zdr_ry
 * asks for the method and stores it in the January row, and the later months follow that row. One
 * method looks at the revenue since January and may change the amount during the year; the other
 * fixes it in January from the revenue of the year before and repeats it. An empty optional from a
 * helper passes up unchanged and ends the calculation.
 */
#include "tax/health/flat_rate.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "tables/gus_plac.h"
#include "tables/podatnik.h"
#include "tax/health/flat_rate_revenue.h"
#include "tax/health/summary.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

namespace {

// choose_method turns a button position into these values by subtracting 1, so the order of its
// buttons and these numbers must change together.
constexpr int by_current_revenue = 0, simplified = 1; // values of ry_zdr_upr
constexpr std::size_t window_width = 65, label_width = 43;

struct Band {
    double part_of_wage;
    std::string_view label;

    // Unequal bands are how wyl_ry_zdr notices that a threshold was passed. Comparing the doubles
    // exactly works because they come from the same literals in band_of.
    friend bool operator==(const Band&, const Band&) = default;
};

Band band_of(Money revenue)
{
    // A threshold belongs to the band below it: 60 000.00 still gives 0.6 and 60 000.01 gives 1,
    // while 300 000.00 gives 1 and 300 000.01 gives 1.8. Zero and negative revenue fall into the
    // lowest band.
    if (revenue <= Money::from_grosze(60'000'00))
        return {0.6, " 60% * "};
    return revenue <= Money::from_grosze(300'000'00) ? Band{1, ""} : Band{1.8, "180% * "};
}

std::string dotted(Period month)
{
    return str(month.year, 4) + '.' + str_zero(month.month, 2);
}

// The message that tells the result.
class Result {
public:
    Result(const table::Podatnik& taxpayer, Period row, Money wage)
        : wage_{wage}, lines_{"Podatnik: " + all_names(taxpayer), "Miesia`c: "_t + dotted(row),
                              "Sposo`b opodatkowania: ryczal`t"_t}
    {
    }

    void add(Text base_label, Text contribution_label, Money revenue)
    {
        lines_.insert(lines_.end(), {"", line(base_label, band_of(revenue).label, wage_),
                                     line(contribution_label, "", flat_rate_contribution(revenue, wage_))});
    }
    // Adds the pair of lines for the current revenue last, so a pair added before by the caller
    // stands above it.
    void show(Money revenue)
    {
        add("Podstawa opodatkowania:"_t, "Skl`adka zdrowotna:"_t, revenue);
        for (std::string& line : lines_)
            line = fit(line, window_width);
        message(lines_);
    }

private:
    static std::string line(Text label, std::string_view factor, Money amount)
    {
        return fit(label, label_width) + fit(factor, 7) + summary_amount(amount);
    }

    Money wage_;
    Lines lines_;
};

// The contributions that are stored for the months before the row.
std::optional<Money> sum_skl_zdr(const table::Podatnik& taxpayer, Period row)
{
    Money sum;
    table::PodatnS earlier;
    // The row's own month is left out, so January gives zero. A missing month ends the sum instead
    // of counting as nothing paid, which would make the arrears too high.
    for (int month = 1; month < row.month; ++month) {
        if (!earlier.by_month.seek(taxpayer.podatnik, row.year, month)) {
            tell_of_missing_row(all_names(taxpayer), {row.year, month});
            return {};
        }
        sum += earlier.ubezp_zdr();
    }
    return sum;
}

// A new band holds for the whole year. The user may pay the difference for the earlier months at once.
Money after_change_of_band(Period row, Money previous, Money current, Money paid)
{
    const auto line = [](std::string_view label, Money amount) { return fit(label, label_width) + str(amount, 13, 2); };
    // The new amount is due for all months up to this one. With a wage of 7000, passing the first
    // threshold in April raises 378 to 630: 4 * 630 = 2520 are due, 3 * 378 = 1134 were paid, and
    // the difference of 1386 takes the place of April's 630 if the user agrees.
    const Money due = round2(current * row.month);
    const bool at_once =
        confirm(true, "Chcesz uwzgle`dnic` niedopl`ate` w aktualnej skl`adce`?"_t,
                {"Zmiana wartos`ci przychodu w okresie rozliczeniowym spowodowal`a"_t,
                 "przekroczenie progu wyliczenia skl`adki zdrowotnej."_t,
                 "Skutkuje to zmiana` kwoty skl`adki od pocza`tku roku."_t, "", line("Poprzednia skl`adka:"_t, previous),
                 line("Aktualna skl`adka:"_t, current), line("Suma wpl`aconych skl`adek: "_t, paid),
                 line("Suma nalex`nych skl`adek za miesia`c "_t + dotted(row) + ":", due), line("Niedopl`ata:"_t, due - paid)});
    return at_once ? due - paid : current;
}

// By the revenue since January.
std::optional<Money> wyl_ry_zdr(const table::Podatnik& taxpayer, Period row)
{
    const auto wage = sr_przych(row.year);
    // Each lookup runs only when the one before it succeeded, so the single test of paid covers
    // all three.
    const auto revenue = wage ? przych_rycz(taxpayer.podatnik(), row) : std::nullopt;
    const auto paid = revenue ? sum_skl_zdr(taxpayer, row) : std::nullopt;
    if (!paid)
        return {};
    Money contribution = flat_rate_contribution(revenue->so_far, *wage);
    if (band_of(revenue->before) != band_of(revenue->so_far))
        contribution = after_change_of_band(row, flat_rate_contribution(revenue->before, *wage), contribution, *paid);
    Result result{taxpayer, row, *wage};
    result.add("Poprzednia podstawa opodatkowania:"_t, "Poprzednia skl`adka zdrowotna:"_t, revenue->before);
    result.show(revenue->so_far);
    return contribution;
}

// January of the simplified method: by the revenue of the whole year before.
std::optional<Money> wyl_ryzdru(const table::Podatnik& taxpayer, Period row)
{
    const auto wage = sr_przych(row.year);
    // December as the last month makes so_far the revenue of that whole year, while the wage stays
    // that of the row's year. A taxpayer who owned nothing in the earlier year gets no
    // contribution.
    const auto revenue = wage ? przych_rycz(taxpayer.podatnik(), {row.year - 1, 12}) : std::nullopt;
    if (!revenue)
        return {};
    Result{taxpayer, row, *wage}.show(revenue->so_far);
    return flat_rate_contribution(revenue->so_far, *wage);
}

int choose_method(int stored)
{
    Lines explanation{"Skl`adke` zdrowotna` w przypadku opodatkowania ryczal`tem"_t,
                      "od przychodo`w ewidencjonowanych mox`na wyliczyc` jednym"_t,
                      "z dwo`ch sposobo`w:"_t,
                      "",
                      "1) uzalex`niaja`c ja` od przychodo`w od pocza`tku roku"_t,
                      "2) jako miesie`czna skl`adka uproszczona"_t};
    for (std::string& line : explanation)
        line = fit(line, 54);
    const Lines buttons{" Od przychodo`w biex`a`cych "_t, " Metoda` uproszczona` "_t, "Rezygnacja"};
    // The stored value 0 preselects the first button. The third button gives 2, which is neither
    // method, so skl_zdr_ry ends without a contribution.
    return choose("Wybierz metode` wyliczania skl`adki zdrowotnej"_t, buttons, stored + 1, explanation) - 1;
}

bool store_method(table::PodatnS& january, int method)
{
    // The reservation lasts until the function returns and so covers the write. A refused
    // reservation and a failed write both give false.
    const Reservation reserved{january};
    return reserved && change_record(january, [&] { january.ry_zdr_upr = method; });
}

}

Money flat_rate_contribution(Money revenue, Money average_wage)
{
    // The base is rounded before the rate is applied, and the product is rounded again: in the
    // lowest band a wage of 6221.04 gives 3732.62 and then 335.94.
    return round2(round2(average_wage * band_of(revenue).part_of_wage) * 0.09);
}

std::optional<Money> sr_przych(int year)
{
    table::GusPlac wages;
    if (!open_tables({&wages}))
        return {};
    // As the message below says, the wage is that of the fourth quarter of the year before, so
    // callers pass the year of the contribution without shifting it.
    if (wages.by_year.seek(year))
        return wages.pl_sr_4kw();
    message({"Nie znaleziono s`redniego wynagrodzenia w sektorze"_t, "przedsie`biorstw za IV kwartal` roku poprzedniego!"_t,
             "Wprowadx` dane w module ZIZIVAZE."_t, "Dopisz ten rok do pliku gus_plac.tsv i uruchom dorva-setup."});
    return {};
}

std::optional<Money> skl_zdr_ry(std::string_view number, Period row)
{
    if (row.month == 0)
        return {};
    table::Podatnik taxpayer;
    if (!taxpayer.by_number.seek(number)) {
        message("Brak podatnika " + std::string{number} + " W bazie podatniko`w!"_t);
        return {};
    }
    table::PodatnS january;
    // The January row is needed for every month, since it holds the year's method and, for the
    // simplified one, the amount to repeat.
    if (!january.by_month.seek(number, row.year, 1)) {
        message({"Nie znaleziono pierwszego miesia`ca w roku."_t, "Informacja o sposobie wyliczania skl`adki zdrowotnej"_t,
                 "nie zostal`a odczytana. Skl`adka nie be`dzie wyliczona!"_t});
        return {};
    }

    const bool in_january = row.month == 1;
    const int method = in_january ? choose_method(january.ry_zdr_upr()) : january.ry_zdr_upr();
    std::optional<Money> contribution;
    if (method == by_current_revenue)
        contribution = wyl_ry_zdr(taxpayer, row);
    else if (method == simplified)
        contribution = in_january ? wyl_ryzdru(taxpayer, row) : january.ubezp_zdr();
    // The method is stored only once there is a contribution, so giving up leaves the earlier
    // choice untouched. If storing fails the amount is withheld, as later months would follow
    // another method.
    if (contribution && in_january && !store_method(january, method))
        return {};
    return contribution;
}

}
