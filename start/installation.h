// The data folder of an installation.
#pragma once

namespace dorva {

// Makes what the main data folder lacks: tables, their first records, the pattern of enterprises, the first enterprise.
// What is there stays as it is, but indexes that no station has open are made anew. False, with a message, when it is not
// complete.
bool complete_installation();

// True while no enterprise has been given a name, and the supervisor program is there to do it.
bool awaits_its_enterprise();

// False, with a message, when the main data folder is on a network file system: files there can neither be locked nor shared
// in memory as the tables need it.
bool lies_on_this_machine();

}
