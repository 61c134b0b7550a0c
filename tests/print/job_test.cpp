/*
 * Drives print jobs through to files and to a substitute print command, then compares pages,
 * return values and messages. The page tests write through pages_of with a page length of 12 and
 * check where breaks, titles and footers fall. The others call print_out directly to see what is
 * left behind by an interruption, an exception, an empty job or a failing printer. Keys go into
 * the scripted console before the question they answer is asked.
 */
#include "platform/print/settings.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/process.h"

#include "tests/print/printout.h"

#include <csignal>

#include <sys/resource.h>

namespace dorva {
namespace {

// No file can grow.
class FullDisk {
public:
    // With SIGXFSZ ignored, a write past the limit returns an error instead of ending the process.
    // The signal stays ignored after the object is gone.
    FullDisk()
    {
        ::signal(SIGXFSZ, SIG_IGN);
        ::getrlimit(RLIMIT_FSIZE, &before_);
        // Just the soft limit drops to 0; keeping the hard one lets the destructor raise it again.
        const rlimit none{0, before_.rlim_max};
        ::setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { ::setrlimit(RLIMIT_FSIZE, &before_); }

private:
    rlimit before_{};
};

class PrintJobTest : public testing::Test {
protected:
    MainFolder folder_;
    ScriptedConsole console_;
    Temporarily<int> page_length_{p_licz_wie, 12};
};

TEST_F(PrintJobTest, BreaksATableOverPagesWithItsTotals)
{
    int total = 0;
    const Lines pages = pages_of([&](PrintJob& job) {
        job.title = {"Lista, strona ", "+-----+"};
        job.numbered = true;
        job.before_footer = [&] { job.footer = {"+-----+", "Razem " + std::to_string(total)}; };
        // Gives the footer its two lines before the first row, so their height is known at the
        // first page break.
        job.before_footer();
        job.letter_line("Firma");
        for (int i = 1; i <= 9; ++i) {
            job.line("|  " + std::to_string(i) + "  |");
            // Added after the row is printed: row 6 breaks the page while total is still 15, so
            // the first footer reads 1+2+3+4+5. Adding first would give 21.
            total += i;
        }
    });
    EXPECT_EQ(pages, (Lines{"Firma\nLista, strona 1\n+-----+\n|  1  |\n|  2  |\n|  3  |\n|  4  |\n|  5  |\n+-----+\nRazem 15\n",
                            "Lista, strona 2\n+-----+\n|  6  |\n|  7  |\n|  8  |\n|  9  |\n+-----+\nRazem 45\n"}));
}

TEST_F(PrintJobTest, KeepsLinesTogetherAndClosesTablesInTheLastRow)
{
    const Lines three{"a", "b", "c"}, twenty(20, "x");
    const Lines pages = pages_of([&](PrintJob& job) {
        job.footer = {"====", "stopka"};
        for (int i = 0; i < 8; ++i)
            job.line(std::to_string(i)); // the last single line that leaves room
        EXPECT_EQ(job.lines_on_page(), 8);
        job.line("===="); // begins the footer itself
        EXPECT_EQ(job.page(), 1);
        job.lines(three);
        EXPECT_EQ(job.page(), 2);
        job.end_page();
        job.end_page();    // an empty one
        // With a two-line footer a page takes 8 such lines, so the 20 run over pages 4, 5 and 6 as
        // 8, 8 and 4.
        job.lines(twenty); // on no page
        EXPECT_EQ(job.page(), 6);
        job.print_footer(); // not again at the end
    });
    ASSERT_EQ(pages.size(), 6U);
    EXPECT_EQ(pages[0], "0\n1\n2\n3\n4\n5\n6\n7\n====\n====\nstopka\n");
    EXPECT_EQ(pages[1], "a\nb\nc\n====\nstopka\n");
    EXPECT_EQ(pages[2], "");
    EXPECT_EQ(pages[5], "x\nx\nx\nx\n====\nstopka\n");
}

TEST_F(PrintJobTest, MovesALongClosingBlockUnderATitleOfItsOwn)
{
    const Lines pages = pages_of([&](PrintJob& job) {
        job.title = {"Tytul"};
        for (int i = 0; i < 9; ++i)
            job.line("x");
        // The title and nine rows already fill ten lines; four more do not fit, so the whole block
        // goes to a second page.
        job.footer = Lines(4, "podpis");
    });
    EXPECT_EQ(pages, (Lines{"Tytul\nx\nx\nx\nx\nx\nx\nx\nx\nx\n", "Tytul\npodpis\npodpis\npodpis\npodpis\n"}));
}

TEST_F(PrintJobTest, DeliversWhatStandsThereWhenInterrupted)
{
    const PrintTarget target{.device = PrintTarget::Device::file, .file = "wydruk.txt", .left_margin = 2};
    EXPECT_FALSE(print_out(target, [](PrintJob& job) {
        job.line(print::bold("Pierwsza"));
        // Stop ends the job but still delivers the lines so far plus a notice, while the
        // runtime_error below passes through print_out and leaves no file.
        throw Stop{};
    }));
    EXPECT_EQ(read_file("wydruk.txt"), "  Pierwsza\r\n      ****    Wydruk przerwany przez operatora !   ****\r\n");

    EXPECT_THROW(print_out({.device = PrintTarget::Device::file, .file = "inny.txt"},
                           [](PrintJob& job) {
                               job.line("x");
                               throw std::runtime_error{"x"};
                           }),
                 std::runtime_error);
    EXPECT_FALSE(file_exists("inny.txt"));

    console_.press({key::enter});
    EXPECT_FALSE(print_out(target, [](PrintJob&) {}));
    EXPECT_EQ(console_.messages(), Lines{"Brak danych do wydruku."});
}

TEST_F(PrintJobTest, HandsPagesToThePrintCommandWithoutAShell)
{
    const InstalledPrinter installed;
    // A shell would take the semicolon as the end of a command; the log shows the name arriving as
    // one argument.
    const Temporarily printer{p_lpt, std::string{"HP; rm *"}};
    console_.type("d").press({key::enter});
    EXPECT_TRUE(print_out({}, [](PrintJob& job) { job.line("Zaz`o`l`c`"); }));
    const auto log = read_lines("drukuj.log").value();
    ASSERT_EQ(log.size(), 3U);
    EXPECT_EQ(log[0], "-d");
    EXPECT_EQ(log[1], "HP; rm *");
    EXPECT_TRUE(read_file("drukuj.pdf")->starts_with("%PDF"));
    EXPECT_FALSE(file_exists(log[2]));
}

TEST_F(PrintJobTest, CountsNothingAsPrintedThatWasNot)
{
    const auto write = [](PrintJob& job) { job.line("x"); };
    const PrintTarget printer{.device = PrintTarget::Device::printer};
    console_.press({key::enter, key::enter, key::enter});

    {
        const InstalledPrinter in_the_data;
        ::setenv("DORVA_PRINT_COMMAND", "drukuj", 1);
        EXPECT_FALSE(print_out(printer, write)); // the system has no such command
    }
    // Built after the block above has closed, because the destructor of the earlier printer unsets
    // the command variable.
    const InstalledPrinter refuses{1};
    EXPECT_FALSE(print_out(printer, write));
    {
        const FullDisk disk;
        EXPECT_FALSE(print_out({.device = PrintTarget::Device::file, .file = "pelny.txt"}, write));
    }
    EXPECT_FALSE(file_exists("pelny.txt"));
    // Overwriting the script keeps its execute permission. It now sleeps long enough for the
    // interruption to come while it runs.
    std::ofstream{real_path("drukuj")} << "#!/bin/sh\nsleep 40\n";
    EXPECT_FALSE(print_out(printer, [&](PrintJob& job) {
        write(job);
        console_.interrupt().press({key::enter});
    }));
    EXPECT_EQ(console_.messages(),
              (Lines{"Nie mox`na uruchomic` polecenia drukowania \"drukuj\".\nNic nie zostal`o wydrukowane."_t,
                     "Drukarka nie przyje`l`a wydruku.\nSprawdz`, czy jest wl`a`czona i doste`pna (polecenie \""_t +
                         real_path("drukuj") + "\", kod 1).",
                     "Nie udal`o sie` zapisac` pliku pelny.txt\nDysk odmo`wil` zapisu."_t,
                     "Dzial`anie polecenia drukowania \""_t + real_path("drukuj") + "\" zostal`o przerwane."_t}));
}

}
}
