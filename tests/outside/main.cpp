// Registers an invoice and pays a part of it, as a sales program would: outside FOLDER
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "settlements/payments/payments.h"
#include "settlements/register/registration.h"
#include "start/start.h"
#include "suite/period.h"
#include "tables/kontrahe.h"

#include <cstdio>
#include <cstdlib>

using namespace dorva;

namespace {

// Contractor, invoice and payment all store this same text, so the three must keep matching; the
// leading spaces are part of the value.
constexpr std::string_view customer = "     1";

// The message puts what after "It is not true that", so it must be worded as the fact that should
// hold. A failure ends the program at once with a failing exit status.
void expect(bool holds, const char* what)
{
    if (holds)
        return;
    std::fprintf(stderr, "It is not true that %s.\n", what);
    std::exit(EXIT_FAILURE);
}

bool add_customer()
{
    table::Kontrahe contractor;
    Transaction change;
    // The record joins the change first, then gets its fields, and commit comes last; a refused
    // append returns before a field is assigned.
    if (!change.append(contractor))
        return false;
    contractor.przeds = p_przds();
    contractor.kontrahent = customer;
    contractor.skrot = "ALFA";
    return change.commit();
}

bool register_invoice(Money value)
{
    SettlementEntry invoice;
    invoice.dokument = "Fa ";
    invoice.nr_dowodu = "1/2024";
    invoice.kontrahent = customer;
    invoice.wartosc = value;
    invoice.data_dok = qen_data();
    // Payment falls due 14 days after the program's date: 15 May 2024 gives 29 May.
    invoice.data_plat = qen_data() + 14;
    return zapis_rozr(invoice);
}

bool pay_invoice(Money amount)
{
    PaymentOfDocument payment;
    payment.oper_kier = "s";
    payment.kontrahent = customer;
    payment.dokument = "Fa ";
    payment.nr_dowodu = "1/2024";
    payment.data_zapl = qen_data();
    payment.kwota = amount;
    payment.to_cash_register = false;
    return zaplac(payment).done;
}

}

int main(int, char** argv)
{
    const ScriptedConsole console; // in place of a Terminal: nothing is asked
    set_main_folder(argv[1]);
    qenconfig = std::string{program::sales};
    DORVA();

    qen_data = Date{2024, 5, 15};
    expect(working_day() == qen_data(), "the library sees the program's settings");
    // The && keeps the invoice from being registered when the contractor could not be added.
    expect(add_customer() && register_invoice(round2(123)), "the invoice is registered");
    expect(rozrach.at_record() && rozrach.wartosc() == round2(123), "the program sees the library's cursor");
    expect(pay_invoice(round2(100)), "the invoice is paid");

    table::Rozrach invoice;
    // Read through a table object of its own. first() has to succeed before the amount is looked
    // at: 123 - 100 = 23.
    expect(invoice.all().first() && invoice.do_zaplaty() == round2(23), "the rest is left to pay");
    close_tables();
}
