// An enterprise as a payer of social insurance (ZUS).
#pragma once

namespace dorva {

namespace table {
struct EnterpriseRecord;
}

bool DodDanPrzds(table::EnterpriseRecord& edited); // edits its payer data; false: the user gave up

}
