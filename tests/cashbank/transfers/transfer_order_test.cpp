/*
 * Runs transfer orders from the dialog to the printed text and the register of transfers. Most
 * tests queue their own keys, then call printed(), which adds the acceptance and the choice of a
 * text file, runs dr_przel and returns the text with single blanks. The cases differ in the
 * settings, in the order's options and in the file name the printout gets.
 */
#include "cashbank/transfers/transfer_order.h"

#include "cashbank/transfers/bank_form.h"
#include "cashbank/transfers/confirmation.h"
#include "cashbank/transfers/form_settings.h"
#include "cashbank/transfers/order_template.h"
#include "cashbank/transfers/payout_order.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/podatnik.h"
#include "tables/rozrach.h"
#include "tables/skarbowy.h"
#include "tables/vivuvu.h"
#include "tests/cashbank/suppliers.h"
#include "tests/support/records.h"

namespace dorva {
namespace {

struct Orders : Suppliers {
    std::string printed(Transfer transfer, const TransferOrder& order = {}, const std::string& name = "PRZELEW")
    {
        // The dialog appears only when the order asks for it; a key queued without a dialog would
        // go to the next question.
        if (order.czy_pyt)
            accept();
        into_file();
        // Works on a copy of the transfer, so the caller can use its own again unchanged.
        EXPECT_TRUE(dr_przel(transfer, order));
        return squeezed(printout(name));
    }
    static void use_forms()
    {
        // The tests set the other form settings before calling this, so that the save takes them
        // along.
        pro_orygin = true;
        ASSERT_TRUE(pro.save());
    }
    // Adds a taxpayer with an account for taxes and an office with another one, so that the
    // printed number tells which was chosen. Each call adds the records again.
    static Transfer tax_advance()
    {
        put<table::Podatnik>({{"podatnik", "   1"},
                              {"imie1", "Jan"},
                              {"nazwisko", "Kos"},
                              {"pesel", "44051401359"},
                              {"mikrorach", "10 1010 0071 2221 4405 1401 3590"}});
        put<table::Skarbowy>({{"skarbowy", "  1"},
                              {"nazwa", "US Praga"},
                              {"miasto", "Warszawa"},
                              {"ulica", "Jasna"},
                              {"nr_d", "2"},
                              {"nr_m", "9"},
                              {"konto", "111-222"}});
        return {.kto = Transfer::Payer::taxpayer,
                .komu = Transfer::Payee::tax_office,
                .podatnik = "   1",
                .skarbowy = "  1",
                .kwota = round2(500),
                .zmiana_wplaty = false};
    }
    const TransferOrder pit{.do_kasy = true,
                            .zaco1 = "Zaliczka",
                            .zaco2 = "za kwiecien`",
                            .rok_okr = 2024,
                            .typ_okr = "M",
                            .nr_okr = "04",
                            .form_okr = "PIT5"};
};

TEST(Ladnie, TakesCentredLinesOffAText)
{
    // Takes the text by value because Ladnie shortens it with each line; once it is used up, the
    // lines are blank.
    const auto lines = [](std::string text, char separator) {
        Lines taken;
        while (taken.size() < 3)
            taken.push_back(Ladnie(text, 10, separator));
        return join(taken, "|");
    };
    EXPECT_EQ(lines(" abc ", ' '), "   abc    |          |          ");
    // A word of twelve letters has no place to break and is cut at the width of ten.
    EXPECT_EQ(lines("abcd efghijklmnop", ' '), "  abcd    |efghijklmn|    op    ");
    // A comma ends the line even though efg would still fit after it. The comma stays, as the dash
    // does below.
    EXPECT_EQ(lines("ab cd,efg hijk", ' '), "  ab cd,  | efg hijk |          ");
    EXPECT_EQ(lines("12 34-5678-90123", '-'), "  12 34-  |5678-90123|          ");
}

TEST_F(Orders, ShowBothAccountsTheInvoiceAndTheAmountInWords)
{
    expect_in(printed(invoice()),
              {"Data: 15.05.2024", "| Biuro Alfa | P.H. \"X`ak\", L`o`dz` |"_t, "| Polna 1 | Kwiatowa 5/3 |",
               "| 61 1090 1014 0000 0712 | PL27 1140 2004 0000 |\n| 1981 2874 | 3002 0135 5387 |", "Zapl`aty za dokument:"_t,
               "12/2024 z dnia: 02.05.2024", "Kwota: 1 230 zl` 00 gr"_t, in_words(round2(1230))});
    // The register gets the same title as the printout, and the date of the order, not of the
    // invoice.
    EXPECT_EQ(registered_transfers(), Lines{"15.05.2024 1230 PLN Zapl`aty za dokument: 12/2024 z dnia: 02.05.2024"_t});
}

TEST_F(Orders, TakeAmountAndDateFromTheDialogAndAreRegisteredOnlyWhenPrinted)
{
    Transfer transfer = invoice();
    // Escape in the dialog, escape at the choice of the device and a missing template all end with
    // false, and none may leave an entry in the register.
    console.press({key::esc});
    EXPECT_FALSE(dr_przel(transfer));
    accept().press({key::esc});
    EXPECT_FALSE(dr_przel(transfer));
    is_told("Brak pliku tekstowego o nazwie: inny.txt !");
    EXPECT_FALSE(dr_przel(transfer, {.plik = "inny.txt"}));
    EXPECT_EQ(registered_transfers(), Lines{});

    rr_przelew = 3;
    // An amount of 0 brings a question on acceptance; Nie leads back to the amount. The final
    // acceptance comes from printed().
    console.go_to("Podaj kwote`:"_t).type("0").press({key::ctrl_w}).answer("Nie").type("99.5").go_to("Data:").type("20052024");
    expect_in(printed(transfer), {"Kwota: 99,50 Plan kasowy: 0", "Data: 20.05.2024"});
    EXPECT_TRUE(registered_transfers().at(0).starts_with("20.05.2024 99.5 PLN"));
}

TEST_F(Orders, GetPartEAsTheSettingSays)
{
    // Setting, pages and copies: 4 puts the second copy on a page of its own, 5 puts both on one
    // page.
    for (const auto& [mode, pages, copies] : {std::tuple{1, 1u, 1u}, {4, 2u, 2u}, {5, 1u, 2u}}) {
        rr_przel5e = mode;
        const std::string text = printed(invoice());
        EXPECT_EQ(split(text, "\f").size(), pages) << mode;
        // Splitting at n captions gives n + 1 pieces, hence the 1 taken off.
        EXPECT_EQ(split(text, "Kwota:").size() - 1, copies) << mode;
    }
}

TEST_F(Orders, AcknowledgeMoneyReceivedWithoutRegisteringIt)
{
    // Forms are switched on to show that an acknowledgement still follows its text template.
    use_forms();
    Transfer received = invoice("     2");
    received.waluta = "EUR";
    expect_in(
        printed(received, {.plik = "potwier.txt", .czy_pyt = false, .is_acknowledgement = true}, "POTWIERDZENIE"),
        {"Nowak", "Adres: Kwiatowa 5/3 L`o`dz` 90-001 L`o`dz`"_t, "Kwota: 1 230.00 EUR", in_words(round2(1230)), "Fz 12/2024"});
    EXPECT_EQ(registered_transfers(), Lines{});
}

TEST_F(Orders, AcknowledgeAllInvoicesThatWerePaidTogether)
{
    Transfer received{.kontrahent = "     2", .kwota = round2(400)};
    // The transfer carries only record numbers, so the document names in the printout have to be
    // read from the table.
    for (const char* number : {"1/05/2024", "2/05/2024", "3/05/2024", "4/05/2024"})
        received.zaplaty.push_back(put<table::Rozrach>({{"dokument", "Fa "}, {"nr_dowodu", number}}).number());
    // The fourth document goes to a second row; the blank before it is what squeezing leaves of
    // the indent.
    expect_in(printed(received, {.plik = "potwier.txt", .czy_pyt = false, .is_acknowledgement = true}, "POTWIERDZENIE"),
              {"Fa -1/05/2024,Fa -2/05/2024,Fa -3/05/2024\n Fa -4/05/2024"});
}

TEST_F(Orders, FollowAPayoutThatIsBooked)
{
    table::Kasa bank;
    table::KasaObr payout;
    // Both records are filled in memory and not stored by the test, so przel_zus has to take its
    // data from what it is handed.
    bank.detach();
    payout.detach();
    bank.typ = "b";
    payout.kontrahent = "     2";
    payout.kwota = round2(70);
    payout.data_ksg = {2024, 5, 6};
    payout.tresc = "czynsz";
    accept();
    into_file();
    przel_zus(bank, payout);
    expect_in(squeezed(printout("PRZELEW")), {"czynsz"});
    EXPECT_EQ(registered_transfers(), Lines{"06.05.2024 70 PLN Wypl`ata z banku czynsz"_t});
}

TEST_F(Orders, GoOnToTheBookOfRevenuesAndExpenses)
{
    _brv_vivuvu = true;
    p_vivuvu = true;
    rr_kasa = 2;
    Transfer transfer = invoice();
    // The script is written out here instead of calling printed(), because questions about the
    // book follow the printing.
    accept();
    into_file();
    sees("w pozycji 'pozostal`e wydatki' ?"_t).press({key::enter}).type("10052024").press({key::enter});
    console.press({key::esc}).type("za towar").press({key::enter});
    is_told("Zaksie`gowano kwote` 1 230.00 !"_t);
    EXPECT_TRUE(dr_przel(transfer, {.do_kasy = true}));
    table::Vivuvu entry;
    ASSERT_TRUE(entry.all().first());
    EXPECT_EQ(entry.kontrahent(), "     1");
}

TEST_F(Orders, OnFormsHaveCaptionsTheCurrencyAndThePrintedDateInTheRegister)
{
    pro_waluta = true;
    pro_data = true;
    pro_tyt = true;
    use_forms();
    Transfer transfer = invoice();
    transfer.waluta = "EUR";
    // The date changed in the dialog has to reach both field 30 of the form and the register.
    console.go_to("Data:").type("20052024");
    expect_in(printed(transfer, {}, "PW2"),
              {"3. Liczba kontrolna: 27\n", "4. Nr rachunku odbiorcy: 114020040000300201355387\n", "8. Waluta: EUR",
               "9. Kwota: 1230,00", "10. Nr rachunku zleceniodawcy: 61109010140000071219812874",
               "13. Tytul`em: Zapl`aty za dokument:"_t, "30. Data: 20.05.2024"});
    EXPECT_TRUE(registered_transfers().at(0).starts_with("20.05.2024 1230 EUR"));
}

TEST_F(Orders, OfTaxesGoToTheTaxpayersOwnAccountOnTheTaxForm)
{
    Transfer advance = tax_advance();
    expect_in(printed(advance, pit),
              {"Jan Kos", "US Praga", "10 1010 0071 2221 4405", "1401 3590", "Zaliczka", "za kwiecien`"_t});
    use_forms();
    // The period 24M04 is put together from the year 2024, the type M and the number 04.
    expect_in(printed(advance, pit, "PW5"),
              {"1. Nazwa odbiorcy: US Praga\n", "3. Nr rachunku odbiorcy: 10101000712221440514013590",
               "10. Identyfikator: 44051401359", "11. Typ identyfikatora: P", "12. Okres: 24M04", "13. Symbol formularza: PIT5"});
    pro_wzpod = 3;
    use_forms();
    // With this date the money goes to the office's own account, 111-222, printed as 111222
    // without the dash.
    advance.data = {2019, 12, 31};
    expect_in(printed(advance, pit, "PR2"), {"US Praga Warszawa ul. Jasna 2\n", "3. Nr rachunku odbiorcy: 111222"});
    // None of the three tax orders is registered, although the fixture switches registering on.
    EXPECT_EQ(registered_transfers(), Lines{});
}

TEST_F(Orders, AreConfirmedFromTheRegister)
{
    // The two orders are printed only to fill the register, from which druk_potw then takes its
    // confirmations.
    printed(invoice());
    printed(invoice("     2"));
    accept();
    into_file().press({key::esc});
    druk_potw();
    expect_in(printout("POTWIERDZENIA"), {"X`ak"_t, "Nowak"});
}

TEST_F(Orders, HaveSettingsThatAreSavedOnlyOnAcceptance)
{
    // The new choice is left with escape, so the old value 2 has to remain.
    console.go_to("Wzo`r przelewu:"_t).type(" ").press({key::enter, key::esc});
    ParOrgPrzel();
    EXPECT_EQ(pro_wzor(), 2);

    console.go_to("Wzo`r przelewu:"_t)
        .press({key::left})
        .go_to("Wydruk zage`szczony"_t)
        .type(" ")
        .go_to("Dlugos`c` strony"_t)
        .type("0")
        .press({key::enter});
    // A page length of 0 is refused and the field stays open for 72.
    is_told("od 1 do 255 !").type("72");
    accept();
    ParOrgPrzel();
    into_file();
    przel_punkt();
    expect_in(printout("PG1"), {"Przelew/Wplata", "72 linii"});

    // Values are written past the dialog and loaded again: a number out of range and a text where
    // a number belongs are replaced by 1 and 3.
    ASSERT_TRUE(write_values(pro.path(), {{"pro_wzor", 7.0}, {"pro_pod", "x"}}));
    pro.load();
    EXPECT_EQ(pro_wzor(), 1);
    EXPECT_EQ(pro_pod(), 3);
}

}
}
