/*
 * Shows payments or prepayments in a list that can be sorted, searched, edited and printed. The
 * side given by the caller decides which of the two it is, and with it the columns, the starting
 * order and the keys. One payment record serves as the cursor for the list, the contractor lookup,
 * the search and the printout, so whatever moves it moves the list too. Changing the order
 * rebuilds the range and drops a typed search.
 */
#include "settlements/payments/payment_register.h"

#include "contractors/contractor_card.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/print/job.h"
#include "platform/print/settings.h"
#include "settlements/payments/payment_table.h"
#include "settlements/payments/payments_of_document.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/register_screen.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

// Members are initialised in the order of their declaration: in_advance_ needs oper_kier_,
// by_date_ needs in_advance_, and list_ needs payment_. Keep that order when adding fields.
class PaymentRegister {
public:
    PaymentRegister(std::string_view oper_kier, std::string_view kontrahent) : oper_kier_{oper_kier}, kontrahent_{kontrahent} {}
    void run();

private:
    bool of_all() const { return kontrahent_.empty(); }
    Text kind() const { return in_advance_ ? "przedpl`aty"_t : "zapl`aty"_t; }
    const table::Kontrahe& contractor();
    Range payments();
    std::string title();
    void add_columns();
    void show();
    void choose_order();
    void seek_amount(std::string typed);
    void remove();
    void print(PrintJob& job);

    const std::string oper_kier_, kontrahent_;
    const bool in_advance_ = oper_kier_ != side::receivable && oper_kier_ != side::payable;
    bool by_date_ = in_advance_;
    std::string typed_{}; // while prepayments are sorted by currency and amount
    table::Platnosc payment_;
    table::Kontrahe contractor_;
    Browse list_{payment_};
};

// With all contractors listed, the result follows the current payment. The reference is to the
// shared contractor_ record, so the next call may change what it shows.
const table::Kontrahe& PaymentRegister::contractor()
{
    contractor_.by_number.seek(p_przds, of_all() ? payment_.kontrahent() : kontrahent_);
    return contractor_;
}

// For prepayments the two indexes by number serve as the order by currency and amount, because
// their document number is blank.
Range PaymentRegister::payments()
{
    if (of_all())
        return (by_date_ ? payment_.by_date : payment_.by_number).range(p_przds, p_zkld, oper_kier_);
    return (by_date_ ? payment_.by_contractor_and_date : payment_.by_contractor_and_number)
        .range(p_przds, p_zkld, oper_kier_, kontrahent_);
}

std::string PaymentRegister::title()
{
    // Lower-casing lets the receivable side and its upper-case form share one test.
    const std::string what =
        capitalised(kind()) + "-" + (lower(oper_kier_) == side::receivable ? "nalex`nos`ci"_t : "zobowia`zania"_t);
    return of_all() ? what : what + " K: " + rtrim(contractor().skrot()) + " " + rtrim(first(trim(contractor().nazwa()), 20));
}

// The positions matter: show() and run() count on the contractor coming first when all are listed,
// then the document for payments, then date and amount. Hidden columns stay at the end so that
// they do not shift these.
void PaymentRegister::add_columns()
{
    if (of_all())
        list_.column("Skro`t i nazwa kontrahenta"_t,
                     [this] { return contractor().skrot() + " " + first(contractor().nazwa(), 20) + "..."; });
    if (!in_advance_)
        list_.column("Symbol i nr dok.", [this] { return listed_name(payment_.dokument(), payment_.nr_dowodu()); });
    list_.column("Data", payment_.data_zapl);
    list_.column("Kwota", payment_.kwota).picture(money_picture);
    list_.column("Wal", payment_.waluta).in_first_view();
    list_.column("Forma", payment_.forma_zapl);
    list_.column("Uwagi", payment_.uwagi);
    list_.column("Symbol dokumentu", payment_.dokument).hidden();
    list_.column("Nr dokumentu", payment_.nr_dowodu).hidden();
    list_.column("Skro`t kontrahenta"_t, [this] { return contractor().skrot(); }).hidden();
    list_.column("Nazwa kontrahenta", [this] { return contractor().nazwa(); }).hidden();
    list_.column("NIP kontrahenta", [this] { return contractor().nip(); }).hidden();
    list_.column("Numer kontrahenta", [this] { return contractor().numer(); }).hidden();
}

// An amount is not typed as it stands in a key, so the search by currency and amount is not left to the list.
void PaymentRegister::show()
{
    typed_.clear();
    // The column chosen below is the one sorted by. For one contractor, payments by number give 0,
    // the document, and by date 1, the date; prepayments by date give 0, the date, and by amount
    // 1, the amount. Listing all contractors adds 1.
    list_.show(payments(), by_date_ ? "Wg daty " + kind() + " (RRRRMMDD)" : in_advance_ ? "" : "Wg symbolu i nr dok.");
    // Payments have their number before the date, prepayments their amount behind it.
    list_.go_to_column((of_all() ? 1 : 0) + (by_date_ != in_advance_ ? 1 : 0));
}

