#include "suite/tax_obligation.h"

#include "platform/text/number.h"
#include "suite/period.h"

namespace dorva {

Lines dajParObow(std::optional<int> days)
{
    if (working_day() >= Date{2014, 1, 1})
        return {" Data dost./wyst. ", " Data dost./sprz. ", " Data zaliczki "};
    return {" Data wystawienia ", " Data sprzedax`y + "_t + (days ? str(*days, 3) : "<dni>") + ' ', " Data zaliczki "};
}

}
