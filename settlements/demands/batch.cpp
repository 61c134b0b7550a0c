/*
 * Turns chosen settlement documents into printed payment demands, and registers them if the user
 * wishes. The choice comes from a report dialog or from marked documents, and travels as record
 * numbers. Both ways ask for a template and a day of payment, then meet in rob_wezw, which reads
 * the amounts, groups the documents into letters and prints them. A registered demand takes
 * another path: it is printed again from the memo of its entry, so later payments do not change
 * it.
 */
#include "settlements/demands/batch.h"

#include "contractors/contractor_fields.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/report.h"
#include "platform/print/template.h"
#include "settlements/demands/letter.h"
#include "settlements/demands/registration.h"
#include "settlements/demands/templates.h"
#include "settlements/register/register_screen.h"
#include "settlements/reports/state_date.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/side.h"
#include "tables/zaklad.h"

#include <algorithm>
#include <map>
#include <tuple>

namespace dorva {

namespace {

using table::Kontrahe;
using table::Rozrach;

constexpr Text joining_question = "Czy na wezwaniu drukowac` wiele dokumento`w: "_t;

// One run of the dialog keeps this object, so the answers given for one printout are offered again
// for the next.
struct DemandRun {
    Date data_pwzw;       // the letters ask for payment by this day
    bool r_w_lacz = true; // several documents on a letter
    std::string file{};   // the template
};

// Asks whether to print at all, from which template, and for which day.
bool przyg_baze(DemandRun& run)
{
    if (!confirm(true, "Czy wygenerowac` wezwania do zapl`aty ?"_t))
        return false;
    const Lines files = document_templates.existing();
    int chosen = 1;
    // The form edits copies, so Esc leaves the run as it was.
    Date day = run.data_pwzw;
    {
        Form form{{10, 10, 14, 70}, "Wybierz", "F2-Lista," + confirm_hints};
        form.choice(12, 12, "Wzo`r wezwania do zapl`aty: "_t, chosen, files);
        form.field(13, 12, "Data platnos`ci: "_t, day).required();
        if (form.run() == key::esc)
            return false;
    }
    run.data_pwzw = day;
    // The choice counts from 1, the list from 0.
    run.file = files[static_cast<std::size_t>(chosen - 1)];
    // This message does not end the run; template_in tests the file again and stops the printing.
    if (!file_exists(run.file))
        message("Wysta`pil`problem z odnalezieniem pliku: "_t + run.file + ".");
    return true;
}

void ustaw_opcje(DemandRun& run)
{
    // The form works on a copy, which is taken over only when the form is confirmed.
    bool joined = run.r_w_lacz;
    Form form{{10, 10, 13, 59}, "Dodatkowe opcje", confirm_hints};
    form.choice(12, 12, joining_question, joined, {"Tak", "Nie"});
    if (form.run() != key::esc)
        run.r_w_lacz = joined;
}

// Nothing after a message.
std::optional<Template> template_in(const std::string& file)
{
    // Trying to read the file first lets the message tell a missing file from one that cannot be
    // opened.
    if (!read_file(file)) {
        message(
            {file_exists(file) ? "Brak mox`liwos`ci otwarcia pliku:"_t : "Na dysku nie znaleziono pliku:"_t, '"' + file + '"'});
        return {};
    }
    Template form{file, {.needs_end = false}};
    return form ? std::optional{std::move(form)} : std::nullopt;
}

// Takes its own copy of the demand, because it fills in the fields that the template reads: the
// whole list, and the first document as the one to be named.
void print_demand(PrintJob& job, const Template& form, Demand demand)
{
    demand.listed = demand.documents;
    if (!demand.documents.empty())
        demand.named = demand.documents.front();
    print_letter(job, form, demand, UnknownCodes::stay);
}

// Sorts the letters by contractor and currency, and the documents of a letter by symbol and number. A letter that would demand
// nothing is left out.
std::vector<Demand> letters_for(const MarkedDocuments& numbers, const DemandRun& run)
{
    // The key makes the groups and, as a map is sorted, also the order of the letters.
    std::map<std::tuple<std::string, std::string, std::string>, DemandedDocuments> debts;
    Rozrach document;
    for (const RecordNumber number : numbers)
        if (document.go(number) && !document.deleted() && !document.do_zaplaty.empty())
            debts[{document.kontrahent(), document.waluta(), document.oper_kier()}].push_back(demanded(document));

    std::vector<Demand> letters;
    const Date today = Date::today();
    for (auto& [key, documents] : debts) {
        const auto& [contractor, currency, side] = key;
        std::ranges::stable_sort(documents, {},
                                 [](const DemandedDocument& debt) { return std::tie(debt.dokument, debt.nr_dowodu); });
        for (const DemandedDocument& debt : documents) {
            // Comparing addresses finds the first document of a group. It always opens a letter,
            // so back() below never meets an empty list or the letter of another contractor.
            if (&debt == &documents.front() || !run.r_w_lacz)
                letters.push_back({contractor, side, currency, today, run.data_pwzw, {}});
            letters.back().documents.push_back(debt);
        }
    }
    // Only now are the letters complete; a total tested earlier could miss a credit that comes
    // later in the order.
    std::erase_if(letters, [](const Demand& letter) { return total(letter.documents) <= zero_zl; });
    return letters;
}

// The amounts are read when the last question has been answered. False when nothing was printed.
bool rob_wezw(const MarkedDocuments& numbers, const DemandRun& run)
{
    // An empty selection ends without a message. The template is loaded before the next question,
    // so a bad file does not cost the user an answer.
    const auto form = numbers.empty() ? std::nullopt : template_in(run.file);
    if (!form)
        return false;
    const bool registers = wants_registered("Czy zaewidencjonowac` wezwania ?"_t);
    return print_and_register([&](PrintJob& job, RegisterEntries& entries) {
        Progress progress{"drukowanie wezwan` do zapl`aty"_t};
        const std::vector<Demand> letters = letters_for(numbers, run);
        for (std::size_t done = 0; const Demand& letter : letters) {
            progress.show(++done, letters.size());
            print_demand(job, *form, letter);
            // The memo keeps the amounts and the template as printed, which is what the reprint of
            // an entry reads back.
            if (registers)
                entries.push_back({registered::demand, letter.oper_kier, letter.kontrahent, letter.due, total(letter.documents),
                                   letter.waluta, "", DemandMemo{letter.documents, run.file}.text()});
        }
    });
}

// The documents that are due by the day and not settled; some may be overpaid.
Range open_by(Rozrach& document, std::string_view side, Date day)
{
    // The lower bound has no date and so starts at the earliest due date; documents due on `day`
    // itself are included.
    return document.open_by_due_date.range_between({p_przds, p_zkld, "1", side}, {p_przds, p_zkld, "1", side, day});
}

bool ustal_datest(Date& day)
{
    Form form{{10, 20, 13, 60}, "Wprowadz` date`"_t, confirm_hints};
    form.field(12, 22, "Stan na dzien`: "_t, day).required();
    return form.run() != key::esc;
}

// Offers the debts in the report dialog, as they were when the object was made.
class Batch {
public:
    // Unlike marked documents, credits are left out here. The key puts the due date first, then
    // symbol and number. The lambdas hold `this`, so the object must not be copied or moved.
    Batch(std::string_view side, Date day)
        : debts_{open_by(document_, side, day).where([this] { return document_.do_zaplaty() > zero_zl; }),
                 [this] { return document_.data_plat().key() + name(); }}
    {
        add_orders();
        add_columns();
        report_.option("Opcje", [this] { ustaw_opcje(run_); });
    }

