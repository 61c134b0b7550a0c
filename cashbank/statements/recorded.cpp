/*
 * Keeps the recorded statements of an account and works out balances from them. daj_sald_pocz
 * joins the two halves: DajPopWyc finds the last closing balance, and DajObr adds the turnover
 * since then.
 */
#include "cashbank/statements/recorded.h"

#include "cashbank/registers/turnover.h"
#include "platform/text/text.h"
#include "records/next_number.h"
#include "suite/ask.h"

namespace dorva {

bool refresh_bank(table::Kasa& kasa)
{
    look_anew();
    kasa.refresh();
    return !kasa.deleted() || refuse({"Bank " + trim(kasa.skrot()) + " zostal` usunie`ty na innym stanowisku!"_t});
}

bool append_statement(Transaction& change, const table::Kasa& kasa, table::Wyciag& statement)
{
    if (!change.append(statement))
        return false;
    // The account's key is passed along because the new record does not hold it yet; the lines
    // below fill it in.
    statement.wyciag = Szukaj_odn(statement.by_running_number, statement.wyciag, kasa.przeds, kasa.zaklad, kasa.numer_ks);
    statement.przeds = kasa.przeds;
    statement.zaklad = kasa.zaklad;
    statement.numer_ks = kasa.numer_ks;
    return true;
}

std::optional<Money> DajObr(const table::Kasa& kasa, Date from, Date to)
{
    const std::string since = from.empty() ? std::string{"pocza`tku"_t} : from.text();
    const Turnover turnover = turnover_of(kasa, {from, to}, "obliczanie obroto`w od "_t + since + " do " + to.text() + "...");
    // A count that was stopped gives nothing, never a partial sum.
    return turnover.complete ? std::optional{turnover.net()} : std::nullopt;
}

Closing DajPopWyc(const table::Kasa& kasa, Date day)
{
    table::Wyciag statement;
    // A statement that ends on `day` itself does not count.
    of_account(statement.by_last_day, kasa).where([&] { return statement.data_k() < day; }).last();
    return {statement.data_k(), statement.saldo_k()};
}

std::optional<Money> daj_sald_pocz(const table::Kasa& kasa, Date day)
{
    const Closing previous = DajPopWyc(kasa, day);
    // If the previous statement closed on the 10th with 500 and `day` is the 15th, the turnover of
    // the 11th to the 14th is added: 120 makes 620.
    const auto since = DajObr(kasa, previous.day + 1, day - 1);
    return since ? std::optional{previous.balance + *since} : std::nullopt;
}

}
