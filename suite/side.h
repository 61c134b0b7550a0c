// The sides of the settlements: values of the field oper_kier of their documents, payments, transfers and demands.
#pragma once

#include <string_view>

namespace dorva::side {

inline constexpr std::string_view receivable = "s", payable = "z";

// A prepayment bears, as a capital, the letter of the documents that it will pay.
inline constexpr std::string_view prepayment_received = "S", prepayment_made = "Z";

constexpr std::string_view opposite(std::string_view side)
{
    return side == receivable ? payable : receivable;
}

}
