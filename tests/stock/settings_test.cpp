/*
 * Checks how Ini_sp corrects stored settings: each case writes one raw value to the settings file,
 * loads it and compares what was taken, such as "Faktura" cut to "Fak".
 */
#include "tests/stock/sales_program.h"

namespace {

using SalesSettings = SalesProgram;

TEST_F(SalesSettings, PutStoredValuesRight)
{
    const struct {
        AnySetting& setting;
        SettingValue stored, taken;
    } cases[]{
        {sp_podp_fa, "F", "F  "},    {sp_podp_fa, "Faktura", "Fak"}, {sp_podp_ru, 5.0, "Ru "}, {sp_podp_fo, "F", "F"},
        {sp_jm, "kg", "kg        "}, {sp_kodp_un, true, 3.0},        {sp_kodp_un, 4.0, 1.0},   {sp_kodp_un, 2.0, 2.0},
        {sp_cz_kres, true, 1.0},     {sp_cz_kres, 0.0, 0.0},         {sp_cz_kres, "1", 2.0},   {sp_ceny, "tak", true},
        {sp_ceny, false, false},     {sp_st_4, "jutro", Date{}},     {sp_axiscom, 2.0, 0.0},
    };
    ASSERT_TRUE(sp.save());
    for (const auto& [setting, stored, taken] : cases) {
        ASSERT_TRUE(write_values(sp.path(p_przds(), p_zkld()), {{setting.name(), stored}}));
        Ini_sp(p_przds(), p_zkld());
        EXPECT_EQ(setting.stored(), taken) << setting.name();
    }
    // Called without arguments, Ini_sp leaves sp_axiscom at 1, although the last case had just
    // been taken as 0.
    Ini_sp();
    EXPECT_EQ(sp_axiscom(), 1);
}

}
