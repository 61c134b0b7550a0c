/*
 * Builds one form that sets or shows the markings of a document, for a sale or a purchase. The
 * constructor stacks the sections from top to bottom through row_, and area() has to reckon the
 * same rows beforehand. The form works on the copy edited_ and on two menu lines, document_ and
 * meaning_, which result() turns back into codes. edit_markings takes that result only when the
 * form was not left with Esc; view_markings drops it. Tym2TabOzn gathers goods groups from the
 * stock cards and serves the F7 key.
 */
#include "jpk/marking_window.h"

#include "jpk/marking_codes.h"
#include "platform/console/canvas.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"

namespace dorva {

namespace {

// What tells the window of a sale from that of a purchase.
struct Wording {
    Text title, document, procedure, margin;
    // Bound to lists that are defined elsewhere. Binding a reference reads nothing, so the order
    // in which the globals are initialised does not matter.
    const MarkingCodes &documents, &procedures;
};
const Wording of_sale{"Oznaczenia identyfikuja`ce dostawy towaru lub usl`ugi (JPK_V7)"_t,
                      "Oznaczenie dowodu sprzedax`y:"_t,
                      "Oznaczenia dostawy poszczego`lnych towaro`w/usl`ug (SW-MPP):"_t,
                      "Kwota BRUTTO dla transakcji sprzedax`-marx`a: "_t,
                      sale_documents,
                      sale_procedures};
const Wording of_purchase{"Oznaczenia identyfikuja`ce dowo`d nabycia (JPK_V7)"_t,
                          "Oznaczenie dowodu nabycia:"_t,
                          "Oznaczenia dostawy poszczego`lnych towaro`w/usl`ug (MPP-IMP):"_t,
                          "Kwota BRUTTO dla transakcji zakup-marx`a: "_t,
                          purchase_documents,
                          purchase_procedures};

// Either code is enough. A sale's margin field is open only while this holds, and its amount goes
// to zero when it does not.
bool is_margin_sale(std::string_view procedures)
{
    return has_marking(procedures, "MR_T") || has_marking(procedures, "MR_UZ");
}

std::string count_line(std::string_view marked)
{
    const std::size_t count = split(marked, "|").size();
    return count == 0 ? std::string{"Brak zaznaczonych elemento`w"_t}
                      : "Liczba zaznaczonych elemento`w: "_t + std::to_string(count);
}

enum class Use { edit, view };

// Sections one below the other, with a rule between two of them. The window works on a copy of the markings.
class MarkingWindow {
public:
    // The order of these calls is the order on the screen, since the sections take their rows from
    // row_. The callbacks keep this and references into edited_, so a window must stay where it
    // was built. Only editing gets the question on saving.
    MarkingWindow(const Markings& markings, Trade trade, Ksef ksef, Use use)
        : sale_{trade == Trade::sale}, has_ksef_{ksef == Ksef::shown}, edits_{use == Use::edit}, edited_{markings}
    {
        add_document();
        if (sale_)
            add_goods();
        add_procedures();
        if (edited_.margin)
            add_margin();
        if (has_ksef_) {
            add_rule();
            add_choice("Znaczenie dokumentu w KSeF:"_t, meaning_, ksef_meanings);
        }
        if (edits_)
            form_.accept([this] { return ask_to_save(); });
    }

    bool run() { return form_.run() != key::esc; }
    Markings result() const;

private:
    Area area() const;
    std::string hints() const;
    void add_rule();
    void add_choice(Text caption, int& line, const MarkingCodes& codes);
    Item<std::string>& add_list(Text caption, std::string& marked, const MarkingCodes& codes, std::string_view hints = {});
    void add_document();
    void add_goods();
    void add_procedures();
    void add_margin();
    bool ask_to_save();

