// The data form of an enterprise or establishment. A record here is a table::Przeds, a table::Zaklad or an earlier state of
// one; the form looks things up in the tables of that record's enterprise, which need not be the current one.
#pragma once

#include "enterprise/screens.h"

#include <functional>

namespace dorva {

namespace table {
struct Firm;
struct Keduzakl;
}

// Edits a detached record; one without a number or symbol is new, and gets it when it is stored. `store` is called when the user
// accepts the form; if it fails, the form stays open. True when the record is stored.
// A new enterprise can be given payer data only in `payer`, a detached record that `store` is to store with it.
bool edit_dorv(table::Firm& edited, const std::function<bool()>& store, Screens screens = Screens::current,
               table::Keduzakl* payer = nullptr);
void view_dorv(table::Firm& record, Screens screens = Screens::current); // shows the same form until a key is pressed

}
