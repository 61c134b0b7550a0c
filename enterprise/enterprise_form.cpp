/*
 * Edits and shows the data of an enterprise or an establishment in one form, which comes in an
 * older and a newer layout. The kind of record decides the captions, some fields and keys, and
 * where short names must be unique. The fields write straight into the caller's record, and
 * further windows opened by keys work on the same record. On acceptance the form checks
 * completeness, reserves the table and calls the caller's store function, so this code does not
 * know how the record is saved.
 */
#include "enterprise/enterprise_form.h"

#include "enterprise/firm_names.h"
#include "enterprise/further_parameters.h"
#include "enterprise/gus_data.h"
#include "enterprise/parameters_form.h"
#include "enterprise/payer_data.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/bank_accounts.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"
#include "records/tax_offices.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

// The texts stand in the order of record.fields(). Both the undoing in open() and the test for
// changes in edit() rely on that order.
Lines values_of(const table::Firm& record)
{
    Lines values;
    for (const Field* field : record.fields())
        values.push_back(field->as_text());
    return values;
}

// The number of an enterprise, the symbol of an establishment.
const Field& symbol_of(const table::Firm& record)
{
    // An establishment is recognised by having a field zaklad.
    const Field* symbol = record.field("zaklad");
    return symbol ? *symbol : record.przeds;
}

Text kind_in_genitive(const table::Firm& record)
{
    return record.field("zaklad") ? "zakl`adu"_t : "przedsie`biorstwa"_t;
}

// A form bound to one record that the caller owns and that must outlive it. The order of the
// members matters: enterprise_ and name_ are initialised from record_, so record_ has to stand
// before them. name_ holds both parts of the name as one text and must be renewed whenever the
// record's name changes from elsewhere.
class FirmForm : public Form {
public:
    FirmForm(table::Firm& record, Text mode, Screens screens, table::Keduzakl* payer = nullptr);
    bool edit(const Lines& before, const std::function<bool()>& store); // `before` is empty for a new record

private:
    void add_address();
    void add_tax_office_and_bank();
    void add_business();
    bool is_older() const { return screens_ == Screens::older; }
    std::string add_keys();                         // returns their hints
    void open(const std::function<bool()>& window); // what the window changed is undone when it returns false
    bool is_complete();
    bool has_free_short_name() const;

    table::Firm& record_;
    const Screens screens_;
    table::Keduzakl* const payer_;
    table::EnterpriseRecord* const enterprise_ = dynamic_cast<table::EnterpriseRecord*>(&record_); // null for an establishment
    std::string name_ = record_.nazwa() + record_.nazwa2();
    std::string tax_office_;
};

FirmForm::FirmForm(table::Firm& record, Text mode, Screens screens, table::Keduzakl* payer)
    : Form{full_screen, "Dane "_t + kind_in_genitive(record) + " - " + mode}, record_{record}, screens_{screens}, payer_{payer}
{
    field(3, 1, "Skro`t: "_t, record_.skrot).required();
    // A stored number that the user has not touched is checked again only by the older form.
    field(3, 19, "Regon: ", record_.regon).leave([this](const std::string& before) {
        return (record_.regon() == before && !is_older()) || vRegon(record_.regon());
    });
    field(3, 42, "NIP: ", record_.nip).on(key::f2, [this] { _nip(record_.nip()); }).leave([this](const std::string& before) {
        return (record_.nip() == before && !is_older()) || vNip(record_.nip());
    });
    // The field is as wide as both parts of the name, so nothing is cut.
    field(4, 1, "Nazwa: ", name_).picture("@S64").leave([this] {
        // The record gets the name just when the field is left: nazwa takes the beginning, and
        // nazwa2 what lies beyond the width of nazwa.
        record_.nazwa = name_;
        record_.nazwa2 = part(name_, static_cast<std::size_t>(record_.nazwa.width()));
        return !is_older() || spr_naz_o(name_);
    });
    add_address();
    add_tax_office_and_bank();
    add_business();
}

void FirmForm::add_address()
{
    field(5, 1, "Gmina: ", record_.gmina);
    field(5, 32, "Wojewo`dztwo: "_t, record_.wojewodz);
    field(5, 66, "Kod kraju: ", record_.kod_kraju);
    field(6, 1, "Ulica: ", record_.ulica);
    field(6, 37, "Nr domu: ", record_.nr_d);
    field(6, 56, "Nr mieszk: ", record_.nr_m);
    field(7, 1, "Miejscowos`c`: "_t, record_.miasto);
    field(7, 38, "Powiat: ", record_.powiat);
    field(8, 1, "Skrytka: ", record_.skrytka);
    field(8, 16, "Tlx: ", record_.tlx);
    field(8, 29, "Tel: ", record_.tel);
    field(8, 50, "Fax: ", record_.fax);
    field(9, 1, "e-mail: ", record_.email).picture("@S30");
    field(9, 40, "Poczta: ", record_.kod).picture(postal_picture);
    field(9, 55, "", record_.poczta).picture("@S19");
    field(10, 1, "Kraj: ", record_.kraj);
}

