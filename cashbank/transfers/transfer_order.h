// Printed transfer orders, and acknowledgements of money received.
#pragma once

#include "cashbank/transfers/transfer.h"
#include "platform/print/settings.h"

#include <optional>

namespace dorva {

struct TransferOrder {
    // What a tax transfer asks in its own form, in place of the settings of these names.
    struct Layout {
        int rr_przelew = 1, rr_pl_kas = 0, rr_przel5e = 1;
    };

    std::string plik = p_10_cali() ? "przel2.txt" : "przel4.txt"; // template
    bool czy_pyt = true;                                          // the user sees and completes the data before they are printed
    bool is_acknowledgement = false; // of a receivable: printed from the template, never on the bank's forms
    bool do_kasy = false;            // the amount goes on to a cash desk or bank account, and to the books
    bool may_change_date = true;     // on the bank's forms
    std::string zaco1{}, zaco2{};    // title of a tax transfer
    int rok_okr = 0;                 // its period: year, kind, number
    std::string typ_okr{}, nr_okr{};
    std::string form_okr{}; // its tax form, "PIT5"
    std::optional<Layout> layout{};
};

// Prints and registers a transfer order, or prints an acknowledgement. False: nothing was printed.
bool dr_przel(Transfer& transfer, const TransferOrder& order = {});

bool goes_on_paper(); // and not into a file for the bank; the setting rr_przel_f may leave that to the user

// Enters an amount paid to a contractor among the other expenses of the revenue-and-expense book, if the user wants that.
void Rob_ksieg(Money sumka, const std::string& kontrahent);

}
