/*
 * Gives four calls a body that only reports through not_built_yet, whatever they are passed.
 * Roznice does nothing at all, so its callers get no message.
 */
#include "settlements/offsets/offsets.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/payments/payments_of_document.h"
#include "settlements/register/views.h"
#include "suite/not_built_yet.h"

namespace dorva {

void K_rozrach(std::string_view)
{
    not_built_yet();
}

void print_payments(const std::vector<ListedPayment>&, bool)
{
    not_built_yet();
}

void wysw_komp(const table::Rozrach&)
{
    not_built_yet();
}

void druk_komp(const table::Rozrach&)
{
    not_built_yet();
}

void Roznice(const Payment&) {}

}
