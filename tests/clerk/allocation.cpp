/*
 * Drives the payment dialogues for one sum of money and records in the model what was stored. The
 * sum is fixed by a cash document or as soon as an amount is typed; each save adds to stored_, and
 * rest() is the difference that the next document, a prepayment or a refusal has to use up. pay
 * and pay_in_advance go on from a dialogue that is already open, the first from the menu of kinds,
 * and loop or branch by what the screen shows. finish comes last, because it closes the forms and
 * checks that no rest was lost.
 */
#include "tests/clerk/allocation.h"

#include "settlements/payments/payment_screen.h"

#include <algorithm>

using Front = Clerk::Front;

namespace {

// A row of the list of unpaid documents ends in what is to pay, its currency and the due day.
Grosze owed_in(const Lines& row)
{
    // Counted from the end, so columns added in front do no harm. With fewer than three cells, as
    // in an empty row, the index wraps round and at() throws.
    return amount_in(row.at(row.size() - 3));
}

}

// Only notes are told apart by currency; an invoice in euro goes under "Zerazad" like one in
// zloty.
std::string kind_of_payment(const Document& document)
{
    return document.kind == Document::interest ? "Odsetki"
           : document.kind != Document::note   ? "Zerazad"
           : document.currency == "PLN"        ? "Noty ods - PLN"
                                               : "Noty ods - dewizy";
}

void Allocation::open(bool is_split)
{
    is_split_ = is_split;
    // The lambda carries its own copy of the side, so the running screen does not depend on this
    // object.
    work_.open([side = std::string{side_}] { dorva::zaplata(side); });
    clerk_.fill("Kontrahent:", contractor_);
    if (is_split)
        clerk_.go_to("Rozdzielona").press(key::space);
    clerk_.accept();
}

std::vector<Document*> Allocation::payable(const std::string& kind)
{
    // Foretells what the program's list will offer. For typed money the symbol to start with is
    // empty and fits every document. A left_to_pay without a value compares as less than zero, so
    // such a document drops out.
    return work_.documents([&](const Document& each) {
        return each.side == side_ && each.contractor == contractor_ && each.currency == currency_ && each.day <= day_ &&
               kind_of_payment(each) == kind && each.symbol.starts_with(cash_ ? cash_->paid_symbol : "") &&
               model_.left_to_pay(each) > 0;
    });
}

// From the menu of the kinds on. Several documents are marked.
void Allocation::pay(std::vector<Document*> documents)
{
    // The first document speaks for all, so the vector must not be empty and its documents must be
    // of one kind.
    const std::string kind = kind_of_payment(*documents.front());
    clerk_.choose(kind);
    if (clerk_.sees("Chcesz zbiorczo"))
        clerk_.choose(documents.size() > 1 ? "Tak" : "Nie");
    if (clerk_.front() != Front::list)
        return demand(model_.left_to_pay(*documents.front()).value_or(0) == 0, "no document is offered");
    if (documents.size() > 1)
        pay_marked(documents);
    else if (!pay_one(*documents.front()))
        return;

    // The choice is worked out anew each time, since every save lowers what is left to pay.
    // Leaving the loop with a rest is allowed: finish deals with the form that is still open.
    while (deal_with_rest()) {
        documents = payable(kind);
        if (documents.empty() || work_.sometimes(10))
            return;
        clerk_.press(key::f2);
        if (documents.size() > 1 && !is_split_ && work_.sometimes(50))
            pay_marked({documents[0], documents[1]});
        else if (!pay_one(*documents.front()))
            return;
        ++work_.done["pay a further document"];
    }
}

// Each with all that it has to pay, in the order of the list.
std::vector<Part> Allocation::mark(const std::vector<Document*>& documents)
{
    std::vector<Part> parts;
    for (Document* document : documents) {
        parts.push_back({document, owed_in(work_.point_at(*document))});
        clerk_.press(key::ins);
    }
    // The order matters to divide, which serves the first documents first when the sum is short.
    std::ranges::sort(parts, {}, [](const Part& part) { return std::pair{part.document->day, part.document->name().text()}; });
    clerk_.press(key::enter);
    return parts;
}

// The table of what each marked document gets. A known sum goes as far as it reaches.
void Allocation::divide(std::vector<Part>& parts)
{
    // With 100.00 for two documents of 61.50 the first gets 61.50 and the second 38.50; a third
    // would get nothing and be struck out below. Without a known sum each part keeps all that it
    // owes, and left is not used.
    Grosze left = rest();
    for (Part& part : parts) {
        part.amount = sum_ ? std::min(part.amount, left) : part.amount;
        left -= part.amount;
    }
    // Half is rounded up, so one grosz stays one grosz. What this frees is not given to the other
    // parts; of a known sum it remains as a rest.
    if (work_.sometimes(40)) {
        parts.front().amount = (parts.front().amount + 1) / 2;
        clerk_.press(key::enter).type(text_of(parts.front().amount)).accept();
    }
    std::erase_if(parts, [](const Part& part) { return part.amount == 0; });
    clerk_.accept().choose("Nie");
}

