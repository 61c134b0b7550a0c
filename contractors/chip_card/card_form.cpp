/*
 * Lets the user edit a contractor at a station with a card reader. dan_kon_kar builds a CardForm,
 * which draws the labels, lays its fields over them and hands storing to ContractorEditor. In
 * automatic mode read_card is the way to fill the upper fields, which are locked against typing.
 * The post code is edited in a separate text with a dash, and is_right carries it back into the
 * record before the checks.
 */
#include "contractors/chip_card/card_form.h"

#include "contractors/chip_card/reader.h"
#include "contractors/contractor_card.h"
#include "contractors/contractor_checks.h"
#include "contractors/contractor_editor.h"
#include "platform/table/transaction.h"
#include "records/dictionaries.h"
#include "suite/ask.h"

namespace dorva {

namespace {

// draw_for_chip_card counts from the same row, so label and field columns must agree: the label
// "NIP: " starts at 34 and takes five columns, hence its field at 39.
constexpr int top = 10; // the first row of data
constexpr std::size_t post_code_width = 9;

std::string daj_kod(std::string_view code) // the post code with its dash
{
    return first(code, 2) + '-' + part(code, code.size() - 3);
}

Text hints_for(bool automatic)
{
    return automatic ? "Ctrl+F1-Informacja,F2-NIP/Banki,F8-Stal`y/Jednokrotny,F4-Dodatkowe dane kontrahenta,"
                       "Alt+F4-Czytanie danych z czytnika kart chipowych ZERAZAD,"
                       "F3-Pl`atnik VAT,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t
                     : "F2-NIP/Banki,F8-Stal`y/Jedn.,F4-Dodatkowe dane kontrahenta,F3-Pl`atnik VAT,"
                       "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t;
}

class CardForm : public ContractorEditor {
public:
    CardForm(table::Kontrahe& cursor, const table::Kontrahe* prepared, bool automatic);
    bool edit();

private:
    void add_fields_of_card();
    void add_other_fields();
    void read_card();
    bool is_right();

    const bool automatic_;
    std::string post_code_ = fit(daj_kod(edited_.kod()), post_code_width);
};

// The labels are drawn before the fields are added, so that the fields lie on top of the values
// drawn with them.
CardForm::CardForm(table::Kontrahe& cursor, const table::Kontrahe* prepared, bool automatic)
    : ContractorEditor{{top - 1, 1, top + chip_card_rows, 78}, hints_for(automatic), cursor, prepared}, automatic_{automatic}
{
    draw_for_chip_card(window(), top, edited_);
    add_fields_of_card();
    add_other_fields();
    add_common_keys();
    if (automatic)
        on(key::alt_f4, [this] { read_card(); });
    accept([this] { return is_right(); });
}

bool CardForm::edit()
{
    // A new contractor starts with reading the card. For a stored one the reading waits for
    // Alt+F4, so his data are not replaced unasked.
    if (automatic_ && is_new_)
        read_card();
    // Esc gives false. Data left as they were give true without being stored again.
    return run() != key::esc && (edited_.equals(before_) || store());
}

void CardForm::add_fields_of_card()
{
    // Returns the field by reference, so that a picture or a key can be chained to it. The lock
    // applies to typing only; read_card writes to the values directly.
    const auto of_card = [this](int line, int column, auto& value) -> auto&
    {
        return field(top + line, column, "", value).editable([this] { return !automatic_; });
    };
    of_card(0, 9, edited_.skrot);
    of_card(0, 39, edited_.nip).picture("@S15").on(key::f2, [this] { _nip(edited_.nip()); });
    of_card(0, 62, edited_.regon);
    of_card(1, 9, edited_.nazwa).picture("@S68");
    of_card(2, 19, edited_.osoba);
    of_card(3, 7, post_code_);
    of_card(3, 27, edited_.miasto);
    of_card(3, 58, edited_.tel);
    of_card(4, 9, street_).picture("@S28");
    of_card(4, 49, edited_.nr_d);
}

// These values do not come from a card, so they can be typed in both modes.
void CardForm::add_other_fields()
{
    field(top + 6, 9, "", edited_.nr_m);
    add_kind_and_group(top + 6);
    post_office(top + 7, 10);
    discount(top + 7, 47);
    credit_limit(top + 7, 62);
    field(top + 8, 11, "", edited_.skrytka);
    field(top + 8, 25, "", edited_.telex);
    field(top + 8, 61, "", edited_.fax);
    field(top + 9, 9, "", edited_.email);
    field(top + 10, 9, "", edited_.uwagi);
    field(top + 10, 48, "", edited_.numer).picture("@S25");
}

void CardForm::read_card()
{
    // A reading that was broken off leaves the edited data as they were; the values below are
    // taken over only from a complete card.
    const auto card = czyt_karte(window(), top);
    if (!card)
        return;
    edited_.skrot = card->skrot;
    edited_.nazwa = card->nazwa;
    // The card's text may have any length. Fitting it to the present size of street_ keeps the
    // length that the field edits.
    street_ = fit(card->ulica, street_.size());
    edited_.nr_d = card->nr_d;
    post_code_ = fit(card->kod, post_code_width);
    edited_.miasto = card->miasto;
    edited_.nip = card->nip;
    edited_.tel = card->tel;
    edited_.regon = card->regon;
    edited_.osoba = card->osoba;
}

bool CardForm::is_right()
{
    // Comes before the checks, so that they see the code as it will be stored: "12-345" becomes
    // "12345".
    edited_.kod = replaced(post_code_, "-", "");
    return passes_common_checks() && Spr_kskrot(edited_.skrot(), place_) &&
           (all_numerics(edited_.regon()) || refuse({"Regon powinien zawierac` same cyfry !"_t}));
}

}

bool dan_kon_kar(table::Kontrahe& cursor, const table::Kontrahe* prepared, bool automatic)
{
    if (prepared)
        return CardForm{cursor, prepared, automatic}.edit();
    // Reserves first and then looks whether the record still exists, since another station could
    // delete it in between if the order were reversed. The reservation lasts until editing has
    // ended.
    const Reservation reserved{cursor};
    return reserved && is_still_there(cursor) && CardForm{cursor, nullptr, automatic}.edit();
}

bool all_numerics(std::string_view text)
{
    // "123 456" passes and so does a text of blanks alone, but "12-34" and an empty text do not.
    return !text.empty() && text.find_first_not_of("0123456789 ") == text.npos;
}

}
