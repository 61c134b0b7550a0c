/*
 * Runs one job over the cash documents of a register, which the user narrows by orders and
 * conditions: print a list, print the documents, post their total or delete them.
 * run_on_documents() is the way in; apart from the list, a row of batches names the function that
 * does the work, and that function gets a callback, each, that steps through the selection. One
 * Documents object is shared by the report and the work. As the report moves, the callback given
 * to related() renews the direction and the contractor, which the columns and the work functions
 * then read.
 */
#include "cashbank/reports/document_runs.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "cashbank/documents/printing.h"
#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "contractors/contractor_fields.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/report.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <span>

namespace dorva {

namespace {

// The documents on offer, and the one that a run has come to.
struct Documents {
    // The callbacks that describe() gives to the report refer to this object, so it has to outlive
    // the Report.
    table::Kasa& kasa;
    std::string kontrahent;
    table::KasaObr document{};
    table::Kontrahe contractor{};
    std::string direction{};
};

// Shared constants, because print_list() names its columns by the same headings under which
// K_Przygotuj() registers them.
constexpr Text symbol_column = "Symbol dokumentu"_t, number_column = "Nr dokumentu"_t, date_column = "Data dokumentu"_t,
               text_column = "Tres`c` dokumentu"_t, received_column = "Kasa przyje`l`a"_t, paid_column = "Kasa wydal`a"_t,
               vat_column = "Kwota VAT (split payment)"_t;

// The columns that can be printed and selected by.
void K_Przygotuj(Report& report, Documents& from)
{
    const table::KasaObr& document = from.document;
    const auto pick_type = [] { return daj_dokum(); };
    // The amount goes into the column of its own side and the other column gets zero: a receipt of
    // 100.00 shows 100.00 as received and 0.00 as paid. The side is captured by value, since the
    // parameter is gone by the time the report calls the inner lambda.
    const auto of_side = [&](std::string_view side) {
        return [&, side] { return from.direction == side ? document.kwota() : zero_zl; };
    };
    const Report::Labels yes_or_no{{"T", "Tak"}, {"N", "Nie"}};
    report.column(symbol_column, document.dokument).picker(pick_type);
    report.column(number_column, document.nr_dowodu);
    report.column(date_column, document.data_ksg);
    report.column(text_column, document.tresc);
    report.column("Operator", document.operator_);
    report.column("Symbol dokumentu zewn.", document.dok_zewn).picker(pick_type);
    report.column("Nr dokumentu zewn.", document.nr_zewn);
    report.column("Data dokumentu zewn.", document.data_zewn);
    report.column(received_column, of_side(direction::receipt));
    report.column(paid_column, of_side(direction::payout));
    report.column("Przesl`ano do FK ?"_t, document.status1).labels(yes_or_no);
    report.column("Przesl`ano do ROZRACHUNKO`W ?"_t, document.status2).labels(yes_or_no);
    report.column("Wprowadzono automatycznie ?", document.status3).labels(yes_or_no);
    report.column("Uwagi", document.uwagi);
    // With one contractor chosen these details would be the same on each line; print_list() puts
    // the name in the heading instead.
    if (from.kontrahent.empty())
        Dod_dan_kontrah(report, from.contractor);
    report.column(vat_column, document.kwota_vat);
}

void describe(Report& report, Documents& from)
{
    table::KasaObr& document = from.document;
    // The range is computed inside the callback, for the register alone or for the register and
    // the contractor.
    const auto offer = [&](Text name, Order& order) {
        report.order(name, [&] {
            return from.kontrahent.empty() ? in_register(order, from.kasa) : in_register(order, from.kasa, from.kontrahent);
        });
    };
    if (from.kontrahent.empty()) {
        offer("Roku, symbolu i nr dok."_t, document.by_year_and_number);
        offer("Daty, symbolu i nr dokumentu"_t, document.by_date);
        offer("Symbolu dok. zewne`trznego"_t, document.by_external_document);
        offer("Roku, miesia`ca, symbolu i nr dok."_t, document.by_month_and_number);
    } else {
        // The range includes the contractor here, so the order must be one that runs by
        // contractor; the four orders above would not fit.
        offer("Daty dokumentu"_t, document.by_contractor_and_date);
    }
    K_Przygotuj(report, from);
    // The direction is derived from the register and the document's symbol. The two amount
    // columns, print_each() and post_total() depend on it, so it must be renewed for a document
    // before they look at it.
    report.related([&] {
        from.direction = direction_of(from.kasa, document.dokument());
        from.contractor.by_number.seek(document.przeds, document.kontrahent);
    });
    report.caption([&] { return "Dok.: " + document.dokument() + " " + document.nr_dowodu(); });
    report.list([&](Browse& list) {
        // Keeps a reference to the field and reads it when the line is drawn, so the answer
        // follows the current document. A status other than "T", a blank one too, shows as "nie".
        const auto yes_or_no = [](const TextField& status) { return [&status] { return status() == "T" ? "tak" : "nie"; }; };
        list.column("Symbol i nr dok.", [&] { return document.dokument() + "-" + rtrim(document.nr_dowodu()); });
        list.column("Wartos`c`"_t, document.kwota).picture(money_picture);
        list.column("Data", document.data_ksg).in_first_view();
        list.column("Tres`c`"_t, document.tresc);
        list.column("Automat.", yes_or_no(document.status3));
        list.column("Przesl`. do FK"_t, yes_or_no(document.status1));
        list.column("Przesl`. do ROZRACHUNKO`W"_t, yes_or_no(document.status2));
        list.column("Symbolu dok. zewn.", [&] { return document.dok_zewn() + "-" + document.nr_zewn(); });
    });
}

void print_list(Documents& from)
{
    const bool for_one = !from.kontrahent.empty();
    // The heading below needs the contractor's short name before the report has come to any
    // document, so the seek cannot be left to the related() callback.
    from.contractor.by_number.seek(p_przds, from.kontrahent);
    Report report{
        for_one ? ".ss2" : ".ss1",
        {"Obroty dla kasy: " + trim(from.kasa.skrot()) + (for_one ? " dla kontrahenta: " + trim(from.contractor.skrot()) : ""),
         "P: " + p_nazwa_p(), "Z: " + p_nazwa_z()}};
    describe(report, from);
    Lines columns{symbol_column, number_column, date_column, text_column, received_column, paid_column};
    if (for_one)
        columns.push_back(vat_column);
    report.print(columns);
}

// A document without a template is left out.
void print_each(Documents& from, const Report::Each& each)
{
    // One template is enough to go on; the message appears only when both sides lack theirs.
    if (!file_exists(template_for(direction::receipt)) && !file_exists(template_for(direction::payout)))
        return message("Brak pliko`w tekstowych \"WPLATA.TXT\" i \"WYPLATA.TXT\" !"_t);
    print_out({.left_margin = kas_margin()}, [&](PrintJob& job) {
        job.footer = {closing_line()};
        each([&] {
            // The tests depend on their order: an empty name or a missing file stops before
            // K_Drukuj(), and the page is ended only after K_Drukuj() has returned true and no
            // room for another document remains.
            const std::string_view file = template_for(from.direction);
            if (!file.empty() && file_exists(file) && K_Drukuj(job, file, 1, from.kasa, from.document) &&
                !has_room_for_document(job))
                job.end_page();
        });
    });
}

// Asks for the day of a collective posting, which is not before that of its last document.
std::optional<Date> Data_zaksieg(Money total, Date last)
{
    // Offers the later of the two days: with a last document of the 31st and a working day of the
    // 15th, the form opens with the 31st.
    Date day = std::max(last, working_day());
    Form form{{6, 25, 12, 55}, "Wprowadz`"_t, confirm_hints};
    form.label(8, 27, "Wart.: ");
    form.label(8, 34, transform(total), Colour::bold);
    form.label(10, 27, "Data ost. dok. : ");
    form.label(10, 44, last.text(), Colour::bold);
    // Holds the user in the field while the day is empty or earlier than the last document; the
    // same day is accepted.
    form.field(11, 27, "Data przesl`ania: "_t, day).leave([&] { return !day.empty() && day >= last; });
    return form.abandon(leave_form).run() == key::esc ? std::nullopt : std::optional{day};
}

// Gives the total in zlotys with the rate used, which post_total() needs again for the VAT. Empty
// when the user declines the conversion.
std::optional<Converted> convert_total(Money total, const std::string& currency, Date day, std::string_view side)
{
    // Zlotys need no question and no rate: 250.00 comes back as 250.00 at rate 1.
    if (is_pln(currency))
        return Converted{total, 1};
    if (!confirm(true, "Czy przesl`ac` dane do FK ?"_t,
                 {"Przesyl` z kasy walutowej o symbolu waluty: "_t + currency + " .",
                  "Nasta`pi przeliczenie sumarycznej wartos`ci w walucie na PLN"_t,
                  "wg kursu na dzien` przesl`ania: "_t + day.text() + " !"}))
        return {};
    return przelicz_na_zl(total, {currency, day, RateFor::income_tax, rr_waldzis()}, side);
}

// Both sums are in the register's own currency until post_total() converts them.
struct Total {
    Money kwota{}, kwota_vat{};
};

// Reads through a record object of its own, so the caller's current document is not touched. A
// number that go() cannot reach adds nothing, and an empty list gives zero.
Total total_of(std::span<const RecordNumber> documents)
{
    table::KasaObr document;
    Total total;
    for (const RecordNumber number : documents)
        if (document.go(number)) {
            total.kwota += document.kwota();
            total.kwota_vat += document.kwota_vat();
        }
    return total;
}

// Asks whether documents that were posted before are to count in the total. By default the journal gets only the rest.
void leave_out_posted(std::vector<RecordNumber>& documents, const std::string& currency)
{
    table::KasaObr document;
    // Moves the unposted documents to the front and returns the tail, with the order kept inside
    // both parts: 4 (posted), 7, 9 (posted) becomes 7, 4, 9 with 4 and 9 as the tail. A record
    // that cannot be read lands in the tail too. Without a tail there is no question.
    const auto posted = std::ranges::stable_partition(
        documents, [&](RecordNumber number) { return document.go(number) && document.status1() != "T"; });
    if (!posted.empty() &&
        !confirm(false, "Czy przesl`ac` je ponownie ?"_t,
                 {"Ws`ro`d wybranych sa` dokumenty na kwote` "_t + amount_text(total_of(posted).kwota) + " " + currency + ",",
                  "kto`re zostal`y jux` przesl`ane do modul`u FK !"_t}))
        documents.erase(posted.begin(), posted.end());
}

// One journal document for the total of a side.
void post_total(Documents& from, const Report::Each& each, std::string_view side)
{
    Date last_day;
    std::vector<RecordNumber> documents;
    // The pass just collects record numbers; the questions and the posting come after it, when the
    // size of the total is known.
    each([&] {
        last_day = std::max(last_day, from.document.data_ksg());
        if (from.direction == side)
            documents.push_back(from.document.number());
    });
    const auto marks = marks_as_sent_to_accounting(documents); // as they are before the question, during which others may post
    leave_out_posted(documents, from.kasa.waluta());
    const Total total = total_of(documents);
    // Also catches an empty list, whose total is zero. documents.front() below relies on this
    // return, as a total other than zero needs at least one document.
    if (total.kwota == zero_zl)
        return message({"Wyliczona wartos`c` "_t + (side == direction::receipt ? "wpl`at"_t : "wypl`at"_t) + " wynosi zero .",
                        "Przesyl` do FK nie jest mox`liwy !"_t});
    const auto day = Data_zaksieg(total.kwota, last_day);
    // Esc in the date form skips the conversion, so zloty is empty after either refusal, and a
    // filled zloty means that day is filled as well.
    const auto zloty = day ? convert_total(total.kwota, from.kasa.waluta(), *day, side) : std::nullopt;
    if (!zloty)
        return;
    // The VAT is converted at the rate that convert_total() returned, not at one looked up again,
    // so both amounts agree: VAT of 23.00 at a rate of 4.30 is posted as 98.90.
    PostingRequest request{.operacja = "r",
                           .kontrahent = from.kontrahent,
                           .data_ksg = *day,
                           .amounts = amounts_to_post(side, zloty->amount, round2(total.kwota_vat * zloty->rate)),
                           .roads = settlement_roads(),
                           .czy_zapl = std::string{side},
                           .cash_document = documents.front(),
                           .with_first_line = marks};
    // A total over all contractors belongs to no single one, so it is kept off the settlement
    // account.
    if (from.kontrahent.empty())
        request.roads.to_settlement_account = false;
    log_cash_operation(do_efki(request).written);
}

// Fixes the side, so that the function has the signature that Batch::work expects; post_payouts()
// does the same for the other side.
void post_receipts(Documents& from, const Report::Each& each)
{
    post_total(from, each, direction::receipt);
}

void post_payouts(Documents& from, const Report::Each& each)
{
    post_total(from, each, direction::payout);
}

// Deletes after a confirmation and only while the table is reserved. The reservation is declared
// in the if statement, so it is held until the whole pass has ended; if it is not obtained,
// nothing is deleted.
void remove_each(Documents& from, const Report::Each& each)
{
    if (confirm(false, "Skasowac` dokumenty ?"_t, {"Wyselekcjonowane dokumenty kasowe zostana` usunie`te !"_t}))
        if (const auto reserved = Reservation::of_table(from.document); reserved)
            each([&] { Dok_Usun(from.kasa, from.document); });
}

// One row for a run that works document by document. An empty posted marks a run that does not
// post, which run_on_documents() lets through without asking for a posting road.
struct Batch {
    DocumentRun run;
    Text title;
    std::string_view layouts_for_all, layouts_for_one; // where the user's saved selections are kept
    void (*work)(Documents& from, const Report::Each& each);
    Text posted{}; // what it sends to full accounting
};
// The two posting runs share their layout names, so a selection saved in one is offered in the
// other.
constexpr Batch batches[]{
    {DocumentRun::print, "Wydruk dokumento`w."_t, ".ss7", ".ss8", print_each},
    {DocumentRun::post_receipts, "Zbiorczy przesyl` wpl`at do FK."_t, ".ss5", ".ss6", post_receipts, "Wpl`at"_t},
    {DocumentRun::post_payouts, "Zbiorczy przesyl` wypl`at do FK."_t, ".ss5", ".ss6", post_payouts, "Wypl`at"_t},
    {DocumentRun::remove, "Usuwanie dokumento`w kasowych."_t, ".ss3", ".ss4", remove_each},
};

}

void run_on_documents(DocumentRun run, table::Kasa& kasa, const std::string& kontrahent)
{
    // Declared ahead of the report, and so destroyed after it, because the report's callbacks
    // refer to it.
    Documents from{kasa, kontrahent};
    if (run == DocumentRun::list)
        return print_list(from);
    // The result is used without a check: list has returned above and the other four values have a
    // row. A new DocumentRun value needs a row too, or this dereferences the end of the table.
    const Batch& batch = *std::ranges::find(batches, run, &Batch::run);
    // Checked before the report opens, so the user does not build a selection that could not be
    // posted.
    if (!batch.posted.empty() && !has_posting_road())
        return message({"Przesyl` \""_t + batch.posted + "\" do FK nie jest mox`liwy z powodu"_t,
                        "bl`e`dnego ustawienia parametro`w przesyl`o`w do FK:"_t,
                        "1) Sposo`b zapisu do FK standardowego zestawu kont:"_t,
                        "2) Czy przesyl`ac` do FK na dodatkowy zestaw kont:  "_t});
    Report report{kontrahent.empty() ? batch.layouts_for_all : batch.layouts_for_one, {batch.title}};
    describe(report, from);
    // The work function decides when to call each, and may return without calling it, as after a
    // declined question.
    report.run([&](const Report::Each& each) { batch.work(from, each); });
}

}
