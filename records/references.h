// One document is known to several module programs: for each, that program's code of it. Every function looks in the current
// establishment for the code that one module has; without a module, the running program.
#pragma once

#include "platform/text/money.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

namespace module_code {
inline constexpr std::string_view vat = "Va", accounting = "Fk", ledger = "Ks", settlements = "Ro", flat_rate = "Ry",
                                  sales = "Ot", office = "Br";
}

// Registers a document. Of several amounts the largest is kept.
bool o_DodajOdnosnik(std::string_view kod_wewn, std::string_view modul = {}, Money kwota = {});
// Adds the code `kod_wewn` that `modul` has for a registered document.
bool o_DopiszOdnosnik(std::string_view kod_wewn, std::string_view modul, std::string_view kod_mod, std::string_view program = {},
                      Money kwota = {});
// Withdraws a document, or only the code of one module: the document goes with the last code.
bool o_UsunOdnosnik(std::string_view kod_wewn, std::string_view program = {}, bool caly_rekord = true);

// Empty for a document that is not registered.
std::string o_ZwrocOdnosnik(std::string_view kod_mod, std::string_view modul,
                            std::string_view program = {}); // its code in `modul`, blanks when that has none
std::string o_ZwrocSkod(std::string_view kod_mod, std::string_view program = {}); // the module that registered it
std::string o_ZwrocOperatora(std::string_view kod_mod, std::string_view program = {});
std::optional<Money> o_ZwrocMaxKW(std::string_view kod_mod, std::string_view program = {});

}
