// Documents that were converted with a rate which has been changed since.
#pragma once

namespace dorva {

namespace table {
struct Waluty;
}

void dajZmDoki(const table::Waluty& rate);                // reports the documents that use the changed rate
void documents_without_rate(const table::Waluty& erased); // the same for a deleted rate, given as a detached record

}
