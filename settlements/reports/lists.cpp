/*
 * Runs the printed lists of settlements, payments, prepayments and contractors' sums, and starts
 * the confirmation letters. g_rozrach and g_platnosc pick a ListDefinition and hand it to a
 * ListRun, which asks for a period where one is needed, gives a Report its columns and one of
 * three walks, and opens its dialog. A walk supplies the orders, the columns on screen and the
 * functions that place related records. These functions share the cursors in records_, from which
 * the printed columns read, so they have to move those cursors and not copies.
 */
#include "settlements/reports/lists.h"

#include "contractors/contractor_lists.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/print/job.h"
#include "platform/print/report.h"
#include "records/identifiers.h"
#include "settlements/register/amounts.h"
#include "settlements/reports/balance.h"
#include "settlements/reports/confirmation.h"
#include "settlements/reports/list_columns.h"
#include "settlements/reports/state_date.h"
#include "suite/side.h"
#include "tables/dokument.h"

#include <array>

namespace dorva {

namespace {

struct ListDefinition {
    ListKind kind;
    bool by_contractor;
    // Not the letter of ListKind: documents have Z here, and R belongs to the prepayments by
    // contractor. Both lists of documents have Z, and key() tells them apart by its next
    // character.
    char key;                    // begins the name of its saved layouts
    Text subject;                // in the title, behind the side
    std::array<Text, 7> columns; // printed unless the user says otherwise
};

// Apart from the short name, these repeat headings given in Przyg_1. The report is told its first
// columns by heading, so the wording has to agree in both places.
constexpr Text short_name = "Skro`t kontrahenta"_t, symbol = "Dokument"_t, number = "Numer dowodu"_t, currency = "Waluta"_t,
               dated = "Data dokumentu"_t, value = "Wartos`c` dokumentu"_t, to_pay = "Pozostal`o do zapl`aty (biex`a`ca)"_t,
               paid = "Kwota zapl`acona"_t, paid_on = "Data zapl`aty dokumentu"_t, prepaid = "Kwota przedpl`aty"_t,
               prepaid_on = "Data przedpl`aty"_t;

// In the order of SettlementList.
constexpr ListDefinition settlement_lists[]{
    {ListKind::documents, false, 'Z', "-rozrachunki"_t, {short_name, symbol, number, dated, value, to_pay}},
    {ListKind::documents, true, 'Z', {}, {short_name, symbol, number, dated, "Data pl`atnos`ci"_t, value, to_pay}},
    {ListKind::confirmations, true, 'U', {}, {}},
};

// In the order of PaymentList.
constexpr ListDefinition payment_lists[]{
    {ListKind::payments, false, 'P', "-zapl`aty"_t, {short_name, symbol, number, paid_on, currency, paid}},
    {ListKind::payments, true, 'P', "-zapl`aty"_t, {short_name, symbol, number, paid_on, paid}},
    {ListKind::prepayments,
     false,
     'D',
     "-przedpl`aty"_t,
     {prepaid, short_name, "Nazwa kontrahenta"_t, prepaid_on, "Ulica kontrahenta"_t, "Miasto kontrahenta"_t}},
    {ListKind::prepayments, true, 'R', "-przedpl`aty"_t, {short_name, prepaid_on, prepaid, currency}},
    {ListKind::sums, true, 'B', {}, {short_name, currency, "Nalex`nos`ci"_t, "Zobowia`zania"_t}},
};

// One list, from the question about its period to the end of its dialog.
class ListRun {
public:
    // Prepayments are stored under the side in upper case, so direction_ selects payment records
    // while side_ stays as given for titles and layouts. is() already reads list_ here, which is
    // why list_ and side_ are declared before direction_.
    ListRun(const ListDefinition& list, std::string_view side, std::string_view contractors)
        : list_{list}, side_{side}, direction_{is(ListKind::prepayments) ? upper(side) : side_}, contractors_{contractors}
    {
        records_.stan_data = period_.to;
    }

