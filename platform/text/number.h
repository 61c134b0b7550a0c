// Numbers as text: widths, pictures, words.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>
#include <string_view>

namespace dorva {

std::string str(double value);                                   // the digits and decimals it needs, no blanks
std::string str(double value, int width, int decimals = 0);      // right-aligned; asterisks when too long
std::string str_zero(double value, int width, int decimals = 0); // leading zeros
double number_from(std::string_view text); // leading blanks ignored, stops at the first foreign character; comma or point

double whole(double value);                       // towards zero
int hundredths(Money amount);                     // 0 to 99, never negative
double round_to_unit(double amount, double unit); // nearest multiple, halves away from zero

inline constexpr std::string_view money_picture = "999 999 999 999.99";
inline constexpr std::string_view postal_picture = "@R 99-999"; // a postal code is stored without its dash

// A value as text by picture, exactly as long as the picture without its function part.
// 9 digit, A letter, N letter or digit, X any, ! upper case; "@R " inserts the other characters, "@!" upper case.
std::string transform(double value, std::string_view picture = money_picture);
std::string transform(std::string_view text, std::string_view picture);
std::string amount_text(double amount); // within a sentence: "1 234.50"

// An amount in words. `zloty`: zloty and grosze in words; `currency_free`: whole part in words and "nn/100".
enum class InWords { zloty, currency_free };
std::string in_words(Money amount, InWords form = InWords::currency_free);

}
