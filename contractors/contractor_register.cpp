#include "accounting/accounts/contractor_chart.h"
#include "contractors/contractor_card.h"
#include "contractors/contractor_form.h"
#include "contractors/contractor_lists.h"
#include "contractors/copy.h"
#include "contractors/debt.h"
#include "contractors/ksef_unit.h"
#include "contractors/statuses.h"
#include "contractors/verification.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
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

// What the columns do not show. Ctrl+F3 finds by all of it; by the first ones the list can be sorted.
struct FurtherField {
    Text caption;
    std::string_view name;
};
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

class ContractorList {
public:
    ContractorList(const ContractorPick& pick, ListedFor purpose);
    bool run(std::string_view typed);

private:
    void add_columns(Browse& list, const std::function<void(std::size_t order)>& entered = {});
    void show_by(std::size_t order);

    void offer_choice();
    void offer_changes();
    void offer_lists();
    void offer_views();
    void offer_checks();
    bool must_be_somebody() const { return purpose_ == ListedFor::picking && !pick_.may_be_empty; }
    bool keeps_accounts() const { return pick_.accounts && _brv_fk() && p_fk(); }

    void choose();
    void add();
    void add(const table::Kontrahe& prepared);
    void sort_otherwise();
    void show_sorted_otherwise();
    void mark();
    void verify();

    const ContractorPick& pick_;
    const ListedFor purpose_;
    const bool marks_ = purpose_ != ListedFor::picking;
    const ContractorKind& kind_ = names_of(pick_.kind);
    const std::string title_ = trim("Kontrahenci "_t + kind_.name + ' ' + pick_.title);

    Browse list_{kontrahe, top, bottom};
    Screen screen_{list_, title_};
    bool chosen_ = false;
    std::vector<RecordNumber> marked_;

    std::size_t order_ = 0;
    std::string selected_[std::size(contractor_orders)]; // in every order another part

    int own_field_ = 1; // of further_fields
    std::unique_ptr<TemporaryOrder> own_order_;
    std::string own_selected_;
};

bool on_contractor()
{
    return is_contractor(kontrahe.kontrahent());
}

void draw_current(Window& panel)
{
    draw_contractor(panel, panel.area().top + 1, kontrahe);
}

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
    if (marks_)
        list_.column(" ", [this] { return std::ranges::count(marked_, kontrahe.number()) ? mark_sign() : " "; });
    else if (qenconfig() == program::accounting)
        list_.column("ID", kontrahe.kontrahent);
    add_columns(list_, [this](std::size_t order) { show_by(order); });
    list_.freeze(marks_ ? 3 : 2);
    screen_.details(draw_current);
    offer_choice();
    offer_changes();
    offer_lists();
    offer_views();
    offer_checks();
    screen_.hints(purpose_ == ListedFor::picking ? "Esc-Rezygnacja"_t : "Esc/Ctrl_W-Koniec"_t);
}

bool ContractorList::run(std::string_view typed)
{
    list_.go_to_column(marks_ || qenconfig() == program::accounting ? 1 : 0);
    list_.search(typed);
    screen_.run();
    return chosen_;
}

void ContractorList::add_columns(Browse& list, const std::function<void(std::size_t order)>& entered)
{
    const auto sorted_by = [&](std::size_t order, Browse::Column& column) {
        if (entered)
            column.entered([=] { entered(order); });
    };
    sorted_by(0, list.column("Skro`t"_t, kontrahe.skrot));
    sorted_by(1, list.column("Nazwa (nazwisko) kontrahenta", kontrahe.nazwa).width(32));
    sorted_by(2, list.column("Adres", [] { return address_in_short(kontrahe); }).width(26));
    sorted_by(3, list.column("NIP", [] { return daj_nip(kontrahe.nip()); }));
    sorted_by(4, list.column("NIP UE", [] { return daj_nip_ue(kontrahe.nip()); }));
    sorted_by(5, list.column("Numer", kontrahe.numer));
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
    selected_[order_] = list_.selected();
    order_ = order;
    const Range all = contractor_orders[order].range(kontrahe, pick_.kind);
    list_.show(must_be_somebody() ? all.where(on_contractor) : all, contractor_orders[order].caption);
    if (!selected_[order].empty())
        list_.select(selected_[order]);
}

