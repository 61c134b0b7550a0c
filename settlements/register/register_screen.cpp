/*
 * Shows the settlement register and carries out what the user asks of the document or contractor
 * under the cursor. The lists read the shared cursors rozrach and kontrahe, so moving in a list
 * decides which record the commands act on. The class keeps side, order, status and marks;
 * show_by() picks the layout, and documents() turns the state into a range for the list.
 * Conditions given with each key decide when it works, and they differ between ordinary use,
 * demands and the marking for an interest note. rozr_ind() opens the tables before the class is
 * built, because its constructor already reads them.
 */
#include "settlements/register/register_screen.h"

#include "contractors/contractor_card.h"
#include "contractors/contractors.h"
#include "contractors/picks.h"
#include "contractors/statuses.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/console/text_editor.h"
#include "platform/table/transaction.h"
#include "records/identifiers.h"
#include "settlements/demands/batch.h"
#include "settlements/demands/demands.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/interest_documents.h"
#include "settlements/interest/interest_notes.h"
#include "settlements/interest/note_printing.h"
#include "settlements/interest/rate_tables.h"
#include "settlements/offsets/offset_parts.h"
#include "settlements/offsets/offset_printout.h"
#include "settlements/payments/payments_of_document.h"
#include "settlements/register/amounts.h"
#include "settlements/register/document_form.h"
#include "settlements/register/marked_documents.h"
#include "settlements/register/removal.h"
#include "settlements/reports/recalculation.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/parameters.h"
#include "suite/settings/program_options.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"
#include "tables/kontrahe.h"
#include "tables/platnosc.h"

#include <algorithm>
#include <iterator>

namespace dorva {

namespace {

using table::Kontrahe;
using table::Rozrach;

// The register has two layouts. Ordered by a field of the documents it is one list of them; ordered by a field of the
// contractors it is a list of these, with the documents of one of them below it.
struct DocumentOrder {
    // The name is a line of the order menu; the caption goes to the list together with the range
    // and tells what to type, such as a date as RRRRMMDD.
    Text name, caption;
    // Pointers to members let this constant table name orders of the cursor, which are reached as
    // rozrach.*order.all when a range is built.
    Order Rozrach::*all;
    Order Rozrach::*open;
    Order Rozrach::*of_contractor;        // the same order within one contractor; none: the list sorts them itself
    Text column, column_in_pane = column; // headings of the columns that show the field
};
namespace heading {
// These texts are more than headings: column_of() finds a column by them. The lists and the order
// tables therefore share one constant, so that the two cannot drift apart.
constexpr Text name = "Symbol i nr dok."_t, date = "Data dok."_t, due_date = "Data pl`atnos`ci"_t, receipt_date = "Data wpl`."_t;
constexpr Text cash_document = "Dokument kasy/banku"_t, external_document = "Symb. i nr dok. zewn."_t;
constexpr Text short_code = "Skro`t"_t, contractor = "Nazwa kontrahenta"_t, address = "Adres"_t, nip = "NIP"_t,
               number = "Numer"_t;
}
// The place in the table is the number of the order: order 1 is index 0. The menu result, the
// stored settings and the digits in the names all follow it, so a line put in between shifts the
// meaning of saved numbers.
constexpr DocumentOrder document_orders[]{
    {"  1 -     Daty dokumentu      "_t, "Data dok. (RRRRMMDD)"_t, &Rozrach::by_date, &Rozrach::open_by_date,
     &Rozrach::by_contractor_and_date, heading::date},
    {"  2 - Symbolu i nr dokumentu  "_t, "Symbol i nr dok."_t, &Rozrach::by_number, &Rozrach::open_by_number,
     &Rozrach::by_contractor_and_number, heading::name},
    {"  3 -     Daty pl`atnos`ci      "_t, "Data pl`atnos`ci (RRRRMMDD)"_t, &Rozrach::by_due_date, &Rozrach::open_by_due_date,
     nullptr, heading::due_date},
    {"  4 - Dokumentu kasy/banku     "_t, "Symb. i nr dok.(kasa/bank)"_t, &Rozrach::by_external_document,
     &Rozrach::open_by_external_document, nullptr, heading::cash_document, heading::external_document},
    {"  5 -      Daty wpl`ywu        "_t, "Data wpl`ywu (RRRRMMDD)"_t, &Rozrach::by_receipt_date, &Rozrach::open_by_receipt_date,
     nullptr, heading::receipt_date},
};
struct ContractorOrder {
    Text name, caption;
    Order Kontrahe::*order;
    Text column;
};
// Numbering goes on from the document orders: the short code is order 6 and the user number, shown
// with the digit 0, is order 10.
constexpr ContractorOrder contractor_orders[]{
    {"  6 -   Skro`tu kontrahenta   "_t, "Skro`t kontr."_t, &Kontrahe::by_short_name, heading::short_code},
    {"  7 -   Nazwy  kontrahenta    "_t, "Nazwa kontr."_t, &Kontrahe::by_name, heading::contractor},
    {"  8 -   Adresu kontrahenta    "_t, "Adres kontr."_t, &Kontrahe::by_address, heading::address},
    {"  9 -   NIP-u  kontrahenta    "_t, "NIP kontr."_t, &Kontrahe::by_nip, heading::nip},
    {"  0 -   Numeru kontrahenta    "_t, "Numer kontr."_t, &Kontrahe::by_user_number, heading::number},
};
// With the tables as they stand these are 5 and 10; an order above the first value means the
// layout with two panes.
constexpr int by_documents = std::size(document_orders), all_orders = by_documents + std::size(contractor_orders);

namespace shown { // which documents, as rr_zapldok has it
constexpr int all = 1, unpaid = 2, overdue = 3;
}
// Indexed by status less one, so the sequence has to follow the numbers in shown.
constexpr Text status_names[]{"Wszystkie dok."_t, "Dok. niezapl`."_t, "Dok. przeterm."_t};

class SettlementRegister {
public:
    SettlementRegister(std::string_view side, std::string_view contractor, Date overdue_on);
    void run() { screen_.run(); }

private:
    std::string title() const;
    void add_document_columns(Browse& list);
    void add_contractor_columns();
    void draw_state(Window& window) const;
    void offer_commands();

