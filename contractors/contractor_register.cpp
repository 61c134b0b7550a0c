/*
 * Shows contractors in a list with a card or a caller's panel below it, either to pick one or to
 * keep the register. show_contractors() opens the table and builds a ContractorList, whose
 * constructor sets up columns and keys and whose run() hands control to the screen until the user
 * leaves. The actions work on the shared cursor kontrahe, so after a choice it is the cursor that
 * tells the caller which contractor was picked. Additions go through the contractor form or the
 * card form, and a successful one may lead on to the accounts.
 */
#include "contractors/contractor_register.h"

#include "accounting/accounts/contractor_chart.h"
#include "contractors/chip_card/card_form.h"
#include "contractors/chip_card/reader.h"
#include "contractors/contractor_card.h"
#include "contractors/contractor_deletion.h"
#include "contractors/contractor_details.h"
#include "contractors/contractor_form.h"
#include "contractors/contractor_lists.h"
#include "contractors/copy.h"
#include "contractors/debt.h"
#include "contractors/ksef_unit.h"
#include "contractors/picks.h"
#include "contractors/statuses.h"
#include "contractors/verification/active_payers.h"
#include "contractors/verification/gus.h"
#include "contractors/verification/vies.h"
#include "contractors/verification/white_list.h"
#include "enterprise/enterprise_picker.h"
#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "records/bank_accounts.h"
#include "records/identifiers.h"
#include "settlements/register/views.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/program.h"
#include "tables/delnagl.h"
#include "tables/przeds.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <vector>

namespace dorva {

namespace {

// Fields without a column. Ctrl+F3 searches by any of them; Shift+F6 sorts by one of the first ten.
struct FurtherField {
    Text caption;
    // Passed to kontrahe.field(), whose result is dereferenced at once, so it must be the name of
    // an existing field.
    std::string_view name;
};
// The position matters: sort_otherwise() offers the entries before sortable_fields, at present up
// to "osoba", and numbers them from 1. An entry inserted among them pushes "osoba" out of that
// menu.
constexpr FurtherField further_fields[]{
    {"Telefon"_t, "tel"},      {"Teleks"_t, "telex"},
    {"Fax"_t, "fax"},          {"REGON"_t, "regon"},
    {"Nazwa banku"_t, "bank"}, {"Nr konta bankowego"_t, "konto"},
    {"Kod pocztowy"_t, "kod"}, {"Poczta"_t, "poczta"},
    {"Uwagi"_t, "uwagi"},      {"Osoba uprawniona"_t, "osoba"},
    {"E-mail"_t, "email"},     {"Data"_t, "data"},
    {"Uwagi 1"_t, "uwagi1"},   {"Uwagi 2"_t, "uwagi2"},
};
constexpr std::size_t sortable_fields = 10;

constexpr int top = 2, bottom = 9; // of the list; the card stands below it

// Lives for one call of show_contractors(). The list and the screen are members because the key
// actions registered in the constructor refer to them through this.
class ContractorList {
public:
    ContractorList(const ContractorPick& pick, ListedFor purpose);
    bool run(std::string_view typed);

private:
    void add_leading_column(Browse& list);
    void add_columns(Browse& list, const std::function<void(std::size_t order)>& entered = {});
    void show_by(std::size_t order);

    void offer_choice();
    void offer_changes();
    void offer_card_reader();
    void offer_lists();
    void offer_views();
    void offer_checks();
    void offer_in_any_order(Screen& screen, Browse& list);
    void offer_panels(Screen& screen);
    bool keeps_accounts() const { return pick_.accounts && _brv_fk() && p_fk(); }
    // Also decides whether Enter and F4 edit the contractor: while a panel has taken the card's
    // place, these keys are meant for the panel.
    bool shows_card() const { return !shows_prices_ && !shows_packaging_; }

