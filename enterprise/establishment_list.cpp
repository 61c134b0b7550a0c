/*
 * Lists the establishments of one enterprise, to choose one or to mark several, and lets the user
 * add, edit and remove them. Zaklad() builds the list for a single use and picks the mode by
 * whether it was given a string for marks. A removal ends the list and overrides the other
 * outcomes: the caller then gets no symbol and must settle on another establishment. Limits,
 * messages and removal rights that differ between the two generations of screens come from Rules.
 */
#include "enterprise/establishment_list.h"

#include "enterprise/enterprise_form.h"
#include "enterprise/firm_list.h"
#include "enterprise/firm_names.h"
#include "enterprise/registration.h"
#include "enterprise/removal.h"
#include "platform/console/dialog.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/settings/host_settings.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

// What the two generations of the list say and allow.
struct Rules {
    std::size_t most; // establishments of one enterprise
    Text damaged, others_must_leave;
    Lines left_to_supervisor;
    bool (*payroll_may_remove)();
};

// Both sets are static, so the reference kept by the list stays valid.
const Rules& rules_of(Screens screens)
{
    static const Rules current{
        establishment_symbols.size(),
        "Uszkodzenie bazy \"ZAKLAD.DBF\". Wykonaj porza`dkowanie przedsie`biorstwa !"_t,
        "mox`e aktualnie ux`ytkowac` system DORVA."_t,
        {"System Mini BRAVILO mox`e byc` podl`a`czony do systemu DORVA."_t, "Brak mox`liwos`ci usunie`cia zakl`adu."_t,
         "Jex`eli jest podl`a`czenie do systemu DORVA,"_t, "opcja ta jest doste`pna w module ZIZIVAZE !"_t},
        [] { return okresl_system() == payroll::standalone; },
    };
    static const Rules older{
        10,
        "Uszkodzenie bazy \"ZAKLAD.DBF\". Wykonaj porza`dkowanie !"_t,
        "mox`e aktualnie ux`ytkowac` system."_t,
        {"System Mini BRAVILO jest podl`a`czony do systemu DORVA."_t, "Brak mox`liwos`ci usunie`cia zakl`adu."_t,
         "Opcja ta jest doste`pna w module ZIZIVAZE systemu DORVA !"_t},
        [] {
            // A connected payroll also permits removal here, unless net_priorytet() is
            // payroll::folder_of_suite; the current rules accept only a standalone one.
            return okresl_system() == payroll::standalone ||
                   (okresl_system() == payroll::connected && net_priorytet() != payroll::folder_of_suite);
        },
    };
    return screens == Screens::older ? older : current;
}

class EstablishmentList {
public:
    EstablishmentList(const table::Przeds& enterprise, Screens screens, Lines* marked = nullptr);
    std::optional<std::string> choose();
    bool mark(); // false: the user gave up
    bool has_removed() const { return removed_; }

private:
    // Counted afresh on each call, so it includes establishments added while the list is open.
    std::size_t count() { return cursor_.by_symbol.range(enterprise_.przeds).count(); }
    bool may_remove() const { return is_supervisor() || rules_.payroll_may_remove(); }
    void edit();
    void add();
    void remove();

    const table::Przeds& enterprise_;
    const Rules& rules_;
    // Relies on enterprise_ being declared above and list_ below: the folder comes from the one,
    // and the other is built on this cursor.
    table::Zaklad cursor_{folder_of_enterprise(enterprise_.przeds())};
    FirmList list_;
    // Read after the list has ended, because the cursor can then no longer be trusted to name an
    // establishment that exists.
    bool removed_ = false;
};

EstablishmentList::EstablishmentList(const table::Przeds& enterprise, Screens screens, Lines* marked)
    : enterprise_{enterprise}, rules_{rules_of(screens)}, list_{FirmList::establishments,
                                                                screens,
                                                                cursor_,
                                                                cursor_.zaklad,
                                                                {cursor_.by_short_name.range(enterprise.przeds),
                                                                 cursor_.by_name.range(enterprise.przeds),
                                                                 cursor_.by_symbol.range(enterprise.przeds)},
                                                                [this] {
                                                                    return cursor_.przeds() == p_przds() &&
                                                                           cursor_.zaklad() == p_zkld();
                                                                },
                                                                marked}
{
    list_.offer_data([this] { edit(); });
    list_.offer_owners(enterprise);
    list_.screen().offer({
        {"Ins-Dodaj", {key::ins}, [screens] { return adds_establishments(screens); }, [this] { add(); }},
        {"Del-Usun`"_t, {}, [this] { return list_.is_older() ? is_supervisor() : may_remove(); }},
    });
    // This condition and the next can hold together, as for a supervisor with a connected payroll;
    // the removal is registered first.
    list_.screen().on(
        {key::del}, [this] { remove(); }, [this] { return may_remove(); });
    list_.screen().on(
        {key::del}, [this] { message(rules_.left_to_supervisor); }, [] { return okresl_system() == payroll::connected; });
    if (marked)
        list_.offer_marks("Szary plus-Zaznaczanie/odznaczanie"_t, key::plus, "Alt+Szary minus-Czyszczenie zaznaczania"_t);
    if (!list_.is_older())
        list_.offer_colours();
    list_.screen().when_empty([this] { message(rules_.damaged); });
    // p_zkld belongs to the current enterprise, so it says nothing about where to start in another
    // one.
    if (enterprise.przeds() == p_przds())
        cursor_.by_symbol.seek(p_przds, p_zkld);
}

