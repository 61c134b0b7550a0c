// Payments go on to cash desks and bank accounts.
#pragma once

#include "exchange/track_trace/cash_receipt.h"
#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <vector>

namespace dorva {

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
};

struct PostedCashDocument {
    RecordNumber record = 0; // of KASA_OBR
    std::string dokument{};  // symbol of a new document; empty when an earlier one was corrected
    int numer = 0;           // its running number
};

// Asks for the register and writes the cash or bank document. Nothing when the posting is refused or the user gives up.
std::optional<PostedCashDocument> inkasuj(const CashPosting& posting);

}
