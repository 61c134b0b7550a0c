/*
 * Saves small PDF files and reads them back with outside programs: as pictures, to see that an
 * accent is drawn, and as text, to see that it comes out right with no warning ahead of it.
 */
#include "platform/print/internal/pdf.h"

#include "platform/files/process.h"
#include "platform/text/text.h"

#include "tests/print/printout.h"

namespace dorva {
namespace {

// As a reader of the page sees it: the text in the file is right also when the picture of the letter lacks its accent.
TEST(Pdf, ShowsTheAccentOfALetterThatStandsAlone)
{
    const MainFolder folder;
    Pdf pdf;
    // Makes eight pages, two for each of four fonts: the accented letter on the odd page and the
    // plain one on the even page after it.
    for (const auto font : {Pdf::Font::text, Pdf::Font::bold, Pdf::Font::columns, Pdf::Font::bold_columns})
        for (const std::string_view letter : {"o`"_t, "o"_t}) {
            pdf.page();
            pdf.text(100, 500, letter, font, 400);
        }
    ASSERT_TRUE(pdf.save("litera.pdf"));
    ASSERT_EQ(run_program("pdftoppm", {"-gray", "-r", "10", real_path("litera.pdf"), real_path("strona")}), 0);
    // pdftoppm pads page numbers to the width of the last one, so these names fit a file of at
    // most nine pages.
    const auto picture = [](int page) { return read_file("strona-" + std::to_string(page) + ".pgm"); };
    for (int page = 1; page <= 8; page += 2)
        EXPECT_TRUE(picture(page) && picture(page) != picture(page + 1)) << "page " << page;
}

TEST(Pdf, IsReadWithoutAWarning)
{
    const MainFolder folder;
    const std::string text = "Zax`o`l`c` \xC4\xB3 \x1A"_t;
    Pdf pdf;
    pdf.page();
    pdf.text(100, 500, text, Pdf::Font::columns, 10);
    ASSERT_TRUE(pdf.save("tekst.pdf"));
    // Warnings go into the same file as the text, so one ahead of it would become the first line
    // compared.
    ASSERT_EQ(run_program("sh", {"-c", "pdftotext tekst.pdf - >tekst.txt 2>&1"}), 0);
    EXPECT_EQ(read_lines("tekst.txt").value_or(Lines{""}).front(), to_utf8(text));
}

}
}
