/*
 * Posts a charge of interest, built in memory from an invoice, to the journal and checks that
 * nothing is written until the operator agrees.
 */
#include "settlements/interest/charges.h"

#include "tests/accounting/posting/journal.h"

namespace {

struct Charges : Journal {
    Charges()
    {
        _brv_fk = true;
        p_fk = true;
    }
    static table::Rozrach interest(std::string_view number, double amount)
    {
        table::Rozrach invoice = detached(rozrach);
        invoice.przeds = p_przds();
        invoice.zaklad = p_zkld();
        invoice.oper_kier = "s";
        invoice.kontrahent = "     1";
        invoice.waluta = "PLN";
        table::Rozrach charge = new_charge(false, invoice, {2024, 5, 15});
        charge.nr_dowodu = number;
        charge.wartosc = zl(amount);
        return charge;
    }
};

TEST_F(Charges, GoToTheAccountOfTheirContractor)
{
    add_schema("r", "Oo", "Odsetki", {{1, "700", "Ma"}});
    const table::Rozrach charge = interest("7", 140.65);

    // The script serves both calls: "Nie" ends the first without a document. The schema names only
    // account 700; the 201 with the same 140.65 is the contractor's side.
    console.answer("Nie").answer("Tak");
    is_told("Faktury").press({key::enter});
    post_charge(charge, "?", {"Fa ", "7"}, {});
    EXPECT_THAT(documents(), ElementsAre());
    post_charge(charge, "?", {"Fa ", "7"}, {});
    EXPECT_THAT(documents(), ElementsAre("Oo 7: 700 m 140.65, 201 w 140.65"));
}

}
