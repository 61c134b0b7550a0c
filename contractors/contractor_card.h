// The main data of a contractor, or of an earlier state of one, as windows show them.
#pragma once

#include "platform/console/window.h"

#include <memory>
#include <string>

namespace dorva {

namespace table {
struct ContractorRecord;
}

inline constexpr int card_rows = 9;
void draw_contractor(Window& window, int row, const table::ContractorRecord& contractor);

// The same with what a chip card delivers first, above a line.
inline constexpr int chip_card_rows = 11;
void draw_for_chip_card(Window& window, int row, const table::ContractorRecord& contractor);

struct ContractorCard {
    int row = 12;                                    // of the first line of data
    std::string title = "Informacja o kontrahencie"; // empty: the window has none
    bool stays = false;                              // the window is handed to the caller, instead of closing on a key
};
// Shows the data in a window of their own. Null unless the window stays.
std::unique_ptr<Window> show_kontrah(const table::ContractorRecord& contractor, const ContractorCard& card = {});
std::unique_ptr<Window> show_kon_kar(const table::ContractorRecord& contractor,
                                     const ContractorCard& card = {.row = 10}); // chip card

}