// Esc is no refusal here: however the list ends, the establishment under the cursor is returned,
// unless one was removed.
std::optional<std::string> EstablishmentList::choose()
{
    list_.screen().ends_on({key::enter});
    list_.run("Enter/Esc/Ctrl_W-Wybo`r"_t);
    if (removed_)
        return {};
    return cursor_.zaklad();
}

bool EstablishmentList::mark()
{
    list_.screen().ends_on({key::enter});
    return list_.run("Enter/Ctrl_W-Wyjs`cie z potwierdzeniem wyboru,Esc-Wyjs`cie z zaniechaniem wyboru"_t) != key::esc;
}

void EstablishmentList::edit()
{
    // The older list lets even a single establishment be edited; the current one only shows it, as
    // its data are to match those of the enterprise.
    if (count() == 1 && !list_.is_older()) {
        message({"Przedsie`biorstwo posiada tylko jeden zakl`ad."_t, "Mox`liwy jest tylko przegla`d danych,"_t,
                 "gdyx` dane zakl`adu i przedsie`biorstwa powinny"_t, "pozostac` w tym przypadku takie same!"_t});
        return view_dorv(cursor_);
    }
    // The right to change is judged by the enterprise, not by the establishment.
    if (!list_.may_change_data(enterprise_) || !ask("Czy zmienic` dane ?"_t))
        return;
    cursor_.refresh();
    const table::Zaklad before = detached(cursor_);
    table::Zaklad edited = detached(cursor_);
    edit_dorv(
        edited, [&] { return change_establishment(cursor_, edited, before); }, list_.screens());
}

void EstablishmentList::add()
{
    if (!ask("Czy utworzyc` nowy zakl`ad ?"_t))
        return;
    // Checked before the form opens, so nothing is typed in vain: in the older list, ten
    // establishments mean that an eleventh is refused.
    if (count() >= rules_.most)
        return message("Maksymalna liczba zakl`ado`w dla jednego przedsie`biorstwa wynosi "_t + std::to_string(rules_.most) +
                       " !");
    // Copied from the cursor, which was opened in this enterprise's folder, and then emptied; a
    // record built by default would be given no folder. Clearing also wipes the enterprise number,
    // so it is set again. The symbol stays empty until the record is stored.
    table::Zaklad data = detached(cursor_);
    data.clear();
    data.przeds = enterprise_.przeds();
    data.miasto = p_miasto();
    data.poczta = p_miasto();
    data.kod = p_kod();
    edit_dorv(
        data, [&] { return add_establishment(cursor_, data, list_.screens()); }, list_.screens());
}

void EstablishmentList::remove()
{
    if (!may_be_removed(cursor_))
        return;
    if (!confirm(false, "Czy usuna`c` wybrany zakl`ad ?"_t,
                 {"Jest to operacja dl`ugotrwal`a i po zainicjowaniu nie mox`na jej przerwac` !"_t,
                  "Aby operacje` przeprowadzic` w sieci tylko jeden ux`ytkownik"_t, rules_.others_must_leave,
                  "Operacja bezpowrotnie usunie wszystkie dane dotycza`ce zakl`adu !"_t}))
        return;
    // A failed removal leaves the flag false and the list open.
    removed_ = Usun_zak(cursor_);
    if (removed_)
        list_.screen().leave();
}

}

std::optional<std::string> Zaklad(const table::Przeds& enterprise, std::string* marked, Screens screens)
{
    if (!marked)
        return EstablishmentList{enterprise, screens}.choose();
    Lines symbols;
    // Each character is one symbol: "13" becomes the lines "1" and "3", and join() turns them back
    // into "13". This holds only while symbols are one character long.
    for (const char symbol : *marked)
        symbols.emplace_back(1, symbol);
    EstablishmentList list{enterprise, screens, &symbols};
    const bool accepted = list.mark();
    // Tested before the marks are copied back, so after a removal the caller's string is
    // unchanged. Esc leaves it unchanged as well, because the list worked on a copy.
    if (list.has_removed())
        return {};
    if (accepted)
        *marked = join(symbols, "");
    // Marking chooses no establishment, so the current symbol is returned; in another enterprise
    // it may not exist, and open_enterprise() then takes the first.
    return p_zkld();
}

}
