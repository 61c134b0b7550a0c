// The address of a contractor or an establishment as letters print it.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

class Table;

std::string house_and_flat(std::string_view nr_d, std::string_view nr_m); // "3/7", or "3" without a flat

// The record has the fields kod, poczta, miasto, ulica, nr_d and nr_m.
std::string postal_code(const Table& record);    // "26-600"; empty when there is none
std::string street_address(const Table& record); // "Radom ul. Polna nr domu 3 m. 7"
std::string full_address(const Table& record);   // the same behind the postal code, if there is one: "26-600 Radom ul. Polna"
std::string postal_line(const Table& record);    // postal code and post office, or else the town: "26-600 Radom"

}
