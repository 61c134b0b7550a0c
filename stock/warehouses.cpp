/*
 * Adds, changes and deletes warehouses while other stations may do the same. The checks run twice:
 * first without a lock, to tell the user early, then inside the transaction, because another
 * station may have come between. edyc_mag lets the user edit a detached copy, which store()
 * writes; del_mag goes through the checks and leaves the deletion to erase_unless_used().
 */
#include "stock/warehouses.h"

#include "enterprise/folders.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"
#include "tables/setslo.h"
#include "tables/stan_mag.h"

namespace dorva {

namespace {

bool is_taken(int number)
{
    return table::IdMagaz{}.by_number.seek(p_przds, p_zkld, number);
}

bool ok_nrmag(int number) // is the number free? False with a message
{
    return !is_taken(number) || refuse({"Jux` jest magazyn o takim numerze !"_t});
}

bool store(table::IdMagaz& warehouse, const table::IdMagaz& edited, bool is_new)
{
    Transaction change;
    // A new warehouse locks the whole table, so that nobody can take the number between is_taken()
    // and append(). For a change the lock on the one record is enough, as the form does not let
    // its number be edited.
    if (is_new ? !change.lock_all(warehouse) || is_taken(edited.magazyn()) || !change.append(warehouse) : !change.lock(warehouse))
        return false;
    warehouse.take(edited);
    return change.commit();
}

bool has_stock_cards(int number)
{
    table::StanMag card;
    return card.by_warehouse.seek(p_przds, p_zkld, "11", number) || card.by_warehouse.seek(p_przds, p_zkld, "0 ", number);
}

bool is_unused(int number)
{
    return !has_stock_cards(number) || refuse({"Dane magazynu sa wykorzystane !"_t});
}

// Erases nothing when the folder of the SET device stays.
bool erase_unless_used(table::IdMagaz& warehouse, bool& folder_stays)
{
    const int number = warehouse.magazyn();
    Transaction change;
    // The order matters: the folder is not part of the transaction, so it goes only when the
    // record is locked and no stock card was found. folder_stays becomes true only if that last
    // step was reached and failed, which lets del_mag name the cause.
    if (!change.lock(warehouse) || has_stock_cards(number) || (folder_stays = !set_del_kat(number)))
        return false;
    change.erase(warehouse);
    return change.commit();
}

}

bool edyc_mag(table::IdMagaz& warehouse, bool is_new)
{
    // The form works on this copy, so abandoning it leaves the cursor's record untouched.
    auto edited = detached(warehouse);
    Form form{{11, 5, 16, 65}, is_new ? "Nowy" : "Edycja", confirm_hints};
    if (is_new) {
        // Drops what was copied from the cursor's record; enterprise and establishment are then
        // set from the current ones, as the form does not ask for them.
        edited.clear();
        edited.przeds = p_przds();
        edited.zaklad = p_zkld();
        form.field(13, 7, "Magazyn ", edited.magazyn).picture("999").leave([&] {
            return edited.magazyn() >= 0 && ok_nrmag(edited.magazyn());
        });
    } else {
        form.label(13, 7, "Magazyn ");
        form.label(13, 16, str(edited.magazyn(), 3), Colour::bold);
    }
    form.field(13, 33, "Nazwa magazynu ", edited.nazwa_mag);
    form.field(15, 7, "Adres ", edited.adres_mag);
    form.abandon(leave_form).accept([&] {
        const bool stored = store(warehouse, edited, is_new);
        if (!stored && is_new)
            ok_nrmag(edited.magazyn()); // tells when another station was quicker
        return stored;
    });
    return form.run() != key::esc;
}

bool del_mag(table::IdMagaz& warehouse)
{
    const int number = warehouse.magazyn();
    // All this comes before the reservation, so that the record is not held while a message waits
    // for the user.
    if (!is_unused(number) || !set_del_mag(number) || !set_del_mozna(number))
        return false;
    bool folder_stays = false;
    if (const Reservation reserved{warehouse}; !reserved || !erase_unless_used(warehouse, folder_stays)) {
        if (folder_stays)
            return refuse({"Nie skasowano katalogu wymiany dla urza`dzenia SET !"_t, "magazyn nie be`dzie usunie`ty !"_t});
        is_unused(number); // tells when a card has come meanwhile
        return false;
    }
    report_success("Magazyn zostal` usunie`ty !"_t);
    return true;
}

bool set_del_mag(int magazyn)
{
    if (sp_ceny())
        return true;
    table::Setslo device;
    if (!open_tables({&device}))
        return refuse({"Nie mox`na sprawdzic` przypisania do SETa !"_t});
    // The device's key holds the warehouse as text of width 3, not as a number.
    if (device.by_warehouse.seek(p_zkld, str(magazyn, 3)))
        message("Usuwany magazyn jest przypisany do SETa !"_t);
    return true;
}

bool set_del_mozna(int magazyn)
{
    const std::string folder = set_katalog(magazyn);
    // Without this file there are no documents that could be waiting.
    if (!file_exists(folder + "set_nagl.dbf"))
        return true;
    // Opened from the device's own folder.
    table::SetNagl documents{folder};
    return open_tables({&documents}) && (doki_w_sys(documents) || refuse({"W bazach pos`rednich znajduja` sie`"_t,
                                                                          "nieprzesl`ane dokumenty do baz Systemu Dorva"_t,
                                                                          "Przypisania SETa nie mox`na usuna`c` !"_t}));
}

bool doki_w_sys(table::SetNagl& documents)
{
    // Statuses "0" to "2" are still waiting. They are compared as text: "1" holds the folder back,
    // while "3" does not, nor does a blank, which sorts before "0".
    return documents.all().where([&] { return documents.status() >= "0" && documents.status() <= "2"; }).empty();
}

}
