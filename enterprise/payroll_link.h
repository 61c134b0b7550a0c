// The payroll product can be connected to the suite, and then works on the suite's register of enterprises.
#pragma once

namespace dorva {

// Is it connected? Also true when its settings do not tell; if they cannot be read, with a message.
bool czy_mpfir();

}
