/*
 * Turns keys and record numbers into texts that sort as plain bytes, and searches sorted lists of
 * them. place() squeezes a key and appends the number; low_bound() and high_bound() squeeze the
 * beginning of a key into limits for from(), before() and count(). OwnPlaces gets its places
 * through add() before it can find any, while FewPlaces refills its list in look() when the
 * table's version has changed.
 */
#include "platform/table/internal/places.h"

#include "platform/table/internal/open_table.h"
#include "platform/text/number.h"

#include <algorithm>

namespace dorva::detail {

namespace {

// The byte behind a blank has three separate ranges: 1 to 126 before something lesser, 128 when
// the run goes on, 129 to 254 before something greater. A higher limit would make them overlap.
constexpr std::size_t longest_run = 126;

enum class Behind { more, less }; // what is thought to follow a key: something greater or less than a blank

// A blank is followed by the length of its run, told so that the bytes sort as the blanks did: against a greater
// character behind it a longer run comes first, against a lesser one last.
std::string squeeze(std::string_view key, Behind behind, std::size_t reserve = 0)
{
    std::string result;
    result.reserve(key.size() + reserve);
    for (std::size_t i = 0; i < key.size();) {
        if (key[i] != ' ') {
            result += key[i++];
            continue;
        }
        const std::size_t end = std::min(key.find_first_not_of(' ', i), std::min(key.size(), i + longest_run));
        const std::size_t run = end - i;
        const bool greater = end < key.size() ? static_cast<unsigned char>(key[end]) >= ' ' : behind == Behind::more;
        const bool goes_on = end < key.size() && key[end] == ' ';
        result += ' ';
        // Two blanks before a 'b' become a blank and 253, one blank becomes a blank and 254, so
        // the longer run still sorts first.
        result += static_cast<char>(goes_on ? longest_run + 2 : greater ? 255 - run : run);
        i = end;
    }
    return result;
}

}

std::string place(std::string_view key, RecordNumber number)
{
    std::string result = squeeze(key, Behind::more, 4);
    // The highest byte goes first, so equal keys sort by record number: 258 becomes 0, 0, 1, 2.
    for (int shift = 24; shift >= 0; shift -= 8)
        result += static_cast<char>(number >> shift);
    return result;
}

RecordNumber record_in(std::string_view place)
{
    RecordNumber number = 0;
    for (const char byte : place.substr(place.size() - 4))
        number = number << 8 | static_cast<unsigned char>(byte);
    return number;
}

std::string low_bound(std::string_view key)
{
    return squeeze(key, Behind::less);
}

std::string high_bound(std::string_view key)
{
    // A beginning that ends in one blank gets 254 here but 1 in low_bound(), so a key with two
    // blanks there, coded 253, falls between the bounds.
    return squeeze(key, Behind::more, 8).append(8, '\xFF');
}

std::string collated(std::string key, Collation collation)
{
    if (collation == Collation::polish) {
        static const std::string places = [] {
            std::string all;
            for (int code = 0; code < 256; ++code)
                all += static_cast<char>(code);
            return collation_key(all);
        }();
        for (char& letter : key)
            letter = places[static_cast<unsigned char>(letter)];
    }
    return key;
}

void OwnPlaces::add(std::vector<std::pair<std::string, RecordNumber>> keys)
{
    std::size_t width = 0;
    for (const auto& [key, number] : keys)
        width = std::max(width, key.size());
    // Padding to the widest key of this call keeps the bytes of a record number from being
    // compared with characters of a longer key.
    for (auto& [key, number] : keys) {
        key.resize(width, ' ');
        places_.push_back(place(collated(std::move(key), collation_), number));
    }
    std::ranges::sort(places_);
    // Sorting may move places added earlier, so all positions are noted afresh.
    for (std::size_t i = 0; i < places_.size(); ++i)
        by_record_[record_in(places_[i])] = i;
}

bool HeldPlaces::from(std::string_view bound, std::string& place)
{
    const auto found = std::ranges::lower_bound(places_, bound);
    if (found == places_.end())
        return false;
    place = *found;
    return true;
}

bool HeldPlaces::before(std::string_view bound, std::string& place)
{
    const auto found = std::ranges::lower_bound(places_, bound);
    if (found == places_.begin())
        return false;
    place = found[-1];
    return true;
}

std::size_t HeldPlaces::count(std::string_view low, std::string_view high)
{
    const auto from = std::ranges::lower_bound(places_, low), to = std::ranges::lower_bound(places_, high);
    // Limits in the wrong order count as an empty range.
    return from < to ? static_cast<std::size_t>(to - from) : 0;
}

std::string OwnPlaces::place_of(const Cursor& record)
{
    const auto found = by_record_.find(record.number);
    return found == by_record_.end() ? std::string{} : places_[found->second];
}

std::string OwnPlaces::key(std::span<const KeyValue> parts)
{
    std::string key;
    for (const KeyValue& part : parts) {
        if (const auto* text = std::get_if<std::string>(&part.value()))
            key += *text;
        else if (const auto* date = std::get_if<Date>(&part.value()))
            key += date->key();
        else if (const auto* flag = std::get_if<bool>(&part.value()))
            key += *flag ? 'T' : 'F';
        else if (const auto* amount = std::get_if<Money>(&part.value()))
            key += str(*amount, 15, 2);
        else
            key += str(std::get<double>(part.value()));
    }
    // Collated as in add(), or bounds made from this key would miss the stored places.
    return collated(std::move(key), collation_);
}

FewPlaces::FewPlaces(Table& table, std::shared_ptr<Places> few, std::string low, std::string high, std::shared_ptr<Places> order)
    : table_{table}, few_{std::move(few)}, order_{std::move(order)}, low_{std::move(low)}, high_{std::move(high)}
{
}

void FewPlaces::look()
{
    OpenTable& opened = Cursor::of(table_).opened();
    opened.look();
    const std::uint64_t version = opened.version();
    if (seen_ == version)
        return;
    seen_ = version;
    const RecordNumber before = table_.number();
    places_.clear();
    std::string found;
    // With a zero byte appended, the bound is the smallest text greater than the place just found,
    // so the walk neither repeats a place nor skips one.
    for (bool any = few_->from(low_, found); any && found < high_; any = few_->from(found + '\0', found))
        if (table_.go(record_in(found)))
            places_.push_back(order_->place_of(Cursor::of(table_)));
    std::ranges::sort(places_);
    // The walk has moved the table's cursor. It goes back to its former record, or leaves when it
    // had none or cannot reach it again.
    if (!before || !table_.go(before))
        table_.leave();
}

}
