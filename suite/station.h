// What a station works on, kept for each operator: enterprise, establishment and working date.
#pragma once

namespace dorva {

void recall_station();   // sets p_przds, p_zkld and qen_data from the station file, if there is one
void remember_station(); // PUT_IMPORT: writes the station file

}
