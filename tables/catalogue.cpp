/*
 * Makes lists of cursors on the tables of an installation, so that work on them as a whole can run
 * in one loop. One list lies in the main folder, the other in the folder of an enterprise. Both
 * come from one template, which turns a list of types into cursors in the same order. The lists
 * own their cursors, and opening them is a separate step.
 */
#include "tables/catalogue.h"

#include "platform/files/files.h"
#include "tables/arch_knt.h"
#include "tables/arch_prz.h"
#include "tables/arch_zkl.h"
#include "tables/bad_opis.h"
#include "tables/delnagl.h"
#include "tables/dochodow.h"
#include "tables/dod_dane.h"
#include "tables/dokument.h"
#include "tables/fk_algp.h"
#include "tables/fk_cjpk.h"
#include "tables/fk_grupp.h"
#include "tables/fk_konta.h"
#include "tables/fk_m.h"
#include "tables/fk_nagl.h"
#include "tables/fk_obr.h"
#include "tables/fk_obr_m.h"
#include "tables/fk_poz.h"
#include "tables/fk_poz_m.h"
#include "tables/fk_s_nag.h"
#include "tables/fk_s_poz.h"
#include "tables/fk_stat.h"
#include "tables/forma_pl.h"
#include "tables/gus_plac.h"
#include "tables/ho.h"
#include "tables/id_magaz.h"
#include "tables/jazdy.h"
#include "tables/jm.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/kedudane.h"
#include "tables/keduzakl.h"
#include "tables/knt_opak.h"
#include "tables/kontrahe.h"
#include "tables/matgrupy.h"
#include "tables/matkonta.h"
#include "tables/naglowek.h"
#include "tables/nip.h"
#include "tables/odnosnik.h"
#include "tables/odsetki.h"
#include "tables/opis.h"
#include "tables/pit_malz.h"
#include "tables/platnosc.h"
#include "tables/podatn_s.h"
#include "tables/podatnik.h"
#include "tables/poz_fakt.h"
#include "tables/pozycje.h"
#include "tables/przeds.h"
#include "tables/przelwez.h"
#include "tables/raport.h"
#include "tables/rozrach.h"
#include "tables/rycz_sta.h"
#include "tables/ryczal_s.h"
#include "tables/samoch_s.h"
#include "tables/samochod.h"
#include "tables/setslo.h"
#include "tables/skarbowy.h"
#include "tables/sl_jazdy.h"
#include "tables/slownik.h"
#include "tables/st_krst.h"
#include "tables/st_mies.h"
#include "tables/st_srodk.h"
#include "tables/stan_mag.h"
#include "tables/stawka.h"
#include "tables/sumy_vat.h"
#include "tables/upr_oper.h"
#include "tables/urzedy.h"
#include "tables/vat.h"
#include "tables/vivuvu.h"
#include "tables/vizivor.h"
#include "tables/wal_slo.h"
#include "tables/waluty.h"
#include "tables/wlasnosc.h"
#include "tables/wyc_b_po.h"
#include "tables/wyc_bank.h"
#include "tables/wyciag.h"
#include "tables/wyposaz.h"
#include "tables/zaklad.h"
#include "tables/zaklad_s.h"
#include "tables/zest_sam.h"

#include <algorithm>

namespace dorva {

namespace {

// Each of Rows must derive from Table and be constructible from a folder alone; Bledy, which takes
// no folder, and DokiKsef, which needs a name too, would not compile here.
template <class... Rows> Tables cursors(std::string_view folder)
{
    // The fold over the comma runs from left to right and so keeps the order of Rows. The cursors
    // are pushed one by one because a unique_ptr cannot be copied out of an initializer list.
    Tables tables;
    (tables.push_back(std::make_unique<Rows>(folder)), ...);
    return tables;
}

}

Tables main_tables()
{
    using namespace table;
    // Opis stands in enterprise_tables() as well: each list makes its own cursor, on its own
    // folder.
    return cursors<Opis, Odsetki, Waluty, WalSlo, FormaPl, BadOpis, Nip, StKrst, Skarbowy, Urzedy, Slownik, Kedudane, Keduzakl,
                   Podatnik, Wlasnosc, PodatnS, PitMalz, Dochodow, RyczSta, GusPlac, Stawka, SlJazdy, Ho, UprOper, Raport,
                   ArchPrz, Przeds>(main_folder());
}

Tables enterprise_tables(std::string_view folder)
{
    using namespace table;
    // PozFa1, Grkonta and StKonta have no header named after them; they come in with the other
    // headers included above.
    return cursors<Zaklad, ArchZkl, ZakladS, Kontrahe, ArchKnt, KntOpak, Dokument, PozFakt, PozFa1, Opis, Odnosnik, DodDane,
                   Rozrach, Platnosc, Przelwez, Kasa, KasaObr, Wyciag, WycBank, WycBPo, Vivuvu, Vizivor, RyczalS, FkKonta, FkObr,
                   FkStat, FkCjpk, FkGrupp, FkAlgp, FkNagl, FkPoz, FkM, FkObrM, FkPozM, FkSNag, FkSPoz, Matkonta, Grkonta,
                   StKonta, Naglowek, Pozycje, Delnagl, Vat, SumyVat, StanMag, Matgrupy, Jm, IdMagaz, Setslo, StSrodk, StMies,
                   Wyposaz, Samochod, SamochS, ZestSam, Jazdy>(folder);
}

bool open_tables(const Tables& tables)
{
    // Stops at the first table that fails, so the later ones are not tried; an empty list gives
    // true. The inner call passes a plain pointer and so reaches another overload, not this
    // function again; ownership stays with the list.
    return std::ranges::all_of(tables, [](const auto& table) { return open_tables({table.get()}); });
}

}
