// Everything from which a taxpayer's advances of one year are computed. It is read once; all computations work on these values
// and open no table and no window.
#pragma once

#include "tax/advance/owned_enterprises.h"
#include "tax/advance/sheet_sums.h"
#include "tax/law/law.h"
#include "tax/law/scale.h"

namespace dorva {

// The month or the quarter for which an advance is paid.
struct AdvancePeriod {
    int year = 0;
    int month = 12; // the last one
    bool quarterly = false;

    static AdvancePeriod of_quarter(int year, int quarter) { return {year, 3 * quarter, true}; }
    int length() const { return quarterly ? 3 : 1; }
    int number() const { return month / length(); } // of the month or of the quarter
    int month_before() const { return month - length(); }
};

// A source of income, or a sum of sources: there the loss of one does not lower the income of another.
struct IncomeSource {
    Money revenue{}, costs{}, income{}, loss{};

    static IncomeSource of(Money revenue, Money costs);
    IncomeSource operator+(const IncomeSource& other) const;
    IncomeSource netted_with(const IncomeSource& other) const { return of(revenue + other.revenue, costs + other.costs); }
};

// The year from January to the end of a period.
struct YearToDate {
    std::string taxpayer;
    AdvancePeriod period;
    const Law& law;
    Scale scale;
    TaxpayerYear choices;
    DeductionOrder order;
    bool december_with_november; // both advances are paid at once
    std::vector<EnterpriseIncome> enterprises;
    Money booked_social, booked_health; // the taxpayer's contributions in all his books
    SheetSums sheet;
    table::PodatnS row; // of the period's last month

    bool linear() const;
    Money tax_on(Money base) const;

    IncomeSource business() const;      // the enterprises and the free profession
    IncomeSource other_sources() const; // the rental and the two co-ownerships
};

struct TaxYear {
    // Reads all but the enterprises, which come from licz_poprzednie.
    TaxYear(std::string_view taxpayer, int year, std::vector<OwnedEnterprise> enterprises);

    std::string taxpayer;
    int year;
    std::vector<OwnedEnterprise> enterprises;
    SheetYear sheet;
    TaxpayerYear choices;
    DeductionOrder order;
    bool december_with_november;
    Scale first_scale, second_scale; // a missing scale gives no tax

    YearToDate through(AdvancePeriod period) const;
};

// False, with a message, when a scale is missing that the period or one before it needs.
bool has_scales(std::string_view taxpayer, AdvancePeriod period);

}
