/*
 * Prints an interest note, shows its table of documents on the screen, and hands on the demand for
 * its payment. Druk_note() asks for the options, prints a letter from the enterprise's template
 * with the documents between its two sections, settles which form the memo keeps, and passes the
 * totals to the demand. These totals come out of the printing itself, or from the memo when
 * nothing was printed. LetterCodes supplies the template's values; View_note() needs neither
 * letter nor options.
 */
#include "settlements/interest/note_printing.h"

#include "cashbank/transfers/register_entry.h"
#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/template.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/address.h"
#include "records/identifiers.h"
#include "settlements/interest/note_tables.h"
#include "suite/amount_in_words.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/przelwez.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

using table::Rozrach;

// Its one point is what in_figures() exchanges for a unit or a comma.
constexpr std::string_view total_picture = "999 999 999 999 999.99";

Note note_in(const Rozrach& record)
{
    return {record.oper_kier(), record.kontrahent(), record.opis(), record.dokument(), record.nr_dowodu()};
}

// Ends with a blank, as the callers add the next word straight after it.
std::string full_name(const Rozrach& note)
{
    return note.dokument() + " " + note.nr_dowodu() + " z dnia " + note.data_dok().text() + " (" + note.waluta() + ") ";
}

void view(const Note& note, const std::string& name)
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, note.kontrahent);
    print_out({.device = PrintTarget::Device::screen}, [&](PrintJob& job) {
        job.title = {"P: " + p_nazwa_p(), "Z: " + p_nazwa_z(), "",
                     "Dla kontrahenta " + rtrim(contractor.skrot()) + " " + rtrim(contractor.nazwa()),
                     "note` odsetkowa` "_t + name + "sporza`dzono na podstawie:"_t};
        job.footer = {"", closing_line()};
        const NoteTotals totals = Wnetrze_noty(job, note, usual_name_width);
        // The totals follow under a shorter title: P, Z and the blank line stay, the contractor
        // and the note go.
        job.title.resize(3);
        job.lines({"L`a`czna wartos`c` dokumento`w               : "_t + transform(totals.wartosc, total_picture),
                   "L`a`czna wartos`c` niezapl`aconych dokumento`w: "_t + transform(totals.unpaid, total_picture),
                   "L`a`czna wartos`c` odsetek                  : "_t + transform(totals.odsetki, total_picture)});
    });
}

struct PrintOptions {
    Date day;
    std::string clerk = fit(operator_name(), 30);
    int copies = 1, width = usual_name_width;
};

// Both limits are accepted: 0 and 99 pass, -1 and 100 are refused.
bool ok_szer(int width)
{
    if (width < 0)
        return refuse({"Szeroko`s`c kolumny nie mox`e byc` mniejsza nix` ZERO!"_t});
    return width <= 99 || refuse({"Szerokos`c` kolumny nie mox`e byc` wie`ksza nix` 99!"_t});
}

