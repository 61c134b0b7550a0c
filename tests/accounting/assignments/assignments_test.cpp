/*
 * Follows account assignments from the amounts they stand for to the journal document made of
 * them. kwotaFK values a document line by kind and code, AmountStatement gathers these values
 * under the accounts assigned to an item, and do_efki writes the gathered lines. Other tests work
 * the window in which assignments are added, edited and deleted, alone or below a list of goods,
 * and remove the assignments of a deleted item. Line and document type are filled in memory, while
 * assignments, goods cards and partial lines are stored records.
 */
#include "accounting/assignments/amount_statement.h"
#include "accounting/assignments/assignment_pane.h"
#include "accounting/assignments/assignments.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"
#include "tests/accounting/posting/journal.h"

namespace {

struct Assignments : Journal {
    Assignments()
    {
        p_query = 1;
        p_fk = true, _brv_fk = true, p_vat = true;
        // Detached records can be filled field by field without a stored record behind them.
        line.detach(), type.detach();
    }
    ~Assignments() override { sp.release(); }

    static void assign(std::string item, std::string account, std::string side, int code, Fields values = {})
    {
        // merge adds only keys that are missing, so what the caller passes, such as another year
        // or operation, wins over these defaults.
        values.merge(Fields{{"klucz", item},
                            {"konto", account},
                            {"strona", side},
                            {"operacja", "s"},
                            {"kod_kwoty", str(code)},
                            {"procent", "100"}});
        add<table::Matkonta>(values);
    }
    static Lines stored(table::AccountAssignment&& each)
    {
        // Records come in the order they were added, so expected lists may have AB before A.
        Lines all;
        for (Range records = each.all(); records.next();)
            all.push_back(join({trim(each.klucz()), trim(each.konto()), each.strona(), each.operacja(), str(each.kod_kwoty()),
                                str(each.procent())},
                               " "));
        return all;
    }

    // Values of the line, and with "type." of its document type.
    void given(const Fields& values)
    {
        // The prefix "type." has five characters; what follows it is the field name in the
        // document type.
        for (const auto& [name, value] : values)
            (name.starts_with("type.") ? type.field(name.substr(5)) : line.field(name))->from_text(value);
    }
    // "code=amount" of all that are not 0.
    std::string amounts(std::string kind)
    {
        AmountSource source{.rodzaj = kind, .line = &line, .type = &type, .cena_fk_wew = 1};
        Lines all;
        // Codes that give zero are left out, so an expected text also states that every code it
        // does not name gives nothing.
        for (int code = 0; code <= 72; ++code)
            if (const Money amount = kwotaFK(code, 100, source); amount != zero_zl)
                all.push_back(str(code) + "=" + str(amount));
        return join(all, " ");
    }

