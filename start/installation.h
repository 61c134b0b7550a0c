// The data folder of an installation.
#pragma once

namespace dorva {

// Makes what the main data folder lacks: tables, their first records, the pattern of enterprises, the first enterprise.
// What is there stays as it is. False, with a message, when it is not complete.
bool complete_installation();

// The main data folder does: files on a network can neither be locked nor shared in memory as the tables need it. False,
// with a message.
bool lies_on_this_machine();

}
