#include "platform/table/errors.h"

namespace dorva {

TableSurroundings& table_surroundings()
{
    static TableSurroundings surroundings;
    return surroundings;
}

}
