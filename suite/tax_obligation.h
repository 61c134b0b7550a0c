// The date on which the obligation to pay VAT arises: three rules by which it is proposed, numbered from 1.
#pragma once

#include "platform/text/date.h"
#include "platform/text/text.h"

#include <array>
#include <optional>

namespace dorva {

namespace table {
struct Naglowek;
struct Vat;
}

Lines dajParObow(std::optional<int> days = {}); // the names of the rules; `days` appears in the second
std::string name_of_obligation_rule(int rule, std::optional<int> days = {}); // dajParObow for one rule, without blanks around it

// What each rule gives for a document; a date is empty when the document lacks it.
struct ObligationDates {
    std::array<Date, 3> by_rule;
    bool of_vat_register = false; // there a missing date of sale is not replaced
};
ObligationDates obligation_dates(const table::Naglowek& header);
ObligationDates obligation_dates(const table::Naglowek& header, const table::Vat& entry);

// The date that a rule proposes. Missing `dates` are filled in from the date of issue.
struct ObligationDate {
    Date date;
    Text komunikat; // tells the user that this date was missing; else empty
};
ObligationDate dajDatObow(ObligationDates& dates, int rule);

// Lets the user pick a rule, and returns its date; nothing when the user gives up. With `komun` a replaced date is reported.
//     form.field(...).on(key::f2, [&] { edited.data_obow = inputdatao(dates).value_or(edited.data_obow()); });
std::optional<Date> inputdatao(ObligationDates& dates, bool komun = true);

}
