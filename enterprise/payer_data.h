// An enterprise as a payer of social insurance (ZUS).
#pragma once

namespace dorva {

namespace table {
struct EnterpriseRecord;
struct Keduzakl;
}

struct PayerEditing {
    bool czy_edycja = true;   // false only shows the data
    bool stores_dates = true; // false: the dates of the business are stored only when `edited` is
    // For a new enterprise, which has no number yet: nothing is stored, and this detached record gets the data for add_enterprise().
    table::Keduzakl* draft = nullptr;
};

// Shows the two payer forms in turn, each of which stores its data when it is confirmed. The dates on which the business began and
// ended belong to the enterprise: they go into its stored record and into the detached one, `edited`.
void DodDanPrzds(table::EnterpriseRecord& edited, const PayerEditing& how = {});

}
