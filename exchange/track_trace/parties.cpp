/*
 * Builds the JSON of the warehouses, trading partners and operator of a report. For a warehouse or
 * partner, the record of the establishment or contractor is read, dane_arch gives its data for a
 * certain day, and require stops the report at the first gap. warehouse_at and trading_partner
 * then write the members, both by way of Address. The identifiers of our own warehouses come from
 * the ttr settings, so these must be loaded before.
 */
#include "exchange/track_trace/parties.h"

#include "exchange/track_trace/failure.h"
#include "exchange/track_trace/settings.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "tables/id_magaz.h"
#include "tables/kontrahe.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

constexpr int incomplete_contractor = ReportFailure::incomplete_contractor, incomplete_establishment = 1023;
constexpr Text in_option = "w module ZIZIVAZE w opcji"_t, option = "Narze`dzie / Wymiana danych / Integracja T-Trace"_t;

// The details are put together even when the condition holds, so they must not depend on its
// failure.
void require(bool holds, int error, const Lines& details)
{
    if (!holds)
        throw ReportFailure{error, details};
}

// A document without a day for the party gets the data of today.
Date or_today(Date day)
{
    return day.empty() ? Date::today() : day;
}

// The caller chooses the error, because the same missing record is 1008 for a warehouse and 1018
// for a trading partner.
table::Zaklad establishment_of(const table::Naglowek& document, int error, const std::string& when_missing)
{
    table::Zaklad firm;
    require(firm.by_symbol.seek(p_przds, p_zkld), error, {when_missing});
    return dane_arch(firm, or_today(document.data_zakld()));
}

table::Kontrahe contractor_of(const table::Naglowek& document, Date day, Text when_missing)
{
    table::Kontrahe contractor;
    require(contractor.by_number.seek(p_przds, document.kontrahent), incomplete_contractor,
            {when_missing + trim(document.kontrahent())});
    return dane_arch(contractor, day);
}

// Of an establishment or a contractor.
struct Address {
    // The separators are stored with the numbers, so the texts below can simply be joined. Street
    // "Polna", house 5 and flat 3 give "Polna 5/3". Without a house number the flat is dropped as
    // well, for it would follow the street as a bare "/3".
    explicit Address(const auto& party)
        : post_code{transform(party.kod(), postal_picture)}, town{trim(party.miasto())}, street{trim(party.ulica())},
          house{party.nr_d.empty() ? "" : ' ' + trim(party.nr_d())}, flat{party.nr_d.empty() || party.nr_m.empty()
                                                                              ? ""
                                                                              : '/' + trim(party.nr_m())}
    {
    }

    std::string place() const { return post_code + ' ' + town; }
    std::string street_and_number() const { return street + house + flat; }
    // With a street: "00-000 Lipno ul. Polna 5/3". Without one, the blank kept in `house` parts
    // town and number: "00-000 Lipno 5/3".
    std::string location() const { return place() + (street.empty() ? "" : " ul. ") + street_and_number(); }
    // Here the street comes first: "Polna 5/3 00-000 Lipno". Without a street the flat is left
    // out: "00-000 Lipno 5".
    std::string line() const { return street.empty() ? place() + house : street_and_number() + ' ' + place(); }

    std::string post_code, town, street;
    std::string house, flat; // each with the character that stands before it
};

Json warehouse_at(const Address& address, std::string_view id, std::string_view name)
{
    Json warehouse;
    warehouse["Id"] = trim(id);
    warehouse["Nazwa"] = trim(name);
    warehouse["Lokalizacja"] = address.location();
    return warehouse;
}

table::Zaklad owner_of_warehouses(const table::Naglowek& document)
{
    return establishment_of(document, 1008, "Przedsie`biorstwo nr "_t + trim(p_przds()));
}

Json own_warehouse(const table::Zaklad& firm, int id, std::string_view name)
{
    // Of our own address only the post code is required here; an empty town or street passes.
    require(!firm.kod.empty(), 1011,
            {"Wypel`nij kod przedsie`biorstwa lub kod zakl`adu"_t, "dla przedsie`biorstwa wielozakl`adowego"_t});
    return warehouse_at(Address{firm}, std::to_string(id), name);
}

struct Identity {
    std::string id, full_name, country, eu_id;
};

// Takes both tables, as the fields read here have the same names in each. What differs between
// them comes in `identity`.
Json trading_partner(const auto& party, const Identity& identity)
{
    const Address address{party};
    Json partner;
    partner["Id"] = trim(identity.id);
    partner["Nazwa"] = trim(party.nazwa());
    partner["NazwaPelna"] = trim(identity.full_name);
    // "123-456 78-90" becomes "1234567890".
    partner["Nip"] = replaced(replaced(party.nip(), "-", ""), " ", "");
    partner["Adres"] = address.line();
    partner["Adres_UlicaLokal"] = address.street_and_number();
    partner["Adres_KodPocztowy"] = address.post_code;
    partner["Adres_Miejscowosc"] = address.town;
    partner["Kraj"] = trim(identity.country);
    partner["EU_Id"] = trim(identity.eu_id);
    return partner;
}

}

