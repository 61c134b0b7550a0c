// The window in which the markings of a document are set or looked at.
#pragma once

#include "jpk/markings.h"

namespace dorva {

enum class Trade { sale, purchase };
enum class Ksef { hidden, shown }; // the older windows do not know the meaning in KSeF, and leave it as it is

// Edits the markings with the meaning in KSeF (see also markings.h) or without it (JPK_ozn_sp, JPK_ozn_zak). Form::marks handles
// the lists (FunTowGtu, Fun_SW_MPP). False: the markings are as they were.
bool edit_markings(Markings& markings, Trade trade, Ksef ksef);

// Shows the markings with the meaning in KSeF (JPK_vsp_sh, JPK_vzak_sh) or without it (JPK_sp_sh, JPK_zak_sh). The lists can be
// opened and read (ShowGtu, ShowSWMPP).
void view_markings(const Markings& markings, Trade trade, Ksef ksef);

// The goods groups on the stock cards of the items, each once, in the order of the items.
std::string Tym2TabOzn(const std::vector<SoldItem>& items);

}
