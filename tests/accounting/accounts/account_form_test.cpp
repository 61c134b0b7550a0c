/*
 * Runs the forms that add and edit an account against a scripted console and checks the stored
 * record and the messages. A test first queues its keys, answers and expected texts, then calls
 * add_account or edit_account, which uses them up; the order of the script is thus the order in
 * which the form must ask. A function given to look() runs in the middle of the script and plays
 * another station that changes the data while the form is open.
 */
#include "accounting/accounts/markers.h"
#include "tables/fk_cjpk.h"
#include "tests/accounting/chart_of_accounts.h"

namespace dorva {
namespace {

struct AccountForms : ChartOfAccounts {
    static void marker(std::string kind, std::string unit, std::string name)
    {
        // The bar splits the description; the part behind it carries the name, by which a test
        // recognises the marker on the screen.
        put<table::FkCjpk>({{"rodz_znacz", kind}, {"rodz_jedn", unit}, {"znacznik", name}, {"opis", "Opis|czym jest " + name}});
    }

    Account cursor;
};

TEST_F(AccountForms, StoreAllThatWasEntered)
{
    fk_waluta_ = true;
    fk_symb_wa = "EUR";
    p_rodz_jedn = 3;
    given("700");
    contractor(1, "ALFA");
    // OBCY belongs to unit 1 while p_rodz_jedn is 3, so typing it must end in PASYWA. The marker
    // of kind P has unit 9 and is still found.
    marker("G", "1", "OBCY");
    marker("G", "3", "PASYWA");
    marker("P", "9", "PD1");
    type_account("201").go_to("Bilans otwarcia (Ma)").type("12.50").press({key::enter}).type("3");
    for (const char* flag : {"Konto kosztowe", "Konto rozrachunkowe", "Uwzgl", "Blokada"})
        console.go_to(flag).press({key::space});
    // 5 is refused with a message and the form stays at the field, where 3 is then accepted.
    console.go_to("Indywidualna").type("5").press({key::enter});
    is_told("Niepoprawna").type("3").go_to("Wynikowe").press({key::space});
    console.go_to("Znacznik konta:").type("OBCY").press({key::enter});
    sees({"czym jest PASYWA"}).press({key::enter}).go_to("Znacznik konta PD").press({key::f4, key::enter, key::ctrl_w});
    console.type("700").press({key::enter}).type("ALFA").press({key::enter});
    ASSERT_TRUE(add_account(cursor, {"2024"}));

    // The contractor's number is stored right-aligned in six characters.
    EXPECT_EQ(cursor.konto() + cursor.kontp() + cursor.kontrahent(), stored("201") + stored("700") + "     1");
    EXPECT_EQ(cursor.typ_konta() + cursor.krag() + cursor.rozrach() + cursor.status() + cursor.blokada_k() + cursor.regula() +
                  cursor.zaokrag(),
              "aTTNT3M");
    EXPECT_TRUE(cursor.wynikowe());
    EXPECT_EQ(opening_balance(cursor), (Amounts{sides(0, 12.5), sides(0, 3)}));
    EXPECT_EQ(trim(cursor.znacznik()) + trim(cursor.znacz_dod()) + trim(cursor.znacz_pd()), "PASYWAPD1");

    // Switching the settlement flag off must also clear the opposite account and the contractor
    // stored above.
    console.go_to("Konto rozrachunkowe").press({key::space, key::ctrl_w, key::f8, key::enter});
    ASSERT_TRUE(edit_account(cursor));
    EXPECT_TRUE(cursor.kontp.empty() && cursor.kontrahent.empty());
}

TEST_F(AccountForms, ProposeTheLastAndTheNextNumber)
{
    for (const char* number : {"201", "20207", "215", "300"})
        given(number);
    // F2 proposes the last number that begins with the 20 typed, 202-07, and F3 the one after it,
    // 202-08. After Home, F3 goes on from 215 to 216, although 300 exists as well.
    console.type("20").press({key::f2});
    sees({"Numer: 202-07"}).press({key::f3});
    sees({"Numer: 202-08"}).press({key::home}).press({key::f3});
    sees({"Numer: 216-  "}).press({key::esc});
    EXPECT_FALSE(add_account(cursor, {"2024"}));
}

TEST_F(AccountForms, RefuseAnEmptyNameAndTheAccountAsItsOwnOpposite)
{
    given("201", {{"nazwa", ""}});
    // The account's own number is refused as its opposite; once F8 and Enter have passed that
    // question, the empty name is still refused.
    console.press({key::ctrl_w}).type("201").press({key::enter});
    is_told("sobie ro`wne"_t).press({key::f8, key::enter});
    is_told("Nazwa konta nie").press({key::esc});
    Account edited = account("201");
    EXPECT_FALSE(edit_account(edited));
}

TEST_F(AccountForms, RefuseAnOppositeAccountThatWasDeletedMeanwhile)
{
    given("700");
    const auto delete_it = [] {
        Account opposite = account("700");
        ASSERT_TRUE(erase_record(opposite));
    };
    type_account("202").go_to("Konto rozrachunkowe").press({key::space, key::ctrl_w});
    // The account is deleted after its number was accepted and before the last Enter, so the form
    // must look for it again when it stores.
    console.type("700").press({key::enter}).look(delete_it).press({key::enter});
    is_told("Konto przeciwstawne usunie`to"_t).press({key::esc});
    EXPECT_FALSE(add_account(cursor, {"2024"}));
}

TEST_F(AccountForms, KeepWhatAnotherStationHasSetInBulk)
{
    given("201");
    // Changes two fields that the user leaves alone in the open form. The form must store the new
    // name without writing back its older values of these two.
    const auto mark = [] {
        Account same = account("201");
        ASSERT_TRUE(change_record(same, [&] {
            same.znacznik = "PASYWA";
            same.kontp = stored("700");
        }));
    };
    console.press({key::ctrl_y}).type("Nowa").look(mark).press({key::ctrl_w, key::enter});
    Account edited = account("201");
    ASSERT_TRUE(edit_account(edited));
    EXPECT_EQ(trim(edited.nazwa()) + trim(edited.znacznik()) + edited.kontp(), "NowaPASYWA" + stored("700"));
}

TEST_F(AccountForms, LookAgainAtTheNumberAndTheYearBeforeTheyWrite)
{
    // The number is free when typed and taken just before Enter; then the year is closed at the
    // same point. Both must be tested anew at the moment of writing. The one account left at the
    // end is the one made by look().
    type_account("201").press({key::ctrl_w}).look([] { given("201"); }).press({key::enter});
    is_told("istnieje jux` konto"_t).type("202").press({key::ctrl_w}).look([] { close_year(); }).press({key::enter});
    is_told("Rok obrachunkowy 2024").press({key::esc});
    EXPECT_FALSE(add_account(cursor, {"2024"}));
    EXPECT_EQ(all(), Lines{"201"});
}

TEST_F(AccountForms, AddNothingBeforeAClosedYear)
{
    // Here the following year is closed while 2024 itself stays open, which is enough to refuse
    // the account.
    close_year("2025");
    type_account("2*").press({key::ctrl_w});
    is_told("Rok naste`pny 2025"_t).press({key::esc});
    EXPECT_FALSE(add_account(cursor, {"2024"}));
}

TEST_F(AccountForms, LeaveTheSumsThatAnotherStationChangedMeanwhile)
{
    given("2*");
    given("201");
    console.press({key::ctrl_w}).answer("Powro`t"_t);
    // Updating 201 also changes the sums of 2*, the account being edited. The form still holds the
    // sums from before and must not write them over the 9.
    console.look([] { ASSERT_TRUE(Uaktualnij(account("201"), {sides(9, 0)})); }).press({key::ctrl_w}).answer("Nie");
    Account synthetic = account("2*");
    ASSERT_TRUE(edit_account(synthetic));
    EXPECT_EQ(opening_balance(account("2*")).pln, sides(9, 0));
}

TEST_F(AccountForms, AskBeforeAContractorGetsASecondAccount)
{
    contractor(1, "ALFA");
    contractor(2, "BETA");
    given("201", {{"rozrach", "T"}, {"kontrahent", "     1"}});
    given("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
    // "Nie" leaves BETA in place; the second round, answered "Tak", moves 202 to contractor 1 and
    // gives it his name, though 201 has him already.
    console.press({key::ctrl_w, key::enter}).type("ALFA").press({key::f8});
    is_told("najpierw klawisz F2").press({key::enter});
    sees({"ALFA jest jux` skojarzony"_t}).answer("Nie");
    sees({"Firma BETA"}).press({key::f2}).type("A").press({key::enter, key::f8}).answer("Tak").press({key::enter}).answer("Tak");
    Account edited = account("202");
    ASSERT_TRUE(edit_account(edited));
    EXPECT_EQ(edited.kontrahent() + trim(edited.nazwa()), "     1ALFA Firma ALFA");
}

TEST(MarkerDescriptions, HaveALineBelowTheirFirstPartAndElevenRows)
{
    const std::string line(75, '\xC4'), word(80, 'x');
    // Parts are trimmed, and the rule follows the first. The word of 80 does not fit beside "c"
    // and breaks into 75 and 5 characters; empty rows fill up to eleven.
    EXPECT_EQ(marker_description(" a | b|c " + word), (Lines{"a", line, "b", "c", first(word, 75), "xxxxx", "", "", "", "", ""}));
    // 750 characters fill ten rows of 75, the rule takes the eleventh, and "b" is cut off.
    EXPECT_EQ(marker_description(std::string(750, 'x') + "|b").back(), line);
}

}
}
