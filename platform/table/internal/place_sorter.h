// Sorts all places of an order, when it is made.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva::detail {

class PlaceSorter {
public:
    void add(std::string_view place);
    void tell(const std::function<void(std::string_view place)>& add); // in their order, and forgets them

private:
    struct Place {
        std::uint64_t decisive; // eight characters behind those that all have in common, as a number
        std::size_t begin, size;
    };
    std::string_view text(const Place& place) const { return {characters_.data() + place.begin, place.size}; }

    std::string characters_; // one behind the other: the memory serves for the next order too
    std::vector<Place> places_;
};

}
