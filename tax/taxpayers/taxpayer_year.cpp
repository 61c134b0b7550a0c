/*
 * Keeps a taxpayer's choices for a year in the monthly rows: reading looks at January's row,
 * writing goes through change_all_months. Two tables carry the rules: forms turns a TaxForm into
 * its stored code and name, options ties a flag of TaxpayerYear to its field and its conditions.
 * For a year without rows ask_for_choices offers last year's choices again; pocz_podat hands the
 * answers back, while settle_year stores them. The order of deductions follows the same pattern in
 * a field of its own.
 */
#include "tax/taxpayers/taxpayer_year.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/podatn_s.h"
#include "tax/taxpayers/monthly_rows.h"

#include <algorithm>
#include <array>

namespace dorva {

namespace {

constexpr int first_year_of_all_forms = 2007, first_year_of_options = 2022;

struct KnownForm {
    int stored;
    Text name;
};
// The position is the value of TaxForm, so both must keep the same order, and the first two must
// stay those that exist before 2007. The codes stand in stored rows and cannot be renumbered. The
// names are padded to equal width.
constexpr std::array<KnownForm, 6> forms{{{0, "Ogo`lny     "_t},
                                          {19, "Liniowy    "_t},
                                          {-2, "Uproszczony"_t},
                                          {-3, "Kwartalny  "_t},
                                          {-4, "Kwart. lin."_t},
                                          {-5, "Upr. lin.  "_t}}};

// A value outside the enumeration makes at() throw std::out_of_range.
const KnownForm& known(TaxForm form)
{
    return forms.at(static_cast<std::size_t>(form));
}

// Turns a form that the year lacks into the scale: quarterly in 2005 becomes scale, linear in 2005
// stays linear.
TaxForm as_in_year(TaxForm form, int year)
{
    return year >= first_year_of_all_forms || form == TaxForm::linear ? form : TaxForm::scale;
}

// Ties a flag in memory to a table field by name, so that asking, reading and storing are loops
// over the options. A new option needs a flag, a field and an entry in the array.
struct KnownOption {
    TaxpayerYear::Option value;
    std::string_view field;
    Text reminder; // that it was on the year before; "|" ends a line
    bool needs_scale = false;

