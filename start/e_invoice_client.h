// The client of the national e-invoice system: an outside program that gets the terminal between two programs of the suite.
#pragma once

#include "platform/text/text.h"

#include <functional>

namespace dorva {

inline constexpr int e_invoice_exit_code = 113; // with which a program ends to have the client started

// All stations share the file that tells the client its enterprise and operator. So the file is written anew for this station,
// and nobody else can write it until the client has ended. `start` runs a program in a folder, both paths of the system, and gives
// its exit code. Returns what the user must be told: nothing when all went well.
Lines run_e_invoice_client(const std::function<int(const std::string& program, const std::string& folder)>& start);

}
