/*
 * Answers a posting with nothing: no question, no message, no document.
 */
#include "cashbank/registers/posting.h"

namespace dorva {

std::optional<PostedCashDocument> inkasuj(const CashPosting&)
{
    return {};
}

}
