// The screen on which an offset is entered.
#pragma once

namespace dorva {

void kompensaty(); // takes one offset, saves it, prints it and posts it to full accounting

}
