#include "exchange/connectors/ebi.h"
#include "exchange/connectors/ebi_settings.h"

namespace dorva {

ConnectorStart ini_ebi()
{
    ebi.load();
    return {};
}

bool zrob_styk(const WarehouseList&, WarehouseList&)
{
    return true;
}

bool ebi_magtxt(const WarehouseList&, std::string_view, std::string_view)
{
    return false;
}

}
