/*
 * Shows a taxpayer's data in a panel and edits it in a form with the same layout, both driven by
 * the table of places. edit_podatn loads the year's choices and deduction order, runs TaxpayerForm
 * on a detached copy and then refreshes the caller's record. Confirming leads through accept,
 * which checks the input and may have the former identity recorded, to zastap_podatn, which stores
 * the record and the year's settings in one transaction. The year is taken from qen_data().
 */
#include "tax/taxpayers/taxpayer_form.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/bank_accounts.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"
#include "records/tax_offices.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/payer_forms.h"
#include "tables/podatnik.h"
#include "tax/taxpayers/options_form.h"
#include "tax/taxpayers/taxpayer_year.h"

namespace dorva {

namespace {

constexpr Area panel_area{taxpayer_list_bottom + 2, 1, 21, 78};

// Where a value stands, in the panel and in the form alike.
struct Place {
    int line, column; // of the label
    Text label;
    std::string_view field;
    std::string_view picture{};

    int row() const { return panel_area.top + line; }
};
constexpr std::string_view tax_form_place = "", office_place = "skarbowy"; // both show a name in place of a field
// The form gets its fields in this order, so moving an entry moves its field in the sequence too.
// Lines count from the top of panel_area. Apart from the tax form, each name must be a field of
// Podatnik, because the lookups are dereferenced directly.
constexpr Place places[]{
    {1, 3, "Nazwisko: "_t, "nazwisko"},
    {1, 42, "Imiona: "_t, "imie1"},
    {1, 66, ""_t, "imie2"},
    {2, 3, "Imie` ojca: "_t, "im_o"},
    {2, 25, "Imie` matki: "_t, "im_m"},
    {2, 49, "Data urodzenia: "_t, "d_ur"},
    {3, 3, "Miejsce urodzenia: "_t, "m_ur"},
    {3, 47, "Kraj: "_t, "kraj"},
    {3, 64, "Kod kraju: "_t, "kod_kraju"},
    {4, 3, "PESEL: "_t, "pesel", "99999999999"},
    {4, 22, "NIP: "_t, "nip"},
    {4, 46, "Powiat: "_t, "powiat", "@S24"},
    {5, 3, "Gmina-dzielnica: "_t, "gmina"},
    {5, 44, "Wojewo`dztwo: "_t, "wojewodz"},
    {6, 3, "Ulica: "_t, "ulica"},
    {6, 39, "Nr domu: "_t, "nr_d"},
    {6, 58, "Nr mieszk.: "_t, "nr_m"},
    {7, 3, "Miejscowos`c`: "_t, "miasto"},
    {7, 40, "Poczta: "_t, "kod", postal_picture},
    {7, 55, ""_t, "poczta"},
    {8, 3, "Skrytka: "_t, "skrytka"},
    {8, 24, "Tel: "_t, "tel"},
    {8, 46, "Faks: "_t, "faks"},
    {9, 3, "Rodz.podat: "_t, tax_form_place},
    {9, 27, "Urza`d skarbowy: "_t, office_place, "@S35"},
    {10, 3, "e-mail: "_t, "email", "@S20"},
    {10, 32, "D.otw.r.: "_t, "data_o"},
    {10, 53, "D.zamk.r.: "_t, "data_z"},
    {11, 3, "Bank: "_t, "bank", "@S24"},
    {11, 35, "Nr rach.: "_t, "konto", "@S31"},
};

std::string shown_at(const Place& place, const table::Podatnik& taxpayer)
{
    // Must come first: the tax form depends on the year and has no field of its own to look up.
    if (place.field == tax_form_place)
        return wysw_podat(jaki_podat(taxpayer.podatnik(), qen_data().year()));
    const Field& field = *taxpayer.field(place.field);
    if (!place.picture.starts_with("@S"))
        return cell(field, place.picture);
    const std::string text = place.field == office_place ? name_of_tax_office(field.as_text()) : field.as_text();
    // The digits after "@S" are the width: "@S24" cuts the trimmed text to its first 24
    // characters.
    return first(trim(text), static_cast<std::size_t>(number_from(place.picture.substr(2))));
}

Payer as_payer(const table::Podatnik& taxpayer)
{
    return {Payer::taxpayer, taxpayer.podatnik()};
}

Identity identity_of(const table::Podatnik& taxpayer)
{
    return {taxpayer.nazwisko(), taxpayer.imie1(), taxpayer.d_ur(), taxpayer.pesel(), taxpayer.nip()};
}

// One more than the highest number in use, so gaps left lower down are not filled. The number is
// kept as text padded to four characters, which lets the index order agree with the numeric order.
int next_taxpayer_number()
{
    table::Podatnik highest;
    highest.by_number.seek_last();
    return static_cast<int>(number_from(highest.podatnik())) + 1;
}
// The largest number that fits into four characters.
constexpr int last_taxpayer_number = 9999;

// One editing session. The form's fields and key handlers refer to members of this object, so it
// must stay in place while the form runs.
class TaxpayerForm {
public:
    TaxpayerForm(const table::Podatnik& taxpayer, bool is_new, const TaxpayerYear& choices, DeductionOrder order);
    bool run() { return form_.run() != key::esc; }

private:
    void add_field(const Place& place);
    void add_tax_form(const Place& place);
    bool accept();
    bool zastap_podatn();

