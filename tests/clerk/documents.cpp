// Entering, editing and deleting documents.
#include "tests/clerk/actions.h"

#include "settlements/register/register_screen.h"
#include "tests/clerk/entry.h"

#include <algorithm>

using std::chrono::days;

namespace {

// One sort of document that the clerk can enter. The field correction holds the symbol for
// correcting it and is filled for invoices only.
struct Type {
    std::string symbol;
    Document::Kind kind;
    char side;
    std::string currency, correction{};
};

// The order matters: enter_document takes the first entry with the usual side and currency, so Fa
// must stand before Fr and Fo before Ow, or invoices would no longer be the usual choice.
const std::vector<Type> types{
    {"Fa", Document::invoice, 's', "PLN", "Kf"}, {"Fo", Document::invoice, 'z', "PLN", "Ko"},
    {"Fe", Document::invoice, 's', "EUR", "Ke"}, {"Fw", Document::invoice, 'z', "EUR", "Kn"},
    {"Fr", Document::instalment, 's', "PLN"},    {"Ow", Document::interest, 'z', "PLN"},
};

// Few numbers, so that names meet. Each year has its own.
std::string usual_number(Work& work, Day day)
{
    // The last digit of the year gives the tens: 2023 brings numbers from 31, 2024 from 41.
    return std::to_string(year_of(day) % 10 * 10 + work.between(1, 4));
}

void choose_value(Work& work, Document& document, int sign = 1)
{
    // Kind and currency must be set before. Three units make 369'00 with 69'00 of VAT, or both
    // negative with sign -1; interest and other currencies have no VAT.
    const int units = sign * work.between(1, document.kind == Document::correction ? 8 : 20);
    document.value = 123'00 * units;
    document.vat = document.currency == "PLN" && document.kind != Document::interest ? 23'00 * units : 0;
}

// Some documents come late.
void choose_day(Work& work, Document& document)
{
    document.day = work.today - days{work.sometimes(40) ? work.between(20, 120) : 0};
    document.due = document.day + days{work.between(0, 14)};
}

void change_contractor(Document& document)
{
    // The comparison serves as the index: the first contractor becomes the second, and anybody
    // else the first.
    document.contractor = contractors[document.contractor == contractors[0]];
}

Answers whims(Work& work)
{
    // The second draw is made only when the first has failed. With chances of 15 and 40 per cent,
    // 34 per cent are left for joining and 51 for replacing. Questions not put into the map get
    // their default.
    Answers answers{{"Sposób aktualizacji", work.sometimes(15)   ? "Rezygnacja"
                                            : work.sometimes(40) ? "Połączyć"
                                                                 : "Zastąpić"},
                    {"Czy usunąć stary zapis", work.sometimes(75) ? "Tak" : "Nie"}};
    if (work.sometimes(50))
        answers["Czy zapisać dane"] = answers["Czy skasować pozycję"] = "Tak";
    if (work.sometimes(50))
        answers["Chcesz powrócić do edycji"] = "Nie";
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
        // An empty register shows a message instead of its list, and this is answered with Enter.
        work.clerk.press(work.clerk.sees("jest pusty") ? key::enter : key::ins);
    }
    work.carry_on();
    Entry entry{work, typed};
    entry.answers = answers;
    entry.picked_base = base;
    entry.instalments = typed.kind == Document::instalment ? work.between(1, 3) : 1;
    const bool is_saved = entry.run();
    // A form that was given up adds 0, so only saved ones count as done.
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
                   .currency = type.currency};
    // The day comes before the number, which is made from its year.
    choose_day(work, typed);
    typed.number = usual_number(work, typed.day);
    choose_value(work, typed);
    work.done["enter in " + typed.currency] += enter(work, typed, whims(work));
}

