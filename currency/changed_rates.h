// Documents that were converted with a rate which has been changed since.
#pragma once

namespace dorva {

namespace table {
struct Waluty;
}

// Lists the documents of all enterprises that use those values of the rate which its `status` marks as changed; F6 prints them.
// The column "Kurs" (wysw_kurs) names the kind of rate that a document uses.
// A deleted rate is given as a detached record with the status "111", which finds every document that names it.
void dajZmDoki(const table::Waluty& rate);

}
