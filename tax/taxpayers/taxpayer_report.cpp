/*
 * Defines the printed list of taxpayers and the pickers for conditions on its columns. Pod_wyd
 * ties four cursors together: the taxpayers in order of name, for each the tax office found by its
 * code, and as detail rows his shares, each with its enterprise found by number. The columns read
 * whatever record these cursors stand on while the report runs. The pickers open cursors of their
 * own, so choosing a value does not move those of the report.
 */
#include "tax/taxpayers/taxpayer_report.h"

#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "records/identifiers.h"
#include "records/tax_offices.h"
#include "suite/period.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/wlasnosc.h"
#include "tax/taxpayers/share.h"

namespace dorva {

namespace {

void add_personal_columns(Report& report, table::Podatnik& taxpayer)
{
    report.column("Nazwisko", taxpayer.nazwisko);
    report.column("Pierwsze imie`"_t, taxpayer.imie1);
    report.column("Drugie imie`"_t, taxpayer.imie2);
    report.column("Wojewo`dztwo"_t, taxpayer.wojewodz);
    report.column("Kraj", taxpayer.kraj);
    report.column("Gmina", taxpayer.gmina);
    report.column("Ulica", taxpayer.ulica);
    report.column("Nr domu", taxpayer.nr_d);
    report.column("Nr mieszkania", taxpayer.nr_m);
    report.column("Kod pocztowy", taxpayer.kod);
    report.column("Miasto", taxpayer.miasto);
    report.column("Poczta", taxpayer.poczta);
    report.column("Imie` ojca"_t, taxpayer.im_o);
    report.column("Imie` matki"_t, taxpayer.im_m);
    report.column("Miejsce urodz.", taxpayer.m_ur);
    report.column("Data urodz.", taxpayer.d_ur);
    report.column("PESEL", taxpayer.pesel);
    report.column("NIP", [&] { return daj_nip(taxpayer.nip()); });
    report.column("Telefon", taxpayer.tel);
    report.column("Skrytka pocz.", taxpayer.skrytka);
    report.column("Teleks", taxpayer.tlx);
    report.column("Faks", taxpayer.faks);
}

void add_share_columns(Report& report, table::Wlasnosc& shares, table::Przeds& enterprise)
{
    report.column("Skro`t przedsie`biorstwa"_t, enterprise.skrot).of_detail().picker([] {
        return Pod_przeds(EnterpriseValue::short_name);
    });
    report.column("Nazwa przedsie`biorstwa"_t, enterprise.nazwa).of_detail().picker([] {
        return Pod_przeds(EnterpriseValue::name);
    });
    // The month is captured by value because the column is read after the loop has ended, the
    // cursor by reference because its row changes. A total would mean nothing: 50% of one
    // enterprise and 100% of another do not make 150% of something.
    for (int month = 1; month <= 12; ++month)
        report
            .column(capitalised(calendar_month_name(month)), [&shares, month] { return percentage_of(share_in(shares, month)); })
            .picture("999.99")
            .of_detail()
            .not_totalled();
    report.column("Rok", [&] { return str(shares.rok(), 4); }).of_detail();
}

}

void Pod_wyd()
{
    table::Podatnik taxpayer;
    table::Skarbowy office;
    table::Wlasnosc shares;
    table::Przeds enterprise;
    // Declared after the cursors and therefore destroyed before them; its lambdas refer to them.
    Report report{".pod", {"Wykaz podatniko`w"_t}};
    report.order("Nazwiska i imienia", [&] { return taxpayer.by_name.range(); });
    // The code and the number are fields of the row just reached, so these seeks have to follow
    // every move of the taxpayer or share cursor.
    report.related([&] { office.by_code.seek(taxpayer.skarbowy); });
    report.details([&] { return shares.by_taxpayer.range(taxpayer.podatnik); },
                   [&] { enterprise.by_number.seek(shares.przeds); });
    report.list([&](Browse& list) {
        list.column("Nazwisko", taxpayer.nazwisko);
        list.column("Imie` pierwsze"_t, taxpayer.imie1);
        list.column("Imie` drugie"_t, taxpayer.imie2);
    });

    add_personal_columns(report, taxpayer);
    report.column("Nazwa urz. skarb.", [&office] { return office.shown_name(); }).picker([] {
        return Pod_skarbowy(OfficeValue::name);
    });
    report.column("Miasto urz. skarb.", office.miasto).picker([] { return Pod_skarbowy(OfficeValue::town); });
    add_share_columns(report, shares, enterprise);
    report.column("Nazwa banku", taxpayer.bank[0]);
    report.column("Konto bankowe", taxpayer.konto[0]);
    report.column("NIP UE", [&] { return daj_nip_ue(taxpayer.nip()); });
    // Starts at 1 because bank and account 0 have their columns above; the second pair is thus
    // titled "Bank1" and "Konto1". The count of konto serves for bank as well, so both must have
    // the same length.
    for (int number = 1; number < taxpayer.konto.count; ++number) {
        report.column("Bank" + str(number), taxpayer.bank[number]);
        report.column("Konto" + str(number), taxpayer.konto[number]);
    }
    // Columns are named here by their titles, so a title changed in add_personal_columns must be
    // changed here too.
    report.print({"Nazwisko", "Pierwsze imie`"_t, "Drugie imie`"_t, "PESEL", "NIP"});
}

std::optional<std::string> Pod_skarbowy(OfficeValue wanted)
{
    table::Skarbowy office;
    if (!find_skarb(office))
        return std::nullopt;
    // Gives the name through shown_name(), as the report's column does, so that a condition built
    // from it compares like with like.
    return wanted == OfficeValue::name ? office.shown_name() : office.miasto();
}

std::optional<std::string> Pod_przeds(EnterpriseValue wanted)
{
    table::Przeds enterprise;
    Browse list{enterprise};
    list.column("Skro`t"_t, enterprise.skrot);
    // Cut to 63 characters for the list alone; the value returned below is the full name.
    list.column("Nazwa przedsie`biorstwa"_t, [&] { return first(enterprise.nazwa(), 63); });
    list.show(enterprise.by_short_name.range());
    Screen screen{list, "Wybierz przedsie`biorstwo"_t, "Enter-Wybo`r,Esc-Rezygnacja"_t};
    if (screen.ends_on({key::enter}).run() == key::esc)
        return std::nullopt;
    return wanted == EnterpriseValue::short_name ? enterprise.skrot() : enterprise.nazwa();
}

}
