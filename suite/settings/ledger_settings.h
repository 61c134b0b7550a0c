// Settings of the revenue-and-expense book, and how tax declarations are printed.
#pragma once

#include "suite/parameters.h"

namespace dorva {

GLOBAL(Setting<std::string> _path_dorva, session, "_path_dorva"); // where a host outside the suite finds the suite's data

struct LedgerSettings : SettingSet {
    using SettingSet::SettingSet;
    std::string path(std::string_view przeds, std::string_view zaklad) const override
    {
        const std::string own = SettingSet::path(przeds, zaklad);
        return own.empty() ? own : _path_dorva() + own;
    }
};

GLOBAL(LedgerSettings kk, "kk", SettingSet::Scope::establishment);

GLOBAL(Setting<bool> kk_uprzywi, kk, "kk_uprzywi");       // the book takes entries of a month before the last one is closed
GLOBAL(Setting<int> kk_kolory, kk, "kk_kolory", 1);       // 1: rows are coloured
GLOBAL(Setting<int> kk_kr_nip, kk, "kk_kr_nip", 1);       // tax numbers: 2 digits only, else 999-999-99-99
GLOBAL(Setting<bool> kk_uwz_kor, kk, "kk_uwz_kor", true); // corrections count in the amounts to pay
GLOBAL(Setting<bool> kk_zdr_mc, kk, "kk_zdr_mc");         // health contributions are settled month by month

// Vehicles
GLOBAL(Setting<int> kk_typ_dow, kk, "kk_typ_dow", 2); // document types in their forms
GLOBAL(Setting<int> kk_dr_typ_, kk, "kk_dr_typ_", 2); // document types on the printed statement of costs
GLOBAL(Setting<int> kk_kontrah, kk, "kk_kontrah", 1); // contractors on it
GLOBAL(Setting<int> kk_adjust, kk, "kk_adjust", 3);   // alignment of its texts

// Kept for the program that shows and prints the book
GLOBAL(Setting<int> kk_podp_nr, kk, "kk_podp_nr", 2);
GLOBAL(Setting<int> kk_d_kontr, kk, "kk_d_kontr", 70);
GLOBAL(Setting<int> kk_d_adres, kk, "kk_d_adres", 30);
GLOBAL(Setting<int> kk_d_opis, kk, "kk_d_opis", 40);
GLOBAL(Setting<int> kk_uwagi, kk, "kk_uwagi", 23);
GLOBAL(Setting<bool> kk_lamac, kk, "kk_lamac", true);
GLOBAL(Setting<int> kk_szablon, kk, "kk_szablon", 1);
GLOBAL(Setting<int> kk_ks_jedn, kk, "kk_ks_jedn", 2);
GLOBAL(Setting<int> kk_rozrach, kk, "kk_rozrach", 1);
GLOBAL(Setting<int> kk_zapl, kk, "kk_zapl", 14);
GLOBAL(Setting<int> kk_kasa, kk, "kk_kasa", 1);
GLOBAL(Setting<int> kk_kolej, kk, "kk_kolej", 1);
GLOBAL(Setting<int> kk_przenum, kk, "kk_przenum", 1);
GLOBAL(Setting<bool> kk_korekta, kk, "kk_korekta");
GLOBAL(Setting<bool> kk_sum_inw, kk, "kk_sum_inw");
GLOBAL(Setting<int> kk_numer, kk, "kk_numer", 15);
GLOBAL(Setting<int> kk_spr_obc, kk, "kk_spr_obc", 1);
GLOBAL(Setting<bool> kk_dr_repr, kk, "kk_dr_repr");
GLOBAL(Setting<Date> kk_dat_zaz, kk, "kk_dat_zaz");
GLOBAL(Setting<bool> kk_bad_odl, kk, "kk_bad_odl");
GLOBAL(Setting<int> kk_d_opbad, kk, "kk_d_opbad", 23);
GLOBAL(Setting<bool> kk_okr_obc, kk, "kk_okr_obc", true);
GLOBAL(Setting<int> kk_margin, kk, "kk_margin");
// Its first and last column of amounts, and counts of columns
inline constexpr int first_f = 6, last_f = 13, ile_pol_num = last_f - first_f + 2, ile_pol_n1 = ile_pol_num + 1,
                     ile_pol_razem = ile_pol_num + 7, ile_pol_r1 = ile_pol_n1 + 8;

// What was chosen last.
GLOBAL(LedgerSettings okk, "kk", SettingSet::Scope::establishment, ".mmm");

GLOBAL(Setting<std::string> okk_auto, okk, "okk_auto", "   0");       // event description of vehicle costs
GLOBAL(Setting<std::string> okk_wyposaz, okk, "okk_wyposaz", "   0"); // of equipment

// Printing of the income-tax advance declarations (PIT-5), for all enterprises. Its load() reads it (ini_pit5).
GLOBAL(SettingSet kkk, "par_ks", SettingSet::Scope::installation);

GLOBAL(Setting<int> kkk_bold, kkk, "kkk_bold", 1);          // data: 1 normal, 2 bold
GLOBAL(Setting<int> kkk_justuj, kkk, "kkk_justuj", 1);      // texts: 1 centred, 2 right, 3 left
GLOBAL(Setting<bool> kkk_korekt, kkk, "kkk_korekt");        // the figures can be corrected before printing
GLOBAL(Setting<bool> kkk_pit5st, kkk, "kkk_pit5st");        // the page to print is asked for
GLOBAL(Setting<int> kkk_pitsza, kkk, "kkk_pitsza", 1);      // amounts: 1 in groups of digits, 2 without them
GLOBAL(Setting<bool> kkk_xi_xii, kkk, "kkk_xi_xii");        // November's declaration includes what is due for December
GLOBAL(Setting<int> kkk_rodzgd, kkk, "kkk_rodzgd", 1);      // graphic printers: 1 onto a ready form, 2 the whole form
GLOBAL(Setting<std::string> kkk_cfggdi, kkk, "kkk_cfggdi"); // their configuration file in the folder "exe"; empty: the default

}
