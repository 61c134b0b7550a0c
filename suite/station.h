// What a station works on, kept for each operator: enterprise, establishment and working date.
#pragma once

namespace dorva {

void recall_station(); // sets p_przds, p_zkld and qen_data from the station file, if there is one
// Writes that file. The date is kept only when the user chose another day than today; else the next start takes its own.
void remember_station();

}
