/*
 * Shows or edits a record's bank accounts in a form whose rows depend on the fields the record
 * has. The constructor adds the numbered accounts, and single numbers can be added below them
 * before the form runs. The items are bound to the fields of the caller's record, so edits go
 * straight into it.
 */
#include "records/bank_accounts.h"

#include "platform/console/form.h"
#include "platform/table/table.h"
#include "records/identifiers.h"
#include "suite/ask.h"

namespace dorva {

std::function<std::optional<BankAccount>()> _F2_BankBlok_;

namespace {

// The first opening date speaks for all accounts: where it exists, each account shown must have
// both its dates, as add_account uses them without a test.
bool has_dates(const Table& record)
{
    return record.field("data_o") != nullptr;
}

class AccountForm : public Form {
public:
    AccountForm(Table& record, std::string_view title, int first, int count)
        : Form{has_dates(record) ? Area{2, 1, 21, 78} : Area{3, 1, 16, 78}, title,
               std::string{_F2_BankBlok_ ? "F2-Sl`ownik,"_t : ""_t} + confirm_hints},
          record_{record}, row_{window().area().top}
    {
        // Labels count from 1, while the first account's fields have no suffix. With first 0,
        // numbers 1 and 2 give no suffix and 1; with first 1, number 1 already gives 1.
        for (int number = 1; number <= count; ++number)
            add_account(std::to_string(number), first + number == 1 ? "" : std::to_string(first + number - 1));
        abandon(leave_form);
    }

    void add_number(std::string_view label, std::string_view name)
    {
        if (auto* konto = static_cast<TextField*>(record_.field(name)))
            number_field(label, *konto);
    }

private:
    Item<TextField>& number_field(std::string_view label, TextField& konto)
    {
        // An empty number may be left, any other must pass sprkonto.
        return field(++row_, 3, label, konto).leave([&konto] { return konto.empty() || sprkonto(konto()); });
    }

    void add_account(const std::string& number, const std::string& suffix)
    {
        auto* bank = static_cast<TextField*>(record_.field("bank" + suffix));
        auto* konto = static_cast<TextField*>(record_.field("konto" + suffix));
        if (!bank || !konto)
            return;
        // The field pointers are captured by copy, as the action runs after this method has
        // returned. Without a picked account both fields stay as they are.
        const auto pick = [=] {
            if (const auto picked = _F2_BankBlok_ ? _F2_BankBlok_() : std::nullopt) {
                *bank = picked->bank;
                *konto = picked->konto;
            }
        };
        field(++row_, 3, "Nazwa banku  " + number + ": ", *bank).on(key::f2, pick);
        number_field(" Nr rachunku " + number + ": ", *konto).on(key::f2, pick);
        if (!has_dates(record_))
            return;
        field(++row_, 3, " Data otwarcia rach. " + number + ": ", static_cast<DateField&>(*record_.field("data_o" + suffix)));
        field(row_, 38, " Data zamknie`cia rach. "_t + number + ": ", static_cast<DateField&>(*record_.field("data_z" + suffix)));
    }

    Table& record_;
    int row_;
};

constexpr Text editing = "Wprowadz` nazwe` banku i nr rachunku"_t;

}

void Dod_banki(Table& record)
{
    const Window background{full_screen, "Banki"};
    AccountForm{record, editing, 0, 6}.run();
}

void edit_further_accounts(Table& record)
{
    const Window background{full_screen, "Banki"};
    // An account with dates takes three rows instead of two, so five of them and the two numbers
    // below need 17 rows, where six would need 20.
    AccountForm form{record, editing, 1, has_dates(record) ? 5 : 6};
    form.add_number(" Nr rachunku ZUS: ", "konto_zus");
    form.add_number(" Mikrorachunek:   ", "mikrorach");
    form.run();
}

void Pok_banki(Table& record)
{
    const Window background{full_screen, "Banki"};
    AccountForm{record, "Nazwa banku i nr rachunku"_t, 0, 6}.view();
}

}
