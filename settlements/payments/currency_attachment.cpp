/*
 * Prints for one document a framed row with its value in its own currency and in zloty and, once
 * nothing is left to pay, a second table of its payments with their sums and the exchange
 * difference. Rates are looked up by the number stored with the document or payment, and 0 stands
 * for one that cannot be used, from the lookup to the sums. The form fills an entry through the
 * document choice, finds the record again on acceptance, hands it to the same printing and begins
 * anew.
 */
#include "settlements/payments/currency_attachment.h"

#include "contractors/contractor_line.h"
#include "currency/conversion.h"
#include "currency/rate_entry.h"
#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "settlements/payments/document_choice.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "tables/waluty.h"

namespace dorva {

namespace {

constexpr std::string_view zloty_picture = "9 999 999 999 999.99";
constexpr int middle_rate = 3, rate_width = 12;

// One value of the rate that a document or payment names: 1 buying, 2 selling, else the middle one. 0 when it names none, when
// that rate has been deleted, and when its number is now another currency's.
double jaki_kurs(const std::string& id, int kind, const std::string& currency)
{
    // Without a pick, wyb_walut only looks the number up and opens no register, so the user is
    // asked nothing here.
    const auto rate = wyb_walut(id);
    return rate && rate->currency == currency ? wart_kursu(*rate, kind == 1 || kind == 2 ? kind : middle_rate) : 0;
}

// A framed table without blanks beside its cells. Both tables of the attachment end in the same columns, those of an amount.
class AmountTable {
public:
    // Top and headings are printed at once, so the rows and then finish() must follow on the same
    // job. Each table needs as many widths as headings.
    AmountTable(PrintJob& job, std::size_t indent, Lines headings, std::vector<int> widths) : job_{job}, indent_(indent, ' ')
    {
        headings.insert(headings.end(), {"Wal", "Wartos`c` w wal."_t, "Kurs waluty", "Data wal.", "Wartos`c` w PLN"_t});
        widths.insert(widths.end(), {3, 18, rate_width, 10, 20});
        for (std::size_t i = 0; i < widths.size(); ++i) {
            headings[i] = fit_centre(headings[i], static_cast<std::size_t>(widths[i]));
            // Headings are centred to the full width first. A column of 10 then goes to the frame
            // as 8, which its two blanks bring back to 10, in line with cells that have none.
            widths[i] -= 2; // a TableFrame adds the blanks
        }
        frame_ = TableFrame{widths};
        job.lines({indent_ + frame_.top(), framed(headings), indent_ + frame_.rule()});
    }

    void row(Lines cells, Date day, const std::string& currency, Money amount, double rate)
    {
        // Six cells meet five shared headings, because the first day belongs under the last
        // heading of the caller. A caller therefore passes one cell fewer than it has headings of
        // its own: two for three, or none for one.
        cells.insert(cells.end(), {day.text(), currency, transform(amount), fit_right(trim(rate_text(rate)), rate_width),
                                   day.text(), transform(amount * rate, zloty_picture)});
        job_.line(framed(cells));
    }
    void finish() { job_.line(indent_ + frame_.bottom()); }

private:
    std::string framed(const Lines& cells) const
    {
        const std::string bar(1, frame().down);
        return indent_ + bar + join(cells, bar) + bar;
    }

