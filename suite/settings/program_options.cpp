/*
 * Answers three questions about options from one table that points at the settings of the
 * programs. Colours and corrections follow the program named by qenconfig, the form of tax numbers
 * the first loaded set. The table holds references and pointers, so a call sees the settings as
 * they are at that moment.
 */
#include "suite/settings/program_options.h"

#include "suite/program.h"
#include "suite/settings/accounting_settings.h"
#include "suite/settings/ledger_settings.h"
#include "suite/settings/other_settings.h"
#include "suite/settings/sales_settings.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>
#include <array>

namespace dorva {

namespace {

struct Options {
    std::string_view program;
    const SettingSet& set;
    const Setting<int>& nip_form;
    const Setting<int>* colours;      // none: rows stay plain
    const Setting<bool>* corrections; // none: they count
};

// The order matters to nip_is_digits_only(): with sp and rr both loaded, sp_kr_nip decides even
// while settlements runs. CRM has no row, so it gets plain rows and counted corrections.
const std::array<Options, 8> options{{
    {program::sales, sp, sp_kr_nip, &sp_kolory, &sp_uwz_kor},
    {program::vat, vv, vv_kr_nip, nullptr, &vv_uwz_kor},
    {program::accounting, fk, fk_kr_nip, &fk_kolory, &fk_uwz_kor},
    {program::ledger, kk, kk_kr_nip, &kk_kolory, &kk_uwz_kor},
    {program::supervisor, nn, nn_kr_nip, &nn_kolory, nullptr},
    {program::settlements, rr, rr_kr_nip, &rr_kolory, &rr_uwz_kor},
    {program::assets, srt, srt_kr_nip, nullptr, nullptr},
    {program::flat_rate, ryc, ryc_kr_nip, &ryc_kolory, nullptr},
}};

const Options* of_running_program()
{
    const auto found = std::ranges::find(options, std::string_view{qenconfig()}, &Options::program);
    return found != options.end() ? &*found : nullptr;
}

}

bool rows_are_coloured()
{
    const Options* own = of_running_program();
    return own && own->colours && (*own->colours)() == 1;
}

bool corrections_count()
{
    const Options* own = of_running_program();
    return !own || !own->corrections || (*own->corrections)();
}

bool nip_is_digits_only()
{
    // The first set that is loaded tells, be it that of the running program or one that a function needs.
    const auto loaded = std::ranges::find_if(options, [](const Options& each) { return each.set.loaded(); });
    // With no set loaded the answer is false, the form with hyphens.
    return loaded != options.end() && loaded->nip_form() == 2;
}

}
