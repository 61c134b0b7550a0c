/*
 * Finds which records of the current enterprise name a contractor, across twelve differently keyed
 * tables. Every table is reduced to shelves, which are functions that take a contractor's number
 * and return the range of its records. Where an order contains the contractor, shelves are built
 * on that order; otherwise a temporary order is sorted. They are built when first needed and again
 * once the table's count of changes differs. The quick question stops at the first shelf with a
 * record, while the listing walks all of them into a temporary table for screen and print.
 */
#include "contractors/contractor_documents.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/fk_konta.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/kontrdok.h"
#include "tables/naglowek.h"
#include "tables/platnosc.h"
#include "tables/przeds.h"
#include "tables/przelwez.h"
#include "tables/rozrach.h"
#include "tables/st_srodk.h"
#include "tables/vivuvu.h"
#include "tables/wyc_b_po.h"
#include "tables/zest_sam.h"

#include <algorithm>
#include <utility>

namespace dorva {

namespace {

// A run of a table's keys in which the records of each contractor lie together; it gives those of one contractor.
using Shelf = std::function<Range(std::string_view contractor)>;
using Shelves = std::vector<Shelf>;

// For an order whose key has the fields `before` ahead of the contractor: one shelf for each combination of their values, such
// as each establishment and side.
template <class... Before> std::function<Shelves()> by(Order& order, const Before&... before)
{
    // The result is a recipe that runs later, once per rebuild, and holds references to the order
    // and its fields, so the table must outlive it. With two establishments and two sides it finds
    // up to four shelves. With no fields ahead of the contractor the first jump passes the whole
    // enterprise, and one shelf remains.
    return [&] {
        Shelves shelves;
        Range all = order.range(p_przds);
        for (bool found = all.first(); found; found = all.next()) {
            // The values are copied into the shelf, because the cursor moves on to other
            // combinations while the fields stay the same objects.
            shelves.push_back([&order, ... values = before()](std::string_view contractor) {
                return order.range(p_przds, values..., contractor);
            });
            // Jumps to the last record with the current combination, so that the next step of
            // `all` lands on the first record of the following one. The records between are not
            // read, which keeps this quick on large tables.
            order.seek_last(p_przds, before...);
            all.go(order.table().number());
        }
        return shelves;
    };
}

// A table without an order by contractor is sorted once, into a single shelf.
std::function<Shelves()> sorted(Order& order, const TextField& contractor)
{
    return [&] {
        // Records without a contractor are left out of the sort, since no search for a contractor
        // concerns them.
        const Range records = order.range(p_przds).where([&] { return !contractor.empty(); });
        // The shelf is the sole owner of the temporary order once this function returns. It is
        // shared because std::function needs something that can be copied, which makes copies of a
        // shelf use one order.
        const auto own = std::make_shared<TemporaryOrder>(records, [&] { return contractor(); });
        return Shelves{[own](std::string_view sought) { return own->range(sought); }};
    };
}

// A table whose records name contractors.
struct Books {
    Table& table;
    std::function<Shelves()> find_shelves;
    const DateField* date;           // null when the table has none
    const TextField* symbol;         // of the document, null when the table has none
    const TextField* number;         // of the document; only demands for payment have none
    std::function<void()> related{}; // positions the other table that holds symbol and number
    std::optional<Shelves> found{};
    std::uint64_t found_at = 0; // the table's count of changes

    // The returned reference holds until the next rebuild.
    const Shelves& shelves()
    {
        // The exchange comes first so that the new count is recorded on every call. The test of
        // `found` covers the first call, when the table's count may still be 0 like found_at. If
        // the count then goes from 0 to 5, the shelves are built once more and kept while it stays
        // 5.
        if (const std::uint64_t now = table.changes(); std::exchange(found_at, now) != now || !found)
            found = find_shelves();
        return *found;
    }
    bool refer_to(std::string_view contractor)
    {
        return std::ranges::any_of(shelves(), [&](const Shelf& shelf) { return !shelf(contractor).empty(); });
    }
};

void print_list(const table::Kontrdok& documents, const table::Kontrahe& contractor)
{
    // Printing walks a copy, so the list on the screen keeps its own cursor.
    table::Kontrdok printed{documents};
    const TableFrame frame{{5, 8, 4, 4, 10, 25}};
    print_out({}, [&](PrintJob& job) {
        job.title = {"Wykaz dokumento`w wystawionych przez kontrahenta: "_t + contractor.skrot(), "", frame.top(),
                     frame.row({"L.p.", "Baza", "Zak.", "Dok.", "Data", "Numer dokumentu"}), frame.rule()};
        job.footer = {frame.bottom(), closing_line()};
        for (Range all = printed.all(); all.next();)
            job.line(frame.row({str(printed.number(), 5), printed.alias(), printed.zaklad(), printed.dokument(),
                                printed.data_dok().text(), printed.nr()}));
    });
}

}

// The tables are declared before `books` because its entries take references and pointers to their
// members; members are initialised in the order of declaration. The same links mean that the
// object must not be copied or moved, which its place behind a unique_ptr suits.
struct ContractorDocuments::AllBooks {
    table::Naglowek naglowek;
    table::Rozrach rozrach;
    table::Platnosc platnosc;
    table::Vivuvu vivuvu;
    table::ZestSam zest_sam;
    table::KasaObr kasa_obr;
    table::Przelwez przelwez;
    table::FkKonta fk_konta;
    table::StSrodk st_srodk;
    table::FkPoz fk_poz;
    table::FkNagl fk_nagl;
    table::WycBPo wyc_b_po;
    table::Przeds przeds;

