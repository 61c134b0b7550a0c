/*
 * Keeps one shape per table name until the process ends, and answers questions about its fields. A
 * name asked for the first time gets a shape without fields or orders. References to shapes stay
 * valid as more are added, since an unordered_map does not move its elements.
 */
#include "platform/table/internal/shape.h"

#include <algorithm>
#include <unordered_map>

namespace dorva::detail {

namespace {

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

}

TableShape& TableShape::of(std::string_view name)
{
    static std::unordered_map<std::string, TableShape, TextHash, std::equal_to<>> shapes;
    const auto found = shapes.find(name);
    if (found != shapes.end())
        return found->second;
    TableShape& shape = shapes[std::string{name}];
    // The map's key keeps what follows the '#', so "a#1" and "a#2" are two shapes, both named "A".
    shape.name = upper(name.substr(0, name.find('#')));
    return shape;
}

bool TableShape::has_memos() const
{
    return std::ranges::any_of(fields, [](const FieldShape& field) { return field.type == 'M'; });
}

int TableShape::find(std::string_view field) const
{
    const auto same = [&](const FieldShape& shape) {
        return std::ranges::equal(shape.name, field, [](char a, char b) { return a == (b >= 'a' && b <= 'z' ? b - 32 : b); });
    };
    const auto found = std::ranges::find_if(fields, same);
    return found == fields.end() ? -1 : static_cast<int>(found - fields.begin());
}

}
