/*
 * Turns the stated remittance and the year's row into the text of the payment and interest cells,
 * where an "@" opens the mark and the digit after it picks the box.
 */
#include "tax/forms/payment_cells.h"

#include "suite/amount_in_words.h"

namespace dorva::pit5 {

Money remitted(const Filling& filling)
{
    return filling.declaration.remittance.kwota;
}

std::string remitted_in_words(const Filling& filling)
{
    return amount_in_words(remitted(filling));
}

PrintValue payment_date(const Filling& filling)
{
    const Remittance& remittance = filling.declaration.remittance;
    // A date still held in data_przek is not printed while the method is unstated.
    return filling.date(remittance.sposob == Remittance::not_stated ? Date{} : remittance.data_przek);
}

std::string method_in_one_field(const Filling& filling)
{
    switch (filling.declaration.remittance.sposob) {
    case Remittance::not_stated:
        return "@";
    case Remittance::at_cash_desk:
        return "@1";
    case Remittance::from_bank_account:
        return "@3";
    // The postal order takes this branch, as would a value outside the cases above.
    default:
        return "@2";
    }
}

std::string interest_tick(const Filling& filling)
{
    const Row& row = filling.year.row;
    return row.r1998_192() != zero_zl || row.r1998_194() != zero_zl ? "@1" : "@2";
}

}