    // The order of entries decides which table first_table names and how the listing is grouped.
    // The fields passed to `by` must be those ahead of the contractor in that order's key, in the
    // same sequence. fk_nagl has no entry of its own: it only supplies symbol and number for
    // fk_poz.
    Books books[12]{
        {naglowek, by(naglowek.by_contractor_and_date, naglowek.zaklad), &naglowek.data_dok, &naglowek.dokument,
         &naglowek.nr_dowodu},
        {rozrach, by(rozrach.by_contractor_and_number, rozrach.zaklad), &rozrach.data_dok, &rozrach.dokument, &rozrach.nr_dowodu},
        {platnosc, by(platnosc.by_contractor_and_number, platnosc.zaklad, platnosc.oper_kier), &platnosc.data_zapl,
         &platnosc.dokument, &platnosc.nr_dowodu},
        {vivuvu, by(vivuvu.by_contractor), &vivuvu.data, &vivuvu.dokument, &vivuvu.nr_dowodu},
        {zest_sam, sorted(zest_sam.by_vehicle_and_date, zest_sam.kontrahent), &zest_sam.data, &zest_sam.dokument,
         &zest_sam.nr_dowodu},
        {kasa_obr, by(kasa_obr.by_contractor_and_date, kasa_obr.zaklad, kasa_obr.typ, kasa_obr.numer_ks), &kasa_obr.data_ksg,
         &kasa_obr.dokument, &kasa_obr.nr_dowodu},
        {przelwez, by(przelwez.by_contractor_and_date, przelwez.zaklad), &przelwez.data, nullptr, nullptr},
        {fk_konta, by(fk_konta.by_contractor, fk_konta.zaklad, fk_konta.rok, fk_konta.rozrach), &fk_konta.data_akt, nullptr,
         &fk_konta.konto},
        {st_srodk, sorted(st_srodk.by_number, st_srodk.kontrahent), &st_srodk.data_wpr, nullptr, &st_srodk.numer_in},
        {fk_poz, sorted(fk_poz.by_reference, fk_poz.kontrahent), &fk_poz.data_ksg, &fk_nagl.dokument, &fk_nagl.nr_dowodu,
         [&] { fk_nagl.by_reference.seek(p_przds, fk_poz.zaklad, fk_poz.odnosnik); }},
        {wyc_b_po, sorted(wyc_b_po.by_statement_and_line, wyc_b_po.kontrahent), &wyc_b_po.data_ksg, nullptr, &wyc_b_po.numer},
        {przeds, sorted(przeds.by_number, przeds.knt_odwrob), nullptr, nullptr, &przeds.skrot}, // of the reverse charge
    };
};

ContractorDocuments::ContractorDocuments() : all_{std::make_unique<AllBooks>()} {}

// Defined here, where AllBooks is complete, because the unique_ptr needs its full type to delete
// it.
ContractorDocuments::~ContractorDocuments() = default;

std::optional<std::string> ContractorDocuments::first_table(const table::Kontrahe& contractor)
{
    // Shelves of later tables are not even built once a table with a record is found, so a used
    // contractor is usually answered sooner than a free one.
    for (Books& books : all_->books)
        if (books.refer_to(contractor.kontrahent()))
            return std::string{books.table.name()};
    return {};
}

void ContractorDocuments::daj_k_doki(const table::Kontrahe& contractor)
{
    table::Kontrdok documents;
    for (Books& books : all_->books)
        for (const Shelf& shelf : books.shelves())
            for (Range records = shelf(contractor.kontrahent()); records.next();) {
                // Has to come before symbol and number are read. For fk_poz both pointers lead
                // into fk_nagl, which would otherwise still stand on the header of an earlier
                // line.
                if (books.related)
                    books.related();
                documents.append();
                documents.alias = books.table.name();
                // Looked up by name because not every table needs to have an establishment;
                // without one the column stays as the append left it.
                if (const Field* establishment = books.table.field("zaklad"))
                    documents.zaklad = establishment->as_text();
                documents.dokument = books.symbol ? (*books.symbol)() : "";
                documents.data_dok = books.date ? (*books.date)() : Date{};
                documents.nr = books.number ? trim((*books.number)()) : "Wezwanie do zapl`aty"_t; // the journal aligns right
            }
    if (documents.count() == 0)
        return message("Brak dokumneto`w dla kontrahenta"_t);

    Browse list{documents};
    list.column("Baza", documents.alias);
    list.column("Zakl`ad"_t, documents.zaklad);
    list.column("Dokument", documents.dokument);
    list.column("Data", documents.data_dok);
    list.column("Numer", documents.nr);
    list.show(documents.all());
    Screen screen{list, "Wykaz dokumneto`w, na kto`rych wystapil` kontrahent"_t, "F6-Wydruk,Esc/Ctrl_W-Koniec przegla`dania"_t};
    screen.on({key::f6}, [&] { print_list(documents, contractor); });
    screen.may_leave(leave_screen);
    screen.run();
}

}
