/*
 * Edits one entry of the conversion table in a form whose rows depend on the chosen target type.
 * ed_par_konw() gives the stored text to a ConversionForm, which parses it, loads the lists to
 * choose from and shows the form until it ends without a change of layout. The choices are kept as
 * places in those lists and become values again at the end. Esc or an empty list gives no result,
 * and the caller's text then stays untouched.
 */
#include "exchange/conversion/conversion_form.h"

#include "documents/picker.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "records/warehouse_options.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/dokument.h"
#include "xml/conversion_table.h"

#include <map>
#include <utility>

namespace dorva {

namespace {

// The place, from 1, of the first of the wanted values that the list has; else 1.
template <class T> int place_in(const std::vector<T>& list, std::initializer_list<std::type_identity_t<T>> wanted)
{
    // The order of the wanted values decides, not that of the list: with the list A, B, C and the
    // wanted X, C, A the result is 3, the place of C.
    const auto found = std::ranges::find_first_of(wanted, list);
    return found == wanted.end() ? 1 : static_cast<int>(std::ranges::find(list, *found) - list.begin()) + 1;
}

template <class T> const T& at_place(const std::vector<T>& list, int place)
{
    // Places count from 1 and are not checked here, so the list must have been found not empty
    // before.
    return list[static_cast<std::size_t>(place - 1)];
}

void notify(const Lines& change)
{
    if (p_query() >= 2)
        message(change);
}

// Works on its own copy of the entry. load_lists() must succeed before anything else is called,
// since target() and the take_ methods read the lists.
class ConversionForm {
public:
    explicit ConversionForm(std::string_view entry) : entry_{Conversion::from_text(entry)} {}
    std::optional<std::string> run();

private:
    bool load_lists();
    int show();
    bool change_target(Form& form, int before);
    void take_symbol();
    void take_foreign_symbol(Text new_one);
    Text label_of_forced_copy() const;

    const std::string& target() const { return at_place(targets_.codes, target_); }
    // For a sale this follows the target chosen at the moment, so it can change while the form is
    // open; for other sources the presence of a foreign symbol decides.
    bool is_purchase() const { return entry_.is_from_sale() ? target() == "PZ" : entry_.foreign_symbol.has_value(); }
    // A sale's target that is chosen for the first time starts with an empty symbol here, so
    // take_symbol() announces its document.
    std::string& announced_symbol() { return announced_[entry_.is_from_sale() ? target() : ""]; }