    // False when the tables cannot be opened.
    bool run()
    {
        if (!open_tables({&dokument, &rozrach, &platnosc, &kontrahe, &records_.cash}))
            return false;
        // Lists that are not by contractor cover the records of all days, and the confirmations
        // ask for their dates in Open_urz. The sums have one record per currency, so no order is
        // asked for. Esc still returns true, because false is kept for tables that did not open.
        if (list_.by_contractor && !is(ListKind::confirmations) && !Daj_okres(period_, is(ListKind::sums) ? nullptr : &order_))
            return true;

        // Built after the question, since the title of a list by contractor contains the period.
        Report report{key(), {title(), "P: " + p_nazwa_p(), "Z: " + p_nazwa_z()}};
        Przyg_1(report, records_, list_.kind, list_.by_contractor, direction_);
        // Totals are kept apart by the currency of the line, so that zlotys and euros are not
        // added together.
        report.totals_by([this] { return currency_of_line(); });
        if (list_.by_contractor)
            walk_contractors(report);
        else if (is(ListKind::documents))
            walk_documents(report);
        else
            walk_payments(report);

        // Lists of documents ask for the day of the amounts just before printing. Przyg_1 has tied
        // the columns to records_.stan_data, so they follow the answer.
        if (is(ListKind::confirmations))
            print_letters(report);
        else
            report.print(first_columns(),
                         [this](Lines& title) { return !is(ListKind::documents) || Daj_date(records_.stan_data, &title); });
        return true;
    }

private:
    bool is(ListKind kind) const { return list_.kind == kind; }

    // Each list has layouts of its own for each side and each kind of contractors.
    std::string key() const
    {
        // Changing a character here detaches the layouts saved under the old name. Examples: all
        // documents of receivables give ".Z02", prepayments by contractor for regular contractors
        // and receivables ".R21", and sums for contractors of every kind ".B10", the same for both
        // sides.
        const bool receivables = side_ == side::receivable;
        if (!list_.by_contractor)
            return {'.', list_.key, '0', receivables ? '2' : '3'};
        const char group = contractors_.empty() ? '1' : contractors_ == contractor_kind::regular ? '2' : '3';
        return {'.', list_.key, group, is(ListKind::sums) ? '0' : receivables ? '1' : '2'};
    }

    std::string title() const
    {
        if (is(ListKind::confirmations))
            return "Uzgodnienie sald.";
        const std::string subject = (side_ == side::receivable ? "Nalex`nos`ci"_t : "Zobowia`zania"_t) + list_.subject;
        if (!list_.by_contractor)
            return subject;
        // The sums cover both sides, so their title leaves the side out.
        return "Kontrahenci " + (contractors_ == contractor_kind::one_off ? "jednokrot."_t : names_of(contractors_).name) + ", " +
               (is(ListKind::sums) ? std::string{"suma wpl`at i wypl`at"_t} : lower(subject)) + " od " + period_.from.text() +
               " do " + period_.to.text();
    }

    Lines first_columns() const
    {
        Lines headings{list_.columns.begin(), list_.columns.end()};
        // A definition with fewer than seven columns leaves empty texts at the end of the array.
        std::erase(headings, "");
        return headings;
    }

    std::string currency_of_line() const
    {
        return is(ListKind::documents) ? document_.waluta() : is(ListKind::sums) ? records_.sums.waluta() : payment_.waluta();
    }

    // Moves the shared contractor cursor, which the contractor columns read, so some callers want
    // just that and ignore the result. The seek is skipped while the cursor already stands on the
    // right contractor. The returned reference follows the cursor at the next call.
    const table::Kontrahe& contractor_of(const auto& record)
    {
        if (!contractor_.at_record() || contractor_.kontrahent() != record.kontrahent())
            contractor_.by_number.seek(p_przds, record.kontrahent);
        return contractor_;
    }

    Range listed(Order& order) const { return order.range(p_przds, p_zkld, direction_); }

    void offer(Report& report, Text name, Order& order)
    {
        report.order(name, [this, &order] { return listed(order); });
    }

    // For documents and payments alike.
    void offer_further_orders(Report& report, auto& record, Text by_remarks)
    {
        // The inner function keeps its own copy of `key`, because it is called when the user picks
        // this order, after the parameter is gone. The records come from the index by number and
        // are sorted anew by the key.
        const auto offer = [&](Text name, std::function<std::string()> key) {
            report.order(name, [this, &record, key] { return rob_ind(listed(record.by_number), key); });
        };
        // Symbol and number follow the name, so the records of one contractor are sorted among
        // themselves as well.
        offer("Skro`tu kontrahenta"_t,
              [this, &record] { return contractor_of(record).skrot() + record.dokument() + record.nr_dowodu(); });
        offer("Nazwy kontrahenta"_t,
              [this, &record] { return contractor_of(record).nazwa() + record.dokument() + record.nr_dowodu(); });
        offer(by_remarks, [&record] { return record.uwagi(); });
    }

