// The module programs, each named after its file.
#pragma once

#include "start/start.h"

namespace dorva {

ModuleProgram fk_program();       // full accounting
ModuleProgram rozrach_program();  // settlements, cash desks and bank accounts
ModuleProgram sp_mg_program();    // sales and stock
ModuleProgram vivuvu_program();   // the revenue-and-expense book
ModuleProgram vizivor_program();  // the flat-rate register
ModuleProgram zizivaze_program(); // the supervisor

}
