// Further windows of a contractor's form.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Kontrahe;
}

// Each changes a detached record; false: the user gave up.
bool kontr_dod(table::Kontrahe& edited);     // additional data
bool adr_koresp(table::Kontrahe& edited);    // address for letters, licence number, alternative name
bool ed_duza_nazwa(table::Kontrahe& edited); // whole name

void show_dod(const table::Kontrahe& contractor); // shows the additional data until a key is pressed

// Asks why personal data are entered, offering `reason`; `what` names the new record in the genitive. True: `reason` holds the
// answer in 50 characters. False: the user gave none, and it is unchanged.
bool PowodWpr(std::string& reason, std::string_view what = "kontrahenta");

}
