/*
 * Makes an enterprise and establishment current and derives the p_ settings from their records.
 * open_enterprise() must come first: it sets p_przds and p_zkld and positions the shared zaklad
 * record, which take_parameters() then reads for the names. make_current() runs both, then saves
 * and redraws. The remaining functions answer questions about enterprises without changing the
 * current one.
 */
#include "enterprise/enterprise_parameters.h"

#include "enterprise/firm_names.h"
#include "platform/files/folder_lock.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/main_screen.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/station.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

namespace dorva {

// Reads the year from qen_data, so the working date must be set before the call.
void p_parametry(const table::Przeds& enterprise)
{
    p_30_31 = enterprise.czy_30_31();
    p_zakl_30_ = enterprise.czy_30_31() && enterprise.zakl_30_31();
    p_vat = enterprise.czy_vat();
    // Form "1" sets only p_vizivor, "0" only p_vivuvu, "3" both, and any other value neither.
    p_vizivor = enterprise.forma_ksg() == "1" || enterprise.forma_ksg() == "3";
    p_vivuvu = enterprise.forma_ksg() == "0" || enterprise.forma_ksg() == "3";
    p_fk = enterprise.fk() == "1";
    p_wsp = enterprise.fk_wsp_zak();
    p_porzadek = enterprise.fk_porz.empty() ? 2 : static_cast<int>(number_from(enterprise.fk_porz()));
    p_obowiaz = enterprise.d_obowiaz.empty() ? 1 : enterprise.d_obowiaz();
    p_dniobow = enterprise.dniobow();
    p_unik_plu = enterprise.unik_plu();
    p_zgpodkat = enterprise.zgpodkat();
    p_zgroczne = enterprise.zgroczne();
    p_genpodka = enterprise.genpodkat();
    p_tow2vat = enterprise.tow2vat();
    p_uekwart = enterprise.uekwart();
    p_v27kwart = enterprise.v27_kwart();
    p_kntodwob = enterprise.knt_odwrob();
    p_rycz_okr = enterprise.rycz_okres();
    p_rodz_jedn = enterprise.rodz_jedn();

    const int year = qen_data().year();
    // A year that begins after January keeps its day and month, moved to the working year: a start
    // on 1 July with a working date in 2024 gives 1 July 2024. A January start becomes 1 January,
    // whatever its day.
    const bool begins_later = enterprise.dpoczrok().month() > 1;
    p_dpoczrok = begins_later ? enterprise.dpoczrok().same_day(year, enterprise.dpoczrok().month()) : Date{year, 1, 1};
}

bool open_enterprise(const table::Przeds& enterprise, std::string_view symbol)
{
    // While this table is open nothing of the enterprise can be removed; afterwards the station's presence sees to that.
    const std::string folder = folder_of_enterprise(enterprise.przeds());
    table::Zaklad establishment{folder};
    if (!open_tables({&establishment}))
        return false;
    // The enterprise is looked up again only once the establishment table is held open; checked
    // earlier, it could still vanish in between. Up to here no setting has changed, so both
    // refusals leave the former enterprise current.
    look_anew();
    if (!table::Przeds{}.by_number.seek(enterprise.przeds()))
        return refuse({"Przedsie`biorstwo zostal`o usunie`te na innym stanowisku !"_t});
    work_in_folder(folder);
    p_przds = enterprise.przeds();
    // Set here as well as in p_parametry(), so that it follows the enterprise even when
    // take_parameters() is not called.
    p_zgpodkat = enterprise.zgpodkat();
    close_tables(); // an office may serve hundreds of enterprises: only the tables of one are kept open
    // With establishments "1" and "2", asking for "5" opens "1"; with no establishment at all
    // p_zkld becomes "0".
    if (!zaklad.by_symbol.seek(p_przds, symbol))
        zaklad.by_symbol.seek(p_przds);
    p_zkld = zaklad.at_record() ? zaklad.zaklad() : "0";
    return true;
}

void take_parameters(const table::Przeds& enterprise, Date day)
{
    qen_data = day;
    calendar_day = day;
    p_parametry(enterprise);
    if (qenconfig() == program::accounting) {
        // The conversion can move qen_data into another year, which p_dpoczrok depends on;
        // calendar_day keeps the day as given.
        qen_data = dajDateKO(day, Reckoning::accounting);
        p_parametry(enterprise); // again, for the accounting year in which the day lies
    }

    p_nazwa_p = display_name(enterprise);
    p_nazwa_z = ile_zakl(p_przds()) < 2 ? p_nazwa_p() : display_name(zaklad);
    // A cursor of its own, so that the shared zaklad stays on the current establishment while the
    // name of the one with the common books is fetched.
    table::Zaklad establishment;
    if (qenconfig() == program::accounting && !blank(p_wsp()) && establishment.by_symbol.seek(p_przds, p_wsp))
        p_nazwa_z = display_name(establishment);
}

bool make_current(const table::Przeds& enterprise, std::string_view symbol, Date day)
{
    if (!open_enterprise(enterprise, symbol))
        return false;
    take_parameters(enterprise, day);
    system_settings.save();
    remember_station();
    formatka();
    return true;
}

EnterpriseParameters daj_par_przds()
{
    // Filled by position, so the order must match the members of EnterpriseParameters.
    return {p_przds(), p_nazwa_p(), p_zkld(), p_nazwa_z(), p_30_31(), p_zakl_30_(), p_vat(), p_vizivor(), p_vivuvu(), p_fk()};
}

bool servable(const table::Przeds& enterprise)
{
    if (qenconfig() == program::ledger)
        return enterprise.forma_ksg() == "0";
    if (qenconfig() == program::flat_rate)
        return enterprise.forma_ksg() == "1";
    // An enterprise that is not czy_vat() is still served here when vat_nievat() is above zero.
    if (qenconfig() == program::vat)
        return enterprise.czy_vat() || enterprise.vat_nievat() > 0;
    if (qenconfig() == program::accounting)
        return enterprise.fk() == "1";
    return true;
}

int ile_zakl(std::string_view przeds)
{
    table::Zaklad establishment{folder_of_enterprise(przeds)};
    return static_cast<int>(establishment.by_symbol.range(przeds).count());
}

std::vector<EstablishmentName> dajZaklady(std::string_view przeds)
{
    std::vector<EstablishmentName> names;
    table::Zaklad establishment{folder_of_enterprise(przeds)};
    // A table that cannot be opened gives the same empty result as an enterprise without
    // establishments.
    if (!open_tables({&establishment}))
        return names;
    Range all = establishment.by_symbol.range(przeds);
    while (all.next())
        names.push_back({establishment.zaklad(), establishment.skrot()});
    return names;
}

}
