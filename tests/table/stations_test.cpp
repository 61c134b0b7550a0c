#include "platform/table/errors.h"
#include "tests/table/fixture.h"
#include "tests/table/stations.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

using test::Document;
using test::Station;
using test::TableTest;

class StationsTest : public TableTest {
protected:
    StationsTest()
    {
        Document document;
        EXPECT_TRUE(create_table(document));
        for (const char* kind : {"A", "B"})
            add(document, "   1", kind, "");
        table_surroundings().go_on_trying = {};
    }
    ~StationsTest() override { table_surroundings() = {}; }
};

// What one station holds, another is refused, and gets when it is given back.
TEST_F(StationsTest, LocksHoldBetweenStations)
{
    using Lock = std::function<bool(Transaction&, Document&)>;
    const Lock first = [](auto& change, auto& document) { return change.lock(document, 1, Refused::silent); };
    const Lock second = [](auto& change, auto& document) { return change.lock(document, 2, Refused::silent); };
    const Lock whole = [](auto& change, auto& document) { return change.lock_all(document, Refused::silent); };
    const Lock added = [](auto& change, auto& document) { return change.append(document); };
    const Lock reserved = [](auto&, auto& document) { return bool{Reservation{document, Refused::silent}}; };
    const struct {
        Lock held, tried;
        bool granted;
    } cases[] = {
        {first, first, false}, {first, second, true}, {first, whole, false}, {first, added, true},   {first, reserved, true},
        {added, added, false}, {added, whole, false}, {whole, added, false}, {whole, second, false}, {whole, reserved, true},
    };
    for (const auto& [held, tried, granted] : cases) {
        int ready[2], done[2];
        ASSERT_TRUE(::pipe(ready) == 0 && ::pipe(done) == 0);
        char byte = 0;
        Station holder{[&] {
            Document document;
            Transaction change;
            return held(change, document) && ::write(ready[1], "x", 1) == 1 && ::read(done[0], &byte, 1) == 1;
        }};
        ASSERT_EQ(::read(ready[0], &byte, 1), 1);
        Station other{[&] {
            Document document;
            Transaction change;
            return tried(change, document) == granted;
        }};
        EXPECT_TRUE(other.ends_well()) << &held - &cases[0].held;
        ASSERT_EQ(::write(done[1], "x", 1), 1);
        EXPECT_TRUE(holder.ends_well());
        for (const int end : {ready[0], ready[1], done[0], done[1]})
            ::close(end);
    }
}

}
}
