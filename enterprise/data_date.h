// Which state of a contractor's or the establishment's data a printed document is to show: that of the document's date, one picked
// from the archive, or the latest. The day chosen here is the one to give to dane_arch.
#pragma once

#include "platform/text/date.h"

#include <string_view>

namespace dorva {

// Both set `data_date`, at which the archive opens, and return whether it follows the document's date. When the user gives up, the
// date stays and `by_document` comes back.
bool arch_dat_k(std::string_view kontrahent, Date document_date, Date& data_date, bool by_document = true);
bool arch_dat_z(Date document_date, Date& data_date, bool by_document = true); // of the current establishment

}
