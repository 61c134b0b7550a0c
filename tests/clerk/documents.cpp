// Entering, editing and deleting documents, and what the book and the journal get of that.
#include "tests/clerk/actions.h"

#include "settlements/register/register_screen.h"

#include <algorithm>

using std::chrono::days;

namespace {

struct Type {
    std::string symbol;
    Document::Kind kind;
    char side;
    std::string currency, correction{};
};

const std::vector<Type> types{
    {"Fa", Document::invoice, 's', "PLN", "Kf"}, {"Fo", Document::invoice, 'z', "PLN", "Ko"},
    {"Fe", Document::invoice, 's', "EUR", "Ke"}, {"Fw", Document::invoice, 'z', "EUR", "Kn"},
    {"Fr", Document::instalment, 's', "PLN"},    {"Ow", Document::interest, 'z', "PLN"},
};

// Few numbers, so that names meet.
std::string usual_number(Work& work)
{
    return std::to_string(work.between(1, 4));
}

void choose_value(Work& work, Document& document, int sign = 1)
{
    const int units = sign * work.between(1, document.kind == Document::correction ? 8 : 20);
    document.value = 123'00 * units;
    document.vat = document.currency == "PLN" && document.kind != Document::interest ? 23'00 * units : 0;
}

// Some documents come late, so that last year has namesakes too.
void choose_day(Work& work, Document& document)
{
    document.day = work.today - days{work.sometimes(40) ? work.between(20, 120) : 0};
    document.due = document.day + days{work.between(0, 14)};
}

void change_year(Work& work, Document& document)
{
    const days term = document.due - document.day;
    document.day = year_of(document.day) < year_of(work.today) ? work.today : document.day - days{366};
    document.due = document.day + term;
}

void change_contractor(Document& document)
{
    document.contractor = contractors[document.contractor == contractors[0]];
}

Name series_of(const Document& document)
{
    Name name = document.name();
    name.number = name.number.substr(0, name.number.find(':'));
    return name;
}

// Without its history.
Document as_typed(Document document)
{
    document.payments.clear();
    document.charges.clear();
    document.id = document.charged_by = 0;
    document.has_lost_base = document.is_in_book = false;
    return document;
}

// One pass through the form of a document.
class Entry {
public:
    Entry(Work& work, const Document& typed, Document* edited = nullptr)
        : work_{work}, typed_{as_typed(typed)}, edited_{edited}, before_{edited ? *edited : Document{}}
    {
    }

    Answers answers;
    const Document* picked_base = nullptr;
    int instalments = 1;

    bool run(); // false: nothing was saved

private:
    void fill();
    bool name_base();
    std::vector<Document> parts() const;
    void remove(const Document& document);
    void store(Document part);
    void check_bases(const std::map<int, int>& before);
    void realise_prepayment();
    void follow_book(const Aftermath& aftermath);
    void follow_journal(const Aftermath& aftermath);
    bool is_held_with_series(const std::function<bool(const Name&)>& holds) const;
    bool chose(std::string_view button) const { return clerk_.was_told("-> " + std::string{button}); }

    Work& work_;
    Clerk& clerk_ = work_.clerk;
    Model& model_ = work_.model;
    const Document typed_;
    Document* edited_;
    const Document before_;
    std::vector<int> stored_;    // ids
    std::vector<int> succeeded_; // ids of the documents whose place the typed one takes
    Grosze prepaid_ = 0;
    bool was_in_book_ = false, is_merged_ = false;
};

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
        demand(!clerk_.point_at({picked_base->name().text(), text_of(picked_base->day)}).empty(), "the invoice is not offered");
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

void Entry::remove(const Document& document)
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
        stored->charged_by = 0;
        ++work_.done["merge"];
        if (stored->value == 0) {
            remove(*stored);
            ++work_.done["cancel"];
            return model_.remove(stored->id);
        }
    } else if (stored = stored ? stored : edited_; stored) {
        succeeded_.push_back(stored->id);
        was_in_book_ |= stored->is_in_book;
        work_.done["replace"] += meets_another;
        part.id = stored->id;
        part.payments = stored->payments;
        part.charges = stored->charges;
        part.charged_by = part.day == stored->day && part.value == stored->value ? stored->charged_by : 0;
        *stored = part;
    } else
        stored = &model_.add(part);
    stored_.push_back(work_.last_document = stored->id);
}

