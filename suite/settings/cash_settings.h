// Settings of the cash desks and bank accounts.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

GLOBAL(SettingSet kas, "kas", SettingSet::Scope::establishment);

GLOBAL(Setting<int> kas_wys, kas, "kas_wys", 1);     // balances in the register: 1 on a key, 2 shown and editable, else hidden
GLOBAL(Setting<int> kas_okr, kas, "kas_okr", 1);     // documents are dated in: 1 the chosen month, else the chosen year
GLOBAL(Setting<bool> kas_popdan, kas, "kas_popdan"); // a new document starts from the previous one

// Printed documents
GLOBAL(Setting<bool> kas_konto, kas, "kas_konto");  // with the account of full accounting
GLOBAL(Setting<int> kas_bold, kas, "kas_bold", 2);  // 2: parts in bold print
GLOBAL(Setting<int> kas_margin, kas, "kas_margin"); // left margin

// Cash report
GLOBAL(Setting<int> kas_raport, kas, "kas_raport", 1);  // 1 the normal layout, else narrower
GLOBAL(Setting<int> kas_porzks, kas, "kas_porzks", 1);  // order of documents
GLOBAL(Setting<bool> kas_rozdz, kas, "kas_rozdz");      // lines between them
GLOBAL(Setting<int> kas_szernr, kas, "kas_szernr", 15); // widths of its columns: number, contractor, description, remarks
GLOBAL(Setting<int> kas_kontra, kas, "kas_kontra", 70);
GLOBAL(Setting<int> kas_tresc, kas, "kas_tresc", 60);
GLOBAL(Setting<int> kas_uwagi, kas, "kas_uwagi", 40);

}
