/*
 * Decides which columns a taxpayer's monthly rows show in a given tax year, and how each column is
 * entered and checked. One constant table ties a span of years and a heading to a member pointer
 * into the row, so a column holds no data of its own and works on whatever row it is handed.
 * sheet_columns picks the lines for a year; the picked columns then give an input picture, a
 * reference to the field to edit, and a verdict on an entered row. The Check of a line steers both
 * picture and verdict, so it has to suit the kind of its field.
 */
#include "tax/sheet/columns.h"

#include "records/dictionaries.h"
#include "suite/period.h"
#include "tax/taxpayers/monthly_rows.h"

#include <algorithm>

namespace dorva {

namespace {

using Row = SheetColumn::Row;
using Check = SheetColumn::Check;

// Zero works by itself as a first year, since any real year is at least 0. As a last year it must
// be tested for by name, because year <= 0 would fail and drop each open-ended column. Both ends
// of a span are inclusive, so a heading that stops in 2000 is followed by one that starts in 2001.
constexpr int any = 0; // in place of a first or a last year

// A field whose heading changed with the forms has a line for each heading.
// clang-format off
constexpr SheetColumn all_columns[]{
    {any,  any,  &Row::zal_d,      "Wpl`acona;zaliczka na;podatek;dochodowy"_t},
    {any,  2000, &Row::zus,        "Kwota;skl`adki ZUS;wl`as`ciciela"_t},
    {2001, any,  &Row::zus,        "Kwota;na ubezpiecz.;spol`eczne;wl`as`ciciela"_t},
    {1999, any,  &Row::ubezp_zdr,  "Skl`adki na;ubezpieczenie;zdrowotne "_t},
    {2022, any,  &Row::ubez_zdr_r, "Roczna skl`adka;na ubezpiecze-;nie zdrowotne "_t},
    {any,  any,  &Row::doch_zwoln, "Docho`d;zwolniony;od podatku"_t, Check::not_negative},
    {any,  2000, &Row::wol_nip,    "  NIP;  wolny;  zawo`d"_t, Check::nip},
    {any,  2000, &Row::wol_regon,  "  REGON;  wolny;  zawo`d"_t, Check::digits},
    {any,  2000, &Row::wol_nazwa,  "  Pel`na nazwa;  wolnego;  zawodu"_t},
    {any,  2000, &Row::wol_gdzie,  "  Miejsce prowadzenia;  wolnego;  zawodu"_t},
    {any,  2000, &Row::wol_udz,    "Udzial`;w %;wolny;zawo`d"_t, Check::percent},
    {any,  2000, &Row::wolne_zaw,  " Przychody; z wolnego; zawodu"_t},
    {any,  2000, &Row::k_wolne_za, " Koszt; przychodu; z wolnego; zawodu"_t},
    {any,  any,  &Row::najem_prz,  "  Pel`na;  nazwa;  najmu,;  dzierx`awy"_t},
    {any,  any,  &Row::najem_gd,   "  Miejsce;  prowadzenia;  najmu,;  dzierx`awy"_t},
    {any,  any,  &Row::najem_ud,   "Procent;przychodu;z najmu,;dzierx`awy"_t, Check::percent},
    {any,  any,  &Row::najem,      "   Przycho`d;   z najmu,;   dzierx`awy"_t},
    {any,  any,  &Row::k_najem,    "  Koszt;  przychodu;  z najmu,;  dzierx`awy"_t},
    {any,  any,  &Row::wsp_prz,    "  Pel`na nazwa;  wspo`l`wl`asnos`c`;  przycho`d 1"_t},
    {any,  any,  &Row::wsp_gdzie,  "  Miejsce prowadzenia;  wspo`l`wl`asnos`c`;  przycho`d 1"_t},
    {any,  any,  &Row::wsp_pr1,    "Wspo`l`wl`.;procent;udz. 1"_t, Check::percent},
    {any,  any,  &Row::wsp_p1,     "Wspo`l`wl`asnos`c`;przycho`d 1"_t},
    {any,  any,  &Row::wsp_k_p1,   "Wspo`l`wl`asnos`c`;koszt uzysk.;przychodu 1"_t},
    {2022, any,  &Row::wsp_zdr_1,  "Skl`adka;zdrowotna;dla wspo`l`wl`asnos`ci 1"_t},
    {any,  any,  &Row::wsp_prz1,   "  Pel`na nazwa;  wspo`l`wl`asnos`c`;  przycho`d 2"_t},
    {any,  any,  &Row::wsp_gdzie1, "  Miejsce prowadzenia;  wspo`l`wl`asnos`c`;  przycho`d 2"_t},
    {any,  any,  &Row::wsp_pr2,    "Wspo`l`wl`.;procent;udz. 2"_t, Check::percent},
    {any,  any,  &Row::wsp_p2,     "Wspo`l`wl`asnos`c`;przycho`d 2"_t},
    {any,  any,  &Row::wsp_k_p2,   "Wspo`l`wl`asnos`c`;koszt uzysk.;przychodu 2"_t},
    {2022, any,  &Row::wsp_zdr_2,  "Skl`adka;zdrowotna;dla wspo`l`wl`asnos`ci 2"_t},
    {2003, any,  &Row::straty,     "Straty z lat;ubiegl`ych:;dzial`alnos`c`;gospodarcza"_t},
    {2003, any,  &Row::straty1,    "Straty z lat;ubiegl`ych:;najem,;podnajem;lub dzierx`awa "_t},
    {any,  1996, &Row::osobis,     "Przychody;z samodziel.;dzial`alnos`ci"_t},
    {any,  1996, &Row::k_osobis,   "Koszt przychodu;z samodziel.;dzial`alnos`ci"_t},
    {any,  1996, &Row::wyn_zagr,   "Wynagrodzenie;otrzymane;z zagranicy"_t},
    {any,  1996, &Row::k_wyn_zagr, "Koszt wynagr.;otrzymanego;z zagranicy"_t},
    {any,  1996, &Row::emer_zagr,  "Emerytury;otrzymane;z zagranicy"_t},
    {any,  1996, &Row::straty,     "Straty;z lat;ubiegl`ych 1"_t},
    {any,  1996, &Row::st_zrod,    " Z`rodl`o; straty;   1"_t},
    {any,  1996, &Row::straty1,    "Straty;z lat;ubiegl`ych 2"_t},
    {any,  1996, &Row::st_zrod1,   " Z`rodl`o; straty;   2"_t},
    {any,  1996, &Row::darowizna,  " Kwota; darowizny na; cele; spol`eczne"_t},
    {any,  1996, &Row::ksztal,     "Wydatki na;doksztal`canie,;doskonalenie"_t},
    {any,  1996, &Row::szkola,     "Odpl`atne;ksztal`cenie;dzieci"_t},
    {any,  1996, &Row::dzieci,     "Ilos`c`;dzieci"_t, Check::count},
    {any,  1996, &Row::rehab,      " Wydatki; na cele; rehabilitac."_t},
    {any,  1996, &Row::akcje,      "  Nabycie;  lub obje`cie;  akcji"_t},
    {any,  1996, &Row::nie_u_m,    "Nie;zrealizow.;ulgi;mieszkaniowe"_t},
    {any,  1996, &Row::zakup_gr,   "    Zakup;    grunto`w"_t},
    {any,  1996, &Row::mieszk,     "Budowa;budynku mieszk.;wkl`ad budowl."_t},
    {any,  1996, &Row::remont,     "Remont;i modernizacja;budynku;mieszkalnego"_t},
    {any,  1996, &Row::budynki,    "Budowa;budynku mieszk;wielorodzin."_t},
    {any,  1996, &Row::inwest,     "     Ulgi; inwest.;       1"_t},
    {any,  1996, &Row::in_pr,      "  Podstawa prawna;  ulgi;  inwest. 1"_t},
    {any,  1996, &Row::inwest1,    "     Ulgi; inwest.;       2"_t},
    {any,  1996, &Row::in_pr1,     "  Podstawa prawna;  ulgi;  inwest. 2"_t},
    {any,  1996, &Row::inne_w,     "     Inne;  odliczenia;       1"_t},
    {any,  1996, &Row::inne_ro,    "  Podstawa prawna;  inne;  odliczenia 1"_t},
    {any,  1996, &Row::inne_w1,    "     Inne;  odliczenia;       2"_t},
    {any,  1996, &Row::inne_ro1,   "  Podstawa prawna;  inne;  odliczenia 2"_t},
    {any,  1996, &Row::inne_w2,    "     Inne;  odliczenia;       3"_t},
    {any,  1996, &Row::inne_ro2,   "  Podstawa prawna;  inne;  odliczenia 3"_t},
    {1997, 2000, &Row::straty,     "Straty z lat;ubiegl`ych;dzial`alnos`c`;gosp."_t},
    {1997, 2000, &Row::straty1,    "Straty z lat;ubiegl`ych;najem;podnajem"_t},
    {1998, 2000, &Row::r1998_34,   "Straty;poniesione;w wyniku;powodzi"_t},
    {2001, 2002, &Row::r1998_34,   "Straty z lat ubiegl`ych;art.9 ust.3-4 lub;art.2 ust. z 27.08.1997;straty zwia`zane;z powodzia` (lipiec 97)"_t},
    {2003, any,  &Row::r1998_34,   "Straty z lat ubiegl`ych:;art.3 ust. z 11.08.2001;straty zwia`zane;z powodzia` (lipiec;i sierpien` 2001)"_t},
    {1997, 2000, &Row::c1997_42,   "Renty i inne;trwal`e;cie`x`ary;alimenty"_t},
    {1997, any,  &Row::c1997_44,   "Skl`adki na rzecz;organizacji,;do kto`rych;przynalex`nos`c`;jest obowia`zkowa"_t},
    {1997, any,  &Row::c1997_45,   "Zwrot;nienalex`nie;pobranych;emerytur;i rent"_t},
    {1997, any,  &Row::c1997_46,   "Zwrot;nienalex`nie;pobranych;s`wiadczen`"_t},
    {1997, any,  &Row::rehab,      "Wydatki;na cele;rehabilitacyjne"_t},
    {1997, any,  &Row::c1997_48,   "Obnix`ka opl`aty;ekspl.;na podst.;prawa;go`rniczego"_t},
    {1997, 1997, &Row::c1997_49,   "Budowa budynku;mieszkalnego;wydatki;po 01.10.1997"_t},
    {1998, 2000, &Row::c1997_49,   "Budowa budynku;mieszkalnego;wydatki;po 01.01.1997"_t},
    {1997, 2000, &Row::darowizna,  "Darowizny"_t},
    {2001, 2011, &Row::darowizna,  "Darowizny;do wysokos`ci;nie przekr. 15%;Art.26 ust.1 pkt9a"_t},
    {2012, any,  &Row::darowizna,  "Darowizny;;Art.26 ust.1 pkt9a-c"_t},
    {2001, 2011, &Row::darow_10,   "Darowizny;do wysokos`ci;nie przekr. 10%;Art.26 ust.1 pkt9b"_t},
    {2012, any,  &Row::darow_10,   "Darowizny;do wysokos`ci;nie przekr. 6%;Art.26 ust.1 pkt9a-c"_t},
    {2001, 2002, &Row::bud_wyn_ub, "Budowa budynku;na wynajem;Wydatki nie pokr.;w latach poprz."_t},
    {2001, 2002, &Row::bud_wyn_ro, "Budowa budynku;na wynajem;Wydatki w roku;podatkowym"_t},
    {2001, 2002, &Row::bud_wla_ub, "Budowa budynku;na cele wl`asne;Wydatki nie pokr.;w latach poprz."_t},
    {2003, any,  &Row::bud_wla_ub, "Wydatki;mieszkaniowe;nie pokryte;w latach;poprzednich"_t},
    {2003, 2004, &Row::bud_wla_op, "Wydatki mieszkaniowe w roku podatkowym;rodzaj"_t},
    {2005, any,  &Row::bud_wla_op, "Wydatki mieszkaniowe;na zasadzie;praw nabytych;cze`s`c` E.2.;opis"_t},
    {2001, 2002, &Row::bud_wla_ro, "Budowa budynku;na cele wl`asne;Wydatki w roku;podatkowym"_t},
    {2003, 2004, &Row::bud_wla_ro, "Wydatki;mieszkaniowe;w roku;podatkowym;kwota"_t},
    {2005, any,  &Row::bud_wla_ro, "Wydatki mieszkaniowe;na zasadzie;praw nabytych;cze`s`c` E.2.;kwota"_t},
    {1997, 1997, &Row::inne_ro,    "Inne;odliczenia;rodzaj;dla wzoru 5;cze`s`c` F.4."_t},
    {1998, 2000, &Row::inne_ro,    "Inne;odliczenia;rodzaj;cze`s`c` F.4."_t},
    {2001, 2002, &Row::inne_ro,    "Inne;odliczenia;rodzaj;cze`s`c` E.5."_t},
    {2003, any,  &Row::inne_ro,    "Inne odliczenia;rodzaj;cze`s`c` E.3."_t},
    {1997, 1997, &Row::inne_w,     "Inne;odliczenia;kwota;dla wzoru 5;cze`s`c` F.4."_t},
    {1998, 2000, &Row::inne_w,     "Inne;odliczenia;kwota;cze`s`c` F.4."_t},
    {2001, 2002, &Row::inne_w,     "Inne;odliczenia;kwota;cze`s`c` E.5."_t},
    {2003, any,  &Row::inne_w,     "Inne;odliczenia;kwota;cze`s`c` E.3."_t},
    {1997, 2000, &Row::c1997_53,   "Budowa;budynku;wielorodzinnego;1992-1996"_t},
    {1997, 2000, &Row::c1997_54,   "Spl`ata;zadlux`enia;z tytul`u;zacia`gnie`tych;kredyto`w"_t},
    {1997, 2002, &Row::c1997_55,   "Nie;zrealizowane;ulgi;mieszkaniowe;1992-1993"_t},
    {1997, 2002, &Row::c1997_56,   "Wydatki;mieszkaniowe;1992-1996"_t},
    {1997, 1997, &Row::c1997_57,   "Ulga;inwest.;cze`s`c` F.4.;dla wzoru 5;cze`s`c` F.5."_t},
    {1998, 2000, &Row::c1997_57,   "Ulga;inwest.;cze`s`c` F.5."_t},
    {2001, 2004, &Row::c1997_57,   "Ulga;inwest.;Art.26a;cze`s`c` F."_t},
    {1998, 2000, &Row::r1998_51,   "Ulga;inwest.;dla wzoru 7;cze`s`c` F.5.;poz. 1a"_t},
    {1997, 1997, &Row::c1997_58,   "Premia;inwest.;cze`s`c` F.4.;dla wzoru 5;cze`s`c` F.5."_t},
    {1998, 2000, &Row::c1997_58,   "Premia;inwest.;cze`s`c` F.5."_t},
    {2001, 2004, &Row::c1997_58,   "Premia;inwest.;Art.26a;cze`s`c` F."_t},
    {1997, 1997, &Row::c1997_59,   "Ulga inwest.;art. 5 ust. 2;cze`s`c` F.4.;dla wzoru 5;cze`s`c` F.5."_t},
    {1998, 2000, &Row::c1997_59,   "Ulga inwest.;art. 5 ust. 2;cze`s`c` F.5."_t},
    {2001, any,  &Row::c1997_59,   "Ulga inwest.;art. 5 ust. 2;cze`s`c` F."_t},
    {1997, 1997, &Row::c1997_60,   "Dod. obnix`ka;dochodu;cze`s`c` F.4.;dla wzoru 5;cze`s`c` F.5."_t},
    {1998, 2000, &Row::c1997_60,   "Dod. obnix`ka;dochodu;cze`s`c` F.5."_t},
    {2001, any,  &Row::c1997_60,   "Dod. obnix`ka;dochodu;art. 5 ust.2;\36510 rozp. RM;cze`s`c` F. "_t},
    {1997, 1997, &Row::c1997_61,   "Inne wydatki;inwest.;podst. prawna;cze`s`c` F.4.;dla wzoru 5 cze`s`c` F.5."_t},
    {1998, 2000, &Row::c1997_61,   "Inne wydatki;inwest.;podst. prawna;cze`s`c` F.5."_t},
    {1997, 1997, &Row::c1997_62,   "Inne wydatki;inwest.;kwota;cze`s`c` F.4.;dla wzoru 5 cze`s`c` F.5."_t},
    {1998, 2000, &Row::c1997_62,   "Inne wydatki;inwest.;kwota;cze`s`c` F.5."_t},
    {1997, 1997, &Row::c1997_63,   "Wydatki inwest.;poniesione;a nie odliczone;cze`s`c` F.5.;dla wzoru 5 cze`s`c` F.6."_t},
    {1998, 2000, &Row::c1997_63,   "Wydatki inwest.;poniesione;a nie odliczone;cze`s`c` F.6.;poz 1"_t},
    {1997, 1997, &Row::c1997_64,   "Wydatki inwest.;poniesione;a nie odliczone;cze`s`c` F.5.;dla wzoru 5 cze`s`c` F.6."_t},
    {1998, 2000, &Row::c1997_64,   "Wydatki inwest.;poniesione;a nie odliczone;cze`s`c` F.6.;poz 2"_t},
    {1997, 1997, &Row::c1997_65,   "Dodatkowa;obnix`ka;cze`s`c` F.5.;dla wzoru 5 cze`s`c` F.6."_t},
    {1998, 2000, &Row::c1997_65,   "Dodatkowa;obnix`ka;cze`s`c` F.6."_t},
    {1997, 1997, &Row::c1997_66,   "Inne ulgi;inwest.;podst. prawna;cze`s`c` F.5;dla wzoru 5 cze`s`c` F.6."_t},
    {1998, 2000, &Row::c1997_66,   "Inne ulgi;inwest.;podst. prawna;cze`s`c` F.6"_t},
    {1997, 1997, &Row::c1997_67,   "Inne ulgi;inwest.;kwota;cze`s`c` F.5;dla wzoru 5 cze`s`c` F.6."_t},
    {1998, 2000, &Row::c1997_67,   "Inne ulgi;inwest.;kwota;cze`s`c` F.6"_t},
    {any,  any,  &Row::ulgi_i,     "Ulgi inwest.;przyznane;przed 01.01.92;i nie;wykorzystane"_t},
    {any,  any,  &Row::ulgi_w,     " Ulgi; za wyszkolenie; ucznio`w"_t},
    {2003, any,  &Row::ulgi_pr,    "Inne odliczenia od podatku;rodzaj;cz.J.2. pkt.4."_t},
    {2003, any,  &Row::ulgi,       "Inne;odliczenia;od podatku;kwota"_t},
    {any,  2000, &Row::ulgi_pr,    " Inne; ulgi; podstawa prawna"_t},
    {any,  2000, &Row::ulgi,       "  Inne;  ulgi;  kwota"_t},
    {any,  1996, &Row::zwoln,      "Podatek;podlegaja`cy;odroczeniu"_t},
    {1997, 2002, &Row::c1997_84,   "Zaniechanie;poboru pod.;decyzja;organo`w pod.;nr"_t},
    {2003, any,  &Row::c1997_84,   "Ograniczenie poboru zaliczek;decyzja organo`w podatkowych;nr"_t},
    {1997, 2002, &Row::c1997_86,   "Zaniechanie;poboru pod.;decyzja;organo`w pod.;data"_t},
    {2003, any,  &Row::c1997_86,   "Ograniczenie;poboru pod.;decyzja;organo`w pod.;data"_t},
    {1997, 2002, &Row::c1997_85,   "Zaniechanie;poboru pod.;decyzja;organo`w pod.;kwota"_t},
    {2003, any,  &Row::c1997_85,   "Ograniczenie;poboru pod.;decyzja;organo`w pod.;kwota"_t, Check::whole_zloty},
    {2003, any,  &Row::c1997_87,   "Ograniczenie poboru zaliczek;decyzja organo`w podatkowych;nr"_t},
    {2003, any,  &Row::c1997_89,   "Ograniczenie;poboru pod.;decyzja;organo`w pod.;data"_t},
    {2003, any,  &Row::c1997_88,   "Ograniczenie;poboru pod.;decyzja;organo`w pod.;kwota"_t, Check::whole_zloty},
    {1997, 2000, &Row::c1997_87,   "Zaniechanie;poboru pod.;zarza`dz.;Min. Fin.;nr"_t},
    {1997, 2000, &Row::c1997_89,   "Zaniechanie;poboru pod.;zarza`dz.;Min. Fin.;data"_t},
    {1997, 2000, &Row::c1997_88,   "Zaniechanie;poboru pod.;zarza`dz.;Min. Fin.;kwota"_t},
    {any,  any,  &Row::remanent,   "  Wartos`c`;  remanentu;  likwidacyjnego"_t},
    {any,  any,  &Row::wsk_proc,   "Udzial`;dochodu;w przych.;dla reman.;likw."_t, Check::percent},
    {1998, 2000, &Row::r1998_192,  "Informacja;o odsetkach 1;wzo`r nr 7;M.2"_t},
    {2001, any,  &Row::r1998_192,  "Kwota odsetek;na skl`. maja`tku;art.22e ust.1 pkt 4;Cze`s`c` J.5"_t, Check::whole_zloty},
    {2006, any,  &Row::koszt_ind,  "Koszty;indywidualne;podatnika"_t},
    {1998, 2000, &Row::r1998_193,  "Informacja;o odsetkach 1;wzo`r nr 7;M.2"_t},
    {1998, 2000, &Row::r1998_194,  "Informacja;o odsetkach 2;wzo`r nr 7;M.2"_t},
    {1998, 2000, &Row::r1998_195,  "Informacja;o odsetkach 2;wzo`r nr 7;M.2"_t},
    {any,  any,  &Row::wplata_zus, "Kwota;wpl`aty;do ZUS"_t},
    {2020, any,  &Row::kor_nzap,   "Kwota;zwie`kszenia;dochodu"_t},
    {2020, any,  &Row::kor_zap,    "Kwota;zmniejszenia;dochodu"_t},
};
// clang-format on

template <class Kind> auto value_of(const SheetColumn& column, const Row& row)
{
    // The variant must hold a pointer to exactly this Kind of field, or std::get throws
    // std::bad_variant_access. The compiler can't catch a mismatch between a table line's Check
    // and its field: it shows up when accepts runs on that column. The pointer is then applied to
    // the row, and the call at the end reads the field's value.
    return (row.*std::get<Kind Row::*>(column.field))();
}

}

// Gives the caller the field itself, not a copy, so a change made through the result lands in the
// row. The reference is good for as long as that row lives; the column may go away earlier, since
// it supplies no more than the member pointer.
Field& SheetColumn::in(Row& row) const
{
    // std::visit wants one return type for all the alternatives, while each pointer leads to a
    // different field class. The spelled-out Field& brings them to their common base, and also
    // keeps the lambda from returning a copy. A new kind of field can join the variant if it
    // converts to Field& in the same way.
    return std::visit([&](auto member) -> Field& { return row.*member; }, field);
}

// Derives the input picture from the column alone, without looking at a row. It limits the shape
// of what is typed, while accepts looks at the value, so the two have to be changed together. An
// empty result means that the column sets no picture.
std::string SheetColumn::picture() const
{
    // The Check is asked first and the field's type second: a percentage or a count gets its own
    // picture whatever its field holds. A new Check without a case here falls through silently to
    // the default.
    switch (check) {
    case Check::percent:
        // Three places before the point are needed for 100.00, but they also leave room for
        // 250.00, which accepts then refuses.
        return "999.99";
    case Check::count:
        // Two places cap a count at 99; accepts sets no upper bound itself.
        return "99";
    case Check::digits:
        // This is the string constructor that repeats a character, giving fifteen nines. With
        // braces in place of the parentheses it would make a string of two characters.
        return std::string(15, '9');
    default:
        // Looks at which pointer type the variant holds, not at an amount. The not_negative and
        // whole_zloty columns arrive here too, and as accepts reads them as MoneyField, they get
        // the money picture, with nine places before the point and two after. Fields of other
        // kinds get an empty picture.
        return std::holds_alternative<MoneyField Row::*>(field) ? "999 999 999.99" : "";
    }
}

// Judges one column of the row, so a whole row has to be put to each of its columns in turn. The
// row is read and never altered, and nothing is reported here beyond the bool.
bool SheetColumn::accepts(const Row& entered) const
{
    switch (check) {
    case Check::not_negative:
        // The amount is read as money and the answer is left to nieujemna, so how zero is treated
        // is settled there.
        return nieujemna(value_of<MoneyField>(*this, entered));
    case Check::whole_zloty:
        // As above, but with ok_zer_grosze as the judge; a column has one Check, so this one
        // doesn't test the sign as well.
        return ok_zer_grosze(value_of<MoneyField>(*this, entered));
    // The braces give percent a scope of its own, without which the later case labels would jump
    // over its initialisation and the switch wouldn't compile.
    case Check::percent: {
        const double percent = value_of<NumberField>(*this, entered);
        // Both ends count as valid: 0 and 100 pass, while -0.01 and 100.01 fail. A NaN fails as
        // well, since its comparisons are false.
        return percent >= 0 && percent <= 100;
    }
    case Check::count:
        // Zero is a valid count; a negative one is refused.
        return value_of<WholeField>(*this, entered) >= 0;
    case Check::nip:
        return Bad_nip(value_of<TextField>(*this, entered));
    // Columns with no rule on their value end here, among them the digits ones, whose limit lies
    // in the picture alone. A new Check that is not given a case above would accept everything.
    default:
        return true;
    }
}

// Returns the columns in table order, so moving a line in the table moves the column in the sheet.
// A field can stand at a different place from one year to the next: straty comes before r1998_34
// in both 1997-2000 and 2003 onwards, but its later line sits much higher up. A field can also be
// missing: in 2001 and 2002 straty has no line at all.
std::vector<SheetColumn> sheet_columns(int year)
{
    // Starts empty and grows through the back inserter, as the number of matching lines isn't
    // known beforehand.
    std::vector<SheetColumn> columns;
    std::ranges::copy_if(all_columns, std::back_inserter(columns), [&](const SheetColumn& column) {
        // For 2001 the first zus line passes the lower bound, 2001 >= 0, but fails the upper one,
        // 2001 <= 2000; the second starts in 2001 and is open-ended, so it is taken. Spans of one
        // field must not overlap, or that field would appear twice in the same year, as nothing
        // here removes duplicates.
        return year >= column.first_year && (column.last_year == any || year <= column.last_year);
    });
    // The caller owns these copies. Their member pointers are tied to the Row type and not to a
    // particular row, so one list serves all the rows of the year.
    return columns;
}

// Labels a row with its month, taking the number from the row itself and not from its position in
// the sheet.
std::string month_caption(const table::PodatnS& row)
{
    const int month = row.miesiac();
    // The range is tested before month_name is called, so that function sees nothing but 1 to 12.
    // A row with month 0 or 13 yields an empty text, which still goes through fit with the same 11
    // as a real name, so both kinds of caption get the same treatment.
    return fit(month >= 1 && month <= 12 ? capitalised(month_name(month)) : "", 11);
}

}
