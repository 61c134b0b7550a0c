/*
 * Lets the user browse the enterprises that the running program serves, and turns each key into
 * work on the record under one shared cursor. A choice goes through the folder check, then through
 * the establishment list when the enterprise has several establishments, and ends in go_over(),
 * which opens the pair and takes its parameters. Adding, editing and removing start from the same
 * list and hand the storing to other modules. The older screens have their own keys and looser
 * rules of entry, while both generations share the methods behind the keys.
 */
#include "enterprise/enterprise_list.h"

#include "contractors/picks.h"
#include "enterprise/e_invoices.h"
#include "enterprise/enterprise_form.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/establishment_list.h"
#include "enterprise/firm_list.h"
#include "enterprise/firm_names.h"
#include "enterprise/folders.h"
#include "enterprise/payroll_link.h"
#include "enterprise/registration.h"
#include "enterprise/removal.h"
#include "platform/console/dialog.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/program.h"
#include "suite/settings/host_settings.h"
#include "tables/keduzakl.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

void refer_to_supervisor()
{
    message({"System Mini BRAVILO jest podl`a`czony do systemu DORVA."_t, "Brak mox`liwos`ci usunie`cia przedsie`biorstwa."_t,
             "Opcja ta jest doste`pna w module ZIZIVAZE systemu DORVA !"_t});
}

class EnterpriseList {
public:
    EnterpriseList(const EnterpriseChoice& choice, Screens screens);
    void run() { list_.run("Enter/Esc/Ctrl_W-Wybo`r"_t); }

private:
    void offer_keys();
    void offer_older_keys();
    // The older list lets everyone in; the current one asks for the right to this enterprise.
    bool may_enter() const { return list_.is_older() || allowed_enterprise(cursor_.przeds()); }
    bool has_folder();
    bool go_over(const std::string& symbol = {});
    void choose();
    void show_establishments();
    void edit();
    void add();
    bool agrees_to_removal() const;
    void remove();
    void write_folders();
    std::array<Range, 3> served();

    // Only a reference, so the caller's choice must live until run() returns.
    const EnterpriseChoice& choice_;
    // Must stay declared before list_, whose initialiser takes this cursor and calls served(),
    // which reads its orders.
    table::Przeds cursor_;
    FirmList list_;
};

std::array<Range, 3> EnterpriseList::served()
{
    // The filter reads whatever record the cursor stands on, so it must be the same cursor that
    // the range moves.
    const auto in_order = [this](Order& order) { return order.range().where([this] { return servable(cursor_); }); };
    return {in_order(cursor_.by_short_name), in_order(cursor_.by_name), in_order(cursor_.by_number)};
}

EnterpriseList::EnterpriseList(const EnterpriseChoice& choice, Screens screens)
    : choice_{choice}, list_{FirmList::enterprises, screens,  cursor_,
                             cursor_.przeds,        served(), [this] { return cursor_.przeds() == p_przds(); }}
{
    list_.offer_data([this] { edit(); });
    if (list_.is_older())
        offer_older_keys();
    else
        offer_keys();
    list_.offer_owners(cursor_);
    list_.screen().on({key::enter, key::ctrl_w, key::ctrl_enter}, [this] {
        if (may_enter())
            choose();
    });
    list_.screen().when_empty([] { message("Uszkodzenie bazy \"PRZEDS.DBF\". Wykonaj porza`dkowanie !"_t); });
    // Done last, so that the list opens on the current enterprise.
    cursor_.by_number.seek(p_przds);
}

void EnterpriseList::offer_keys()
{
    Screen& screen = list_.screen();
    screen.offer({
        {"F6-Zakl`ady"_t, {key::f6}, keeps_registers, [this] { show_establishments(); }},
        {"Ins-Dodaj", {key::ins}, [] { return keeps_registers() && jaki_system(); }, [this] { add(); }},
        {"Del-Usun`"_t, {key::del}, [] { return is_supervisor() && jaki_system(); }, [this] { remove(); }},
        {"F2-Tworzenie pliku podkatalogo`w"_t, {key::f2}, is_supervisor, [this] { write_folders(); }},
        {"Alt+F2-Wys`wietlanie opisu podkatalogo`w"_t, {key::alt_f2}, {}, [] { view_file(std::string{list_of_folders}); }},
    });
    // Del is bound twice, but the conditions exclude each other: removal needs jaki_system(), this
    // message needs its absence and a connected payroll.
    screen.on({key::del}, refer_to_supervisor, [] { return !jaki_system() && okresl_system() == payroll::connected; });
    list_.offer_colours();
    screen.offer({{"Ctrl+F3-S`rodowisko KSeF"_t, {key::ctrl_f3}, {}, [this] { zmien_ksef(cursor_); }}});
    // Esc also accepts the listed enterprise when the user has the right to it; without that right
    // it only closes the list and the current enterprise stays.
    screen.on({key::esc}, [this] {
        if (has_right_to_enterprise(cursor_.przeds()))
            choose();
        list_.screen().leave();
    });
}

