// The dictionary of all tax offices. It is only read: an office is copied from it into the installation's own list.
#pragma once

namespace dorva {

namespace table {
struct Skarbowy;
}

void Daj_US(); // only shows it

struct OfficeLookup {
    bool code_only = false;      // nothing but the official code is taken
    bool starts_at_name = false; // the list opens on the office that the record names
};
// Copies the office that the user picks into the detached record of a form. False: none was picked, nothing has changed.
bool Daj_US(table::Skarbowy& edited, const OfficeLookup& lookup = {});

}
