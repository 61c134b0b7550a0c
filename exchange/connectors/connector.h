// The connectors EBI and PCO exchange files with two distributors. The exchange itself is the work of outside programs;
// these are the services that they get from the library.
#pragma once

#include "exchange/setup.h"

#include <optional>

namespace dorva {

namespace table {
struct Kontrahe;
}

// All in which the two differ.
struct Connector {
    std::string_view code; // of its program; also the name of its working folder and its log
    bool is_per_enterprise;
    SettingSet& settings;
    Setting<bool>& is_set_up;
    PathSetting& root;                           // of its exchange points
    const Setting<std::string>&operation, &file; // what its program is working on
    std::string_view selection_file, old_selection_file;
    Text export_title;

    std::string folder() const; // the working folder
};
extern const Connector ebi_connector, pco_connector;

// Make the working folder and load the settings. ebi.release() and pco.release() unload them (Ebi_release, pco_release).
ExchangeStart ini_ebi();
ExchangeStart ini_pco();

// The condition by which the connector's program selects contractors, as that program has stored it. It is a text that
// the library never evaluates. With pco_connector: pco_sel_ko.
std::optional<std::string> sel_kontr(const Connector& connector = ebi_connector);

// Which list of product groups names a group of the material? The first listed group of the material decides.
enum class EbiGroups { none, grkomp, grkon };
EbiGroups ebi_jakagr(std::string_view material);
bool pco_gr_zyw(std::string_view material); // does pco_grkomp name a group of the material?

struct ExportedContractor {
    std::string skrot, nazwa, miasto, ulica, kod, nip;
};
// Has the contractor all values that the export needs? False, with a message, at the first empty one; the contractor number 0
// needs none. With pco_connector: pco_sprknt.
bool ebi_sprknt(const table::Kontrahe& contractor, const ExportedContractor& values, const Connector& connector = ebi_connector);

}
