/*
 * Gives settlement functions declared in several headers their bodies. Most screens and print-outs
 * only call not_built_yet(), and two makers of interest and notes return its answer. The questions
 * have fixed answers: charges_interest() and settles_differences() say no, and odsetki_() and
 * Roznice() do nothing.
 */
#include "settlements/demands.h"
#include "settlements/exchange_differences.h"
#include "settlements/interest_notes.h"
#include "settlements/offsets.h"
#include "settlements/payments_of_document.h"
#include "settlements/register.h"
#include "settlements/views.h"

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

void obl_do_zapl()
{
    not_built_yet();
}

void wysw_komp()
{
    not_built_yet();
}

void druk_komp()
{
    not_built_yet();
}

void druk_przel(const MarkedDocuments&)
{
    not_built_yet();
}

bool Sa_odsetki()
{
    return true;
}

bool Ost_dok_noty(std::string_view, std::string_view)
{
    return true;
}

Money Daj_stan(Date)
{
    // The day plays no part: the answer is what the document under the cursor `rozrach` has to pay
    // now.
    return rozrach.do_zaplaty();
}

bool tworz_odsetki()
{
    return not_built_yet();
}

bool charges_interest()
{
    return false;
}

void odsetki_(const Payment&) {}

bool settles_differences()
{
    return false;
}

void Roznice(const Payment&) {}

void podl_odsetki()
{
    not_built_yet();
}

void View_note()
{
    not_built_yet();
}

bool Tworz_noty(MarkedDocuments&)
{
    return not_built_yet();
}

}
