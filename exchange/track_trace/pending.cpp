#include "exchange/track_trace/activation.h"

namespace dorva {

TrackTraceStart ttr_ini(bool)
{
    return {};
}

bool reports_track_trace()
{
    return false;
}

}
