// Printouts in tests: they go to a file, which is then read.
//
//     print_to_file(console.press({key::f6})).press({key::esc});
//     ...
//     EXPECT_THAT(squeezed(printed()), HasSubstr("|Suma:|100.00|"));
#pragma once

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/print/settings.h"

// Answers the question about the device. `meanwhile` answers what the printout asks before it is delivered.
inline dorva::ScriptedConsole& print_to_file(
    dorva::ScriptedConsole& console, const std::function<void()>& meanwhile = [] {})
{
    dorva::p_graf = false;
    console.answer("Plik").press({dorva::key::enter});
    meanwhile();
    return console.press({dorva::key::enter});
}

// The last printout; its file is removed.
inline std::string printed()
{
    const std::string text = dorva::read_file("wydruki/wydruk.txt").value_or("");
    dorva::remove_files("wydruki/wydruk.txt");
    return dorva::from_utf8(text);
}

inline std::string squeezed(std::string text) // without blanks
{
    std::erase(text, ' ');
    return text;
}
