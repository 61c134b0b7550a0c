#include "tests/clerk/entry.h"

#include <algorithm>

namespace {

// Without its history.
Document as_typed(Document document)
{
    document.payments.clear();
    document.charges.clear();
    document.id = 0;
    document.has_lost_base = document.is_in_book = document.was_redated = false;
    return document;
}

}

Entry::Entry(Work& work, const Document& typed, Document* edited)
    : work_{work}, typed_{as_typed(typed)}, edited_{edited}, before_{edited ? *edited : Document{}}
{
}

void Entry::fill()
{
    const auto fill = [&](const char* label, const auto& value, const auto& before, const std::string& text) {
        if (!edited_ || value != before)
            clerk_.fill(label, text);
    };
    const auto fill_day = [&](const char* label, Day day, Day before) {
        fill(label, day, before, dorva::replaced(text_of(day), ".", ""));
    };
    const bool in_zloty = typed_.currency == "PLN";
    fill("Dokument:", typed_.symbol, before_.symbol, typed_.symbol);
    fill("Numer dokumentu:", typed_.number, before_.number, typed_.number);
    if (clerk_.press(key::down).front() == Clerk::Front::message)
        clerk_.press(key::enter); // a copy has the number of its original
    fill_day("Data:", typed_.day, before_.day);
    fill("Kontrahent:", typed_.contractor, before_.contractor, typed_.contractor);
    if (in_zloty) {
        fill("Wartość w zł:", typed_.value, before_.value, text_of(typed_.value));
        fill("Podatek VAT:", typed_.vat, before_.vat, text_of(typed_.vat));
    } else {
        fill("Waluta:", typed_.currency, before_.currency, typed_.currency);
        fill_day(typed_.side == 's' ? "Data sprzedaży:" : "Data zakupu:", typed_.day, before_.day);
        fill("Wartość w dewizach", typed_.value, before_.value, text_of(typed_.value));
    }
    fill_day("Data wpływu:", typed_.day, before_.day);
    fill_day("Data płatności:", typed_.due, before_.due);
    if (edited_ && typed_.name() == before_.name() && typed_.value == before_.value && typed_.kind == Document::invoice)
        clerk_.fill("Uwagi:", work_.fresh_number());
}

// False when the form of the base does not let him on.
bool Entry::name_base()
{
    if (picked_base) {
        clerk_.press(key::f2);
        demand(!clerk_.point_at({cells_of(*picked_base)}).empty(), "the invoice is not offered");
        clerk_.press(key::enter);
    } else if (!model_.base_of(typed_)) {
        clerk_.press(key::esc).choose("Tak");
        return false;
    }
    clerk_.accept();
    return true;
}

std::vector<Document> Entry::parts() const
{
    std::vector<Document> parts(static_cast<std::size_t>(instalments), typed_);
    for (int place = 0; instalments > 1 && place < instalments; ++place) {
        Document& part = parts[static_cast<std::size_t>(place)];
        const Grosze value = typed_.value / instalments / 100 * 100, vat = typed_.vat / instalments;
        part.number += ":0" + std::to_string(place + 1);
        part.value = place == 0 ? typed_.value - value * (instalments - 1) : value;
        part.vat = place == 0 ? typed_.vat - vat * (instalments - 1) : vat;
        const auto due = std::chrono::year_month_day{typed_.due} + std::chrono::months{place};
        part.due = due.ok() ? Day{due} : Day{due.year() / due.month() / std::chrono::last};
    }
    return parts;
}

void Entry::check_removal(const Document& document) const
{
    demand(!document.holds_offset(), "a document has gone with a part of an offset");
    demand(document.payments.empty() || clerk_.was_told("zostaną usunięte jego zapłaty"), "payments have gone without a word");
}

void Entry::store(Document part)
{
    Document* stored = model_.find(part.name());
    const bool meets_another = stored && stored != edited_;
    demand(!meets_another || clerk_.was_told("Sposób aktualizacji"), "a namesake was met without a question");
    if (meets_another && edited_) {
        stored->charges.insert(stored->charges.end(), edited_->charges.begin(), edited_->charges.end());
        model_.remove(edited_->id);
    }
    if (meets_another && chose("Połączyć")) {
        is_merged_ = true;
        stored->value += part.value;
        stored->vat += part.vat;
        ++work_.done["merge"];
        if (stored->value == 0) {
            check_removal(*stored);
            ++work_.done["cancel"];
            return model_.remove(stored->id);
        }
    } else if (stored = stored ? stored : edited_; stored) {
        succeeded_.push_back(stored->id);
        if (!(meets_another && edited_))
            add_former(*stored);
        was_in_book_ |= stored->is_in_book;
        work_.done["replace"] += meets_another;
        part.id = stored->id;
        part.payments = stored->payments;
        part.charges = stored->charges;
        part.was_redated = stored->was_redated || (!part.charges.empty() && part.due != stored->due);
        *stored = part;
    } else
        stored = &model_.add(part);
    stored_.push_back(work_.last_document = stored->id);
}

void Entry::add_former(Document document)
{
    if (instalments > 1)
        document.number = typed_.number;
    document.value += former_.value;
    document.vat += former_.vat;
    former_ = document;
}

