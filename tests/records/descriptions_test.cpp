#include "records/descriptions.h"

#include "suite/enterprise_folder.h"
#include "tables/fk_nagl.h"
#include "tables/opis.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/zest_sam.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

constexpr std::string_view no_year = "";

struct Descriptions : testing::Test, Installation {
    Descriptions() { p_query = 1; }

    static void add(std::string_view year, std::initializer_list<Text> texts, std::string_view folder = {})
    {
        table::Opis added{folder};
        Transaction change;
        for (const Text text : texts) {
            const auto code = free_code(added);
            ASSERT_TRUE(code && change.append(added));
            added.opis = *code;
            added.opis_zdarz = text;
            added.rok = year;
        }
        ASSERT_TRUE(change.commit());
    }

    // "   7 Czynsz 2024;..." by code; a star for those carried on.
    static std::string all(std::string_view folder = {})
    {
        std::string found;
        table::Opis one{folder};
        for (Range by_code = one.by_code.range(); by_code.next();)
            found += trim(one.opis()) + ' ' + trim(one.opis_zdarz()) + ' ' + trim(one.rok()) + (one.nieuzywane() ? "*;" : ";");
        return found;
    }

    static void use_in(Table& table, std::string_view code)
    {
        Transaction change;
        ASSERT_TRUE(change.append(table));
        table.field("opis")->from_text(code);
        ASSERT_TRUE(change.commit());
    }
};

TEST_F(Descriptions, AreKeptInTheRegister)
{
    console.look([&] { EXPECT_TRUE(console.shows("Lista opiso`w zdarzen` gospodarczych jest pusta !"_t)); })
        .press({key::enter})
        .type("Zakup materialo`w"_t)
        .press({key::enter, key::ins})
        .type("Czynsz")
        .press({key::ctrl_w, key::ins})
        .press({key::enter}) // a blank one is refused
        .type("Czynsz")
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Opis zdarzenia zostal` jux` wprowadzony !"_t)); })
        .press({key::enter, key::esc})
        .type("cz")
        .press({key::f4, key::ctrl_w, key::f4, key::end}) // as it was, then another text
        .type(" biura")
        .press({key::ctrl_w, key::esc});
    edit_opis();
    EXPECT_TRUE(console.finished()) << join(console.rows(), "\n");
    EXPECT_EQ(all(), "1 Zakup materialo`w ;2 Czynsz biura ;"_t);
}

}
}
