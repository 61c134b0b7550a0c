#include "contractors/debt.h"

#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/console/terminal.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

namespace dorva {

std::optional<Money> obl_zadluzenie(std::string_view contractor)
{
    Money debt;
    table::Rozrach document;
    Range unpaid = document.by_contractor_and_number.range(p_przds, p_zkld, contractor).where([&] {
        return document.do_zaplaty() != zero_zl;
    });
    std::vector<std::string> accepted; // last rates that the user takes for later days too
    while (unpaid.next()) {
        const bool receivable = document.oper_kier() == "s";
        Money amount = document.do_zaplaty();
        if (!is_pln(document.waluta())) {
            const auto rate = dobra_wal({.currency = document.waluta(), .day = document.data_dok()}, &accepted);
            if (!rate)
                return {};
            amount = round2(amount * (receivable ? rate->sell : rate->buy));
        }
        debt += receivable ? amount : -amount;
    }
    return debt;
}

void show_debt(const table::Kontrahe& contractor)
{
    if (!_brv_rozrach())
        return message("Nie mox`na obliczyc` zadl`ux`enia dla kontrahenta !"_t);
    const auto debt = obl_zadluzenie(contractor.kontrahent());
    if (!debt)
        return message("Zadl`ux`enie nie zostal`o obliczone !"_t);
    const Money limit = contractor.limit_z(), rest = limit - *debt;

    Window window{{11, 22, 16, 60}, "Zadl`ux`enie"_t};
    const auto tell = [&](int row, Text label, Money amount) {
        window.print(row, 24, label);
        window.print(row, 44, transform(amount, "999999999999.99"), Colour::bold);
    };
    tell(13, "Limit:"_t, limit);
    tell(14, "Wartos`c` zadl`ux`enia:"_t, *debt);
    tell(15, rest >= zero_zl ? "Do wykorzystania:"_t : "Przekroczenie:"_t, abs(rest));
    const Hints hints{"Nacis`nij dowolny klawisz..."_t};
    read_key();
}

}
