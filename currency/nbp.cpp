/*
 * Fetches a currency's dealing rates and middle rates from the bank's service and joins them by
 * day into entries for the register. odcz_kur_nbp turns the form's choices into the service's
 * wording of days and passes it to sciag_k_nbp, which calls fetch once for each of the two tables.
 * fetch sends the request, and read turns the XML into a Series or shows why it can't. A failure
 * travels up as an empty optional after its message, so callers just stop. add_missing then writes
 * what came.
 */
#include "currency/nbp.h"

#include "currency/currencies.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/http.h"
#include "suite/ask.h"
#include "tables/waluty.h"
#include "xml/document.h"

#include <algorithm>

namespace dorva {

namespace {

// A table that the service publishes, and what messages say of it first.
struct Published {
    std::string_view letter;
    // Element names in the order in which read stores their numbers. sciag_k_nbp relies on it: for
    // the dealing table, place 0 becomes the buying rate and place 1 the selling rate.
    std::vector<std::string_view> values;
    Lines nothing_found, no_answer, bad_answer;
};
const Published dealing{"C", {"Bid", "Ask"}, {}, {}, {}};
const Published middle{"A",
                       {"Mid"},
                       {"Odczyt kurdo`w s`rednich NBP."_t},
                       {"Odczyt kurdo`w s`rednich."_t},
                       {"Odczyt  danych z pliku XML kurso`w s`rednich."_t}};

struct Quote {
    Date day;
    std::vector<double> values;
};
struct Series {
    std::string currency;
    std::vector<Quote> quotes;
};

constexpr Text nothing = "Nie znaleziono danych!"_t, unreadable = "Bl`a`d odczytu danych z serwera NBP!"_t;

// Returns nullopt so that a function with an optional result can show its reason and give up in
// one return statement. The lines of `more` come below those of the table.
std::nullopt_t refuse(Lines lines, const Lines& more)
{
    lines.insert(lines.end(), more.begin(), more.end());
    message(lines);
    return std::nullopt;
}

// Chooses the message by status: 404 means that no data was found, and the body is searched for a
// known text only at 400. A status of 500, or a 400 with another body, ends in the general
// message.
std::nullopt_t refuse(const Published& table, const HttpAnswer& answer)
{
    const auto says = [&](std::string_view text) { return answer.status == 400 && answer.body.find(text) != answer.body.npos; };
    if (answer.status == 404)
        return refuse(table.nothing_found, {nothing});
    return refuse(table.no_answer, {says("Bad Request")          ? "Bl`e`dne x`a`danie dla serwera NBP!"_t
                                    : says("Przekroczony limit") ? "Przekroczony limit zwracanych danych z serwera NBP!"_t
                                                                 : unreadable});
}

std::optional<Series> read(const Published& table, const std::string& answer)
{
    TXml xml;
    const bool is_xml = xml.ReadString(answer);
    // Compares addresses, so `table` must be the `middle` object itself, not a copy of it.
    if (is_xml && &table == &middle)
        xml.SaveFile("", "NBPSred.xml"); // for programs outside the suite
    // Each ChildNode that succeeds moves down a level, so Code has to be read before the step into
    // Rates.
    const auto code = xml.ChildNode("ExchangeRatesSeries") ? xml.GetContent("Code") : std::nullopt;
    if (!code || code->size() != 3 || !xml.ChildNode("Rates"))
        return refuse(table.no_answer, {unreadable});

    Series series{*code, {}};
    // Counts from 1, as the error message shows the number to the user. ParentNode climbs back to
    // Rates after each entry; without it the next search would begin inside the Rate just read.
    for (int number = 1; xml.ChildNode("Rate", number); xml.ParentNode(), ++number) {
        const auto missing = [&](std::string_view field) {
            return refuse(table.bad_answer, {"Bl`a`d odczytu zawartosci pola <"_t + std::string{field} + "> ",
                                             "We`zel` <Rate> nr "_t + std::to_string(number)});
        };
        Quote quote{*xml.dajWartosc<Date>("EffectiveDate"), {}};
        if (quote.day.empty())
            return missing("EffectiveDate");
        for (const std::string_view value : table.values) {
            quote.values.push_back(*xml.dajWartosc<double>(value));
            // Written as a negation so that NaN is refused together with 0 and negative numbers.
            if (!(quote.values.back() > 0))
                return missing(value);
        }
        series.quotes.push_back(std::move(quote));
    }
    // A series that is returned has at least one quote. sciag_kursy takes the front one without a
    // check and depends on this.
    if (series.quotes.empty())
        return refuse(table.nothing_found, {nothing});
    return series;
}

std::optional<Series> fetch(const Published& table, std::string_view currency, std::string_view days)
{
    // Letter C, currency EUR and days "last/10" end the address with C/EUR/last/10/.
    const std::string address = nbp_address() + "/api/exchangerates/rates/" + std::string{table.letter} + "/" +
                                std::string{currency} + "/" + std::string{days} + "/";
    // The notice lives inside the lambda, so it is gone before read or refuse can show a message.
    const HttpAnswer answer = [&] {
        const Notice notice{"odczyt kurso`w waluty..."_t};
        return http_get(address, "application/xml", nbp_seconds());
    }();
    return answer.status == 200 ? read(table, answer.body) : refuse(table, answer);
}

}

std::optional<std::vector<RateEntry>> sciag_k_nbp(std::string_view currency, std::string_view days)
{
    const Lines differ{"Wielkos`ci tablic kurso`w s`rednich i tablic kurso`w zakupu"_t, "i sprzedax`y sa` niezgodne!"_t};
    const auto dealt = fetch(dealing, currency, days);
    // The second request is made only when the first succeeded, so the user gets one message for
    // one failure.
    const auto mean = dealt ? fetch(middle, currency, days) : std::nullopt;
    if (!mean)
        return {};
    // Equal sizes don't prove equal days. Days 1, 2, 3 against 1, 2, 4 pass here, and the search
    // in the loop below then fails on day 3.
    if (dealt->quotes.size() != mean->quotes.size())
        return refuse(differ, {});
    if (dealt->currency != mean->currency)
        return refuse({"Kody walut dla tablic kurso`w s`rednich i tablic kurso`w"_t, "zakupu i sprzedax`y sa` niezgodne!"_t}, {});

    std::vector<RateEntry> rates;
    for (const Quote& quote : dealt->quotes) {
        const auto same_day = std::ranges::find(mean->quotes, quote.day, &Quote::day);
        if (same_day == mean->quotes.end())
            return refuse(differ, {});
        RateEntry rate{{.currency = dealt->currency,
                        .day = quote.day,
                        .buy = quote.values[0],
                        .sell = quote.values[1],
                        .middle = same_day->values[0]}};
        // Entries are dated with the day of the quote in place of the default, which is the day of
        // the download.
        rate.entered = quote.day;
        rates.push_back(std::move(rate));
    }
    return rates;
}

void odcz_kur_nbp(table::Waluty& record)
{
    // The numbers follow the order of the labels in the choice field below, beginning with 1. A
    // new label needs its constant in the same place.
    enum { today = 1, last, chosen_day, period };
    std::string currency = "   ";
    int span = today, count = 1;
    Date day = Date::today(), from = day, to = day;

    const auto is_served = [](Date date) {
        return date >= Date{2002, 1, 2} || refuse({"NBP udoste`pnia kursy od 02.01.2002 !"_t});
    };
    Form form{{7, 10, 12, 70}, "Odczyt kurso`w walut NBP przez internet"_t, "F2-Lista,Ctrl_W-S`cia`gnie`cie,Esc-Rezygnacja"_t};
    form.field(9, 14, "Symbol waluty: ", currency)
        .picture("!!!")
        .leave([&] { return ok_slo_wal(currency, CurrencyField::foreign); })
        .on(key::f2, [&] { currency = pick_currency(currency).value_or(currency); });
    form.choice(10, 14, "Zakres s`cia`ganych danych: "_t, span,
                {"Z dnia biex`a`cego"_t, "Ostatnie dane", "Z wybranego dnia", "Okres od dnia..do dnia"});
    // The fields on row 11 share the space, and `span` decides which of them are visible.
    form.field(11, 14, "Liczba ostatnich danych do s`cia`gnie`cia: "_t, count)
        .picture("99")
        .visible([&] { return span == last; })
        .leave([&] { return (count >= 1 && count <= 93) || refuse({"Mox`na s`cia`gna`c` od 1 do 93 ostatnich danych !"_t}); });
    form.field(11, 14, "Data: ", day).visible([&] { return span == chosen_day; }).leave([&] { return is_served(day); });
    form.field(11, 14, "Data pocza`tkowa: "_t, from).visible([&] { return span == period; }).leave([&] {
        return is_served(from);
    });
    form.field(11, 43, "data kon`cowa: "_t, to).visible([&] { return span == period; }).leave([&] { return is_served(to); });
    form.abandon(leave_form);
    form.accept([&] {
        if (!ok_slo_wal(currency, CurrencyField::foreign) || !ask("Chcesz s`cia`gna`c` kursy NBP?"_t))
            return false;
        // Equal dates pass and mean a single day. The cursor is sent to the later date by the
        // address of its variable.
        if (span == period && from > to) {
            form.go_to(&to);
            return refuse({"Data kon`cowa nie mox`e byc` wczes`niejsza"_t, "nix` data pocza`tkowa!"_t});
        }
        return true;
    });
    if (form.run() == key::esc)
        return;

    // A count of 10 gives "last/10"; a period gives both dates with a slash between them. The last
    // branch is the single chosen day.
    const std::string days = span == today    ? "today"
                             : span == last   ? "last/" + std::to_string(count)
                             : span == period ? data2iso(from) + "/" + data2iso(to)
                                              : data2iso(day);
    if (const auto rates = sciag_k_nbp(currency, days))
        add_missing(record, *rates);
}

}
