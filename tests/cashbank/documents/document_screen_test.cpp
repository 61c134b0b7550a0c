#include "cashbank/documents/document_screen.h"

#include "cashbank/documents/sending.h"
#include "documents/types.h"
#include "suite/program.h"
#include "tables/upr_oper.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/support/meanwhile.h"

namespace {

struct Documents : CashDesk {
    Documents() { p_query = 1; }

    ScriptedConsole& in_may() { return console.answer("maj"); }
    // From the date to the amount.
    ScriptedConsole& begins(std::string_view symbol, std::string_view contractor = "Kowalski")
    {
        return console.press({key::enter}).type(symbol).press({key::enter, key::enter}).type(contractor).press({key::enter});
    }
    ScriptedConsole& keeps_it_here() { return prints_nothing().answer("Rezygnacja"); }
    void add_invoice(std::string_view symbol, double value, double vat = 0)
    {
        auto invoice = entry(symbol, "7", value);
        invoice.kw_podatku = zl(vat);
        ASSERT_TRUE(zapis_rozr(invoice));
    }
};

TEST_F(Documents, TypedPayoutPaysAnInvoiceAndIsNotSentTwiceUnasked)
{
    book({{"Kp", 1, 1230}});
    add_invoice("Fo ", 500);
    in_may().press({key::ins});
    begins("Kw").press({key::f3, key::enter}).type("200").go_to("Tres`c`:"_t);
    sees("zapl`ata za Fo 7 (15.05.2024)"_t).press({key::ctrl_w});
    prints_nothing().answer("Rozrachunki").answer("Zerazad").press({key::enter, key::ctrl_w}).answer("Nie");
    sees("do rozrachunko`w: Tak"_t).press({key::f8}).answer("Rozrachunki");
    sees("Czy przesl`ac` ponownie ?"_t).answer("Nie").press({key::ins});
    begins("Kw").type("2000").press({key::ctrl_w});
    sees("Przekroczenie: 870.00").answer("Nie").press({key::esc, key::esc});
    Dokumenty(kasa);
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 1230 NNN", "Kw 1/05/24 200 NTN"));
    EXPECT_EQ(to_pay("7", "Fo "), zl(300));
    EXPECT_EQ(balance(), "1130");
    EXPECT_TRUE(platnosc.go(1) && trim(platnosc.uwagi()) == "Kw  1/05/24 15.05.2024" && trim(platnosc.forma_zapl()) == "z kasy");
}

TEST_F(Documents, ReceiptPaysTheNamesakeThatWasPicked)
{
    auto older = entry("Fa ", "7", 1000);
    older.data_dok = {2023, 12, 20};
    ASSERT_TRUE(zapis_rozr(older));
    add_invoice("Fa ", 500);
    in_may().answer("Tak");
    begins("Kp").press({key::f3, key::down, key::enter, key::ctrl_w});
    prints_nothing().look([] { p_query = 2; }).answer("Rozrachunki").answer("Zerazad").press({key::enter, key::ctrl_w});
    console.answer("Nie").look([] { p_query = 1; }).press({key::esc});
    Dokumenty(kasa);
    ASSERT_TRUE(rozrach.go(2));
    EXPECT_EQ(rozrach.do_zaplaty(), zero_zl);
}

TEST_F(Documents, FormInsistsOnThePeriodAFreeNumberAndAnAmount)
{
    book({{"Kp", 1, 10}});
    in_may().press({key::ins}).type("0306").press({key::enter});
    is_told("Rok i miesia`c wybrany maj 2024 !"_t);
    sees("03.05.2024").press({key::ctrl_w}).answer("Kp ").type("1").press({key::ctrl_w});
    is_told("zostal` jux` wprowadzony"_t).type("9").press({key::ctrl_w, key::ctrl_w});
    is_told("Kwota musi byc` wie`ksza od zera !"_t)
        .press({key::ctrl_w, key::ctrl_w})
        .go_to("Wartos`c`:"_t)
        .type("5")
        .press({key::ctrl_w});
    keeps_it_here().press({key::f8}).answer("Rozrachunki");
    is_told("'pusty' kontrahent").press({key::esc});
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "115");
}

TEST_F(Documents, ArrowsStayInAStageOfTheFormAndAnEmptyMonthAsksAgain)
{
    in_may().answer("Tak").press({key::esc});
    sees("Brak dokumento`w kasowych"_t).answer("Tak").press({key::page_down}).type("Kp").press({key::down, key::enter});
    console.press({key::up}).type("7").press({key::page_down, key::enter}); // the number
    console.press({key::up, key::down}).type("5").press({key::ctrl_w});     // from the contractor to the amount
    keeps_it_here().press({key::esc});
    Dokumenty(kasa);
    EXPECT_THAT(documents(), ElementsAre("Kp 7/05/24 5 NNN"));
}

