// Tells the platform where the tables of the current enterprise lie. Before the first of them is opened.
#pragma once

namespace dorva {

void set_folders();

}
