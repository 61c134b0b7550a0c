#include "settlements/interest/interest_documents.h"

#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/register/register_screen.h"
#include "suite/settings/settlement_settings.h"
#include "tables/opis.h"
#include "tables/vivuvu.h"
#include "tests/settlements/interest/debts.h"
#include "tests/support/records.h"

using namespace dorva;

namespace {

struct InterestDocuments : Debts {
    InterestDocuments()
    {
        add_rates();
        qen_data = end_of_october;
        invoice("1", 10'000);
        pay_on({2023, 9, 20}, 4000);
    }

    // The demand that follows is not printed.
    ScriptedConsole& charge_by_table() { return console.answer("Tabela 1").press({key::ctrl_w}).answer("Tak"); }
    void no_demand()
    {
        p_query = 2;
        console.answer("Nie");
    }

    // Saves a payment of the last day of October.
    Payment paid(std::initializer_list<std::pair<const char*, double>> amounts)
    {
        Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = end_of_october, .marked = amounts.size() > 1};
        for (const auto& [number, amount] : amounts) {
            EXPECT_TRUE(find(number));
            payment.zaplaty.push_back({rozrach.number(), zl(amount)});
        }
        EXPECT_TRUE(zapis_zapl(payment));
        return payment;
    }
};

TEST_F(InterestDocuments, AreMadeInTheRegisterAndCanBePaid)
{
    console.press({key::f7}).answer("Naliczanie odsetek");
    expect("10 000.00").press({key::ctrl_w}).answer("Tak");
    console.answer("Tabela 1").press({key::ctrl_w});
    expect("140.65 PLN").answer("Tak");
    no_demand();
    console.press({key::esc}).answer("Nie");
    rozr_ind("s");

    EXPECT_EQ(to_pay("1", "Oo "), zl(140.65));
    EXPECT_EQ(ustaldni(rozrach.uwagi()), 61);
    EXPECT_EQ(rozrach.dokument_r() + trim(rozrach.nr_dow_r()), "Fa 1");
    EXPECT_EQ(rozrach.data_dok(), end_of_october);
    EXPECT_EQ(rozrach.data_plat(), end_of_october + 14);
    EXPECT_EQ(rozrach.rozr_odn(), "     2");
    pay_on(end_of_october, 140.65);
    EXPECT_EQ(to_pay("1", "Oo "), zero_zl);
    EXPECT_EQ(to_pay("1"), zl(6000));
}

TEST_F(InterestDocuments, GetAnotherNumberTheSecondTime)
{
    rr_ods_dat = 2;
    console.press({key::ctrl_w});
    charge_by_table();
    no_demand();
    ASSERT_TRUE(tworz_odsetki(rozrach));
    EXPECT_EQ(to_pay("1", "Oo "), zl(191.58));

    rr_ods_dat = 1;
    console.press({key::f2, key::ctrl_w});
    expect("Ze wzgledu na zmniejszenie kwoty").press({key::enter});
    console.answer("dane wpr.").type("30").press({key::enter}).type("1").press({key::ctrl_w}).answer("Tak");
    expect("191.58").type("1a").press({key::enter});
    no_demand();
    ASSERT_TRUE(find("1") && tworz_odsetki(rozrach));
    EXPECT_EQ(to_pay("1a", "Oo "), zl(122)) << "1 % a month on 6000 for 61 days";
}

TEST_F(InterestDocuments, ChargeSeveralDocumentsOnWhatWasLate)
{
    invoice("2", 1000);
    pay_on(due, 500);
    const Payment payment = paid({{"2", 500}, {"1", 6000}});
    charge_by_table();
    no_demand();
    ASSERT_TRUE(odsetki_(payment, true));
    EXPECT_EQ(to_pay("2", "Oo "), zl(140.65 + 1.01 + 4.41 + 4.16));
    EXPECT_TRUE(rozrach.dokument_r.empty());
    EXPECT_EQ(rozrach.odsetki(), fit("Fa  2", 55) + "01.08.2023\r\n" + fit("Fa  1", 55) + "01.08.2023\r\n");
}

TEST_F(InterestDocuments, ChargeOnePaymentAtLeastOnItsAmount)
{
    const Payment payment = paid({{"1", 6000}});
    for (const auto& [counts_payments, amount] : {std::pair{true, "140.65"}, {false, "114.94"}}) {
        console.answer("Tabela 1").press({key::ctrl_w});
        expect(amount).answer("Nie");
        EXPECT_FALSE(odsetki_(payment, counts_payments));
    }
    EXPECT_FALSE(find("1", "Oo "));
}

TEST_F(InterestDocuments, FollowALatePaymentAndGoToTheBookWhenTheyArePaid)
{
    rr_ods_dat = 3; // asks whether payments count
    const Payment late = paid({{"1", 6000}});
    expect("Czy naliczac` odsetki"_t).answer("Tak");
    expect("uwzgle`dniac` zapl`aty ?"_t).answer("Tak");
    charge_by_table().press({key::esc});
    follow_payment(late);
    ASSERT_EQ(to_pay("1", "Oo "), zl(140.65));

    _brv_vivuvu = true;
    rr_ksieg = 2;
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Odsetki"}});
    Payment of_interest{.oper_kier = "s", .kontrahent = "     1", .data_zapl = end_of_october};
    of_interest.zaplaty = {{rozrach.number(), zl(100)}};
    ASSERT_TRUE(zapis_zapl(of_interest));
    expect("Czy zaksie`gowac` odsetki"_t).answer("Tak").press({key::ctrl_w, key::enter}).answer("(8)").press({key::enter});
    expect("Pozycja ksie`gi: 1"_t).press({key::enter});
    follow_payment(of_interest);
    table::Vivuvu entry;
    ASSERT_TRUE(entry.go(1));
    EXPECT_EQ(entry.dokument() + entry.data().text(), "Oo 31.10.2023");
    EXPECT_EQ(entry.uslugi(), zl(100));
}

TEST_F(InterestDocuments, LeaveWhatIsStillUnpaidUncharged)
{
    const Payment payment = paid({{"1", 3000}});
    console.answer("Tabela 1").press({key::ctrl_w});
    expect("83.18").answer("Nie"); // on 7000: 14.10 + 30.88; from 21 September on 3000: 13.23 + 24.97
    EXPECT_FALSE(odsetki_(payment, true));
}

TEST(InterestDocument, TellsItsDays)
{
    EXPECT_EQ(ustaldni("Dok. odsetek dla 45 dni"), 45);
    EXPECT_EQ(ustaldni("Zapl`ata po 5 dniach"_t), 0);
    EXPECT_EQ(ustaldni("dni Dok. odsetek dla "), 0);
}

}
