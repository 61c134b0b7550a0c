// Documents of every program become entries of the full-accounting journal.
//
//     do_efki({.operacja = "r", .kontrahent = contractor, .data_ksg = day, .amounts = SettlementAmounts{.wartosc = paid},
//              .roads = settlement_roads(), .czy_zapl = "s"});
#pragma once

#include "accounting/posting/posted_document.h"
#include "accounting/posting/quantities.h"
#include "platform/table/order.h"
#include "platform/text/date.h"

#include <functional>
#include <optional>

namespace dorva {

class Transaction;

enum class Side : char { debit = 'w', credit = 'm' }; // as journal lines store it; shown as "Wn" and "Ma"

struct ReadyLine {
    std::string konto; // as the chart stores it
    Side side;
    Money kwota;
    double procent = 100; // of the amount; 0 counts as 100
    std::string opis{};
};

// Where the lines of a document come from, behind the ready ones.
struct PostingRoads {
    bool by_schema = true;              // by a posting schema that suits the document
    bool to_settlement_account = false; // the gross amount, on the contractor's account
    bool by_hand = false;               // typed by the user; offered anyway when one of the others has posted nothing
};
PostingRoads settlement_roads(); // as the settings of the settlements say

struct PostedEvent {
    std::string opis{}, szczegol{}; // code of the event's description, and its detail
};

struct PostingRequest {
    std::string operacja; // the kind of document, see quantities.h
    std::string kontrahent{};
    std::string dokument{}, nr_dowodu{}; // symbol and number in the journal; blank ones are asked for
    Date data_ksg{};                     // posting date; empty: the working day
    std::string dok_zewn{}, nr_zewn{};   // the source document
    Date data_zewn{};
    std::string waluta{};     // blank: PLN
    Money wart_w_dew{};       // value in that currency
    std::string uwagi{};      // remarks; the document's own number, when it is posted under another
    PostingAmounts amounts{}; // in PLN
    // The document before a change of its name; its posting is removed. Without a date it has that of this request, and without a
    // contractor the contractor and the base document of this request.
    PostedDocument renamed_from{};
    Date former_day{};         // its day before, when only that has changed; empty: the posting date
    bool never_posted = false; // no posting is its own, whatever its name
    PostingRoads roads{};
    std::string czy_zapl{};         // a payment: "s" received, "z" made, "sz" either; only symbols of such payments are offered
    RecordNumber cash_document = 0; // of KASA_OBR; its symbol is proposed

    std::vector<ReadyLine> ready_lines{};      // lines that the caller has made itself
    bool only_ready_lines = false;             // no other road is taken
    std::function<void(Quantities&)> adjust{}; // may change the quantities and add more
    std::optional<Money> br_rozr{};            // for the settlement account in place of the gross amount; not in operation "r"

    std::string id_kurs{};                // the exchange rate used
    int kurs_walut = 0;                   // 1 buying, 2 selling, 3 mid rate
    std::optional<std::string> nr_ksef{}; // number in the e-invoice system

    std::optional<PostedEvent> event{}; // when it is given, the user does not choose one
    bool offer_source_number = false;   // the source document's number is proposed as the journal number
    bool quiet = false;                 // a refusal is told in the result, not on the screen

    // Joins the change that writes the first line. False, and nothing is posted: another station has posted or changed the
    // document since the user was asked.
    std::function<bool(Transaction&)> with_first_line{};
};

struct PostingResult {
    bool written = false;     // at least one line
    std::string rozr_konto{}; // the settlement account that took the gross amount
    PostedEvent event{};
    std::string refusal{}; // why a quiet request was refused
};

// Talks with the user, so it is never called inside a change.
PostingResult do_efki(const PostingRequest& request);

}
