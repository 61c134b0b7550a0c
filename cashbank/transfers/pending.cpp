#include "cashbank/transfers/register_entry.h"
#include "cashbank/transfers/titles.h"
#include "cashbank/transfers/transfer_order.h"
#include "suite/not_built_yet.h"

namespace dorva {

bool dr_przel(Transfer&, const TransferOrder& order)
{
    return !order.is_acknowledgement && not_built_yet();
}

std::optional<std::string> Add_przel(const RegisterEntry&)
{
    return {};
}

std::string getZaCo(std::span<const RecordNumber>)
{
    return {};
}

Lines getZaCo_lines(std::span<const RecordNumber>)
{
    return Lines(4);
}

}
