// Bank accounts in a record with the fields bank and konto, bank1 and konto1 and so on.
#pragma once

namespace dorva {

class Table;

void Pok_banki(const Table& record); // shows them until a key is pressed

}
