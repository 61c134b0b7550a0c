/*
 * Looks through every enterprise for the documents that name one exchange rate and lists those
 * whose kind of rate has changed. dajZmDoki stops at once when nothing is marked in the status;
 * otherwise a RateReport first searches and then shows. The search gathers rows from five document
 * tables into one work table, found_, and notes in unread_ the enterprises that raised a
 * TableError. The list on the screen and the printout both read found_, so they can only follow a
 * finished search, and both are accompanied by the warning when unread_ is not empty.
 */
#include "currency/changed_rates.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/errors.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "tables/dokiwal.h"
#include "tables/fk_nagl.h"
#include "tables/naglowek.h"
#include "tables/przeds.h"
#include "tables/vat.h"
#include "tables/vivuvu.h"
#include "tables/vizivor.h"
#include "tables/waluty.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

// Whether the documents that were converted with this kind of rate (1 buying, 2 selling, 3 mid) are to be listed.
bool is_affected(const table::Waluty& rate, int kind)
{
    // Each position of the status stands for one kind, so kind 2 reads the second character: "010"
    // lists a document converted at the selling rate and passes over kinds 1 and 3. Kind 0 has no
    // position; the test kind > 0 keeps the index from going below zero, and such a document is
    // listed only for "111".
    return rate.status() == "111" || (kind > 0 && part(rate.status(), static_cast<std::size_t>(kind - 1), 1) == "1");
}

// Adds the documents of one enterprise to `found`. Throws a TableError when one of its tables cannot be read.
void search_enterprise(const std::string& przeds, const table::Waluty& rate, table::Dokiwal& found)
{
    const std::string folder = folder_of_enterprise(przeds);
    table::Zaklad establishment{folder};
    table::Naglowek sale{folder};
    table::Vat vat{folder};
    table::Vivuvu book{folder};
    table::FkNagl journal{folder};
    table::Vizivor flat_rate{folder};

    // A row takes the fields that the document has under the same names; `complete` adds the others.
    const auto search = [&](std::string_view module, auto& document, const std::function<void()>& complete = {}) {
        // The range reads the establishment afresh at each call, so it covers the one on which the
        // outer loop stands. The same steps serve all five tables because each has an index
        // by_exchange_rate with the same key and a field kurs_walut.
        for (Range all = document.by_exchange_rate.range(przeds, establishment.zaklad, rate.id_kurs); all.next();) {
            if (!is_affected(rate, document.kurs_walut()))
                continue;
            found.append();
            found.modul = module;
            found.kurs_walut = document.kurs_walut;
            // Fields are matched by name and copied as text, so the document's table may lack one
            // of them. What it lacks stays as the append left it, unless `complete` fills it in
            // afterwards.
            for (Field* field : {&found.przeds, &found.zaklad, &found.dokument, &found.nr_dowodu})
                if (const Field* source = document.field(field->name()))
                    field->from_text(source->as_text());
            if (complete)
                complete();
        }
    };
    // The outer pass goes over the establishments of the enterprise, and all five searches are
    // done for one before the next is reached.
    for (Range all = establishment.by_symbol.range(przeds); all.next();) {
        search("SPRZEDAZ", sale, [&] {
            found.do_vat = sale.do_vat;
            found.do_fk = sale.do_fk;
            found.lp = sale.lp;
        });
        // A VAT entry takes its document symbol from the sale that it refers to, or an empty one
        // when no such sale is found. The seek moves the cursor of `sale`, which does no harm here
        // because the pass over the sales of this establishment has ended.
        search("VAT", vat,
               [&] { found.dokument = sale.by_reference.seek(przeds, vat.zaklad, vat.odnosnik) ? sale.dokument() : ""; });
        search("VIVUVU", book);
        search("FK", journal);
        // This table keeps the number under another name, so the copying by name cannot bring it
        // over.
        search("VIZIVOR", flat_rate, [&] { found.nr_dowodu = flat_rate.nr_dow_spr; });
    }
}

