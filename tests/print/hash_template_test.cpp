/*
 * Prints small templates whose # marks are replaced by numbered fields, and compares the pages or
 * messages that result.
 */
#include "platform/print/hash_template.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"

#include "tests/print/printout.h"

namespace dorva {
namespace {

TEST(HashTemplate, PrintsEachKindOfValue)
{
    const MainFolder folder;
    ScriptedConsole console;
    const HashFields fields{{1, {PrintValue{"Bar #001 "}}},
                            {2, {PrintValue{round2(1234.5)}}},
                            {3, {PrintValue{round2(-1234.5)}, "999 999.99"}},
                            {4, {Lines{"a", "b"}}},
                            {5, {[] {
                                 return PrintValue{Date{2024, 5, 15}};
                             }}},
                            {6, {PrintValue{true}}},
                            {7, {PrintValue{-12}}}};
    // Nothing is printed for #000, #abc, #006 and #099. The #001 inside field 1's own value stays
    // as it is, and so does #007 on the line where field 4 spreads over two lines. Output ends at
    // the line with ~~.
    ASSERT_TRUE(write_file("wzor.txt", "#001|#2  |#003|#005\r\n#000#abc#006#099{{1}} #7\r\nx: #004 #007\r\nkoniec ~~\r\n#001"));
    EXPECT_EQ(pages_of([&](PrintJob& job) { EXPECT_TRUE(drukuj_hashe(job, "wzor.txt", fields)); }),
              Lines{"Bar #001 |1234.50|-1 234.50|15.05.2024\n{{1}} -12\nx: a #007\n   b\n"});

    ASSERT_TRUE(write_file("pusty.txt", "uwagi ~~\r\ndalej"));
    console.press({key::enter});
    pages_of([&](PrintJob& job) {
        // An empty job would be refused by print_out, which pages_of expects to succeed; the two
        // templates below add nothing.
        job.line("");
        EXPECT_FALSE(drukuj_hashe(job, "pusty.txt", fields));
        EXPECT_FALSE(drukuj_hashe(job, "brak.txt", fields));
    });
    // The template that ends on its first line fails without a message, so one Enter is enough.
    EXPECT_EQ(console.messages(), Lines{"Brak pliku \"brak.txt\"."});
}

}
}
