/*
 * Drives the bank statement window with scripted keys and compares the stored statements and
 * balances with amounts counted by hand. The fixture books five documents of one bank account; a
 * test queues its keys and expected messages on the console, and only then does wyciagi run and
 * use them up. One statement record, shared by the helpers, both writes and reads the table.
 */
#include "cashbank/statements/statements.h"

#include "cashbank/statements/recorded.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// A bank that opens with 1000.00 and has documents from April to June.
struct Statements : CashDesk {
    Statements()
    {
        p_query = 1;
        add_register("b", "Inny");
        // The name Cudzy and the closing balance 77 belong to another account, so a search that
        // forgot the account would show up in the tests below.
        record("Cudzy", {2024, 4, 1}, {2024, 4, 29}, 77);
        add_register("b", "Bank", 1000);
        // The dates stand on the edges of May: 1000 + 1 + 20 = 1021 before it, and 1021 + 300 - 40
        // = 1281 at its end. The 5000 of 1 June must stay out.
        book({{"Bp ", 1, 1, {2024, 4, 20}},
              {"Bp ", 2, 20, {2024, 4, 30}},
              {"Bp ", 3, 300, {2024, 5, 1}},
              {"Bw ", 1, 40, {2024, 5, 31}},
              {"Bp ", 4, 5000, {2024, 6, 1}}});
    }

    table::Wyciag statement;

    // Returns nothing because ASSERT_TRUE needs a void function; a failure leaves this helper
    // only, and the calling test goes on.
    void record(std::string_view name, Date from, Date to, double closing)
    {
        Transaction change;
        ASSERT_TRUE(append_statement(change, kasa, statement));
        statement.nazwa = name;
        statement.data_p = from;
        statement.data_k = to;
        statement.saldo_k = zl(closing);
        ASSERT_TRUE(change.commit());
    }
    Lines recorded()
    {
        Lines all;
        for (Range each = of_account(statement.by_running_number, kasa); each.next();)
            all.push_back(join(
                {trim(statement.wyciag()), trim(statement.nazwa()), str(statement.saldo_p()), str(statement.saldo_k())}, " "));
        return all;
    }
    ScriptedConsole& types_may() { return console.go_to("Data pocz").type("01052024").go_to("Data ko").type("31052024"); }
};

TEST_F(Statements, FirstOneIsOfferedAndItsBalancesAreCountedFromTheBeginning)
{
    sees("Brak zdefiniowanych wycia`go`w"_t).answer("Tak").type("Maj");
    types_may().go_to("Saldo pocz").press({key::f3}).go_to("Saldo ko").press({key::f3, key::ctrl_w});
    is_told("Wycia`g: Maj zostal` utworzony!"_t).press({key::esc});
    EXPECT_TRUE(wyciagi(kasa));
    EXPECT_THAT(recorded(), ElementsAre("1 Maj 1021 1281"));
}

TEST_F(Statements, BalancesAreCountedFromThePreviousStatementOfTheSameAccount)
{
    // With no statement before it, only the movement is given, 1 + 20; the opening 1000 is not in
    // it.
    EXPECT_EQ(daj_sald_pocz(kasa, {2024, 5, 1}), zl(21));
    record("Kwiecien", {2024, 4, 1}, {2024, 4, 20}, 500);
    // This one ends on the day the new one begins, so its 9 is passed over. Kwiecien closes with
    // 500, the 20 of 30 April makes 520, and 520 + 300 - 40 = 780.
    record("Zachodzi", {2024, 4, 21}, {2024, 5, 1}, 9);
    console.press({key::ins}).type("Maj");
    types_may().go_to("Saldo pocz").press({key::f2}).go_to("Saldo ko").press({key::f2});
    console.press({key::f3}).interrupt().press({key::ctrl_w});
    is_told("utworzony!").press({key::esc});
    wyciagi(kasa);
    EXPECT_THAT(recorded(), Contains("3 Maj 520 780")) << "the stopped count has changed nothing";
}

TEST_F(Statements, NameIsUniqueInTheAccountAndThePeriodDoesNotRunBackwards)
{
    record("Kwiecien", {2024, 4, 1}, {2024, 4, 30}, 0);
    record("Maj", {2024, 5, 1}, {2024, 5, 31}, 0);
    console.press({key::ctrl_page_down, key::f4, key::ctrl_y}).type("Kwiecien").press({key::enter});
    // Cudzy is taken, since the name is in use only in the other account. An end on 30 April is
    // refused, while 1 May, equal to the start, passes.
    is_told("Istnieje jux` w bazie"_t).press({key::ctrl_y}).type("Cudzy").go_to("Data ko").type("30042024").press({key::down});
    is_told("mniejsza od daty").press({key::home}).type("01052024").press({key::ctrl_w});
    is_told("zaktualizowany!").press({key::esc});
    wyciagi(kasa);
    EXPECT_THAT(recorded(), ElementsAre("1 Kwiecien 0 0", "2 Cudzy 0 0"));
}

TEST_F(Statements, ShowsTheDocumentsOfItsPeriodAndLeavesThemWhenItIsDeleted)
{
    record("Maj", {2024, 5, 1}, {2024, 5, 31}, 0);
    console.press({key::enter}).look([&] {
        EXPECT_TRUE(console.shows("300.00") && console.shows("40.00"));
        EXPECT_FALSE(console.shows("20.00") || console.shows("5000.00"));
    });
    console.type("20240531");
    sees("Pozycja 1").press({key::esc, key::del}).answer("Tak");
    is_told("Wycia`g bankowy Maj"_t).answer("Nie");
    wyciagi(kasa);
    EXPECT_EQ(document.count(), 5u);
    EXPECT_THAT(logged(), ElementsAre("7504 Maj"));
}

TEST_F(Statements, F6ReportsTheStatementUnderTheCursorOnlyWhenOpenedForThat)
{
    record("Kwiecien", {2024, 4, 1}, {2024, 4, 30}, 0);
    record("Maj", {2024, 5, 1}, {2024, 5, 31}, 0);
    console.press({key::f6, key::esc});
    wyciagi(kasa);

    // F6 works from the list and from the documents of a statement; answering Nie returns to the
    // same place, hence two escapes at the end.
    console.press({key::down, key::f6});
    sees("Wycia`g: Maj"_t).answer("Nie").press({key::enter, key::f6});
    sees("data kon`cowa: 31.05.2024"_t).answer("Nie").press({key::esc, key::esc});
    wyciagi(kasa, true);
}

}
