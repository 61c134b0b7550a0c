/*
 * Prints receipts and payouts by filling a text template with the values of the document. Druk_dok
 * picks the template by direction, asks for the number of copies and opens the job; K_Drukuj
 * writes the copies into a job that its caller holds open. The template refers to the values by
 * number, counted from 1 in the order in which values_of adds them, so that order and the count of
 * lines for each text must agree with the template files.
 */
#include "cashbank/documents/printing.h"

#include "accounting/accounts/account_list.h"
#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "accounting/posting/posting_choice.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/settings.h"
#include "platform/print/template.h"
#include "platform/text/number.h"
#include "suite/amount_in_words.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/accounting_settings.h"
#include "suite/settings/cash_settings.h"
#include "tables/kontrahe.h"
#include "tables/zaklad.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr std::size_t line_width = 34;

// Adds a text in lines of these widths. It breaks at a blank or a comma, which is left out; the last line is cut. False
// when something was cut off.
bool add_broken(Lines& values, std::string text, std::initializer_list<std::size_t> widths)
{
    // Each width adds one value, even an empty one, so the codes after it keep their numbers. With
    // a width of 34, a text of 40 characters whose last blank or comma among the first 34 is at
    // index 30 gives characters 0 to 29, and the next line starts from index 31. With neither of
    // them there, it is cut at 34 and the next line goes on from that place. What remains after
    // the last width makes the result false.
    for (const std::size_t& width : widths) {
        const bool is_broken = text.size() > width && &width != widths.end() - 1;
        const std::size_t place = is_broken ? text.find_last_of(" ,", width - 1) : text.npos;
        values.push_back(trim(first(text, std::min(place, width))));
        text = trim(part(text, place == text.npos ? width : place + 1));
    }
    return text.empty();
}

// Two lines. The grosze stand as "nn/100" when their words do not fit.
void add_in_words(Lines& values, Money amount, bool in_zloty)
{
    const std::initializer_list<std::size_t> widths{64, 70};
    Lines trial;
    // The trial goes into a list of its own, so `values` gets two lines and not four.
    const bool fits = add_broken(trial, amount_in_words(amount, in_zloty), widths);
    add_broken(values, amount_in_words(amount, in_zloty && fits), widths);
}

// Six values, of the establishment or of the contractor.
template <class Party> void add_party(Lines& values, const Party& party)
{
    values.push_back(trim(party.skrot()));
    add_broken(values, trim(party.nazwa()), {line_width, line_width});
    values.push_back(trim(party.miasto()));
    values.push_back(party.at_record() ? transform(party.kod(), postal_picture) + " " +
                                             trim(party.poczta.empty() ? party.miasto() : party.poczta())
                                       : "");
    values.push_back(first(trim(party.ulica()) + " " + trim(party.nr_d()) + (party.nr_m.empty() ? " " : "/") + trim(party.nr_m()),
                           line_width));
}

// The user chooses among several.
std::string settlement_account_of(const table::KasaObr& document)
{
    table::FkKonta account;
    if (!open_tables({&account}))
        return {};
    const Loaded settings{fk, p_przds(), p_zkld()};
    Range accounts = settlement_accounts(account, accounting_year(document.data_ksg()), document.kontrahent());
    // A single account is taken without asking. None found, or a choice given up, gives an empty
    // text, and the document is printed without an account.
    const bool found =
        accounts.count() > 1
            ? choose_account(account, accounts, {"Wybierz konto rozrachunkowe", "Enter-Wybo`r konta,Esc-Rezygnacja"_t})
            : accounts.first();
    return found ? Zwroc_konto(account.konto()) : "";
}

