/*
 * Prints a year's monthly sheet, taking its columns from the same sheet_columns as the screen. One
 * row buffer serves the order, the list of months to choose from and the printed columns. Headings
 * are flattened to a single line, and narrow numbers are kept out of the totals.
 */
#include "tax/sheet/sheet_report.h"

#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "suite/period.h"
#include "tables/podatnik.h"
#include "tax/sheet/columns.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

namespace {

constexpr int narrowest_amount = 12; // narrower numbers are percentages and counts, which add up to nothing

std::string in_one_line(std::string_view heading)
{
    // Blank parts are dropped and the rest trimmed, so "a;; b ;" becomes "a b" before it is
    // capitalised.
    Lines lines;
    for (const std::string& line : split(heading, ";"))
        if (!blank(line))
            lines.push_back(trim(line));
    return capitalised(join(lines, " "));
}

std::optional<std::string> pick_month()
{
    // The month's column prints text, so the chosen period is turned into a month name; giving up
    // the choice yields nullopt.
    const auto period = pick_period();
    return period ? std::optional{capitalised(first(month_name(period->month), 11))} : std::nullopt;
}

}

void Par_wyd_p(const table::Podatnik& taxpayer, int year)
{
    table::PodatnS row;
    Report report{year < 1997 ? ".pa1" : ".pa2",
                  {"Parametry miesie`czne podatnika "_t + full_name(taxpayer), "w roku " + str(year, 4), ""}};
    report.order("Miesia`ca"_t, [&] { return row.by_month.range(taxpayer.podatnik, year); });
    report.list([&](Browse& months) {
        months.column("Nr miesia`ca"_t, row.miesiac);
        months.column("Miesia`c"_t, [&] { return lower(month_caption(row)); });
    });
    report.column("Miesia`c"_t, [&] { return month_caption(row); }).picker(pick_month);
    const std::vector<SheetColumn> columns = sheet_columns(year);
    for (const SheetColumn& column : columns) {
        const std::string heading = in_one_line(column.heading);
        // The field is a pointer to member of one of several types; visit hands the report the
        // row's field in its own type.
        auto printed = std::visit([&](auto field) { return report.column(heading, row.*field); }, column.field);
        // A width of 11 is left out of the totals, a width of 12 is added up.
        if (column.in(row).width() < narrowest_amount)
            printed.not_totalled();
    }
    report.print({"Miesia`c"_t, in_one_line(columns.front().heading)});
}

}
