/*
 * Opens the editing window for a sale or a purchase, with the KSeF meaning shown.
 */
#include "jpk/markings.h"

#include "jpk/marking_window.h"

namespace dorva {

bool JPK_oz_vsp(Markings& markings)
{
    return edit_markings(markings, Trade::sale, Ksef::shown);
}

bool JPK_oz_vzak(Markings& markings)
{
    return edit_markings(markings, Trade::purchase, Ksef::shown);
}

}