    static std::string name_of(const auto& record) { return record.dokument() + " " + trim(record.nr_dowodu()); }

    void show_contractor(Browse& list, const auto& record)
    {
        list.column("Skro`t i nazwa kontrahenta"_t, [this, &record] {
            const table::Kontrahe& contractor = contractor_of(record);
            return contractor.skrot() + " " + first(contractor.nazwa(), 30);
        });
    }

    void walk_documents(Report& report)
    {
        offer(report, "Symbolu i numeru dowodu"_t, document_.by_number);
        offer(report, "Daty dokumentu"_t, document_.by_date);
        offer(report, "Daty pl`atnos`ci"_t, document_.by_due_date);
        offer_further_orders(report, document_, "Uwag o rozrachunku"_t);
        report.list([this](Browse& list) {
            list.column("Symbol dok. i nr", [this] { return name_of(document_); });
            list.column("Wartos`c`"_t, document_.wartosc).picture(money_picture);
            list.column("D. dok.", document_.data_dok);
            list.column("D. pl`at."_t, document_.data_plat);
            show_contractor(list, document_);
        });
        report.caption([this] { return "Dokument: " + name_of(document_); });
        report.related([this] { contractor_of(document_); });
        report.details([this] { return daj_matke(); });
    }

    // The payments of the document as they were entered. A blank link number would lead to all prepayments.
    Range daj_matke()
    {
        return document_.rozr_odn.empty() ? payments_of(document_, payment_)
                                          : payment_.by_link.range(p_przds, p_zkld, document_.rozr_odn);
    }

    void walk_payments(Report& report)
    {
        const bool of_documents = is(ListKind::payments);
        if (of_documents) {
            offer(report, "Symbolu i numeru dokumentu"_t, payment_.by_number);
            offer(report, "Daty zapl`aty, symbolu i numeru dokumentu"_t, payment_.by_date);
            offer_further_orders(report, payment_, "Uwag o zapl`acie"_t);
        } else {
            offer(report, "Daty przedpl`aty"_t, payment_.by_date);
            offer(report, "Waluty i kwoty przedpl`aty"_t, payment_.by_number);
        }
        // The report calls these functions after walk_payments() has returned, so of_documents is
        // captured by value.
        report.list([=, this](Browse& list) {
            if (of_documents)
                list.column("Symbol dok. i nr", [this] { return name_of(payment_); });
            list.column("Wartos`c`"_t, payment_.kwota).picture(money_picture);
            list.column("D. zapl`."_t, payment_.data_zapl);
            show_contractor(list, payment_);
        });
        report.caption(
            [=, this] { return of_documents ? "Dokument: " + name_of(payment_) : "Data: " + payment_.data_zapl().text(); });
        // Places the contractor and, for payments, the paid document, from which the columns of
        // the document read. A prepayment has no document to look up.
        report.related([=, this] {
            contractor_of(payment_);
            if (of_documents)
                find_document_of(payment_, document_);
        });
    }

    void walk_contractors(Report& report)
    {
        constexpr std::pair<Text, std::size_t> orders[]{{"Skro`tu kontrahenta"_t, 0},
                                                        {"Nazwy  kontrahenta"_t, 1},
                                                        {"Adresu kontrahenta"_t, 2},
                                                        {"NIP-u  kontrahenta"_t, 3},
                                                        {"Numeru kontrahenta"_t, 5}};
        // The numbers are places in contractor_orders, so they must follow a change in that array;
        // place 4 is not offered here.
        for (const auto& [name, place] : orders)
            report.order(name, [this, &order = contractor_orders[place]] { return order.range(contractor_, contractors_); });
        report.list([this](Browse& list) {
            const table::Kontrahe& c = contractor_;
            const bool of_payments = !is(ListKind::documents) && !is(ListKind::confirmations);
            list.column(short_name, c.skrot);
            list.column("Nazwa (nazwisko) kontrahenta", [&c] { return first(c.nazwa(), 30) + ".."; });
            list.column("Adres kontrahenta", [&c] { return fit(trim(c.miasto()) + ", " + c.ulica(), 24) + ".."; });
            list.column("NIP kontrahenta", [&c] { return daj_nip(c.nip()); }).width(c.nip.width());
            list.column(of_payments ? "Numeru kontrahenta" : "Numer kontrahenta", c.numer);
        });
        report.caption(
            [this] { return (is(ListKind::confirmations) ? short_name : "Kontrahent"_t) + ": " + contractor_.skrot(); });
        // The letters go through their documents themselves. Returning here also keeps contractors
        // without documents in the list, for whom zersalda may ask for a letter.
        if (is(ListKind::confirmations))
            return;

        report.only_with_details();
        // The first function gives the lines below a contractor. The second places the other
        // cursors for such a line: the first payment of a document, or the document and cash
        // document of a payment.
        if (is(ListKind::documents))
            report.details([this] { return documents_in(period_, document_, contractor_.kontrahent(), side_, order_); },
                           [this] { payments_of(document_, payment_).first(); });
        else if (is(ListKind::sums))
            report.details([this] { return Zlicz_wpl(); });
        else
            report.details([this] { return payments_in(period_, payment_, contractor_.kontrahent(), direction_, order_); },
                           [this] { daj_plat_knt(payment_, document_, records_.cash); });
    }

