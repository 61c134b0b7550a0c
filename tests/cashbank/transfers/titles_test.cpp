/*
 * Checks how document numbers are put into a transfer title, in one line or in four, and where the
 * text is cut. Seventeen documents are stored, and each case takes the first few.
 */
#include "cashbank/transfers/titles.h"

#include "tables/rozrach.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(Titles, NameThePaidDocumentsAsFarAsThereIsRoom)
{
    Installation installation;
    std::vector<RecordNumber> all;
    table::Rozrach document;
    Transaction change;
    for (int number = 10; number < 27; ++number) {
        ASSERT_TRUE(change.append(document));
        document.dokument = "Fz ";
        document.nr_dowodu = "  " + std::to_string(number) + "/024";
        all.push_back(document.number());
    }
    ASSERT_TRUE(change.commit());
    const std::span documents{all};

    EXPECT_EQ(getZaCo({}), "Zapl`ata:"_t);
    EXPECT_EQ(getZaCo(documents.first(5)), "Zapl`ata:Fz -10/024,Fz -11/024,Fz -12/024,Fz -13/024,Fz -14/024"_t);
    // Five documents make 62 characters and stand whole; with a sixth the title is cut to 60, dots
    // included.
    EXPECT_EQ(getZaCo(documents.first(6)), "Zapl`ata:Fz -10/024,Fz -11/024,Fz -12/024,Fz -13/024,Fz -1..."_t);

    // Up to four documents go to the last line alone.
    EXPECT_EQ(getZaCo_lines(documents.first(2)), (Lines{"", "", "", "Fz -10/024,Fz -11/024"}));
    EXPECT_EQ(getZaCo_lines(documents.first(5)), (Lines{"Fz -10/024,Fz -11/024,Fz -12/024,Fz -13/024", "", "", "Fz -14/024"}));
    // Three lines take 10 to 21 and the last one 22 to 25; the dots stand for 26.
    EXPECT_EQ(getZaCo_lines(documents).back(), "Fz -22/024,Fz -23/024,Fz -24/024,Fz -25/024...");

    for (const RecordNumber number : documents.first(3))
        ASSERT_TRUE(document.go(number) && change_record(document, [&] { document.nr_dowodu = "1234/05/2024"; }));
    // Four documents still keep to the last line, however long their numbers, and it is cut to 50
    // characters with the dots.
    EXPECT_EQ(getZaCo_lines(documents.first(4)), (Lines{"", "", "", "Fz -1234/05/2024,Fz -1234/05/2024,Fz -1234/05/2..."}));
}
