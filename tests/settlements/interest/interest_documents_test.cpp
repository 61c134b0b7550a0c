/*
 * Checks separate interest documents: how they are charged from the register, from a payment or
 * right after one, which amount they propose, and how they are paid and booked. The fixture holds
 * the rates and an invoice of 10 000 due on 31 August, 4000 of it paid on 20 September. The
 * console script must be queued before the call that uses it, in the order of the questions.
 */
#include "settlements/interest/interest_documents.h"

#include "settlements/interest/charges.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/payments_of_document.h"
#include "settlements/register/document_form.h"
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

    const std::string counts_payments = "Podczas naliczania odsetek uwzgle`dniac` zapl`aty ?"_t;

    // The demand that follows is not printed.
    ScriptedConsole& charge_by_table() { return console.answer("Tabela 1").press({key::ctrl_w}).answer("Tak"); }
    void no_demand()
    {
        // The refusal of the demand is queued here, so this must come after the answers for the
        // charge itself.
        p_query = 2;
        console.answer("Nie");
    }

    // Saves a payment of invoices, or of corrections whose numbers begin with K.
    Payment paid(std::initializer_list<std::pair<const char*, double>> amounts, Date day = {2023, 10, 31})
    {
        // The returned payment is the object that was saved, so it can be charged or followed
        // later. More than one amount makes it `marked`.
        Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = day, .marked = amounts.size() > 1};
        for (const auto& [number, amount] : amounts) {
            EXPECT_TRUE(find(number, *number == 'K' ? "Kf " : "Fa "));
            payment.zaplaty.push_back({rozrach.number(), zl(amount)});
        }
        EXPECT_TRUE(zapis_zapl(payment));
        return payment;
    }

    // Charges the payment with the proposed answer, which must be "Tak". A `number` is typed when the invoice's own is taken.
    void charge(const Payment& payment, std::string_view amount, std::string_view number = {})
    {
        console.answer("Tabela 1").press({key::ctrl_w});
        sees(": " + std::string{amount} + " PLN").press({key::enter});
        if (!number.empty())
            console.press({key::ctrl_y}).type(number).press({key::enter});
        no_demand();
        EXPECT_TRUE(odsetki_(payment));
    }
    // Charges the document under the cursor `rozrach` on all that it owes.
    void charge_whole()
    {
        console.press({key::ctrl_w});
        charge_by_table();
        no_demand();
        EXPECT_TRUE(tworz_odsetki(rozrach));
    }
    void would_charge(const Payment& payment, std::string_view amount)
    {
        console.answer("Tabela 1").press({key::ctrl_w});
        sees(": " + std::string{amount} + " PLN").answer("Nie");
        EXPECT_FALSE(odsetki_(payment));
    }
};

TEST_F(InterestDocuments, AreMadeInTheRegisterAndCanBePaid)
{
    console.press({key::f7}).answer("Naliczanie odsetek");
    sees("10 000.00").press({key::ctrl_w}).answer("Tak");
    console.answer("Tabela 1").press({key::ctrl_w});
    sees("140.65 PLN").answer("Tak");
    no_demand();
    console.press({key::esc}).answer("Nie");
    rozr_ind("s");

    EXPECT_EQ(to_pay("1", "Oo "), zl(140.65));
    EXPECT_EQ(ustaldni(rozrach.uwagi()), 61);
    EXPECT_EQ(rozrach.dokument_r() + trim(rozrach.nr_dow_r()), "Fa 1");
    EXPECT_EQ(rozrach.data_dok(), end_of_october);
    EXPECT_EQ(rozrach.data_plat(), end_of_october + 14);
    EXPECT_EQ(rozrach.rozr_odn(), "     2");
    // The cursor still stands on the interest, so this pays the interest and not the invoice,
    // which goes on owing 6000.
    pay_on(end_of_october, 140.65);
    EXPECT_EQ(to_pay("1", "Oo "), zero_zl);
    EXPECT_EQ(to_pay("1"), zl(6000));
}

