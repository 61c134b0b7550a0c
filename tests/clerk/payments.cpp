// Payments, prepayments and offsets, and the dialogues that follow a payment.
#include "tests/clerk/actions.h"

#include "settlements/offsets/offset_form.h"
#include "settlements/payments/payment_screen.h"

#include <algorithm>

using std::chrono::days;
using Front = Clerk::Front;

namespace {

constexpr const char *about_rest = "Do rozdysponowania pozostała kwota", *about_order = "polecenie przelewu",
                     *about_interest = "Czy naliczać odsetki", *rates_form = "Kurs waluty wg dnia",
                     *amount_field = "Kwota  zapłacona:";

std::string kind_of_payment(const Document& document)
{
    return document.kind == Document::interest ? "Odsetki"
           : document.kind != Document::note   ? "Zerazad"
           : document.currency == "PLN"        ? "Noty ods - PLN"
                                               : "Noty ods - dewizy";
}

// One sum of money on its way to documents and prepayments.
class Allocation {
public:
    // Money that the clerk types, beginning with this document.
    Allocation(Work& work, const Document& first, Day day)
        : work_{work}, side_{first.side}, contractor_{first.contractor}, currency_{first.currency}, day_{day}
    {
    }

    // The money of a cash document.
    Allocation(Work& work, CashDocument& cash)
        : work_{work}, side_{cash.amount > 0 ? 's' : 'z'}, contractor_{cash.contractor}, currency_{cash.currency()},
          day_{cash.day}, cash_{&cash}, is_split_{cash.vat != 0}, sum_{Sum{std::abs(cash.amount), std::abs(cash.vat)}}
    {
    }

    void open(bool is_split);
    std::vector<Document*> payable(const std::string& kind);
    void pay(std::vector<Document*> documents, std::optional<Grosze> amount = {});
    void pay_in_advance();
    void transfer(Document& document);
    void finish();

private:
    Grosze rest() const { return sum_ ? sum_->amount - stored_ : 0; }
    std::vector<Part> mark(const std::vector<Document*>& documents);
    void pay_marked(const std::vector<Document*>& documents);
    bool pay_one(Document& document, std::optional<Grosze> amount);
    void type_amount(Grosze owed, std::optional<Grosze> amount);
    void order_transfer(std::vector<Part>& parts, bool may_change);
    void save(const std::vector<Part>& parts, bool are_marked);
    void follow_difference(const Part& part);
    bool deal_with_rest();

