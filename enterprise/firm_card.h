// The main data of an enterprise or establishment, as the panel below their lists shows them.
#pragma once

namespace dorva {

class Window;
namespace table {
struct Firm;
}

inline constexpr int firm_card_rows = 9;
void Show_dorv(Window& window, int row, const table::Firm& record); // draws them from this row down

}
