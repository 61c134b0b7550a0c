#include "suite/settings/accounting_settings.h"
#include "suite/settings/program_options.h"
#include "suite/settings/settlement_settings.h"

#include "platform/files/files.h"
#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct ModuleSettings : testing::Test {
    ModuleSettings()
    {
        set_enterprise_folder([](std::string_view) { return std::string{"P\\"}; });
        make_folders("P\\" + std::string{settings_folder});
    }
    ~ModuleSettings()
    {
        // What stays loaded here would decide the outcome of the next test, as
        // nip_is_digits_only() depends on which sets are loaded.
        for (SettingSet* set : std::initializer_list<SettingSet*>{&rr, &fk, &ofk})
            set->release();
        p_wsp.reset();
    }
    MainFolder main;
};

}

TEST_F(ModuleSettings, HaveNamesThatAreNeverBlank)
{
    // A name of blanks only counts as not given and yields the default folder. The number is
    // stored as 7.0 and read back as a whole 7.
    write_values(rr.path("   1", "0"), {{"rr_przel_k", "   "}, {"rr_przel_n", "bank.txt"}, {"rr_fk", 7.0}});
    rr.load("   1", "0");
    EXPECT_EQ(rr_przel_k(), "PRZELEWY\\");
    EXPECT_EQ(rr_przel_n(), "bank.txt");
    EXPECT_EQ(rr_fk(), 7);
}

TEST_F(ModuleSettings, OfCommonBooksAreThoseOfTheEstablishmentThatKeepsThem)
{
    p_wsp = "1";
    // A file name is made of the set, the enterprise with underscores for blanks, and the
    // establishment: "   5" and "1" give fk___51. The accounting sets follow p_wsp, while rr stays
    // with its own establishment 3.
    EXPECT_EQ(fk.path("   5", "3"), "P\\" + std::string{settings_folder} + "\\fk___51.mem");
    EXPECT_EQ(ofk.path("   5", "3"), "P\\" + std::string{settings_folder} + "\\fk___51.mmm");
    EXPECT_EQ(rr.path("   5", "3"), "P\\" + std::string{settings_folder} + "\\rr___53.mem");
}

TEST_F(ModuleSettings, KeepAccountsInAForeignCurrencyOnlyWhenItIsNamed)
{
    for (const auto& [currency, kept] : {std::pair{"   ", false}, std::pair{"EUR", true}}) {
        // The switch is on in both files; with a blank currency it must still read as off.
        write_values(fk.path("   1", "0"), {{"fk_waluta", true}, {"fk_symb_wa", currency}});
        fk.load("   1", "0");
        EXPECT_EQ(fk_waluta(), kept) << currency;
    }
}

TEST_F(ModuleSettings, TellTheFormOfTaxNumbersByTheFirstSetThatIsLoaded)
{
    EXPECT_FALSE(nip_is_digits_only());
    rr.load("   1", "0");
    rr_kr_nip = 2;
    EXPECT_TRUE(nip_is_digits_only());
    // fk is asked before rr although it was loaded later: "first" means the fixed order of the
    // sets, not the order of loading.
    fk.load("   1", "0"); // a function needs it for a moment
    EXPECT_FALSE(nip_is_digits_only());
}
