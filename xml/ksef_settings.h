// Settings of the e-invoice program, kept for it in a file.
#pragma once

namespace dorva {

void zap2ksini();                      // writes the settings of the current enterprise and operator
bool ksf_mozna(bool tells_why = true); // true when the settings are complete

}
