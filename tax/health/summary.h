// The text that shows the user how a health contribution came about: labels at the left, amounts in the columns of revenue and
// costs.
#pragma once

#include "platform/text/text.h"
#include "tax/health/income.h"

namespace dorva {

std::string summary_amount(Money amount); // 14 characters

// Contributions that the user has entered for the two co-ownerships of the sheet.
using CoOwnedContributions = std::array<Money, 2>;

class HealthSummary {
public:
    explicit HealthSummary(std::string taxpayer_name) : name_{std::move(taxpayer_name)} {}
    const std::string& name() const { return name_; }

    HealthSummary& line(std::string text = {});
    HealthSummary& padded(std::string_view text);
    HealthSummary& centred(std::string_view text);
    HealthSummary& rule();
    HealthSummary& amount(std::string_view label, std::size_t label_width, Money amount);
    HealthSummary& cost(std::string_view label, Money amount);
    HealthSummary& outcome(std::string_view label, Money amount); // one place to the right of the column of costs

    HealthSummary& taxpayer() { return padded("Podatnik: " + name_); }
    HealthSummary& tax_form(bool linear);
    HealthSummary& column_heads();
    HealthSummary& enterprise(std::size_t number, const EnterpriseResult& result, bool cumulative);
    HealthSummary& social(Money contributions);
    HealthSummary& sums(Money revenue, Money costs);
    HealthSummary& statement(const IncomeStatement& statement, bool cumulative); // all of the last three
    HealthSummary& income(Money amount) { return line().outcome("Docho`d:"_t, amount); }

    // The co-ownerships are numbered after the enterprises. Gives the contribution with theirs added.
    Money contribution(Money base, Money own, const CoOwnedContributions& co_owned, std::size_t enterprises);

    void name_borrowed_law(int year); // says so when the year has no minimum and limit of its own yet

    // Ends the text, tells the result and asks whether to show it all. The file is named after the process.
    void offer(const std::string& result_label, Money result, std::string_view file_ending = ".zdr");

private:
    HealthSummary& pair(std::string_view label, Money revenue, Money costs);

    std::string name_, remark_;
    Lines lines_;
};

void tell_of_missing_row(const std::string& taxpayer_name, Period month);

}
