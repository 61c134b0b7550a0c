/*
 * Offers the fields of a contractor as report columns, and lets the user fill a column's condition
 * by picking a contractor from the list. A picker opens the list, moves the report's cursor to the
 * chosen record, reads the column's value there and puts the cursors back. Text columns go through
 * PickedColumns, which attaches such a picker to each. One function adds a short set for reports
 * that mention contractors, the other the long set for reports about them, with pickers limited to
 * a kind. Both leave references to the contractor in the report, so it must live as long as the
 * report is used.
 */
#include "contractors/contractor_fields.h"

#include "contractors/statuses.h"
#include "platform/print/report.h"
#include "platform/text/number.h"
#include "records/identifiers.h"

namespace dorva {

// Takes the cursor from the field itself. The cast is unchecked, so the field must belong to a
// Kontrahe table.
ValuePicker DajKontr(const Field& field, std::string_view kind)
{
    return DajKontr(
        static_cast<table::Kontrahe&>(field.table()), [&field] { return field.as_text(); }, kind);
}

// The returned function keeps a reference to `contractor` and a view of `kind`, so both the cursor
// and the text of the kind must outlive it.
ValuePicker DajKontr(table::Kontrahe& contractor, std::function<std::string()> value, std::string_view kind)
{
    return [&contractor, value = std::move(value), kind]() -> std::optional<std::string> {
        // The list works on the shared cursor `kontrahe`, while the report reads through
        // `contractor`. Both places are noted, since picking moves both.
        const RecordNumber place = contractor.number(), own_place = kontrahe.number();
        std::string skrot, number;
        std::optional<std::string> picked;
        if (f_kontrah(skrot, number, {.kind = kind, .always_list = true, .accounts = false, .printing = false})) {
            // Brings the report's cursor to the picked record, so that `value` reads the very
            // expression that the column shows.
            contractor.go(kontrahe.number());
            picked = value();
        }
        // Runs after a pick and after a refusal alike. By now the value is in a string of its own,
        // so moving the cursors does not change it.
        kontrahe.go(own_place);
        contractor.go(place);
        return picked;
    };
}

namespace {

// Adds columns whose conditions can take their value from a picked contractor.
struct PickedColumns {
    // The pickers copy or refer to what they need and hold no reference to this object, which may
    // therefore be a local of the function adding the columns.
    Report& report;
    table::Kontrahe& contractor;
    std::string_view kind = contractor_kind::all;

