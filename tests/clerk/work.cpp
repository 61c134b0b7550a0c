#include "tests/clerk/work.h"

#include "settlements/register/register_screen.h"
#include "suite/parameters.h"

#include <algorithm>

using Front = Clerk::Front;

std::vector<Document*> Work::documents(const std::function<bool(const Document&)>& is_wanted)
{
    std::vector<Document*> found;
    for (Document& document : model.documents) {
        const auto looks_alike = [&](const Document& other) {
            return other.day == document.day && other.number == document.number && other.symbol == document.symbol &&
                   other.contractor == document.contractor && other.side == document.side;
        };
        if (is_wanted(document) && std::ranges::count_if(model.documents, looks_alike) == 1)
            found.insert(found.begin() + between(0, static_cast<int>(found.size())), &document);
    }
    if (const auto last = std::ranges::find(found, last_document, &Document::id); last != found.end() && sometimes(50))
        std::iter_swap(found.begin(), last);
    return found;
}

Document* Work::any_document(const std::function<bool(const Document&)>& is_wanted)
{
    const std::vector<Document*> found = documents(is_wanted);
    if (found.empty())
        return nullptr;
    last_document = found.front()->id;
    return found.front();
}

std::string cells_of(const Document& document)
{
    return document.name().text() + "|" + text_of(document.day);
}

void Work::open(std::function<void()> screen, Day working_day)
{
    dorva::qen_data = dorva::Date::from_text(text_of(working_day));
    clerk.open(std::move(screen));
}

void Work::open_register_at(const Document& document)
{
    open([side = std::string{document.side}] { dorva::rozr_ind(side); });
    demand(!clerk.point_at({document.contractor, cells_of(document)}).empty(),
           "the register does not show " + document.name().text());
}

Lines Work::point_at(const Document& document)
{
    const Lines row = clerk.point_at({cells_of(document)});
    demand(!row.empty() || model.left_to_pay(document).value_or(0) == 0, "the list does not offer " + document.name().text());
    return row;
}

Aftermath Work::carry_on(const Answers& answers, const Lines& stops)
{
    const auto is_seen = [&](const std::string& text) { return clerk.sees(text); };
    Aftermath aftermath;
    while (clerk.front() != Front::nothing && std::ranges::none_of(stops, is_seen)) {
        if (clerk.sees("nie ma swojej zapłaty") && clerk.proposed().starts_with("Zastąpienie"))
            aftermath.replaced = clerk.text();
        aftermath.has_given_up |= clerk.sees("nie ma swojej zapłaty") && clerk.proposed() == "Rezygnacja"; // a statement has it
        aftermath.is_in_journal |= clerk.sees("W FK jest już zapis");
        aftermath.changes += clerk.sees("tylko zmianę wartości") ? clerk.text() : "";
        const auto named = std::ranges::find_if(answers, is_seen, &Answers::value_type::first);
        if (clerk.front() == Front::question && named != answers.end())
            named->second == "Esc" ? clerk.press(key::esc) : clerk.choose(named->second);
        else if (clerk.front() == Front::question && (clerk.sees("jest pusty") || clerk.sees("Brak ")) && clerk.sees("Tak Nie"))
            clerk.choose("Nie"); // an empty list offers to add something
        else if (clerk.front() == Front::question && clerk.sees("dodatkowy zestaw kont"))
            clerk.choose("Nie");
        else if (clerk.front() == Front::question && clerk.sees("Gdzie skierować wydruk"))
            clerk.choose("Ekran").press(key::esc);
        else if (clerk.front() == Front::question || clerk.front() == Front::message)
            clerk.press(key::enter);
        else if (!fill_side_form(aftermath))
            break;
    }
    return aftermath;
}

