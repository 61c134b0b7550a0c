/*
 * Checks that an order for money already paid is recognised and not booked again. The fixture
 * books a bank document of 50.00, and the tests then issue orders that resemble it, by printing
 * and by transfer file. What counts is the state left behind: the balance, the bank documents, the
 * book of revenues and expenses and the journal.
 */
#include "cashbank/home_banking/transfer_file.h"
#include "cashbank/transfers/repeated_order.h"
#include "cashbank/transfers/transfer_order.h"
#include "suite/settings/transfer_settings.h"
#include "tables/vivuvu.h"
#include "tables/zaklad.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// A bank that has paid Kowalski 50.00 on 10 May.
struct RepeatedOrder : CashDesk {
    RepeatedOrder()
    {
        p_query = 1;
        _brv_vivuvu = true;
        p_vivuvu = true;
        add_register("b", "PKO", 2000);
        book({{"Bw", 1, 50}});
        table::Zaklad own;
        table::Kontrahe supplier;
        // EXPECT_TRUE is used because a constructor cannot hold an ASSERT_TRUE, which returns a
        // value.
        EXPECT_TRUE(own.by_symbol.seek(p_przds, p_zkld) && supplier.by_number.seek(p_przds, "     1"));
        set(own, "konto", "83101010230000261395100000");
        set(supplier, "konto", "83101010230000261395100000");
    }
    ~RepeatedOrder() override { pro.release(); }

    static Transfer order(double amount, int day, std::string contractor = "     1")
    {
        return {.kontrahent = std::move(contractor),
                .data = {2024, 5, day},
                .kwota = zl(amount),
                .wybor = Transfer::Purpose::prepayment};
    }
};

TEST_F(RepeatedOrder, is_told_from_a_new_one)
{
    // Six days either way, one grosz more, another contractor or none at all is enough to be new,
    // and no question is asked.
    for (const Transfer& fresh : {order(50, 16), order(50, 4), order(50.01, 10), order(50, 10, "     2"), order(50, 10, "")})
        EXPECT_TRUE(is_new_money(fresh));
    // Five days before and five days after 10 May still count as the same payment; Enter at the
    // question declines it as new.
    for (const int day : {5, 10, 15}) {
        sees("Bank PKO: Bw 1/05/24 z dnia 10.05.2024").press({key::enter});
        EXPECT_FALSE(is_new_money(order(50, day)));
    }
    Transfer in_euro = order(50, 10);
    in_euro.waluta = "EUR";
    EXPECT_TRUE(is_new_money(in_euro));
}

TEST_F(RepeatedOrder, does_not_take_the_money_twice)
{
    Transfer printed_again = order(50, 11), written_again = order(50, 11);
    console.press({key::ctrl_w});
    print_to_file(console);
    sees("drugi raz ?").press({key::enter});
    // The order itself succeeds although the payment is declined: only the booking is left out.
    EXPECT_TRUE(dr_przel(printed_again, {.do_kasy = true}));
    console.press({key::ctrl_w});
    sees("drugi raz ?").press({key::enter});
    EXPECT_TRUE(pisz_przel(written_again, {.czy_kasabank = true}));
    // 2000 - 50, so the payment was taken once.
    EXPECT_EQ(balance(), "1950");
    EXPECT_EQ(table::Vivuvu{}.count(), 0u);
}

TEST_F(RepeatedOrder, is_not_posted_again_after_its_bank_document_was_deleted)
{
    _brv_fk = true;
    p_fk = true;
    p_vivuvu = false;
    // Heading and item are joined by odnosnik. Contractor, amount and date match the order, so the
    // journal still knows the payment once the bank document is gone.
    Journal::add<table::FkNagl>({{"dokument", "Bw "}, {"nr_dowodu", "R1"}, {"data_ksg", "20240510"}, {"odnosnik", "     1"}});
    Journal::add<table::FkPoz>(
        {{"odnosnik", "     1"}, {"kontrahent", "     1"}, {"wn_ma", "w"}, {"kwota", "50"}, {"waluta", "PLN"}});
    ASSERT_TRUE(Dok_Usun(kasa, document));

    qen_data = Date{2024, 5, 11};
    console.press({key::ctrl_w});
    print_to_file(console).answer("Banku").press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
    prints_nothing();
    sees("W FK jest jux` zapis Bw R1"_t).press({key::enter});
    Transfer again = order(50, 11);
    EXPECT_TRUE(dr_przel(again, {.do_kasy = true}));
    // The bank document is made anew, since it was missing, while the count at the end shows that
    // the journal got no second entry.
    EXPECT_THAT(documents(), ElementsAre("Bw 2/05/24 50 TNT"));
    ASSERT_TRUE(document.go(2) && Dok_Usun(kasa, document));

    // Now the bank's statement is to bring the document.
    printed();
    console.press({key::ctrl_w});
    print_to_file(console).answer("Rezygnacja");
    sees("W FK jest jux` zapis Bw R1"_t).press({key::enter});
    EXPECT_TRUE(dr_przel(again, {.do_kasy = true}));
    EXPECT_EQ(table::FkNagl{}.count(), 1u);
}

}