    Range documents(const DocumentOrder& order, const std::string& contractor);
    bool matches_status() const;
    void show_documents(Browse& list);
    void show_by(int order);
    void choose_order();
    void choose_status();
    void change_side();

    void add();
    void copy();
    void edit();
    void remove();
    void describe();
    void show_payments();
    void mark();
    void print_demands();
    void offer_interest();
    void issue_note();

    // These three are set once and fix what the register may show. They stand first because later
    // members use them in their initialisers, and members are initialised in the order of
    // declaration.
    const std::string side_; // empty for both sides
    const std::string only_; // the only contractor, empty for all
    const Date overdue_on_;  // only what was due then, to be demanded; empty for all

    std::string sought_side_{side_.empty() ? side::receivable : side_}; // the side that searches and new documents go to
    int order_ = 1, pane_order_ = 1;                                    // from 1: document_orders, then contractor_orders
    int status_ = shown::all;
    MarkedDocuments marked_;
    bool marking_ = false; // the user has come back from the note to mark more

    // A cursor of its own for looking up the payer of a row. Using kontrahe for it would move the
    // contractor list, and with it the choice of documents in the lower pane.
    Kontrahe payer_;
    // This list and the lower pane both read through rozrach, so either one leaves its current
    // document there for the commands.
    Browse documents_{rozrach, 3, 20};
    Browse contractors_{kontrahe, 3, 10}, lower_pane_{rozrach, 13, 20};
    // Needs the list and the fields used by title() to be ready, so it has to stay below them.
    Screen screen_{documents_, title()};

