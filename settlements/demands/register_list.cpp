/*
 * Selects, titles and prints the entries of the register of transfers and demands. print_register
 * sets up a report around one `entry` cursor; the columns and callbacks read whatever record that
 * cursor stands on. A demand keeps its documents as text in its memo, so DemandLines unpacks them
 * into a temporary table when the report asks for the details of an entry. tytulem reads the same
 * memo to make a title for a demand that has none.
 */
#include "settlements/demands/register_list.h"

#include "cashbank/transfers/register_entry.h"
#include "contractors/contractor_fields.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "settlements/demands/demanded_documents.h"
#include "suite/parameters.h"
#include "suite/side.h"

namespace dorva {

namespace {

using table::Przelwez;

// The documents of registered demands, as records that a report can walk.
struct DemandLines : Table {
    DemandLines() : Table{"tymczas", Home::temporary} {}

    TextField entry{this, "entry", 10}; // record number of the demand
    TextField dokument{this, "dokument", 34};
    MoneyField wartosc{this, "wartosc"};
    MoneyField kwota{this, "kwota"};
    TextField waluta{this, "waluta", 3};
    DateField d_dok{this, "d_dok"};
    DateField d_plat{this, "d_plat"};

    Order by_entry{this, 1, "entry", {entry, waluta, dokument}};

    // Unpacks the memo on the first call for a demand and afterwards finds the lines already
    // there, so that going through the report again does not double them. A demand with a title of
    // its own gets no lines here, and its range is empty unless some exist.
    Range of(const Przelwez& demand)
    {
        // The record number ties the lines to their demand. It leads the key of by_entry, so it is
        // enough for both the search and the range.
        const std::string number = std::to_string(demand.number());
        if (demand.tytulem.empty() && !by_entry.seek(number))
            for (const DemandedDocument& document : DemandMemo::read(demand.opis()).documents) {
                append();
                entry = number;
                dokument = document.name();
                wartosc = document.wartosc;
                kwota = document.kwota;
                waluta = document.waluta;
                d_dok = document.d_dok;
                d_plat = document.d_plat;
            }
        return by_entry.range(number);
    }
};

// ".E23": the kind, then a digit for the side and for whether the list is of one contractor.
std::string layouts_key(const RegisterPart& part)
{
    // Transfers get 1 for one contractor and 2 for all, whatever the side. Demands get 1 and 2 for
    // the receivables and payables of one contractor, 3 and 4 for those of all: ".E23" is kind 2,
    // receivables, all contractors.
    const int all = part.kontrahent.empty(), payables = part.oper_kier != side::receivable;
    return ".E" + part.co + str(part.co == registered::transfer ? 1 + all : 1 + payables + 2 * all);
}

std::string list_title(const RegisterPart& part)
{
    // Transfers are titled as payables without a look at the side.
    if (part.co == registered::transfer)
        return "Przelewy-zobowia`zania."_t;
    const std::string what = part.co == registered::demand            ? "faktury"
                             : part.co == registered::interest_demand ? "odsetki"
                                                                      : "noty";
    return "Wezwania (" + what + ")-" + (part.oper_kier == side::receivable ? "nalex`nos`ci."_t : "zobowia`zania."_t);
}

}

Range RegisterPart::entries(Przelwez& cursor) const
{
    // The two orders take their keys in different sequence: the contractor comes before the kind
    // in the second one.
    return kontrahent.empty() ? cursor.by_kind_and_date.range(p_przds, p_zkld, co, oper_kier)
                              : cursor.by_contractor_and_date.range(p_przds, p_zkld, kontrahent, co, oper_kier);
}

std::string tytulem(const Przelwez& entry)
{
    // A stored title wins. Only plain demands are titled from the memo; another kind without a
    // title gives empty text.
    if (!entry.tytulem.empty() || entry.co() != registered::demand)
        return trim(entry.tytulem());
    // The parts are trimmed here, unlike in name(), which keeps the padding: "Fa  12/2024" becomes
    // "Fa 12/2024". A memo without documents gives an empty title.
    Lines names;
    for (const DemandedDocument& document : DemandMemo::read(entry.opis()).documents)
        names.push_back(trim(document.dokument) + " " + trim(document.nr_dowodu));
    return names.empty() ? "" : "Wezwanie za dok.: " + join(names, ", ");
}

std::string skr_tytulem(const Przelwez& entry)
{
    // Wrapping at 56 leaves room for the four characters of " ...", which makes 60 when the title
    // has more lines.
    const Lines lines = wrap(tytulem(entry), 56);
    return fit(lines.empty() ? "" : rtrim(lines.front()) + (lines.size() > 1 ? " ..." : ""), 60);
}

void print_register(const RegisterPart& part)
{
    const bool of_all = part.kontrahent.empty();
    Przelwez entry;
    table::Kontrahe contractor;
    DemandLines lines;
    // Moves `contractor` to the one of the current entry, so it has to run before a contractor
    // column is read.
    const auto find_contractor = [&] { return contractor.by_number.seek(p_przds, entry.kontrahent); };

    std::string title = list_title(part);
    if (!of_all && contractor.by_number.seek(p_przds, part.kontrahent))
        title += " Kontrahent: " + trim(contractor.skrot());
    Report report{layouts_key(part), {title, "P: " + p_nazwa_p(), "Z: " + p_nazwa_z()}};
    report.order("Daty", [&] { return part.entries(entry); });
    report.totals_by([&] { return entry.waluta(); });
    report.caption([&] { return entry.data().text() + " " + entry.operator_(); });
    report.list([&](Browse& list) {
        list.column("Data", entry.data);
        list.column("Wartos`c`"_t, entry.wartosc);
        list.column("Waluta", entry.waluta);
        if (of_all)
            list.column("Skro`t i nazwa kontrahenta"_t,
                        [&] { return find_contractor() ? contractor.skrot() + " " + first(contractor.nazwa(), 57) : ""; });
    });

    // The headings of the columns that are handed to report.print at the end. Columns added with
    // report.column alone are known to the report but not named in this list.
    Lines printed;
    const auto print = [&](Text heading, auto&& value) {
        report.column(heading, value);
        printed.emplace_back(heading);
    };
    print("Data"_t, entry.data);
    print("Wartos`c`"_t, entry.wartosc);
    print("Waluta"_t, entry.waluta);
    print("Tytul`em, skro`t"_t, [&] { return skr_tytulem(entry); });
    report.column("Tytul`em"_t, [&] { return fit(tytulem(entry), 120); });
    report.column("Operator", entry.operator_);
    if (of_all) {
        report.related(find_contractor);
        Dod_dan_kontrah(report, contractor);
        // This column is added by Dod_dan_kontrah, so the text has to match the heading used
        // there.
        printed.emplace_back("Skro`t kontrahenta"_t);
    }
    report.column("Rozdzielna pl`atnos`c` (split payment)"_t, entry.split_pay);
    report.column("Kwota podatku", entry.kw_podatku);
    if (of_all && part.co == registered::demand) {
        // `lines` is declared above and lives until report.print returns, because the details and
        // the columns below refer to it.
        report.details([&] { return lines.of(entry); });
        print("Symbol i numer dok."_t, lines.dokument);
        report.column("Wartos`c` dokumentu"_t, lines.wartosc);
        print("Kw. do zapl`aty"_t, lines.kwota);
        report.column("Waluta dok."_t, lines.waluta);
        report.column("D. dokumentu"_t, lines.d_dok);
        report.column("D. pl`at. za dok."_t, lines.d_plat);
    }
    report.print(printed);
}

}
