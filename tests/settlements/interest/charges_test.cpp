#include "settlements/interest/charges.h"

#include "tests/accounting/posting/journal.h"

namespace {

struct Charges : Journal {
    Charges()
    {
        _brv_fk = true;
        p_fk = true;
    }
    static table::Rozrach charge(bool is_note, std::string_view number, double amount)
    {
        table::Rozrach invoice = detached(rozrach);
        invoice.przeds = p_przds();
        invoice.zaklad = p_zkld();
        invoice.oper_kier = "s";
        invoice.kontrahent = "     1";
        invoice.waluta = "PLN";
        table::Rozrach charge = new_charge(is_note, invoice, {2024, 5, 15});
        charge.nr_dowodu = number;
        charge.wartosc = zl(amount);
        return charge;
    }
};

TEST_F(Charges, GoToTheAccountOfTheirContractor)
{
    add_schema("r", "Oo", "Odsetki", {{1, "700", "Ma"}});
    const table::Rozrach interest = charge(false, "7", 140.65);

    console.answer("Nie").answer("Tak");
    is_told("Faktury").press({key::enter});
    post_charge(interest, "?", {"Fa ", "7"}, {});
    EXPECT_THAT(documents(), ElementsAre());
    post_charge(interest, "?", {"Fa ", "7"}, {});
    EXPECT_THAT(documents(), ElementsAre("Oo 7: 700 m 140.65, 201 w 140.65"));
}

TEST_F(Charges, TakeThePlaceOfADeletedNoteInTheJournal)
{
    add_schema("r", "No", "Noty", {{1, "700", "Ma"}});
    const auto issue = [](std::string_view number, double amount) {
        table::Rozrach stored;
        Transaction change;
        EXPECT_TRUE(append_charge(change, charge(true, number, amount), stored) && change.commit());
        post_charge(stored, "?", {"No ", std::string{number}, stored.data_dok()}, {});
        return stored;
    };
    console.answer("Tak").press({key::enter, key::enter});
    table::Rozrach deleted = issue("1", 100);
    console.answer("Tak").press({key::enter, key::enter});
    issue("2", 200);
    ASSERT_TRUE(erase_record(deleted));

    console.answer("Tak");
    is_told("Jego zapis w FK: No 1").press({key::enter, key::enter});
    issue("3", 150);
    EXPECT_THAT(documents(), ElementsAre("No 3: 700 m 150.00, 201 w 150.00", "No 2: 700 m 200.00, 201 w 200.00"));
}

}