// In the order of their codes, from 1.
Lines values_of(const table::Kasa& kasa, const table::KasaObr& document, std::string_view account)
{
    table::Zaklad establishment;
    table::Kontrahe contractor;
    establishment.by_symbol.seek(p_przds, p_zkld);
    contractor.by_number.seek(p_przds, document.kontrahent);
    const bool is_cash_desk = kasa.typ() == register_kind::cash_desk;
    const bool is_receipt = direction_of(kasa, document.dokument()) == direction::receipt;
    const std::string amount = transform(document.kwota());

    // Codes 1 to 6 are the establishment, 7 to 12 the contractor, 13 to 15 tresc, 16 and 17 uwagi.
    // The next seven run from 18 to 24, with the account at 23, the code that K_Drukuj looks for
    // in the template. The amount in words takes 25 and 26, the operator 27 and the currency 28.
    Lines values;
    add_party(values, establishment);
    add_party(values, contractor);
    add_broken(values, trim(document.tresc()), {line_width, line_width, line_width});
    add_broken(values, document.uwagi(), {line_width, line_width});
    values.insert(values.end(),
                  {(is_cash_desk ? "K A S A" : "B A N K") + (is_receipt ? "   P R Z Y J M I E"_t : "   W Y P L` A C I"_t),
                   document.data_ksg().text(), document.dokument() + "  " + rtrim(document.nr_dowodu()),
                   words_for(kasa.typ()).name, amount, fit(account, 18), amount});
    add_in_words(values, document.kwota(), kasa.waluta() == "PLN");
    values.insert(values.end(), {document.operator_(), kasa.waluta()});
    return values;
}

std::optional<int> ask_copies(const table::KasaObr& document)
{
    int copies = 1;
    Form form{{11, 60, 14, 75}, "Liczba kopii", confirm_hints};
    form.field(13, 64, document.dokument() + " : ", copies).picture("99").leave([&] { return copies >= 0; });
    return form.abandon(leave_form).run() == key::esc ? std::nullopt : std::optional{copies};
}

}

std::string_view template_for(std::string_view direction)
{
    return direction == direction::receipt ? "Wplata.txt" : direction == direction::payout ? "Wyplata.txt" : "";
}

bool has_room_for_document(const PrintJob& job)
{
    // With 34 lines left there is still room, with 33 there is not, whatever the length of the
    // template.
    constexpr int longest = 34;
    return p_licz_wie() - job.lines_on_page() >= longest;
}

bool K_Drukuj(PrintJob& job, std::string_view file, int copies, const table::Kasa& kasa, const table::KasaObr& document)
{
    const Template form{file, {.overwrites = true}};
    if (!form)
        return false;
    // The search for an account may ask the user, so it is made only when the template has a place
    // for it. Being done before the loop, it serves all copies.
    const bool names_account = keeps_full_accounting() && kas_konto() && join(form.lines(), "").find("#23") != std::string::npos;
    const Lines values = values_of(kasa, document, names_account ? settlement_account_of(document) : "");
    const auto value_of = [&](const TemplateCode& code) -> std::optional<std::string> {
        constexpr int in_bold = 2;
        if (code.number < 1 || code.number > std::ssize(values))
            return {};
        const std::string& value = values[static_cast<std::size_t>(code.number) - 1];
        return kas_bold() == in_bold ? print::bold(value) : value;
    };
    for (int copy = 1; copy <= copies; ++copy) {
        // The first copy goes on the current page. A later one gets a new page without a question
        // when there is no room; otherwise the user decides.
        if (copy > 1 && (!has_room_for_document(job) || confirm(true, "Czy naste`pna` kopie` drukowac` na nowej stronie ?"_t)))
            job.end_page();
        form.print(job, value_of);
    }
    return true;
}

bool Druk_dok(const table::Kasa& kasa, const table::KasaObr& document)
{
    const std::string file{template_for(direction_of(kasa, document.dokument()))};
    if (file.empty() || !file_exists(file))
        return refuse(
            {file.empty() ? std::string{"Dokument nie ma okres`lonego kierunku !"_t} : "Brak pliku tekstowego o nazwie: " + file,
             "Wydrukowanie dokumentu nie jest mox`liwe !"_t});
    // Esc and a typed 0 both print nothing.
    if (const int copies = ask_copies(document).value_or(0); copies > 0)
        print_out({.left_margin = kas_margin()}, [&](PrintJob& job) {
            job.footer = {closing_line()};
            K_Drukuj(job, file, copies, kasa, document);
        });
    return true;
}

}
