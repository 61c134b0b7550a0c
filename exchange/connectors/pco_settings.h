// Settings of the PCO connector, the exchange with another distributor. Every enterprise has its own.
#pragma once

#include "exchange/setup.h"

namespace dorva {

GLOBAL(EnterpriseSettings pco, "PCO\\PCO.mem");
GLOBAL(Setting<bool> pco_init, pco, "pco_init", false);     // the exchange is set up
GLOBAL(PathSetting pco_fcat, pco, "pco_fcat", ".\\");       // folder of the exchange point
GLOBAL(Setting<std::string> pco_grkomp, pco, "pco_grkomp"); // codes of the product groups

// Kept for the exchange program, which alone reads them
GLOBAL(Setting<std::string> pco_przds, pco, "pco_przds", "   0");
GLOBAL(Setting<std::string> pco_zkld, pco, "pco_zkld", "0");
GLOBAL(Setting<int> pco_mag, pco, "pco_mag");
GLOBAL(Setting<std::string> pco_doki, pco, "pco_doki");
GLOBAL(Setting<std::string> pco_jm, pco, "pco_jm");
GLOBAL(Setting<std::string> pco_prod, pco, "pco_prod");
GLOBAL(Setting<int> pco_cenasp, pco, "pco_cenasp", 1);
GLOBAL(Setting<std::string> pco_dokzam, pco, "pco_dokzam");
GLOBAL(Setting<std::string> pco_zr_cel, pco, "pco_zr_cel");
GLOBAL(Setting<std::string> pco_nr_zam, pco, "pco_nr_zam");
GLOBAL(Setting<int> pco_viewer, pco, "pco_viewer", 1);
GLOBAL(Setting<std::string> pco_vpliki, pco, "pco_vpliki");
GLOBAL(Setting<bool> pco_asjfile, pco, "pco_asjfile");
GLOBAL(Setting<bool> pco_NrZTyp, pco, "pco_nrztyp");
GLOBAL(Setting<std::string> pco_ndetal, pco, "pco_ndetal");
GLOBAL(Setting<int> pco_wstecz, pco, "pco_wstecz");
GLOBAL(Setting<std::string> pco_idprod, pco, "pco_idprod");
GLOBAL(Setting<std::string> pco_prz_gz, pco, "pco_prz_gz");
GLOBAL(Setting<std::string> pco_kateg, pco, "pco_kateg");
GLOBAL(Setting<std::string> pco_spacja, pco, "pco_spacja", " ");

}
