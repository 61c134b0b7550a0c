// One document is known to several module programs: for each, that program's code of it.
#pragma once

#include "platform/text/money.h"

#include <string>
#include <string_view>

namespace dorva {

bool o_DodajOdnosnik(std::string_view kod_wewn, std::string_view modul, Money kwota = {});
bool o_DopiszOdnosnik(std::string_view kod_wewn, std::string_view modul, std::string_view kod_mod, std::string_view program,
                      Money kwota = {});
bool o_UsunOdnosnik(std::string_view kod_wewn, std::string_view program, bool caly_rekord = false);
Money o_ZwrocMaxKW(std::string_view kod_mod, std::string_view program);
std::string o_ZwrocOdnosnik(std::string_view kod_mod, std::string_view modul, std::string_view program);
std::string o_ZwrocOperatora(std::string_view kod_mod, std::string_view program);
std::string o_ZwrocSkod(std::string_view kod_mod, std::string_view program);

}