// As it stands, with another value, negative to take it back, or as the namesake of another contractor.
void enter_again(Work& work)
{
    // Relies on the order of the kinds: invoices, corrections and instalments must not come after
    // Document::instalment.
    const Document* earlier = work.any_document([](const Document& each) { return each.kind <= Document::instalment; });
    if (!earlier)
        return;
    Document typed = *earlier;
    Answers answers = whims(work);
    if (typed.kind == Document::instalment) {
        // The form wants the number of the whole series, not that of the single instalment.
        typed.number = series_of(typed).number;
        choose_value(work, typed);
    } else if (work.sometimes(35)) {
        change_contractor(typed);
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    } else if (work.sometimes(35)) {
        // The answer is fixed here, whatever whims has drawn, so that the two values are joined:
        // 246'00 and -246'00 come to nothing.
        typed.value = -typed.value;
        typed.vat = -typed.vat;
        answers["Sposób aktualizacji"] = "Połączyć";
    } else if (work.sometimes(50))
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    // Looked up after the changes, since a correction moved to another contractor needs an invoice
    // of the same name there. Without one nothing is entered.
    const Document* base = work.model.base_of(typed);
    if (base || typed.kind != Document::correction)
        work.done["enter again"] += enter(work, typed, answers, base, work.sometimes(25) ? earlier : nullptr);
}

void enter_correction(Work& work)
{
    const Document* base = work.any_document([](const Document& each) { return each.kind == Document::invoice; });
    if (!base)
        return;
    // The symbol is found through that of the base, Kf for Fa, so the symbol of any invoice in the
    // model must be listed in types.
    Document typed{.kind = Document::correction,
                   .side = base->side,
                   .contractor = base->contractor,
                   .symbol = std::ranges::find(types, base->symbol, &Type::symbol)->correction,
                   .number = work.sometimes(70) ? "K1" : "K2",
                   .base = base->name().text(),
                   .currency = base->currency};
    choose_day(work, typed);
    choose_value(work, typed, work.sometimes(60) ? -1 : 1);
    // A correction is never dated before its invoice. One that raises the value is more often
    // moved to the invoice's own day than one that lowers it.
    if (typed.day < base->day || work.sometimes(typed.value > 0 ? 60 : 15))
        typed.day = typed.due = base->day;
    work.done["correct"] += enter(work, typed, whims(work), base);
}

// A document gets another name only while nothing depends on it.
void edit_document(Work& work)
{
    const Document::Kind last_kind = work.sometimes(60) ? Document::correction : Document::note;
    Document* edited = work.any_document([&](const Document& each) { return each.kind <= last_kind; });
    if (!edited)
        return;
    Document typed = *edited;
    // Collects what may be changed in this document, so that the dice below choose only among
    // edits that fit it.
    Lines parts{"remark"};
    if (!typed.is_charge())
        parts.emplace_back("amount");
    if (typed.kind <= Document::correction)
        parts.emplace_back("term");
    if (typed.kind != Document::instalment && typed.payments.empty() && work.model.corrections_of(*edited).empty()) {
        parts.emplace_back("number");
        if (!typed.is_charge())
            parts.emplace_back("contractor");
    }
    const std::string what = work.one_of(parts);
    if (what == "amount")
        choose_value(work, typed, typed.value < 0 ? -1 : 1);
    else if (what == "number")
        typed.number = typed.is_charge()                    ? work.fresh_number()
                       : typed.kind == Document::correction ? "K" + std::to_string(work.between(1, 2))
                                                            : usual_number(work, typed.day);
    else if (what == "contractor")
        change_contractor(typed);
    else if (what == "term")
        typed.due = typed.day + days{work.between(0, 30)};
    // The row is looked for under the name still stored, so edited is used here and not typed,
    // which may already have a new number or contractor.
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
    work.open_register_at(*document);
    work.clerk.press(key::del).choose("Tak");
    // The deletion is asked for all the same, but the model keeps the document, and the checks
    // after this step then expect to find it still stored.
    if (document->holds_offset())
        return;
    // Counted before the removal, because document points into the model.
    ++work.done[document->kind == Document::offset ? "delete an offset" : "delete"];
    work.model.remove(document->id);
}
