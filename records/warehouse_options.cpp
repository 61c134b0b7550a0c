/*
 * Builds two parallel lists from the warehouses of the current establishment: a number and its
 * label share one index.
 */
#include "records/warehouse_options.h"

#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/id_magaz.h"

namespace dorva {

WarehouseOptions dajTabMagi(bool with_none)
{
    WarehouseOptions options;
    // The entry for no warehouse opens both lists, so their indexes stay in step.
    if (with_none)
        options = {{no_warehouse}, {fit(" Nie wybrany", 23)}};
    table::IdMagaz warehouse;
    for (Range all = warehouse.by_number.range(p_przds, p_zkld); all.next();) {
        options.numbers.push_back(warehouse.magazyn());
        options.labels.push_back(fit(str(warehouse.magazyn(), 3) + " - " + display(warehouse.nazwa_mag()), 21));
    }
    return options;
}

}