// Keys

void ContractorList::offer_choice()
{
    const auto settle = [] {
        if (on_contractor())
            K_rozrach(kontrahe.kontrahent());
    };
    if (purpose_ == ListedFor::keeping)
        screen_.may_leave(leave_screen);
    const Condition settling = [this] { return purpose_ == ListedFor::settling; };
    const Condition picking = [this] { return purpose_ == ListedFor::picking; };
    const Condition may_settle = [=, this] { return picking() && pick_.settlements && qenconfig() == program::settlements; };
    screen_.offer({
        {"Enter-Rozrachunki"_t, {key::enter, key::shift_f8}, settling, settle},
        {"Enter/Ctrl_W-Wybo`r"_t, {key::enter, key::ctrl_w, key::ctrl_enter}, picking, [this] { choose(); }},
        {"Shift+F8-Rozrachunki"_t, {key::shift_f8}, may_settle, settle},
    });
}

void ContractorList::offer_changes()
{
    const auto edit = [] {
        if (ask("Czy zmienic` dane kontrahenta ?"_t))
            edyt_kontr();
    };
    const auto remove = [] {
        if (confirm(false, "Czy usuna`c` wybranego kontrahenta ?"_t))
            del_kontrah();
    };
    const auto remove_unused = [this] {
        if (confirm(false, "Czy usuna`c` wszystkich nie wykorzystanych kontrahento`w ?"_t))
            All_del_kontrah(pick_.kind);
    };
    const auto copy = [this] {
        if (table::Przeds{}.count() <= 1)
            message({"Kopiowanie kontrahento`w nie jest mox`liwe."_t, "W systemie istnieje tylko jedno przedsie`biorstwo !"_t});
        else if (copy_contractors(pick_.kind))
            screen_.leave();
    };
    const auto add_payer = [this] {
        if (!ask("Czy dodac` nowego kontrahenta ze zlecenia DELORD?"_t))
            return;
        table::Kontrahe prepared = new_contractor(pick_.kind);
        take_payer(prepared, delnagl);
        add(prepared);
    };
    const Condition keeping = [this] { return purpose_ == ListedFor::keeping; };
    const Condition may_remove = [=] { return keeping() && on_contractor(); };
    const Condition on_order = [] { return delnagl.at_record(); }; // an electronic one, in the program that shows them
    screen_.offer({
        {keeping() ? "Enter/F4-Edycja"_t : "F4-Edycja"_t, {key::enter, key::f4}, {}, edit}, // Enter may have its meaning already
        {"Ins-Dodanie"_t, {key::ins}, {}, [this] { add(); }},
        {"Ctrl+Ins-Dodanie kontrahenta z ECOD platformy"_t, {key::ctrl_ins}, on_order, add_payer},
        {"Del-Kasowanie"_t, {key::del}, may_remove, remove},
        {"F8-Kasowanie nie wykorzystanych"_t, {key::f8}, keeping, remove_unused},
        {"F9-Kopiowanie kontrahento`w"_t, {key::f9}, keeping, copy},
    });
    screen_.when_empty(key::ins);
}

void ContractorList::offer_lists()
{
    screen_.offer({
        {"F3-Selekcja"_t, {key::f3}, {}, [this] { list_.select(); }},
        {"F6-Wydruk"_t, {key::f6}, [this] { return pick_.printing; }, [this] { gg_kontrah(pick_.kind); }},
        {"Shift+F6-Porza`dek"_t, {key::shift_f6}, {}, [this] { sort_otherwise(); }},
    });
    screen_.on({key::f7}, [this] { show_sorted_otherwise(); });
    screen_.on({key::shift_f1}, [this] {
        if (ask("Czy skontrolowac` nr NIP-o`w ?"_t))
            Test_nip(pick_.kind, contractor_orders[order_]);
    });
}

