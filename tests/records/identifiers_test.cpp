/*
 * Checks the validation and display of Polish identifiers (NIP, REGON, PESEL) and bank accounts.
 * The pure checks run from tables of cases. The functions that ask the user run against a scripted
 * console, where each wrong number needs its keys queued in advance and a right one must consume
 * none. Settings decide how strict the checks are and how a NIP is written, so tests that change
 * them do so through guards or set them anew for each case.
 */
#include "records/identifiers.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/table/transaction.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

TEST(Identifiers, AreRightOrWrong)
{
    struct Case {
        // A pointer to the check, so that four kinds of number share one table and one loop.
        bool (*check)(std::string_view);
        std::string_view number;
        bool right;
    };
    // For 5260250274 the weighted sum of the first nine digits is 169, which leaves 4 modulo 11,
    // the last digit. For 526000100 it is 87, which leaves 10, so no tenth digit can be right. In
    // a PESEL the month carries the century: 22 is February of the 2000s, and 21 with year 99 is
    // January 2099.
    const Case cases[] = {
        {nip_is_right, "5260250274", true},
        {nip_is_right, "526-025-02-74", true},
        {nip_is_right, "PL 526/025\\02_74", true},
        {nip_is_right, "DE1", true},         // a foreign number is not checked
        {nip_is_right, "5260250275", false}, // check digit
        {nip_is_right, "5260001000", false}, // remainder 10, which no digit can equal
        {nip_is_right, "526O250274", false}, // a letter
        {nip_is_right, "526025027", false},
        {nip_is_right, "pl5260250274", false},
        {nip_is_right, "", false},

        {regon_is_right, "1234562", true},
        {regon_is_right, "123-456-785", true},
        {regon_is_right, "12345678512347", true},
        {regon_is_right, "123456786", false},
        {regon_is_right, "12345678512348", false}, // the unit's own check digit
        {regon_is_right, "12345678612347", false}, // that of its firm
        {regon_is_right, "12345678", false},
        {regon_is_right, "", false},

        {pesel_is_right, "44051401359", true},
        {pesel_is_right, " 02270803624 ", true},
        {pesel_is_right, "04222912347", true},  // 29 February 2004
        {pesel_is_right, "02222912343", false}, // 29 February 2002
        {pesel_is_right, "44131401350", false}, // month 13
        {pesel_is_right, "99210100015", false}, // 2099
        {pesel_is_right, "44051401358", false},
        {pesel_is_right, "440514-01359", false},
        {pesel_is_right, "", false},

        {account_is_right, "61109010140000071219812874", true},
        {account_is_right, " 61 1090 1014 0000 0712 1981 2874 ", true},
        {account_is_right, "pl61 1090 1014 0000 0712 1981 2874", true},
        {account_is_right, "DE89 3704 0044 0532 0130 00", true},
        {account_is_right, "NL91 ABNA 0417 1643 00", true},
        {account_is_right, "DE88 3704 0044 0532 0130 00", false},
        {account_is_right, "62109010140000071219812874", false},
        {account_is_right, "6110901014000007121981287", false},
        {account_is_right, "", false},
    };
    for (const Case& one : cases)
        EXPECT_EQ(one.check(one.number), one.right) << one.number;
}

TEST(Identifiers, AnAccountHasOnePlainForm)
{
    // Blanks, dashes, dots and a PL prefix in either case are dropped, so one account typed in
    // different ways compares equal.
    for (const char* typed :
         {" 61 1090 1014 0000 0712 1981 2874 ", "pl61-1090-1014-0000-0712-1981-2874", "61.10901014.0000071219812874"}) {
        EXPECT_EQ(plain_account(typed), "61109010140000071219812874");
        EXPECT_TRUE(czy_iban(typed));
    }
    // czy_iban accepts none of these: a blank, a domestic number of another layout, or an account
    // with the prefix HU.
    for (const char* other : {"", "10901014-123456-27", "HU42 1177 3016 1111 1018 0000 0000"})
        EXPECT_FALSE(czy_iban(other)) << other;
}

TEST(Identifiers, AreShownInTheFormOfTheProgram)
{
    struct Case {
        // An empty polish or eu column means that the function returns only blanks. A foreign
        // number therefore has no Polish form, and a Polish one without its prefix has no EU form.
        std::string_view stored, polish, digits, eu, country;
        bool in_eu_form = false;
    };
    const Case cases[] = {
        {"123-456-78-90", "123-456-78-90", "1234567890", "", "Polska"},
        {"1234567890", "1234567890", "1234567890", "", "Polska"},
        {"PL 123-456-78-90", "123-456-78-90", "1234567890", "PL 1234567890", "Polska", true},
        {"DE123456789", "", "", "DE 123456789", "Niemcy", true},
        {"AT U12345678", "", "", "AT U12345678", "Austria"},
        {"XI 123-456-789", "", "", "XI 123456789", "Wielka Brytania", true},
        {"", "", "", "", "Polska"},
    };
    // The settlement settings have to stay loaded for the whole loop, which switches rr_kr_nip.
    const Loaded settlements{rr};
    for (const Case& one : cases) {
        // Set anew in each round, because the previous one ended with 2. With 1 a Polish NIP gets
        // its dashes, with 2 only digits.
        rr_kr_nip = 1;
        EXPECT_EQ(daj_nip(one.stored), fit(one.polish, 13));
        EXPECT_EQ(daj_nip_ue(one.stored), fit(one.eu, 15));
        // Prefers the Polish form and falls back to the EU one where that is empty.
        EXPECT_EQ(trim(_daj_NIP_(one.stored)), one.polish.empty() ? one.eu : one.polish);
        EXPECT_EQ(NIP_kraj(one.stored), one.country);
        EXPECT_EQ(czyNipUE(one.stored), one.in_eu_form) << one.stored;
        rr_kr_nip = 2;
        EXPECT_EQ(daj_nip(one.stored), fit(one.digits, 13));
    }
    EXPECT_EQ(NIP_kod_kraju("FR12345678901"), "FR");
}

