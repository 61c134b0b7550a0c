// The income on which the health contribution rests under the scale and the linear tax. The books of a year are read once;
// every statement is then made of these values.
#pragma once

#include "suite/period.h"
#include "tax/advance/book_sums.h"
#include "tax/advance/sheet_sums.h"
#include "tax/health/stock.h"
#include "tax/taxpayers/taxpayer_year.h"

namespace dorva {

// The taxpayer's part of one enterprise. The first one also carries his co-ownerships and individual costs from the sheet.
struct EnterpriseResult {
    std::string label{};
    Money revenue{}, costs{};
    Money stock{}; // the stock-taking difference, a further cost
};

// Health contributions that lower their own base.
struct HealthDeduction {
    Money paid;     // from January
    Money deducted; // within the yearly limit
};

struct IncomeStatement {
    std::vector<EnterpriseResult> enterprises{};
    Money social{}; // the taxpayer's social contributions
    std::optional<HealthDeduction> health{};

    EnterpriseResult of_enterprises() const; // their sum
    Money costs() const;                     // with the stock differences and the contributions
    Money income() const { return std::max(of_enterprises().revenue - costs(), zero_zl); }
};

struct HealthEnterprise {
    std::string label;
    BookSums sums;
    OwnedStock stock; // with the shares
};

struct HealthYear {
    int year;
    TaxpayerYear choices;
    SheetYear sheet;
    std::vector<HealthEnterprise> enterprises;

    bool linear() const { return is_linear(choices.form); }
    bool deducts_health() const { return linear() && choices.zdr_w_zdr; }
    Money contribution_on(Money base) const; // by the rate alone

    HealthDeduction health_through(int month) const;

    // From January to the end of the month.
    struct Counting {
        bool stock = false;   // the stock-taking differences
        bool earlier = false; // as the period before the income month, in which the taxpayer may choose to leave losses out
    };
    IncomeStatement through(int month, Counting counting) const;

    IncomeStatement of_month(int month) const;
};

// These read the year of the income month for the cumulative and for the monthly method, and make its rows on the sheet when
// they are missing. Nothing when the user gives up, or after a message.
std::optional<HealthYear> skl_zdr_dz(std::string_view taxpayer, Period income);
std::optional<HealthYear> skl_zdr_mc(std::string_view taxpayer, Period income);

}
