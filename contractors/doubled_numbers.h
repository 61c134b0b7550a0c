// Internal numbers that several contractors of one enterprise have, although documents find a contractor by that number.
#pragma once

namespace dorva {

enum class Enterprises { current, all };

bool sa_bledy(Enterprises which); // is there such a number? Asks nothing

// Lists those contractors and offers new numbers for all but the oldest of each number. True when no doubled number is left.
bool kon_nr_wew(Enterprises which);

}
