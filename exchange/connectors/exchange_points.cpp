#include "exchange/connectors/exchange_points.h"

#include "exchange/connectors/connector.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/id_magaz.h"

#include <filesystem>
#include <utility>

namespace dorva {

namespace {

constexpr const char* subfolders[]{"export", "import", "recv", "sent", "tmp"};

// Makes the root when it is missing. An empty one is refused: it would stand for the folder of the tables.
std::optional<std::string> root_of(const Connector& connector)
{
    const std::string root = as_folder(trim(connector.root()));
    if (!root.empty() && make_folders(root))
        return root;
    message({"Brak mox`liwos`ci zal`ox`enia katalogu: "_t, connector.root.name() + " = \"" + root + '"'});
    return {};
}

bool make_point(const std::string& point)
{
    const auto make = [](const std::string& folder) {
        return make_folders(folder) || refuse({"Bl`a`d tworzenia katalogu:"_t, folder});
    };
    return make(point) && std::ranges::all_of(subfolders, [&](const char* name) { return make(point + name); });
}

// A link may lead to files that are not ours to delete.
bool is_link(const std::string& folder)
{
    std::error_code failure;
    return std::filesystem::is_symlink(real_path(folder), failure);
}

bool report_kept(const std::string& folder)
{
    return refuse({"Nie usunie`to naste`puja`cego katalogu:"_t, folder + '\\'});
}

bool remove_with_files(const std::string& folder)
{
    if (is_link(folder))
        return report_kept(folder);
    if (!folder_exists(folder))
        return true;
    if (!remove_files(folder + "\\*.*"))
        return refuse({"Nie usunie`to zawartos`ci naste`puja`cego katalogu:"_t, folder + '\\'});
    return remove_folder(folder) || report_kept(folder);
}

// Removes the exchange point of a warehouse.
bool ebi_del_mag(const std::string& root, int warehouse)
{
    const std::string name = std::to_string(warehouse), point = root + name;
    if (!folder_exists(point))
        return true;
    if (is_link(point))
        return report_kept(point);
    const Notice notice{"usuwanie magazynu: \"" + name + "\" z punktu styku..."};
    Progress progress;
    constexpr std::size_t steps = std::size(subfolders) + 1;
    std::size_t step = 0;
    for (const char* subfolder : subfolders) {
        progress.show(++step, steps);
        if (!remove_with_files(point + '\\' + subfolder))
            return false;
    }
    progress.show(steps, steps);
    return remove_with_files(point);
}

// Stops at the first failure.
bool for_each_warehouse(const WarehouseList& warehouses, Text what, const std::function<bool(int)>& work)
{
    const Notice notice{what};
    Progress progress;
    std::size_t done = 0;
    return std::ranges::all_of(warehouses, [&](int warehouse) {
        progress.show(++done, warehouses.size());
        return work(warehouse);
    });
}

}

bool zrob_styk(const WarehouseList& old_magi, WarehouseList& new_magi)
{
    WarehouseList wanted = std::exchange(new_magi, old_magi);
    const auto root = root_of(ebi_connector);
    if (!root)
        return false;

    const auto remove_unused = [&](int warehouse) {
        if (wanted.contains(warehouse) && table::IdMagaz{}.by_number.seek(p_przds, p_zkld, warehouse))
            return true;
        wanted.remove(warehouse);
        new_magi.remove(warehouse);
        return ebi_del_mag(*root, warehouse);
    };
    // A warehouse that was put on the list by hand has no folder yet.
    const auto add_missing = [&](int warehouse) {
        const bool has_point = (new_magi.contains(warehouse) && has_exchange_point(warehouse)) ||
                               make_point(*root + std::to_string(warehouse) + '\\');
        has_point ? new_magi.add(warehouse) : new_magi.remove(warehouse);
        return has_point;
    };
    return for_each_warehouse(old_magi, "usuwanie nieux`ywanych magazyno`w z punktu styku..."_t, remove_unused) &&
           for_each_warehouse(wanted, "dodawanie nowych magazyno`w do punktu styku..."_t, add_missing);
}

bool has_exchange_point(int warehouse)
{
    const std::string root = as_folder(trim(ebi_connector.root()));
    return !root.empty() && folder_exists(root + std::to_string(warehouse));
}

bool pco_styk()
{
    const auto root = root_of(pco_connector);
    return root && make_point(*root);
}

}