    void choose();
    bool wants_to_add(Text question = "Czy dodac` nowego kontrahenta ?"_t);
    void add_contractor();
    void add(const table::Kontrahe& prepared);
    void add_from_card();
    void find_card_holder(const std::string& nip);
    void offer_account();
    void copy();
    void sort_otherwise();
    void show_sorted_otherwise();
    void mark(Browse& list);
    void verify();

    // A reference, so the caller's pick must outlive the list. The members below are initialised
    // from it and from one another in the order of declaration, so they cannot be rearranged
    // freely.
    const ContractorPick& pick_;
    const ListedFor purpose_;
    // The caller's wish decides if there is one; otherwise marks are available when the register
    // is being kept and not when a contractor is being picked.
    const bool marks_ = pick_.white_list.value_or(purpose_ == ListedFor::keeping);
    // Settlements open from this list in the settlements program alone, whatever the caller asks
    // for.
    const bool settles_ = (pick_.settlements || pick_.enter_settles) && qenconfig() == program::settlements;
    const bool has_reader_ = file_exists("czytkart");
    // The number of columns before the short name. It must agree with add_leading_column(),
    // because run() and find_card_holder() add it to find their column.
    const int leading_columns_ = marks_ || qenconfig() == program::accounting ? 1 : 0;
    const ContractorKind& kind_ = names_of(pick_.kind);
    const std::string title_ = trim("Kontrahenci "_t + kind_.name + ' ' + pick_.title);

    Browse list_{kontrahe, top, bottom};
    Screen screen_{list_, title_};
    bool chosen_ = false;
    // Record numbers, not positions, so the marks hold in both orders of the list and are shared
    // by the two screens.
    std::vector<RecordNumber> marked_;
    bool shows_prices_ = false, shows_packaging_ = false;
    std::optional<std::string> card_nip_; // as the reader has just sent it

    std::size_t order_ = 0;
    std::string selected_[std::size(contractor_orders)]; // each order keeps its own selection

