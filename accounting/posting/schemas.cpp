/*
 * Sends the amounts of one document to the journal along the lines of a posting schema.
 * post_by_schema first lets choose_schema settle on a schema, which leaves the `schema` object
 * standing on the chosen record; send_lines then reads that record to find its lines. A line holds
 * only the number of an amount, so the Quantities passed in must be the list for the request's
 * operation. JournalDocument takes the lines one by one and can refuse, which is checked once the
 * sending has ended.
 */
#include "accounting/posting/schemas.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/books.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "tables/fk_s_nag.h"
#include "tables/fk_s_poz.h"

namespace dorva {

namespace {

// The five values come from the record that `schema` stands on, so it must be on one already. The
// range moves `line`, which callers then read.
Range lines_of(const table::FkSNag& schema, table::FkSPoz& line)
{
    return line.by_reference.range(schema.przeds, schema.zaklad, schema.rok, schema.operacja, schema.odnosnik);
}

// One without name and value when the line's number is not in the list.
Quantity quantity_of(const table::FkSPoz& line, const Quantities& quantities)
{
    // Numbers count from 1: "1" gives quantities[0], while "0", or "9" with a list of eight, gives
    // an empty Quantity. The comparison is signed so that a negative number fails it too.
    const auto number = static_cast<std::ptrdiff_t>(number_from(line.zmienna()));
    return number >= 1 && number <= std::ssize(quantities) ? quantities[static_cast<std::size_t>(number - 1)] : Quantity{};
}

void show_lines(const table::FkSNag& schema, const Quantities& quantities)
{
    table::FkSPoz line;
    Browse list{line};
    list.column("Wielkos`c` do ksie`gowania"_t, [&] { return fit(trim(quantity_of(line, quantities).name), 40); });
    list.column("Nr konta"_t, [&] { return Zwroc_konto(line.konto()); });
    list.column("Strona"_t, line.strona);
    // A percentage of 0 is only displayed as 100; send_lines passes the stored 0 on as it is.
    list.column("Procent"_t, [&] { return line.procent() == 0 ? 100 : line.procent(); }).picture("9999.99");
    list.column("Opis pozycji schematu"_t, line.opis);
    list.show(lines_of(schema, line));
    Screen screen{list, "Schemat: " + trim(schema.nazwa()), "Esc/Ctrl_W-Wyjs`cie"_t};
    screen.when_empty([] { message("W wybranym schemacie ksie`gowania brak pozycji !"_t); });
    screen.run();
}

// A document type that has schemas of its own is offered only those.
bool choose_schema(table::FkSNag& schema, std::string_view year, const PostingRequest& request, const Quantities& quantities,
                   bool contractor_line_follows)
{
    // Schemas for "w" are kept under "p". Both operations have StockAmounts, so a line's number
    // means the same amount for either.
    const std::string operation = request.operacja == "w" ? "p" : request.operacja;
    Range own = schema.by_document_type_and_name.range(p_przds, books_keeper(), year, operation, request.dokument);
    const std::size_t own_count = own.count();
    Range offered = own_count ? own : schema.by_name.range(p_przds, books_keeper(), year, operation);
    // Besides testing for an empty range, first() puts `schema` on a record, which the return
    // without a screen below relies on.
    if (!offered.first()) {
        Lines told{"Brak zdefiniowanych schemato`w przesyl`o`w."_t, "Definicji dokonujemy w programie FK"_t,
                   "w opcji PARAMETRY -> PRZESYL`O`W DO FK."_t};
        if (!contractor_line_follows)
            told.insert(told.end(), {"", "Dane nie zostal`y przesl`ane do FK !"_t});
        return refuse(told);
    }
    // Only a lone schema of the document type is taken unasked. A lone one from the general list
    // still opens the screen.
    if (own_count == 1)
        return true;

    Browse list{schema};
    list.column("Nazwa schematu ksg."_t + (own_count ? " (" + request.dokument + ")" : ""), schema.nazwa);
    list.show(offered, "Wg nazwy schematu"_t);
    Screen screen{list, "Schematy"_t, "Enter/Ctrl_W-Wybo`r,F4-Przegla`d pozycji schematu,Esc-Rezygnacja"_t};
    screen.on({key::f4}, [&] { show_lines(schema, quantities); });
    screen.on({key::ctrl_f5}, [&] { edit_memo(schema.opis, "Nazwa schematu: " + trim(schema.nazwa())); });
    return screen.ends_on({key::enter}).run() != key::esc && schema.at_record();
}

// An interruption is kept apart from `nothing` because only the latter is explained to the user as
// a fault of the schema.
enum class Sent { nothing, lines, interrupted };

Sent send_lines(JournalDocument& document, const table::FkSNag& schema, const Quantities& quantities)
{
    Progress progress{"przesyl` danych do FK ..."_t};
    Sent sent = Sent::nothing;
    table::FkSPoz line;
    Range lines = lines_of(schema, line);
    // Progress is counted in the loop's step, so lines skipped by `continue` count too: four lines
    // with two zero amounts still end at 4 of 4.
    for (std::size_t done = 0, all = lines.count(); lines.next(); progress.show(++done, all)) {
        if (progress.interrupted())
            return Sent::interrupted;
        const Quantity quantity = quantity_of(line, quantities);
        // This also passes over lines whose number is not in the list.
        if (quantity.value == zero_zl)
            continue;
        // Text that does not begin with "w" or "W", empty text included, means credit.
        const Side side = lower(first(line.strona(), 1)) == "w" ? Side::debit : Side::credit;
        // The whole amount goes in with the percentage beside it; nothing is multiplied here.
        const auto posted = document.post(
            {{line.konto(), side, quantity.value, line.procent(), line.opis()}, JournalLine::Source::schema, quantity.name});
        if (posted == JournalDocument::Posted::given_up)
            break;
        if (posted == JournalDocument::Posted::written)
            sent = Sent::lines;
    }
    return sent;
}

}

bool post_by_schema(JournalDocument& document, const PostingRequest& request, const Quantities& quantities,
                    bool contractor_line_follows)
{
    table::FkSNag schema;
    if (!choose_schema(schema, document.year(), request, quantities, contractor_line_follows))
        return false;
    const Sent sent = send_lines(document, schema, quantities);
    // This comes before the test for nothing sent, whose message would give the user a wrong
    // reason after an interruption or a refusal.
    if (sent == Sent::interrupted || document.refusal())
        return false;
    if (sent == Sent::nothing)
        return refuse({"Dane nie zostal`y przesl`ane do FK z powodu bl`e`dnego"_t,
                       "okres`lenia danych w schemacie ksie`gowania."_t, "", "Wartos`ci danych ze schematu sa` ro`wne zeru !"_t});
    // A quiet request drops only this report; the refusals above are still shown.
    if (!request.quiet)
        report_success(
            {"Dane zgodnie z wybranym schematem o nazwie:"_t, "'" + trim(schema.nazwa()) + "'", "zostal`y przesl`ane do FK !"_t});
    return true;
}

}