TEST_F(Documents, PaidDocumentIsChecked)
{
    add_invoice("Fa ", 50);
    in_may();
    sees("Brak dokumento`w kasowych w maj 2024r. !"_t).answer("Tak").type("14");
    begins("Kp").type("50").press({key::enter}).type("Fe").press({key::enter});
    is_told("ma nieprawidl`owy status"_t).press({key::home}).type("Fa").press({key::enter}).type("7").press({key::ctrl_w});
    is_told("jest wczes`niejsza nix` data dokumentu"_t)
        .press({key::ctrl_w, key::ctrl_w})
        .go_to("Nr zewn.:")
        .type("8")
        .press({key::ctrl_w});
    is_told("brak w rozrachunkach dokumentu");
    keeps_it_here().press({key::esc});
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "150");
}

TEST_F(Documents, TypedSymbolOfThePaidDocumentIsCheckedHoweverItsItemWasLeft)
{
    p_query = 2;
    in_may().answer("Tak");
    begins("Kp").type("50").press({key::enter}).type("Fe").press({key::enter});
    is_told("ma nieprawidl`owy status"_t).press({key::esc}).answer("Tak").press({key::ctrl_w, key::ctrl_w, key::ctrl_w});
    is_told("ma nieprawidl`owy status"_t).press({key::ctrl_w, key::ctrl_w}).go_to("Dok. zewn.:").type("Kw");
    console.press({key::page_up, key::ctrl_w, key::ctrl_w, key::ctrl_w, key::enter}); // the list of types opens on it
    is_told("nie mox`e byc` dokument zapl`aty"_t).press({key::esc}).answer("Nie").answer("Nie");
    Dokumenty(kasa);
    EXPECT_THAT(documents(), ElementsAre());
}

TEST_F(Documents, StoredSymbolOfThePaidDocumentStays)
{
    add_register("k", "Euro", 0, "EUR");
    book({{"Kpd", 1, 10}});
    set(document, "dok_zewn", "Po");
    in_may().press({key::f4, key::enter}).go_to("Wartos`c`:"_t).type("12").go_to("Uwagi:").press({key::ctrl_w, key::esc});
    Dokumenty(kasa);
    EXPECT_TRUE(document.go(1) && document.dok_zewn() == "Po " && document.kwota() == zl(12));
}

TEST_F(Documents, AreRefusedWhenAnotherStationHasChangedWhatTheFormReliedOn)
{
    const auto type = []() -> table::Dokument& {
        find_document_type(dokument, p_przds(), p_zkld(), "Kp ");
        return dokument;
    };
    const auto saves_after = [&](const std::function<void()>& meanwhile, Text refusal) {
        test::HoldingStation other{[&](const auto& hold) { return hold() && (meanwhile(), true); }};
        in_may().answer("Tak");
        begins("Kp").type("50").look([&] { EXPECT_TRUE(other.release()); }).press({key::ctrl_w});
        is_told(refusal).press({key::ctrl_w, key::ctrl_w, key::ctrl_w}); // insisting does not help
        is_told(refusal).press({key::esc}).answer("Nie");
        Dokumenty(kasa);
        EXPECT_THAT(documents(), ElementsAre());
    };
    saves_after([&] { set(kasa, "waluta", "EUR"); }, "zmieniono walute` kasy z PLN na EUR"_t);
    set(kasa, "waluta", "PLN");
    saves_after([&] { Usun_poz(kasa); }, "usunie`to kase` Glowna"_t);
    add_register("k", "Druga");
    saves_after([&] { erase_record(type()); }, "usunie`to definicje` dokumentu Kp"_t);
}

TEST_F(Documents, SplitPaymentTakesTheVatOfTheInvoiceUntilItIsChanged)
{
    add_register("b", "Bank");
    add_invoice("Fa ", 123, 23);
    in_may().answer("Tak");
    begins("Bp").press({key::f3, key::enter, key::enter, key::space, key::ctrl_w, key::ctrl_w});
    keeps_it_here().look([&] { EXPECT_EQ(balance(), "123 VAT 23"); });
    console.press({key::f4, key::ctrl_w, key::ctrl_w}).press({key::space, key::ctrl_w, key::ctrl_w});
    console.look([&] { EXPECT_EQ(balance(), "123"); }).press({key::del}).answer("Tak").answer("Nie");
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "0");
    EXPECT_THAT(logged(), ElementsAre("7500 ok !", "7500 ok !"));
}

