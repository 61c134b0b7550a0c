// What an account assignment posts: an amount code of an operation. The code is the number of a quantity in the list of that
// operation (accounting/posting/quantities.h), here with its value for one line of a document instead of the whole.
#pragma once

#include "accounting/posting/quantities.h"
#include "platform/text/text.h"
#include "tables/dokument.h"
#include "tables/pozycje.h"
#include "tables/st_mies.h"

namespace dorva {

// Operations are stored as "s" sale, "z" purchase, "w" internal movement, "a" depreciation, and numbered so from 1.
int NrOp(std::string_view operacja);                  // 0 for any other
std::string SymbNrOp(int number);                     // a blank for any other
std::string NazwaOperacji(std::string_view operacja); // its name; blanks for any other

Lines TabNazwKwot(std::string_view operacja); // the names of its amount codes; those of a sale for an unknown operation
Lines TabNazwKwot(int operation);
std::string dajNKwoty(std::string_view operacja, int kod_kwoty); // the name of one code; blanks for an unknown one

// The records that amounts are taken from: a line with the type of its document, or a month's depreciation.
struct AmountSource {
    // Begins with the operation. Lines are valued for "sp" sale and "zk" purchase, or "sp_kor" and "zk_kor" their corrections.
    std::string rodzaj;
    const table::Pozycje* line = nullptr;
    const table::Dokument* type = nullptr;
    const table::StMies* depreciation = nullptr;
    int cena_fk_wew = 0;     // the internal sale price, see daj_wew_sp
    bool czy_export = false; // an export document
    Money wart_bez_vat{};    // net value of a purchase line; for the kinds "zk..." it is computed and left here
};

// The percentage of an amount. 0 for a code that has no value for a line, as OSS, "50%", packaging and customs.
Money kwotaFK(int kod_kwoty, double procent, AmountSource& source);

// Is it a type of VAT corrections? With `of_listed_register` only in the registers of ordinary sales and purchases.
bool czy_kor_vat(const table::Dokument& type, bool of_listed_register = true);

// A net sale price from the stock card of a line: 1 to 3, or 4 the average of those that are given. 0 for any other, without a
// card, and without full accounting.
double daj_wew_sp(const table::Pozycje& line, int price);

}
