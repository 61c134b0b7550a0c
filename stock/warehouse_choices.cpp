#include "stock/warehouse_choices.h"

#include "platform/console/menu.h"
#include "stock/warehouse_filters.h"
#include "stock/warehouse_register.h"
#include "suite/parameters.h"
#include "tables/id_magaz.h"
#include "tables/jm.h"

namespace dorva {

int slow_mag()
{
    const auto choice = wyb_mag();
    return choice ? choice->magazyn : no_warehouse;
}

bool ok_magazyn(int& magazyn)
{
    if (table::IdMagaz{}.by_number.seek(p_przds, p_zkld, magazyn))
        return true;
    const int picked = slow_mag();
    if (picked != no_warehouse)
        magazyn = picked;
    return picked != no_warehouse;
}

std::string jm_nazwa(std::string_view code)
{
    table::Jm unit;
    unit.by_code.seek(fit_right(trim(code), static_cast<std::size_t>(unit.jm.width())));
    return unit.nazwa();
}

void dost_magi(const table::Ho& person)
{
    const std::string number = number_of(person);
    const WarehouseList before = daj_mag_op(number);
    if (const auto choice = wyb_mag({.mode = WarehouseMode::mark, .marked = before}); choice && choice->marked != before)
        limit_operator(number, choice->marked);
}

void choose_operators_warehouses()
{
    table::Ho person;
    Lines names;
    std::vector<RecordNumber> records;
    for (Range all = person.by_name.range(); all.next();) {
        names.push_back(person.id());
        records.push_back(person.number());
    }
    for (int line = 1; !names.empty() && (line = menu(names, "Operator", line)) != 0;)
        if (person.go(records[static_cast<std::size_t>(line - 1)]))
            dost_magi(person);
}

}
