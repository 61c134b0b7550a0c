// The data form of an enterprise or establishment. A record here is a table::Przeds, a table::Zaklad or an earlier state of
// one; the form looks things up in the tables of that record's enterprise, which need not be the current one.
#pragma once

#include <functional>

namespace dorva {

namespace table {
struct Firm;
}

// Edits a detached record; one without a number or symbol is new, and gets it when it is stored. `store` is called when the user
// accepts the form; if it fails, the form stays open. True when the record is stored.
bool edit_dorv(table::Firm& edited, const std::function<bool()>& store);
void view_dorv(table::Firm& record); // shows the same form until a key is pressed

}
