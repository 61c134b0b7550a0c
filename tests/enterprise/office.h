// An office with several enterprises, as the supervisor program sees it. The first one is there already.
#pragma once

#include "enterprise/registration.h"
#include "suite/program.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

struct Office : testing::Test, Installation {
    Office()
    {
        // Set before a test body runs; a test about another program overwrites it there.
        dorva::qenconfig = std::string{dorva::program::supervisor};
        dorva::p_query = 1;
    }

    // Its number; blank when it could not be added.
    static std::string add(dorva::Text skrot)
    {
        auto data = dorva::detached(dorva::table::Przeds{});
        data.skrot = skrot;
        data.nazwa = skrot + " Sp. z o.o.";
        // Tests rely on these books, for example where an establishment shows the parameters of
        // its enterprise.
        data.forma_ksg = "0";
        dorva::table::Przeds added;
        return dorva::add_enterprise(added, data) ? added.przeds() : std::string{};
    }
    static std::string add_establishment(std::string_view przeds, dorva::Text skrot)
    {
        // Opened in the folder of the enterprise, so that enterprise must have been added before.
        dorva::table::Zaklad added{dorva::enterprise_folder(przeds)};
        auto data = dorva::detached(added);
        data.przeds = przeds;
        data.skrot = skrot;
        // The namespace is needed: without it the name would find this member function instead of
        // the one that stores.
        return dorva::add_establishment(added, data) ? added.zaklad() : std::string{};
    }

    static std::string numbers() // of all that are registered
    {
        dorva::Lines all;
        // A table object of its own leaves the shared `przeds` where the test has placed it.
        dorva::table::Przeds each;
        for (dorva::Range range = each.by_number.range(); range.next();)
            all.push_back(dorva::trim(each.przeds()));
        return dorva::join(all, " ");
    }
    static std::string symbols(std::string_view przeds)
    {
        // Symbols are one character each and need no separator: "01" means establishments 0 and 1.
        std::string all;
        dorva::table::Zaklad each{dorva::enterprise_folder(przeds)};
        for (dorva::Range range = each.by_symbol.range(przeds); range.next();)
            all += each.zaklad();
        return all;
    }
};
