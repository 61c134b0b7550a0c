// An imported statement whose operations all have a contractor becomes documents of the bank account.
#pragma once

#include "documents/numbering.h"
#include "tables/kasa.h"
#include "tables/wyc_bank.h"

namespace dorva {

struct DocumentSeries {
    std::string symbol;
    NewNumber next{};
};

// In one change: makes a document of every operation, gives the contractors the accounts that they lack, records the statement
// and removes the import. Tells the user the outcome. False: nothing has changed.
bool kop_wyciag(table::Kasa& kasa, table::WycBank& imported, DocumentSeries receipts, DocumentSeries payouts);

bool tworz_doki(table::Kasa& kasa, table::WycBank& imported); // the same, after a form for the types and their first numbers

}
