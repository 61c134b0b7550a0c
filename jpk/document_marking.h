// A menu from which the JPK_V7 code of the kind of a document is picked.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

// `direction` is "s" for the codes of sales, "z" for those of purchases, anything else for both. The menu begins at `code`,
// which comes back 6 characters wide: blank for "none", and after Esc too. False on Esc.
// The menu shows the description of the line under the cursor (obs_wyb_dow).
bool wyb_dow_dok(std::string_view direction, std::string& code);

std::string daj_ozdow1(std::string_view direction); // the same menu from its first line; gives the code

}
