// What the questions to the four public registers share. Each register is reached through an outside program, and whatever goes
// wrong there is told to the user: "not checked" never looks like "checked".
#pragma once

#include "platform/files/system_settings.h"
#include "suite/outside_program.h"

namespace dorva {

// All programs but that of VIES want a password and a token first; both come from the supplier of the programs.
GLOBAL(Setting<std::string> p_kom_haslo, system_settings, "p_kom_haslo"); // the password
GLOBAL(Setting<std::string> p_kom_token, system_settings, "p_kom_token"); // the letters with which the token begins

std::string dystr_h(); // today's token: those letters and the date as YYYYMMDD

namespace register_folder {
inline constexpr Text white_list = "BIALISTA\\"_t, gus = "GUS\\"_t, active_payers = "BRVSTVAT\\"_t, vies = "VIES\\"_t;
inline constexpr Text all[]{white_list, gus, active_payers, vies};
}

Lines with_credentials(const Lines& arguments); // password and token before them

bool not_checked(Lines why); // tells the reason, and that nothing was checked; returns false

// True after a good run. Otherwise tells how it failed, or offers the program's error file under `explanation`; an empty one is
// reported behind `when_empty`.
bool went_well(const OutsideProgram& program, const ProgramOutcome& outcome,
               const Lines& explanation = {"W trakcie dzial`ania programu wysta`pil` bl`a`d."_t}, Lines when_empty = {});

std::optional<std::string> read_answer(const std::string& file); // without control characters

}
