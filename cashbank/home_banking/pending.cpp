/*
 * Answers a request to write a transfer with not_built_yet(), leaving both arguments untouched.
 */
#include "cashbank/home_banking/transfer_file.h"
#include "suite/not_built_yet.h"

namespace dorva {

bool pisz_przel(Transfer&, const TransferRecord&)
{
    return not_built_yet();
}

}
