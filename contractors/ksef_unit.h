// A contractor as a sub-unit of another one, for e-invoices.
#pragma once

namespace dorva {

namespace table {
struct Kontrahe;
}

void dane_ksef(table::Kontrahe& contractor); // edits and stores that relation

}