void ContractorList::offer_views()
{
    const auto describe = [] { edit_memo(kontrahe.opis, "Skro`t kontrahenta: "_t + trim(kontrahe.skrot())); };
    const auto show_message = [] { view_text(kontrahe.blok_opis(), "Tekst komunikatu blokady"); };
    const auto show_banks = [] { Pok_banki(kontrahe); };
    const auto show_accounts = [] {
        const int chosen = menu({"     Wszystkie     ", "   Rozrachunkowe   "}, "Konta");
        if (chosen == 1)
            K_pl_kont();
        else if (chosen == 2)
            Pokaz_konta();
    };
    const Condition may_show_accounts = [this] { return keeps_accounts() && on_contractor(); };
    screen_.offer({
        {"Ctrl+F4-Dodatkowe dane kontrahenta"_t, {key::ctrl_f4}, {}, show_dod},
        {"Ctrl+F5-Opis kontrahenta"_t, {key::ctrl_f5}, {}, describe},
        {"Ctrl+F8-zadl`ux`enie"_t, {key::ctrl_f8}, {}, show_debt},
        {"Ctrl+F2-Banki"_t, {key::ctrl_f2}, on_contractor, show_banks},
        {"F2-Konta FK"_t, {key::f2}, may_show_accounts, show_accounts},
        {"Alt+F8-Status kontrahenta"_t, {key::alt_f8}, {}, kontr_blok},
        {"Ctrl+Q-Opis statusu kontrahenta"_t, {key::ctrl_q}, {}, show_message},
        {"Alt+F2-Sl`ownik statusu kontrahenta"_t, {key::alt_f2}, {}, SlStKontr},
        {"Ctrl+K-Opis Koloro`w"_t, {key::ctrl_k}, statuses_are_coloured, show_status_colours},
    });
}

void ContractorList::offer_checks()
{
    const auto from_gus = [this] {
        table::Kontrahe prepared = new_contractor(pick_.kind);
        if (KontZInter(prepared))
            add(prepared);
    };
    const auto ask_vies = [] {
        if (confirm(true, "Chcesz zweryfikowac` podatnika w VIES?"_t))
            sprvies();
    };
    const auto ask_vat = [] {
        if (ask("Sprawdzic` czy kontrahent jest czynnym pl`atnikiem VAT?"_t))
            akn_sprawdz();
    };
    const auto edit_unit = [] {
        if (ask("Czy zmienic` dane kontrahenta ?"_t))
            dane_ksef();
    };
    const Condition marks = [this] { return marks_; };
    const Condition any_marked = [this] { return !marked_.empty(); }; // else a dash belongs to what is sought
    screen_.offer({
        {"Ctrl+F9-Dane kontrahenta z GUS"_t, {key::ctrl_f9}, {}, from_gus},
        {"Alt+F9-Weryfikacja NIP w VIES"_t, {key::alt_f9}, {}, ask_vies},
        {"Shift+F9-Sprawdzanie czy kontrahent jest aktywnym pl`atnikiem VAT"_t, {key::shift_f9}, {}, ask_vat},
        {"Shift+F4-Dane kontrahenta dla KSeF"_t, {key::shift_f4}, {}, edit_unit},
        {"PLUS-Zaznaczanie/odznaczanie kontrahento`w"_t, {key::plus}, marks, [this] { mark(); }},
        {"MINUS-Odznaczanie kontrahento`w"_t, {key::minus}, any_marked, [this] { marked_.clear(); }},
        {"Shift+F2-Weryfikacja kontrahento`w na Bial`ej Lis`cie"_t, {key::shift_f2}, marks, [this] { verify(); }},
    });
}

// What they do

void ContractorList::choose()
{
    chosen_ = kontrahe.at_record() && (!pick_.fits || pick_.fits());
    if (chosen_)
        screen_.leave();
}

