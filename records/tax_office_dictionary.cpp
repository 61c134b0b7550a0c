/*
 * Shows the dictionary in a list with details below it, and copies the office that the user takes
 * into a form's record. Both Daj_US functions open the table and run an OfficeList. The list, the
 * detail panel and copy() read the same Urzedy object, so the record under the cursor is the one
 * shown and taken. The form's record is not touched until the list has ended with a key other than
 * Esc.
 */
#include "records/tax_office_dictionary.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "tables/skarbowy.h"
#include "tables/urzedy.h"

#include <map>

namespace dorva {

namespace {

void Show_US(Window& panel, const table::Urzedy& office)
{
    const auto show = [&](int row, int column, std::string_view label, const std::string& value) {
        panel.labelled(row, column, label, display(value));
    };
    show(15, 3, "Nazwa: ", office.nazwa());
    show(15, 60, "Kod urze`du: "_t, office.kod_urzedu());
    show(16, 3, "Ulica: ", office.ulica());
    show(16, 49, "Numer domu: ", office.nr_domu());
    show(17, 3, "Kod: ", office.kod());
    show(17, 15, "Miasto: ", office.miasto());
    // 31 characters end at column 39, short of account 1, which begins in the same row at column
    // 41.
    show(18, 3, "Bank: ", first(display(office.bank()), 31));
    for (int number = 1; number <= office.konto.count; ++number) {
        const std::string account = trim(office.konto[number - 1]());
        // Half the number gives the row and its parity the side: account 1 goes to row 18 at
        // column 41, accounts 2 and 3 to row 19 at columns 3 and 41.
        show(18 + number / 2, number % 2 == 0 ? 3 : 41, "Konto " + str(number) + ": ", shortened(account, 26));
    }
}

// The column under the cursor decides the order, and every order keeps a selection of its own.
class OfficeList {
public:
    // Six columns stand before "Bank", and bank_column in run() counts on that: a column added
    // before it changes that number too.
    explicit OfficeList(table::Urzedy& office) : office_{office}, list_{office, 3, 12}
    {
        add("Nazwa urze`du skarbowego"_t, office.nazwa, office.by_name, by_name);
        add("Kod urz.", office.kod_urzedu, office.by_code, "Wg kodu urze`du"_t);
        add("Ulica", office.ulica, office.by_street, "Wg ulicy"_t);
        add("Numer domu", office.nr_domu, office.by_street, "Wg ulicy"_t);
        add("Kod", office.kod, office.by_postal_code, "Wg kodu"_t);
        add("Miasto", office.miasto, office.by_town, "Wg miasta"_t);
        add("Bank", office.bank, office.by_bank, "Wg banku"_t);
        for (int number = 1; number <= office.konto.count; ++number)
            add("Konto " + str(number), office.konto[number - 1], office.by_account, "Wg Konta"_t);
        sort(office.by_name, by_name);
    }

    bool run(Text hints) // was an office taken?
    {
        constexpr int bank_column = 6; // the accounts behind it are reached by End
        Screen screen{list_, "Sl`ownik urze`do`w skarbowych"_t, hints};
        screen.details([&](Window& panel) { Show_US(panel, office_); });
        screen.when_empty([] { message("Pusta baza danych !"); });
        screen.on({key::f3}, [&] { select(); });
        // The empty action takes the place of moving right once the cursor is on the bank column
        // or behind it.
        screen.on(
            {key::right}, [] {}, [&] { return list_.current_column() >= bank_column; });
        screen.ends_on({key::enter});
        return screen.run() != key::esc;
    }

private:
    static constexpr Text by_name = "Wg nazwy urze`du skarbowego"_t;

    void add(std::string_view heading, const TextField& field, Order& order, Text caption)
    {
        // The handlers keep references to the field, the order and this object, so the office must
        // outlive the list and the list must stay where it was built.
        list_.column(heading, [&field] { return display(field()); }).entered([this, &order, caption] { sort(order, caption); });
    }

    void sort(Order& order, Text caption)
    {
        // Set first, because selections_ is looked up by it here and in select(). The range is
        // then shown anew and the selection kept for this order is put back; an order without one
        // gets an empty text from the map.
        order_ = &order;
        list_.show(order.range(), caption);
        if (const std::string& selection = selections_[order_]; !selection.empty())
            list_.select(selection);
    }

    void select()
    {
        // The condition is fitted to 50 characters for typing, and trimmed again before it is used
        // or kept.
        std::string condition = fit(selections_[order_], 50);
        Form form{{8, 3, 11, 75}, "Selekcja"_t, confirm_hints};
        form.field(10, 5, "Warunek selekcji: "_t, condition);
        if (form.run() == key::esc)
            return;
        // A condition is kept only when it has found something, so a failed one does not return
        // with the next change of column.
        if (list_.select(trim(condition)))
            selections_[order_] = trim(condition);
        else
            message("Brak danych spel`niaja`cych podany warunek selekcji !"_t);
    }

    table::Urzedy& office_;
    Browse list_;
    const Order* order_ = nullptr;
    std::map<const Order*, std::string> selections_;
};

// kod_urzedu is left to the caller, who takes it even when nothing else is copied.
void copy(const table::Urzedy& office, table::Skarbowy& edited)
{
    const auto text = [](const TextField& field) { return trim(display(field())); };
    edited.nazwa = text(office.nazwa);
    // "00-950" is stored as "00950".
    edited.kod = replaced(office.kod(), "-", "");
    edited.miasto = text(office.miasto);
    edited.ulica = text(office.ulica);
    edited.nr_d = text(office.nr_domu);
    // The dictionary has one bank for all accounts of an office, so its name is repeated beside
    // each of them.
    for (int number = 0; number < office.konto.count; ++number) {
        edited.bank[number] = text(office.bank);
        edited.konto[number] = text(office.konto[number]);
    }
}

}

void Daj_US()
{
    table::Urzedy office;
    if (open_tables({&office}))
        OfficeList{office}.run("F3-selekcja,Enter/Ctrl+W/Esc-Wyjs`cie"_t);
}

bool Daj_US(table::Skarbowy& edited, const OfficeLookup& lookup)
{
    table::Urzedy office;
    if (!open_tables({&office}))
        return false;
    // The seek has to come before the list is built, which then opens on the record found.
    if (lookup.starts_at_name)
        office.by_name.seek(edited.nazwa);
    if (!OfficeList{office}.run("F3-selekcja,Enter/Ctrl+W-Potwierdzenie,Esc-Rezygnacja"_t))
        return false;
    edited.kod_urzedu = trim(office.kod_urzedu());
    if (!lookup.code_only)
        copy(office, edited);
    return true;
}

}
