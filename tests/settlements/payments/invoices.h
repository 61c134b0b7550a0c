// Invoices that wait to be paid.
#pragma once

#include "tests/settlements/register.h"

namespace dorva {

// Kowalski owes three invoices in zloty, 100, 200 and 300 with VAT of 10, 20 and 30, and three in euro, 10, 20 and 30.
struct Invoices : Register {
    Invoices()
    {
        p_query = 1;
        for (const int number : {1, 2, 3}) {
            auto invoice = entry("Fa ", std::to_string(number), 100 * number);
            invoice.kw_podatku = zl(10 * number);
            invoice.vat_odn = "    " + std::to_string(70 + number);
            EXPECT_TRUE(zapis_rozr(invoice));
            invoice = entry("Fe ", std::to_string(number), 0);
            invoice.waluta = "EUR";
            invoice.wartosc_n = zl(10 * number);
            EXPECT_TRUE(zapis_rozr(invoice));
        }
        p_query = 2;
    }

    // What is still to pay of the invoices.
    static std::string owed(std::string_view symbol = "Fa ")
    {
        Lines amounts;
        for (const char* number : {"1", "2", "3"})
            amounts.push_back(str(to_pay(number, symbol)));
        return join(amounts, " ");
    }
    // All records, in the order in which they were written.
    static std::string written()
    {
        Lines records;
        table::Platnosc record;
        for (Range all = record.all(); all.next();)
            records.push_back(record.oper_kier() + trim(record.dokument()) + trim(record.nr_dowodu()) + " " +
                              str(record.kwota()) + " " + record.waluta() +
                              (record.split_pay() ? " VAT " + str(record.kw_podatku()) : "") +
                              (record.uwagi.empty() ? "" : " " + trim(record.uwagi())));
        return join(records, ", ");
    }
};

}