    void run()
    {
        report_.run([this](const Report::Each& each) {
            if (!przyg_baze(run_))
                return;
            MarkedDocuments selected;
            each([&] {
                // The selection rests on a list made earlier, and another station may have settled
                // a document since, so the open amount is tested again. A document whose
                // contractor was not found is skipped too.
                if (debtor_.at_record() && document_.do_zaplaty() > zero_zl)
                    selected.push_back(document_.number());
            });
            const bool printed = rob_wezw(selected, run_);
            message(printed ? "Wydruk wezwan` zostal` zakon`czony."_t : "Nie wydrukowano x`adnego wezwania."_t);
        });
    }

private:
    std::string name() const { return document_.dokument() + " " + document_.nr_dowodu(); }

    // Moves debtor_ to the contractor of the current document on each call. A failed search is not
    // reported here; run() tests for it.
    const Kontrahe& debtor()
    {
        debtor_.by_number.seek(p_przds, document_.kontrahent);
        return debtor_;
    }

    void add_orders()
    {
        const auto by = [this](Text title, std::function<std::string()> key) {
            report_.order(title, [=, this] {
                const auto then_by_name = [&] { return key() + name(); };
                // try_emplace builds an order only when its title is first chosen, and later
                // reuses it. Each is made from debts_, so all show the same set of documents.
                // Equal keys are sorted by symbol and number. A map leaves its elements in place
                // when others are added, so ranges already given out stay valid.
                return orders_.try_emplace(title, debts_.range(), then_by_name, Collation::polish).first->second.range();
            });
        };
        report_.order("Wg daty pl`atnos`ci"_t, [this] { return debts_.range(); });
        by("Wg numeru dokumentu"_t, [this] { return name() + debtor().skrot(); });
        by("Wg skro`tu kontrahenta"_t, [this] { return debtor().skrot(); });
        by("Wg nazwy kontrahenta"_t, [this] { return debtor().nazwa(); });
        by("Wg daty dokumentu"_t, [this] { return document_.data_dok().key(); });
    }

