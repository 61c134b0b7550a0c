/*
 * Turns a settlement record into a payment demand, prints its letter and yields the entry that the
 * register keeps of it. Both ways of printing share two steps: przyg copies the record into a
 * Demand, then druk_w picks the template, prints the letter and builds the entry. wezwanie does
 * this for one interest document, r_wezwanie for a batch of documents in one print job. In both,
 * the entry is held back until the printing has succeeded.
 */
#include "settlements/demands/demands.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/template.h"
#include "settlements/demands/registration.h"
#include "settlements/demands/templates.h"
#include "settlements/interest/interest_documents.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

using table::Rozrach;

bool find_charged(const Rozrach& interest, Rozrach& base)
{
    return find_base_of(interest, base) || refuse({"Brak dokumentu podstawowego dla odsetek !"});
}

// An overpaid payable is demanded back; an overpaid receivable leaves nothing to demand.
bool has_debt(const Rozrach& document)
{
    return !document.deleted() &&
           (document.oper_kier() == side::receivable ? document.do_zaplaty() > zero_zl : !document.do_zaplaty.empty());
}

std::string title_of(const Demand& demand, const DemandedDocument& named)
{
    const std::string document = named.name() + " data dok.: " + named.d_dok.text() + " data plat.: " + named.d_plat.text();
    if (!demand.of_interest)
        return "Za dok.: " + document;
    // Here `documents` holds the interest document, put there by przyg, and `named` is a document
    // that bore the interest. front() needs at least one document in the demand.
    return "Za odsetki: " + demand.documents.front().name() + " data ods.: " + demand.due.text() + " do dok.: " + document;
}

// `document` is shown when the dates are for it alone.
bool ask_dates(Date& issued, Date& due, const Rozrach* document)
{
    // The box starts one row higher when it also has to hold the line with the document.
    Form form{{document ? 7 : 8, 16, 12, 62}, "Wezwanie do zapl`aty"_t, confirm_hints};
    if (document) {
        form.label(9, 19, "Dokument: ");
        form.label(9, 29, demanded(*document).name(), Colour::bold);
    }
    form.field(10, 19, "Data wystawienia wezwania : ", issued).leave([&] {
        return !issued.empty() || refuse({"Data wystawienia nie mox`e byc` pusta !"_t});
    });
    form.field(11, 19, "  Podaj nowa` date` zapl`aty : "_t, due).leave([&] {
        return !due.empty() || refuse({"Data zapl`aty nie mox`e byc` pusta !"_t});
    });
    // The two dates can be compared only when both are filled in, so this is not checked on
    // leaving a field. Equal dates pass.
    form.accept([&] { return issued <= due || refuse({"Data wystawienia musi byc` mniejsza lub ro`wna dacie zapl`aty !"_t}); });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

}

std::optional<Demand> przyg(const Rozrach& document, bool czy_rach)
{
    // Only checks that the establishment exists, before anything is printed; the letter looks it
    // up again with a cursor of its own.
    if (table::Zaklad own; !own.by_symbol.seek(p_przds, p_zkld)) {
        message("Niepoprawny indeks. Nie moge` znalez`c` zakl`adu !"_t);
        return {};
    }
    DemandedDocument owed = demanded(document);
    // has_debt lets a payable through with either sign, and an overpaid one is demanded back:
    // -120.00 left to pay becomes a demand for 120.00.
    owed.kwota = abs(owed.kwota);
    // The values go by position and must follow the order of the fields of Demand; two dates or
    // two strings could change places without a compiler error. The document stands both in the
    // table and as the one that is named.
    Demand demand{document.kontrahent(), document.oper_kier(), owed.waluta, owed.d_dok, owed.d_plat, {owed}, owed};
    if (czy_rach)
        return demand;

    demand.of_interest = true;
    demand.ile_dni = ustaldni(document.uwagi());
    if (blank(document.odsetki())) { // interest on several documents has no base
        Rozrach base;
        if (!find_charged(document, base))
            return {};
        // Codes 07 to 10 now tell of the document that bore the interest, while the table keeps
        // the interest document.
        demand.named = demanded(base);
    }
    return demand;
}

