// What the data form of an enterprise or establishment opens in windows of its own. They change the edited record; false: the
// user gave up, and no change counts.
#pragma once

namespace dorva {

namespace table {
struct EnterpriseRecord;
struct Firm;
}

bool edit_parameters(table::Firm& edited);         // VAT and books; an establishment has only its rules of business
bool dane_KRS(table::Firm& edited);                // court register; where and how an enterprise keeps things
bool p_dane_dod(table::EnterpriseRecord& edited);  // VAT numbers of special procedures
bool DodDanPrzds(table::EnterpriseRecord& edited); // payer data for social insurance
bool PrzdsZInter(table::Firm& edited);             // fills in what the GUS register knows

}
