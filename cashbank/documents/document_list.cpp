/*
 * Builds the columns of a document browse and shows what lies behind one document: its details,
 * its contractor and the settlement documents that it paid. The columns read `document`, the
 * cursor of the same DocumentList, so they follow the row on which it stands. The functions below
 * them take a document by const reference and look up related rows through table objects of their
 * own. show_rozrach tries up to three searches, the later ones only when the earlier found
 * nothing.
 */
#include "cashbank/documents/document_list.h"

#include "cashbank/documents/sending.h"
#include "cashbank/registers/registers.h"
#include "contractors/contractor_card.h"
#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "tables/kontrahe.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

namespace dorva {

Browse::Column& DocumentList::add_number(std::size_t width)
{
    return list.column("Symbol i nr",
                       [this, width] { return document.dokument() + "-" + rtrim(first(document.nr_dowodu(), width)); });
}

Browse::Column& DocumentList::add_date()
{
    return list.column("Data", document.data_ksg);
}

Browse::Column& DocumentList::add_paid_document()
{
    return list.column("Dokum. zewn.", [this] { return document.dok_zewn() + "-" + daj_nr_15(document.nr_zewn(), 9, true); });
}

Browse::Column& DocumentList::add_amount()
{
    return list.column("Kwota", document.kwota).picture("999999999999.99").in_first_view();
}

void DocumentList::add_searched()
{
    const std::pair<std::string_view, const Field&> texts[]{{"Symbol dok.", document.dokument},
                                                            {"Nr dok.", document.nr_dowodu},
                                                            {"Symbol dok. zewn.", document.dok_zewn},
                                                            {"Nr dok. zewn.", document.nr_zewn},
                                                            {"Operator", document.operator_},
                                                            {"Opis", document.tresc},
                                                            {"Uwagi", document.uwagi}};
    for (const auto& [heading, field] : texts)
        list.column(heading, field).hidden();
    // The search sees dates in their key form, not in the text form that Show_dok prints.
    list.column("Data wpr.", [this] { return document.data_ksg().key(); }).hidden();
    list.column("Data dok. zewn.", [this] { return document.data_zewn().key(); }).hidden();
}

void Show_dok(Window& panel, const table::KasaObr& document)
{
    // `row` goes up before a line is written, so the five lines fill the rows top + 1 to top + 5.
    // `column` carries the end of one label and value to the next `tell`, and each new line sets
    // it back to 2.
    int row = panel.area().top, column = 0;
    const auto tell = [&](Text label, std::string_view value) { column = panel.labelled(row, column, label, value); };
    const auto tell_below = [&](Text label, std::string_view value) {
        ++row;
        column = 2;
        tell(label, value);
    };
    // Anything but exactly "T", an empty mark included, reads as "Nie".
    const auto yes_or_no = [](const TextField& status) { return status() == "T" ? "Tak" : "Nie"; };

    table::Kontrahe contractor;
    contractor.by_number.seek(document.przeds, document.kontrahent);
    constexpr std::size_t room = 44;
    const std::string paid = trim(document.dok_zewn() + " " + document.nr_zewn());
    tell_below("Kontrahent: "_t, contractor.skrot() + " " + fit(contractor.nazwa(), 50));
    tell_below("Dokument zewne`trzny: "_t, shortened(paid, room) + " " + document.data_zewn().text());
    tell_below("Tres`c`: "_t, document.tresc());
    tell_below("Uwagi: "_t, first(document.uwagi(), room));
    tell("     Automatycznie: "_t, yes_or_no(document.status3));
    tell_below("Przesl`ano do FK: "_t, yes_or_no(document.status1));
    tell("  do rozrachunko`w: "_t, yes_or_no(document.status2));
    tell("  Operator: "_t, document.operator_());
}

void show_contractor_of(const table::KasaObr& document)
{
    table::Kontrahe contractor;
    contractor.by_number.seek(document.przeds, document.kontrahent);
    show_kontrah(contractor);
}

// Documents paid together name the cash document. One paid alone does not: there the cash document names the paid one.
void show_rozrach(const table::KasaObr& document)
{
    table::Dokument type;
    find_document_type(type, document);
    table::Rozrach paid;
    Lines lines;
    // Reads the rows through `paid`, so a range given to it must be one of that same table object.
    const auto add = [&](Range found) {
        while (found.next())
            lines.push_back(" " + paid.dokument() + "-" + paid.nr_dowodu() + " " + paid.data_dok().text() + " ");
    };
    add(paid.by_external_document.range(document.przeds, document.zaklad, type.oper_kier, document.dokument, document.nr_dowodu,
                                        document.data_ksg));
    // A document sent by F8 has no such link. Its payments name it in their remarks, or else it names what it pays.
    const bool is_only_sent = lines.empty() && document.status2() == "T";
    const std::string remark = payment_remark(document);
    table::Platnosc payment;
    // `is_only_sent` comes first in the loop condition, so no payment is read for a document that
    // is linked or was not sent. It was fixed before the loops and does not change as lines
    // arrive: payments of both directions are searched, and several may match. A stored remark is
    // compared over its own length, so the expected text may be longer than what the payment
    // holds.
    for (const std::string_view side : {direction::receipt, direction::payout})
        for (Range of_day = payment.by_contractor_and_date.range(document.przeds, document.zaklad, side, document.kontrahent,
                                                                 document.data_ksg);
             is_only_sent && of_day.next();)
            if (payment.uwagi().starts_with(first(remark, payment.uwagi().size())))
                add(paid.by_link.range(payment.przeds, payment.zaklad, payment.rozr_odn));
    // Here the list is tested again for each direction, so a match among receipts ends the search
    // before payouts. Symbol, number and contractor choose the range, and the date then picks
    // among equal numbers.
    for (const std::string_view side : {direction::receipt, direction::payout})
        if (is_only_sent && lines.empty())
            add(paid.by_number
                    .range(document.przeds, document.zaklad, side, document.dok_zewn, document.nr_zewn, document.kontrahent)
                    .where([&] { return paid.data_dok() == document.data_zewn(); }));
    if (lines.empty())
        message("Brak danych");
    else
        menu(lines, " Symbol, nr i data dokumentu ");
}

}
