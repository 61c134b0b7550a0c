// What the two forms of a new document share: its symbol and its number, which follow the date.
#pragma once

#include "cashbank/registers/payment_types.h"
#include "documents/numbering.h"
#include "platform/console/form.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

// Such a form is filled in stages: date and symbol, the number, the rest. Ctrl+W confirms one stage.
class NumberItems {
public:
    NumberItems(Form& form, const table::Kasa& kasa, table::KasaObr& edited, PaymentTypeList list);

    // Adds both to the row of the list, and gives the item of the symbol, which begins as that of the edited document.
    Item<std::string>& add(int column, std::string_view label, int number_column);
    const void* symbol_item() const { return &symbol_; }

    void list_types();
    bool complete();       // gives the edited document its symbol and number; false when the user chooses no type
    bool insist_on_free(); // the same, and a number that is used leads back to its item

    bool in_stage() const;                // is the cursor on the date, the symbol or the number?
    void confirm_stage(const void* next); // leads on to the number, and from there to the item `next`

private:
    bool take_type(bool from_list);
    void go_to_number();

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
