/*
 * Writes the header and subject records of a report into fresh staging tables. Both steps
 * construct a table object, let StagingTable replace the table on the disk, append one record
 * inside a Transaction and then fill it. A gap in the data does not stop the commit: the record is
 * kept as far as it was filled, and the error goes to the log afterwards. The objects are declared
 * in the order table, StagingTable, Transaction, so they end in reverse and the transaction is
 * over before the table is closed.
 */
#include "jpk/staging.h"

#include "jpk/parties.h"
#include "jpk/subject.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "platform/text/number.h"
#include "platform/text/text.h"
#include "suite/log.h"
#include "tables/jpk_staging.h"
#include "tables/skarbowy.h"

namespace dorva {

namespace {

// From its third variant on, the VAT report has no currency, tax office or address, but an e-mail address.
bool is_short_form(const JpkReport& report)
{
    return report.kind == "VA" && report.variant >= 3;
}

// The two functions below fill a record up to its first gap, and give the error of that gap.

Lines fill_currency_and_office(table::Nagl& header, const JpkReport& report)
{
    if (blank(report.currency))
        return {"nie okres`lono kodu waluty domys`lnej!"_t};
    header.kodwal = report.currency;

    const JpkSubject subject;
    const table::Zaklad& establishment = subject.establishment;
    if (!establishment.at_record())
        return {"nie znaleziono zakl`adu nr "_t + p_zkld() + "!"};
    const std::string whose = "zakl`ad "_t + trim(establishment.nazwa());
    // The establishment's own tax office goes first, even when the enterprise is the subject of
    // the report; the enterprise's serves only when the establishment names none.
    const std::string reference = establishment.skarbowy.empty() ? subject.enterprise.skarbowy() : establishment.skarbowy();
    if (blank(reference))
        return {whose, "nie okres`lono kodu urze`du skarbowego!"_t};
    table::Skarbowy office;
    if (!office.by_code.seek(reference))
        return {whose, "nie znaleziono urze`du skarbowego!"_t};
    if (office.kod_urzedu.empty())
        return {"urza`d skarbowy "_t + trim(office.nazwa()), "w miejscowos`ci "_t + trim(office.miasto()) + ".",
                "nie okres`lono kodu urze`du!"_t};
    header.kodurzedu = office.kod_urzedu;
    return {};
}

Lines fill_subject(table::Podm1& staged, const table::Firm& firm, const JpkReport& report)
{
    const std::string whose = "Zakl`ad: "_t + trim(firm.nazwa()), nip = trim(firm.nip());
    if (nip.empty())
        return {whose, "Brak NIP zakl`adu!"_t};
    // At most two characters are dropped before the first digit: "PL1234567890" gives 2 and loses
    // its prefix, "1234567890" gives 0 and stays whole.
    staged.nip = part(nip, std::min<std::size_t>(nip.find_first_of("1234567890"), 2)); // without a country code
    staged.nazwa = jpk_NazwaP();
    if (staged.nazwa.empty())
        return {"Brak nazwy zakl`adu!"_t};
    // The short form leaves before the address is looked at, so gaps there cannot fail it. The
    // address in p_rep_mail goes before the firm's own.
    if (is_short_form(report)) {
        staged.email = blank(p_rep_mail()) ? firm.email() : p_rep_mail();
        return {};
    }

    // One row of the table below. The field is a reference, so assigning to it writes the staged
    // record itself.
    struct Part {
        TextField& field;
        std::string value;
        bool required = false;
        Text lack{};
    };
    const bool whole = report.variant == 1;
    // Variant 1 needs nearly the whole address; later ones insist only on country and town, and KR
    // on the post office in every variant. An empty postal code bypasses the picture and stays
    // empty, so that it still counts as lacking.
    const Part address[]{
        {staged.regon, firm.regon()},
        {staged.kodkraju, firm.kod_kraju(), true, "Brak kodu kraju dla zakl`adu!"_t},
        {staged.wojewodz, firm.wojewodz(), whole, "Brak wojewo`dztwa dla zakl`adu!"_t},
        {staged.powiat, firm.powiat(), whole, "Brak powiatu dla zakl`adu!"_t},
        {staged.gmina, firm.gmina(), whole, "Brak gminy dla zakl`adu!"_t},
        {staged.ulica, firm.ulica()},
        {staged.nrdomu, firm.nr_d(), whole, "Brak numeru domu dla zakl`adu!"_t},
        {staged.nrlokalu, firm.nr_m()},
        {staged.miejscow, firm.miasto(), true, "Brak miejscowos`ci dla zakl`adu!"_t},
        {staged.kod, firm.kod.empty() ? "" : transform(firm.kod(), "@R XX-XXX"), whole, "Brak kodu pocztowego dla zakl`adu!"_t},
        {staged.poczta, trim(firm.poczta()), whole || report.kind == "KR", "Brak poczty dla zakl`adu!"_t},
    };
    // An optional value is copied even when blank. A required blank one ends the loop, so the
    // order of the rows decides which lack is told.
    for (const auto& [field, value, required, lack] : address) {
        if (required && blank(value))
            return {whose, lack};
        field = value;
    }
    return {};
}

bool make_anew(Table& table, JpkLog& log)
{
    const std::string name{table.name()}, folder = staging_folder();
    const auto fail = [&](Text what) {
        return log.add({what + name + " w katalogu", end_of(folder, 70), "Biex`a`ca operacja nie jest mox`liwa!"_t});
    };
    // The conditions stop at the first failure, so nothing is removed before the name has passed
    // as that of a report and the folder has been found.
    if (!is_report_name(name) || !folder_exists(folder) || !remove_table(table) || !create_table(table))
        return fail("Bl`a`d tworzenia bazy "_t);
    return open_tables({&table}) || fail("Bl`a`d otwarcia bazy "_t);
}

}

StagingTable::StagingTable(Table& table, JpkLog& log) : made_{make_anew(table, log)} {}

// Runs also when the table could not be made, since the constructor has finished either way.
StagingTable::~StagingTable()
{
    close_tables();
}

bool b_epnagl(const JpkReport& report, JpkLog& log)
{
    table::Nagl header{report.kind, staging_folder()};
    const StagingTable made{header, log};
    if (!made)
        return false;
    Transaction change;
    if (!change.append(header))
        return false;
    header.celzloz = report.purpose;
    header.dwytw = Date::today();
    header.czaswytw = time_of_day();
    header.dod = report.from;
    header.ddo = report.to;
    header.warform = report.variant;
    // A short form leaves currency and office code as the append made them.
    const Lines error = is_short_form(report) ? Lines{} : fill_currency_and_office(header, report);
    // The error is logged only after a successful commit, and the result of log.add then becomes
    // that of the step.
    return change.commit() && (error.empty() || log.add(error));
}

bool b_eppodm1(const JpkReport& report, JpkLog& log, std::string& short_name)
{
    // Emptied first, so that an early failure cannot leave the name of a previous call.
    short_name.clear();
    table::Podm1 plain{report.kind, staging_folder()};
    table::Podm1Fa of_invoices{staging_folder()};
    const bool has_vat_ids = report.kind == "FA" && report.variant >= 4;
    // Both kinds are filled through the common type; only the two VAT identifiers further down
    // need the larger table itself.
    table::Podm1& staged = has_vat_ids ? of_invoices : plain;
    const StagingTable made{staged, log};
    if (!made)
        return false;
    const JpkSubject subject;
    // Asked after the table is made, so a missing subject leaves an empty table rather than that
    // of an earlier run.
    if (!subject.absence().empty())
        return log.add({subject.absence()});

    const table::Firm& firm = subject.firm();
    short_name = trim(firm.skrot());
    Transaction change;
    if (!change.append(staged))
        return false;
    const Lines error = fill_subject(staged, firm, report);
    if (has_vat_ids) {
        of_invoices.euplvatid = firm.euplvatid;
        of_invoices.implvatid = firm.implvatid;
    }
    return change.commit() && (error.empty() || log.add(error));
}

}