TEST(Identifiers, AWrongNumberStaysOnlyWhenTheUserSaysSo)
{
    ScriptedConsole console;
    // No keys are queued yet, so none of these may ask; the empty NIP passes only because of its
    // mode.
    EXPECT_TRUE(vRegon("12345678512347") && vPesel("44051401359") && vNip("", WrongNumber::empty_or_asked));

    console.press({key::enter}); // the answer offered is no
    EXPECT_FALSE(vNip(""));
    console.press({key::left, key::enter});
    EXPECT_TRUE(vRegon("12345678612347"));
    // Here Enter merely closes the message: with refused the user has no say.
    console.press({key::enter});
    EXPECT_FALSE(vPesel("1", WrongNumber::refused));
    EXPECT_TRUE(console.finished());

    // Each guard restores its setting at the end of the test. With the checks off, wrong numbers
    // pass without a question.
    const Temporarily nip{p_kontrnip, false}, regon{p_kontrreg, false}, pesel{p_kontrpes, false};
    EXPECT_TRUE(vNip("1") && vRegon("1") && vPesel("1"));
}

TEST(BankAccounts, AreCheckedAsTheInstallationSays)
{
    struct Case {
        // 0 checks nothing, 1 accepts a blank account, and 2 rejects it.
        int setting;
        std::string_view account;
        std::string_view told; // nothing: accepted
    };
    // The first fault found is the one told. Positions count every character, so the dash in
    // 61-1090 is number 3. In 1090 1015 the branch digits weigh 76, which calls for a 4 and not a
    // 5; the overall sum fails too, but the branch is reported first.
    const Case cases[] = {
        {0, "x", ""},
        {1, "   ", ""},
        {2, "   ", "Bl`e`dna suma kontrolna!"_t},
        {1, "61 1090 1014 0000 0712 1981 2874", ""},
        {1, "61-1090 1014 0000 0712 1981 2874", "Znak nr 3 powinien byc` cyfra`!"_t},
        {1, "61 1090 1015 0000 0712 1981 2874", "Niepoprawny numer oddzial`u banku!"_t},
        {1, "62 1090 1014 0000 0712 1981 2874", "Bl`e`dna suma kontrolna!"_t},
        {1, "?61", "dwo`ch liter!"_t},
    };
    for (const Case& one : cases) {
        const Temporarily setting{p_kontospr, one.setting};
        ScriptedConsole console;
        if (!one.told.empty())
            console.look([&] { EXPECT_TRUE(console.shows(one.told)) << one.account; }).press({key::enter});
        EXPECT_EQ(sprkonto(one.account), one.told.empty()) << one.account;
        // An accepted account has no keys queued, and a refused one must use up its single Enter.
        EXPECT_TRUE(console.finished());
    }
}

TEST(BankAccounts, OneOfARecordIsTaken)
{
    Installation installation;
    table::Kontrahe contractor;
    contractor.detach();
    contractor.clear();
    // Without any account a value still comes back, with a blank number; only leaving the list
    // gives none.
    EXPECT_EQ(Wyb_bank(contractor, "").value().konto, "");

    contractor.konto[3] = "333";
    EXPECT_EQ(Wyb_bank(contractor, "").value().konto, "333"); // the only one

    // A second account makes the choice necessary. The 37 characters of this name appear as the
    // first 33 and three dots.
    contractor.bank = "Bank o nazwie dl`ugiej na 37 znako`w ok"_t;
    contractor.konto = "111";
    ScriptedConsole& console = installation.console;
    console.look([&] { EXPECT_TRUE(console.shows("Bank o nazwie dl`ugiej na 37 znako`..."_t)); }).press({key::down, key::enter});
    EXPECT_EQ(Wyb_bank(contractor, "Wybierz bank dla kontrahenta").value().konto, "333");
    console.press({key::esc});
    EXPECT_FALSE(Wyb_bank(contractor, "Wybierz bank dla kontrahenta"));
}

TEST(Identifiers, GiveThePictureOfANip)
{
    // The picture follows the form in which the number is stored: dashes stay, bare digits fill
    // the 13 places of the field, and the EU form takes 15 characters of any kind.
    EXPECT_EQ(daj_nip("PL 526-025-02-74", {.picture = true}), "999-999-99-99");
    EXPECT_EQ(daj_nip("5260250274", {.picture = true}), "9999999999999");
    EXPECT_EQ(daj_nip("DE1", {.picture = true, .eu = true}), std::string(15, 'X'));
}

}
}
