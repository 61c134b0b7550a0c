/*
 * Adds up an enterprise's year by month in one of two ways. sum_book() passes each entry to
 * add_entry(), which decides by use and method what counts and on which side of the share change
 * it falls; _sumuj_przeds() takes the stored monthly totals instead and knows no owner. Both walk
 * the list from symbols_of() and reach the totals through totals_of_year(). The remaining
 * functions turn establishment symbols into numbers and back.
 */
#include "tax/advance/book_sums.h"

#include "enterprise/monthly_totals.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "tables/vivuvu.h"
#include "tables/wlasnosc.h"
#include "tables/zaklad.h"
#include "tables/zaklad_s.h"

namespace dorva {

namespace {

constexpr int social_insurance = 0, health_insurance = 1; // values of rodz_zus
constexpr int letter_offset = 'A' - 10;

Lines symbols_of(table::Zaklad& establishment, std::string_view przeds, std::string_view only)
{
    // The symbols are copied out before the callers start their own reading. If `only` names no
    // existing establishment the list is empty, and the callers then give sums of zero, not an
    // empty result.
    Lines symbols;
    for (Range all = establishment.by_symbol.range(przeds); all.next();)
        if (only.empty() || establishment.zaklad() == only)
            symbols.push_back(establishment.zaklad());
    return symbols;
}

Range totals_of_year(table::ZakladS& totals, std::string_view przeds, std::string_view zaklad, int year)
{
    // This must come before the range is read, since it adds the monthly records that the year
    // lacks.
    Dod_sum_zakl(year, przeds, zaklad);
    return totals.by_month.range_between({przeds, zaklad, year, 1}, {przeds, zaklad, year, 12});
}

struct Reading {
    std::string_view taxpayer;
    BookUse use;
    bool monthly_method; // it treats the entries that sell a fixed asset in its own way
};

void add_entry(BookSums& sums, int month, bool after_change, const table::Vivuvu& entry, const Reading& reading)
{
    BookColumns& columns = (after_change ? sums.second : sums.first)[month];
    const bool for_health = reading.use == BookUse::health_contribution;
    const bool asset_sale = entry.sprz_srtr();
    // Such an entry gives no revenue or purchases. The ordinary method stops at the early return
    // below, after the additional and research columns; the monthly one skips the additional
    // column and goes on to the expenses.
    const bool left_out = for_health && asset_sale; // though the monthly method keeps its expenses

    // For the health contribution nothing that an owner pays for himself is a cost. For the income tax only his own health
    // contribution is none: it is summed apart.
    const bool of_an_owner = for_health && (reading.monthly_method || !asset_sale) && !entry.wlasciciel.empty();
    const Money contribution = entry.zus_wlas();
    const bool own = contribution != zero_zl && entry.wlasciciel() == reading.taxpayer;
    // For the income tax this holds for each health contribution of the taxpayer himself. For the
    // health contribution it can hold only in the ordinary method, on an entry that sells a fixed
    // asset.
    const bool own_health = own && !of_an_owner && entry.rodz_zus() == health_insurance;

    // An own health contribution of 500 adds 500 to `health`, and the entry's other expenses then
    // count as zero. An own social one of 1200 adds to `social`, but for the income tax the other
    // expenses stay costs.
    if (own_health)
        sums.health[month] += contribution;
    else if (own && entry.rodz_zus() == social_insurance)
        sums.social[month] += contribution;
    if (!(left_out && reading.monthly_method))
        columns.dod += entry.dod();
    columns.badania += entry.badania();
    columns.badan_odl += entry.badan_odl();
    if (left_out && !reading.monthly_method)
        return;

    const Money representation = entry.reprezent(), wages = entry.wynagr_got();
    const Money other = of_an_owner || own_health ? zero_zl : entry.inne_u();
    columns.reprezent += representation;
    columns.wynagr_got += wages;
    // Outside the monthly method, an asset sale that carries an own health contribution adds
    // nothing to the costs, though its representation and wages have already gone into their own
    // columns.
    if (reading.monthly_method || !(own_health && asset_sale))
        columns.expenses += representation + wages + other;
    if (left_out)
        return;

    columns.handel += entry.handel();
    columns.uslugi += entry.uslugi();
    // Stock-takings are kept out of the purchases, but their incidental costs are still added
    // below.
    if (entry.remanent.empty())
        columns.zakup += entry.zakup();
    columns.ubocz_u += entry.ubocz_u();
    columns.inne_u += other;
}

std::optional<BookSums> sum_book(std::string_view przeds, int year, std::string_view zaklad, const Reading& reading)
{
    table::Wlasnosc shares;
    // `shares` has to stay on the record found here, because the change days are read from it in
    // the loop over the months.
    if (!shares.by_enterprise.seek(przeds, year, reading.taxpayer)) {
        message({"Nie odnaleziono udzial`ow podatnika o numerze "_t + trim(reading.taxpayer),
                 "w przedsie`biorstwie o numerze "_t + trim(przeds) + ".", "Wyliczenie przychodo`w i koszto`w miemox`liwe!"_t});
        return {};
    }
    const std::string folder = folder_of_enterprise(przeds);
    table::Zaklad establishment{folder};
    table::Vivuvu entry{folder};
    table::ZakladS totals{folder};
    if (!open_tables({&establishment, &entry, &totals}))
        return {};

    BookSums sums;
    for (const std::string& symbol : symbols_of(establishment, przeds, zaklad)) {
        const Notice working{"wyliczanie dochodo`w dla zakl`adu "_t + symbol + " (przeds.: " + trim(przeds) + ")"};
        for (int month = 1; month <= 12; ++month) {
            // Zero means no change in this month. With 15, an entry of the 14th goes to `first`
            // and one of the 15th to `second`. Each month is judged alone: after a change in
            // March, April without a change day goes to `first` again.
            const int change_day = shares.dzienp[month]();
            for (Range entries = entry.by_month.range(przeds, symbol, Date{year, month, 1}.month_key()); entries.next();)
                add_entry(sums, month, change_day > 0 && entry.data().day() >= change_day, entry, reading);
        }
        // Only the full-accounting columns are taken from the totals, which hold them already
        // split at the change day. The book's columns came from the entries and would be counted
        // twice.
        for (Range months = totals_of_year(totals, przeds, symbol, year); months.next();) {
            BookColumns &first = sums.first[totals.miesiac()], &second = sums.second[totals.miesiac()];
            first.fk_przych += totals.fk_przych();
            first.fk_koszt += totals.fk_koszt();
            second.fk_przych += totals.fk_przychp();
            second.fk_koszt += totals.fk_kosztp();
        }
    }
    return sums;
}

}

BookColumns& BookColumns::operator+=(const BookColumns& other)
{
    using C = BookColumns;
    // A column missing from this list would silently stay out of each sum made with +=,
    // ByMonth::through() included.
    for (Money C::*column : {&C::handel, &C::uslugi, &C::zakup, &C::ubocz_u, &C::reprezent, &C::wynagr_got, &C::inne_u,
                             &C::expenses, &C::dod, &C::badania, &C::badan_odl, &C::fk_przych, &C::fk_koszt})
        this->*column += other.*column;
    return *this;
}

std::optional<BookSums> sum_prz_new(std::string_view przeds, int year, std::string_view taxpayer, BookUse use,
                                    std::string_view zaklad)
{
    return sum_book(przeds, year, zaklad, {.taxpayer = taxpayer, .use = use, .monthly_method = false});
}

std::optional<BookSums> sum_prz_mc(std::string_view przeds, int year, std::string_view taxpayer, BookUse use,
                                   std::string_view zaklad)
{
    return sum_book(przeds, year, zaklad, {.taxpayer = taxpayer, .use = use, .monthly_method = true});
}

std::optional<ByMonth<BookColumns>> _sumuj_przeds(std::string_view przeds, int year, std::string_view zaklad)
{
    const std::string folder = folder_of_enterprise(przeds);
    table::Zaklad establishment{folder};
    table::ZakladS totals{folder};
    if (!open_tables({&establishment, &totals}))
        return {};

    ByMonth<BookColumns> sums;
    for (const std::string& symbol : symbols_of(establishment, przeds, zaklad))
        for (Range months = totals_of_year(totals, przeds, symbol, year); months.next();)
            sums[totals.miesiac()] += {.handel = totals.handel(),
                                       .uslugi = totals.uslugi(),
                                       .zakup = totals.zakup(),
                                       .ubocz_u = totals.ubocz_u(),
                                       .reprezent = totals.reprezent(),
                                       .wynagr_got = totals.wynagr_got(),
                                       .inne_u = totals.inne_u(),
                                       .expenses = totals.reprezent() + totals.wynagr_got() + totals.inne_u(),
                                       .dod = totals.dod(),
                                       .badania = totals.badania(),
                                       .badan_odl = totals.badan_odl(),
                                       .fk_przych = totals.fk_przych(),
                                       .fk_koszt = totals.fk_koszt()};
    return sums;
}

int zakl_zn2nr(std::string_view symbol)
{
    const int code = symbol.empty() ? ' ' : static_cast<unsigned char>(symbol.front());
    // Letters go by their character code: 'Z' is 90 - 55 = 35 and 'a' is 97 - 55 = 42. The numbers
    // 36 to 41 fall between the two alphabets and belong to no letter.
    return code >= 'A' ? code - letter_offset : static_cast<int>(number_from(symbol));
}

std::string zakl_nr2zn(int number)
{
    // The reverse: 7 gives "7", and 12 gives the character 67, "C". The range is not checked.
    return {static_cast<char>(number >= 10 ? number + letter_offset : '0' + number)};
}

int nr_ost_zakl()
{
    table::Zaklad last;
    // The highest symbol counts, not how many there are: "0", "1" and "C" give 12.
    last.by_symbol.range().last();
    return zakl_zn2nr(last.zaklad());
}

}
