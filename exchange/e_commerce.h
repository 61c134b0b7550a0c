// Settings of the e-commerce exchange, the outside program that exports (eh_e_) and imports (eh_i_) documents. Those without
// a comment are read by that program alone.
#pragma once

#include "exchange/setup.h"
#include "xml/conversion_table.h"

namespace dorva {

inline constexpr std::string_view e_commerce_folder = "EHANDEL\\";

GLOBAL(SettingSet eh, "ehandel", SettingSet::Scope::installation);

GLOBAL(Setting<std::string> eh_e_przds, eh, "eh_e_przds", "   0"); // enterprise
GLOBAL(Setting<std::string> eh_e_zkld, eh, "eh_e_zkld", "0");      // establishment
GLOBAL(PathSetting eh_e_fcat, eh, "eh_e_fcat", e_commerce_folder); // folder of the file and of the error log
GLOBAL(PathSetting eh_e_file, eh, "eh_e_file", "ehan_exp.txt");
GLOBAL(Setting<int> eh_e_c_sp, eh, "eh_e_c_sp", 1);
GLOBAL(Setting<std::string> eh_e_grup[10], {eh, "eh_e_grup0"}, {eh, "eh_e_grup1"}, {eh, "eh_e_grup2"}, {eh, "eh_e_grup3"},
       {eh, "eh_e_grup4"}, {eh, "eh_e_grup5"}, {eh, "eh_e_grup6"}, {eh, "eh_e_grup7"}, {eh, "eh_e_grup8"}, {eh, "eh_e_grup9"});

GLOBAL(Setting<std::string> eh_i_przds, eh, "eh_i_przds", "   0");
GLOBAL(Setting<std::string> eh_i_zkld, eh, "eh_i_zkld", "0         ");
GLOBAL(PathSetting eh_i_fcat, eh, "eh_i_fcat", e_commerce_folder);
GLOBAL(PathSetting eh_i_file, eh, "eh_i_file", "ehan_imp.xml");
GLOBAL(Setting<int> eh_i_kojarz, eh, "eh_i_kojarz", 1);
GLOBAL(Setting<int> eh_i_mag[10], {eh, "eh_i_mag0"}, {eh, "eh_i_mag1"}, {eh, "eh_i_mag2"}, {eh, "eh_i_mag3"}, {eh, "eh_i_mag4"},
       {eh, "eh_i_mag5"}, {eh, "eh_i_mag6"}, {eh, "eh_i_mag7"}, {eh, "eh_i_mag8"}, {eh, "eh_i_mag9"});
GLOBAL(Setting<bool> eh_i_wmag[10], {eh, "eh_i_wmag0"}, {eh, "eh_i_wmag1"}, {eh, "eh_i_wmag2"}, {eh, "eh_i_wmag3"},
       {eh, "eh_i_wmag4"}, {eh, "eh_i_wmag5"}, {eh, "eh_i_wmag6"}, {eh, "eh_i_wmag7"}, {eh, "eh_i_wmag8"}, {eh, "eh_i_wmag9"});
GLOBAL(Setting<bool> eh_i_amat, eh, "eh_i_amat");
GLOBAL(Setting<std::string> eh_i_imkonw, eh, "eh_i_imkonw", konw2string()); // the conversion table of the import

// Makes the working folder and loads the set. eh.release() unloads it (Eh_release).
inline ExchangeStart Ini_eh()
{
    return start_exchange(eh, std::string{e_commerce_folder});
}

}
