// A contractor as a unit of another one, for e-invoices.
#pragma once

namespace dorva {

void dane_ksef(); // edits what the cursor's contractor `kontrahe` is to them

}