    void operator()(std::string_view heading, const TextField& field, std::string_view picture = {}) const
    {
        report.column(heading, field).picture(picture).picker(DajKontr(field, kind));
    }
    // The same function feeds the column and its picker, so a picked condition has the form in
    // which the report shows the value. It is passed twice and must not be moved into the first
    // call.
    void computed(std::string_view heading, std::function<std::string()> value) const
    {
        report.column(heading, value).picker(DajKontr(contractor, value, kind));
    }
};

void add_kind(Report& report, const table::Kontrahe& contractor)
{
    // The conditions for the kind come from its labels, so this column has no picker of
    // contractors.
    report.column("Status kontrahenta"_t, [&contractor] { return kind_in_reports(contractor); }).labels(KntStGen());
}

}

void Dod_dan_kontrah(Report& report, table::Kontrahe& contractor)
{
    // A read-only name for the same cursor: columns read through it, while the pickers need the
    // changeable one to move it.
    const table::Kontrahe& c = contractor;
    const PickedColumns text{report, contractor};

    text("Skro`t kontrahenta"_t, c.skrot);
    text("Nazwa kontrahenta"_t, c.nazwa);
    text("Miasto kontrahenta"_t, c.miasto);
    text("Ulica kontrahenta"_t, c.ulica);
    text("Nr domu kontrahenta"_t, c.nr_d);
    text("Nr mieszkania kontrahenta"_t, c.nr_m);
    text("Kod pocztowy kontrahenta"_t, c.kod, postal_picture);
    text("Poczta kontrahenta"_t, c.poczta);
    // Computed so that the picked value is formatted by daj_nip like the column; the stored field
    // could differ from it and the condition would not match.
    text.computed("NIP kontrahenta"_t, [&c] { return daj_nip(c.nip()); });
    text("REGON kontrahenta"_t, c.regon);
    text("Nr grupy kontrahenta"_t, c.grupa);
    text("Telefon kontrahenta"_t, c.tel);
    text("Teleks kontrahenta"_t, c.telex);
    text("Fax kontrahenta"_t, c.fax);
    add_kind(report, c);
    text("Uwagi o kontrahencie"_t, c.uwagi);
    text("Osoba uprawniona"_t, c.osoba);
    text("Skrytka pocztowa kontrahenta"_t, c.skrytka);
    text("Numer kontrahenta"_t, c.numer);
    text.computed("NIP UE kontrahenta"_t, [&c] { return daj_nip_ue(c.nip()); });
    text("Kod kraju kontrahenta"_t, c.kod_kraju);
}

// `kind` narrows the list that the pickers offer. It does not filter the rows of the report.
void Przygkontr(Report& report, table::Kontrahe& contractor, std::string_view kind)
{
    const table::Kontrahe& c = contractor;
    const PickedColumns text{report, contractor, kind};
    // Adds a yes/no column that is true when the identifier is filled. The inner function refers
    // to the field in the record, not to this call's parameter, so it stays valid afterwards.
    const auto is_from = [&](Text heading, const TextField& identifier) {
        report.column(heading, [&identifier] { return !identifier.empty(); });
    };

    text("Skro`t kontrahenta"_t, c.skrot);
    text("Nazwa kontrahenta"_t, c.nazwa);
    text("Miejscowos`c`"_t, c.miasto);
    text("Ulica"_t, c.ulica);
    text("Numer domu"_t, c.nr_d);
    text("Numer mieszkania"_t, c.nr_m);
    text("Kod pocztowy"_t, c.kod, postal_picture);
    text("Poczta"_t, c.poczta);
    text("Skrytka pocztowa"_t, c.skrytka);
    text("REGON"_t, c.regon);
    text.computed("NIP"_t, [&c] { return daj_nip(c.nip()); });
    text("Nazwa banku"_t, c.bank);
    text("Numer konta bankowego"_t, c.konto);
    text("Numer telefonu"_t, c.tel);
    text("Numer teleksu"_t, c.telex);
    text("Numer fax-u"_t, c.fax);
    // Flags, dates and the discount go to the report directly, without a picker, because
    // PickedColumns accepts text fields and computed text.
    report.column("Pl`atnik VAT-u ?"_t, c.czy_vat);
    report.column("Kontrahent stal`y ?"_t, c.wybrany);
    text("Nr grupy"_t, c.grupa);
    text("Uwagi o kontrahencie"_t, c.uwagi);
    add_kind(report, c);
    text("Osoba uprawniona"_t, c.osoba);
    text("Numer"_t, c.numer);
    text("E-mail"_t, c.email);
    report.column("Data"_t, c.data);
    text("Uwagi 1"_t, c.uwagi1);
    text("Uwagi 2"_t, c.uwagi2);
    text("Pesel"_t, c.pesel);
    text("Nr dok. tox`samos`ci"_t, c.dow_os);
    report.column("Data wyd. dok. tox`samos`ci"_t, c.data_wyd);
    text("Organ wydaja`cy"_t, c.organ_wyd);

    text("(Adres do korespondencji) Miejscowos`c`"_t, c.kormiasto);
    text("(Adres do korespondencji) Ulica"_t, c.korulica);
    text("(Adres do korespondencji) Numer domu"_t, c.kornr_d);
    text("(Adres do korespondencji) Numer mieszkania"_t, c.kornr_m);
    text("(Adres do korespondencji) Kod pocztowy"_t, c.korkod, postal_picture);
    text("(Adres do korespondencji) Poczta"_t, c.korpoczta);
    text("(Adres do korespondencji) Skrytka pocztowa"_t, c.korskrytka);
    text("(Adres do korespondencji) Numer telefonu"_t, c.kortel);
    text("(Adres do korespondencji) Numer fax-u"_t, c.korfax);

    text("Grupa"_t, c.grupa);
    // A sum of percentages would have no meaning.
    report.column("Upust"_t, c.upust).not_totalled();
    // Starts at 1 because the main bank and account already have their columns above. With a count
    // of 4 this adds Bank1 to Bank3 and Konto1 to Konto3. It relies on `konto` having at least as
    // many elements as `bank`.
    for (int i = 1; i < c.bank.count; ++i) {
        text("Bank"_t + std::to_string(i), c.bank[i]);
        text("Konto"_t + std::to_string(i), c.konto[i]);
    }
    text.computed("NIP UE"_t, [&c] { return daj_nip_ue(c.nip()); });

    text("Operator ( wpr. kontrah. )"_t, c.operator_);
    report.column("Data wpr. kontrah."_t, c.data_wpr);
    text("Powo`d wpr. kontrah."_t, c.powod_wpr);
    // True when at least one of the six identifiers is filled. A further source of imports needs
    // an entry in this array as well as its own column below, or the two would disagree.
    report.column("Zaimportowany"_t, [&c] {
        const TextField* const identifiers[]{&c.id_wapro, &c.id_kamsoft, &c.id_subiekt, &c.id_optima, &c.id_jpkfa, &c.id_jpkvat};
        return std::ranges::any_of(identifiers, [](const TextField* identifier) { return !identifier->empty(); });
    });
    is_from("Zaimportowany z WAPRO"_t, c.id_wapro);
    is_from("Zaimportowany z KAMSOFT"_t, c.id_kamsoft);
    is_from("Zaimportowany z EDI++"_t, c.id_subiekt);
    is_from("Zaimportowany z OPTIMY"_t, c.id_optima);
    is_from("Zaimportowany z JPKFA"_t, c.id_jpkfa);
    is_from("Zaimportowany z JPKVAT"_t, c.id_jpkvat);
    text("Kod kraju kontrahenta"_t, c.kod_kraju);
    text("ID kontrahenta"_t, c.kontrahent);
}

}
