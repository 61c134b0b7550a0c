/*
 * Prints the registers of one type, with their address, contact and balance data, in an order and
 * with columns that the user can choose. Wydr_kas() binds the columns to one table record and
 * gives the report a range for each order; Gen_walute() serves as the picker for conditions on the
 * currency column.
 */
#include "cashbank/reports/register_list.h"

#include "cashbank/registers/registers.h"
#include "currency/rate_register.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/text/number.h"
#include "suite/parameters.h"

namespace dorva {

// Empty when no rate was picked, so the caller can tell that from a chosen currency.
std::optional<std::string> Gen_walute()
{
    const auto rate = pick_rate();
    return rate ? std::optional{rate->currency} : std::nullopt;
}

// The type sets both the title and the range, so one function serves the different kinds of
// register.
void Wydr_kas(std::string_view typ)
{
    table::Kasa k;
    if (!open_tables({&k}))
        return;
    Report report{".kib", {"Wykaz "_t + words_for(typ).plural_genitive}};
    // The four orders share the same leading key values, so changing the order sorts the list
    // differently but leaves the same registers in it.
    const auto offer = [&](Text name, Order& order) { report.order(name, [&] { return order.range(p_przds, p_zkld, typ); }); };
    offer("Skro`tu"_t, k.by_short_name);
    offer("Nazwy"_t, k.by_name);
    offer("Waluty i skro`tu"_t, k.by_currency_and_short_name);
    offer("Waluty i nazwy"_t, k.by_currency_and_name);

    report.column("Skro`t"_t, k.skrot);
    report.column("Nazwa", k.nazwa);
    report.column("Waluta", k.waluta).picker(Gen_walute);
    report.column("Miasto", k.miasto);
    report.column("Kod pocztowy", k.kod).picture(postal_picture);
    // The pairs hold references to the fields, not copies of their text, so the columns are
    // registered on the record itself.
    const std::pair<std::string_view, const TextField&> texts[]{
        {"Poczta", k.poczta},  {"Ulica", k.ulica},    {"Nr domu", k.nr_d},   {"Skrytka pocztowa", k.skrytka},
        {"Telefon 1", k.tel1}, {"Telefon 2", k.tel2}, {"Telefon 3", k.tel3}, {"Telex 1", k.tlx1},
        {"Telex 2", k.tlx2},   {"Telex 3", k.tlx3},   {"Fax 1", k.fax1},     {"Fax 2", k.fax2},
        {"Fax 3", k.fax3},     {"Nr konta", k.konto}};
    for (const auto& [heading, field] : texts)
        report.column(heading, field);
    report.column("Wartos`c` otwarcia"_t, k.otwarcie);
    report.column("Stan minimalny", k.limit);
    report.column("Data ost. aktualizacji", k.data_ksg);
    report.column("Aktualny stan", k.stan);

    report.list([&](Browse& list) {
        list.column("Skro`t"_t, k.skrot);
        list.column("Nazwa", k.nazwa);
    });
    // Amounts in different currencies cannot be added up, so the totals are kept by currency.
    report.totals_by([&] { return k.waluta(); });
    report.caption([&] { return "Skro`t: "_t + k.skrot(); });
    report.print({"Skro`t"_t, "Waluta"});
}

}
