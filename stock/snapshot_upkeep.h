// Upkeep of the snapshot tables of the current enterprise.
#pragma once

#include <string>

namespace dorva {

struct SnapshotUpkeep {
    bool kompres = false;         // removes the deleted records too
    bool czy_pytac = true;        // asks first
    std::string odkad{}, dokad{}; // first and last file, "ST202403.DBF"; an unknown name leaves that end open
};
// Makes the orders of the tables anew. False when there is no snapshot folder, or the user declines or interrupts.
bool reind_stdz(const SnapshotUpkeep& upkeep = {});

bool del_stdz_k(); // removes all snapshots with their folder; false, with a message, at the first file that stays

bool zapisz_czas(double start, double end); // writes two times and their difference to "czas.ini"

}
