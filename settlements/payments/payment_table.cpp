/*
 * Prints payments as a framed table and sums them by currency on the way. The constructor hands
 * the job its page title and footer, so it has to run before the first line goes out. After that,
 * row prints a payment and adds its amount to the totals, which finish prints last.
 */
#include "settlements/payments/payment_table.h"

#include "platform/print/job.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/side.h"

namespace dorva {

PaymentTable::PaymentTable(PrintJob& job, const Lines& subject, const std::vector<Column>& further, bool rules_between_rows)
    : job_{job}, rules_between_rows_{rules_between_rows}
{
    std::vector<Column> columns{{"Lp", 6}, {"Data", 10}, {"Wartos`c`"_t, 18}, {"Wal", 3}};
    columns.insert(columns.end(), further.begin(), further.end());
    std::vector<int> widths;
    Lines headings;
    for (const auto& [heading, width] : columns) {
        widths.push_back(width);
        headings.push_back(fit_centre(heading, static_cast<std::size_t>(width)));
    }
    frame_ = TableFrame{widths};

    job.numbered = true;
    job.title = {"Data: " + Date::today().text() + "  Str.: ", "P: " + p_nazwa_p(), "Z: " + p_nazwa_z(), ""};
    job.title.insert(job.title.end(), subject.begin(), subject.end());
    // The top of the frame and the headings are part of the title, so they come back on each page.
    job.title.insert(job.title.end(), {frame_.top(), frame_.row(headings), frame_.rule()});
    job.footer = {frame_.bottom(), closing_line()};
}

void PaymentTable::row(Date day, Money amount, const std::string& currency, const Lines& further)
{
    totals_[currency] += amount;
    Lines cells{str(++rows_, 6), day.text(), transform(amount), currency};
    cells.insert(cells.end(), further.begin(), further.end());
    job_.line(frame_.row(cells));
    if (rules_between_rows_)
        job_.line(frame_.rule());
}

void PaymentTable::finish()
{
    // With rules between rows, the last row has already drawn this one.
    if (!rules_between_rows_)
        job_.line(frame_.rule());
    for (const auto& [currency, total] : totals_)
        job_.line(frame_.row({" Suma:", "", transform(total), currency}));
}

std::string payments_caption(std::string_view oper_kier)
{
    // Small letters mean payments. The side is lowered before the second test, so
    // upper(side::receivable) gives "Przedpl`aty nal.".
    return (oper_kier == lower(oper_kier) ? "Zapl`aty "_t : "Przedpl`aty "_t) +
           (lower(oper_kier) == side::receivable ? "nal." : "zob.");
}

}
