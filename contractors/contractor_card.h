// The main data of a contractor, or of an earlier state of him, as windows show them.
#pragma once

namespace dorva {

class Window;
namespace table {
struct ContractorRecord;
}

inline constexpr int card_rows = 9;
void draw_contractor(Window& window, int row, const table::ContractorRecord& contractor);

}
