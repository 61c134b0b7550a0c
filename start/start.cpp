#include "start/start.h"

#include "contractors/statuses.h"
#include "currency/currencies.h"
#include "currency/rate_register.h"
#include "documents/editor.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/enterprises.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/terminal.h"
#include "platform/files/files.h"
#include "platform/files/ini.h"
#include "platform/files/presets.h"
#include "platform/files/process.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "records/description_years.h"
#include "records/descriptions.h"
#include "records/dictionaries.h"
#include "start/installation.h"
#include "start/module_menu.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/period.h"
#include "suite/station.h"
#include "tables/przeds.h"
#include "tables/raport.h"
#include "tables/upr_oper.h"

#include <algorithm>
#include <cstdio>

namespace dorva {

namespace {

constexpr int broken_exit_code = 2;

[[noreturn]] void refuse(const Lines& why = {})
{
    if (!why.empty())
        message(why);
    throw ProgramEnd{refused_exit_code, {}};
}

void read_settings()
{
    sa_moduly();
    if (const Lines complaints = read_presets(); !complaints.empty())
        message(complaints);
    system_settings.load();
    p_sysop = operator_name();
    if (file_exists("powtorz.ini")) {
        const IniFile retries{"powtorz.ini"};
        const auto number = [&](std::string_view key, int least) {
            return static_cast<int>(std::clamp(retries.number("xbusearea", key, 1), double(least), 3600.0));
        };
        table_surroundings().lock_attempts = number("jg_l_prob", 1);
        table_surroundings().lock_interval = number("jg_interwal", 0);
    }
}

// Rights that were taken away leave the table when nobody else has it open.
void pack_rights()
{
    const auto behind_all = static_cast<RecordNumber>(upr_oper.count() + 1);
    if (upr_oper.go(behind_all)) // go() reaches removed records too
        pack(upr_oper);
}

void repair_empty_register()
{
    if (przeds.count() > 0)
        return;
    message({"Baza \"PRZEDS.DBF\" zostal`a uszkodzona (jest pusta)."_t, "Nasta`pi automatyczne dodanie jednego rekordu !"_t});
    Transaction change;
    if (!change.append(przeds))
        refuse();
    if (przeds.count() > 1) // another station was quicker
        return;
    przeds.przeds = "   0";
    przeds.forma_ksg = "0";
    przeds.skrot = unnamed_enterprise;
    przeds.nazwa = "Nazwa aktualnego przeds.";
    if (!change.commit())
        refuse();
}

[[noreturn]] void refuse_all_enterprises()
{
    const auto what_to_change = [] {
        if (qenconfig() == program::accounting)
            return "Czy przedsie`biorstwo prowadzi pel`na` ksie`gowos`c` FK:"_t;
        if (qenconfig() == program::ledger || qenconfig() == program::flat_rate)
            return "Forma ksie`gowos`ci prowadzona przez przedsie`biorstwo:"_t;
        return qenconfig() == program::vat ? "Czy przedsie`biorstwo jest podmiotem pl`aca`cym VAT:"_t : ""_t;
    };
    refuse({"X`adne z przedsie`biorstw wprowadzonych do systemu"_t, "nie mox`e byc` obsl`ux`one przez program"_t, qenconfig(),
            "Nalex`y dokonac` odpowiednich zmian w module ZIZIVAZE"_t, "w opcji Zbiory danych/Przedsiebiorstwo."_t,
            "Wejdz` do edycji przedsie`biorstwa (F4), nacis`nij klawisz F3"_t, "i dokonaj zmiany parametru: "_t,
            what_to_change()});
}

// Puts the cursor `przeds` on the station's enterprise, or on the first one that the program can serve and the operator
// may use; false then.
bool find_enterprise()
{
    const bool permitted = has_right_to_enterprise(p_przds());
    if (permitted && przeds.by_number.seek(p_przds) && servable(przeds))
        return true;
    const Range served = przeds.by_number.range().where([] { return servable(przeds); });
    if (permitted && served.empty())
        refuse_all_enterprises();
    if (!served.where([] { return has_right_to_enterprise(przeds.przeds()); }).first())
        refuse();
    if (permitted)
        message("Zmiana obsl`ugiwanego przedsie`biorstwa !"_t);
    return false;
}

void load_settings(const ModuleProgram& program)
{
    for (SettingSet* set : program.settings)
        set->load(p_przds(), p_zkld());
}

// What depends on the enterprise, the establishment and the working date.
void prepare(const ModuleProgram& program)
{
    sprop2rok();
    if (program.prepare)
        program.prepare();
}

void change_enterprise(const ModuleProgram& program)
{
    const std::string enterprise = p_przds(), establishment = p_zkld();
    Wyb_zakl();
    if (p_przds() != enterprise || p_zkld() != establishment)
        load_settings(program);
    prepare(program);
}

void change_day(const ModuleProgram& program)
{
    Date day = working_day();
    Form form{{10, 26, 14, 53}, "Data robocza"_t, "Enter/Ctrl_W-Zatwierdzenie,Esc-Rezygnacja"_t};
    form.field(12, 32, "Data: "_t, day).required();
    if (form.run() == key::esc)
        return;
    table::Przeds current;
    if (current.by_number.seek(p_przds))
        make_current(current, p_zkld(), day);
    prepare(program);
}

const ProgramMenu dictionaries{
    {"Dokumenty"_t, edyc_dok},
    {"Opisy zdarzen` gospodarczych"_t, edit_opis},
    {"Waluty"_t, ed_walut},
    {"Sl`ownik walut"_t, wal_slo_},
    {"Formy pl`atnos`ci"_t, [] { Slowniki(payment_forms); }},
    {"NIP zastrzex`one"_t, [] { Slowniki(reserved_nips); }},
    {"Statusy kontrahento`w"_t, SlStKontr},
};

int tell_usage(char** argv)
{
    const std::string_view path = argv[0], option = argv[1];
    const bool asked = option == "--help" || option == "-h";
    const std::string usage = "Ux`ycie: "_t + std::string{path.substr(path.rfind('/') + 1)} +
                              " [KATALOG]\nPracuje na danych systemu DORVA w podanym katalogu, a bez niego w biex`a`cym.\n"_t +
                              "Dane zakl`ada program dorva-setup.\n"_t;
    std::fputs(to_utf8(usage).c_str(), asked ? stdout : stderr);
    return asked ? 0 : refused_exit_code;
}

// Returns the exit code.
int run_until_end(const ModuleProgram& program)
{
    try {
        qenconfig = std::string{program.code};
        DORVA();
        load_settings(program);
        prepare(program);
        main_screen(program.title, whole_menu(program), ModMenu);
    } catch (const ProgramEnd& end) {
        if (!end.text.empty())
            message(end.text);
        return end.code;
    } catch (const std::exception& failure) {
        message(failure.what());
        return broken_exit_code;
    }
}

}

void DORVA()
{
    qenoperator = login_name();
    set_folders();

    if (!folder_exists(main_folder()))
        refuse({"Nie ma katalogu danych:"_t, from_utf8(main_folder())});
    if (!file_exists("przeds.dbf"))
        refuse({"W tym katalogu nie ma danych systemu:"_t, from_utf8(main_folder()), "Zakl`ada je program dorva-setup."_t});
    if (!lies_on_this_machine() || !open_tables({&upr_oper, &przeds}) || !create_table(raport))
        refuse();

    pack_rights();
    read_settings();
    note_operator();
    recall_station();
    repair_empty_register();
    const bool is_the_stations = find_enterprise();
    if (!make_current(przeds, is_the_stations ? p_zkld() : "", qen_data()))
        refuse();
}

ProgramMenu whole_menu(const ModuleProgram& program)
{
    ProgramMenu menu = program.menu;
    menu.push_back({"Sl`owniki"_t, {}, dictionaries});
    menu.push_back({"Przedsie`biorstwo i zakl`ad"_t, [&] { change_enterprise(program); }});
    menu.push_back({"Data robocza"_t, [&] { change_day(program); }});
    menu.push_back({"Zmiana programu, koniec pracy"_t, ModMenu});
    return menu;
}

int work(const ModuleProgram& program)
{
    const int code = run_until_end(program);
    for (SettingSet* set : program.settings)
        set->release();
    close_tables();
    return code;
}

int run(const ModuleProgram& program, int argc, char** argv)
{
    if (argc > 2 || (argc == 2 && argv[1][0] == '-'))
        return tell_usage(argv);
    try {
        const Terminal terminal;
        set_main_folder(argc > 1 ? argv[1] : ".");
        return work(program);
    } catch (const ProgramEnd& end) {
        if (!end.text.empty())
            std::fputs((to_utf8(end.text) + '\n').c_str(), stderr);
        return end.code;
    }
}

}
