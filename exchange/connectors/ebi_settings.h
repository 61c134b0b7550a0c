// Settings of the EBI connector, the exchange with a distributor.
#pragma once

#include "exchange/setup.h"

namespace dorva {

GLOBAL(SettingSet ebi, "ebi", SettingSet::Scope::installation);
GLOBAL(Setting<bool> ebi_init, ebi, "ebi_init", false);           // the exchange is set up
GLOBAL(PathSetting ebi_fcat, ebi, "ebi_fcat", ".\\");             // root folder of the exchange points
GLOBAL(Setting<std::string> ebi_przds, ebi, "ebi_przds", "   0"); // the enterprise
GLOBAL(Setting<std::string> ebi_zkld, ebi, "ebi_zkld", "0");      // and establishment that it is set up for
GLOBAL(Setting<std::string> ebi_magi, ebi, "ebi_magi", "");       // text of the WarehouseList that has exchange points
GLOBAL(Setting<std::string> ebi_grkomp, ebi, "ebi_grkomp");       // codes of the first list of product groups
GLOBAL(Setting<std::string> ebi_grkon, ebi, "ebi_grkon");         // and of the second
GLOBAL(Setting<int> ebi_Wersja, ebi, "ebi_wersja", 1); // version of the exchange: 2 has other widths on the warehouse card

// Kept for the exchange program, which alone reads them
GLOBAL(Setting<std::string> ebi_doki, ebi, "ebi_doki");
GLOBAL(Setting<std::string> ebi_jm, ebi, "ebi_jm");
GLOBAL(Setting<std::string> ebi_prod, ebi, "ebi_prod");
GLOBAL(Setting<std::string> ebi_rdost, ebi, "ebi_rdost");
GLOBAL(Setting<std::string> ebi_nazkon, ebi, "ebi_nazkon");
GLOBAL(Setting<int> ebi_cenasp, ebi, "ebi_cenasp", 1);
GLOBAL(Setting<Date> ebi_dataod, ebi, "ebi_dataod");
GLOBAL(Setting<std::string> ebi_dokzam, ebi, "ebi_dokzam");
GLOBAL(Setting<bool> ebi_zapdok, ebi, "ebi_zapdok");
GLOBAL(Setting<std::string> ebi_zr_cel, ebi, "ebi_zr_cel");
GLOBAL(Setting<std::string> ebi_nr_zam, ebi, "ebi_nr_zam");
GLOBAL(Setting<int> ebi_kontr, ebi, "ebi_kontr", 1);
GLOBAL(Setting<int> ebi_viewer, ebi, "ebi_viewer", 1);
GLOBAL(Setting<std::string> ebi_vpliki, ebi, "ebi_vpliki");
GLOBAL(Setting<bool> ebi_asjfile, ebi, "ebi_asjfile");
GLOBAL(Setting<bool> ebi_ukryj, ebi, "ebi_ukryj");
GLOBAL(Setting<bool> ebi_NrZTyp, ebi, "ebi_nrztyp");
GLOBAL(Setting<std::string> ebi_ndetal, ebi, "ebi_ndetal");
GLOBAL(Setting<int> ebi_wstecz, ebi, "ebi_wstecz");
GLOBAL(Setting<bool> ebi_ukr_id, ebi, "ebi_ukr_id");
GLOBAL(Setting<bool> ebi_ukr_ean, ebi, "ebi_ukr_ean");

}