    // The sums of the contractor's payments and prepayments.
    Range Zlicz_wpl()
    {
        // Payments and prepayments of both directions go into one set of totals, where Policz
        // counts a prepayment for the opposite side. No day is passed, so the period alone limits
        // them.
        auto totals = SideTotals::none();
        for (const std::string_view direction :
             {side::receivable, side::prepayment_received, side::payable, side::prepayment_made})
            for (Range payments = payments_in(period_, payment_, contractor_.kontrahent(), direction); payments.next();)
                Policz(payment_, totals);
        PaymentSums& sums = records_.sums;
        // One temporary table serves all contractors in turn, so the records of the one before
        // have to go first.
        for (Range earlier = sums.all(); earlier.next();)
            sums.erase();
        for (const auto& [code, sides] : totals) {
            sums.append();
            sums.waluta = code;
            sums.nal = sides.receivable;
            sums.zob = sides.payable;
        }
        return sums.all();
    }

    void print_letters(Report& report)
    {
        // Both functions below refer to these options, so the first document is sought with the
        // dates and order that Open_urz has set by then. Before the form is opened, the defaults
        // apply.
        BalanceConfirmation options;
        // A condition on a document's column is tested on the first document of the letter.
        report.related(
            [&] { documents_in(options.dated, document_, contractor_.kontrahent(), side_, options.jaki_porz).first(); });
        report.run([&](const Report::Each& each) {
            if (Open_urz(options))
                print_out({.file = "Uzgodnienie sald"}, [&](PrintJob& job) {
                    // Made inside the job and before the first letter, so its heading and closing
                    // lines are in place for all of them and are removed before the job ends. Esc
                    // in the form skips the printout.
                    ConfirmationLetters letters{job, side_, options};
                    each([&] { letters.Uzg_salda(contractor_); });
                });
        });
    }

    const ListDefinition& list_;
    const std::string side_, direction_, contractors_;
    Days period_ = days_of_working_year();
    int order_ = record_order::by_date;
    ListedRecords records_;
    // These three refer into records_, which therefore has to be declared above them.
    table::Kontrahe& contractor_ = records_.contractor;
    table::Rozrach& document_ = records_.document;
    table::Platnosc& payment_ = records_.payment;
};

}

// Sorts the records by a key computed from the cursor's current record, with Polish collation.
// Each key computed moves the progress on by one. The counting function refers to local variables,
// so the keys have to be computed before this returns.
Range rob_ind(const Range& records, const std::function<std::string()>& key)
{
    Progress progress{"Porza`dkowanie"_t};
    std::size_t done = 0;
    const std::size_t total = records.count();
    const auto counted_key = [&] {
        progress.show(++done, total);
        return key();
    };
    return TemporaryOrder{records, counted_key, Collation::polish}.range();
}

// The value of the enumeration is used as an index without a check, so a new list needs its entry
// at the same place in the table. False means that the tables did not open.
bool g_rozrach(SettlementList list, std::string_view side, std::string_view kind)
{
    return ListRun{settlement_lists[static_cast<std::size_t>(list)], side, kind}.run();
}

// Here the result of run() is dropped, so the caller does not learn whether the tables opened.
void g_platnosc(PaymentList list, std::string_view side, std::string_view kind)
{
    ListRun{payment_lists[static_cast<std::size_t>(list)], side, kind}.run();
}

}
