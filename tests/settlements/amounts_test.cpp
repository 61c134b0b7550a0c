/*
 * Drives the settlement register with pseudo-random work and checks after it that the amounts to
 * pay are still right. User picks an operation in work() and keeps a reply waiting on the console
 * for whatever that operation asks. One test runs a single user and checks after each step; the
 * other runs several stations at once, stops them in mid-work and checks what they have left
 * behind.
 */
#include "tests/settlements/register.h"
#include "tests/table/stations.h"

#include "platform/table/errors.h"

#include <random>

using namespace dorva;

namespace {

// A user who works on a few documents, and answers whatever he is asked as it comes.
class User {
public:
    // The first reply has to be waiting before work() runs, since an operation may ask at once.
    User(ScriptedConsole& console, unsigned seed) : console_{console}, chance_{seed} { answer(); }

    void work()
    {
        // Only the numbers 1 to 4 occur, so documents, corrections and payments keep meeting on
        // the same few numbers.
        const std::string number = std::to_string(1 + any(4));
        const double amount = 1 + any(200);
        switch (any(8)) {
        case 0:
        case 1:
            return register_document(Register::entry("Fa ", number, amount));
        case 2:
            return register_document(Register::correction(std::to_string(1 + any(4)), any(4) ? -amount : amount, number));
        case 3:
            return register_document(Register::entry(any(2) ? "Fo " : "Fa ", number, -amount));
        case 4:
        case 5:
            return pay(amount);
        case 6:
            return any(2) ? take_payment_back() : Register::prepay(amount, {2024, 1, 1 + any(28)});
        default:
            if (go_to_any())
                kasuj_rekord();
        }
    }

private:
    int any(int kinds) { return static_cast<int>(chance_() % static_cast<unsigned>(kinds)); }

    void answer()
    {
        // The callback presses one key and queues itself again, so the replies never run out.
        // Enter fills three of the six places and so comes up half of the time.
        console_.look([this] {
            constexpr int keys[]{key::enter, key::enter, key::enter, key::left, key::right, key::esc};
            console_.press({keys[any(6)]});
            answer();
        });
    }

    bool go_to_any()
    {
        Range all = rozrach.all();
        // Makes one to twelve moves: a draw of 3 gives four calls of next() and ends on the fourth
        // record. False means that the table ended sooner and the cursor is on no chosen record.
        for (int steps = any(12); steps >= 0; --steps)
            if (!all.next())
                return false;
        return true;
    }

    void register_document(SettlementEntry entry)
    {
        entry.ask = any(3) != 0;
        // Days stop at 28, which keeps the date valid whatever is drawn.
        entry.data_dok = {2023 + any(2), 5, 1 + any(28)};
        if (any(4) == 0 && go_to_any())
            entry.replaced = rozrach.number();
        zapis_rozr(entry);
    }

    void pay(double amount)
    {
        Transaction change;
        // The tests run in this order: the cursor must be on a document before it is locked, and
        // the payment is appended only under that lock. An early return leaves the change
        // uncommitted.
        if (!go_to_any() || !change.lock(rozrach) || !change.append(platnosc))
            return;
        platnosc.kwota = round2(amount);
        settle(platnosc, rozrach);
        (void)change.commit();
    }

    void take_payment_back()
    {
        Transaction change;
        if (!go_to_any() || !change.lock(rozrach) || !payments_of(rozrach, platnosc).first() || !change.lock(platnosc))
            return;
        // The payment is taken back while its record still exists, because its contents are needed
        // for that; only then is it erased.
        take_back(platnosc, rozrach);
        change.erase(platnosc);
        (void)change.commit();
    }

    ScriptedConsole& console_;
    std::mt19937 chance_;
};

struct Amounts : testing::Test, Installation {
    Amounts() { Register::add_contractor("     1", "Kowalski"); }
};

TEST_F(Amounts, HoldAfterWhateverIsDone)
{
    // A fixed seed repeats the same choices, so a step reported as failed can be reached again.
    User user{console, 1};
    for (int step = 0; step < 500; ++step) {
        user.work();
        ASSERT_EQ(wrong_amount_to_pay(), "") << "step " << step;
    }
    EXPECT_GT(rozrach.count(), 0u);
}

// Stations wait for each other's locks, give up, and die in the middle of their work.
TEST_F(Amounts, HoldWhenStationsDie)
{
    for (unsigned round = 0; round < 5; ++round) {
        std::vector<test::Station> stations;
        for (unsigned station = 0; station < 3; ++station)
            stations.emplace_back([&] {
                // Gives every station its own sequence: station 1 of round 2 gets seed 21.
                User user{console, round * 10 + station};
                while (true)
                    user.work();
                return true;
            });
        // The wait grows from 400 to 548 ms over the five rounds, so the stations are stopped at
        // different points of their work.
        std::this_thread::sleep_for(std::chrono::milliseconds{400 + 37 * round});
        // The stations loop without end, so they must be gone before the amounts are checked.
        stations.clear();
        ASSERT_EQ(wrong_amount_to_pay(), "") << "round " << round;
    }
    EXPECT_TRUE(rozrach.go(1)) << "they have done nothing";
}

}
