// A VAT month whose audit file has been made.
#pragma once

namespace dorva {

// May the VAT registers of the month be changed? When its file has been made the user is asked, and the month loses that mark.
bool jpk_vamozna(int year, int month);

}
