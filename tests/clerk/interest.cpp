// Interest on a late payment, on a document, and in a note. The amounts are the program's own.
#include "tests/clerk/actions.h"

#include "settlements/register/register_screen.h"
#include "tests/clerk/firm.h"

#include <algorithm>

namespace {

// The comparison relies on the order of Document::Kind: kinds after instalment bear no interest
// here. A document due today is not yet late.
bool is_chargeable(const Work& work, const Document& document)
{
    return document.kind <= Document::instalment && document.value > 0 && document.due < work.today;
}

// The value is left unset, because callers read it from the screen. The symbol joins kind and
// side: a note on a purchase in EUR is "Dw", on a sale in PLN "No".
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
            .due = day + std::chrono::days{14}};
}

// From the form of the terms on.
void charge(Work& work, const Document& invoice, Day day)
{
    // The terms are accepted as proposed. If no question about an entry follows, the model is left
    // as it was.
    Clerk& clerk = work.clerk;
    work.carry_on();
    clerk.accept();
    if (!clerk.sees("Czy utworzyć odpowiedni zapis o odsetkach"))
        return;
    Document charge = charge_like(invoice, Document::interest, day);
    // The amount stands only in the question, so it is read before the answer closes it.
    charge.value = amount_in(clerk.text(), "w wysokości:");
    // He follows a proposed "Tak", and sometimes agrees against a proposed "Nie".
    const bool agrees = clerk.proposed() == "Tak" || work.sometimes(10);
    clerk.choose(agrees ? "Tak" : "Nie");
    if (!agrees)
        return;
    // The charge first bears the invoice's number; if the program wants another, a fresh one goes
    // to both form and model.
    if (clerk.sees("Podaj nowy numer"))
        clerk.type(charge.number = work.fresh_number()).accept();
    work.model.add(charge);
    // Questions about the rest or an advance are left for the caller to answer.
    work.carry_on({{"Czy wydrukować wezwanie", "Nie"}}, {about_rest, about_advance});
    ++work.done["charge interest"];
}

}

void charge_late_payment(Work& work, const Document* paid, Day day)
{
    // Without a known document the charge is declined, so the pointer is not followed when null.
    const bool agrees = paid && work.sometimes(75);
    work.clerk.choose(agrees ? "Tak" : "Nie");
    if (agrees)
        charge(work, *paid, day);
}

void charge_interest(Work& work)
{
    const Document* invoice = work.any_document([&](const Document& each) { return is_chargeable(work, each); });
    if (!invoice)
        return;
    work.open_register_at(*invoice);
    work.clerk.press(key::f7).choose("Naliczanie odsetek");
    // With no interest to charge the form is not accepted and the model gains no document.
    if (amount_in(work.clerk.field()) <= 0)
        return;
    work.clerk.accept();
    charge(work, *invoice, work.today);
}

void issue_note(Work& work)
{
    Clerk& clerk = work.clerk;
    std::vector<Document*> wanted = work.documents([&](const Document& each) { return is_chargeable(work, each); });
    if (wanted.empty())
        return;
    Document note = charge_like(*wanted.front(), Document::note, work.today);
    // One note covers one side, contractor and currency, those of the first document found, and at
    // most three documents.
    std::erase_if(wanted, [&](const Document* each) {
        return each->side != note.side || each->contractor != note.contractor || each->currency != note.currency;
    });
    wanted.resize(std::min<std::size_t>(wanted.size(), 3));

    work.open([&] { dorva::rozr_ind(std::string{note.side}, number_of(note.contractor)); });
    bool is_any_marked = false;
    for (const Document* invoice : wanted) {
        demand(!clerk.point_at({cells_of(*invoice)}).empty(), "the register does not show it");
        clerk.press(key::plus);
        // If no question appears, the document counts as marked without asking.
        const bool agrees = !clerk.sees("Czy zaznaczyć dokument") || work.sometimes(15);
        if (clerk.front() == Clerk::Front::question)
            clerk.choose(agrees ? "Tak" : "Nie");
        // Looked for before carry_on() moves past the message. A document reported as fully paid
        // does not count as marked.
        is_any_marked |= agrees && !clerk.sees("całkowicie zapłacona");
        work.carry_on();
    }
    if (!is_any_marked)
        return;
    clerk.press(key::ctrl_f7).press(key::enter);
    work.carry_on();
    clerk.accept().accept();
    work.carry_on();
    // The program makes no note for zero interest, so there is no row to read.
    if (clerk.was_told("naliczonych odsetek wynosi 0"))
        return;

    // The cursor of the register now stands on the note.
    const Lines row = clerk.row();
    // The cell holds symbol and number together: "No12" gives "12".
    note.number = row.at(1).substr(note.symbol.size());
    note.value = amount_in(row.at(3));
    work.model.add(note);
    ++work.done["issue a note"];
}
