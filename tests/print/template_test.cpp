/*
 * Checks how a template file is read, filled and printed. The fixed answers of value() stand in
 * for real data, so an expected line can be worked out by hand from the template line, the kind
 * and those answers. A test writes its files into the main folder first and then builds a Template
 * by file name; complaints go to the scripted console, where the last test reads them.
 */
#include "platform/print/template.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"

#include "tests/print/printout.h"

namespace dorva {
namespace {

class TemplateTest : public testing::Test {
protected:
    static std::optional<std::string> value(const TemplateCode& code)
    {
        // Empty and missing are different answers: an empty text removes the code from the line,
        // while no value leaves it as typed, as with #77.
        switch (code.number) {
        case 0:
        case 9:
            return "";
        case 1:
            return "AB";
        case 2:
            return "dl`uga wartos`c`"_t;
        case 3:
            return "x#01\ny\nz"; // a value is not searched for codes
        default:
            return {};
        }
    }

    MainFolder folder_;
    ScriptedConsole console_;
};

TEST_F(TemplateTest, FillsLinesByTheRulesOfItsKind)
{
    using Marks = TemplateKind::Marks;
    struct Case {
        TemplateKind kind;
        std::string line, filled;
    };
    // With overwriting, a value takes the place of the characters under it: "#01" becomes "AB ",
    // and the thirteen characters of code 2 cover the three of "#02" and ten of the dots. With
    // three digits, "#1  " is one code, so its two blanks vanish as well. Hiding blanks the label
    // before an empty 09, but the label before 00 stays.
    const Case cases[]{
        {{}, "Od #01, do #02.", "Od AB, do dl`uga wartos`c`."},
        {{}, "#77 #ab #", "#77 #ab #"},
        {{.marks = Marks::three_digits}, "#001-#1  -#", "AB-AB-#"},
        {{.overwrites = true}, "#01.....|#02.............|#09|", "AB .....|dl`uga wartos`c`...|   |"},
        {{.overwrites = true, .drops_empty = true, .ends_with_code = true}, "a#09b#01cde", "abAB "},
        {{.ends_with_code = true, .hides_empty = true}, "Dni: #09Kwota: #00reszta", "     Kwota: "},
        {{.ends_with_code = true}, "bez kodu", ""},
        {{.marks = Marks::braces}, "{{DEV_B_ON}}{{1,5,n}}{{dev_b_off}}{{dev_pica}}#01", print::bold("AB") + "#01"},
        {{.marks = Marks::braces}, "{{1}} }} {{1}}", "AB }} {{1}}"},
    };
    ASSERT_TRUE(write_file("wzor.txt", "x\r\n~~"));
    for (const Case& example : cases)
        EXPECT_EQ(Template("wzor.txt", example.kind).filled(example.line, value), Lines{display(example.filled)}) << example.line;
    // Further lines of a value start under its first one: the second y stands in column 9, after
    // "a x#01 b ".
    EXPECT_EQ(Template("wzor.txt", {}).filled("a #03 b #03", value), (Lines{"a x#01 b x#01", "  y      y", "  z      z"}));
}

TEST_F(TemplateTest, PrintsItsParts)
{
    // The mark {{;}} at the end of a line joins the next line to it, also in a kind with hash
    // codes. Text after ~~ is not printed.
    ASSERT_TRUE(write_file("NOTA.TXT", "Nag\tl`o`wek\r\n\r\nci{{;}}\r\na`g #01\r\n~~\r\nKoniec\r\n~~ uwagi"));
    const Template form{"nota.txt", {}};
    ASSERT_TRUE(form);
    EXPECT_EQ(pages_of([&](PrintJob& job) {
                  form.print(job, value);
                  form.print(job, value, 1);
              }),
              Lines{"Nag        l`o`wek\n\ncia`g AB\nKoniec\n"_t});
}

TEST_F(TemplateTest, ReadsWhatAnyEditorWrites)
{
    const std::string text = "Wpl`acaja`cy \"Z`ro`dl`o\" - gdzie?"_t;
    // The same line as backtick pairs, in the program's own encoding, in UTF-8, in a mixture, and
    // with a byte order mark and typographic quotes and dash, which come back as plain ones.
    const Lines files{"Wpl`acaja`cy \"Z`ro`dl`o\" - gdzie?", text, to_utf8(text), "Wpłacający \"Z`ro`dl`o\" - gdzie?",
                      "\uFEFFWpłacający „Źródło” – gdzie?"};
    for (const std::string& file : files) {
        ASSERT_TRUE(write_file("wzor.txt", file + "\r\n~~"));
        EXPECT_EQ(Template("wzor.txt", {}).lines(), Lines{text}) << file;
    }
}

TEST_F(TemplateTest, TellsWhatIsWrongWithAFile)
{
    ASSERT_TRUE(write_file("bez.txt", "tekst\r\n"));
    ASSERT_TRUE(write_file("pusty.txt", "~~"));
    ASSERT_TRUE(write_file("1.G1", "dobrze {{1}}\r\nz`le {{1\r\n"));
    // The keys are queued before the first Template, one Enter for each of the four messages.
    console_.press({key::enter, key::enter, key::enter, key::enter});
    EXPECT_FALSE(Template("brak.txt", {}));
    EXPECT_FALSE(Template("bez.txt", {}));
    EXPECT_FALSE(Template("pusty.txt", {}));
    // A broken code is reported with its line, yet the template stays usable; needs_end lets the
    // file do without ~~.
    EXPECT_TRUE(Template("1.G1", {.marks = TemplateKind::Marks::braces, .needs_end = false}));
    EXPECT_EQ(
        console_.messages(),
        (Lines{"Brak pliku tekstowego o nazwie: brak.txt !",
               "Plik tekstowy o nazwie: bez.txt jest uszkodzony !\nBrak w nim znaku ~~, kto`ry kon`czy drukowana` cze`s`c`."_t,
               "Plik tekstowy o nazwie: pusty.txt jest uszkodzony !\nNie ma w nim tekstu do wydruku.",
               "Z`le wprowadzone dane w pliku \"1.G1\" (linia 2)."_t}));
}

}
}