Json Mag2Obj(const table::Naglowek& document)
{
    // 0 is a valid identifier; only a negative one counts as not set.
    require(ttr_mh_id() >= 0, 1009, {"Nalex`y okres`lic` identyfikator magazynu hurtowni"_t, in_option, option});
    require(!blank(ttr_mh_naz()), 1010, {"Nalex`y okres`lic` nazwe` magazynu hurtowni"_t, in_option, option});
    return own_warehouse(owner_of_warehouses(document), ttr_mh_id(), ttr_mh_naz());
}

Json MagDet2Obj(const table::Naglowek& document, std::string_view number)
{
    // Both settings are checked before a table is read, so a gap in the settings is told ahead of
    // a missing record.
    require(number_from(number) >= 0, 1009,
            {"Nalex`y okres`lic` magazyn detaliczny sprzedax`y"_t, "papieroso`w "_t + in_option, option});
    require(!blank(ttr_md_fid()), 1010, {"Nalex`y okres`lic` identyfikator zakl`adu (F_ID)"_t, in_option, option});
    const table::Zaklad firm = owner_of_warehouses(document);
    table::IdMagaz retail;
    require(retail.by_number.seek(p_przds, p_zkld, number_from(number)), 1024,
            {"Magazyn nr " + trim(number) + " w zakl`adzie nr "_t + p_zkld()});
    Json warehouse = own_warehouse(firm, retail.magazyn(), retail.nazwa_mag());
    // Added afterwards, since warehouse_at serves the other warehouses too, and they have no such
    // member.
    warehouse["EU_Id"] = trim(ttr_md_fid());
    return warehouse;
}

Json MagKnt2Obj(const table::Naglowek& document)
{
    const table::Kontrahe contractor = contractor_of(document, or_today(document.data_kontr()), "Kontrahent nr "_t);
    require(!contractor.kod.empty(), incomplete_contractor, {"Wypel`nij kod kontrahenta"_t});
    // The contractor's own number, name and address stand for the warehouse, so its Id equals the
    // one in Kontr2Obj.
    return warehouse_at(Address{contractor}, document.kontrahent(), contractor.nazwa());
}

// Each gap found here is 1018, the one error that ZrobDok keeps for its caller without showing it.
Json Kontr2Obj(const table::Naglowek& document)
{
    const table::Kontrahe contractor = contractor_of(document, document.data_kontr(), "Nie znaleziono w bazie kontrahenta nr "_t);
    require(!contractor.miasto.empty(), incomplete_contractor, {"Brak miejscowos`ci kontrahenta"_t});
    require(!contractor.kod.empty(), incomplete_contractor, {"Brak kodu kontrahenta"});
    require(!contractor.eu_id.empty(), incomplete_contractor, {"Brak identzfikatora EOID kontrahenta"});
    const std::string full_name = contractor.nazwapelna();
    // A blank full name gives way to the short one.
    return trading_partner(contractor, {.id = document.kontrahent(),
                                        .full_name = blank(full_name) ? contractor.nazwa() : full_name,
                                        .country = "PL",
                                        .eu_id = contractor.eu_id()});
}

Json Przeds2Obj(const table::Naglowek& document)
{
    const table::Zaklad firm =
        establishment_of(document, incomplete_contractor, "Nie znaleziono w bazie zakl`adu nr "_t + trim(p_zkld()));
    require(!firm.miasto.empty(), incomplete_establishment, {"Brak miejscowos`ci zakl`adu"_t});
    require(!firm.kod.empty(), incomplete_establishment, {"Brak kodu zakl`adu"_t});
    require(
        !blank(ttr_md_fid()), incomplete_establishment,
        {"Brak identzfikatora EOID zakl`adu."_t, "Zdefiniuj identyfikator magazynu detalicznego", "w parametrach integracji."});
    // We have no contractor number, so the Id is fixed. The EU_Id is the setting that MagDet2Obj
    // also uses, so partner and retail warehouse agree.
    return trading_partner(firm, {.id = "0",
                                  .full_name = trim(firm.nazwa()) + trim(firm.nazwa2()),
                                  .country = firm.kod_kraju.empty() ? "PL" : firm.kod_kraju(),
                                  .eu_id = ttr_md_fid()});
}

Json Pracow2Obj()
{
    const std::string name = trim(operator_name());
    // The first blank parts the name: "A B C" gives "A" and "B C". A name without a blank is all
    // surname, and the first name stays empty.
    const auto gap = name.find(' ');
    Json employee;
    employee["Id"] = trim(qenoperator());
    employee["Imie"] = gap == name.npos ? "" : first(name, gap);
    employee["Nazwisko"] = gap == name.npos ? name : part(name, gap + 1);
    employee["Nazwa"] = name;
    return employee;
}

}
