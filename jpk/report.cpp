/*
 * Runs the dialogs for a report's parameters and period, and checks the names used for its files.
 * jpk_par edits a copy of the report and hands it back only on acceptance. jpk_czasy shows a menu
 * of period kinds and calls the matching ask function from period_kinds while the menu is still
 * open. The kind it stores tells the caller which fields of JpkPeriod count.
 */
#include "jpk/report.h"

#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"

#include <array>

namespace dorva {

namespace {

bool ask_day(JpkPeriod& period)
{
    Form form{{10, 27, 13, 57}, "Podaj date", confirm_hints};
    form.field(12, 29, "Data dokumentu: ", period.document_date).required();
    return form.run() != key::esc;
}

bool ask_range(JpkPeriod& period)
{
    // Both days must lie in one year: 28 December to 3 January is refused, even when jpk_czasy
    // proposed it.
    const auto is_sound = [&] { return period.to >= period.from && period.to.year() == period.from.year(); };
    Form form{{11, 27, 14, 59}, "Podaj okres", confirm_hints};
    form.field(13, 29, "od: ", period.from).required();
    form.field(13, 44, "do: ", period.to).leave(is_sound);
    form.accept(is_sound); // Ctrl+W in the first field passes by the check of the second
    return form.run() != key::esc;
}

bool ask_month(JpkPeriod& period)
{
    const std::optional<Period> picked = pick_period({.other_years = true, .calendar = true});
    // Only the month key is set, "202403" for March 2024; from and to keep what they held.
    if (picked)
        period.month = Date{picked->year, picked->month, 1}.month_key();
    return picked.has_value();
}

bool ask_quarter(JpkPeriod& period)
{
    const int year = qen_data().year();
    Lines lines{"    I  (styczen` - marzec) roku "_t, "   II  (kwiecien` - czerwiec) roku "_t,
                "   III (lipiec - wrzesien`) roku "_t, "   IV  (paz`dziernik - grudzien`) roku "_t};
    for (std::string& line : lines)
        line += str(year, 4) + "    ";
    const int quarter = menu(lines);
    if (quarter == 0)
        return false;
    // Quarter 2 begins in month 3 * 2 - 2 = 4 and ends in month 6, so it runs from 1 April to 30
    // June.
    period.from = Date{year, 3 * quarter - 2, 1};
    period.to = Date{year, 3 * quarter, 1}.month_end();
    return true;
}

struct PeriodKind {
    Text line;
    JpkPeriod::Kind kind;
    bool (*ask)(JpkPeriod&);
};
constexpr std::array period_kinds{PeriodKind{" Data dokumentu "_t, JpkPeriod::Kind::day, ask_day},
                                  PeriodKind{" Okres od...do... "_t, JpkPeriod::Kind::range, ask_range},
                                  PeriodKind{" Miesia`c "_t, JpkPeriod::Kind::month, ask_month},
                                  PeriodKind{" Kwartal` "_t, JpkPeriod::Kind::quarter, ask_quarter}};

}

bool jpk_par(JpkReport& report)
{
    const bool has_variants =
        report.from.year() >= 2017 && std::string_view{"VAT,PKPiR"}.find(report.kind) != std::string_view::npos;
    // The test is whether checks_nip holds a value at all, so a stored "no" is still asked about.
    const bool is_correctable = has_variants && report.kind == "VAT", asks_nip = is_correctable && report.checks_nip;
    Lines purposes{" Zl`ox`enie JPK po raz pierwszy "_t};
    if (is_correctable)
        purposes.push_back(" Zl`ox`enie korekty "_t);

    JpkReport edited = report;
    edited.currency = fit(report.currency, 3);
    // The flags count as 0 or 1 and add a row each. The NIP question can keep its fixed row 7,
    // since it never appears without the variant in row 6.
    Form form{{2, 3, 6 + has_variants + asks_nip, 75}, " Parametry generowania pliku " + report.name() + " ", choice_hints};
    form.choice(4, 5, "Cel zl`ox`enia JPK: "_t, edited.purpose, purposes);
    form.field(5, 5, "Domys`lny symbol waluty: "_t, edited.currency).picture("XXX").leave([&] {
        return !blank(edited.currency);
    });
    if (has_variants)
        form.choice(6, 5, "Wariant formularza: ", edited.variant, {" 1 ", " 2 "});
    if (asks_nip)
        form.field(7, 5, "Kontrola NIP kontrahenta: ", *edited.checks_nip);
    else
        edited.checks_nip.reset();
    if (form.run() == key::esc)
        return false;
    report = edited;
    return true;
}

bool jpk_czasy(JpkPeriod& period, const std::string& title)
{
    // Set before the menu opens, so these two days change even when the user leaves it with Esc.
    period.from = period.document_date - 7;
    period.to = period.document_date;
    const auto kind_in = [](int line) { return period_kinds.at(static_cast<std::size_t>(line - 1)); };

    Menu kinds;
    for (const PeriodKind& kind : period_kinds)
        kinds.lines.push_back(kind.line);
    kinds.title = title;
    kinds.preselected = 3;
    kinds.row = 8;
    kinds.column = 9;
    // True keeps the menu open, so the kind counts as chosen only after its own dialog was
    // completed.
    kinds.pressed = [&](int key, int line) {
        return key == key::enter && !kind_in(line).ask(period);
    }; // Esc there: the menu stays
    const int chosen = kinds.run();
    if (chosen)
        period.kind = kind_in(chosen).kind;
    return chosen != 0;
}

std::string staging_folder()
{
    return enterprise_folder() + "JPKTMP_" + p_zkld() + "\\";
}

bool is_report_name(std::string_view name)
{
    // The letter is taken as unsigned char because std::isalnum is undefined for negative values,
    // which Polish letters can have in a plain char. An empty name is refused.
    return !name.empty() && std::ranges::all_of(name, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

bool check_report_name(std::string_view name)
{
    return is_report_name(name) || refuse({"Niepoprawna nazwa raportu JPK: " + std::string{name}});
}

}
