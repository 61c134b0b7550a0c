/*
 * Reads and writes typed values as characters of fixed width in the record of a table's cursor.
 * Constructing the fields fills the table's shape, or compares them with a shape already filled.
 * Values are read through stored() or digits() and written through store() or store_number(),
 * while memos have a path of their own. A detached cursor writes to its own record; otherwise a
 * write goes to the `changed` copy, which must be there first.
 */
#include "platform/table/field.h"

#include "platform/table/errors.h"
#include "platform/table/internal/open_table.h"
#include "platform/text/number.h"
#include "platform/text/text.h"

#include <cmath>
#include <cstring>
#include <optional>
#include <stdexcept>

namespace dorva {

using detail::Cursor;
using detail::FieldShape;

namespace {

// Blanks, or blanks and "0.00", in a field of a usual width. Pieces of a fixed length are compared without a call.
bool is_plain_zero(std::string_view text)
{
    constexpr std::size_t piece = 8;
    // The two pieces of eight must cover the field without a gap, hence at most 16 characters.
    // Below 12 the first piece would reach into the "0.00" of the last one and never match it.
    if (text.size() < piece + 4 || text.size() > 2 * piece)
        return false;
    const auto is = [](const char* found, const char* wanted) { return std::memcmp(found, wanted, piece) == 0; };
    const char* const end = text.data() + text.size() - piece;
    return is(text.data(), "        ") && (is(end, "        ") || is(end, "    0.00"));
}

// Reads an amount as this program stores it, "   -123.45"; nothing for any other text.
std::optional<std::int64_t> grosze_in(std::string_view text)
{
    // One of the 19 characters is the point, which leaves at most 18 digits, and these fit into 64
    // bits.
    constexpr std::size_t longest = 19; // that cannot overflow
    if (text.size() < 3 || text.size() > longest || text[text.size() - 3] != '.')
        return {};
    // Always finds something, since the point is not a blank. "   -123.45" then gives -12345; the
    // loop passes over the point and gives up at any other character that is no digit.
    std::size_t at = text.find_first_not_of(' ');
    const bool negative = text[at] == '-';
    std::int64_t grosze = 0;
    for (at += negative; at < text.size(); ++at)
        if (is_digit(text[at]))
            grosze = 10 * grosze + (text[at] - '0');
        else if (at != text.size() - 3)
            return {};
    return negative ? -grosze : grosze;
}

}

Field::Field(Table* table, std::string_view name, char type, int width, int decimals) noexcept
    : table_{table}, width_{static_cast<std::uint8_t>(width)}
{
    Cursor& cursor = Cursor::of(*table);
    detail::TableShape& shape = *cursor.shape;
    // Fields are numbered in the order of their construction, so each object of a table must
    // construct them in the same order.
    index_ = cursor.fields_told++;
    const std::ptrdiff_t in_object = reinterpret_cast<char*>(this) - reinterpret_cast<char*>(table);
    if (index_ == shape.fields.size()) {
        // The offset is the record length before this field is added: with 11 so far and a width
        // of 8, the field lies at 11 and the record grows to 19.
        shape.fields.push_back({upper(name), type, width_, static_cast<std::uint8_t>(decimals),
                                static_cast<std::uint16_t>(shape.record_length), in_object});
        shape.record_length += width_;
    }
    const FieldShape& told = shape.fields[index_];
    // Only noted here, because a noexcept constructor cannot throw.
    if (told.in_object != in_object || told.type != type || told.width != width_)
        cursor.told_otherwise = true;
    offset_ = told.offset;
}

std::string_view Field::name() const
{
    return Cursor::of(*table_).shape->fields[index_].name;
}

char Field::type() const
{
    return Cursor::of(*table_).shape->fields[index_].type;
}

int Field::width() const
{
    return width_;
}

int Field::decimals() const
{
    return Cursor::of(*table_).shape->fields[index_].decimals;
}

std::string_view Field::stored() const
{
    return Cursor::of(*table_).characters().substr(offset_, width_);
}

// `characters` must hold at least width_ characters, as that many are compared and copied whatever
// its size. Callers bring the text to this width first.
void Field::store(std::string_view characters)
{
    Cursor& cursor = Cursor::of(*table_);
    if (!cursor.detached && !cursor.changed)
        throw std::logic_error{"field " + std::string{name()} + " of " + cursor.shape->name + " is written without a lock"};
    std::string& record = cursor.detached ? cursor.own : cursor.changed->now;
    // The same value again does not mark the record as touched, though it needs the lock all the
    // same.
    if (std::memcmp(record.data() + offset_, characters.data(), width_) == 0)
        return;
    if (!cursor.detached)
        cursor.file->touch(cursor.number, *cursor.changed);
    std::memcpy(record.data() + offset_, characters.data(), width_);
}

void Field::store_number(double number)
{
    const std::string text = str(number, width_, decimals());
    // Stars from str() mean that the number does not fit: 1234.50 needs seven characters and
    // cannot go into a width of 5. The field then gets stars, and the number is kept aside as text
    // under the field's index.
    if (text.find('*') == text.npos)
        return store(text);
    const std::string failure = "Liczba "_t + str(number) + " nie mies`ci sie` w polu "_t + std::string{name()} + " tabeli "_t +
                                std::string{table_->name()} + ".";
    Cursor& cursor = Cursor::of(*table_);
    if (cursor.detached && !std::isfinite(number)) // it has no digits to keep
        throw TableError{failure};
    // Has to come before the next line: without a lock store() throws, and `changed` would be null
    // there.
    store(std::string(width_, '*'));
    (cursor.detached ? cursor.memos : cursor.changed->memos)[index_] = str(number);
    if (!cursor.detached)
        cursor.file->spoil(failure);
}

std::string_view Field::digits() const
{
    const std::string_view text = stored();
    // Only stars lead to the text kept aside, so an entry left by an earlier, wider number is
    // ignored once a fitting one is stored.
    if (text[0] != '*')
        return text;
    const Cursor& cursor = Cursor::of(*table_);
    const detail::Memos& aside = cursor.changed ? cursor.changed->memos : cursor.memos;
    const auto found = aside.find(index_);
    return found == aside.end() ? text : found->second;
}

std::string Field::as_text() const
{
    return type() == 'M' ? static_cast<const MemoField&>(*this)() : std::string{type() == 'N' ? digits() : stored()};
}

void Field::from_text(std::string_view text)
{
    // The casts here, in as_text() and in empty() rely on the type letter: M, D and L are each
    // given by one class only.
    switch (type()) {
    case 'M':
        static_cast<MemoField&>(*this) = text;
        break;
    case 'N':
        store_number(number_from(text));
        break;
    case 'D':
        // Ten characters are taken as a written date, anything else as the key of eight that
        // as_text() gives, so a copied value is read back.
        static_cast<DateField&>(*this) = text.size() == 10 ? Date::from_text(text) : Date::from_key(text);
        break;
    default:
        store(fit(text, width_));
    }
}

bool Field::empty() const
{
    switch (type()) {
    case 'N':
        return number_from(digits()) == 0;
    case 'L':
        return !static_cast<const FlagField&>(*this)();
    case 'M':
        return blank(as_text());
    default:
        return blank(stored());
    }
}

std::string TextField::operator()() const
{
    return std::string{stored()};
}

TextField& TextField::operator=(std::string_view text)
{
    store(fit(text, width_));
    return *this;
}

std::string MemoField::operator()() const
{
    const Cursor& cursor = Cursor::of(*table_);
    // Outside a detached record the memo comes from the file, which may only be asked when the
    // cursor stands on a record; without one the text is empty.
    if (!cursor.detached)
        return cursor.record ? cursor.file->memo(cursor, index_) : std::string{};
    const auto found = cursor.memos.find(index_);
    return found == cursor.memos.end() ? std::string{} : found->second;
}

MemoField& MemoField::operator=(std::string_view text)
{
    Cursor& cursor = Cursor::of(*table_);
    // Compared before the lock is checked, so assigning an equal text is allowed without one,
    // unlike in store().
    if ((*this)() == text)
        return *this;
    if (cursor.detached) {
        cursor.memos[index_] = text;
        return *this;
    }
    if (!cursor.changed)
        throw std::logic_error{"field " + std::string{name()} + " of " + cursor.shape->name + " is written without a lock"};
    cursor.changed->memos[index_] = text;
    cursor.file->touch(cursor.number, *cursor.changed);
    return *this;
}

// Most amounts of a wide table are blank or zero, and sums over a year read millions of them.
Money MoneyField::operator()() const
{
    const std::string_view text = stored();
    if (is_plain_zero(text))
        return zero_zl;
    // Whole grosze avoid the way through a double. Other forms, such as stars with the number kept
    // aside, are parsed and rounded.
    const auto grosze = grosze_in(text);
    return grosze ? Money::from_grosze(*grosze) : round2(number_from(digits()));
}

MoneyField& MoneyField::operator=(Money amount)
{
    store_number(amount);
    return *this;
}

double NumberField::operator()() const
{
    return number_from(digits());
}

NumberField& NumberField::operator=(double number)
{
    store_number(number);
    return *this;
}

int WholeField::operator()() const
{
    // The cast cuts decimals off and does not round.
    return static_cast<int>(number_from(digits()));
}

WholeField& WholeField::operator=(int number)
{
    store_number(number);
    return *this;
}

Date DateField::operator()() const
{
    return Date::from_key(stored());
}

DateField& DateField::operator=(Date date)
{
    store(date.key());
    return *this;
}

bool FlagField::operator()() const
{
    // Four letters count as true, and a blank or any other character as false; assignment writes
    // only T or F.
    return std::string_view{"TtYy"}.find(stored()[0]) != std::string_view::npos;
}

FlagField& FlagField::operator=(bool flag)
{
    store(flag ? "T" : "F");
    return *this;
}

}
