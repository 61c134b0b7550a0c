// How the income-tax advance declarations are printed.
#pragma once

namespace dorva {

void par_pit5(); // the form of the settings kkk_*; they are saved whatever key ends it

}
