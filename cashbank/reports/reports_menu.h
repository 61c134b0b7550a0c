// The menus of the reports of a register.
#pragma once

#include "tables/kasa.h"

namespace dorva {

enum class CashReports {
    of_period,    // the summary and the cash report
    of_selection, // lists, printing of documents, collective posting
    deletion,     // of selected documents
};

// Each menu lets the user narrow its work to one contractor.
void G_kasa(table::Kasa& kasa, CashReports which);

}
