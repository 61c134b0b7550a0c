#include "tests/clerk/model.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

using std::chrono::days, std::chrono::year_month_day;

int year_of(Day day)
{
    return static_cast<int>(year_month_day{day}.year());
}

std::string text_of(Day day)
{
    const year_month_day date{day};
    char text[32];
    std::snprintf(text, sizeof text, "%02u.%02u.%d", unsigned{date.day()}, unsigned{date.month()}, year_of(day));
    return text;
}

std::string text_of(Grosze amount)
{
    const Grosze size = std::abs(amount);
    return (amount < 0 ? "-" : "") + std::to_string(size / 100) + (size % 100 < 10 ? ".0" : ".") + std::to_string(size % 100);
}

Grosze amount_in(std::string_view text, std::string_view after)
{
    const std::size_t begin = text.find(after), point = text.find('.', text.find_first_of("0123456789", begin + after.size()));
    demand(begin != text.npos && point != text.npos, "no amount in \"" + std::string{text} + '"');
    std::string digits{text.substr(begin + after.size(), point + 3 - begin - after.size())};
    std::erase_if(digits, [](char sign) { return sign != '-' && (sign < '0' || sign > '9'); });
    return std::stoll(digits);
}

void demand(bool holds, const std::string& fault)
{
    if (!holds)
        throw std::runtime_error{fault};
}

int euro_rate(Day day)
{
    return 420 + static_cast<int>(day.time_since_epoch().count() * 37 % 61);
}

Grosze at_rate(Grosze amount, int rate)
{
    const Grosze product = amount * rate;
    return (product + (product < 0 ? -50 : 50)) / 100;
}

Grosze in_zloty(Grosze amount, const std::string& currency, Day day)
{
    return currency == "PLN" ? amount : at_rate(amount, euro_rate(day));
}

Grosze Document::unpaid(Day until) const
{
    Grosze left = kind == offset || day > until ? 0 : value;
    for (const Payment& payment : payments)
        left -= payment.day <= until ? payment.amount : 0;
    return left;
}

bool Document::holds_offset() const
{
    return std::ranges::any_of(payments, [](const Payment& payment) { return payment.offset != 0; });
}

Name series_of(const Document& document)
{
    Name name = document.name();
    name.number = name.number.substr(0, name.number.find(':'));
    return name;
}

Posting posting_of(const std::string& contractor, Grosze debit, const std::string& currency, Day day)
{
    return {contractor, in_zloty(debit, currency, day), currency == "PLN" ? 0 : debit};
}

Posting posting_of(const Document& document)
{
    Posting posting = posting_of(document.contractor, document.debit(document.value), document.currency, document.day);
    posting.document = document.id;
    posting.name = document.name();
    return posting;
}

namespace {

Grosze unpaid_on(Day day, const std::vector<Document*>& documents)
{
    Grosze sum = 0;
    for (const Document* document : documents)
        sum += document->unpaid(day);
    return sum;
}

}

Document& Model::add(Document document)
{
    document.id = ++last_id;
    return documents.emplace_back(document);
}

void Model::orphan_corrections(const Document& base)
{
    for (Document* correction : corrections_of(base))
        correction->has_lost_base = true;
}

// They follow a new number, unless it is in use in another year or has a correction of the same name.
void Model::hand_on_corrections(const Document& base, const Name& renamed)
{
    const std::vector<Document*> corrections = corrections_of(base);
    const auto is_rival = [&](const Document& other) {
        return other.contractor == renamed.contractor && other.name().text() == renamed.text() &&
               year_of(other.day) != renamed.year;
    };
    const auto has_twin = [&](const Document* correction) {
        Name name = correction->name();
        name.base = renamed.text();
        return find(name) != nullptr;
    };
    if (base.contractor != renamed.contractor || std::ranges::any_of(documents, is_rival) ||
        std::ranges::any_of(corrections, has_twin))
        return orphan_corrections(base);
    for (Document* correction : corrections)
        correction->base = renamed.text();
}

void Model::remove(int id)
{
    orphan_corrections(*find(id));
    const Document removed = *find(id);
    const auto is_its_half = [&](const Document& other) {
        return other.kind == Document::offset && other.number == removed.number;
    };
    std::vector<int> gone{id};
    for (const Document& other : documents)
        if (removed.kind == Document::offset && is_its_half(other))
            gone.push_back(other.id);
    documents.remove_if([&](const Document& document) { return std::ranges::count(gone, document.id) > 0; });
    for (Document& document : documents)
        std::erase_if(document.payments, [&](const Payment& payment) { return std::ranges::count(gone, payment.offset) > 0; });
}

const Document* Model::find(int id) const
{
    const auto found = std::ranges::find(documents, id, &Document::id);
    return found == documents.end() ? nullptr : &*found;
}

