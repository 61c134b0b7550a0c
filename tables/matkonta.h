// Accounts to which goods items, goods groups and fixed assets are posted.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct AccountAssignment : Table {
    using Table::Table;
    AccountAssignment(const AccountAssignment& other) : Table{other} {}

    TextField   przeds{this, "przeds", 4};
    TextField   zaklad{this, "zaklad", 1};
    TextField   rok{this, "rok", 4};
    TextField   klucz{this, "klucz", 29};        // goods item, goods group or fixed asset
    TextField   konto{this, "konto", 14};        // account number; fourteen zeros mean none
    TextField   strona{this, "strona", 1};       // "w" debit, "m" credit
    TextField   operacja{this, "operacja", 1};   // "s" sale, "z" purchase, "w" internal, "a" depreciation
    WholeField  kod_kwoty{this, "kod_kwoty", 2}; // amount code of the operation
    NumberField procent{this, "procent", 8, 3};  // percent of the amount

    Order by_key_and_account{this, 1, "konto", {przeds, zaklad, rok, klucz, konto, operacja, kod_kwoty}, Collation::polish};
    Order by_key_and_operation{this, 2, "operacja", {przeds, zaklad, rok, klucz, operacja, konto, kod_kwoty}, Collation::polish};
    Order by_account{this, 3, "nr_konta", {przeds, zaklad, rok, konto}, Collation::polish};
};

struct Matkonta : AccountAssignment {
    explicit Matkonta(std::string_view folder = {});
    Matkonta(const Matkonta& other);
    ~Matkonta() override;
};

struct Grkonta : AccountAssignment {
    explicit Grkonta(std::string_view folder = {});
    Grkonta(const Grkonta& other);
    ~Grkonta() override;
};

struct StKonta : AccountAssignment {
    explicit StKonta(std::string_view folder = {});
    StKonta(const StKonta& other);
    ~StKonta() override;
};

}
