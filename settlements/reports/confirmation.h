// Balance confirmations: for each contractor a letter that lists the documents of one side and what is to pay of them.
#pragma once

#include "platform/print/frame.h"
#include "settlements/reports/list_period.h"
#include "tables/kontrahe.h"
#include "tables/zaklad.h"

#include <string>

namespace dorva {

class PrintJob;

struct BalanceConfirmation {
    enum { all_currencies = 1, zloty_only, foreign_only };
    enum { request = 1, agreement, no_text };

    int jaki_porz = record_order::by_date;
    Days dated = days_of_working_year(), received = dated; // the documents that are listed
    Date stan_data = dated.to;                             // the day of the balance
    bool niezaplacone = false;                             // only documents that were unpaid on that day
    bool tak_rozdziel = false;                             // a rule below each document
    int only_wal = all_currencies;
    int jaki_tekst = no_text;
    bool druk_pozostalo = true;             // a column for what is to pay now
    Date data_wydr = Date::today();         // the date of the letter
    int szer_sym_dok = 2, szer_nr_dok = 15; // widths of the columns of symbol and number; 0 leaves one out
    bool zersalda = true;                   // a letter also for a contractor without documents
};
bool Open_urz(BalanceConfirmation& options); // lets the user edit them; false on Esc

// The letters of one printout. While it lives, its table heading and closing lines stand on every page of the job.
class ConfirmationLetters {
public:
    ConfirmationLetters(PrintJob& job, std::string_view side, const BalanceConfirmation& options);
    ~ConfirmationLetters();

    void Uzg_salda(const table::Kontrahe& contractor); // prints one letter, on a page of its own

private:
    bool is_selected(const table::Rozrach& document) const;
    void print_head(const table::Kontrahe& contractor);
    Lines closing_lines() const;
    std::string row(Lines cells) const;

    PrintJob& job_;
    std::string side_;
    BalanceConfirmation options_;
    std::vector<int> widths_; // of all columns, 0 for those left out
    TableFrame table_;
    table::Zaklad establishment_;
    bool first_ = true;
};

}
