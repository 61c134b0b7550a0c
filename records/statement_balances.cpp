/*
 * Lets equal balances pass at once and leaves a difference to the user's decision.
 */
#include "records/statement_balances.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"

namespace dorva {

bool accept_balances(Money computed, Money closing, const std::string& question)
{
    // The difference is closing minus computed: 90 computed and 100 closing show 10, so a positive
    // one means the operations are short.
    return computed == closing || confirm(false, question,
                                          {"Operacje wycia`gu nie zgadzaja` sie` z jego saldami!"_t,
                                           "Saldo pocza`tkowe i operacje: "_t + transform(computed),
                                           "Saldo kon`cowe na wycia`gu:    "_t + transform(closing),
                                           "Ro`x`nica:                     "_t + transform(closing - computed)});
}

}
