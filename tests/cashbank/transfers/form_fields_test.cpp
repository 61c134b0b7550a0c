/*
 * Checks how przyg_dane spreads the data of one transfer over the numbered fields of a bank form.
 * The fixture holds one set of data that a test may alter, and at() picks fields by position and
 * joins them with bars, so that an expected text shows both contents and places.
 */
#include "cashbank/transfers/form_fields.h"

#include "records/identifiers.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct Fields : testing::Test {
    ~Fields() override { pro.release(); }

    // The fields at some positions, counted from 1.
    std::string at(FormLayout layout, std::initializer_list<std::size_t> positions, const FormOptions& options = {}) const
    {
        const auto fields = przyg_dane(layout, data, options);
        Lines texts;
        // Blanks are cut on the right only, so the padding that aligns amounts and accounts
        // remains visible. A position beyond the layout throws from at().
        for (const std::size_t position : positions)
            texts.push_back(rtrim(fields.at(position - 1).text));
        return join(texts, "|");
    }

    FormData data{.payee = "Hurtownia Artykulow Metalowych Gwozdz",
                  .payer = "Alfa",
                  .title = Lines{" a ", "b", "c"},
                  .payer_nip = "5260250995",
                  .payee_account = "12-34567890-123456-2700-11",
                  .payer_account = "34567890-123456",
                  .kwota = round2(1205.3),
                  .data = "15.05.2024"};
};

TEST_F(Fields, AreAsManyAsTheLayoutTakes)
{
    int layout = 0;
    for (const std::size_t count : {15, 30, 46, 60, 30, 30, 24, 28})
        EXPECT_EQ(przyg_dane(FormLayout{++layout}, data).size(), count);
}

TEST_F(Fields, StandInTheOrderOfTheLayout)
{
    // The first two digits of the payee's account have a field of their own. The payer's account
    // loses its dash and is set right in 16 places. The third title line, c, finds no field here.
    EXPECT_EQ(at(FormLayout::one, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}),
              "Hurtownia Artykulow|Metalowych Gwozdz|12|34567890123456-2700-11||@1|||     1205,30|  34567890123456|Alfa||a|b|");
    // The account is broken after a dash, 12 34567890-123456- and then 2700-11, and its first part
    // comes again in field 24.
    EXPECT_EQ(at(FormLayout::with_stubs, {1, 3, 5, 8, 14, 17, 24}),
              "12 34567890-123456-|2700-11|Hurtownia Artykulow|Metalowych Gwozdz|     1205,30|Alfa|12 34567890-123456-");
    EXPECT_EQ(at(FormLayout::four, {2, 7, 15, 26, 28}), "Hurtownia Artykulow|12|@1|a|b");
    EXPECT_EQ(at(FormLayout::complete, {1, 3, 5}, {.bez_myslnik = true}),
              "Hurtownia Artykulow Metalowych Gwozdz|1234567890123456270011|W");
}

TEST_F(Fields, FollowTheSettings)
{
    pro_nip = true;
    pro_just = 1;
    // For a deposit the mark moves from field 6 to 7, and field 10 has the amount digit by digit,
    // 1 2 0 5 and 3 0, in place of the payer's account.
    EXPECT_EQ(at(FormLayout::one, {6, 7, 8, 9, 10, 11}, {.is_deposit = true, .druk_waluty = true}),
              "|@1|PLN|  1205,30|je dw ze pi zl` tr ze gr|"_t + daj_nip("5260250995") + " Alfa");
    data.payee_account = "12 3456 7890 1234 5678 9012 3456";
    EXPECT_EQ(at(FormLayout::one, {3, 4, 5}), "12| 3456 7890 1234 5678 9012| 3456");
}

TEST_F(Fields, NameThePayerOfATaxByTheFirstIdentifierThereIs)
{
    data.payer_nip = "526-025-09-95";
    // A small n counts as N and gives bare digits. R has no number in this data, so it falls back
    // to the tax number as written, just as an empty kind does; X keeps its letter with an empty
    // number.
    for (const auto& [kind, expected] : {std::pair{"n", "5260250995|N"},
                                         {"P", "44051401359|P"},
                                         {"R", "526-025-09-95|N"},
                                         {"", "526-025-09-95|N"},
                                         {"X", "|X"}}) {
        data.tax = FormData::Tax{.pesel = "44051401359", .identifier = kind};
        EXPECT_EQ(at(FormLayout::tax_one, {10, 11}), expected);
    }
}

}
}
