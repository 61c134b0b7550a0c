// An installed order as this process sees it: the places on the disk, corrected by the open change and by what other
// stations have changed since the look began.
#pragma once

#include "platform/table/places.h"

#include <map>

namespace dorva::detail {

class OpenTable;

// Places of which it is known whether they are there, whatever the disk says.
using KnownPlaces = std::map<std::string, bool, std::less<>>;

class InstalledPlaces : public Places {
public:
    InstalledPlaces(OpenTable& table, std::size_t order) : table_{table}, order_{order} {}

    bool from(std::string_view bound, std::string& place) override;
    bool before(std::string_view bound, std::string& place) override;
    std::size_t count(std::string_view low, std::string_view high) override;
    std::string place_of(const Cursor& cursor) override;
    std::string key(std::span<const KeyValue> parts) override;
    Collation collation() const override;

    KnownPlaces changed; // in the open change
    KnownPlaces older;   // in the look

private:
    bool hidden(const std::string& place) const;

    OpenTable& table_;
    std::size_t order_;
};

// Record order.
class RecordPlaces : public Places {
public:
    explicit RecordPlaces(OpenTable& table) : table_{table} {}

    bool from(std::string_view bound, std::string& place) override;
    bool before(std::string_view bound, std::string& place) override;
    std::size_t count(std::string_view low, std::string_view high) override;
    std::string place_of(const Cursor& cursor) override;
    std::string key(std::span<const KeyValue>) override { return {}; }

private:
    bool stands(RecordNumber number);

    OpenTable& table_;
    std::string record_;
};

}