Document* Model::find(const Name& name)
{
    const auto found = std::ranges::find(documents, name, &Document::name);
    return found == documents.end() ? nullptr : &*found;
}

// A correction names its invoice without the year. It goes to the last one that is not younger than itself, else to the first entered.
const Document* Model::base_of(const Document& correction) const
{
    const auto rank = [&](const Document* invoice) { return invoice->day <= correction.day ? invoice->day : Day::min(); };
    const Document* base = nullptr;
    for (const Document& other : documents)
        if (correction.kind == Document::correction && other.contractor == correction.contractor &&
            other.symbol + " " + other.number == correction.base && (!base || rank(&other) > rank(base)))
            base = &other;
    return base;
}

std::vector<Document*> Model::corrections_of(const Document& base)
{
    std::vector<Document*> found;
    for (Document& other : documents)
        if (other.kind == Document::correction && base_of(other) == &base)
            found.push_back(&other);
    return found;
}

std::optional<Grosze> Model::left_to_pay(const Document& document)
{
    const Document* base = document.kind == Document::correction ? base_of(document) : &document;
    if (!corrections_count || !base || (base != &document && (document.value > 0 || document.unpaid() >= 0)))
        return document.unpaid();
    Grosze left = base->unpaid();
    bool is_lowered = false, may_wait = false;
    for (const Document* correction : corrections_of(*base))
        if (correction->value < 0) {
            is_lowered = true;
            may_wait |= correction->has_lost_base;
            left += std::min<Grosze>(correction->unpaid(), 0);
        }
    if (may_wait || (is_lowered && left <= 0))
        return {};
    return base == &document ? left : 0;
}

std::vector<Document*> Model::raising_when_due(const Document& invoice)
{
    std::vector<Document*> found = corrections_of(invoice);
    std::erase_if(found, [&](const Document* correction) { return correction->value < 0 || correction->day > invoice.due; });
    return found;
}

Posting::Fate Model::fate_of_left_over(const Posting& left, const Posting& made, bool replaces_its_own) const
{
    const bool has_its_name = left.name == made.name, has_its_amount = left.amount() == made.amount();
    const bool is_known_by_amount = !made.name.base.empty();
    if (find(left.document) || left.name.symbol != made.name.symbol)
        return Posting::stays;
    if (left.contractor != made.contractor) // it may have been typed for the wrong one
        return !is_known_by_amount && left.name.text() == made.name.text() && has_its_amount ? Posting::may_go : Posting::stays;
    const auto takes_it_back = [&](const auto& tagged) {
        return tagged.second.name == left.name && tagged.second.amount() == -left.amount() && !find(tagged.second.document);
    };
    if ((is_known_by_amount && replaces_its_own) || std::ranges::any_of(journal, takes_it_back))
        return Posting::may_cancel;
    if (has_its_name && !replaces_its_own && (has_its_amount || !is_known_by_amount))
        return Posting::goes;
    const bool is_like_it = has_its_amount || (is_known_by_amount && left.name.base == made.name.base);
    const bool is_note = made.name.symbol[0] == 'N' || made.name.symbol[0] == 'D'; // issued again, it has the next number
    return has_its_name || is_like_it || is_note ? Posting::may_go : Posting::stays;
}

std::vector<Posting*> Model::postings_without_payment()
{
    std::set<Tag> paid;
    for (const Document& document : documents)
        for (const Payment& payment : document.payments)
            paid.insert(payment.posting);
    for (const Prepayment& prepayment : prepayments)
        paid.insert(prepayment.posting);
    std::vector<Posting*> found;
    for (auto& [tag, posting] : journal)
        if (posting.document == 0 && std::ranges::any_of(journal, [&](const auto& other) {
                return other.second.document == 0 && !paid.contains(other.first) &&
                       other.second.contractor == posting.contractor && other.second.amount() == posting.amount();
            }))
            found.push_back(&posting);
    return found;
}

void make_way(const std::vector<Posting*>& left_over, const Posting& made)
{
    for (Posting* posting : left_over)
        if ((posting->debit > 0) == (made.debit > 0) &&
            (posting->contractor == made.contractor || posting->amount() == made.amount()))
            posting->fate = Posting::may_go;
}

