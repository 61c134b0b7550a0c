// Enterprises of the installation.
#pragma once

#include "tables/firm.h"

namespace dorva {
namespace table {

// The fields that an enterprise shares with the archive of its earlier states.
struct EnterpriseRecord : Firm {
    using Firm::Firm;
    EnterpriseRecord(const EnterpriseRecord& other) : Firm{other} {}

    TextField  nazwa_skr{this, "nazwa_skr", 50};  // abbreviated name
    TextField  konto_zus{this, "konto_zus", 40};  // account for social-insurance contributions
    TextField  mikrorach{this, "mikrorach", 40};  // tax micro-account
    DateField  data_lobj{this, "data_lobj"};      // business activity began on
    DateField  data_lzak{this, "data_lzak"};      // business activity ended on
    FlagField  czy_vat{this, "czy_vat"};          // enterprise is a VAT payer
    FlagField  czy_30_31{this, "czy_30_31"};      // VAT settled under articles 84 and 85
    FlagField  zakl_30_31{this, "zakl_30_31"};    // articles 84 and 85 settled per establishment
    TextField  dekl{this, "dekl", 3};             // three marks T, N or blank for declaration printouts
    WholeField d_obowiaz{this, "d_obowiaz", 1};   // rule of the suggested tax-obligation date, 1 to 3; 0 counts as 1
    WholeField dniobow{this, "dniobow", 3};       // days until the tax obligation arises
    TextField  forma_ksg{this, "forma_ksg", 1};   // books: 0 revenue-and-expense book, 1 flat-rate register, 2 none, 3 both
    TextField  fk{this, "fk", 1};                 // "1" full accounting
    TextField  fk_wsp_zak{this, "fk_wsp_zak", 1}; // establishment that keeps the common full-accounting books, blank none
    TextField  fk_porz{this, "fk_porz", 1};       // alignment of journal numbers, blank counts as 2
    WholeField kasowa{this, "kasowa", 1};         // VAT settlement: 1 monthly, 2 quarterly, 3 cash, 4 advances, 5 taxi flat rate
    WholeField vat_nievat{this, "vat_nievat", 1}; // declaration of a non-payer: 0 none, 1 VAT-9M, 2 VAT-8
    WholeField rycz_okres{this, "rycz_okres", 1}; // flat-rate settlement period, 1 quarterly
    DateField  dpoczrok{this, "dpoczrok"};        // first day of the accounting year
    WholeField rodz_jedn{this, "rodz_jedn", 1};   // kind of unit
    FlagField  unik_plu{this, "unik_plu"};        // PLU unique per warehouse, else per establishment
    FlagField  zgpodkat{this, "zgpodkat"};        // own descriptions: OPIS lies in the folder of the enterprise
    TextField  zgroczne{this, "zgroczne", 4};     // year from which the own descriptions are yearly, or blank
    FlagField  genpodkat{this, "genpodkat"};      // own settings of the report generator
    WholeField tow2vat{this, "tow2vat", 1};       // subject of taxation: 0 yes, 1 no, 2 untaxed
    WholeField uekwart{this, "uekwart", 1};       // VAT-UE summary: 0 quarterly, 1 monthly
    WholeField v27_kwart{this, "v27_kwart", 1};   // VAT-27: 0 monthly, 1 quarterly
    TextField  knt_odwrob{this, "knt_odwrob", 6}; // contractor of the reverse charge; -1 or blank: that of the document
    TextField  ksef_srod{this, "ksef_srod", 1};   // e-invoice environment: blank none, "D" test, "P" production
    TextField  ust_srod{this, "ust_srod", 1};     // the first one assigned, never cleared
};

struct Przeds : EnterpriseRecord {
    explicit Przeds(std::string_view folder = {});
    Przeds(const Przeds& other);
    ~Przeds() override;

    static std::string aligned(std::string_view typed) { return blank(typed) ? "" : fit_right(trim(typed), 4); }

    Order by_number{this, 1, "przeds", {KeyPart{przeds}.searched_as(aligned)}};
    Order by_short_name{this, 2, "skrot", {skrot}, Collation::polish};
    Order by_name{this, 3, "nazwa", {nazwa}, Collation::polish};
};

}
GLOBAL(table::Przeds przeds);
}
