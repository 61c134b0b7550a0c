// What follows the save of a payment: its cash document, its postings, interest and exchange differences.
#include "tests/clerk/allocation.h"

#include <algorithm>

using std::chrono::days;

// The parts are stored by now. A part without a document is a prepayment.
void Allocation::save(const std::vector<Part>& parts, bool are_marked)
{
    Grosze amount = 0;
    std::multimap<Grosze, const Document*> paid;
    // Gathered before the new payments and their posting are recorded, so this payment's own
    // posting cannot be among those that make way for it further down.
    const std::vector<Posting*> left_over = model_.postings_without_payment();
    for (const Part& part : parts) {
        amount += part.amount;
        if (part.document) {
            part.document->payments.push_back({day_, part.amount});
            paid.emplace(in_zloty(part.amount, currency_, day_), part.document);
        } else
            model_.prepayments.push_back({side_, contractor_, currency_, day_, part.amount});
    }
    sum_ = sum_.value_or(Sum{amount, is_split_ ? std::nullopt : std::optional<Grosze>{0}});
    stored_ += amount;
    demand(sum_->amount < 0 || rest() >= 0, "more is paid than there was");
    ++work_.done[cash_ ? (cash_->place == "WYCIAGI" ? "pay from a statement" : "pay from a cash document")
                       : "pay in " + currency_];
    work_.done["pay split"] += is_split_;
    if (cash_)
        cash_->is_settled = true;

    const Lines stops{about_rest, "Czy naliczać odsetki", about_advance};
    Answers answers{{"uzupełnić datę", "Nie"}}; // a note has no day of sale
    if (currency_ == "PLN" && work_.sometimes(25))
        answers["przesłać do:"] = "Banku";
    const Aftermath aftermath = work_.carry_on(answers, stops);
    // Seen from the cash desk: on side 's' 123.00 counts as 123.00 received, on the other side as
    // -123.00, and a refund turns either sign round.
    const Grosze received = side_ == 's' ? amount : -amount;
    demand(!cash_ || (aftermath.place.empty() && aftermath.posting == 0), "the money of a cash document is recorded again");
    if (!cash_ && !aftermath.has_given_up) {
        // Exactly one of two things must hold: the model posts to cash and a document was made or
        // replaced, or it does not post and neither happened. The journal is held to the same rule
        // next.
        demand((aftermath.place.empty() && aftermath.replaced.empty()) != model_.posts_to_cash,
               "the payment has no cash document");
        demand((aftermath.posting == 0 && !aftermath.is_in_journal) != model_.posts_to_journal,
               "the payment is left out of the journal");
    }
    const bool is_posted = aftermath.posting != 0 || aftermath.is_in_journal;
    const Document* const first = parts.front().document;
    const std::string paid_name = are_marked ? "" : first ? first->name().text() : "a prepayment";
    if (!aftermath.replaced.empty()) {
        // The message is matched by its text. The space and the colon round the place keep "KASA"
        // from being found in "KASAEUR:", and the amount is compared without its sign because the
        // sign has its own test.
        const auto is_named = [&](const CashDocument& each) {
            return (each.contractor == contractor_ || each.amount == received) && (each.amount < 0) == (received < 0) &&
                   std::abs(each.amount) == amount_in(aftermath.replaced, "na kwotę") &&
                   aftermath.replaced.find(" " + each.place + ":") != std::string::npos &&
                   aftermath.replaced.find("z dnia " + text_of(each.day)) != std::string::npos;
        };
        const auto left_over = std::ranges::find_if(model_.cash, is_named);
        // Reads left_over, so it may run only once the search has found something; the order of
        // the tests in the demand below sees to that. Five days apart still pass, in either
        // direction, six do not.
        const auto is_corrected_soon = [&] {
            return !paid_name.empty() && left_over->paid == paid_name && std::abs((day_ - left_over->day).count()) <= 5;
        };
        demand(left_over != model_.cash.end() && (left_over->day == day_ || left_over->amount == received || is_corrected_soon()),
               "a cash document of another payment is replaced");
        // A whole new document is assigned, so members not named here return to their defaults.
        // The old place is kept, and a document posted once stays posted.
        if (aftermath.place.empty()) // only its amount has changed
            *left_over = {.place = left_over->place,
                          .contractor = contractor_,
                          .day = day_,
                          .amount = received,
                          .is_settled = true,
                          .is_posted = is_posted || left_over->is_posted,
                          .paid = paid_name};
        else
            model_.cash.erase(left_over);
    }
    if (!aftermath.place.empty())
        model_.cash.push_back({.place = aftermath.place,
                               .contractor = contractor_,
                               .day = day_,
                               .amount = received,
                               .is_settled = true,
                               .is_posted = is_posted,
                               .paid = paid_name});
    if (aftermath.posting != 0) {
        const Posting made = posting_of(contractor_, -received, currency_, day_);
        if (clerk_.was_told("przesłano już do FK"))
            make_way(left_over, made);
        model_.journal[aftermath.posting] = made;
        // The payments stored above are the last of their lists, so back() finds them. This needs
        // each document to occur in one part at most, and no more than one prepayment.
        for (const Part& part : parts)
            (part.document ? part.document->payments.back().posting : model_.prepayments.back().posting) = aftermath.posting;
    }

    work_.follow_paid_interest(aftermath, paid, day_);

    charge_late_payment(work_, parts, day_, are_marked);
    for (const Part& part : parts)
        if (work_.carry_on({}, stops); clerk_.sees("Kurs waluty wg dnia"))
            follow_difference(part);
}

