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

// True when the form was confirmed and stored.
bool edit_payer_data(const Payer& payer, const PayerForm& which, bool editable = true);

// For a payer who has no number yet: the form changes a detached record, which is stored later, inside the change that numbers the
// payer. A draft whose forms were all given up stores nothing.
bool edit_payer_draft(table::Keduzakl& draft, char kind, const PayerForm& which);
bool store_payer_draft(const table::Keduzakl& draft, std::string_view number);

PayerForm payer_address_form();      // EAK: the address for letters, and the numbers that go with it
PayerForm payer_registration_form(); // ZFA: a person's documents, registration and deregistration

// ZPA: an enterprise's business, status and deregistration; beside a payroll program also its health fund. The form edits the two
// dates in place, and leaves storing them to the caller.
PayerForm payer_business_form(Date& began, Date& ended);
Lines dajkodkas(); // the branches of the health fund in the payroll programs' dictionary; each ends in its code of three characters

// EPD: who a person was before a change. The form starts with these five values, whatever is stored.
struct Identity {
    std::string surname, first_name;
    Date born;
    std::string pesel, nip;
    friend bool operator==(const Identity&, const Identity&) = default;
};
PayerForm former_identity_form(const Identity& before);

}
