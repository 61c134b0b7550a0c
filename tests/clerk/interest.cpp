// Interest on a late payment, on a document, and in a note.
#include "tests/clerk/actions.h"

#include "settlements/register/register_screen.h"
#include "tests/clerk/firm.h"

#include <algorithm>

using std::chrono::days;

namespace {

constexpr const char* about_saving = "Czy utworzyć odpowiedni zapis o odsetkach";

bool is_chargeable(const Work& work, const Document& document)
{
    return document.kind <= Document::instalment && document.value > 0 && document.due < work.today;
}

// A charge has covered none of the days of an invoice that was given a later due day since.
std::vector<const Document*> charges_of(const Model& model, const Document& invoice)
{
    std::vector<const Document*> charges;
    if (model.may_lose_charges(invoice))
        return charges;
    for (const int id : invoice.charges)
        if (const Document* charge = model.find(id); charge && charge->day > invoice.due)
            charges.push_back(charge);
    return charges;
}

bool may_be_charged_again(Model& model, const Document& invoice)
{
    const auto is_charged = [&](const Document* document) { return !charges_of(model, *document).empty(); };
    return is_charged(&invoice) || std::ranges::any_of(model.raising_when_due(invoice), is_charged);
}

// Each period is rounded by itself.
void demand_right(Grosze charged, Grosze thousandths)
{
    demand(std::abs(charged - thousandths / 1000) <= 10,
           "interest of " + text_of(charged) + " where " + text_of(thousandths / 1000) + " is owed");
}

Document charge_like(const Document& invoice, Document::Kind kind, Day day)
{
    const std::string letter = kind == Document::interest ? "O" : invoice.currency == "PLN" ? "N" : "D";
    return {.kind = kind,
            .side = invoice.side,
            .contractor = invoice.contractor,
            .symbol = letter + (invoice.side == 's' ? "o" : "w"),
            .number = invoice.number,
            .currency = invoice.currency,
            .day = day,
            .due = day + days{14}};
}

void follow_journal(Work& work, const Document& charge, const Aftermath& aftermath)
{
    if (aftermath.posting == 0)
        return;
    const Posting made = posting_of(charge);
    for (auto& [tag, posting] : work.model.journal)
        posting.fate = std::max(posting.fate, work.model.fate_of_left_over(posting, made, false));
    work.model.journal[aftermath.posting] = made;
}

// From the form of the terms up to the question before saving. False when there is nothing to charge.
bool compute(Work& work)
{
    work.carry_on();
    work.clerk.accept();
    return work.clerk.sees(about_saving);
}

// Answers that question. No document when the answer is no.
const Document* save(Work& work, Document charge, bool insists)
{
    Clerk& clerk = work.clerk;
    charge.value = amount_in(clerk.text(), "w wysokości:");
    const bool agrees = insists || clerk.proposed() == "Tak";
    clerk.choose(agrees ? "Tak" : "Nie");
    work.done["be warned of earlier interest"] += !agrees;
    if (!agrees)
        return nullptr;
    if (clerk.sees("Podaj nowy numer"))
        clerk.type(charge.number = work.fresh_number()).accept();
    const Document& saved = work.model.add(charge);
    follow_journal(work, saved, work.carry_on({{"Czy wydrukować wezwanie", "Nie"}}, {about_rest, about_advance}));
    return &saved;
}

// An interest document of a day on which something else was paid is taken to have charged only that.
bool is_covered(const Model& model, const Document& invoice)
{
    return std::ranges::any_of(charges_of(model, invoice), [&](const Document* earlier) {
        const auto is_of_its_day = [&](const Payment& payment) { return payment.day == earlier->day; };
        return earlier->kind == Document::note ||
               std::none_of(invoice.payments.begin(), invoice.payments.end() - 1, is_of_its_day);
    });
}

}

void charge_late_payment(Work& work, const std::vector<Part>& parts, Day day, bool are_marked)
{
    Model& model = work.model;
    std::vector<Part> late;
    for (const Part& part : parts)
        if (part.document && part.document->kind <= Document::instalment && part.document->due < day)
            late.push_back(part);
    demand(work.clerk.sees("Czy naliczać odsetki") != late.empty(), "interest is not offered when it should be, or the reverse");
    if (late.empty())
        return;
    // A lowering correction that was refunded too much and is paid back counts in its invoice as well as by itself.
    const auto is_paid_back = [](const Part& part) { return part.document->value < 0 && part.amount > 0; };
    const bool charges = work.sometimes(75) && std::ranges::none_of(parts, is_paid_back);
    work.clerk.choose(charges ? "Tak" : "Nie");
    if (!charges)
        return;

    Grosze owed = 0;
    std::erase_if(late, [&](const Part& part) {
        const Grosze interest = model.interest_on_payment(*part.document, {day, part.amount});
        owed += interest;
        return interest == 0;
    });
    if (!compute(work))
        return demand(owed == 0, "a late payment is not charged");
    demand(!late.empty(), "interest is charged where nothing was owed");
    for (const Part& part : late)
        demand(!is_covered(model, *part.document) || work.clerk.proposed() == "Nie",
               "interest is proposed again for " + part.document->name().text());
    if (work.clerk.proposed() == "Tak")
        demand_right(amount_in(work.clerk.text(), "w wysokości:"), owed);
    Document charge = charge_like(*late.front().document, Document::interest, day);
    charge.base = are_marked ? "" : late.front().document->name().text();
    if (const Document* saved = save(work, charge, work.sometimes(10))) {
        for (const Part& part : late)
            part.document->charges.push_back(saved->id);
        ++work.done["charge a late payment"];
    }
}

