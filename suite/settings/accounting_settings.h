// Settings of full accounting.
#pragma once

#include "suite/parameters.h"

namespace dorva {

// Establishments with common books share one set: that of the establishment that keeps them.
struct BookSettings : SettingSet {
    using SettingSet::SettingSet;
    std::string path(std::string_view przeds, std::string_view zaklad) const override
    {
        return SettingSet::path(przeds, blank(p_wsp()) ? zaklad : std::string_view{p_wsp()});
    }
};

GLOBAL(BookSettings fk, "fk", SettingSet::Scope::establishment); // read by its load() (Ini_fk)

GLOBAL(Setting<int> fk_s_numer, fk, "fk_s_numer", 1);             // journal numbers: 1 yearly, 2 monthly, 3 by hand
GLOBAL(Setting<bool> fk_czystos, fk, "fk_czystos", true);         // warns when a posting changes the side of a settlement account
GLOBAL(Setting<int> fk_koszty, fk, "fk_koszty", 1);               // above 1: amounts are split over cost centres
GLOBAL(Setting<bool> fk_uwz_kor, fk, "fk_uwz_kor", true);         // corrections count in the amounts to pay
GLOBAL(Setting<int> fk_kr_nip, fk, "fk_kr_nip", 1);               // tax numbers: 2 digits only, else 999-999-99-99
GLOBAL(Setting<bool> fk_zdr_mc, fk, "fk_zdr_mc", true);           // health contributions are settled month by month
GLOBAL(Setting<int> fk_kolory, fk, "fk_kolory", 1);               // 1: rows are coloured
GLOBAL(Setting<std::string> fk_imppath, fk, "fk_imppath", ".\\"); // folder of files to import
GLOBAL(Setting<std::string> fk_doddat, fk, "fk_doddat", "Data dodatkowa"); // captions of the additional fields
GLOBAL(Setting<std::string> fk_doduw1, fk, "fk_doduw1", "Uwagi");
GLOBAL(Setting<std::string> fk_doduw2, fk, "fk_doduw2", "Uwagi dod.");
GLOBAL(Setting<std::string> fk_symb_wa, fk, "fk_symb_wa", "   "); // the foreign currency offered beside "PLN"
GLOBAL(Setting<bool> fk_waluta_, fk, "fk_waluta");
inline bool fk_waluta() // accounts are kept in a foreign currency too
{
    return fk_waluta_() && !blank(fk_symb_wa());
}

// Kept for the accounting program
GLOBAL(Setting<int> fk_zera, fk, "fk_zera", 1);
GLOBAL(Setting<int> fk_data_pl, fk, "fk_data_pl", 14);
GLOBAL(Setting<int> fk_krag_g, fk, "fk_krag_g", 3);
GLOBAL(Setting<int> fk_rozrach, fk, "fk_rozrach", 1);
GLOBAL(Setting<int> fk_przeciw, fk, "fk_przeciw", 1);
GLOBAL(Setting<int> fk_regula, fk, "fk_regula", 1);
GLOBAL(Setting<bool> fk_syntety, fk, "fk_syntety", true);
GLOBAL(Setting<bool> fk_zbilans, fk, "fk_zbilans", true);
GLOBAL(Setting<int> fk_d_zaksi, fk, "fk_d_zaksi", 1);
GLOBAL(Setting<int> fk_jaka_wa, fk, "fk_jaka_wa", 1);
GLOBAL(Setting<int> fk_zaokrag, fk, "fk_zaokrag", 1);
GLOBAL(Setting<int> fk_rodzaj, fk, "fk_rodzaj", 1);
GLOBAL(Setting<int> fk_delroz, fk, "fk_delroz", 2);
GLOBAL(Setting<bool> fk_podsum, fk, "fk_podsum", true);
GLOBAL(Setting<int> fk_k_dekre, fk, "fk_k_dekre", 25);
GLOBAL(Setting<int> fk_dodpol, fk, "fk_dodpol", 2);
GLOBAL(Setting<bool> fk_uwagifk, fk, "fk_uwagifk");
GLOBAL(Setting<int> fk_przelc2, fk, "fk_przelc2", 1);
GLOBAL(Setting<Date> fk_dat_zaz, fk, "fk_dat_zaz");
GLOBAL(Setting<bool> fk_nrszabl, fk, "fk_nrszabl");
GLOBAL(Setting<int> fk_podp_nr, fk, "fk_podp_nr", 1);
GLOBAL(Setting<std::string> fk_p[10],
       // pictures of account numbers
       {fk, "fk_p0", "9XX-XXX-XX-XX-XXXX"}, {fk, "fk_p1", "9XX-XXX-XX-XX-XXXX"}, {fk, "fk_p2", "9XX-XXX-XX-XX-XXXX"},
       {fk, "fk_p3", "9XX-XXX-XX-XX-XXXX"}, {fk, "fk_p4", "9XX-XXX-XX-XX-XXXX"}, {fk, "fk_p5", "9XX-XXX-XX-XX-XXXX"},
       {fk, "fk_p6", "9XX-XXX-XX-XX-XXXX"}, {fk, "fk_p7", "9XX-XXX-XX-XX-XXXX"}, {fk, "fk_p8", "9XX-XXX-XX-XX-XXXX"},
       {fk, "fk_p9", "9XX-XXX-XX-XX-XXXX"});

// What was chosen last.
GLOBAL(BookSettings ofk, "fk", SettingSet::Scope::establishment, ".mmm");

GLOBAL(Setting<std::string> ofk_opis, ofk, "ofk_opis", "   0"); // event description of automatic postings

}