bool ask_options(const Rozrach& note, PrintOptions& options)
{
    Form form{{8, 15, 14, 65}, "Wprowadz`"_t, confirm_hints};
    form.field(10, 17, "Data wydruku noty: ", options.day).leave([&] {
        return !options.day.empty() && options.day >= note.data_dok();
    });
    form.field(11, 17, "Sprawy prowadzi: ", options.clerk);
    // Zero copies pass: Druk_note() then prints nothing but still hands on the demand.
    form.field(12, 17, "Liczba egzemplarzy \"" + note.dokument() + "\" : ", options.copies).picture("99").leave([&] {
        return options.copies >= 0;
    });
    form.field(13, 17, "Szerokos`c` kolumny \"Dokument\": "_t, options.width).picture("99").leave([&] {
        return ok_szer(options.width);
    });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

// What the codes of the letter stand for.
class LetterCodes {
public:
    // Keeps references, so the note and the options must outlive it. A missing establishment is
    // reported, and the letter goes on regardless.
    LetterCodes(const Rozrach& note, const PrintOptions& options) : note_{note}, options_{options}
    {
        contractor_.by_number.seek(p_przds, note.kontrahent);
        if (!firm_.by_symbol.seek(p_przds, p_zkld))
            message("Niepoprawny indeks. Nie moge` znalez`c` zakl`adu !"_t);
    }

    Template::Values with(const NoteTotals& totals)
    {
        // Captures `this`, so the object must live while the template prints; the totals are
        // copied. A code counts only when written with two digits: 01 gives the town, while 1 or
        // 001 gives an empty text.
        return [this, totals](const TemplateCode& code) {
            return code.text == str_zero(code.number, 2) ? value(code.number, totals) : "";
        };
    }

private:
    std::string value(int code, const NoteTotals& totals)
    {
        // Codes 3 to 10 and 40 to 47 both become 0 to 7 for about(): 5 gives the street of the
        // establishment, 42 that of the contractor.
        if (code >= 3 && code <= 10)
            return about(firm_, code - 3);
        if (code >= 40 && code <= 47)
            return about(contractor_, code - 40);
        switch (code) {
        case 1:
            return trim(firm_.miasto());
        case 2:
            return options_.day.text();
        case 20:
            return print::bold(note_.dokument());
        case 21:
            return print::bold(note_.nr_dowodu());
        case 22:
            return print::bold(note_.data_dok().text());
        case 23:
            return note_.data_plat().text();
        case 24:
            return note_.forma_plat();
        case 60:
            return note_.waluta();
        case 61:
            return in_figures(totals.wartosc);
        case 62:
            return words(totals.wartosc);
        case 63:
            return in_figures(totals.unpaid);
        case 64:
            return words(totals.unpaid);
        case 65:
            return print::bold(in_figures(totals.odsetki));
        case 66:
            return words(totals.odsetki);
        case 70:
            return account();
        case 80:
            return trim(qenoperator());
        case 81:
            return trim(options_.clerk);
        case 82:
            return trim(operator_name());
        default:
            return "";
        }
    }

    // The establishment and the contractor have eight codes each, in the same order.
    static std::string about(const auto& party, int code)
    {
        // The order is part of the template's codes: moving an entry changes what existing letters
        // show.
        const std::string values[]{party.skrot(),          party.nazwa(), street_address(party), postal_line(party),
                                   _daj_NIP_(party.nip()), party.regon(), party.tel(),           party.fax()};
        return trim(values[code]);
    }

    std::string in_figures(Money amount) const
    {
        // Both settings apply to PLN alone; other currencies keep the point. An amount of 12.50
        // reads 12 zl 50 gr with the first and 12,50 with the second.
        constexpr int with_units = 1, with_comma = 3;
        const std::string figures = transform(amount, total_picture);
        if (is_pln(note_.waluta()) && rr_przelew() == with_units)
            return replaced(figures, ".", " zl` "_t) + " gr";
        return is_pln(note_.waluta()) && rr_przelew() == with_comma ? replaced(figures, ".", ",") : figures;
    }

    std::string words(Money amount) const { return amount_in_words(amount, is_pln(note_.waluta())); }

    std::string account()
    {
        // The bank is asked for when the letter first needs it and then kept, so further copies do
        // not ask again. A choice given up leaves it empty, and the next use asks once more.
        if (account_.bank.empty() || account_.konto.empty())
            account_ = Wyb_bank(firm_, "Wybierz bank dla zakl`adu"_t).value_or(BankAccount{});
        return account_.bank + " " + account_.konto;
    }

    const Rozrach& note_;
    const PrintOptions& options_;
    table::Zaklad firm_;
    table::Kontrahe contractor_;
    BankAccount account_;
};

// Without parts the note shows the table of its documents. Nothing when it was not printed to its end.
std::optional<NoteTotals> print_copies(const Rozrach& record, const NoteParts& parts, const Template& letter,
                                       const PrintOptions& options)
{
    const Note note = note_in(record);
    NoteTotals totals;
    const bool printed = print_out({}, [&](PrintJob& job) {
        LetterCodes codes{record, options};
        job.footer = {"", closing_line()};
        for (int copy = 0; copy < options.copies; ++copy) {
            if (copy > 0)
                job.end_page();
            // The first section is printed before the documents have been added up, so its amount
            // codes get empty totals; codes that need the sums belong in the second.
            letter.print(job, codes.with({}));
            totals = parts.empty() ? Wnetrze_noty(job, note, options.width) : drukuj_czastki(job, note, parts, options.width);
            letter.print(job, codes.with(totals), 1);
        }
    });
    return printed ? std::optional{totals} : std::nullopt;
}

// After a failure the memo still has its lines.
void keep_parts(Rozrach& note, const NoteParts& parts)
{
    change_record(note, [&] { note.opis = memo_of(parts); });
}

}

void View_note(const Rozrach& note)
{
    view(note_in(note), full_name(note));
}

void View_note(const table::Przelwez& demand)
{
    view({demand.oper_kier(), demand.kontrahent(), demand.opis()}, "");
}

bool Druk_note(const Rozrach& record, const NoteParts& parts, bool just_issued)
{
    const std::string file = folder_of_enterprise(p_przds()) + "NOTA_ODS.TXT";
    if (!file_exists(file))
        return refuse({"Brak pliku NOTA_ODS.TXT !"});
    const Template letter{file, {.needs_end = false}};
    if (!letter)
        return false;

    // A copy that can be changed: keep_parts() writes to it, and the demand then takes its memo.
    Rozrach note{record};
    // A new note follows the setting, one printed again follows the parts it was called with.
    const bool shows_parts = just_issued ? rr_czastki() : !parts.empty();
    PrintOptions options{note.data_dok()};
    std::optional<NoteTotals> printed;
    if (ask_options(note, options) && options.copies > 0) {
        // Happens only to a new note, since for another one empty parts already choose the table.
        // It leaves before the demand is handed on.
        if (shows_parts && parts.empty())
            return refuse({"Bl`ad w bazie rozrach !"_t, "Spro`buj usuna`c dokument noty odsetkowej"_t,
                           "i wprowadz` go ponownie do ewidencji."_t, "Jex`eli problem be`dzie sie` powtarzal`"_t});
        printed = print_copies(note, shows_parts ? parts : NoteParts{}, letter, options);
    }
    // Read before keep_parts() replaces the memo. Escape and zero copies come here as well.
    const NoteTotals totals = printed ? *printed : totals_of(note_in(note));
    // A new note printed as a table keeps its lines of sums. Printed with parts, or not printed at
    // all, it gets the parts.
    if (just_issued && !parts.empty() && (shows_parts || !printed))
        keep_parts(note, parts);
    // Reached whether or not the note was printed. The demand takes the memo as it stands now,
    // from which View_note() can show the documents later.
    Add_przel({.co = registered::note_demand,
               .oper_kier = note.oper_kier(),
               .kontrahent = note.kontrahent(),
               .data = options.day,
               .wartosc = totals.odsetki,
               .waluta = note.waluta(),
               .tytulem = full_name(note) + "do " + str(totals.documents) + " dok. Nie zapl`acono "_t +
                          trim(transform(totals.unpaid, total_picture)),
               .opis = note.opis()});
    return printed.has_value();
}

}
