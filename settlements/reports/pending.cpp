#include "settlements/register/register.h"
#include "suite/not_built_yet.h"

namespace dorva {

void obl_do_zapl()
{
    not_built_yet();
}

}
