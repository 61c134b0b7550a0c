// The VAT and book-keeping parameters of an enterprise. An establishment shares them, except for its rules of business.
#pragma once

#include "enterprise/screens.h"

#include <string_view>

namespace dorva {

class DateField;
namespace table {
struct Firm;
}

// Changes a detached record; false: the user gave up. The older form lacks the last three parameters and the declaration of a
// non-payer, and when all its rows are open it keeps the changes on Esc too.
bool edit_parameters(table::Firm& edited, Screens screens = Screens::current);
void Zmien_vat(const table::Firm& record, Screens screens = Screens::current); // only shows them

// Does the journal of full accounting hold anything? Then the start of the accounting year is fixed. Also true, with a message,
// when the journal cannot be opened.
bool sa_dokumenty(std::string_view przeds);
bool ok_dpoczrok(DateField& start); // check of that start in a form: moves it to the first of its month; always true

}
