/*
 * Loads the settings of the current establishment into the shared ttr and records in ttr_init
 * whether their file exists; reports_track_trace relies on that flag, so ttr_ini must run first.
 */
#include "exchange/track_trace/activation.h"

#include "exchange/track_trace/settings.h"
#include "platform/files/files.h"
#include "suite/parameters.h"

namespace dorva {

TrackTraceStart ttr_ini(bool file_may_be_missing)
{
    const bool has_file = file_exists(ttr.path(p_przds(), p_zkld()));
    has_file ? ttr.load(p_przds(), p_zkld()) : ttr.release();
    ttr_init = has_file;
    ttr_fcat = as_folder(ttr_fcat());
    // A missing file is an error only for a caller that passes false.
    if (has_file || file_may_be_missing)
        return {0, {"Poprawna inicjacja parametro`w"_t}};
    return {1002, {"Brak pliku z parametrami.", "Zainicjuj integracje` w module ZIZIVAZE"_t}};
}

bool reports_track_trace()
{
    return ttr_init() && ttr_wlacz() == 1;
}

}
