/*
 * Converts between the month-indexed columns of a Wlasnosc record and Share values, and turns
 * shares into text or a percentage. Code that reads or fills a whole year goes through share_in
 * and set_share, so the five columns of a month are named only there. A row stands for one
 * enterprise, one taxpayer and one year.
 */
#include "tax/taxpayers/share.h"

#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "platform/text/text.h"
#include "tables/wlasnosc.h"

namespace dorva {

namespace {

std::string text_of(const Fraction& fraction)
{
    // Each of the three forms is eight characters wide, so that lists line up: 6 + 2 for a
    // percentage, 3 + 1 + 3 + 1 for a fraction.
    if (fraction.is_percentage())
        return str(fraction.numerator, 6, 2) + " %";
    if (fraction.denominator != 0 && fraction.numerator == fraction.denominator)
        return "100.00 %";
    return str(fraction.numerator, 3) + '/' + str(fraction.denominator, 3) + ' ';
}

}

Share share_in(const table::Wlasnosc& record, int month)
{
    return {{record.licz[month](), record.mian[month]()}, record.dzienp[month](), {record.liczp[month](), record.mianp[month]()}};
}

void set_share(table::Wlasnosc& record, int month, const Share& share)
{
    record.licz[month] = share.first.numerator;
    record.mian[month] = share.first.denominator;
    record.dzienp[month] = share.change_day;
    record.liczp[month] = share.second.numerator;
    record.mianp[month] = share.second.denominator;
}

std::vector<Ownership> ownerships_of(std::string_view taxpayer, int year)
{
    std::vector<Ownership> found;
    table::Wlasnosc record;
    Range of_year = record.by_taxpayer.range(taxpayer, year);
    while (of_year.next()) {
        found.push_back({record.przeds(), record.wybrany() == 1});
        int month = 0;
        // The increment comes first, so shares[0] gets month 1.
        for (Share& share : found.back().shares)
            share = share_in(record, ++month);
    }
    return found;
}

bool dodaj_wlasn(std::string_view przeds, std::string_view taxpayer, int year, const Fraction& share)
{
    table::Wlasnosc record;
    Transaction change;
    // A second record does the search, so the appended one stays current.
    if (!change.append(record) || table::Wlasnosc{}.by_enterprise.seek(przeds, year, taxpayer))
        return false;
    record.przeds = przeds;
    record.podatnik = taxpayer;
    record.rok = year;
    // Only the first fraction is given; change_day stays 0, which means no change.
    for (int month = 1; month <= 12; ++month)
        set_share(record, month, {share});
    return change.commit();
}

std::string Show_udzial(const Share& share)
{
    const std::string change = share.changes() ? ", " + text_of(share.second) + " od " + str_zero(share.change_day, 2) : "";
    return fit(text_of(share.first) + change, 24);
}

double percentage_of(const Share& share)
{
    return round_to(share.first.value() * 100, 2);
}

}
