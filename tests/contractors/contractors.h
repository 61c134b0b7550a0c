// Contractors for tests, numbered from 1 behind the built-in one.
#pragma once

#include "contractors/contractors.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

// Fills the contractor table for tests and tells which row the cursor is on. One call of add
// appends its rows in a single transaction, and the numbering runs on from call to call.
struct Contractors : testing::Test, Installation {
    Contractors() { dorva::p_query = 1; }

    struct Given {
        dorva::Text skrot, nazwa{};
        bool regular = true;
        std::string_view nip{}, numer{}, tel{};
        dorva::Text miasto{};
    };
    void add(std::initializer_list<Given> contractors)
    {
        using dorva::kontrahe;
        dorva::Transaction change;
        for (const Given& given : contractors) {
            ASSERT_TRUE(change.append(kontrahe));
            kontrahe.przeds = dorva::p_przds();
            // The counter is raised before use and padded to six characters, so the first row gets
            // "     1", the form in which tests seek it.
            kontrahe.kontrahent = dorva::fit_right(std::to_string(++count_), 6);
            kontrahe.skrot = given.skrot;
            kontrahe.nazwa = given.nazwa;
            kontrahe.wybrany = given.regular;
            kontrahe.nip = given.nip;
            kontrahe.numer = given.numer;
            kontrahe.tel = given.tel;
            kontrahe.miasto = given.miasto;
            kontrahe.grupa = "1";
        }
        // A failed ASSERT returns from add alone; the caller runs on.
        ASSERT_TRUE(change.commit());
        kontrahe.leave();
    }

    // Short code of the contractor under the cursor.
    static std::string current() { return dorva::rtrim(dorva::kontrahe.skrot()); }

private:
    int count_ = 0;
};
