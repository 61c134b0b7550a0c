// Fields whose names differ in a number.
#pragma once

#include "platform/table/field.h"

#include <string>
#include <utility>

namespace dorva {

// przych[3] is the field PRZYCH_3:
//
//     NumberedFields<MoneyField, 0, 9> przych{this, "przych_"};
template <class F, int first, int last> class NumberedFields {
public:
    template <class... Size>
    NumberedFields(Table* table, std::string_view stem, Size... size)
        : NumberedFields{std::make_integer_sequence<int, last - first + 1>{}, table, std::string{stem}, size...}
    {
    }

    F& operator[](int number) { return fields_[number - first]; }
    const F& operator[](int number) const { return fields_[number - first]; }

private:
    template <int... offset, class... Size>
    NumberedFields(std::integer_sequence<int, offset...>, Table* table, const std::string& stem, Size... size)
        : fields_{F{table, stem + std::to_string(first + offset), size...}...}
    {
    }

    F fields_[last - first + 1];
};

// A field and its numbered companions: konto() is KONTO, konto[3] is KONTO3, konto[0] is KONTO again.
template <class F, int last> class FieldAndNumbered : public F {
public:
    template <class... Size>
    FieldAndNumbered(Table* table, std::string_view name, Size... size) : F{table, name, size...}, further_{table, name, size...}
    {
    }
    using F::operator=;

    F& operator[](int number) { return number == 0 ? *this : further_[number]; }
    const F& operator[](int number) const { return number == 0 ? *this : further_[number]; }
    static constexpr int count = last + 1;

private:
    NumberedFields<F, 1, last> further_;
};

}
