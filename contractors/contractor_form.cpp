#include "contractors/contractor_form.h"

#include "contractors/contractor_card.h"
#include "contractors/contractor_checks.h"
#include "contractors/contractor_details.h"
#include "contractors/contractor_lists.h"
#include "contractors/statuses.h"
#include "contractors/verification.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "records/bank_accounts.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"
#include "records/next_number.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "tables/delnagl.h"

namespace dorva {

namespace {

bool has_name(const table::Kontrahe& edited)
{
    if (edited.nazwa.empty())
        message("Nazwa kontrahenta musi byc` wypel`niona !"_t);
    return !edited.nazwa.empty();
}

// Data protection: records why a person is entered, by whom and when. False: the user gave no reason.
bool note_reason(table::Kontrahe& added)
{
    std::string reason = added.powod_wpr();
    if (!PowodWpr(reason))
        return false;
    added.powod_wpr = reason;
    added.operator_ = qenoperator();
    added.data_wpr = Date::today();
    return true;
}

// The form, over the card of the contractor: its items take the places of the values there.
class ContractorForm : public Form {
public:
    // Edits the contractor under `cursor`, or with `prepared` a new one, on which the cursor stands once it is stored.
    explicit ContractorForm(table::Kontrahe& cursor, const table::Kontrahe* prepared = nullptr);

private:
    template <class T> Item<T>& item(int row, int column, T& value)
    {
        return field(row, column, "", value).editable([this] { return !built_in_; });
    }
    void add_code_and_kind();
    void add_numbers();
    void add_address();
    void add_keys();
    void correct_group();
    bool finish();
    bool store();

    table::Kontrahe& cursor_;
    const bool is_new_;
    const table::Kontrahe before_ = is_new_ ? detached(table::Kontrahe{}) : detached(cursor_);
    table::Kontrahe edited_;
    const bool built_in_; // it stands for nobody: only what audit files need can be edited
    const RecordNumber place_ = is_new_ ? 0 : cursor_.number();
    int kind_ = kind_number(edited_.dostawca());
    std::string street_ = edited_.ulica() + edited_.ulica2();
};

bool is_built_in(const table::Kontrahe& contractor)
{
    return contractor.kontrahent() == no_contractor;
}

ContractorForm::ContractorForm(table::Kontrahe& cursor, const table::Kontrahe* prepared)
    : Form{{11, 1, 21, 78},
           {},
           !prepared && is_built_in(cursor) ? "Zalecane dane dla JPK: NIP: 0 lub 'brak', Nazwa i Miejscowos`c`: '-'"_t
                                            : "F2-NIP/Banki/Status,F4-Edycja dodatkowe danych,F8-Stal`y/Jedn.,F3-Pl`atnik VAT,"
                                              "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja,Ctrl+F5-Pel`na nazwa kontrahenta,"
                                              "F7-Dane teleadresowe do korespondencji,Ctrl+F9-Dane kontrahenta z GUS"_t},
      cursor_{cursor}, is_new_{prepared != nullptr}, edited_{prepared ? *prepared : before_}, built_in_{is_built_in(before_)}
{
    draw_contractor(window(), 12, edited_);
    add_code_and_kind();
    add_numbers();
    add_address();
    add_keys();
    abandon(leave_form);
    accept([this] { return finish(); });
}

void ContractorForm::add_code_and_kind()
{
    item(12, 9, edited_.skrot).leave([this] {
        const bool is_right = Spr_kskrot(edited_.skrot(), place_);
        if (!is_right && !is_new_)
            edited_.skrot = before_.skrot;
        return is_right;
    });
    choice(12, 29, "", kind_, kind_names()).editable([this] { return !built_in_; }).on(key::f2, [this] {
        if (const int chosen = menu(kind_names(), "Wybierz status", kind_))
            kind_ = chosen;
    });
    item(12, 56, edited_.grupa).leave([this] {
        correct_group();
        return true;
    });
    shown(12, 64, [this] { return edited_.czy_vat() ? "Tak" : "Nie"; });
    shown(12, 75, [this] { return edited_.wybrany() ? "Tak" : "Nie"; });
}

void ContractorForm::add_numbers()
{
    field(13, 2, "Nazwa: ", edited_.nazwa).leave([this] { return has_name(edited_); });
    // A stored number that the user has not touched is not checked again.
    field(14, 7, "", edited_.nip).on(key::f2, [this] { _nip(edited_.nip()); }).leave([this] {
        return edited_.nip() == before_.nip() || vNip(edited_.nip());
    });
    item(14, 34, edited_.regon).leave([this] { return edited_.regon() == before_.regon() || vRegon(edited_.regon()); });
    item(14, 62, edited_.limit_z).picture("999999999999.99").editable([this] { return !built_in_ && operator_level() >= 3; });
    item(15, 20, edited_.osoba).picture("@S33");
    item(15, 62, edited_.upust).picture("999.99").leave([this] { return edited_.upust() >= 0 && edited_.upust() <= 100; });
}

void ContractorForm::add_address()
{
    item(16, 9, street_).picture("@S28");
    item(16, 47, edited_.nr_d);
    item(16, 72, edited_.nr_m);
    field(17, 15, "", edited_.miasto);
    item(17, 47, edited_.kod).picture("@R 99-999");
    item(17, 54, edited_.poczta).enter([this] {
        if (is_new_ && edited_.poczta.empty())
            edited_.poczta = edited_.miasto;
    });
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
        if (KontZInter(edited_))
            street_ = edited_.ulica() + edited_.ulica2();
    });
    if (built_in_)
        return;
    const auto opens = [this](int key, auto window) {
        on(key, [this, window] {
            auto copy = edited_;
            if (window(copy))
                edited_.take(copy);
        });
    };
    opens(key::f2, Dod_banki);
    opens(key::f4, kontr_dod);
    opens(key::f7, adr_koresp);
    opens(key::ctrl_f5, ed_duza_nazwa);
    on(key::f3, [this] { edited_.czy_vat = !edited_.czy_vat(); });
    on(key::f8, [this] { edited_.wybrany = !edited_.wybrany(); });
}

