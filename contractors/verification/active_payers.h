// Asks the tax administration whether contractors are active VAT payers, and prints the answer.
#pragma once

namespace dorva {

namespace table {
struct ContractorRecord;
struct Vat;
}

// True when the report was printed to its end.
bool akn_sprawdz(const table::ContractorRecord& contractor);
bool akn_sprawdz(const table::Vat& entry); // all contractors of this entry's register and month

}
