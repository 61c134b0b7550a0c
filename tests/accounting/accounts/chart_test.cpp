/*
 * Drives the chart of accounts window through queued keys, answers and expected messages, then
 * compares the stored accounts, the log and the sums shown. A test first puts its accounts and
 * related records, next queues the whole dialogue, and only then opens the window, mostly through
 * work(). Checks that must happen while the window is open go into look(), which runs at its place
 * in the queue. Choosing an account for a caller, deleting, bulk changes, journal lines and the
 * way from a contractor to his accounts are covered as well.
 */
#include "accounting/accounts/account_deletion.h"
#include "accounting/accounts/chart.h"
#include "accounting/accounts/contractor_chart.h"
#include "tables/fk_algp.h"
#include "tables/fk_cjpk.h"
#include "tables/fk_grupp.h"
#include "tables/fk_s_poz.h"
#include "tables/matkonta.h"
#include "tests/accounting/chart_of_accounts.h"

namespace dorva {
namespace {

// Adds to the fixture the one step that plays a queued dialogue in the window.
struct Chart : ChartOfAccounts {
    void work()
    {
        // This Esc goes behind all that the test has queued, so the window closes last. With
        // p_query above 1 closing asks one more question, which needs its own answer.
        console.press({key::esc});
        if (p_query() > 1)
            console.answer("Nie");
        Pl_kont();
        EXPECT_TRUE(console.finished());
    }
};

TEST_F(Chart, ShowsTheSumWhileAccountsAreAddedChangedAndDeleted)
{
    sees({"Brak zdefiniowanych kont w roku 2024"}).answer("Tak");
    type_account("2*").press({key::ctrl_w, key::ins});
    type_account("201").go_to("Bilans otwarcia (Wn)").type("100").press({key::ctrl_w, key::enter, key::up});
    // The sum follows the typed balances: 100 on Wn alone gives 100.00, and 130 on Ma then turns
    // the balance into 100 - 130 = -30.00. Deleting 201 must take both sides out again.
    sees_row("Podsumowanie", "100.00 0.00 100.00").press({key::down, key::enter});
    console.go_to("Bilans otwarcia (Ma)").type("130").press({key::ctrl_w, key::enter, key::up});
    sees_row("Podsumowanie", "100.00 130.00 -30.00").press({key::ctrl_f5}).type("opis").press({key::ctrl_w, key::shift_f9});
    console.press({key::down, key::del});
    sees({"bilans otwarcia", "Wn 100.00, Ma 130.00"}).answer("Tak");
    sees_row("Podsumowanie", "0.00 0.00 0.00");
    work();
    // The log keeps the order of the actions, and a synthetic number appears in it filled with
    // stars to 14 characters.
    EXPECT_EQ(logged(), (Lines{"4002 Dodanie konta 2*************", "4002 Dodanie konta 201", "4003 Edycja konta 201",
                               "4011 Edycja opisu konta 2*************", "4007 Usuniecie 1 konta 201"}));
}

TEST_F(Chart, RefusesEveryChangeInAClosedYear)
{
    given("201");
    close_year();
    // The closed year must stop every one of these keys with the same message, before any form or
    // question opens; an unexpected window would upset the queue.
    for (const int pressed : {key::enter, key::f4, key::ins, key::del, key::f6, key::f7, key::f8, key::f9, key::shift_f9,
                              key::ctrl_f6, key::alt_f8, key::ctrl_f8}) {
        console.press({pressed});
        is_told("Rok obrachunkowy 2024 jest");
    }
    work();
}

TEST_F(Chart, OffersTheAccountsOfAKind)
{
    given("1", {{"krag_d", "k"}});
    given("2", {{"rozrach", "T"}});
    given("3", {{"krag", "T"}});
    given("4*");
    given("5*", {{"rozrach", "T"}});
    given("6*", {{"krag", "T"}});
    // The digits name the accounts a kind must offer, in chart order. T and N ask for rozrach set
    // or not, a and s for analytic or synthetic: Na leaves 1 and 3, Ns leaves 4 and 6. A k before
    // a or s goes by krag, while k alone goes by krag_d and finds only 1.
    const std::pair<std::string_view, std::string_view> offered[]{{"*", "123456"}, {"a", "123"}, {"s", "456"}, {"Ta", "2"},
                                                                  {"Na", "13"},    {"Ts", "5"},  {"Ns", "46"}, {"ka", "3"},
                                                                  {"ks", "6"},     {"k", "1"}};
    for (const auto& [kind, digits] : offered) {
        std::string number;
        // No key is queued yet, so with an empty number the first account of the kind has to come
        // back without a list.
        EXPECT_TRUE(Pl_kont("2024", number, {.kind = kind}));
        EXPECT_EQ(number[0], digits.front()) << kind;
        console.press({key::right}).look([&] {
            // Both directions are checked: accounts of the kind are on the screen and the others
            // are not.
            for (const char digit : std::string_view{"123456"})
                EXPECT_EQ(console.shows(std::string{"Konto "} + digit), digits.find(digit) != digits.npos) << kind << digit;
        });
        console.press({key::ctrl_page_down, key::ctrl_w});
        EXPECT_TRUE(Pl_kont("2024", number, {.kind = kind, .always_list = true}));
        EXPECT_EQ(number[0], digits.back()) << kind;
    }
}

TEST_F(Chart, OpensNearAnUnknownNumberAndGuardsTheAccountOverAll)
{
    // With commands off nothing can be added, so an empty chart ends in a message and false,
    // worded differently for the generator.
    std::string number = stored("250");
    is_told("Dodanie konta przeciwstawnego");
    EXPECT_FALSE(Pl_kont("2024", number, {.commands = false}));
    is_told("uruchomieniem generatora");
    EXPECT_FALSE(Pl_kont("2024", number, {.commands = false, .for_generator = true}));

    for (const char* each : {"*", "201", "3*", "300", "400"})
        given(each);
    // Ins and Del have no effect while commands are off. As 250 is not in the chart, Enter takes
    // 300, the next account that is not synthetic.
    console.press({key::ins, key::del, key::enter});
    EXPECT_TRUE(Pl_kont("2024", number, {.commands = false}));
    EXPECT_EQ(number, stored("300"));

    // Stars sort before digits, so Ctrl+PageUp lands on the account over all. It is refused unless
    // whole_chart_account is set, and after the refusal and Esc the caller's number stays 300.
    console.press({key::ctrl_page_up, key::enter});
    is_told("wyboru konta ***").press({key::esc});
    EXPECT_FALSE(Pl_kont("2024", number, {.kind = account_kind::any, .always_list = true}));
    EXPECT_EQ(number, stored("300"));
    console.press({key::ctrl_page_up, key::enter});
    EXPECT_TRUE(Pl_kont("2024", number, {.kind = account_kind::any, .always_list = true, .whole_chart_account = true}));
    EXPECT_EQ(number, stored("*"));
}

TEST_F(Chart, ShowsEverythingAgainWhenASelectionIsDeleted)
{
    given("201");
    given("300");
    // The selection leaves only 300. Once that is deleted nothing would match, so the window must
    // drop the selection and show 201 again.
    console.press({key::f3}).type("3").press({key::enter}).look([&] { EXPECT_FALSE(console.shows("Konto 201")); });
    console.press({key::del}).answer("Tak");
    sees({"Konto 201"});
    work();
}

TEST_F(Chart, TellsEveryUseOfAnAccountAndKeepsIt)
{
    begin_years_in_april();
    p_wsp = "1";
    given("201", {{"krag_d", "k"}});
    given("700", {{"kontp", "201"}});
    put<table::FkGrupp>({{"konto", "201"}});
    put<table::FkAlgp>({{"konto", "201"}, {"rodzaj", "K"}});
    put<table::FkSPoz>({{"konto", "201"}});
    // The line lies on the last day of the year that began in April 2024 and belongs to
    // establishment 2. With the books kept in common under p_wsp 1 it still counts as a use of
    // 201.
    line("201", {2025, 3, 31}, "w", 1, "1", "2");
    console.press({key::del}).answer("Tak");
    sees({"1) w kre`gu"_t, "2) w grupach", "3) algorytmach", "4) na dokumentach", "5) w bazie", "6) jako przeciwstawne"});
    console.press({key::enter});
    work();
    EXPECT_EQ(all(), (Lines{"201", "700"}));
}

TEST_F(Chart, DeletesTheUnusedAccountsOfAPatternWithTheirAssignments)
{
    p_query = 3;
    _brv_sp_mg = true;
    _brv_sttr = true;
    for (const char* number : {"201", "2011", "202", "210", "301"}) {
        given(number);
        put<table::Matkonta>({{"konto", number}});
        put<table::Grkonta>({{"konto", number}});
        put<table::StKonta>({{"konto", number}});
    }
    // Only a line within 2024 protects an account: 2011 has one on the last day and stays, while
    // that of 202 falls on the first day of 2025. Pattern 20 therefore removes 201 and 202.
    line("2011", {2024, 12, 31}, "w", 1);
    line("202", {2025, 1, 1}, "w", 1);
    console.press({key::f8, key::enter}).answer("Nie").type("20").press({key::enter}).answer("Tak");
    is_told("Usunie`to 2 kont"_t);
    work();
    EXPECT_EQ(all(), (Lines{"2011", "210", "301"}));
    // Five accounts in three tables make 15 assignments, and the two deleted accounts take six
    // with them.
    EXPECT_EQ(table::Matkonta{}.count() + table::Grkonta{}.count() + table::StKonta{}.count(), 9u);
}

TEST_F(Chart, DeletesOpeningBalancesByPatternOnlyWhenToldTo)
{
    given("201", {{"bilans_wn", "5000"}});
    given("202");
    given("203", {{"wbilans_ma", "7"}});
    given("300");
    console.press({key::f8}).type("2").press({key::enter}).answer("Tak");
    // Enter on the question about balances keeps those accounts, so only 202 goes at first. A
    // balance in currency alone, as on 203, protects too. The second round answers Tak twice and
    // removes both.
    sees({"Wn 5 000.00, Ma 0.00"}).press({key::enter}).look([&] { EXPECT_EQ(all(), (Lines{"201", "203", "300"})); });
    console.press({key::f8}).type("2").press({key::enter}).answer("Tak").answer("Tak");
    work();
    EXPECT_EQ(all(), Lines{"300"});
}

TEST_F(Chart, LeavesAssignmentsThatOnlyGoodsHaveAndThoseOfOtherEstablishments)
{
    _brv_sp_mg = true;
    p_wsp = "1";
    put<table::Matkonta>({{"konto", "201"}});
    put<table::Matkonta>({{"konto", "700"}});
    put<table::Grkonta>({{"konto", "700"}});
    put<table::Grkonta>({{"konto", "700"}, {"zaklad", "0"}});
    EXPECT_TRUE(del_matkonta("2024", "201") && del_matkonta("2024", "700"));
    table::Matkonta goods;
    table::Grkonta groups;
    // 201 is assigned to goods but to no group, so its record stays. 700 loses its goods record
    // and the group record under p_wsp 1, but not the one of establishment 0.
    EXPECT_TRUE(goods.count() == 1 && goods.all().first() && goods.konto() == stored("201"));
    EXPECT_TRUE(groups.count() == 1 && groups.all().first() && groups.zaklad() == "0");
}

TEST_F(Chart, ChangesOppositeAccountsInBulk)
{
    p_query = 3;
    for (const char* number : {"4*", "401", "402", "490"})
        given(number);
    given("500", {{"kontp", "401"}});
    // Outcomes list the opposite accounts in chart order: 4*, 401, 402, 490, 500. An empty
    // opposite stands for a command that does not ask for one.
    const auto bulk = [&](int pressed, std::string_view opposite, std::string_view pattern, std::string told, Lines outcome) {
        console.press({pressed});
        if (!opposite.empty())
            console.press({key::ctrl_y}).type(opposite).press({key::enter});
        console.type(pattern).press({key::enter}).answer("Tak");
        // The check runs only when work() opens the window, after bulk has returned, so outcome
        // must be captured by copy.
        is_told(told).look([outcome] { EXPECT_EQ(all(&Account::kontp), outcome); });
    };
    bulk(key::f7, "490", "4", "przeciwstawne do: 2 kont", {"", "490", "490", "", "401"});
    bulk(key::f9, "490", "??1", "skasowano z: 1 kont", {"", "", "490", "", "401"});
    bulk(key::f6, "", "", "Wyzerowano:  2", {"", "", "", "", ""});
    work();
    EXPECT_EQ(logged().size(), 3u);
}

TEST_F(Chart, SetsMarkersInBulk)
{
    for (const char* number : {"4*", "401", "501"})
        given(number, {{"znacz_dod", "STARY"}});
    put<table::FkCjpk>({{"rodz_znacz", "G"}, {"rodz_jedn", "0"}, {"znacznik", "KOSZT"}});
    put<table::FkCjpk>({{"rodz_znacz", "P"}, {"rodz_jedn", "9"}, {"znacznik", "PD1"}});
    // Pattern 4 sets KOSZT on 401 alone, an empty marker for pattern 5 wipes STARY from 501, and
    // an empty pattern gives PD1 to both. The synthetic 4* matches twice and must stay untouched.
    console.press({key::ctrl_f6}).type("4").press({key::enter}).type("KOSZT").press({key::enter}).answer("Tak");
    console.press({key::alt_f8}).type("5").press({key::ctrl_w}).answer("Tak");
    console.press({key::ctrl_f8, key::enter, key::f4, key::enter, key::enter}).answer("Tak");
    work();
    EXPECT_EQ(all(&Account::znacznik), (Lines{"", "KOSZT", ""}));
    EXPECT_EQ(all(&Account::znacz_dod), (Lines{"STARY", "STARY", ""}));
    EXPECT_EQ(all(&Account::znacz_pd), (Lines{"", "PD1", "PD1"}));
}

TEST_F(Chart, ShowsTheBalanceOfAMonthWithAndWithoutUnbookedLines)
{
    given("201", {{"bilans_wn", "100"}});
    put<table::FkObr>({{"konto", "201"}, {"miesiac", " 1"}, {"obr_mc_ma", "10"}});
    put<table::FkObr>({{"konto", "201"}, {"miesiac", "11"}, {"obr_mc_wn", "20"}});
    line("201", {2024, 12, 1}, "m", 1);
    line("201", {2025, 2, 1}, "w", 2);
    for (const auto running : {program::accounting, program::settlements}) {
        begin_years_in_april({2025, 1, 15}, running);
        // January is month 10 of a year begun in April, so the turnover of month 11 is left out
        // until February is chosen: 100 + 20 = 120.00.
        sees_row("Podsumowanie", "100.00 10.00 90.00").press({key::ctrl_f2}).answer("luty");
        sees_row("Podsumowanie", "120.00 10.00 110.00").press({key::enter, key::alt_f2}).answer("luty");
        sees({"Luty 2025"});
        // Unbooked lines now join in. December's 1 on Ma belongs to the opening, 10 + 1 = 11.00,
        // and February's 2 on Wn to the month, 20 + 2 = 22.00.
        sees_row("Otwarcie miesi", "100.00 11.00 89.00");
        sees_row("Obroty bie", "22.00 0.00 22.00").press({key::enter});
        work();
    }
}

TEST_F(Chart, ListsFindsAndSumsTheJournalLinesOfAMonth)
{
    begin_years_in_april();
    given("2*");
    given("201", {{"bilans_ma", "500"}});
    given("202");
    line("201", {2025, 1, 5}, "w", 11);
    line("201", {2025, 1, 15}, "m", 22, "1");
    line("201", {2025, 1, 20}, "w", 33);
    // A January of the year before; it must not enter any sum below.
    line("201", {2024, 1, 20}, "w", 44);
    console.press({key::f2});
    is_told("tylko dla kont analitycznych").type("202").press({key::f2});
    is_told("Brak obroto`w na koncie 202"_t).press({key::up, key::f2}).answer("Wszystkie").answer("stycze");
    sees({"Dekrety wszystkie styczen` 2025"_t, "05.01.2025", "15.01.2025"}).press({key::f2});
    // Wn is 11 + 33 = 44.00, and Ma adds the opening balance to the booked line, 500 + 22 =
    // 522.00. Without booked lines the month has nothing on Ma.
    sees_row("Razem", "44.00 522.00").press({key::enter, key::esc}).answer("Nie zaksi").answer("stycze").press({key::f2});
    sees_row("Suma  ", "44.00 0.00").press({key::enter}).type("20").press({key::ctrl_f1});
    sees_row("Kwota Wn:", "33.00").press({key::esc, key::esc}).answer(" Zaksi").answer("luty");
    is_told("brak obroto`w zaksie`gowanych"_t).press({key::esc});
    work();
}

TEST_F(Chart, LeadsFromAContractorToHisAccountsAndBack)
{
    for (const auto& [number, name] : {std::pair{1, "ALFA"}, {2, "BETA"}, {3, "GAMMA"}})
        contractor(number, name);
    given("100");
    // Each opening balance equals the account number, so the balance row tells which account the
    // window stands on. ALFA has one account and is led straight to it, while BETA has two and a
    // choice comes between.
    for (const auto& [number, owner] : {std::pair{"201", 1}, {"202", 2}, {"203", 2}})
        given(number, {{"rozrach", "T"}, {"kontrahent", str(owner, 6)}, {"bilans_wn", number}});
    console.press({key::ctrl_f7}).type("A").press({key::enter});
    sees_row("Bilans otwarcia", "201.00 0.00 201.00").press({key::ctrl_f7}).type("B").press({key::enter, key::down, key::enter});
    sees_row("Bilans otwarcia", "203.00 0.00 203.00").press({key::ctrl_f7}).type("G").press({key::enter});
    is_told("nie ma skojarzonego konta").press({key::end, key::f2});
    is_told("Informacja o kontrahencie");
    work();
}

TEST_F(Chart, GivesAContractorHisAccountFromAnotherProgram)
{
    begin_years_in_april({2025, 2, 10}, program::settlements);
    p_wsp = "1";
    contractor(1, "ALFA");
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    is_told("w roku 2024");
    Pokaz_konta();

    console.press({key::ctrl_w, key::enter, key::enter, key::esc});
    K_pl_kont(kontrahe.kontrahent());
    const Account his = account("20000000000000");
    EXPECT_EQ(his.zaklad() + his.rozrach() + his.kontrahent() + trim(his.nazwa()), "1T     1ALFA Firma ALFA");

    // The balance of 1 marks this account: a row of zeros below proves that the window shows the
    // contractor's account and not 100.
    given("100", {{"bilans_wn", "1"}});
    sees({"Rok: 2024. Kontrahent: ALFA", "200-000-00-00-0000"}).press({key::enter});
    sees_row("Bilans otwarcia", "0.00 0.00 0.00").press({key::esc});
    Pokaz_konta();
    sees_row("Bilans otwarcia", "0.00 0.00 0.00").press({key::ctrl_f7, key::up, key::enter});
    is_told("nie ma skojarzonego").press({key::esc});
    K_pl_kont();
    // Neither the visits to the chart nor the other choice made there may move the contractor
    // record or p_zkld.
    EXPECT_EQ(p_zkld() + kontrahe.kontrahent(), "0     1");
}

}
}
