/*
 * Adds up the receipts and payouts of a register over a period. selected_documents picks the order
 * and the key range, turnover_of walks through it and finds the direction of each document, and
 * Turnover::add books the amount on its side. Stan_poprzedni uses the same walk for the days
 * before a date.
 */
#include "cashbank/registers/turnover.h"

#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "platform/console/dialog.h"

#include <map>

namespace dorva {

Range selected_documents(table::KasaObr& document, const table::Kasa& kasa, const DocumentSelection& selection,
                         bool by_running_number)
{
    // The parts must follow the fields of the order: a contractor, when given, stands before the
    // date. Both bounds share the parts before the date, so the range is one unbroken stretch of
    // the key.
    const auto in_period = [&](Order& order, const auto&... contractor) {
        return order.range_between({kasa.przeds, kasa.zaklad, kasa.typ, kasa.numer_ks, contractor..., selection.from},
                                   {kasa.przeds, kasa.zaklad, kasa.typ, kasa.numer_ks, contractor..., selection.to});
    };
    if (blank(selection.kontrahent))
        return in_period(by_running_number ? document.by_date_and_running_number : document.by_date);
    return in_period(by_running_number ? document.by_contractor_date_and_running_number : document.by_contractor_and_date,
                     selection.kontrahent);
}

void Turnover::add(std::string_view direction, const table::KasaObr& document)
{
    // Comes before the test of the direction, so a document that counts on neither side still
    // moves the last day.
    last_day = std::max(last_day, document.data_ksg());
    if (direction != direction::receipt && direction != direction::payout)
        return;
    Side& side = direction == direction::receipt ? receipts : payouts;
    side.kwota += document.kwota();
    if (document.split_pay())
        side.kwota_vat += document.kwota_vat();
    ++side.documents;
}

Turnover turnover_of(const table::Kasa& kasa, const DocumentSelection& selection, const std::string& notice,
                     const SkipTest& may_skip)
{
    table::KasaObr document;
    Range documents = selected_documents(document, kasa, selection);
    const std::size_t total = documents.count();
    std::map<std::string, std::string> directions; // by symbol
    Turnover turnover;
    Progress progress{notice};
    for (std::size_t done = 0; documents.next(); progress.show(++done, total)) {
        // The direction is looked up once for each symbol: 500 documents with two symbols need two
        // calls of direction_of.
        const auto [known, is_new] = directions.try_emplace(document.dokument());
        if (is_new)
            known->second = direction_of(kasa, known->first);
        const std::string& direction = known->second;
        const bool is_skipped = direction != direction::receipt && direction != direction::payout;
        // Tested before add(), so the document at which the count stops is not in the sums.
        if (progress.interrupted() || (is_skipped && may_skip && !may_skip(document))) {
            turnover.complete = false;
            break;
        }
        turnover.add(direction, document);
    }
    return turnover;
}

std::optional<Money> Stan_poprzedni(const table::Kasa& kasa, const std::string& kontrahent, Date day)
{
    // For 10 May the count runs through 9 May. A stopped count gives nothing, so that a partial
    // sum is not taken for a balance.
    const Turnover before = turnover_of(kasa, {.to = day - 1, .kontrahent = kontrahent}, "obliczanie poprzedniego stanu ...");
    return before.complete ? std::optional{before.net()} : std::nullopt;
}

}
