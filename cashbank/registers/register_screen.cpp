/*
 * Lists the cash desks or the bank accounts above a panel of the current one, and binds the keys
 * that add, edit, delete, report on and correct them. RegisterList holds what both entry points
 * share: the table view, its sort orders, the panel and the loop around the form. Kasa runs it as
 * a full screen and ties many of its keys to the user's rights, while pick_register opens it only
 * when the choice is not settled without asking. The handlers work through the one record passed
 * in, whose cursor marks the current register, so list, panel and actions agree.
 */
#include "cashbank/registers/register_screen.h"

#include "cashbank/documents/document_screen.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/column_orders.h"
#include "cashbank/registers/corrections.h"
#include "cashbank/registers/payment_types.h"
#include "cashbank/registers/register_form.h"
#include "cashbank/registers/registers.h"
#include "cashbank/reports/reports_menu.h"
#include "cashbank/statements/imports.h"
#include "cashbank/statements/statements.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/cash_settings.h"
#include "tables/dokument.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

// What the screen and the picker share: the registers above the panel of the current one.
struct RegisterList {
    // The callbacks set here hold `this`, so the object must stay at one address while its screen
    // runs. The panel begins two rows below the end of the list: a bottom of 8 puts it in row 10.
    RegisterList(table::Kasa& kasa, RegisterLayout layout, int bottom, std::string_view title, std::string_view hints)
        : kasa{kasa}, layout{layout}, panel_top{bottom + 2}, list{kasa, 3, bottom}, screen{list, title, hints}
    {
        screen.details([this](Window& panel) { Show_kasa(panel, this->kasa, this->layout); });
        screen.on({key::ctrl_f5}, [this] {
            edit_memo(this->kasa.opis, "Skro`t "_t + words_for(this->kasa.typ()).genitive + ": " + trim(this->kasa.skrot()));
        });
    }

    // Shows the registers whose key in both orders goes on with `parts`.
    template <class... Parts> void show(Order& by_short_name, Order& by_name, const Parts&... parts)
    {
        // Turns an order into a function that builds its range anew on every call, so records
        // added meanwhile are found. The order is held by reference and must outlive the list.
        // `parts` are copied, but a string_view among them still points at the caller's
        // characters.
        const auto in = [&](Order& order) { return [&order, parts...] { return order.range(p_przds, p_zkld, parts...); }; };
        orders.add(list.column("Skro`t"_t, kasa.skrot), "Skro`t"_t, in(by_short_name));
        orders.add(list.column("Nazwa", kasa.nazwa), "Nazwa", in(by_name));
        orders.restart();
        all = in(by_short_name);
    }

    // Repeats the question and the form until a register falls within the shown range or the user
    // declines. In a picker for EUR, a desk added in PLN leaves all() empty, so the question comes
    // again. When the list already has records, one pass through the form ends the loop.
    void add(const std::string& there_is_none)
    {
        const std::string question = "Czy dodac` nowa` pozycje` ?"_t;
        while (ask_to_add(all().empty(), question, there_is_none)) {
            edit_register(kasa, layout, RegisterEdit::add, panel_top);
            if (!all().empty()) // else the form was given up, or the picker has got a register of another currency
                return;
        }
    }

    void edit()
    {
        // The reservation is taken before the question and lives until the form closes, so it
        // covers the whole edit. If it cannot be had, neither the question nor the form appears.
        if (const Reservation reserved{kasa}; reserved && ask("Czy dokonac` edycji pozycji ?"_t))
            edit_register(kasa, layout, RegisterEdit::change, panel_top);
    }

    table::Kasa& kasa;
    RegisterLayout layout;
    int panel_top;
    // Filled by show(), which must run before add(): calling an empty std::function throws.
    std::function<Range()> all{};
    // `orders` and `screen` are built from `list`, and members are initialised in the order of
    // their declaration, so `list` has to stand before them.
    Browse list;
    ColumnOrders orders{list};
    Screen screen;
};

bool agrees_to_removal(const table::Kasa& kasa)
{
    table::KasaObr document;
    const std::size_t count = in_register(document.by_date, kasa).count();
    const Lines about{"Zostana` usunie`te wszystkie dokumenty: "_t + std::to_string(count) + " !"};
    return confirm(false, "Czy usuna`c` "_t + words_for(kasa.typ()).accusative + " ?", count > 0 ? about : Lines{});
}

void remove_register(table::Kasa& kasa)
{
    // The kind is read now because the message needs it after the record has been erased. The
    // conditions below run in order: the user is asked only once the register is reserved, and the
    // log entry and the message follow only a completed removal.
    const bool is_cash_desk = kasa.typ() == register_kind::cash_desk;
    const Reservation reserved{kasa};
    if (!reserved || !agrees_to_removal(kasa) || !Usun_poz(kasa))
        return;
    log_cash_operation();
    report_success(is_cash_desk ? "Kasa zostal`a usunie`ta !"_t : "Bank zostal` usunie`ty !"_t);
}

void show_or_type_balance(table::Kasa& kasa)
{
    constexpr int on_a_key = 1, editable = 2;
    // With a setting other than these two the key does nothing.
    if (kas_wys() == on_a_key)
        Stan_kasy(kasa);
    else if (kas_wys() == editable)
        type_balance(kasa);
}

void open_imports(table::Kasa& kasa)
{
    if (kasa.typwycbank() > 0)
        ShImpWyc(kasa);
    else
        message("Bank nie ma przypisanych x`adnych wycia`go`w bankowych!"_t);
}

