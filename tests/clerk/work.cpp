/*
 * Picks documents for the actions by chance and leads the clerk through the screens and dialogues.
 * An action takes a document, opens a screen and calls carry_on, which deals with whatever stands
 * in front until nothing is left, a stop text shows or it meets a form or list it does not know.
 * Forms go to fill_side_form, which notes in the Aftermath what was posted. The dice are shared,
 * so one more throw changes everything that follows in a run.
 */
#include "tests/clerk/work.h"

#include "settlements/register/register_screen.h"
#include "suite/parameters.h"

#include <algorithm>

using Front = Clerk::Front;

std::vector<Document*> Work::documents(const std::function<bool(const Document&)>& is_wanted)
{
    std::vector<Document*> found;
    for (Document& document : model.documents) {
        // These are the features by which the clerk tells rows apart. A document matches itself,
        // so a count of 1 means that it has no double.
        const auto looks_alike = [&](const Document& other) {
            return other.day == document.day && other.number == document.number && other.symbol == document.symbol &&
                   other.contractor == document.contractor && other.side == document.side;
        };
        if (is_wanted(document) && std::ranges::count_if(model.documents, looks_alike) == 1)
            found.insert(found.begin() + between(0, static_cast<int>(found.size())), &document);
    }
    // An id of 0 matches no document, so at the start nothing is moved to the front. The dice are
    // thrown only if the last document is among those found.
    if (const auto last = std::ranges::find(found, last_document, &Document::id); last != found.end() && sometimes(50))
        std::iter_swap(found.begin(), last);
    return found;
}

Document* Work::any_document(const std::function<bool(const Document&)>& is_wanted)
{
    const std::vector<Document*> found = documents(is_wanted);
    if (found.empty())
        return nullptr;
    // Remembered so that the next search may put the same document first again.
    last_document = found.front()->id;
    return found.front();
}

std::string cells_of(const Document& document)
{
    return document.name().text() + "|" + text_of(document.day);
}

void Work::open(std::function<void()> screen, Day working_day)
{
    // The working day must be set before the screen is opened, or the screen would start with the
    // day of an earlier one.
    dorva::qen_data = dorva::Date::from_text(text_of(working_day));
    clerk.open(std::move(screen));
}

void Work::open_register_at(const Document& document)
{
    // The side is copied into the function, which thus does not depend on the document living on.
    open([side = std::string{document.side}] { dorva::rozr_ind(side); });
    demand(!clerk.point_at({document.contractor, cells_of(document)}).empty(),
           "the register does not show " + document.name().text());
}

Lines Work::point_at(const Document& document)
{
    const Lines row = clerk.point_at({cells_of(document)});
    // A missing row is accepted if the balance is 0 or not determined; value_or turns the second
    // case into the first.
    demand(!row.empty() || model.left_to_pay(document).value_or(0) == 0, "the list does not offer " + document.name().text());
    return row;
}

Aftermath Work::carry_on(const Answers& answers, const Lines& stops)
{
    const auto is_seen = [&](const std::string& text) { return clerk.sees(text); };
    Aftermath aftermath;
    // The stops are looked for before every step, so a text that already shows ends the loop
    // before any key is pressed.
    while (clerk.front() != Front::nothing && std::ranges::none_of(stops, is_seen)) {
        // Named answers are tried before the built-in ones below and so override them. If several
        // fit, the first in the order of the map's keys is taken.
        const auto named = std::ranges::find_if(answers, is_seen, &Answers::value_type::first);
        if (clerk.front() == Front::question && named != answers.end())
            clerk.choose(named->second);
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
    // These forms can be left without an entry. In 5 of 100 cases the clerk does so, and true is
    // still returned, so that carry_on deals with what comes next.
    const bool may_be_left = clerk.sees("Data księgowania: Wartość:") || clerk.sees("Podaj numer dekretu FK:") ||
                             (clerk.sees("Dok.:") && clerk.sees("Treść:"));
    if (may_be_left && sometimes(5)) {
        aftermath.has_given_up = true;
        ++done["give up after the save"];
        give_up();
    } else if (clerk.sees("Podaj numer dekretu FK:")) {
        clerk.type(fresh_number()).accept();
    } else if (clerk.front() == Front::form && clerk.sees("Szczegółowa część opisu")) {
        clerk.accept();
        // What follows the form tells the two postings apart: a message with the amount means the
        // book, anything else the journal. The message itself is left to the next round of
        // carry_on.
        if (clerk.sees("Zaksięgowano kwotę:")) {
            aftermath.booked.push_back(amount_in(clerk.text(), "kwotę:"));
            ++done["post to the book"];
        } else {
            aftermath.is_posted = true;
            ++done["post to the journal"];
        }
    } else if (clerk.sees("Dok.:") && clerk.sees("Treść:")) {
        // Split at blanks, "o skrócie: KASA" has the name as its third part, hence at(2). Without
        // these words substr throws, so a changed title does not go unnoticed.
        const std::string screen = clerk.screen(), title = screen.substr(screen.find("o skrócie: "));
        aftermath.place = dorva::split(title, " ").at(2);
        // Enter goes from field to field while the labels stay the same. The list of documents has
        // other choices, so it is named apart, or the loop would end there too early.
        for (const Lines labels = clerk.choices(); clerk.choices() == labels || clerk.sees("Wybierz dok. zapłaty");)
            clerk.press(key::enter);
    } else if (clerk.front() == Front::form && clerk.screen().find("Liczba kopii") != std::string::npos)
        clerk.type("0").accept();
    else if (clerk.sees("Data księgowania: Wartość:") || clerk.sees("Data wydruku noty:"))
        clerk.accept();
    else if (clerk.sees("Kurs waluty wg dnia")) // of the document and of its payment, from the register of rates
        clerk.press(key::enter).press(key::enter).press(key::enter);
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

void Work::give_up()
{
    // Esc may bring up a question whether to go on; without the answer it would stay in front.
    clerk.press(key::esc);
    if (clerk.sees("Czy kontynuować"))
        clerk.choose("Nie");
}

void Work::close()
{
    while (true) {
        // Questions and messages are answered first, so that Esc meets a form or a list. It may
        // raise new ones, hence the loop until nothing is in front.
        carry_on();
        if (clerk.front() == Front::nothing)
            return;
        clerk.press(key::esc);
    }
}
