/*
 * Posts source documents into the ledger through do_efki and checks what remains in the tables,
 * the messages and the log. A test builds a PostingRequest, queues the questions it expects with
 * their answers, and only then posts, because do_efki holds its dialogs before it returns.
 * Afterwards documents() gives the postings as text such as "Fa 1: 700 m 10.00", where w is the
 * debit side and m the credit side. The chart, the closed months and the settings stay as earlier
 * steps of the same test left them, so the order of the steps matters.
 */
#include "tables/dokument.h"
#include "tests/accounting/posting/journal.h"

namespace {

struct Posting : Journal {
    // Answers "Nie" when another set of accounts is offered. The tests queue it where the
    // contractor's line fails or the schemas bring nothing, since the posting would otherwise wait
    // for an answer.
    ScriptedConsole& declines_further_accounts() { return sees("dodatkowy zestaw kont").answer("Nie"); }
};

// A schema line names its quantity by a number counted from 1. The cases pick derived or late
// numbers, where a shift in the list would show: 57 of a sale is the VAT of rate S, 23.00; 4 and 6
// of a depreciation are 50 - 30 = 20.00 and 40 - 15 = 25.00; 7 of a settlement is 100 - 23 =
// 77.00.
TEST_F(Posting, TakesEachKindOfDocumentByItsSchema)
{
    const SaleAmounts sale{.brutto = zl(123), .netto = zl(100), .vat = zl(23), .stawki = {{'S', {zl(100), zl(23), zl(123)}}}};
    // Quantity 68 of a purchase is half of its whole VAT: 23 + 2.31 = 25.31, and the half, 12.655,
    // is posted as 12.66.
    const PurchaseAmounts purchase{.bezp = {zl(100), zl(23)}, .npa = {zl(10), zl(2.31)}, .netto_zwol = zl(5)};
    const StockAmounts stock{zl(1), zl(2), zl(3), zl(4)};
    const DepreciationAmounts depreciation{zl(50), zl(40), zl(30), zl(15)};
    const struct {
        std::string letter;
        PostingAmounts amounts;
        int quantity;
        std::string posted;
    } cases[]{
        {"s", sale, 57, "23.00"},
        {"z", purchase, 68, "12.66"},
        {"p", stock, 4, "4.00"},
        {"w", StockAmounts{.rozn_nied = zl(9)}, 0, "9.00"}, // by the schema of "p"
        {"a", depreciation, 4, "20.00"},
        {"t", depreciation, 6, "25.00"},
        {"r", SettlementAmounts{.wart_wyp = zl(100), .vat_wyp = zl(23)}, 7, "77.00"},
        {"d", SingleAmount{zl(5)}, 1, "5.00"},
        {"3", SingleAmount{zl(6)}, 1, "6.00"},
        {"e", SingleAmount{zl(7)}, 1, "7.00"},
    };
    for (const auto& [letter, amounts, quantity, posted] : cases) {
        // A case with quantity 0 gets no schema of its own. In the others, the two middle lines
        // ask for quantities 0 and 99, which give no amount; they must vanish from the document
        // instead of stopping it.
        if (quantity)
            add_schema(letter, "Pk", "S",
                       {{quantity, "100", "Wn"}, {0, "100", "Wn"}, {99, "100", "Wn"}, {quantity, "700", "Ma"}});
        EXPECT_TRUE(
            do_efki({.operacja = letter, .dokument = "Pk", .nr_dowodu = letter, .amounts = amounts, .event = PostedEvent{}})
                .written);
        EXPECT_EQ(documents().back(), "Pk " + letter + ": 100 w " + posted + ", 700 m " + posted);
    }
    table::FkNagl header;
    // Header 2 belongs to the purchase, the second case. Its net sum takes in the exempt amount:
    // 100 + 10 + 5 = 115.
    header.go(2);
    EXPECT_EQ(std::pair(header.netto(), header.vat()), std::pair(zl(115), zl(25.31)));
    EXPECT_EQ(last_logged(), "4020 Do FK-OK. Z ROZRACH ,dok. Pk -e");
}

TEST_F(Posting, AsksForTheEventAndFillsHeaderAndSettlementLine)
{
    // The first line takes 33.33 per cent of quantity 1, so 33.33 of 100. A settlement has eight
    // quantities of its own, so number 9 exists only because adjust appends "Reszta" below; adjust
    // therefore has to run before the schema is worked out.
    add_schema("r", "Fa", "Sprzedaz", {{1, "700", "Ma", 33.33}, {9, "700", "Ma"}});
    PostingRequest request = receivable("Fa", "7/24", 100);
    request.roads.by_schema = true;
    // Without an event in the request the user is asked for one, and the answer comes back in
    // result.event.
    request.event.reset();
    request.dok_zewn = "Fe";
    request.nr_zewn = "E 5";
    request.waluta = "EUR";
    request.wart_w_dew = zl(25);
    request.id_kurs = "    12";
    request.kurs_walut = 3;
    request.nr_ksef = "KSEF-1";
    request.adjust = [](Quantities& all) { all.push_back({"Reszta", zl(66.67)}); };
    is_told("Faktury").type("za maj").press({key::enter});
    const PostingResult result = do_efki(request);

    EXPECT_THAT(documents(), ElementsAre("Fa 7/24: 700 m 33.33, 700 m 66.67, 201 w 100.00"));
    EXPECT_EQ(trim(result.rozr_konto) + result.event.opis + trim(result.event.szczegol), "201   1za maj");
    table::FkNagl header;
    header.go(1);
    EXPECT_EQ(header.nr_dowodu(), fit_right("7/24", 50));
    EXPECT_EQ(header.data_ksg(), Date(2024, 5, 15));
    // The row joins the reference "     1", the event "   1", the status "0", the operation "r",
    // the exchange rate's id and the KSeF number. The blanks count, as these fields are stored
    // aligned to the right.
    EXPECT_EQ(header.odnosnik() + header.opis() + header.status() + header.typ_ksg() + header.id_kurs() + trim(header.nr_ksef()),
              "     1   10r    12KSEF-1");
    const auto settlement_data = [](RecordNumber number) {
        table::FkPoz line;
        line.go(number);
        return trim(line.kontrahent() + line.waluta() + line.dok_zewn() + trim(line.nr_zewn())) + " " + str(line.wart_w_dew());
    };
    EXPECT_EQ(settlement_data(1), " 0");
    EXPECT_EQ(settlement_data(3), "1EURFe E 5 25");
    // The event chosen last is kept in ofk for the establishment, so the record is loaded anew to
    // see what was stored.
    const Loaded last{ofk, p_przds(), p_zkld()};
    EXPECT_EQ(ofk_opis(), "   1");
}

// The document type decides the side, and the sign of the amount stays: a correction "Kf" of -23
// is a debit of -23.00, not a credit of 23.00. For "Fr" the side is the same under both values of
// fk_czystos.
TEST_F(Posting, PutsTheGrossAmountOnTheSideOfTheDocumentType)
{
    const struct {
        std::string symbol;
        double amount;
        std::string line;
    } cases[]{
        {"Fa", 123, "w 123.00"}, {"Kf", -23, "w -23.00"}, {"Kp", 100, "m 100.00"}, {"Fo", 50, "m 50.00"}, {"Pl", 20, "w 20.00"},
    };
    for (const auto& [symbol, amount, line] : cases) {
        do_efki(receivable(symbol, "1", amount));
        EXPECT_EQ(documents().back(), symbol + " 1: 201 " + line);
    }
    for (const bool keeps_sides : {true, false}) {
        fk_czystos = keeps_sides;
        do_efki(receivable("Fr", str(keeps_sides), 5));
        EXPECT_THAT(documents().back(), HasSubstr(": 201 w 5.00"));
    }
}

// A payment of -40 marked "s" turns into one of 40.00 the other way, so the menu must not offer
// "Kasa przyjmie". The foreign amount changes its sign too, from -10 to 10. Symbol and number are
// empty in the request, hence the menu and the proposed number "1/24".
TEST_F(Posting, MakesANegativePaymentOneOfTheOtherSide)
{
    PostingRequest request = receivable("", "", -40);
    request.czy_zapl = "s";
    request.waluta = "EUR";
    request.wart_w_dew = zl(-10);
    console.look([&] { EXPECT_FALSE(console.shows("Kasa przyjmie") || console.shows("Faktura")); }).answer("Kw  ");
    is_told("FK: 1/24");
    do_efki(request);
    EXPECT_THAT(documents(), ElementsAre("Kw 1/24: 201 w 40.00"));
    table::FkPoz line;
    line.go(1);
    EXPECT_EQ(line.wart_w_dew(), zl(10));
}

// Three causes leave the gross amount without an account: no contractor, a contractor without a
// settlement account, and a document type without a direction. The user is told which one it is,
// and the failed posting is logged with code 4021 instead of 4020.
TEST_F(Posting, TellsWhyTheGrossAmountHasNoAccount)
{
    const struct {
        std::string symbol, contractor;
        Text said;
    } cases[]{
        {"Fa", "000000", "Nie okres`lono kontrahenta."_t},
        {"Fa", "     2", "brak konta rozrachunkowego w FK"_t},
        {"Km", "     1", "dokument nie ma okres`lonego kierunku"_t},
    };
    for (const auto& [symbol, contractor, said] : cases) {
        PostingRequest request = receivable(symbol, "1", 10);
        request.kontrahent = contractor;
        is_told(said);
        declines_further_accounts();
        EXPECT_FALSE(do_efki(request).written);
    }
    EXPECT_EQ(last_logged(), "4021 Do FK-blad. Z ROZRACH ,dok. Km -1");

    // With a second settlement account for contractor 1 the choice is no longer clear, so the user
    // picks; one step down leads to 202.
    add_account("202", {{"rozrach", "T"}, {"kontrahent", "     1"}});
    sees("wie`cej nix` jedno konto"_t).press({key::down, key::enter});
    EXPECT_EQ(trim(do_efki(receivable("Fa", "1", 10)).rozr_konto), "202");
}

// Each refusal is tried twice. A quiet request returns the reason in refusal and shows nothing;
// otherwise the user is told and refusal stays empty. A caller must therefore look at written, not
// at refusal, to learn whether anything was posted.
TEST_F(Posting, IsRefusedBeforeAnythingIsWritten)
{
    add<table::FkStat>({{"miesiac", " 4"}, {"status", "1"}});
    add<table::FkStat>({{"rok", "2023"}, {"miesiac", "12"}, {"status", "2"}});
    const struct {
        std::string letter, symbol;
        Date day;
        Text reason;
    } cases[]{
        {"D", "Pk ", {}, "Bl`e`dne przekazanie 2 parametru \"_OPERACJA\" do procedury"_t},
        {"s", "Pk ", {}, "Bl`e`dne przekazanie 2 parametru \"_OPERACJA\" do procedury"_t}, // amounts of another operation
        {"d", "Pk ", {2024, 4, 30}, "Kwiecien` 2024 jest zamknie`ty"_t},
        {"d", "Pk ", {2025, 1, 1}, "Brak kont analitycznych dla zakl`adu nr: 0"_t},
        {"d", "Xx ", {}, "Nie znaleziono dokumentu \"Xx \" w bazie DOKUMENT"_t},
        {"d", "Wz ", {}, "Dokument \"Wz \" nie ma znaczenia w programie FK"_t},
    };
    PostingRequest request = transfer("1");
    for (const auto& [letter, symbol, day, reason] : cases) {
        request.operacja = letter;
        request.dokument = symbol;
        request.data_ksg = day;
        request.quiet = true;
        EXPECT_EQ(do_efki(request).refusal, reason);
        request.quiet = false;
        is_told("FK");
        EXPECT_EQ(do_efki(request).refusal, "");
    }
    // The request still has the symbol "Wz " from the last case, yet the closed year is what the
    // user is told: the period is checked ahead of the symbol.
    request.data_ksg = {2023, 6, 1};
    is_told("Rok obrachunkowy 2023 jest zamknie`ty !"_t);
    do_efki(request);
    EXPECT_THAT(documents(), ElementsAre());
    EXPECT_EQ(last_logged(), "4021 Blad przesylu do FK. z ROZRACH");
}

TEST_F(Posting, UsesTheChartAndMonthsOfCommonBooksWithAYearFromApril)
{
    // Months are counted from the start of the accounting year. With a year from April, the closed
    // month " 1" is April 2024, and February 2025 still belongs to 2024 and uses its chart.
    p_dpoczrok = {2024, 4, 1};
    add<table::FkStat>({{"miesiac", " 1"}, {"status", "1"}});
    do_efki(transfer("1"));
    // p_wsp names the establishment whose books are shared. It has to take the old p_zkld before
    // that changes to "A", which has no chart of its own here.
    p_wsp = p_zkld();
    p_zkld = "A";
    PostingRequest request = transfer("1"); // another establishment may have the number too
    request.quiet = true;
    EXPECT_TRUE(do_efki(request).written);
    request.data_ksg = {2025, 2, 10};
    EXPECT_TRUE(do_efki(request).written);
    request.data_ksg = {2024, 4, 10};
    EXPECT_EQ(do_efki(request).refusal, "Kwiecien` 2024 jest zamknie`ty"_t);
    EXPECT_EQ(table::FkNagl{}.by_reference.range(p_przds, "A").count(), 2u);

    request = transfer("2");
    // In a quiet request "Wz " would be refused; here the user may choose another symbol, and the
    // posting goes on as "Di 2".
    request.dokument = "Wz ";
    is_told("Zostanie umox`liwiony wybo`r innego symbolu"_t).answer("Di  ");
    do_efki(request);
    EXPECT_EQ(documents().back(), "Di 2: 100 w 10.00, 700 m 10.00");
}

// The five lines go through the three answers. The first is skipped, the second passes, the third
// passes when repeated because the account is unblocked while the question stands, and the fourth
// gives up, so the fifth is not tried. Lines written before giving up stay, hence written is true.
TEST_F(Posting, LetsARefusedLineBeSkippedRepeatedOrGivenUp)
{
    PostingRequest request = transfer("1");
    request.ready_lines = {{"900", Side::debit, zl(1)},
                           {"100", Side::debit, zl(2)},
                           {"900", Side::credit, zl(3)},
                           {"555", Side::debit, zl(4)},
                           {"700", Side::credit, zl(5)}};
    sees("Powo`d: Konto zablokowane"_t).answer("Omin`"_t);
    console.look([] { set<table::FkKonta>(5, "blokada_k", "N"); }).answer("Powto`rz"_t);
    is_told("nie istnieje").answer("Rezygnacja");
    EXPECT_TRUE(do_efki(request).written);
    EXPECT_THAT(documents(), ElementsAre("Pk 1: 100 w 2.00, 900 m 3.00"));
}

// A document holds at most 999 lines. The last of the thousand is refused, and giving up then
// keeps the 999 already written.
TEST_F(Posting, RefusesTheThousandthLine)
{
    PostingRequest request = transfer("1");
    request.ready_lines.resize(1000, request.ready_lines.front());
    is_told("999 pozycji").answer("Rezygnacja");
    do_efki(request);
    EXPECT_EQ(table::FkPoz{}.count(), 999u);
}

// "Fa" has two schemas of its own, so the general "Ogolny" is hidden. "Fo" has none and gets the
// whole list, where "Ogolny" posts 50 per cent of 10, that is 5.00.
TEST_F(Posting, OffersTheSchemasOfTheTypeOrElseAll)
{
    add_schema("r", "", "Ogolny", {{1, "100", "Wn", 50}});
    add_schema("r", "Fa", "Towary", {{1, "700", "Ma"}});
    add_schema("r", "Fa", "Puste", {});
    PostingRequest request = receivable("Fa", "1", 10);
    request.roads = {};
    // F4 shows the lines of the schema under the cursor without taking it: "Puste" has none to
    // show, and for "Towary" Esc leads back to the list before Enter takes it.
    sees("Nazwa schematu ksg. (Fa )").look([&] { EXPECT_FALSE(console.shows("Ogolny")); }).press({key::f4});
    is_told("brak pozycji !").type("T").press({key::f4});
    sees("Kwota nalex`nos`ci lub zobowia`zan`"_t).press({key::esc, key::enter});
    do_efki(request);
    request.dokument = "Fo";
    is_told("Ogolny");
    do_efki(request);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 700 m 10.00", "Fo 1: 100 w 5.00"));

    request.nr_dowodu = "2";
    // Taking the schema without lines, or breaking off after the choice, writes nothing.
    console.type("P").press({key::enter});
    is_told("ze schematu sa` ro`wne zeru"_t);
    declines_further_accounts();
    EXPECT_FALSE(do_efki(request).written);
    console.press({key::enter}).interrupt();
    declines_further_accounts();
    EXPECT_FALSE(do_efki(request).written);
}

TEST_F(Posting, WithoutASchemaSaysThatNothingIsSentUnlessTheContractorsLineFollows)
{
    for (const bool has_account : {true, false}) {
        PostingRequest request = receivable("Fa", str(has_account), 10);
        request.roads.by_schema = true;
        request.kontrahent = has_account ? "     1" : "     2";
        // The message may say that nothing was sent only when no contractor's line can follow.
        // shows() must thus be the opposite of has_account, which is what EXPECT_NE checks.
        sees("PRZESYL`O`W DO FK."_t).look([&] { EXPECT_NE(console.shows("nie zostal`y przesl`ane"_t), has_account); });
        is_told("Brak zdefiniowanych schemato`w"_t);
        if (!has_account)
            is_told("brak konta rozrachunkowego");
        declines_further_accounts();
        EXPECT_EQ(do_efki(request).written, has_account);
    }
}

// The contractor's line, 201 with 123.00, comes first, and the lines made by hand follow. The user
// picks a quantity, an account, a side and a share: 50 per cent of 123 gives 61.50. A short
// account such as "71" is filled up with zeros to its 14 digits.
TEST_F(Posting, TakesLinesByHandWhenThereIsNoSchema)
{
    PostingRequest request = receivable("Fa", "1", 123);
    request.roads.by_schema = true;
    add_account("71000000000000");
    add_account("91000000000000", {{"blokada_k", "T"}});
    is_told("Brak zdefiniowanych schemato`w"_t).answer("Tak");
    const auto account_and_side = [&](std::string_view account, std::string_view side) -> ScriptedConsole& {
        return console.type(account).press({key::enter, key::enter}).answer(side);
    };
    console.press({key::enter}).answer("Kwota nalex`nos`ci"_t);
    account_and_side("71", "Ma").type("50").press({key::enter, key::enter}).answer("Tak");
    is_told("Pozycja dokumentu zostal`a przesl`ana"_t);

    console.press({key::enter})
        .answer("Kwota dodatkowa")
        .press({key::esc})
        .answer("Kwota dodatkowa")
        .type("61.5")
        .press({key::enter});
    sees("61.50");
    // Account 91 is blocked. "Rezygnacja" here gives up only the attempt: the form keeps the
    // amount, and the line passes once the account is changed to 71.
    account_and_side("91", "Ma").press({key::ctrl_w}).answer("Tak");
    sees("Pozycje`: Kwota dodatkowa                    61.50"_t).answer("Rezygnacja").press({key::enter}).type("71");
    console.press({key::ctrl_w}).answer("Tak").press({key::enter, key::esc}).answer("Nie");
    do_efki(request);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 201 w 123.00, 71000000000000 m 61.50, 71000000000000 m 61.50"));
    table::FkPoz line;
    line.go(2);
    EXPECT_EQ(trim(line.tresc()), "Kwota nalex`nos`ci lub zobowia`zan`"_t);
}

}
