/*
 * Holds the table of form versions and picks from it the rows that apply to a year and a kind of
 * tax. A row binds the computations, cell lists, overflow test and paper of one form, so whoever
 * receives a row has what belongs together. Supporting another form means adding a row and, where
 * needed, closing the year range of the one before it.
 */
#include "tax/forms/versions.h"

#include "tax/advance/figures_to_2000.h"
#include "tax/forms/forms_2001_to_2005.h"
#include "tax/forms/forms_from_2006.h"
#include "tax/forms/forms_to_2000.h"

namespace dorva {

namespace pit5 {
namespace {

// Open ends for the year ranges, whose bounds are both inclusive. The order of the rows matters
// where ranges overlap, because the search keeps it: 1997 finds forms 4 and 5, 1998 finds 5 and 7,
// and 2000 finds 8 and 8.5.
constexpr int ever = 0, still = 9999;
// Values for the flag column. The flag has to tell rows apart from 2004 on, when both kinds of tax
// have a form for the same year and with the same number.
constexpr bool scale = false, linear = true;

// Form 17, of 2022, has the positions of form 16 and is printed as that one.
// clang-format off
constexpr FormVersion versions[]{
    {ever, 1996,  0,   scale,  r1996_Przygotuj, figures_1996,          pit5_1996,           pit5a_1996,   {},         overflows<2, 2>,  paper::form_2},
    {1997, 1997,  4,   scale,  r1997_Przygotuj, figures_of_form_4,     pit5_4,              pit5a_4,      {},         overflows<4, 5>,  paper::form_4},
    {1997, 1998,  5,   scale,  r1997_Przygotuj, figures_of_form_5,     pit5_5,              pit5a_5,      pit5x_5,    overflows<5, 5>,  paper::form_5},
    {1998, 1998,  7,   scale,  r1998_Przygotuj, figures_of_form_7,     pit5_7,              pit5a_7,      pit5x_7,    overflows<4, 4>,  paper::form_7},
    {1999, 2000,  8,   scale,  r1998_Przygotuj, figures_of_form_8,     pit5_8_old,          pit5a_8,      pit5x_7,    overflows<3, 4>,  paper::form_8},
    {2000, 2000,  8.5, scale,  r1998_Przygotuj, figures_of_new_form_8, pit5_8_new,          pit5a_8,      pit5x_7,    overflows<3, 4>,  paper::form_8_new},
    {2001, 2001,  10,  scale,  r2001_Przygotuj, figures_2001,          pit5_10,             pit5a_2001,   pit5x_2001, overflows<2, 2>,  paper::form_10},
    {2002, 2002,  11,  scale,  r2001_Przygotuj, figures_2002,          pit5_11,             pit5a_2001,   pit5x_2001, overflows<2, 2>,  paper::form_11},
    {2003, 2003,  12,  scale,  r2003_Przygotuj, figures_2003,          pit5_12,             pit5a_2001,   pit5x_2001, overflows<2, 2>,  paper::form_12},
    {2004, 2004,  13,  scale,  r2003_Przygotuj, figures_2003,          pit5_13,             pit5a_2001,   pit5x_2001, overflows<2, 2>,  paper::form_13},
    {2005, 2005,  14,  scale,  r2003_Przygotuj, figures_on_the_scale,  pit5_14,             pit5a_2005,   pit5x_2001, scale_overflows,  paper::form_14},
    {2006, 2019,  15,  scale,  r2006_Przygotuj, figures_on_the_scale,  pit5<deductions_15>, pit5a_2005,   pit5x_2006, scale_overflows,  paper::form_15},
    {2020, 2021,  16,  scale,  r2020_Przygotuj, figures_on_the_scale,  pit5<deductions_16>, pit5a_2005,   pit5x_2006, scale_overflows,  paper::form_16},
    {2022, still, 16,  scale,  r2022_Przygotuj, figures_on_the_scale,  pit5<deductions_16>, pit5a_2005,   pit5x_2006, scale_overflows,  paper::form_16},
    {2004, 2004,  13,  linear, r2003_Przygotuj, linear_figures_2004,   pit5l_2004,          pit5a_linear, pit5x_2001, linear_overflows, paper::linear_13},
    {2005, 2005,  14,  linear, r2003_Przygotuj, linear_figures_2004,   pit5l_2004,          pit5a_linear, pit5x_2001, linear_overflows, paper::linear_14},
    {2006, 2019,  15,  linear, r2006_Przygotuj, linear_figures,        pit5l_2006,          pit5a_linear, pit5x_2006, linear_overflows, paper::linear_15},
    {2020, 2021,  16,  linear, r2020_Przygotuj, linear_figures,        pit5l_2020,          pit5a_linear, pit5x_2006, linear_overflows, paper::linear_16},
    {2022, still, 16,  linear, r2022_Przygotuj, linear_figures,        pit5l_2020,          pit5a_linear, pit5x_2006, linear_overflows, paper::linear_16},
};
// clang-format on

}
}

std::vector<const FormVersion*> form_versions(int year, bool linear)
{
    // The pointers lead into the constant table, so they stay valid for the whole run and nobody
    // has to free them.
    std::vector<const FormVersion*> found;
    // The wish for the linear tax counts only from first_linear_year. For an earlier year the
    // right side is false even when linear is true, so the rows of the scale match instead of
    // none.
    for (const FormVersion& version : pit5::versions)
        if (year >= version.first_year && year <= version.last_year && version.linear == (linear && year >= first_linear_year))
            found.push_back(&version);
    return found;
}

}
