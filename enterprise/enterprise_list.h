// The list of the enterprises that the running program serves.
#pragma once

#include "enterprise/enterprises.h"
#include "enterprise/screens.h"

namespace dorva {

// Opens the enterprise and establishment that the user chooses; saving the choice is left to the caller.
void Przedsiebiorstwo(const EnterpriseChoice& choice, Screens screens = Screens::current);

}
