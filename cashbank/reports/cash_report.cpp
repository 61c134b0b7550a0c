/*
 * Prints the report of a register for a period as a table of documents, and shows a shorter
 * summary on the screen. Both entry points first ask for the starting balance with ask_start.
 * CashReport describes its columns as widths, headings and value functions; print then moves
 * through the documents, sets the contractor, direction and totals, and the columns read that
 * shared state. The rules and the closing block are computed from the same widths, so a changed
 * width or column order affects them together.
 */
#include "cashbank/reports/cash_report.h"

#include "accounting/accounts/account_number.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "documents/numbering.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/print/settings.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/accounting_settings.h"
#include "suite/settings/cash_settings.h"
#include "tables/kontrahe.h"

#include <span>

namespace dorva {

namespace {

// Its length also serves as the width of an amount column in the report, which is 21 characters
// with this picture.
constexpr std::string_view wide_picture = "99 999 999 999 999.99";

// What the user types; nothing of it is stored.
struct ReportStart {
    Money balance{};
    int first_item = 1;
    std::string number = std::string(15, ' ');
};

bool ask_start(ReportStart& start, const table::Kasa& kasa, const DocumentSelection& selection, bool with_numbers)
{
    // The frame ends two rows lower when the first item and the report number are asked for too.
    Form form{
        {12, 15, with_numbers ? 17 : 15, 66}, "Wprowadz` dane"_t, "F2-Stan poprzedni,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    form.field(14, 18, "Stan ostatniego raportu: ", start.balance).picture(money_picture).on(key::f2, [&] {
        // F2 fills in the opening balance plus the net movement before the first day: an opening
        // of 100, receipts of 500 and payouts of 200 give 400. If the count is stopped, the amount
        // in the field stays as it was.
        if (const auto moved = Stan_poprzedni(kasa, selection.kontrahent, selection.from))
            start.balance = kasa.otwarcie() + *moved;
    });
    if (with_numbers) {
        form.field(15, 18, "Pocza`tkowa lp wydruku  : "_t, start.first_item).picture("99999");
        form.field(16, 18, "Nr raportu             : ", start.number);
    }
    return form.abandon(leave_form).run() != key::esc;
}

// A box of 70 columns.
constexpr std::size_t box_width = 70;

std::string boxed(std::string_view text)
{
    // The text is brought to the width that box_rule uses, so the edges line up; with both of them
    // a line is 72 characters long.
    return frame().down + fit(text, box_width) + frame().down;
}

std::string box_rule(char left, char right, std::string_view title = {})
{
    return left + fit_centre(title, box_width, frame().across) + right;
}

// The columns that the user may add, as bits.
enum Further : unsigned { account = 1, remarks = 2, paid_document = 4, contractor_name = 8 };

struct ColumnSet {
    Text line;
    unsigned columns;
};
// ask_columns finds a set by its position, so the numbers in the texts must follow the order of
// the entries.
constexpr ColumnSet sets_for_all[]{
    {"  1 - Uwagi "_t, remarks},
    {"  2 - Dok. zewn. "_t, paid_document},
    {"  3 - Nazwe` kontr. "_t, contractor_name},
    {"  4 - Uwagi + Nazwe` kontr. "_t, remarks | contractor_name},
    {"  5 - Uwagi + Dok. zewn. "_t, remarks | paid_document},
    {"  6 - Dok. zewn. + Nazwe` kontr. "_t, paid_document | contractor_name},
    {"  7 - Uwagi + Dok. zewn. + Nazwe` kontr. "_t, remarks | paid_document | contractor_name},
    {"  8 - Konto"_t, account},
    {"  9 - Konto + Uwagi"_t, account | remarks},
    {" 10 - Konto + Uwagi + Nazwe` kontr."_t, account | remarks | contractor_name},
    {" 11 - Konto + Nazwe` kontr."_t, account | contractor_name},
};
// The contractor's name is not offered here, because a report for one contractor names it in the
// title.
constexpr ColumnSet sets_for_one[]{
    {" 1 - Uwagi "_t, remarks}, {" 2 - Dok. zewn. "_t, paid_document}, {" 3 - Uwagi + Dok. zewn. "_t, remarks | paid_document}};

unsigned ask_columns(std::span<const ColumnSet> sets)
{
    Menu list;
    list.title = "Na raporcie drukowac`:"_t;
    list.row = 12;
    for (const ColumnSet& set : sets)
        list.lines.emplace_back(set.line);
    const int line = list.run();
    return line == 0 ? 0 : sets[static_cast<std::size_t>(line) - 1].columns;
}

std::size_t width_of(const Setting<int>& setting, int least)
{
    // The lower limit also keeps a negative setting from turning into a huge unsigned width.
    return static_cast<std::size_t>(std::max(setting(), least));
}

// Every line of the table is: item, date and document; the contractor, unless the report is for one; the text; two amounts; the
// further columns.
class CashReport {
public:
    // The report keeps references to all three objects, so they must outlive it.
    CashReport(const table::Kasa& kasa, const DocumentSelection& selection, const ReportStart& start, unsigned further);
    bool empty() const { return documents_.empty(); }
    void print(PrintJob& job);

private:
    struct Column {
        std::size_t width;
        std::string heading;
        // Called anew for each printed line, so it gives the value of the record that the cursor
        // stands on at that moment.
        std::function<std::string()> value;
    };
    static constexpr std::size_t leading = 3;     // the columns under which the signatures stand
    // A text passed as `count` must have exactly this length, because a frame character follows it
    // directly. In the balance lines it is made of three letters, a number of five places and a
    // blank.
    static constexpr std::size_t count_width = 9; // the part of the text's column that counts the documents

