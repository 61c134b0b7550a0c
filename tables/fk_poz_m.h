// Parts of journal lines assigned to cost centres.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkPozM : Table {
    explicit FkPozM(std::string_view folder = {});
    FkPozM(const FkPozM& other);
    ~FkPozM() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number of the journal document
    TextField  nr_poz{this, "nr_poz", 3};     // journal line
    TextField  odn_m{this, "odn_m", 6};       // reference number of the cost centre
    DateField  data_ksg{this, "data_ksg"};
    MoneyField kwota{this, "kwota"}; // amount assigned
    TextField  tresc{this, "tresc", 40};

    std::string year() const { return data_ksg().year_key(); }

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, odnosnik, nr_poz}};
    Order by_cost_centre{this, 2, "odn_m", {przeds, zaklad, odn_m, computed<&FkPozM::year>(4)}}; // and year
    // common books: without the establishment
    Order common_by_cost_centre{this, 3, "odn_m_w", {przeds, odn_m, computed<&FkPozM::year>(4)}};
};

}
