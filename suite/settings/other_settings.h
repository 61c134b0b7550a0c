// Settings of the other module programs, as far as functions that they share read them. A set is loaded only while its
// program runs or a function needs it.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

GLOBAL(SettingSet vv, "vv", SettingSet::Scope::establishment); // VAT register
GLOBAL(Setting<int> vv_kr_nip, vv, "vv_kr_nip", 1);
GLOBAL(Setting<bool> vv_uwz_kor, vv, "vv_uwz_kor", true);

GLOBAL(SettingSet ryc, "ryc", SettingSet::Scope::establishment); // flat-rate register
GLOBAL(Setting<int> ryc_kr_nip, ryc, "ryc_kr_nip", 1);
GLOBAL(Setting<int> ryc_kolory, ryc, "ryc_kolory", 1);
GLOBAL(Setting<bool> ryc_zdr_zdr, ryc, "ryc_zdr_zdr", true); // the owner's own health contributions reduce the revenue

GLOBAL(SettingSet srt, "srt", SettingSet::Scope::establishment); // fixed assets
GLOBAL(Setting<int> srt_kr_nip, srt, "srt_kr_nip", 1);

GLOBAL(SettingSet nn, "par_nadz", SettingSet::Scope::installation); // supervisor program
GLOBAL(Setting<int> nn_kr_nip, nn, "nn_kr_nip", 1);
GLOBAL(Setting<int> nn_kolory, nn, "nn_kolory", 1);

}
