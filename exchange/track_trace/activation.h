// Does this establishment report its sales of tobacco to the track-and-trace system?
#pragma once

#include "platform/text/text.h"

namespace dorva {

struct TrackTraceStart {
    int error = 0; // 1002: the file of settings is missing
    Lines details{};
};
TrackTraceStart ttr_ini(bool file_may_be_missing = true); // loads the settings of the reporting; shows nothing

bool reports_track_trace(); // the loaded settings come from their file (ttr_init) and switch it on (ttr_wlacz)

}
