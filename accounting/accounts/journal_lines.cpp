/*
 * Lists the journal lines of one account for one month and status, and sums them on request. The
 * loop in Show_obr asks for a kind and then a month; show_month narrows the month's range by
 * status, shows it, and lets F2 call show_sum for the same selection. The sum walks a cursor of
 * its own, so the list keeps its place. The text typed for searching lives in Show_obr and is
 * handed from one month to the next.
 */
#include "accounting/accounts/journal_lines.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/months.h"
#include "accounting/accounts/turnovers.h"
#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"

namespace dorva {

namespace {

// `status` is matched as the beginning of what follows the month in the key, so an empty one lets
// booked and unbooked lines through.
struct LineKind {
    Text item;
    std::string_view status; // empty: any
    Text in_title, when_none;
};
constexpr LineKind kinds[]{
    {" Wszystkie "_t, "", "wszystkie"_t, ""_t},
    {" Zaksie`gowane "_t, "1", "zaksie`gowane"_t, "zaksie`gowanych"_t},
    {" Nie zaksie`gowane "_t, "0", "nie zaksie`gowane"_t, "nie zaksie`gowanych"_t},
};

Range lines_of(table::FkPoz& line, const table::FkKonta& account, int month)
{
    return in_books(line.by_account, line.common_by_account, account.konto, first_day(account.rok(), month).month_key());
}

Sides sides_of(const table::FkPoz& line)
{
    // The amount goes to one side and zero to the other, so lines add up without asking for their
    // side; a mark other than "w" or "m" gives zero on both.
    return {line.wn_ma() == "w" ? line.kwota() : zero_zl, line.wn_ma() == "m" ? line.kwota() : zero_zl};
}

std::string documents_of(const table::FkPoz& line, table::FkNagl& header)
{
    header.by_reference.seek(line.przeds, line.zaklad, line.odnosnik);
    return fit(header.dokument() + "-" + trim(header.nr_dowodu()), 18) + "  " + header.dok_zewn() + "-" + trim(header.nr_zewn());
}

void show_sum(const table::FkKonta& account, int month, const LineKind& kind)
{
    table::FkPoz line;
    Range lines = lines_of(line, account, month).beginning_with(kind.status);
    Sides sum;
    bool interrupted = false;
    {
        Progress progress{"przeliczanie sumy obroto`w ..."_t};
        // Interruption is tested after next() and before adding, so the sum then holds just the
        // lines walked so far, and the message tells that it was broken off.
        for (std::size_t done = 1, total = lines.count(); lines.next() && !(interrupted = progress.interrupted()); ++done) {
            sum += sides_of(line);
            progress.show(done, total);
        }
    }
    const auto row = [](std::string_view label, const std::string& debit, const std::string& credit) {
        return fit(label, 11) + ":" + debit + "   " + credit;
    };
    const auto amounts = [&](std::string_view label, Sides sides) {
        return row(label, transform(sides.debit), transform(sides.credit));
    };
    // The total is this opening balance plus the chosen month's lines of the chosen kind; other
    // months are not in it.
    const Sides opening = opening_balance(account).pln;
    // The rule is as wide as the heading row: 11 + 1 + 18 + 3 + 18 = 51.
    message({"Przeliczanie zostal`o "_t + (interrupted ? "przerwane !"_t : "zakon`czone !"_t), "",
             row(accounting_month_name(month), fit_centre("Strona Wn", 18), fit_centre("Strona Ma", 18)),
             amounts("Bil. otw.", opening), amounts("Suma", sum), std::string(51, '\xC4'), amounts("Razem", opening + sum)});
}

void tell_of_none(const table::FkKonta& account, int month, const LineKind& kind)
{
    message({"Dla konta " + rtrim(Zwroc_konto(account.konto())) + " w miesia`cu "_t +
                 capitalised(month_and_year(account.rok(), month)) + " ( Rok obr. " + account.rok() + " )",
             " brak obroto`w "_t + kind.when_none + " !"});
}

// What the user has typed to find a day goes on to the next month that he looks at.
void show_month(const table::FkKonta& account, int month, const LineKind& kind, std::string& typed)
{
    table::FkPoz line;
    table::FkNagl header;
    const Range lines = lines_of(line, account, month).beginning_with(kind.status);
    if (lines.empty())
        return tell_of_none(account, month, kind);

    Browse list{line};
    list.column("Data", line.data_ksg);
    list.column("Kwota Wn", [&] { return sides_of(line).debit; }).picture(money_picture);
    list.column("Kwota Ma", [&] { return sides_of(line).credit; }).picture(money_picture);
    list.column(fit("Dekret", 18) + "  Dok. zewn.", [&] { return documents_of(line, header); });
    list.column("Poz", line.nr_poz);
    list.column("Zaks.", [&] { return line.status() == "1" ? " tak " : " nie "; });
    list.column("Szczego`l`owy opis pozycji"_t, line.tresc);
    // With both statuses in the range, the status precedes the day in the order, so a search has
    // to begin with it; with one status fixed, it begins with the day.
    list.show(lines, kind.status.empty() ? "Wg statusu (\"1\"/\"0\") i dnia" : "Wg dnia");
    list.search(typed);

    const std::string title = "Konto: " + rtrim(Zwroc_konto(account.konto())) + " Dekrety " + kind.in_title + " " +
                              month_and_year(account.rok(), month) + ".  [" + account.rok() + "]";
    Screen screen{list, title, "F2-Suma obroto`w w wybranym miesia`cu,Esc/Ctrl_W-Wyjs`cie"_t};
    screen.on({key::f2}, [&] { show_sum(account, month, kind); });
    screen.may_leave(leave_screen).run();
    typed = list.typed();
}

}

bool has_journal_lines(const table::FkKonta& account)
{
    table::FkPoz line;
    // The key needs a month, so the year is tried month by month, and the first line found ends
    // the search.
    for (int month = 1; month <= 12; ++month)
        if (lines_of(line, account, month).first())
            return true;
    return false;
}

void Show_obr(const table::FkKonta& account)
{
    Lines items;
    for (const LineKind& kind : kinds)
        items.emplace_back(kind.item);
    std::string typed;
    // `chosen` keeps the last item, so the menu reopens on it. 0 ends the loop; giving up the
    // month only leads back to the menu.
    for (int chosen = 1; (chosen = menu(items, "Obroty", chosen)) != 0;)
        if (const auto month = pick_month(account.rok()))
            show_month(account, *month, kinds[chosen - 1], typed);
}

}
