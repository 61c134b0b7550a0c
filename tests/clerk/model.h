// What the firm's records must hold, going by what the clerk has typed, chosen and been told. Nothing here knows the library.
#pragma once

#include <chrono>
#include <cstdint>
#include <list>
#include <map>
#include <optional>
#include <set>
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
Grosze at_rate(Grosze amount, int rate);
Grosze in_zloty(Grosze amount, const std::string& currency, Day day);
inline constexpr double yearly_interest = 36.5; // per cent, which is a thousandth a day

// What tells a document from all others.
struct Name {
    std::string contractor{}, symbol{}, number{};
    std::string base{}; // "Fa 1", of a correction or an interest document
    std::string currency{};
    int year = 0;

    std::string text() const { return symbol + " " + number; }
    auto operator<=>(const Name&) const = default;
};

// The clerk gives each entry and each posting a running number as its description, by which the checks find it again.
using Tag = int;

struct Payment {
    Day day;
    Grosze amount;
    int offset = 0;  // the id of the offset that it is a part of
    Day came = day;  // before it, when a prepayment was used for a later document
    Grosze gain = 0; // its exchange difference
    Tag posting = 0; // if it has one of its own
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
    std::vector<int> charges{}; // the ids of its interest documents and notes
    bool has_lost_base = false; // a correction then waits for its invoice to be entered again
    bool is_in_book = false;    // under this or an earlier name
    bool was_redated = false;   // after it was charged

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
    Tag posting = 0;
};

struct BookEntry {
    enum Kind { document, exchange_difference, paid_interest };
    Kind kind;
    Name name; // without a base and a currency
    Day day;
    Grosze amount;
    int owner = 0;   // the id of that document
    Grosze gain = 0; // an exchange difference, negative when it is a loss

    bool operator==(const BookEntry&) const = default;
};

struct Posting {
    std::string contractor;
    Grosze debit; // on his account, in zloty
    Grosze in_euro = 0;
    int document = 0; // its id; 0 for a payment, an offset or a difference
    Name name{};      // of that document when it was sent
    Name paid{};      // the document whose exchange difference it is

    // What becomes of it when another posting is made.
    enum Fate { stays, may_cancel, may_go, goes } fate = stays; // may_cancel: only together with its opposite

    Grosze amount() const { return in_euro != 0 ? in_euro : debit; }
};

Posting posting_of(const std::string& contractor, Grosze debit, const std::string& currency, Day day);
Posting posting_of(const Document& document);
void make_way(const std::vector<Posting*>& left_over, const Posting& made); // one of them may be replaced

struct CashDocument {
    std::string place; // the short name of a cash desk or bank
    std::string contractor;
    Day day;
    Grosze amount, vat = 0; // a payout is negative
    bool is_settled = false, is_posted = false;
    int pays = 0;              // the id of the document that was just picked for it
    std::string paid_symbol{}; // only documents of that symbol are offered
    std::string paid{};        // "Fa 1", as the cash document has it

    std::string currency() const { return place.ends_with("EUR") ? "EUR" : "PLN"; }
};

struct Statement {
    enum State { at_the_bank, waiting, booked };
    Day from, to;
    Grosze opening, closing;
    std::vector<CashDocument> operations;
    State state = at_the_bank;
};

// The money that one action has brought into the settlements.
struct Sum {
    Grosze amount = 0;
    std::optional<Grosze> vat{}; // none: the clerk was never shown it
};

struct Model {
    // What the firm has chosen.
    bool corrections_count = true, payments_lower_interest = true;
    bool posts_to_cash = true, posts_to_book = false, posts_to_journal = false;

    std::list<Document> documents;
    std::vector<Prepayment> prepayments;
    std::map<Tag, BookEntry> book;
    std::map<Tag, Posting> journal;
    std::map<Name, Grosze> posted_gains; // exchange differences in the journal, by their document
    std::list<CashDocument> cash;
    std::vector<Statement> statements;
    std::optional<Sum> paid;  // by the last action
    bool was_cleared = false; // settled documents may have left the register in this step
    int last_id = 0;

    Document& add(Document document);
    void orphan_corrections(const Document& base);
    void hand_on_corrections(const Document& base, const Name& renamed);
    void remove(int id); // an offset takes its parts along
    const Document* find(int id) const;
    Document* find(const Name& name);

    const Document* base_of(const Document& correction) const;
    std::vector<Document*> corrections_of(const Document& base);

    // Lowering corrections are set off against their invoice. How much of each depends on the order of events, unless the invoice
    // takes them all: otherwise nothing is said of one document, only of their sum.
    std::optional<Grosze> left_to_pay(const Document& document);

    // A raising correction counts in the interest on all of its invoice when it is not younger than the due day.
    std::vector<Document*> raising_when_due(const Document& invoice);

    // What a deleted document has left gives way to the first posting of a new one, which may have another number and the same
    // amount. That of a correction or of interest may also have the same base.
    Posting::Fate fate_of_left_over(const Posting& left, const Posting& made, bool replaces_its_own) const;
    // Those of deleted payments, and what may be taken for them.
    std::vector<Posting*> postings_without_payment();
    // Takes out the postings that were replaced. Those that are known by their amount may have been taken for each other.
    void drop_replaced(const std::set<Tag>& stored);

    Grosze booked_under(Name name, bool only_documents) const;
    void rename_booked(Name former, const Document& document); // unless another document has the former name, too
    bool is_booked_for_another(const Document& typed) const;   // for a contractor who has no such document any more

    // A charge names its invoice without the year, and the days that it covers tell namesakes apart only as long as they stand.
    bool may_lose_charges(const Document& invoice) const;

    // Interest, in thousandths of a grosz.
    Grosze interest_on_all(Document& invoice, Day day, const std::vector<int>& apart); // less corrections that are charged apart
    Grosze interest_on_payment(Document& invoice, const Payment& payment);             // the latest; less what was charged before
};
