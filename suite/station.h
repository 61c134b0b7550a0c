// What a station works on, kept for each operator: enterprise, establishment and working date.
#pragma once

namespace dorva {

void recall_station();   // into p_przds, p_zkld and qen_data, as far as it is known
void remember_station(); // PUT_IMPORT

}