    Conversion entry_;
    ConversionTargets targets_{};
    DocumentTypes documents_{}, foreign_documents_{};
    WarehouseOptions warehouses_ = dajTabMagi(true);
    int target_ = 1, document_ = 1, foreign_document_ = 1, warehouse_ = 1, forced_ = 1; // places in their lists
    std::map<std::string, std::string> announced_{}; // the symbol that the user knows of; for a sale, by the target
    int changes_of_layout_ = 0;
};

std::optional<std::string> ConversionForm::run()
{
    if (!load_lists())
        return {};
    // A change of layout raises the limit by one and so earns one more showing. Without a change
    // the first form is the last; after one change the form is shown for 0 and 1, and the loop
    // ends at 2.
    for (int shown = 0; shown <= changes_of_layout_; ++shown)
        if (show() == key::esc)
            return {};
    entry_.target = target();
    // An entry that has a foreign symbol keeps one, but it is emptied when the chosen target is no
    // purchase.
    if (entry_.foreign_symbol)
        entry_.foreign_symbol = is_purchase() ? at_place(foreign_documents_.symbols, foreign_document_) : "";
    // The places 1, 2, 3 of the last choice stand for the stored values 0, 1, 2.
    entry_.warehouse = {at_place(warehouses_.numbers, warehouse_), forced_ - 1};
    return entry_.text();
}

// False when one of them is empty.
bool ConversionForm::load_lists()
{
    warehouse_ = place_in(warehouses_.numbers, {entry_.warehouse.magazyn});
    forced_ = place_in<int>({0, 1, 2}, {entry_.warehouse.forced});
    targets_ = a_typdocel(entry_.source);
    if (targets_.codes.empty())
        return false;
    // Comes before the next steps because they ask target(), which reads this place.
    target_ = place_in(targets_.codes, {entry_.target});
    documents_ = a_doki_typ(target());
    if (documents_.symbols.empty())
        return false;
    // The stored symbol counts as known, so take_symbol() speaks up just when that symbol is not
    // in the list and another takes its place.
    announced_symbol() = entry_.symbol;
    // Where the stored symbol is gone, an entry with a foreign symbol prefers "Pz "; failing that,
    // the first document is taken.
    document_ = place_in(documents_.symbols, {entry_.symbol, entry_.foreign_symbol ? "Pz " : entry_.symbol});
    take_symbol();
    if (!entry_.foreign_symbol)
        return true;

    foreign_documents_ = a_doki_typ("FO");
    if (foreign_documents_.symbols.empty())
        return false;
    foreign_document_ = place_in(foreign_documents_.symbols, {*entry_.foreign_symbol, "Fo "});
    if (is_purchase())
        take_foreign_symbol(" Nowy dokument: \""_t);
    return true;
}

int ConversionForm::show()
{
    // Four rows are always there. The frame gets its height from this count when the form is made,
    // so a purchase row cannot come or go while it is open.
    const int lines = 4 + (is_purchase() ? 1 : 0) + (entry_.order ? 2 : 0);
    Form form{{5, 3, 7 + lines, 75}, "Dokumenty typu: \"" + entry_.source + "\" - parametry konwersji", choice_hints};
    int row = 6;
    form.choice(++row, 5, "Docelowy typ dokumentu: ", target_, targets_.lines).leave([&](const int& before) {
        return target_ == before || change_target(form, before);
    });
    form.choice(++row, 5, "Domys`lny symbol dokumentu: "_t, document_, documents_.lines)
        .options([&] { return documents_.lines; })
        .leave([&] {
            take_symbol();
            return true;
        });
    if (is_purchase())
        form.choice(++row, 5, "Symbol dokumentu obcego: ", foreign_document_, foreign_documents_.lines).leave([&] {
            take_foreign_symbol("  Nowy dokumet: \""_t);
            return true;
        });
    if (entry_.order) {
        form.field(++row, 5, "Rezerwacja towaru: ", entry_.order->reserves);
        form.field(++row, 5, "Domys`lne ustawienie dopuszczenia do realizacji: "_t, entry_.order->is_admitted);
    }
    form.choice(++row, 5, "Domys`lny magazyn: "_t, warehouse_, warehouses_.labels);
    form.choice(++row, 5, label_of_forced_copy(), forced_, {" Wg par. ogo`l."_t, " Nie          ", " Tak          "});
    // The user has just chosen the target, so the new form goes on at the document.
    if (changes_of_layout_ > 0)
        form.go_to(&document_);
    return form.run();
}

// A sale has other lines as a purchase, so its form is closed and shown anew.
bool ConversionForm::change_target(Form& form, int before)
{
    const DocumentTypes fitting = a_doki_typ(target());
    if (fitting.symbols.empty() && entry_.is_from_sale()) {
        // One step puts the old target back and still yields the place of the refused one for the
        // message.
        const std::string refused = at_place(targets_.lines, std::exchange(target_, before));
        return refuse({"Dla typu: " + refused + " brak dokumento`w w systemie !"_t});
    }
    if (fitting.symbols.empty()) {
        // For other sources this gives up the whole edit: run() sees Esc and returns nothing.
        form.end(key::esc);
        return true;
    }
    documents_ = fitting;
    // Looks for the present symbol before take_symbol() overwrites it with the one found.
    document_ = entry_.is_from_sale() ? 1 : place_in(documents_.symbols, {entry_.symbol});
    take_symbol();
    if (entry_.is_from_sale()) {
        ++changes_of_layout_;
        // Any key but Esc would do for run(), which then shows the form again because the counter
        // has grown.
        form.end(key::ctrl_w);
    }
    return true;
}

void ConversionForm::take_symbol()
{
    entry_.symbol = at_place(documents_.symbols, document_);
    // The exchange records the new symbol while comparing it with the old one, so leaving the
    // field again without a change stays silent.
    if (std::exchange(announced_symbol(), entry_.symbol) != entry_.symbol)
        notify({"Zmiana dokumentu domys`lnego importu"_t, "dla typu dokumentu: \"" + entry_.source + "\" !"});
}

void ConversionForm::take_foreign_symbol(Text new_one)
{
    const std::string& chosen = at_place(foreign_documents_.symbols, foreign_document_);
    // Needs an entry with a foreign symbol and a loaded list. The old symbol is kept for the
    // message, as the exchange has already replaced it.
    if (const std::string before = std::exchange(*entry_.foreign_symbol, chosen); before != chosen)
        notify({"Zmiana dokumentu obcego !", "Stary dokument: \"" + before + '"', new_one + chosen + '"'});
}

Text ConversionForm::label_of_forced_copy() const
{
    if (changes_of_layout_ > 0)
        return "Wymuszenie kopiowania towaro`w do magazynu domys`lnego: "_t;
    return entry_.order || entry_.foreign_symbol ? "Wymuszenie kopiowania towaro`w do domys`lnego magazyn: "_t
                                                 : "Wymuszenie kopiowania towaro`w do domys`lnego magazynu: "_t;
}

}

DocumentTypes a_doki_typ(std::string_view code)
{
    // A code for which there is no filter fits no type, and so ends in the message below.
    const auto fits = filtr_typ(code);
    // A bar in a symbol would split its entry in the stored text.
    const DocumentTypes found = daj_t_dokum(
        [&](const table::Dokument& type) { return fits && fits(type) && type.dokument().find('|') == std::string::npos; });
    if (found.symbols.empty())
        message("Brak dokumento`w typu: \""_t + std::string{code} + "\"!");
    return found;
}

bool ed_par_konw(std::string& entry)
{
    const auto edited = ConversionForm{entry}.run();
    if (edited)
        entry = *edited;
    return edited.has_value();
}

}
