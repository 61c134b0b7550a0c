// The way out of a program: to another one, or to the end of work.
#pragma once

namespace dorva {

void ModMenu(); // the menu of programs: a choice ends this program, Esc returns

}
