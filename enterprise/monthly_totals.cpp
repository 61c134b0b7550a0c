/*
 * Completes the monthly totals of an establishment and finds totals that repeat a month.
 * Dod_sum_zakl gives add_missing_months one function that seeks a month and one that fills a new
 * record. Zaklad_s picks a table and lets find_surplus walk it in an order where repeats are
 * neighbours, so comparing each record with the one before is enough.
 */
#include "enterprise/monthly_totals.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/monthly_records.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "tables/samoch_s.h"
#include "tables/zaklad_s.h"

#include <utility>

namespace dorva {

namespace {

// The order keeps the records with equal values in the fields of `month` together.
void find_surplus(Order& order, std::initializer_list<const Field*> month, bool repair)
{
    if (!open_tables({&order.table()}))
        return;
    int found = 0, erased = 0;
    Window counter{{0, 0, 3, 13}, "Bl`e`dy"_t};
    const auto show_count = [&] { counter.print(2, 2, str(found, 10), Colour::bold); };
    show_count();
    {
        // The progress display and the hint about Esc belong to this block, so they end before the
        // report opens.
        Progress progress;
        const Hints hints{"Esc-Przerwanie"};
        Range all = order.range();
        std::string previous;
        for (std::size_t done = 0, total = all.count(); !progress.interrupted() && all.next(); progress.show(++done, total)) {
            std::string key;
            for (const Field* field : month)
                key += field->as_text();
            // exchange() keeps the new key and returns the old one. Three records of one month
            // give two surplus ones, and the first stays. `continue` still runs the loop's last
            // part, so progress counts the others too.
            if (std::exchange(previous, key) != key)
                continue;
            ++found;
            show_count();
            // `found` has already grown, so when a record cannot be erased the report shows more
            // found than erased.
            if (repair && erase_record(order.table(), Refused::silent)) // one that another station holds is left alone
                ++erased;
        }
    }
    if (!reports_successes())
        return;
    // After Esc the numbers cover just the records that were reached.
    const std::string count = "Liczba wykrytych pozycji nadmiarowych " + str(found);
    message(repair ? Lines{count + " .", "Liczba usunie`tych pozycji nadmiarowych "_t + str(erased) + " ."}
                   : Lines{count + " !"});
}

}

bool Dod_sum_zakl(int year, std::string_view przeds, std::string_view zaklad)
{
    table::ZakladS totals{folder_of_enterprise(przeds)};
    // `fill` sets the same four fields by which `seek` looks, so that an added month is found the
    // next time.
    const auto seek = [&](int month) { return totals.by_month.seek(przeds, zaklad, year, month); };
    const auto fill = [&](int month) {
        totals.przeds = przeds;
        totals.zaklad = zaklad;
        totals.rok = year;
        totals.miesiac = month;
    };
    if (add_missing_months(totals, seek, fill))
        return true;
    // Inside an open transaction no message appears, and the false result alone tells the caller.
    if (!Transaction::open())
        message("Bl`a`d dodania podsumowan` dla zakl`adu !"_t);
    return false;
}

void Zaklad_s(bool czy_poprawa, bool czy_wybor)
{
    // Without the menu the totals of establishments are taken. A menu answer other than 1 or 2
    // ends the call with nothing done.
    const int chosen = czy_wybor ? menu({"    Zaklad_s    ", "    Samoch_s    "}, "Wybierz baze`"_t) : 1;
    if (chosen == 1) {
        table::ZakladS totals;
        find_surplus(totals.by_month, {&totals.przeds, &totals.zaklad, &totals.rok, &totals.miesiac}, czy_poprawa);
    } else if (chosen == 2) {
        table::SamochS totals;
        find_surplus(totals.by_vehicle_and_month, {&totals.przeds, &totals.zaklad, &totals.nr_rej, &totals.rok, &totals.miesiac},
                     czy_poprawa);
    }
}

}