void FirmForm::add_tax_office_and_bank()
{
    tax_office_field(*this, 10, 18, "Urza`d skarbowy: "_t, tax_office_, record_.skarbowy).picture(is_older() ? "@S35" : "@S44");

    const auto further = [this] { edit_further_accounts(record_); };
    field(11, 1, "Nazwa banku: ", record_.bank).picture("@S20").on(key::f2, further);
    // The older form takes any account number; the newer one lets the user leave the field when
    // sprkonto agrees.
    field(11, 35, "Numer rachunku: ", record_.konto).picture(is_older() ? "@S20" : "@S27").on(key::f2, further).leave([this] {
        return is_older() || sprkonto(record_.konto());
    });
    // Both dates belong to the main account, so in the newer form F2 opens the further accounts
    // from them as well.
    for (auto* date :
         {&field(12, 1, "Data otwarcia rach: ", record_.data_o), &field(12, 32, "Data zamknie`cia rach: "_t, record_.data_z)})
        if (!is_older())
            date->on(key::f2, further);
}

void FirmForm::add_business()
{
    if (enterprise_)
        field(13, 1, "Nazwa skr.: ", enterprise_->nazwa_skr).picture("@S47");
    // An enterprise has its shortened name at the start of this row, so the number moves to column
    // 61; for an establishment the row is free and it stands in column 1.
    field(13, enterprise_ ? 61 : 1, is_older() ? "ILN: " : "GLN: ", record_.iln);
    field(14, 1, "ZUS - odzial` w: "_t, record_.zus).picture("@S35");
    field(14, 54, "NKP: ", record_.nkp);

    label(15, 1, "Podstawowy rodzaj dzial`alnos`ci:"_t);
    field(15, 39, "kod KGN: ", record_.kgn);
    field(15, 53, "kod EKD: ", record_.ekd);
    field(16, 1, "", record_.dzialaln).picture("@S71");
    label(17, is_older() ? 3 : 1, "Drugorze`dny rodzaj dzial`alnos`ci:"_t);
    field(17, 39, "kod KGN: ", record_.kgn1);
    field(17, 53, "kod EKD: ", record_.ekd1);
    field(18, 1, "", record_.dzialaln1).picture("@S71");

    field(19, 1, "Organ rej: ", record_.organ_rej);
    field(20, 1, "Nazwa rej: ", record_.nazwa_rej);
    field(21, 1, "Nr w rej: ", record_.numer_rej);
    field(21, 32, "Data rej: ", record_.data_rej);
    field(21, 53, "Rozp. dzial`aln. "_t, record_.data_rozp);
}

void FirmForm::open(const std::function<bool()>& window)
{
    // Taken when the window opens, so undoing it keeps what the user typed in the main form
    // before.
    const Lines before = values_of(record_);
    if (!window())
        for (std::size_t i = 0; i < before.size(); ++i)
            record_.fields()[i]->from_text(before[i]);
}

// Binds the keys that open further windows. F4 works for enterprises alone, and needs either a
// draft of the payer data or an enterprise that has its number already. The older form stops after
// F3 and F4.
std::string FirmForm::add_keys()
{
    on(key::f3, [this] { open([this] { return edit_parameters(record_, screens_); }); });
    // Esc in the older form leaves every field of the enterprise as it was, the dates among its payer data too.
    if (enterprise_ && (payer_ || !record_.przeds.empty()))
        on(key::f4, [this] { DodDanPrzds(*enterprise_, {.stores_dates = !is_older(), .draft = payer_}); });
    if (is_older())
        return "F2-Urze`dy skarb./NIP/Banki,F3-Parametry,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja,F4-Dodatkowe dane"_t;

    on(key::alt_f4, [this] { open([this] { return dane_KRS(record_); }); });
    // The fetched name goes into the record, so name_ is put together again; otherwise leaving the
    // name field would write the old name back.
    on(key::ctrl_f9, [this] {
        if (PrzdsZInter(record_))
            name_ = record_.nazwa() + record_.nazwa2();
    });
    if (enterprise_)
        on(key::ctrl_f4, [this] { open([this] { return p_dane_dod(*enterprise_); }); });
    return "F2-Urze`dy skarb./NIP/Banki,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja,F4-Dodatkowe dane,F3-Parametry,"
           "Alt+F4-Parametry Dodatkowe,"_t +
           (enterprise_ ? "Ctrl+F4-Parametry dodatkowe 2," : "") + "Ctrl+F9-Dane przedsie`biorstwa z GUS"_t;
}

