/*
 * Shows the imported statements of a bank and starts what can be done with them: import, a view of
 * the operations, deletion. One cursor, imported, ties it together: the list moves it, and the key
 * handlers and the details panel work on the record under it. A new import goes from the folder in
 * the settings through fdaj_plik to File2Bazy, which leaves the cursor on the new record.
 */
#include "cashbank/statements/imports.h"

#include "cashbank/registers/statement_kinds.h"
#include "cashbank/statements/file_choice.h"
#include "cashbank/statements/imported.h"
#include "cashbank/statements/operations.h"
#include "cashbank/statements/recorded.h"
#include "cashbank/statements/statement_list.h"
#include "platform/files/files.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

namespace {

// Four lines of details.
void DaneWyc(Window& panel, const table::WycBank& imported)
{
    show_labelled(panel, 1, 2, "Nazwa: ", imported.nazwa());
    show_labelled(panel, 2, 2, "Numer rachunku: ", imported.nr_rach());
    show_labelled(panel, 2, 59, "Waluta: ", imported.waluta());
    show_period(panel, 3, imported);
}

}

bool WycImport(const table::Kasa& kasa, table::WycBank& imported)
{
    // The folder is stored back in a tidy form, a blank one as the current folder, because
    // fdaj_plik joins file names directly to it.
    rr_kat_wyc = as_folder(blank(rr_kat_wyc()) ? "." : trim(rr_kat_wyc()));
    const auto path = fdaj_plik(rr_kat_wyc());
    return path && File2Bazy(kasa, imported, *path);
}

bool ShImpWyc(table::Kasa& kasa)
{
    table::WycBank imported;
    table::WycBPo operation;
    // The operations are not listed here, but importing and deleting a statement work on their
    // table too.
    if (!open_tables({&imported, &operation}))
        return false;

    Browse list{imported, 3, 14};
    list.column("Numer", imported.numer);
    list.column("Data pocz.", imported.data_p);
    list.column("Data konc.", imported.data_k);
    list.column("Typ wycia`gu"_t, [&] { return statement_kinds[statement_kind(imported.typ())]; });
    list.column("Saldo pocza`t."_t, imported.saldo_p);
    list.column("Saldo kon`cowe"_t, imported.saldo_k);
    // Left out of the visible columns, as DaneWyc shows the name in the panel.
    list.column("Nazwa", imported.nazwa).hidden();
    list.show(of_account(imported.by_number, kasa), "Numer wycia`gu"_t);

    Screen screen{list, "Bank: " + trim(kasa.skrot()) + " - lista zaimportowanych wycia`go`w"_t,
                  "Ins-Import nowego wycia`gu,Enter/F4-Przegla`d operacji wycia`gu,Del-Usuwanie wycia`gu,"
                  "Esc/Ctr+W/Ctrl+Enter-Wyjs`cie"_t};
    // With statements in the list, one attempt ends the loop whether it succeeds or not. With
    // none, a failed import leads back to the question until the user declines.
    screen.on({key::ins}, [&] {
        // An empty list asks again after an import that has failed.
        while (ask_to_add(list.empty(), "Czy zaimportowac` nowy wycia`g bankowy?"_t,
                          "Brak zaimportowanych wycia`go`w bankowych dla banku!"_t))
            if (WycImport(kasa, imported) || !list.empty())
                return;
    });
    screen.on({key::enter, key::f4}, [&] { WycOperacje(kasa, imported); });
    screen.on({key::del}, [&] {
        // The name is read before the deletion, since the record is gone when the message needs
        // it.
        if (const std::string name = imported.nazwa(); confirm_statement_deletion() && usun_wyc_b(imported))
            tell_statement_deleted(name);
    });
    screen.details([&](Window& panel) { DaneWyc(panel, imported); });
    screen.when_empty(key::ins).may_leave(leave_screen).run();
    return true;
}

}
