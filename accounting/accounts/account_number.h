// Account numbers. They are stored without separators, in 14 characters. A number that ends in asterisks is synthetic: it
// stands for all analytic accounts that begin as it does.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace dorva {

inline constexpr std::size_t account_width = 14;

bool is_synthetic(std::string_view number);
std::string covered_by(std::string_view synthetic); // what its analytic accounts begin with
std::string synthetic_over(std::string_view beginning);

// The picture of a form's field for this number, "@R XXX-XXX-XX-XX-XXXX"; the settings have one per first digit.
std::string account_picture(std::string_view number);
std::string Zwroc_konto(std::string_view number); // as the user sees it: with separators, 18 characters

// Is a typed number well formed? A misplaced asterisk is refused without a message.
bool Nr_ko_pic(std::string_view typed);

// Adds 1 to the digits behind the first `kept` characters. False, with a message, when there is no such number.
bool NastKonto(std::string& number, std::size_t kept);

}
