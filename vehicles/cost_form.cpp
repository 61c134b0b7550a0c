/*
 * Takes a vehicle's cost item through two windows, the item's data and then its amount, and hands
 * the result to store_item, which locks, numbers and commits it. The fields write to a detached
 * copy and to a LedgerLookup, and the cursor's record receives the values in one callback that
 * runs after the locks are held. The remaining functions turn a stored item into text, for the
 * panel below the list and for the printed statement. Both look up the contractor or description
 * by the number or code that the item holds.
 */
#include "vehicles/cost_form.h"

#include "contractors/contractors.h"
#include "contractors/picks.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/ledger_settings.h"
#include "tables/opis.h"
#include "vehicles/lookups.h"
#include "vehicles/vehicles.h"

namespace dorva {

namespace {

// The item holds just a code, so the text is sought through a cursor local to this call. Fitting
// to the size of opis_zdarz gives the form a buffer as wide as the field, whatever length display
// returns.
std::string description_text(const table::ZestSam& cost)
{
    table::Opis description;
    description.by_code.seek(cost.opis);
    return fit(display(description.opis_zdarz()), description.opis_zdarz().size());
}

// A second window over the first form. Esc gives false, which makes the accept step of that form
// fail before anything is stored.
bool ask_amount(MoneyField& amount)
{
    Form form{{11, 20, 14, 60}, "Koszt", confirm_hints};
    form.field(13, 26, "Kwota koszto`w: "_t, amount).picture(vehicle_amount_picture);
    return form.run() != key::esc;
}

}

bool costs_have_document_types()
{
    return qenconfig() == program::accounting || kk_typ_dow() == 1;
}

bool edycja_p_sam(table::ZestSam& cost, const VehicleMonth& month, bool zmiana)
{
    // The form writes here and not to the cursor's record, so leaving with Esc has nothing to undo
    // in `cost`.
    auto edited = detached(cost);
    if (!zmiana) { // the document of the month's last item is proposed
        // A separate cursor goes to the month's last item, because the contractor and description
        // of `cost` are still read further down.
        table::ZestSam last{cost};
        items_of_month(last, month.vehicle.nr_rej(), month.period).last();
        edited.clear();
        edited.dokument = last.dokument;
        edited.nr_dowodu = last.nr_dowodu;
    }
    int day = zmiana ? cost.data().day() : 1;
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, cost.kontrahent);
    // For a new item the contractor and description come from `cost`, but the document symbol
    // comes from `edited`, thus from the month's last item.
    LedgerLookup named{.m_opis = description_text(cost),
                       .m_skrot = contractor.skrot(),
                       .m_kontrahent = contractor.kontrahent(),
                       .m_dokument = edited.dokument()};

    Form form{{3, 2, 9, 75}, zmiana ? "Edycja" : "Nowy", "F2/F3/F4-Sl`owniki,"_t + confirm_hints};
    // The day is checked against the length of the month: 29 is accepted in February 2024 and
    // refused in February 2023. Year and month come from the period, so an edit can't move an item
    // to another month.
    form.field(5, 3, "Dzien`: "_t, day).picture("99").leave([&] { return day >= 1 && day <= last_day(month.period).day(); });
    form.label(5, 17, "Nr dowodu:");
    if (costs_have_document_types())
        form.field(5, 28, "", named.m_dokument).leave([&] { return m_dokument(named.m_dokument, false, true); });
    form.field(5, 32, "", edited.nr_dowodu).picture("@S43");
    auto& short_code = contractor_field(form, 6, 3, "Kontrahent: ", named.m_skrot, named.m_kontrahent);
    form.field(7, 3, "Opis : ", named.m_opis).leave([&] { return m_opis(named.m_opis); });
    form.field(7, 43, "", edited.szczegol).picture("@S30");
    form.field(8, 3, "Uwagi: ", edited.uwagi).picture("@S60");
    // `pressed` is captured by value because the handlers run after the loop variable is gone;
    // what they capture by reference lives until form.run returns.
    for (const int pressed : {key::f2, key::f3, key::f4}) {
        const auto open_list = [&, pressed] { f_tools(form, named, "zest_sam", pressed); };
        form.on(pressed, open_list);
        short_code.on(pressed, open_list); // the keys mean other lists here than in other forms
    }
    form.abandon(leave_form);
    form.accept([&] {
        if (blank(named.m_opis))
            return refuse({"Opis zdarzenia gospodarczego musi byc` wypel`niony !"_t});
        if (!ask_amount(edited.kwota))
            return false;
        table::Opis description;
        // Sought again although the field was checked on leaving it, because this record supplies
        // the code to store and is the one locked below. On failure the text is blanked at its
        // full width, which keeps the size of the field's buffer.
        if (!description.by_text.seek(named.m_opis)) {
            named.m_opis = fit("", named.m_opis.size());
            return refuse({"Wybrany opis zdarzenia gospodarczego nie wyste`puje w bazie !"_t});
        }
        const auto fill = [&] {
            cost.dokument = costs_have_document_types() ? named.m_dokument : "";
            cost.nr_dowodu = edited.nr_dowodu;
            cost.kontrahent = named.m_kontrahent;
            cost.opis = description.opis;
            cost.szczegol = edited.szczegol;
            cost.kwota = edited.kwota;
            cost.uwagi = edited.uwagi;
        };
        // The contractor and the description are locked in the transaction that stores the item.
        // If either lock fails, store_item gives up before it changes the month's status or the
        // item.
        return store_item(cost, month, zmiana, day, fill, [&](Transaction& change) {
            return lock_contractor(change, named.m_kontrahent) && change.lock(description);
        });
    });
    return form.run() != key::esc;
}

void rzuc_opis_a(Window& panel, const table::ZestSam& cost)
{
    for (int row = 17; const Text label : {"Dzien`:        Nr dowodu:"_t, "Kontrahent:"_t, "Opis :"_t, "Uwagi:"_t})
        panel.print(row++, 3, label);
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, cost.kontrahent);
    // Without a short code the separator goes too: "ABC, Name" becomes "Name".
    const std::string short_code = contractor.skrot.empty() ? "" : trim(contractor.skrot()) + ", ";
    panel.print(17, 10, str(cost.data().day(), 2), Colour::bold);
    panel.print(17, 28, cost.dokument() + first(cost.nr_dowodu(), 47), Colour::bold);
    panel.print(18, 15, short_code + first(contractor.nazwa(), 40), Colour::bold);
    panel.print(19, 11, first(cost_description(cost), 61), Colour::bold);
    panel.print(20, 10, first(cost.uwagi(), 60), Colour::bold);
}

std::string cost_description(const table::ZestSam& cost)
{
    return trim(description_text(cost)) + ' ' + trim(cost.szczegol());
}

}