// Is there no other enterprise, or other establishment of this one, with the same short name?
bool FirmForm::has_free_short_name() const
{
    // The range finds the edited record too, so one with the same symbol does not count. A new
    // record has an empty symbol, and each stored one with that short name counts as another.
    const auto is_other = [this](const table::Firm& found) { return symbol_of(found).as_text() != symbol_of(record_).as_text(); };
    table::Przeds enterprise;
    if (enterprise_)
        return !enterprise.by_short_name.range(record_.skrot).where([&] { return is_other(enterprise); }).first();
    // Establishments are compared within their own enterprise; two enterprises may use the same
    // short name for theirs.
    table::Zaklad establishment{folder_of_enterprise(record_.przeds())};
    return !establishment.by_short_name.range(record_.przeds, record_.skrot)
                .where([&] { return is_other(establishment); })
                .first();
}

// Runs before anything is reserved, so a user who is asked something here does not hold up other
// stations.
bool FirmForm::is_complete()
{
    // Going by its use here, Bad_nip has to return true for a number to be accepted, despite its
    // name. An empty number passes.
    if (!record_.nip.empty() && !Bad_nip(record_.nip()))
        return false;
    if (record_.nazwa.empty() || record_.skrot.empty())
        return refuse({"\"Nazwa\" i \"Skro`t\" "_t + kind_in_genitive(record_) + " musza` byc` wypel`nione !"_t});
    if (!has_free_short_name())
        return refuse({"\"Skro`ty\" "_t + (enterprise_ ? "przedsie`biorstw"_t : "zakl`ado`w"_t) + " musza` byc` unikalne !"_t});
    // A missing e-mail address does not prevent storing: yes takes the user back to that field, no
    // goes on without it.
    if (!is_older() && record_.email.empty() &&
        confirm(true, "Chcesz wro`cic` do edycji danych?"_t,
                {"W sprawozdaniu JPK_V7, wymagane jest przesl`anie"_t, "adresu e-mail.",
                 "Dana ta, nie zostala jednak wypel`niona."_t, "W celu uzupel`nienia, nalex`y powro`cic` do edycji"_t,
                 "danych."})) {
        go_to(&record_.email);
        return false;
    }
    return true;
}

// Returns true only when store succeeded. The function given to accept keeps the form open by
// returning false, so a refusal at any step lets the user correct the data and try again.
bool FirmForm::edit(const Lines& before, const std::function<bool()>& store)
{
    const Hints hints{add_keys()};
    bool stored = false;
    abandon(leave_form);
    accept([&] {
        if (!ask("Czy zapisac` dane ?"_t) || !is_complete())
            return false;
        // Closes the form but leaves stored false, so the caller learns that nothing was saved. A
        // new record comes with an empty list, which does not equal its values, and is therefore
        // stored even if nothing was typed.
        if (!is_older() && values_of(record_) == before) {
            message({"Nie dokonano x`adnych zmian."_t, "Zapis danych nie odbe`dzie sie`!"_t});
            return true;
        }
        const auto alone = Reservation::of_table(przeds); // another station may want the same short name
        // The short name was free in is_complete, but another station may have taken it since. It
        // is tested again under the reservation, which lasts until store has finished.
        stored = alone && has_free_short_name() && store();
        return stored || refuse({"Zmiany nie zostal`y zapisane!"_t});
    });
    return run() != key::esc && stored;
}

}

bool edit_dorv(table::Firm& edited, const std::function<bool()>& store, Screens screens, table::Keduzakl* payer)
{
    // An empty symbol marks a new record, so the caller must not fill it in before the call if the
    // record is to count as new.
    const bool is_new = symbol_of(edited).empty();
    return FirmForm{edited, is_new ? "Nowy"_t : "Edycja"_t, screens, payer}.edit(is_new ? Lines{} : values_of(edited), store);
}

void view_dorv(table::Firm& record, Screens screens)
{
    // The keys for further windows are bound in edit(), so F3, F4 and the others of add_keys are
    // absent here.
    FirmForm{record, "Przegla`d"_t, screens}.view();
}

}
