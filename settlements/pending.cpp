#include "settlements/ledger_posting.h"
#include "settlements/payments_of_document.h"
#include "settlements/unpaid_documents.h"
#include "settlements/views.h"

#include "platform/console/dialog.h"

namespace dorva {

static void not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

void K_rozrach(std::string_view)
{
    not_built_yet();
}

void print_payments(const std::vector<ListedPayment>&, bool)
{
    not_built_yet();
}

std::optional<std::vector<RecordNumber>> nie_zaplacone(const DocumentPick&)
{
    not_built_yet();
    return {};
}

bool z_do_ksieg(const LedgerAmount&)
{
    return true;
}

}
