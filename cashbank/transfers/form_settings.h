// The form of the settings for printing on the banks' forms.
#pragma once

namespace dorva {

void ParOrgPrzel(); // edits and saves them

}