    std::string row(const Lines& cells) const;
    std::string across(std::size_t width) const { return std::string(width, frame().across); }
    std::string rule(char left, char joint, char right) const;
    std::string amount(Money value) const { return transform(value, picture_); }
    std::size_t signatures_width() const;

    Lines title() const;
    Lines register_block() const;
    std::string document_line() const;
    std::string carry_line(std::string_view text) const;
    void carry_over(PrintJob& job) const;
    Lines closing_cells(std::string_view signatures, const std::string& count, std::string_view label,
                        const Lines& amounts) const;
    Lines closing_block() const;

    const table::Kasa& kasa_;
    const DocumentSelection& selection_;
    const ReportStart& start_;
    // The initialisers from here on build on one another and so depend on the order of
    // declaration: picture_ needs margin_, text_column_ needs for_all_, and documents_ needs
    // document_ and selection_.
    const bool for_all_ = blank(selection_.kontrahent);
    const std::size_t margin_ = kas_raport() == 1 ? 1 : 0; // on either side of a cell
    const std::string_view picture_ = margin_ ? wide_picture : "99999999999999.99";
    // The text is at index 3, or at 4 when the contractor's column stands before it, and the two
    // amounts follow it directly. A width of at least 10 keeps text_width_ - count_width - 1 from
    // going below zero, where an unsigned number would wrap around.
    const std::size_t text_column_ = leading + (for_all_ ? 1 : 0), text_width_ = width_of(kas_tresc, count_width + 1);

