// Taxpayers: the persons who own the enterprises.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Podatnik;
}

std::string full_name(const table::Podatnik& taxpayer); // first name and surname
std::string all_names(const table::Podatnik& taxpayer); // with the second name between them
bool jest_malz(std::string_view taxpayer);              // is the taxpayer listed as one of a married couple?

}
