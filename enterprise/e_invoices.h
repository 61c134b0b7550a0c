// The environment of the national e-invoice system (KSeF) in which an enterprise works.
#pragma once

namespace dorva {

namespace table {
struct Przeds;
}

void zmien_ksef(table::Przeds& enterprise); // lets the user change it, and stores the choice

}
