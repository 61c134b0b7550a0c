/*
 * Plays a user who presses random keys. Each key is asked of read(); when none is planned, plan()
 * looks at the choices, the hints and the text on the screen and queues a few. said() hears the
 * messages and steers the next plan, so a refused number can come back as the largest one allowed.
 * A budget of moves, raised by each new sight, limits the play; once it is spent, the monkey tries
 * to get out.
 */
#include "tests/monkey/monkey.h"

#include "platform/console/keys.h"
#include "platform/files/process.h"
#include "platform/text/date.h"
#include "platform/text/number.h"

#include <algorithm>
#include <utility>

using namespace dorva;

namespace {

// How far the budget may sink below zero before a screen counts as a trap. One that keeps giving
// messages is let off at half of it, in said().
constexpr int moves_to_get_out = 300;

std::string hint_line()
{
    std::string line;
    // plan() compares the whole line with a fixed text, so the dash and the closing comma matter:
    // a lone hint reads Enter-Dalej, with its comma.
    for (const console::Hint& hint : console::current_hints())
        line += hint.keys + '-' + hint.action + ',';
    return line;
}

std::string text_under(console::Caret caret)
{
    std::string text;
    // The frame needs a name: a loop straight over compose().at() could read a row of a frame
    // already destroyed.
    const console::Frame frame = console::compose();
    for (const console::Cell& cell : frame.at(static_cast<std::size_t>(caret.row)))
        if (cell.look == console::Look::active)
            text += cell.letter;
    return text;
}

bool holds(std::string_view text, std::string_view piece)
{
    return text.find(piece) != text.npos;
}

bool is_date(std::string_view content)
{
    // The length is checked first, so that both positions exist. Blanks between the dots pass too.
    return content.size() == 10 && content[2] == '.' && content[5] == '.';
}

bool is_number(std::string_view content)
{
    // Text pushed to the right is taken for a number. One that fills its whole field is missed, as
    // it has no blank in front, and so is a field of blanks.
    return content.starts_with(' ') && !content.ends_with(' ');
}

// Keeps missing words apart from a count of zero, because a field may well take 0 decimals.
std::optional<std::size_t> count_after(std::string_view text, std::string_view words)
{
    const std::size_t found = text.find(words);
    return found == text.npos ? std::nullopt
                              : std::optional{static_cast<std::size_t>(number_from(text.substr(found + words.size())))};
}

}

void Monkey::play(const std::function<void()>& open, int patience)
{
    // Each opening costs five moves besides those made inside, so an action that returns at once
    // cannot go on for ever: with a patience of 40 it is opened eight times.
    for (moves_left_ = patience_ = patience; moves_left_ > 0; moves_left_ -= 5) {
        // Keys left over from the closed screen must not reach the new one.
        planned_.clear();
        open();
    }
}

std::string Monkey::screen()
{
    std::string text;
    for (const auto& row : console::compose()) {
        for (const console::Cell& cell : row)
            text += cell.letter;
        text = rtrim(text) + '\n';
    }
    return text;
}

int Monkey::read(std::optional<Caret> caret, std::optional<std::chrono::milliseconds>)
{
    // Each branch of plan() has to queue a key or throw, because front() of an empty queue is
    // undefined. The time limit has no name, as a key is returned without waiting.
    if (planned_.empty())
        plan(caret);
    const int key = planned_.front();
    planned_.pop_front();
    before_key(key);
    return key;
}

void Monkey::said(std::string_view text)
{
    // The message has come in the middle of a planned sequence, whose rest would now land in the
    // wrong place.
    planned_.clear();
    extreme_number_ = extreme_number(text);
    // Each fifth showing of one text makes the monkey give up the form. Messages that yield a
    // number are not counted, as && stops before the increment.
    is_tired_ = extreme_number_.empty() && ++times_said_[std::string{text}] % 5 == 0;
    // An end without a text passes for a normal one, so such a screen is no fault.
    if (moves_left_ < -moves_to_get_out / 2) // the screen insists on sound data, as on shares that add up
        throw ProgramEnd{};
}

