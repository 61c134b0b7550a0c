#include "records/next_number.h"

#include "platform/table/errors.h"
#include "platform/text/number.h"

namespace dorva {

std::string number_after(std::string_view last)
{
    const double next = number_from(last) + 1;
    if (next > 999'999) // a number that does not fit would be given out again and again
        throw TableError{"Wyczerpano numery od 1 do 999999 !"};
    return str(next, 6);
}

}