    int own_field_ = 1; // the one of further_fields by which the user has sorted, from 1
    // Null until the user has sorted with Shift+F6; F7 tests for that.
    std::unique_ptr<TemporaryOrder> own_order_;
    std::string own_selected_;
};

bool on_contractor()
{
    return is_contractor(kontrahe.kontrahent());
}

bool reads_whole_card()
{
    return p_cz_tryb() == 2;
}

// One station at a time edits contractors.
Screen::Action after_asking(Screen::Action edit)
{
    return [edit] {
        // The record is reserved before the question and stays so until the edit returns. If the
        // reservation fails, nothing is asked. edyt_kontr() reserves the same record again inside
        // this one, so a station must be able to reserve what it already holds.
        const Reservation reserved{kontrahe};
        if (reserved && ask("Czy zmienic` dane kontrahenta ?"_t))
            edit();
    };
}

std::string title_of_description()
{
    return "Skro`t kontrahenta: "_t + trim(kontrahe.skrot());
}

// The field must belong to the cursor that the range moves, since the key is read from it at each
// record. The key refers to local variables and so can be used only while the order is being
// built.
std::unique_ptr<TemporaryOrder> sorted(const Range& records, const Field& field)
{
    Progress progress;
    const std::size_t total = records.count();
    std::size_t done = 0;
    const auto key = [&] {
        progress.show(++done, total);
        return field.as_text();
    };
    return std::make_unique<TemporaryOrder>(records, key, Collation::polish);
}

ContractorList::ContractorList(const ContractorPick& pick, ListedFor purpose) : pick_{pick}, purpose_{purpose}
{
    // A panel replaces the card from the start when the caller supplies one for picking, but not
    // where settlements can be opened, as these need the card. Packaging in which the caller lets
    // the user choose is not opened at once either; Alt+F5 shows it.
    if (purpose == ListedFor::picking && !settles_) {
        shows_prices_ = pick.price_lists != nullptr;
        shows_packaging_ = pick.packaging && !pick.chooses_in_packaging;
    }
    add_leading_column(list_);
    add_columns(list_, [this](std::size_t order) { show_by(order); });
    list_.freeze(purpose == ListedFor::keeping ? 3 : 2);
    // Must stay ahead of offer_changes(), which binds Enter as well: in a picker the earlier
    // binding has to win.
    offer_choice();
    offer_panels(screen_);
    offer_changes();
    offer_card_reader();
    offer_lists();
    offer_views();
    offer_checks();
    offer_in_any_order(screen_, list_);
    screen_.hints(purpose_ == ListedFor::picking ? "Esc-Rezygnacja"_t : "Esc/Ctrl_W-Koniec"_t);
}

bool ContractorList::run(std::string_view typed)
{
    // Going to the short name loads the list: the column's callback calls show_by(0), and nothing
    // else here gives list_ its first records. With a column of marks in front this is column 1,
    // otherwise column 0.
    list_.go_to_column(leading_columns_);
    list_.search(typed);
    list_.select(""); // what the user types begins another search
    // The form for a prepared contractor comes up before the list does. Storing it is not yet a
    // choice: chosen_ stays false until the user confirms in the list.
    if (pick_.prepared)
        add(*pick_.prepared);
    screen_.run();
    return chosen_;
}

void ContractorList::add_leading_column(Browse& list)
{
    // Marks take precedence over the ID, so in the accounting program the ID is shown here when
    // marks are off.
    if (marks_)
        list.column(" ", [this] { return mark_if(std::ranges::count(marked_, kontrahe.number())); });
    else if (leading_columns_ > 0)
        list.column("ID", kontrahe.kontrahent);
}

// With a callback, entering one of the first columns switches the list to the order of that
// column. The user's own order passes none, so moving between columns there leaves the sorting
// alone.
void ContractorList::add_columns(Browse& list, const std::function<void(std::size_t order)>& entered)
{
    const auto sorted_by = [&](std::size_t order, Browse::Column& column) {
        if (entered)
            column.entered([=] { entered(order); });
    };
    // The numbers are indexes into contractor_orders and must follow its sequence: 3, for example,
    // is the order by NIP. Both NIP columns read the same field and differ in how they present it.
    sorted_by(0, list.column("Skro`t"_t, kontrahe.skrot));
    sorted_by(1, list.column("Nazwa (nazwisko) kontrahenta", kontrahe.nazwa).width(32));
    sorted_by(2, list.column("Adres", [] { return address_in_short(kontrahe); }).width(26));
    sorted_by(3, list.column("NIP", [] { return daj_nip(kontrahe.nip()); }));
    sorted_by(4, list.column("NIP UE", [] { return daj_nip_ue(kontrahe.nip()); }));
    sorted_by(5, list.column("Numer", kontrahe.numer));
    // The order by ID can be reached through this column, so it is available to the supervisor
    // program when the file is there.
    if (qenconfig() == program::supervisor && file_exists("tukano"))
        sorted_by(6, list.column("ID Kontrahenta", kontrahe.kontrahent));
    list.column("Imp. WAPRO", [] { return !kontrahe.id_wapro.empty(); });
    list.column("Imp. Kamsoft", [] { return !kontrahe.id_kamsoft.empty(); });
    list.column("Imp. Subiekt", [] { return !kontrahe.id_subiekt.empty(); });
    list.column("Imp. OPTIMA", [] { return !kontrahe.id_optima.empty(); });
    for (const FurtherField& field : further_fields)
        list.column(field.caption, *kontrahe.field(field.name)).hidden();
    list.colour([] { return ustaw_kolor(kontrahe); });
}

void ContractorList::show_by(std::size_t order)
{
    // The selection of the order being left must be saved before order_ changes and before show()
    // replaces the records. Someone who selected "AL" by short name and went to the NIP column
    // finds "AL" again on coming back.
    selected_[order_] = list_.selected();
    order_ = order;
    list_.show(contractor_orders[order].range(kontrahe, pick_.kind), contractor_orders[order].caption);
    if (!selected_[order].empty())
        list_.select(selected_[order]);
}

// Keys

void ContractorList::offer_choice()
{
    // The object picks is not used by name; it is held for as long as the settlements are open.
    const auto settle = [] {
        if (!on_contractor())
            return;
        const ContractorPicks picks;
        ContractorPicks::note(kontrahe);
        K_rozrach(kontrahe.kontrahent());
    };
    const bool picking = purpose_ == ListedFor::picking;
    if (!picking)
        screen_.may_leave(leave_screen);
    const Condition may_settle = [this] { return settles_ && shows_card(); };
    // The price lists prevent a choice, and so does the packaging panel unless the caller allows
    // choosing in it.
    const Condition may_choose = [=, this] {
        return picking && !shows_prices_ && (!shows_packaging_ || pick_.chooses_in_packaging);
    };
    // Where the caller wants Enter to open settlements, choosing is left to Ctrl+W. Outside the
    // settlements program settles_ is false, so Enter chooses even if the caller has set
    // enter_settles.
    if (picking && settles_ && pick_.enter_settles)
        screen_.offer({
            {"Shift+F8/Enter-Rozrachunki"_t, {key::enter, key::shift_f8}, may_settle, settle},
            {"Ctrl+W-Wybo`r"_t, {key::ctrl_w, key::ctrl_enter}, may_choose, [this] { choose(); }},
        });
    else
        screen_.offer({
            {"Enter/Ctrl_W-Wybo`r"_t, {key::enter, key::ctrl_w, key::ctrl_enter}, may_choose, [this] { choose(); }},
            {"Shift+F8-Rozrachunki"_t, {key::shift_f8}, may_settle, settle},
        });
    if (picking) // when a panel prevents the choice, these keys do not leave the list either
        screen_.on({key::ctrl_w, key::ctrl_enter}, [] {});
}

// The caller's panels in place of the card.
void ContractorList::offer_panels(Screen& screen)
{
    screen.details([this](Window& panel) {
        // Both flags can be set at once. The price lists then win, and the packaging appears when
        // Ctrl+F7 turns them off.
        if (shows_prices_)
            pick_.price_lists(panel, kontrahe);
        else if (shows_packaging_)
            pick_.packaging(panel, kontrahe);
        else
            draw_contractor(panel, panel.area().top + 1, kontrahe);
    });
    const Condition has_prices = [this] { return pick_.price_lists != nullptr; };
    const Condition has_packaging = [this] { return pick_.packaging != nullptr; };
    // The last two entries have neither a key nor an action; they add a hint while their condition
    // holds.
    screen.offer({
        {"Ctrl+F7-Okno danych kontrahenta/lista cenniko`w"_t,
         {key::ctrl_f7},
         has_prices,
         [this] { shows_prices_ = !shows_prices_; }},
        {"Alt+F5-Okno danych kontrahenta/lista opakowan`"_t,
         {key::alt_f5},
         has_packaging,
         [this] { shows_packaging_ = !shows_packaging_; }},
        {"Ctrl+F6-Weryfikacja rozliczenia opakowan` z kontrahentami"_t, {}, has_packaging},
        {"Enter/F4/Tab-Przejs`cie do dolnego okna"_t, {}, [this] { return !shows_card(); }},
    });
}

void ContractorList::offer_changes()
{
    const auto remove = [] {
        if (confirm(false, "Czy usuna`c` wybranego kontrahenta ?"_t))
            del_kontrah(kontrahe);
    };
    const auto remove_unused = [this] {
        if (confirm(false, "Czy usuna`c` wszystkich nie wykorzystanych kontrahento`w ?"_t))
            All_del_kontrah(pick_.kind);
    };
    const auto add_new = [this] {
        if (wants_to_add())
            add_contractor();
    };
    const auto add_payer = [this] {
        if (!wants_to_add("Czy dodac` nowego kontrahenta ze zlecenia DELORD?"_t))
            return;
        // The general starting values come first, because take_payer() then replaces some of them,
        // such as the town and the postal code, with those of the order.
        table::Kontrahe prepared = new_contractor(pick_.kind);
        take_payer(prepared, delnagl);
        add(prepared);
    };
    const Condition keeping = [this] { return purpose_ == ListedFor::keeping; };
    // The built-in record that stands for nobody cannot be deleted, and a picker does not delete
    // at all.
    const Condition may_remove = [=] { return keeping() && on_contractor(); };
    const Condition on_order = [] { return delnagl.at_record(); }; // the running program stands on an electronic order
    // In a picker Enter is bound already, and that binding comes first.
    screen_.offer({
        {keeping() ? "Enter/F4-Edycja"_t : "F4-Edycja"_t,
         {key::enter, key::f4},
         [this] { return shows_card(); },
         after_asking([] { edyt_kontr(kontrahe); })},
        {"Ins-Dodanie"_t, {key::ins}, {}, add_new},
        {"Ctrl+Ins-Dodanie kontrahenta z ECOD platformy"_t, {key::ctrl_ins}, on_order, add_payer},
        {"Del-Kasowanie"_t, {key::del}, may_remove, remove},
        {"F8-Kasowanie nie wykorzystanych"_t, {key::f8}, keeping, remove_unused},
        {"F9-Kopiowanie kontrahento`w"_t, {key::f9}, keeping, [this] { copy(); }},
    });
    // In an empty list this key stands in for the user's, so the first thing offered is an
    // addition, by card where there is a reader.
    screen_.when_empty(has_reader_ ? key::alt_ins : key::ins);
}

void ContractorList::offer_card_reader()
{
    if (!has_reader_)
        return;
    const auto add_new = [this] {
        if (!wants_to_add())
            return;
        // In a list with records the user pressed Alt+Ins and wants the card. In an empty one the
        // key may have come from when_empty(), so the user is asked, and a refusal leads to the
        // ordinary form.
        if (!list_.empty() || confirm(true, "Chcesz czytac` dane z karty systemu ZERAZAD ?"_t))
            add_from_card();
        else
            add_contractor();
    };
    screen_.offer({
        {"Alt+F4-Edycja z wczytaniem danych z karty chipowej ZERAZAD", {key::alt_f4}, {}, after_asking([] {
             dan_kon_kar(kontrahe, nullptr, reads_whole_card());
         })},
        {"Alt+Ins-Dodanie kontrahenta z wczytaniem danych z karty ZERAZAD", {key::alt_ins}, {}, add_new},
    });
    // The condition reads the card: a digit that begins no NIP must go on to the ordinary search.
    for (char digit = '0'; digit <= '9'; ++digit)
        screen_.on(
            {digit}, [this] { find_card_holder(*card_nip_); }, [=, this] { return (card_nip_ = nip_z_czyt(digit)).has_value(); });
}

void ContractorList::offer_lists()
{
    // F6 is withheld whenever the caller supplies a packaging panel, even while that panel is not
    // shown.
    screen_.offer({
        {"F3-Selekcja"_t, {key::f3}, {}, [this] { list_.select_by("Warunek selekcji: "); }},
        {"F6-Wydruk"_t, {key::f6}, [this] { return pick_.printing && !pick_.packaging; }, [this] { gg_kontrah(pick_.kind); }},
        {"Shift+F6-Porza`dek"_t, {key::shift_f6}, {}, [this] { sort_otherwise(); }},
    });
    screen_.on({key::f7}, [this] { show_sorted_otherwise(); });
}

void ContractorList::offer_views()
{
    const auto show_accounts = [] {
        // The menu counts from 1; leaving it matches neither branch, so nothing is opened.
        const int chosen = menu({"     Wszystkie     ", "   Rozrachunkowe   "}, "Konta");
        if (chosen == 1)
            K_pl_kont();
        else if (chosen == 2)
            Pokaz_konta();
    };
    const Condition may_show_accounts = [this] { return keeps_accounts() && on_contractor(); };
    screen_.offer({
        {"Ctrl+F4-Dodatkowe dane kontrahenta"_t, {key::ctrl_f4}, {}, [] { show_dod(kontrahe); }},
        {"Ctrl+F5-Opis kontrahenta"_t, {key::ctrl_f5}, {}, [] { edit_memo(kontrahe.opis, title_of_description()); }},
        {"F2-Konta FK"_t, {key::f2}, may_show_accounts, show_accounts},
    });
}

void ContractorList::offer_checks()
{
    // A lookup that brings nothing ends here without a form. add_contractor() differs: there the
    // lookup is an extra, and the form opens whatever its result.
    const auto from_gus = [this] {
        table::Kontrahe prepared = new_contractor(pick_.kind);
        if (DaneZInter(prepared))
            add(prepared);
    };
    const auto ask_vat = [] {
        if (ask("Sprawdzic` czy kontrahent jest czynnym pl`atnikiem VAT?"_t))
            akn_sprawdz(kontrahe);
    };
    screen_.offer({
        {"Ctrl+F9-Dane kontrahenta z GUS"_t, {key::ctrl_f9}, {}, from_gus},
        {"Shift+F9-Sprawdzanie czy kontrahent jest aktywnym pl`atnikiem VAT"_t, {key::shift_f9}, {}, ask_vat},
        {"Shift+F4-Dane kontrahenta dla KSeF"_t, {key::shift_f4}, {}, after_asking([] { dane_ksef(kontrahe); })},
    });
}

// The keys that work in the user's own order too.
void ContractorList::offer_in_any_order(Screen& screen, Browse& list)
{
    const auto show_message = [] { view_text(kontrahe.blok_opis(), "Tekst komunikatu blokady"); };
    const auto ask_vies = [] {
        if (confirm(true, "Chcesz zweryfikowac` podatnika w VIES?"_t))
            sprvies(kontrahe);
    };
    const Condition marks = [this] { return marks_; };
    const Condition any_marked = [this] { return !marked_.empty(); }; // without marks a dash is part of the searched text
    // Marking is given the list of the screen it is offered on, because mark() moves on in that
    // list. Both the list and the screen must therefore live until the screen has closed.
    screen.offer({
        {"Ctrl+F8-zadl`ux`enie"_t, {key::ctrl_f8}, {}, [] { show_debt(kontrahe); }},
        {"Ctrl+F2-Banki"_t, {key::ctrl_f2}, on_contractor, [] { Pok_banki(kontrahe); }},
        {"Alt+F8-Status kontrahenta"_t, {key::alt_f8}, {}, [] { kontr_blok(kontrahe); }},
        {"Ctrl+Q-Opis statusu kontrahenta"_t, {key::ctrl_q}, {}, show_message},
        {"Alt+F2-Sl`ownik statusu kontrahenta"_t, {key::alt_f2}, {}, SlStKontr},
        {"Ctrl+K-Opis Koloro`w"_t, {key::ctrl_k}, statuses_are_coloured, show_status_colours},
        {"Alt+F9-Weryfikacja NIP w VIES"_t, {key::alt_f9}, {}, ask_vies},
        {"Alt+F7-parametry obsl`ugi czytnika karty ZERAZAD"_t, {key::alt_f7}, [this] { return has_reader_; }, par_czyt_kart},
        {"PLUS-Zaznaczanie/odznaczanie kontrahento`w"_t, {key::plus}, marks, [this, &list] { mark(list); }},
        {"MINUS-Odznaczanie kontrahento`w"_t, {key::minus}, any_marked, [this] { marked_.clear(); }},
        {"Shift+F2-Weryfikacja kontrahento`w na Bial`ej Lis`cie"_t, {key::shift_f2}, marks, [this] { verify(); }},
    });
    // From the user's own order this prints in the order last used in the main list, since order_
    // does not change there.
    screen.on({key::shift_f1}, [this] {
        if (ask("Czy skontrolowac` nr NIP-o`w ?"_t))
            Test_nip(pick_.kind, contractor_orders[order_]);
    });
    if (pick_.on_f1)
        screen.on({key::f1}, [this] { pick_.on_f1(kontrahe); });
}

// What the keys do

void ContractorList::choose()
{
    // The record for nobody can be chosen only if the caller permits it. After that the caller's
    // fits has the last word: if it refuses, the list stays open and another contractor can be
    // tried.
    if (!pick_.may_be_empty && !on_contractor())
        return message("Nalex`y okres`lic` kontrahenta 'niepustego' !"_t);
    chosen_ = kontrahe.at_record() && (!pick_.fits || pick_.fits(kontrahe));
    if (chosen_)
        screen_.leave();
}

bool ContractorList::wants_to_add(Text question)
{
    return ask_to_add(list_.empty(), question, "Rejestr kontrahento`w "_t + kind_.genitive + " jest pusty !");
}

void ContractorList::add_contractor()
{
    table::Kontrahe prepared = new_contractor(pick_.kind);
    // The result is ignored on purpose of the flow: without data from GUS the form still opens
    // with the usual starting values.
    if (p_gus_ins())
        DaneZInter(prepared);
    add(prepared);
}

void ContractorList::add(const table::Kontrahe& prepared)
{
    // The account is offered after a successful addition, when the cursor stands on the new
    // contractor; offer_account() relies on that.
    if (dane_kontrah(kontrahe, prepared))
        offer_account();
}

void ContractorList::add_from_card()
{
    const table::Kontrahe prepared = new_contractor(pick_.kind);
    // Passing prepared values makes this an addition; Alt+F4 passes a null pointer to edit the
    // current record.
    if (dan_kon_kar(kontrahe, &prepared, reads_whole_card()))
        offer_account();
}

void ContractorList::find_card_holder(const std::string& nip)
{
    // The same index serves as the order and as the column, counted after the leading ones: with a
    // column of marks in front, NIP is column 4.
    constexpr int by_nip = 3;
    list_.go_to_column(leading_columns_ + by_nip);
    // A second cursor does the search, so a NIP that is not found leaves the list where it was.
    // The column was changed first, so the list is already in NIP order when kontrahe jumps to the
    // holder.
    if (table::Kontrahe holder; contractor_orders[by_nip].range(holder, pick_.kind, table::Kontrahe::nip_key(nip)).first()) {
        kontrahe.go(holder.number());
        message("Kontrahent zostal` znaleziony !"_t);
    } else if (ask("Czy dodac` nowego kontrahenta ?"_t, true, {"Nie znaleziono kontrahenta w bazie !"})) {
        add_from_card();
    }
}

void ContractorList::offer_account()
{
    if (keeps_accounts() && confirm(true, "Czy przejs`c` do definicji konta rozrachunkowego ?"_t,
                                    {"Aktualne przedsiebiorstwo prowadzi FK. Dodano nowego kontrahenta !"_t}))
        K_pl_kont(kontrahe.kontrahent());
}

void ContractorList::copy()
{
    if (table::Przeds{}.count() <= 1)
        return message(
            {"Kopiowanie kontrahento`w nie jest mox`liwe."_t, "W systemie istnieje tylko jedno przedsie`biorstwo !"_t});
    // No choice of enterprise, or a copy that fails, keeps the register open; a successful copy
    // closes it with chosen_ still false.
    const auto source = wyb_przeds("o, z kto`rego nasta`pi skopiowanie kontrahento`w"_t);
    if (source && copy_contractors(*source, pick_.kind))
        screen_.leave();
}

void ContractorList::sort_otherwise()
{
    Lines captions;
    for (std::size_t i = 0; i < sortable_fields; ++i)
        captions.emplace_back(further_fields[i].caption);
    // The result counts from 1, and 0 means that the user left, in which case the earlier order
    // and its selection remain. Choosing REGON gives 4, which is further_fields[3].
    const int chosen = menu(captions, "Porza`dek"_t, own_field_);
    if (chosen == 0)
        return;
    own_field_ = chosen;
    // The old selection was text of the previous field and would make no sense in the new order.
    own_selected_.clear();
    own_order_ = sorted(contractor_orders[0].range(kontrahe, pick_.kind), *kontrahe.field(further_fields[chosen - 1].name));
    message("Porza`dek zostal` utworzony. Aby do niego przejs`c` nacis`nij klawisz F7 !"_t);
}

// The user's own order is a second screen over the first, which afterwards stands on the contractor found there.
void ContractorList::show_sorted_otherwise()
{
    if (!own_order_)
        return message("Brak uporza`dkowania. SH_F6-tworzenie nowego uporza`dkowania !"_t);
    const FurtherField& field = further_fields[own_field_ - 1];
    // Built on the same cursor as the main list, and declared before the screen that refers to it.
    // Choosing, adding, editing and deleting are not bound on this second screen; for these the
    // user goes back with F7.
    Browse list{kontrahe, top, bottom};
    add_leading_column(list);
    list.column(field.caption, *kontrahe.field(field.name));
    add_columns(list);
    list.show(own_order_->range(), field.caption);
    if (!own_selected_.empty())
        list.select(own_selected_);
    Screen screen{list, title_};
    screen.offer({
        {"F3-Selekcja", {key::f3}, {}, [&] { list.select_by("Warunek selekcji: "); }},
        {"F7/Esc/Ctrl_W-Powro`t do poprzedniego uporza`dkowania"_t, {key::f7}, {}, [&] { screen.leave(); }},
        {"Ctrl+F5-Opis kontrahenta", {key::ctrl_f5}, {}, [] { view_text(kontrahe.opis(), title_of_description()); }},
    });
    offer_panels(screen);
    offer_in_any_order(screen, list);
    screen.run();
    // Kept for the next F7, until another sorting clears it.
    own_selected_ = list.selected();
}

void ContractorList::mark(Browse& list)
{
    // The message below repeats this number in its text, so both must change together.
    constexpr std::size_t most = 30;
    // Looking for an existing mark comes first, so a contractor can still be unmarked when the
    // limit is reached. A refused mark returns before the move, whereas a change goes on to the
    // next row, so that pressing PLUS repeatedly marks a run of contractors.
    const auto marked = std::ranges::find(marked_, kontrahe.number());
    if (marked != marked_.end())
        marked_.erase(marked);
    else if (marked_.size() < most)
        marked_.push_back(kontrahe.number());
    else
        return message({"Brak mox`liwos`ci zaznaczenia kolejnego elementu."_t, "Maksymalnie mox`na zaznczyc` 30 elemeto`w!"_t});
    list.move(1);
}

void ContractorList::verify()
{
    Lines about{"Funkcja jest przeznaczona do weryfikacji"_t, "kontrahento`w na Bial`ej Lis`cie MF."_t};
    // Without marks the contractor under the cursor is checked instead, and no mark is needed for
    // that.
    if (marked_.empty()) {
        if (confirm(true, "Zweryfikowac` kontrahenta?"_t, about))
            WerBiaLi(std::vector{kontrahe.number()});
        return;
    }
    about.push_back("Liczba zaznaczonych kontrahento`w: "_t + std::to_string(marked_.size()));
    // The marks are cleared if the check was confirmed and WerBiaLi() returned true; otherwise
    // they stay for another attempt.
    if (confirm(false, "Zweryfikowac` zaznaczonych kontrahento`w?"_t, about) && WerBiaLi(marked_))
        marked_.clear();
}

}

bool show_contractors(const ContractorPick& pick, ListedFor purpose, std::string_view typed)
{
    // If the table cannot be opened, no list is built and the result is false, the same as when
    // the user leaves without choosing.
    return open_tables({&kontrahe}) && ContractorList{pick, purpose}.run(typed);
}

}