bool Work::fill_side_form(Aftermath& aftermath)
{
    const bool may_be_left = clerk.sees("Data księgowania: Wartość:") || clerk.sees("Podaj numer dekretu FK:") ||
                             (clerk.sees("Dok.:") && clerk.sees("Treść:"));
    if (may_be_left && sometimes(5)) {
        aftermath.has_given_up = true;
        if (clerk.sees("Treść:"))
            aftermath.replaced.clear();
        ++done["give up after the save"];
        if (clerk.sees("Data księgowania: Wartość:"))
            aftermath.offered.push_back({0, amount_in(clerk.screen(), "Wartość:")});
        give_up();
    } else if (clerk.sees("Podaj numer dekretu FK:")) {
        clerk.type(fresh_number()).accept();
    } else if (clerk.front() == Front::form && clerk.sees("Szczegółowa część opisu")) {
        const Tag tag = ++last_number;
        clerk.type(std::to_string(tag)).accept();
        if (clerk.sees("Zaksięgowano kwotę:")) {
            aftermath.entries.push_back({tag, amount_in(clerk.text(), "kwotę:")});
            aftermath.offered.push_back(aftermath.entries.back());
        } else {
            demand(aftermath.posting == 0, "one save has made two postings");
            aftermath.posting = tag;
        }
    } else if (clerk.sees("Dok.:") && clerk.sees("Treść:")) {
        const std::string screen = clerk.screen(), title = screen.substr(screen.find("o skrócie: "));
        aftermath.place = dorva::split(title, " ").at(2);
        for (const Lines labels = clerk.choices(); clerk.choices() == labels || clerk.sees("Wybierz dok. zapłaty");)
            clerk.press(key::enter);
    } else if (clerk.front() == Front::form && clerk.screen().find("Liczba kopii") != std::string::npos)
        clerk.type("0").accept();
    else if (clerk.sees("Data księgowania: Wartość:") || clerk.sees("Data wydruku noty:"))
        clerk.accept();
    else if (clerk.sees("Podaj numer konta:")) // further lines of a posting
        give_up();
    else if (clerk.front() == Front::list &&
             (clerk.sees("Opisy zdarzeń") || clerk.sees("Schematy") || clerk.sees("Wybierz bank")))
        clerk.press(key::enter);
    else
        return false;
    return true;
}

void Work::end_form()
{
    if (sometimes(50))
        clerk.accept();
    else
        for (const Lines labels = clerk.choices(); clerk.choices() == labels;)
            clerk.press(key::enter);
}

void Work::follow_paid_interest(const Aftermath& aftermath, std::multimap<Grosze, const Document*> paid, Day day)
{
    // The entries of a deleted payment, or of deleted interest, serve what is entered in its place.
    const auto without_entry = [&](Grosze paid, const Document& of) {
        const Day since = of.day - std::chrono::days{31};
        Grosze own = 0, with_other_notes = 0;
        const auto count = [&](const auto& name, Day day, Grosze amount) {
            const bool is_own = name.number == of.number;
            if (name.contractor != of.contractor || name.symbol != of.symbol || day < since ||
                !(is_own || of.kind == Document::note))
                return false;
            own += is_own ? amount : 0;
            with_other_notes += amount;
            return true;
        };
        const auto within = [](Grosze amount, Grosze limit) {
            return std::clamp(amount, std::min<Grosze>(limit, 0), std::max<Grosze>(limit, 0));
        };
        bool is_booked = false;
        for (const auto& [tag, entry] : model.book)
            is_booked |= count(entry.name, entry.day, -entry.amount);
        for (const Document& each : model.documents)
            for (const Payment& payment : each.payments)
                count(each, payment.day, in_zloty(payment.amount, each.currency, payment.day));
        return is_booked ? within(within(own, paid), with_other_notes) : paid;
    };
    std::multimap<Grosze, const Document*> expected;
    for (const auto& [amount, document] : paid)
        if (const Grosze left = document->is_charge() ? without_entry(amount, *document) : 0; left != 0)
            expected.emplace(left, document);
    paid = expected;
    demand(aftermath.offered.size() == (model.posts_to_book ? paid.size() : 0), "paid interest is not in the book once");
    for (const auto& [tag, told] : aftermath.offered) {
        const auto part = paid.lower_bound(told);
        demand(part != paid.end() && part->first == told, "the book has got another amount: " + text_of(told));
        const Document& of = *part->second;
        if (tag != 0)
            model.book[tag] = {BookEntry::paid_interest, {of.contractor, of.symbol, of.number, "", "", year_of(day)}, day, told};
        paid.erase(part);
        done["post paid interest"] += tag != 0;
    }
}

void Work::give_up()
{
    clerk.press(key::esc);
    if (clerk.sees("Czy kontynuować"))
        clerk.choose("Nie");
}

void Work::close()
{
    while (true) {
        const Aftermath aftermath = carry_on();
        demand(aftermath.entries.empty() && aftermath.posting == 0 && aftermath.place.empty(),
               "something is posted on the way out");
        if (clerk.front() == Front::nothing)
            return;
        clerk.press(key::esc);
    }
}
