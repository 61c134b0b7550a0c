// What the lists of settlements and payments can print.
#pragma once

#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <string>
#include <string_view>

namespace dorva {

class Report;

// The catalogue of columns names the kinds by these letters.
enum class ListKind : char { documents = 'R', confirmations = 'U', payments = 'P', prepayments = 'D', sums = 'B' };

// The payments of one contractor, a record for each currency.
struct PaymentSums : Table {
    PaymentSums() : Table{"sumy_wplat", Home::temporary} {}

    TextField waluta{this, "waluta", 3};
    MoneyField nal{this, "nal"}; // the side of receivables
    MoneyField zob{this, "zob"}; // of payables
};

// The records behind a line of a list. The columns of a cursor that the list does not place are blank.
struct ListedRecords {
    table::Kontrahe contractor;
    table::Rozrach document;
    table::Platnosc payment;
    table::KasaObr cash;
    PaymentSums sums;
    Date stan_data; // amounts are shown as on this day
};

// Gives the report the columns of its kind. `direction` is that of the listed records.
void Przyg_1(Report& report, ListedRecords& records, ListKind kind, bool by_contractor, std::string_view direction);

std::string daj_z_nagl(std::string_view vat_odn); // the remark of the sales or purchase document with this reference

// Finds the document that the payment has paid, and the first cash or bank document that pays it with the same amount.
void daj_plat_knt(const table::Platnosc& payment, table::Rozrach& document, table::KasaObr& cash);

}
