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
    return 400 + 100 * static_cast<int>(unsigned{year_month_day{day}.month()} % 3);
}

Grosze in_zloty(Grosze amount, const std::string& currency, Day day)
{
    return currency == "PLN" ? amount : amount * euro_rate(day) / 100;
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

Grosze Model::booked_under(Name name, bool only_documents) const
{
    name.base = name.currency = "";
    Grosze sum = 0;
    for (const auto& [tag, entry] : book)
        sum += entry.name == name && (!only_documents || entry.kind == BookEntry::document) ? entry.amount : 0;
    return sum;
}

bool Model::may_lose_charges(const Document& invoice) const
{
    return invoice.was_redated && std::ranges::any_of(documents, [&](const Document& other) {
               return other.contractor == invoice.contractor && other.name().text() == invoice.name().text() &&
                      year_of(other.day) != year_of(invoice.day);
           });
}

Grosze Model::interest_on_payments(Document& invoice, Day day)
{
    const bool is_unclear = may_lose_charges(invoice);
    Grosze interest = 0;
    const auto add = [&](Day paid, Grosze amount, int charged_by) {
        if (paid > invoice.due && paid <= day && amount > 0 && (is_unclear || !find(charged_by)))
            interest += amount * (paid - invoice.due).count();
    };
    for (const Payment& payment : invoice.payments)
        add(payment.day, payment.amount, payment.charged_by);
    for (const Document* correction : corrections_of(invoice)) {
        add(correction->day, -correction->value, correction->charged_by);
        for (const Payment& payment : correction->payments) // from when it was still a raising one; they count once more
            add(payment.day, correction->value < 0 ? payment.amount : 0, 0);
    }
    return interest;
}

Grosze Model::interest_on_all(Document& invoice, Day last, const std::vector<int>& apart)
{
    std::vector<Document*> counted = corrections_of(invoice);
    std::erase_if(counted, [&](const Document* correction) {
        return correction->value > 0 && (correction->day > invoice.due || std::ranges::count(apart, correction->id) > 0);
    });
    counted.push_back(&invoice);
    Grosze interest = 0;
    for (Day day = invoice.due; day < last; day += days{1}) {
        Grosze owed = 0;
        for (const Document* document : counted)
            owed += document->unpaid(day);
        interest += std::max<Grosze>(owed, 0);
    }
    return interest;
}

void Model::charge_payments(Document& invoice, int id)
{
    const auto is_covered = [&](Day day, int charged_by) { return find(charged_by) || day > find(id)->day; };
    for (Payment& payment : invoice.payments)
        payment.charged_by = is_covered(payment.day, payment.charged_by) ? payment.charged_by : id;
    for (Document* correction : corrections_of(invoice))
        correction->charged_by = is_covered(correction->day, correction->charged_by) ? correction->charged_by : id;
}
