// Invoices and their payments, to make lists of.
#pragma once

#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"

namespace dorva::test {

struct Invoice : Table {
    Invoice() : Table{"FAKTURY", Home::temporary} {}
    // Copies just the Table part; the fields and orders run their own initializers again and so
    // are bound to the new object, not to other.
    Invoice(const Invoice& other) : Table{other} {}

    TextField side{this, "side", 1};
    TextField number{this, "number", 12};
    TextField contractor{this, "contractor", 40};
    DateField date{this, "date"};
    MoneyField amount{this, "amount"};
    WholeField copies{this, "copies", 3};

    Order by_number{this, 1, "number", {number}};
    // The number settles the order of equal names. Polish collation gives Anna Kowalska, then
    // Ćwikła, then Żaba.
    Order by_contractor{this, 2, "contractor", {contractor, number}, Collation::polish};
};

struct Payment : Table {
    Payment() : Table{"WPLATY", Home::temporary} {}
    Payment(const Payment& other) : Table{other} {}

    TextField number{this, "number", 12};
    DateField paid{this, "paid"};
    MoneyField amount{this, "amount"};

    // For one invoice number the payments come out by date, which is how the detail lines of
    // describe_payments are sorted.
    Order by_number{this, 1, "number", {number, paid}};
};

// Three invoices and three payments with known sums: 1 000.00 + 250.50 + 1 234 567.89 = 1 235
// 818.39 billed, and 400.00 + 600.00 + 10.00 = 1 010.00 paid. FZ/017 has no payment. Printed
// reports are compared with these figures, so a change here changes the expected texts too.
struct Books {
    Invoice invoices;
    Payment payments;

    Books()
    {
        invoice("s", "FV/001", "X`aba i Syn"_t, {2024, 1, 5}, 100000, 1);
        invoice("z", "FZ/017", "Anna Kowalska", {2024, 1, 31}, 25050, 2);
        invoice("s", "FV/002", "C`wikl`a sp. z o.o."_t, {2024, 2, 29}, 123456789, 1);
        payment("FV/001", {2024, 1, 20}, 40000);
        payment("FV/001", {2024, 2, 3}, 60000);
        payment("FV/002", {2024, 3, 15}, 1000);
    }

    // Amounts come in grosze, so 25050 is stored as 250.50. The fields are set between append and
    // commit; a refused append returns with the table as it was.
    void invoice(std::string_view side, std::string_view number, std::string_view contractor, Date date, int grosze, int copies)
    {
        Transaction change;
        if (!change.append(invoices))
            return;
        invoices.side = side;
        invoices.number = number;
        invoices.contractor = contractor;
        invoices.date = date;
        invoices.amount = Money::from_grosze(grosze);
        invoices.copies = copies;
        static_cast<void>(change.commit());
    }

    // A payment is tied to its invoice by the text of the number alone.
    void payment(std::string_view number, Date paid, int grosze)
    {
        Transaction change;
        if (!change.append(payments))
            return;
        payments.number = number;
        payments.paid = paid;
        payments.amount = Money::from_grosze(grosze);
        static_cast<void>(change.commit());
    }

    // The lambdas hold this, so the Books must outlive the use of the report.
    void describe(Report& report)
    {
        report.order("Numeru", [this] { return invoices.by_number.range(); });
        report.order("Kontrahenta", [this] { return invoices.by_contractor.range(); });
        report.column("Rodzaj", invoices.side).labels({{"s", "Sprzedax`"_t}, {"z", "Zakup"}});
        report.column("Numer dokumentu", invoices.number);
        report.column("Kontrahent", invoices.contractor).picker([] { return std::string{"C`wikl`a"_t}; });
        report.column("Data wystawienia", invoices.date);
        report.column("Wartos`c` dokumentu"_t, invoices.amount);
        report.column("Kopie", invoices.copies).not_totalled();
        report.caption([this] { return invoices.number(); });
        report.list([this](Browse& records) {
            records.column("Numer", invoices.number);
            records.column("Kontrahent", invoices.contractor);
        });
    }

    void describe_payments(Report& report)
    {
        report.column("Data zapl`aty"_t, payments.paid);
        report.column("Kwota zapl`acona"_t, payments.amount);
        // The range is built from the number the invoices cursor holds when the lambda runs, so
        // the payments follow the invoice being printed.
        report.details([this] { return payments.by_number.range(invoices.number); });
    }
};

}
