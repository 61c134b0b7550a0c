// Settlement documents proposed for payment demands, with the names of their contractors.
#pragma once

#include "tables/rozrach.h"

namespace dorva::table {

struct RozrTmp : SettlementRecord {
    RozrTmp() : SettlementRecord{"ROZR_TMP", Home::temporary} {}
    RozrTmp(const RozrTmp& other) : SettlementRecord{other} {}

    TextField   skrot{this, "skrot", 10}; // short name of the contractor
    TextField   nazwa{this, "nazwa", 70};
    NumberField rekord{this, "rekord", 10, 0}; // record number in ROZRACH

    Order by_number{this, 1, "rozr_tmp1", {przeds, zaklad, oper_kier, dokument, nr_dowodu, skrot, dokument_r, nr_dow_r, waluta}};
    Order by_date{this, 2, "rozr_tmp2", {przeds, zaklad, oper_kier, data_dok, dokument, nr_dowodu}};
    Order by_due_date{this, 3, "rozr_tmp3", {przeds, zaklad, oper_kier, data_plat, dokument, nr_dowodu}};
    Order by_short_name{this, 4, "rozr_tmp4", {przeds, zaklad, oper_kier, skrot, dokument, nr_dowodu}};
    Order by_name{this, 5, "rozr_tmp5", {przeds, zaklad, oper_kier, nazwa, dokument, nr_dowodu}};
    Order by_record{this, 6, "rozr_tmp6", {rekord}};
};

}
