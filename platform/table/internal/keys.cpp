/*
 * Turns records and sought values into keys, texts whose characters alone decide their place in an
 * order. key_of joins the parts of a whole record, while key_beginning joins given values, perhaps
 * fewer than the order has parts, for a search. Both send numeric fields through number_key and
 * end with one collation over the joined text, so a sought key meets the stored ones only while
 * the two paths treat a part alike.
 */
#include "platform/table/internal/keys.h"

#include "platform/table/internal/cursor.h"
#include "platform/table/internal/places.h"
#include "platform/text/number.h"

#include <algorithm>
#include <stdexcept>

namespace dorva {

KeyValue::KeyValue(std::string_view text) : value_{std::string{text}} {}

KeyValue::KeyValue(Date date) : value_{date} {}

KeyValue::KeyValue(Money amount) : value_{amount} {}

KeyValue::KeyValue(double number) : value_{number} {}

KeyValue::KeyValue(bool flag) : value_{flag} {}

KeyValue::KeyValue(const KeyValue& other) = default;

KeyValue::~KeyValue() = default;

KeyValue beginning(std::string_view text)
{
    KeyValue value{text};
    value.open_ended_ = true;
    return value;
}

namespace detail {

namespace {

// Looks only at the last character and at the place of the point. The text must be longer than
// `decimals`, or the index would fall before its start.
bool well_formed(std::string_view number, std::size_t decimals)
{
    const auto digit = [](char c) { return c >= '0' && c <= '9'; };
    return digit(number.back()) && (decimals == 0 || number[number.size() - decimals - 1] == '.');
}

// Sorts by value: below all others the negative numbers, the greatest amount first.
std::string number_key(std::string_view number, const FieldShape& field)
{
    std::string key =
        well_formed(number, field.decimals) ? std::string{number} : str(number_from(number), field.width, field.decimals);
    // With width 8 and 2 decimals, "  -12.50" becomes \x01 and "9987.49", and "   -2.00" becomes
    // \x01 and "9997.99". The complemented digits put -12.50 first, and \x01 lies below the blanks
    // and digits that begin other numbers.
    if (const auto minus = key.find('-'); minus != key.npos) {
        for (std::size_t i = 0; i < key.size(); ++i)
            key[i] = i <= minus ? '9' : key[i] == '.' ? '.' : static_cast<char>('0' + '9' - key[i]);
        key[0] = '\x01';
    }
    return key;
}

// A value as the characters of a part.
std::string part_text(const KeyValue& value, const PartShape& part, const FieldShape* field)
{
    if (const auto* text = std::get_if<std::string>(&value.value())) {
        if (value.open_ended())
            return first(*text, part.width);
        return field && field->type == 'N' ? number_key(fit_right(trim(*text), part.width), *field) : fit(*text, part.width);
    }
    if (const auto* date = std::get_if<Date>(&value.value()))
        return fit(date->key(), part.width);
    if (const auto* flag = std::get_if<bool>(&value.value()))
        return fit(*flag ? "T" : "F", part.width);
    const auto* amount = std::get_if<Money>(&value.value());
    const double number = amount ? double{*amount} : std::get<double>(value.value());
    const int width = static_cast<int>(part.width);
    return field && field->type == 'N' ? number_key(str(number, width, field->decimals), *field) : str(number, width);
}

}

std::string key_of(const TableShape& table, const OrderShape& order, std::string_view record)
{
    std::string key;
    key.reserve(order.width);
    for (const PartShape& part : order.parts) {
        if (part.field < 0) {
            // The reader's cursor still points into the record after the call, so nothing may read
            // through it once the record is gone.
            Cursor::of(*part.reader).record = record.data();
            key += fit(part.compute(*part.reader), part.width);
            continue;
        }
        const FieldShape& field = table.fields[static_cast<std::size_t>(part.field)];
        const auto characters = record.substr(field.offset, field.width);
        if (field.type == 'N')
            key += number_key(characters, field);
        else if (field.type == 'L')
            key += characters == "T" ? 'T' : 'F';
        else
            key += characters;
    }
    return collated(std::move(key), order.collation);
}

// False only means that the keys have to be computed. The first character counts too, because a
// deletion mark takes a record out of the order. `b` must not be empty when `a` is not.
bool same_key(const TableShape& table, const OrderShape& order, std::string_view a, std::string_view b)
{
    return !a.empty() && a[0] == b[0] && std::ranges::all_of(order.parts, [&](const PartShape& part) {
        // A computed part may depend on any field, so only wholly equal records will do.
        if (part.field < 0)
            return a == b;
        const FieldShape& field = table.fields[static_cast<std::size_t>(part.field)];
        return a.substr(field.offset, field.width) == b.substr(field.offset, field.width);
    });
}

std::string key_beginning(const TableShape& table, const OrderShape& order, std::span<const KeyValue> parts)
{
    if (parts.size() > order.parts.size())
        throw std::logic_error{"more values than " + order.tag + " of " + table.name + " has parts"};
    std::string key;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const PartShape& part = order.parts[i];
        key += part_text(parts[i], part, part.field < 0 ? nullptr : &table.fields[static_cast<std::size_t>(part.field)]);
        // Characters behind an open end would stand at the wrong offset, since stored parts fill
        // their width.
        if (parts[i].open_ended() && i + 1 < parts.size())
            throw std::logic_error{"a beginning can only be the last value of a key"};
    }
    return collated(std::move(key), order.collation);
}

}
}
