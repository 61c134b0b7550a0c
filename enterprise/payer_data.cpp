/*
 * Runs the address form and then the business form, on either the draft or the stored payer data,
 * and carries the confirmed business dates into `edited`.
 */
#include "enterprise/payer_data.h"

#include "platform/table/transaction.h"
#include "suite/payer_forms.h"
#include "tables/przeds.h"

namespace dorva {

void DodDanPrzds(table::EnterpriseRecord& edited, const PayerEditing& how)
{
    const auto run = [&](const PayerForm& form) {
        return how.draft ? edit_payer_draft(*how.draft, Payer::enterprise, form)
                         : edit_payer_data({Payer::enterprise, edited.przeds()}, form, how.czy_edycja);
    };
    // The result is not used: the second form follows whatever this one returns.
    run(payer_address_form());

    // The form and store_too work on these two variables, so `edited` still holds the old dates
    // for comparison until the form is confirmed.
    Date began = edited.data_lobj(), ended = edited.data_lzak();
    PayerForm business = payer_business_form(began, ended);
    if (how.stores_dates)
        business.store_too = [&](Transaction& change) {
            table::Przeds stored;
            if (!stored.by_number.seek(edited.przeds) || !change.lock(stored))
                return false;
            if (began != edited.data_lobj()) // a date that the user has left alone may be newer in the register
                stored.data_lobj = began;
            if (ended != edited.data_lzak())
                stored.data_lzak = ended;
            return true;
        };
    if (run(business)) {
        edited.data_lobj = began;
        edited.data_lzak = ended;
    }
}

}