TEST_F(Documents, ThatWereSentSayWhatADeletionOrAnotherAmountLeavesBehind)
{
    book({{"Kp", 1, 100}});
    ASSERT_TRUE(change_record(document, [&] { document.status1 = document.status2 = "T"; }));
    p_query = 2;
    in_may().press({key::del});
    sees("pozostanie w FK");
    sees("pozostanie w rozrachunkach").answer("Nie");
    console.press({key::f4, key::enter, key::enter}).go_to("Uwagi:").type("rata").press({key::ctrl_w});
    console.look([&] { EXPECT_FALSE(console.shows("pozostanie")); }).press({key::enter});
    console.press({key::f4, key::enter, key::enter}).go_to("Wartos`c`:"_t).type("1000").press({key::ctrl_w});
    sees("pozostanie w rozrachunkach").press({key::enter, key::esc}).answer("Nie");
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "1100");
}

TEST_F(Documents, ThatAnotherStationHasSentDuringTheEditSaySoToo)
{
    book({{"Kp", 1, 100}});
    p_query = 2;
    in_may().press({key::f4, key::enter, key::enter}).go_to("Wartos`c`:"_t).type("1000");
    test::meanwhile(console, [] {
        table::KasaObr sent;
        return sent.go(1) && change_record(sent, [&] { sent.status1 = "T"; });
    }).press({key::ctrl_w});
    sees("pozostanie w FK").answer("Nie").press({key::esc}).answer("Nie").press({key::esc}).answer("Nie");
    kasa.go(1);
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "200");
}

TEST_F(Documents, NeedAnotherNumberWhenAnotherStationHasTakenTheirs)
{
    in_may().answer("Tak");
    begins("Kp").type("50");
    test::meanwhile(console, [this] { return kasa.go(1) && (book({{"Kp", 1, 20}}), true); }).press({key::ctrl_w});
    constexpr Text taken = "1/05/24 w roku 2024 zostal` jux` wprowadzony"_t;
    is_told(taken).press({key::ctrl_w, key::ctrl_w});
    is_told(taken).type("2").press({key::ctrl_w, key::ctrl_w});
    keeps_it_here().press({key::esc});
    kasa.go(1);
    Dokumenty(kasa);
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 20 NNN", "Kp 2/05/24 50 NNN"));
}

TEST_F(Documents, AreFreeWhileAnotherStationHasOneOfThemOpen)
{
    book({{"Kp", 1, 100}, {"Kp", 2, 10}, {"Kp", 3, 5}});
    test::HoldingStation other{[](const auto& hold) {
        table::KasaObr first;
        first.go(1);
        const auto reserved = Reservation::of_record(first);
        return reserved && hold();
    }};
    in_may().press({key::down, key::f4, key::enter}).go_to("Wartos`c`:"_t).type("20").press({key::ctrl_w, key::f8});
    console.answer("Rozrachunki").press({key::esc, key::ctrl_f5}).type("Zaliczka").press({key::ctrl_w, key::down, key::del});
    console.answer("Tak").press({key::esc});
    kasa.go(1);
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "220");
    EXPECT_TRUE(document.go(2) && document.opis() == "Zaliczka");
}

TEST_F(Documents, OfAnotherPeriodKeepTheirDayWhenTheyAreEdited)
{
    book({{"Kp", 1, 10, {2023, 12, 20}}, {"Kp", 2, 20}});
    in_may().press({key::right, key::right, key::ctrl_page_up, key::f4}); // the order by paid document has every period
    sees("20.12.2023").press({key::enter, key::enter, key::ctrl_w, key::esc});
    Dokumenty(kasa);
    ASSERT_TRUE(document.go(1));
    EXPECT_EQ(document.data_ksg(), (Date{2023, 12, 20}));
}

TEST_F(Documents, CanBeLoweredBelowAVatThatTheirFormDoesNotShow)
{
    add_register("b", "Euro", 0, "EUR");
    book({{"Bpd", 1, 1230, {2024, 5, 10}, "     1", 230}});
    in_may().press({key::f4, key::enter}).go_to("Wartos`c`:"_t).type("123").press({key::ctrl_w, key::esc});
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "123 VAT 123");
}

