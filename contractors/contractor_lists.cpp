/*
 * Prints contractors in two ways: as a report whose columns and order the user chooses, and as a
 * fixed table on the screen of those whose NIP is in reserved_nips. Both take their records from a
 * ContractorOrder for one kind and read the fields through a local cursor that moves from record
 * to record. The small helpers supply the wording of a kind and a short address.
 */
#include "contractors/contractor_lists.h"

#include "contractors/contractor_fields.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/files/process.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/print/report.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"

#include <algorithm>

namespace dorva {

// The kind must be one of those in contractor_kinds, because the result of the search is
// dereferenced without a test.
const ContractorKind& names_of(std::string_view kind)
{
    return *std::ranges::find(contractor_kinds, kind, &ContractorKind::kind);
}

std::string address_in_short(const table::ContractorRecord& contractor)
{
    // The comma needs both parts: "Gdynia" and "Polna" give "Gdynia, Polna", but a town alone
    // stays "Gdynia".
    const std::string town = trim(contractor.miasto()), street = trim(contractor.ulica());
    return town + (town.empty() || street.empty() ? "" : ", ") + street;
}

void gg_kontrah(std::string_view kind)
{
    table::Kontrahe contractor{kontrahe};
    // Each kind has layouts of its own.
    Report report{".k0" + (kind.empty() ? "3" : std::string{kind}),
                  {"Wykaz kontrahento`w "_t + names_of(kind).genitive, "P: " + p_nazwa_p()}};
    // The order by ID has an empty name and is skipped. The lambdas run later, which works because
    // the orders are static and the cursor outlives the report.
    for (const ContractorOrder& order : contractor_orders)
        if (!order.name.empty())
            report.order(order.name, [&] {
                return order.range(contractor, kind).where([&] { return is_contractor(contractor.kontrahent()); });
            });
    Przygkontr(report, contractor, kind);
    report.column("Adres", [&] { return address_in_short(contractor); });
    report.list([&](Browse& list) {
        list.column("Skro`t"_t, contractor.skrot);
        list.column("Nazwa (nazwisko)"_t, contractor.nazwa).width(32);
        list.column("Adres"_t, [&] { return address_in_short(contractor); });
    });
    report.caption([&] { return "Kontrahent: " + contractor.skrot(); });
    report.print({"Skro`t kontrahenta"_t, "Nazwa kontrahenta"_t, "Adres"_t, "NIP"_t, "NIP UE"_t, "Numer"_t});
}

void Test_nip(std::string_view kind, const ContractorOrder& order)
{
    table::Kontrahe contractor{kontrahe};
    Range contractors = order.range(contractor, kind);
    const TableFrame frame{{6, contractor.skrot.width(), contractor.nazwa.width(), contractor.nip.width()}};
    const std::string whose = kind.empty() ? "" : " " + std::string{names_of(kind).genitive};

    print_out({.device = PrintTarget::Device::screen}, [&](PrintJob& job) {
        job.title = {"Wykaz kontrahento`w"_t + whose + " z zastrzex`onymi NIP-ami:"_t, frame.top(),
                     frame.row({"Lp", "Skro`t"_t, "Nazwa kontrahenta", "NIP"}), frame.rule()};
        job.footer = {frame.bottom(), closing_line()};
        job.print_title();
        Progress progress;
        const std::size_t total = contractors.count();
        int found = 0;
        for (std::size_t done = 0; contractors.next(); progress.show(++done, total)) {
            if (progress.interrupted())
                throw Stop{};
            if (!contractor.nip.empty() && has_entry(reserved_nips, contractor.nip()))
                job.line(frame.row({str(++found, 6), contractor.skrot(), contractor.nazwa(), _daj_NIP_(contractor.nip())}));
        }
        // The last lines close the table themselves, so the bottom rule must leave the footer
        // first or it could be printed twice.
        job.footer = {closing_line()};
        job.lines({frame.bottom(), "Liczba kontrahento`w z zastrzex`onymi NIP-ami: "_t + str(found)});
    });
}

}
