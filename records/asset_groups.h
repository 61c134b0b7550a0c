// The groups of the classification of fixed assets (KST), each with its range of depreciation rates.
#pragma once

#include <string>

namespace dorva {

struct AssetGroupChoice {
    double* h_stopa_am = nullptr;      // the asset's depreciation rate; the user may replace it by one of the chosen group
    std::string* krst_nazwa = nullptr; // gets the description of the chosen group
    std::string g_krst{};              // the group to start on
    bool czy_otwierac = true;          // false for a lookup from a form, where the hints call Enter a choice
};

// Shows the groups. Returns the symbol of the one chosen by Enter in three characters; blanks for none.
// Whether a list has no records (freebase) is told by Range::empty().
std::string gr_krst(const AssetGroupChoice& choice = {});

}