std::optional<RegisterEntry> druk_w(PrintJob& job, const Demand& demand, int& wybr_plik)
{
    // Prints the reason on a page in place of the letter. The caller gets nothing back, so it has
    // nothing to register.
    const auto instead = [&](const std::string& reason) {
        job.line(reason);
        job.end_page();
        return std::nullopt;
    };
    const DemandTemplates& templates = demand.of_interest ? interest_templates : document_templates;
    // A number already given wins, then the user's choice, then template 1. With `wybr_plik` 0 and
    // rr_wezwani 3 the user is asked; with rr_wezwani 1 template 1 is taken.
    const int number = wybr_plik > 0 ? wybr_plik : rr_wezwani() > 1 ? templates.choose() : 1;
    if (number == 0)
        return instead("Zrezygnowano z wydruku pliku !");
    if (demand.of_interest && number > 1)
        wybr_plik = number;

    const std::string file = templates.file(number);
    if (!read_file(file))
        return instead((file_exists(file) ? "Bl`a`d odczytu"_t : "Brak"_t) + " pliku tekstowego o nazwie: " + file + " !");
    const Template form{file, {.ends_with_code = true, .hides_empty = true}};
    if (!form)
        return {};
    // The letter has to be printed before the entry is built, because the title needs the document
    // that the letter named last.
    const DemandedDocument named = print_letter(job, form, demand, UnknownCodes::vanish);
    return RegisterEntry{demand.of_interest ? registered::interest_demand : registered::demand,
                         demand.oper_kier,
                         demand.kontrahent,
                         demand.issued,
                         total(demand.documents),
                         demand.waluta,
                         title_of(demand, named)};
}

void wezwanie(const Rozrach& interest, const std::vector<RecordNumber>& zaplaty)
{
    if (!has_debt(interest))
        return message("Dokument jest w cal`os`ci zapl`acony !"_t);
    auto demand = przyg(interest, false);
    if (!demand)
        return;
    Rozrach paid;
    // One cursor moves from record to record, so each document is copied out before the next is
    // read. Numbers that are not found are passed over.
    for (const RecordNumber number : zaplaty)
        if (paid.go(number))
            demand->listed.push_back(demanded(paid));

    int any_template = 0;
    std::optional<RegisterEntry> entry;
    // A page that only gives a reason leaves `entry` empty, so a successful printout alone is not
    // enough to register.
    if (print_out({.file = "WEZWANIE"}, [&](PrintJob& job) { entry = druk_w(job, *demand, any_template); }) && entry)
        Add_przel(*entry);
}

void podl_odsetki(const Rozrach& interest)
{
    // Interest on several documents carries their list as text, shown as it stands. Otherwise
    // there is one base document, and when it is missing find_charged has already told the user.
    if (!blank(interest.odsetki()))
        view_text(interest.odsetki(), "Dokumenty, kto`rych dotyczy dokument: "_t + demanded(interest).name());
    else if (Rozrach base; find_charged(interest, base))
        message({"Dokument odsetek o symbolu " + interest.dokument() + " dotyczy",
                 "dokumentu: " + demanded(base).name() + " z dnia " + base.data_dok().text() + " !"});
}

void r_wezwanie(const Rozrach& current, std::vector<RecordNumber> dok_wezw, bool czy_pytac)
{
    if (dok_wezw.empty())
        dok_wezw = {current.number()};
    Date issued = current.data_plat(), due = issued;
    const bool one_template = rr_wezwani() > 1 && confirm(true, "Czy dla wszystkich wezwan` stosowac` ten sam wzo`r?"_t);
    // Also 0 when the user gives up the choice; druk_w then asks for each letter.
    int plik_wezw = one_template ? document_templates.choose() : 0;

    print_and_register([&](PrintJob& job, RegisterEntries& entries) {
        Rozrach document;
        bool has_dates = false;
        for (const RecordNumber number : dok_wezw) {
            if (!document.go(number) || !has_debt(document))
                continue;
            if (czy_pytac || !has_dates) {
                due = due + rr_dni();
                // Esc ends the whole run, not just this letter. Letters already written stay in
                // the job, and their entries in the list.
                if (!ask_dates(issued, due, czy_pytac ? &document : nullptr))
                    return;
                has_dates = true;
                // The record may have changed while the form was open, so it is read again and its
                // debt is tested once more below.
                document.refresh();
            }
            auto demand = has_debt(document) ? przyg(document, true) : std::nullopt;
            if (!demand)
                continue;
            // przyg has filled in the document's own dates; the letter must carry those from the
            // form.
            demand->issued = issued;
            demand->due = due;
            const auto entry = druk_w(job, *demand, plik_wezw);
            if (entry && wants_registered(registration_question(entry->co)))
                entries.push_back(*entry);
        }
    });
}

}