void Monkey::plan(std::optional<Caret> caret)
{
    const Choices* choices = console::awaited_choices();
    const bool is_form = choices && choices->kind == Choices::Kind::items;
    const std::string hints = hint_line();
    // A form is known by the label of its current line, another screen by its hints. A new one
    // earns a quarter of the patience, 10 moves of 40. Once the budget is spent && skips the
    // insert, so new sights cannot delay the way out.
    const bool is_new = moves_left_ > 0 && seen_.insert(is_form ? choices->texts().at(choices->current) : hints).second;
    if (is_new)
        moves_left_ += patience_ / 4;
    --moves_left_;

    // The order of the branches counts. Leaving goes first, and a number taken from a message goes
    // before tiredness and the random keys, or the field it belongs to might be left before it is
    // typed.
    if (moves_left_ < 0)
        leave(choices);
    else if (hints == "Enter-Dalej,") // a message, which passes over letters for a time by the clock
        press({key::enter});
    else if (choices && !is_form)
        answer(*choices);
    else if (is_form && !extreme_number_.empty())
        enter(std::exchange(extreme_number_, {}));
    else if (std::exchange(is_tired_, false) && is_form)
        press({key::esc});
    else if (sometimes(is_form ? 6 : 55))
        press_offered_key();
    else if (is_form && sometimes(8))
        press({key::ctrl_w});
    else if (is_form && caret)
        fill(*choices, *caret);
    else if (is_form && dares(is_new ? 50 : 4)) // changes a choice and takes that back
        press({key::space, key::esc});
    else if (is_form)
        press({one_of({key::enter, key::enter, key::enter, key::down, key::right, key::space, key::left, key::up})});
    else if (sometimes(10))
        type(one_of({"K", "N", "1", "Fa", "2", "x"}));
    else
        press({one_of({key::enter, key::enter, key::enter, key::down, key::down, key::down, key::up, key::right, key::left,
                       key::tab, key::space, key::page_down, key::ctrl_page_up, key::ctrl_page_down, key::end, key::backspace})});
}

// Some windows insist on an answer.
void Monkey::leave(const Choices* choices)
{
    // Unlike the end in said(), this is reported as a fault, with the screen that holds the
    // monkey.
    if (moves_left_ < -moves_to_get_out)
        throw std::runtime_error{"no way out of this screen:\n" + screen()};
    if (choices && choices->kind == Choices::Kind::answers && sometimes(40))
        answer(*choices);
    else
        press({key::esc});
}

void Monkey::answer(const Choices& choices)
{
    const Lines texts = choices.texts();
    // The list that F12 opens is known by its title. There the monkey neither backs out at random
    // nor asks for another key, so that the offered keys do get pressed.
    const bool is_list_of_keys = holds(screen(), " Klawisze ");
    if (texts.empty() || (!is_list_of_keys && sometimes(5)))
        return press({key::esc});
    is_tired_ = false;
    if (!is_list_of_keys && console::current_hints().size() > 2 && sometimes(30))
        return press_offered_key();

    // Draws among the first 30 lines at most, which keeps the walk short. A line with Esc or Del
    // is drawn once more, now from the whole list, so it becomes rarer but stays possible.
    std::size_t goal = !is_list_of_keys && sometimes(40) ? choices.current : below(std::min<std::size_t>(texts.size(), 30));
    if (texts.at(goal).starts_with("Esc") || texts.at(goal).starts_with("Del")) // keeps screens open and their data there
        goal = below(texts.size());
    if (texts.at(goal) == "..") // the way out of the installation's folder
        return press({key::esc});
    for (std::size_t line = choices.current; line != goal; line < goal ? ++line : --line)
        press({line < goal ? key::down : key::up});
    press({key::enter});
}

void Monkey::fill(const Choices& choices, Caret caret)
{
    const std::string label = lower(choices.texts().at(choices.current)), content = text_under(caret);
    const bool is_path = holds(content, "\\") || content.starts_with('/'); // stays, for it could lead anywhere
    // Blanks, dots, zeros and minuses count as empty, so 0.00 does too. Such a field is filled in
    // more often than one with data.
    const bool is_empty = content.find_first_not_of(" .0-") == content.npos;
    if (is_empty && holds(hint_line(), "F2") && sometimes(25))
        return press({key::f2});
    if (!is_path && dares(is_number(content) ? 30 : 2))
        return enter(extreme_text(content));
    if (!is_path && sometimes(is_empty ? 60 : 12)) {
        press({key::home, key::ctrl_y});
        const std::string text = fitting_text(label, content);
        // The text is cut to the width of the field. If it fills that width, the key after it may
        // be left out.
        type(first(text, content.size()));
        if (!content.empty() && text.size() >= content.size() && sometimes(50))
            return;
    }
    press({sometimes(92) ? key::enter : one_of({key::up, key::down, key::tab, key::page_down, key::page_up, key::f2})});
}

