/*
 * Checks filled-in forms by turning the resulting PDF back into text. One test writes a form to a
 * named file and looks for its values and captions there; the other prints through the dialog to a
 * script acting as the printer and counts the pages it kept. Both set up a main folder before a
 * file is touched.
 */
#include "platform/print/graphic_form.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/process.h"

#include "tests/print/printout.h"

namespace dorva {
namespace {

// Goes through a second file, tekst.txt; -layout keeps words where they stand on the page. A
// missing file gives empty text, so the searches after it fail.
std::string text_of_pdf(const std::string& path)
{
    EXPECT_EQ(run_program("pdftotext", {"-layout", real_path(path), real_path("tekst.txt")}), 0);
    return from_utf8(read_file("tekst.txt").value_or(""));
}

TEST(GraphicForm, ShowsEveryPositionWithItsValue)
{
    const MainFolder folder;
    GraphicForm form{.code = "PIT-5L", .title = "Deklaracja na zaliczke` miesie`czna`"_t};
    form.values[1] = "Zaz`o`l`c` ge`s`la` jaz`n`"_t;
    form.values[2] = Date{2024, 5, 20};
    form.values[3] = "@2";
    form.values.set_amount(4, Money::from_grosze(123456705));
    form.values[6] = Money::from_grosze(-123456);
    // The 60 b's are looked for as one run, so the text may break at the space but not inside the
    // word.
    form.values[8] = std::string(60, 'a') + " " + std::string(60, 'b');
    form.captions = {{2, "Data zl`ox`enia"_t}, {4, "Przycho`d "_t + std::string(140, 'c') + " koniec"}};
    ASSERT_TRUE(write_form(form, "pit.pdf"));
    const std::string text = text_of_pdf("pit.pdf");
    for (const std::string& expected :
         {form.code, form.title, std::get<std::string>(form.values[1]), std::string{"20.05.2024"}, std::string{"[X] 2"},
          std::string{"1 234 567"}, std::string{"-1 234.56"}, std::string{"7."}, std::string{"2. Data zl`ox`enia"_t},
          std::string{"koniec"}, std::string(60, 'b')})
        EXPECT_NE(text.find(expected), text.npos) << to_utf8(expected + "\n" + text);
}

TEST(GraphicForm, PrintsItsCopies)
{
    const MainFolder folder;
    const InstalledPrinter printer;
    ScriptedConsole console;
    GraphicForm form{.code = "PW1", .title = "Polecenie przelewu", .copies = 2};
    form.values[1] = "Odbiorca";
    console.type("d").press({key::enter});
    EXPECT_TRUE(print_form(form));
    const std::string text = text_of_pdf("drukuj.pdf");
    // pdftotext ends a page with a form feed, so two copies of this form give two pieces.
    EXPECT_EQ(split(text, "\f").size(), 2U) << text;
}

}
}
