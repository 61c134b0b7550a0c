/*
 * Turns the memo of an interest note into printed tables and totals. Wnetrze_noty draws one row
 * for each document, completed from the settlements register by lines_of. drukuj_czastki draws a
 * table for each document, its rows merged from interest parts and payments by scal_dane. Both
 * find the document through find_charged and print through print_table, which borrows the job's
 * title and footer and puts them back. Interest and days come from the memo, even when the
 * register has no such document.
 */
#include "settlements/interest/note_tables.h"

#include "documents/numbering.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/platnosc.h"

#include <algorithm>
#include <numeric>

namespace dorva {

namespace {

using table::Rozrach;

constexpr int date_width = 10, days_width = 3;

// A frame whose first column is left out when it has no width, and whose column of days also uses the blanks around its cell.
class NoteFrame : public TableFrame {
public:
    NoteFrame(const std::vector<int>& widths, std::ptrdiff_t days_column)
        : TableFrame{{widths.begin() + (widths.front() == 0), widths.end()}}, widths_{widths}, days_column_{days_column}
    {
    }

    Lines heading(const Lines& cells) const { return {top(), row(visible(cells)), rule()}; }

    // Takes `cells` without one for the days. An empty cell fills their place, and the number is
    // then written over the finished row, across the cell and the blank on either side. With
    // days_width 3 that is five characters, so 12345 still fits between the borders.
    std::string line(Lines cells, int days) const
    {
        // A drawn column takes its width and 3 more, for two blanks and a border. The count starts
        // at 1, behind the left border, so widths 29, 10 and 10 give 1 + 32 + 13 + 13 = 59.
        const auto behind = [](std::size_t left, int width) { return width ? left + static_cast<std::size_t>(width) + 3 : left; };
        const std::size_t place = std::accumulate(widths_.begin(), widths_.begin() + days_column_, std::size_t{1}, behind);
        cells.emplace(cells.begin() + days_column_);
        return row(visible(cells)).replace(place, days_width + 2, str(days, days_width + 2));
    }

private:
    Lines visible(const Lines& cells) const { return {cells.begin() + (widths_.front() == 0), cells.end()}; }

