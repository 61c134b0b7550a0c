// Transfer orders and acknowledgements printed from text templates.
#pragma once

#include "cashbank/transfers/transfer_order.h"

namespace dorva {

class Template;

Template order_template(std::string_view plik); // tells the user when it is missing
bool is_order_template(std::string_view plik);  // one of a transfer, not of an acknowledgement

// Gathers the data, has them accepted, and prints them. False: nothing was printed.
bool print_from_template(Transfer& transfer, const TransferOrder& order, const Template& letter);

// Takes the first line that fits off the text and centres it. Lines end behind the separator, or a comma when that is a blank.
std::string Ladnie(std::string& zdanie, std::size_t dlugosc, char separator = ' ');

}
