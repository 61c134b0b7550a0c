// What the form of a contractor opens in windows of its own. They change the given record; false: the user gave up.
#pragma once

namespace dorva {

namespace table {
struct Kontrahe;
}

bool kontr_dod(table::Kontrahe& edited);     // additional data
bool adr_koresp(table::Kontrahe& edited);    // address for letters, licence number, alternative name
bool ed_duza_nazwa(table::Kontrahe& edited); // whole name
bool PowodWpr(table::Kontrahe& edited);      // why he is entered, by whom and when; false also without a reason

}
