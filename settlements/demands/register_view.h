// The register of the transfer orders and payment demands that were issued.
#pragma once

#include <string_view>

namespace dorva {

// Shows the entries of one kind (registered::transfer or a kind of demand) and one side, of a contractor or of all. False only
// when there are none; the user is not told of that.
bool View_przel(std::string_view co, std::string_view oper_kier, std::string_view kontrahent = {});

}
