// A settlement register with a contractor.
#pragma once

#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "settlements/register/registration.h"
#include "settlements/register/removal.h"
#include "tables/kontrahe.h"
#include "tests/support/amounts_to_pay.h"
#include "tests/support/records.h"

#include <gtest/gtest.h>

// Base of the tests that need contractors and documents. Many helpers are static, so tests with
// another fixture can use them too. They work on the global cursors `rozrach` and `platnosc`, and
// a call that moves a cursor changes what the next one acts on.
struct Register : testing::Test, Installation {
    Register()
    {
        add_contractor("     1", "Kowalski");
        add_contractor("     2", "Nowak");
    }
    // Checked after every test with this base: the amounts to pay must agree with the records, and
    // no scripted key may be left over. The messages are printed because they show how far the
    // dialog came.
    ~Register() override
    {
        EXPECT_EQ(wrong_amount_to_pay(paid_for_each_other), "");
        EXPECT_TRUE(console.finished()) << dorva::join(console.messages(), "\n");
    }

    // Empty unless a test fills it; the check in the destructor is given these pairs.
    DocumentPairs paid_for_each_other;

    // The number must be padded to six characters, as in entry(), or documents will not find their
    // contractor.
    static void add_contractor(std::string_view number, std::string_view name)
    {
        const std::string both{name};
        put<dorva::table::Kontrahe>({{"kontrahent", std::string{number}}, {"skrot", both}, {"nazwa", both}});
    }

    static dorva::Money zl(double amount) { return dorva::round2(amount); }

    // An invoice of 15 May for Kowalski.
    static dorva::SettlementEntry entry(std::string_view symbol, std::string_view number, double value)
    {
        dorva::SettlementEntry entry;
        entry.dokument = symbol;
        entry.nr_dowodu = number;
        entry.kontrahent = "     1";
        entry.wartosc = zl(value);
        entry.data_dok = {2024, 5, 15};
        entry.data_plat = {2024, 5, 29};
        return entry;
    }
    // The value is stored with the sign it is given, so a correction that lowers the invoice needs
    // a negative one.
    static dorva::SettlementEntry correction(std::string_view number, double value, std::string_view corrected)
    {
        auto correction = entry("Kf ", number, value);
        correction.dokument_r = "Fa ";
        correction.nr_dow_r = corrected;
        return correction;
    }

    // Puts the cursor `rozrach` on the document.
    static bool find(std::string_view number, std::string_view symbol = "Fa ")
    {
        return dorva::rozrach.by_number.seek(dorva::p_przds, dorva::p_zkld, "s", symbol, number) ||
               dorva::rozrach.by_number.seek(dorva::p_przds, dorva::p_zkld, "z", symbol, number);
    }
    // Leaves the cursor on the document, so pay() can follow directly.
    static dorva::Money to_pay(std::string_view number, std::string_view symbol = "Fa ")
    {
        EXPECT_TRUE(find(number, symbol)) << number;
        return dorva::rozrach.do_zaplaty();
    }

    // Of the document under the cursor `rozrach`.
    static void pay(double amount, double vat = 0, dorva::Date day = {2024, 5, 20})
    {
        dorva::Transaction change;
        ASSERT_TRUE(change.lock(dorva::rozrach) && change.append(dorva::platnosc));
        dorva::platnosc.kwota = zl(amount);
        dorva::platnosc.split_pay = vat != 0;
        dorva::platnosc.kw_podatku = zl(vat);
        dorva::platnosc.data_zapl = day;
        settle(dorva::platnosc, dorva::rozrach);
        ASSERT_TRUE(change.commit());
    }
    // Its document, if it has one, owes the money again.
    static void delete_payment(dorva::table::Platnosc& payment = dorva::platnosc)
    {
        dorva::Transaction change;
        ASSERT_TRUE(change.lock(payment));
        // The document is locked and changed in the same transaction. A payment without one, such
        // as that of prepay(), is simply erased.
        if (dorva::table::Rozrach document; find_document_of(payment, document)) {
            ASSERT_TRUE(change.lock(document) && erase_payment(change, payment, document));
        } else
            change.erase(payment);
        ASSERT_TRUE(change.commit());
    }
    // Writes an advance: it names a contractor but no document, and its side is a capital "S". No
    // document is settled, so there is nothing to lock.
    static void prepay(double amount, dorva::Date day, std::string_view remarks = {})
    {
        dorva::Transaction change;
        ASSERT_TRUE(change.append(dorva::platnosc));
        dorva::platnosc.przeds = dorva::p_przds();
        dorva::platnosc.zaklad = dorva::p_zkld();
        dorva::platnosc.oper_kier = "S";
        dorva::platnosc.kontrahent = "     1";
        dorva::platnosc.dokument = "Po ";
        dorva::platnosc.waluta = "PLN";
        dorva::platnosc.kwota = zl(amount);
        dorva::platnosc.data_zapl = day;
        dorva::platnosc.uwagi = remarks;
        ASSERT_TRUE(change.commit());
    }
};
