// A taxpayer's data: the panel below the list, and the form that lies over it.
#pragma once

namespace dorva {

class Window;
namespace table {
struct Podatnik;
}

inline constexpr int taxpayer_list_top = 3, taxpayer_list_bottom = 7; // rows of a list that leaves room for the panel
void Show_podatn(Window& panel, const table::Podatnik& taxpayer);     // the panel

// Edits the taxpayer, or adds one, together with the choices of the working year. False: nothing was stored. The cursor stays.
bool edit_podatn(table::Podatnik& taxpayer, bool is_new);

// The taxpayer's further data as a payer of social-insurance contributions: two forms, one after the other.
void DodDanPodatnik(const table::Podatnik& taxpayer, bool editable = true);

}