std::string rate_text(const table::RateField& rate)
{
    // The number of decimals depends on the size of the rate. An empty rate is formatted with the
    // decimals that belong to 1.
    return str(rate(), 12, table::rate_decimals(rate.empty() ? 1 : rate()));
}

std::string yes_if(const WholeField& flag)
{
    // The blanks are as wide as "Tak", which keeps the column aligned.
    return flag() == 1 ? "Tak" : "   ";
}

// The journal may store its numbers right-aligned, where a narrow column would show only blanks.
std::string number_of(const table::Dokiwal& row)
{
    // Trimming and then filling up to the old width moves the number to the left without changing
    // the length of the text.
    return fit(trim(row.nr_dowodu()), row.nr_dowodu().size());
}

// The name of the kind of rate that the document used.
std::string wysw_kurs(const table::Dokiwal& row)
{
    constexpr Text names[]{"brak"_t, "zakupu"_t, "sprzedax`y"_t, "s`redni"_t};
    // A value outside 1 to 3 is turned into 0 and gives "brak", so a damaged or empty field cannot
    // index past the four names.
    return names[row.kurs_walut() >= 1 && row.kurs_walut() <= 3 ? row.kurs_walut() : 0];
}

class RateReport {
public:
    // The report works on its own detached copy of the rate, so it does not depend on where the
    // caller's table stands while the search and the list are running.
    explicit RateReport(const table::Waluty& rate) : rate_{detached(rate)} {}
    bool search(); // false when the user has interrupted it
    void show();

private:
    bool is_of_nbp() const { return rate_.kurs_nbp() == "T"; }
    Lines warning() const;
    void report_nothing_found() const;
    void browse();
    Lines heading() const;
    void print() const;

    const table::Waluty rate_;
    table::Dokiwal found_;
    Lines unread_; // enterprises whose tables could not be opened
};

bool RateReport::search()
{
    table::Przeds enterprise;
    // Without the table of enterprises there is nothing to go through, so the report ends here in
    // the same way as after an interruption.
    if (!open_tables({&enterprise}))
        return false;
    Progress progress{"szukanie dokumento`w ze zmienionym kursem..."_t};
    Range all = enterprise.by_number.range();
    for (std::size_t done = 0, total = all.count(); all.next(); ++done) {
        const std::string name = trim(enterprise.przeds()) + " (" + trim(enterprise.skrot()) + ')';
        progress.show(done, total, "Przedsie`biorstwo: "_t + name);
        if (progress.interrupted())
            return false;
        // A failure in one enterprise is noted and the search goes on with the next. Rows added
        // before the error remain in found_, so an enterprise named in the warning may still have
        // documents in the list.
        try {
            search_enterprise(enterprise.przeds(), rate_, found_);
        } catch (const TableError&) {
            unread_.push_back(name);
        }
    }
    return true;
}

Lines RateReport::warning() const
{
    if (unread_.empty())
        return {};
    Lines lines = wrap(join(unread_, ", "), 70);
    lines.insert(lines.begin(), "Raport jest niepel`ny ! Nie mox`na otworzyc` baz przedsie`biorstw:"_t);
    return lines;
}

void RateReport::show()
{
    // The warning comes first, so that the user knows the list is incomplete before reading it.
    // That nothing was found is said only when every enterprise could be read; otherwise it would
    // be a claim about tables nobody has looked into.
    if (!unread_.empty())
        message(warning());
    if (found_.count() > 0)
        browse();
    else if (unread_.empty())
        report_nothing_found();
}

void RateReport::report_nothing_found() const
{
    message({"Waluta: " + rate_.waluta() + ", data waluty: " + rate_.data_wal().text() + ", " +
                 (is_of_nbp() ? "kurs NBP" : "Bank: " + trim(rate_.bank())),
             fit("Data aktualizacji: " + rate_.data_akt().text(), 51), "Kurs zakupu:    " + rate_text(rate_.kurs_wal_z),
             "Kurs sprzedax`y: "_t + rate_text(rate_.kurs_wal_s), "Kurs s`redni:    "_t + rate_text(rate_.kurs_sred), "",
             "Brak w systemie dokumento`w wykorzystuja`cych kus waluty !"_t});
}