void Model::drop_replaced(const std::set<Tag>& stored)
{
    std::vector<Posting*> spared, taken_for_them;
    Grosze difference = 0;
    for (auto& [tag, posting] : journal)
        if (posting.fate == Posting::goes && stored.contains(tag)) {
            spared.push_back(&posting);
            difference += posting.amount();
        }
    for (auto& [tag, posting] : journal)
        if (posting.fate == Posting::stays && !stored.contains(tag) && !spared.empty() &&
            posting.contractor == spared.front()->contractor && posting.name.symbol == spared.front()->name.symbol) {
            taken_for_them.push_back(&posting);
            difference -= posting.amount();
        }
    if (!taken_for_them.empty() && difference == 0) {
        for (Posting* posting : spared) {
            posting->document = taken_for_them.front()->document;
            posting->name = taken_for_them.front()->name;
            posting->fate = Posting::stays;
        }
        for (Posting* posting : taken_for_them)
            posting->fate = Posting::goes;
    }
    Grosze sum = 0;
    std::erase_if(journal, [&](const auto& tagged) {
        const auto& [tag, posting] = tagged;
        const bool is_gone = posting.fate == Posting::goes || (posting.fate != Posting::stays && !stored.contains(tag));
        sum += is_gone && posting.fate == Posting::may_cancel ? posting.amount() : 0;
        return is_gone;
    });
    demand(sum == 0, "a correction has replaced " + text_of(sum) + " more in the journal than it had there");
    for (auto& [tag, posting] : journal)
        posting.fate = Posting::stays;
}

Grosze Model::booked_under(Name name, bool only_documents) const
{
    name.base = name.currency = "";
    Grosze sum = 0;
    for (const auto& [tag, entry] : book)
        sum += entry.name == name && (!only_documents || entry.kind == BookEntry::document) ? entry.amount : 0;
    return sum;
}

void Model::rename_booked(Name former, const Document& document)
{
    former.base = former.currency = "";
    if (booked_under(former, false) == 0)
        return;
    const auto is_left = [&](const Name& booked) {
        return std::ranges::none_of(documents, [&](const Document& each) {
            Name name = series_of(each);
            name.base = name.currency = "";
            return name == booked;
        });
    };
    for (const int first = former.year; auto& [tag, entry] : book) {
        former.year = std::max(first, entry.name.year); // exchange differences may be of a later one
        if (entry.name == former && is_left(former))
            entry.name = {document.contractor, document.symbol, document.number, "", "", former.year};
    }
}

bool Model::is_booked_for_another(const Document& typed) const
{
    return std::ranges::any_of(book, [&](const auto& tagged) {
        const BookEntry& entry = tagged.second;
        return entry.day == typed.day && entry.name.text() == typed.name().text() && entry.name.contractor != typed.contractor &&
               std::ranges::none_of(documents, [&](const Document& other) {
                   return other.contractor == entry.name.contractor && other.name().text() == entry.name.text() &&
                          year_of(other.day) == entry.name.year;
               });
    });
}

bool Model::may_lose_charges(const Document& invoice) const
{
    return invoice.was_redated && std::ranges::any_of(documents, [&](const Document& other) {
               return other.contractor == invoice.contractor && other.name().text() == invoice.name().text() &&
                      year_of(other.day) != year_of(invoice.day);
           });
}

Grosze Model::interest_on_all(Document& invoice, Day last, const std::vector<int>& apart)
{
    std::vector<Document*> counted = corrections_of(invoice);
    std::erase_if(counted, [&](const Document* correction) {
        return correction->value > 0 && (correction->day > invoice.due || std::ranges::count(apart, correction->id) > 0);
    });
    counted.push_back(&invoice);
    Grosze interest = 0;
    for (Day day = invoice.due; day < last; day += days{1})
        interest += std::max<Grosze>(unpaid_on(day, counted), 0);
    return interest;
}

// An earlier charge has covered all but what was unpaid on its day. What is unpaid after this payment is charged when it is paid.
Grosze Model::interest_on_payment(Document& invoice, const Payment& payment)
{
    if (payment.amount < 0) // money that goes back is never late
        return 0;
    if (!payments_lower_interest)
        return payment.amount * (payment.day - invoice.due).count();
    std::vector<Document*> counted = corrections_of(invoice);
    std::erase_if(counted, [](const Document* correction) { return correction->value > 0; });
    counted.push_back(&invoice);
    const auto unpaid_before = [&](Day day) { return unpaid_on(day, counted) + (day < payment.day ? 0 : payment.amount); };
    const auto uncharged = [&](Day day) {
        Grosze amount = unpaid_before(day);
        for (const int id : invoice.charges)
            if (const Document* charge = find(id); charge && charge->kind == Document::interest && charge->day > day)
                amount = std::min(amount, unpaid_before(charge->day));
        return amount;
    };
    const Grosze rest = std::max<Grosze>(uncharged(payment.day) - payment.amount, 0);
    Grosze interest = 0;
    for (Day day = invoice.due; day < payment.day; day += days{1})
        interest += std::max<Grosze>(uncharged(day) - rest, 0);
    return interest;
}
