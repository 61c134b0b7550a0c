/*
 * Repeats an attempt until it succeeds or patience ends: with short pauses within one moment, over
 * several moments, and then for as long as go_on_trying agrees. A silent refusal gets one moment
 * and no question.
 */
#include "platform/table/internal/locks.h"

#include "platform/table/errors.h"

#include <algorithm>
#include <chrono>
#include <thread>

namespace dorva::detail {

using namespace std::chrono;

namespace {

bool granted_within(milliseconds moment, const std::function<bool()>& attempt)
{
    const auto end = steady_clock::now() + moment;
    // Pauses last 100, 200, 400 microseconds and so on up to 5 milliseconds. The attempt comes
    // before the look at the clock, so even a moment of zero tries once.
    for (microseconds pause{100}; !attempt(); pause = std::min<microseconds>(2 * pause, milliseconds{5})) {
        if (steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(pause);
    }
    return true;
}

}

bool insist(const std::function<bool()>& attempt, const std::string& what, Refused refused, milliseconds moment)
{
    if (refused == Refused::silent)
        return granted_within(moment, attempt);
    const TableSurroundings& around = table_surroundings();
    do
        for (int tries = 0; tries < around.lock_attempts; ++tries) {
            if (tries > 0)
                std::this_thread::sleep_for(seconds{around.lock_interval});
            if (granted_within(moment, attempt))
                return true;
        }
    while (around.go_on_trying && around.go_on_trying(what));
    return false;
}

}
