// How an advance is paid: what the user says about it, its note on the monthly sheet, and the transfer order.
#pragma once

#include "tax/advance/tax_year.h"

#include <optional>

namespace dorva {

struct Remittance {
    enum Method { from_bank_account = 1, not_stated, at_cash_desk, by_postal_order };

    Money kwota{}; // what is paid to the tax office
    int sposob = from_bank_account;
    Date data_przek = Date::today(); // of the payment
    Date zm_data = Date::today();    // of the declaration
    bool pit5upper = false;          // the declaration is filled in capitals
    std::optional<Money> unpaid{};   // what this period and all others lack today; nothing when the user has typed `kwota`
};

// Shows the computed amount and lets the user change everything, or only the first three. Esc keeps the items already left.
void par_dekl(Remittance& remittance, bool only_payment = false);

// Offers to store the advance on the sheet, in the period's last month. Gives the amount that it has replaced there, itself when it
// stood there already, and nothing when it does not stand there. A raise is not proposed when all advances are `settled`.
std::optional<Money> wpisz_zaliczke(std::string_view taxpayer, AdvancePeriod period, Money advance, bool settled = false);

// Asks for the date and the layout, and prints the transfer order from the taxpayer to his tax office.
enum class PaidTax { on_the_scale, linear, flat_rate };
void przel_deklar(std::string_view taxpayer, AdvancePeriod period, Money amount, Date day, PaidTax tax = PaidTax::on_the_scale);

// Offers both. What already stands on the sheet as paid is not proposed to be paid again.
struct AdvancePayment {
    std::string taxpayer;
    AdvancePeriod period;
    bool linear;
    Remittance remittance;
    std::optional<Date> day; // of the transfer; without it no order is offered
    Money interest{};        // paid with the advance
    std::string question = "Czy drukowac` polecenie przelewu ?"_t;
};
void pay_advance(const AdvancePayment& payment);

}
