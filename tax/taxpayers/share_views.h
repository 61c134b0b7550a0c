// Shares, only to be looked at.
#pragma once

namespace dorva {

class Window;
namespace table {
struct Podatnik;
struct Wlasnosc;
}

inline constexpr int share_list_top = 3, share_list_bottom = 11; // rows of a list that leaves room for the panel
void Disp_udzial(Window& panel, const table::Wlasnosc& record);  // the panel: the year and its twelve shares

void Par_wlasnosc(const table::Podatnik& taxpayer); // lists the taxpayer's enterprises, year by year

}
