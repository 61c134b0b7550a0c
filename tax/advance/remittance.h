// How an advance is paid: what the user says about it, its note on the monthly sheet, and the transfer order.
#pragma once

#include "tax/advance/tax_year.h"

namespace dorva {

struct Remittance {
    enum Method { from_bank_account = 1, not_stated, at_cash_desk, by_postal_order };

    Money kwota{}; // what is paid to the tax office
    int sposob = from_bank_account;
    Date data_przek = Date::today(); // of the payment
    Date zm_data = Date::today();    // of the declaration
    bool pit5upper = false;          // the declaration is filled in capitals
};

// Shows the computed amount and lets the user change everything, or only the first three. Esc keeps the items already left.
void par_dekl(Remittance& remittance, bool only_payment = false);

// Offers to store the advance on the sheet, in the period's last month. True when it stands there.
bool wpisz_zaliczke(std::string_view taxpayer, AdvancePeriod period, Money advance);

// Asks for the date and the layout, and prints the transfer order from the taxpayer to his tax office.
enum class PaidTax { on_the_scale, linear, flat_rate };
void przel_deklar(std::string_view taxpayer, AdvancePeriod period, Money amount, Date day, PaidTax tax = PaidTax::on_the_scale);

// Offers that order for an amount above 0.
void pay_advance(std::string_view taxpayer, AdvancePeriod period, Money amount, Date day, bool linear,
                 const std::string& question = "Czy drukowac` polecenie przelewu ?"_t);

}
