// What orders printed from a template and on the banks' forms have in common: title, dialog and registration.
#pragma once

#include "cashbank/transfers/transfer_order.h"

namespace dorva {

inline constexpr std::size_t phrase_width = 23, title_width = 50; // of the first line of a title, and of the four others

// What a transfer is for, before it is laid out.
struct Subject {
    enum Kind { unknown, documents, payout, prepayment, interest, note, document, given };
    Kind kind = unknown;
    std::string phrase{}; // "Zapl`aty za dokument:"
    Lines details{""};    // "12/2024 z dnia: 15.05.2024"; four lines for marked documents
};
Subject subject_of(const Transfer& transfer, const TransferOrder& order);

struct OrderDialog {
    std::string payee;
    bool has_title = true, has_phrase = true;
    bool may_change_date = true;
};
// The user completes title (`za_co`), amount and date of the transfer. False: he gives it up.
bool accept_order(Transfer& transfer, const OrderDialog& dialog);

void register_order(Transfer& transfer); // as far as the settings want it

}
