/*
 * Types a document into an open form and then repeats in the model what the program did with it.
 * run() sets the order: save() fills the form and answers questions until one shows that the
 * document was saved, follow_register() puts the document or its instalments into the model, then
 * offered prepayments are realised and the books checked. The ids gathered in stored_ link these
 * steps, so the register must be followed before a prepayment can find its document. typed_ and
 * before_ are copies, so comparisons still hold after store() has overwritten or removed the
 * edited entry.
 */
#include "tests/clerk/entry.h"

#include <algorithm>

namespace {

// Without its history.
Document as_typed(Document document)
{
    // Payments and id belong to the entry in the register, not to the form; store() puts back
    // those of the entry it replaces.
    document.payments.clear();
    document.id = 0;
    document.has_lost_base = false;
    return document;
}

}

// For a new document before_ is a default Document, and later checks tell it by its zero id.
Entry::Entry(Work& work, const Document& typed, Document* edited)
    : work_{work}, typed_{as_typed(typed)}, edited_{edited}, before_{edited ? *edited : Document{}}
{
}

void Entry::fill()
{
    // An edit retypes only the fields that differ from before_, while a new document has them all
    // typed.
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
    // Leaving the number field may raise a message, which has to be closed before the date can be
    // typed.
    if (clerk_.press(key::down).front() == Clerk::Front::message)
        clerk_.press(key::enter); // a copy has the number of its original
    fill_day("Data:", typed_.day, before_.day);
    fill("Kontrahent:", typed_.contractor, before_.contractor, typed_.contractor);
    // The form in a foreign currency takes no VAT, but asks for the currency and for the day of
    // sale or purchase.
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
    // An invoice edited under the same name and value still gets a new remark, so the form is
    // changed even when no other field was retyped.
    if (edited_ && typed_.name() == before_.name() && typed_.value == before_.value && typed_.kind == Document::invoice)
        clerk_.fill("Uwagi:", work_.fresh_number());
}

// False when the form of the base does not let him on.
bool Entry::name_base()
{
    // A picked base is chosen from the list under F2. Otherwise the form is accepted as it stands
    // if the model finds a base, and abandoned if it finds none.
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
    // With one instalment the loop is skipped and the document is returned as typed, without a
    // suffix to its number.
    std::vector<Document> parts(static_cast<std::size_t>(instalments), typed_);
    for (int place = 0; instalments > 1 && place < instalments; ++place) {
        Document& part = parts[static_cast<std::size_t>(place)];
        // Each share is cut to whole zlotys and the first part takes the remainder: 100000 grosze
        // in 3 parts give 33400, 33300 and 33300. VAT is split to the grosz: 18700 gives 6234,
        // 6233 and 6233. The sums stay exact.
        const Grosze value = typed_.value / instalments / 100 * 100, vat = typed_.vat / instalments;
        part.number += ":0" + std::to_string(place + 1);
        part.value = place == 0 ? typed_.value - value * (instalments - 1) : value;
        part.vat = place == 0 ? typed_.vat - vat * (instalments - 1) : vat;
        // Adding months may give a day that does not exist: 31 January plus one month becomes the
        // last day of February.
        const auto due = std::chrono::year_month_day{typed_.due} + std::chrono::months{place};
        part.due = due.ok() ? Day{due} : Day{due.year() / due.month() / std::chrono::last};
    }
    return parts;
}

void Entry::store(Document part)
{
    // An entry found under this name is a namesake only if it is not the one being edited.
    Document* stored = model_.find(part.name());
    const bool meets_another = stored && stored != edited_;
    demand(!meets_another || clerk_.was_told("Sposób aktualizacji"), "a namesake was met without a question");
    // Once set, this turns check_books() off, as the books may then hold something from the
    // earlier entry.
    model_.was_changed |= stored || edited_;
    // The edited document has taken the name of another, so its own entry goes and the other one
    // receives the content.
    if (meets_another && edited_)
        model_.remove(edited_->id);
    if (meets_another && chose("Połączyć")) {
        stored->value += part.value;
        stored->vat += part.vat;
        ++work_.done["merge"];
        // 50000 merged with -50000 leaves 0: the entry is removed, and no id is added to stored_.
        if (stored->value == 0) {
            demand(!stored->holds_offset(), "a document has gone with a part of an offset");
            ++work_.done["cancel"];
            return model_.remove(stored->id);
        }
    } else if (stored = stored ? stored : edited_; stored) {
        // An ordinary edit adds 0 here; only the replacement of another document counts.
        work_.done["replace"] += meets_another;
        part.id = stored->id;
        part.payments = stored->payments;
        *stored = part;
    } else
        stored = &model_.add(part);
    stored_.push_back(work_.last_document = stored->id);
}

