/*
 * Lets a user edit a contractor on the console, either the record under a cursor or a new one that
 * begins with prepared values. The form works on a copy, edited_, and compares it with before_ to
 * tell what has changed. When the user confirms, finish() runs the checks and stores the copy. The
 * two functions at the end build the starting values of a new record and do not store them.
 */
#include "contractors/contractor_form.h"

#include "contractors/contractor_card.h"
#include "contractors/contractor_checks.h"
#include "contractors/contractor_details.h"
#include "contractors/contractor_editor.h"
#include "contractors/verification/gus.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"
#include "suite/parameters.h"
#include "tables/delnagl.h"

namespace dorva {

namespace {

// Data protection: records why a person is entered, by whom and when. False: the user gave no reason.
bool note_reason(table::Kontrahe& added)
{
    // A refusal returns before the three fields are set, so the record keeps what it had.
    std::string reason = added.powod_wpr();
    if (!PowodWpr(reason))
        return false;
    added.powod_wpr = reason;
    added.operator_ = qenoperator();
    added.data_wpr = Date::today();
    return true;
}

class ContractorForm : public ContractorEditor {
public:
    explicit ContractorForm(table::Kontrahe& cursor, const table::Kontrahe* prepared = nullptr);

private:
    void add_code_and_kind();
    void add_numbers();
    void add_address();
    void add_keys();
    bool finish();
};

bool is_built_in(const table::Kontrahe& contractor)
{
    return contractor.kontrahent() == no_contractor;
}

// The hint is chosen before the base class exists, so it looks at the cursor, not at before_. For
// an addition the cursor's record does not matter, hence the test of prepared.
ContractorForm::ContractorForm(table::Kontrahe& cursor, const table::Kontrahe* prepared)
    : ContractorEditor{{11, 1, 21, 78},
                       !prepared && is_built_in(cursor)
                           ? "Zalecane dane dla JPK: NIP: 0 lub 'brak', Nazwa i Miejscowos`c`: '-'"_t
                           : "F2-NIP/Banki/Status,F4-Edycja dodatkowe danych,F8-Stal`y/Jedn.,F3-Pl`atnik VAT,"
                             "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja,Ctrl+F5-Pel`na nazwa kontrahenta,"
                             "F7-Dane teleadresowe do korespondencji,Ctrl+F9-Dane kontrahenta z GUS"_t,
                       cursor,
                       prepared}
{
    restricted_ = is_built_in(before_); // it stands for nobody: only what audit files need can be edited
    draw_contractor(window(), 12, edited_);
    add_code_and_kind();
    add_numbers();
    add_address();
    add_keys();
    accept([this] { return finish(); });
}

void ContractorForm::add_code_and_kind()
{
    item(12, 9, edited_.skrot).leave([this] {
        // A rejected code of an existing contractor is replaced by the stored one, while that of a
        // new contractor stays as typed. The result is taken before the replacement, so both cases
        // return false.
        const bool is_right = Spr_kskrot(edited_.skrot(), place_);
        if (!is_right && !is_new_)
            edited_.skrot = before_.skrot;
        return is_right;
    });
    add_kind_and_group(12);
}

void ContractorForm::add_numbers()
{
    field(13, 2, "Nazwa: ", edited_.nazwa).leave([this] { return has_name(); });
    // A stored number that the user has not touched is not checked again.
    field(14, 7, "", edited_.nip).on(key::f2, [this] { _nip(edited_.nip()); }).leave([this] {
        return edited_.nip() == before_.nip() || vNip(edited_.nip());
    });
    item(14, 34, edited_.regon).leave([this] { return edited_.regon() == before_.regon() || vRegon(edited_.regon()); });
    credit_limit(14, 62);
    item(15, 20, edited_.osoba).picture("@S33");
    discount(15, 62);
}

void ContractorForm::add_address()
{
    // The street is edited as one text, street_. Code that changes ulica or ulica2 must rebuild
    // it, as Ctrl+F9 does below.
    item(16, 9, street_).picture("@S28");
    item(16, 47, edited_.nr_d);
    item(16, 72, edited_.nr_m);
    field(17, 15, "", edited_.miasto);
    item(17, 47, edited_.kod).picture(postal_picture);
    post_office(17, 54);
    item(18, 11, edited_.skrytka);
    item(18, 25, edited_.telex);
    item(18, 39, edited_.tel);
    item(18, 61, edited_.fax);
    item(19, 9, edited_.email);
    item(20, 9, edited_.uwagi);
    item(20, 48, edited_.numer).picture("@S25");
}

void ContractorForm::add_keys()
{
    on(key::ctrl_f9, [this] {
        if (DaneZInter(edited_))
            street_ = edited_.ulica() + edited_.ulica2();
    });
    if (restricted_)
        return;
    add_common_keys();
    opens(key::f7, adr_koresp);
    opens(key::ctrl_f5, ed_duza_nazwa);
}

bool ContractorForm::finish()
{
    if (!passes_common_checks())
        return false;
    // Unchanged data counts as stored without a write. A new person under data protection needs a
    // reason first, and a refusal there skips store().
    const bool stored = edited_.equals(before_) || ((!is_new_ || !p_ochr_dan() || note_reason(edited_)) && store());
    if (!stored)
        message("Dane nie zostal`y zapisane !"_t);
    return stored;
}

}

void edyt_kontr(table::Kontrahe& contractor)
{
    // The reservation comes before the check that the record still exists, and is held until the
    // form has closed.
    const Reservation reserved{contractor};
    if (reserved && is_still_there(contractor))
        ContractorForm{contractor}.run();
}

bool dane_kontrah(table::Kontrahe& cursor, const table::Kontrahe& prepared)
{
    // Any closing key but Esc is taken as success, so the form must not close otherwise while
    // finish() returns false.
    return ContractorForm{cursor, &prepared}.run() != key::esc;
}

table::Kontrahe new_contractor(std::string_view kind)
{
    auto contractor = detached(table::Kontrahe{});
    contractor.wybrany = kind != contractor_kind::one_off;
    contractor.grupa = "1";
    contractor.czy_vat = p_podp_vat();
    contractor.miasto = p_miasto();
    contractor.poczta = p_miasto();
    contractor.kod = p_kod();
    return contractor;
}

void take_payer(table::Kontrahe& contractor, const table::Delnagl& order)
{
    const std::string name = trim(order.pay_desc()), street = trim(order.pay_str()), number = trim(order.pay_no());
    // Without a slash the whole number belongs to the house. "12/4" gives slash 2, so nr_d is "12"
    // and nr_m is "4"; "12" also gives 2, and nr_m starts past the end.
    const std::size_t slash = std::min(number.find('/'), number.size());
    contractor.skrot = trim(order.pay_sname());
    contractor.nip = trim(order.pay_tax());
    contractor.nazwa = name;
    if (name.size() > static_cast<std::size_t>(contractor.nazwa.width()))
        contractor.nazwapelna = name;
    contractor.kod = replaced(order.pay_pcode(), "-", "");
    contractor.miasto = trim(order.pay_city());
    contractor.ulica = street;
    // The second field goes on where the width of the first ends, so that joining both gives the
    // whole street again.
    contractor.ulica2 = part(street, static_cast<std::size_t>(contractor.ulica.width()));
    contractor.nr_d = first(number, slash);
    contractor.nr_m = part(number, slash + 1);
}

}
