/*
 * Fills small declaration templates through str_dekl and compares the resulting text and messages
 * with exact strings. The fixture numbers its values from 1, and a field such as {{3,7,f}} picks
 * one by that number. filled() writes the template to the place str_dekl reads it from, while
 * told() queues the closing keys first and then returns just the messages of one action.
 */
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/print/job.h"
#include "tax/pages/declaration_templates.h"
#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct DeclarationTemplates : testing::Test {
    DeclarationTemplates()
    {
        make_folders("PIT\\");
        // count() + 1 is the next free position, so the first text gets 1, "@2" gets 8 and the
        // date gets 10.
        for (const PrintValue& value : std::initializer_list<PrintValue>{"  Nowak Jan ", 1'234'567.6, -1234.5, 12, 0, 0, 0, "@2",
                                                                         "{{1}} #001", Date{2020, 1, 2}})
            values[values.count() + 1] = value;
    }

    std::string filled(const std::string& text, const FieldStyle& style = {"999 999 999"})
    {
        EXPECT_TRUE(write_file("PIT\\2.G1", text));
        return join(str_dekl(" G1", 2, values, style).value_or(Lines{"nothing"}), "\n");
    }

    Lines told(int messages, const std::function<void()>& action)
    {
        const auto before = std::ssize(console.messages());
        // The script has to be complete before the action runs, with one Enter for each message
        // that waits to be closed.
        for (int message = 0; message < messages; ++message)
            console.press({key::enter});
        action();
        const Lines all = console.messages();
        return {all.begin() + before, all.end()};
    }

    MainFolder folder;
    ScriptedConsole console;
    FormValues values;
};

TEST_F(DeclarationTemplates, KeepTheSignOfLessThanAZloty)
{
    // An amount takes two positions, zloty and then grosze. The zloty part of -0.05 is 0, so the
    // minus has to survive on a zero.
    values.set_amount(1, round2(-0.05));
    values.set_amount(3, round2(0.05));
    values.set_amount(5, round2(-1.05));
    EXPECT_EQ(filled("{{1,4}}.{{2,2,g}}|{{3,4}}.{{4,2,g}}|{{5,4}}.{{6,2,g}}"), "  -0.05|   0.05|  -1.05");
}

TEST_F(DeclarationTemplates, FormatEachKindOfField)
{
    // A number too wide for its field becomes asterisks, while a text is cut. Values go in as they
    // are, so the "{{1}}" inside position 9 is not filled again.
    const std::pair<std::string, std::string> cases[]{
        {"{{1,7}}|{{1}}|{{1,11,n,P}}|{{1,12,,c}}", "Nowak J|Nowak Jan   |  Nowak Jan| Nowak Jan  "},
        {"{{2,11}}|{{2,10,x,l}}|{{2}}", "  1 234 568|1 234 568 |"},
        {"{{2,5}}|{{2,8,n}}|{{2,2,g}}", "*****|********|**"},
        {"{{3,12,f,p,2}}|{{3,7,f}}", "   -1 234.50| -1 235"},
        {"{{4,2}},{{5,2,g}}|{{6,2}},{{7,2,g}}", "12,00| 0,00"},
        {"[{{8,1,d}}][{{8,5,d}}]\r\n[{{8,1,d}}][{{4,1,d}}]", "[ ][X]\n[ ][ ]"},
        {"{{9}} {{4,2}}|{{10,3}}|~~", "{{1}} #001 12|   |~~"},
        {"z`{{;}}\r\nle\r\n", "z`le"_t},
        {"", "nothing"},
    };
    for (const auto& [text, page] : cases)
        EXPECT_EQ(filled(text), page);

    // A zero amount leaves blanks here, but the 00 grosze behind 12 zloty stay.
    EXPECT_EQ(filled("{{4,2}},{{5,2,g}}|{{6,2}},{{7,2,g}}|{{6,4,f,p,2}}", {.pl_dekl_zero = false}), "12,00|  ,  |    ");
    EXPECT_EQ(filled("{{2,8}}|{{3,8,f,p,1}}", {}), " 1234568| -1234.5");
    EXPECT_EQ(filled("{{1,11}}", {.czy_bold = true, .centrowanie = 1}), print::bold(" Nowak Jan "));
}

TEST_F(DeclarationTemplates, TellWhatIsWrong)
{
    EXPECT_EQ(told(1, [&] { EXPECT_FALSE(str_dekl("U", 1, values)); }),
              Lines{"Brak pliku \"PIT\\1.U\"potrzebnego do wydruku deklaracji."});
    EXPECT_EQ(told(2, [&] { EXPECT_EQ(filled("a{{11,5}}{{dev_x}}", {.czy_bold = true}), "a"); }).front(),
              "Z`le zdefiniowany numer indeksu w pliku \"2.G1\".\n{{11,5}}"_t);

    ASSERT_TRUE(create_new_file("dekltest"));
    const std::string narrow = "Z`le zdefiniowana szerokos`c` pola w pliku \"2.G1\".\n"_t;
    const std::string command = "Z`le wprowadzona komenda w pliku \"2.G1\".\n"_t;
    // {{1,12}} just fits and tells nothing. 1234567.6 is shown as "1 234 568", so {{2,8}} is one
    // short. {{4,1,d}} tells twice, which makes six messages.
    EXPECT_EQ(told(6, [&] { filled("{{1,12}}{{1,11}}{{2,8}}{{4,5,f,p,0}}{{4,1,d}}{{10,8}}"); }),
              (Lines{narrow + "{{1,11}}\nWymagana szerokos`c` to co najmniej 12 znako`w."_t,
                     narrow + "{{2,8}}\nWymagana szerokos`c` to co najmniej 9 znako`w."_t,
                     "Z`le zdefiniowana ilos`c` miejsc po przecinku pola w pliku \"2.G1\".\n{{4,5,f,p,0}}\n"_t +
                         "Wymagana wartos`c` to co najmniej jeden."_t,
                     "Dane umieszczone w tablicy \"DANE\" sa` bl`e`dne\npole: {{4,1,d}}"_t, command + "{{4,1,d}}",
                     command + "{{10,8}}"}));
}

}
