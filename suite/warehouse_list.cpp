/*
 * Keeps warehouse numbers in order of arrival and without duplicates, since the constructor and
 * the parser both go through add(), and turns them into text and back.
 */
#include "suite/warehouse_list.h"

#include "platform/text/number.h"
#include "platform/text/text.h"

namespace dorva {

WarehouseList::WarehouseList(std::initializer_list<int> numbers)
{
    for (const int number : numbers)
        add(number);
}

WarehouseList WarehouseList::from_text(std::string_view text)
{
    WarehouseList list;
    // Only one to three digits reach std::stoi, so it can neither throw nor overflow: "  1|x|1000|
    // 12|" gives 1 and 12.
    for (const std::string& entry : split(text, "|"))
        if (const std::string digits = trim(entry);
            !digits.empty() && digits.size() <= 3 && digits.find_first_not_of("0123456789") == digits.npos)
            list.add(std::stoi(digits));
    return list;
}

std::string WarehouseList::text() const
{
    std::string entries;
    for (const int number : numbers_)
        entries += str(number, 3) + '|';
    return entries;
}

std::string WarehouseList::as_filter() const
{
    return empty() ? "wszystkie" : text();
}

bool WarehouseList::contains(int number) const
{
    return std::ranges::find(numbers_, number) != numbers_.end();
}

void WarehouseList::add(int number)
{
    if (!contains(number))
        numbers_.push_back(number);
}

}
