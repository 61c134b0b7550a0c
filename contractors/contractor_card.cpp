/*
 * Draws a contractor's data as labelled text in two layouts, one general and one for stations with
 * a card reader. show_kontrah and show_kon_kar pass their layout and its height to show, which
 * opens the window, draws and then either hands the window over or waits for a key. The drawing
 * functions take a window and a first row, so a form such as CardForm can use them as its
 * background.
 */
#include "contractors/contractor_card.h"

#include "contractors/contractors.h"
#include "contractors/statuses.h"
#include "platform/console/canvas.h"
#include "platform/console/keyboard.h"
#include "platform/console/window.h"
#include "platform/text/number.h"
#include "records/identifiers.h"

namespace dorva {

namespace {

// Writes a label with its value, in lines counted from `row`.
auto teller(Window& window, int row)
{
    return [&window, row](int line, int column, Text label, std::string_view value) {
        window.labelled(row + line, column, label, value);
    };
}

const char* yes_or_no(bool flag)
{
    return flag ? "Tak" : "Nie";
}

// `draw` must stay within `rows` lines below card.row. With card.stays the caller owns the window
// and keeps it open by holding the pointer; otherwise the result is null.
std::unique_ptr<Window> show(const table::ContractorRecord& contractor, const ContractorCard& card, int rows,
                             void (*draw)(Window&, int, const table::ContractorRecord&))
{
    // A title takes one more row at the top: data in row 10 need a window from row 9 without a
    // title, and from row 8 with one.
    auto window = std::make_unique<Window>(Area{card.row - (card.title.empty() ? 1 : 2), 1, card.row + rows, 78}, card.title);
    draw(*window, card.row, contractor);
    if (card.stays)
        return window;
    const Hints hints{"Nacis`nij dowolny klawisz ..."_t};
    // The window is still open here, and closes on return, after the key.
    read_key();
    return {};
}

}

void draw_contractor(Window& window, int row, const table::ContractorRecord& contractor)
{
    const auto tell = teller(window, row);
    tell(0, 2, "Skro`t: "_t, contractor.skrot());
    // Nineteen characters fill columns 29 to 47, which leaves one free before the next label at
    // 49.
    tell(0, 21, "Status: "_t, first(ShStKontr(contractor.dostawca()), 19));
    tell(0, 49, "Grupa: "_t, contractor.grupa());
    tell(0, 59, "VAT: "_t, yes_or_no(contractor.czy_vat()));
    tell(0, 68, "Stal`y: "_t, yes_or_no(contractor.wybrany()));
    // A name that fills its field has no blank at its end. Its label then drops its own blank, and
    // the name starts in column 8 instead of 9.
    tell(1, 2, contractor.nazwa().ends_with(' ') ? "Nazwa: "_t : "Nazwa:"_t,
         contractor.nazwa()); // a name of full length needs that column
    tell(2, 2, "NIP: "_t, contractor.nip());
    tell(2, 27, "Regon: "_t, contractor.regon());
    tell(2, 55, "Limit: "_t, transform(contractor.limit_z(), "999999999999.99"));
    // Cut to 33 characters, it ends in column 52, before the label at 55.
    tell(3, 2, "Osoba uprawniona: "_t, first(contractor.osoba(), 33));
    tell(3, 55, "Upust: "_t, transform(contractor.upust(), "999.99"));
    tell(4, 2, "Ulica: "_t, contractor.ulica());
    tell(4, 38, "Nr domu: "_t, contractor.nr_d());
    tell(4, 57, "Nr mieszkania: "_t, contractor.nr_m());
    tell(5, 2, "Miejscowos`c`: "_t, contractor.miasto());
    tell(5, 39, "Poczta: "_t, transform(contractor.kod(), postal_picture) + " " + contractor.poczta());
    tell(6, 2, "Skrytka: "_t, contractor.skrytka());
    tell(6, 18, "Telex: "_t, contractor.telex());
    tell(6, 34, "Tel: "_t, contractor.tel());
    tell(6, 56, "Fax: "_t, contractor.fax());
    tell(7, 2, "Email: "_t, contractor.email());
    tell(8, 2, "Uwagi: "_t, contractor.uwagi());
    tell(8, 41, "Numer: "_t, contractor.numer());
}

void draw_for_chip_card(Window& window, int row, const table::ContractorRecord& contractor)
{
    const auto tell = teller(window, row);
    tell(0, 2, "Skro`t: "_t, contractor.skrot());
    tell(0, 34, "NIP: "_t, daj_nip(contractor.nip()));
    tell(0, 55, "Regon: "_t, contractor.regon());
    // Cut to the 68 characters that the form's field shows, from column 9 to 76.
    tell(1, 2, "Nazwa: "_t, first(contractor.nazwa(), 68));
    tell(2, 2, "Imie` i nazwisko: "_t, contractor.osoba());
    tell(3, 2, "Kod: "_t, transform(contractor.kod(), postal_picture));
    tell(3, 18, "Miejsc.: "_t, contractor.miasto());
    tell(3, 53, "Tel: "_t, contractor.tel());
    tell(4, 2, "Ulica: "_t, contractor.ulica());
    tell(4, 40, "Nr domu: "_t, contractor.nr_d());
    // Starting in column 2, 76 characters reach column 77, just inside the frame at 78.
    tell(5, 2, ""_t, std::string(76, console::box::horizontal));
    tell(6, 2, "Nr m.: "_t, contractor.nr_m());
    tell(6, 21, "Status: "_t, first(ShStKontr(contractor.dostawca()), 19));
    tell(6, 49, "Grupa: "_t, contractor.grupa());
    tell(6, 59, "VAT: "_t, yes_or_no(contractor.czy_vat()));
    tell(6, 68, "Stal`y: "_t, yes_or_no(contractor.wybrany()));
    tell(7, 2, "Poczta: "_t, contractor.poczta());
    tell(7, 40, "Upust: "_t, transform(contractor.upust(), "999.99"));
    tell(7, 55, "Limit: "_t, transform(contractor.limit_z(), "999999999999.99"));
    tell(8, 2, "Skrytka: "_t, contractor.skrytka());
    tell(8, 18, "Telex: "_t, contractor.telex());
    tell(8, 56, "Fax: "_t, contractor.fax());
    tell(9, 2, "Email: "_t, contractor.email());
    tell(10, 2, "Uwagi: "_t, contractor.uwagi());
    // The form shows 25 characters of it at column 48, and so does this.
    tell(10, 41, "Numer: "_t, first(contractor.numer(), 25));
}

std::unique_ptr<Window> show_kontrah(const table::ContractorRecord& contractor, const ContractorCard& card)
{
    return show(contractor, card, card_rows, draw_contractor);
}

std::unique_ptr<Window> show_kon_kar(const table::ContractorRecord& contractor, const ContractorCard& card)
{
    return show(contractor, card, chip_card_rows, draw_for_chip_card);
}

}
