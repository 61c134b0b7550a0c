/*
 * Turns one bank statement into an audit file: it checks and stages the data, then has the
 * communication program build the XML. jpk_rap asks the user, and make_file holds the control file
 * while Staging fills the tables and JpkLog collects the errors. The steps of Staging share
 * sound_, which the first error clears; the checks still go on, so that the user sees the errors
 * of a run together. The program starts only when the staging has succeeded, and after the log has
 * been shown.
 */
#include "jpk/bank_statement.h"

#include "jpk/communication.h"
#include "jpk/control_file.h"
#include "jpk/parties.h"
#include "jpk/staging.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "platform/text/text.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/dokument.h"
#include "tables/jpk_staging.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/wyciag.h"

namespace dorva {

namespace {

// One row of the statement, kept in memory until the documents have been read, so that store() can
// write the rows in a single transaction.
struct Operation {
    Date day;
    std::string contractor{}, description{};
    Money amount{}, balance{};
};

bool store(table::Wbwiersz& staged, const std::vector<Operation>& operations)
{
    Transaction change;
    int number = 0;
    for (const Operation& operation : operations) {
        if (!change.append(staged))
            return false;
        staged.nrwiersza = ++number;
        staged.dataoper = operation.day;
        staged.nazwapodm = operation.contractor;
        staged.opisoper = operation.description;
        staged.kwotaoper = operation.amount;
        staged.saldooper = operation.balance;
    }
    return change.commit();
}

// Stages a statement. After the first error nothing more of the account is written, but all steps go on checking.
class Staging {
public:
    Staging(const table::Kasa& bank, const table::Wyciag& statement, JpkLog& log) : bank_{bank}, statement_{statement}, log_{log}
    {
    }

    bool run(const JpkReport& report, std::string& short_name); // true when the tables are fit for the program

private:
    bool b_wbrach();   // the account and its balances
    bool b_wbwiersz(); // the operations: all documents of the account between the first and the last day
    Operation read(const table::KasaObr& document);