// The rates are those of the days before the sale and before the payment.
void Allocation::follow_difference(const Part& part)
{
    Document& document = *part.document;
    // One conversion at the difference of the two rates: 100.00 euro at 4.20 before the sale and
    // 4.30 before the payment make 10.00 zloty, before debit is applied.
    const Grosze gain = document.debit(at_rate(part.amount, euro_rate(day_ - days{1}) - euro_rate(document.day - days{1})));
    const auto is_alike = [&](const Payment& payment) { return payment.day == day_ && payment.amount == part.amount; };
    // Searched from the end without a check for a miss, because save has just added this payment.
    // Of two equal payments on one day the later one gets the gain.
    std::ranges::find_if(document.payments.rbegin(), document.payments.rend(), is_alike)->gain = gain;
    clerk_.press(key::enter).press(key::enter).press(key::enter);
    const Aftermath aftermath = work_.carry_on({{"załącznik", "Nie"}}, {about_rest, about_advance});

    // What a deleted payment has left is only brought to what the payments make now. The book does not tell namesakes apart.
    const auto name_of = [](const Document& each) { return each.contractor + each.name().text(); };
    // How much has to be sent now. Without the question it is this payment's gain; with it, the
    // total of all documents with the same key less what was sent earlier: payments making 8.00
    // after 5.00 sent give 3.00. The new gain must be on its payment by then, or the total would
    // lack it.
    const auto sent = [&](Grosze earlier, const auto& key_of, const std::string& question) {
        if (aftermath.changes.find(question) == std::string::npos)
            return gain;
        Grosze due = -earlier;
        for (const Document& each : model_.documents)
            for (const Payment& payment : each.payments)
                due += key_of(each) == key_of(document) ? payment.gain : 0;
        return due;
    };
    Grosze booked = 0;
    for (const auto& [tag, each] : model_.book)
        booked += each.name.contractor == contractor_ && each.name.text() == document.name().text() ? each.gain : 0;
    booked = sent(booked, name_of, "Czy zaksięgować");
    const BookEntry entry{BookEntry::exchange_difference,
                          {contractor_, document.symbol, document.number, "", "", year_of(day_)},
                          day_,
                          std::abs(booked),
                          0,
                          booked};
    // Counted before the new entries are added. With two equal payments on the day and one such
    // entry in the book a second entry is still due; with two entries it is not.
    const bool is_there = std::ranges::count(model_.book, entry, &decltype(model_.book)::value_type::second) >=
                          std::ranges::count_if(document.payments, is_alike);
    demand(!is_there || aftermath.entries.empty(), "an exchange difference stands twice in the book");
    demand(!aftermath.entries.empty() || gain == 0 || !model_.posts_to_book || aftermath.has_given_up ||
               clerk_.was_told("W księdze jest już"),
           "an exchange difference is left out of the book");
    for (const Aftermath::Entry& made : aftermath.entries)
        model_.book[made.tag] = entry;
    if (aftermath.posting != 0) {
        // A document without a posted difference starts at zero here. Adding what is due brings
        // the total to what the payments make, so 5.00 posted and 3.00 due are kept as 8.00.
        Grosze& posted = model_.posted_gains[document.name()];
        const Grosze due = sent(posted, std::mem_fn(&Document::name), "Czy przesłać");
        posted += due;
        for (auto& [tag, former] : model_.journal) { // an invoice that gets another contractor takes its difference along
            Name name = document.name();
            name.contractor = former.contractor;
            if (former.paid == name && !model_.find(name))
                former.fate = Posting::may_go;
        }
        model_.journal[aftermath.posting] = {.contractor = contractor_, .debit = due, .paid = document.name()};
    }
    work_.done["post an exchange difference"] += aftermath.posting != 0 || !aftermath.entries.empty();
}