// The question names the prepayment by its day and amount.
void Entry::realise_prepayment()
{
    const std::string question = clerk_.text();
    const auto prepayment = std::ranges::find_if(model_.prepayments, [&](const Prepayment& each) {
        return each.side == typed_.side && each.contractor == typed_.contractor && each.currency == typed_.currency &&
               clerk_.sees("z dnia " + text_of(each.day)) && each.amount == amount_in(question, "na kwotę");
    });
    // The dash and comma enclose the number, so "-12," is not found in a question about "-123,".
    const auto document = std::ranges::find_if(model_.documents, [&](const Document& each) {
        return std::ranges::count(stored_, each.id) > 0 && clerk_.sees("-" + each.number + ",");
    });
    demand(prepayment != model_.prepayments.end() && document != model_.documents.end(), "an unknown prepayment is offered");
    const std::optional<Grosze> owed = model_.left_to_pay(*document);
    // The offer is declined when the model cannot tell what is owed, and now and then also when it
    // can.
    if (!owed || work_.sometimes(15))
        return (void)clerk_.choose("Nie");
    demand(*owed > 0, "a prepayment is offered for a settled document");
    // A prepayment of 30000 against 20000 owed pays 20000 and keeps 10000; it is erased only when
    // it reaches 0.
    const Grosze amount = std::min(prepayment->amount, *owed);
    clerk_.press(key::enter).accept();
    // The payment is dated by the later of the two days, so it never precedes the document.
    document->payments.push_back({std::max(document->day, prepayment->day), amount, 0, prepayment->day});
    if (prepayment->amount -= amount; prepayment->amount == 0)
        model_.prepayments.erase(prepayment);
    ++work_.done["realise a prepayment"];
}

// Up to the first question that follows the save.
bool Entry::save()
{
    // Kept for the end: if the same choices are on the screen after the save, the form is still
    // open and the document was refused.
    const Lines form = clerk_.choices();
    fill();
    if (work_.sometimes(5)) {
        ++work_.done["give up a form"];
        return false;
    }
    // Any of these shows that the form was saved, so they are left for the later steps to answer.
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
        // A refusal of a new document other than a correction is accepted only if its number
        // already occurs, as that of a document or its series, or at the end of a base.
        demand(edited_ || typed_.kind == Document::correction || std::ranges::any_of(model_.documents, has_its_number),
               "a document with a new number is refused");
        return false;
    }
    return true;
}

void Entry::follow_register()
{
    // Without edited_, store() adds a new entry instead of overwriting the old one.
    if (clerk_.was_told("Powrót do edycji -> Nie")) // the old entry stays beside the new one
        edited_ = nullptr;
    for (const Document& part : parts())
        store(part);
    // When a sale in instalments is entered anew, every document of its series must be one just
    // stored. before_ is asked because edited_ may have been cleared above.
    for (const Document& other : model_.documents)
        demand(typed_.kind != Document::instalment || before_.id != 0 || series_of(other) != typed_.name() ||
                   std::ranges::count(stored_, other.id) > 0,
               other.name().text() + " stays beside the same sale entered again");
}

// As long as no document was changed or deleted, the books can have nothing of a new one, and get its whole value.
void Entry::check_books(const Aftermath& aftermath) const
{
    if (model_.was_changed || typed_.kind == Document::correction || typed_.is_charge() || aftermath.has_given_up)
        return;
    // A value of 12300 with 2300 of VAT counts as 10000, converted at the rate of the document's
    // day.
    const Grosze net = in_zloty(typed_.value - typed_.vat, typed_.currency, typed_.day); // he deducts VAT
    demand(aftermath.booked == (model_.posts_to_book ? std::vector{net} : std::vector<Grosze>{}),
           typed_.name().text() + " is not in the book once with its value");
    demand(aftermath.is_posted == model_.posts_to_journal, typed_.name().text() + " is left out of the journal");
}

bool Entry::run()
{
    if (!save())
        return false;
    follow_register();
    // Each pass answers one question, so several prepayments may be used for the same document.
    while (clerk_.sees("Czy zrealizować przedpłatę"))
        realise_prepayment();
    check_books(work_.carry_on(answers));
    return true;
}