    table::KasaObr document_;
    table::Kontrahe contractor_;
    Range documents_ = selected_documents(document_, kasa_, selection_, kas_porzks() != 1);
    std::vector<Column> columns_;
    // The direction of the current document. print sets it before the line is built, because both
    // amount columns compare against it.
    std::string direction_;
    int item_ = start_.first_item;
    Turnover totals_;
};

CashReport::CashReport(const table::Kasa& kasa, const DocumentSelection& selection, const ReportStart& start, unsigned further)
    : kasa_{kasa}, selection_{selection}, start_{start}
{
    const std::size_t number_width = width_of(kas_szernr, 2);
    // The order of the calls below is relied on elsewhere: the first three columns make room for
    // the signatures, and the text with its two amounts is found through text_column_. A new fixed
    // column among them would shift those indexes, while further columns can be added after the
    // amounts.
    const auto add = [this](bool wanted, std::size_t width, std::string_view heading, std::function<std::string()> value) {
        if (wanted)
            columns_.push_back({width, print::bold(fit_centre(heading, width)), std::move(value)});
    };
    // Captures the fields and not their contents, so the cell follows the cursor. The columns that
    // use it add 4 to the number's width for the symbol and the blank: a number width of 6 gives a
    // column of 10.
    const auto named = [=](const TextField& symbol, const TextField& number) {
        return [&, number_width] { return symbol() + " " + daj_nr_15(number(), number_width, true); };
    };
    // The amount goes to the column of the document's own direction and a zero to the other. A
    // document without a direction shows a zero in both.
    const auto of_side = [this](std::string_view side) {
        return [this, side] { return amount(direction_ == side ? document_.kwota() : zero_zl); };
    };
    add(true, 5, " Poz.", [this] { return str(item_, 5); });
    add(true, 10, "Data", [this] { return document_.data_ksg().text(); });
    add(true, 4 + number_width, "Dokument i numer", named(document_.dokument, document_.nr_dowodu));
    add(for_all_, 10, "Kontrahent", std::cref(contractor_.skrot));
    add(true, text_width_, "Tres`c`"_t, std::cref(document_.tresc));
    add(true, picture_.size(), "Przycho`d w "_t + kasa.waluta(), of_side(direction::receipt));
    add(true, picture_.size(), "Rozcho`d w "_t + kasa.waluta(), of_side(direction::payout));
    // An empty account leaves the cell blank and is not passed to Zwroc_konto.
    if (further & account)
        columns_.push_back({18, fit_centre("Konto rozrach.", 18),
                            [this] { return document_.konto.empty() ? "" : Zwroc_konto(document_.konto()); }});
    add(further & remarks, width_of(kas_uwagi, 1), "Uwagi", std::cref(document_.uwagi));
    add(further & paid_document, 4 + number_width, "Dok. zewn.", named(document_.dok_zewn, document_.nr_zewn));
    add(further & contractor_name, width_of(kas_kontra, 1), "Nazwa kontrahenta", std::cref(contractor_.nazwa));
}

std::string CashReport::row(const Lines& cells) const
{
    // Cells are joined just as they come, so the caller must bring each to the width of its
    // column, or the vertical lines will not meet the joints of rule().
    const std::string margin(margin_, ' ');
    return frame().down + margin + join(cells, margin + frame().down + margin) + margin + frame().down;
}

std::string CashReport::rule(char left, char joint, char right) const
{
    Lines parts;
    // Both margins are part of the stretch, so that the joints fall under the vertical lines of
    // row().
    for (const Column& column : columns_)
        parts.push_back(across(column.width + 2 * margin_));
    return left + join(parts, {&joint, 1}) + right;
}

std::size_t CashReport::signatures_width() const
{
    // The three leading columns merge into one cell, which also covers the two lines between them
    // and the margins beside those lines. Widths of 5, 10 and 10 with a margin of 1 give 25 + 2 *
    // 3 = 31.
    return columns_[0].width + columns_[1].width + columns_[2].width + 2 * (1 + 2 * margin_);
}

Lines CashReport::title() const
{
    const FrameCharacters& f = frame();
    // A table of its own, because contractor_ moves along with the documents. The record found is
    // used only when the report is for one contractor.
    table::Kontrahe chosen;
    chosen.by_number.seek(p_przds, selection_.kontrahent);
    Lines headings;
    for (const Column& column : columns_)
        headings.push_back(column.heading);
    // The rule has to stay the last of these lines: print and carry_over take job.title.back() as
    // the separator between rows.
    return {"Kontrahent:  " + (for_all_ ? "Wszyscy" : chosen.skrot() + "  Nazwa: " + first(chosen.nazwa(), 40)) +
                "     Strona nr: ",
            rule(f.top_left, f.top_joint, f.top_right), row(headings), rule(f.left_joint, f.cross, f.right_joint)};
}

Lines CashReport::register_block() const
{
    const FrameCharacters& f = frame();
    const std::string indent(20, ' '), kind = kasa_.typ() == register_kind::cash_desk ? "KASOWY - RK" : "BANKOWY - RB";
    return {"P: " + p_nazwa_p(),
            "Z: " + p_nazwa_z(),
            indent + box_rule(f.top_left, f.top_right),
            indent + boxed("  RAPORT " + kind + "  Nr " + start_.number),
            indent + boxed(""),
            indent + boxed(" za okres od: " + selection_.from.text() + "  do: " + selection_.to.text()),
            fit("   piecze`c`"_t, indent.size()) + boxed(" Skro`t: "_t + kasa_.skrot()),
            indent + boxed(" Nazwa: " + kasa_.nazwa()),
            indent + box_rule(f.bottom_left, f.bottom_right)};
}

std::string CashReport::document_line() const
{
    Lines cells;
    // Fitting the values here gives row() the exact widths that it expects.
    for (const Column& column : columns_)
        cells.push_back(fit(column.value(), column.width));
    return row(cells);
}

std::string CashReport::carry_line(std::string_view text) const
{
    constexpr char shade = '\xB0';
    Lines cells;
    // Every cell is shaded first, then the text and the two amounts replace theirs, so the line
    // works with whatever further columns were chosen.
    for (const Column& column : columns_)
        cells.emplace_back(column.width, shade);
    cells[text_column_] = fit_right(text, text_width_);
    cells[text_column_ + 1] = print::bold(amount(totals_.receipts.kwota));
    cells[text_column_ + 2] = print::bold(amount(totals_.payouts.kwota));
    return row(cells);
}

void CashReport::carry_over(PrintJob& job) const
{
    // The totals do not change between the two lines, so the sums at the foot of one page appear
    // again at the head of the next. The separator follows only if documents are separated by
    // rules as well.
    job.line(carry_line("kwota do przeniesienia:"));
    job.end_page();
    job.line(carry_line("kwota z przeniesienia:"));
    if (kas_rozdz())
        job.line(job.title.back());
}

Lines CashReport::closing_cells(std::string_view signatures, const std::string& count, std::string_view label,
                                const Lines& amounts) const
{
    Lines cells{fit_centre(signatures, signatures_width())};
    if (for_all_)
        cells.emplace_back(columns_[leading].width, ' ');
    cells.push_back(count + frame().down + fit_right(label, text_width_ - count_width - 1));
    for (const std::string& shown : amounts)
        cells.push_back(print::bold(shown));
    for (const Column& column : std::span{columns_}.subspan(text_column_ + 3))
        cells.emplace_back(column.width, ' ');
    return cells;
}

Lines CashReport::closing_block() const
{
    const FrameCharacters& f = frame();
    const std::size_t amount_width = picture_.size() + 2 * margin_;
    // The balance is one cell across both amount columns. With a picture of 21 and a margin of 1
    // it is 2 * 21 + 1 + 2 = 45 wide, as much as two amounts with the line and the margins between
    // them.
    const auto balance_line = [&](Text side, int documents, std::string_view label, Money balance) {
        return row(closing_cells("", side + print::bold(str(documents, 5)) + " ", label,
                                 {fit_centre(amount(balance), 2 * picture_.size() + 1 + 2 * margin_)}));
    };
    // From the label of the totals to the right edge.
    const auto rules = [&](char joint, char between_amounts, char right) {
        // Begins right after the vertical line before the label, so only the right margin of the
        // text's column is added.
        std::string line = across(text_width_ - count_width - 1 + margin_) + joint + across(amount_width) + between_amounts +
                           across(amount_width);
        for (const Column& column : std::span{columns_}.subspan(text_column_ + 3))
            line += joint + across(column.width + 2 * margin_);
        return line + right;
    };
    const std::size_t signatures = signatures_width() + 2 * margin_,
                      contractor = for_all_ ? columns_[leading].width + 2 * margin_ : 0;
    // Only the left part of this row is used: it is cut before the label, where a rule takes over.
    // That is why it needs neither a label nor amounts.
    const std::string under_signatures = row(closing_cells("sporza`dzaja`cego  sprawdzaja`cego"_t, "dokument.", "", {}));
    // The number of characters before the line in front of the label: the left edge, the
    // signatures, the contractor if there is one, and the count, with their margins and
    // separators. It must match what row() and closing_cells produce, or the cut falls in the
    // wrong place.
    const std::size_t to_label = 1 + signatures + 1 + (for_all_ ? contractor + 1 : 0) + margin_ + count_width;

    Lines lines{
        row(closing_cells("Podpisy", " Liczba  ", "Obroty:", {amount(totals_.receipts.kwota), amount(totals_.payouts.kwota)})),
        first(under_signatures, to_label) + f.left_joint + rules(f.cross, f.bottom_joint, f.right_joint),
        balance_line("Wpl`"_t, totals_.receipts.documents, "Stan poprzedni:", start_.balance),
        balance_line("Wyp"_t, totals_.payouts.documents, "Stan obecny:", start_.balance + totals_.net()),
        f.bottom_left + across(signatures) + f.bottom_joint + (for_all_ ? across(contractor) + f.bottom_joint : "") +
            across(margin_ + count_width) + f.bottom_joint + rules(f.bottom_joint, f.across, f.bottom_right),
        closing_line()};
    // With kas_rozdz() set, a rule already stands above the block, drawn after the last document
    // or by carry_over. Otherwise the block brings its own.
    if (!kas_rozdz())
        lines.insert(lines.begin(), rule(f.left_joint, f.cross, f.right_joint));
    return lines;
}

void CashReport::print(PrintJob& job)
{
    job.title = title();
    job.numbered = true;
    job.footer = {rule(frame().bottom_left, frame().bottom_joint, frame().bottom_right)};
    for (const std::string& line : register_block())
        job.letter_line(line);

    const auto lacks_room_for = [&](std::size_t lines) {
        // One extra line and the footer are counted in. With a limit of 60 and a footer of one
        // line, 5 more lines no longer fit once 53 are on the page: 53 + 1 + 5 + 1 = 60.
        return job.lines_on_page() + 1 + static_cast<int>(lines + job.footer.size()) >= p_licz_wie();
    };
    const std::size_t total = documents_.count();
    Progress progress;
    for (std::size_t done = 0; documents_.next(); ++item_, progress.show(++done, total)) {
        // The contractor and the direction must be set before document_line(), whose columns read
        // them. The totals are updated before a possible carry_over, so the carried sums include
        // the document just printed.
        contractor_.by_number.seek(p_przds, document_.kontrahent);
        direction_ = direction_of(kasa_, document_.dokument());
        totals_.add(direction_, document_);
        job.line(document_line());
        // Tested after the document's line is out, so a page is not broken inside a row. More room
        // is kept when separators are printed, since they take up lines too.
        const bool is_full = lacks_room_for(kas_rozdz() ? 5 : 3);
        if (is_full || kas_rozdz())
            job.line(job.title.back());
        if (is_full)
            carry_over(job);
    }
    // Built only after the loop, because it shows the final totals and counts. If it does not fit
    // as a whole, it moves to a new page below the carried sums.
    const Lines closing = closing_block();
    if (lacks_room_for(closing.size()))
        carry_over(job);
    // The closing block draws its own bottom edge, so the footer would close the table twice. It
    // is cleared only now because carry_over may have ended a page that still needed it.
    job.footer.clear();
    job.lines(closing);
}

}

