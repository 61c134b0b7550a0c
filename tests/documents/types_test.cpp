#include "documents/types.h"

#include "documents/attributes.h"
#include "documents/numbering.h"
#include "documents/vat_registers.h"
#include "platform/text/number.h"
#include "tables/catalogue.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct Types : testing::Test, Installation {
    Types() { p_query = 1; }

    // A type of this or another establishment as it is stored; blank when there is none.
    static table::Dokument type(std::string_view symbol, std::string_view zaklad = "0")
    {
        table::Dokument found;
        find_document_type(found, p_przds(), zaklad, symbol);
        return found;
    }

    static void add(std::string_view symbol, std::string_view kind = "", std::string_view number = "")
    {
        table::Dokument added;
        Transaction change;
        ASSERT_TRUE(change.append(added));
        added.take(detached(type("Fa ")));
        added.dokument = symbol;
        added.dorvowy = false;
        added.rodz_ewid = kind;
        added.nr_ewid = number;
        ASSERT_TRUE(change.commit());
    }

    // Keys in the editor, on the type.
    void edit(std::string_view symbol, std::initializer_list<int> keys)
    {
        console.press({key::f10}).type(trim(symbol)).press(keys).press({key::esc});
        edyc_dok();
        EXPECT_TRUE(console.finished());
    }
};

TEST_F(Types, AreDefinedInOneForm)
{
    _brv_vat = true;
    console.press({key::ins})
        .type("Fa ") // is there already
        .press({key::enter, key::enter, key::home})
        .type("Fu2")
        .press({key::enter})
        .type("Usl`ugi"_t)
        .press({key::enter})
        .type("17")
        .press({key::enter}) // the attributes open by themselves
        .press({key::down, key::right, key::right, key::right, key::down, key::right, key::ctrl_w})
        .press({key::enter, key::f2})
        .look([&] { EXPECT_TRUE(console.shows("Wybierz pierwszy format dokumentu")); })
        .press({key::enter, key::enter, key::enter, key::f2, key::home, key::enter}) // the first kind of VAT register
        .press({key::enter, key::enter, key::enter, key::home})
        .type("US/***/!!!!   ")
        .press({key::ctrl_w, key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished());

    const table::Dokument stored = type("Fu2");
    EXPECT_EQ(stored.nazwa_dok(), fit("Usl`ugi"_t, 20));
    EXPECT_EQ(stored.nr_dow_os(), 17);
    EXPECT_EQ(stored.oper_kier() + stored.magazyn() + stored.rozrach() + stored.vat(), "s310");
    EXPECT_EQ(stored.rodz_fa(), "tw");
    EXPECT_EQ(stored.rodz_ewid() + stored.nr_ewid() + trim(stored.opis_ewid()), "FV  9" + "Usl`ugi"_t);
    EXPECT_EQ(trim(stored.szablon()), "US/***/!!!!");
    EXPECT_FALSE(stored.dorvowy());
}

// While the form is open, another station numbers a document of the type.
TEST_F(Types, KeepTheNumbersGivenWhileTheyAreEdited)
{
    const auto give = [](int number) {
        table::Dokument given = type("Fa ");
        Transaction change;
        ASSERT_TRUE(issue_number(change, given, number, [] { return false; }) && change.commit());
    };
    console.press({key::f10}).type("Fa").press({key::f4}).type("Sprzedax`"_t).look([&] { give(12); }).press({key::ctrl_w});
    console.press({key::f4, key::enter}).type("5").look([&] { give(13); }).press({key::ctrl_w});
    console.look([&] { EXPECT_EQ(type("Fa ").nr_dow_os(), 5) << "as the user wanted it"; }).press({key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished()) << join(console.messages(), "\n") << join(console.rows(), "\n");
    EXPECT_EQ(trim(type("Fa ").nazwa_dok()), "Sprzedax`VAT"_t);
}

}
