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

#include <gtest/gtest.h>

// Answers the question about the device. `meanwhile` answers what the printout asks before it is delivered.
inline dorva::ScriptedConsole& print_to_file(
    dorva::ScriptedConsole& console, const std::function<void()>& meanwhile = [] {})
{
    dorva::p_graf = false;
    console.answer("Plik").press({dorva::key::enter});
    meanwhile();
    return console.press({dorva::key::enter});
}

// The printout, whatever the name of its file, which is removed.
inline std::string printed()
{
    const dorva::Lines files = dorva::files_like("wydruki/*");
    EXPECT_EQ(files.size(), 1u) << dorva::join(files, " ");
    const std::string text = files.empty() ? "" : dorva::read_file("wydruki/" + files.front()).value_or("");
    dorva::remove_files("wydruki/*");
    return dorva::from_utf8(dorva::replaced(text, "\r\n", "\n"));
}

// F6 of a list: its report, as it is proposed, goes to the screen. All these texts have to be there.
inline dorva::ScriptedConsole& report_shows(dorva::ScriptedConsole& console, dorva::Lines texts)
{
    using namespace dorva;
    console.press({key::f6, key::ctrl_w}).answer("Ekran").look([&console, texts = std::move(texts)] {
        for (const std::string& text : texts)
            EXPECT_TRUE(console.shows(text)) << to_utf8(text + "\n" + join(console.rows(), "\n"));
    });
    return console.press({key::esc, key::esc});
}

inline std::string squeezed(std::string text) // without blanks
{
    std::erase(text, ' ');
    return text;
}
