// Rates for tests: buying 4.1, selling 4.3, and so on.
#pragma once

#include "currency/rate_entry.h"
#include "tables/waluty.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

struct Rates : testing::Test, Installation {
    // A rate of the national bank, or of another one.
    void add(std::string_view currency, dorva::Date day, double middle, std::string_view bank = "NBP")
    {
        dorva::table::Waluty record;
        dorva::RateEntry rate{
            {.currency = std::string{currency}, .day = day, .buy = middle - 0.1, .sell = middle + 0.1, .middle = middle}};
        rate.nbp = bank == "NBP";
        rate.bank = bank;
        ASSERT_TRUE(dorva::store(record, rate, true));
    }
};
