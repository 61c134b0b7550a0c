/*
 * Enters an offset of a euro receivable against a euro payable in the form and checks that it is
 * posted in zloty. The invoices and the schema must be in place before kompensaty() runs the
 * queued keys.
 */
#include "settlements/offsets/offset_form.h"

#include "currency/rate_entry.h"
#include "settlements/register/registration.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/waluty.h"
#include "tests/accounting/posting/journal.h"

namespace {

using PostedOffsets = Journal;

TEST_F(PostedOffsets, AreInZlotyAndGoWithoutAQuestion)
{
    p_query = 1;
    rr_na_rozr = false;
    add<table::Kontrahe>({{"kontrahent", "     1"}, {"skrot", "Kowalski"}});
    add_schema("r", "Km", "Kompensata", {{1, "100", "Wn"}, {1, "700", "Ma"}});
    ASSERT_TRUE(store(waluty, {{.currency = "EUR", .day = {2024, 5, 14}, .middle = 4.3}}, true));
    // One invoice for each side with equal amounts, so that the offset covers both whole.
    for (const char* symbol : {"Fe ", "Fw "}) {
        SettlementEntry invoice;
        invoice.dokument = symbol;
        invoice.nr_dowodu = "1";
        invoice.kontrahent = "     1";
        invoice.waluta = "EUR";
        invoice.wartosc_n = zl(100);
        invoice.data_dok = invoice.data_plat = {2024, 5, 2};
        ASSERT_TRUE(zapis_rozr(invoice));
    }
    // Switched on this late so that storing the invoices leaves nothing in the journal that
    // documents() would list.
    _brv_fk = true;
    p_fk = true;

    console.go_to("Dokument kompensaty:").type("Km").go_to("Numer kompensaty:").type("7").press({key::enter});
    console.type("Kowalski").press({key::enter, key::f2, key::enter}).press({key::enter, key::enter, key::enter});
    console.type("Kowalski").press({key::enter, key::f2, key::enter, key::ctrl_w, key::esc}); // no copies
    console.answer("Tak");                                                                    // the rate of the day before
    reads("Faktury").press({key::enter});
    kompensaty();
    // 100 euro at 4.30, the middle rate of 14 May, on both sides of the entry.
    EXPECT_THAT(documents(), ElementsAre("Km 7: 100 w 430.00, 700 m 430.00"));
}

}
