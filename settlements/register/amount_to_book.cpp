/*
 * Takes one settlement amount through a chain of questions and posts it to the book. z_do_ksieg()
 * first refuses what cannot be posted, then fills one BookEntry step by step: day and amount,
 * event, column, research costs, detail. The kind of amount and its sign decide whether revenue or
 * cost columns are offered. Nothing is posted before ksieguj() at the end, so leaving earlier has
 * no effect on the book.
 */
#include "settlements/register/amount_to_book.h"

#include "accounting/posting/posting_choice.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "records/detail_text.h"
#include "records/dictionaries.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"

#include <span>

namespace dorva {

namespace {

// One row of the column menu. Names and codes stand in the same row, so a position in the menu
// leads straight to the code.
struct Column {
    Text name;
    int code;
};
constexpr Column revenue[]{{"Wartos`c` sprzedanych towaro`w i usl`ug (7)"_t, book_column::sales},
                           {"Pozostal`y przychody (8)"_t, book_column::other_revenue}};
constexpr Column costs[]{{"Zakup towaro`w handlowych (10)"_t, book_column::goods},
                         {"Koszty uboczne zakupu (11)"_t, book_column::incidental},
                         {"Koszty reprezentacji i reklamy obje`te limitem (12)"_t, book_column::representation},
                         {"Pozostal`e wydatki (14)"_t, book_column::other_costs},
                         {"Koszty dzial`alnos`ci badawczo-rozwojowej (16)"_t, book_column::research}};

}

int Wyb_kol(std::string_view side, int proposed)
{
    const auto columns = side == side::receivable ? std::span<const Column>{revenue} : costs;
    Lines names;
    int preselected = 1, chosen = 0;
    for (const Column& column : columns) {
        names.push_back(column.name);
        // Menu positions count from 1, and the name has just been added, so size() is its
        // position: for `incidental` among the costs it is 2. A proposal that is not in the table
        // leaves the first row preselected.
        if (column.code == proposed)
            preselected = static_cast<int>(names.size());
    }
    // Asks again as long as the menu gives 0, so a column is chosen in the end and the index below
    // cannot become -1.
    while (chosen == 0)
        chosen = menu(names, "Wybierz kolumne` ksie`gi przychodo`w-rozchodo`w"_t, preselected);
    return columns[static_cast<std::size_t>(chosen - 1)].code;
}

namespace {

// Only the first obstacle found is reported. The limit itself, 999 999 999.99, is still accepted,
// and so is a negative amount that is not 0.
bool can_be_posted(const AmountToBook& amount)
{
    constexpr Money limit = Money::from_grosze(999'999'999'99);
    table::Dokument type;
    if (!find_document_type(type, p_przds(), p_zkld(), amount.dokument) || type.vivuvu() != "1")
        message({"Dokument " + trim(amount.dokument) + " nie ma znaczenia w module VIVUVU.",
                 "Przesyl` tego dokumentu jest niemox`liwy!"_t});
    else if (amount.kwota > limit)
        message("Przekroczenie zakresu. ksie`gowanie niemox`liwe !"_t);
    else if (amount.kwota == zero_zl)
        message("Kwota do zaksie`gowania jest ro`wna 0. Nie dokonano ksie`gowania !"_t);
    else
        return true;
    return false;
}

bool ask_day_and_amount(BookEntry& entry, const AmountToBook& amount)
{
    // A day that the caller gives is shown but cannot be edited. Otherwise the working day is only
    // a proposal, and the field cannot be left empty.
    const bool day_is_given = !amount.day.empty(), may_be_zero = amount.exchange_difference;
    if (!day_is_given)
        entry.data = working_day();
    Form form{{10, 25, 15, 56}, "Wprowadz`"_t, confirm_hints};
    form.field(12, 27, "Data ksie`gowania: "_t, entry.data).editable([=] { return !day_is_given; }).leave([&] {
        return !entry.data.empty();
    });
    form.field(14, 27, "Wartos`c`: "_t, entry.wartosc).picture(money_picture).leave([&] {
        // An exchange difference arrives here without its sign, which only chooses the side, so a
        // negative value is refused and 0 is allowed. Other amounts may be negative but not 0.
        return may_be_zero ? entry.wartosc >= zero_zl : entry.wartosc != zero_zl;
    });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

// Checks the description of research costs, which comes from a dictionary.
bool ok_bad_opis(std::string& text)
{
    // The dictionary opens only when the text is not yet one of its entries.
    const bool known = has_entry(research_costs, text) || pick_into(text, research_costs);
    if (!known)
        message({"Wprowadzany opis jest niepoprawny!", "Nalex`y wprowadzic` opis zgodny ze"_t, "sl`ownikiem opiso`w."_t});
    return known;
}

// Checks their deductible part; false after a message.
bool ok_bad_odl(const BookEntry& entry)
{
    const bool fits = entry.wart_dod <= entry.wartosc;
    if (!fits)
        message({"Koszty badawczo-rozwojowe do odliczenia od podstawy opodatkowania",
                 "nie moga` byc` wie`ksze nix` kwota wprowadzona do ewidencji!"_t});
    return fits;
}

// Asks for that description and that part.
void daj_badania(BookEntry& entry)
{
    // Proposes the whole amount as deductible. The user can lower it only where rr_bad_odl()
    // permits.
    entry.wart_dod = entry.wartosc;
    entry.badan_opis = std::string(50, ' ');
    Form form{{13, 10, 19, 70},
              "Edycja koszto`w dzial`alnos`ci badawczo-rozwojowej"_t,
              "Enter/Ctrl_W-Potwierdzenie,F2-Sl`ownik opiso`w,Esc-Rezygnacja"_t};
    form.label(15, 23, "Koszty badawczo-rozwojowe  (16)", Colour::bold);
    // The description may stay blank; anything typed must be in the dictionary.
    form.field(16, 13, "Opis ", entry.badan_opis).on(key::f2, [&] { pick_into(entry.badan_opis, research_costs); }).leave([&] {
        return blank(entry.badan_opis) || ok_bad_opis(entry.badan_opis);
    });
    form.label(17, 13, "Wartos`c` w ewidencji"_t);
    form.shown(17, 47, [&] { return transform(entry.wartosc); });
    form.field(18, 13, "Wartos`c` odliczana"_t, entry.wart_dod)
        .at(18, 47)
        .picture(money_picture)
        .editable([] { return rr_bad_odl(); })
        .leave([&] { return ok_bad_odl(entry); });
    form.run();
}

}

std::optional<int> z_do_ksieg(const AmountToBook& amount)
{
    // 0 stands for a refusal that the user has been told of, and an empty result for giving up.
    // Callers must keep the two apart.
    if (!can_be_posted(amount))
        return 0;
    BookEntry entry{.data = amount.day,
                    .dokument = amount.dokument,
                    .nr_dowodu = amount.nr_dowodu,
                    .kontrahent = amount.kontrahent,
                    .wartosc = amount.exchange_difference ? abs(amount.kwota) : amount.kwota};
    if (!ask_day_and_amount(entry, amount))
        return {};

    entry.opis = choose_event(orr, orr_opis);

    // A positive exchange difference changes sides. For a receivable, +50 gives is_revenue = (true
    // != true), so costs are offered, while -50 stays with revenue. For a payable, +50 is offered
    // revenue.
    const bool other_side = amount.exchange_difference && amount.kwota > zero_zl;
    const bool is_revenue = (amount.oper_kier == side::receivable) != other_side;
    const bool is_traded = !amount.exchange_difference && !is_interest_or_note(amount.dokument);
    // The caller's column counts only for a sale or a purchase. Differences, interest and notes
    // are proposed the remaining revenue or costs.
    const int proposed = is_traded ? amount.column : is_revenue ? book_column::other_revenue : book_column::other_costs;
    entry.kolumna = Wyb_kol(is_revenue ? side::receivable : side::payable, proposed);
    if (entry.kolumna == book_column::research && entry.wartosc != zero_zl)
        daj_badania(entry);
    entry.szczegol = Daj_szcz();
    // Asked as late as possible, directly before posting. Without a function there is no check.
    if (amount.is_still_due && !amount.is_still_due())
        return 0;
    const int position = ksieguj(entry);
    // Only a position above 0 is announced as posted; any other goes back to the caller without a
    // message from here.
    if (position > 0)
        message({"Zaksie`gowano kwote`:  "_t + amount_text(entry.wartosc) + " .", "Pozycja ksie`gi: "_t + str(position)});
    return position;
}

}
