/*
 * Shows what has been paid on a settlement document and lets the user edit, delete or print it.
 * podl_plat finds out whether there are payments, corrections or prepayments, lets the user choose
 * where needed, and runs a PaymentList over one kind. The list works on rows copied into memory:
 * changes go to the table by record number, and the rows are then read again. The global kontrahe
 * must stand on the document's contractor while the list runs. podl_kor does a similar service for
 * corrections, and Ed_plat_u and agrees_to_delete serve a single payment.
 */
#include "settlements/payments/payments_of_document.h"

#include "accounting/posting/posting_choice.h"
#include "contractors/contractor_card.h"
#include "contractors/contractors.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "records/dictionaries.h"
#include "settlements/payments/payment_table.h"
#include "settlements/payments/prepayments.h"
#include "settlements/payments/unpaid_documents.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/settings/program_options.h"
#include "suite/side.h"

#include <algorithm>

namespace dorva {

namespace {

// A copy for display. Before a change, the record is fetched again by its number, as it may differ
// by then.
struct ListedPayment {
    RecordNumber payment; // 0 for a correction
    Money kwota;          // what a correction takes off the document
    Date data_zapl;
    std::string waluta, forma_zapl;
    std::string dokument; // the correction, or the offset that the payment is part of
    std::string uwagi;
};

// Takes the contractor's prepayments in whatever currency, unlike prepayments_for, which keeps to
// that of the document. Capitals in the side are what sets them apart from payments.
Range prepayments(const table::Rozrach& document, table::Platnosc& prepayment)
{
    return prepayment.by_contractor_and_number.range(document.przeds, document.zaklad, upper(document.oper_kier()),
                                                     document.kontrahent);
}

// Holds references to the document and to the condition, so both must outlive the list. The
// constructor already fills the rows.
class PaymentList {
public:
    PaymentList(table::Rozrach& document, bool of_prepayments, const Condition& keeps_payments)
        : document_{document}, of_prepayments_{of_prepayments}, keeps_payments_{keeps_payments}
    {
        read();
    }
    void run();

private:
    // Needs at least one row; the columns and the key actions all go through it.
    const ListedPayment& row() const { return rows_[position_]; }
    std::string title() const;
    void read();
    void edit();
    void remove();
    void erase();
    void print(PrintJob& job) const;