void ContractorList::add()
{
    constexpr Text question = "Czy dodac` nowego kontrahenta ?"_t;
    const std::string nobody = "Rejestr kontrahento`w "_t + kind_.genitive + " jest pusty !";
    if (!(list_.empty() ? confirm(true, question, {nobody}) : ask(question)))
        return;
    table::Kontrahe prepared = new_contractor(pick_.kind);
    if (order_ == 0)
        prepared.skrot = list_.missed();
    if (p_gus_ins())
        KontZInter(prepared);
    add(prepared);
}

void ContractorList::add(const table::Kontrahe& prepared)
{
    if (dane_kontrah(prepared) && keeps_accounts() &&
        confirm(true, "Czy przejs`c` do definicji konta rozrachunkowego ?"_t,
                {"Aktualne przedsiebiorstwo prowadzi FK. Dodano nowego kontrahenta !"_t}))
        K_pl_kont(kontrahe.kontrahent());
}

void ContractorList::sort_otherwise()
{
    Lines captions;
    for (std::size_t i = 0; i < sortable_fields; ++i)
        captions.emplace_back(further_fields[i].caption);
    const int chosen = menu(captions, "Porza`dek"_t, own_field_);
    if (chosen == 0)
        return;
    own_field_ = chosen;
    own_selected_.clear();
    own_order_ = sorted(contractor_orders[0].range(kontrahe, pick_.kind), *kontrahe.field(further_fields[chosen - 1].name));
    message("Porza`dek zostal` utworzony. Aby do niego przejs`c` nacis`nij klawisz F7 !"_t);
}

// Another screen over this one, which goes on from the contractor found there.
void ContractorList::show_sorted_otherwise()
{
    if (!own_order_)
        return message("Brak uporza`dkowania. SH_F6-tworzenie nowego uporza`dkowania !"_t);
    const FurtherField& field = further_fields[own_field_ - 1];
    Browse list{kontrahe, top, bottom};
    list.column(field.caption, *kontrahe.field(field.name));
    add_columns(list);
    list.show(own_order_->range(), field.caption);
    if (!own_selected_.empty())
        list.select(own_selected_);
    Screen screen{list, title_, "F3-Selekcja,F7/Esc/Ctrl_W-Powro`t do poprzedniego uporza`dkowania"_t};
    screen.details(draw_current);
    screen.on({key::f3}, [&] { list.select(); });
    screen.on({key::f7}, [&] { screen.leave(); });
    screen.run();
    own_selected_ = list.selected();
}

void ContractorList::mark()
{
    constexpr std::size_t most = 30;
    const auto marked = std::ranges::find(marked_, kontrahe.number());
    if (marked != marked_.end())
        marked_.erase(marked);
    else if (marked_.size() < most)
        marked_.push_back(kontrahe.number());
    else
        return message({"Brak mox`liwos`ci zaznaczenia kolejnego elementu."_t, "Maksymalnie mox`na zaznczyc` 30 elemeto`w!"_t});
    list_.move(1);
}

void ContractorList::verify()
{
    Lines about{"Funkcja jest przeznaczona do weryfikacji"_t, "kontrahento`w na Bial`ej Lis`cie MF."_t};
    if (marked_.empty()) {
        if (confirm(true, "Zweryfikowac` kontrahenta?"_t, about))
            WerBiaLi(std::vector{kontrahe.number()});
        return;
    }
    about.push_back("Liczba zaznaczonych kontrahento`w: "_t + std::to_string(marked_.size()));
    if (confirm(false, "Zweryfikowac` zaznaczonych kontrahento`w?"_t, about) && WerBiaLi(marked_))
        marked_.clear();
}

}

bool show_contractors(const ContractorPick& pick, ListedFor purpose, std::string_view typed)
{
    return open_tables({&kontrahe}) && ContractorList{pick, purpose}.run(typed);
}

void kontrahenci(std::string_view kind)
{
    show_contractors({.kind = kind}, ListedFor::keeping);
}

void Ktr_rozrach(std::string_view kind)
{
    show_contractors({.kind = kind}, ListedFor::settling);
}

}
