/*
 * Fills the numbered codes of a text template with the data of a transfer and prints it as an
 * order or an acknowledgement. print_from_template collects the texts of both parties in a map by
 * code, puts the title into the transfer, and lets the user correct it when questions are wanted.
 * The payment's codes are filled after that, so that they carry the corrected title, date and
 * amount. Long texts are spread over several codes by Ladnie, which shortens the text it is given
 * with each call.
 */
#include "cashbank/transfers/order_template.h"

#include "cashbank/transfers/paper_order.h"
#include "cashbank/transfers/parties.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/template.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/amount_in_words.h"
#include "suite/settings/settlement_settings.h"

#include <map>

namespace dorva {

namespace {

// These names steer more than the choice of file: line width, amount format, job name and the
// printing of part E depend on them. Another name is treated as an acknowledgement.
constexpr std::string_view narrow_order = "przel2.txt", wide_order = "przel4.txt", part_e = "przel5e.txt";

using Values = std::map<int, std::string>; // by the codes of a template

// Where the lines of a party stand in a template.
struct PartyCodes {
    // The order within a list matters: a text runs on from one code to the next.
    std::vector<int> name, bank, account;
    int town, street, post;
};
const PartyCodes payer_codes{{1, 3, 31, 33, 35}, {20, 22}, {24, 29, 37}, 5, 7, 9};
const PartyCodes payee_codes{{2, 4, 32, 34, 36}, {21, 23}, {25, 28, 38}, 6, 8, 10};

// Works on its own copy of the text, since Ladnie takes each line off it. What is left after the
// last code is not printed.
void lay_out(Values& values, const std::vector<int>& codes, std::string text, std::size_t width, char separator = ' ')
{
    for (const int code : codes)
        values[code] = Ladnie(text, width, separator);
}

std::string first_line(std::string text, std::size_t width)
{
    return Ladnie(text, width);
}

std::string post_line(const Party& party)
{
    // Without a post office the town stands in: "00-950" and "Warszawa" give "00-950 Warszawa".
    return party.kod + " " + (party.poczta.empty() ? party.miasto : party.poczta);
}

// An account number that is longer than a line is broken between groups of digits, so that no digit is left over alone.
void lay_out_account(Values& values, const std::vector<int>& codes, const std::string& account, std::size_t width)
{
    // A number that fits, or is no IBAN, keeps its own grouping and can be broken behind its
    // dashes.
    if (trim(account).size() <= width || !czy_iban(account))
        return lay_out(values, codes, account, width, '-');
    // Regrouping with blanks gives Ladnie places to break. At width 25, 26 digits without "PL" put
    // the pair and four groups on the first line (3 + 4 * 5 = 23 characters); a further group
    // would make 28, so the last two go to the next line.
    const std::string country = upper(trim(account)).starts_with("PL") ? "PL" : "";
    lay_out(values, codes, country + transform(plain_account(account), "@R XX XXXX XXXX XXXX XXXX XXXX XXXX"), width);
}

void add_party(Values& values, const PartyCodes& codes, const Party& party, std::size_t width)
{
    lay_out(values, codes.name, party.nazwa, width);
    lay_out(values, codes.bank, party.bank, width);
    lay_out_account(values, codes.account, party.konto, width);
    values[codes.town] = fit_centre(party.miasto, width);
    values[codes.street] = fit_centre(party.street, width);
    values[codes.post] = fit_centre(post_line(party), width);
}

// An order that is printed without questions is an acknowledgement, where some codes have another meaning.
Values party_values(const Transfer& transfer, const TransferOrder& order, const Parties& parties)
{
    const std::size_t width = order.plik == wide_order ? 25 : is_order_template(order.plik) ? 30 : 50;
    const auto& [payer, payee] = parties;
    Values values;
    add_party(values, payer_codes, payer, width);
    add_party(values, payee_codes, payee, width);
    // With questions, codes 2 and 4 must keep the first two lines of the payee's name, from which
    // the dialog's heading is made. The lines below replace values set by add_party and so have to
    // follow it.
    if (order.czy_pyt)
        return values;
    // The flat number is given for a contractor; for other payees the address stops at the house
    // number.
    const std::string street = transfer.komu == Transfer::Payee::contractor ? payee.street : payee.ulica + " " + payee.nr_d;
    values[20] = payer.miasto;
    values[22] = "";
    values[2] = fit_centre(payee.name, 80);
    lay_out(values, {4, 32, 34, 36}, payee.nazwa, width);
    values[6] = street + " " + payee.miasto + " " + post_line(payee);
    values[8] = amount_in_words(transfer.kwota, transfer.waluta == "PLN");
    return values;
}

Lines title_lines(const Subject& subject)
{
    Lines lines{first_line(subject.phrase, phrase_width)};
    const bool is_interest = subject.kind == Subject::interest || subject.kind == Subject::note;
    // A payout's text is fitted as it stands, while other details are broken at a word and
    // centred. Interest reads "nr dok.:12/2024 z dnia: 15.05.2024".
    for (const std::string& detail : subject.details)
        lines.push_back(subject.kind == Subject::payout ? fit(detail, title_width)
                                                        : first_line((is_interest ? "nr dok.:" : "") + detail, title_width));
    // Brings the title to exactly five lines, which the dialog and add_payment address by index.
    // Details after the fourth are dropped.
    lines.resize(5, std::string(title_width, ' '));
    return lines;
}

std::string figures_of(const Transfer& transfer, bool is_order, int form)
{
    enum { zloty_and_grosze = 1, with_point, with_comma };
    // A zero amount leaves a bare point with blanks behind it, which the formats below treat like
    // other figures.
    const std::string figures = transfer.kwota == zero_zl ? fit_right(".  ", money_picture.size()) : transform(transfer.kwota);
    const std::string currency = is_order ? "" : " " + transfer.waluta;
    // The configured format holds for orders and for PLN; an acknowledgement in another currency
    // has a point and its symbol. 12.50 becomes "12 zl` 50 gr" in format 1 and "12,50" in format
    // 3, followed by the currency on an acknowledgement. An unknown format gives no figures.
    switch (is_order || transfer.waluta == "PLN" ? form : with_point) {
    case zloty_and_grosze:
        return replaced(figures, ".", " zl` "_t) + " gr";
    case with_point:
        return figures + currency;
    case with_comma:
        return replaced(figures, ".", ",") + currency;
    default:
        return "";
    }
}

void add_payment(Values& values, const Transfer& transfer, bool is_order, const TransferOrder::Layout& layout)
{
    const auto title = [&](std::size_t line) {
        return fit_centre(trim(transfer.za_co[line]), line == 0 ? phrase_width : title_width);
    };
    values[11] = transfer.data.text();
    values[12] = title(0);
    if (is_order) {
        // An order has a code for each title line, 13 to 16; an acknowledgement puts everything
        // behind the phrase into code 13.
        for (const int line : {1, 2, 3, 4})
            values[12 + line] = title(static_cast<std::size_t>(line));
    } else if (!blank(transfer.dokument) && !blank(transfer.nr_dowodu)) {
        values[13] = fit_centre(transfer.dokument + " " + transfer.nr_dowodu, title_width);
    } else { // several invoices take several lines
        Lines lines;
        for (std::size_t line = 1; line < transfer.za_co.size(); ++line)
            if (!blank(transfer.za_co[line]))
                lines.push_back(title(line));
        values[13] = lines.empty() ? title(1) : join(lines, "\n"); // an empty line keeps its width
    }
    if (const std::string figures = figures_of(transfer, is_order, layout.rr_przelew); !figures.empty())
        values[26] = print::bold(figures);
    values[27] = str(layout.rr_pl_kas, 10);
    if (transfer.kwota != zero_zl)
        values[30] = amount_in_words(transfer.kwota, is_order || transfer.waluta == "PLN");
}

// Part E is a fifth copy of the order. `mode` is the setting rr_przel5e.
void print_part_e(PrintJob& job, const Template::Values& values, int mode)
{
    // Modes 2 and 3 ask, 4 and 5 print without asking; the even ones start a new page. Other modes
    // print nothing.
    const bool asks = mode == 2 || mode == 3, always = mode == 4 || mode == 5, on_new_page = mode == 2 || mode == 4;
    const std::string warning = "Przed wydrukiem "_t + (on_new_page ? "" : "NIE ") + "NASTA`PI przejs`cie do nowej strony !"_t;
    if (!file_exists(part_e) || !(always || (asks && confirm(true, "Wydrukowac` pia`ta` (E) cze`s`c` przelewu ?"_t, {warning}))))
        return;
    if (on_new_page)
        job.end_page();
    order_template(part_e).print(job, values);
}

}

std::string Ladnie(std::string& zdanie, std::size_t dlugosc, char separator)
{
    // When find fails, npos + 1 wraps round to 0, which ends the loop below. With a blank as
    // separator the later of first blank and first comma counts, so words before a comma stay
    // together: "Jan Kowalski, Warszawa" yields a piece of 13 characters.
    const auto first_piece = [&] { // its length with the separator; 0 when there is none
        const std::size_t length = zdanie.find(separator) + 1;
        return separator == ' ' ? std::max(length, zdanie.find(',') + 1) : length;
    };
    zdanie = trim(zdanie);
    std::string line;
    // Collects pieces while the line stays shorter than the width. At width 20, "Hurtownia Papieru
    // Nowak" gives 10 + 8 = 18 characters and leaves "Nowak" in zdanie for the next call.
    if (zdanie.size() > dlugosc)
        for (std::size_t piece = first_piece(); piece > 0 && line.size() + piece < dlugosc; piece = first_piece()) {
            line += first(zdanie, piece);
            zdanie = trim(part(zdanie, piece));
        }
    // Reached with an empty line when the whole text fits or when its first piece is too long. The
    // former leaves nothing over, the latter is cut at the width; so repeated calls always get on.
    if (line.empty()) {
        line = first(zdanie, dlugosc);
        zdanie = part(zdanie, dlugosc);
    }
    return fit_centre(line, dlugosc);
}

Template order_template(std::string_view plik)
{
    return {plik, {.overwrites = true, .drops_empty = true, .ends_with_code = true}};
}

bool is_order_template(std::string_view plik)
{
    return plik == narrow_order || plik == wide_order || plik == part_e;
}

bool print_from_template(Transfer& transfer, const TransferOrder& order, const Template& letter)
{
    const auto parties = parties_of(transfer, Medium::text_template, order.czy_pyt);
    if (!parties)
        return false;
    Values values = party_values(transfer, order, *parties);
    transfer.za_co = title_lines(subject_of(transfer, order));
    // Without questions the dialog is skipped. The title has to be in the transfer by now, because
    // the dialog edits it there.
    if (order.czy_pyt && !accept_order(transfer, {.payee = trim(trim(values[2]) + " " + trim(values[4]))}))
        return false;

    const auto layout = order.layout.value_or(TransferOrder::Layout{rr_przelew(), rr_pl_kas(), rr_przel5e()});
    add_payment(values, transfer, is_order_template(order.plik), layout);
    // A code counts when it is written with two digits, "05" for 5. Other spellings, and numbers
    // without a value, print as empty text.
    const auto value_of = [&](const TemplateCode& code) {
        return code.text == str_zero(code.number, 2) ? values[code.number] : "";
    };
    return print_out({.file = is_order_template(order.plik) ? "PRZELEW" : "POTWIERDZENIE"}, [&](PrintJob& job) {
        letter.print(job, value_of);
        // Part E goes into the same job and uses the same values. It follows the two full orders,
        // not a template that is itself part E.
        if (order.plik == narrow_order || order.plik == wide_order)
            print_part_e(job, value_of, layout.rr_przel5e);
    });
}

}
