// The declarations before June 2022 on paper.
#pragma once

namespace dorva {

struct Declaration;

// Prints the declaration with the attachments that it has and prints, as text or on the official form. Then offers to export it,
// to store the advance, and to print the transfer order for the advance and the interest.
void Wydr_doch(const Declaration& declaration);

}
