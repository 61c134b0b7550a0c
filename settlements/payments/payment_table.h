// The printed table of payments, which ends with a total for each currency.
//
//     PaymentTable table{job, {subject, contractor}, {{"Operacja", 10}}};
//     table.row(day, amount, currency, {kind});
//     table.finish();
#pragma once

#include "currency/currency_totals.h"
#include "platform/print/frame.h"
#include "platform/text/date.h"

namespace dorva {

class PrintJob;

class PaymentTable {
public:
    struct Column {
        std::string heading;
        int width;
    };
    // `subject` ends the title of each page. The `further` columns follow running number, date, amount and currency.
    PaymentTable(PrintJob& job, const Lines& subject, const std::vector<Column>& further, bool rules_between_rows = false);

    void row(Date day, Money amount, const std::string& currency, const Lines& further);
    void finish();

private:
    PrintJob& job_;
    TableFrame frame_{{}};
    bool rules_between_rows_;
    int rows_ = 0;
    CurrencyTotals<> totals_{};
};

std::string payments_caption(std::string_view oper_kier); // "Zapl`aty nal." and its like; capitals stand for prepayments

}
