// Documents that were converted with a rate which has been changed since.
#pragma once

namespace dorva {

namespace table {
struct Waluty;
}

void dajZmDoki(const table::Waluty& rate);                // what its status marks
void documents_without_rate(const table::Waluty& erased); // a detached record: the rate is no longer there

}
