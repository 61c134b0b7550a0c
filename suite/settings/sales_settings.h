// Settings of the sales-and-stock program.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

GLOBAL(SettingSet sp, "sp", SettingSet::Scope::establishment);
// Shares the name "sp" and the scope with the set above, so Ini_sp() can load both with the same
// arguments; the extension tells them apart. Each setting below names one of the two as its first
// argument, so both have to be declared before them.
GLOBAL(SettingSet osp, "sp", SettingSet::Scope::establishment, ".mmm"); // the last answers of its screens

// Loads both sets of an establishment; without one they get their defaults. The sets check and release themselves (Test_Ini_Sp,
// Sp_release).
void Ini_sp(std::string_view przeds = {}, std::string_view zaklad = {});

// A setting whose stored value is put right before it is taken.
template <class T> class Repaired : public Setting<T> {
public:
    using Repair = SettingValue (*)(const SettingValue&);
    // The default goes to the base as declared, without passing through repair, so it must already
    // have the repaired form: "Fa " is written with its three characters. A null repair is not
    // allowed, since restore() calls it unchecked.
    Repaired(SettingSet& set, std::string_view name, typename Setting<T>::Default declared, Repair repair) noexcept
        : Setting<T>{set, name, declared}, repair_{repair}
    {
    }
    using Setting<T>::operator=;
    // Virtual, so code that knows only Setting<T> gets the repair too. The base takes what repair
    // returns, so that has to be of a kind that suits T: for an int option, a double.
    void restore(const SettingValue& value) override { Setting<T>::restore(repair_(value)); }

private:
    // A plain function pointer: an instance such as repair::fitted_to<10> fits, its numbers fixed
    // at compile time, but a lambda with captures does not.
    Repair repair_;
};

namespace repair {

// Passes a string through fit() with the width given as template argument. A value of another type
// goes on unchanged, for the base to deal with.
template <std::size_t width> SettingValue fitted_to(const SettingValue& value)
{
    const auto* text = std::get_if<std::string>(&value);
    return text ? fit(*text, width) : value;
}

// Keeps a flag as it is, be it true or false, and turns a value of any other type into true, even
// the number 0.
inline SettingValue flag_or_true(const SettingValue& value)
{
    return std::holds_alternative<bool>(value) ? value : true;
}

// A numbered option that older files hold as a flag. A number out of range counts as false.
template <int least, int most, int if_true, int if_false> SettingValue option(const SettingValue& value)
{
    // Both ends belong to the range, and a number within it goes on untouched: with option<1, 3,
    // 3, 1> a stored 2 stays 2, and 2.5 stays 2.5.
    if (const auto* number = std::get_if<double>(&value); number && *number >= least && *number <= most)
        return value;
    // Reached by flags, numbers out of range and other types. Variants are equal only if they hold
    // the same alternative, so just a true flag gives if_true: with option<1, 3, 3, 1> true
    // becomes 3, while false, 7 and a text become 1. The cast makes the result a double, the kind
    // in which a stored number arrives.
    return static_cast<double>(value == SettingValue{true} ? if_true : if_false);
}

}

GLOBAL(Setting<bool> sp_stawki, sp, "sp_stawki", true);   // goes with a VAT letter when a price is turned from gross to net
GLOBAL(Setting<int> sp_lmargin, sp, "sp_lmargin", 0);     // left margin of printouts
GLOBAL(Setting<int> sp_st_1, sp, "sp_st_1", 3);           // stock snapshots: 1 none, 3 without a question, else after one
GLOBAL(Setting<int> sp_st_2, sp, "sp_st_2", 1);           // they are due 1 daily, 2 weekly, 3 monthly, else never
// sp_st_2 decides how this is read: when that is 2, a value of 1 means Monday; when it is 3, the
// first of the month.
GLOBAL(Setting<int> sp_st_3, sp, "sp_st_3", 1);           // on this day of the week (1 is Monday) or of the month
GLOBAL(Setting<Date> sp_st_4, sp, "sp_st_4");             // and only after this day
GLOBAL(Setting<Date> sp_st_5, sp, "sp_st_5");             // the last day for which no snapshot is owed any more
GLOBAL(Setting<int> sp_filt_me, sp, "sp_filt_me", 1);     // 2: every station has its own marking of warehouses
// rows_are_coloured() tests for exactly 1 while the sales program runs, so another number, even 2,
// leaves the rows plain.
GLOBAL(Setting<int> sp_kolory, sp, "sp_kolory", 1);       // 1: the shared lists show their status colours
// Ini_sp() sets this to 0 after loading whenever it is given an establishment, so a stored port
// does not outlast that call. Without an establishment the default 1 stays.
GLOBAL(Setting<int> sp_axiscom, sp, "sp_axiscom", 1);     // port of the weighing scale; 0 none
// Once sp is loaded, nip_is_digits_only() takes this value before that of another program, because
// sales stands first in its table.
GLOBAL(Setting<int> sp_kr_nip, sp, "sp_kr_nip", 1);       // form of tax numbers, as rr_kr_nip
GLOBAL(Setting<bool> sp_uwz_kor, sp, "sp_uwz_kor", true); // corrections count in the amounts to pay, as rr_uwz_kor