void EnterpriseList::offer_older_keys()
{
    Screen& screen = list_.screen();
    screen.offer({
        {"F6-Zakl`"_t, {key::f6}, keeps_registers, [this] { show_establishments(); }},
        {"Ins-Dodaj", {key::ins}, keeps_registers, [this] { add(); }},
        {"Del-Usun`"_t, {}, is_supervisor},
    });
    // Under payroll::basic removal goes ahead whatever czy_mpfir() says; in the other states a
    // true czy_mpfir() leads to the message instead.
    const auto remove_unless_shared = [this] {
        if (okresl_system() != payroll::basic && czy_mpfir())
            refer_to_supervisor();
        else
            remove();
    };
    screen.on({key::del}, remove_unless_shared, [] { return okresl_system() != payroll::none; });
    screen.on({key::esc}, [this] { choose(); });
}

// Offers to make the folder of the listed enterprise when it is missing.
bool EnterpriseList::has_folder()
{
    if (is_complete(cursor_))
        return true;
    // An existing folder skips the question, and a missing one may be made only under
    // jaki_system() or in the older list. Either way complete_enterprise() has the last word, so
    // false can also mean that completing failed.
    return (folder_exists(folder_of_enterprise(cursor_.przeds())) ||
            ((jaki_system() || list_.is_older()) && confirm(true, "Czy chcesz utworzyc` podkatalog ?"_t,
                                                            {"Brak podkatalogu z danymi dla wybranego przedsie`biorstwa."_t}))) &&
           complete_enterprise(cursor_);
}

// Opens the listed enterprise, with its first establishment when it has none of this symbol.
bool EnterpriseList::go_over(const std::string& symbol)
{
    // Full accounting may keep the books of all establishments in one of them.
    const bool has_common_books =
        choice_.zmien && !list_.is_older() && qenconfig() == program::accounting && !cursor_.fk_wsp_zak.empty();
    // Common books override the caller's symbol: with fk_wsp_zak "2" and symbol "1", establishment
    // "2" is opened.
    if (!open_enterprise(cursor_, has_common_books ? cursor_.fk_wsp_zak() : symbol))
        return false;
    if (choice_.zmien)
        take_parameters(cursor_);
    // Must follow open_enterprise(), because it works on p_przds and p_zkld. It runs even when
    // zmien is false.
    mozna_zmienic();
    return true;
}

void EnterpriseList::choose()
{
    // Asked for before anything can fail, so the list closes even when the folder is refused or
    // the tables do not open.
    list_.screen().leave();
    if (!has_folder())
        return;
    cursor_.refresh(); // older data would undo, in the establishment, what another station has just saved
    if (choice_.zmien && !match_only_establishment(cursor_))
        message({"Dane przedsie`biorstwa nie zostal`y"_t, "przepisane do danych zakl`adu!"_t});
    const bool has_several = ile_zakl(cursor_.przeds()) > 1;
    // The older list enters the enterprise first, so its establishments open on the current symbol.
    if (has_several && list_.is_older() && (!open_enterprise(cursor_, p_zkld()) || !knows_details()))
        return;
    // Zaklad() gives nothing after a removal; the empty symbol then makes open_enterprise() fall
    // back to the first establishment left. With a single establishment there is no second list,
    // so its symbol is written to cOznZakl directly.
    if (has_several)
        go_over(Zaklad(cursor_, choice_.cOznZakl, list_.screens()).value_or(""));
    else if (go_over() && choice_.cOznZakl)
        *choice_.cOznZakl = p_zkld();
}

// Unlike choose(), this returns to the enterprise list after an establishment is picked, with that
// pair already open. Only a removal, which gives no symbol, closes this list too.
void EnterpriseList::show_establishments()
{
    if (!may_enter() || !has_folder())
        return;
    const auto chosen = Zaklad(cursor_, choice_.cOznZakl, list_.screens());
    go_over(chosen.value_or(""));
    if (!chosen)
        list_.screen().leave();
}

