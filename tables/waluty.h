// Exchange rates by currency, day and bank.
#pragma once

#include "platform/table/table.h"
#include "platform/text/number.h"

namespace dorva {
namespace table {

// The national bank quotes with four decimals, but some currencies by the hundred or the ten thousand.
inline int rate_decimals(double rate)
{
    return rate < 0.1 ? 8 : 4;
}

// A rate field stores more decimals than the table header declares when the rate has them.
struct RateField : NumberField {
    using NumberField::NumberField;
    RateField& operator=(double rate)
    {
        if (rate_decimals(rate) > decimals())
            store(str(rate, width(), rate_decimals(rate)));
        else
            store_number(rate);
        return *this;
    }
    RateField& operator=(const RateField& other) { return *this = other(); }
};

struct Waluty : Table {
    explicit Waluty(std::string_view folder = {});
    Waluty(const Waluty& other);
    ~Waluty() override;

    TextField waluta{this, "waluta", 3};
    DateField data_wal{this, "data_wal"};            // day of the rate
    RateField kurs_wal_z{this, "kurs_wal_z", 12, 4}; // buying rate
    RateField kurs_wal_s{this, "kurs_wal_s", 12, 4}; // selling rate
    RateField kurs_sred{this, "kurs_sred", 12, 4};   // mid rate
    DateField data_akt{this, "data_akt"};            // day of the entry
    TextField bank{this, "bank", 25};                // bank whose rate this is
    TextField kurs_nbp{this, "kurs_nbp", 1};         // T for a rate of the national bank's tables
    TextField id_kurs{this, "id_kurs", 6};           // number of the rate, right-aligned; documents name it
    TextField status{this, "status", 3};             // changed rates: blank, "111", or "1" for each

    Order by_date{this, 1, "data_wal", {data_wal, waluta}};
    Order by_currency_and_date{this, 2, "waluta", {waluta, data_wal}};
    Order by_number{this, 3, "id_kurs", {id_kurs}};
    // "T" first: rates of the national bank's tables only
    Order by_nbp_and_date{this, 4, "nbp_data", {kurs_nbp, data_wal, waluta}};
    Order by_nbp_and_currency{this, 5, "nbp_waluta", {kurs_nbp, waluta, data_wal}};
};

}
GLOBAL(table::Waluty waluty);
}
