// The lists and forms of enterprises come in two generations. The older one, for hosts outside the suite, has fewer keys and
// fields, some texts of its own, and asks for no rights.
#pragma once

namespace dorva {

enum class Screens { current, older };

}
