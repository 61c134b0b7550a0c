// Titles that name the documents which a payment pays.
#pragma once

#include "platform/table/order.h"
#include "platform/text/text.h"

#include <span>
#include <string>

namespace dorva {

// `documents` are records of ROZRACH.
std::string getZaCo(std::span<const RecordNumber> documents); // one line, for a cash or bank document
Lines getZaCo_lines(std::span<const RecordNumber> documents); // four lines, for a transfer

}
