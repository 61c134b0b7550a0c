// A step of the script at which another station, a process of its own, does its work:
//
//     meanwhile(console.press({key::del}), [] { return pay_invoice(); }).answer("Tak");
//
// Writing the step closes the tables, so the test places its cursors afterwards.
#pragma once

#include "platform/console/scripted_console.h"
#include "tests/support/stations.h"

#include <gtest/gtest.h>

#include <memory>

namespace dorva::test {

inline ScriptedConsole& meanwhile(ScriptedConsole& console, const std::function<bool()>& work)
{
    const auto other = std::make_shared<HoldingStation>([&](const auto& hold) { return hold() && work(); });
    return console.look([other] { EXPECT_TRUE(other->release()); });
}

}
