// The register of document types.
#pragma once

namespace dorva {

void edyc_dok();   // the screen that lists, adds, edits and deletes document types
void t_edyc_dok(); // the same with four print formats a type, whatever the installation has

}
