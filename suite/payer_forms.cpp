#include "suite/payer_forms.h"

#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "tables/keduzakl.h"

#include <optional>

namespace dorva {

namespace {

// Adds items one below the other, their values in one column.
class Rows {
public:
    explicit Rows(Form& form) : form_{form} {}

    template <class T> Item<T>& add(Text label, T& value) { return form_.field(row_++, payer_column, aligned(label), value); }
    void add(Text label, WholeField& value, const Codes& codes)
    {
        form_.coded(row_++, payer_column, aligned(label), value, codes);
    }

private:
    static std::string aligned(Text label) { return fit_right(label + ": ", 31); }

    Form& form_;
    int row_ = first_payer_row;
};

bool store(table::Keduzakl& record, const table::Keduzakl& edited, const PayerForm& which)
{
    Transaction change;
    if (record.by_payer.seek(edited.prz_pod, edited.przeds) ? !change.lock(record) : !change.append(record))
        return false;
    record.take(edited);
    return (!which.store_too || which.store_too(change)) && change.commit();
}

}

bool edit_payer_data(const Payer& payer, const PayerForm& which, bool editable)
{
    table::Keduzakl record;
    if (!open_tables({&record}))
        return false;
    std::optional<Reservation> alone;
    if (editable && !alone.emplace(record))
        return false;
    record.by_payer.seek(payer.kind, payer.number);
    table::Keduzakl edited = detached(record);
    edited.prz_pod = std::string{payer.kind};
    edited.przeds = payer.number;

    Form form{{first_payer_row - 2, 2, first_payer_row + which.rows + 1, 77},
              which.title,
              "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    which.lay_out(form, edited);
    if (!editable) {
        form.view();
        return false;
    }
    form.accept([&] { return store(record, edited, which); });
    return form.run() != key::esc;
}

PayerForm payer_address_form()
{
    return {"Dane pl`atnika - adres do korespondencji"_t, 14, [](Form& form, table::Keduzakl& edited) {
                Rows rows{form};
                rows.add("Jednostka dzial`. gospodarczej"_t, edited.jeddzgosp, {{"0", "Nie"}, {"1", "Tak"}});
                rows.add("Kod pocztowy"_t, edited.kod1).picture("@R 99-999");
                rows.add("Miejscowos`c`"_t, edited.miasto1);
                rows.add("Ulica"_t, edited.ulica1);
                rows.add("Numer domu"_t, edited.nr_d1);
                rows.add("Numer lokalu"_t, edited.nr_m1);
                rows.add("Numer do teletransmisji"_t, edited.tel_tel);
                rows.add("Skrytka pocztowa"_t, edited.skrytka1);
                rows.add("Numer telefonu"_t, edited.tel1);
                rows.add("Numer faksu"_t, edited.fax1);
                rows.add("e-mail"_t, edited.email1).picture("@S40");
                rows.add("NIP"_t, edited.b_rach_nip);
                rows.add("REGON"_t, edited.b_rach_reg);
                rows.add("Nazwa skro`cona"_t, edited.b_rach_naz).picture("@S40");
            }};
}

PayerForm payer_registration_form()
{
    return {"Dane pl`atnika - zgl`oszenie osoby fizycznej"_t, 8, [](Form& form, table::Keduzakl& edited) {
                if (edited.zgloszenie.empty())
                    edited.zgloszenie = "1";
                Rows rows{form};
                rows.add("Dowo`d osobisty"_t, edited.dow_osob);
                rows.add("Paszport"_t, edited.paszport);
                rows.add("Obywatelstwo"_t, edited.obywatel);
                rows.add("Kod uprawnienia"_t, edited.upr_dzial);
                rows.add("Data powstania obowia`zku"_t, edited.data_obow);
                rows.add("Data wyrejestrowania"_t, edited.data_wyrej);
                rows.add("Kod wyrejestrowania"_t, edited.kod_wyrej);
                rows.add("Rodzaj zgl`oszenia"_t, edited.zgloszenie).picture("9");
            }};
}

PayerForm former_identity_form(const Identity& before)
{
    return {"Dane pl`atnika - poprzednie dane identyfikacyjne"_t, 9, [before](Form& form, table::Keduzakl& edited) {
                Rows rows{form};
                rows.add("Imie`"_t, edited.old_imie = before.first_name);
                rows.add("Nazwisko"_t, edited.old_nazw = before.surname);
                rows.add("Nazwa skro`cona"_t, edited.old_skrot).picture("@S40");
                rows.add("Data urodzenia"_t, edited.old_d_ur = before.born);
                rows.add("PESEL"_t, edited.old_pesel = before.pesel).picture("99999999999");
                rows.add("Dowo`d osobisty"_t, edited.old_dowod);
                rows.add("Paszport"_t, edited.old_paszp);
                rows.add("NIP"_t, edited.old_nip = before.nip);
                rows.add("REGON"_t, edited.old_regon);
            }};
}

}
