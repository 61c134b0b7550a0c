// Payments go on to cash desks and bank accounts.
#pragma once

#include "exchange/track_trace/cash_receipt.h"
#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

// The cash document, in whatever register, or the posting that some money has made before.
struct EarlierEntry {
    RecordNumber record = 0; // 0: none
    bool is_shared = false;  // other payments are in its amount, too
    bool is_part = false;    // further entries have the rest of the money
    bool stays = false;      // it is right as it is: the payment entered again must not replace it
};

// Money that a cash desk or bank account is to receive or pay out.
struct CashPosting {
    std::string typ{};    // a register_kind; anything else: the user is asked
    int czy_przeslac = 1; // the caller's setting; above 1 nothing is posted, without a message
    std::string waluta = "PLN";
    std::string oper_kier; // direction::receipt or direction::payout; a negative amount reverses it
    Date data_dok;         // proposed for the cash document, and the earliest date accepted
    std::string kontrahent;
    Money kwota;
    std::string dok_zewn{}, nr_zewn{}; // the paid document; "Po " and "Pl " mark a prepayment
    Date data_zewn{};
    std::optional<std::string> za_co{}; // text of the cash document, in place of the one that names the paid document
    std::string uwagi{};
    bool przes2_roz = true;     // settlements have the payment already
    bool przes1_fk = false;     // full accounting has it already
    bool proposes_bank = false; // the preselected answer to "cash desk or bank?"
    bool split_pay = false;     // goes to a bank without that question
    Money kw_podatku{};         // VAT part of a split payment
    // Documents of ROZRACH that get the name of the cash document. With any, the user cannot change the amounts.
    std::vector<RecordNumber> zaplaty{};
    std::vector<TracedPayment> doki_ttr{}; // handed to the track-and-trace report
    // A deleted payment has left the document, or it is still to be sent to the settlements. It is looked for after the register is
    // chosen, as another station may pay meanwhile.
    std::function<EarlierEntry()> find_left_over{};
};

struct PostedCashDocument {
    RecordNumber record = 0; // of KASA_OBR
    std::string dokument{};  // symbol of a new document; empty when an earlier one was corrected
    int numer = 0;           // its running number
};

// Asks for the register and writes the cash or bank document. Nothing when the posting is refused or the user gives up.
std::optional<PostedCashDocument> inkasuj(const CashPosting& posting);

}
