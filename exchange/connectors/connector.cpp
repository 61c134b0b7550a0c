#include "exchange/connectors/connector.h"

#include "exchange/connectors/ebi_settings.h"
#include "exchange/connectors/pco_settings.h"
#include "exchange/error_log.h"
#include "exchange/material_groups.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "tables/kontrahe.h"

namespace dorva {

const Connector ebi_connector{
    "EBI", false, ebi, ebi_init, ebi_fcat, eb_operacja, eb_plik, "SEL_KNTR.XBI", "SEL_KNTR.EBI", "Eksport do EBI Connectora"_t};
const Connector pco_connector{"PCO",
                              true,
                              pco,
                              pco_init,
                              pco_fcat,
                              pc_operacja,
                              pc_plik,
                              "SEL_KNTR.XCO",
                              "SEL_KNTR.PCO",
                              "Eksport do Platformy Connector"_t};

namespace {

ExchangeStart start(const Connector& connector)
{
    const ExchangeStart started = start_exchange(connector.settings, connector.folder());
    connector.root = as_folder(connector.root());
    if (!started)
        connector.is_set_up = false;
    return started;
}

bool names(const Setting<std::string>& groups, const std::string& group)
{
    return groups().find(group) != std::string::npos;
}

}

std::string Connector::folder() const
{
    return (is_per_enterprise ? enterprise_folder() : "") + std::string{code} + '\\';
}

ExchangeStart ini_ebi()
{
    const ExchangeStart started = start(ebi_connector);
    if (ebi_Wersja() == 2)
        ebi_asjfile = false;
    return started;
}

ExchangeStart ini_pco()
{
    return start(pco_connector);
}

std::optional<std::string> sel_kontr(const Connector& connector)
{
    const std::string file = connector.folder() + std::string{connector.selection_file};
    copy_missing(connector.folder() + std::string{connector.old_selection_file}, file);
    SettingValues values = read_values(file);
    const std::string* condition = std::get_if<std::string>(&values["r_selekcji"]);
    return condition && !blank(*condition) ? std::optional{*condition} : std::nullopt;
}

EbiGroups ebi_jakagr(std::string_view material)
{
    const auto group =
        find_group(material, [](const std::string& code) { return names(ebi_grkomp, code) || names(ebi_grkon, code); });
    if (!group)
        return EbiGroups::none;
    return names(ebi_grkomp, *group) ? EbiGroups::grkomp : EbiGroups::grkon;
}

bool pco_gr_zyw(std::string_view material)
{
    return find_group(material, [](const std::string& code) { return names(pco_grkomp, code); }).has_value();
}

bool ebi_sprknt(const table::Kontrahe& contractor, const ExportedContractor& values, const Connector& connector)
{
    constexpr std::pair<std::string ExportedContractor::*, Text> required[]{
        {&ExportedContractor::skrot, "Skro`t kontrahenta nie mox`e byc` pusty!"_t},
        {&ExportedContractor::nazwa, "Nazwa kontrahenta nie mox`e byc` pusta!"_t},
        {&ExportedContractor::miasto, "Miejscowos`c` kontrahenta nie mox`e byc` pusta!"_t},
        {&ExportedContractor::ulica, "Ulica kontrahenta nie mox`e byc` pusta!"_t},
        {&ExportedContractor::kod, "Kod kontrahenta nie mox`e byc` pusty!"_t},
        {&ExportedContractor::nip, "NIP kontrahenta nie mox`e byc` pusty!"_t},
    };
    if (number_from(contractor.kontrahent()) <= 0)
        return true;
    for (const auto& [value, complaint] : required)
        if (blank(values.*value))
            return refuse({connector.export_title, complaint});
    return true;
}

}
