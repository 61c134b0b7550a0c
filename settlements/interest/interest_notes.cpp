#include "settlements/interest/interest_notes.h"

#include "platform/text/number.h"

namespace dorva {

int ustaldni(std::string_view remarks)
{
    constexpr std::string_view before = "Dok. odsetek dla ", behind = " dni";
    const auto begin = remarks.find(before), end = remarks.find(behind);
    if (begin == remarks.npos || end == remarks.npos || end < begin + before.size())
        return 0;
    return static_cast<int>(number_from(remarks.substr(begin + before.size())));
}

}
