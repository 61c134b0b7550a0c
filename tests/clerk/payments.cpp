// Payments, prepayments and offsets.
#include "tests/clerk/actions.h"

#include "settlements/offsets/offset_form.h"
#include "settlements/payments/payment_register.h"
#include "tests/clerk/allocation.h"
#include "tests/clerk/firm.h"

#include <algorithm>

namespace {

bool is_owed(Work& work, const Document& document)
{
    // An empty left_to_pay also differs from 0, so a document whose own balance is not determined
    // counts as owed, and so does one with a negative balance.
    return document.kind != Document::offset && work.model.left_to_pay(document) != 0;
}

}

void pay(Work& work)
{
    Document* document = work.any_document([&](const Document& each) { return is_owed(work, each); });
    if (!document)
        return;
    Allocation allocation{work, *document};
    std::vector<Document*> marked = allocation.payable(kind_of_payment(*document));
    // At most three documents are marked. The dice are thrown for marking only if there is more
    // than one, so the later throws of a run depend on how many were payable.
    marked.resize(std::min<std::size_t>(marked.size(), 3));
    const bool marks = marked.size() > 1 && work.sometimes(45);
    // Here an empty balance counts as not greater than 0, unlike in is_owed, so the choice needs
    // VAT and a balance that is known and positive.
    allocation.open(document->vat > 0 && work.model.left_to_pay(*document) > 0 && work.sometimes(40));
    allocation.pay(marks ? marked : std::vector{document});
    allocation.finish();
}

void pay_in_advance(Work& work)
{
    // This document is just a pattern of side, contractor and currency for the allocation and does
    // not enter the model. Braces evaluate their parts in order, so the dice are thrown for the
    // side first and the currency last; another order would change what a seed leads to.
    const Document like{.side = work.sometimes(50) ? 's' : 'z',
                        .contractor = work.any_contractor(),
                        .currency = work.sometimes(80) ? "PLN" : "EUR"};
    Allocation allocation{work, like};
    allocation.open(false);
    work.clerk.choose("Przedpłata");
    allocation.pay_in_advance();
    allocation.finish();
}

void pay_by_transfer(Work& work)
{
    // The comparison is false for an empty balance, so documents with an undetermined one are left
    // out.
    Document* document = work.any_document(
        [&](const Document& each) { return each.side == 'z' && each.currency == "PLN" && work.model.left_to_pay(each) > 0; });
    if (!document)
        return;
    Allocation allocation{work, *document};
    allocation.open(false);
    allocation.transfer(*document);
    allocation.finish();
}

void settle(Work& work, CashDocument& document)
{
    Allocation allocation{work, document};
    // With nothing payable the money becomes a prepayment. Otherwise the document noted in pays
    // goes first, if it is among the payable ones; a pays of 0 matches none, because ids in the
    // model start at 1.
    std::vector<Document*> documents = allocation.payable("Zerazad");
    if (documents.empty()) {
        work.clerk.choose("Przedpłata");
        allocation.pay_in_advance();
    } else if (const auto picked = std::ranges::find(documents, document.pays, &Document::id); picked != documents.end())
        allocation.pay({*picked});
    else {
        // One document is paid, or two in 65 of 100 cases when there are at least two. The list is
        // not empty here, so resize just shortens it.
        documents.resize(documents.size() > 1 && work.sometimes(65) ? 2 : 1);
        allocation.pay(documents);
    }
    allocation.finish();
}

void delete_payment(Work& work)
{
    Document* document = work.any_document([&](const Document& each) { return !each.payments.empty(); });
    if (!document)
        return;
    // The iterator is used again for the erase at the end, so the payments of this document must
    // not change in between.
    const auto chosen = document->payments.begin() + work.between(0, static_cast<int>(document->payments.size()) - 1);
    const Payment payment = *chosen;
    // The row will be found by amount and day, so a payment with a twin cannot be told apart. The
    // count includes the payment itself, hence the comparison with 1.
    const auto looks_alike = [&](const Payment& other) { return other.day == payment.day && other.amount == payment.amount; };
    const auto corrections = work.model.corrections_of(*document);
    // A part of an offset is not deleted by itself, since its other half would stay behind;
    // Model::remove takes both. These tests come before any screen is opened, so returning leaves
    // nothing to close.
    if (payment.offset != 0 || std::ranges::count_if(document->payments, looks_alike) > 1 ||
        std::ranges::count(corrections, payment.day, &Document::day) > 0)
        return;
    Clerk& clerk = work.clerk;
    work.open_register_at(*document);
    clerk.press(key::f8);
    work.carry_on();
    demand(!clerk.point_at({text_of(payment.amount), text_of(payment.day)}).empty(), "a payment is not shown");
    clerk.press(key::del).choose("Tak");
    // The model follows once the clerk has confirmed the deletion on the screen. From here on the
    // iterator is no longer valid.
    document->payments.erase(chosen);
    ++work.done["delete a payment"];
}

