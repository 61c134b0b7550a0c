// What the two forms of a new document share: its symbol and its number, which follow the date, and what is typed.
#pragma once

#include "cashbank/registers/payment_types.h"
#include "documents/numbering.h"
#include "platform/console/form.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

// The symbol is the last item of the first stage of such a form, and the number is the second stage.
class NumberItems {
public:
    NumberItems(Form& form, const table::Kasa& kasa, table::KasaObr& edited, PaymentTypeList list);

    // Both stand in the row of the list. The symbol begins as that of the edited document.
    Item<std::string>& add_symbol(int column, std::string_view label);
    void add_number(int column);
    const void* symbol_item() const { return &symbol_; }

    void list_types();
    bool has_type();        // the check of the first stage: the user chooses a type unless the symbol names one
    bool has_free_number(); // that of the second, which gives the edited document its number

private:
    bool take_type(bool from_list);

    Form& form_;
    const table::Kasa& kasa_;
    table::KasaObr& edited_;
    PaymentTypeList list_;
    std::string symbol_;
    NewNumber number_{};
    bool has_type_ = false;
};

// Copies the fields that the user enters; the register and the marks of sending stay.
void take_typed(table::KasaObr& document, const table::KasaObr& edited);

}