void ContractorForm::correct_group()
{
    const std::string_view groups = file_exists("kontrah9") ? "123456789" : "123";
    if (groups.find(edited_.grupa()) == groups.npos)
        edited_.grupa = "1";
}

bool ContractorForm::finish()
{
    correct_group();
    edited_.dostawca = NrStKontr(kind_);
    edited_.ulica = street_;
    edited_.ulica2 = part(street_, static_cast<std::size_t>(edited_.ulica.width()));
    if (!has_name(edited_) || !Spr_nip(edited_.nip(), place_) || !Spr_licencje(edited_.numer(), place_))
        return false;
    const bool stored = edited_.equals(before_) || ((!is_new_ || !p_ochr_dan() || note_reason(edited_)) && store());
    if (!stored)
        message("Dane nie zostal`y zapisane !"_t);
    return stored;
}

bool ContractorForm::store()
{
    table::Kontrahe stored{cursor_};
    Transaction change;
    if (is_new_ ? !change.append(stored) : !change.lock(stored))
        return false;
    if (is_new_) {
        edited_.przeds = p_przds();
        edited_.kontrahent = Szukaj_odn(stored.by_number, stored.kontrahent, p_przds);
    }
    edited_.stat_ehan = ""; // marks the contractor as not yet sent to the web shops
    if (!zmiany2bazy(stored, edited_, before_) || !change.commit())
        return false;
    cursor_.go(stored.number());
    log_operation(is_new_ ? 1204 : 1206, stored.skrot() + " nr: " + stored.kontrahent() + " Przeds: " + p_przds());
    return true;
}

}

void edyt_kontr(table::Kontrahe& contractor)
{
    const Reservation reserved{contractor};
    contractor.refresh(); // another station may have changed or deleted the record since it was read
    if (reserved && contractor.at_record() && !contractor.deleted())
        ContractorForm{contractor}.run();
}

bool dane_kontrah(table::Kontrahe& cursor, const table::Kontrahe& prepared)
{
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
    const std::size_t slash = std::min(number.find('/'), number.size());
    contractor.skrot = trim(order.pay_sname());
    contractor.nip = trim(order.pay_tax());
    contractor.nazwa = name;
    if (name.size() > static_cast<std::size_t>(contractor.nazwa.width()))
        contractor.nazwapelna = name;
    contractor.kod = replaced(order.pay_pcode(), "-", "");
    contractor.miasto = trim(order.pay_city());
    contractor.ulica = street;
    contractor.ulica2 = part(street, static_cast<std::size_t>(contractor.ulica.width()));
    contractor.nr_d = first(number, slash);
    contractor.nr_m = part(number, slash + 1);
}

}
