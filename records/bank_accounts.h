// Bank accounts in a record with the fields bank and konto, bank1 and konto1 and so on. Those of firms and taxpayers have dates.
#pragma once

namespace dorva {

class Table;

bool Dod_banki(Table& record); // edits those of a detached record, which on false needs no storing
void Pok_banki(Table& record); // shows them until a key is pressed

// Edits those of a record whose own form has the first one, and the accounts for contributions and taxes. When the user
// gives up, the record is as it was.
bool edit_further_accounts(Table& record);

}
