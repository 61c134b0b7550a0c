#include "enterprise/enterprises.h"

#include "enterprise/enterprise_form.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/establishment_list.h"
#include "enterprise/firm_list.h"
#include "enterprise/folders.h"
#include "enterprise/registration.h"
#include "enterprise/removal.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/program.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

const FirmList::Kind enterprises{"Lista przedsie`biorstw"_t, "Nazwa przedsie`biorstwa"_t, "Aktualne przedsie`biorstwo"_t,
                                 "Pozostal`e przedsie`biorstwa"_t};

// To its first establishment when none was chosen. Full accounting may keep the books of all in one of them.
bool go_over(const table::Przeds& enterprise, const std::optional<std::string>& zaklad = {})
{
    const bool has_common_books = qenconfig() == program::accounting && !enterprise.fk_wsp_zak.empty();
    return make_current(enterprise, has_common_books ? enterprise.fk_wsp_zak() : zaklad.value_or(""));
}

// The list, over the enterprises that the running program serves.
class EnterpriseList {
public:
    EnterpriseList();
    void run() { list_.run("Enter/Esc/Ctrl_W-Wybo`r"_t); }

private:
    bool is_ready();
    void choose(bool permitted);
    void show_establishments();
    void edit();
    void add();
    void remove();
    void write_folders();
    std::array<Range, 3> served();

    table::Przeds cursor_;
    FirmList list_;
};

std::array<Range, 3> EnterpriseList::served()
{
    const auto in_order = [this](Order& order) { return order.range().where([this] { return servable(cursor_); }); };
    return {in_order(cursor_.by_short_name), in_order(cursor_.by_name), in_order(cursor_.by_number)};
}

EnterpriseList::EnterpriseList()
    : list_{enterprises, cursor_, cursor_.przeds, served(), [this] { return cursor_.przeds() == p_przds(); }}
{
    Screen& screen = list_.screen();
    list_.offer_data([this] { edit(); });
    screen.offer({
        {"F6-Zakl`ady"_t, {key::f6}, keeps_registers, [this] { show_establishments(); }},
        {"Ins-Dodaj", {key::ins}, keeps_registers, [this] { add(); }},
        {"Del-Usun`"_t, {key::del}, keeps_registers, [this] { remove(); }},
        {"F2-Tworzenie pliku podkatalogo`w"_t, {key::f2}, keeps_registers, [this] { write_folders(); }},
        {"Alt+F2-Wys`wietlanie opisu podkatalogo`w"_t, {key::alt_f2}, {}, [] { view_file(std::string{list_of_folders}); }},
    });
    list_.offer_colours();
    screen.offer({{"Ctrl+F3-S`rodowisko KSeF"_t, {key::ctrl_f3}, {}, [this] { zmien_ksef(cursor_); }}});
    list_.offer_owners(cursor_);
    screen.on({key::enter, key::ctrl_w, key::ctrl_enter}, [this] { choose(allowed_enterprise(cursor_.przeds())); });
    screen.on({key::esc}, [this] {
        choose(has_right_to_enterprise(cursor_.przeds()));
        list_.screen().leave();
    });
    screen.when_empty([] { message("Uszkodzenie bazy \"PRZEDS.DBF\". Wykonaj porza`dkowanie !"_t); });
    cursor_.by_number.seek(p_przds);
}

// Its folder may be missing.
bool EnterpriseList::is_ready()
{
    if (is_complete(cursor_))
        return true;
    return (folder_exists(folder_of_enterprise(cursor_.przeds())) ||
            confirm(true, "Czy chcesz utworzyc` podkatalog ?"_t,
                    {"Brak podkatalogu z danymi dla wybranego przedsie`biorstwa."_t})) &&
           complete_enterprise(cursor_);
}

void EnterpriseList::choose(bool permitted)
{
    if (!permitted)
        return;
    list_.screen().leave();
    if (!is_ready())
        return;
    if (!match_only_establishment(cursor_))
        message({"Dane przedsie`biorstwa nie zostal`y"_t, "przepisane do danych zakl`adu!"_t});
    go_over(cursor_, ile_zakl(cursor_.przeds()) > 1 ? Zaklad(cursor_) : std::nullopt);
}

