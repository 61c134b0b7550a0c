// One change for all analytic accounts of a year that match a pattern. False when the user leaves the form; an account that
// another station holds is passed over.
#pragma once

#include <string_view>

namespace dorva {

// Gives them an opposite account, takes a certain one away, or takes away whichever they have.
enum class OppositeChange { attach, detach, clear };
bool Daj_przeciwne(std::string_view year, OppositeChange change);

// Gives them one of their three markers; a blank one takes it away.
enum class Marker { main, additional, income_tax };
bool Ustaw_znacz(std::string_view year, Marker which);

}