    std::vector<int> widths_;
    std::ptrdiff_t days_column_;
};

// At a page break the table is closed, and `continued` opens it again.
void print_table(PrintJob& job, const TableFrame& frame, Lines heading, const Lines& continued, const Lines& rows,
                 const Lines& closing)
{
    const Lines title = job.title, footer = job.footer;
    auto row = rows.begin();
    // The first row goes out in one call with the heading. Without rows, `closing` follows the
    // heading directly.
    if (row != rows.end())
        heading.push_back(*row++);
    job.lines(heading);
    // Must follow the heading, or a page begun by the heading itself would open the table twice.
    job.title.insert(job.title.end(), continued.begin(), continued.end());
    job.footer = {frame.bottom(), closing_line()};
    for (; row != rows.end(); ++row)
        job.line(*row);
    job.lines(closing);
    job.title = title;
    job.footer = footer;
}

std::string label(const std::string& symbol, const std::string& number, int width)
{
    return daj_nr_15(symbol + " " + number, static_cast<std::size_t>(width));
}

// Finds the document that the note names. Several years or currencies may have one of that name: then the document that is marked
// with the note is taken, else the one from whose due day the parts run, else one whose due day has been edited since.
bool find_charged(const Note& note, const DocumentParts& named, Rozrach& document)
{
    Range all = document.by_number.range(p_przds, p_zkld, note.oper_kier, named.dokument, named.nr_dowodu, named.kontrahent);
    // Never true for a note without a symbol, so one from the register of demands is resolved by
    // the due day. The passes below share one range, and the first that succeeds leaves `document`
    // on its record.
    const auto carries_note = [&] {
        return !note.dokument.empty() && document.dok_noty() == note.dokument && document.nr_noty() == note.nr_dowodu;
    };
    const auto was_due_then = [&] { return named.parts.empty() || document.data_plat() == named.due(); };
    const auto may_be_edited = [&] { return !document.nr_noty.empty() && document.data_dok() <= named.due(); };
    return all.where(carries_note).first() || all.where(was_due_then).first() || all.where(may_be_edited).first();
}

// Compares symbol and number only. The predicate keeps a reference to `documents`, which must
// outlive it.
ChargedApart is_among(const NoteParts& documents)
{
    return [&documents](const Rozrach& correction) {
        return std::ranges::any_of(documents, [&](const DocumentParts& named) {
            return named.dokument == correction.dokument() && named.nr_dowodu == correction.nr_dowodu();
        });
    };
}

// Lines that lines_in reads from the memo are taken as they are; those built from parts are
// completed from the register. If the document is not found, the memo's due day, interest and days
// still stand.
NoteLines lines_of(const Note& note)
{
    NoteLines lines = lines_in(note.opis);
    const NoteParts documents = daj_czastki(note.opis);
    Rozrach document;
    for (const DocumentParts& named : documents) {
        NoteLine line{named.dokument, named.nr_dowodu, {}, named.due(), {}, {}, named.interest(), named.days()};
        if (find_charged(note, named, document)) {
            line.data_dok = document.data_dok();
            line.data_plat = document.data_plat();
            line.wartosc = document.wartosc();
            line.unpaid = debt_of(document, is_among(documents)).amount;
        }
        lines.push_back(line);
    }
    return lines;
}

NoteTotals totals_of(const NoteLines& lines)
{
    NoteTotals totals;
    for (const NoteLine& line : lines) {
        totals.wartosc += line.wartosc;
        totals.unpaid += line.unpaid;
        totals.odsetki += line.odsetki;
        ++totals.documents;
    }
    return totals;
}

namespace last_column { // as rr_notods has it; below these: the latest due day of the note's documents
constexpr int last_payment = 2, none = 3;
}

// The date in the last column of a row.
Date OstDaPlat(const Note& note, const NoteLine& line)
{
    // Stays empty when nothing is found. The due days are looked up by note and not by line, so
    // that setting gives every row of a note the same date.
    Date latest;
    if (rr_notods() == last_column::last_payment) {
        table::Platnosc payment;
        Range all = payment.by_contractor_and_number.range(p_przds, p_zkld, note.oper_kier, note.kontrahent, line.dokument,
                                                           line.nr_dowodu);
        while (all.next())
            latest = std::max(latest, payment.data_zapl());
    } else if (!note.dokument.empty()) {
        Rozrach charged;
        for (Range all = charged.by_interest_note.range(p_przds, p_zkld, note.dokument, note.nr_dowodu, note.kontrahent);
             all.next();)
            latest = std::max(latest, charged.data_plat());
    }
    return latest;
}

// The 6 counts the days column from 0 with the name column included, even when `width` is 0 and
// the name is not drawn.
NoteFrame frame_of_documents(int width, bool with_date)
{
    constexpr int amount_width = money_picture.size();
    std::vector widths{width, date_width, date_width, amount_width, amount_width, amount_width, days_width};
    if (with_date)
        widths.push_back(date_width);
    return {widths, 6};
}

std::string row_of(const NoteLine& line, int width, std::optional<Date> last_date)
{
    return frame_of_documents(width, last_date.has_value())
        .line({label(line.dokument, line.nr_dowodu, width), line.data_dok.text(), line.data_plat.text(), transform(line.wartosc),
               transform(line.unpaid), transform(line.odsetki), last_date.value_or(Date{}).text()},
              line.days);
}

// Prints the table of one document. Without the `document` only its name, days and interest are known.
void drukuj_dane(PrintJob& job, const DocumentParts& named, const Rozrach* document, const std::vector<PartsRow>& rows, int width)
{
    // `rows` must not be empty, because the sums read its last row; scal_dane returns at least
    // one.
    constexpr int amount_width = 15;
    const auto figures = [](Money value) { return str(value, amount_width, 2); };
    const auto amount = [&](Money value) { return document ? figures(value) : ""; };
    const NoteFrame table{{width, date_width, date_width, amount_width, date_width, days_width, amount_width, amount_width}, 5};
    Lines lines;
    Money paid;
    for (const auto& [to_pay, payment, row_days, odsetki] : rows) {
        Lines cells(3);
        if (lines.empty())
            cells = {label(named.dokument, trim(named.nr_dowodu), width), document ? document->data_dok().text() : "",
                     document ? document->data_plat().text() : ""};
        else if (!blank(payment.dokument) && !blank(payment.nr_dowodu))
            cells = {label(payment.dokument, trim(payment.nr_dowodu), width), payment.data_dok.text(), ""};
        cells.insert(cells.end(), {amount(to_pay), payment.day.text(), amount(payment.kwota), figures(odsetki)});
        lines.push_back(table.line(cells, row_days));
        paid += payment.kwota;
    }

    // With width 29 this is 29 + 10 + 10 and two gaps of 3, or 55. The days then start at 1 + 58 +
    // 18 + 13 = 90 in the summary and at 1 + 32 + 13 + 13 + 18 + 13 = 90 in the table, so the
    // borders meet.
    const int merged = (width ? width + 3 : 0) + 2 * date_width + 3; // the first three columns as one
    const NoteFrame summary{{merged, amount_width, date_width, days_width, amount_width, amount_width}, 3};
    std::string rule = table.rule();
    // Ends the borders that the merged column does not continue. With width 29 these stand at 32
    // and 45; the one at 58 lies beyond the first 55 characters and stays a cross.
    std::replace(rule.begin(), rule.begin() + merged, frame().cross, frame().bottom_joint);
    const std::string sums =
        summary.line({fit_right("Podsumowanie: ", static_cast<std::size_t>(merged)),
                      amount(rows.back().to_pay - rows.back().payment.kwota), "", amount(paid), figures(named.interest())},
                     named.days());
    const Lines heading =
        table.heading({fit_centre("Dokument", static_cast<std::size_t>(width)), fit_centre("Data dok.", date_width),
                       fit_centre("D. pl`at."_t, date_width), fit_centre("Do zapl`aty"_t, amount_width),
                       fit_centre("D.zapl`\\noty"_t, date_width), "Dni", fit_centre("Kwota zapl`aty"_t, amount_width),
                       fit_centre("Kwota odsetek", amount_width)});
    print_table(job, table, heading, {table.top()}, lines, {rule, sums, summary.bottom()});
}

}

NoteTotals totals_of(const Note& note)
{
    return totals_of(lines_of(note));
}

NoteTotals Wnetrze_noty(PrintJob& job, const Note& note, int width)
{
    constexpr int whole_name = 54;
    const bool with_date = rr_notods() < last_column::none;
    const NoteLines lines = lines_of(note);
    Lines rows;
    // A line that is not `ended` depends neither on `width` nor on rr_notods: its last date is the
    // due day plus the days, so 2 May and 10 days give 12 May.
    for (const NoteLine& line : lines)
        rows.push_back(line.ended ? row_of(line, width, with_date ? std::optional{OstDaPlat(note, line)} : std::nullopt)
                                  : row_of(line, whole_name, line.data_plat + line.days));
    const NoteFrame table = frame_of_documents(width, with_date);
    const Lines heading = table.heading(
        {"Dokument", "Data dok.", "Pl`atnos`c`"_t, "Wartos`c`"_t, "Nie zapl`acono"_t, "Kwota odsetek", "Dni", "Data zapl`."_t});
    print_table(job, table, heading, heading, rows, {table.bottom()});
    return totals_of(lines);
}

NoteTotals drukuj_czastki(PrintJob& job, const Note& note, const NoteParts& documents, int width)
{
    NoteTotals totals;
    Rozrach document;
    for (const DocumentParts& named : documents) {
        totals.odsetki += named.interest();
        ++totals.documents;
        if (!find_charged(note, named, document)) {
            drukuj_dane(job, named, nullptr, scal_dane(named.parts, {}, zero_zl), width);
            continue;
        }
        const auto rows = scal_dane(named.parts, ust_l_zapl(document, true, is_among(documents)), document.wartosc());
        totals.wartosc += document.wartosc();
        // The same figure as in the summary line of the document's table, so the totals agree with
        // what is printed.
        totals.unpaid += rows.back().to_pay - rows.back().payment.kwota;
        drukuj_dane(job, named, &document, rows, width);
    }
    return totals;
}

// Say 1000 is owed, 400 is paid on 10 May, and one part ends with that payment, another on 21 May.
// The payment's row shows 1000 to pay and the first part's interest. The second part ends after
// all payments, so it makes a closing row with 600 to pay, dated 20 May.
std::vector<PartsRow> scal_dane(InterestParts parts, const Reductions& payments, Money value)
{
    const auto count_in = [](PartsRow& row, const InterestPart& part) {
        row.days += part.days;
        row.odsetki += round2(part.odsetki);
    };
    std::vector<PartsRow> rows;
    for (const Reduction& payment : payments) {
        rows.push_back({value, payment});
        value -= payment.kwota;
        const auto own = std::ranges::find_if(
            parts, [&](const InterestPart& part) { return part.end.day == payment.day && part.end.kwota == payment.kwota; });
        // Erasing the part lets two equal payments on one day each find their own, and keeps the
        // loop below from counting it again.
        if (own != parts.end()) {
            count_in(rows.back(), *own);
            parts.erase(own);
        }
    }
    PartsRow closing{value, {}};
    for (const InterestPart& part : parts) {
        // A part that matched no payment goes to the first one on or after its end, which needs
        // payments in order of day.
        const auto row = std::ranges::find_if(rows, [&](const PartsRow& row) { return row.payment.day >= part.end.day; });
        count_in(row == rows.end() ? closing : *row, part);
        if (row == rows.end())
            closing.payment = {part.end.day - 1, closing.payment.kwota + part.end.kwota};
    }
    // No closing row appears when every part fell to a payment. Without payments it is added
    // regardless, so callers may use rows.back().
    if (rows.empty() || !closing.payment.day.empty())
        rows.push_back(closing);
    return rows;
}

}
