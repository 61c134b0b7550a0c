/*
 * Leads the user from a request for an income-tax advance to a printed form and a transfer order,
 * or to the bare tax base. Dekl_m() settles who and which period, go_by_tax_form() picks the
 * monthly, quarterly or simplified way, and the first two meet in finish(). There prepare()
 * computes a Declaration from the year's data and print_and_pay() uses it up. The choices travel
 * in a Run. check_shares() and settle_year() have to succeed before finish(), and a step that is
 * cancelled or refused ends the whole with zero.
 */
#include "tax/advance/advance.h"

#include "platform/console/dialog.h"
#include "suite/ask.h"
#include "suite/program.h"
#include "suite/settings/ledger_settings.h"
#include "tables/dochodow.h"
#include "tables/wlasnosc.h"
#include "tax/advance/simplified.h"
#include "tax/forms/graphic_pages.h"
#include "tax/forms/versions.h"
#include "tax/pages/declaration_printing.h"
#include "tax/pages/official_forms.h"
#include "tax/taxpayers/taxpayer_register.h"

namespace dorva {

namespace {

struct Run {
    AdvancePeriod period;
    bool base_only = false;
    bool oryginal = false;
    // Stays 0, the first version, on the ways that do not ask the user for one.
    std::size_t version = 0; // among those of the year
    // Read when the Run is built, so a choice of taxpayer has to come before that.
    std::string taxpayer = p_pdtnk();
};

bool program_pays_advances()
{
    return qenconfig() == program::ledger || qenconfig() == program::accounting;
}

bool open_tax_tables()
{
    const Notice working{"przygotowanie danych ..."};
    table::PodatnS sheet;
    table::Wlasnosc shares;
    table::Dochodow scale;
    table::Skarbowy offices;
    // The four tables live only until the return: the result just tells whether they could be
    // opened, and later steps make their own.
    return open_tables({&sheet, &shares, &scale, &offices});
}

bool choose_version(Run& run)
{
    const auto chosen = choose_form_version(run.period.year);
    // A cancelled choice leaves version 0 and gives false, which stops the caller.
    run.version = chosen.value_or(0);
    return chosen.has_value();
}

bool goes_on_despite(const Lines& doubt)
{
    return confirm(false, "Czy kontynuowac` ?"_t, doubt);
}

bool is_owner(std::string_view taxpayer)
{
    // The year is not part of the key, so a share in another year also makes an owner.
    return table::Wlasnosc{}.by_taxpayer.seek(taxpayer);
}

bool check_shares(const Run& run)
{
    // Someone who is no owner may go on once the user confirms, and the test of the year's shares
    // is then skipped. A listed owner without shares in that year is refused.
    if (!is_owner(run.taxpayer))
        return goes_on_despite({"Wybrany podatnik nie figuruje na lis`cie"_t, "wl`as`cicieli x`adnego przedsie`biorstwa !"_t});
    return !ownerships_of(run.taxpayer, run.period.year).empty() ||
           refuse(
               {"Wybrany podatnik nie ma okres`lonych procento`w"_t, "udzial`o`w dla roku "_t + str(run.period.year, 4) + " !"});
}

constexpr Settling in_full{.with_order = true, .offers_retry = true};

std::optional<TaxYear> read_year(const Run& run)
{
    kkk.load();
    // The tax scales are needed for the tax, not for its base, so a base-only run does without
    // them.
    if (!run.base_only && !has_scales(run.taxpayer, run.period))
        return {};
    // No value ends the run, while an empty list means that no enterprise keeps books. Only an
    // owner is asked about that here, because check_shares() has already put its question to
    // anybody else.
    auto enterprises = licz_poprzednie(run.taxpayer, run.period.year, run.period.month);
    if (!enterprises ||
        (enterprises->empty() && is_owner(run.taxpayer) &&
         !goes_on_despite({"Wybrany podatnik figuruje na lis`cie wl`as`cieli przeds."_t,
                           "lecz x`adne z przedsie`biorstw nie prowadzi"_t, "ksie`gi przychodo`w i rozchodo`w lub FK !"_t})))
        return {};
    return TaxYear{run.taxpayer, run.period.year, std::move(*enterprises)};
}

// The rate was lowered in the autumn of 2019, so the earlier advances, computed anew, may not be those that were paid.
void offer_paid_advances(const TaxYear& year, AdvancePeriod period, Money& due)
{
    // `due` comes in as the computed sum and is replaced only if the user agrees. With 1200 paid
    // and 1150 computed he is asked, and a yes makes it 1200; equal sums raise no question.
    const Money paid = year.sheet.through(period.month_before()).zal_d();
    if (paid == due)
        return;
    const std::string unit = period.quarterly ? "kwartale"_t : "miesia`cu"_t;
    // A quarter is named by its number, so in the fourth quarter the text says 3; a month is named
    // by its name.
    const std::string before = period.quarterly ? str(period.number() - 1) : trim(month_name(period.month_before()));
    if (confirm(true, "Wprowadzic` sume` wpl`aconych zaliczek do deklaracji?"_t,
                {"Suma wpl`aconych zaliczek w "_t + unit + " " + before + " wynosi: " + trim(str(paid, 15, 2)),
                 "Wyliczona suma nalex`nych zaliczek wg ostatniej stawki"_t,
                 "w tym samym " + unit + " wynosi: " + trim(str(due, 15, 2))}))
        due = paid;
}

std::optional<Declaration> prepare(const Run& run)
{
    const std::optional<TaxYear> year = read_year(run);
    if (!year)
        return {};
    const FormVersion& version = *form_versions(year->year, is_linear(year->choices.form)).at(run.version);
    // This has to precede the Declaration, which takes the earlier advances as input, with any
    // replacement by the paid ones already made.
    AdvancesDue before = due_before(*year, run.period, version.add_earlier_period);
    if (run.period.year == 2019 && run.period.month >= 9)
        offer_paid_advances(*year, run.period, before.advances);

    Declaration declaration{version, year->through(run.period), before};
    declaration.oryginal = run.oryginal;
    for (const Lines& warning : declaration.figures.warnings)
        message(warning);
    // A base-only run still passes here for years before 2020, and no longer from 2020 on.
    if (program_pays_advances() && (!run.base_only || year->year < 2020))
        par_dekl(declaration.remittance);
    return declaration;
}

void print_and_pay(const Declaration& declaration)
{
    const YearToDate& year = declaration.year;
    // Without a graphic page Wydr_doch() takes over completely, and nothing below is recorded or
    // paid from here.
    if (!has_graphic_page(year.period))
        return Wydr_doch(declaration);
    print_form(graphic_page(declaration));
    const Remittance& remittance = declaration.remittance;
    // The advance is entered and the transfer made with the same amount, the one that the
    // remittance holds after prepare().
    wpisz_zaliczke(year.taxpayer, year.period, remittance.kwota);
    pay_advance(year.taxpayer, year.period, remittance.kwota, remittance.data_przek, year.linear());
}

Money finish(const Run& run)
{
    const std::optional<Declaration> declaration = prepare(run);
    if (!declaration)
        return zero_zl;
    // Base-only runs part here: 2005 gives the base, 2004 only the message and zero. A monthly run
    // outside the two paying programs gets past both branches, so for it the work ends with
    // prepare().
    if (run.base_only && run.period.year >= 2005)
        return declaration->figures.base;
    if (run.base_only)
        message(Lines{"Wyliczanie podstawy opdatkowania dla potrzeb podatku"_t,
                      "uproszczonego wyste`puje w programie od roku 2005 !"_t});
    else if (program_pays_advances() || run.period.quarterly)
        print_and_pay(*declaration);
    return zero_zl;
}

Money go_simplified_way(const Run& run)
{
    if (run.base_only)
        return upr_za_rok(run.taxpayer, run.period.year);
    podat_upr(run.taxpayer, run.period.month);
    return zero_zl;
}

std::optional<AdvancePeriod> pick_advance(bool quarterly)
{
    if (quarterly) {
        // The quarter picker gives no year, so it is taken from qen_data(); the month picker
        // brings its own.
        if (const auto quarter = pick_quarter())
            return AdvancePeriod::of_quarter(qen_data().year(), *quarter);
    } else if (const auto month = pick_period()) {
        return AdvancePeriod{month->year, month->month};
    }
    return {};
}

Money go_by_tax_form(const AdvanceRequest& request)
{
    const bool base_only = request.base_of_year.has_value();
    const int year = request.base_of_year.value_or(qen_data().year());
    const TaxForm form = jaki_podat(p_pdtnk(), year);
    // A wanted base covers the whole year, hence December and no dialog.
    const auto period = base_only ? AdvancePeriod{year, 12, is_quarterly(form)} : pick_advance(is_quarterly(form));
    if (!period)
        return zero_zl;
    Run run{*period, base_only, request.oryginal};
    // The quarterly way leaves before any form version is chosen and makes its own checks of the
    // shares and the year.
    if (period->quarterly)
        return rozl_kwartalne({.year = period->year, .quarter = period->number(), .base_only = base_only});
    if (!base_only && run.period.year < first_year_without_forms) {
        message(
            Lines{"Program wykonuje rozliczenia dla wzoru ksie`gi"_t, "przychodo`w-rozchodo`w obowia`zuja`cego od roku 2007!"_t});
    } else if (is_simplified(form)) {
        return go_simplified_way(run);
    } else if (run.oryginal && run.period.year >= first_year_without_forms) {
        message(Lines{"Od roku 2007 nie ma deklaracji oryginalnych", "do wydruku danych dla potrzeb wyliczenia",
                      "podatku dochodowego !"});
    } else if (choose_version(run) && check_shares(run) && settle_year(run.taxpayer, run.period.year, in_full)) {
        // settle_year() gives a new year its form of taxation, so the form is read again.
        const TaxForm settled = jaki_podat(run.taxpayer, run.period.year);
        // The request starts again from the top, so the period is picked anew unless only the base
        // is wanted.
        if (is_quarterly(settled))
            return go_by_tax_form(request);
        return is_simplified(settled) ? go_simplified_way(run) : finish(run);
    }
    return zero_zl;
}

}

Money Dekl_m(const AdvanceRequest& request)
{
    const bool base_only = request.base_of_year.has_value();
    // With base_only neither the choice of a taxpayer nor the test of the tables takes place; the
    // current taxpayer is used.
    if (program_pays_advances())
        return base_only || (Podatnik(TaxpayersFor::choosing) && open_tax_tables()) ? go_by_tax_form(request) : zero_zl;

    if (!base_only && !confirm(false, "Czy dane w bazach programu VELDRANA zasta`pic` danymi systemu DORVA ?"_t))
        return zero_zl;
    const Run run{{2001, 12}, base_only, request.oryginal};
    return check_shares(run) && settle_year(run.taxpayer, run.period.year, in_full) ? finish(run) : zero_zl;
}

Money rozl_kwartalne(const QuarterRequest& request)
{
    const int month = request.base_only ? 12 : request.month;
    // Without a quarter the month decides: 5 gives (5 + 2) / 3 = 2 and 12 gives 4. The default
    // month 0 gives 0, which the next line turns into the first quarter, like any other number
    // outside 1 to 4.
    const int quarter = request.quarter.value_or(month > 12 ? 3 : (month + 2) / 3);
    const Run run{AdvancePeriod::of_quarter(request.year, quarter >= 1 && quarter <= 4 ? quarter : 1), request.base_only};
    return check_shares(run) && settle_year(run.taxpayer, qen_data().year(), in_full) ? finish(run) : zero_zl;
}

}
