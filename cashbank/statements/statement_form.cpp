/*
 * Shows a statement's details in the panel and edits a statement in a form. The form works on a
 * detached copy, while a second one keeps the values it opened with; the table is written only in
 * save(). There the two copies are compared inside a transaction, and just the fields that differ
 * are taken over. The name is checked when its field is left and again at the time of writing,
 * because another station may have taken it meanwhile.
 */
#include "cashbank/statements/statement_form.h"

#include "cashbank/statements/statement_list.h"
#include "platform/console/form.h"

namespace dorva {

namespace {

// Empty when the name is free. The statement's own record does not count as another user of the
// name, so an unchanged name passes; a new statement has no record yet, and DaneWyciag() passes 0
// for it.
Lines used_name(const table::Kasa& kasa, const std::string& name, RecordNumber own_record)
{
    table::Wyciag other;
    if (of_account(other.by_name, kasa, name).where([&] { return other.number() != own_record; }).empty())
        return {};
    return {"Istnieje jux` w bazie wycia`g o nazwie:"_t, trim(name)};
}

// Is the name given, and free in the account?
bool ok_naz_wyc(const table::Kasa& kasa, const std::string& name, RecordNumber own_record)
{
    const Lines fault = blank(name) ? Lines{"Nazwa wycia`gu: "_t, "jux` istnieje!"_t} : used_name(kasa, name, own_record);
    return fault.empty() || refuse(fault);
}

bool ok_data_p(Date first_day)
{
    return !first_day.empty() || refuse({"Data pocza`tkowa wycia`gu nie mox`e byc` pusta!"_t});
}

bool ok_daty_wyc(Date first_day, Date last_day)
{
    // An empty end day is ruled out first, so that the comparison below has a real one to work on.
    // A statement of a single day passes, since the two days may be equal.
    if (last_day.empty())
        return refuse({"Data kon`cowa nie mox`e byc` pusta!"_t});
    return first_day <= last_day || refuse({"Data kon`cowa nie mox`e byc` mniejsza od daty pocza`tkowej!"_t});
}

// A count that the user has stopped leaves the balance as it was.
void propose(MoneyField& balance, Money base, std::optional<Money> counted)
{
    if (counted)
        balance = base + *counted;
}

// Only what the user has changed is written, so that what another station has saved since the form opened stays.
void take_changes(table::Wyciag& written, const table::Wyciag& opened, const table::Wyciag& edited)
{
    if (edited.nazwa() != opened.nazwa())
        written.nazwa = edited.nazwa;
    if (edited.numer() != opened.numer())
        written.numer = edited.numer;
    if (edited.data_p() != opened.data_p() || edited.data_k() != opened.data_k()) { // they were checked as a pair
        written.data_p = edited.data_p;
        written.data_k = edited.data_k;
    }
    if (edited.saldo_p() != opened.saldo_p())
        written.saldo_p = edited.saldo_p;
    if (edited.saldo_k() != opened.saldo_k())
        written.saldo_k = edited.saldo_k;
}

// An existing statement is reserved before the transaction starts, a new one is appended inside
// it. True only when the commit has succeeded and the cursor has reached the written record.
bool save(const table::Kasa& kasa, table::Wyciag& statement, const table::Wyciag& opened, const table::Wyciag& edited,
          bool is_new)
{
    table::Kasa bank{kasa};
    table::Wyciag written{statement};
    std::optional<Reservation> reserved;
    if (!refresh_bank(bank) || (!is_new && !reserved.emplace(statement)))
        return false;
    // Kept outside the block so that the refusal is shown after the transaction has ended, and its
    // locks do not wait for the user to read a message.
    Lines fault;
    {
        Transaction change;
        if (!change.lock(bank) || !(is_new ? append_statement(change, bank, written) : change.lock(written)))
            return false;
        if (edited.nazwa() != opened.nazwa())
            fault = used_name(bank, edited.nazwa(), written.number());
        if (fault.empty()) {
            take_changes(written, opened, edited);
            return change.commit() && statement.go(written.number());
        }
    }
    return refuse(fault);
}

}

void ShowWyciag(Window& panel, const table::Wyciag& statement)
{
    show_labelled(panel, 1, 2, "Nazwa: ", statement.nazwa());
    show_labelled(panel, 1, 51, "Numer: ", statement.numer());
    show_period(panel, 2, statement);
}

bool DaneWyciag(const table::Kasa& kasa, table::Wyciag& statement, bool is_new, int top)
{
    auto s = detached(statement);
    if (is_new)
        s.clear();
    // Taken after the clearing, so that whatever the user fills in for a new statement differs
    // from it and gets written.
    const auto opened = detached(s);
    Form form{{top, 1, top + 4, 78},
              {},
              "\x18\x19-Wybo`r pozycji,F2-Saldo pocza`tkowe/kon`cowe (liczone od poprzedniego okresu),"
              "F3-Saldo pocza`tkowe/kon`cowe (liczone od pocza`tku),"
              "Ctrl_W/Ctrl+Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie bez zapisu"_t};
    form.field(top + 1, 2, "Nazwa: ", s.nazwa).leave([&] {
        return ok_naz_wyc(kasa, s.nazwa(), is_new ? 0 : statement.number());
    });
    form.field(top + 1, 51, "Numer: ", s.numer);
    form.field(top + 2, 2, "Data pocza`tkowa: "_t, s.data_p).leave([&] { return ok_data_p(s.data_p()); });
    form.field(top + 2, 32, "Data kon`cowa: "_t, s.data_k).leave([&] { return ok_daty_wyc(s.data_p(), s.data_k()); });
    // F3 adds the turnover up to the day before the first one to the account's opening balance:
    // for a statement from 1 March it counts to the end of February.
    form.field(top + 3, 2, "Saldo pocza`tkowe: "_t, s.saldo_p)
        .picture(money_picture)
        .on(key::f2, [&] { propose(s.saldo_p, zero_zl, daj_sald_pocz(kasa, s.data_p())); })
        .on(key::f3, [&] { propose(s.saldo_p, kasa.otwarcie(), DajObr(kasa, {}, s.data_p() - 1)); });
    // F2 builds on the opening balance as it stands in the form: 100 there and a turnover of -30
    // give 70. So that field has to be right before the key is used here.
    form.field(top + 3, 41, "Saldo kon`cowe: "_t, s.saldo_k)
        .picture(money_picture)
        .on(key::f2, [&] { propose(s.saldo_k, s.saldo_p(), DajObr(kasa, s.data_p(), s.data_k())); })
        .on(key::f3, [&] { propose(s.saldo_k, kasa.otwarcie(), DajObr(kasa, {}, s.data_k())); });
    form.abandon([] { return ask("Chcesz wyjs`c` bez zapisania danych?"_t); });
    form.accept([&] { return ask("Chcesz wyjs`c` i zapisac` dane?"_t) && save(kasa, statement, opened, s, is_new); });
    if (form.run() == key::esc)
        return false;
    tell_unasked({"Wycia`g: "_t + trim(s.nazwa()) + (is_new ? " zostal` utworzony!"_t : " zostal` zaktualizowany!"_t)});
    return true;
}

}
