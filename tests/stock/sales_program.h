// The sales program without questions.
#pragma once

#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/program.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"
#include "tests/support/records.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::ElementsAre, testing::HasSubstr;

// Fixture for the stock tests: it makes sales the current program and loads the settings before
// each test, then checks at the end that the console script is finished, printing the messages if
// not.
struct SalesProgram : testing::Test, Installation {
    SalesProgram()
    {
        qenconfig = std::string{program::sales};
        p_query = 1;
        Ini_sp(p_przds(), p_zkld());
    }
    ~SalesProgram() override
    {
        EXPECT_TRUE(console.finished()) << to_utf8(join(console.messages(), "\n"));
        sp.release();
        osp.release();
    }
};
