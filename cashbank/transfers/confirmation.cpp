/*
 * Builds framed confirmations of transfers and prints them for the registered transfers that the
 * user picks. The report offers the transfers of the establishment by date, and its run passes the
 * selected ones to rob_potw() within one print job. rob_potw() looks the payee up itself, so it
 * also serves callers that hold nothing but a transfer record.
 */
#include "cashbank/transfers/confirmation.h"

#include "cashbank/transfers/register_entry.h"
#include "platform/console/screen.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/print/report.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"
#include "tables/przelwez.h"

namespace dorva {

Lines rob_potw(const table::Przelwez& transfer)
{
    table::Kontrahe payee;
    payee.by_number.seek(p_przds, transfer.kontrahent);
    const std::string code = payee.kod();
    const std::string street =
        trim(payee.ulica()) + " " + trim(payee.nr_d()) + (payee.nr_m.empty() ? "" : "\\" + trim(payee.nr_m()));
    // The widths add up to the 76 characters of the left cell: 6 for a code such as "87-100", a
    // space, 23 for the town, 2 spaces and 44 for the street.
    const std::string address = first(code, 2) + "-" + part(code, 2) + " " + fit(payee.miasto(), 23) + "  " + fit(street, 44);

    const FrameCharacters& box = frame();
    const std::string side{box.down};
    // The left cell takes 78 characters with its spaces, the right one 47. With the bar between
    // them that makes 126, the length of the bottom rule and of the title row (5 + 120 + 1); a
    // change to one width must be carried to the others.
    const auto cells = [&](const std::string& left, const std::string& right) {
        return " " + fit(left, 76) + " " + side + " " + fit(right, 46);
    };
    const auto rule = [&](std::size_t length) { return std::string(length, box.across); };
    // The second row is underlined, which draws the line above the title without a row of its own.
    return {box.top_left + rule(78) + box.top_joint + rule(47) + box.top_right,
            side + cells(payee.nazwa(), "Data: " + transfer.data().text()) + side,
            side + print::underline_on + cells(address, "Wartosc: " + str(transfer.wartosc(), 15, 2)) + print::underline_off +
                side,
            side + " Tyt:" + fit(transfer.tytulem(), 120) + " " + side, box.bottom_left + rule(126) + box.bottom_right};
}

void druk_potw()
{
    table::Przelwez transfer;
    table::Kontrahe payee;
    if (!open_tables({&transfer, &payee}))
        return;
    Report report{".LLL", {"Wydruk potwierdzen`"_t}};
    report.order("Wg daty", [&] { return transfer.by_kind_and_date.range(p_przds, p_zkld, registered::transfer); });
    // Moves the payee along with the transfer, so that the column with the short name belongs to
    // the same row.
    report.related([&] { payee.by_number.seek(p_przds, transfer.kontrahent); });
    report.column("Data", transfer.data);
    report.column("Wartos`c`"_t, transfer.wartosc).picture(money_picture);
    report.column("Waluta", transfer.waluta);
    report.column("Kontrahent", payee.skrot);
    report.list([&](Browse& list) {
        list.column("Data", [&] { return transfer.data().text(); });
        list.column("Wartos`c`"_t, [&] { return transform(transfer.wartosc()); });
        list.column("Waluta", [&] { return transfer.waluta(); });
    });
    report.run([&](const Report::Each& each) {
        print_out({.file = "POTWIERDZENIA"}, [&](PrintJob& job) { each([&] { job.lines(rob_potw(transfer)); }); });
    });
}

}
