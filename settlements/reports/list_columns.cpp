/*
 * Declares to a report the columns it can print, chosen by the kind of list, and supplies the
 * lookups behind some of them. Przyg_1 is called once, before the report runs, and ties columns to
 * fields and functions of one ListedRecords. The values are read as lines are printed, so the
 * caller has to place the cursors for each line first. daj_plat_knt does that for a payment's
 * document and cash document, and daj_z_nagl fetches a remark through a cursor of its own.
 */
#include "settlements/reports/list_columns.h"

#include "contractors/contractor_fields.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "platform/print/report.h"
#include "settlements/register/amounts.h"
#include "settlements/reports/amounts_due.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/naglowek.h"

#include <optional>

namespace dorva {

// The columns refer to `records` and hold no copies, so it must stay in place as long as the
// report is used. The day is read the same way: one entered after this call still governs the
// amounts.
void Przyg_1(Report& report, ListedRecords& records, ListKind kind, bool by_contractor, std::string_view direction)
{
    const table::Kontrahe& contractor = records.contractor;
    const table::Rozrach& document = records.document;
    const table::Platnosc& payment = records.payment;
    const PaymentSums& sums = records.sums;
    const Date& day = records.stan_data;

    // In a list by contractor all these columns belong to the lines below the contractor.
    const auto offer = [&](std::string_view kinds, Text heading, auto&& value) -> std::optional<Report::Column> {
        // `kinds` is a set of ListKind letters: "PD" offers the column to payments and
        // prepayments, and an empty set offers it to no list. Without a column the result is
        // empty, which symbol() and sum() test before they add to it.
        if (kinds.find(static_cast<char>(kind)) == kinds.npos)
            return {};
        Report::Column column = report.column(heading, std::forward<decltype(value)>(value));
        return by_contractor ? column.of_detail() : column;
    };
    const auto symbol = [&](std::string_view kinds, Text heading, const TextField& field) {
        if (auto column = offer(kinds, heading, field))
            column->picker([] { return daj_dokum(); });
    };
    const auto sum = [&](Text heading, auto&& value) {
        if (auto column = offer("B", heading, std::forward<decltype(value)>(value)))
            column->not_totalled();
    };
    // A list of documents by contractor places the payment cursor on one payment of each document,
    // so apart from the date the payment columns are kept for the list that has payments as its
    // details.
    const std::string_view with_payments = by_contractor ? "" : "R";

    symbol("R", "Dokument"_t, document.dokument);
    offer("R", "Numer dowodu"_t, document.nr_dowodu);
    offer("R", "Data dokumentu"_t, document.data_dok);
    offer("R", "Data pl`atnos`ci"_t, document.data_plat);
    offer("R", "Forma pl`atnos`ci"_t, document.forma_plat);
    offer("R", "Wartos`c` dokumentu"_t, document.wartosc);
    offer("R", "Pozostal`o do zapl`aty (biex`a`ca)"_t, [&] { return poz_do_zap(document); });
    offer("R", "Waluta"_t, document.waluta);
    offer("R", "Uwagi o rozrachunku"_t, document.uwagi);
    symbol("R", "Dokument podstawowy"_t, document.dokument_r);
    offer("R", "Numer dokumentu podstawowego"_t, document.nr_dow_r);
    offer("R", "Kwota zapl`acona (biex`a`ca)"_t, [&] { return document.wartosc() - document.do_zaplaty(); });
    offer("R", "Pozostal`o do zapl`aty do dnia \"Stan na dzien`\""_t, [&] { return Daj_st_z_kor(document, day); });
    // A document dated after the day shows zero. Otherwise it is the value less what was still to
    // pay: of 100 with 30 open on the day, 70.
    offer("R", "Kwota zapl`acona do dnia \"Stan na dzien`\""_t,
          [&] { return document.data_dok() <= day ? document.wartosc() - Daj_st_z_kor(document, day, true) : zero_zl; });
    offer("R", "Data zapl`aty dokumentu"_t, payment.data_zapl);
    offer(with_payments, "Kwota zapl`acona"_t, payment.kwota);
    offer(with_payments, "Forma zapl`aty"_t, payment.forma_zapl);
    offer(with_payments, "Uwagi o zapl`acie"_t, payment.uwagi);

    symbol("P", "Dokument"_t, payment.dokument);
    offer("P", "Numer dowodu"_t, payment.nr_dowodu);
    offer("P", "Data zapl`aty dokumentu"_t, payment.data_zapl);
    offer("P", "Forma zapl`aty"_t, payment.forma_zapl);
    offer("P", "Kwota zapl`acona"_t, payment.kwota);
    offer("D", "Data przedpl`aty"_t, payment.data_zapl);
    offer("D", "Kwota przedpl`aty"_t, payment.kwota);
    offer("PD", "Waluta"_t, payment.waluta);
    offer("D", "Uwagi o przedpl`acie"_t, payment.uwagi);
    offer("P", "Uwagi o zapl`acie"_t, payment.uwagi);
    // From here on the payment lists show fields of the document that was paid, which has to be
    // looked up for each payment before the line is printed.
    offer("P", "Wartos`c` dokumentu"_t, document.wartosc);
    offer("P", "Pozostal`o do zapl`aty (biex`a`ca)"_t, [&] { return poz_do_zap(document, true); });
    offer("P", "Data dokumentu"_t, document.data_dok);
    offer("P", "Data pl`atnos`ci"_t, document.data_plat);
    offer("P", "Forma pl`atnos`ci"_t, document.forma_plat);
    offer("P", "Uwagi o pl`atnos`ci"_t, document.uwagi);

    offer("B", "Waluta"_t, sums.waluta);
    sum("Nalex`nos`ci"_t, sums.nal);
    sum("Zobowia`zania"_t, sums.zob);
    sum("Ro`x`nica"_t, [&] { return sums.nal() - sums.zob(); });

    // These go to the report directly and not through offer(), so each kind of list has them, and
    // in a list by contractor they stay on the contractor's own line.
    Dod_dan_kontrah(report, records.contractor);
    report.column("E-mail"_t, contractor.email);
    report.column("Data"_t, contractor.data);
    report.column("Uwagi 1"_t, contractor.uwagi1);
    report.column("Uwagi 2"_t, contractor.uwagi2);
    report.column("Pesel"_t, contractor.pesel);
    report.column("Nr dow. tox`samos`ci"_t, contractor.dow_os);
    report.column("Data wydania dok. tox`samos`ci"_t, contractor.data_wyd);
    report.column("Organ wydajacy dok. tox`samos`ci"_t, contractor.organ_wyd);

    symbol("RP", "Dokument noty odsetkowej"_t, document.dok_noty);
    offer("RP", "Numer dokumentu noty odsetkowej"_t, document.nr_noty);
    offer("RPDB", "Data wpl`ywu"_t, document.data_wpl);
    // Prepayments come with a direction in upper case, so the last heading serves a direction that
    // equals neither side.
    offer("RPDB",
          direction == side::receivable ? "Data sprzedax`y"_t
          : direction == side::payable  ? "Data zakupu"_t
                                        : "Data zakupu/sprzedax`y"_t,
          document.data_sp);
    offer("RPDB", "Uwagi"_t, [&] { return daj_z_nagl(document.vat_odn()); });
    // Of the columns passed through offer(), the confirmations get just this one and the next.
    offer("RU", "Kwota podatku (split payment)"_t, document.kw_podatku);
    offer("RU", "Pozostal`a kwota podatku do zapl`aty (split payment)"_t, document.kw_pod_doz);
    offer("PDB", "Kwota podatku zapl`acona (split payment)"_t, payment.kw_podatku);
    offer("PDB", "Rozdzielna pl`atnos`c (split payment)"_t, payment.split_pay);
    offer("P", "Symbol dokumentu kasowego/bankowego"_t, records.cash.dokument);
    offer("P", "Numer dokumentu kasowego/bankowego"_t, records.cash.nr_dowodu);
    offer("P", "Data dokumentu kasowego/bankowego"_t, records.cash.data_ksg);
}

// Opens a cursor for each call, so the cursors of the list do not move. A blank reference is not
// looked up, and the header stays unplaced.
std::string daj_z_nagl(std::string_view vat_odn)
{
    table::Naglowek header;
    if (!blank(vat_odn))
        header.by_reference.seek(p_przds, p_zkld, vat_odn);
    return header.uwagi();
}

void daj_plat_knt(const table::Platnosc& payment, table::Rozrach& document, table::KasaObr& cash)
{
    // Left first, so that a payment without a document does not show the cash document of the line
    // before.
    cash.leave();
    // The search uses the key of the document just found, not of the payment. With cash documents
    // of 100 and 50 for it, a payment of 50 takes the second; of two equal amounts the first in
    // the index is taken.
    if (find_document_of(payment, document))
        cash.by_paid_document
            .range(p_przds, p_zkld, document.kontrahent, document.data_dok, document.dokument, document.nr_dowodu)
            .where([&] { return cash.kwota() == payment.kwota(); })
            .first();
}

}
