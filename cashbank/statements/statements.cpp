/*
 * Runs the screen that lists the statements of one bank account and starts the work on them. One
 * cursor, the statement table opened in wyciagi(), serves the list, the details panel and the
 * actions, so a key acts on the row that is highlighted. Editing and adding go to the form, which
 * lies over the panel; documents, import and the audit file have their own functions.
 */
#include "cashbank/statements/statements.h"

#include "cashbank/registers/column_orders.h"
#include "cashbank/statements/imports.h"
#include "cashbank/statements/period_documents.h"
#include "cashbank/statements/statement_form.h"
#include "cashbank/statements/statement_list.h"
#include "jpk/bank_statement.h"
#include "platform/table/transaction.h"
#include "suite/log.h"

namespace dorva {

namespace {

constexpr int list_bottom = 15, panel_top = list_bottom + 2;

// The reservation comes before the erasing, and a failure of either ends the matter without a log
// entry. The name is read beforehand, because the log and the message need it when the record is
// gone.
void remove_statement(table::Wyciag& statement)
{
    constexpr int statement_deleted = 7504;
    if (!confirm_statement_deletion({"Dokumenty bankowe tego wycia`gu pozostana` w banku."_t}))
        return;
    const Reservation reserved{statement};
    const std::string name = statement.nazwa();
    if (!reserved || !erase_record(statement))
        return;
    log_operation(statement_deleted, name);
    tell_statement_deleted(name);
}

}

bool wyciagi(table::Kasa& kasa, bool for_jpk)
{
    table::Wyciag statement;
    if (!open_tables({&statement}))
        return false;

    Browse list{statement, 3, list_bottom};
    ColumnOrders orders{list};
    // Ties a column to the order that the list takes with it, narrowed to this account. Columns
    // may share an order: the two dates sort alike, and the balances follow the order by number.
    const auto column = [&](Text heading, const Field& field, Text caption, Order& order) {
        orders.add(list.column(heading, field), caption, [&] { return of_account(order, kasa); });
    };
    const Text by_dates = "Data pocza`tkowa, data kon`cowa, nazwa"_t, by_number = "Numer, data pocza`tkowa, data kon`cowa"_t;
    column("Data pocz."_t, statement.data_p, by_dates, statement.by_dates);
    column("Data konc."_t, statement.data_k, by_dates, statement.by_dates);
    column("Nazwa"_t, statement.nazwa, "Nazwa, data pocza`tkowa, data kon`cowa"_t, statement.by_name);
    column("Numer"_t, statement.numer, by_number, statement.by_number);
    column("Saldo pocza`t."_t, statement.saldo_p, by_number, statement.by_number);
    column("Saldo kon`cowe"_t, statement.saldo_k, by_number, statement.by_number);
    orders.restart();

    const auto edit = [&] {
        if (ask("Czy dokonac` edycji wycia`gu bankowego?"_t))
            DaneWyciag(kasa, statement, false, panel_top);
    };
    const auto add = [&] {
        if (ask_to_add(list.empty(), "Czy dodac` nowy wycia`g bankowy?"_t,
                       "Brak zdefiniowanych wycia`go`w bankowych dla banku!"_t))
            DaneWyciag(kasa, statement, true, panel_top);
    };
    Screen screen{list, "Bank: " + trim(kasa.skrot()) + " - lista wycia`go`w"_t, "Esc/Ctr+W/Ctrl+Enter-Wyjs`cie"_t};
    // Where an action has a condition, it decides whether the key is offered: F6 needs the audit
    // file mode, F2 an import type set for the account.
    screen.offer({
        {"Enter-Dokumenty", {key::enter}, {}, [&] { Dokumenty_wyc(kasa, statement, for_jpk); }},
        {"F4-Edycja wycia`gu"_t, {key::f4}, {}, edit},
        {"Ins-Nowy wycia`g"_t, {key::ins}, {}, add},
        {"Del-Usuwanie wycia`gu"_t, {key::del}, {}, [&] { remove_statement(statement); }},
        {"F6-JPK", {key::f6}, [&] { return for_jpk; }, [&] { jpk_rap(kasa, statement); }},
        {"F2-Import wycia`go`w bankowych"_t, {key::f2}, [&] { return kasa.typwycbank() > 0; }, [&] { ShImpWyc(kasa); }},
    });
    screen.details([&](Window& panel) { ShowWyciag(panel, statement); });
    screen.when_empty(key::ins).may_leave(leave_screen).run();
    return true;
}

}
