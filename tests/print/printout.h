// What a printout puts on its pages, and a printer that keeps them.
#pragma once

#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/settings.h"

#include "tests/support/main_folder.h"

#include <cstdlib>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/stat.h>

namespace dorva {

// One text per page.
inline Lines pages_of(const std::function<void(PrintJob&)>& write)
{
    EXPECT_TRUE(print_out({.device = PrintTarget::Device::file, .file = "wydruk.txt"}, write));
    return split(from_utf8(replaced(read_file("wydruk.txt").value_or(""), "\r\n", "\n")), "\f");
}

// A program in place of the print command: what it is told stands in drukuj.log, what it is given in drukuj.pdf.
class InstalledPrinter {
public:
    explicit InstalledPrinter(int answer = 0)
    {
        const std::string program = real_path("drukuj");
        std::ofstream{program} << "#!/bin/sh\nfor f; do echo \"$f\" >>\"$0.log\"; done\ncp \"$f\" \"$0.pdf\"\nexit " << answer
                               << "\n";
        ::chmod(program.c_str(), 0700);
        ::setenv("DORVA_PRINT_COMMAND", program.c_str(), 1);
    }
    ~InstalledPrinter() { ::unsetenv("DORVA_PRINT_COMMAND"); }
};

}