    const table::Kasa& bank_;
    const table::Wyciag& statement_;
    JpkLog& log_;
    table::Kontrahe contractor_;
    table::Dokument type_;
    // Goes from true to false and never back: the steps are joined with &=, and JpkLog::add
    // returns false.
    bool sound_ = true;
};

bool Staging::run(const JpkReport& report, std::string& short_name)
{
    try {
        log_.start();
        sound_ &= b_epnagl(report, log_);
        sound_ &= b_eppodm1(report, log_, short_name);
        sound_ &= b_wbrach();
        // b_wbwiersz() has to stand on the left: it must run after earlier errors too, which &&
        // would otherwise prevent, and it may clear sound_, which is read only afterwards.
        return b_wbwiersz() && sound_;
    } catch (const JpkLog::Abort&) {
        return false;
    }
}

bool Staging::b_wbrach()
{
    const std::string number = jpk_NIP(bank_.konto());
    if (number.empty())
        return log_.add({"Bank: " + trim(bank_.skrot()) + ", " + trim(bank_.nazwa()), "Brak numeru konta banku"});
    table::Wbrach account{staging_folder()};
    const StagingTable made{account, log_};
    if (!made)
        return false;
    // After an error the table has been made but stays without a record. The result is true
    // because sound_ already holds the failure.
    if (!sound_)
        return true;
    Transaction change;
    if (!change.append(account))
        return false;
    // front() needs the check for an empty number above. A number beginning with a digit gets the
    // country code, so 12... becomes PL12..., while one beginning with a letter is kept.
    account.nrrach = is_digit(number.front()) ? "PL" + number : number;
    account.saldo_p = statement_.saldo_p;
    account.saldo_k = statement_.saldo_k;
    return change.commit();
}

bool Staging::b_wbwiersz()
{
    table::Wbwiersz staged{staging_folder()};
    const StagingTable made{staged, log_};
    if (!made)
        return false;
    Progress progress{"przetwarzanie danych..."};
    table::KasaObr document;
    Range documents = document.by_date.range_between({p_przds, p_zkld, bank_.typ, bank_.numer_ks, statement_.data_p},
                                                     {p_przds, p_zkld, bank_.typ, bank_.numer_ks, statement_.data_k});
    std::vector<Operation> operations;
    // The balance after an operation is computed, not read: from 100.00 an outflow of 30.00 gives
    // 70.00, and an inflow of 50.00 then gives 120.00.
    Money balance = statement_.saldo_p();
    for (std::size_t done = 1, total = documents.count(); documents.next(); ++done) {
        progress.show(done, total);
        if (progress.interrupted())
            return false;
        // Taken before read(), which may clear sound_: the document with the first error is still
        // kept, the later ones are only checked.
        const bool is_staged = sound_;
        Operation operation = read(document);
        operation.balance = balance += operation.amount;
        if (is_staged)
            operations.push_back(std::move(operation));
    }
    return store(staged, operations);
}

// The contractor, the description and the type are checked independently, so one document can add
// up to three errors. JpkLog::Abort may leave from here when the log gives up.
Operation Staging::read(const table::KasaObr& document)
{
    const auto fail = [&](Text error) {
        sound_ = log_.add({"Dokument: " + trim(document.dokument()) + " nr: " + trim(document.nr_dowodu()) +
                               " z dnia: " + document.data_ksg().text(),
                           error});
    };
    Operation operation{document.data_ksg()};
    if (!contractor_.by_number.seek(p_przds, document.kontrahent))
        fail("Brak kontrahenta w bazie kontrahento`w!"_t);
    else if (operation.contractor = jpk_kntnazwa(contractor_); operation.contractor.empty())
        fail("Brak nazwy kontrahenta!"_t);

    if (document.tresc.empty())
        fail("Brak opisu operacji!"_t);
    else if (sound_)
        operation.description = document.tresc();

    // Direction "s" keeps the amount and any other turns its sign: 50.00 becomes -50.00.
    if (!type_.by_symbol.seek(bank_.przeds, bank_.zaklad, document.dokument))
        fail("Brak dokumentu w bazie dokumento`w!"_t);
    else if (sound_)
        operation.amount = type_.oper_kier() == "s" ? document.kwota() : -document.kwota();
    return operation;
}

// True when the file has been made.
bool make_file(const table::Kasa& bank, const table::Wyciag& statement, const JpkReport& report)
{
    const std::string folder = staging_folder();
    if (!make_folders(folder))
        return refuse({"Nie utworzony katalog", end_of(folder, 70), "Dalsze dzial`anie programu niemox`liwe!"_t});
    // Needs the folder made above. It is held until the return, so it also covers the run of the
    // program, and it has told the user itself when it could not be had.
    const ControlFile control{report.name()};
    if (!control)
        return false;

    JpkLog log{folder + report.name() + ".err", report};
    std::string short_name;
    Staging staging{bank, statement, log};
    const bool staged = staging.run(report, short_name);
    log.finish();
    const std::string code_page_852 = "2"; // the program's number for the letters of the staged tables
    // jpk_runlink expects the staging folder without its final backslash, because it adds one
    // itself. The && keeps the program from starting on tables that are not fit for it.
    return staged &&
           jpk_runlink(report.name(), {first(folder, folder.size() - 1), code_page_852, short_name, p_jpkkat(),
                                       str(p_jpk_kp(), 1), report.from.year_key() + "_" + str_zero(report.from.month(), 2)});
}

}

void jpk_rap(const table::Kasa& bank, const table::Wyciag& statement)
{
    JpkReport report{.kind = "WB", .from = statement.data_p(), .to = statement.data_k()};
    if (!confirm(false, "Chcesz wygenerowac` jednorodny plik kontrolny?"_t,
                 {"Wycia`g: "_t + trim(statement.nazwa()), "Data pocza`tkowa: "_t + report.from.text(),
                  "data kon`cowa: "_t + report.to.text()}) ||
        !jpk_par(report))
        return;
    message(make_file(bank, statement, report) ? "Raport JPK_WB zostal` wykonany!"_t : "Raport JPK_WB nie zostal` wykonany!"_t);
}

}