// A correction lowers the invoice that was picked for it, and stays with it, unless the clerk was told otherwise.
void Entry::check_bases(const std::map<int, int>& before)
{
    const bool was_warned = clerk_.was_told("Korekta nie zmieni dokumentu") || clerk_.was_told("przejdzie z dokumentu") ||
                            clerk_.was_told("Jego korekty przejdą");
    for (const Document& correction : model_.documents) {
        const Document* base = model_.base_of(correction);
        const bool is_typed = std::ranges::count(stored_, correction.id) > 0;
        const int meant = is_typed && picked_base          ? picked_base->id
                          : before.contains(correction.id) ? before.at(correction.id)
                                                           : 0;
        demand(!model_.corrections_count || !base || meant == 0 || base->id == meant || was_warned,
               correction.name().text() + " has gone to another invoice without a word");
    }
}

// The question tells the day and the amount, and the oldest prepayment of the contractor comes first.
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
    document->payments.push_back({document->day, amount});
    prepaid_ += amount;
    if (prepayment->amount -= amount; prepayment->amount == 0)
        model_.prepayments.erase(prepayment);
    ++work_.done["realise a prepayment"];
}

// A sale in instalments is posted as a whole.
bool Entry::is_held_with_series(const std::function<bool(const Name&)>& holds) const
{
    const auto is_held = [&](const Document& document) {
        return series_of(document) != document.name() && holds(series_of(document));
    };
    return (edited_ && is_held(before_)) || (!is_merged_ && is_held(typed_));
}

void Entry::follow_book(const Aftermath& aftermath)
{
    const bool is_in_series = is_held_with_series([&](const Name& name) { return model_.booked_under(name, true) != 0; });
    const bool is_there = was_in_book_ || is_in_series || (!is_merged_ && model_.booked_under(typed_.name(), true) != 0);
    const bool is_named = clerk_.was_told("(księga prz.-roz.) dane") && answers.contains("(księga prz.-roz.) dane");
    const bool may_be_there = is_there || !succeeded_.empty() || model_.booked_under(typed_.name(), false) != 0;
    const bool goes_when_paid = typed_.kind == Document::interest || (before_.kind == Document::note);

    for (const auto& [tag, amount] : aftermath.entries) {
        demand(!is_there || is_named, typed_.name().text() + " stands twice in the book");
        demand(!goes_when_paid, "interest is in the book before it is paid");
        demand(amount == in_zloty(typed_.value, typed_.currency, typed_.day), "the book has got another amount");
        Name name = typed_.name();
        name.base.clear();
        model_.book[tag] = {BookEntry::document, name, typed_.day, amount};
        ++work_.done["post to the book"];
    }
    demand(!aftermath.entries.empty() || !model_.posts_to_book || may_be_there || goes_when_paid || is_named ||
               aftermath.has_given_up,
           typed_.name().text() + " is left out of the book");
    work_.done["keep out of the book"] += is_there && aftermath.entries.empty();
    for (Document& document : model_.documents)
        if (std::ranges::count(stored_, document.id) > 0 && !is_merged_)
            document.is_in_book = was_in_book_ || !aftermath.entries.empty();
}

void Entry::follow_journal(const Aftermath& aftermath)
{
    const auto holds = [&](const Name& name) {
        return std::ranges::any_of(model_.journal, [&](const auto& tagged) { return tagged.second.name == name; });
    };
    const auto is_earlier = [&](const Posting& posting) {
        if (!posting.can_be_found())
            return false;
        return (edited_ && posting.name == before_.name()) || (!is_merged_ && posting.name == typed_.name()) ||
               (std::ranges::count(succeeded_, posting.document) > 0 && typed_.kind != Document::instalment);
    };
    const bool is_in_series = is_held_with_series(holds);
    if (aftermath.posting == 0) {
        demand(!model_.posts_to_journal || is_in_series || aftermath.has_given_up || clerk_.was_told("do FK ? Tak Nie -> Nie"),
               typed_.name().text() + " is left out of the journal");
        for (auto& [tag, posting] : model_.journal)
            if (is_earlier(posting) && posting.name != typed_.name()) {
                demand(clerk_.was_told("pozostaje w FK"), "a posting stays under the old name without a word");
                posting.document = 0;
            }
        return;
    }
    demand(!is_in_series, "an instalment stands in the journal beside its whole sale");
    work_.done["replace a posting"] +=
        std::erase_if(model_.journal, [&](const auto& tagged) { return is_earlier(tagged.second); }) > 0;
    Posting& posting = model_.journal[aftermath.posting] = posting_of(typed_, aftermath.is_renumbered);
    posting.document = stored_.size() == 1 ? stored_.front() : 0;
    ++work_.done["post to the journal"];
}

