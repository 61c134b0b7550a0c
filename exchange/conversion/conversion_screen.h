// The screen on which the user says what imported XML documents become.
#pragma once

#include "platform/files/settings.h"
#include "xml/conversion_table.h"

namespace dorva {

GLOBAL(SettingSet fxml, "FML", SettingSet::Scope::establishment);
GLOBAL(Setting<std::string> fxml_imkon, fxml, "fxml_imkon", konw2string()); // the conversion table of this establishment

// The stored table of the running program: that of the e-commerce exchange in the supervisor program, else fxml_imkon.
ConversionTable daj_t_konw();

void fxml_par1(); // edits that table; of the e-commerce exchange's only the orders can be changed

}
