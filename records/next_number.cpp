#include "records/next_number.h"

#include "platform/text/number.h"

namespace dorva {

std::string number_after(std::string_view last)
{
    return str(number_from(last) + 1, 6);
}

}
