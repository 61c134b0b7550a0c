/*
 * Prints three documents: a vehicle's costs for a month, its mileage log, and the settlement of
 * several vehicles. The first two describe themselves in a MonthPrintout, and print_month walks
 * the items with one cursor, asking the callbacks for the lines and the value of the item it
 * stands on. It adds up the month and closes with the amount carried over from earlier months.
 * Wydruk_auto works from shares that are already computed and keeps running totals in its footer.
 * Dod_dane fills in the options before any of them is printed.
 */
#include "vehicles/printouts.h"

#include "platform/console/dialog.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "records/address.h"
#include "suite/program.h"
#include "suite/settings/ledger_settings.h"
#include "tables/kontrahe.h"
#include "vehicles/cost_form.h"
#include "vehicles/print_options.h"
#include "vehicles/vehicles.h"

namespace dorva {

namespace {

// Columns without margins. A text is centred in its cell, unless it fills the cell already.
class Columns : public TableFrame {
public:
    // The widths are stored a second time because `centred` needs the width of each column.
    Columns(std::initializer_list<int> widths) : TableFrame{widths, 0}, widths_{widths} {}

    // Cells are matched to widths by position, so there must not be more cells than columns. The
    // cells are taken by value and changed in place.
    std::string centred(Lines cells) const
    {
        for (std::size_t i = 0; i < cells.size(); ++i)
            cells[i] = fit_centre(cells[i], static_cast<std::size_t>(widths_[i]));
        return row(cells);
    }
    // Measured on a drawn line, so the borders count as well as the columns.
    std::size_t width() const { return top().size(); }

private:
    std::vector<int> widths_;
};

std::string amount_cell(Money amount)
{
    return transform(amount, vehicle_amount_picture);
}

// 42 is set in five places as "   42", and dropping the first character leaves "  42", which fills
// the four-wide column and so isn't centred.
std::string number_cell(const table::VehicleItem& item)
{
    return str(item.lp(), 5).substr(1);
}

// The second line keeps its last ten places for the date, which therefore ends at the right edge
// of the table. The empty string makes a blank line below it.
Lines page_head(const VehiclePrintOptions& options, std::size_t width)
{
    return {"Str.: ", fit("Z: " + p_nazwa_z(), width - 10) + options.data_wydr.text(), ""};
}

// Centred before it is made bold, so whatever print::bold adds doesn't count towards the width.
std::string title_line(const std::string& title, Period month, std::size_t width)
{
    return print::bold(fit_centre(title + month_and_year(month), width));
}

void append(Lines& lines, const Lines& more)
{
    lines.insert(lines.end(), more.begin(), more.end());
}

// Four lines: the vehicle's description on the left, its number and class on the right.
Lines vehicle_lines(const table::Samochod& vehicle, bool with_description, std::size_t width)
{
    // The resize makes exactly four lines: a longer description loses its end, and a missing one
    // leaves empty lines. The first two are needed in any case, as they take the number and the
    // engine's class.
    Lines lines = with_description ? wrap(vehicle.opis(), 76) : Lines{};
    lines.resize(4);
    // The description is cut or padded to make room, so `text` ends at the right edge.
    const auto end_with = [&](std::string& line, const std::string& text) { line = fit(line, width - text.size()) + text; };
    const std::string engine = decyduj(vehicle.pojemnosc());
    // The number is set in as many places as the engine's text, so the two values stand one under
    // the other.
    end_with(lines[0], "Nr rejestracyjny pojazdu: " + fit_right(vehicle.nr_rej(), engine.size()));
    end_with(lines[1], "Pojemnos`c` silnika: "_t + engine);
    return lines;
}

// What is special about the statement of costs or the mileage log.
struct MonthPrintout {
    std::string file, title;
    bool czy_koszty;
    Columns columns;
    std::vector<Lines> headings;
    Columns totals;                           // of the closing block: label, amount
    std::function<std::vector<Lines>()> rows; // of the item under the cursor
    std::function<Money()> value;
};

// The first rule leads from the columns of the list to those of the totals, so the block must
// follow directly on the list. With 300 for the month and 1,200 carried over, the last amount is
// 1,500.
Lines closing_block(const MonthPrintout& printout, Money sum, Money carried)
{
    const auto total = [&](Text label, Money amount) { return printout.totals.centred({label, amount_cell(amount)}); };
    return {printout.columns.rule(printout.totals),
            total("Suma biex`a`cego miesia`ca"_t, sum),
            printout.totals.rule(),
            total("Kwota przeniesienia z poprzednich miesie`cy"_t, carried),
            printout.totals.rule(),
            total("RAZEM saldo na koniec biex`a`cego miesia`ca"_t, sum + carried),
            printout.totals.bottom()};
}

// Needs a value in options.czy_memo, which is read without a test; both callers set it to false
// before the form is shown. The head is built once, and the items then pass through in the order
// of items_of_month.
void print_month(table::VehicleItem& item, const VehicleMonth& month, const VehiclePrintOptions& options,
                 const MonthPrintout& printout)
{
    print_out({.file = printout.file}, [&](PrintJob& job) {
        const Columns& columns = printout.columns;
        job.numbered = true;
        job.title = page_head(options, columns.width());
        append(job.title, vehicle_lines(month.vehicle, *options.czy_memo, columns.width()));
        append(job.title, {title_line(printout.title, month.period, columns.width()), columns.top()});
        for (const Lines& heading : printout.headings)
            job.title.push_back(columns.centred(heading));
        job.title.push_back(columns.rule());
        // This line closes the frame at the foot of a page on which the list goes on. It begins as
        // a rule between list and totals, and its two ends are replaced by lower corners.
        std::string page_end = columns.rule(printout.totals);
        page_end.front() = frame().bottom_left;
        page_end.back() = frame().bottom_right;
        job.footer = {page_end, closing_line()};

        Money sum;
        Progress progress;
        Range items = items_of_month(item, month.vehicle.nr_rej(), month.period);
        // The items are counted before the first `next`, so Progress knows the total from the
        // start. `done` rises after an item has been printed.
        for (std::size_t done = 0, total = items.count(); items.next(); progress.show(++done, total)) {
            Lines block;
            for (const Lines& cells : printout.rows())
                block.push_back(columns.centred(cells));
            if (options.czy_rozdziel)
                block.push_back(columns.rule());
            job.lines(block);
            // The sum covers this month alone; what came before is fetched from z_pop_mies after
            // the loop.
            sum += printout.value();
        }
        const Notice notice{"obliczanie podsumowan` poprzednich ..."_t};
        job.lines(closing_block(printout, sum, z_pop_mies(printout.czy_koszty, month.vehicle.nr_rej(), month.period)));
        // The closing block has a bottom edge of its own, so the framed foot is dropped once the
        // block has been handed over.
        job.footer = {closing_line()};
    });
}

std::string name_of(const table::Kontrahe& contractor)
{
    // For code abc and name Firma the styles give: abc, Firma; "ABC", Firma; Firma abc; Firma
    // "ABC". A setting above 4 prints the name alone, and one below 1 is treated like the first
    // style. In full accounting the setting isn't asked.
    enum { code_first = 1, quoted_code_first, code_last, quoted_code_last };
    const int style = qenconfig() == program::accounting ? code_first : kk_kontrah();
    const std::string name = trim(first(contractor.nazwa(), 40));
    std::string code = trim(contractor.skrot());
    if (style == quoted_code_first || style == quoted_code_last)
        code = '"' + upper(code) + '"';
    if (style < code_last)
        return code.empty() ? name : code + ", " + name;
    return style <= quoted_code_last ? name + ' ' + code : name;
}

// The comma is tied to the street: "Town, Street" and the house number, or the town and the number
// when there is no street.
std::string address_of(const table::Kontrahe& contractor)
{
    return trim(contractor.miasto()) + (contractor.ulica.empty() ? "" : ", ") + trim(contractor.ulica()) + ' ' +
           house_and_flat(contractor.nr_d(), contractor.nr_m());
}

// Both the column's width and the width of its prepared cells. It is also contained in the 82 with
// which druk_zest_sam sizes its totals, so the two have to change together.
constexpr int description_width = 65;

// The text is fitted to the whole column, so `centred` leaves it as it is and the chosen side
// survives. A setting other than 1 or 2 centres it.
std::string description_cell(const std::string& text)
{
    enum { left = 1, right };
    const int side = qenconfig() == program::accounting ? left : kk_adjust();
    return (side == left ? fit : side == right ? fit_right : fit_centre)(text, description_width, ' ');
}

}

void druk_zest_sam(const VehicleMonth& month)
{
    // The date starts as the last day of the month instead of today. All three optional fields get
    // a value, so the form offers them all.
    VehiclePrintOptions options{.data_wydr = last_day(month.period), .dlug_nrdok = 25, .czy_uwagi = false, .czy_memo = false};
    Dod_dane(options);
    const bool remarks = *options.czy_uwagi, with_symbol = qenconfig() == program::accounting || kk_dr_typ_() == 1;
    // The symbol and the space behind it get four places more: the proposed 25 becomes 29. A
    // negative entry can't make the width fall below 0.
    const int number_width = std::max(*options.dlug_nrdok + (with_symbol ? 4 : 0), 0);

    table::ZestSam cost;
    table::Kontrahe contractor;
    // Runs once for each item, so the contractor is sought again each time. The first line carries
    // the figures, and the following ones fill just the description column with address,
    // description and, if wanted, remarks.
    const auto rows = [&] {
        contractor.by_number.seek(p_przds, cost.kontrahent);
        std::vector<Lines> block{{number_cell(cost), cost.data().text(),
                                  (with_symbol ? cost.dokument() + ' ' : "") + trim(cost.nr_dowodu()),
                                  description_cell(name_of(contractor)), amount_cell(cost.kwota())},
                                 {"", "", "", description_cell(address_of(contractor))},
                                 {"", "", "", description_cell(cost_description(cost))}};
        if (remarks)
            block.push_back({"", "", "", description_cell(trim(cost.uwagi()))});
        return block;
    };
    // The label of the totals spans the first four columns and the three lines between them: 4 +
    // 10 + 65 + 3 = 82, plus the width of the document number. The 14 matches the amount column,
    // so the sums stand under the amounts.
    print_month(cost, month, options,
                {.file = "ZEST_SAM",
                 .title = "Zestawienie koszto`w eksploatacji za "_t,
                 .czy_koszty = true,
                 .columns = {4, 10, number_width, description_width, 14},
                 .headings = {{" Lp.", "Data", "Numer", "1.Kontrahent / 2.adres ", "Kwota"},
                              {"", "wydatku", "dowodu", "3.Wyszczego`lnienie"_t + (remarks ? " / 4.Uwagi" : "")},
                              {"(1)", "(2)", "(3)", remarks ? "(4)+(5)+(6)+(8)" : "(4)+(5)+(6)", "(7)"}},
                 .totals = {82 + number_width, 14},
                 .rows = rows,
                 .value = [&] { return cost.kwota(); }});
}

void wydruk_jazd(const VehicleMonth& month)
{
    // `dlug_nrdok` is left without a value, so the form doesn't ask for the width of document
    // numbers, which trips don't have.
    VehiclePrintOptions options{.data_wydr = last_day(month.period), .czy_uwagi = false, .czy_memo = false};
    Dod_dane(options);
    const bool remarks = *options.czy_uwagi;

    table::Jazdy trip;
    const auto rows = [&] {
        std::vector<Lines> block{{number_cell(trip), trip.data().text(), trim(trip.trasa()), trim(trip.cel()), trip.km.as_text(),
                                  trip.stawka.as_text(), amount_cell(trip_value(trip))}};
        if (remarks)
            block.push_back({"", "", "", trim(trip.uwagi())});
        return block;
    };
    // Here the label spans six columns and five lines between them: 4 + 10 + 6 + 12 + 5 = 37, plus
    // the route and the purpose. The 14 and 12 that follow repeat the last two columns, value and
    // signature.
    print_month(
        trip, month, options,
        {.file = "WYJAZDY",
         .title = "Ewidencja przebiegu pojazdu za ",
         .czy_koszty = false,
         .columns = {4, 10, trip.trasa.width(), trip.cel.width(), 6, 12, 14, 12},
         .headings = {{" Lp.", "Data", "Trasa wyjazdu", "Cel wyjazdu", "Liczba", "Stawka", "Wartos`c`"_t, "Podpis"},
                      {"", "wyjazdu", "ska`d - doka`d"_t, remarks ? "Uwagi" : "", "km", "1 km", "(5) x (6)", "pracodawcy"},
                      {"(1)", "(2)", "(3)", remarks ? "(4)+(9)" : "(4)", "(5)", "(6)", "(7)", "(8)"}},
         .totals = {37 + trip.trasa.width() + trip.cel.width(), 14, 12},
         .rows = rows,
         .value = [&] { return trip_value(trip); }});
}

void Wydruk_auto(const VehicleSettlement& settlement)
{
    VehiclePrintOptions options{.data_wydr = last_day(settlement.month)};
    Dod_dane(options);
    // Four grids share one outer width, so the headings can join columns. Two columns of 15 and
    // the line between them make 31, three make 47, and the first four columns with their three
    // lines make the 45 of the totals.
    const Columns columns{3, 9, 15, 15, 15, 15, 15}, groups{3, 9, 31, 47}, sums_joined{3, 9, 31, 15, 15, 15},
        totals{45, 15, 15, 15};
    // Declared outside the job because the footer callback reads them while the loop is still
    // adding to them.
    Money chargeable, posted;
    print_out({.file = "ROZLICZ"}, [&](PrintJob& job) {
        job.numbered = true;
        job.title = page_head(options, columns.width());
        append(job.title, {title_line("Zestawienie rozliczenia koszto`w eksploatacji pojazdo`w osobowych za "_t, settlement.month,
                                      columns.width()),
                           groups.top(), groups.centred({"", "Numer", "Sumy narastaja`ce"_t, "Kwota koszto`w"_t}),
                           sums_joined.centred({"Lp.", "rejestr.", "od pocza`tku roku"_t, "narastaja`co"_t, "zaksie`gowana"_t,
                                                "do ksie`gowania"_t}),
                           columns.centred(
                               {"", "pojazdu", "faktycznych", "ewidencji", "od pocza`tku"_t, "od pocza`tku"_t, "w biex`a`cym"_t}),
                           columns.centred({"", "", "koszto`w"_t, "przebiegu", "roku", "roku", "miesia`cu"_t}), columns.rule()});
        // Rebuilds the footer from the sums as they stand at the call. With 1,000 chargeable and
        // 700 already posted, the last column shows 300.
        job.before_footer = [&] {
            job.footer = {columns.rule(totals),
                          totals.row({fit_centre("RAZEM:", 45), amount_cell(chargeable), amount_cell(posted),
                                      amount_cell(chargeable - posted)}),
                          totals.bottom(), closing_line()};
        };
        // Called by hand once, so that a footer is set before the first line is handed over.
        job.before_footer();
        for (int number = 0; const VehicleShare& share : settlement.shares) {
            Lines block{columns.row({str(++number, 3), share.nr_rej, amount_cell(share.koszty), amount_cell(share.ewid),
                                     amount_cell(share.ksieg()), amount_cell(share.ksieg_old), amount_cell(share.ksieg_new())})};
            if (options.czy_rozdziel)
                block.push_back(columns.rule());
            job.lines(block);
            // Added after the vehicle's lines are handed over, so a footer built during that call
            // doesn't yet count this vehicle.
            chargeable += share.ksieg();
            posted += share.ksieg_old;
        }
    });
}

}
