// Checks that the programs make before VAT data are entered.
#pragma once

#include <string>

namespace dorva {

namespace table {
struct StanMag;
}

// May the current enterprise's VAT registers of a month be changed? A closed month is refused. A computed one is opened again,
// after a question unless a document is being transferred from another program.
bool czy_mozna(int year, int month, bool transferring);

struct VatChoice {
    const table::StanMag* card = nullptr; // the picker starts at the rate of this stock card
    bool validates = true;                // a typed rate is accepted; false: the picker opens in any case
    bool may_be_empty = false;            // the field is for a card's second rate, which may be left out
};
// Check and lookup of a field that shows the description of a VAT rate; `letter` receives the rate, a blank for none. False when
// the user leaves the picker without a choice.
bool dobry_vat(std::string& description, std::string& letter, const VatChoice& choice = {});

}
