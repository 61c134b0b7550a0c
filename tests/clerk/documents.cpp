// Entering, editing and deleting documents.
#include "tests/clerk/actions.h"

#include "settlements/register/register_screen.h"
#include "settlements/reports/settled_documents.h"
#include "tests/clerk/entry.h"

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
    if (work.sometimes(50))
        answers["Chcesz powrócić do edycji"] = "Nie";
    if (work.sometimes(8))
        answers["(księga prz.-roz.) dane"] = work.sometimes(50) ? "Tak" : "Nie";
    if (work.sometimes(10))
        answers["Czy przesłać dane do FK"] = "Nie";
    return answers;
}

bool enter(Work& work, const Document& typed, const Answers& answers, const Document* base = nullptr,
           const Document* copied = nullptr)
{
    if (copied) {
        work.open_register_at(*copied);
        work.clerk.press(key::ctrl_ins);
    } else {
        work.open([side = std::string{typed.side}] { dorva::rozr_ind(side); });
        work.clerk.press(work.clerk.sees("jest pusty") ? key::enter : key::ins);
    }
    work.carry_on();
    Entry entry{work, typed};
    entry.answers = answers;
    entry.picked_base = base;
    entry.instalments = typed.kind == Document::instalment ? work.between(1, 3) : 1;
    const bool is_saved = entry.run();
    work.done["enter instalments"] += is_saved && entry.instalments > 1;
    work.done["copy"] += is_saved && copied;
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
        work.done["enter again"] += enter(work, typed, answers, base, work.sometimes(25) ? earlier : nullptr);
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
    const std::string what = work.one_of(typed.kind == Document::instalment ? Lines{"remark", "amount"}
                                         : typed.is_charge()                ? Lines{"remark", "number"}
                                                             : Lines{"remark", "amount", "number", "contractor", "year", "term"});
    if (what == "amount")
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    else if (what == "number")
        typed.number =
            typed.is_charge() ? work.fresh_number() : (typed.kind == Document::correction ? "K" : "") + usual_number(work);
    else if (what == "contractor")
        change_contractor(typed);
    else if (what == "year")
        change_year(work, typed);
    else if (what == "term")
        typed.due = typed.day + days{work.between(0, 30)};
    work.open_register_at(*edited);
    work.clerk.press(key::f4);
    work.carry_on();
    Entry entry{work, typed, edited};
    entry.answers = whims(work);
    entry.answers["Czy rozliczyć różnice kursowe"] = "Nie"; // of earlier payments, from the new day on
    if (typed.name() != edited->name() && work.sometimes(20))
        entry.answers["Czy przesłać dane do FK"] = "Nie";
    work.done["edit the " + what] += entry.run();
    if (work.clerk.sees("Kurs waluty wg dnia")) // without questions he gives it up here
        work.clerk.press(key::esc).choose("Tak");
}

// He sometimes enters it again as it was.
void delete_document(Work& work)
{
    const Document* document = work.any_document([](const Document&) { return true; });
    if (!document)
        return;
    Clerk& clerk = work.clerk;
    Model& model = work.model;
    const auto is_its_posting = [&](const auto& tagged) { return tagged.second.document == document->id; };
    work.open_register_at(*document);
    clerk.press(key::del);
    demand(document->payments.empty() || clerk.sees("zostaną usunięte jego zapłaty"), "payments would go without a word");
    demand(model.booked_under(document->name(), true) == 0 || clerk.sees("pozostanie w księdze"),
           "an entry would stay without a word");
    demand(std::ranges::none_of(model.journal, is_its_posting) || clerk.sees("pozostanie w FK") ||
               clerk.sees("W FK może pozostać"),
           "a posting would stay without a word");
    clerk.choose("Tak");
    if (document->holds_offset())
        return;
    ++work.done[document->kind == Document::offset ? "delete an offset" : "delete"];
    const Document deleted = *document;
    model.remove(document->id);
    const Document* base = model.base_of(deleted);
    if (deleted.kind == Document::invoice ? work.sometimes(50) : base && work.sometimes(50)) {
        work.close();
        work.done["enter a deleted document"] += enter(work, deleted, whims(work), base);
    }
}

// All that was settled up to some day.
void clear_settled(Work& work)
{
    Clerk& clerk = work.clerk;
    work.open([side = std::string{work.sometimes(50) ? 's' : 'z'}] { dorva::Usun_rozr(side); });
    if (clerk.front() != Clerk::Front::form)
        return;
    clerk.fill("Data:", dorva::replaced(text_of(work.today - days{work.between(0, 60)}), ".", ""));
    clerk.press(key::enter).fill("Kontrahent:", "*").accept();
    work.carry_on();
    work.model.was_cleared = true;
    work.done["clear settled documents"] += !clerk.was_told("rozrachunków z ewidencji: 0");
}
