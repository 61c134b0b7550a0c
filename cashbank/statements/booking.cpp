/*
 * Turns an imported bank statement into documents of a register, as a whole or not at all.
 * tworz_doki asks for two document series, one for receipts and one for payouts, and hands them to
 * kop_wyciag, which refuses a statement that is empty or has operations without a contractor. A
 * Booking then walks the operations twice inside one change: the first pass checks them and
 * gathers faults, the second writes the documents and moves the numbers on. After both passes the
 * statement is recorded and the import erased. Messages wait until the change has ended.
 */
#include "cashbank/statements/booking.h"

#include "cashbank/registers/balances.h"
#include "cashbank/registers/payment_types.h"
#include "cashbank/registers/registers.h"
#include "cashbank/statements/matching.h"
#include "cashbank/statements/mt940.h"
#include "cashbank/statements/recorded.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"

namespace dorva {

namespace {

void describe(table::KasaObr& document, const table::WycBPo& operation, const DocumentSeries& series)
{
    const std::string title = trim(replaced(operation.szczegoly(), "|", ""));
    document.dokument = series.symbol;
    document.nr_dowodu = series.next.composed(operation.data_ksg());
    document.numer = str(series.next.number, document.numer.width());
    document.data_ksg = operation.data_ksg;
    document.kontrahent = operation.kontrahent;
    document.kwota = abs(operation.kwota());
    document.kwota_vat = abs(operation.kw_podatku());
    document.split_pay = !operation.kw_podatku.empty();
    document.tresc = title;
    // The title runs on here where tresc ends: if tresc were 40 wide, a title of 55 characters
    // would leave its last 15 for uwagi.
    document.uwagi = part(title, static_cast<std::size_t>(document.tresc.width()));
}

// The change. Its faults are collected, because no message can be shown while it is open.
class Booking {
public:
    Booking(table::Kasa& kasa, table::WycBank& imported, DocumentSeries receipts, DocumentSeries payouts)
        : kasa_{kasa}, imported_{imported}, receipts_{std::move(receipts)}, payouts_{std::move(payouts)}
    {
    }

    bool run(); // false without faults: a lock or the disk has refused
    const std::vector<Lines>& faults() const { return faults_; }

private:
    // An amount of zero counts as a receipt.
    bool is_payout() const { return operation_.kwota() < zero_zl; }
    DocumentSeries& series_of_operation() { return is_payout() ? payouts_ : receipts_; }
    Lines prepare_operation(Transaction& change);
    bool add_document(Transaction& change);
    bool record_statement(Transaction& change);
    void note(Lines fault);

