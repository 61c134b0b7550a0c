// Fields of a table. `()` gives the value on the cursor's record; assigning needs a locked record.
//
// A number that is too wide for its field is still read back as it was given, but cannot be stored: in a locked record it
// spoils the open change, whose commit() then refuses. Detached records and temporary tables just keep it.
#pragma once

#include "platform/table/key.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace dorva {

class Table;

class Field {
public:
    Field(const Field&) = delete;
    Field& operator=(const Field&) = delete;

    std::string_view name() const; // upper case
    char type() const;             // C, N, D, L or M
    int width() const;
    int decimals() const;
    Table& table() const { return *table_; }

    // The value as text of at least full width, whatever the type; text is read back into the type.
    std::string as_text() const;
    void from_text(std::string_view text);
    bool empty() const; // blank text, 0, no date, false

protected:
    Field(Table* table, std::string_view name, char type, int width, int decimals) noexcept;
    std::string_view stored() const; // the characters in the record
    std::string_view digits() const; // of a number, also of one that is too wide for the record
    void store(std::string_view characters);
    void store_number(double number);

    Table* table_;
    std::uint16_t index_;
    std::uint16_t offset_; // in the record
    std::uint8_t width_;
};

// Text of full width, blanks included; a longer text is cut, a shorter one filled.
class TextField : public Field {
public:
    TextField(Table* table, std::string_view name, int width) noexcept : Field{table, name, 'C', width, 0} {}
    std::string operator()() const;
    TextField& operator=(std::string_view text);
    TextField& operator=(const TextField& other) { return *this = other(); }
};

// Text of any length.
class MemoField : public Field {
public:
    MemoField(Table* table, std::string_view name) noexcept : Field{table, name, 'M', 10, 0} {}
    std::string operator()() const;
    MemoField& operator=(std::string_view text);
    MemoField& operator=(const MemoField& other) { return *this = other(); }
};

class MoneyField : public Field {
public:
    MoneyField(Table* table, std::string_view name, int width = 15) noexcept : Field{table, name, 'N', width, 2} {}
    Money operator()() const;
    MoneyField& operator=(Money amount);
    MoneyField& operator=(const MoneyField& other) { return *this = other(); }
    MoneyField& operator+=(Money amount) { return *this = (*this)() + amount; }
    MoneyField& operator-=(Money amount) { return *this = (*this)() - amount; }
};

// Rates, percentages, quantities.
class NumberField : public Field {
public:
    NumberField(Table* table, std::string_view name, int width, int decimals) noexcept : Field{table, name, 'N', width, decimals}
    {
    }
    double operator()() const;
    NumberField& operator=(double number);
    NumberField& operator=(const NumberField& other) { return *this = other(); }
};

class WholeField : public Field {
public:
    WholeField(Table* table, std::string_view name, int width) noexcept : Field{table, name, 'N', width, 0} {}
    int operator()() const;
    WholeField& operator=(int number);
    WholeField& operator=(const WholeField& other) { return *this = other(); }
};

class DateField : public Field {
public:
    DateField(Table* table, std::string_view name) noexcept : Field{table, name, 'D', 8, 0} {}
    Date operator()() const;
    DateField& operator=(Date date);
    DateField& operator=(const DateField& other) { return *this = other(); }
};

class FlagField : public Field {
public:
    FlagField(Table* table, std::string_view name) noexcept : Field{table, name, 'L', 1, 0} {}
    bool operator()() const;
    FlagField& operator=(bool flag);
    FlagField& operator=(const FlagField& other) { return *this = other(); }
};

}