GLOBAL(Repaired<std::string> sp_jm, sp, "sp_jm", "          ", repair::fitted_to<10>); // unit of measure
// The declared false and the repair differ on purpose of use: a stored flag is kept, but a stored
// value that is no flag gives true, not the default.
GLOBAL(Repaired<bool> sp_ceny, sp, "sp_ceny", false, repair::flag_or_true); // a material has a stock card for each purchase price
GLOBAL(Repaired<std::string> sp_podp_fa, sp, "sp_podp_fa", "Fa ", repair::fitted_to<3>); // symbol of a document type
GLOBAL(Repaired<std::string> sp_podp_ru, sp, "sp_podp_ru", "Ru ", repair::fitted_to<3>); // symbol of a document type
// Keeps 1 to 3; an old true becomes 3 and an old false 1. A number out of range, such as 4, also
// gives 1, which is the default.
GLOBAL(Repaired<int> sp_kodp_un, sp, "sp_kodp_un", 1, repair::option<1, 3, 3, 1>);
// Here 0 is a valid choice, so 0 to 4 are kept. An old true becomes 1; an old false becomes 2, as
// do 5 and -1, and 2 is also the default.
GLOBAL(Repaired<int> sp_cz_kres, sp, "sp_cz_kres", 2, repair::option<0, 4, 1, 2>);

