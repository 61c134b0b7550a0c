/*
 * Draws debit and credit amounts as a small table and works out an account's balance for it. The
 * panel form of Pokaz_cos gathers the opening balance and the turnovers in one currency and hands
 * five rows to draw_sides; the form with a title runs the same code in a window of its own through
 * show_until_key. Fk_large supplies the currency where the user may choose it.
 */
#include "accounting/accounts/balance_window.h"

#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/text/number.h"
#include "suite/settings/accounting_settings.h"

namespace dorva {

namespace {

Turnovers turnovers_for(const table::FkKonta& account, const BalanceView& view)
{
    const Turnovers booked = Razem_obr(account, view.month, view.in);
    if (!view.with_unbooked)
        return booked;
    const Notice notice{"przygotowanie danych"};
    const Turnovers unbooked = obrnzaks(account, view.month, view.in);
    return {booked.earlier + unbooked.earlier, booked.month + unbooked.month};
}

}

std::optional<AmountsIn> Fk_large()
{
    if (!fk_waluta())
        return AmountsIn::pln;
    switch (choose("Wybierz rodzaj waluty:", {"PLN", fk_symb_wa(), "Rezygnacja"})) {
    case 1:
        return AmountsIn::pln;
    case 2:
        return AmountsIn::currency;
    default:
        return {};
    }
}

void draw_sides(Window& window, AmountsIn in, ThirdColumn third, std::initializer_list<SidesRow> rows)
{
    // The third column is derived from the two amounts: debit 100 and credit 30 give 70 as a
    // difference and 130 as a sum.
    const bool sums = third == ThirdColumn::sum;
    // The headings take this row and the amounts start one below it, so five rows of amounts reach
    // down to top + 7.
    int row = window.area().top + 2;
    window.print(row, 4, in == AmountsIn::pln ? " PLN " : blank(fk_symb_wa()) ? " WALUTA " : " " + fk_symb_wa() + " ");
    window.print(row, 31, " WINIEN ");
    window.print(row, 54, "  MA  ");
    window.print(row, 72, sums ? " WN+MA " : " WN-MA ");
    for (const auto& [label, amounts] : rows) {
        window.print(++row, 2, label);
        window.print(row, 20, transform(amounts.debit), Colour::bold);
        window.print(row, 40, transform(amounts.credit), Colour::bold);
        window.print(row, 60, transform(amounts.debit + (sums ? amounts.credit : -amounts.credit)), Colour::bold);
    }
}

void show_until_key(std::string_view title, const std::function<void(Window&)>& draw)
{
    Window window{{13, 1, 21, 78}, title};
    draw(window);
    const Hints hints{"Nacis`nij dowolny klawisz ..."_t};
    read_key();
}

void Pokaz_cos(Window& panel, const table::FkKonta& account, const BalanceView& view)
{
    const Sides opening = opening_balance(account).in(view.in);
    const auto [earlier, month] = turnovers_for(account, view);
    // On a side with an opening balance of 100, earlier turnovers of 50 and 20 in the month, the
    // rows show 100, 50, 150, 20 and 170.
    draw_sides(panel, view.in, ThirdColumn::difference,
               {{"Bilans otwarcia  "_t, opening},
                {"Obroty poprzednie"_t, earlier},
                {"Otwarcie miesia`ca"_t, opening + earlier},
                {"Obroty biex`a`ce   "_t, month},
                {"Podsumowanie     "_t, opening + earlier + month}});
}

void Pokaz_cos(std::string_view title, const table::FkKonta& account, const BalanceView& view)
{
    show_until_key(title, [&](Window& window) { Pokaz_cos(window, account, view); });
}

}
