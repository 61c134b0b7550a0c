// Forms for the data of an enterprise or of an establishment: every record here is a table::Przeds or a table::Zaklad, or an
// earlier state of one. They look into the tables of its own enterprise, whichever is the current one.
#pragma once

#include <functional>

namespace dorva {

class Window;
namespace table {
struct Firm;
struct Przeds;
}

// Edits a detached record; one without a number or symbol is a new one, which gets it when it is stored. `store` stores what
// the user has accepted; when it cannot, the user goes on in the form. True when it is stored.
bool edit_dorv(table::Firm& edited, const std::function<bool()>& store);
void view_dorv(table::Firm& record);

void Zmien_vat(const table::Firm& record);  // shows the parameters
void zmien_ksef(table::Przeds& enterprise); // the e-invoice environment of the cursor's enterprise

inline constexpr int firm_card_rows = 9;
void Show_dorv(Window& window, int row, const table::Firm& record); // the main data, as lists show them

}
