// Money in a foreign currency is worth more or less on the day of its payment than when the document was issued.
#pragma once

namespace dorva {

struct Payment;

void Roznice(const Payment& payment); // settles the differences of a saved payment, document by document

}
