/*
 * Proposes the date on which the obligation to pay VAT arises. One date per rule is first gathered
 * from a document's header, or from the header and a register entry. The chosen rule then picks
 * among them, after missing dates have been filled in from the date of issue. The dialog puts a
 * menu of the rules before that choice.
 */
#include "suite/tax_obligation.h"

#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/naglowek.h"
#include "tables/vat.h"

namespace dorva {

namespace {

// A rule that does not exist counts as the first, as in the parameters of an enterprise.
std::size_t index_of(int rule)
{
    return rule == 2 || rule == 3 ? static_cast<std::size_t>(rule - 1) : 0;
}

std::array<Date, 3> by_rule(const table::Naglowek& header, Date issued, Date sold)
{
    // A delivery date takes the place of both issue and sale, and gets no days added. Without one,
    // a sale on 5 March with p_dniobow 7 gives 12 March under rule 2.
    if (!header.data_dost.empty())
        return {header.data_dost(), header.data_dost(), header.data_wst()};
    return {issued, sold + p_dniobow(), header.data_wst()};
}

}

Lines dajParObow(std::optional<int> days)
{
    if (working_day() >= Date{2014, 1, 1})
        return {" Data dost./wyst. ", " Data dost./sprz. ", " Data zaliczki "};
    // An empty optional compares as less than 0, so missing and negative days both show "<dni>".
    return {" Data wystawienia ", " Data sprzedax`y + "_t + (days >= 0 ? str(*days, 3) : "<dni>") + ' ', " Data zaliczki "};
}

std::string name_of_obligation_rule(int rule, std::optional<int> days)
{
    return trim(dajParObow(days)[index_of(rule)]);
}

ObligationDates obligation_dates(const table::Naglowek& header)
{
    return {by_rule(header, header.data_dok(), header.data_wpl())};
}

ObligationDates obligation_dates(const table::Naglowek& header, const table::Vat& entry)
{
    return {by_rule(header, entry.data_wyst(), entry.data_wp_sp()), true};
}

ObligationDate dajDatObow(ObligationDates& dates, int rule)
{
    // These refer into the caller's object: a date filled in here stays there, and a later call
    // with the same object gives no remark for it.
    auto& [issue, sale, advance] = dates.by_rule;
    std::array<Text, 3> remarks;
    if (sale.empty() && !dates.of_vat_register) {
        sale = issue + p_dniobow();
        remarks[1] = "Data sprzedax`y nie jest okres`lona, zostal`a przyje`ta data wystawienia!"_t;
    }
    if (advance.empty()) {
        advance = issue;
        remarks[2] = "Data zaliczki nie jest okres`lona, zostal`a przyje`ta data wystawienia!"_t;
    }
    return {dates.by_rule[index_of(rule)], remarks[index_of(rule)]};
}

std::optional<Date> inputdatao(ObligationDates& dates, bool komun)
{
    const int rule = menu(dajParObow(p_dniobow()), {}, p_obowiaz());
    if (rule == 0)
        return {};
    const auto [date, remark] = dajDatObow(dates, rule);
    if (komun && !remark.empty()) {
        // The notice is a local object, so it lives through the wait for a key.
        const Notice notice{remark, "Wypel`nienie daty obowia`zku podatkowego"_t};
        read_key();
    }
    return date;
}

}
