// The way out of a program: to another one, or to the end of work.
#pragma once

namespace dorva {

void ModMenu(); // ends the program, or comes back on Esc

}