void EnterpriseList::show_establishments()
{
    if (!allowed_enterprise(cursor_.przeds()) || !is_ready())
        return;
    const auto chosen = Zaklad(cursor_);
    go_over(cursor_, chosen);
    if (!chosen)
        list_.screen().leave();
}

void EnterpriseList::edit()
{
    if (!allowed_enterprise(cursor_.przeds()) || !ask("Czy zmienic` dane ?"_t) || !is_ready())
        return;
    const table::Przeds before = detached(cursor_);
    table::Przeds edited = detached(cursor_);
    if (blank(replaced(edited.skrot(), "?", ""))) { // made by the program, and still to be named
        edited.skrot = "";
        edited.nazwa = "";
    }
    edit_dorv(edited, [&] { return change_enterprise(cursor_, edited, before); });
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
    data.czy_vat = true;
    data.forma_ksg = "0";
    data.uekwart = 1;
    if (edit_dorv(data, [&] { return add_enterprise(cursor_, data); }))
        plik_przeds(served()[0]);
}

void EnterpriseList::remove()
{
    if (!allowed_enterprise(cursor_.przeds()))
        return;
    if (cursor_.przeds() == "   0")
        return message("Usunie`cie pierwszego przedsie`biorstwa jest niemox`liwe !"_t);
    if (!confirm(false, "Czy usuna`c` wybrane przedsie`biorstwo ?"_t,
                 {"Jest to operacja dl`ugotrwal`a i po zainicjowaniu nie mox`na jej przerwac` !"_t,
                  "Aby operacje` przeprowadzic` w sieci tylko jeden ux`ytkownik"_t,
                  "mox`e aktualnie ux`ytkowac` wybrane przedsie`biorstwo."_t, "UWAGA !!!",
                  "Operacja bezpowrotnie usunie wszystkie dane dotycza`ce przedsie`biorstwa !"_t}) ||
        !Usun_prz(cursor_))
        return;
    plik_przeds(served()[0]);
    const auto may_follow = [this] { return servable(cursor_) && has_right_to_enterprise(cursor_.przeds()); };
    Range followers = cursor_.by_number.range().where(may_follow);
    while (followers.next() && !go_over(cursor_))
        ;
    list_.screen().leave();
}

void EnterpriseList::write_folders()
{
    if (plik_przeds(list_.range()))
        message("Plik z opisem podkatalogo`w przedsie`biorstw zostal` utworzony."_t);
}

}

void wyb_zakl()
{
    if (!open_tables({&przeds}))
        return;
    if (keeps_registers())
        finish_removals();
    EnterpriseList{}.run();
}

bool zmien_p_z(std::string_view number, std::string_view symbol)
{
    table::Przeds enterprise;
    table::Zaklad establishment{folder_of_enterprise(number)};
    return !blank(number) && !blank(symbol) && enterprise.by_number.seek(number) && open_tables({&establishment}) &&
           establishment.by_symbol.seek(number, symbol) && make_current(enterprise, symbol);
}

std::optional<std::string> wyb_przeds(std::string_view ending, Lines* marked)
{
    const FirmList::Kind kind{"Wybierz przedsie`biorstw"_t + std::string{ending}, enterprises.name, enterprises.current,
                              enterprises.others};
    table::Przeds cursor;
    if (!open_tables({&cursor}))
        return {};
    if (marked)
        marked->clear();
    FirmList list{kind,
                  cursor,
                  cursor.przeds,
                  {cursor.by_short_name.range(), cursor.by_name.range(), cursor.by_number.range()},
                  [&] { return cursor.przeds() == p_przds(); },
                  marked};
    if (marked)
        list.offer_marks("Ins-zaznacz/odznacz"_t, key::ins);
    list.screen().ends_on({key::enter}).when_empty([] { message("Brak przedsie`biorstw !"_t); });
    if (list.run("Enter/Ctrl_W-Potwierdzenie wyboru,Esc-Rezygnacja"_t) == key::esc)
        return {};
    return cursor.przeds();
}

}
