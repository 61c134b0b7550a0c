// Blocks from which a program may put together a declaration page of its own, 127 columns wide. Their values are always bold.
#pragma once

#include "platform/print/graphic_form.h"
#include "platform/text/text.h"

namespace dorva {

struct BlockPlace {
    int number;  // of the first box
    int index_d; // position of the first value
    int index_l; // first line on the page, from 1
};

// Each replaces its lines of the page `lin_dek`. `number1` is the ordinal of the source; `koniec`: the last one of its table.
void Pit5Dane(Lines& lin_dek, const FormValues& dane, BlockPlace place, int number1, bool koniec); // a business, 5 lines
void Pit5ADane(Lines& lin_dek, const FormValues& dane, BlockPlace place, int number1);             // another source, 4 lines
void Pit5Razem(Lines& lin_dek, const FormValues& dane, BlockPlace place);        // totals, 2 lines; boxes from `number` + 2
void Pit5Oswiadczenie(Lines& lin_dek, const FormValues& dane, BlockPlace place); // statement and signature, 5 lines

std::string _str2(double liczba);    // whole zloty in 12 columns, as the user has chosen
std::string Mala_liczba(int number); // a box number and its full stop in small print

}
