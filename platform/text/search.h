// A search in a list from its end, for the programs of the suite.
#pragma once

#include <concepts>
#include <iterator>
#include <optional>

namespace dorva {

// The place, from 1, of the last element that equals `sought` or passes it as a test; 0 for none. The search begins at the
// `start`-th element from the end and looks at `count` elements, or at all before it.
template <class List, class Sought>
int ascan_last(const List& list, const Sought& sought, int start = 1, std::optional<int> count = {})
{
    const int size = static_cast<int>(std::size(list));
    const int from = start < 1 || start > size ? size : size - start + 1;
    for (int place = from; place > 0 && from - place < count.value_or(size); --place) {
        const auto& element = *std::next(std::begin(list), place - 1);
        if constexpr (std::predicate<Sought, decltype(element)>) {
            if (sought(element))
                return place;
        } else if (element == sought)
            return place;
    }
    return 0;
}

}
