// How the banks' dialects of MT940 differ. Only the reader needs this header.
#pragma once

#include "cashbank/statements/mt940.h"

#include <stdexcept>

namespace dorva::mt940 {

inline constexpr char no_break_space = '\xFF';

// A line that begins with a tag such as ":61:", and the lines that continue it.
struct Field {
    std::string tag; // without the colons
    Lines lines;     // the first one without the tag
    int line_number;

    const std::string& text() const { return lines.front(); }
};

// One transaction: a field 61, and the fields 86 that describe it.
struct Entry {
    Date day{};
    Money amount{};
    std::string type{};       // the three characters behind the type letter
    std::string references{}; // the rest of the line
    std::vector<const Field*> details{};
    const Field* next = nullptr; // the field that follows it
};

// Thrown to end the reading, with the message for the user.
struct Fault : std::runtime_error {
    explicit Fault(Lines message) : std::runtime_error{join(message, " ")}, message{std::move(message)} {}
    Lines message;
};
Fault fault_in_line(int line_number, Lines what, std::string_view label = "Linia nr: ");
Fault details_without_entry(const Field& details);

struct Header {
    enum class EmptyLines { none, one, any };
    std::string_view line{}; // empty: any line will do
    EmptyLines before = EmptyLines::none;
    std::string_view bank{};
    Text missing{};
};

// The texts of a transaction stand in sub-fields: a separator, a code of two digits, a value.
struct SubField {
    std::string code, value;
};
using SubFields = std::vector<SubField>;

struct Layout {
    enum class Joined { directly, by_bars, in_slots }; // in slots: every code has its place between bars, used or not
    char separator;
    bool one_per_line;                // then a separator inside a line is a character of the value
    std::string_view description;     // each of these is a list of codes
    std::size_t description_offset{}; // the description begins behind a code of the bank's
    std::string_view title;
    Joined title_joined;
    std::string_view name, account;
    bool trimmed = false; // the parts of title and name
};

// A transaction whose texts have been gathered, while its bank's own rules are applied.
struct Booking {
    const Entry& entry;
    const SubFields& parts;
    const Statement& statement;
    const Account& account;
    Operation operation;
    std::optional<Operation> charge{};
};

struct Variant {
    Encoding encoding;
    Header header;
    std::string_view number_tag = "28C";
    std::size_t number_length = std::string::npos;
    Layout layout;
    Lines (*details)(const Entry&); // checks the fields 86, and gives the lines that hold the sub-fields
    void (*complete)(Booking&) = nullptr;
    bool (*is_remark)(const Entry&) = nullptr;        // an entry that only informs, and is no operation
    std::string (*reference)(const Entry&) = nullptr; // names a transaction in messages
    bool refuses_early_details = true;                // a field 86 before the first transaction
    bool marks_empty_sub_fields = false;              // by a no-break space at their start, which for other banks is a blank
    std::string_view mark_line_label = "Linia nr: ";
    Text no_mark = R"(Brak okres`lenia rodzaju kwoty: "C", "D", "RC" lub "RD")"_t;
    Text no_type = R"(Brak kodu ksie`gowania (znak "N"))"_t;
};
const Variant& variant_of(int typwycbank);

// Adds the operation of an entry to the statement, and behind it the charge for it when the bank tells one.
void book(Statement& statement, const Entry& entry, const Account& account);

}