    table::Kasa& kasa_;
    table::WycBank& imported_;
    // The next number moves on with each document, so the second receipt of a statement is
    // numbered after the first. These are the booking's own copies.
    DocumentSeries receipts_, payouts_;
    bool has_receipt_type_ = false, has_payout_type_ = false;
    // The cursor that both passes move. The helpers read the current operation from here instead
    // of taking it as an argument.
    table::WycBPo operation_;
    table::Kontrahe contractor_;
    table::KasaObr document_;
    std::vector<Lines> faults_;
};

bool Booking::run()
{
    // A return before commit() leaves the tables as they were, so the steps below need no undoing
    // of their own.
    Transaction change;
    if (!change.lock(kasa_) || !change.lock_all(contractor_) || !change.lock_all(operation_) || !change.lock(imported_))
        return false;
    if (!same_currency(imported_.waluta(), kasa_.waluta())) {
        faults_.push_back(mt940::fault_of_currency(imported_.waluta(), kasa_.waluta()));
        return false;
    }
    // Looked up once, because the symbols stay the same for the whole statement. A missing type
    // becomes a fault only when an operation of that direction turns up.
    has_receipt_type_ = direction_of(kasa_, receipts_.symbol) == direction::receipt;
    has_payout_type_ = direction_of(kasa_, payouts_.symbol) == direction::payout;
    Range operations = of_statement(operation_.by_statement_and_line, imported_);
    // Runs one pass. Only steps that returned true are counted: if the third of five operations
    // fails, done stays at 2 and the pass fails. A pass that reached its end still fails when
    // faults have been noted.
    const auto for_each_operation = [&](Text notice, const Condition& step) {
        const std::size_t total = operations.count();
        Progress progress{notice};
        std::size_t done = 0;
        for (bool more = operations.first(); more && step(); more = operations.next())
            progress.show(++done, total);
        return done == total && faults_.empty();
    };
    // Returns true even after a fault, so that the user learns the faults of the whole statement
    // at once and not one per attempt.
    const auto prepare = [&] {
        if (Lines fault = prepare_operation(change); !fault.empty())
            note(std::move(fault));
        return true;
    };
    // The order matters. No document is written before the first pass has ended without faults,
    // and record_statement comes last because it erases the operations that both passes read.
    return for_each_operation("tworzenie dokumento`w bankowych..."_t, prepare) &&
           for_each_operation("wl`as`ciwe tworzenie dokumento`w bankowych..."_t, [&] { return add_document(change); }) &&
           record_statement(change) && change.commit();
}

// Adds the operation's account to its contractor. Returns the reason when the operation cannot become a document.
Lines Booking::prepare_operation(Transaction& change)
{
    if (operation_.kontrahent.empty())
        return {"Brak przypisania do kontrahenta!"};
    if (!contractor_.by_number.seek(operation_.przeds, operation_.kontrahent) || !change.lock(contractor_))
        return {"Brak kontrahenta w bazie!"};
    // May write the account into a free field of the contractor, which is why the record is locked
    // first. False means that the account is new and no field is free.
    if (!keep_account(contractor_, operation_.nr_rach()))
        return {"Kontrahent: " + trim(contractor_.skrot()) + " wszystkie konta wypel`nione."_t,
                "Brak mox`liwos`ci wprowadzenia nowego konta!"_t};
    if (!(is_payout() ? has_payout_type_ : has_receipt_type_))
        return {"Nie znaleziono w bazie dokumento`w dokumentu: "_t + trim(series_of_operation().symbol),
                "Brak mox`liwos`ci wprowadzenia nowego dokumentu!"_t};
    return {};
}

// Unlike the first pass, this one stops at the first fault: a number that does not fit its
// template or is in use fills faults_, which is tested before anything is written. The document
// has to be added before its type is looked up, since the search starts from document_.
bool Booking::add_document(Transaction& change)
{
    DocumentSeries& series = series_of_operation();
    const Date day = operation_.data_ksg();
    const std::string number = series.next.composed(day);
    if (blank(number))
        note({"Numer " + str(series.next.number) + " nie mies`ci sie` w szablonie dokumentu "_t + trim(series.symbol) + " !"});
    else if (Lines used = used_number(kasa_, series.symbol, number, day); !used.empty())
        note(std::move(used));
    const auto write = [&](table::KasaObr& document) { describe(document, operation_, series); };
    table::Dokument type;
    if (!faults_.empty() || !Obr_zamien(change, kasa_, document_, {DocumentChange::add, write}) ||
        !find_document_type(type, document_) || !change.lock(type))
        return false;
    // With 15 as the next number, the type keeps 15 as the one used and the series goes on with
    // 16.
    type.nr_dow_os = series.next.number++; // even a lower one: numbers may begin anew every year
    return true;
}

bool Booking::record_statement(Transaction& change)
{
    const Notice notice{"usuwanie wycia`gu bankowego..."_t};
    table::Wyciag statement;
    if (!append_statement(change, kasa_, statement))
        return false;
    // Has to come before erase_import, which removes the record that is copied here.
    statement.take(imported_);
    statement.numer = ""; // The bank's number is the statement's name; this field is left to the user.
    return erase_import(change, imported_);
}

// Puts the statement and the day before the reason, then drops an exact repeat. Two operations of
// one day with the same reason give one fault; the same reason on another day gives a second.
void Booking::note(Lines fault)
{
    fault.insert(fault.begin(), "Operacja: " + trim(imported_.numer()) + " z dnia: " + operation_.data_ksg().text());
    if (std::ranges::find(faults_, fault) == faults_.end())
        faults_.push_back(std::move(fault));
}

// One row of the form: a type of the account's currency, and its first number.
struct SeriesRow {
    SeriesRow(const table::Kasa& kasa, std::string_view direction, const TextField& usual, int row)
        : series{usual.empty() ? "B  " : usual()}, list{payment_types(kasa.waluta(), direction), row, " \xB3"}
    {
    }

