// The monthly settlement of vehicles as the user makes it.
#pragma once

namespace dorva {

// Shows which months of the working year are settled. A chosen one is settled, printed and posted: to the journal in the
// full-accounting program, else to the revenue-and-expense book.
void ksieg_auto();

}