bool print_cash_report(const table::Kasa& kasa, const DocumentSelection& selection)
{
    ReportStart start;
    // Esc in this form gives false. A selection without documents only brings a message, and the
    // result is still true.
    if (!ask_start(start, kasa, selection, true))
        return false;
    const unsigned further = blank(selection.kontrahent) ? ask_columns(sets_for_all) : ask_columns(sets_for_one);
    // Kept until the function returns, so it spans the printing, during which the account numbers
    // are formatted.
    const Loaded pictures_of_accounts{fk, p_przds(), p_zkld()};
    CashReport report{kasa, selection, start, further};
    if (report.empty())
        message("Brak danych dla zadanych warunko`w !"_t);
    else
        print_out({.file = "RAPORT"}, [&](PrintJob& job) { report.print(job); });
    return true;
}

bool show_period_summary(const table::Kasa& kasa, const DocumentSelection& selection)
{
    ReportStart start;
    if (!ask_start(start, kasa, selection, false))
        return false;
    // No SkipTest is passed, so documents without a direction are left out of the sums and do not
    // stop the count.
    const Turnover turnover = turnover_of(kasa, selection, "przetwarzanie ...");

    const FrameCharacters& f = frame();
    const bool is_cash_desk = kasa.typ() == register_kind::cash_desk;
    const auto shown = [](Money amount) { return transform(amount, wide_picture); };
    const auto side = [&](const Turnover::Side& sum) {
        return shown(sum.kwota) + "  Liczba dokumento`w: "_t + str(sum.documents, 10);
    };
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, selection.kontrahent);
    // If the count was stopped, the period ends with the last day read: for 1 to 31 stopped on the
    // 14th, it shows the 14th, and that day may be counted only in part. The final balance is the
    // typed one plus the net turnover, so 400 with receipts of 300 and payouts of 100 gives 600.
    // The opening balance is shown but not added.
    const Lines sections{"Kontrahent: " + (blank(selection.kontrahent) ? "Wszyscy" : contractor.skrot()) + "     Okres od: " +
                             selection.from.text() + "      do: " + (turnover.complete ? selection.to : turnover.last_day).text(),
                         "Otwarcie      : " + shown(kasa.otwarcie()),
                         "Poprzedni stan: " + shown(start.balance),
                         (is_cash_desk ? "Kasa przyje`l`a : "_t : "Bank przyja`l`  : "_t) + side(turnover.receipts),
                         (is_cash_desk ? "Kasa wydal`a   : "_t : "Bank wydal`    : "_t) + side(turnover.payouts),
                         "Stan z dok.   : " + shown(turnover.net()),
                         (is_cash_desk ? "Stan kasy     : " : "Stan banku    : ") + shown(start.balance + turnover.net())};

    print_out({.device = PrintTarget::Device::screen}, [&](PrintJob& job) {
        job.title = {"Str. "};
        job.numbered = true;
        job.footer = {closing_line()};
        job.lines({box_rule(f.top_left, f.top_right), boxed("P: " + p_nazwa_p()), boxed("Z: " + p_nazwa_z()),
                   box_rule(f.left_joint, f.right_joint, is_cash_desk ? "[ KASA ]" : "[ BANK ]"),
                   boxed(kasa.skrot() + kasa.nazwa())});
        for (const std::string& section : sections)
            job.lines({box_rule(f.left_joint, f.right_joint), boxed(section)});
        job.line(box_rule(f.bottom_left, f.bottom_right));
    });
    return true;
}

}