TEST_F(Documents, RegisterInACurrencyTakesItsOwnTypesAndTheAmountInZloty)
{
    add_register("k", "Euro", 0, "EUR");
    set(kasa, "dok_przyj", "Kpd");
    in_may().answer("Tak").press({key::enter}).type("Kp").press({key::enter});
    console.look([&] { EXPECT_TRUE(console.shows("Kwd") && !console.shows("Bpd") && !console.shows("Kw ")); }).answer("Kpd");
    console.press({key::enter}).go_to("Wartos`c`:"_t).type("10").press({key::enter}).type("43").press({key::ctrl_w});
    keeps_it_here().press({key::f7});
    is_told("tylko dla polskiej waluty").press({key::esc});
    Dokumenty(kasa);
    EXPECT_TRUE(document.go(1) && document.pln() == zl(43));
}

TEST_F(Documents, AreListedByMonthByPaidDocumentAndBelowTheirContractor)
{
    kas_popdan = true;
    book({{"Kp", 1, 11}, {"Kp", 2, 22, {2024, 5, 3}, "     2"}, {"Kp", 3, 33, {2024, 4, 3}}});
    const auto lists = [&](std::string_view amounts) -> ScriptedConsole& {
        return console.look([this, amounts] {
            std::string shown;
            for (const char* amount : {"11", "22", "33", "44"})
                shown += console.shows(amount + std::string{".00"}) ? amount : "";
            EXPECT_EQ(shown, amounts) << to_utf8(join(console.rows(), "\n"));
        });
    };
    in_may();
    lists("1122").press({key::right, key::f3}).type("03").press({key::enter});
    lists("22").press({key::right});
    lists("112233").press({key::left});
    lists("22").press({key::f9}).type("Kow");
    lists("11").press({key::tab, key::ins});
    sees("03.05.2024").press({key::ctrl_w, key::ctrl_w}).type("44").press({key::ctrl_w}); // begins as the last one of the month
    keeps_it_here();
    lists("1144").press({key::esc});
    Dokumenty(kasa);
}

TEST_F(Documents, AreOnlyShownToAnOperatorWithoutTheRights)
{
    book({{"Kp", 1, 10}});
    const Temporarily<std::string> running{qenconfig, std::string{program::settlements}}, login{qenoperator, "anna"};
    const std::string only_granted = "011", modul{program::settlements};
    put<table::UprOper>({{"operator", "anna"}, {"rodzaj", "f"}, {"modul", modul}, {"kod", only_granted}, {"dostep", "T"}});
    in_may();
    for (const int key : {key::ins, key::f4, key::del, key::shift_f6, key::f8}) {
        console.press({key});
        is_told("uprawnie");
    }
    console.press({key::esc}).answer("czerwiec");
    is_told("Nie posiadasz uprawnien` do ich dodania !"_t);
    Dokumenty(kasa);
    Dokumenty(kasa);
}

TEST_F(Documents, OfABankWithStatementsAreNotTyped)
{
    add_register("b", "Bank");
    set(kasa, "typwycbank", "4");
    in_may();
    is_told("poprzez import wycia`gu!"_t);
    Dokumenty(kasa);

    book({{"Bp", 1, 10}});
    in_may().press({key::ins});
    console.look([&] { EXPECT_FALSE(console.shows("wprowadzac`"_t)); }).press({key::f9, key::tab, key::ins});
    is_told("mox`na wprowadzac` tylko wo`wczas"_t).press({key::esc});
    Dokumenty(kasa);
}

TEST_F(Documents, ShowTheirDataAndKeepDescriptionsInEveryPane)
{
    book({{"Kp", 1, 11, {2024, 5, 3}, "     2"}});
    in_may().press({key::f2});
    sees("Nowak").press({key::esc, key::ctrl_f5}).type("Zaliczka").press({key::ctrl_w, key::f9}).type("Now");
    console.press({key::ctrl_f5}).type("Dzwonic rano").press({key::ctrl_w, key::tab, key::f2});
    sees("Pozycja 1").press({key::esc, key::esc});
    Dokumenty(kasa);
    document.refresh();
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     2"));
    EXPECT_EQ(trim(document.opis()) + ", " + trim(kontrahe.opis()), "Zaliczka, Dzwonic rano");
}

TEST_F(Documents, NeedATypeThatTheRegisterTakes)
{
    set(kasa, "dok_przyj", "X");
    set(kasa, "dok_wyd", "X");
    is_told("Brak dokumento`w o statusie \"zapl`ata\""_t);
    Dokumenty(kasa);
}

}
