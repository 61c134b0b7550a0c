// How a taxpayer is taxed in a year. The choice stands in all twelve monthly rows of the year and is read from January's.
// Whoever computes a year first settles it, which at the first use of a new year offers the choices of the year before:
//
//     if (settle_year(taxpayer, year))
//         choices = stored_year(taxpayer, year);
#pragma once

#include "platform/text/text.h"

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct PodatnS;
}

// The last four exist from 2007.
enum class TaxForm { scale, linear, simplified, quarterly, quarterly_linear, simplified_linear };

constexpr bool is_linear(TaxForm form)
{
    return form == TaxForm::linear || form == TaxForm::quarterly_linear || form == TaxForm::simplified_linear;
}
constexpr bool is_quarterly(TaxForm form)
{
    return form == TaxForm::quarterly || form == TaxForm::quarterly_linear;
}
constexpr bool is_simplified(TaxForm form)
{
    return form == TaxForm::simplified || form == TaxForm::simplified_linear;
}

std::string wysw_podat(TaxForm form);               // its name, 11 characters
Lines tax_form_names(int year);                     // of those that the year has, in their order
TaxForm stored_tax_form(const table::PodatnS& row); // whether or not the row's year has it

// The options exist from 2022; in earlier years all read as off.
struct TaxpayerYear {
    TaxForm form = TaxForm::scale;
    bool odl_kw_wol = false; // the tax reduction is spread over the twelve months; only on the scale, monthly or quarterly
    bool ulga_kl_sr = false; // middle-class relief; likewise
    bool pod_bez_kw = false; // the tax is computed without the tax-free amount
    bool zdr_ujdoch = false; // the health contribution's base leaves out a negative income of earlier periods
    bool zdr_w_kosz = false; // linear tax: the health contribution of the sheet counts in the income tax
    bool zdr_w_zdr = false;  // linear tax: it counts in the health contribution's own base
    bool tylkoddod = false;  // health contribution: of earlier periods the incomes come first, losses second
    bool zdr_rozn_m = false; // health contribution: stock-taking differences are settled month by month
    bool prac_sen = false;   // relief for a working senior

    using Option = bool TaxpayerYear::*;
    friend bool operator==(const TaxpayerYear&, const TaxpayerYear&) = default;
};

// What is stored; a year without rows is taxed on the scale.
TaxpayerYear stored_year(std::string_view taxpayer, int year);
TaxForm jaki_podat(std::string_view taxpayer, int year); // the form alone

// Is the year taxed at the linear rate? `options` receives the choices that change the tax from the scale.
struct ScaleOptions {
    bool odl_kw_wol = false, pod_bez_kw = false, prac_sen = false;
};
bool czy_liniowy(std::string_view taxpayer, int year, ScaleOptions* options = nullptr);

// Makes the year's twelve rows hold its choices. A year without rows gets those that the user gives to the questions of
// pocz_podat, with the scale when he chooses no form. False: the rows could not be written.
struct Settling {
    bool with_order = false;   // a new year is also offered last year's order of deductions
    bool offers_retry = false; // after a failure
};
bool settle_year(std::string_view taxpayer, int year, Settling how = {});

// The choices to start a year with: its own, or for a year without rows those of the year before, as far as the user wants
// them again. Stores nothing. None when the user leaves the menu of forms without a choice; the options are asked even then.
std::optional<TaxpayerYear> pocz_podat(std::string_view taxpayer, int year);

// Stores the choices in the year's twelve rows, which are made when missing; a form that the year lacks as the scale.
// False: nothing was stored.
bool _ustaw_pod(std::string_view taxpayer, int year, const TaxpayerYear& choices,
                std::initializer_list<TaxpayerYear::Option> left_as_stored = {});
void _ustaw_pod(TaxForm& value, int year, int row, int column); // lets the user choose at a field of a form; Esc gives the scale

// The same three for older programs, which know only whether the tax is linear: "Tak" or "Nie".
std::string pocz_liniowy(std::string_view taxpayer, int year);
bool _ustaw_liniowy(std::string_view taxpayer, std::string_view linear); // for the working year
void _ustaw_liniowy(std::string& value, int row, int column);

// The same functions for what is deducted from the income first: losses of earlier years or social-insurance contributions.
enum class DeductionOrder { losses_first, contributions_first };
DeductionOrder kolodl_jaki(std::string_view taxpayer, int year); // what is stored
DeductionOrder kolodl_pocz(std::string_view taxpayer, int year); // what to start the year with; may ask, stores nothing
std::string kolodl_wysw(DeductionOrder order);                   // its name
bool kolodl_ust(std::string_view taxpayer, int year, DeductionOrder order); // stores it; false: nothing was stored
void kolodl_ust(DeductionOrder& value, int row, int column);                // lets the user choose; Esc keeps the value

}
