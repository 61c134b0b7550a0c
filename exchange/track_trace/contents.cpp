/*
 * Turns a reported document into the JSON of its report. contents_of_report picks one of three
 * builders by type: goods, invoice or payment. Each finds its record by key, makes sure that
 * cigarettes are involved and fills in the members, with parties and items from the Obj functions.
 * A failure leaves as a ReportFailure, and so does a document without cigarettes, under the number
 * 1022. Reports refer to one another by identifiers made of type and reference number, so these
 * must be built alike wherever they occur.
 */
#include "exchange/track_trace/contents.h"

#include "currency/rates.h"
#include "documents/types.h"
#include "exchange/track_trace/failure.h"
#include "exchange/track_trace/items.h"
#include "exchange/track_trace/parties.h"
#include "suite/parameters.h"
#include "tables/dokument.h"
#include "tables/kasa_obr.h"
#include "tables/rozrach.h"

#include <cstdlib>

namespace dorva {

namespace {

constexpr int missing_document = 1021;
constexpr std::string_view sale = "s"; // the direction of receipts and receivables

// The seek takes the reference number as it is stored, right-aligned; it is trimmed for the
// message alone. Without a record the report ends with 1006.
table::Naglowek header_of(const ReportedDocument& reported, Text when_missing)
{
    table::Naglowek document;
    if (!document.by_reference.seek(p_przds, p_zkld, reported.odnosnik))
        throw ReportFailure{1006, {when_missing + trim(reported.odnosnik)}};
    return document;
}

// Thrown although it is no error: ZrobDok takes this number as success and writes no file, so the
// details stay empty.
void require_cigarettes(bool has_any)
{
    if (!has_any)
        throw ReportFailure{ReportFailure::no_cigarettes, {}};
}

Json head(const std::string& id, int kind)
{
    Json report;
    report["Id"] = id;
    report["IdTypu"] = kind;
    return report;
}

// Names a document by the identifier that its own report, of this type, has.
Json reference_to(const table::Naglowek& document, const std::string& type)
{
    // Type "Wz" and reference number "   123" give "Wz123", which is the Id that goods_report
    // gives that issue. If one of the two changes alone, the reference leads nowhere.
    Json reference;
    reference["Id"] = type + trim(document.odnosnik());
    reference["Numer"] = trim(document.nr_dowodu());
    return reference;
}

// Whatever is_pln accepts goes out as "PLN"; another currency keeps its code, and the value is not
// converted. The value's member is "Kwota" in a payment and "WartoscNetto" elsewhere.
void add_value(Json& report, const table::Naglowek& document, std::string_view name, Money value)
{
    report["Waluta"] = is_pln(document.waluta()) ? "PLN" : document.waluta();
    report[name] = value;
    report["Opis"] = Json{};
}

std::string station_code()
{
    // An unset or blank BRV gives "1", so that a report has a station in either case.
    const char* code = std::getenv("BRV");
    return code && !blank(code) ? trim(from_utf8(code)) : "1";
}

void add_issuer(Json& report)
{
    report["PracownikWystawiajacy"] = Pracow2Obj();
    report["KodStanowiskaWystawiajacego"] = station_code();
}

// Serves "Pz", "Wz" and "Ma". It has no cigarette check of its own, since Pozycje2Obj throws when
// no line qualifies. The order of the steps decides which failure is told: warehouse, delivery
// date and parties come before the lines.
Json goods_report(const ReportedDocument& reported, const Cigarettes& cigarettes)
{
    const table::Naglowek document = header_of(reported, "Dokument: o odnos`niku "_t);
    // With neither flag set the type is "Wz"; contents_of_report lets no fourth type in.
    const bool is_receipt = reported.type == "Pz", is_to_retail = reported.type == "Ma";
    Json report = head(reported.type + trim(document.odnosnik()), is_receipt ? 1 : 2);
    report["Magazyn"] = Mag2Obj(document);
    report["Numer"] = trim(document.nr_dowodu());
    report["DataWystawienia"] = document.data_dok();
    // An issue to our retail warehouse counts as delivered on the day of the document. The other
    // types need data_dost and fail with 1013 when it is empty.
    const Date delivered = is_to_retail ? document.data_dok() : document.data_dost();
    if (delivered.empty())
        throw ReportFailure{1013, {"Brak daty dostawy na dokumencie"}};
    report["DataDostawy"] = delivered;
    report["RodzajTransportu"] = 0;
    report["IdentyfikatorPojazdu"] = Json{};
    report["ZwrotNiezrealizowanejDosatawy"] = false;
    report["WydanieZSamochoduDostawczego"] = false;
    report["PotencjalnePunktySprzedazySamochoduDostawczego"] = Json::list();
    add_value(report, document, "WartoscNetto", document.wartosc());
    // In a "Ma" the other party is our own establishment, with its retail warehouse. A receipt
    // names no warehouse of the contractor.
    report["Kontrahent"] = is_to_retail ? Przeds2Obj(document) : Kontr2Obj(document);
    report["MagazynKontrahenta"] = is_receipt     ? Json{}
                                   : is_to_retail ? MagDet2Obj(document, cigarettes.retail_warehouse)
                                                  : MagKnt2Obj(document);
    // True for "Wz" alone, whose prices come from the sale price less any tax included in it.
    report["Pozycje"] = Pozycje2Obj(document, cigarettes.group, !is_receipt && !is_to_retail);
    report["KodyEgzemplarzoweJednostkowe"] = Json::list();
    report["KodyEgzemplarzoweZagregowane"] = Json::list();
    add_issuer(report);
    report["PracownikObslugujacy"] = Pracow2Obj();
    report["KodStanowiskaObslugujacego"] = station_code();
    return report;
}

// The goods issues that the description of an invoice lists, each as symbol, number and date in 40 characters.
Json DajWzki(const table::Naglowek& invoice)
{
    // An entry has the symbol at 0, the number at 4 and the date at 30. A description of 80
    // characters gives two issues, read at 0 and 40; one of 81 fails with 1025, as its entries
    // could no longer be told apart. An empty one gives an empty list.
    constexpr std::size_t entry_width = 40;
    const std::string entries = replaced(trim(invoice.opis()), "\r\n", "");
    if (entries.size() % entry_width != 0)
        throw ReportFailure{1025,
                            {"Dokument: " + trim(invoice.dokument()) + " nr: " + trim(invoice.nr_dowodu()) +
                             " z dnia: " + invoice.data_dok().text()}};
    Json issues = Json::list();
    table::Naglowek issue;
    for (std::size_t at = 0; at < entries.size(); at += entry_width) {
        const std::string symbol = part(entries, at, 3), number = part(entries, at + 4, 25), day = part(entries, at + 30, 10);
        // One issue that is not found ends the whole report with 1021, so no list goes out with a
        // gap.
        if (!issue.by_document_type_and_date.seek(p_przds, p_zkld, symbol, Date::from_text(day), beginning(number)))
            throw ReportFailure{missing_document, {"Dokument: " + symbol + " nr: " + number + " z dnia: " + day}};
        issues.add(reference_to(issue, "Wz"));
    }
    return issues;
}

Json invoice_report(const ReportedDocument& reported)
{
    const table::Naglowek invoice = header_of(reported, "Dokument o odnos`niku "_t);
    // Invoices go by the mark in their header; their lines are not read.
    require_cigarettes(invoice.papierosy());
    const bool is_sale = reported.type == "Fa";
    Json report = head(reported.type + trim(invoice.odnosnik()), 2);
    // A purchase invoice bears the supplier's number, not ours.
    report["Numer"] = trim(is_sale ? invoice.nr_dowodu() : invoice.nr_obcego());
    report["DataWystawienia"] = invoice.data_dok();
    report["DataPlatnosci"] = invoice.data_plat();
    report["Korekta"] = false;
    add_value(report, invoice, "WartoscNetto", invoice.wartosc());
    report["Kontrahent"] = Kontr2Obj(invoice);
    // A sales invoice that was not made from earlier issues stands for its own goods issue:
    // "Fa123" refers to "Wz123".
    if (is_sale && reported.wtorny)
        report["DokumentyMagazynowe"] = DajWzki(invoice);
    else
        report["DokumentyMagazynowe"].add(reference_to(invoice, is_sale ? "Wz" : "Fo"));
    add_issuer(report);
    return report;
}

table::Dokument type_of(const std::string& symbol)
{
    table::Dokument type;
    if (!find_document_type(type, p_przds(), p_zkld(), symbol))
        throw ReportFailure{1026, {"Dokument " + trim(symbol)}};
    return type;
}

// Puts `trade` on the trade document of a settlement.
void find_trade_document(table::Naglowek& trade, const table::Rozrach& settlement)
{
    if (!trade.by_document_type_and_date.seek(p_przds, p_zkld, settlement.dokument, settlement.data_dok, settlement.nr_dowodu))
        throw ReportFailure{missing_document, {named_in_failure(settlement)}};
}

// The same for a payable, which bears the supplier's number. False when no document has that number.
bool find_purchase(table::Naglowek& trade, const table::Rozrach& payable)
{
    // There are three outcomes. No document with this number gives false, and the caller decides.
    // Several suppliers may use the same number, so date and contractor must agree too; if no
    // candidate agrees, the report fails with 1021. Otherwise first() leaves `trade` on the match.
    const Range numbered = trade.by_supplier_document.range(p_przds, p_zkld, payable.dokument, payable.nr_dowodu);
    if (numbered.empty())
        return false;
    if (!numbered.where([&] { return trade.data_dok() == payable.data_dok() && trade.kontrahent() == payable.kontrahent(); })
             .first())
        throw ReportFailure{missing_document, {named_in_failure(payable)}};
    return true;
}

table::Rozrach settlement_of(const TracedPayment& payment)
{
    // A payment holds a record number of ROZRACH instead of a key; one that go() cannot reach ends
    // the report with 1028.
    table::Rozrach settlement;
    if (!settlement.go(payment.document))
        throw ReportFailure{
            1028, {"Przekroczony zakres bazy w trakcie tworzenia listy", "dokumento`w skl`adowych dokumentu finansowego"_t}};
    return settlement;
}

Json paid_item(const table::Naglowek& trade, const std::string& type, Money amount)
{
    Json item;
    item["DokumentHandlowy"] = reference_to(trade, type);
    item["Kwota"] = amount;
    return item;
}

// The items of a payment for several documents.
Json DajZestDok(std::span<const TracedPayment> paid)
{
    Json items = Json::list();
    bool has_cigarettes = false;
    // One record serves all payments: each search moves it, so an item must be made before the
    // next search.
    table::Naglowek trade;
    for (const auto& payment : paid) {
        const table::Rozrach settlement = settlement_of(payment);
        const bool is_sale = settlement.oper_kier() == sale;
        // A receivable must have its document, while a payable without one is passed over and adds
        // no item.
        if (is_sale)
            find_trade_document(trade, settlement);
        else if (!find_purchase(trade, settlement))
            continue;
        items.add(paid_item(trade, is_sale ? "Fa" : "Fo", payment.kwota));
        // One document with cigarettes is enough for the report; the others stay in the list with
        // their amounts.
        has_cigarettes |= trade.papierosy();
    }
    require_cigarettes(has_cigarettes);
    return items;
}

// The last of the paid documents, which gives the report its contractor, currency and form of payment.
table::Naglowek last_paid_document(const table::KasaObr& receipt, std::span<const TracedPayment> paid)
{
    table::Naglowek trade;
    bool has_cigarettes = false;
    if (paid.empty()) {
        const table::Dokument type = type_of(receipt.dok_zewn());
        // `trade` is read only after a successful seek. A document that is not found counts as one
        // without cigarettes and so ends in 1022, not in an error that is shown.
        has_cigarettes =
            trade.by_document_type_and_date.seek(p_przds, p_zkld, type.dokument, receipt.data_zewn, receipt.nr_zewn) &&
            trade.papierosy();
    }
    // Each turn overwrites `trade` but adds to the flag. With three payments and cigarettes in the
    // first alone, the report is still made, with the contractor of the third.
    for (const auto& payment : paid) {
        find_trade_document(trade, settlement_of(payment));
        has_cigarettes |= trade.papierosy();
    }
    require_cigarettes(has_cigarettes);
    return trade;
}

int payment_form_code(const table::Naglowek& trade)
{
    constexpr int transfer = 1, cash = 3, other = 4;
    // Case and outer blanks do not matter: "Przelew " gives 1. Any other text, an empty one too,
    // gives 4.
    const std::string form = lower(trim(trade.forma_plat()));
    return form == "goto`wka"_t ? cash : form == "przelew" ? transfer : other;
}

Json payment_report(const ReportedDocument& reported)
{
    const auto& key = reported.cash;
    table::KasaObr receipt;
    if (!receipt.by_date.seek(p_przds, p_zkld, key.typ, key.numer_ks, key.data_ksg, key.dokument, key.nr_dowodu))
        throw ReportFailure{
            1027, {"Dokument: " + trim(key.dokument) + " nr: " + trim(key.nr_dowodu) + " z dnia: " + key.data_ksg.key()}};
    // A cash document of another direction leaves here quietly, just as one without cigarettes
    // does.
    require_cigarettes(type_of(receipt.dokument()).oper_kier() == sale);
    const table::Naglowek trade = last_paid_document(receipt, reported.paid);

    // A payment is identified by symbol, number and date instead of a reference number. Only the
    // ends are trimmed, so blanks between the parts belong to the Id.
    Json report = head(trim(reported.type + receipt.dokument() + receipt.nr_dowodu() + receipt.data_ksg().key()), 1);
    report["IdFormyPlatnosci"] = payment_form_code(trade);
    report["Numer"] = trim(receipt.nr_dowodu());
    report["DataWystawienia"] = receipt.data_ksg();
    // The amount is that of the receipt, the currency that of the paid document.
    add_value(report, trade, "Kwota", receipt.kwota());
    report["Kontrahent"] = Kontr2Obj(trade);
    if (reported.paid.empty())
        report["Pozycje"].add(paid_item(trade, "Fa", trade.wartosc()));
    else
        report["Pozycje"] = DajZestDok(reported.paid);
    add_issuer(report);
    return report;
}

}

// Only goods reports use `cigarettes`, to pick lines and the retail warehouse; invoices and
// payments rely on the mark in the document header.
Json contents_of_report(const ReportedDocument& reported, const Cigarettes& cigarettes)
{
    const std::string& type = reported.type;
    if (type == "Pz" || type == "Ma" || type == "Wz")
        return goods_report(reported, cigarettes);
    if (type == "Fa" || type == "Fo")
        return invoice_report(reported);
    if (type == "Fi")
        return payment_report(reported);
    throw ReportFailure{1007, {"Typ pliku raportu"}};
}

}