TEST_F(InterestDocuments, GetAnotherNumberTheSecondTime)
{
    // With 2, 191.58 is 10 000 for all 61 days, the payment of 4000 left out. The second charge is
    // on the 6000 still owed and needs a typed number, because the first took the invoice's own.
    rr_ods_dat = 2;
    charge_whole();
    EXPECT_EQ(to_pay("1", "Oo "), zl(191.58));

    rr_ods_dat = 1;
    console.press({key::f2, key::ctrl_w});
    is_told("Ze wzgledu na zmniejszenie kwoty");
    console.answer("dane wpr.").type("30").press({key::enter}).type("1").press({key::ctrl_w}).answer("Tak");
    sees("191.58").type("1a").press({key::enter});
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
    ASSERT_TRUE(odsetki_(payment));
    // 114.94 is 6000 for 61 days; the other three are 500 for 6, 28 and 27 days at the three
    // rates. The 500 paid on the due day bears nothing.
    EXPECT_EQ(to_pay("2", "Oo "), zl(114.94 + 1.01 + 4.41 + 4.16));
    EXPECT_TRUE(rozrach.dokument_r.empty());
    EXPECT_EQ(rozrach.odsetki(), fit("Fa  2", 55) + "01.08.2023\r\n" + fit("Fa  1", 55) + "01.08.2023\r\n");
}

TEST_F(InterestDocuments, ChargeOnePaymentOnItsAmount)
{
    // 1000 bears 2.01 + 8.82 + 8.32 = 19.15 over 61 days: only the paid amount is charged, not
    // what is still owed.
    would_charge(paid({{"1", 1000}}), "19.15");
    would_charge(paid({{"1", 5000}}), "95.79");
    EXPECT_FALSE(find("1", "Oo "));
}

TEST_F(InterestDocuments, ChargeWhatWasPaidTooMuchOnlyWhenPaymentsDoNotCount)
{
    invoice("2", 1000);
    would_charge(paid({{"2", 1200}}), "19.15");
    const Payment late = paid({{"1", 6500}});
    // The proposal stops at the 6000 still owed. With payments not counted, the whole 6500 bears
    // 13.09 + 57.34 + 54.09 = 124.52.
    would_charge(late, "114.94");

    sees("Czy naliczac` odsetki"_t).answer("Tak");
    sees(counts_payments).answer("Nie").answer("Tabela 1").press({key::ctrl_w});
    sees(": 124.52 PLN").answer("Nie"); // on all that was paid
    follow_payment(late);
}

TEST_F(InterestDocuments, FollowALatePaymentAndGoToTheBookWhenTheyArePaid)
{
    const Payment late = paid({{"1", 6000}});
    sees("Czy naliczac` odsetki"_t).answer("Tak");
    sees(counts_payments).press({key::enter}); // "Tak" is proposed
    charge_by_table().press({key::esc});
    follow_payment(late);
    ASSERT_EQ(to_pay("1", "Oo "), zl(114.94));

    _brv_vivuvu = true;
    rr_ksieg = 2;
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Odsetki"}});
    Payment of_interest{.oper_kier = "s", .kontrahent = "     1", .data_zapl = end_of_october};
    // Paid in part, the interest goes to the book with the 100 paid and not with its 114.94.
    of_interest.zaplaty = {{rozrach.number(), zl(100)}};
    qen_data = end_of_october + 3; // the day that is proposed
    ASSERT_TRUE(zapis_zapl(of_interest));
    sees("Czy zaksie`gowac` odsetki"_t).answer("Tak").press({key::ctrl_w, key::enter}).answer("(8)").press({key::enter});
    is_told("Pozycja ksie`gi: 1"_t);
    follow_payment(of_interest);
    table::Vivuvu entry;
    ASSERT_TRUE(entry.go(1));
    EXPECT_EQ(entry.dokument() + entry.data().text(), "Oo 03.11.2023");
    EXPECT_EQ(entry.uslugi(), zl(100));
}