    // Called when the user leaves the symbol, on F2, and from complete() while the series has no
    // template yet. A register without types of this direction passes complete() unchecked;
    // prepare_operation objects later if an operation needs such a type.
    bool check() { return Kas_spr_dok(false, series.symbol, series.next, list); }
    // The form may end before the user has come to this row.
    bool complete() { return !series.next.szablon.empty() || list.types.empty() || check(); }

    // The handlers keep a pointer to this row, so the row must stay in place for as long as the
    // form runs.
    void add_to(Form& form, Text label)
    {
        form.field(list.field_row, 8, label, series.symbol)
            .leave([this] { return !blank(series.symbol) && check(); })
            .on(key::f2, [this] { check(); });
        form.field(list.field_row, 41, "Numer pocza`tkowy dokumentu: "_t, series.next.number).picture("999999");
    }

    DocumentSeries series;
    PaymentTypeList list;
};

}

bool kop_wyciag(table::Kasa& kasa, table::WycBank& imported, DocumentSeries receipts, DocumentSeries payouts)
{
    table::WycBPo operation;
    // Six blanks are the key of an operation without a contractor, so this range holds exactly the
    // operations still to be matched.
    if (!of_statement(operation.by_statement_and_contractor, imported, "      ").empty())
        return refuse(
            {"Istnieja` nieskojarzone operacje z kontrahentami!"_t, "Tworzenie dokumeto`w nie mox`e byc przeprowazdone!"_t});
    const std::size_t count = of_statement(operation.by_statement_and_line, imported).count();
    if (count == 0)
        return refuse({"Brak operacji bankowych! Tworzenie dokumeto`w"_t, "nie mox`e byc` przeprowazdone!"_t});

    // Taken now, like the count above, because a successful booking erases the import and its
    // operations.
    const std::string number = trim(imported.numer());
    Booking booking{kasa, imported, std::move(receipts), std::move(payouts)};
    const bool is_booked = booking.run();
    // The change ended with run(), so messages may be shown again.
    for (const Lines& fault : booking.faults())
        message(fault);
    // A booking without faults that failed gets no summary here. Otherwise the number of documents
    // is the full count or 0, never something between: 12 operations give 12 documents or none.
    if (is_booked || !booking.faults().empty())
        message({"Wycia`g bankowy nr: "_t + number, (is_booked ? "" : "nie ") + "zostal` utworzony!"_t,
                 "Liczba operacji wycia`gu: "_t + std::to_string(count),
                 "Liczba utworzonych dokumento`w: "_t + std::to_string(is_booked ? count : 0)});
    return is_booked;
}

bool tworz_doki(table::Kasa& kasa, table::WycBank& imported)
{
    // Declared before the form, whose handlers point into both rows.
    SeriesRow receipts{kasa, direction::receipt, kasa.dok_przyj, 12}, payouts{kasa, direction::payout, kasa.dok_wyd, 13};
    Form form{{10, 5, 14, 77}, "Wprowawdx` dokumenty"_t, "F2-Dokumenty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    receipts.add_to(form, "Bankowy dokument przyje`cia: "_t);
    payouts.add_to(form, "Bankowy dokument wydania: "_t);
    form.accept([&] { return receipts.complete() && payouts.complete(); });
    // Esc or a "no" ends here with nothing changed, as kop_wyciag is reached only after both
    // answers.
    return form.run() != key::esc && ask("Chcesz utworzyc` dokumenty?"_t) &&
           kop_wyciag(kasa, imported, receipts.series, payouts.series);
}

}
