/*
 * Lays one form over the bank fields of the record it is given, either to edit or to view them;
 * input goes straight into those fields, and nothing here stores the record.
 */
#include "enterprise/bank_accounts.h"

#include "contractors/identifiers.h"
#include "platform/console/form.h"
#include "platform/table/table.h"
#include "suite/ask.h"

namespace dorva {

namespace {

struct AccountForm : Form {
    AccountForm(Table& record, std::string_view title) : Form{{3, 1, 18, 78}, title, "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"}
    {
        int row = 4;
        // Captions count from 1 but field names lag behind by one: account 2 is bank1 and konto1.
        // A pair that the record lacks is skipped and takes up no rows.
        for (int number = 1; number <= 6; ++number) {
            const std::string name = std::to_string(number), suffix = number == 1 ? "" : std::to_string(number - 1);
            auto* bank = static_cast<TextField*>(record.field("bank" + suffix));
            auto* konto = static_cast<TextField*>(record.field("konto" + suffix));
            if (!bank || !konto)
                continue;
            field(++row, 3, "Nazwa banku  " + name + ": ", *bank);
            field(++row, 3, " Nr rachunku " + name + ": ", *konto).leave([konto] {
                return konto->empty() || sprkonto((*konto)());
            });
        }
        abandon(leave_form);
    }
};

}

bool Dod_banki(Table& record)
{
    // Any way out but Esc counts as confirmed.
    return AccountForm{record, "Wprowadz` nazwe` banku i nr rachunku"_t}.run() != key::esc;
}

void Pok_banki(Table& record)
{
    AccountForm{record, "Nazwa banku i nr rachunku"_t}.view();
}

}