bool Entry::run()
{
    const Lines form = clerk_.choices();
    fill();
    if (work_.sometimes(5)) {
        ++work_.done["give up a form"];
        return false;
    }
    clerk_.accept();
    if (clerk_.choices() == Lines{"Dokument:"} && !name_base())
        return false;
    const Lines saved{"Czy zrealizować przedpłatę", "Czy zaksięgować", "Data księgowania:", "do FK", "Schematy", "Opisy zdarzeń"};
    work_.carry_on(answers, saved);
    if (clerk_.sees("ilość rat")) {
        instalments == 1 ? clerk_.press(key::esc) : clerk_.type(std::to_string(instalments)).accept();
        work_.carry_on(answers, saved);
    }
    if (clerk_.choices() == form || chose("Rezygnacja"))
        return false;

    std::map<int, int> bases;
    for (const Document& document : model_.documents)
        if (const Document* base = model_.base_of(document))
            bases[document.id] = base->id;
    if (clerk_.was_told("Powrót do edycji -> Nie"))
        edited_ = nullptr;
    if (edited_) {
        succeeded_.push_back(edited_->id);
        was_in_book_ = edited_->is_in_book;
    }
    if (edited_ && (typed_.contractor != before_.contractor || typed_.number != before_.number)) {
        remove(*edited_);
        model_.orphan_corrections(*edited_);
        edited_->payments.clear();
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

    while (clerk_.sees("Czy zrealizować przedpłatę"))
        realise_prepayment();
    const Aftermath aftermath = work_.carry_on(answers);
    if (typed_.kind == Document::interest && prepaid_ != 0)
        work_.follow_paid_interest(aftermath, {{in_zloty(prepaid_, typed_.currency, typed_.day), &typed_}}, work_.today);
    else
        follow_book(aftermath);
    follow_journal(aftermath);
    return true;
}

// Now and then he overrules a default.
Answers whims(Work& work)
{
    Answers answers;
    if (work.sometimes(35))
        answers["Sposób aktualizacji"] = work.sometimes(85) ? "Połączyć" : "Rezygnacja";
    if (work.sometimes(60))
        answers["Czy usunąć stary zapis"] = work.sometimes(65) ? "Tak" : "Nie";
    if (work.sometimes(50))
        answers["Czy zapisać dane"] = answers["Czy skasować pozycję"] = "Tak";
    if (work.sometimes(8))
        answers["(księga prz.-roz.) dane"] = work.sometimes(50) ? "Tak" : "Nie";
    if (work.sometimes(10))
        answers["Czy przesłać dane do FK"] = "Nie";
    return answers;
}

bool enter(Work& work, const Document& typed, const Answers& answers, const Document* base = nullptr)
{
    work.open([side = std::string{typed.side}] { dorva::rozr_ind(side); });
    work.clerk.press(work.clerk.sees("jest pusty") ? key::enter : key::ins);
    work.carry_on();
    Entry entry{work, typed};
    entry.answers = answers;
    entry.picked_base = base;
    entry.instalments = typed.kind == Document::instalment ? work.between(1, 3) : 1;
    const bool is_saved = entry.run();
    work.done["enter instalments"] += is_saved && entry.instalments > 1;
    return is_saved;
}

}

