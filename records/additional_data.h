// Values that a program attaches to a document of the current establishment. The document is known by its reference number, each
// value by a field number from 0 to 9999 that the program chooses. The table opens and closes by itself (OpenDodDane, CloseDodDane).
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace dorva {

using AdditionalValue = std::variant<std::string, double, bool>;

// Stores a value. False, and nothing changes, when it could not come back as it is: a text of over 254 characters, for instance.
bool SetDodDane(std::string_view odnosnik, int nr_pola, const AdditionalValue& wartosc);
// Reads it; nothing when there is none. Without a field number it reads the first value of the document.
std::optional<AdditionalValue> GetDodDane(std::string_view odnosnik, std::optional<int> nr_pola);

// Delete one value, and all values of a document. True: they are gone, or were never there.
bool delDodDane(std::string_view odnosnik, int nr_pola);
bool delAllDane(std::string_view odnosnik);

}