    static constexpr int left = 3, column = 5;
    // Members are initialised in the order of their declaration. The flags and edited_ stand first
    // because wording_, the menu lines, area() and hints() read them while the rest is being set
    // up.
    const bool sale_, has_ksef_, edits_;
    Markings edited_;
    const Wording& wording_ = sale_ ? of_sale : of_purchase;
    int document_ = line_of(wording_.documents, edited_.document), meaning_ = line_of(ksef_meanings, edited_.ksef);
    Form form_{area(), wording_.title, hints()};
    int row_ = area().top + 2; // the next free one
};

Area MarkingWindow::area() const
{
    // The height is 2 plus the rows of the sections. A sale takes 5 for the document, 4 for the
    // goods and 4 for the procedures, so 15; a purchase has no goods, so 11. A margin adds a rule
    // and a field, in a view also an empty row; KSeF adds a rule and a choice of two rows. A new
    // section must be counted here too.
    const int margin_rows = !edited_.margin ? 0 : edits_ ? 2 : 3;
    const int height = (sale_ ? 15 : 11) + margin_rows + (has_ksef_ ? 3 : 0);
    // A tall window moves up, so that its bottom edge does not pass that of the screen.
    const int top = std::min(sale_ && edits_ && has_ksef_ ? 1 : 2, full_screen.bottom - height);
    return {top, left, top + height, sale_ ? 77 : 76};
}

std::string MarkingWindow::hints() const
{
    constexpr Text moving = "F2-Lista,\x18\x19-Wybo`r pozycji,"_t;
    if (!edits_)
        return moving + (sale_ ? "Ctrl_W/Enter/Esc-Wyjs`cie"_t : "Ctrl_W/Ente/Escr-Wyjs`cie"_t);
    return moving + "\x1B\x1AIns-Zaznaczenie/odznaczanie,Plus-Zaznaczanie wszystkich,Minus-Odznaczanie eszystkich,"
                    "Ctrl_W/Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t;
}

void MarkingWindow::add_rule()
{
    form_.label(row_++, left + 1, std::string(sale_ && edits_ ? 73 : 72, console::box::horizontal), Colour::bold);
}

void MarkingWindow::add_choice(Text caption, int& line, const MarkingCodes& codes)
{
    form_.choice(row_, column, caption, line, labels_of(codes)).at(row_ + 1, column).editable([this] { return edits_; });
    row_ += 2;
}

Item<std::string>& MarkingWindow::add_list(Text caption, std::string& marked, const MarkingCodes& codes, std::string_view hints)
{
    Marks list{.codes = {}, .labels = labels_of(codes), .fixed = !edits_, .hints = std::string{hints}};
    for (const MarkingCode& code : codes) {
        list.codes.push_back(code.code);
        list.descriptions.push_back(code.description);
    }
    marked = trim(marked);
    add_rule();
    // If row_ was 10 on entry, the rule is in row 10, the caption in 11, the list in 12 and the
    // count in 13, and the next section begins at 14.
    const int row = std::exchange(row_, row_ + 3);
    form_.shown(row + 2, column, [&marked] { return count_line(marked); });
    return form_.marks(row, column, caption, marked, std::move(list)).at(row + 1, column);
}

void MarkingWindow::add_document()
{
    add_choice(wording_.document, document_, wording_.documents);
    add_rule();
    for (const std::size_t place : {0U, 1U})
        form_.shown(
            row_++, column,
            [this, place] {
                // Looked up through document_ on every call, so the text follows the choice. A
                // single line gets an empty one beside it, because places 0 and 1 are both read.
                Lines lines = code_in_line(wording_.documents, document_).description;
                if (lines.size() == 1) // the view of a sale shows a single line in the lower row
                    lines.emplace(sale_ && !edits_ ? lines.begin() : lines.end());
                return lines[place];
            },
            Colour::plain);
}

void MarkingWindow::add_goods()
{
    const bool proposes = edits_ && edited_.items;
    Item<std::string>& goods = add_list("Oznaczenia grup towarowo-usl`ugowych dostawy (GTU 01-13):"_t, edited_.goods,
                                        goods_groups, proposes ? "F7-Tworzenie oznaczen` z pozycji dokumentu"_t : Text{});
    // The groups found replace the whole list; codes marked by hand before are not kept.
    if (proposes)
        goods.on(key::f7, [this] { edited_.goods = Tym2TabOzn(*edited_.items); });
}

void MarkingWindow::add_procedures()
{
    add_list(wording_.procedure, edited_.procedures, wording_.procedures).leave([this](const std::string& before) {
        // Going from "MR_T|" to no margin code clears the amount, since its field is then closed
        // to the user. Going from MR_T to MR_UZ keeps it.
        if (sale_ && edited_.margin && is_margin_sale(before) && !is_margin_sale(edited_.procedures))
            *edited_.margin = zero_zl;
        return true;
    });
}

void MarkingWindow::add_margin()
{
    add_rule();
    if (!edits_)
        ++row_;
    // The form edits the value inside the optional. That is why the amount is set to zero when it
    // no longer applies, and the optional is not emptied.
    form_.field(row_++, column, wording_.margin, *edited_.margin).picture(money_picture).editable([this] {
        return edits_ && (!sale_ || is_margin_sale(edited_.procedures));
    });
}

bool MarkingWindow::ask_to_save()
{
    const std::string& marked = edited_.procedures;
    // The warnings cover the procedure codes only and do not prevent saving. The clash of the two
    // margin codes is tested after the user has said yes.
    if (!confirm(true, !sale_ && edited_.margin ? "Zapamie`tac` dane JPK_V7?"_t : "Zapamie`tac` oznaczenia JPK_V7?"_t,
                 expired_markings(wording_.procedures, marked, edited_.sale_date)))
        return false;
    if (sale_ && edited_.margin && has_marking(marked, "MR_T") && has_marking(marked, "MR_UZ"))
        return refuse({"Oznaczenia \"MR_T\" i \"MR_UZ\" nie moga` wysta`pic` ro`wnoczes`nie!"_t, "MR_T - marx`a turystyczna"_t,
                       "MR_UZ - marx`a na towary ux`ywane"_t});
    return true;
}

Markings MarkingWindow::result() const
{
    Markings markings = edited_;
    markings.document = code_in_line(wording_.documents, document_).code;
    if (has_ksef_)
        markings.ksef = meaning_ == 1 ? "   " : code_in_line(ksef_meanings, meaning_).code;
    // Also catches an amount that came in without a margin code, when the list of procedures was
    // never touched.
    if (sale_ && markings.margin && !is_margin_sale(markings.procedures))
        markings.margin = zero_zl;
    return markings;
}

}

bool edit_markings(Markings& markings, Trade trade, Ksef ksef)
{
    MarkingWindow window{markings, trade, ksef, Use::edit};
    if (!window.run())
        return false;
    markings = window.result();
    return true;
}

void view_markings(const Markings& markings, Trade trade, Ksef ksef)
{
    MarkingWindow{markings, trade, ksef, Use::view}.run();
}

std::string Tym2TabOzn(const std::vector<SoldItem>& items)
{
    const Notice notice{"tworzenie listy ooznaczen` na podstawie pozycjach dokumento`w..."_t};
    constexpr std::string_view current_cards = "11";
    table::StanMag card;
    std::string groups;
    for (const SoldItem& item : items) {
        const bool found =
            sp_ceny() ? card.by_material_and_price.seek(p_przds, p_zkld, current_cards, item.material, item.price, item.warehouse)
                      : card.by_material.seek(p_przds, p_zkld, current_cards, item.material, item.warehouse);
        const std::string group = card.oz_tow_gtu();
        // A group counts only if its card was found and goods_groups knows it. Cards with 06, 01
        // and 06 give "06|01|".
        if (found && std::ranges::count(goods_groups, group, &MarkingCode::code) > 0 && !has_marking(groups, group))
            groups += group + "|";
    }
    return groups;
}

}
