// The window in which the markings of a document are set or looked at.
#pragma once

#include "jpk/markings.h"

namespace dorva {

enum class Trade { sale, purchase };
enum class Ksef { hidden, shown }; // the older windows do not know the meaning in KSeF, and leave it as it is

// False: the markings are as they were. With the meaning in KSeF see also markings.h; without it this is JPK_ozn_sp and
// JPK_ozn_zak. Form::marks does the work of their list handlers FunTowGtu and Fun_SW_MPP.
bool edit_markings(Markings& markings, Trade trade, Ksef ksef);

// JPK_vsp_sh and JPK_vzak_sh; without the meaning in KSeF JPK_sp_sh and JPK_zak_sh. The lists can be opened and read
// (ShowGtu, ShowSWMPP).
void view_markings(const Markings& markings, Trade trade, Ksef ksef);

// The goods groups on the stock cards of the items, each once, in the order of the items.
std::string Tym2TabOzn(const std::vector<SoldItem>& items);

}