void EnterpriseList::edit()
{
    if (!list_.may_change_data(cursor_) || !ask("Czy zmienic` dane ?"_t) || !has_folder())
        return;
    // Both copies below must start from the latest stored state: one goes to the form, the other
    // tells change_enterprise() what the user started from.
    cursor_.refresh();
    const table::Przeds before = detached(cursor_);
    table::Przeds edited = detached(cursor_);
    if (!list_.is_older() && pytajniki(edited.skrot())) { // the user need not rub out the placeholder
        edited.skrot = "";
        edited.nazwa = "";
    }
    // Has to live until edit_dorv() returns, hence a named object and not a temporary.
    const ContractorPicks picks; // of the reverse charge
    edit_dorv(
        edited, [&] { return change_enterprise(cursor_, edited, before); }, list_.screens());
}

void EnterpriseList::add()
{
    if (!ask("Czy utworzyc` nowe przedsie`biorstwo ?"_t))
        return;
    table::Przeds data;
    data.detach();
    data.miasto = p_miasto();
    data.poczta = p_miasto();
    data.kod = p_kod();
    // With these two defaults servable() accepts the new record in the ledger and VAT programs;
    // flat rate would need forma_ksg "1", and accounting needs fk "1".
    data.czy_vat = true;
    data.forma_ksg = "0";
    if (!list_.is_older())
        data.uekwart = 1;
    table::Keduzakl payer;
    payer.detach();
    // The form edits data and payer in place and the callback stores the same two objects. The
    // file of folders is written again only after a successful store, in order of short name.
    if (edit_dorv(
            data, [&] { return add_enterprise(cursor_, data, &payer, list_.screens()); }, list_.screens(), &payer))
        plik_przeds(served()[0]);
}

bool EnterpriseList::agrees_to_removal() const
{
    Lines warning{"Jest to operacja dl`ugotrwal`a i po zainicjowaniu nie mox`na jej przerwac` !"_t,
                  "Aby operacje` przeprowadzic` w sieci tylko jeden ux`ytkownik"_t};
    if (list_.is_older())
        warning.push_back("mox`e aktualnie ux`ytkowac` system."_t);
    else
        warning.insert(warning.end(), {"mox`e aktualnie ux`ytkowac` wybrane przedsie`biorstwo."_t, "UWAGA !!!"});
    warning.push_back("Operacja bezpowrotnie usunie wszystkie dane dotycza`ce przedsie`biorstwa !"_t);
    return confirm(false, "Czy usuna`c` wybrane przedsie`biorstwo ?"_t, warning);
}

void EnterpriseList::remove()
{
    if (!may_enter())
        return;
    // Copied now, because the cursor moves on during the removal and the search for a successor.
    const std::string removed = cursor_.przeds();
    if (removed == "   0")
        return message("Usunie`cie pierwszego przedsie`biorstwa jest niemox`liwe !"_t);
    if (!agrees_to_removal() || !Usun_prz(cursor_, list_.screens()))
        return;
    plik_przeds(served()[0]);
    const auto can_be_current = [this] {
        return list_.is_older() || (servable(cursor_) && has_right_to_enterprise(cursor_.przeds()));
    };
    // Tries the remaining enterprises by number and stops at the first that opens; one that fails
    // is passed over. The older list accepts any of them, the current one only those served and
    // permitted.
    Range others = cursor_.by_number.range().where(can_be_current);
    while (others.next() && !go_over())
        ;
    // p_przds changes only when an enterprise opens, so if it still holds the removed number there
    // is nothing left to work in. If another enterprise was current and none opened, the program
    // simply stays there.
    if (p_przds() == removed)
        throw ProgramEnd{0, "Brak innego przedsie`biorstwa doste`pnego dla operatora. Koniec pracy."_t};
    list_.screen().leave();
}

void EnterpriseList::write_folders()
{
    // Takes the range of the list itself, where add() and remove() use the order by short name.
    if (plik_przeds(list_.range()))
        message("Plik z opisem podkatalogo`w przedsie`biorstw zostal` utworzony."_t);
}

}

void Przedsiebiorstwo(const EnterpriseChoice& choice, Screens screens)
{
    EnterpriseList{choice, screens}.run();
}

}
