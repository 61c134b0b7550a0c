/*
 * Plays the dialogues of the advance payment from the keyboard to the stored rows. A test queues
 * what the screen must show and which keys or answers follow, and then calls the dialogue, which
 * uses the queue up in that order. Helpers of the fixture bundle the steps that recur: choosing a
 * period, accepting the amount, skipping the print and printing the transfer order. The working
 * date, the program name and the graphic mode are globals that a test sets before the call.
 * Results are read back from the twelve monthly rows of the sheet.
 */
#include "suite/settings/transfer_settings.h"
#include "tables/skarbowy.h"
#include "tax/advance/advance.h"
#include "tax/advance/income_view.h"
#include "tax/advance/simplified.h"
#include "tax/law/scale_editor.h"
#include "tests/support/tax_books.h"

using namespace dorva;

namespace {

struct Dialogs : TaxBooks {
    // The working date decides the year that the dialogues work on, so tests of other years set it
    // anew.
    Dialogs() { qen_data = Date{2026, 3, 20}; }

    ScriptedConsole& chooses(std::string_view period) { return console.press({key::enter}).answer(period); }
    ScriptedConsole& accepts_amount(std::string amount)
    {
        // The comma runs both expectations in order and returns the console of the second, so that
        // a test can go on with the next answer.
        return sees(amount), sees("Parametry deklaracji").press({key::ctrl_w});
    }
    ScriptedConsole& skips_printing() { return console.press({key::esc}); }

    void give_office_and_micro_account()
    {
        table::Skarbowy office;
        Transaction change;
        // Two offices are entered and the taxpayer gets the second, so an order that simply took
        // the first would show the wrong name.
        for (const auto& [code, name] : {std::pair{"  1", "US Praga"}, {"  2", "US Radom"}}) {
            ASSERT_TRUE(change.append(office));
            office.skarbowy = code;
            office.nazwa = name;
            office.konto = "111-222";
        }
        ASSERT_TRUE(change.lock(taxpayer));
        taxpayer.skarbowy = "  2";
        taxpayer.mikrorach = "1010-0071-2221";
        ASSERT_TRUE(change.commit());
    }
    ScriptedConsole& prints_order(std::string title, std::string amount)
    {
        sees("Data przelewu:").press({key::ctrl_w});
        // The office and the taxpayer's own account must both appear: the order goes to the
        // micro-account and not to the 111-222 of the office.
        sees("US Radom").press({key::ctrl_w}).answer("Ekran").press({key::page_down});
        return sees("1010-0071-2221"), sees(title), sees(amount).press({key::esc});
    }

