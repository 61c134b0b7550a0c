// Work on the documents of a register that the user selects by conditions: a list, printing, posting, deletion.
#pragma once

#include "tables/kasa.h"

namespace dorva {

enum class DocumentRun { list, print, post_receipts, post_payouts, remove };

// `kontrahent` empty: among the documents of all contractors.
void run_on_documents(DocumentRun run, table::Kasa& kasa, const std::string& kontrahent);

}
