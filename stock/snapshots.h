// Daily snapshots of the stock cards.
#pragma once

namespace dorva {

// Takes the snapshot of the current establishment when one is due. False: it was due and could not be taken.
bool akt_sta_dz();

}
