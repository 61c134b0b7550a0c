// A fresh installation for the time of a test: its first enterprise is the current one, keys come from a script.
//
//     TEST(Payments, lower_the_debt)
//     {
//         Installation installation;
//         installation.console.press({key::ins});
//
// or, with helpers of its own: struct Payments : testing::Test, Installation { ... };
#pragma once

#include "platform/console/keys.h"
#include "platform/console/terminal.h"
#include "platform/table/transaction.h"
#include "start/installation.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "tests/support/main_folder.h"

#include <stdexcept>

struct Installation {
    Installation()
    {
        dorva::qenconfig = std::string{dorva::program::settlements};
        dorva::qen_data = dorva::Date{2024, 5, 15};
        if (!dorva::complete_installation())
            throw std::runtime_error{"no installation for the test: " + dorva::join(console.messages(), "\n")};
    }
    ~Installation()
    {
        dorva::close_tables();
        dorva::session.release();
        dorva::system_settings.release();
    }

    MainFolder folder;
    dorva::ScriptedConsole console;
};
