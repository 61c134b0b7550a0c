// The VAT and book-keeping parameters of an enterprise. An establishment shares them, except for its rules of business.
#pragma once

#include <string_view>

namespace dorva {

class DateField;
namespace table {
struct Firm;
}

bool edit_parameters(table::Firm& edited); // changes a detached record; false: the user gave up
void Zmien_vat(const table::Firm& record); // only shows them

// Does the journal of full accounting hold anything? Then the start of the accounting year is fixed. Also true, with a message,
// when the journal cannot be opened.
bool sa_dokumenty(std::string_view przeds);
bool ok_dpoczrok(DateField& start); // check of that start in a form: moves it to the first of its month; always true

}