// A number field refuses so many nines, and its message tells how many digits it takes.
std::string Monkey::extreme_text(const std::string& content)
{
    if (is_date(content))
        return one_of({"01011000", "31129999"});
    return is_number(content) ? std::string(30, '9') : std::string(content.size(), one_of({'9', '0'}));
}

// The largest number, the lowest one or the nearest to zero; empty when the message is not about a field's digits.
std::string Monkey::extreme_number(std::string_view message)
{
    const auto wholes = count_after(message, "przed przecinkiem mox`e byc` "_t), decimals = count_after(message, "po przecinku ");
    if (is_tame_ || !wholes || !decimals)
        return {};
    // Five wholes and two decimals give 99999.99, listed twice to come up more often, then
    // -9999.99, where the sign takes the place of a digit, and 0.01. Zero decimals are treated
    // apart, since one less than an unsigned zero would ask for an immense string.
    const std::string largest = std::string(*wholes, '9') + '.' + std::string(*decimals, '9');
    const std::string least = *decimals == 0 ? "0" : "0." + std::string(*decimals - 1, '0') + '1';
    return one_of({largest, largest, '-' + part(largest, 1), least});
}

std::string Monkey::fitting_text(const std::string& label, const std::string& content)
{
    if (sometimes(6))
        return one_of<std::string>({"", "0", "-1", "99999999999999999999", "0.01", "31129999", "01010001", "*", "\"<&;%",
                                    "Z`o`l`w"_t, std::string(80, 'W')});
    if (is_date(content)) {
        if (sometimes(50))
            return "15052024";
        // Mostly a day of May 2024, otherwise one from 1 December 2023 to 2 February 2025.
        const Date day =
            sometimes(70) ? Date{2024, 5, 1} + static_cast<int>(below(31)) : Date{2023, 12, 1} + static_cast<int>(below(430));
        return replaced(day.text(), ".", "");
    }
    // fill_office gives these numbers to its enterprises and contractors, so a search can find a
    // record.
    if (holds(label, "nip"))
        return one_of({"5260250995", "5260250274", "1132853869"});
    if (holds(label, "pesel"))
        return "44051401359";
    if (holds(label, "rok") && content.size() == 4)
        return one_of({"2024", "2024", "2023", "2025"});
    if (holds(label, "walut") && content.size() == 3)
        return one_of({"PLN", "EUR", "USD"});
    // The width tells a bank account from other fields whose label holds these letters, such as a
    // kontrahent.
    if (holds(label, "kont") && content.size() >= 26)
        return one_of({"27114020040000300201355387", "61109010140000071219812874", "100", "201", "700", "Nowak"});
    if (is_number(content))
        return holds(content, ".") ? one_of({"100", "123", "10", "4.3", "23", "1230", "50.55", "-20"})
                                   : one_of({"1", "1", "2", "3", "5", "12"});
    if (content.size() == 3)
        return one_of({"Fa", "Fa", "Fa", "Fo", "Fo", "Fo", "Kf", "Ko", "Fe", "Fw",
                       "Fr", "Kp", "Kw", "Bp", "Bw", "Km", "No", "Po", "Pk", "1"});
    if (sometimes(40))
        return std::to_string(1 + below(sometimes(60) ? 5 : 900));
    return one_of({"Kowalski", "Nowak", "Alfa", "Radom", "100", "201", "700", "400", "T", "N", "00950"});
}

// F12 lists the keys of the hints, and the next move chooses among them. Some screens have more keys than they tell.
void Monkey::press_offered_key()
{
    // The subtraction relies on key codes that run downwards one by one: below(9) reaches f2 and
    // the eight codes beneath it.
    if (sometimes(90))
        press({key::f12});
    else
        press({sometimes(70) ? key::f2 - static_cast<int>(below(sometimes(60) ? 9 : 39))
                             : one_of({key::ins, key::del, key::plus, key::minus, key::ctrl_enter, key::f1})});
}

void Monkey::enter(std::string_view text)
{
    // The field is emptied first, or the new text would mix with the old.
    press({key::home, key::ctrl_y});
    type(text);
    press({key::enter});
}

void Monkey::type(std::string_view text)
{
    // Where char is signed, a letter above 127 would turn into a negative number; the cast
    // prevents that.
    for (const char letter : text)
        planned_.push_back(static_cast<unsigned char>(letter));
}
