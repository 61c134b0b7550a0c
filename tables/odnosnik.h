// References of one document in the module programs.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Odnosnik : Table {
    explicit Odnosnik(std::string_view folder = {});
    Odnosnik(const Odnosnik& other);
    ~Odnosnik() override;

    TextField  zaklad{this, "zaklad", 1};
    TextField  vat{this, "vat", 6};         // VAT program
    TextField  fk{this, "fk", 6};           // full accounting
    TextField  vivuvu{this, "vivuvu", 6};   // ledger program
    TextField  rozrach{this, "rozrach", 6}; // settlements
    TextField  vizivor{this, "vizivor", 6}; // flat-rate register
    TextField  sp_mg{this, "sp_mg", 6};     // sales and stock
    TextField  biuro{this, "biuro", 6};     // office program
    TextField  skad{this, "skad", 2};       // module that made the record
    MoneyField maxkw{this, "maxkw"};        // largest amount passed on
    TextField  operator_{this, "operator", 22};

    Order by_vat_reference{this, 1, "vat", {zaklad, vat}};
    Order by_accounting_reference{this, 2, "fk", {zaklad, fk}};
    Order by_ledger_reference{this, 3, "vivuvu", {zaklad, vivuvu}};
    Order by_settlement_reference{this, 4, "rozrach", {zaklad, rozrach}};
    Order by_flat_rate_reference{this, 5, "vizivor", {zaklad, vizivor}};
    Order by_sales_reference{this, 6, "sp_mg", {zaklad, sp_mg}};
    Order by_office_reference{this, 7, "biuro", {zaklad, biuro}};
};

}
