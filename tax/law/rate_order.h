// From 2022 the user chooses which flat rates an establishment uses in a year, and in which order they are shown. The choice
// lies in a small file; the running program holds a copy, the loaded order.
#pragma once

#include <vector>

namespace dorva {

using RateOrder = std::vector<int>; // rate numbers

void ini_rykol();       // loads the order of the current establishment and working year; empty when there is none
RateOrder ry_wer_kol(); // takes the rates that the working year lacks out of the loaded order, and gives what is left

int len_kolej();            // length of the loaded order
int ry_kolej(int position); // its rate at a position from 1 to len_kolej()
int ry_ascan(int rate);     // position of a rate in it, from 1; 0 when it is not there

bool rybrowskol(); // the screen on which the order is chosen; false, with a message, when the year has no rates to order

}