    const bool is_new_;
    const int year_ = qen_data().year();
    // edited_ takes the input. stored_ keeps the data from before, to compare the identity with
    // and to find the record that is to be locked.
    table::Podatnik stored_, edited_;
    TaxpayerYear choices_;
    DeductionOrder order_;
    int tax_form_; // its place in the list, from 1
    std::string office_;
    Form form_{
        panel_area, {}, "F2-Urz. skarb./NIP/Banki,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja,F3-Dodatkowe dane,Alt+F4-Dane cd."};
};

TaxpayerForm::TaxpayerForm(const table::Podatnik& taxpayer, bool is_new, const TaxpayerYear& choices, DeductionOrder order)
    : is_new_{is_new}, stored_{taxpayer}, edited_{detached(taxpayer)}, choices_{choices}, order_{order},
      tax_form_{static_cast<int>(choices.form) + 1}
{
    // The record passed in may hold another taxpayer's data, so the copy is emptied before the
    // defaults go in.
    if (is_new) {
        edited_.clear();
        edited_.kraj = "Polska";
        edited_.miasto = p_miasto();
        edited_.poczta = p_miasto();
        edited_.kod = p_kod();
    }
    for (const Place& place : places)
        if (place.field == tax_form_place)
            add_tax_form(place);
        else if (place.field == office_place)
            tax_office_field(form_, place.row(), place.column, place.label, office_, edited_.skarbowy).picture(place.picture);
        else
            add_field(place);
    // Has to follow the loop: office_ is blank until tax_office_field has been given it.
    if (blank(office_)) // the office is gone
        edited_.skarbowy = "";

    // The additional data are filed under the taxpayer's number, which a new taxpayer gets only
    // when stored.
    form_.on(key::f3, [this] {
        if (is_new_)
            message("Dodatkowe dane mox`na wprowadzic` po zapisaniu podatnika !"_t);
        else
            DodDanPodatnik(stored_);
    });
    // Works on the members; zastap_podatn later stores them together with the record.
    form_.on(key::alt_f4, [this] { ed_podat_1(choices_, order_); });
    form_.abandon(leave_form);
    form_.accept([this] { return accept(); });
}

// Binds a field of the detached copy to the form. The surname, PESEL and NIP are checked on
// leaving their fields, and F2 opens help for the NIP and the further bank accounts.
void TaxpayerForm::add_field(const Place& place)
{
    Item<Field>& item = form_.field(place.row(), place.column, place.label, *edited_.field(place.field)).picture(place.picture);
    if (place.field == "nazwisko")
        item.leave([this] { return !edited_.nazwisko.empty() || refuse({"Nazwisko podatnika musi byc` wypel`nione !"_t}); });
    else if (place.field == "pesel")
        item.leave([this] { return vPesel(edited_.pesel()); });
    else if (place.field == "nip")
        item.leave([this] { return vNip(edited_.nip()); }).on(key::f2, [this] { _nip(edited_.nip()); });
    else if (place.field == "bank" || place.field == "konto")
        item.on(key::f2, [this] { edit_further_accounts(edited_); });
}

void TaxpayerForm::add_tax_form(const Place& place)
{
    static constexpr Text descriptions[]{"wg skali podatkowej"_t, "wg stawki 19%"_t, "zaliczkowy"_t,
                                         "wg skali podatkowej"_t, "wg stawki 19%"_t, "zaliczkowy wg stawki 19%"_t};
    form_.choice(place.row(), place.column, place.label, tax_form_, tax_form_names(year_)).on(key::f2, [this] {
        Lines described;
        // The number of lines so far picks the description, so the first name gets
        // descriptions[0]. The names must keep the order of that array and not outnumber its six
        // entries.
        for (const std::string& name : tax_form_names(year_))
            described.push_back(name + "  " + descriptions[described.size()]);
        // A result of 0 means nothing was picked, and the tax form stays as it was.
        if (const int line = menu(described, {}, tax_form_))
            tax_form_ = line;
    });
}

bool TaxpayerForm::accept()
{
    // Despite its name, Bad_nip returning false is what rejects the input here. An empty NIP is
    // allowed.
    if (!edited_.nip.empty() && !Bad_nip(edited_.nip()))
        return false;
    // Tested before anything is written, so that the user gets the precise reason; zastap_podatn
    // tests again when it stores.
    if (is_new_ && next_taxpayer_number() > last_taxpayer_number)
        return refuse({"Brak wolnego numeru dla nowego podatnika !"});
    // When the surname, first name, birth date, PESEL or NIP has changed, the former values are
    // offered for recording first, while stored_ still has them. A new taxpayer has no former
    // identity.
    if (!is_new_ && identity_of(edited_) != identity_of(stored_))
        edit_payer_data(as_payer(stored_), former_identity_form(identity_of(stored_)));
    // The list counts from 1 and the enumeration from 0, so the first line becomes value 0; the
    // constructor adds the 1.
    choices_.form = static_cast<TaxForm>(tax_form_ - 1);
    return zastap_podatn() || refuse({"Dane podatnika nie zostal`y zapisane !"_t});
}

// Stores the record and the twelve rows of the year as one change.
bool TaxpayerForm::zastap_podatn()
{
    table::Podatnik record{stored_};
    Transaction change;
    // A new taxpayer needs an appended row and a free number; an existing one needs only the lock
    // on its row.
    if (is_new_ ? !change.append(record) || next_taxpayer_number() > last_taxpayer_number : !change.lock(record))
        return false;
    // Set before take, which copies the edited fields into the record. The number is worked out
    // afresh here, since another user may have added a taxpayer while the form was open.
    edited_.podatnik = is_new_ ? str(next_taxpayer_number(), 4) : record.podatnik();
    edited_.przes_sklz = record.przes_sklz; // the monthly sheet may have set it meanwhile
    record.take(edited_);
    // Commit comes last in the chain: if the year's choices or the deduction order cannot be
    // stored, the function returns false without committing the record.
    return _ustaw_pod(record.podatnik(), year_, choices_) && kolodl_ust(record.podatnik(), year_, order_) && change.commit();
}

}

void Show_podatn(Window& panel, const table::Podatnik& taxpayer)
{
    for (const Place& place : places)
        panel.labelled(place.row(), place.column, place.label, shown_at(place, taxpayer));
}

bool edit_podatn(table::Podatnik& taxpayer, bool is_new)
{
    const int year = qen_data().year();
    // A new taxpayer starts from default choices. For an existing one the loading can fail; then
    // the form does not open and the result is false.
    const auto choices = is_new ? TaxpayerYear{} : pocz_podat(taxpayer.podatnik(), year);
    const DeductionOrder order = is_new ? DeductionOrder::losses_first : kolodl_pocz(taxpayer.podatnik(), year);
    const bool stored = choices && TaxpayerForm{taxpayer, is_new, *choices, order}.run();
    // The form writes through its own copies, so the caller's record is read again, also after
    // giving up.
    taxpayer.refresh();
    return stored;
}

void DodDanPodatnik(const table::Podatnik& taxpayer, bool editable)
{
    // Two forms in succession, first the address and then the registration data, both filed under
    // the same payer.
    edit_payer_data(as_payer(taxpayer), payer_address_form(), editable);
    edit_payer_data(as_payer(taxpayer), payer_registration_form(), editable);
}

}
