/*
 * Checks the register that ties together the codes one document has in several modules. The tests
 * write and read through the o_ functions and also count the records of the table, since the count
 * shows whether codes share a record. Operator, running program and establishment are globals
 * which those functions take up, so an assignment changes what the calls after it do.
 */
#include "records/references.h"

#include "suite/program.h"
#include "tables/odnosnik.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

using namespace module_code;

constexpr std::string_view invoice = "    12", entry = "   345", absent = "     7";

Money zloty(int amount)
{
    return Money::from_grosze(100 * amount);
}

struct References : testing::Test, Installation {
    References() { qenoperator = std::string{"anna"}; }
};

TEST_F(References, TieTheCodesOfOneDocumentTogether)
{
    ASSERT_TRUE(o_DodajOdnosnik(invoice, sales, zloty(100)));
    ASSERT_TRUE(o_DopiszOdnosnik(entry, vat, invoice, sales, zloty(250)));
    EXPECT_EQ(o_ZwrocOdnosnik(entry, sales, vat), invoice);
    // Six blanks mean that the record is there but has no code for that module; where no record is
    // found the answer is an empty string.
    EXPECT_EQ(o_ZwrocOdnosnik(invoice, accounting, sales), "      ") << "it has none";
    EXPECT_EQ(o_ZwrocSkod(entry, vat), sales);

    qenoperator = std::string{"jan"};
    // The greatest amount is kept: 100, then 250, and -5 leaves it at 250, while the operator
    // gives way to the last one.
    ASSERT_TRUE(o_DodajOdnosnik(invoice, sales, zloty(-5))); // once more
    EXPECT_EQ(table::Odnosnik{}.count(), 1u);
    EXPECT_EQ(o_ZwrocMaxKW(invoice, sales), zloty(250));
    EXPECT_EQ(trim(o_ZwrocOperatora(entry, vat)), "jan");
}

TEST_F(References, EndWithTheLastCodeOrAtOnce)
{
    const auto add = [] { return o_DodajOdnosnik(invoice, sales) && o_DopiszOdnosnik(entry, vat, invoice, sales); };
    ASSERT_TRUE(add());
    // With false this one code is blanked and the record stays for the other; it goes with its
    // last code.
    EXPECT_TRUE(o_UsunOdnosnik(invoice, sales, false));
    EXPECT_EQ(o_ZwrocOdnosnik(entry, sales, vat), "      ");
    EXPECT_TRUE(o_UsunOdnosnik(entry, vat, false));
    EXPECT_EQ(table::Odnosnik{}.count(), 0u);

    ASSERT_TRUE(add());
    // Without the false the whole record goes at once, though the sales code was still in it.
    EXPECT_TRUE(o_UsunOdnosnik(entry, vat));
    EXPECT_EQ(o_ZwrocSkod(invoice, sales), "");
}

TEST_F(References, AreSoughtByTheRunningProgramUnlessAModuleIsNamed)
{
    ASSERT_TRUE(o_DodajOdnosnik(entry));
    EXPECT_EQ(o_ZwrocSkod(entry, settlements), settlements);
    EXPECT_EQ(o_ZwrocSkod(entry, "RO"), settlements) << "no module, so the running program";
    EXPECT_EQ(o_ZwrocOdnosnik(entry, "RO"), "");

    qenconfig = std::string{program::supervisor}; // has no codes of its own
    EXPECT_FALSE(o_DodajOdnosnik(invoice));
    EXPECT_EQ(o_ZwrocSkod(entry), "");
    EXPECT_EQ(o_ZwrocSkod(entry, settlements), settlements);
}

TEST_F(References, AreNotMistakenForOthers)
{
    ASSERT_TRUE(o_DodajOdnosnik(invoice, sales, zloty(100))); // unknown to all other modules
    EXPECT_FALSE(o_DodajOdnosnik("", vat));
    // The record above has no VAT code, so a blank one has to be refused or it could match those
    // blanks.
    EXPECT_FALSE(o_UsunOdnosnik("      ", vat));
    EXPECT_FALSE(o_UsunOdnosnik(absent, sales));
    EXPECT_FALSE(o_DopiszOdnosnik(entry, vat, absent, sales));
    EXPECT_EQ(o_ZwrocMaxKW("    1", sales), std::nullopt);
    p_zkld = std::string{"1"}; // another establishment
    EXPECT_EQ(o_ZwrocMaxKW(invoice, sales), std::nullopt);
    // A new record starts from zero, so a negative amount leaves zero as the greatest.
    ASSERT_TRUE(o_DodajOdnosnik(invoice, sales, zloty(-1)));
    EXPECT_EQ(o_ZwrocMaxKW(invoice, sales), zero_zl);
    EXPECT_EQ(table::Odnosnik{}.count(), 2u);
}

}
}
