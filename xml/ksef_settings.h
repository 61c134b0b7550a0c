// The files through which the suite meets the client program of the national e-invoice system (KSeF).
#pragma once

#include "platform/files/settings.h"

#include <optional>

namespace dorva {

// Holds the client and its files. Whoever has locked it (FolderLock) is the only one to write ksef.ini.
inline constexpr Text ksef_folder = "KSeF\\"_t;

// ksef.ini tells the client who works, and for which enterprise.
struct KsefHandOver {
    std::optional<std::string> user{}, przeds{};
    std::optional<int> user_id{};
    std::optional<std::string> nip{}, environment{};
};
bool ksf_ini_tworz(const KsefHandOver& values); // writes those that are given; false, in silence, when it cannot
std::optional<KsefHandOver> ksf_ini_czytaj();   // all five, empty or -1 when the file lacks one; nothing without the file
bool zap2ksini();                               // writes those of the current enterprise and operator
bool ksf_mozna(bool tells_why = true);          // true when the file is complete

GLOBAL(SettingSet ksf, "ksf", SettingSet::Scope::run);
GLOBAL(Setting<double> ksf_sprxsd, ksf, "ksf_sprxsd");              // a value of the client's own settings, KSeFKlient.ini
GLOBAL(Setting<std::string> ksf_ksefklient, ksf, "ksf_ksefklient"); // the client's data folder; the calling program sets it

void KSeF_ini();    // reads ksf_sprxsd
void KSeF_zapisz(); // writes it
void KSeF_rel();    // forgets both settings

// Is this enterprise in the client's own list? Without a number: the one under the cursor `przeds`.
bool Przeds2KSeF(std::optional<std::string_view> number = {});

}
