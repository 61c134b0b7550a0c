// Flat-rate income register entries.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva::table {

struct Vizivor : Table {
    explicit Vizivor(std::string_view folder = {});
    Vizivor(const Vizivor& other);
    ~Vizivor() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    WholeField lp{this, "lp", 5};              // entry number, restarting every month
    DateField  data_przch{this, "data_przch"}; // date the income was earned
    DateField  data_wpisu{this, "data_wpisu"};
    TextField  nr_dow_spr{this, "nr_dow_spr", 50}; // sales document, or REMANENT

    NumberedFields<MoneyField, 0, 9> przych{this, "przych_"}; // income at the rates 0 to 9

    TextField  status_poz{this, "status_poz", 1}; // blank revenue, "o" deduction, "r" stock-taking
    TextField  wlasciciel{this, "wlasciciel", 4}; // owner whose deduction it is
    FlagField  zus_wlas{this, "zus_wlas"};        // social contribution of the owner
    FlagField  zdr_wlas{this, "zdr_wlas"};        // health contribution of the owner
    TextField  uwagi{this, "uwagi", 70};
    TextField  id_kurs{this, "id_kurs", 6};       // exchange rate used
    WholeField kurs_walut{this, "kurs_walut", 1}; // 0 none, 1 buying, 2 selling, 3 mid rate
    TextField  nr_ksef{this, "nr_ksef", 35};      // number in the e-invoice system

    std::string month() const { return data_przch().month_key(); }

    Order by_month{this, 1, "lp", {przeds, zaklad, computed<&Vizivor::month>(6), lp}}; // and entry number
    Order by_exchange_rate{this, 2, "id_kurs", {przeds, zaklad, id_kurs, kurs_walut}};
};

}
