// Invoices that were not paid in time, and the rates of autumn 2023.
#pragma once

#include "tables/odsetki.h"
#include "tests/settlements/register.h"

namespace dorva {

struct Debts : Register {
    Debts() { p_query = 1; }

    const Date due{2023, 8, 31}, end_of_october{2023, 10, 31};

    // Of 1 August unless another day is given. The cursor `rozrach` then stands on it.
    void add(SettlementEntry document, Date issued = {2023, 8, 1})
    {
        document.data_dok = issued;
        document.data_plat = due;
        ASSERT_TRUE(zapis_rozr(document));
    }
    void invoice(std::string_view number, double value) { add(entry("Fa ", number, value)); }

    // Of the document under the cursor `rozrach`.
    static void pay_on(Date day, double amount) { pay(amount, 0, day); }

    static void add_rate(Date from, double percent, std::string_view table = "P")
    {
        put<table::Odsetki>(
            {{"rodzaj", std::string{table}}, {"data_ods", from.key()}, {"rodz_proc", "365"}, {"procent", str(percent, 6, 2)}});
    }
    static void add_rates()
    {
        add_rate({2022, 9, 8}, 12.25);
        add_rate({2023, 9, 7}, 11.5);
        add_rate({2023, 10, 5}, 11.25);
    }
};

}
