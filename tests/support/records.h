// Records that screens outside the library would write, their fields given as texts.
#pragma once

#include "tests/support/installation.h"

#include <gtest/gtest.h>

using FieldTexts = std::initializer_list<std::pair<std::string_view, std::string>>;

// A record of this establishment, unless the values say otherwise.
inline void add(dorva::Table&& record, FieldTexts values)
{
    dorva::Transaction change;
    ASSERT_TRUE(change.append(record));
    for (const FieldTexts each : {FieldTexts{{"przeds", dorva::p_przds()}, {"zaklad", dorva::p_zkld()}, {"filt", "11"}}, values})
        for (const auto& [name, value] : each)
            if (dorva::Field* field = record.field(name))
                field->from_text(value);
    ASSERT_TRUE(change.commit());
}

inline void change(dorva::Table& record, FieldTexts values)
{
    dorva::Transaction change;
    ASSERT_TRUE(change.lock(record));
    for (const auto& [name, value] : values)
        record.field(name)->from_text(value);
    ASSERT_TRUE(change.commit());
}
