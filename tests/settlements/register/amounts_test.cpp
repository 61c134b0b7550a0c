/*
 * Does random work on a small settlement register and checks that the amounts to pay still agree
 * with the records. User draws what to do, and a callback on the console answers the questions
 * with random keys. One test lets a single user work and checks after every step. The other two
 * bring in more stations: one holds a lock while an amount changes, and several are stopped in the
 * middle of their work.
 */
#include "tests/settlements/register.h"
#include "tests/support/stations.h"

#include "settlements/offsets/offsets.h"
#include "settlements/payments/payments.h"
#include "suite/settings/settlement_settings.h"

#include <random>
#include <thread>

using namespace dorva;

namespace {

// A user who works on a few documents, and answers whatever he is asked as it comes.
class User {
public:
    // The first answer is queued here, so the user can be asked something from the first step on.
    // The seed fixes the sequence of numbers that the generator gives.
    User(ScriptedConsole& console, unsigned seed) : console_{console}, chance_{seed} { answer(); }

    // Does one thing out of ten, with invoices and offsets drawn twice as often as the rest. The
    // numbers run from 1 to 4 and the amounts from 1 to 200, so documents often meet others of the
    // same number and cover each other in part or in full.
    void work()
    {
        const std::string number = std::to_string(1 + any(4));
        const double amount = 1 + any(200);
        switch (any(10)) {
        case 0:
        case 1:
            return register_document(Register::entry("Fa ", number, amount));
        case 2:
            return register_document(Register::correction(std::to_string(1 + any(4)), any(4) ? -amount : amount, number));
        case 3:
            // Documents below zero: half are plain ones, and half have the number "R" and name an
            // invoice as their base. Of the latter one in four is positive after all.
            return register_document(any(2) ? Register::entry(any(2) ? "Fo " : "Fa ", number, -amount)
                                            : naming_a_base(Register::entry("Fa ", "R", any(4) ? -amount : amount), number));
        case 4:
            return pay(amount);
        case 5:
            return pay_from_other_program(any(3) ? amount : -amount);
        case 6:
            return take_payment_back();
        case 7:
        case 8:
            return offset(number, amount);
        default:
            if (go_to_any())
                kasuj_rekord(rozrach);
        }
    }

    // Lets the test make sure that offsets were really saved and not just refused.
    int offsets = 0; // saved

private:
    // Gives 0 to kinds - 1. `kinds` must be above 0, as it is the divisor.
    int any(int kinds) { return static_cast<int>(chance_() % static_cast<unsigned>(kinds)); }

    // Queues itself again after each key, so the script never runs out. Enter is drawn three times
    // in six, which lets many dialogs come to their end, while the arrows and Esc lead into the
    // other branches.
    void answer()
    {
        console_.look([this] {
            constexpr int keys[]{key::enter, key::enter, key::enter, key::left, key::right, key::esc};
            console_.press({keys[any(6)]});
            answer();
        });
    }

    // Puts the cursor `rozrach` on one of the first twelve records. If the table has fewer than
    // were drawn, it gives false and the caller leaves its work out.
    bool go_to_any()
    {
        Range all = rozrach.all();
        for (int steps = any(12); steps >= 0; --steps)
            if (!all.next())
                return false;
        return true;
    }

    // No screen lets the user pay or edit an offset document.
    bool go_to_invoice() { return go_to_any() && !rozrach.rozr_odn.empty(); }

    static SettlementEntry naming_a_base(SettlementEntry entry, const std::string& number)
    {
        entry.dokument_r = "Fa ";
        entry.nr_dow_r = number;
        return entry;
    }

    // What zapis_rozr() returns is not looked at: a refusal is as good a result as any, as long as
    // the amounts agree afterwards.
    void register_document(SettlementEntry entry)
    {
        entry.ask = any(3) != 0;
        entry.kw_podatku = round2(entry.wartosc * 0.187);
        entry.data_dok = {2023 + any(2), 5, 1 + any(28)};
        // In one case of four it tries to let the new entry replace an invoice that is already
        // there, which may be paid or corrected by then.
        if (any(4) == 0 && go_to_invoice())
            entry.replaced = rozrach.number();
        zapis_rozr(entry);
    }

    // Pays up to three documents, and the same one may be drawn twice. Once in six times there is
    // no line at all (1/4 without documents, 2/3 of these without the free line), and such a
    // payment is passed on as well.
    void pay(double amount)
    {
        Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
        payment.split_pay = any(2) != 0;
        for (int documents = any(4); documents > 0 && go_to_invoice(); --documents)
            payment.zaplaty.push_back({.document = rozrach.number(),
                                       .kwota = round2(amount),
                                       .kw_podatku = round2(amount / 4),
                                       .do_zaplaty = any(2) ? std::optional{rozrach.do_zaplaty()} : std::nullopt});
        // A line that names no document.
        if (any(3) == 0)
            payment.zaplaty.push_back({.kwota = round2(amount)});
        zapis_zapl(payment);
    }

