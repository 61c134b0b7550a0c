#include "suite/enterprise_folder.h"

#include "platform/text/text.h"

namespace dorva {

std::string folder_of_enterprise(std::string_view przeds)
{
    return "PRZEDS\\P" + fit_right(trim(przeds), 4, '0') + '\\';
}

}