void enter_document(Work& work)
{
    const auto is_usual = [&](const Type& type) { return type.side == work.usual_side && type.currency == work.usual_currency; };
    const Type type = work.sometimes(55) ? *std::ranges::find_if(types, is_usual) : work.one_of(types);
    Document typed{.kind = type.kind,
                   .side = type.side,
                   .contractor = work.any_contractor(),
                   .symbol = type.symbol,
                   .number = usual_number(work),
                   .currency = type.currency};
    choose_day(work, typed);
    choose_value(work, typed);
    work.done["enter in " + typed.currency] += enter(work, typed, whims(work));
}

// As it stands, with another value, negative to take it back, or as the namesake of another year or contractor.
void enter_again(Work& work)
{
    const Document* earlier = work.any_document([](const Document& each) { return each.kind <= Document::instalment; });
    if (!earlier)
        return;
    Document typed = *earlier;
    Answers answers = whims(work);
    if (typed.kind == Document::instalment) {
        typed.number = series_of(typed).number;
        choose_value(work, typed);
    } else if (work.sometimes(35)) {
        work.sometimes(60) ? change_year(work, typed) : change_contractor(typed);
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    } else if (work.sometimes(35)) {
        typed.value = -typed.value;
        typed.vat = -typed.vat;
        answers["Sposób aktualizacji"] = "Połączyć";
    } else if (work.sometimes(50))
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    const Document* base = work.model.base_of(typed);
    if (base || typed.kind != Document::correction)
        work.done["enter again"] += enter(work, typed, answers, base);
}

void enter_correction(Work& work)
{
    const Document* base = work.any_document([](const Document& each) { return each.kind == Document::invoice; });
    if (!base)
        return;
    Document typed{.kind = Document::correction,
                   .side = base->side,
                   .contractor = base->contractor,
                   .symbol = std::ranges::find(types, base->symbol, &Type::symbol)->correction,
                   .number = work.sometimes(70) ? "K1" : "K2",
                   .base = base->name().text(),
                   .currency = base->currency};
    choose_day(work, typed);
    choose_value(work, typed, work.sometimes(60) ? -1 : 1);
    if (typed.day < base->day || work.sometimes(typed.value > 0 ? 60 : 15))
        typed.day = typed.due = base->day;
    work.done["correct"] += enter(work, typed, whims(work), base);
}

void edit_document(Work& work)
{
    const Document::Kind last_kind = work.sometimes(60) ? Document::correction : Document::note;
    Document* edited = work.any_document([&](const Document& each) { return each.kind <= last_kind; });
    if (!edited)
        return;
    Document typed = *edited;
    const bool is_charge = typed.kind == Document::interest || typed.kind == Document::note;
    const std::string what = work.one_of(typed.kind == Document::instalment ? Lines{"remark", "amount"}
                                         : is_charge                        ? Lines{"remark", "number"}
                                                     : Lines{"remark", "amount", "number", "contractor", "year"});
    if (what == "amount")
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    else if (what == "number")
        typed.number = is_charge ? work.fresh_number() : (typed.kind == Document::correction ? "K" : "") + usual_number(work);
    else if (what == "contractor")
        change_contractor(typed);
    else if (what == "year")
        change_year(work, typed);
    work.open_register_at(*edited);
    work.clerk.press(key::f4);
    work.carry_on();
    Entry entry{work, typed, edited};
    entry.answers = whims(work);
    work.done["edit the " + what] += entry.run();
}

void delete_document(Work& work)
{
    const Document* document = work.any_document([](const Document&) { return true; });
    if (!document)
        return;
    Clerk& clerk = work.clerk;
    Model& model = work.model;
    const auto is_its_posting = [&](const auto& tagged) {
        return tagged.second.name == document->name() && tagged.second.can_be_found();
    };
    work.open_register_at(*document);
    clerk.press(key::del);
    demand(document->payments.empty() || clerk.sees("zostaną usunięte jego zapłaty"), "payments would go without a word");
    demand(model.booked_under(document->name(), false) == 0 || clerk.sees("pozostanie w księdze"),
           "an entry would stay without a word");
    demand(std::ranges::none_of(model.journal, is_its_posting) || clerk.sees("pozostanie w FK"),
           "a posting would stay without a word");
    clerk.choose("Tak");
    if (document->holds_offset())
        return;
    ++work.done[document->kind == Document::offset ? "delete an offset" : "delete"];
    model.remove(document->id);
}
