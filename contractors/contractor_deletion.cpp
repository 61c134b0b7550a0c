#include "contractors/contractor_form.h"
#include "contractors/contractor_lists.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "records/archive.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "tables/fk_konta.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/kasa_obr.h"
#include "tables/kontrdok.h"
#include "tables/naglowek.h"
#include "tables/platnosc.h"
#include "tables/przelwez.h"
#include "tables/rozrach.h"
#include "tables/st_srodk.h"
#include "tables/vivuvu.h"
#include "tables/zest_sam.h"

#include <algorithm>

namespace dorva {

namespace {

// Where a table keeps the records of each contractor together.
using Shelf = std::function<Range(std::string_view contractor)>;
using Shelves = std::vector<Shelf>;

// An order that names the contractor behind these fields: a shelf for all the values that they have, whatever establishment,
// side, register or year.
template <class... Before> std::function<Shelves()> by(Order& order, const Before&... before)
{
    return [&] {
        Shelves shelves;
        Range all = order.range(p_przds);
        for (bool found = all.first(); found; found = all.next()) {
            shelves.push_back([&order, ... values = before()](std::string_view contractor) {
                return order.range(p_przds, values..., contractor);
            });
            order.seek_last(p_przds, before...);
            all.go(order.table().number());
        }
        return shelves;
    };
}

// A table without such an order is sorted once.
std::function<Shelves()> sorted(Order& order, const TextField& contractor)
{
    return [&] {
        const Range records = order.range(p_przds).where([&] { return !contractor.empty(); });
        const auto own = std::make_shared<TemporaryOrder>(records, [&] { return contractor(); });
        return Shelves{[own](std::string_view sought) { return own->range(sought); }};
    };
}

// A table whose records name contractors.
struct Books {
    Table& table;
    std::function<Shelves()> find_shelves;
    const DateField& date;
    const TextField* symbol;         // of the document, null when the table has none
    const TextField* number;         // the same; only demands have none
    std::function<void()> related{}; // puts the cursor in place from which they come
    std::optional<Shelves> found{};

    const Shelves& shelves() { return found ? *found : found.emplace(find_shelves()); }
    bool hold(std::string_view contractor)
    {
        return std::ranges::any_of(shelves(), [&](const Shelf& shelf) { return !shelf(contractor).empty(); });
    }
};

struct AllBooks {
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

    Books books[10]{
        {naglowek, by(naglowek.by_contractor_and_date, naglowek.zaklad), naglowek.data_dok, &naglowek.dokument,
         &naglowek.nr_dowodu},
        {rozrach, by(rozrach.by_contractor_and_number, rozrach.zaklad), rozrach.data_dok, &rozrach.dokument, &rozrach.nr_dowodu},
        {platnosc, by(platnosc.by_contractor_and_number, platnosc.zaklad, platnosc.oper_kier), platnosc.data_zapl,
         &platnosc.dokument, &platnosc.nr_dowodu},
        {vivuvu, by(vivuvu.by_contractor), vivuvu.data, &vivuvu.dokument, &vivuvu.nr_dowodu},
        {zest_sam, sorted(zest_sam.by_vehicle_and_date, zest_sam.kontrahent), zest_sam.data, &zest_sam.dokument,
         &zest_sam.nr_dowodu},
        {kasa_obr, by(kasa_obr.by_contractor_and_date, kasa_obr.zaklad, kasa_obr.typ, kasa_obr.numer_ks), kasa_obr.data_ksg,
         &kasa_obr.dokument, &kasa_obr.nr_dowodu},
        {przelwez, by(przelwez.by_contractor_and_date, przelwez.zaklad), przelwez.data, nullptr, nullptr},
        {fk_konta, by(fk_konta.by_contractor, fk_konta.zaklad, fk_konta.rok, fk_konta.rozrach), fk_konta.data_akt, nullptr,
         &fk_konta.konto},
        {st_srodk, sorted(st_srodk.by_number, st_srodk.kontrahent), st_srodk.data_wpr, nullptr, &st_srodk.numer_in},
        {fk_poz, sorted(fk_poz.by_reference, fk_poz.kontrahent), fk_poz.data_ksg, &fk_nagl.dokument, &fk_nagl.nr_dowodu,
         [&] { fk_nagl.by_reference.seek(p_przds, fk_poz.zaklad, fk_poz.odnosnik); }},
    };

