// The declaration of an income-tax advance, PIT-5 or PIT-5L. Any period of any year is computed without a dialog:
//
//     const TaxYear year{taxpayer, 2026, *licz_poprzednie(taxpayer, 2026, 3)};
//     const Declaration march = declare(year, {2026, 3});
//     march.figures.to_pay;  field_tables(march).dane2[65];
#pragma once

#include "platform/print/graphic_form.h"
#include "tax/advance/figures.h"
#include "tax/advance/remittance.h"

namespace dorva {

struct FormVersion;

struct Declaration {
    Declaration(const FormVersion& version, YearToDate year, const AdvancesDue& before);

    const FormVersion& version;
    YearToDate year;
    Figures figures;
    Remittance remittance; // of the computed amount, until the user says otherwise
    bool oryginal = false; // for the official paper form: dates are values, and periods and the tax number have no dashes
};

Declaration declare(const TaxYear& year, AdvancePeriod period); // on the year's newest form
Declaration declare(const TaxYear& year, AdvancePeriod period, const FormVersion& version);

// The value of each numbered position.
struct FieldTables {
    FormValues dane2, dane1, dane3; // the form, its attachments PIT-5/A and PIT-5/X
    bool czy_pit5a, czy_pit5x;      // the attachment has something to say
};

// The values of a form's fields, from what declare() has computed. The two serve every version of the form (r1999_8Buduj_tab,
// r2001_Buduj_tab, r2002_Buduj_tab, r2003_12Buduj_tab, r2004_LBuduj_tab, r2005_14Buduj_tab, r2006_15Buduj_tab, r2020_16Buduj_tab,
// r2022_17Buduj_tab, r2006_LBuduj_tab, r2020_LBuduj_tab).
FieldTables field_tables(const Declaration& declaration);

}
