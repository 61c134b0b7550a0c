/*
 * Gathers texts in one buffer and hands them out in byte order. Any number of add() calls may
 * precede tell(), which compares first by an eight-byte number taken behind the beginning that all
 * texts share. It leaves the sorter empty, ready for the next set.
 */
#include "platform/table/internal/place_sorter.h"

#include <algorithm>

namespace dorva::detail {

void PlaceSorter::add(std::string_view place)
{
    places_.push_back({0, characters_.size(), place.size()});
    characters_ += place;
}

void PlaceSorter::tell(const std::function<void(std::string_view place)>& add)
{
    std::string_view common = places_.empty() ? std::string_view{} : text(places_.front());
    for (const Place& place : places_)
        common = {common.begin(), std::ranges::mismatch(common, text(place)).in1};
    for (Place& place : places_)
        for (std::size_t i = 0; i < 8; ++i) {
            const std::size_t at = common.size() + i;
            // Past its end a text counts as zeros; equal numbers are settled by the whole texts.
            place.decisive = place.decisive << 8 | (at < place.size ? static_cast<unsigned char>(text(place)[at]) : 0);
        }
    std::ranges::sort(places_, [&](const Place& a, const Place& b) {
        return a.decisive != b.decisive ? a.decisive < b.decisive : text(a) < text(b);
    });
    for (const Place& place : places_)
        add(text(place));
    places_.clear();
    characters_.clear();
}

}
