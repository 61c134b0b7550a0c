/*
 * Downloads exchange rates from a local server that hands out prepared HTTP replies in the order
 * of the requests. A download asks for table C with buying and selling rates first, then for table
 * A with the means, and joins the two. dealt and mean make the entries, series puts them into a
 * document and answer adds the HTTP header. Nbp::use has to point nbp_address at the server before
 * a test calls sciag_k_nbp, the form of one rate or odcz_kur_nbp.
 */
#include "currency/nbp.h"

#include "currency/rate_form.h"
#include "tests/currency/rates.h"
#include "tests/support/server.h"
#include "xml/document.h"

using namespace dorva;

namespace {

const Date monday{2024, 5, 13}, tuesday{2024, 5, 14};

std::string answer(std::string_view status, std::string_view body)
{
    // The length is that of the whole body, so a reply cut short afterwards can be recognised as
    // incomplete.
    return "HTTP/1.1 " + std::string{status} + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           std::string{body};
}

std::string series(std::string_view rates, std::string_view code = "EUR")
{
    // The Table element says C for the means too. The tests tell the tables apart by the order of
    // the requests.
    return answer("200 OK",
                  "<?xml version=\"1.0\" encoding=\"utf-8\"?><ExchangeRatesSeries><Table>C</Table><Currency>euro</Currency>"
                  "<Code>" +
                      std::string{code} + "</Code><Rates>" + std::string{rates} + "</Rates></ExchangeRatesSeries>");
}

// Both rates are texts, so that a case can send an empty value.
std::string dealt(Date day, std::string_view bid, std::string_view ask)
{
    return "<Rate><No>1</No><EffectiveDate>" + data2iso(day) + "</EffectiveDate><Bid>" + std::string{bid} + "</Bid><Ask>" +
           std::string{ask} + "</Ask></Rate>";
}

std::string mean(Date day, std::string_view mid)
{
    return "<Rate><EffectiveDate>" + data2iso(day) + "</EffectiveDate><Mid>" + std::string{mid} + "</Mid></Rate>";
}

struct Nbp : Rates {
    void use(const Server& server)
    {
        nbp_address = "http://" + server.host;
        nbp_seconds = 1;
    }
};

TEST_F(Nbp, JoinsBothTablesByDay)
{
    // The means come in the opposite order of days, so joining by position would give Monday
    // 4.2777.
    const Server server{{series(dealt(monday, "4.2256", "4.3110") + dealt(tuesday, "4.2300", "4.3154")),
                         series(mean(tuesday, "4.2777") + mean(monday, "4.2683"))},
                        std::chrono::milliseconds{200}};
    use(server);
    const auto rates = sciag_k_nbp("EUR", "2024-05-13/2024-05-14");
    ASSERT_TRUE(rates);
    ASSERT_EQ(rates->size(), 2u);
    const RateEntry& first = rates->front();
    EXPECT_EQ(first.currency, "EUR");
    EXPECT_EQ(first.day, monday);
    EXPECT_EQ(first.buy, 4.2256);
    EXPECT_EQ(first.sell, 4.3110);
    EXPECT_EQ(first.middle, 4.2683);
    EXPECT_TRUE(server.requests[0].starts_with("GET /api/exchangerates/rates/C/EUR/2024-05-13/2024-05-14/ HTTP"));
    EXPECT_TRUE(server.requests[1].starts_with("GET /api/exchangerates/rates/A/EUR/2024-05-13/2024-05-14/ HTTP"));
    EXPECT_TRUE(file_exists("NBPSred.xml"));
}

TEST_F(Nbp, FillsTheFormOfOneRate)
{
    p_query = 1;
    const Server server{{series(dealt(monday, "4.2256", "4.3110")), series(mean(monday, "4.2600"))}};
    use(server);
    console.press({key::f2, key::enter, key::enter, key::enter, key::enter, key::enter, key::ctrl_w}); // past the middle rate
    EXPECT_TRUE(zapis_wal("EUR", monday, true));
    table::Waluty stored;
    ASSERT_TRUE(stored.go(1));
    EXPECT_EQ(stored.kurs_wal_z(), 4.2256);
    // The mean of 4.2256 and 4.3110 is 4.2683, so 4.26 shows that passing the field did not
    // recalculate it.
    EXPECT_EQ(stored.kurs_sred(), 4.26) << "the bank's, not the mean of the two others";
}

TEST_F(Nbp, TellsWhyThereAreNoNewRates)
{
    const std::string rate = dealt(monday, "4.2", "4.3"), good = series(rate);
    // half loses its last 50 characters while its header still promises the full length.
    const std::string unreadable{"Bl`a`d odczytu danych z serwera NBP!"_t}, half = good.substr(0, good.size() - 50);
    const std::string differ{"Wielkos`ci tablic kurso`w s`rednich i tablic kurso`w zakupu\ni sprzedax`y sa` niezgodne!"_t};
    // One answer fails the first request, two let it succeed and spoil the means. A 400 is told
    // apart by its text, so the limit gets its own message and an empty text counts as unreadable,
    // as does Bad Request under a 503. A faulty value is reported with the number of its entry, 2
    // for the empty Tuesday bid. Tables disagree both when their lengths differ, 1 against 2, and
    // when a single day does, Monday against Tuesday.
    const struct {
        std::vector<std::string> answers;
        std::string message;
    } cases[]{
        {{answer("404 Not Found", "404 NotFound")}, "Nie znaleziono danych!"},
        {{answer("400 Bad Request", "400 Bad Request - Wrong date")}, "Bl`e`dne x`a`danie dla serwera NBP!"_t},
        {{answer("400 BadRequest", "Przekroczony limit 367 dni")}, "Przekroczony limit zwracanych danych z serwera NBP!"_t},
        {{answer("400 BadRequest", "")}, unreadable},
        {{answer("503 Service Unavailable", "Bad Request")}, unreadable},
        {{""}, unreadable},
        {{half}, unreadable},
        {{Server::silence}, unreadable},
        {{answer("200 OK", "<html><body>Log in</body></html>")}, unreadable},
        {{answer("200 OK", "\xFF\xFE rubbish <<")}, unreadable},
        {{series("")}, "Nie znaleziono danych!"},
        {{series(rate, "")}, unreadable},
        {{series(rate + dealt(tuesday, "", "4.3"))}, "Bl`a`d odczytu zawartosci pola <Bid> \nWe`zel` <Rate> nr 2"_t},
        {{good, answer("404 Not Found", "")}, "Odczyt kurdo`w s`rednich NBP.\nNie znaleziono danych!"_t},
        {{good, half}, "Odczyt kurdo`w s`rednich.\n"_t + unreadable},
        {{good, series(mean(monday, "none"))},
         "Odczyt  danych z pliku XML kurso`w s`rednich.\nBl`a`d odczytu zawartosci pola <Mid> \nWe`zel` <Rate> nr 1"_t},
        {{good, series(mean(monday, "4.25") + mean(tuesday, "4.25"))}, differ},
        {{good, series(mean(tuesday, "4.25"))}, differ},
        {{good, series(mean(monday, "4.25"), "USD")},
         "Kody walut dla tablic kurso`w s`rednich i tablic kurso`w\nzakupu i sprzedax`y sa` niezgodne!"_t},
    };
    add("EUR", monday - 1, 4.2);
    table::Waluty record;
    for (const auto& [answers, message] : cases) {
        const Server server{answers};
        use(server);
        console.type("EUR").press({key::ctrl_w, key::enter, key::enter});
        odcz_kur_nbp(record);
        EXPECT_EQ(console.messages().back(), message);
        EXPECT_EQ(record.count(), 1u) << "the stored rates stay as they were";
    }
    EXPECT_TRUE(console.finished());
}

TEST_F(Nbp, AddsTheRatesThatAreMissing)
{
    // Monday is already stored at 4.2, so of the two days sent only Tuesday may be added.
    add("EUR", monday, 4.2);
    const Server server{{series(dealt(monday, "4.2256", "4.3110") + dealt(tuesday, "4.2300", "4.3154")),
                         series(mean(monday, "4.2683") + mean(tuesday, "4.2777"))}};
    use(server);
    // Right picks the choice of the latest rates, and the 2 typed next ends up in the request.
    console.type("EUR").press({key::enter, key::right, key::enter}).type("2").press({key::enter, key::enter});
    table::Waluty record;
    odcz_kur_nbp(record);
    EXPECT_TRUE(server.requests[0].starts_with("GET /api/exchangerates/rates/C/EUR/last/2/ HTTP"));
    // The record is left standing on the rate that was added.
    EXPECT_EQ(record.id_kurs(), "     2");
    EXPECT_EQ(record.data_wal(), tuesday);
    EXPECT_EQ(record.data_akt(), tuesday);
    EXPECT_EQ(record.kurs_sred(), 4.2777);
    EXPECT_EQ(record.bank(), fit("NBP", 25));
    EXPECT_EQ(record.count(), 2u);
    record.by_number.seek("     1");
    EXPECT_EQ(record.kurs_sred(), 4.2) << "what is there stays";
    EXPECT_TRUE(console.finished());
}

}
