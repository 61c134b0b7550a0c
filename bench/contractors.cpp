/*
 * Builds 50,000 contractors and times what walks through them: typing a letter in the list under
 * each sort order, copying all to a second enterprise, looking for doubled numbers and opening the
 * menu of programs. The list is searched while there is only one set of contractors, before the
 * copy. Screens are driven by keys queued ahead of the call that opens them.
 */
#include "bench/bench.h"

#include "contractors/contractors.h"
#include "contractors/copy.h"
#include "contractors/doubled_numbers.h"
#include "enterprise/registration.h"
#include "start/module_menu.h"
#include "tables/przeds.h"

namespace dorva::bench {

namespace {

constexpr int contractors = 50'000;

// The Right key leads to the next column, and sorts by it.
void search_in_every_order(ScriptedConsole& console)
{
    // Must stand in the order of the columns on the screen, because each round moves one column to
    // the right.
    constexpr std::pair<const char*, int> searches[]{{"short name", 'M'}, {"name", 'T'},   {"address", 'F'},
                                                     {"NIP", '5'},        {"EU NIP", 'P'}, {"number", '7'}};
    for (const auto& [order, letter] : searches) {
        // Going to the top first makes every search start from the same place, and the watch
        // starts just before the letter.
        console.press({key::ctrl_page_up})
            .look(start_watch)
            .press({letter})
            .look(lap(std::string{"a letter typed in the list by "} + order, for_a_key));
        // The letter is taken back before the move, so that it does not remain for the next
        // column.
        console.press({key::backspace, key::right});
    }
    console.press({key::esc});
    Ktr_rozrach(contractor_kind::all);
}

void run(ScriptedConsole& console)
{
    start(program::settlements, {2024, 12, 31});
    add(kontrahe, contractors, [](int number) {
        kontrahe.kontrahent = str(number, 6);
        // 7919 shares no factor with 50,000, so the remainders are all different and in mixed
        // order: 1 gives B7919, 2 gives C15838.
        kontrahe.skrot = static_cast<char>('A' + number % 26) + str(number * 7919 % contractors);
        kontrahe.nazwa = kontrahe.miasto = kontrahe.skrot();
        // The last seven digits are the contractor's own number, so no two are alike; the search
        // for doubled numbers below must find nothing.
        kontrahe.nip = (number % 2 == 0 ? "PL" : "") + str(100 + number % 900) + str_zero(number, 7);
        kontrahe.numer = str(number);
        kontrahe.wybrany = number % 3 > 0;
        kontrahe.knt_glow = number % 10 == 0 ? str(number - 1, 6) : "";
    });
    search_in_every_order(console);

    table::Przeds second;
    add(second, 1, [&](int) {
        second.przeds = "   1";
        second.forma_ksg = "0";
    });
    demand(complete_enterprise(second));

    // The second enterprise has to be the current one before the copy, which names only its
    // source.
    p_przds = second.przeds();
    console.answer("Tak");
    measure("all are copied to another enterprise", 15s, [] { demand(copy_contractors("   0", contractor_kind::all)); });
    measure("doubled numbers are looked for", 1s, [] { demand(!sa_bledy(Enterprises::current)); });
    console.look(lap("the menu of programs opens", at_once)).press({key::esc});
    start_watch();
    ModMenu();
}

const Benchmark benchmark{"50,000 contractors", run};

}

}
