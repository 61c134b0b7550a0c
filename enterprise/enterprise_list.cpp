#include "enterprise/enterprise_list.h"

#include "enterprise/e_invoices.h"
#include "enterprise/enterprise_form.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/establishment_list.h"
#include "enterprise/firm_list.h"
#include "enterprise/firm_names.h"
#include "enterprise/folders.h"
#include "enterprise/registration.h"
#include "enterprise/removal.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/program.h"
#include "suite/settings/host_settings.h"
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
    explicit EnterpriseList(const EnterpriseChoice& choice);
    void run() { list_.run("Enter/Esc/Ctrl_W-Wybo`r"_t); }

private:
    bool has_folder();
    bool go_over(const std::string& symbol = {});
    void choose();
    void show_establishments();
    void edit();
    void add();
    void remove();
    void write_folders();
    std::array<Range, 3> served();

    const EnterpriseChoice& choice_;
    table::Przeds cursor_;
    FirmList list_;
};

std::array<Range, 3> EnterpriseList::served()
{
    const auto in_order = [this](Order& order) { return order.range().where([this] { return servable(cursor_); }); };
    return {in_order(cursor_.by_short_name), in_order(cursor_.by_name), in_order(cursor_.by_number)};
}

EnterpriseList::EnterpriseList(const EnterpriseChoice& choice)
    : choice_{choice}, list_{FirmList::enterprises, cursor_, cursor_.przeds, served(),
                             [this] { return cursor_.przeds() == p_przds(); }}
{
    Screen& screen = list_.screen();
    list_.offer_data([this] { edit(); });
    screen.offer({
        {"F6-Zakl`ady"_t, {key::f6}, keeps_registers, [this] { show_establishments(); }},
        {"Ins-Dodaj", {key::ins}, [] { return keeps_registers() && jaki_system(); }, [this] { add(); }},
        {"Del-Usun`"_t, {key::del}, [] { return is_supervisor() && jaki_system(); }, [this] { remove(); }},
        {"F2-Tworzenie pliku podkatalogo`w"_t, {key::f2}, is_supervisor, [this] { write_folders(); }},
        {"Alt+F2-Wys`wietlanie opisu podkatalogo`w"_t, {key::alt_f2}, {}, [] { view_file(std::string{list_of_folders}); }},
    });
    screen.on({key::del}, refer_to_supervisor, [] { return !jaki_system() && okresl_system() == payroll::connected; });
    list_.offer_colours();
    screen.offer({{"Ctrl+F3-S`rodowisko KSeF"_t, {key::ctrl_f3}, {}, [this] { zmien_ksef(cursor_); }}});
    list_.offer_owners(cursor_);
    screen.on({key::enter, key::ctrl_w, key::ctrl_enter}, [this] {
        if (allowed_enterprise(cursor_.przeds()))
            choose();
    });
    screen.on({key::esc}, [this] {
        if (has_right_to_enterprise(cursor_.przeds()))
            choose();
        list_.screen().leave();
    });
    screen.when_empty([] { message("Uszkodzenie bazy \"PRZEDS.DBF\". Wykonaj porza`dkowanie !"_t); });
    cursor_.by_number.seek(p_przds);
}

// Offers to make the folder of the listed enterprise when it is missing.
bool EnterpriseList::has_folder()
{
    if (is_complete(cursor_))
        return true;
    return (folder_exists(folder_of_enterprise(cursor_.przeds())) ||
            (jaki_system() && confirm(true, "Czy chcesz utworzyc` podkatalog ?"_t,
                                      {"Brak podkatalogu z danymi dla wybranego przedsie`biorstwa."_t}))) &&
           complete_enterprise(cursor_);
}

// Opens the listed enterprise, with its first establishment when it has none of this symbol.
bool EnterpriseList::go_over(const std::string& symbol)
{
    // Full accounting may keep the books of all establishments in one of them.
    const bool has_common_books = choice_.zmien && qenconfig() == program::accounting && !cursor_.fk_wsp_zak.empty();
    if (!open_enterprise(cursor_, has_common_books ? cursor_.fk_wsp_zak() : symbol))
        return false;
    if (choice_.zmien)
        take_parameters(cursor_);
    mozna_zmienic();
    return true;
}

void EnterpriseList::choose()
{
    list_.screen().leave();
    if (!has_folder())
        return;
    if (choice_.zmien && !match_only_establishment(cursor_))
        message({"Dane przedsie`biorstwa nie zostal`y"_t, "przepisane do danych zakl`adu!"_t});
    if (ile_zakl(cursor_.przeds()) > 1)
        go_over(Zaklad(cursor_, choice_.cOznZakl).value_or(""));
    else if (go_over() && choice_.cOznZakl)
        *choice_.cOznZakl = p_zkld();
}

void EnterpriseList::show_establishments()
{
    if (!allowed_enterprise(cursor_.przeds()) || !has_folder())
        return;
    const auto chosen = Zaklad(cursor_, choice_.cOznZakl);
    go_over(chosen.value_or(""));
    if (!chosen)
        list_.screen().leave();
}

void EnterpriseList::edit()
{
    if (!may_change_data(cursor_) || !ask("Czy zmienic` dane ?"_t) || !has_folder())
        return;
    const table::Przeds before = detached(cursor_);
    table::Przeds edited = detached(cursor_);
    if (pytajniki(edited.skrot())) { // the user need not rub out the placeholder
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
    const auto can_be_current = [this] { return servable(cursor_) && has_right_to_enterprise(cursor_.przeds()); };
    Range others = cursor_.by_number.range().where(can_be_current);
    while (others.next() && !go_over())
        ;
    list_.screen().leave();
}

void EnterpriseList::write_folders()
{
    if (plik_przeds(list_.range()))
        message("Plik z opisem podkatalogo`w przedsie`biorstw zostal` utworzony."_t);
}

}

void Przedsiebiorstwo(const EnterpriseChoice& choice)
{
    EnterpriseList{choice}.run();
}

}
