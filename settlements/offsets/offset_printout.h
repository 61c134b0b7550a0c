// The paper that the parties of an offset sign: the template kompens1.txt for one contractor, kompens2.txt for two. Their ends
// list the codes.
#pragma once

#include "settlements/offsets/offsets.h"

namespace dorva {

class PrintJob;

// Both ask for the number of copies and the device. Given a `job` that is open already, they add one copy to it.
void druk_komp(const table::Rozrach& document, PrintJob* job = nullptr); // prints the saved offset of this offset document
void wydrukuj_kompensate(const Offset& offset, PrintJob* job = nullptr); // prints an offset whose documents hold their parts

}
