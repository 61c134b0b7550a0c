/*
 * Passes the key of a cash document and its payments to a TTrace for one report.
 */
#include "exchange/track_trace/cash_receipt.h"

#include "exchange/track_trace/report.h"
#include "tables/kasa_obr.h"

namespace dorva {

void report_cash_receipt(const table::KasaObr& document, std::span<const TracedPayment> paid)
{
    TTrace report{{.type = "Fi",
                   .cash = {document.typ(), document.numer_ks(), document.data_ksg(), document.dokument(), document.nr_dowodu()},
                   .paid = {paid.begin(), paid.end()}}};
    report.ZrobDok();
    // Must follow ZrobDok, for it discards the document.
    report.Destroy();
}

}
