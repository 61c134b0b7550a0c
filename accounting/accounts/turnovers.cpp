/*
 * Reads and writes opening balances and the monthly turnover records, and sums up journal lines
 * not yet booked. A change of one account is carried upwards by Uaktualnij as a difference, while
 * rebuild_synthetic works downwards and sums the covered analytic accounts anew. Both take the
 * lock on all accounts before they read a balance, so that no sum rests on a value that changes
 * meanwhile. Razem_obr reads the stored monthly sums and obrnzaks the lines themselves; both part
 * the year into the month asked for and those before it.
 */
#include "accounting/accounts/turnovers.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/monthly_records.h"
#include "tables/fk_obr.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <array>
#include <optional>
#include <ranges>

namespace dorva {

namespace {

constexpr std::string_view not_booked = "0";

Range months_of(table::FkObr& turnover, std::string_view year, std::string_view number)
{
    return turnover.by_account.range(p_przds, books_keeper(), number, year);
}

int month_of(const table::FkObr& turnover)
{
    return static_cast<int>(number_from(turnover.miesiac()));
}

Amounts amounts_of(const table::FkObr& turnover)
{
    return {{turnover.obr_mc_wn(), turnover.obr_mc_ma()}, {turnover.wobr_mc_wn(), turnover.wobr_mc_ma()}};
}

void set_amounts(table::FkObr& turnover, Amounts amounts)
{
    turnover.obr_mc_wn = amounts.pln.debit;
    turnover.obr_mc_ma = amounts.pln.credit;
    turnover.wobr_mc_wn = amounts.currency.debit;
    turnover.wobr_mc_ma = amounts.currency.credit;
}

// The sign is that of the amount in PLN, also when the currency is asked for; with `by_sign` a
// line of zero PLN therefore counts nowhere. A debit line of -100 is then turned and gives a
// credit of -100.
Sides sides_of(const table::FkPoz& line, AmountsIn in, bool by_sign)
{
    const Money pln = line.kwota(), amount = in == AmountsIn::pln ? pln : line.wart_w_dew();
    if (by_sign && pln == zero_zl)
        return {};
    const bool turned = by_sign && pln < zero_zl;
    return (line.wn_ma() == "w") != turned ? Sides{amount, {}} : Sides{{}, amount};
}

}

Amounts opening_balance(const table::FkKonta& account)
{
    return {{account.bilans_wn(), account.bilans_ma()}, {account.wbilans_wn(), account.wbilans_ma()}};
}

void set_opening_balance(table::FkKonta& locked, Amounts balance)
{
    locked.bilans_wn = balance.pln.debit;
    locked.bilans_ma = balance.pln.credit;
    locked.wbilans_wn = balance.currency.debit;
    locked.wbilans_ma = balance.currency.credit;
}

// Run again, it adds nothing: a record is filled only for a month that `seek` does not find.
bool Dod_fk_obr(std::string_view year, std::string_view number)
{
    table::FkObr turnover;
    const auto seek = [&](int month) {
        return turnover.by_account.seek(p_przds, books_keeper(), number, year, month_key(month));
    };
    return add_missing_months(turnover, seek, [&](int month) {
        turnover.przeds = p_przds();
        turnover.zaklad = books_keeper();
        turnover.konto = number;
        turnover.rok = year;
        turnover.miesiac = month_key(month);
    });
}

bool Kasuj_k(std::string_view year, std::string_view number)
{
    table::FkObr turnover;
    Transaction change;
    return erase_all(change, months_of(turnover, year, number)) && change.commit();
}

bool Uaktualnij(const table::FkKonta& account, Amounts difference)
{
    table::FkKonta above;
    Transaction change;
    if (!change.lock_all(above))
        return false;
    // Without the trailing blanks, each length of the loop below stands for a real beginning of
    // the number.
    const std::string number = rtrim(account.konto());
    // Goes from the empty beginning to the whole number and takes the synthetic account over each.
    for (std::size_t length = 0; length <= number.size(); ++length) {
        const std::string synthetic = synthetic_over(first(number, length));
        // A synthetic account is reached by its own number too; stopping here keeps the difference
        // from being added to the account itself.
        if (synthetic == account.konto())
            break;
        // A level that has no account in the chart is passed over.
        if (!find_account(above, account.rok(), synthetic))
            continue;
        if (!change.lock(above))
            return false;
        // `difference` is new minus old: an opening debit raised from 100 to 130 adds 30 at each
        // level.
        set_opening_balance(above, opening_balance(above) + difference);
        above.data_akt = Date::today();
    }
    return change.commit();
}

bool rebuild_synthetic(table::FkKonta& account, const Rebuilt& what)
{
    const std::string year = account.rok(), number = account.konto();
    Transaction change;
    // The missing months are added before anything is summed, so that the last loop finds a record
    // to write for each month rebuilt.
    if (!change.lock_all(account) || !change.lock(account) || !Dod_fk_obr(year, number))
        return false;

    table::FkKonta analytic;
    table::FkObr turnover;
    // Both uses of this range move the one cursor `turnover`, so the reading must be over before
    // the writing starts.
    const auto rebuilt_months = [&](std::string_view of_account) {
        return turnover.by_account.range_between({p_przds, books_keeper(), of_account, year, month_key(what.first_month)},
                                                 {p_przds, books_keeper(), of_account, year, month_key(what.last_month)});
    };
    std::optional<Progress> progress;
    if (what.shows_progress)
        progress.emplace();

    Amounts opening;
    // Index 0 stays unused, so that months 1 to 12 are their own index.
    std::array<Amounts, 13> monthly{};
    Range covered = analytic_accounts(analytic, year, covered_by(number));
    for (std::size_t done = 1, total = covered.count(); covered.next(); ++done) {
        opening += opening_balance(analytic);
        for (Range months = rebuilt_months(analytic.konto()); months.next();)
            monthly.at(month_of(turnover)) += amounts_of(turnover);
        if (progress)
            progress->show(done, total);
    }

    // The sums replace the old values. The opening balance is always rebuilt, but months outside
    // `first_month` to `last_month` keep their turnovers.
    set_opening_balance(account, opening);
    account.data_akt = Date::today();
    for (Range months = rebuilt_months(number); months.next();) {
        if (!change.lock(turnover))
            return false;
        set_amounts(turnover, monthly.at(month_of(turnover)));
    }
    return change.commit();
}

Turnovers Razem_obr(const table::FkKonta& account, int month, AmountsIn in)
{
    Turnovers sums;
    table::FkObr turnover;
    // The records come in order of month, so the walk can stop at the first later one. For month
    // 3, records 1 and 2 go to `earlier` and 3 to `month`.
    for (Range months = months_of(turnover, account.rok(), account.konto()); months.next() && month_of(turnover) <= month;)
        (month_of(turnover) < month ? sums.earlier : sums.month) += amounts_of(turnover).in(in);
    return sums;
}

Turnovers obrnzaks(const table::FkKonta& account, int month, AmountsIn in, bool by_sign)
{
    const std::string year = account.rok(), number = account.konto();
    const Date year_begins = first_day(year), month_begins = first_day(year, month), month_ends = last_day(year, month);
    Turnovers sums;
    table::FkPoz line;
    const auto add = [&](Range lines) {
        while (lines.next())
            if (const Date day = line.data_ksg(); day >= year_begins && day <= month_ends)
                (day < month_begins ? sums.earlier : sums.month) += sides_of(line, in, by_sign);
    };
    // One range by status takes in the lines of all covered accounts; an analytic account is read
    // month by month, as its key holds the month before the status.
    if (is_synthetic(number))
        add(in_books(line.by_status, line.common_by_status, not_booked, beginning(covered_by(number))));
    else
        for (int each = 1; each <= month; ++each)
            add(in_books(line.by_account, line.common_by_account, number, first_day(year, each).month_key(), not_booked));
    return sums;
}

}
