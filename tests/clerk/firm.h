// The firm that the clerk works for: two contractors, cash desks and banks in PLN and EUR, rates, and a chart of accounts.
#pragma once

#include "tests/clerk/model.h"

inline constexpr Grosze opening_balance = 1'000'000'00;
inline const std::vector<std::string> places{"KASA", "KASAEUR", "BANK", "BANKEUR", "WYCIAGI"}; // the last one takes statements

std::string number_of(const std::string& contractor);
std::string account_of(const std::string& contractor); // at his bank

enum class Books { book, journal, both };

// Fills the current installation for these days. The presets are lines of their file. The model is told what they switch.
void found_firm(Books books, const std::string& presets, Day first, Day last, Model& model);
