// Two more windows of the enterprise form. Each changes a detached record; false: the user gave up.
#pragma once

namespace dorva {

namespace table {
struct EnterpriseRecord;
struct Firm;
}

bool dane_KRS(table::Firm& edited);               // court register; for an enterprise also where its descriptions are kept
bool p_dane_dod(table::EnterpriseRecord& edited); // VAT numbers of special procedures

}
