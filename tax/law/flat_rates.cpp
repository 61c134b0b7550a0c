/*
 * Looks up the percentages of the flat-rate tax and sums a document's lines by rate. The rate
 * number is the index throughout. The global ry_staw is the current set, which the lookups by
 * number and by percentage share; reading a stored year fills the caller's array instead.
 */
#include "tax/law/flat_rates.h"

#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/pozycje.h"
#include "tables/rycz_sta.h"

#include <algorithm>

namespace dorva {

namespace {

bool keeps_flat_rate_register()
{
    return _brv_vizivor() && p_vizivor();
}

// A line of a document holds rate 0 as 0.1, because 0 means no rate there.
std::optional<int> rate_of(const table::Pozycje& line)
{
    // Working in tenths separates the cases: 0.1 gives 1 and means rate 0, 3.0 gives 30 and means
    // rate 3, while 0 and 3.5 give no rate.
    const int tenths = static_cast<int>(round_to(line.vizivor() * 10, 0));
    if (tenths == 1)
        return 0;
    return tenths > 0 && tenths % 10 == 0 && is_flat_rate(tenths / 10) ? std::optional{tenths / 10} : std::nullopt;
}

}

FlatRates ry_staw = starting_flat_rates;

bool czytaj_rycz(int year, FlatRates& rates)
{
    // Cleared first, so after a failure the caller holds zeros and not the rates of another year.
    rates = {};
    table::RyczSta stored;
    if (!keeps_flat_rate_register() || !open_tables({&stored}))
        return false;
    if (!stored.by_year.seek(year))
        return refuse({"Brak stawek ryczal`tu za rok"_t + str(year, 5) + " !"});
    for (int number = 0; double& percent : rates)
        percent = stored.rycz[number++]();
    return true;
}

double Ry_staw(int number, std::optional<int> year)
{
    if (!keeps_flat_rate_register() || !is_flat_rate(number))
        return 0;
    if (!year)
        return ry_staw[static_cast<std::size_t>(number)];
    table::RyczSta stored;
    return stored.by_year.seek(*year) ? stored.rycz[number]() : 0;
}

std::optional<int> nr_st_rycz(double percent)
{
    // Compares exactly; if two rates have the same percentage, the lower number is returned.
    const auto found = std::ranges::find(ry_staw, percent);
    return found != ry_staw.end() ? std::optional{static_cast<int>(found - ry_staw.begin())} : std::nullopt;
}

std::array<Money, flat_rate_count> sumy_rycz(std::string_view zaklad, std::string_view reference, bool in_currency)
{
    // Lines without a valid rate enter none of the sums.
    std::array<Money, flat_rate_count> sums{};
    table::Pozycje line;
    for (Range lines = line.by_reference.range(p_przds, zaklad, reference); lines.next();)
        if (const auto rate = rate_of(line))
            sums[static_cast<std::size_t>(*rate)] +=
                in_currency ? line.wwartosc_p() - line.wold_cw() : line.wartosc_p() - line.old_cw();
    return sums;
}

}
