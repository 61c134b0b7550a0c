// Running numbers of records: six characters, right-aligned.
#pragma once

#include "platform/table/table.h"

#include <string>
#include <string_view>

namespace dorva {

std::string number_after(std::string_view last);

// One more than the number of the last record whose key begins with the parts; the cursor stays. No other station can
// take the number when it is asked for inside a change that has appended to the table:
//     if (!change.append(rozrach)) ...
//     rozrach.rozr_odn = Szukaj_odn(rozrach.by_link, rozrach.rozr_odn, p_przds, p_zkld);
template <class... Parts> std::string Szukaj_odn(Order& order, const TextField& number, const Parts&... parts)
{
    Table& table = order.table();
    const RecordNumber place = table.number();
    std::string next = number_after(order.seek_last(parts...) ? number() : "");
    table.go(place);
    return next;
}

}
