// The error log of the running exchange program. It holds the last error only; the programs of the suite have none.
#pragma once

#include "suite/parameters.h"

namespace dorva {

// The exchange programs say here what they are doing.
GLOBAL(Setting<std::string> p_eh_wymiana, session, "p_eh_wymiana"); // e-commerce: "IMPORT" while it imports
GLOBAL(Setting<std::string> eb_operacja, session, "eb_operacja");   // EBI: the operation
GLOBAL(Setting<std::string> eb_plik, session, "eb_plik");           // and its file
GLOBAL(Setting<std::string> pc_operacja, session, "pc_operacja");   // the same for PCO
GLOBAL(Setting<std::string> pc_plik, session, "pc_plik");

// Writes an error to the log. False only when the disk is full; a log that cannot be made is passed over.
bool zapisz_err(int number, std::string_view text, std::string_view detail = {});

// The same with the text that eherror() has for the number. It does the work of ebi_zaperr and pco_zaperr too: the running
// program decides which log is written.
bool eh_zap_err(int number, std::string_view detail = {});

void log_file_failure(); // logs why the last operation on a file failed, naming eb_plik

bool zap_linie(std::string_view path, std::string_view line); // adds a line to a file; false when that fails, which is logged

}