// A correction lowers the invoice that was picked for it, and stays with it, unless the clerk was told otherwise.
void Entry::check_bases(const std::map<int, int>& before)
{
    const bool was_warned = clerk_.was_told("Korekta nie zmieni dokumentu") || clerk_.was_told("przejdzie z dokumentu") ||
                            clerk_.was_told("Jego korekty przejdą");
    for (const Document& correction : model_.documents) {
        const Document* base = model_.base_of(correction);
        const bool is_typed = std::ranges::count(stored_, correction.id) > 0;
        const bool stays = before.contains(correction.id) && (!is_typed || correction.id == before_.id);
        const int meant = is_typed && picked_base ? picked_base->id : stays ? before.at(correction.id) : 0;
        const bool has_followed = base && meant == before_.id && std::ranges::count(stored_, base->id) > 0; // to the new number
        demand(!model_.corrections_count || !base || meant == 0 || base->id == meant || has_followed || was_warned,
               correction.name().text() + " has gone to another invoice without a word");
    }
}

// The question names the prepayment by its day and amount.
void Entry::realise_prepayment()
{
    const std::string question = clerk_.text();
    const auto prepayment = std::ranges::find_if(model_.prepayments, [&](const Prepayment& each) {
        return each.side == typed_.side && each.contractor == typed_.contractor && each.currency == typed_.currency &&
               clerk_.sees("z dnia " + text_of(each.day)) && each.amount == amount_in(question, "na kwotę");
    });
    const auto document = std::ranges::find_if(model_.documents, [&](const Document& each) {
        return std::ranges::count(stored_, each.id) > 0 && clerk_.sees("-" + each.number + ",");
    });
    demand(prepayment != model_.prepayments.end() && document != model_.documents.end(), "an unknown prepayment is offered");
    const std::optional<Grosze> owed = model_.left_to_pay(*document);
    if (!owed || work_.sometimes(15))
        return (void)clerk_.choose("Nie");
    demand(*owed > 0, "a prepayment is offered for a settled document");
    const Grosze amount = std::min(prepayment->amount, *owed);
    clerk_.press(key::enter).accept();
    document->payments.push_back({std::max(document->day, prepayment->day), amount, 0, prepayment->day});
    prepaid_ += amount;
    if (prepayment->amount -= amount; prepayment->amount == 0)
        model_.prepayments.erase(prepayment);
    ++work_.done["realise a prepayment"];
}

// Up to the first question that follows the save.
bool Entry::save()
{
    const Lines form = clerk_.choices();
    fill();
    if (work_.sometimes(5)) {
        ++work_.done["give up a form"];
        return false;
    }
    const Lines saved{"Czy zrealizować przedpłatę", "Czy zaksięgować", "Data księgowania:", "do FK", "Schematy", "Opisy zdarzeń"};
    clerk_.accept();
    work_.carry_on(answers, saved);
    if (clerk_.choices() == Lines{"Dokument:"}) {
        if (!name_base())
            return false;
        work_.carry_on(answers, saved);
    }
    if (clerk_.sees("ilość rat")) {
        instalments == 1 ? clerk_.press(key::esc) : clerk_.type(std::to_string(instalments)).accept();
        work_.carry_on(answers, saved);
    }
    if (clerk_.choices() == form || chose("Rezygnacja")) {
        const auto has_its_number = [&](const Document& other) {
            return series_of(other).number == typed_.number || other.base.ends_with(typed_.number);
        };
        demand(edited_ || typed_.kind == Document::correction || std::ranges::any_of(model_.documents, has_its_number),
               "a document with a new number is refused");
        return false;
    }
    return true;
}

void Entry::follow_register()
{
    std::map<int, int> bases; // by the ids of their corrections
    for (const Document& document : model_.documents)
        if (const Document* base = model_.base_of(document); base && !document.has_lost_base)
            bases[document.id] = base->id;
    if (clerk_.was_told("Powrót do edycji -> Nie"))
        edited_ = nullptr;
    if (edited_) {
        succeeded_.push_back(edited_->id);
        was_in_book_ = edited_->is_in_book;
    }
    if (edited_ && (typed_.contractor != before_.contractor || typed_.number != before_.number)) {
        check_removal(*edited_);
        model_.hand_on_corrections(*edited_, typed_.name());
        edited_->payments.clear();
        model_.documents.splice(model_.documents.end(), model_.documents,
                                std::ranges::find(model_.documents, edited_->id, &Document::id));
        if (typed_.contractor != before_.contractor) {
            edited_->charges.clear();
            bases.erase(edited_->id);
        }
    } else if (edited_)
        demand(!model_.find(typed_.name()) || model_.find(typed_.name()) == edited_, "a year has two documents of one name");
    for (const Document& part : parts())
        store(part);
    for (const Document& other : model_.documents)
        demand(typed_.kind != Document::instalment || before_.id != 0 || series_of(other) != typed_.name() ||
                   std::ranges::count(stored_, other.id) > 0,
               other.name().text() + " stays beside the same sale entered again");
    check_bases(bases);
}

bool Entry::run()
{
    if (!save())
        return false;
    follow_register();
    while (clerk_.sees("Czy zrealizować przedpłatę"))
        realise_prepayment();
    const Aftermath aftermath = work_.carry_on(answers);
    if (typed_.is_charge() && prepaid_ != 0) {
        const Document& charge = *model_.find(stored_.back());
        work_.follow_paid_interest(aftermath, {{in_zloty(prepaid_, charge.currency, charge.day), &charge}}, charge.day);
    } else {
        follow_book(aftermath);
    }
    follow_journal(aftermath);
    return true;
}