    Work& work_;
    Clerk& clerk_ = work_.clerk;
    Model& model_ = work_.model;
    const char side_;
    const std::string contractor_, currency_;
    const Day day_;
    CashDocument* const cash_ = nullptr;
    bool is_split_ = false;
    std::optional<Sum> sum_{}; // as soon as it is known
    Grosze stored_ = 0;
    bool is_rest_given_up_ = false;
};

void Allocation::open(bool is_split)
{
    is_split_ = is_split;
    work_.open([side = std::string{side_}] { dorva::zaplata(side); }, day_);
    clerk_.fill("Kontrahent:", contractor_);
    if (is_split)
        clerk_.go_to("Rozdzielona").press(key::space);
    clerk_.accept();
}

std::vector<Document*> Allocation::payable(const std::string& kind)
{
    return work_.documents([&](const Document& each) {
        return each.side == side_ && each.contractor == contractor_ && each.currency == currency_ && each.day <= day_ &&
               kind_of_payment(each) == kind && model_.left_to_pay(each) > 0;
    });
}

// From the menu of the kinds on. Several documents are marked.
void Allocation::pay(std::vector<Document*> documents, std::optional<Grosze> amount)
{
    const std::string kind = kind_of_payment(*documents.front());
    clerk_.choose(kind);
    if (clerk_.sees("Chcesz zbiorczo"))
        clerk_.choose(documents.size() > 1 ? "Tak" : "Nie");
    if (clerk_.front() != Front::list)
        return demand(model_.left_to_pay(*documents.front()).value_or(0) == 0, "no document is offered");
    if (documents.size() > 1)
        pay_marked(documents);
    else if (!pay_one(*documents.front(), amount))
        return;

    while (deal_with_rest()) {
        documents = payable(kind);
        if (documents.empty() || work_.sometimes(10))
            return;
        clerk_.press(key::f2);
        if (documents.size() > 1 && !is_split_ && work_.sometimes(50))
            pay_marked({documents[0], documents[1]});
        else if (!pay_one(*documents.front(), {}))
            return;
        ++work_.done["pay a further document"];
    }
}

// Each with all that it has to pay, in the order of the list.
std::vector<Part> Allocation::mark(const std::vector<Document*>& documents)
{
    std::vector<Part> parts;
    for (Document* document : documents) {
        parts.push_back({document, amount_in(work_.point_at(*document).at(3))});
        clerk_.press(key::ins);
    }
    std::ranges::sort(parts, {}, [](const Part& part) { return std::pair{part.document->day, part.document->name().text()}; });
    clerk_.press(key::enter);
    return parts;
}

void Allocation::pay_marked(const std::vector<Document*>& documents)
{
    std::vector<Part> parts = mark(documents);
    if (clerk_.sees("data dok.")) { // the table of what each one gets
        Grosze left = rest();
        for (Part& part : parts)
            left -= part.amount = sum_ ? std::min(part.amount, left) : part.amount;
        std::erase_if(parts, [](const Part& part) { return part.amount == 0; });
        clerk_.accept().choose("Nie");
    } else if (clerk_.sees("Czy kontynuować"))
        clerk_.choose("Tak");
    if (clerk_.sees("Max. suma zapłat")) {
        ++work_.done["be refused more than the rest"];
        return;
    }
    order_transfer(parts, false);
    save(parts, true);
    ++work_.done["pay marked documents"];
    if (clerk_.sees("Czy po zrealizowaniu") || clerk_.sees("Kwota wpłacona:"))
        pay_in_advance();
}

// The whole, a part or too much.
void Allocation::type_amount(Grosze owed, std::optional<Grosze> wanted)
{
    const int choice = owed < 0 ? 0 : work_.between(0, 4);
    const Grosze other = 61'50 * work_.between(1, 12);
    const Grosze amount = wanted.value_or(choice == 0 ? owed : choice <= 2 ? owed + other : std::min(other, owed));
    const Grosze vat_owed = is_split_ ? amount_in(clerk_.go_to("Kwota podatku:").field()) : 0;
    const Grosze vat = !is_split_ ? 0 : amount >= owed ? vat_owed + (amount - owed) * 23 / 123 : amount * 23 / 123;
    clerk_.fill(amount_field, text_of(amount));
    if (is_split_)
        clerk_.fill("Kwota podatku:", text_of(vat));
    sum_ = {amount, vat};
}

// False when nothing was saved.
bool Allocation::pay_one(Document& document, std::optional<Grosze> amount)
{
    const Lines proposed = clerk_.row(), row = work_.point_at(document);
    demand(!cash_ || cash_->pays != document.id || row == proposed, "the list proposes another document than the one picked");
    if (row.empty())
        return false;
    const Grosze owed = amount_in(row.at(row.size() - 3));
    clerk_.press(key::enter);
    work_.carry_on();
    if (!sum_)
        type_amount(owed, amount);
    if (work_.sometimes(5)) {
        ++work_.done["give up a form"];
        return false;
    }
    std::vector<Part> parts{{&document, rest()}};
    work_.end_form();
    if (clerk_.sees("większa niż pozostało")) {
        const bool is_allowed = amount || work_.sometimes(20);
        clerk_.choose(is_allowed ? "Dopuścić" : clerk_.proposed());
        parts.front().amount = is_allowed ? rest() : owed;
    }
    // Typed VAT may not fit what the document has left of its own. That of a bank document stands.
    if (is_split_ && !cash_ && clerk_.front() == Front::message && (clerk_.sees("podat") || clerk_.sees("wypełnione")))
        return false;
    ++work_.done[owed < 0 ? "refund" : rest() > owed ? "pay too much" : rest() < owed ? "pay a part" : "pay the whole"];
    order_transfer(parts, !cash_ && !is_split_ && !amount);
    save(parts, false);
    return true;
}

// The payment is what the order says.
void Allocation::order_transfer(std::vector<Part>& parts, bool may_change)
{
    if (!clerk_.sees(about_order))
        return;
    demand(clerk_.proposed() == "Nie", "an order is proposed by default");
    if (cash_ || work_.sometimes(50))
        return (void)clerk_.choose("Nie");
    clerk_.choose("Tak");
    if (may_change && work_.sometimes(50)) {
        Grosze& amount = parts.front().amount;
        const bool takes_all = stored_ == 0 && amount == rest();
        amount = work_.sometimes(50) ? amount + 61'50 * work_.between(1, 6) : (amount + 1) / 2;
        sum_->amount = takes_all ? amount : std::max(sum_->amount, stored_ + amount);
        clerk_.fill("Podaj kwotę:", text_of(amount));
    }
    clerk_.accept();
    ++work_.done["pay by order"];
}

// The parts are stored by now. A part without a document is a prepayment.
void Allocation::save(const std::vector<Part>& parts, bool are_marked)
{
    Grosze amount = 0;
    std::multimap<Grosze, const Document*> paid;
    for (const Part& part : parts) {
        amount += part.amount;
        if (!part.document)
            model_.prepayments.push_back({side_, contractor_, currency_, day_, part.amount});
        else
            part.document->payments.push_back({day_, part.amount});
        if (part.document)
            paid.emplace(in_zloty(part.amount, currency_, day_), part.document);
    }
    sum_ = sum_.value_or(Sum{amount, is_split_ ? std::nullopt : std::optional<Grosze>{0}});
    stored_ += amount;
    demand(sum_->amount < 0 || rest() >= 0, "more is paid than there was");
    ++work_.done[cash_ ? (cash_->place == "WYCIAGI" ? "pay from a statement" : "pay from a cash document")
                       : "pay in " + currency_];
    work_.done["pay split"] += is_split_;
    if (cash_)
        cash_->is_settled = true;

    const Lines stops{about_rest, about_interest, "Czy po zrealizowaniu"};
    const Aftermath aftermath = work_.carry_on({{"uzupełnić datę", "Nie"}}, stops); // a note has no day of sale
    const Grosze received = side_ == 's' ? amount : -amount;
    demand(!cash_ || (aftermath.place.empty() && aftermath.posting == 0), "the money of a cash document is recorded again");
    if (!aftermath.place.empty())
        model_.cash.push_back({aftermath.place, contractor_, day_, received, 0, true});
    if (aftermath.posting != 0)
        model_.journal[aftermath.posting] = posting_of(contractor_, -received, currency_, day_);

    work_.follow_paid_interest(aftermath, paid, day_);

    if (clerk_.sees(about_interest))
        charge_late_payment(work_, parts, day_, are_marked);
    for (const Part& part : parts)
        if (work_.carry_on({}, stops); clerk_.sees(rates_form))
            follow_difference(part);
}

// The rates are those of the days before the sale and before the payment.
void Allocation::follow_difference(const Part& part)
{
    const Document& document = *part.document;
    const Grosze gain = document.debit(in_zloty(part.amount, currency_, day_ - days{1}) -
                                       in_zloty(part.amount, currency_, document.day - days{1}));
    clerk_.press(key::enter).press(key::enter).press(key::enter);
    const Aftermath aftermath = work_.carry_on({{"Wybierz symbol dok.", gain > 0 ? "Bw" : "Bp"}, {"załącznik", "Nie"}},
                                               {about_rest, "Czy po zrealizowaniu"});

    const BookEntry entry{
        BookEntry::exchange_difference, {contractor_, document.symbol, document.number, "", year_of(day_)}, day_, std::abs(gain)};
    const bool is_there = std::ranges::any_of(model_.book, [&](const auto& tagged) { return tagged.second == entry; });
    demand(!is_there || aftermath.entries.empty(), "an exchange difference stands twice in the book");
    demand(!aftermath.entries.empty() || gain == 0 || !model_.posts_to_book || aftermath.has_given_up ||
               clerk_.was_told("W księdze jest już"),
           "an exchange difference is left out of the book");
    for (const Aftermath::Entry& made : aftermath.entries)
        model_.book[made.tag] = entry;
    if (aftermath.posting != 0)
        model_.journal[aftermath.posting] = {contractor_, gain};
    work_.done["post an exchange difference"] += aftermath.posting != 0 || !aftermath.entries.empty();
}

// True when the form waits for a further document.
bool Allocation::deal_with_rest()
{
    if (clerk_.front() != Front::question || !clerk_.sees(about_rest))
        return false;
    demand(amount_in(clerk_.text(), "pozostała kwota:") == rest(), "the rest should be " + text_of(rest()));
    const std::string answer = work_.sometimes(75) ? clerk_.proposed() : work_.sometimes(70) ? "Przedpłata" : "Rezygnacja";
    clerk_.choose(answer);
    if (answer == "Przedpłata") {
        save({{nullptr, rest()}}, false);
        ++work_.done["keep a rest as a prepayment"];
    }
    is_rest_given_up_ = answer == "Rezygnacja";
    return answer == "Następny dokument";
}

// From the question about an order on, if there is one.
void Allocation::pay_in_advance()
{
    if (clerk_.sees("Czy po zrealizowaniu")) {
        demand(!cash_ || clerk_.proposed() == "Nie", "an order is proposed for money that has gone");
        clerk_.choose(currency_ == "PLN" ? clerk_.proposed() : "Nie");
    }
    if (clerk_.sees("Podaj kwotę:")) {
        sum_ = {61'50 * work_.between(1, 20), 0};
        clerk_.fill("Podaj kwotę:", text_of(sum_->amount));
    } else if (!sum_) {
        sum_ = {61'50 * work_.between(1, 20), 0};
        clerk_.fill("Kwota wpłacona:", text_of(sum_->amount)).fill("Waluta:", currency_);
    }
    if (work_.sometimes(stored_ == 0 ? 10 : 40))
        return work_.give_up();
    work_.end_form();
    save({{nullptr, rest()}}, false);
    ++work_.done["pay in advance"];
}

void Allocation::transfer(Document& document)
{
    clerk_.choose("Przelewy");
    const Grosze owed = amount_in(work_.point_at(document).at(3));
    clerk_.press(key::enter);
    work_.carry_on();
    sum_ = {work_.sometimes(50) ? owed : (owed + 1) / 2, 0};
    clerk_.fill("Podaj kwotę:", text_of(sum_->amount)).accept();
    save({{&document, sum_->amount}}, false);
    ++work_.done["pay by order"];
}

// He leaves whatever form is still open. A rest is stored, given up by him, or named.
void Allocation::finish()
{
    while (work_.carry_on({}, {about_rest}),
           clerk_.front() != Front::nothing && !clerk_.sees("Data zapłaty:") && !clerk_.sees("Dokumenty."))
        if (clerk_.front() == Front::message) {
            is_rest_given_up_ = amount_in(clerk_.text(), "kwota:") == std::abs(rest());
            clerk_.press(key::enter);
        } else if (clerk_.front() == Front::question)
            deal_with_rest();
        else
            work_.give_up();
    demand(stored_ == 0 || rest() == 0 || is_rest_given_up_, "a rest of " + text_of(rest()) + " is dropped without a word");
    model_.paid = stored_ == 0 ? Sum{0, 0} : rest() == 0 ? *sum_ : Sum{stored_};
}

bool is_owed(Work& work, const Document& document)
{
    return document.kind != Document::offset && work.model.left_to_pay(document) != 0;
}

}

void pay(Work& work)
{
    Document* document = work.any_document([&](const Document& each) { return is_owed(work, each); });
    if (!document)
        return;
    Allocation allocation{work, *document, work.today};
    std::vector<Document*> marked = allocation.payable(kind_of_payment(*document));
    marked.resize(std::min<std::size_t>(marked.size(), 3));
    const bool marks = marked.size() > 1 && work.sometimes(45);
    allocation.open(document->vat > 0 && work.model.left_to_pay(*document) > 0 && work.sometimes(40));
    allocation.pay(marks ? marked : std::vector{document});
    allocation.finish();
}

void pay_in_advance(Work& work)
{
    const Document like{.side = work.sometimes(50) ? 's' : 'z',
                        .contractor = work.any_contractor(),
                        .currency = work.sometimes(80) ? "PLN" : "EUR"};
    Allocation allocation{work, like, work.today};
    allocation.open(false);
    work.clerk.choose("Przedpłata");
    allocation.pay_in_advance();
    allocation.finish();
}

void pay_by_transfer(Work& work)
{
    Document* document = work.any_document(
        [&](const Document& each) { return each.side == 'z' && each.currency == "PLN" && work.model.left_to_pay(each) > 0; });
    if (!document)
        return;
    Allocation allocation{work, *document, work.today};
    allocation.open(false);
    allocation.transfer(*document);
    allocation.finish();
}

void settle(Work& work, CashDocument& document)
{
    Allocation allocation{work, document};
    std::vector<Document*> documents = allocation.payable("Zerazad");
    if (documents.empty()) {
        work.clerk.choose("Przedpłata");
        allocation.pay_in_advance();
    } else if (const auto picked = std::ranges::find(documents, document.pays, &Document::id); picked != documents.end())
        allocation.pay({*picked});
    else {
        documents.resize(documents.size() > 1 && work.sometimes(65) ? 2 : 1);
        allocation.pay(documents);
    }
    allocation.finish();
}

void delete_payment(Work& work)
{
    const auto is_plain = [](const Payment& payment) { return payment.offset == 0; };
    Document* document =
        work.any_document([&](const Document& each) { return !each.payments.empty() && is_plain(each.payments.back()); });
    if (!document)
        return;
    const Payment payment = document->payments.back();
    const auto looks_alike = [&](const Payment& other) { return other.day == payment.day && other.amount == payment.amount; };
    const auto corrections = work.model.corrections_of(*document);
    if (std::ranges::count_if(document->payments, looks_alike) > 1 ||
        std::ranges::count(corrections, payment.day, &Document::day) > 0)
        return;
    Clerk& clerk = work.clerk;
    work.open_register_at(*document);
    clerk.press(key::f8);
    work.carry_on();
    demand(!clerk.point_at({text_of(payment.amount), text_of(payment.day)}).empty(), "a payment is not shown");
    clerk.press(key::del).choose("Tak");
    document->payments.pop_back();
    ++work.done["delete a payment"];

    if (payment.amount < 0 || payment.day < document->day || !(work.model.left_to_pay(*document) > 0) || work.sometimes(30))
        return;
    work.close();
    Allocation allocation{work, *document, payment.day};
    allocation.open(false);
    allocation.pay({document}, payment.amount);
    allocation.finish();
    work.model.paid.reset(); // the sums have changed by the deletion too
    ++work.done["pay again"];
}

// Each side's share goes to its oldest document first.
void offset(Work& work)
{
    Clerk& clerk = work.clerk;
    Model& model = work.model;
    const auto is_open = [&](const Document& each) { return model.left_to_pay(each) > 0; };
    const Document* any = work.any_document(is_open);
    std::vector<Document*> sides[2];
    Grosze amount = work.sometimes(50) ? 123'00 * work.between(1, 6) : 1'000'000'00;
    for (const int payable : {0, 1}) {
        std::vector<Document*>& side = sides[payable];
        side = work.documents(
            [&](const Document& each) { return is_open(each) && each.side == "sz"[payable] && each.currency == any->currency; });
        if (side.empty())
            return;
        side.resize(side.size() > 1 && side[1]->contractor == side[0]->contractor && side[1]->day != side[0]->day ? 2 : 1);
        std::ranges::sort(side, {}, &Document::day);
        amount = std::min(amount, *model.left_to_pay(*side.front()) + (side.size() > 1 ? *model.left_to_pay(*side.back()) : 0));
    }

    const std::string number = work.fresh_number();
    work.open(dorva::kompensaty);
    clerk.fill("Dokument kompensaty:", "Km").fill("Numer kompensaty:", number);
    for (const std::vector<Document*>& side : sides) {
        while (clerk.proposed() != "Kontrahent:")
            clerk.press(key::down);
        clerk.type(side.front()->contractor).press(key::down).press(key::f2);
        for (const Document* document : side) {
            work.point_at(*document);
            clerk.press(key::ins);
        }
        clerk.press(key::enter);
    }
    clerk.fill("Kwota:", text_of(amount)).accept();
    const Aftermath aftermath = work.carry_on();
    if (aftermath.posting != 0)
        model.journal[aftermath.posting] = {"", 0}; // its type has no side, so no contractor's account gets a line

    std::multimap<Grosze, const Document*> paid;
    for (const std::vector<Document*>& side : sides) {
        const int id = model
                           .add({.kind = Document::offset,
                                 .side = side.front()->side,
                                 .contractor = side.front()->contractor,
                                 .symbol = "Km",
                                 .number = number,
                                 .currency = any->currency,
                                 .day = work.today,
                                 .due = work.today,
                                 .value = amount})
                           .id;
        const Grosze first = std::min(amount, *model.left_to_pay(*side.front()));
        side.front()->payments.push_back({work.today, first, id});
        if (side.size() > 1)
            side.back()->payments.push_back({work.today, amount - first, id});
        for (const Document* document : side)
            paid.emplace(in_zloty(document->payments.back().amount, any->currency, work.today), document);
    }
    work.follow_paid_interest(aftermath, paid, work.today);
    ++work.done["offset"];
}
