/*
 * Checks the lists of payments and prepayments, on the screen and as printed, when opened from a
 * contractor, for all contractors and for one document. The fixture stores three payments and
 * three prepayments; a test then queues the keys, opens a list and looks at the stored records or
 * at the printed text. Plat_przej lists prepayments for "S" and payments for "s", so the case of
 * the letter matters.
 */
#include "settlements/payments/payment_register.h"

#include "contractors/contractors.h"
#include "settlements/payments/payments_of_document.h"
#include "tests/settlements/payments/invoices.h"
#include "tests/support/printed.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::HasSubstr;

namespace {

struct PaymentRegister : Invoices {
    PaymentRegister()
    {
        p_query = 1;
        // Entered in the order Fe 1, Fa 2, Fa 1, while the printed list is expected to start with
        // Fa 1 and end with Fe 1. The order of entry therefore must not show in the rows.
        for (const auto& [symbol, number, amount] : {std::tuple{"Fe ", "1", 7}, {"Fa ", "2", 50}, {"Fa ", "1", 30}}) {
            find(number, symbol);
            pay(amount);
        }
        prepay(300, {2024, 5, 1}, "pierwsza");
        prepay(25, {2024, 5, 3}, "druga");
        prepay(100, {2024, 5, 2}, "trzecia");
    }
};

TEST_F(PaymentRegister, OpensFromTheContractorAndPrintsATotalPerCurrency)
{
    console.type("Kow").press({key::shift_f8}).answer("Zapl`aty - Nalex`nos`ci"_t);
    sees("Zapl`aty-nalex`nos`ci K: Kowalski Kowalski"_t).press({key::del, key::f6});
    print_to_file(console, [&] { console.answer("Nie"); }).press({key::esc});
    console.answer("Przedpl`aty - Nalex`nos`ci"_t);
    sees("300.00").press({key::esc}).answer("Zapl`aty - Zobowia`zania"_t);
    sees("Brak danych !").press({key::enter, key::esc, key::esc});
    Ktr_rozrach();
    EXPECT_EQ(platnosc.count(), 6u) << "Del leaves payments alone";
    const std::string paper = squeezed(printed());
    // The PLN total is 30 + 50 = 80 and the 7 EUR get a total of their own. The prepayments are in
    // neither sum.
    for (const std::string_view text : {"nal.Kontrahent:Kowalski", "|1|20.05.2024|30.00|PLN|Fa1|", "|3|20.05.2024|7.00|EUR|Fe1|",
                                        "|Suma:||80.00|PLN||", "|Suma:||7.00|EUR||"})
        EXPECT_THAT(paper, HasSubstr(text));
}

TEST_F(PaymentRegister, FindsEditsAndDeletesPrepaymentsOfAllContractors)
{
    sees("Kowalski   Kowalski").type("20240503").press({key::del}).answer("Tak");
    // The backspace turns the search into pln299, which no amount equals. The list must then stand
    // on the next one up, 300 PLN, as the remark typed here is expected on that record.
    console.press({key::f9}).answer("Waluty i kwoty").type("pln2999").press({key::backspace});
    sees("pln299").press({key::enter}).go_to("Uwagi:").type("zaliczka").press({key::enter, key::f6});
    print_to_file(console, [&] { console.answer("Tak"); }).press({key::esc});
    EXPECT_TRUE(Plat_przej("S"));
    EXPECT_THAT(written(), testing::EndsWith("SPo 300 PLN zaliczka, SPo 100 PLN trzecia"));
    // By amount 100 comes before 300, so the prepayment of 2 May is in the first row, ahead of the
    // one of 1 May.
    EXPECT_THAT(squeezed(printed()), HasSubstr("|1|02.05.2024|100.00|PLN|Kowalski|Kowalski|"));
}

TEST_F(PaymentRegister, NamesTheContractorInEveryRow)
{
    console.look([&] { EXPECT_FALSE(console.shows(fit("Kowalski", 15))) << "a short name without the long one"; });
    sees("50.00").press({key::esc});
    EXPECT_TRUE(Plat_przej("s"));
}

TEST_F(PaymentRegister, OfOneDocumentIsPrintedWithItsCorrections)
{
    SettlementEntry lowering = correction("K1", -20, "1");
    lowering.offer_prepayments = false;
    // Storing the correction can leave rozrach on it. find puts it back on the invoice, the
    // document whose payments podl_plat is to list.
    ASSERT_TRUE(zapis_rozr(lowering) && find("1"));
    print_to_file(console.answer("Zapl`aty"_t).press({key::f6})).press({key::esc});
    podl_plat(rozrach);
    const std::string paper = squeezed(printed());
    // The correction of -20 is listed like a payment, with a plus sign, and counts in the total:
    // 20 + 30 = 50.
    for (const Text text : {"nal.za:Fa1.Kontrahent:Kowalski"_t, "|1|15.05.2024|20.00|PLN|Korekta|"_t,
                            "|2|20.05.2024|30.00|PLN|Pl`atnos`c`|"_t, "|Suma:||50.00|PLN||"_t})
        EXPECT_THAT(paper, HasSubstr(text));
}

}