    PrintJob& job_;
    std::string indent_;
    // Empty until the constructor has added the shared columns to the widths.
    TableFrame frame_{{}};
};

// The difference is that of the payments, so what a correction has taken off the document is no loss. Nor is a payment whose
// rate was never chosen.
void print_payments(PrintJob& job, const table::Rozrach& document, double booked_rate)
{
    table::Platnosc payment;
    // Payments in another currency stay out, since one sum and one booked rate can only serve the
    // currency of the document.
    Range payments = payments_of(document, payment).where([&] { return payment.waluta() == document.waluta(); });
    if (payments.empty())
        message("Wystapil` bl`a`d. Nalex`y uporza`dkowac` bazy !"_t);

    // The bar before "Data dok." in the first table stands after 1 + 10 + 1 + 29 = 41 characters,
    // so this table begins right under it.
    const std::string indent(41, ' ');
    job.line(indent + "Rozliczenie ro`x`nic kursowych:"_t);
    AmountTable table{job, indent.size(), {"Data zapl`."_t}, {10}};
    Money paid;
    double zloty = 0, difference = 0;
    while (payments.next()) {
        const double rate = jaki_kurs(payment.id_kurs(), payment.kurs_walut(), payment.waluta());
        table.row({}, payment.data_zapl(), document.waluta(), payment.kwota(), rate);
        paid += payment.kwota();
        zloty += payment.kwota() * rate;
        // A missing rate must not be subtracted as a number: 100 paid on a receivable booked at
        // 4.00 would give -400, while a real rate of 4.10 gives 10. The payment still counts in
        // the sum of the currency.
        if (rate != 0 && booked_rate != 0)
            difference += exchange_difference(document.oper_kier(), payment.kwota(), booked_rate, rate);
    }
    table.finish();
    // The blanks follow the columns above: 1 + 10 + 1 + 3 + 1 = 16 before the amount in the
    // currency, and 1 + 12 + 1 + 10 + 1 = 25 between it and the zloty.
    job.lines({indent + fit("Suma:", 16) + transform(paid) + fit("", 25) + transform(zloty, zloty_picture), "",
               indent + fit("Ro`x`nica kursowa:"_t, 16) + transform(difference), ""});
}

void print_attachment(PrintJob& job, const table::Rozrach& document)
{
    job.footer = {closing_line()};
    if (!document.at_record() || document.deleted())
        return job.lines({"Wystapil` bl`a`d. Nalex`y przeprowadzic` porza`dkowanie baz danych przedsie`biorstwa!"_t, ""});
    table::Kontrahe contractor;
    contractor.by_number.seek(document.przeds, document.kontrahent);
    // The document counts at its middle rate, as it does when Roznice settles the difference; only
    // payments store which value of their rate applies.
    const double rate = jaki_kurs(document.id_kurs(), middle_rate, document.waluta());

    job.line("Wydruk zal`a`cznika do rachunku dewizowego:"_t);
    AmountTable table{job, 0, {"Kontrahent", "Dokument", "Data dok."}, {10, 29, 10}};
    table.row({contractor.skrot(), fit(document.dokument() + "-" + trim(document.nr_dowodu()), 29)}, document.data_dok(),
              document.waluta(), document.wartosc(), rate);
    table.finish();
    job.line("");
    // A partly paid document gets the first table alone.
    if (document.do_zaplaty() == zero_zl)
        print_payments(job, document, rate);
}

}

void zal_dew(const table::Rozrach& document)
{
    print_out({}, [&](PrintJob& job) { print_attachment(job, document); });
}

void zal_dew(std::string_view side)
{
    if (!open_tables({&dokument, &rozrach, &waluty, &platnosc, &kontrahe}))
        return;
    PaymentEntry named{.oper_kier = std::string{side}, .kontrahent = std::string{no_contractor}};
    forget_document(named);
    std::string skrot;
    Form form{
        {5, 3, 12, 75}, "Emisja zal`a`cznika dewizowego"_t, "F2/F3/F4-Kontrahenci,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    contractor_line(form, 7, 5, skrot, named.kontrahent, {.may_be_empty = false});
    form.field(9, 5, "Dokument: ", named.dokument).leave([&] {
        // Settled documents are accepted because they are the ones that get the table of payments.
        // A single chosen document comes back as an empty list of parts, which still counts as
        // success, and pisz then checks the currency taken from it.
        return Dokum_kontr(named, {.accepts_typed = true, .accepts_settled = true, .is_offered = is_of_foreign_type}) &&
               pisz(named.waluta);
    });
    form.label(9, 19, "Numer dokumentu:");
    form.shown(9, 36, [&] { return daj_nr_15(named.nr_dowodu, 15, true); });
    form.label(9, 54, "Data:");
    form.shown(9, 60, [&] { return named.data_dok.text(); });
    form.label(11, 5, "Waluta:");
    form.shown(11, 13, [&] { return named.waluta; });
    form.abandon(leave_form);
    form.accept([&] {
        table::Rozrach document;
        // The contractor can be changed after the document was chosen, and the same symbol and
        // number may then lead to another record or to none. Comparing record numbers lets only
        // the chosen one through.
        if (!find_named_document(named, document) || document.number() != named.document)
            return refuse({"Przy zmianie kontrahenta nalex`y poprawic` dane !"_t});
        zal_dew(document);
        forget_document(named);
        // forget_document leaves the currency alone, so it is cleared here, or the form would go
        // on showing that of the printed document.
        named.waluta.clear();
        form.go_to(&skrot);
        // False keeps the form open for the next document; only giving up ends it.
        return false;
    });
    form.run();
}

}
