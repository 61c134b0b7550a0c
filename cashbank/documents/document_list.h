// Receipts and payouts as lists show them: in the screen of a register, and behind a bank statement.
#pragma once

#include "platform/console/screen.h"
#include "tables/kasa_obr.h"

namespace dorva {

// A browse with a cursor of its own. Each use adds the columns that it wants, in its own order.
struct DocumentList {
    static constexpr int above_panel = 13; // the last row of a list that has Show_dok below it

    DocumentList(int top, int bottom) : list{document, top, bottom} {}

    Browse::Column& add_number(std::size_t width = 50);
    Browse::Column& add_date();
    Browse::Column& add_paid_document();
    Browse::Column& add_amount();
    void add_searched(); // hidden columns, for Ctrl+F3

    table::KasaObr document;
    Browse list;
};

void Show_dok(Window& panel, const table::KasaObr& document); // five lines of details
void show_contractor_of(const table::KasaObr& document);
void show_rozrach(const table::KasaObr& document); // lists the settlement documents that it has paid

}