void delete_prepayment(Work& work)
{
    std::vector<Prepayment>& all = work.model.prepayments;
    if (all.empty())
        return;
    const auto chosen = all.begin() + work.between(0, static_cast<int>(all.size()) - 1);
    const Prepayment prepayment = *chosen;
    const std::string side{prepayment.side == 's' ? "S" : "Z"};
    work.open([&] { dorva::Plat_przej(side, number_of(prepayment.contractor)); });
    // Side and contractor are given by the screen that was opened, so the row needs day, amount
    // and currency. Twins need no test here: their entries in the model are equal, and it does not
    // matter which one goes.
    const Lines row = work.clerk.point_at({text_of(prepayment.day), text_of(prepayment.amount), prepayment.currency});
    demand(!row.empty(), "a prepayment is not shown");
    work.clerk.press(key::del).choose("Tak");
    all.erase(chosen);
    ++work.done["delete a prepayment"];
}

// Each side's share goes to its oldest document first.
void offset(Work& work)
{
    Clerk& clerk = work.clerk;
    Model& model = work.model;
    const auto is_open = [&](const Document& each) { return model.left_to_pay(each) > 0; };
    const Document* any = work.any_document(is_open);
    std::vector<Document*> sides[2];
    // Either a set sum from 123.00 to 738.00 or a ceiling of a million, which leaves it to the
    // balances to decide as long as they are smaller.
    Grosze amount = work.sometimes(50) ? 123'00 * work.between(1, 6) : 1'000'000'00;
    for (const int payable : {0, 1}) {
        std::vector<Document*>& side = sides[payable];
        side = work.documents(
            [&](const Document& each) { return is_open(each) && each.side == "sz"[payable] && each.currency == any->currency; });
        if (side.empty())
            return;
        // A second document is taken if it has the same contractor but another day. With equal
        // days the sort below would not tell which of them is the older and gets its share first.
        side.resize(side.size() > 1 && side[1]->contractor == side[0]->contractor && side[1]->day != side[0]->day ? 2 : 1);
        std::ranges::sort(side, {}, &Document::day);
        // The balances can be dereferenced because is_open lets through just those that are known
        // and positive. With 738.00 wanted, 500.00 and 100.00 open on one side and 900.00 on the
        // other, the amount becomes 600.00.
        amount = std::min(amount, *model.left_to_pay(*side.front()) + (side.size() > 1 ? *model.left_to_pay(*side.back()) : 0));
    }

    const std::string number = work.fresh_number();
    work.open(dorva::kompensaty);
    clerk.fill("Dokument kompensaty:", "Km").fill("Numer kompensaty:", number);
    for (const std::vector<Document*>& side : sides) {
        // Both sides have a field of this name, so the clerk goes down from wherever he stands
        // until the next one is proposed.
        while (clerk.proposed() != "Kontrahent:")
            clerk.press(key::down);
        clerk.type(side.front()->contractor).press(key::down).press(key::f2);
        for (const Document* document : side) {
            work.point_at(*document);
            clerk.press(key::ins);
        }
        clerk.press(key::enter);
    }
    clerk.fill("Kwota:", text_of(amount)).accept();
    work.carry_on();

    for (const std::vector<Document*>& side : sides) {
        // Each side gets a half of its own, with the same number and value. Model::remove finds
        // the other half by that number.
        const Document half{.kind = Document::offset,
                            .side = side.front()->side,
                            .contractor = side.front()->contractor,
                            .symbol = "Km",
                            .number = number,
                            .currency = any->currency,
                            .day = work.today,
                            .due = work.today,
                            .value = amount};
        const int id = model.add(half).id;
        // The share is worked out before the payment is entered, as that lowers the balance. Of
        // 600.00 the older document with 500.00 open takes 500.00, and the other gets the
        // remaining 100.00. Both carry the id of their own side's half.
        const Grosze first = std::min(amount, *model.left_to_pay(*side.front()));
        side.front()->payments.push_back({work.today, first, id});
        if (side.size() > 1)
            side.back()->payments.push_back({work.today, amount - first, id});
    }
    ++work.done["offset"];
}
