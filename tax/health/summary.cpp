/*
 * Builds the report line by line in memory and at the end offers it to the user. Most methods
 * return the object, so calls can be chained, and the larger blocks are made of smaller ones: a
 * statement writes its enterprises, social contributions and sums, which come down to single
 * fitted lines. Nothing clears the collected lines or the remark, so each calculation needs an
 * object of its own. The offer comes last, because it closes the text and writes the file.
 */
#include "tax/health/summary.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/print/viewer.h"
#include "platform/text/number.h"
#include "tax/law/law.h"

namespace dorva {

namespace {

// The widths fit together: 46 for the label, 14 for the revenue and a blank reach column 61, then
// 14 for the costs and a blank fill the 76.
constexpr std::size_t line_width = 76, amount_width = 14, revenue_column = 46, cost_column = 61;

std::string rule_from(std::size_t column)
{
    // The column must not exceed line_width, or the unsigned subtraction wraps round to a huge
    // length.
    return std::string(column, ' ') + std::string(line_width - column, frame().across);
}

std::string numbered(std::size_t number, std::string_view label)
{
    return str(static_cast<double>(number), 2) + ". " + std::string{label};
}

}

std::string summary_amount(Money amount)
{
    // The mask is as long as amount_width; the columns rely on that.
    return transform(amount, "999 999 999.99");
}

HealthSummary& HealthSummary::line(std::string text)
{
    lines_.push_back(std::move(text));
    return *this;
}

HealthSummary& HealthSummary::padded(std::string_view text)
{
    return line(fit(text, line_width));
}

HealthSummary& HealthSummary::centred(std::string_view text)
{
    return line(fit_centre(text, line_width));
}

HealthSummary& HealthSummary::rule()
{
    return line(rule_from(0));
}

HealthSummary& HealthSummary::amount(std::string_view label, std::size_t label_width, Money amount)
{
    return line(fit(label, label_width) + summary_amount(amount));
}

HealthSummary& HealthSummary::cost(std::string_view label, Money amount)
{
    return line(fit(label, cost_column) + summary_amount(amount) + ' ');
}

HealthSummary& HealthSummary::outcome(std::string_view label, Money amount)
{
    return line(fit(label, cost_column + 1) + summary_amount(amount) + ' ');
}

HealthSummary& HealthSummary::pair(std::string_view label, Money revenue, Money costs)
{
    // Label and revenue take 60 places; cost() then pads them to 61, which leaves the blank
    // between the two amounts.
    return cost(fit(label, revenue_column) + summary_amount(revenue), costs);
}

HealthSummary& HealthSummary::tax_form(bool linear)
{
    return padded(linear ? "Sposo`b opodatkowania: podatek liniowy"_t : "Sposo`b opodatkowania: wg skali podatkowej"_t);
}

HealthSummary& HealthSummary::column_heads()
{
    const std::string heads = fit_centre("Przedsie`biorstwo"_t, revenue_column) + fit_centre("Przycho`d"_t, amount_width) + ' ' +
                              fit_centre("Koszt", amount_width);
    return rule().padded(heads).rule();
}

HealthSummary& HealthSummary::enterprise(std::size_t number, const EnterpriseResult& result, bool cumulative)
{
    padded(numbered(number, result.label));
    pair(cumulative ? "    Dochody biex`a`ce (narastaja`co):"_t : "    Dochody biex`a`ce :"_t, result.revenue, result.costs);
    // Differences of zero get no line; others stand in the column of costs, a negative one as a
    // reduction.
    if (result.stock != zero_zl)
        cost("    Ro`x`nice inwentaryzacyjne:"_t, result.stock);
    return line();
}

HealthSummary& HealthSummary::social(Money contributions)
{
    // Without contributions nothing is added, not even the blank line.
    return contributions > zero_zl ? cost("    Skl`adki ZUS podatnika:"_t, contributions).line() : *this;
}

HealthSummary& HealthSummary::sums(Money revenue, Money costs)
{
    return line(rule_from(revenue_column)).pair("Razem:", revenue, costs);
}

HealthSummary& HealthSummary::statement(const IncomeStatement& statement, bool cumulative)
{
    std::size_t number = 0;
    for (const EnterpriseResult& result : statement.enterprises)
        enterprise(++number, result, cumulative);
    social(statement.social);
    // Present only when the statement carries a health deduction; paid and deducted are shown
    // apart because they can differ.
    if (statement.health) {
        cost("    Skl`adki zdrowotne podatnika:"_t, statement.health->paid).line();
        cost("    Odliczenie skl`adki zdrowotnej podatnika:"_t, statement.health->deducted).line();
    }
    return sums(statement.of_enterprises().revenue, statement.costs());
}

Money HealthSummary::contribution(Money base, Money own, const CoOwnedContributions& co_owned, std::size_t enterprises)
{
    constexpr std::array labels{"Wspo`l`wl`asnos`c` 1:"_t, "Wspo`l`wl`asnos`c` 2:"_t};
    line().amount("Podstawa wyliczenia skl`adki:"_t, cost_column, base);
    line().amount("Skl`adka zdrowotna:"_t, cost_column, own);
    Money all = own;
    // With two enterprises and an amount only in the second co-ownership, that line gets number 3
    // but keeps the label of co-ownership 2.
    std::size_t number = enterprises;
    for (std::size_t part = 0; part < co_owned.size(); ++part)
        if (co_owned[part] > zero_zl) {
            line().amount(numbered(++number, labels[part]), cost_column, co_owned[part]);
            all += co_owned[part];
        }
    // The sum is written only when a co-ownership added something: 400 of his own with 100 and 50
    // gives 550, while 400 alone needs no second total.
    if (all != own)
        line(rule_from(cost_column) + ' ').amount("Suma skl`adek zdrowotnych:"_t, cost_column, all);
    return all;
}

void HealthSummary::name_borrowed_law(int year)
{
    const Law& law = law_of(year);
    // A law that began in an earlier year is still the one in use, say that of 2023 for 2024. With
    // a minimum of zero there is nothing to remark on.
    if (law.from.year < year && law.health_minimum > zero_zl)
        remark_ = "Przyje`to skl`adke` minimalna` i limit odliczenia z roku "_t + str(law.from.year, 4) + "!";
}

void HealthSummary::offer(const std::string& result_label, Money result, std::string_view file_ending)
{
    Lines told{"Podatnik: " + name_, result_label + trim(summary_amount(result))};
    if (!remark_.empty()) {
        told.push_back(remark_);
        line(remark_);
    }
    line().line(closing_line());
    const std::string file = process_name() + std::string{file_ending};
    // The order matters: a refusal writes no file, and the viewer opens only after the file was
    // written.
    if (confirm(true, "Chcesz obejrzec` podsumowanie obliczen`?"_t, told) && write_lines(file, lines_))
        view_report(lines_, "Podsumowanie obliczen`"_t);
}

void tell_of_missing_row(const std::string& taxpayer_name, Period month)
{
    message({"Podatnik " + taxpayer_name,
             "Brak w parametrach podatnika miesia`ca "_t + trim(month_name(month.month)) + " w roku " + str(month.year, 4)});
}

}