    void add_columns()
    {
        // The columns bound directly to fields of debtor_ need it to stand at the contractor of
        // the current document. The columns of the list below call debtor() themselves.
        report_.related([this] { debtor(); });
        report_.column("Dokument", [this] { return rtrim(name()); });
        report_.column("Skro`t"_t, debtor_.skrot).picker(DajKontr(debtor_.skrot));
        report_.column("Nazwa", debtor_.nazwa).picker(DajKontr(debtor_.nazwa));
        report_.column("Data dokumentu", document_.data_dok);
        report_.column("Data pl`atnos`ci"_t, document_.data_plat);
        report_.column("Wartos`c`"_t, document_.wartosc);
        report_.column("Do zapl`aty"_t, document_.do_zaplaty);
        report_.column("Waluta", document_.waluta);
        report_.list([this](Browse& list) {
            list.column("Dokument", [this] { return rtrim(name()); });
            list.column("Skro`t"_t, [this] { return debtor().skrot(); });
            list.column("Nazwa", [this] { return rtrim(debtor().nazwa()); });
            list.column("Data dokumentu", document_.data_dok);
            list.column("Data pl`atnos`ci"_t, document_.data_plat);
            list.column("Wartos`c`"_t, document_.wartosc);
            list.column("Waluta", document_.waluta);
            list.column("Do zapl`aty"_t, document_.do_zaplaty);
        });
    }

    // Must stay declared before debts_: members are initialized in this order, and debts_ reads
    // document_ while it is built.
    Rozrach document_;
    Kontrahe debtor_;
    TemporaryOrder debts_;                              // by due date
    std::map<std::string_view, TemporaryOrder> orders_; // the others, made when first wanted
    DemandRun run_{Date::today() + 14};
    Report report_{".WDZ", {"Wezwania do zapl`aty"_t}};
};

}

void g__wezw(std::string_view side)
{
    table::Zaklad own;
    table::Przelwez entries;
    if (!open_tables({&rozrach, &kontrahe, &own, &entries}))
        return;
    // Only checks that the establishment has a record, before the user is asked anything.
    if (!own.by_symbol.seek(p_przds, p_zkld))
        return message("Brak mox`liwos`ci odszukania danych zakladu."_t);
    if (Date day = Date::today(); ustal_datest(day))
        Batch{side, day}.run();
}

bool g_wezwanie(std::string_view side)
{
    Date day = working_day();
    Rozrach document;
    // False only here, when no day was given or the table did not open. Finding no documents
    // brings a message but still returns true.
    if (!Daj_date(day) || !open_tables({&document}))
        return false;
    // Two searches tell apart a side with no documents at all and one where none is open and due
    // by the day.
    if (!document.by_due_date.seek(p_przds, p_zkld, side))
        message("Brak rozrachunko`w ("_t + (side == side::receivable ? "nalex`nos`ci"_t : "zobowia`zania"_t) + ") !");
    else if (open_by(document, side, day).empty())
        message({"Brak dokumento`w przeterminowanych, niezapl`aconych"_t,
                 "dla daty pl`atnos`ci ro`wnej lub mniejszej nix` "_t + day.text() + " !"});
    else
        rozr_ind(side, {}, day);
    return true;
}

void druk_przel(const MarkedDocuments& documents)
{
    DemandRun run{Date::today()};
    if (!przyg_baze(run))
        return;
    Rozrach document;
    Kontrahe debtor;
    MarkedDocuments addressed;
    for (const RecordNumber number : documents)
        if (document.go(number) && debtor.by_number.seek(p_przds, document.kontrahent))
            addressed.push_back(number);
        else
            message("Brak mox`liwos`ci odnalezienia danych kontrahenta !"_t);
    // A single document leaves nothing to join, so the question is skipped.
    run.r_w_lacz = documents.size() < 2 || confirm(true, joining_question);
    rob_wezw(addressed, run);
}

void druk_przel(const table::Przelwez& entry)
{
    DemandMemo memo;
    if (Kontrahe debtor; debtor.by_number.seek(p_przds, entry.kontrahent)) {
        memo = DemandMemo::read(entry.opis());
        if (memo.documents.empty()) // the demand of one document keeps only its amount
            memo.documents.push_back({.wartosc = entry.wartosc(), .kwota = entry.wartosc(), .waluta = entry.waluta()});
    }
    // The name comes from a table, and must not lead to any other file.
    const Lines files = document_templates.existing();
    // The names in the list are compared with the stored one in lower case. If that template is no
    // longer there, the first of the list is used.
    const auto used = std::ranges::find(files, lower(memo.template_file));
    const auto form = template_in(used == files.end() ? files.front() : *used);
    if (!form)
        return;
    const std::string currency = memo.documents.empty() ? "PLN" : memo.documents.front().waluta;
    // Prints without registering, so a reprint adds no second entry. The letter bears today's date
    // but keeps the day of payment from the entry.
    print_out({.file = "WEZWANIE"}, [&](PrintJob& job) {
        print_demand(job, *form, {entry.kontrahent(), entry.oper_kier(), currency, Date::today(), entry.data(), memo.documents});
    });
}

}