// The library only keeps the rest; their meaning lies with the program that issues the documents.
GLOBAL(Setting<std::string> osp_opis, osp, "osp_opis", "   0");
// The quoted name is an argument of its own, which the compiler does not compare with the
// identifier: a slip in one of them still compiles.
GLOBAL(Setting<bool> sp_waski, sp, "sp_waski", false);
GLOBAL(Setting<bool> sp_dwa, sp, "sp_dwa", false);
// An int, not a flag: used directly as a condition, 1 and 2 would both be true, so a reader has to
// compare it with the number meant.
GLOBAL(Setting<int> sp_rozr, sp, "sp_rozr", 2);
GLOBAL(Setting<bool> sp_kontrol, sp, "sp_kontrol", true);
GLOBAL(Setting<int> sp_ksieg, sp, "sp_ksieg", 2);
GLOBAL(Setting<int> sp_kspr, sp, "sp_kspr", 2);
GLOBAL(Setting<int> sp_num, sp, "sp_num", 2);
GLOBAL(Setting<int> sp_ilosc, sp, "sp_ilosc", 0);
GLOBAL(Setting<int> sp_kopii, sp, "sp_kopii", 2);
GLOBAL(Setting<int> sp_data, sp, "sp_data", 0);
// 0.01 has no exact binary form, so a test for equality on results computed with it can fail.
GLOBAL(Setting<double> sp_zaokr, sp, "sp_zaokr", 0.01);
// Can hold a fraction although the default is written as a whole number; reading it into an int
// would cut the fraction off.
GLOBAL(Setting<double> sp_narzut, sp, "sp_narzut", 1);
GLOBAL(Setting<int> sp_vat, sp, "sp_vat", 2);
GLOBAL(Setting<int> sp_vatpr, sp, "sp_vatpr", 2);
GLOBAL(Setting<double> sp_z_cen, sp, "sp_z_cen", 0.01);
GLOBAL(Setting<bool> sp_str, sp, "sp_str", false);
GLOBAL(Setting<bool> sp_netto, sp, "sp_netto", true);
GLOBAL(Setting<bool> sp_na_rozr, sp, "sp_na_rozr", false);
GLOBAL(Setting<int> sp_fk, sp, "sp_fk", 2);
GLOBAL(Setting<bool> sp_dodfk, sp, "sp_dodfk", true);
GLOBAL(Setting<int> sp_fkpr, sp, "sp_fkpr", 2);
GLOBAL(Setting<bool> sp_dodpr, sp, "sp_dodpr", true);
GLOBAL(Setting<int> sp_kontr, sp, "sp_kontr", 1);
GLOBAL(Setting<int> sp_cena_sp, sp, "sp_cena_sp", 1);
GLOBAL(Setting<double> sp_c1, sp, "sp_c1", 0);
GLOBAL(Setting<double> sp_c2, sp, "sp_c2", 0);
GLOBAL(Setting<double> sp_c3, sp, "sp_c3", 0);
GLOBAL(Setting<bool> sp_paliwa, sp, "sp_paliwa", false);
GLOBAL(Setting<bool> sp_prosto, sp, "sp_prosto", false);
GLOBAL(Setting<bool> sp_uj_stan, sp, "sp_uj_stan", false);
GLOBAL(Setting<bool> sp_brutto, sp, "sp_brutto", false);
GLOBAL(Setting<int> sp_vat_zk, sp, "sp_vat_zk", 1);
GLOBAL(Setting<int> sp_cfk, sp, "sp_cfk", 1);
GLOBAL(Setting<int> sp_kasa, sp, "sp_kasa", 1);
GLOBAL(Setting<bool> sp_ktora, sp, "sp_ktora", true);
GLOBAL(Setting<bool> sp_bon, sp, "sp_bon", false);
GLOBAL(Setting<bool> sp_format, sp, "sp_format", true);
GLOBAL(Setting<bool> sp_minim, sp, "sp_minim", false);
GLOBAL(Setting<std::string> sp_pict, sp, "sp_pict", "XXXXXXXXXXXXX");
GLOBAL(Setting<int> sp_j_data, sp, "sp_j_data", 1);
GLOBAL(Setting<bool> sp_net_zak, sp, "sp_net_zak", true);
GLOBAL(Setting<bool> sp_bonifki, sp, "sp_bonifki", true);
GLOBAL(Setting<int> sp_speqzak, sp, "sp_speqzak", 2);
GLOBAL(Setting<bool> sp_czy_br, sp, "sp_czy_br", false);
GLOBAL(Setting<int> sp_fktowar, sp, "sp_fktowar", 1);
GLOBAL(Setting<int> sp_prz_gru, sp, "sp_prz_gru", 1);
GLOBAL(Setting<bool> sp_pkwiu, sp, "sp_pkwiu", true);
GLOBAL(Setting<int> sp_rozr_da, sp, "sp_rozr_da", 1);
// A text: its default is the character 0, not the number zero, and it is not blank either.
GLOBAL(Setting<std::string> sp_zn_ceny, sp, "sp_zn_ceny", "0");
GLOBAL(Setting<int> sp_rodz_ce, sp, "sp_rodz_ce", 1);
GLOBAL(Setting<int> sp_wtor_fa, sp, "sp_wtor_fa", 2);
GLOBAL(Setting<int> sp_wtor_pr, sp, "sp_wtor_pr", 2);
GLOBAL(Setting<bool> sp_tow_wt, sp, "sp_tow_wt", false);
GLOBAL(Setting<bool> sp_end_zer, sp, "sp_end_zer", false);
GLOBAL(Setting<int> sp_opak_zw, sp, "sp_opak_zw", 0);
GLOBAL(Setting<int> sp_spr_obc, sp, "sp_spr_obc", 0);
GLOBAL(Setting<int> sp_il_jm, sp, "sp_il_jm", 1);
GLOBAL(Setting<int> sp_fkdataz, sp, "sp_fkdataz", 1);
GLOBAL(Setting<int> sp_upust, sp, "sp_upust", 1);
GLOBAL(Setting<int> sp_kkol, sp, "sp_kkol", 1);
GLOBAL(Setting<int> sp_csp_cen, sp, "sp_csp_cen", 1);
GLOBAL(Setting<bool> sp_f_zalic, sp, "sp_f_zalic", false);
GLOBAL(Setting<int> sp_term_pl, sp, "sp_term_pl", 3);
GLOBAL(Setting<std::string> sp_roz_inw, sp, "sp_roz_inw", "");
GLOBAL(Setting<int> sp_blok_wt, sp, "sp_blok_wt", 2);
GLOBAL(Setting<bool> sp_all, sp, "sp_all", true);
GLOBAL(Setting<int> sp_spr_nip, sp, "sp_spr_nip", 1);
GLOBAL(Setting<int> sp_pkwiu_k, sp, "sp_pkwiu_k", 2);
GLOBAL(Setting<int> sp_dbl_kor, sp, "sp_dbl_kor", 2);
GLOBAL(Setting<int> sp_dlug, sp, "sp_dlug", 1);
GLOBAL(Setting<bool> sp_dlug_za, sp, "sp_dlug_za", false);
GLOBAL(Setting<int> sp_dod_zam, sp, "sp_dod_zam", 1);
GLOBAL(Setting<bool> sp_limit, sp, "sp_limit", true);
GLOBAL(Setting<int> sp_axisjm, sp, "sp_axisjm", 1);
GLOBAL(Setting<int> sp_lustrz, sp, "sp_lustrz", 0);
GLOBAL(Setting<bool> sp_plat, sp, "sp_plat", false);
GLOBAL(Setting<int> sp_szuk_ko, sp, "sp_szuk_ko", 1);
GLOBAL(Setting<double> sp_cz_ocz, sp, "sp_cz_ocz", 0.1);
// The default is negative, so the type has to stay signed, and the value cannot serve as an index
// unchecked.
GLOBAL(Setting<int> sp_mag_szu, sp, "sp_mag_szu", -1);
GLOBAL(Setting<int> sp_szer_nr, sp, "sp_szer_nr", 25);
GLOBAL(Setting<int> sp_szer_ko, sp, "sp_szer_ko", 40);
GLOBAL(Setting<bool> sp_st_plus, sp, "sp_st_plus", false);
GLOBAL(Setting<bool> sp_reszta, sp, "sp_reszta", false);
GLOBAL(Setting<int> sp_odb_op, sp, "sp_odb_op", 3);
GLOBAL(Setting<int> sp_ww_skl, sp, "sp_ww_skl", 1);
GLOBAL(Setting<int> sp_zamien, sp, "sp_zamien", 1);
GLOBAL(Setting<int> sp_zamlust, sp, "sp_zamlust", 1);
GLOBAL(Setting<bool> sp_seryjne, sp, "sp_seryjne", false);
GLOBAL(Setting<bool> sp_kntopak, sp, "sp_kntopak", false);
GLOBAL(Setting<std::string> sp_szer_op, sp, "sp_szer_op", "");
GLOBAL(Setting<std::string> sp_nazw_op, sp, "sp_nazw_op", "");
GLOBAL(Setting<std::string> sp_szer_ok, sp, "sp_szer_ok", "");
GLOBAL(Setting<std::string> sp_nazw_ko, sp, "sp_nazw_ko", "");
GLOBAL(Setting<bool> sp_form_2, sp, "sp_form_2", true);
GLOBAL(Setting<bool> sp_ed_ocen, sp, "sp_ed_ocen", true);
GLOBAL(Setting<int> sp_oppr_zw, sp, "sp_oppr_zw", 0);
GLOBAL(Setting<int> sp_naz_fis, sp, "sp_naz_fis", 2);
GLOBAL(Setting<bool> sp_aut_nf, sp, "sp_aut_nf", false);
// A plain Setting, unlike sp_podp_fa and sp_podp_ru: a stored text of another length is not fitted
// to three characters by a repair.
GLOBAL(Setting<std::string> sp_podp_fo, sp, "sp_podp_fo", "Fo ");
GLOBAL(Setting<bool> sp_shcenyz, sp, "sp_shcenyz", false);
GLOBAL(Setting<std::string> sp_opaobcy, sp, "sp_opaobcy", "");
GLOBAL(Setting<int> sp_op_pust, sp, "sp_op_pust", 0);
GLOBAL(Setting<bool> sp_edoppow, sp, "sp_edoppow", true);
GLOBAL(Setting<int> sp_dat_s_k, sp, "sp_dat_s_k", 1);
GLOBAL(Setting<int> sp_dat_s_f, sp, "sp_dat_s_f", 1);
GLOBAL(Setting<int> sp_podpplu, sp, "sp_podpplu", 0);
GLOBAL(Setting<bool> sp_pz2fisk, sp, "sp_pz2fisk", false);
GLOBAL(Setting<int> sp_gr_unik, sp, "sp_gr_unik", 1);
GLOBAL(Setting<bool> sp_cz_dop, sp, "sp_cz_dop", false);
GLOBAL(Setting<double> sp_zakmnoz, sp, "sp_zakmnoz", 1);
GLOBAL(Setting<bool> sp_mm_magi, sp, "sp_mm_magi", false);
GLOBAL(Setting<int> sp_mm_ile, sp, "sp_mm_ile", 0);
GLOBAL(Setting<bool> sp_mm_fifo, sp, "sp_mm_fifo", false);
GLOBAL(Setting<int> sp_ce_unik, sp, "sp_ce_unik", 1);
// The default here and in the three settings below is the word "brak", not a blank text, so a test
// for blank takes an untouched setting as filled.
GLOBAL(Setting<std::string> sp_jm2mag, sp, "sp_jm2mag", "brak");
GLOBAL(Setting<std::string> sp_jmjedn1, sp, "sp_jmjedn1", "brak");
GLOBAL(Setting<std::string> sp_jmjedn2, sp, "sp_jmjedn2", "brak");
GLOBAL(Setting<std::string> sp_jmjedn3, sp, "sp_jmjedn3", "brak");
GLOBAL(Setting<bool> sp_datawal, sp, "sp_datawal", false);
GLOBAL(Setting<int> sp_pw_ile, sp, "sp_pw_ile", 0);
GLOBAL(Setting<int> sp_cutjm2, sp, "sp_cutjm2", 1);
GLOBAL(Setting<bool> sp_wydr_sp, sp, "sp_wydr_sp", false);
GLOBAL(Setting<int> sp_zamfakt, sp, "sp_zamfakt", 0);
GLOBAL(Setting<bool> sp_kod128, sp, "sp_kod128", false);
GLOBAL(Setting<int> sp_vatnapn, sp, "sp_vatnapn", 1);
GLOBAL(Setting<bool> sp_uwagifk, sp, "sp_uwagifk", false);
GLOBAL(Setting<int> sp_rr_dane, sp, "sp_rr_dane", 1);
GLOBAL(Setting<bool> sp_dodspec, sp, "sp_dodspec", false);
GLOBAL(Setting<bool> sp_bloknrd, sp, "sp_bloknrd", false);
GLOBAL(Setting<bool> sp_bonzak, sp, "sp_bonzak", false);
GLOBAL(Setting<int> sp_zam2par, sp, "sp_zam2par", 0);
GLOBAL(Setting<bool> sp_vv_zamk, sp, "sp_vv_zamk", false);
GLOBAL(Setting<bool> sp_inkrefi, sp, "sp_inkrefi", false);
GLOBAL(Setting<int> sp_wz2fakt, sp, "sp_wz2fakt", 1);
GLOBAL(Setting<bool> sp_cspgray, sp, "sp_cspgray", true);
GLOBAL(Setting<int> sp_speqmin, sp, "sp_speqmin", 1);
GLOBAL(Setting<bool> sp_stv2, sp, "sp_stv2", false);
GLOBAL(Setting<int> sp_zaldost, sp, "sp_zaldost", 1);
GLOBAL(Setting<int> sp_pluopak, sp, "sp_pluopak", 0);
GLOBAL(Setting<int> sp_lst_net, sp, "sp_lst_net", 1);
GLOBAL(Setting<int> sp_plu0, sp, "sp_plu0", 0);
GLOBAL(Setting<bool> sp_all_fk, sp, "sp_all_fk", true);
GLOBAL(Setting<bool> sp_fknrdek, sp, "sp_fknrdek", false);
GLOBAL(Setting<int> sp_novi2c, sp, "sp_novi2c", 1);
GLOBAL(Setting<int> sp_marza, sp, "sp_marza", 2);
GLOBAL(Setting<bool> sp_fk_ednr, sp, "sp_fk_ednr", true);
GLOBAL(Setting<int> sp_zaplac, sp, "sp_zaplac", 1);
GLOBAL(Setting<std::string> sp_cz_pref, sp, "sp_cz_pref", "");
GLOBAL(Setting<std::string> sp_cz_suf, sp, "sp_cz_suf", "");
GLOBAL(Setting<bool> sp_pod_prz, sp, "sp_pod_prz", true);
GLOBAL(Setting<bool> sp_ozn_dst, sp, "sp_ozn_dst", true);
GLOBAL(Setting<std::string> sp_dokwiru, sp, "sp_dokwiru", "");
GLOBAL(Setting<std::string> sp_wzbkont, sp, "sp_wzbkont", "");
GLOBAL(Setting<bool> sp_kol_kom, sp, "sp_kol_kom", true);
GLOBAL(Setting<int> sp_nr_szer, sp, "sp_nr_szer", 50);
GLOBAL(Setting<std::string> sp_psk_dok, sp, "sp_psk_dok", "");
GLOBAL(Setting<int> sp_psk_wys, sp, "sp_psk_wys", 0);
// A double like sp_narzut, so a stored 450.5 keeps its fraction only while it is read as one.
GLOBAL(Setting<double> sp_limupr, sp, "sp_limupr", 450);
GLOBAL(Setting<int> sp_kauc_par, sp, "sp_kauc_par", 1);
GLOBAL(Setting<int> sp_ks_naz, sp, "sp_ks_naz", 0);

}
