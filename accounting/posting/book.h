// The revenue-and-expense book.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>

namespace dorva {

struct BookEntry {
    Date data;
    std::string dokument, nr_dowodu, kontrahent;
    std::string opis{}, szczegol{}; // code of the event's description, and its detail
    int kolumna = 0;   // 7 sales, 8 other revenue, 9 goods, 10 incidental, 13 representation, 16 other, 21 research costs
    Money wartosc;     // in PLN
    Money badan_odl{}; // research costs: deductible part
    std::string badan_opis{};
};
int ksieguj(const BookEntry& entry); // its position in the book; 0, after a message, when it was not written

}
