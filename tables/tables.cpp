// The name and the home of every table. A constructor makes each field and order of its table: compiled here, it is not
// compiled again in every source that uses a cursor.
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

// Defines the folder constructor, copy constructor and destructor that the row types listed below
// declare in their headers, and ties each type to its table name and home. Both constructors name
// only Base in the initializer list, so the fields and orders are made from the default
// initializers in the header, with this pointing at the new object. A defaulted copy constructor
// would instead copy them member by member from the other row. The empty default for folder
// belongs to the header declaration and must not be repeated here.
#define TABLE(Row, Base, name, home)                                                                                             \
    Row::Row(std::string_view folder) : Base{name, home, folder} {}                                                              \
    Row::Row(const Row& other) : Base{other} {}                                                                                  \
    Row::~Row() = default;

namespace dorva::table {

// This line expands to a constructor that passes "ARCH_KNT", Home::enterprise and the folder to
// ContractorRecord, plus the copy constructor and destructor. The second argument must be the
// direct base named in the header, otherwise the initializer does not compile. A new row type
// declared this way needs its header included above and exactly one line here: without the line
// its users fail to link, and a second line is a redefinition. The lines define member functions
// only, so their sequence has no effect. No semicolon follows, as the macro supplies its own.
// Temporary tables are absent because their headers define the constructors inline.
TABLE(ArchKnt, ContractorRecord, "ARCH_KNT", Home::enterprise)
TABLE(ArchPrz, EnterpriseRecord, "ARCH_PRZ", Home::main)
TABLE(ArchZkl, EstablishmentRecord, "ARCH_ZKL", Home::enterprise)
TABLE(BadOpis, Table, "BAD_OPIS", Home::main)
TABLE(Delnagl, Table, "DELNAGL", Home::enterprise)
TABLE(Dochodow, Table, "DOCHODOW", Home::main)
TABLE(DodDane, Table, "DOD_DANE", Home::enterprise)
TABLE(Dokument, Table, "DOKUMENT", Home::enterprise)
TABLE(FkAlgp, Table, "FK_ALGP", Home::enterprise)
TABLE(FkCjpk, Table, "FK_CJPK", Home::enterprise)
TABLE(FkGrupp, Table, "FK_GRUPP", Home::enterprise)
TABLE(FkKonta, Table, "FK_KONTA", Home::enterprise)
TABLE(FkM, Table, "FK_M", Home::enterprise)
TABLE(FkNagl, Table, "FK_NAGL", Home::enterprise)
TABLE(FkObr, Table, "FK_OBR", Home::enterprise)
TABLE(FkObrM, Table, "FK_OBR_M", Home::enterprise)
TABLE(FkPoz, Table, "FK_POZ", Home::enterprise)
TABLE(FkPozM, Table, "FK_POZ_M", Home::enterprise)
TABLE(FkSNag, Table, "FK_S_NAG", Home::enterprise)
TABLE(FkSPoz, Table, "FK_S_POZ", Home::enterprise)
TABLE(FkStat, Table, "FK_STAT", Home::enterprise)
TABLE(FormaPl, Table, "FORMA_PL", Home::main)
TABLE(GusPlac, Table, "GUS_PLAC", Home::main)
TABLE(Ho, Table, "HO", Home::main)
TABLE(IdMagaz, Table, "ID_MAGAZ", Home::enterprise)
TABLE(Jazdy, VehicleItem, "JAZDY", Home::enterprise)
TABLE(Jm, Table, "JM", Home::enterprise)
TABLE(Kasa, Table, "KASA", Home::enterprise)
TABLE(KasaObr, Table, "KASA_OBR", Home::enterprise)
TABLE(Kedudane, Table, "KEDUDANE", Home::main)
TABLE(Keduzakl, Table, "KEDUZAKL", Home::main)
TABLE(KntOpak, Table, "KNT_OPAK", Home::enterprise)
TABLE(Kontrahe, ContractorRecord, "KONTRAHE", Home::enterprise)
TABLE(Matgrupy, Table, "MATGRUPY", Home::enterprise)
TABLE(Matkonta, AccountAssignment, "MATKONTA", Home::enterprise)
TABLE(Grkonta, AccountAssignment, "GRKONTA", Home::enterprise)
TABLE(StKonta, AccountAssignment, "ST_KONTA", Home::enterprise)
TABLE(Naglowek, Table, "NAGLOWEK", Home::enterprise)
TABLE(Nip, Table, "NIP", Home::main)
TABLE(Odnosnik, Table, "ODNOSNIK", Home::enterprise)
TABLE(Odsetki, Table, "ODSETKI", Home::main)
TABLE(Opis, Table, "OPIS", Home::either)
TABLE(PitMalz, Table, "PIT_MALZ", Home::main)
TABLE(Platnosc, Table, "PLATNOSC", Home::enterprise)
TABLE(PodatnS, Table, "PODATN_S", Home::main)
TABLE(Podatnik, Table, "PODATNIK", Home::main)
TABLE(PozFakt, PrintFormat, "POZ_FAKT", Home::enterprise)
TABLE(PozFa1, PrintFormat, "POZ_FA1", Home::enterprise)
TABLE(Pozycje, Table, "POZYCJE", Home::enterprise)
TABLE(Przeds, EnterpriseRecord, "PRZEDS", Home::main)
TABLE(Przelwez, Table, "PRZELWEZ", Home::enterprise)
TABLE(Raport, Table, "RAPORT", Home::main)
TABLE(Rozrach, Table, "ROZRACH", Home::enterprise)
TABLE(RyczSta, Table, "RYCZ_STA", Home::main)
TABLE(RyczalS, Table, "RYCZAL_S", Home::enterprise)
TABLE(SamochS, Table, "SAMOCH_S", Home::enterprise)
TABLE(Samochod, Table, "SAMOCHOD", Home::enterprise)
TABLE(Setslo, Table, "SETSLO", Home::enterprise)
TABLE(Skarbowy, Table, "SKARBOWY", Home::main)
TABLE(SlJazdy, Table, "SL_JAZDY", Home::main)
TABLE(Slownik, Table, "SLOWNIK", Home::main)
TABLE(StKrst, Table, "ST_KRST", Home::main)
TABLE(StMies, Table, "ST_MIES", Home::enterprise)
TABLE(StSrodk, Table, "ST_SRODK", Home::enterprise)
TABLE(StanMag, Table, "STAN_MAG", Home::enterprise)
TABLE(Stawka, Table, "STAWKA", Home::main)
TABLE(SumyVat, Table, "SUMY_VAT", Home::enterprise)
TABLE(UprOper, Table, "UPR_OPER", Home::main)
TABLE(Urzedy, Table, "URZEDY", Home::main)
TABLE(Vat, Table, "VAT", Home::enterprise)
TABLE(Vivuvu, Table, "VIVUVU", Home::enterprise)
TABLE(Vizivor, Table, "VIZIVOR", Home::enterprise)
TABLE(WalSlo, Table, "WAL_SLO", Home::main)
TABLE(Waluty, Table, "WALUTY", Home::main)
TABLE(Wlasnosc, Table, "WLASNOSC", Home::main)
TABLE(WycBPo, Table, "WYC_B_PO", Home::enterprise)
TABLE(WycBank, Table, "WYC_BANK", Home::enterprise)
TABLE(Wyciag, Table, "WYCIAG", Home::enterprise)
TABLE(Wyposaz, Table, "WYPOSAZ", Home::enterprise)
TABLE(Zaklad, EstablishmentRecord, "ZAKLAD", Home::enterprise)
TABLE(ZakladS, Table, "ZAKLAD_S", Home::enterprise)
TABLE(ZestSam, VehicleItem, "ZEST_SAM", Home::enterprise)

}