TEST_F(InterestDocuments, AreNotOfferedForAPaymentOnTheDueDay)
{
    p_query = 2;
    invoice("2", 100);
    Payment payment = paid({{"2", 50}}, due);
    payment.cash_document = 1;
    follow_payment(payment);

    payment.data_zapl = due + 1;
    sees("Czy naliczac` odsetki"_t).answer("Nie");
    follow_payment(payment);
}

TEST_F(InterestDocuments, ChargeEachPaymentOnce)
{
    invoice("2", 10'000);
    // 4000 for 20 days: 8.05 + 17.64 = 25.69. Each later charge is on its own payment alone,
    // whatever was charged before: 3000, 2000 and 1000, the last for just 6 days.
    charge(paid({{"2", 4000}}, {2023, 9, 20}), "25.69");
    charge(paid({{"2", 3000}}), "57.48", "2a");
    charge(paid({{"2", 2000}}), "38.31", "2b");              // the same day again
    charge(paid({{"2", 1000}}, {2023, 9, 6}), "2.01", "2c"); // entered late
}

TEST_F(InterestDocuments, ChargeNothingWhenMoneyGoesBack)
{
    invoice("2", 1000);
    paid({{"2", 1200}}, {2023, 9, 20});
    console.answer("Tabela 1").press({key::ctrl_w});
    // 1000 of the 1200 was owed and the refund returns only the excess, so the proposal is 0 and
    // no document is made.
    is_told(": 0 zl` !"_t);
    EXPECT_FALSE(odsetki_(paid({{"2", -200}})));
}

TEST_F(InterestDocuments, ChargeAMarkedDocumentOnItsOwnPart)
{
    invoice("2", 10'000);
    invoice("3", 10'000);
    // 10 000 and 100 for 6 days: 20.14 + 0.20. The rest of invoice 3, 9900, is charged when it is
    // paid: 19.94 + 87.34 + 82.39 = 189.67.
    charge(paid({{"2", 10'000}, {"3", 100}}, {2023, 9, 6}), "20.34");
    charge(paid({{"3", 9900}}), "189.67");
}

TEST_F(InterestDocuments, ChargeARaisingCorrectionOnlyByItself)
{
    invoice("2", 1000);
    add(correction("K2", 1000, "2"));
    // Twice 19.15: the correction bears interest as a document of its own and is not counted again
    // in its invoice.
    charge(paid({{"2", 1000}, {"K2", 1000}}), "38.30");

    invoice("3", 1000);
    add(correction("K3", 1000, "3"));
    charge(paid({{"K3", 1000}}, {2023, 9, 6}), "2.01");
    charge(paid({{"3", 1000}}), "19.15");
}

TEST_F(InterestDocuments, ShareNoNumberWhereTheJournalCouldNotTellThemApart)
{
    table::Rozrach charge = new_charge(false, rozrach, end_of_october), other;
    charge.nr_dowodu = "1";
    add(entry("Oo ", "1", 5));
    charge.waluta = "EUR";
    // Same symbol and number, but the charge is in EUR: it finds its namesake only once both flags
    // are set, and a base number on the charge ends that again.
    EXPECT_FALSE(find_namesake(charge, other)) << "without full accounts";
    _brv_fk = true;
    p_fk = true;
    EXPECT_TRUE(find_namesake(charge, other));
    charge.nr_dow_r = "1";
    EXPECT_FALSE(find_namesake(charge, other)) << "a base tells them apart";
}

TEST(InterestDocument, TellsItsDays)
{
    // The day count is read only behind the fixed words; 0 stands for a text without them.
    EXPECT_EQ(ustaldni("Dok. odsetek dla 45 dni"), 45);
    EXPECT_EQ(ustaldni("Zapl`ata po 5 dniach"_t), 0);
    EXPECT_EQ(ustaldni("dni Dok. odsetek dla "), 0);
}

}
