// A bank statement as an audit file (JPK_WB).
#pragma once

namespace dorva {

namespace table {
struct Kasa;
struct Wyciag;
}

void jpk_rap(const table::Kasa& kasa, const table::Wyciag& statement); // asks for the file's data and writes it

}
