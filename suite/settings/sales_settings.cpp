#include "suite/settings/sales_settings.h"

namespace dorva {

void Ini_sp(std::string_view przeds, std::string_view zaklad)
{
    sp.load(przeds, zaklad);
    osp.load(przeds, zaklad);
    if (!zaklad.empty())
        sp_axiscom = 0; // no station has a weighing scale
}

}