    // Gives one column of the year as text, month by month, so that a single comparison also shows
    // that the other months were left alone.
    static std::string column(MoneyField Row::*field, int year = 2026)
    {
        Lines amounts;
        Row row;
        for (Range months = row.by_month.range(owner, year); months.next();)
            amounts.push_back(str((row.*field)()));
        return join(amounts, " ");
    }
};

TEST_F(Dialogs, PrintStoreAndPayTheMonthlyAdvance)
{
    give_office_and_micro_account();
    first_quarter(2026);
    chooses("marzec");
    // The tax to date on 129 600 is 10 800 + 32 % of 9 600 = 13 872. January's 984 and February's
    // 5 184 come off, which leaves 7 704.
    accepts_amount("7 704.00").answer("Ekran").press({key::page_down});
    sees("27. Podstawa obliczenia podatku: 129 600").press({key::esc});
    sees("Zaliczka za m-c marzec").answer("Tak");
    sees("polecenie przelewu").answer("Tak");
    prints_order("za miesia`c  3.2026"_t, "7 704 zl` 00 gr"_t);
    Dekl_m();
    EXPECT_EQ(column(&Row::zal_d), "0 0 7704 0 0 0 0 0 0 0 0 0");

    chooses("kwiecie");
    accepts_amount(" 0.00");
    skips_printing(); // nothing is to store or to pay
    Dekl_m();
}

TEST_F(Dialogs, StoreWhatTheUserPaysForAQuarter)
{
    first_quarter(2026, TaxForm::quarterly);
    console.press({key::enter, key::enter});
    // The user may pay another sum than the computed one. What is typed is stored, in the row of
    // the quarter's last month.
    sees("13 872.00").type("13000").press({key::enter, key::esc});
    skips_printing();
    sees("kwartal`: pierwszy"_t).answer("Tak").answer("Nie");
    Dekl_m();
    EXPECT_EQ(column(&Row::zal_d), "0 0 13000 0 0 0 0 0 0 0 0 0");

    // With base_only the function returns the base without any dialogue, and the sum paid has no
    // influence on it.
    EXPECT_EQ(rozl_kwartalne({.year = 2026, .base_only = true}), round2(129'600));
}

TEST_F(Dialogs, PrintAndStoreAQuarterInAnyProgram)
{
    first_quarter(2026, TaxForm::quarterly);
    // Dekl_m() puts a question in this program, as a test below shows. The quarterly settlement
    // called directly goes straight on.
    qenconfig = std::string{program::supervisor};
    skips_printing();
    sees("kwartal`: pierwszy"_t).answer("Tak").answer("Nie");
    rozl_kwartalne({.year = 2026, .quarter = 1});
    EXPECT_EQ(column(&Row::zal_d), "0 0 13872 0 0 0 0 0 0 0 0 0");
}

TEST_F(Dialogs, TakeANewYearTheWayOfTheLastOne)
{
    ASSERT_TRUE(_ustaw_pod(owner, 2025, {.form = TaxForm::quarterly_linear, .tylkoddod = true}) &&
                kolodl_ust(owner, 2025, DeductionOrder::contributions_first));
    own(2026);
    book({2026, 2, 1}, 1000, 0);
    chooses("marzec").answer("Tak");
    // The new year has no choices yet, so those of 2025 are offered one after another and have to
    // be confirmed.
    sees("w pierwszej kolejnos`ci"_t).answer("Tak");
    sees("odejmowania odlicze").answer("Tak").press({key::enter});
    // 19 % of the 1000 booked in February.
    accepts_amount("190.00");
    skips_printing();
    sees("kwartal`: pierwszy"_t).answer("Nie").answer("Nie");
    Dekl_m();
    EXPECT_EQ(kolodl_jaki(owner, 2026), DeductionOrder::contributions_first);
    EXPECT_EQ(stored_year(owner, 2026), stored_year(owner, 2025));
}

TEST_F(Dialogs, TakeANewYearOnTheScaleWithItsOptionsWhenNoFormIsChosen)
{
    ASSERT_TRUE(_ustaw_pod(owner, 2025, {.form = TaxForm::linear, .odl_kw_wol = true, .tylkoddod = true, .prac_sen = true}));
    own(2026);
    // The form of last year is declined and the list of forms is left with Esc, so the default
    // form is taken. The options are still asked for: one is kept and the senior's is refused,
    // while odl_kw_wol doesn't pass to the new year.
    chooses("marzec").answer("Nie").press({key::esc});
    sees("w pierwszej kolejnos`ci"_t).answer("Tak");
    sees("seniora").answer("Nie");
    accepts_amount(" 0.00");
    skips_printing();
    Dekl_m();
    EXPECT_EQ(stored_year(owner, 2026), TaxpayerYear{.tylkoddod = true});
}

TEST_F(Dialogs, StopWhereNothingCanBeComputed)
{
    chooses("marzec");
    // The calls run from one obstacle to the next, and each must end before an amount is shown.
    // Here the taxpayer has no shares in any year.
    sees("nie figuruje na lis`cie"_t).answer("Nie");
    Dekl_m();

    // Shares in 2027 don't help the working year 2026. They are needed further down, where 2027
    // must get as far as the missing tax table.
    own(2027);
    chooses("marzec");
    is_told("udzial`o`w dla roku 2026 !"_t);
    Dekl_m();

    chooses("marzec");
    is_told("nie ma deklaracji oryginalnych");
    Dekl_m({.oryginal = true});

    qen_data = Date{2027, 12, 1};
    chooses("grudzie");
    is_told("tabeli podatku dochodowego na rok 2027 !");
    Dekl_m();

    qen_data = Date{2006, 12, 1};
    chooses("grudzie");
    is_told("od roku 2007!");
    Dekl_m();

    qenconfig = std::string{program::supervisor};
    sees("VELDRANA").answer("Nie");
    Dekl_m();
}

TEST_F(Dialogs, GiveTheBaseOfAYearAndLeaveTheWorkingYearAlone)
{
    // An order unlike the default is set for 2026, so that a computation for another year which
    // overwrote it would be noticed.
    ASSERT_TRUE(kolodl_ust(owner, 2026, DeductionOrder::contributions_first));
    for (const auto& [year, form] :
         {std::pair{2021, TaxForm::scale}, {2023, TaxForm::linear}, {2024, TaxForm::quarterly_linear}}) {
        first_quarter(year, form);
        // The base doesn't depend on the form, and no keys are scripted because no dialogue may
        // open.
        EXPECT_EQ(Dekl_m({.base_of_year = year}), round2(129'600)) << year;
    }
    EXPECT_EQ(kolodl_jaki(owner, 2026), DeductionOrder::contributions_first);

    ASSERT_TRUE(_ustaw_pod(owner, 2025, {TaxForm::simplified}));
    // In a simplified year the base is the one entered on the sheet, not a sum of the books.
    sheet(2025, 1, [](Row& row) { row.p_upr_pods = round2(52'000); });
    EXPECT_EQ(Dekl_m({.base_of_year = 2025}), round2(52'000));
}

TEST_F(Dialogs, OfferThePaidAdvancesLateIn2019)
{
    first_quarter(2019, TaxForm::linear);
    sheet(2019, 3, [](Row& row) { row.zal_d = round2(24'000); });
    // 19 % of 129 600 is 24 624. With 24 000 already stored as paid, accepting the computed sum
    // leaves 624 to pay.
    sees("w miesia`cu listopad wynosi: 24000.00"_t);
    sees("wynosi: 24624.00").answer("Tak");
    accepts_amount("624.00");
    EXPECT_EQ(Dekl_m({.base_of_year = 2019}), round2(129'600));
}

TEST_F(Dialogs, StoreAndPayALowerAdvanceAfterACorrectionOfTheBooks)
{
    give_office_and_micro_account();
    first_quarter(2026);
    sheet(2026, 1, [](Row& row) { row.zal_d = round2(2'184); });
    chooses("stycze");
    accepts_amount(" 984.00");
    skips_printing();
    // The stored 2 184 is shown before it is replaced. Enter accepts the new amount, and the lower
    // 984 is both stored and put on the order.
    sees("Wpisana wartos`c`:         2184.00"_t).press({key::enter});
    sees("polecenie przelewu").press({key::enter});
    prints_order("za miesia`c  1.2026"_t, "984 zl` 00 gr"_t);
    Dekl_m();
    EXPECT_EQ(column(&Row::zal_d), "984 0 0 0 0 0 0 0 0 0 0 0");
}

TEST_F(Dialogs, NameAnEnterpriseThatWasForgottenInTheNewYear)
{
    own(2025);
    first_quarter(2026);
    for (const std::string_view firm : {"   5", "   6", "   7"}) {
        add_firm(firm);
        own(2025, firm);
        book({2026, 1, 31}, 10'000, 0, firm);
    }
    // All three enterprises have entries in January 2026 but no share of the owner for that year.
    // Number 6 has passed to another owner and number 7 was left in June 2025, so the message is
    // meant for number 5.
    ASSERT_TRUE(dodaj_wlasn("   6", "   2", 2026)); // it is another's now
    change_share(2025, "   7", 6, 12, {});          // he has left it
    chooses("stycze");
    is_told("udzial`o`w na rok 2026"_t);
    // The amount is that of the first enterprise alone: the 10 000 booked in each of the others
    // don't enter it.
    accepts_amount(" 984.00");
    skips_printing().answer("Nie").answer("Nie");
    Dekl_m();
}

TEST_F(Dialogs, RefuseToStoreAnAdvanceWithoutItsRow)
{
    // A quarter is stored under its last month, so the second one looks for the row of June.
    is_told("roku 2026 i m-ca czerwiec !");
    EXPECT_FALSE(wpisz_zaliczke(owner, AdvancePeriod::of_quarter(2026, 2), round2(5)));
}

TEST_F(Dialogs, ShowTheIncomeToDate)
{
    is_told("nie figuruje na lis`cie"_t);
    Pokaz_doch(taxpayer);

    first_quarter(2026);
    add_firm("   5");
    // The share is 0/0 until March and one half from April. The 7 of January therefore add
    // nothing, and the cost of 1000 in April adds 500 to the sums to date.
    own(2026, "   5", {});
    change_share(2026, "   5", 4, 12, {{1, 2}});
    book({2026, 1, 1}, 7, 0, "   5");
    book({2026, 4, 1}, 0, 1000, "   5");
    p_graf = false;
    sees("| Podatnik: Jan Nowak ");
    sees("| Styczen`    |         50 000.00 |         10 000.00 |         40 000.00 |"_t);
    sees("| Marzec     |        180 000.00 |         45 000.00 |        135 000.00 |");
    sees("| Grudzien`   |        180 000.00 |         45 500.00 |        134 500.00 |"_t).press({key::esc});
    Pokaz_doch(taxpayer);
}

struct Simplified : Dialogs {
    // Gives all months of the year the same base and health contribution.
    static void choose(int year, TaxpayerYear choices, double base, double health)
    {
        ASSERT_TRUE(_ustaw_pod(owner, year, choices) && change_all_months(owner, year, [&](Row& row) {
                        row.p_upr_pods = round2(base);
                        row.ubezp_zdr = round2(health);
                    }));
    }
};

TEST_F(Simplified, TakesTheBaseOfTwoYearsBeforeAndPaysTheChosenMonth)
{
    give_office_and_micro_account();
    first_quarter(2024);
    choose(2026, {TaxForm::simplified}, 0, 400);
    chooses("luty").press({key::right, key::enter, key::f2});
    // The income of 2024 is offered as the base for 2026 and goes into February, the month chosen.
    sees("w roku 2024 wynosil`a: 129600.00"_t).answer("Tak").press({key::enter, key::left, key::down});
    console.type("-1").press({key::enter});
    // A negative base is refused and the field stays open. 149999.6 is rounded to 150 000 and
    // carried from March to December, while January and February stay as they are.
    is_told("mniejsza od ZERA").press({key::esc}).type("149999.6").press({key::enter});
    // The monthly tax on 150 000 is (10 800 + 32 % of 30 000) / 12 = 1 700, and on February's 129
    // 600 it is 13 872 / 12 = 1 156. The health contribution of 400 lowers neither.
    sees("1 700.00").press({key::f3});
    accepts_amount("1 156.00"); // February's
    sees("Zaliczka za m-c luty").answer("Tak");
    sees("przelewu za miesia`c luty ?"_t).answer("Tak");
    prints_order("za miesia`c  2.2026"_t, "1 156 zl` 00 gr"_t).press({key::esc});
    Dekl_m();
    EXPECT_EQ(column(&Row::p_upr_pods), "0 129600 150000 150000 150000 150000 150000 150000 150000 150000 150000 150000");
    EXPECT_EQ(column(&Row::zal_d), "0 1156 0 0 0 0 0 0 0 0 0 0");
}

TEST_F(Simplified, PaysEachTaxUnderItsOwnSymbol)
{
    give_office_and_micro_account();
    const Loaded settings{pro};
    pro_orygin = true;
    ASSERT_TRUE(pro.save());
    for (const auto& [form, symbol] : {std::pair{TaxForm::simplified, "PIT5"}, {TaxForm::simplified_linear, "PPL"}}) {
        choose(2026, {form}, 150'000, 0);
        // Storing is declined and paying accepted, so both rounds start without a stored advance.
        console.press({key::f3, key::ctrl_w}).answer("Nie").answer("Tak");
        sees("Data przelewu:").press({key::ctrl_w});
        sees("US Radom").press({key::ctrl_w}).answer("Ekran").press({key::page_down});
        sees("Symbol formularza: " + std::string{symbol}).press({key::esc, key::esc});
        EXPECT_TRUE(podat_upr(owner, 1));
    }
}

TEST_F(Simplified, OpensForTheChosenMonthWhenANewYearTakesItOver)
{
    choose(2025, {TaxForm::simplified}, 150'000, 0);
    own(2026);
    chooses("luty").answer("Tak");
    // No arrow key comes before F3, so the sheet must already stand on February.
    sees("Podatek uproszczony za rok: 2026").press({key::f3}).type("5").press({key::ctrl_w});
    sees("Zaliczka za m-c luty").answer("Nie").answer("Nie").press({key::esc});
    Dekl_m();
}

TEST_F(Simplified, TakesTheHealthContributionOfOneMonthUnlessItIsNegative)
{
    choose(2026, {TaxForm::simplified}, 150'000, 0);
    console.press({key::right, key::right}).type("-1").press({key::enter});
    is_told("kwota nie mox`e byc` mniejsza od ZERA"_t).press({key::esc}).type("400").press({key::enter, key::esc});
    EXPECT_TRUE(podat_upr(owner, 1));
    // A health contribution stays in its own month, whereas a base is carried on to the later
    // ones.
    EXPECT_EQ(column(&Row::ubezp_zdr), "400 0 0 0 0 0 0 0 0 0 0 0");
}

TEST_F(Simplified, KeepsTheLaterBasesWhenAHealthContributionIsTyped)
{
    choose(2026, {TaxForm::simplified}, 0, 0);
    // The base goes from November into December. The health contribution is then typed one row
    // higher, in October, and must not set off the carrying again: October's base of 0 would wipe
    // out the 90 000.
    console.press({key::right}).type("90000").press({key::enter, key::up}).type("400").press({key::enter, key::esc});
    EXPECT_TRUE(podat_upr(owner, 11));
    EXPECT_EQ(column(&Row::p_upr_pods), "0 0 0 0 0 0 0 0 0 0 90000 90000");
    EXPECT_EQ(column(&Row::ubezp_zdr), "0 0 0 0 0 0 0 0 0 400 0 0");
}

TEST_F(Simplified, FallsBackOnTheBaseOfThreeYearsBefore)
{
    // 2024 has a share but no entries, so the search goes back one more year.
    own(2024);
    first_quarter(2023);
    Money base;
    sees("w roku 2023 wynosil`a"_t).answer("Tak");
    podst2lata(2026, base);
    EXPECT_EQ(base, round2(129'600));
}

TEST_F(Simplified, DeductsTheHealthContributionFrom2022OnlyByChoice)
{
    p_graf = false;
    for (const auto& [year, chosen, sum] :
         {std::tuple{2021, false, "2 750.16"}, {2026, false, "6 000.96"}, {2026, true, "5 383.32"}}) {
        choose(year, {.form = TaxForm::simplified_linear, .zdr_w_kosz = chosen}, 31'584, 270.90);
        console.answer("Ekran").press({key::page_down});
        sees("Suma:  |       3 250.80 |       " + std::string{sum}).press({key::esc});
        EXPECT_TRUE(wydr_pupr(owner, year));
    }
    EXPECT_EQ(podsumy(owner, 2026).tax, round2(12 * 448.5));
}

TEST_F(Simplified, GivesTheHealthContributionItsWorthInTheMonthlyForm)
{
    choose(2026, {.form = TaxForm::simplified_linear, .zdr_w_kosz = true}, 120'000, 1'597.50);
    sees("1 596.47"), sees("1 649.20"), sees("1 900.00").press({key::f3}); // September has 1 320 left of the limit
    // The column shows 1 596.47, but the amount to pay is rounded to 1 596.50.
    accepts_amount("1 596.50").answer("Nie").answer("Nie").press({key::esc});
    EXPECT_TRUE(podat_upr(owner, 1));
    EXPECT_EQ(podsumy(owner, 2026).tax, round2(8 * 1'596.5 + 1'649.2 + 3 * 1'900));

    choose(2022, {.form = TaxForm::simplified_linear, .zdr_w_kosz = true}, 120'000, 1'000);
    // The contributions of January to May use up 5 000 of the limit of 8 700 without lowering the
    // tax. June to August take 19 % of 1 000 each, and September takes 19 % of the last 700.
    EXPECT_EQ(podsumy(owner, 2022).tax, round2(12 * 1'900 - 3 * 190 - 133)); // from June to September
    choose(2025, {.form = TaxForm::simplified, .zdr_w_kosz = true}, 120'000, 1'000);
    // On the scale the choice has no effect: 12 % of 120 000 less 3 600.
    EXPECT_EQ(podsumy(owner, 2025).tax, round2(10'800));
}

TEST_F(Simplified, AndTheMonthlyAdvanceTakeAScaleThatWasOnlyBegunForNone)
{
    qen_data = Date{2027, 1, 20};
    // The editor is left right after the new scale was begun, which stores a single band. Such a
    // scale must count as none.
    console.answer("Tak").press({key::esc});
    Tablica();
    own(2027);
    book({2027, 1, 5}, 60'000, 0);
    chooses("stycze");
    is_told("tabeli podatku dochodowego na rok 2027 !");
    Dekl_m();

    choose(2027, {TaxForm::simplified}, 150'000, 0);
    is_told("Podatek nie be`dzie wyliczony !"_t);
    // The sheet still opens and can be left normally, but the tax isn't computed and F3 leads to a
    // message instead of a payment.
    sees("Nieobliczany").press({key::f3});
    is_told("na rok 2027 !").press({key::esc});
    EXPECT_TRUE(podat_upr(owner, 1));
    EXPECT_EQ(stored_scale(2027).bands.size(), 1u);
}

TEST_F(Simplified, PaysNothingWithoutAScale)
{
    qen_data = Date{2027, 1, 1};
    choose(2027, {TaxForm::simplified}, 150'000, 0);
    is_told("Podatek nie be`dzie wyliczony !"_t);
    sees("Nieobliczany").press({key::f3});
    is_told("na rok 2027 !").press({key::esc});
    EXPECT_TRUE(podat_upr(owner, 1));

    // Without the simplified form there is no sheet to open, and the call fails.
    choose(2027, {}, 0, 0);
    is_told("Dla podatnika: Nowak nie wybrano");
    EXPECT_FALSE(podat_upr(owner, 1));
}

}
