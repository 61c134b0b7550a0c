// What the firm's records must hold, going by what the clerk has typed, chosen and been told. Nothing here knows the library.
#pragma once

#include <chrono>
#include <cstdint>
#include <list>
#include <optional>
#include <string>
#include <vector>

using Grosze = std::int64_t; // hundredths, of any currency
using Day = std::chrono::sys_days;

int year_of(Day day);
std::string text_of(Day day);                                         // "31.12.2024"
std::string text_of(Grosze amount);                                   // "-12.50"
Grosze amount_in(std::string_view text, std::string_view after = {}); // the first one, which may have blanks between its digits

void demand(bool holds, const std::string& fault); // throws

int euro_rate(Day day); // in grosze, another one every day
Grosze in_zloty(Grosze amount, const std::string& currency, Day day);

// What tells a document from all others.
struct Name {
    std::string contractor{}, symbol{}, number{};
    std::string base{}; // "Fa 1", of a correction
    std::string currency{};
    int year = 0;

    std::string text() const { return symbol + " " + number; }
    bool operator==(const Name&) const = default;
};

struct Payment {
    Day day;
    Grosze amount;
    int offset = 0; // the id of the offset that it is a part of
    Day came = day; // before it, when a prepayment was used for a later document
};

struct Document {
    enum Kind { invoice, correction, instalment, interest, note, offset };

    int id = 0;
    Kind kind = invoice;
    char side = 's'; // 's' receivable, 'z' payable
    std::string contractor{}, symbol{}, number{}, base{}, currency{};
    Day day{}, due{};
    Grosze value = 0, vat = 0;
    std::vector<Payment> payments{};
    bool has_lost_base = false; // a correction then waits for its invoice to be entered again

    Name name() const { return {contractor, symbol, number, base, currency, year_of(day)}; }
    bool is_charge() const { return kind == interest || kind == note; }
    Grosze unpaid(Day until = Day::max()) const; // the value less its own payments
    bool holds_offset() const;
    Grosze debit(Grosze amount) const { return side == 's' ? amount : -amount; }
};

Name series_of(const Document& document); // "9" for the instalment "9:02"; any other document's own name

struct Prepayment {
    char side;
    std::string contractor, currency;
    Day day;
    Grosze amount;
};

struct CashDocument {
    std::string place; // the short name of a cash desk or bank
    std::string contractor;
    Day day;
    Grosze amount, vat = 0; // a payout is negative
    bool is_settled = false;
    int pays = 0;              // the id of the document that was just picked for it
    std::string paid_symbol{}; // only documents of that symbol are offered

    std::string currency() const { return place.ends_with("EUR") ? "EUR" : "PLN"; }
};

struct Statement {
    enum State { at_the_bank, waiting, booked };
    Day from, to;
    Grosze opening, closing;
    std::vector<CashDocument> operations;
    State state = at_the_bank;
};

struct Model {
    // What the firm has chosen.
    bool corrections_count = true, posts_to_cash = true, posts_to_book = false, posts_to_journal = false;

    std::list<Document> documents;
    std::vector<Prepayment> prepayments;
    std::list<CashDocument> cash;
    std::vector<Statement> statements;
    bool was_changed = false; // a document was changed, deleted or entered again
    int last_id = 0;

    Document& add(Document document);
    void remove(int id); // an offset takes its parts along
    const Document* find(int id) const;
    Document* find(const Name& name);

    const Document* base_of(const Document& correction) const;
    std::vector<Document*> corrections_of(const Document& base);

    // Lowering corrections are set off against their invoice. How much of each depends on the order of events, unless the invoice
    // takes them all: otherwise nothing is said of one document, only of their sum.
    std::optional<Grosze> left_to_pay(const Document& document);
};
