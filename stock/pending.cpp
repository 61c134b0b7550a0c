#include "stock/snapshots.h"

namespace dorva {

bool akt_sta_dz()
{
    return true;
}

}
