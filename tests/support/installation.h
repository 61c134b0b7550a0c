// A fresh installation for the time of a test, as the settlements program finds it after its start on 15 May 2024. Its first
// enterprise is the current one, keys come from a script.
//
//     TEST(Payments, LowerTheDebt)
//     {
//         Installation installation;
//         installation.console.press({key::ins});
//
// or, with helpers of its own: struct Payments : testing::Test, Installation { ... };
#pragma once

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/table/transaction.h"
#include "suite/parameters.h"
#include "tests/support/main_folder.h"

struct Installation {
    Installation();
    ~Installation();

    // Another one, with its establishment "0".
    void add_enterprise(std::string_view przeds);

    // Steps of the script: the screen must show the text; a message with it is read and closed.
    dorva::ScriptedConsole& sees(std::string_view text);
    dorva::ScriptedConsole& is_told(std::string_view text) { return sees(text).press({dorva::key::enter}); }

    // Entries of the operations log, each as its code, a blank and its remark.
    static dorva::Lines logged();
    static std::string last_logged();

    MainFolder folder;
    dorva::ScriptedConsole console;
};