void Allocation::pay_marked(const std::vector<Document*>& documents)
{
    std::vector<Part> parts = mark(documents);
    if (clerk_.sees("data dok."))
        divide(parts);
    else if (clerk_.sees("Czy kontynuować"))
        clerk_.choose("Tak");
    // Left before save, so the model keeps no payment that the program has refused.
    if (clerk_.sees("Max. suma zapłat")) {
        ++work_.done["be refused more than the rest"];
        return;
    }
    order_transfer(parts, false);
    save(parts);
    ++work_.done["pay marked documents"];
    if (clerk_.sees(about_advance) || clerk_.sees("Kwota wpłacona:"))
        pay_in_advance();
}

// The whole, a part or too much.
void Allocation::type_amount(Grosze owed)
{
    const int choice = owed < 0 ? 0 : work_.between(0, 4);
    const Grosze other = 61'50 * work_.between(1, 12);
    const Grosze amount = choice == 0 ? owed : choice <= 2 ? owed + other : std::min(other, owed);
    // Read before the amount is typed, while the field still shows the VAT that the form proposes.
    const Grosze vat_owed = is_split_ ? amount_in(clerk_.go_to("Kwota podatku:").field()) : 0;
    // A surplus adds 23/123 of itself to the VAT owed: for 123.00 with 23.00 VAT, paying 184.50
    // gives 23.00 + 11.50 = 34.50. A part of 61.50 carries 11.50.
    const Grosze vat = !is_split_ ? 0 : amount >= owed ? vat_owed + (amount - owed) * 23 / 123 : amount * 23 / 123;
    clerk_.fill("Kwota  zapłacona:", text_of(amount));
    if (is_split_)
        clerk_.fill("Kwota podatku:", text_of(vat));
    sum_ = amount;
}

// False when nothing was saved.
bool Allocation::pay_one(Document& document)
{
    const Lines row = work_.point_at(document);
    if (row.empty())
        return false;
    const Grosze owed = owed_in(row);
    clerk_.press(key::enter);
    work_.carry_on();
    if (!sum_ && is_split_ && amount_in(clerk_.go_to("Kwota podatku:").field()) == 0)
        return false; // its VAT has been paid, and a split payment has to have some
    if (!sum_)
        type_amount(owed);
    if (work_.sometimes(5)) {
        ++work_.done["give up a form"];
        return false;
    }
    // The part starts as everything that is left, not as what the document owes. With 184.50 left
    // and 123.00 owed, the program asks; unless the surplus is allowed, the part falls to 123.00
    // and 61.50 waits for deal_with_rest.
    std::vector<Part> parts{{&document, rest()}};
    work_.end_form();
    if (clerk_.sees("większa niż pozostało")) {
        const bool is_allowed = work_.sometimes(20);
        clerk_.choose(is_allowed ? "Dopuścić" : clerk_.proposed());
        parts.front().amount = is_allowed ? rest() : owed;
    }
    // Typed VAT may not fit what the document has left of its own. That of a bank document stands.
    if (is_split_ && !cash_ && clerk_.front() == Front::message && (clerk_.sees("podat") || clerk_.sees("wypełnione")))
        return false;
    // Has to come before save, which changes rest().
    ++work_.done[owed < 0 ? "refund" : rest() > owed ? "pay too much" : rest() < owed ? "pay a part" : "pay the whole"];
    order_transfer(parts, !cash_ && !is_split_);
    save(parts);
    return true;
}

// The payment is what the order says.
void Allocation::order_transfer(std::vector<Part>& parts, bool may_change)
{
    if (!clerk_.sees("polecenie przelewu"))
        return;
    if (cash_ || work_.sometimes(50))
        return (void)clerk_.choose("Nie");
    clerk_.choose("Tak");
    if (may_change && work_.sometimes(50)) {
        Grosze& amount = parts.front().amount;
        // When this payment is the whole sum, the sum follows the order up or down. Otherwise it
        // only grows as far as needed: with 184.50 in all and 123.00 stored, changing 61.50 to
        // 184.50 lifts the sum to 307.50, while 30.75 leaves it and keeps a rest.
        const bool takes_all = stored_ == 0 && amount == rest();
        amount = work_.sometimes(50) ? amount + 61'50 * work_.between(1, 6) : (amount + 1) / 2;
        sum_ = takes_all ? amount : std::max(*sum_, stored_ + amount);
        clerk_.fill("Podaj kwotę:", text_of(amount));
    }
    clerk_.accept();
    ++work_.done["pay by order"];
}