void RateReport::browse()
{
    Browse list{found_};
    list.column("Przeds.", found_.przeds);
    list.column("Zakl`ad"_t, found_.zaklad);
    list.column("Modul`"_t, found_.modul);
    list.column("Dok.", found_.dokument);
    list.column("Nr dokumentu", [this] { return number_of(found_); });
    list.column("VAT", [this] { return yes_if(found_.do_vat); });
    list.column("L.p.", found_.lp);
    list.column("FK", [this] { return yes_if(found_.do_fk); });
    list.column("Kurs", [this] { return fit(wysw_kurs(found_), 9); });
    found_.leave();
    list.show(found_.by_module_and_number.range());

    Screen screen{list, "Raport dotycza`cy dokumento`w ze zmieniona` waluta`"_t, "F6-Wydruk,Esc/Ctrl+W-Koniec przegla`dania"_t};
    screen.on({key::f6}, [this] {
        if (confirm(true, "Wydrukowac` raport ?"_t))
            print();
    });
    screen.may_leave(leave_screen).run();
}

Lines RateReport::heading() const
{
    Lines lines{"Wykaz dokumento`w, kto`re nalex`y przeedytowac`"_t, "w zwia`zku ze zmianami kursu waluty."_t, "",
                "Waluta: " + rate_.waluta() + (is_of_nbp() ? ", kurs NBP" : "") + ", data waluty: " + rate_.data_wal().text() +
                    ", data aktualizacji: " + rate_.data_akt().text()};
    if (!is_of_nbp() && !rate_.bank.empty())
        lines.push_back("Bank: " + rate_.bank());
    lines.push_back("Kurs zakupu: " + rate_text(rate_.kurs_wal_z) + ", kurs sprzedax`y: "_t + rate_text(rate_.kurs_wal_s) +
                    ", kurs s`redni: "_t + rate_text(rate_.kurs_sred));
    std::ranges::copy(warning(), std::back_inserter(lines));
    lines.emplace_back();
    return lines;
}

void RateReport::print() const
{
    print_out({}, [this](PrintJob& job) {
        // The nine widths belong to the nine columns of the heading and of job.line below, in the
        // same order. A new column has to be added in all three places.
        const TableFrame columns{{7, 6, 8, 4, 25, 3, 5, 3, 9}, 0};
        job.title = heading();
        job.title.insert(job.title.end(),
                         {columns.top(),
                          columns.row({"Przeds.", "Zakl`ad"_t, fit_centre("Modul`"_t, 8), "Dok.", fit_centre("Nr dokumentu", 25),
                                       "VAT", " L.p.", " FK", fit_centre("Kurs", 9)}),
                          columns.rule()});
        job.footer = {columns.bottom(), closing_line()};
        // The printout walks through the rows with a record of its own, because found_ is still
        // serving the list on the screen from which F6 was pressed.
        table::Dokiwal row{found_};
        for (Range all = row.by_module_and_number.range(); all.next();)
            job.line(columns.row({row.przeds(), row.zaklad(), row.modul(), row.dokument(), number_of(row), yes_if(row.do_vat),
                                  str(row.lp(), 5), yes_if(row.do_fk), wysw_kurs(row)}));
    });
}

}

void dajZmDoki(const table::Waluty& rate)
{
    if (rate.status.empty())
        return message({"Brak zmian kursu walutowego."_t, "Raport nie be`dzie generowany !"_t});
    // The report lives only for this call, and an interrupted search shows nothing, not even the
    // rows found so far.
    RateReport report{rate};
    if (report.search())
        report.show();
}

}
