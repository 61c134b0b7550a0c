/*
 * Returns false at once for an acknowledgement; for other orders not_built_yet decides.
 */
#include "cashbank/transfers/transfer_order.h"
#include "suite/not_built_yet.h"

namespace dorva {

bool dr_przel(Transfer&, const TransferOrder& order)
{
    return !order.is_acknowledgement && not_built_yet();
}

}
