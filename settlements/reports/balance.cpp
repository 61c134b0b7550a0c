/*
 * Adds up receivables and payables by currency and prints them, in one block for everybody or one
 * for each contractor. Bilans() gets the contractors and the terms, then calls balance_of() for
 * each block. That function lists its work as passes over ranges of records, and run() carries
 * them out in order. The ranges and the actions share one `document` and one `payment`: a range
 * moves the record, and the action reads it. The order of the passes matters, because the state on
 * a day needs the payments summed before the documents are read.
 */
#include "settlements/reports/balance.h"

#include "contractors/contractors.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/process.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/amounts.h"
#include "settlements/reports/amounts_due.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/side.h"
#include "tables/dokument.h"

#include <functional>
#include <optional>
#include <vector>

namespace dorva {

namespace {

Money& side_of(const table::Rozrach& document, SideTotals& totals)
{
    SideAmounts& sides = totals[document.waluta()];
    // Any direction other than receivable counts as payable.
    return document.oper_kier() == side::receivable ? sides.receivable : sides.payable;
}

// Work on each record of a range.
struct Pass {
    // Reading uses the range up, so a pass serves for one run. The action takes no argument and
    // finds the record where the range has left it.
    Range records;
    std::function<void()> action;
};

void run(std::vector<Pass>& passes, Progress& progress)
{
    constexpr std::size_t records_in_step = 100;
    std::size_t done = 0, total = 0;
    for (const Pass& pass : passes)
        total += pass.records.count();
    for (Pass& pass : passes)
        while (pass.records.next()) {
            // The screen and the keyboard are attended to at records 1, 101, 201 and so on,
            // counted across all passes. An interruption leaves by exception, so no half-finished
            // totals are returned.
            if (done++ % records_in_step == 0) {
                progress.show(done, total);
                if (progress.interrupted())
                    throw Stop{};
            }
            pass.action();
        }
}

bool ask_terms(BalanceTerms& terms)
{
    Days& period = terms.period;
    const auto of_documents = [&] { return terms.basis == balance_basis::documents; };
    Form form{{14, 16, 20, 66},
              "Podaj okres rozliczeniowy",
              "\x18\x19-Wybo`r pozycji,F2-Lista,\x1A\x1BSPACE-Zmiana wartos`ci pola,Esc/Ctrl_W-Koniec"_t};
    form.field(16, 18, "Data pocza`tkowa : "_t, period.from).required();
    form.field(17, 18, "Data kon`cowa    : "_t, period.to).leave([&] { return !period.to.empty() && period.to >= period.from; });
    form.choice(18, 18, "Bilans wg       : ", terms.basis,
                {" Rozrachunko`w i przedpl`at   "_t, "     Zapl`at i przedpl`at     "_t})
        .leave([&] {
            // A balance of payments has no state on a day. A date left from the other basis would
            // make balance_of() drop later payments and add early money.
            if (!of_documents())
                terms.day = {};
            return true;
        });
    form.field(19, 18, "Stan na dzien`   : "_t, terms.day).editable(of_documents);
    // Checked again as a whole, since the start may have been moved past the end after the end
    // date was left. The day may fall inside the period: 30 June is accepted for January to
    // December.
    form.accept([&] {
        if (period.to < period.from)
            return refuse({"Data kon`cowa musi byc` wie`ksza lub ro`wna pocza`towej !"_t});
        return terms.day.empty() || terms.day >= period.from ||
               refuse({"Stan na dzien` musi byc` wiekszy lub ro`wny dacie pocza`tkowej !"_t});
    });
    return form.run() != key::esc;
}

// The contractors who get a block each; nothing when the user gives up.
std::optional<Range> pick_contractors(BalanceOf whom, table::Kontrahe& contractor)
{
    std::string skrot, number;
    const auto pick = [&](const char* title) {
        return f_kontrah(skrot, number, {.always_list = true, .may_be_empty = false, .title = title});
    };
    if (whom == BalanceOf::one_contractor)
        return pick("") ? std::optional{contractor.by_number.range(p_przds, number)} : std::nullopt;
    if (!pick(" (od ..)"))
        return {};
    // The second pick writes to the same `skrot`, so the lower bound is copied first.
    const std::string first = skrot;
    if (!pick(" (do ..)"))
        return {};
    // Compared by collation key, not by raw bytes. Equal bounds are allowed and give the
    // contractors of one short name.
    if (collation_key(first) <= collation_key(skrot))
        return contractor.by_short_name.range_between({p_przds, first}, {p_przds, skrot});
    message("Zakres kon`cowy jest wczes`niejszy nix` pocza`tkowy !"_t);
    return {};
}

void Druk_rozlicz(PrintJob& job, const std::string& whose, const BalanceTerms& terms, const SideTotals& totals)
{
    // The picture has 20 characters, which are the 18 of a column in the frame below and 2 for its
    // margins; the currency has 6 and 2. Change the widths together, or the rows will not meet the
    // rules.
    constexpr std::string_view picture = "9 999 999 999 999.99";
    const TableFrame rules{{18, 18, 18, 6}}; // the cells take the margins of this frame too
    const auto row = [&](const std::string& receivable, const std::string& payable, const std::string& difference,
                         const std::string& currency) {
        const auto cell = [&](const std::string& text) { return fit_centre(text, picture.size()); };
        // The empty strings at both ends make join() draw the outer borders as well.
        return join({"", cell(receivable), cell(payable), cell(difference), fit_centre(currency, 8), ""}, {&frame().down, 1});
    };
    Lines block{
        "",
        "Bilans wg: " + print::bold(terms.basis == balance_basis::documents ? "rozrachunko`w"_t : "zapl`at i przedpl`at"_t) +
            "  od: " + print::bold(terms.period.from.text()) + "  do: " + print::bold(terms.period.to.text()) +
            (terms.day.empty() ? "" : ".  Stan na dzien`: "_t + print::bold(terms.day.text())),
        whose,
        rules.top(),
        row("Nalex`nos`ci"_t, "Zobowia`zania"_t, "Ro`x`nica"_t, "Waluta"),
        rules.rule()};
    for (const auto& [currency, sides] : totals)
        block.push_back(row(transform(sides.receivable, picture), transform(sides.payable, picture),
                            transform(sides.difference(), picture), currency));
    block.insert(block.end(), {rules.bottom(), closing_line()});
    job.lines(block);
}

}

void Policz(const table::Rozrach& document, SideTotals& totals, Date day)
{
    side_of(document, totals) += day.empty() ? document.do_zaplaty() : Daj_st_z_kor(document, day);
}

void Policz(const table::Platnosc& payment, SideTotals& totals, Date day)
{
    SideAmounts& sides = totals[payment.waluta()];
    const std::string direction = payment.oper_kier();
    // A prepayment made is money the contractor still has to account for, so 500 paid in advance
    // to a supplier adds 500 to receivables; one received adds to payables. An empty day lets
    // every payment through.
    if (day.empty() || payment.data_zapl() <= day)
        (direction == side::receivable || direction == side::prepayment_made ? sides.receivable : sides.payable) +=
            payment.kwota();
}

// An empty `contractor` stands for all of them, and the ranges then go by date alone within the
// side.
SideTotals balance_of(std::string_view contractor, const BalanceTerms& terms, Progress& progress)
{
    table::Rozrach document{rozrach};
    table::Platnosc payment{platnosc};
    const auto in = [&](const Days& days, Order& by_date, std::string_view side) {
        return by_date.range_between({p_przds, p_zkld, side, days.from}, {p_przds, p_zkld, side, days.to});
    };
    const auto documents = [&](const Days& days, std::string_view side) {
        return contractor.empty() ? in(days, document.by_date, side) : documents_in(days, document, contractor, side);
    };
    const auto payments = [&](const Days& days, std::string_view side) {
        return contractor.empty() ? in(days, payment.by_date, side) : payments_in(days, payment, contractor, side);
    };

    SideTotals totals;
    SumOfStates states{terms.period, terms.day};
    const auto add_payment = [&] { Policz(payment, totals, terms.day); };
    // The pass over the whole file brings payments of any date, `przeds` and `zaklad`, so they are
    // sifted here. Prepayments are left out because they have passes of their own.
    const auto take_payment = [&] {
        if (payment.data_zapl() <= terms.day && payment.przeds() == p_przds() && payment.zaklad() == p_zkld() &&
            !is_prepayment(payment))
            states.take(payment);
    };
    // Money that came before its document stood open on the day, like any prepayment.
    const auto add_early_money = [&] {
        if (const Date came = day_of_money(payment); came <= terms.day && terms.period.has(came)) {
            SideAmounts& sides = totals[payment.waluta()];
            (payment.oper_kier() == side::receivable ? sides.payable : sides.receivable) += payment.kwota();
        }
    };
    const auto add_state = [&] {
        // A zero share from outside the period is passed over, so that it does not bring in a row
        // for its currency.
        if (const Money share = states.share_of(document); share != zero_zl || terms.period.has(document.data_dok()))
            side_of(document, totals) += share;
        // is_paid() reads the sums already taken and spares a search for most documents dated
        // after the day. The inner range may move `payment`, as no pass over payments is running
        // at this time.
        if (document.data_dok() > terms.day && states.is_paid(document))
            for (Range early = payments_of(document, payment); early.next();)
                if (payment.data_zapl() <= terms.day)
                    add_early_money();
    };

    std::vector<Pass> passes;
    const auto pass_over = [&](const auto& records, const Days& days, const std::function<void()>& action) {
        for (const std::string_view side : {side::receivable, side::payable})
            passes.push_back({records(days, side), action});
    };
    if (terms.basis == balance_basis::payments)
        pass_over(payments, terms.period, add_payment);
    else if (terms.day.empty())
        pass_over(documents, terms.period, [&] { Policz(document, totals); });
    else {
        // Must stand before the pass over documents: a payment taken later would be missing from
        // the states.
        if (contractor.empty()) // a sum needs no order, and none is as quick as the file itself
            passes.push_back({payment.all(), take_payment});
        else
            pass_over(payments, {{}, terms.day}, take_payment);
        // Goes beyond the period because a correction from outside it can change a base within,
        // and because later documents may hold early money.
        pass_over(documents, every_day, add_state);
    }
    // Prepayments count on either basis.
    for (const std::string_view prepaid : {side::prepayment_received, side::prepayment_made})
        passes.push_back({payments(terms.period, prepaid), add_payment});
    // Starts on the day after, while add_state() handles payments up to the day itself, so no
    // payment is added as early money twice.
    if (!terms.day.empty())
        pass_over(payments, {terms.day + 1, every_day.to}, add_early_money);
    // The actions refer to locals of this function and have to run before it returns.
    run(passes, progress);
    return totals;
}

void Bilans(BalanceOf whom)
{
    if (!open_tables({&dokument, &rozrach, &platnosc, &kontrahe}))
        return;
    table::Kontrahe contractor{kontrahe};
    std::optional<Range> contractors;
    // For everybody together nothing is picked, and the empty `contractors` later selects the
    // single block.
    if (whom != BalanceOf::all_together && !(contractors = pick_contractors(whom, contractor)))
        return;
    BalanceTerms terms{{days_of_working_year().from, working_day()}};
    if (!ask_terms(terms))
        return;
    print_out({.file = "Bilans"}, [&](PrintJob& job) {
        Progress progress{"Bilans"};
        if (!contractors)
            return Druk_rozlicz(job, "Dla wszystkich kontrahento`w"_t, terms, balance_of("", terms, progress));
        // The range moves `contractor`, from which the name and the key of each block are read.
        while (contractors->next())
            Druk_rozlicz(job, "Nazwa kontrahenta: " + contractor.nazwa(), terms,
                         balance_of(contractor.kontrahent(), terms, progress));
    });
}

}
