#include "settlements/interest/charges.h"

#include "tests/accounting/posting/journal.h"

namespace {

struct Charges : Journal {};

TEST_F(Charges, GoToTheAccountOfTheirContractor)
{
    _brv_fk = true;
    p_fk = true;
    add_schema("r", "Oo", "Odsetki", {{1, "700", "Ma"}});
    table::Rozrach invoice = detached(rozrach);
    invoice.oper_kier = "s";
    invoice.kontrahent = "     1";
    invoice.waluta = "PLN";
    table::Rozrach charge = new_charge(false, invoice, {2024, 5, 15});
    charge.nr_dowodu = "7";
    charge.wartosc = zl(140.65);

    console.answer("Nie").answer("Tak");
    is_told("Faktury").press({key::enter});
    post_charge(charge, "?", {"Fa ", "7"}, {});
    EXPECT_THAT(documents(), ElementsAre());
    post_charge(charge, "?", {"Fa ", "7"}, {});
    EXPECT_THAT(documents(), ElementsAre("Oo 7: 700 m 140.65, 201 w 140.65"));
}

}