    // One amount in three is negative. The document is named by symbol and number here, not by its
    // record.
    void pay_from_other_program(double amount)
    {
        if (go_to_any())
            zaplac({.oper_kier = rozrach.oper_kier(),
                    .kontrahent = rozrach.kontrahent(),
                    .dokument = rozrach.dokument(),
                    .nr_dowodu = rozrach.nr_dowodu(),
                    .data_zapl = {2024, 5, 20},
                    .kwota = round2(amount)});
    }

    // Registers one more document, then marks about three in four of the open ones on both sides
    // and offsets them.
    void offset(const std::string& number, double amount)
    {
        Offset offset{.dokument = "Km ", .nr_dowodu = number, .data_komp = {2024, 5, 20}, .waluta = "PLN"};
        register_document(Register::entry("Fo ", number, amount));
        for (OffsetSide& side : offset.sides) {
            side.kontrahent = "     1";
            for (Range open = rozrach.open_by_date.range(p_przds, p_zkld, "1", side.oper_kier); open.next();)
                if (any(4) != 0)
                    side.tab_dok.push_back(as_marked(rozrach));
        }
        // No more can be offset than either side has: with 150 drawn and sides of 120 and 90 it is
        // 90.
        offset.kwota = std::min({round2(amount), sum_of(offset.sides[0].tab_dok), sum_of(offset.sides[1].tab_dok)});
        offsets += save_offset(offset) ? 1 : 0;
    }

    // The document is locked before its payment. Payments that come from an offset are left alone,
    // as half of the offset would remain. On an early return nothing is committed.
    void take_payment_back()
    {
        Transaction change;
        if (!go_to_any() || !change.lock(rozrach) || !payments_of(rozrach, platnosc).first() || !change.lock(platnosc) ||
            !platnosc.dok_komp.empty())
            return;
        if (erase_payment(change, platnosc, rozrach))
            (void)change.commit();
    }

    ScriptedConsole& console_;
    std::mt19937 chance_;
};

// Not built on Register, whose destructor wants the script to be used up: a User keeps one
// callback queued to the end.
struct Amounts : testing::Test, Installation {
    Amounts() { Register::add_contractor("     1", "Kowalski"); }
};

// Checking after every step names the step that broke the amounts. The last two lines keep the
// test from passing when all the work was refused.
TEST_F(Amounts, HoldAfterWhateverIsDone)
{
    User user{console, 1};
    for (int step = 0; step < 500; ++step) {
        user.work();
        ASSERT_EQ(wrong_amount_to_pay(), "") << "step " << step;
    }
    EXPECT_GT(rozrach.count(), 0u);
    EXPECT_GT(user.offsets, 0);
}

// Another station overpays an invoice while this one waits to set a correction off against it.
TEST_F(Amounts, AreLookedAtAgainBehindALock)
{
    // With the setting off, the correction is registered without being set off against the
    // invoice. That is then left for settle_corrections() below.
    rr_uwz_kor = false;
    ASSERT_TRUE(zapis_rozr(Register::entry("Fa ", "1", 200)) && zapis_rozr(Register::correction("2", -100, "1")));
    rr_uwz_kor = true;
    // The other station locks the invoice, waits in hold() until it is released, and then pays 250
    // on the 200.
    test::HoldingStation other{[](const auto& hold) {
        Transaction change;
        const bool held = Register::find("1") && change.lock(rozrach) && hold();
        Register::pay(250);
        return held && change.commit();
    }};
    // The release must come from another thread, because this one is by then waiting for the lock
    // on the invoice.
    std::thread later{[&] {
        std::this_thread::sleep_for(std::chrono::milliseconds{50});
        EXPECT_TRUE(other.release());
    }};
    {
        Transaction change;
        EXPECT_TRUE(Register::find("2", "Kf ") && change.lock(rozrach) && settle_corrections(change, rozrach) && change.commit());
    }
    later.join();
    // 200 - 250 = -50. The invoice has nothing left for the correction to lower, so the correction
    // keeps its -100. An amount read before the lock would still have been 200, and the correction
    // would have been set off.
    EXPECT_EQ(Register::to_pay("1"), Register::zl(-50));
    EXPECT_EQ(Register::to_pay("2", "Kf "), Register::zl(-100));
}

// Stations wait for each other's locks, give up, and die in the middle of their work.
TEST_F(Amounts, HoldWhenStationsDie)
{
    // The records stay from round to round, so a later round also works on what the dead stations
    // left behind.
    for (unsigned round = 0; round < 5; ++round) {
        std::vector<test::Station> stations;
        for (unsigned station = 0; station < 3; ++station)
            stations.emplace_back([&] {
                // No two of the fifteen stations share a seed: they are 0 to 2, 10 to 12 and so on
                // up to 42.
                User user{console, round * 10 + station};
                while (true)
                    user.work();
                // Never reached; it gives the lambda its bool result.
                return true;
            });
        // The time grows from 400 to 548 milliseconds, so the stations are stopped at different
        // points of their work. Clearing the vector ends them, as their loop has no end of its
        // own.
        std::this_thread::sleep_for(std::chrono::milliseconds{400 + 37 * round});
        stations.clear();
        ASSERT_EQ(wrong_amount_to_pay(), "") << "round " << round;
    }
    EXPECT_TRUE(rozrach.go(1)) << "they have done nothing";
}

}
