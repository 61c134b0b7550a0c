// Running numbers of records: six characters, right-aligned.
#pragma once

#include "platform/table/order.h"

#include <string>

namespace dorva {

std::string number_after(std::string_view last);

// One more than the number in the last record whose key begins with the parts. Free when asked inside a change that has
// appended to the table.
template <class... Parts> std::string szukaj_odn(Order& order, const TextField& number, const Parts&... parts)
{
    return order.seek_last(parts...) ? number_after(number()) : number_after("");
}

}