    // An empty form equals none of the forms, so without a chosen form the options that need the
    // scale are out, while the others still apply. The simplified form does not count as scale
    // here.
    bool applies(std::optional<TaxForm> form, int year) const
    {
        return year >= first_year_of_options && (!needs_scale || form == TaxForm::scale || form == TaxForm::quarterly);
    }
    // The field may be logical or a whole number, which is found out from the row at run time. A
    // logical one is on unless empty, a number only when it is 1. The name must exist in the
    // table, as the result of field() is used unchecked.
    bool is_on(const table::PodatnS& row) const
    {
        const Field& stored = *row.field(field);
        return stored.type() == 'L' ? !stored.empty() : static_cast<const WholeField&>(stored)() == 1;
    }
    void set(table::PodatnS& row, bool on) const
    {
        if (Field& stored = *row.field(field); stored.type() == 'L')
            static_cast<FlagField&>(stored) = on;
        else
            static_cast<WholeField&>(stored) = on ? 1 : 0;
    }
};
// Their order is the order of the questions. The reminder for zdr_ujdoch says NIE, unlike the
// others, because it speaks of counting a negative income and the flag is on when that income is
// left out.
constexpr KnownOption options[]{
    {&TaxpayerYear::odl_kw_wol, "odl_kw_wol",
     "Parametr dotycza`cy rozbicia kwoty podatku wynikaja`cej|z kwoty wolnej od podatku na poszczego`lne miesia`ce przy|"
     "obliczaniu podatku w poprzednim roku byl` ustawiony na TAK."_t,
     true},
    {&TaxpayerYear::ulga_kl_sr, "ulga_kl_sr",
     "Parametr dotycza`cy ulgi dla klasy s`redniej,|w poprzednim roku byl` ustawiony na TAK."_t, true},
    {&TaxpayerYear::pod_bez_kw, "pod_bez_kw",
     "Parametr dotycza`cy pominie`cia kwoty wolnej od podatku,|w poprzednim roku byl` ustawiony na TAK."_t},
    {&TaxpayerYear::zdr_ujdoch, "zdr_ujdoch",
     "Parametr dotycza`cy uwzgle`dniania ujemnego dochodu przy wyliczaniu|"
     "podstawy za miesia`ce poprzedzaja`ce miesia`c wyliczania skl`adki zdrowotnej,|w poprzednim roku byl` ustawiony na NIE."_t},
    {&TaxpayerYear::zdr_w_kosz, "zdr_w_kosz",
     "Parametr dotycza`cy uwzgle`dnienia skl`adki zdrowotnej, wprowadzonej|"
     "w parametrach podatnika, pl`a`ca`cego podatek liniowy, przy wyliczaniu|"
     "podatku dochodowego, w poprzednim roku byl` ustawiony na TAK."_t},
    {&TaxpayerYear::zdr_w_zdr, "zdr_w_zdr",
     "Parametr dotycza`cy uwzgle`dnienia skl`adki zdrowotnej, wprowadzonej|"
     "w parametrach podatnika, pl`a`ca`cego podatek liniowy, przy wyliczaniu|"
     "podstawy skladki zdrowotnej, w poprzednim roku byl` ustawiony na TAK."_t},
    {&TaxpayerYear::tylkoddod, "tylkoddod",
     "Parametr dotycza`cy uwzgle`dnienia w pierwszej kolejnos`ci dodatnich|"
     "dochodo`w (wyliczanych narastaja`co) przy obliczaniu skl`adki|zdrowotnej, w poprzednim roku byl` ustawiony na TAK."_t},
    {&TaxpayerYear::zdr_rozn_m, "zdr_rozn_m",
     "Parametr dotycza`cy uwzgle`dnienia ro`x`nic inwentaryzacyjnych|przy obliczaniu miesie`cznej skl`adki zdrowotnej,|"
     "w poprzednim roku byl` ustawiony na TAK."_t},
    {&TaxpayerYear::prac_sen, "prac_sen",
     "Parametr dotycza`cy ulgi dla pracuja`cego seniora,|w poprzednim roku byl` ustawiony na TAK."_t},
};

// January's row, from which the choices of the year are read. It reads as blank when the year has no rows.
struct January : table::PodatnS {
    January(std::string_view taxpayer, int year) { by_month.seek(taxpayer, year, 1); }
};

bool same_as_last_year(int year, const std::string& parameter, const std::string& setting)
{
    return confirm(true, "Chcesz go ustawic` tak samo w roku: "_t + str(year, 4) + "?",
                   {"Parametr \"" + parameter + "\" w roku: " + str(year - 1, 4), "byl` ustawiony na "_t + setting + "!"});
}

std::string quoted_name(const std::string& name)
{
    return '"' + trim(name) + '"';
}

// A menu whose lines are the values of an enumeration; centred unless a place is given.
template <class Value>
std::optional<Value> pick(const Lines& names, Text title, Value preselected, std::optional<int> row = {},
                          std::optional<int> column = {})
{
    Menu list{};
    list.lines = names;
    list.title = title;
    list.preselected = static_cast<int>(preselected) + 1;
    list.row = row;
    list.column = column;
    const int line = list.run();
    return line == 0 ? std::nullopt : std::optional{static_cast<Value>(line - 1)};
}

// Keeps leaving the menu apart from choosing the scale: pocz_podat returns nothing in the first
// case, settle_year goes on with the scale in both.
struct Answers {
    TaxpayerYear choices; // on the scale when no form is chosen
    bool form_is_chosen = true;
};

Answers ask_for_choices(std::string_view taxpayer, int year)
{
    // A year that has its January row is settled already, and nothing is asked.
    if (January{taxpayer, year}.at_record())
        return {stored_year(taxpayer, year)};

    std::optional form = jaki_podat(taxpayer, year - 1);
    // The scale is the default and is carried over without a question. Another form is confirmed
    // first; if the user declines, the menu opens on it. The menu lists the forms of 2007 whatever
    // the year, and _ustaw_pod converts one that the year lacks.
    if (form != TaxForm::scale && !same_as_last_year(year, "sposo`b realizacji podatku"_t, quoted_name(wysw_podat(*form))))
        form = pick(tax_form_names(first_year_of_all_forms), "Wybierz podatek"_t, *form);

    const January before{taxpayer, year - 1};
    TaxpayerYear choices{form.value_or(TaxForm::scale)};
    // The order of the conditions keeps needless questions away: the user is asked about an option
    // only if it fits the new form and year and was on before. After a change from the scale to
    // linear, ulga_kl_sr is dropped without a word.
    for (const KnownOption& option : options)
        choices.*option.value =
            option.applies(form, year) && option.is_on(before) &&
            confirm(true, "Chcesz ponownie ustawic` parametr w taki sam sposo`b?"_t, split(option.reminder, "|"));
    return {choices, form.has_value()};
}

}

std::string wysw_podat(TaxForm form)
{
    return known(form).name;
}

Lines tax_form_names(int year)
{
    Lines names;
    for (const KnownForm& form : forms)
        names.push_back(form.name);
    if (year < first_year_of_all_forms)
        names.resize(2);
    return names;
}

// The position found is the form: code -3 stands at index 3, which is quarterly. An unknown code
// reads as the scale.
TaxForm stored_tax_form(const table::PodatnS& row)
{
    const auto form = std::ranges::find(forms, row.czy_liniow(), &KnownForm::stored);
    return form == forms.end() ? TaxForm::scale : static_cast<TaxForm>(form - forms.begin());
}

TaxpayerYear stored_year(std::string_view taxpayer, int year)
{
    const January row{taxpayer, year};
    // The form is fitted to the year first, since the options are then tested against it.
    TaxpayerYear stored{as_in_year(stored_tax_form(row), year)};
    for (const KnownOption& option : options)
        stored.*option.value = option.applies(stored.form, year) && option.is_on(row);
    return stored;
}

TaxForm jaki_podat(std::string_view taxpayer, int year)
{
    return as_in_year(stored_tax_form(January{taxpayer, year}), year);
}

bool czy_liniowy(std::string_view taxpayer, int year, ScaleOptions* scale_options)
{
    const January row{taxpayer, year};
    const bool linear = is_linear(stored_tax_form(row));
    // The pointer may be null when just the form matters. odl_kw_wol is reported as off for all
    // three linear forms, whatever the row holds.
    if (scale_options)
        *scale_options = year < first_year_of_options
                             ? ScaleOptions{}
                             : ScaleOptions{!linear && row.odl_kw_wol() == 1, row.pod_bez_kw() == 1, row.prac_sen() == 1};
    return linear;
}

bool settle_year(std::string_view taxpayer, int year, Settling how)
{
    const TaxpayerYear choices = ask_for_choices(taxpayer, year).choices;
    // Has to be asked before _ustaw_pod makes the year's rows. Afterwards kolodl_pocz would find a
    // January row and return its order instead of offering last year's.
    const DeductionOrder order = how.with_order ? kolodl_pocz(taxpayer, year) : DeductionOrder::losses_first;
    const auto tries_again = [&](Text question) { return how.offers_retry && confirm(true, question); };

    // The answers are complete by now, so a retry repeats the writing and no question. For a year
    // that has rows this spreads January's choices over the other months. The two writings are
    // separate: giving up in the second loop leaves the choices of the first stored.
    while (!_ustaw_pod(taxpayer, year, choices))
        if (!tries_again("Ponowic` pro`be okres`lenia podsumowan` miesie`cznych ?"_t))
            return false;
    while (how.with_order && !kolodl_ust(taxpayer, year, order))
        if (!tries_again("Ponowic` pro`be okres`lenia kolejnos`ci odejmowania odlczen`?"_t))
            return false;
    return true;
}

std::optional<TaxpayerYear> pocz_podat(std::string_view taxpayer, int year)
{
    const Answers answers = ask_for_choices(taxpayer, year);
    return answers.form_is_chosen ? std::optional{answers.choices} : std::nullopt;
}

bool _ustaw_pod(std::string_view taxpayer, int year, const TaxpayerYear& choices,
                std::initializer_list<TaxpayerYear::Option> left_as_stored)
{
    return change_all_months(taxpayer, year, [&](table::PodatnS& row) {
        row.czy_liniow = known(as_in_year(choices.form, year)).stored;
        // The options are written as given, without a test against form or year; stored_year makes
        // that test when it reads. Those in left_as_stored keep what each month has.
        for (const KnownOption& option : options)
            if (std::ranges::count(left_as_stored, option.value) == 0)
                option.set(row, choices.*option.value);
    });
}

void _ustaw_pod(TaxForm& value, int year, int row, int column)
{
    // The value is fitted to the year first because before 2007 the menu has two lines, and a
    // later form would preselect a line beyond them.
    value = pick(tax_form_names(year), "Wybierz podatek"_t, as_in_year(value, year), row, column).value_or(TaxForm::scale);
}

std::string pocz_liniowy(std::string_view taxpayer, int year)
{
    // The question comes only if last year was linear; otherwise the answer is "Nie" without
    // asking.
    const bool linear = January{taxpayer, year}.at_record()
                            ? czy_liniowy(taxpayer, year)
                            : czy_liniowy(taxpayer, year - 1) && same_as_last_year(year, "Podat. liniowy 19%", "TAK");
    return linear ? "Tak" : "Nie";
}

bool _ustaw_liniowy(std::string_view taxpayer, std::string_view linear)
{
    // Anything but exactly "Tak" stores the scale. A quarterly or simplified form is replaced as
    // well, while the options stay untouched.
    return change_all_months(taxpayer, qen_data().year(), [&](table::PodatnS& row) {
        row.czy_liniow = known(linear == "Tak" ? TaxForm::linear : TaxForm::scale).stored;
    });
}

void _ustaw_liniowy(std::string& value, int row, int column)
{
    // In the order of the two menu lines, as pick() requires. Esc gives no answer, which is not
    // equal to yes and so becomes "Nie".
    enum class Answer { yes, no };
    const auto answer = pick({"    Tak    ", "    Nie    "}, "Wybierz"_t, value == "Tak" ? Answer::yes : Answer::no, row, column);
    value = answer == Answer::yes ? "Tak" : "Nie";
}

DeductionOrder kolodl_jaki(std::string_view taxpayer, int year)
{
    // Only 1 means contributions first; other values read as losses first.
    return January{taxpayer, year}.kolej_odl() == 1 ? DeductionOrder::contributions_first : DeductionOrder::losses_first;
}

DeductionOrder kolodl_pocz(std::string_view taxpayer, int year)
{
    if (January{taxpayer, year}.at_record())
        return kolodl_jaki(taxpayer, year);
    const DeductionOrder before = kolodl_jaki(taxpayer, year - 1);
    // Losses first is the default and is carried over unasked. If the user declines last year's
    // other order, the menu opens on it, and Esc there gives losses first, unlike in kolodl_ust,
    // where Esc keeps the value.
    if (before == DeductionOrder::losses_first ||
        same_as_last_year(year, "Kolejnos`c` odejmowania odliczen`"_t, quoted_name(kolodl_wysw(before))))
        return before;
    return pick({" Straty - ZUS", " ZUS - Straty "}, "Wybierz kolejnos`c` odejmowania odliczen`"_t, before)
        .value_or(DeductionOrder::losses_first);
}

std::string kolodl_wysw(DeductionOrder order)
{
    return order == DeductionOrder::contributions_first ? " ZUS - straty " : " Straty - ZUS ";
}

bool kolodl_ust(std::string_view taxpayer, int year, DeductionOrder order)
{
    return change_all_months(taxpayer, year,
                             [&](table::PodatnS& row) { row.kolej_odl = order == DeductionOrder::contributions_first ? 1 : 0; });
}

void kolodl_ust(DeductionOrder& value, int row, int column)
{
    value = pick({" Straty - ZUS ", " ZUS - Straty "}, "Wybierz kolejnos`c`"_t, value, row, column).value_or(value);
}

}
