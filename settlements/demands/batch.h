// Payment demands for many documents at once. A letter is for one contractor, one currency and one side, receivables or payables.
#pragma once

#include "settlements/register/marked_documents.h"
#include "tables/przelwez.h"

#include <string_view>

namespace dorva {

void g__wezw(std::string_view side); // the user selects by conditions among the unpaid documents that are due by a day

// Shows the documents that are overdue on a day, to be marked for demands. False when the user gives no day.
bool g_wezwanie(std::string_view side);

void druk_przel(const MarkedDocuments& documents); // prints demands for those not settled; a credit lowers its letter
void druk_przel(const table::Przelwez& entry);     // prints a registered demand again, with the amounts that it had

}