    table::Rozrach& document_;
    const bool of_prepayments_;
    const Condition& keeps_payments_;
    table::Platnosc payment_;
    std::vector<ListedPayment> rows_{};
    std::size_t position_ = 0;
};

std::string PaymentList::title() const
{
    // The name comes from the global kontrahe, which podl_plat has placed on the contractor.
    const std::string begin = "K: " + rtrim(kontrahe.skrot()) + ". ";
    const Text side = document_.oper_kier() == side::receivable ? "nalex`nos`ci"_t : "zobowia`zania"_t;
    if (of_prepayments_)
        return begin + "Przedpl`aty-"_t + side;
    return begin + "Zapl`aty-"_t + side + " za: " + document_.dokument() + " " + trim(document_.nr_dowodu()) + " " +
           amount_text(document_.wartosc()) + " " + document_.waluta() + " " + document_.data_dok().text();
}

void PaymentList::read()
{
    rows_.clear();
    Range payments = of_prepayments_ ? prepayments(document_, payment_) : payments_of(document_, payment_);
    while (payments.next())
        rows_.push_back({payment_.number(), payment_.kwota(), payment_.data_zapl(), payment_.waluta(),
                         rtrim(payment_.forma_zapl()), trim(payment_.dok_komp() + " " + trim(payment_.nr_komp())),
                         rtrim(payment_.uwagi())});
    // Corrections belong to a document, so a list of prepayments has none.
    if (!of_prepayments_ && corrections_count()) {
        table::Rozrach correction;
        Range corrections = corrections_of(document_, correction);
        // The sign is turned: a correction of -20 takes 20 off the document, just as a payment of
        // 20 does. The 0 in place of a payment number is how edit and print know a correction.
        while (corrections.next())
            rows_.push_back({0, -correction.wartosc(), correction.data_dok(), correction.waluta(), "Korekta",
                             trim(correction.dokument() + " " + correction.nr_dowodu()), rtrim(correction.uwagi())});
    }
    // Being stable, the sort leaves payments ahead of corrections on the same day.
    std::ranges::stable_sort(rows_, {}, &ListedPayment::data_zapl);
}

void PaymentList::edit()
{
    if (row().payment == 0)
        return message("Korekta nie mox`e byc` edytowana w tym miejscu!"_t);
    // Another station may have deleted the payment since the list was read. Reading again
    // afterwards takes it out of view.
    if (payment_.go(row().payment) && !payment_.deleted())
        Ed_plat_u(payment_);
    read();
}

void PaymentList::remove()
{
    // Stops payments that are part of an offset. A correction is caught here too, since its row
    // carries its own name in this field.
    if (!row().dokument.empty())
        return message({"Brak mox`liwos`ci usunie`cia pl`atnos`ci!"_t, "Aktualna pl`atnos`c jest skojarzona z dokumentem"_t,
                        "kompensaty :'" + row().dokument + "'."});
    // An empty condition sets no limit. Otherwise it is asked before the user is, so that he does
    // not confirm in vain.
    if (!of_prepayments_ && keeps_payments_ && keeps_payments_())
        return;
    if (!payment_.go(row().payment) || !agrees_to_delete(payment_))
        return;
    // An open prepayment has lowered no debt, so it goes alone; erasing a payment involves its
    // document as well.
    if (of_prepayments_)
        delete_prepayment(payment_);
    else
        erase();
    read();
}

void PaymentList::erase()
{
    // Locks the document before the payment, in the same order as realise. Whatever comes of it,
    // remove reads the list again, so a payment that could not be erased stays in view.
    Transaction change;
    if (change.lock(document_) && change.lock(payment_) && erase_payment(change, payment_, document_))
        (void)change.commit();
}

void PaymentList::print(PrintJob& job) const
{
    // Capitals make payments_caption speak of prepayments.
    const std::string subject = of_prepayments_ ? payments_caption(upper(document_.oper_kier()))
                                                : payments_caption(document_.oper_kier()) + " za: " + document_.dokument() + " " +
                                                      trim(document_.nr_dowodu()) + ".";
    PaymentTable table{job, {subject + " Kontrahent: " + kontrahe.skrot(), kontrahe.nazwa()}, {{"Operacja", 10}}};
    // The number is tested first, because a correction also has a document name and would
    // otherwise be printed as an offset.
    for (const ListedPayment& listed : rows_)
        table.row(listed.data_zapl, listed.kwota, listed.waluta,
                  {listed.payment == 0       ? "Korekta"_t
                   : listed.dokument.empty() ? "Pl`atnos`c`"_t
                                             : "Kompensata"_t});
    table.finish();
}

void PaymentList::run()
{
    const Text of = of_prepayments_ ? "przedpl`aty"_t : "zapl`aty"_t;
    const bool has_corrections = !of_prepayments_ && corrections_count();
    // The row count is a function, not a number, because read can change it while the screen is
    // open.
    Browse list{[this] { return rows_.size(); }, position_};
    list.column("Wartos`c`"_t, [this] { return row().kwota; }).picture(money_picture);
    list.column("Data " + of, [this] { return row().data_zapl; });
    list.column("Waluta", [this] { return row().waluta; });
    list.column("Forma " + of, [this] { return row().forma_zapl; });
    list.column(has_corrections ? "Dok. Kompensaty/Korekty" : "Dok. Kompensaty", [this] { return row().dokument; });
    list.column(of_prepayments_ ? "Uwagi o przedpl`acie"_t : "Uwagi o zapl`acie"_t, [this] { return row().uwagi; });

    Screen screen{list, title(), "F2-Dane kontr.,F4/Enter-Edycja,Del-Kasowanie,F6-Wydruk,Esc/Ctrl_W-Koniec"};
    screen.on({key::f2}, [] { show_kontrah(kontrahe); });
    screen.on({key::enter, key::f4}, [this] { edit(); });
    screen.on({key::del}, [this] { remove(); });
    screen.on({key::f6}, [this] { print_out({}, [this](PrintJob& job) { print(job); }); });
    // Also reached when the user deletes the last row.
    screen.when_empty([] { message("Brak danych !"); });
    screen.may_leave(leave_screen);
    screen.run();
}

}

void podl_plat(table::Rozrach& document, const Condition& keeps_payments)
{
    table::Platnosc payment;
    table::Rozrach correction;
    // A document without payments counts as paid if it has corrections, as these are listed too.
    const bool is_paid =
        !payments_of(document, payment).empty() || (corrections_count() && !corrections_of(document, correction).empty());
    const bool is_prepaid = !prepayments(document, payment).empty();
    // Needed by the message below, and later by the title, the printout and F2 of the list.
    kontrahe.by_number.seek(document.przeds, document.kontrahent);

    if (!is_paid && !is_prepaid)
        return message({"Nie dokonano zapl`aty dla wybranego dokumentu."_t,
                        "Nie dokonano x`adnej przedpl`aty dla kontrahenta o nazwie:"_t, first(trim(kontrahe.nazwa()), 70)});
    // The choice from menu is stored in `shown` as it is, so these names must keep the order of
    // its items: 1 for payments, 2 for prepayments.
    enum { given_up, payments, of_contractor };
    int shown = is_paid ? payments : of_contractor;
    // With both kinds the user chooses. With prepayments alone he is asked first, since he wanted
    // payments of this document; payments alone open at once.
    if (is_paid && is_prepaid)
        shown = menu({"       Zapl`aty        "_t, "      Przedpl`aty      "_t});
    else if (is_prepaid &&
             !confirm(true, "Czy wys`wietlic` przedpl`aty ?"_t, {"Nie dokonano zapl`aty dla wybranego dokumentu !"_t}))
        shown = given_up;
    if (shown != given_up)
        PaymentList{document, shown == of_contractor, keeps_payments}.run();
}

void podl_kor(const table::Rozrach& document)
{
    // The document names its base, so that name is the whole answer and no list follows.
    if (!document.dokument_r.empty())
        return message("Korekta dotyczy dokumentu: " + document.dokument_r() + " " + trim(document.nr_dow_r()) + "  !");
    if (is_correction(document))
        return message("Korekta nie dotyczy x`adnego dokumentu zapisanego w rozrachunkach !"_t);
    // Looks from the other side: a listed document is offered if its base turns out to be this
    // one. A separate record is used for the base, so the search does not move `document`.
    const auto corrects = [&](const table::Rozrach& listed) {
        table::Rozrach base;
        return acts_as_correction(listed) && find_base_of(listed, base) && base.number() == document.number();
    };
    nie_zaplacone({.oper_kier = document.oper_kier(), .kontrahent = document.kontrahent(), .is_offered = corrects});
}

// Nothing links a payment to its cash document or its posting, so the warning cannot tell whether they exist.
bool agrees_to_delete(const table::Platnosc& payment)
{
    Lines warnings;
    // Deleting the payment does not bring the prepayment back, so its amount is named as lost.
    if (is_realised_prepayment(payment))
        warnings.push_back(loss_of_prepayment(payment.kwota(), payment.waluta()));
    warnings.emplace_back("Jej dokument kasowy lub bankowy, jes`li istnieje, pozostanie."_t);
    if (keeps_full_accounting())
        warnings.emplace_back("Pozostanie tex` jej zapis w FK."_t);
    return confirm(false, is_prepayment(payment) ? "Czy skasowac` przedpl`ate` ?"_t : "Czy skasowac` zapl`ate` ?"_t, warnings);
}

bool Ed_plat_u(table::Platnosc& payment)
{
    // Held until the form is closed. If it is refused, the form does not open.
    const Reservation reserved{payment};
    if (!reserved)
        return false;
    // Two copies: the form changes `edited`, and `before` shows at the end which fields the user
    // has touched.
    const table::Platnosc before = detached(payment);
    table::Platnosc edited = detached(payment);
    const auto store = [&] { // only what the user has changed: another station may have realised a prepayment
        return change_record(payment, [&] {
            // A new field in the form must be added here too, or it is not stored. If the user
            // changes just the remarks, a form of payment written meanwhile by realise stays.
            for (const auto field : {&table::Platnosc::forma_zapl, &table::Platnosc::uwagi})
                if ((edited.*field)() != (before.*field)())
                    payment.*field = edited.*field;
        });
    };
    Form form{{10, 10, 14, 70}, "Edycja", "F8-Formy pl`atnos`ci,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(12, 12, "Forma pl`atnos`ci: "_t, edited.forma_zapl).on(key::f8, [&] {
        pick_into(edited.forma_zapl, payment_forms);
    });
    form.field(13, 12, "Uwagi: ", edited.uwagi);
    form.abandon(leave_form);
    form.accept(store);
    return form.run() != key::esc;
}

}
