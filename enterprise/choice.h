// The user chooses the enterprise and establishment that he works on.
#pragma once

namespace dorva {

void wyb_zakl();

}
