// Cross-references of documents. Each module program has its own code for a document, and one record holds them all. Every
// function finds that record in the current establishment by the code of one module, by default that of the running program.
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
// Withdraws a document, or only the code of one module: the record is deleted with its last code.
bool o_UsunOdnosnik(std::string_view kod_wewn, std::string_view program = {}, bool caly_rekord = true);

// The look-ups below return nothing for a document that is not registered.
std::string o_ZwrocOdnosnik(std::string_view kod_mod, std::string_view modul,
                            std::string_view program = {}); // its code in `modul`, blanks when that has none
std::string o_ZwrocSkod(std::string_view kod_mod, std::string_view program = {});           // the module that registered it
std::string o_ZwrocOperatora(std::string_view kod_mod, std::string_view program = {});      // the operator who registered it
std::optional<Money> o_ZwrocMaxKW(std::string_view kod_mod, std::string_view program = {}); // its largest amount

}
