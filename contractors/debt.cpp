/*
 * Adds up what a contractor still has to pay, less what is owed to him, and shows it against his
 * credit limit. obl_zadluzenie() goes through his settlement documents, converts foreign amounts
 * to zlotys and marks the result incomplete if it has to stop. show_debt() displays only a
 * complete result.
 */
#include "contractors/debt.h"

#include "currency/conversion.h"
#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

namespace dorva {

Debt obl_zadluzenie(std::string_view contractor, Counted counted)
{
    Debt debt;
    table::Rozrach document;
    Range documents = document.by_contractor_and_number.range(p_przds, p_zkld, contractor);
    if (!_brv_rozrach() || documents.empty())
        return debt;
    Progress progress{"obliczenie nalex`nos`ci z rozrachunkow ..."_t};
    const Hints hints{"Esc-przerwanie"};
    const Date today = Date::today();
    std::vector<std::string> accepted; // last rates that the user takes for later days too
    for (std::size_t done = 0, total = documents.count(); documents.next(); progress.show(++done, total)) {
        const bool receivable = document.oper_kier() == side::receivable, overdue = document.data_plat() < today;
        Money amount = document.do_zaplaty();
        // Settled documents count for nothing, not even as overdue. A document due today is not
        // overdue yet.
        if (amount == zero_zl || (counted == Counted::overdue && !overdue))
            continue;
        debt.overdue |= overdue;
        if (!is_pln(document.waluta())) {
            // Receivables are converted at the selling rate and payables at the buying rate: 100
            // receivable at 4.00 and 50 payable at 3.80 give 400 - 190 = 210 zl.
            const auto rate = dobra_wal({.currency = document.waluta(), .day = document.data_dok()}, &accepted);
            const auto zloty = rate ? converted_amount(amount * (receivable ? rate->sell : rate->buy)) : std::nullopt;
            if (!zloty)
                return {debt.amount, debt.overdue, false};
            amount = *zloty;
        }
        if (progress.interrupted())
            return {debt.amount, debt.overdue, false};
        debt.amount += receivable ? amount : -amount;
    }
    return debt;
}

void show_debt(const table::Kontrahe& contractor)
{
    // Asked here as well, because obl_zadluzenie() returns a complete zero without the settlements
    // program, which would look like no debt.
    if (!_brv_rozrach())
        return message("Nie mox`na obliczyc` zadl`ux`enia dla kontrahenta !"_t);
    const Debt debt = obl_zadluzenie(contractor.kontrahent());
    if (!debt.complete)
        return message("Zadl`ux`enie nie zostal`o obliczone !"_t);
    // With a limit of 1000 and a debt of 1200 the rest is -200, shown as 200 over the limit. A
    // negative debt, where payables prevail, raises the rest above the limit.
    const Money limit = contractor.limit_z(), rest = limit - debt.amount;

    Window window{{11, 22, 16, 60}, "Zadl`ux`enie"_t};
    const auto tell = [&](int row, Text label, Money amount) {
        window.print(row, 24, label);
        window.print(row, 43, str(amount, 16, 2), Colour::bold);
    };
    tell(13, "Limit:"_t, limit);
    tell(14, "Wartos`c` zadl`ux`enia:"_t, debt.amount);
    tell(15, rest >= zero_zl ? "Do wykorzystania:"_t : "Przekroczenie:"_t, abs(rest));
    const Hints hints{"Nacis`nij dowolny klawisz..."_t};
    read_key();
}

}
