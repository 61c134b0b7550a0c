/*
 * Changes the current enterprise and establishment in two ways: through the lists, or directly
 * from a number and symbol. Both save the settings afterwards, except that the lists save nothing
 * when zmien is false.
 */
#include "enterprise/enterprises.h"

#include "enterprise/enterprise_list.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/firm_list.h"
#include "enterprise/removal.h"
#include "platform/files/files.h"
#include "stock/snapshots.h"
#include "suite/enterprise_folder.h"
#include "suite/main_screen.h"
#include "suite/program.h"
#include "suite/settings/host_settings.h"
#include "suite/settings/sales_settings.h"
#include "suite/station.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

void save_settings(bool mala_dorva)
{
    // For the payroll program with an empty path neither settings file is written, and only the
    // station is remembered. The path is joined to the file name as it is, so it must end with a
    // separator.
    const bool has_payroll = !mala_dorva && !_path_plac().empty();
    if (has_payroll)
        system_settings.save_as(_path_plac() + "par_prog.mem");
    if (mala_dorva || (has_payroll && file_exists(system_settings.path())))
        system_settings.save();
    remember_station();
}

void change_over(const EnterpriseChoice& choice, Screens screens)
{
    if (!open_tables({&przeds}))
        return;
    if (keeps_registers())
        finish_removals();
    Przedsiebiorstwo(choice, screens);
    if (!choice.zmien)
        return;
    // Reached even if the user kept the old pair, as the list does not report a change.
    save_settings(choice.mala_dorva);
    if (choice.formatka)
        formatka();
}

}

void Wyb_zakl(const EnterpriseChoice& choice)
{
    if (jaki_system() || czy_z_dorva())
        Wyb_zakl_new(choice);
    else
        Wyb_zakl_old(choice);
}

void Wyb_zakl_new(const EnterpriseChoice& choice)
{
    change_over(choice, Screens::current);
}

void Wyb_zakl_old(const EnterpriseChoice& choice)
{
    // cOznZakl is left out of the copy and so is null, which keeps marking out of the older lists.
    change_over({choice.formatka, choice.zmien, choice.mala_dorva}, Screens::older);
}

bool zmien_p_z(std::string_view number, std::string_view symbol, bool format)
{
    table::Przeds enterprise;
    table::Zaklad establishment{folder_of_enterprise(number)};
    // open_enterprise() stands last because it is the first step that changes the current pair.
    // The symbol is checked before it, as it would otherwise accept an unknown one and open the
    // first establishment.
    if (blank(number) || blank(symbol) || !enterprise.by_number.seek(number) || !open_tables({&establishment}) ||
        !establishment.by_symbol.seek(number, symbol) || !open_enterprise(enterprise, symbol))
        return false;
    take_parameters(enterprise);
    save_settings(true);
    if (format)
        formatka();
    return true;
}

void mozna_zmienic()
{
    if (qenconfig() != program::sales)
        return;
    Ini_sp(p_przds(), p_zkld());
    akt_sta_dz();
}

}
