// Records that screens outside the library would write, their fields given as texts.
#pragma once

#include "tests/support/installation.h"

#include <gtest/gtest.h>

#include <map>

using Fields = std::map<std::string, std::string>;

inline Fields of_this_establishment()
{
    return {{"przeds", dorva::p_przds()}, {"zaklad", dorva::p_zkld()}, {"filt", "11"}};
}

// The usual values go first, to those of their fields that the table has.
inline void add(dorva::Table& record, const Fields& values, const Fields& usual = of_this_establishment())
{
    dorva::Transaction change;
    ASSERT_TRUE(change.append(record));
    for (const Fields& some : {usual, values})
        for (const auto& [name, value] : some)
            if (dorva::Field* field = record.field(name))
                field->from_text(value);
    ASSERT_TRUE(change.commit());
}

template <class Row> Row put(const Fields& values)
{
    Row record;
    add(record, values);
    return record;
}

inline void change(dorva::Table& record, const Fields& values)
{
    ASSERT_TRUE(dorva::change_record(record, [&] {
        for (const auto& [name, value] : values)
            record.field(name)->from_text(value);
    }));
}

template <class Row> void change_first(const Fields& values)
{
    Row record;
    ASSERT_TRUE(record.all().first());
    change(record, values);
}
