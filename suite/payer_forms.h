// Further data of a payer of social-insurance contributions, a taxpayer or an enterprise. They lie in one record per payer,
// of which each form edits a part and stores it at once when it is confirmed; the first one makes the record.
#pragma once

#include "platform/text/date.h"
#include "platform/text/text.h"

#include <functional>
#include <string>

namespace dorva {

class Form;
class Transaction;
namespace table {
struct Keduzakl;
}

struct Payer {
    static constexpr char taxpayer = 'F', enterprise = 'P';
    char kind;
    std::string number;
};

struct PayerForm {
    Text title;
    int rows; // of items; they stand from `first_payer_row` on, from `payer_column` on
    std::function<void(Form& form, table::Keduzakl& edited)> lay_out; // adds the items, and may propose values
    std::function<bool(Transaction& change)> store_too{};             // what the form keeps in other tables
};
inline constexpr int first_payer_row = 5, payer_column = 5;

// GET_EDIT. True when the form was confirmed and stored.
bool edit_payer_data(const Payer& payer, const PayerForm& which, bool editable = true);

PayerForm payer_address_form();      // EAK: the address for letters, and the numbers that go with it
PayerForm payer_registration_form(); // ZFA: a person's documents, registration and deregistration

// EPD: who a person was before a change. The form starts with these five values, whatever is stored.
struct Identity {
    std::string surname, first_name;
    Date born;
    std::string pesel, nip;
    friend bool operator==(const Identity&, const Identity&) = default;
};
PayerForm former_identity_form(const Identity& before);

}