    // The table that holds a contractor, null when none does.
    const Books* holder(std::string_view contractor)
    {
        const auto found = std::ranges::find_if(books, [&](Books& table) { return table.hold(contractor); });
        return found == std::end(books) ? nullptr : found;
    }
};

void print(const table::Kontrdok& documents)
{
    table::Kontrdok printed{documents};
    const TableFrame frame{{5, 8, 4, 4, 10, 25}};
    print_out({}, [&](PrintJob& job) {
        job.title = {"Wykaz dokumento`w wystawionych przez kontrahenta: "_t + kontrahe.skrot(), "", frame.top(),
                     frame.row({"L.p.", "Baza", "Zak.", "Dok.", "Data", "Numer dokumentu"}), frame.rule()};
        job.footer = {frame.bottom(), closing_line()};
        for (Range all = printed.all(); all.next();)
            job.line(frame.row({str(printed.number(), 5), printed.alias(), printed.zaklad(), printed.dokument(),
                                printed.data_dok().text(), printed.nr()}));
    });
}

void daj_k_doki(AllBooks& all, std::string_view contractor)
{
    table::Kontrdok documents;
    for (Books& books : all.books)
        for (const Shelf& shelf : books.shelves())
            for (Range held = shelf(contractor); held.next();) {
                if (books.related)
                    books.related();
                documents.append();
                documents.alias = books.table.name();
                documents.zaklad = books.table.field("zaklad")->as_text();
                documents.dokument = books.symbol ? (*books.symbol)() : "";
                documents.data_dok = books.date;
                documents.nr = books.number ? (*books.number)() : "Wezwanie do zapl`aty"_t;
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
    screen.on({key::f6}, [&] { print(documents); });
    screen.may_leave(leave_screen);
    screen.run();
}

// With his earlier states. False: he could not be locked.
bool erase(table::Kontrahe& contractor, Refused refused)
{
    const std::string remark = contractor.skrot() + " Nr " + contractor.kontrahent() + " Przeds: " + p_przds();
    Transaction change;
    if (!change.lock(contractor, refused) || !del_archiw(contractor))
        return false;
    change.erase(contractor);
    const bool erased = change.commit();
    if (erased)
        log_operation(1208, remark);
    return erased;
}

}

bool del_kontrah()
{
    const Reservation reserved{kontrahe};
    if (!reserved)
        return false;
    AllBooks books;
    const auto find_holder = [&] {
        const Notice notice{"usuwanie wybranego kontrahenta ..."};
        return books.holder(kontrahe.kontrahent());
    };
    if (const Books* holder = find_holder()) {
        if (confirm(true, "Chcesz zobaczyc` pel`na` liste` dokumento`w?"_t,
                    {"Znaleziono dokumenty, na kto`rych wyste`puje kontrahent"_t}))
            daj_k_doki(books, kontrahe.kontrahent());
        message({"Kontrahent wyste`puje w bazie \""_t + std::string{holder->table.name()} + ".DBF\" .",
                 "Usunie`cie nie jest mox`liwe  !"_t});
        return false;
    }
    const bool erased = erase(kontrahe, Refused::asks);
    message("Kontrahent " + std::string{erased ? "" : "nie "} + "zostal` usunie`ty !"_t);
    return erased;
}

void All_del_kontrah(std::string_view kind)
{
    const Reservation reserved{kontrahe};
    if (!reserved)
        return;
    AllBooks books;
    table::Kontrahe contractor{kontrahe};
    const auto try_to_erase = [&]() -> std::string {
        if (books.holder(contractor.kontrahent()))
            return "wykorzystany";
        if (contractor.podrzedny() >= 3)
            return "nadrze`dny KSeF"_t;
        if (!contractor.knt_glow.empty())
            return "podrze`dny KSeF"_t;
        return erase(contractor, Refused::silent) ? "usunie`ty"_t : "bl`a`d blokady"_t;
    };

    const TableFrame frame{{6, contractor.skrot.width(), 34, 15}}; // fits on the screen
    Lines rows;
    std::size_t erased = 0;
    {
        Progress progress{"usuwanie kontrahento`w ..."_t};
        Range contractors = contractor_orders[0].range(contractor, kind);
        const std::size_t total = contractors.count();
        for (std::size_t done = 0; contractors.next() && !progress.interrupted(); progress.show(++done, total)) {
            if (contractor.kontrahent() == no_contractor)
                continue;
            const std::string skrot = contractor.skrot(), name = contractor.nazwa(), outcome = try_to_erase();
            rows.push_back(frame.row({str(rows.size() + 1, 6), skrot, name, outcome}));
            erased += contractor.deleted();
        }
    }

    const std::string whose = kind.empty() ? "" : " " + std::string{names_of(kind).genitive};
    const std::string count = str(erased) + " kontrahento`w"_t;
    message("Usunie`to "_t + count + whose + " !");
    print_out({.device = PrintTarget::Device::screen}, [&](PrintJob& job) {
        job.title = {"Przebieg kasowania kontrahento`w"_t + whose + ":", frame.top(),
                     frame.row({"Lp", "Skro`t"_t, "Nazwa kontrahenta", "Status kasow."}), frame.rule()};
        job.footer = {frame.bottom(), closing_line()};
        for (const std::string& row : rows)
            job.line(row);
        job.lines({frame.rule(), frame.row({"", "", "Usunie`to: "_t + count, ""})});
    });
}

}
