/*
 * Builds, names, registers and posts the charges that interest documents and notes have in common.
 * A caller makes the record in memory with new_charge(), fills in its number and value, stores it
 * with append_charge() inside its own transaction, and calls post_charge() with the result. The
 * search for a namesake serves both the caller's early question to the user and the last check
 * while storing.
 */
#include "settlements/interest/charges.h"

#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "settlements/register/registration.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"

namespace dorva {

std::string charge_symbol(bool is_note, std::string_view side, std::string_view currency)
{
    using namespace settlement_type;
    // The currency matters for notes alone; any currency other than "PLN", an empty one too, gives
    // the symbol of the foreign note.
    return std::string{(!is_note ? interest : currency == "PLN" ? note : foreign_note).symbol(side)};
}

std::optional<NewNumber> Ost_dok_noty(bool is_note, std::string_view side, std::string_view currency)
{
    const std::string symbol = trim(charge_symbol(is_note, side, currency)), about = "Dla dokumentu o symbolu " + symbol + " ";
    const bool is_foreign = currency != "PLN";
    table::Dokument type;
    // The first failed check gives the message, and the later ones are not reached. The direction
    // must match the side, the type must be a regular document, and a note's type must agree with
    // the currency on being foreign.
    if (!find_document_type(type, p_przds(), p_zkld(), symbol))
        message("Brak dokumentu o symbolu " + symbol + " !");
    else if (type.oper_kier() != side)
        message({about, "ustawiono niewlas`ciwy kierunek dokumentu."_t,
                 "Wl`as`ciwy kierunek to \""_t + (side == side::receivable ? "sprz`dax`"_t : "zakup"_t) + "\" !"});
    else if (type.rozrach() != settlement_meaning::regular)
        message({about, "ustawiono niewlas`ciwy status dla ROZRACHUNKO`W."_t, "Wl`as`ciwy status to \"dok. zwykl`y\" !"_t});
    else if (is_note && type.dewizy() != (is_foreign ? "1" : "0"))
        message({about, "ustawiono niewlas`ciwy status \"Czy dok. dewizowy:\"."_t,
                 "Nalex`y go zmienic` na "_t + (is_foreign ? "\"TAK\"" : "\"NIE\"") + " !"});
    else
        return NewNumber{type.szablon(), type.nr_dow_os() + 1};
    return {};
}

bool czy_nal(Date last_day, Date due)
{
    return last_day > due || refuse({"Data naliczania odsetek powina byc` po`z`niejsza nix` data "_t + due.text() + " !"});
}

bool sprawdz_date(Date pay_by, Date last_day)
{
    if (pay_by.empty())
        return refuse({"Data pl`atnos`ci nie mox`e byc` pusta !"_t});
    return pay_by >= last_day || refuse({"Data pl`atnos`ci powinna byc` po`z`niejsza nix` data naliczania odsetek !"_t});
}

table::Rozrach new_charge(bool is_note, const table::Rozrach& document, Date last_day)
{
    // A detached copy keeps the document's own cursor and record out of this; clear() then drops
    // every value, and what the charge shares with the document is put back below. The number,
    // value and base are left to the caller.
    table::Rozrach charge = detached(document);
    charge.clear();
    charge.przeds = document.przeds;
    charge.zaklad = document.zaklad;
    charge.oper_kier = document.oper_kier;
    charge.kontrahent = document.kontrahent;
    charge.waluta = document.waluta;
    charge.dokument = charge_symbol(is_note, document.oper_kier(), document.waluta());
    charge.data_dok = last_day;
    charge.data_plat = last_day + rr_dni();
    return charge;
}

bool find_namesake(const table::Rozrach& charge, table::Rozrach& other)
{
    // The journal tells namesakes of a year apart by their bases only: without one, a posting would replace the other's.
    const auto is_alike_in_journal = [&] {
        // Matters for collective documents, which have no base: two of them in one year clash even
        // in different currencies, but only under full accounting.
        return charge.nr_dow_r.empty() && other.nr_dow_r.empty() && other.data_dok().year() == charge.data_dok().year() &&
               keeps_full_accounting();
    };
    return other.by_contractor_and_number
        .range(charge.przeds, charge.zaklad, charge.kontrahent, charge.oper_kier, charge.dokument, charge.nr_dowodu)
        .where([&] { return other.waluta() == charge.waluta() || is_alike_in_journal(); })
        .first();
}

bool append_charge(Transaction& change, const table::Rozrach& charge, table::Rozrach& stored)
{
    // The search runs before the new record takes the charge's name, so that it does not find that
    // record as its own namesake. On false the caller must not commit.
    if (table::Rozrach other; !change.append(stored) || find_namesake(charge, other))
        return false;
    stored.take(charge);
    stored.do_zaplaty = charge.wartosc;
    stored.rozr_odn = free_link_number(charge);
    return true;
}

void post_charge(const table::Rozrach& charge, const std::string& question, const PostedDocument& source, const RateOfDay& rate)
{
    if (!goes_to_journal(question))
        return;
    // Without a conversion to zloty nothing is posted. A charge of 100 in a foreign currency at a
    // rate of 4.30 goes out as 100 in `wart_w_dew` and 430 in `wartosc`; one in PLN has zero in
    // the former.
    if (const auto zloty = przelicz_na_zl(charge.wartosc(), rate, charge.oper_kier()))
        do_efki({.operacja = "r",
                 .kontrahent = charge.kontrahent(),
                 .dokument = charge.dokument(),
                 .nr_dowodu = charge.nr_dowodu(),
                 .data_ksg = charge.data_dok(),
                 .dok_zewn = source.dokument,
                 .nr_zewn = source.nr_dowodu,
                 .data_zewn = source.day,
                 .waluta = charge.waluta(),
                 .wart_w_dew = is_pln(charge.waluta()) ? zero_zl : charge.wartosc(),
                 .amounts = SettlementAmounts{.wartosc = zloty->amount},
                 .roads = settlement_roads()});
}

}