void PaymentRegister::choose_order()
{
    const int chosen =
        menu({" Daty " + kind() + " ", in_advance_ ? " Waluty i kwoty przedpl`aty "_t : " Symbolu i numeru dok. "_t},
             "Porza`dek wg:"_t, by_date_ ? 1 : 2);
    // Leaving the menu without a choice keeps the order and the typed search.
    if (chosen == 0)
        return;
    by_date_ = chosen == 1;
    show();
}

// "EUR100" leads to the first prepayment of at least 100 euro.
void PaymentRegister::seek_amount(std::string typed)
{
    // The parameter is a copy, since callers build it from typed_ itself.
    typed_ = std::move(typed);
    const std::string currency = upper(first(typed_, 3));
    const Money amount = round2(number_from(part(typed_, 3, 12)));
    // The prefix repeats the start of the key: symbol, a blank number at full width, currency. An
    // incomplete currency such as "EU" works as a shorter prefix.
    Range in_currency = payments().beginning_with(std::string{settlement_type::prepayment.symbol(oper_kier_)} +
                                                  fit("", static_cast<std::size_t>(payment_.nr_dowodu.width())) + currency);
    // Up to three characters the first record of the currency will do. With 50 and 120 euro in the
    // list, "EUR100" stops at 120; when nothing fits, the cursor goes to the end of the whole
    // list.
    if (!in_currency.where([&] { return typed_.size() <= 3 || payment_.kwota() >= amount; }).first())
        payments().last();
}

void PaymentRegister::remove()
{
    if (agrees_to_delete(payment_))
        delete_prepayment(payment_);
}

void PaymentRegister::print(PrintJob& job)
{
    Lines subject{payments_caption(oper_kier_), ""};
    if (!of_all())
        subject = {subject[0] + " Kontrahent: " + contractor().skrot(), contractor().nazwa()};
    // The columns must be added under the same conditions and in the same order as the cells in
    // the loop below.
    std::vector<PaymentTable::Column> columns;
    if (!in_advance_)
        columns.push_back({"Za dokument", payment_.dokument.width() + 1 + payment_.nr_dowodu.width()});
    if (of_all())
        columns.insert(columns.end(), {{"Kontrahent", contractor_.skrot.width()},
                                       {"Nazwa kontrahenta", p_10_cali() ? 40 : contractor_.nazwa.width()}});

    PaymentTable table{job, subject, columns, confirm(false, "Czy drukowac` linie rozdzielaja`ca` ?"_t)};
    for (Range all = payments(); all.next();) {
        Lines cells;
        if (!in_advance_)
            cells.push_back(payment_.dokument() + " " + payment_.nr_dowodu());
        // Braced values are evaluated from left to right, so contractor() has found the record
        // before contractor_ is read for the name.
        if (of_all())
            cells.insert(cells.end(), {contractor().skrot(), contractor_.nazwa()});
        table.row(payment_.data_zapl(), payment_.kwota(), payment_.waluta(), cells);
    }
    table.finish();
}

void PaymentRegister::run()
{
    add_columns();
    show();
    list_.go_to_column(of_all() ? 1 : 0);

    Screen screen{list_, title(),
                  "F2-Dane kontr.,F4/Enter-Edycja,F6-Wydruk,F9-Porza`dek,"_t + (in_advance_ ? "Del-Kasowanie," : "") +
                      "Esc/Ctrl_W-Wyjs`cie"_t};
    screen.on({key::f2}, [this] { show_kontrah(contractor()); });
    screen.on({key::enter, key::f4}, [this] { Ed_plat_u(payment_); });
    screen.on({key::f9}, [this] { choose_order(); });
    screen.on({key::f6}, [this] {
        // Printing runs through the same payment record as the list, so the user's place is kept
        // and restored.
        const RecordNumber current = payment_.number();
        print_out({}, [this](PrintJob& job) { print(job); });
        payment_.go(current);
    });
    if (in_advance_) {
        // Tested when a key is pressed, as F9 can change the order while the screen is open. Del
        // has no such condition and works in both orders.
        const Condition by_amount = [this] { return !by_date_; };
        screen.on({key::del}, [this] { remove(); });
        screen.on(
            {Screen::any_character}, [this] { seek_amount(typed_ + static_cast<char>(read_key())); }, by_amount);
        screen.on(
            {key::backspace}, [this] { seek_amount(first(typed_, typed_.size() - 1)); }, by_amount);
        // An empty search leads back to the first prepayment.
        screen.on(
            {key::f10}, [this] { seek_amount(""); }, by_amount);
        screen.details([this](Window&) {
            if (!by_date_)
                caption("Wg waluty i kwoty przedpl`aty"_t, typed_);
        });
    }
    screen.when_empty([] { message("Brak danych !"); });
    screen.may_leave(leave_screen);
    screen.run();
}

}

bool Plat_przej(std::string_view oper_kier, std::string_view kontrahent)
{
    // The tables must be open before the object is made, as it holds records of them.
    if (!open_tables({&platnosc, &kontrahe}))
        return false;
    PaymentRegister{oper_kier, kontrahent}.run();
    return true;
}

}
