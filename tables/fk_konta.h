// Chart of accounts per enterprise, establishment and year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkKonta : Table {
    explicit FkKonta(std::string_view folder = {});
    FkKonta(const FkKonta& other);
    ~FkKonta() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  rok{this, "rok", 4};             // accounting year
    TextField  konto{this, "konto", 14};        // without separators; a synthetic one is filled with "*"
    TextField  typ_konta{this, "typ_konta", 1}; // "s" synthetic, "a" analytic
    TextField  nazwa{this, "nazwa", 50};
    TextField  kontp{this, "kontp", 14};          // opposite account, blank none
    TextField  rozrach{this, "rozrach", 1};       // "T" settlement account
    TextField  kontrahent{this, "kontrahent", 6}; // of a settlement account
    TextField  krag{this, "krag", 1};             // "T" belongs to the cost circle
    TextField  krag_d{this, "krag_d", 1};         // "k" used in the definition of the cost circle
    TextField  status{this, "status", 1};         // "N" not in the trial balance
    TextField  blokada_k{this, "blokada_k", 1};   // "T" blocked for postings
    TextField  regula{this, "regula", 1};         // how the year is closed, 1 to 4
    FlagField  wynikowe{this, "wynikowe"};        // result account
    TextField  zaokrag{this, "zaokrag", 1};       // always "M"
    TextField  znacznik{this, "znacznik", 30};    // main CIT/JPK marker
    TextField  znacz_dod{this, "znacz_dod", 30};  // additional marker
    TextField  znacz_pd{this, "znacz_pd", 30};    // PD marker
    MoneyField bilans_wn{this, "bilans_wn"};      // opening balance debit
    MoneyField bilans_ma{this, "bilans_ma"};      // opening balance credit
    MoneyField wbilans_wn{this, "wbilans_wn"};    // the same in the currency
    MoneyField wbilans_ma{this, "wbilans_ma"};
    DateField  data_akt{this, "data_akt"}; // last change
    MemoField  opis{this, "opis"};

    Order by_number{this, 1, "konto", {przeds, zaklad, rok, konto}, Collation::polish};
    Order by_name{this, 2, "nazwa", {przeds, zaklad, rok, nazwa}, Collation::polish};
    Order by_opposite_account{this, 3, "kontp", {przeds, zaklad, rok, kontp}, Collation::polish};
    Order by_level_and_number{this, 4, "typ_konto", {przeds, zaklad, rok, typ_konta, konto}, Collation::polish};
    Order by_level_and_name{this, 5, "typ_nazwa", {przeds, zaklad, rok, typ_konta, nazwa}, Collation::polish};
    Order by_settlement_and_number{this, 6, "roz_konto", {przeds, zaklad, rok, rozrach, typ_konta, konto}, Collation::polish};
    Order by_settlement_and_name{this, 7, "roz_nazwa", {przeds, zaklad, rok, rozrach, typ_konta, nazwa}, Collation::polish};
    Order by_cost_circle_and_number{this, 8, "kr_konto", {przeds, zaklad, rok, krag, typ_konta, konto}, Collation::polish};
    Order by_cost_circle_and_name{this, 9, "kr_nazwa", {przeds, zaklad, rok, krag, typ_konta, nazwa}, Collation::polish};
    Order by_cost_definition_and_number{this, 10, "krag_d", {przeds, zaklad, rok, krag_d, konto}, Collation::polish};
    Order by_contractor{this, 11, "kontrahent", {przeds, zaklad, rok, rozrach, kontrahent}, Collation::polish}; // "T" first
};

}
