// A clerk keeps a firm's settlements for some months, across the end of a year. He works through the real dialogues, chooses his
// actions by the dice, and takes the default at every question that an action does not name. After each step the documents,
// payments, lists and cash desks are compared with a model that knows only what he has typed, chosen and been told.
//
//     clerk.h    keys and screen              model.h    what must be stored
//     work.h     the dialogues of every day   checks.h   compares the two
//     actions.h  what he does                 firm.h     the data he begins with
//
// CLERK_SEED=100 CLERK_RUNS=50 takes the seeds 100 to 149, CLERK_STEPS=200 makes each run longer,
// CLERK_PRESETS="rr_fk=1 p_query=3" takes the place of a case's presets, and CLERK_WATCH=1 prints every step with its dialogue.
// A failure prints all steps of its run, then the seed, the fault and the screen. CLERK_SHORTEN=1 first leaves out what it can.
#include "tests/clerk/actions.h"
#include "tests/clerk/checks.h"
#include "tests/clerk/firm.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

#include <iostream>
#include <numeric>
#include <set>

namespace {

using namespace std::chrono;

struct Action {
    const char* name;
    void (*act)(Work&);
    int per_cent;
};

constexpr Action actions[]{
    {"enter a document", enter_document, 11},
    {"enter a document again", enter_again, 8},
    {"enter a correction", enter_correction, 8},
    {"edit a document", edit_document, 15},
    {"delete a document", delete_document, 4},
    {"pay", pay, 19},
    {"pay in advance", pay_in_advance, 1},
    {"pay by transfer", pay_by_transfer, 2},
    {"delete a payment", delete_payment, 5},
    {"delete a prepayment", delete_prepayment, 1},
    {"offset", offset, 3},
    {"charge interest", charge_interest, 3},
    {"issue a note", issue_note, 4},
    {"enter a cash document", enter_cash_document, 6},
    {"send a cash document", send_cash_document, 4},
    {"edit a cash document", edit_cash_document, 2},
    {"delete a cash document", delete_cash_document, 1},
    {"import statements", import_statements, 3},
};

static_assert(std::accumulate(std::begin(actions), std::end(actions), 0,
                              [](int sum, Action each) { return sum + each.per_cent; }) == 100);

const Action& any_action(Work& work)
{
    int left = work.between(1, 100);
    return *std::ranges::find_if(actions, [&](const Action& action) { return (left -= action.per_cent) <= 0; });
}

int option(const char* name, int otherwise)
{
    const char* const value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

struct Case {
    const char* name;
    Books books;
    const char* presets;
    int first_seed;
};

using Tally = std::map<std::string, int>;

struct Run {
    int step = 0; // the last one
    std::string story, fault;
};

// Every step has dice of its own, so that the others go on much as before when some are left out.
Run keep_books(const Case& test, const std::string& presets, int seed, int steps, const std::set<int>& left_out, Tally& done)
{
    constexpr Day first_day = 2023y / November / 1;
    constexpr int longest_pause = 5; // days

    Installation installation;
    Work work{static_cast<unsigned>(seed), first_day};
    found_firm(test.books, dorva::replaced(presets, " ", "\n"), first_day - days{500}, first_day + days{steps * longest_pause},
               work.model);
    Run run;
    while (run.step < steps && run.fault.empty()) {
        work.dice.seed(static_cast<unsigned>(1000 * seed + ++run.step));
        work.today += days{work.between(0, longest_pause)};
        if (left_out.contains(run.step))
            continue;
        const Action& action = run.step <= 4 ? actions[0] : any_action(work);
        try {
            action.act(work);
            work.close();
            check_records(work.model, work.today);
        } catch (const std::exception& failure) {
            run.fault = failure.what() + ("\n" + work.clerk.screen());
        }
        const std::string told =
            std::to_string(run.step) + ". " + text_of(work.today) + " " + action.name + work.clerk.take_diary() + "\n";
        run.story += told;
        if (option("CLERK_WATCH", 0))
            std::cerr << told;
    }
    for (const auto& [kind, count] : work.done)
        done[kind] += count;
    return run;
}

// Leaves out as many steps as it can while the same fault comes, whatever its figures.
Run shorten(Run run, const std::function<Run(int steps, const std::set<int>& left_out)>& repeat)
{
    const auto kind_of = [](const Run& each) {
        std::string kind = each.fault.substr(0, each.fault.find('\n'));
        std::erase_if(kind, [](char sign) { return sign >= '0' && sign <= '9'; });
        return kind;
    };
    std::set<int> left_out;
    for (int length = run.step / 2; length > 0; length /= 2)
        for (int last = run.step - 1; last > 0; last -= length) {
            std::set<int> more = left_out;
            for (int step = last; step > std::max(last - length, 0); --step)
                more.insert(step);
            if (more == left_out)
                continue;
            if (Run shorter = repeat(run.step, more); kind_of(shorter) == kind_of(run)) {
                run = std::move(shorter);
                left_out = std::move(more);
            }
        }
    return run;
}

void run(const Case& test, int seed, Tally& done)
{
    const std::string presets = std::getenv("CLERK_PRESETS") ? std::getenv("CLERK_PRESETS") : test.presets;
    Run run = keep_books(test, presets, seed, option("CLERK_STEPS", 75), {}, done);
    if (!run.fault.empty() && option("CLERK_SHORTEN", 0))
        run = shorten(run, [&](int steps, const std::set<int>& left_out) {
            Tally ignored;
            return keep_books(test, presets, seed, steps, left_out, ignored);
        });
    ASSERT_TRUE(run.fault.empty()) << run.story << "\nFAULT at seed " << seed << ", step " << run.step << ", presets \""
                                   << presets << "\": " << run.fault;
}

// The test must not pass because the clerk has stopped getting through.
Lines never_done(const Case& test, Tally& done)
{
    Lines kinds = dorva::split(
        "enter in PLN, enter in EUR, enter again, copy, correct, delete, give up a form, "
        "edit the remark, edit the amount, edit the number, edit the contractor, edit the term, "
        "pay a part, pay too much, pay marked documents, pay split, pay by order, pay in EUR, "
        "pay from a cash document, pay from a statement, book a statement, edit a cash document, delete a payment, offset, "
        "charge interest, issue a note",
        ", ");
    if (test.books != Books::journal)
        kinds.emplace_back("post to the book");
    if (test.books != Books::book)
        kinds.emplace_back("post to the journal");
    std::erase_if(kinds, [&](const std::string& kind) { return done[kind] > 0; });
    return kinds;
}

struct Clerks : testing::TestWithParam<Case> {};

TEST_P(Clerks, KeepTheMoneyRight)
{
    Tally done;
    const int first = option("CLERK_SEED", GetParam().first_seed), runs = option("CLERK_RUNS", 2);
    int seed = first;
    while (seed < first + runs)
        run(GetParam(), seed++, done);
    if (option("CLERK_WATCH", 0))
        for (const auto& [kind, count] : done)
            std::cerr << kind << ": " << count << "\n";
    if (std::getenv("CLERK_SEED"))
        return;

    // A change of a dialogue changes what the dice bring, so he is given a few more runs to get through with everything.
    while (!never_done(GetParam(), done).empty() && seed < first + 12 && !HasFailure())
        run(GetParam(), seed++, done);
    EXPECT_EQ(never_done(GetParam(), done), Lines{});
}

const Case cases[]{
    {"Book", Books::book, "", 112},
    {"Journal", Books::journal, "", 215},
    {"Both", Books::both, "", 302},
    {"BothWithoutQuestions", Books::both, "rr_ksieg=1 rr_fk=1 p_query=1", 414},
    {"BothWithoutSetOffs", Books::both, "rr_uwz_kor=false rr_kasa=2 rr_ods_dat=1", 500},
};
INSTANTIATE_TEST_SUITE_P(, Clerks, testing::ValuesIn(cases), [](const auto& test) { return test.param.name; });

void PrintTo(const Case& test, std::ostream* out)
{
    *out << test.name;
}

}
