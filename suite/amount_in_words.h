// Amounts in words on printouts.
#pragma once

#include "platform/text/number.h"
#include "suite/parameters.h"

namespace dorva {

// Zloty and grosze are both spelled out where the installation is set to that; otherwise the hundredths stand as "nn/100".
inline std::string amount_in_words(Money amount, bool in_zloty = true)
{
    return in_words(amount, in_zloty && p_grosze() ? InWords::zloty : InWords::currency_free);
}

}