void charge_interest(Work& work)
{
    Document* invoice = work.any_document([&](const Document& each) { return is_chargeable(work, each); });
    if (!invoice)
        return;
    Clerk& clerk = work.clerk;
    work.open_register_at(*invoice);
    clerk.press(key::f7).choose("Naliczanie odsetek");
    if (amount_in(clerk.field()) <= 0)
        return;
    clerk.accept();
    if (!compute(work))
        return;
    demand(!may_be_charged_again(work.model, *invoice) || clerk.proposed() == "Nie", "interest is proposed again");
    const Grosze first_day = work.model.interest_on_all(*invoice, invoice->due + days{1}, {});
    demand_right(amount_in(clerk.text(), "w wysokości:"), work.model.payments_lower_interest
                                                              ? work.model.interest_on_all(*invoice, work.today, {})
                                                              : first_day * (work.today - invoice->due).count());
    Document charge = charge_like(*invoice, Document::interest, work.today);
    charge.base = invoice->name().text();
    if (const Document* saved = save(work, charge, work.sometimes(10))) {
        invoice->charges.push_back(saved->id);
        ++work.done["charge interest"];
    }
}

void issue_note(Work& work)
{
    Clerk& clerk = work.clerk;
    Model& model = work.model;
    std::vector<Document*> wanted = work.documents([&](const Document& each) { return is_chargeable(work, each); });
    if (wanted.empty())
        return;
    Document note = charge_like(*wanted.front(), Document::note, work.today);
    std::erase_if(wanted, [&](const Document* each) {
        return each->side != note.side || each->contractor != note.contractor || each->currency != note.currency;
    });
    // An invoice with its corrections goes first, then what was not charged yet.
    std::ranges::stable_sort(wanted, {}, [&](const Document* each) {
        const Document* base = model.base_of(*each);
        return std::pair{model.raising_when_due(base ? *base : *each).empty(), !each->charges.empty()};
    });
    wanted.resize(std::min<std::size_t>(wanted.size(), 3));

    work.open([&] { dorva::rozr_ind(std::string{note.side}, number_of(note.contractor)); });
    std::vector<Document*> marked;
    std::vector<int> ids;
    for (Document* invoice : wanted) {
        demand(!clerk.point_at({cells_of(*invoice)}).empty(), "the register does not show it");
        clerk.press(key::plus);
        const bool is_warned = clerk.sees("Czy zaznaczyć dokument") && clerk.proposed() == "Nie";
        demand(!may_be_charged_again(model, *invoice) || is_warned, "a note is proposed for what was charged");
        const bool insists = is_warned && work.sometimes(15);
        if (is_warned)
            clerk.choose(insists ? "Tak" : "Nie");
        if ((!is_warned || insists) && !clerk.sees("całkowicie zapłacona")) {
            marked.push_back(invoice);
            ids.push_back(invoice->id);
        }
        work.carry_on();
    }
    if (marked.empty())
        return;
    clerk.press(key::ctrl_f7).press(key::enter);
    work.carry_on();
    clerk.accept().accept();
    const Aftermath aftermath = work.carry_on();
    if (clerk.was_told("naliczonych odsetek wynosi 0"))
        return;

    // The cursor of the register now stands on the note.
    const Lines row = clerk.row();
    note.number = row.at(1).substr(note.symbol.size());
    note.value = amount_in(row.at(3));
    const Document& saved = model.add(note);
    follow_journal(work, saved, aftermath);
    Grosze owed = 0;
    for (Document* invoice : marked) {
        const Grosze interest = model.interest_on_all(*invoice, work.today, ids);
        owed += interest;
        if (interest > 0 && !clerk.was_told("Dla dokumentu " + invoice->name().text() + " naliczone"))
            invoice->charges.push_back(saved.id);
    }
    demand_right(note.value, owed);
    ++work.done["issue a note"];
}
