// Who sends how much to whom, and for what: the same for a printed order and for a file for the bank.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <string>
#include <vector>

namespace dorva {

struct Transfer {
    enum class Payer { establishment, enterprise, taxpayer, contractor };
    enum class Payee { contractor, tax_office, establishment, other };
    // Decides the title. The positive values are the kinds of payment in settlements.
    enum class Purpose { bank_payout = -2, cash_payout, documents = 1, interest, prepayment, transfers, notes, foreign_notes };

    Payer kto = Payer::establishment;
    Payee komu = Payee::contractor;
    std::string kontrahent{}; // internal number; without one the transfer is not registered
    std::string podatnik{};   // number of the taxpayer who pays
    std::string skarbowy{};   // code of the tax office that is paid
    std::string zaklad{};     // symbol of the establishment that is paid; empty: the current one
    Date data{};              // empty: the working day
    std::string waluta = "PLN";
    Money kwota{};
    bool zmiana_wplaty = true; // the user may change the amount; the caller then finds the new one here
    bool split_pay = false;
    bool spl_pay_zb = false; // one split payment pays several documents, all of them whole
    Money kw_podatku{};      // VAT part of a split payment

    Purpose wybor = Purpose::documents;
    std::string dokument{}, nr_dowodu{}; // the paid document, when there is only one
    Date data_dok{};                     // of that document, or of the payout
    std::string tresc{};                 // text of the payout
    RecordNumber document = 0;           // that document in ROZRACH, against which a split payment is checked
    std::vector<RecordNumber> zaplaty{}; // the paid documents of ROZRACH, when the user has marked them

    // Results
    Lines za_co{};          // the lines of the title
    std::string odnosnik{}; // number in the register of transfers; empty when it was not registered
    std::string plik{};     // the file that holds the transfer; empty when it was printed
    std::string konto{};    // the payee's account in that file
};

void fill_defaults(Transfer& transfer); // gives it a date and a currency where it has none

}
