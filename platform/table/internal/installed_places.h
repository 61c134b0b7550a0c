// An installed order as this process sees it: the places on the disk, corrected by the open change and by what other
// stations have changed since the look began.
#pragma once

#include "platform/table/internal/places.h"

#include <set>

namespace dorva::detail {

class OpenTable;

// Places of which it is known whether they are there, whatever the disk says.
struct KnownPlaces {
    std::set<std::string, std::less<>> there, gone;

    void note(const std::string& place, bool is_there) { (is_there ? there : gone).insert(place); }
    bool knows(const std::string& place) const { return there.contains(place) || gone.contains(place); }
    void clear()
    {
        there.clear();
        gone.clear();
    }
};

class InstalledPlaces : public Places {
public:
    InstalledPlaces(OpenTable& table, std::size_t order) : table_{table}, order_{order} {}

    bool from(std::string_view bound, std::string& place) override;
    bool before(std::string_view bound, std::string& place) override;
    std::size_t count(std::string_view low, std::string_view high) override;
    std::string place_of(const Cursor& cursor) override;
    std::string key(std::span<const KeyValue> parts) override;
    std::string as_keyed(std::string_view typed) const override;
    Collation collation() const override;

    void note_change(const std::string& place, bool is_there);
    void note_older(const std::string& place, bool was_there) // what is noted first is what the look shows
    {
        if (!older_.knows(place))
            older_.note(place, was_there);
    }
    const KnownPlaces& changed() const { return changed_; }
    void end_change();
    void end_look();

private:
    bool hidden(const std::string& place) const { return changed_.gone.contains(place) || older_.gone.contains(place); }

    KnownPlaces changed_; // by the open change
    KnownPlaces older_;   // that others have changed since the look began
    // All places on the disk from gap_begin_ up to gap_end_ are hidden. This is remembered so that whoever removes record after
    // record, and seeks the first one left, does not pass them again and again.
    std::string gap_begin_, gap_end_;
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