    table::Matkonta goods;
    table::Pozycje line;
    table::Dokument type;
};

TEST_F(Assignments, ValueTheLinesOfSales)
{
    add<table::Pozycje>({{"nr_poz", "    0"}, {"nr_poz_gl", "    1"}, {"il_analit", "3"}, {"cena", "10"}});
    add<table::Pozycje>({{"nr_poz", "    0"}, {"nr_poz_gl", "    2"}, {"il_analit", "9"}, {"cena", "10"}});
    given({{"nr_poz", "    1"},
           {"ilosc", "5"},
           {"il_analit", "2"},
           {"cena", "12"},
           {"wartosc_p", "100"},
           {"kw_podatku", "7"},
           {"vat_symbol", "D"},
           {"grupa", "t"},
           {"old_cw", "50"},
           {"old_kw_pod", "11"},
           {"old_vat", "C"},
           {"type.oper_kier", "s"}});
    EXPECT_EQ(amounts("sp"), "1=107 2=100 3=7 7=107 8=100 9=7 15=54 16=46 23=100 24=7 25=107 38=100 39=7 40=107");
    EXPECT_EQ(amounts("s"), "");
    sp_ceny = true;
    given({{"type.magazyn", "4"}});
    // Now the cost is the whole quantity at the line's price, 5 x 12 = 60, which leaves 40, and
    // all signs turn.
    EXPECT_EQ(amounts("sp"), "1=-107 2=-100 3=-7 7=-107 8=-100 9=-7 15=-60 16=-40 23=-100 24=-7 25=-107 38=-100 39=-7 40=-107");
    given({{"type.magazyn", "3"}, {"type.vat", "1"}, {"type.rodz_ewid", "FV"}, {"grupa", "u"}});
    // A correction books the difference between new and old: 107 - 61 = 46 gross, 100 - 50 = 50
    // net and 7 - 11 = -4 tax.
    EXPECT_EQ(amounts("sp_kor"), "1=46 2=50 3=-4 4=-61 5=-50 6=-11 7=107 8=100 9=7 16=50 20=50 21=-4 22=46");
    for (const auto& [letter, by_rate] :
         {std::pair{"K", " 29=100"}, {"L", " 30=46"}, {"S", " 55=46 56=50 57=-4"}, {"T", " 58=46 59=50 60=-4"}, {"J", ""}}) {
        given({{"vat_symbol", letter}, {"old_vat", letter}});
        // The codes bound to a tax letter are all above 22, so they can simply be appended to the
        // common ones.
        EXPECT_EQ(amounts("sp_kor"), "1=46 2=50 3=-4 16=50 20=50 21=-4 22=46"_t + by_rate);
    }
}

TEST_F(Assignments, ValuePurchasesAt23And8PercentButNotTheHalvesOfTheirVat)
{
    given({{"ilosc", "2"}, {"cena", "50"}, {"kw_podatku", "23"}, {"vat_symbol", "S"}});
    // Without a goods card the sale value is 0, hence 0 - 100 = -100 under code 38.
    EXPECT_EQ(amounts("zk"), "1=123 2=100 3=23 38=-100 62=123 63=100 64=23");
    given({{"kw_podatku", "8"}, {"vat_symbol", "T"}});
    EXPECT_EQ(amounts("zk"), "1=108 2=100 3=8 38=-100 65=108 66=100 67=8");
}

TEST_F(Assignments, ValuePurchasesMovementsAndDepreciation)
{
    add<table::StanMag>(
        {{"filt", "11"}, {"material", "A"}, {"cena1", "21"}, {"cena3", "10.5"}, {"czy_brut", "T"}, {"vat_symbol", "O"}});
    given({{"nr_poz", "    1"},
           {"material", "A"},
           {"ilosc", "10"},
           {"cena", "10"},
           {"kw_podatku", "5"},
           {"vat_symbol", "O"},
           {"odl_vat", "N"},
           {"old_cw", "8"},
           {"old_vat", "D"},
           {"type.oper_kier", "z"}});
    EXPECT_EQ(daj_wew_sp(line, 4), 15);
    // The card's price of 21 includes 5 percent tax, so ten pieces make 210 gross and 200 net
    // (codes 40 and 37). Less the 100 paid, 100 remains under code 38.
    EXPECT_EQ(amounts("zk"), "1=105 2=100 3=5 10=105 11=100 12=5 19=105 37=200 38=100 39=10 40=210 55=105 56=100 57=5");
    given({{"odl_vat", "W"}, {"kw_podatku", "-0.6"}, {"type.magazyn", "5"}, {"type.rodz_ewid", "KZ"}});
    // The price fell back to 8 before: net 10 x (10 - 8) = 20. Old tax was 7 percent of 80, 5.6,
    // against 5 now, so the difference is -0.6 and the gross 19.4.
    EXPECT_EQ(amounts("zk_kor"), "1=19.4 2=20 3=-0.6 10=19.4 11=20 12=-0.6 13=19.4 14=20 15=-0.6 23=-85.6 24=-80 25=-5.6 "
                                 "38=-20 39=-4 40=-4 55=105 56=100 57=5");
    EXPECT_EQ(amounts("w"), "1=100 2=200");
    given({{"nr_poz", "    0"}, {"ilosc", "-2"}});
    EXPECT_EQ(amounts("w"), "1=-20 4=-20");
    sp_ceny = true; // no card has the line's price
    EXPECT_EQ(daj_wew_sp(line, 1), 0);

    auto month = detached(table::StMies{});
    month.amort = zl(100.05), month.amort_zaks = zl(60);
    AmountSource source{.rodzaj = "a", .depreciation = &month};
    // Half of what is not yet booked: 100.05 - 60 = 40.05, and 20.025 rounds up to 20.03.
    EXPECT_EQ(kwotaFK(4, 50, source), zl(20.03));
    EXPECT_EQ(dajNKwoty("s", 16), " Marx`a faktyczna "_t);
    EXPECT_EQ(dajNKwoty("z", 72) + dajNKwoty("x", 1), std::string(90, ' '));
}

TEST_F(Assignments, SendADocumentToTheJournalBalanced)
{
    add_account("221");
    for (const auto item : {"A", "AB"})
        assign(item, "100", "w", 1), assign(item, "700", "m", 2), assign(item, "221", "m", 3);
    // None of these may reach the document: code 14 is zero for this line, and the others belong
    // to another year and another operation.
    assign("A", "900", "w", 14), assign("A", "900", "w", 1, {{"rok", "2023"}}), assign("A", "900", "w", 1, {{"operacja", "z"}});

    AmountStatement statement;
    AmountSource source{.rodzaj = "sp", .line = &line, .type = &type};
    for (const auto item : {"A", "AB", "C"}) {
        given({{"wartosc_p", "33.33"}, {"kw_podatku", "7.67"}, {"vat_symbol", "S"}});
        statement.zest_kwot(goods, item, source);
    }
    EXPECT_EQ(statement.lines().front().opis, "Suma BRUTTO");
    PostingRequest request = transfer("1");
    request.ready_lines = statement.lines();
    EXPECT_TRUE(do_efki(request).written);
    // Two items have assignments and C has none, so amounts double: 2 x 41.00 = 82.00 on Wn
    // against 66.66 + 15.34 on Ma. A must not pick up the assignments of AB as well.
    EXPECT_THAT(documents(), ElementsAre("Pk 1: 100 w 82.00, 221 m 15.34, 700 m 66.66"));
}

TEST_F(Assignments, AreAddedEditedAndDeletedInTheirWindow)
{
    assign("AB", "100", "w", 1);
    AssignmentPane pane{goods, "A"};
    sees("Rejestr kont jest pusty !").answer("Tak").press({key::ctrl_y}).type("700").press({key::ctrl_w});
    console.press({key::ins, key::ctrl_y}).type("700").go_to("Strona:").press({key::space, key::ctrl_w});
    // The side does not tell two assignments apart: 700 on w is refused because 700 on m exists
    // with the same operation and amount. Another operation makes it acceptable.
    is_told("o zadanych parametrach jux` istnieje !"_t).go_to("Rodzaj operacji:").press({key::space, key::enter});
    console.answer("Suma VAT").go_to("Procent:").type("50").press({key::ctrl_w, key::right});
    sees("Wg operacji").press({key::tab});
    EXPECT_TRUE(pane.ShKonta());
    EXPECT_THAT(stored(table::Matkonta{}), ElementsAre("AB 100 w s 1 100", "A 700 m s 1 100", "A 700 w z 3 50"));

    console.press({key::del, key::enter}).go_to("Strona:").press({key::space, key::ctrl_w, key::esc});
    EXPECT_FALSE(pane.ShKonta());
    // The same pane is moved to another item, so the edit that follows changes the assignment of
    // AB and leaves A alone.
    pane.FreshShKonta("AB");
    console.press({key::f4, key::f2}).type("700").press({key::enter, key::ctrl_w, key::esc});
    EXPECT_TRUE(pane.ShKonta());
    EXPECT_THAT(stored(table::Matkonta{}), ElementsAre("AB 700 w s 1 100", "A 700 w s 1 100"));
}

TEST_F(Assignments, FollowTheUpperWindow)
{
    add<table::StanMag>({{"material", "A"}}), add<table::StanMag>({{"material", "B"}});
    assign("A", "100", "w", 1), assign("B", "700", "m", 2);
    table::StanMag card;
    Browse cards{card, 3, 9};
    cards.column("Towar", card.material);
    AssignmentPane accounts{goods};
    // Moving in the upper list refills the lower pane. The callback refers to accounts, which must
    // live as long as the screen runs.
    cards.moved([&] { accounts.FreshShKonta(card.material()); });
    Screen screen{cards, "Towary"};
    screen.panes({&cards, &accounts.browse()});
    screen.on({key::tab}, [&] { accounts.ShKonta(); });
    // A shows its gross assignment before any key is pressed; Down brings the net one of B. Tab
    // enters the lower pane and the first Esc only returns to the cards, so Up works there again.
    sees("Suma BRUTTO").press({key::down, key::tab});
    sees("Suma NETTO").press({key::esc, key::up});
    sees("Suma BRUTTO").press({key::esc});
    screen.run();
}

TEST_F(Assignments, OfAssetsAreOfDepreciation)
{
    table::StKonta assets;
    console.answer("Tak");
    sees("Amortyzacja").press({key::ctrl_y}).type("400").press({key::ctrl_w, key::esc});
    AssignmentPane{assets, "1"}.ShKonta();
    // Nothing but the account was typed: operation a, side m, code 1 and 100 percent are what the
    // form offers for this table.
    EXPECT_THAT(stored(table::StKonta{}), ElementsAre("1 400 m a 1 100"));
}

TEST_F(Assignments, GoWithTheirItemThoughAnotherKeyBeginsSo)
{
    assign("A", "100", "w", 1), assign("A", "700", "m", 1), assign("AB", "100", "w", 1);
    // An item without assignments counts as success too, and A must not take AB with it.
    EXPECT_TRUE(delKTow(goods, "A", "towar") && delKTow(goods, "C", "towar"));
    EXPECT_THAT(stored(table::Matkonta{}), ElementsAre("AB 100 w s 1 100"));
}

}