    bool for_demands() const { return !overdue_on_.empty(); }
    // True stops the caller, and the user has then been told why. Marks made for demands do not
    // lock a document.
    bool kept_for_note() const { return !for_demands() && Czy_w_nocie(marked_, rozrach); }
    // Goes by the layout and not by the focus: with the contractor list focused it still gives the
    // pane below.
    Browse& listed() { return order_ > by_documents ? lower_pane_ : documents_; }
    // The one contractor that a command is about: the current one when the lower pane is focused,
    // else the one the register was opened for. Empty means that there is no single contractor,
    // and interest notes are then not on offer.
    std::string contractor() const { return screen_.focused(lower_pane_) ? kontrahe.kontrahent() : only_; }
};

std::string side_name(std::string_view side)
{
    return side == side::receivable ? "nalex`nos`ci"_t : "zobowia`zania"_t;
}

// A document due today is not overdue yet. Amounts below zero count here as well, so callers that
// care about the sign test it themselves.
bool is_overdue()
{
    return !rozrach.do_zaplaty.empty() && rozrach.data_plat() < Date::today();
}

// The sign decides first, and the document type is looked up just for amounts below zero, which
// spares the other rows a search. With -50.00 to pay, a correction gets the colour of notes,
// another known type that of overpaid documents, and a type that is not found stays plain.
Colour ustaw_kolor_rozr()
{
    const Money to_pay = rozrach.do_zaplaty();
    if (to_pay == zero_zl || !rows_are_coloured())
        return Colour::plain;
    if (to_pay > zero_zl)
        return is_overdue() ? Colour::alert : Colour::open;
    table::Dokument type;
    if (!type.by_direction.seek(p_przds, p_zkld, rozrach.oper_kier, rozrach.dokument))
        return Colour::plain;
    return type.rozrach() == settlement_meaning::correction ? Colour::note : Colour::negative;
}

void show_document_colours()
{
    show_legend({{Colour::alert, "Dokumenty przeterminowane"_t},
                 {Colour::open, "Dokumenty niezapl`acone"_t},
                 {Colour::note, "Niezapl`acone korekty ujemne"_t},
                 {Colour::negative, "Dokumenty \"nadpl`acone\""_t},
                 {Colour::plain, "Pozostal`e dokumenty"_t}});
}

// Here the statuses are named by what they say of a debtor, not as the user has named them.
void show_contractor_colours()
{
    show_legend({{Colour::plain, "Status: \"Podstawowy\""},
                 {Colour::open, "Status: \"Niewiarygodny\""},
                 {Colour::alert, "Status: \"Zablokowany\""},
                 {Colour::note, "Status: \"Wiarygodny\""}});
}

// Shows the corrections of the current document, or the documents that its interest was charged for.
void show_related()
{
    // Interest is tested before the note, and whatever is neither is taken for a document that may
    // have corrections.
    const std::string symbol = rozrach.dokument();
    if (settlement_type::interest.has(symbol))
        podl_odsetki(rozrach);
    else if (is_interest_note(symbol))
        View_note(rozrach);
    else
        podl_kor(rozrach);
}

void show_status_text()
{
    view_text(kontrahe.blok_opis(), "Tekst komunikatu blokady");
}

void describe_contractor()
{
    edit_memo(kontrahe.opis, "Skro`t kontrahenta: "_t + trim(kontrahe.skrot()));
}

SettlementRegister::SettlementRegister(std::string_view side, std::string_view contractor, Date overdue_on)
    : side_{side}, only_{contractor}, overdue_on_{overdue_on}
{
    // Columns and commands are set up before show_by() runs at the end, since that looks for
    // columns by their headings.
    add_document_columns(documents_);
    add_document_columns(lower_pane_);
    add_contractor_columns();
    // Marks belong to one contractor. Going to another drops them and ends the marking, then fills
    // the lower pane with that contractor's documents.
    contractors_.moved([this] {
        marked_.clear();
        marking_ = false;
        show_documents(lower_pane_);
    });
    screen_.details([this](Window& window) { draw_state(window); });
    screen_.may_leave(leave_screen);
    offer_commands();

    // With both sides listed, the side is still part of the order's key, so a search needs it in
    // front of the typed text. With one side, the range has it already.
    if (side_.empty())
        for (Browse* list : {&documents_, &lower_pane_})
            list->search_behind(sought_side_);
    // Stored numbers are forced into range, because they are used as indexes less one: a 0 would
    // otherwise read before the table.
    status_ = std::clamp(rr_zapldok(), shown::all, shown::overdue);
    pane_order_ = std::clamp(rr_pom_ord(), 1, by_documents);
    rozrach.leave();
    const int order = rr_order() ? rr_order() : 2; // 0: none was chosen
    // For a single contractor the orders by contractor make no sense, so a stored 8 becomes 5
    // there.
    show_by(std::clamp(order, 1, only_.empty() ? all_orders : by_documents));
}

// What is seen

std::string SettlementRegister::title() const
{
    // The local cursor looks up the contractor without disturbing kontrahe.
    std::string text = side_.empty() ? "Rozrachunki" : "Rozrachunki - " + capitalised(side_name(side_));
    if (Kontrahe contractor; !only_.empty() && contractor.by_number.seek(p_przds, only_))
        text += ". K: " + trim(contractor.skrot()) + " " + trim(first(contractor.nazwa(), 20));
    if (for_demands())
        text += ". Przeterminowane. Pl`atnos`c` przed "_t + overdue_on_.text();
    return text;
}

void SettlementRegister::add_document_columns(Browse& list)
{
    const auto is_marked = [this] { return std::ranges::count(marked_, rozrach.number()) > 0; };
    // True for the one list that mixes contractors. It alone gets the payer's columns, and it has
    // no room for the note mark, because nothing can be marked for a note where no single
    // contractor is given.
    const bool of_all = &list == &documents_ && only_.empty();
    if (for_demands())
        list.column(" Z. ", [=] { return " " + mark_if(is_marked()); });
    else if (of_all)
        list.column(mark_sign(), [=] { return mark_if(is_overdue()); });
    else
        list.column(mark_sign() + " N", [=] { return mark_if(is_overdue()) + (is_marked() ? " N" : ""); });
    if (of_all) {
        // Seeks anew at each call, as the row being drawn changes between calls; both columns
        // below therefore fetch the payer for themselves.
        const auto payer = [this]() -> Kontrahe& {
            payer_.by_number.seek(p_przds, rozrach.kontrahent);
            return payer_;
        };
        list.column(heading::short_code, [=] { return payer().skrot(); });
        list.column(heading::contractor, [=] { return rtrim(first(payer().nazwa(), 30)); });
    }
    list.column(heading::name, [] { return listed_name(rozrach.dokument(), rozrach.nr_dowodu()); });
    list.column(heading::date, rozrach.data_dok);
    // The amounts take only the room that their values need, so that both fit beside the contractor and the number.
    list.column("Wartos`c`"_t, [] { return amount_text(rozrach.wartosc()); }).right();
    list.column("Do zapl`aty"_t, [] { return amount_text(rozrach.do_zaplaty()); }).right().in_first_view();
    list.column(heading::due_date, rozrach.data_plat);
    list.column(heading::receipt_date, rozrach.data_wpl);
    list.column("Waluta", rozrach.waluta);
    list.column("Forma pl`atnos`ci"_t, rozrach.forma_plat);
    list.column("Uwagi o rozrachunku", rozrach.uwagi);
    list.column("Nota odsetkowa", [] { return rozrach.dok_noty() + " " + rtrim(rozrach.nr_noty()); });
    // The heading differs between the two lists, and the order by this field names both: column
    // for the main list, column_in_pane for the lower one.
    list.column(&list == &documents_ ? heading::cash_document : heading::external_document,
                [] { return rozrach.dok_zewn() + " " + rtrim(rozrach.nr_zewn()); });
    list.column("Symbol dokumentu noty odsetkowej", rozrach.dok_noty).hidden();
    list.column("Nr dokumentu noty odsetkowej", rozrach.nr_noty).hidden();
    list.freeze(2);
    list.colour(ustaw_kolor_rozr);
}

void SettlementRegister::add_contractor_columns()
{
    contractors_.column(heading::short_code, kontrahe.skrot);
    contractors_.column(heading::contractor, [] { return rtrim(first(kontrahe.nazwa(), 60)); });
    contractors_.column(heading::address, [] {
        return trim(kontrahe.miasto()) + (kontrahe.ulica.empty() ? "" : " ul. " + trim(kontrahe.ulica()));
    });
    contractors_.column(heading::nip, [] { return daj_nip(kontrahe.nip()); });
    contractors_.column(heading::number, kontrahe.numer);
    // Holds references to the fields of kontrahe, so the columns made from it show whichever
    // contractor is current when a row is drawn.
    const std::pair<Text, const Field&> further[]{
        {"Kod pocztowy"_t, kontrahe.kod},    {"Poczta"_t, kontrahe.poczta}, {"Telefon"_t, kontrahe.tel},
        {"Teleks"_t, kontrahe.telex},        {"REGON"_t, kontrahe.regon},   {"Bank"_t, kontrahe.bank},
        {"Konto bankowe"_t, kontrahe.konto}, {"Uwagi"_t, kontrahe.uwagi},   {"Osoba uprawniona"_t, kontrahe.osoba},
    };
    for (const auto& [heading, field] : further)
        contractors_.column(heading, field).hidden();
    contractors_.freeze(1);
    contractors_.colour([] { return ustaw_kolor(kontrahe); });
}

void SettlementRegister::draw_state(Window& window) const
{
    constexpr int row = 1; // between the title and the lists
    window.print(row, 1, "[Status: " + status_names[status_ - 1] + "]", Colour::field);
    if (side_.empty())
        window.print(row, 27, "[Szukanie wg. "_t + (sought_side_ == side::receivable ? "Nalex`nos`ci"_t : "Zobowia`zan`"_t) + "]",
                     Colour::field);
    // Sums stand at the right edge, so their start depends on their length: with the edge at 80
    // and a text of 20 characters, printing begins at 60.
    if (!marked_.empty()) {
        const std::string sum = "[" + still_to_pay(marked_) + "]";
        window.print(row, window.area().right - static_cast<int>(sum.size()), sum, Colour::field);
    }
}

// Keys

void SettlementRegister::offer_commands()
{
    const Condition in_contractors = [this] { return screen_.focused(contractors_); };
    // Marking switches this off, and with it the conditions built on it. Until the user goes back
    // to the note, documents cannot be added, edited or removed.
    const Condition in_documents = [=, this] { return !marking_ && !in_contractors(); };
    const Condition on_document = [=] { return in_documents() && rozrach.at_record(); };
    const Condition may_add = [=, this] { return !for_demands() && in_documents(); };
    const Condition may_change = [=, this] { return !for_demands() && on_document(); };
    const Condition may_demand = [=, this] { return for_demands() && on_document(); };
    // Offset documents can be removed but not edited here.
    const Condition may_edit = [=] { return may_change() && !czy_kompensata(rozrach); };
    // Several keys appear twice, such as F2, F6 and Ctrl+F5. That works because their conditions
    // exclude each other: by the focused pane, or by whether the register is open for demands.
    // Keep this so when a condition changes. Lines without a key and an action just put a hint on
    // the screen.
    screen_.offer({
        {"Tab-Przel`a`czanie"_t, {}, [this] { return !marking_ && order_ > by_documents; }},
        {"F8-Pl`atnos`ci"_t, {key::f8}, on_document, [this] { show_payments(); }},
        {"F2-Korekty"_t, {key::f2}, on_document, show_related},
        {"F2-Dane kontrahenta"_t, {key::f2}, in_contractors, [] { show_kontrah(kontrahe); }},
        {"F3-Selekcja"_t, {key::f3}, {}, [this] { screen_.focused().select(); }},
        {"F7-Odsetki"_t, {key::f7}, may_change, [this] { offer_interest(); }},
        {"F6/F7-Wydruk wezwania"_t, {key::f6, key::f7}, may_demand, [this] { print_demands(); }},
        {"F6-Wydruk wezwan`"_t, {key::f6}, may_change, [this] { print_demands(); }},
        {"Ins-Dodanie"_t, {key::ins}, may_add, [this] { add(); }},
        {"Del-Usuwanie"_t, {key::del}, may_change, [this] { remove(); }},
        {"Enter/F4-Edycja"_t, {key::enter, key::f4}, may_edit, [this] { edit(); }},
        {"F9-Kolejnos`c`"_t, {key::f9}, {}, [this] { choose_order(); }},
        {"Alt+F7-Zmiana statusu wyswietlania dok."_t, {key::alt_f7}, {}, [this] { choose_status(); }},
        {"F10-Nalex`nos`ci/Zobowia`zania"_t, {key::f10}, [this] { return side_.empty(); }, [this] { change_side(); }},
        {"Ctrl+Ins-Tworzenie dokumentu na podstawie biex`a`cego dokumentu"_t, {key::ctrl_ins}, may_change, [this] { copy(); }},
        {"Ctrl+F5-Opis"_t, {key::ctrl_f5}, on_document, [this] { describe(); }},
        {"Ctrl+F5-Opis kontrahenta"_t, {key::ctrl_f5}, in_contractors, describe_contractor},
        {"Ctrl+Q-Opis statusu kontrahenta"_t, {key::ctrl_q}, in_contractors, show_status_text},
        {"Ctrl+F8-Wydruk dokumentu kompensaty"_t, {key::ctrl_f8}, on_document, [] { druk_komp(rozrach); }},
        {"Alt+F8-Wyliczenie kwoty \"do zapl`aty\""_t, {key::alt_f8}, on_document, [] { obl_do_zapl(rozrach); }},
        {"Ctrl+K-Opis koloro`w"_t,
         {key::ctrl_k},
         rows_are_coloured,
         [=] { in_contractors() ? show_contractor_colours() : show_document_colours(); }},
    });

    const Condition demanding = [this] { return for_demands(); };
    const Condition may_issue = [this] { return !for_demands() && !contractor().empty(); };
    // For a note the document must belong to a known single contractor; for demands any document
    // in a list of documents will do. Neither asks whether marking is on, so marks can still be
    // set and taken off during it.
    const Condition may_mark = [=, this] { return rozrach.at_record() && (may_issue() || (for_demands() && !in_contractors())); };
    // While marking is on, leaving keys lead back to the note instead of closing the register.
    const Condition marking = [this] { return marking_; };
    screen_.offer({
        {"Plus-Zaznacz/odznacz dokument"_t, {key::plus}, may_mark, [this] { mark(); }},
        {"Ctrl+Plus-Zaznacz wszystkie od"_t,
         {key::ctrl_plus},
         demanding,
         [this] { mark_all_for_demand(marked_, rozrach, listed().range()); }},
        {"Ctrl+Minus-Odznacz wszystkie"_t, {key::ctrl_minus}, demanding, [this] { marked_.clear(); }},
        {"Ctrl+F7-Nota odsetkowa"_t, {key::ctrl_f7}, may_issue, [this] { issue_note(); }},
        {"Esc/Ctrl_W/Ctrl_F7-Powro`t"_t, {key::esc, key::ctrl_w}, marking, [this] { issue_note(); }},
        {"Esc/Ctrl_W-Koniec"_t, {}, [this] { return !marking_; }},
    });

    const auto stay = [] {};
    // Tab is caught and does nothing during marking, when a change of pane would lead to the
    // contractors, whose movement clears the marks. It is also held back on the entry that stands
    // for no contractor.
    const Condition has_to_stay = [=, this] { return marking_ || (in_contractors() && kontrahe.kontrahent() == no_contractor); };
    screen_.on({key::tab}, stay, has_to_stay);

    const auto fill = [=, this] {
        if (!for_demands())
            add();
        else if (screen_.focused(lower_pane_))
            message("Dla wybranego kontrahenta brak przeterminowanych dokumento`w !"_t);
        else
            message("Brak przeterminowanych dokumento`w !"_t);
    };
    // An empty list calls for a new document or a message just when the status hides nothing.
    // Under another status it may be empty because the filter left nothing.
    screen_.when_empty(fill, [=, this] { return in_documents() && status_ == shown::all; });
}

// Which documents, in which order

Range SettlementRegister::documents(const DocumentOrder& order, const std::string& contractor)
{
    // Demands never concern settled documents, so they use the orders of open ones even when the
    // status is to show everything.
    const bool only_open = for_demands() || status_ != shown::all;
    // The side is the last fixed part of the key. Left out, the range covers both sides, one after
    // the other.
    const auto of_side = [this](Order& order, const auto&... parts) {
        return side_.empty() ? order.range(p_przds, p_zkld, parts...) : order.range(p_przds, p_zkld, parts..., side_);
    };
    // The open orders narrow the range by key, and matches_status() then tests each record in it
    // for what the key cannot tell.
    const auto range = [&](Order& all, Order& open, const auto&... parts) {
        return only_open ? of_side(open, "1", parts...).where([this] { return matches_status(); }) : of_side(all, parts...);
    };
    if (contractor.empty())
        return range(rozrach.*order.all, rozrach.*order.open);
    // An order without its own variant for one contractor borrows the one by date to find the
    // documents; the sorting below puts them right.
    Order& of_contractor = rozrach.*(order.of_contractor ? order.of_contractor : &Rozrach::by_contractor_and_date);
    const Range found = range(of_contractor, rozrach.open_by_contractor_and_date, contractor);
    // Sorting is spared when the key already gives the wanted sequence. Order 2 with all documents
    // is used as found, while order 3, or order 2 with unpaid ones, is sorted by the order chosen.
    return order.of_contractor && !only_open ? found : found.sorted_by(rozrach.*order.all);
}

// Called for ranges of open documents alone. In a register for demands with the status for
// everything, an amount of -50.00 stays in view; under unpaid or overdue the amount has to be
// above zero.
bool SettlementRegister::matches_status() const
{
    const Money to_pay = rozrach.do_zaplaty();
    const Date due = rozrach.data_plat();
    return to_pay != zero_zl && (!for_demands() || due <= overdue_on_) &&
           (status_ == shown::all || (to_pay > zero_zl && (status_ == shown::unpaid || due < Date::today())));
}

void SettlementRegister::show_documents(Browse& list)
{
    // The lower pane has its own order and takes its contractor from kontrahe, which must stand on
    // the right one before this is called.
    const bool in_pane = &list == &lower_pane_;
    const DocumentOrder& order = document_orders[(in_pane ? pane_order_ : order_) - 1];
    list.show(documents(order, in_pane ? kontrahe.kontrahent() : only_), order.caption);
}

// The column of the chosen order is brought into view.
void SettlementRegister::show_by(int order)
{
    order_ = order;
    if (order > by_documents) {
        // Order 8 gives index 8 - 5 - 1 = 2, the address.
        const ContractorOrder& by = contractor_orders[order - by_documents - 1];
        // The contractor of the current document is sought first, so that a change of layout can
        // keep to the same one.
        if (rozrach.at_record())
            kontrahe.by_number.seek(p_przds, rozrach.kontrahent);
        contractors_.show((kontrahe.*by.order).range(p_przds), by.caption);
        contractors_.go_to_column(contractors_.column_of(by.column));
        screen_.panes({&contractors_, &lower_pane_});
    } else {
        show_documents(documents_);
        documents_.begin_at_column(documents_.column_of(heading::name)); // so that amounts come into view, not names
        documents_.go_to_column(documents_.column_of(document_orders[order - 1].column));
        screen_.panes({&documents_});
    }
}

void SettlementRegister::choose_order()
{
    const bool in_pane = screen_.focused(lower_pane_);
    const int before = in_pane ? pane_order_ : order_;
    Menu menu;
    menu.title = "Uporza`dkowanie wg"_t;
    menu.preselected = before;
    if (in_pane && for_demands())
        menu.enabled = {true, true, false}; // all of them were due by the same day
    for (const DocumentOrder& order : document_orders)
        menu.lines.emplace_back(order.name);
    // In the lower pane a contractor is given, so these lines are missing and the choice stays
    // within the document orders, as pane_order_ requires.
    if (contractor().empty())
        for (const ContractorOrder& order : contractor_orders)
            menu.lines.emplace_back(order.name);
    const int chosen = menu.run();
    // Zero means that the menu was left without a choice. Choosing the same order again must not
    // clear the marks below.
    if (chosen == 0 || chosen == before)
        return;
    if (for_demands())
        marked_.clear();
    if (!in_pane)
        return show_by(chosen);
    pane_order_ = chosen;
    show_documents(lower_pane_);
    lower_pane_.go_to_column(lower_pane_.column_of(document_orders[chosen - 1].column_in_pane));
}

void SettlementRegister::choose_status()
{
    const int chosen =
        choose("W ewidencji wys`wietlac` dokumenty:"_t, {"Wszystkie", "Niezapl`acone"_t, "Przeterminowane"}, status_);
    if (chosen == 0 || chosen == status_)
        return;
    status_ = chosen;
    Browse& list = listed();
    // Filling the list anew loses the place in it, so the selected document is remembered first
    // and sought afterwards.
    const std::string selected = list.selected();
    show_documents(list);
    if (!selected.empty())
        list.select(selected);
}

// Changes where a search looks and on which side a new document is entered; the documents listed
// remain those of both sides.
void SettlementRegister::change_side()
{
    sought_side_ = side::opposite(sought_side_);
    for (Browse* list : {&documents_, &lower_pane_})
        list->search_behind(sought_side_);
}

// What the keys do

void SettlementRegister::add()
{
    Lines about;
    // Says that the register is empty just when no status filter could be the cause. The text then
    // also turns the plain question into a confirmation.
    if (status_ == shown::all && listed().empty()) {
        about.push_back("Rejestr rozrachunko`w ("_t + side_name(sought_side_) + ") jest pusty !");
        if (screen_.focused(lower_pane_))
            about.push_back("Kontrahent: " + trim(kontrahe.skrot()) + " " + trim(first(kontrahe.nazwa(), 30)) + "...");
    }
    // Stands outside the condition so that it lives until the new document has been entered, with
    // the contractor noted for the whole of that time.
    const ContractorPicks picks;
    if (screen_.focused(lower_pane_))
        ContractorPicks::note(kontrahe);
    constexpr Text question = "Czy dodac` nowy wpis do rozrachunko`w ?"_t;
    if (about.empty() ? ask(question) : confirm(true, question, about))
        dodaj_nowy(sought_side_, contractor());
}

void SettlementRegister::copy()
{
    if (ask("Czy dodac` nowy wpis do rozrachunko`w ?"_t, true,
            {"Opcja pozwala utworzyc` nowy wpis na"_t, "podstawie biex`a`cej pozycji."_t}))
        copy_document(rozrach, contractor());
}

void SettlementRegister::edit()
{
    if (kept_for_note())
        return;
    // The reservation is held through the question and the editing, up to the end of the method.
    // Without it nothing is asked or changed.
    const Reservation reserved{rozrach};
    if (reserved && ask("Czy zmienic` dane w rozrachunkach ?"_t))
        edit_document(rozrach, contractor());
}

void SettlementRegister::remove()
{
    if (kept_for_note())
        return;
    const Reservation reserved{rozrach};
    // Read before the question, so the removal is handed the value that stood when the user was
    // asked and not a later one.
    const Money seen = value_less_payments(rozrach);
    if (reserved && confirm(false, "Czy skasowac` pozycje` ?"_t, effects_of_removal(rozrach)))
        kasuj_rekord(rozrach, seen);
}

void SettlementRegister::describe()
{
    // The description of an interest note is not open to free editing: its field holds the parts
    // from which the note is printed again, as offer_interest() reads them.
    if (is_interest_note(rozrach.dokument()))
        return View_note(rozrach);
    if (kept_for_note())
        return;
    payer_.by_number.seek(p_przds, rozrach.kontrahent);
    edit_memo(rozrach.opis,
              "Kontrahent: " + trim(payer_.skrot()) + " Dok.: " + rozrach.dokument() + "-" + trim(rozrach.nr_dowodu()));
}

void SettlementRegister::show_payments()
{
    if (czy_kompensata(rozrach))
        wysw_komp(rozrach);
    else
        podl_plat(rozrach, [this] { return kept_for_note(); });
}

void SettlementRegister::mark()
{
    // Each kind of marking reports whether to go on to the next row, which lets the user mark a
    // run of documents with repeated presses.
    if (for_demands() ? mark_for_demand(marked_, rozrach) : mark_for_note(marked_, rozrach))
        screen_.focused().move(1);
    // With the last mark gone there is no note to go back to, so the ordinary keys return.
    if (marked_.empty())
        marking_ = false;
}

void SettlementRegister::print_demands()
{
    // Marks count here just in the register for demands; elsewhere they are meant for a note, and
    // the demand is for the document under the cursor. The same happens when nothing is marked.
    if (for_demands() && !marked_.empty())
        druk_przel(marked_);
    else if (rozrach.do_zaplaty.empty())
        message("Dokument jest w cal`os`ci zapl`acony !"_t);
    else
        druk_przel(MarkedDocuments{rozrach.number()});
}

// A note or an interest document is printed again; any other document can be charged.
void SettlementRegister::offer_interest()
{
    if (is_interest_note(rozrach.dokument())) {
        Druk_note(rozrach, daj_czastki(rozrach.opis()), false);
        return;
    }
    if (settlement_type::interest.has(rozrach.dokument()))
        return wezwanie(rozrach);
    const int chosen = menu({"     Naliczanie odsetek      ", " Wystawienie noty odsetkowej "});
    if (chosen == 2)
        issue_note();
    else if (chosen == 1 && Sa_odsetki() && Ost_dok_noty(false, rozrach.oper_kier()))
        if (const Reservation reserved{rozrach}; reserved)
            tworz_odsetki(rozrach);
}

// Serves both for starting a note and for coming back to it from marking. If the user wants more
// documents, marking_ stays on and the leaving keys call this again; if a note was issued, the
// cursor goes to its record.
void SettlementRegister::issue_note()
{
    const NoteOutcome outcome = Tworz_noty(marked_);
    marking_ = outcome.marks_more;
    if (outcome.issued)
        rozrach.go(outcome.issued);
}

}

std::string listed_name(std::string_view symbol, std::string_view number)
{
    // The number is trimmed first and then cut to the width from the settings: FV with 12/2023 and
    // a width of 5 gives FV 12/20.
    return std::string{symbol} + " " + first(trim(number), static_cast<std::size_t>(rr_szer_nr()));
}

void rozr_ind(std::string_view side, std::string_view contractor, Date overdue_on)
{
    // The notice lives inside this function alone, so it is gone before the register is drawn or a
    // failure ends the call.
    const auto opened = [] {
        const Notice notice{"przygotowanie danych ..."};
        return open_tables({&rozrach, &kontrahe, &platnosc, &dokument});
    };
    if (!opened() || !has_document_types())
        return;
    SettlementRegister{side, contractor, overdue_on}.run();
}

}
