#include "stock/warehouse_filters.h"

#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"

namespace dorva {

namespace {

const std::string marking_entry = "filt_o_mag";
constexpr int unlimited_level = 5;

std::string filter_stem()
{
    return folder_of_settings() + "SPF" + replaced(p_przds(), " ", "_") + p_zkld();
}

std::string operator_entry(std::string_view number)
{
    return "spm" + lower(replaced(std::string{number}, " ", "_"));
}

// Applied twice, it gives the text back.
std::string scrambled(std::string text)
{
    for (char& letter : text)
        letter ^= 0x40;
    return text;
}

std::string text_in(const std::string& file, const std::string& entry)
{
    SettingValues values = read_values(file);
    const auto* text = std::get_if<std::string>(&values[entry]);
    return text ? *text : "";
}

bool store(const std::string& file, const SettingValues& values)
{
    return (make_folders(folder_of_settings()) && write_values(file, values)) ||
           refuse({"Nieudana pro`ba zapisu pliku:"_t, file});
}

}

std::string filt_mem()
{
    const std::optional<int> station = sp_filt_me() == 2 ? operator_id() : std::nullopt;
    return filter_stem() + (station ? '.' + std::to_string(*station) : ".mem");
}

std::string op_fil_mag()
{
    return filter_stem() + ".MAG";
}

WarehouseList saved_marking()
{
    return WarehouseList::from_text(text_in(filt_mem(), marking_entry));
}

bool save_marking(const WarehouseList& marked)
{
    return store(filt_mem(), {{marking_entry, marked.as_filter()}});
}

std::string number_of(const table::Ho& person)
{
    return person.numer.empty() ? str(person.id_ho(), person.id_ho.width()) : person.numer();
}

WarehouseList daj_mag_op(std::optional<std::string> number)
{
    if (!number) {
        table::Ho current;
        if (operator_level() >= unlimited_level || !current.by_name.seek(' ' + qenoperator()))
            return {};
        number = number_of(current);
    }
    return WarehouseList::from_text(scrambled(text_in(op_fil_mag(), operator_entry(*number))));
}

bool limit_operator(std::string_view number, const WarehouseList& warehouses)
{
    SettingValues limits = read_values(op_fil_mag());
    if (warehouses.empty())
        limits.erase(operator_entry(number));
    else
        limits[operator_entry(number)] = scrambled(warehouses.text());
    return store(op_fil_mag(), limits);
}

}
