// The EBI exchange may send identifiers in a scrambled form. The scheme is fixed and has no key: it keeps nothing secret.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

// Scrambles the first 13 characters of an identifier, or gives the identifier back without the blanks around it. A damaged
// text is reported, and gives what stands before the damage.
std::string ebi_ukryty(std::string_view text, bool scramble = true);

}