// True when the form waits for a further document.
bool Allocation::deal_with_rest()
{
    if (clerk_.front() != Front::question || !clerk_.sees(about_rest))
        return false;
    demand(amount_in(clerk_.text(), "pozostała kwota:") == rest(), "the rest should be " + text_of(rest()));
    const std::string answer = work_.sometimes(75) ? clerk_.proposed() : work_.sometimes(70) ? "Przedpłata" : "Rezygnacja";
    clerk_.choose(answer);
    if (answer == "Przedpłata") {
        save({{nullptr, rest()}});
        ++work_.done["keep a rest as a prepayment"];
    }
    is_rest_given_up_ = answer == "Rezygnacja";
    // The text decides, so a proposed answer counts just like one picked by the dice.
    return answer == "Następny dokument";
}

// From the question about an order on, if there is one.
void Allocation::pay_in_advance()
{
    if (clerk_.sees(about_advance))
        clerk_.choose(!cash_ && currency_ == "PLN" ? clerk_.proposed() : "Nie");
    if (!sum_) {
        sum_ = 61'50 * work_.between(1, 20);
        if (clerk_.sees("Podaj kwotę:"))
            clerk_.fill("Podaj kwotę:", text_of(*sum_));
        else
            clerk_.fill("Kwota wpłacona:", text_of(*sum_)).fill("Waluta:", currency_);
    }
    // Given up before anything is saved. If an earlier part was stored, finish then expects the
    // program to name the rest.
    if (work_.sometimes(stored_ == 0 ? 10 : 40))
        return work_.give_up();
    work_.end_form();
    save({{nullptr, rest()}});
    ++work_.done["pay in advance"];
}

void Allocation::transfer(Document& document)
{
    clerk_.choose("Przelewy");
    const Grosze owed = owed_in(work_.point_at(document));
    clerk_.press(key::enter);
    work_.carry_on();
    sum_ = work_.sometimes(50) ? owed : (owed + 1) / 2;
    clerk_.fill("Podaj kwotę:", text_of(*sum_)).accept();
    save({{&document, *sum_}});
    ++work_.done["pay by order"];
}

// He leaves whatever form is still open. A rest is stored, given up by him, or named.
void Allocation::finish()
{
    const auto is_back = [this] {
        return clerk_.front() == Front::nothing || clerk_.sees(cash_ ? "Dokumenty." : "Data zapłaty:");
    };
    for (work_.carry_on({}, {about_rest}); !is_back(); work_.carry_on({}, {about_rest}))
        if (clerk_.front() == Front::message) {
            // The message must name exactly the rest. The sign is dropped because a refund can
            // leave a negative one.
            is_rest_given_up_ = amount_in(clerk_.text(), "kwota:") == std::abs(rest());
            clerk_.press(key::enter);
        } else if (clerk_.front() == Front::question)
            deal_with_rest();
        else
            work_.give_up();
    demand(stored_ == 0 || rest() == 0 || is_rest_given_up_, "a rest of " + text_of(rest()) + " is dropped without a word");
}

// The parts are stored by now. What follows is a cash document, postings, interest and exchange differences.
void Allocation::save(const std::vector<Part>& parts)
{
    Grosze amount = 0;
    for (const Part& part : parts) {
        amount += part.amount;
        if (part.document)
            part.document->payments.push_back({day_, part.amount});
        else
            model_.prepayments.push_back({side_, contractor_, currency_, day_, part.amount});
    }
    sum_ = sum_.value_or(amount);
    stored_ += amount;
    demand(*sum_ < 0 || rest() >= 0, "more is paid than there was");
    ++work_.done[cash_ ? (cash_->place == "WYCIAGI" ? "pay from a statement" : "pay from a cash document")
                       : "pay in " + currency_];
    work_.done["pay split"] += is_split_;
    if (cash_)
        cash_->is_settled = true;

    Answers answers{{"nie ma swojej zapłaty", "Nowy zapis"}, // whatever a deleted payment has left in the cash desk
                    {"uzupełnić datę", "Nie"}};              // a note has no day of sale
    if (currency_ == "PLN" && work_.sometimes(25))
        answers["przesłać do:"] = "Banku";
    const Lines stops{about_rest, about_advance, about_interest};
    const Aftermath aftermath = work_.carry_on(answers, stops);
    // Money that comes from a cash document must not make another; typed money makes one exactly
    // when the model posts to cash.
    demand(aftermath.has_given_up || aftermath.place.empty() == (cash_ || !model_.posts_to_cash),
           "the payment has no cash document, or a second one");
    if (!aftermath.place.empty())
        model_.cash.push_back({.place = aftermath.place,
                               .contractor = contractor_,
                               .day = day_,
                               .amount = side_ == 's' ? amount : -amount,
                               .is_settled = true});
    if (clerk_.sees(about_interest))
        charge_late_payment(work_, parts.size() == 1 ? parts.front().document : nullptr, day_);
    work_.carry_on(answers, stops);
}
