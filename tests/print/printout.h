// What a printout puts on its pages.
#pragma once

#include "platform/files/files.h"
#include "platform/print/job.h"

#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

namespace dorva {

// One text per page.
inline Lines pages_of(const std::function<void(PrintJob&)>& write)
{
    EXPECT_TRUE(print_out({.device = PrintTarget::Device::file, .file = "wydruk.txt"}, write));
    return split(from_utf8(replaced(read_file("wydruk.txt").value_or(""), "\r\n", "\n")), "\f");
}

}
