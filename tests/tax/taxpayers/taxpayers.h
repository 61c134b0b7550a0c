// The supervisor program in 2024 with the questions switched off, and taxpayers made without their form.
#pragma once

#include "platform/text/number.h"
#include "suite/program.h"
#include "tables/podatnik.h"
#include "tests/support/installation.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace dorva {

// Numbers are right-aligned in four characters; without the leading blanks they would not equal
// the stored ones.
inline constexpr std::string_view nowak = "   1", adamek = "   2";

struct Taxpayers : testing::Test, Installation {
    Taxpayers()
    {
        qenconfig = std::string{program::supervisor};
        p_query = 1;
        p_kontrpes = false;
        p_kontrnip = false;
    }
    // Fails a test whose script was not used up, for instance when an expected question never
    // came.
    void TearDown() override { EXPECT_TRUE(console.finished()); }

    // A failed ASSERT_TRUE leaves only this function, not the test that called it. The taxpayer
    // gets no monthly rows and no payer data.
    void add_taxpayer(std::string_view number, std::string_view surname, std::string_view first_name = "Jan")
    {
        Transaction change;
        ASSERT_TRUE(change.append(taxpayer));
        taxpayer.podatnik = number;
        taxpayer.nazwisko = surname;
        taxpayer.imie1 = first_name;
        ASSERT_TRUE(change.commit());
    }
    void add_two()
    {
        add_taxpayer(nowak, "Nowak");
        add_taxpayer(adamek, "Adamek", "Ewa");
    }

    table::Podatnik taxpayer;
};

}
