/*
 * Turns a payout that is booked already into a Transfer and hands it to dr_przel. No TransferOrder
 * is given, so do_kasy stays false and post_transfer is not reached; zmiana_wplaty is false
 * because the amount has to stay that of the booked document.
 */
#include "cashbank/transfers/payout_order.h"

#include "cashbank/registers/registers.h"
#include "cashbank/transfers/transfer_order.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

void przel_zus(const table::Kasa& desk, const table::KasaObr& payout)
{
    Transfer transfer{.kontrahent = payout.kontrahent(),
                      .data = payout.data_ksg(),
                      .waluta = desk.waluta(),
                      .kwota = payout.kwota(),
                      .zmiana_wplaty = false,
                      .wybor = desk.typ() == register_kind::cash_desk ? Transfer::Purpose::cash_payout
                                                                      : Transfer::Purpose::bank_payout,
                      .data_dok = payout.data_ksg(),
                      .tresc = payout.tresc()};
    dr_przel(transfer);
}

}
