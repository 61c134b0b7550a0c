/*
 * Works out what the records must hold: amounts and dates as text, a currency rate, balances, and
 * the ties between documents. Payments lie inside their documents, and one made by an offset
 * carries that offset's id, so remove can follow the ids and undo it. left_to_pay rests on unpaid,
 * base_of and corrections_of, which find a correction's invoice by its contractor and written
 * name, not by id.
 */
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
    // The sign is written apart because size / 100 would lose it below one unit: -50 gives
    // "-0.50", and 1205 gives "12.05".
    const Grosze size = std::abs(amount);
    return (amount < 0 ? "-" : "") + std::to_string(size / 100) + (size % 100 < 10 ? ".0" : ".") + std::to_string(size % 100);
}

Grosze amount_in(std::string_view text, std::string_view after)
{
    // The point is sought from the first digit on, so a full stop in the words before the amount
    // is passed over.
    const std::size_t begin = text.find(after), point = text.find('.', text.find_first_of("0123456789", begin + after.size()));
    demand(begin != text.npos && point != text.npos, "no amount in \"" + std::string{text} + '"');
    // Two characters after the point are taken along, then blanks are dropped: " 1 234.50" becomes
    // "123450". A minus is kept.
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
    // From 1970 on this gives 420 to 480. Neighbouring days differ because 37 is no multiple of
    // 61: day 1 gives 457, day 2 gives 433.
    return 420 + static_cast<int>(day.time_since_epoch().count() * 37 % 61);
}

Grosze in_zloty(Grosze amount, const std::string& currency, Day day)
{
    // Half a grosz is rounded away from zero, as division alone would cut it off: 150 at 457 is
    // 68550, which gives 686, and -150 gives -686.
    const Grosze product = amount * euro_rate(day);
    return currency == "PLN" ? amount : (product + (product < 0 ? -50 : 50)) / 100;
}

Grosze Document::unpaid(Day until) const
{
    // Payments up to the day count even when the document itself is later, so 30.00 paid ahead
    // gives -30.00.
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

Document& Model::add(Document document)
{
    // Ids start at 1, which leaves 0 free to mean none. The list keeps the returned reference
    // valid when other documents are added or removed.
    document.id = ++last_id;
    return documents.emplace_back(document);
}

void Model::remove(int id)
{
    // The corrections must be marked while the document is still in the list, since base_of
    // searches there. The id must exist.
    for (Document* correction : corrections_of(*find(id)))
        correction->has_lost_base = true;
    was_changed = true;
    const Document removed = *find(id);
    const auto is_its_half = [&](const Document& other) {
        return other.kind == Document::offset && other.number == removed.number;
    };
    // For an offset the id gets in twice, as it matches its own number too; that does no harm,
    // since the count is just compared with 0.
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

const Document* Model::base_of(const Document& correction) const
{
    const auto is_base = [&](const Document& other) {
        return other.contractor == correction.contractor && other.name().text() == correction.base;
    };
    const auto base = std::ranges::find_if(documents, is_base);
    return base == documents.end() ? nullptr : &*base;
}

std::vector<Document*> Model::corrections_of(const Document& base)
{
    // Addresses are compared, so the base must be the element of the list itself; a copy would
    // have no corrections.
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
    // An invoice of 100.00 with a correction of -30.00 has 70.00 left and the correction 0. With a
    // correction of -100.00 nothing is left, and the answer is empty for both.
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
