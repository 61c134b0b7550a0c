// The screens that hosts outside the suite use for their enterprises.
#pragma once

#include "enterprise/enterprises.h"

namespace dorva {

void Wyb_zakl_old(const EnterpriseChoice& choice = {}); // as Wyb_zakl, which calls it for them; establishments cannot be marked

}