std::string hints_of(bool with_statements, bool for_jpk)
{
    // These keys are named only where Kasa also binds them, so both places must go by the same
    // flag.
    const std::string statements =
        "F2-Wycia`gi bankowe"_t + (for_jpk ? " (JPK)" : "") + ", Ctrl+F2-Import wycia`go`w bankowych,"_t;
    return "Enter-Dokumenty," + (with_statements ? statements : "") +
           "Ctrl+F5-Opis,F3-Sel.,F4-Edycja,Ins-,Del-,F6/F7/F8/F9-Raporty," +
           (with_statements ? "Ctrl+F9-Wyliczanie stanu konta VAT," : "") + "Esc-Wyjs`cie"_t;
}

}

void Kasa(std::string_view typ, bool for_jpk)
{
    table::Kasa kasa;
    table::KasaObr document;
    if (!open_tables({&dokument, &kontrahe, &kasa, &document}))
        return;
    if (payment_types().empty())
        return message({"Brak dokumento`w o statusie \"zapl`ata\"."_t, "Utwo`rz odpowiedni dokument w \"ZUDIVEVU\""_t,
                        "w opcji \"Zbiory/Dokumenty\" !"});

    const bool is_cash_desk = typ == register_kind::cash_desk;
    // The statement keys, their hints and the longer layout come together, for bank accounts in
    // the settlements program only.
    const bool with_statements = !is_cash_desk && qenconfig() == program::settlements;
    const RegisterLayout layout = is_cash_desk      ? RegisterLayout::cash_desk
                                  : with_statements ? RegisterLayout::bank_with_statements
                                                    : RegisterLayout::bank;
    RegisterList registers{kasa, layout, 8, is_cash_desk ? "Kasy" : "Banki", hints_of(with_statements, for_jpk)};
    Browse& list = registers.list;
    registers.show(kasa.by_short_name, kasa.by_name, typ);
    list.column("Waluta", kasa.waluta);
    list.column("Miejscowos`c`"_t, kasa.miasto).hidden();
    list.column("Ulica", kasa.ulica).hidden();
    list.column("Kod pocztowy", kasa.kod).hidden();
    list.column("Poczta", kasa.poczta).hidden();

    Screen& screen = registers.screen;
    // Wraps an action so that the right is tested at each key press, not when the key is bound.
    // The wrapper copies the action, but the actions refer to locals of Kasa, which live until
    // screen.run() returns.
    const auto on = [&](int key, std::string_view right, Screen::Action action) {
        screen.on({key}, [=] {
            if (allowed(right))
                action();
        });
    };
    const std::string none_defined = "Brak zdefiniowanych "_t + words_for(typ).plural_genitive;
    const auto add = [&] { registers.add(none_defined + " !"); };
    on(key::enter, "011", [&] {
        Dokumenty(kasa);
        registers.orders.forget_selections();
    });
    on(key::ins, "01", add);
    on(key::f4, "011", [&] { registers.edit(); });
    on(key::del, "012", [&] { remove_register(kasa); });
    on(key::shift_f6, "03", [&] { show_or_type_balance(kasa); });
    on(key::f6, "02", [&] { G_kasa(kasa, CashReports::of_period); });
    on(key::f7, "02", [&] { G_kasa(kasa, CashReports::of_selection); });
    on(key::f8, "012", [&] { G_kasa(kasa, CashReports::deletion); });
    on(key::f9, "03", [&] {
        if (confirm(false, "Czy skorygowac` stan "_t + words_for(typ).genitive + " ?"))
            correct_balance(kasa);
    });
    screen.on({key::f3}, [&] { list.select(); });
    if (with_statements) {
        screen.on({key::f2}, [&] { wyciagi(kasa, for_jpk); });
        screen.on({key::ctrl_f2}, [&] { open_imports(kasa); });
        on(key::ctrl_f9, "03", [&] {
            if (confirm(false, "Czy skorygowac` stan konta VAT banku?"_t))
                wyl_st_vat(kasa);
        });
    }
    // The right is tested with has_right instead of through `on`, so that a user who may not add
    // registers reads in one message both that there are none and that the right is missing.
    screen.when_empty([&] {
        if (has_right("01"))
            add();
        else
            message({none_defined, "Nie posiadasz uprawnien` do ich dodania"_t});
    });
    screen.may_leave(leave_screen);
    screen.run();
}

bool pick_register(table::Kasa& kasa, std::string_view typ, const std::string& currency, Money amount)
{
    // A single match is taken without opening a screen. With several the list below opens for a
    // choice, and with none `when_empty` starts with the handler of Ins.
    if (Range suitable = kasa.by_currency_and_short_name.range(p_przds, p_zkld, typ, currency); suitable.count() == 1)
        return suitable.first();

    const RegisterWords& words = words_for(typ);
    RegisterList registers{kasa, typ == register_kind::cash_desk ? RegisterLayout::cash_desk : RegisterLayout::bank, 6,
                           "Wybierz "_t + words.accusative + " o walucie " + currency + ". Przesyl`ana kwota: "_t +
                               transform(amount),
                           "F4-Edycja,Ins-Dodaj,Sh_F6-Stan,Ctrl_F5-Opis,Enter-Wybo`r,Esc/Ctrl_W-Rezygnacja"_t};
    registers.show(kasa.by_currency_and_short_name, kasa.by_currency_and_name, typ, currency);
    Screen& screen = registers.screen;
    screen.on({key::enter}, [&] { screen.leave(); });
    screen.on({key::ins},
              [&] { registers.add("Brak zdefiniowanych "_t + words.plural_genitive + " o walucie " + currency + " !"); });
    screen.on({key::f4}, [&] { registers.edit(); });
    screen.on({key::shift_f6}, [&] { Stan_kasy(kasa); });
    // The handler of Enter only leaves the screen, with the cursor still on the chosen register.
    // The result of run() is the key that ended it, so another way out gives false.
    return screen.when_empty(key::ins).may_leave(leave_form).run() == key::enter;
}

}
