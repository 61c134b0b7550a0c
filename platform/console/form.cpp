/*
 * Runs a data entry form: draws labels and values, lets the user edit one item at a time and
 * checks the values on the way out. An Edited turns a variable into text and back through
 * functions; the editor of the current item holds what is typed until store() writes it to the
 * variable. Form::run is the loop behind it: a key goes first to bound actions, then to the
 * editor, and only then moves or ends. Actions and checks steer the loop through go_to and end,
 * which leave a request in the state for it to pick up.
 */
#include "platform/console/form.h"

#include "platform/console/canvas.h"
#include "platform/console/dialog.h"
#include "platform/console/internal/field_editor.h"
#include "platform/console/internal/marks.h"
#include "platform/console/keyboard.h"
#include "platform/console/text_editor.h"
#include "platform/text/number.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <vector>

namespace dorva {

namespace {

using console::FieldEditor;
using console::Look;
using Action = std::function<void()>;
using Test = std::function<bool()>;

// A condition that was not set counts as fulfilled, so items are visible, editable and accepted
// unless told otherwise.
bool holds(const Test& condition)
{
    return !condition || condition();
}

}

Edited edited_value(std::string& text)
{
    // The width is the length the string has now, so the caller pads it to the room wanted. The
    // functions keep a reference, so the variable must outlive the form; its address also serves
    // as the item's identity for go_to and in.
    return {'C',  static_cast<int>(text.size()), 0, [&text] { return text; }, [&text](std::string_view typed) { text = typed; },
            &text};
}

Edited edited_value(Money& amount)
{
    return {'N',
            15,
            2,
            [&amount] { return str(amount, 20, 2); },
            [&amount](std::string_view typed) { amount = round2(number_from(typed)); },
            &amount};
}

Edited edited_value(double& number)
{
    return {'N',    15, 2, [&number] { return str(number); }, [&number](std::string_view typed) { number = number_from(typed); },
            &number};
}

Edited edited_value(int& number)
{
    // Nine characters keep a typed number within the range of int.
    return {'N',
            9,
            0,
            [&number] { return str(number); },
            [&number](std::string_view typed) { number = static_cast<int>(number_from(typed)); },
            &number};
}

Edited edited_value(Date& date)
{
    return {'D', 8, 0, [&date] { return date.key(); }, [&date](std::string_view typed) { date = Date::from_key(typed); }, &date};
}

Edited edited_value(bool& flag)
{
    // Only "T" sets the flag; other text clears it.
    return {'L', 1, 0, [&flag] { return flag ? "T" : "F"; }, [&flag](std::string_view typed) { flag = typed == "T"; }, &flag};
}

Edited edited_value(Field& field)
{
    return {field.type(),
            field.width(),
            field.decimals(),
            [&field] { return field.as_text(); },
            [&field](std::string_view typed) { field.from_text(typed); },
            &field};
}

// The stored text follows its position, "2=B", so that Esc can give back one that is not in the list.
Edited coded_value(Edited value, const Codes& codes)
{
    // With the codes A, B and C a stored B gives "2=B", and a stored Z, which is not among them,
    // "4=Z". The codes and the getter are copied, so only the variable has to live on.
    const auto place = [codes, text = value.text] {
        const std::string stored = text();
        const auto found = std::ranges::find_if(codes, [&](const auto& one) { return trim(one.first) == trim(stored); });
        return std::to_string(found - codes.begin() + 1) + '=' + stored;
    };
    // Text with a sign is one that place gave, and puts back exactly what was stored. A bare
    // number comes from a choice: 2 stores the second code, and at() throws for a place outside
    // the list.
    const auto choose = [codes, set = value.set](std::string_view place) {
        if (const std::size_t sign = place.find('='); sign != place.npos)
            set(place.substr(sign + 1));
        else
            set(codes.at(static_cast<std::size_t>(number_from(place)) - 1).first);
    };
    // The address of the original variable is kept, so go_to and in find a coded item by it too.
    return {'N', 9, 0, place, choose, value.value};
}

struct AnyItem::State {
    Edited value;
    int label_row = 0, label_column = 0;
    std::string label{};
    int row = 0, column = 0; // of the value
    std::string picture{};
    Lines options{};
    std::function<Lines()> options_now{};
    std::function<std::string()> shown{};
    Test editable{}, visible{}, leave{};
    Action enter{};
    std::map<int, Action> keys{};
    int printed = 0;          // columns that the value has taken on the screen
    std::size_t scrolled = 0; // characters of a long text left of its place

    std::unique_ptr<FieldEditor> editor()
    {
        // The options are asked for again with each new editor, so a list may depend on other
        // values. Drawing makes editors as well, so the function is called often and should be
        // quick.
        if (options_now)
            options = options_now();
        return options.empty() ? console::make_editor(value, picture) : console::make_choice(value, options, row, column);
    }
};

AnyItem::AnyItem(Edited value) : state_{std::make_unique<State>(State{std::move(value)})} {}

AnyItem::~AnyItem() = default;

void AnyItem::place_at(int row, int column)
{
    state_->row = row;
    state_->column = column;
}

void AnyItem::set_picture(std::string_view picture)
{
    state_->picture = picture;
}

void AnyItem::set_shown(std::function<std::string()> text)
{
    state_->shown = std::move(text);
}

void AnyItem::set_options(std::function<Lines()> options)
{
    state_->options_now = std::move(options);
}

void AnyItem::set_editable(std::function<bool()> condition)
{
    state_->editable = std::move(condition);
}

void AnyItem::set_visible(std::function<bool()> condition)
{
    state_->visible = std::move(condition);
}

void AnyItem::set_enter(std::function<void()> action)
{
    state_->enter = std::move(action);
}

void AnyItem::set_leave(std::function<bool()> check)
{
    state_->leave = std::move(check);
}

void AnyItem::bind(int key, std::function<void()> action)
{
    state_->keys[key] = std::move(action);
}

struct Form::State {
    static constexpr Text wrong_data = "Niepoprawnie wypel`nione dane !"_t;

    struct Shown {
        int row, column;
        std::function<std::string()> text;
        Colour colour;
        int printed = 0;
    };

    // A stage runs from its first item up to the first item of the next stage. The check is asked
    // before the form moves on from it.
    struct Stage {
        std::size_t begin; // its first item
        std::string hints;
        Test check{};
    };

    State(Area area, std::string_view title, std::string_view hints_)
        : window{area, title, Window::Kind::form}, hints{hints_}, stages{{0, std::string{hints_}}}
    {
    }

    Window window;
    Hints hints;
    std::vector<Stage> stages;
    std::vector<Shown> texts{};
    std::vector<std::unique_ptr<AnyItem>> items{};
    std::map<int, Action> keys{};
    Test accept{}, abandon{};

    std::size_t current = 0;
    std::unique_ptr<FieldEditor> editor{}; // of the current item; none when there is nothing to edit
    std::string before{};                  // its value on entering or after the last action
    // Requests from actions and checks: the variable to go to, and further down the key to end
    // with. The loop in run clears them as it takes them.
    const void* target = nullptr;
    int leaving = key::none, ending = key::none;
    bool viewing = false;

    AnyItem::State& item(std::size_t place) const { return *items[place]->state_; }

    bool can_enter(std::size_t place) const { return !viewing && holds(item(place).visible) && holds(item(place).editable); }

    std::size_t stage_of(std::size_t place) const
    {
        // The search finds the first stage that begins after the item, and the one before it is
        // the item's own. With stages at 0, 3 and 5, item 3 gives place 2, less one is stage 1.
        // The first stage begins at 0, so there is always one before.
        return static_cast<std::size_t>(std::ranges::upper_bound(stages, place, {}, &Stage::begin) - stages.begin()) - 1;
    }

    // The nearest item behind or before a place that can be entered; `place` may lie outside.
    std::optional<std::size_t> nearest(std::ptrdiff_t place, int step) const
    {
        // Includes the starting place itself. A place outside the items, such as -1, ends the
        // search at once with nothing.
        for (; place >= 0 && place < std::ssize(items); place += step)
            if (can_enter(static_cast<std::size_t>(place)))
                return static_cast<std::size_t>(place);
        return {};
    }

    void draw();
    void draw_item(std::size_t place);
    int visible_width(const AnyItem::State& item, std::string_view text);
    void enter(std::optional<std::size_t> place);
    void remember();
    void store();
    void act(const Action& action);
    const Action* binding(int key) const;
    bool leave(int key);
    bool passes(const Test& check, Text refusal);
    std::optional<std::size_t> destination(int key) const;
    bool has_passed_all_stages();
    int read();
};

int Form::State::visible_width(const AnyItem::State& item, std::string_view text)
{
    // Up to the right border, which a framed window keeps for itself: with the edge at 70 and the
    // value at column 50 there are 20 columns, and 21 without a frame. A picture "@S12" narrows
    // this to 12. At least one column is always left.
    const int room = std::max(1, window.area().right - item.column + (window.layer().framed() ? 0 : 1));
    const int scrolled = item.picture.starts_with("@S") ? static_cast<int>(number_from(item.picture.substr(2))) : room;
    return std::min({static_cast<int>(text.size()), room, std::max(1, scrolled)});
}

void Form::State::draw_item(std::size_t place)
{
    AnyItem::State& item = this->item(place);
    const bool active = editor && place == current;
    // Only the current item has a lasting editor; for the others one is made just to get the text
    // as it would show it.
    const std::unique_ptr<FieldEditor> own = active ? nullptr : item.editor();
    const FieldEditor& shown = active ? *editor : *own;
    const std::string text = item.shown ? item.shown() : shown.shown();
    const int width = visible_width(item, text);

    // A longer text shows the part with the cursor.
    const std::size_t caret = active && !item.shown ? shown.caret() : 0, columns = static_cast<std::size_t>(width);
    // Scrolls no further than the cursor needs: with 10 columns and the cursor at 12 the text
    // starts at 12 - 10 + 1 = 3, so the cursor stands in the last column. Moving left of the
    // visible part brings the start back to the cursor.
    if (caret < item.scrolled)
        item.scrolled = caret;
    else if (caret >= item.scrolled + columns && text.size() > columns)
        item.scrolled = std::min(caret - columns + 1, text.size());

    const Look look = active ? Look::active : can_enter(place) ? Look::input : Look::bold;
    window.layer().print(item.label_row, item.label_column, item.label);
    window.layer().print(item.row, item.column, fit(part(text, item.scrolled), columns), look);
    // Clears what an earlier, longer value has left behind.
    if (item.printed > width)
        window.layer().print(item.row, item.column + width, std::string(static_cast<std::size_t>(item.printed - width), ' '));
    item.printed = width;
}

void Form::State::draw()
{
    for (std::size_t place = 0; place < items.size(); ++place) { // what is hidden makes room for what is not
        AnyItem::State& item = this->item(place);
        if (holds(item.visible))
            continue;
        window.layer().print(item.label_row, item.label_column, std::string(item.label.size(), ' '));
        window.layer().print(item.row, item.column, std::string(static_cast<std::size_t>(item.printed), ' '));
        item.printed = 0;
    }
    for (Shown& shown : texts) {
        const std::string text = shown.text();
        const int width = static_cast<int>(text.size());
        // Padded to the longer of the old and the new text, so that a shorter one wipes out the
        // rest of its predecessor.
        window.print(shown.row, shown.column, fit(text, static_cast<std::size_t>(std::max(width, shown.printed))), shown.colour);
        shown.printed = width;
    }
    for (std::size_t place = 0; place < items.size(); ++place)
        if (holds(item(place).visible))
            draw_item(place);
}

// The cursor comes to an item; none: there is nothing to edit.
void Form::State::enter(std::optional<std::size_t> place)
{
    // Dropped before the enter action runs, so the action finds no item being edited.
    editor.reset();
    if (!place)
        return;
    current = *place;
    if (stages.size() > 1)
        hints.show(stages[stage_of(current)].hints);
    console::entered(item(current).label);
    // The action may change the value, the picture or the options, so the editor is made only
    // after it, and the value for Esc is taken after it too.
    if (const Action& action = item(current).enter)
        action();
    editor = item(current).editor();
    remember();
}

// From here on Esc and the item's check look back.
void Form::State::remember()
{
    items[current]->remember();
    before = item(current).value.text();
}

void Form::State::store()
{
    // Writes only what the user has changed, so a value is not reformatted by merely passing over
    // it. Text that the editor cannot turn into a value is left alone here; leave() refuses it.
    if (editor && editor->changed())
        if (const auto typed = editor->typed())
            item(current).value.set(*typed);
}

void Form::State::act(const Action& action)
{
    // Stored first, so that the action sees what has been typed so far.
    store();
    const auto edited = [this] { return editor ? item(current).value.text() + '\n' + item(current).picture : ""; };
    // Value and picture together tell whether the action has touched the item. If neither differs,
    // the editor stays, with its cursor where it was; an item with options always gets a new one,
    // as its list may have changed.
    const std::string known = edited();
    action();
    if (!editor)
        return;
    if (can_enter(current)) {
        if (!item(current).options.empty() || edited() != known) // else the user types on where he was
            editor = item(current).editor();
        // Esc now goes back to what the action has left, not to the value before it.
        before = item(current).value.text();
        return;
    }
    const std::optional<std::size_t> next = destination(key::down); // the action has closed the item
    // The next item of the stage, else the one before; with neither there is nothing left to edit
    // and enter(nothing) clears the editor.
    enter(next ? next : destination(key::up));
}

const Action* Form::State::binding(int key) const
{
    // The item's own keys go before those of the form. An item that shows a text of its own cannot
    // be typed into, so a character counts as F2 there, also in the search among the form's keys.
    if (editor) {
        const AnyItem::State& item = this->item(current);
        if (item.shown && key::is_character(key))
            key = key::f2;
        if (const auto found = item.keys.find(key); found != item.keys.end())
            return &found->second;
    }
    const auto found = keys.find(key);
    return found == keys.end() ? nullptr : &found->second;
}

// A check that refuses without a word of its own, and leads nowhere else, would look like a dead key.
bool Form::State::passes(const Test& check, Text refusal)
{
    // A check that has read a key has surely talked to the user, so the number of keys read tells
    // whether the standard refusal is still needed. One that has set a target or an ending has
    // also given its answer.
    const std::size_t read_before = console::keys_read();
    if (holds(check))
        return true;
    if (!target && ending == key::none && console::keys_read() == read_before)
        message(refusal);
    return false;
}

// Takes over what was typed and asks the item's check.
bool Form::State::leave(int key)
{
    if (!editor)
        return true;
    // Text that makes no value is refused before the item's check, which would otherwise judge the
    // old value.
    if (editor->changed() && !editor->typed()) {
        editor->refuse();
        return false;
    }
    store();
    // Set before the check, which may ask through leaving_key() where the user is heading.
    leaving = key;
    const Edited& value = item(current).value;
    // A number counts as empty when it is 0. This only chooses the wording of the refusal.
    const bool is_empty = value.type == 'N' ? number_from(value.text()) == 0 : blank(value.text());
    const bool free = passes(item(current).leave, is_empty ? "To pole musi byc` wypel`nione !"_t : "Niepoprawna wartos`c` !"_t);
    // The check may have changed the value, so the editor is made again even after a refusal. The
    // value for Esc moves on only when the check has passed.
    editor = item(current).editor();
    if (free)
        remember();
    return free;
}

// Where a key leads from the current item.
std::optional<std::size_t> Form::State::destination(int key) const
{
    // Up, Down and Page Down stay within the stage, and nothing is returned when they would cross
    // its edge. Page Up alone goes to the first item of the whole form. With stages at 0 and 3,
    // Enter on item 2 finds item 3, which belongs to the next stage, so the answer is nothing and
    // run checks the stage instead.
    const auto place = static_cast<std::ptrdiff_t>(current);
    const std::size_t stage = stage_of(current), end = stage + 1 < stages.size() ? stages[stage + 1].begin : items.size();
    if (key == key::page_up)
        return nearest(0, 1);
    const auto found = key == key::up          ? nearest(place - 1, -1)
                       : key == key::page_down ? nearest(static_cast<std::ptrdiff_t>(end) - 1, -1)
                                               : nearest(place + 1, 1);
    return found && stage_of(*found) == stage ? found : std::nullopt;
}

// Checks the current stage and leads to the next one. A stage with nothing to edit is only checked.
bool Form::State::has_passed_all_stages()
{
    // False means either a refused check or a step into the next stage; in both cases the form
    // goes on. A stage without an item to enter is passed over, and its own check is asked on the
    // next turn of the loop. The last stage is left to the accept check.
    for (std::size_t stage = stage_of(current); stage + 1 < stages.size(); ++stage) {
        if (!passes(stages[stage].check, wrong_data))
            return false;
        if (const auto next = nearest(static_cast<std::ptrdiff_t>(stages[stage + 1].begin), 1);
            next && stage_of(*next) == stage + 1) {
            enter(next);
            return false;
        }
    }
    return true;
}

int Form::State::read()
{
    const auto labels = [this] {
        Lines visible;
        // A hidden item gives an empty label instead of being left out, so that positions in the
        // list remain those of the items.
        for (std::size_t place = 0; place < items.size(); ++place)
            visible.push_back(holds(item(place).visible) ? item(place).label : "");
        return visible;
    };
    const console::Choices choices{console::Choices::Kind::items, labels, current};
    // Items that are chosen from a list or show a text of their own have no text cursor, so none
    // is passed.
    if (!editor || item(current).shown || !item(current).options.empty())
        return console::read_choice(choices);
    const AnyItem::State& item = this->item(current);
    // The cursor counts from the start of the text, the column from the first visible character.
    const auto column = static_cast<int>(editor->caret() - item.scrolled);
    return console::read_choice(choices, console::Caret{item.row, item.column + column, editor->overwrites()});
}

Form::Form(Area area, std::string_view title, std::string_view hints) : state_{std::make_unique<State>(area, title, hints)} {}

Form::~Form() = default;

void Form::label(int row, int column, std::string_view text, Colour colour)
{
    // A fixed label is a text that never changes; it is copied into the function, so the caller's
    // string need not live on.
    shown(
        row, column, [text = std::string{text}] { return text; }, colour);
}

void Form::shown(int row, int column, std::function<std::string()> text, Colour colour)
{
    state_->texts.push_back({row, column, std::move(text), colour});
}

void Form::add(std::unique_ptr<AnyItem> item, int row, int column, std::string_view label, Lines options)
{
    AnyItem::State& added = *item->state_;
    added.label_row = added.row = row;
    added.label_column = column;
    // The value starts right after the label, so blanks at the label's end are the distance
    // between them.
    added.column = column + static_cast<int>(label.size());
    added.label = label;
    added.options = options.empty() && added.value.type == 'L' ? Lines{"Tak", "Nie"} : std::move(options);
    if (added.value.type == 'M') { // a long text has an editor of its own
        // The functions below refer to the value inside the item's state, which stays at its place
        // on the heap when the item moves into the list.
        const Edited& text = added.value;
        added.shown = [&text] {
            const std::string all = text.text();
            // Only the first line is shown; a text without a line break is shown from its start.
            return fit(first(all, all.find_first_of("\r\n")), screen_columns);
        };
        added.keys[key::f2] = [&text, title = trim(label)] {
            // The editor works on a copy, which is stored only when it reports success.
            if (std::string edited = text.text(); edit_text(edited, title))
                text.set(edited);
        };
    }
    state_->items.push_back(std::move(item));
}

Item<std::string>& Form::marks(int row, int column, std::string_view label, std::string& value, Marks list)
{
    Item<std::string>& item = field(row, column, label, value);
    item.shown_as([&value, list] { return console::shown_marks(value, list); });
    static constexpr std::array opening{key::f2, key::ins, key::left, key::right};
    // A reference to the keys, not a copy, so keys bound to the item after this call work inside
    // the marks editor as well.
    const auto& keys = item.state_->keys;
    const auto further = [&keys](int key) {
        // The opening keys are left out, since they would open the marks editor once more from
        // within itself.
        const auto found = std::find(opening.begin(), opening.end(), key) == opening.end() ? keys.find(key) : keys.end();
        if (found != keys.end())
            found->second();
        return found != keys.end();
    };
    for (int key : opening)
        item.on(key, [&value, list, further] { console::edit_marks(value, list, further); });
    return item;
}

Form& Form::end_stage(std::function<bool()> check, std::string_view hints_from_here)
{
    // The check belongs to the stage that ends here; items added from now on fall into the new
    // one, which keeps the former hints unless it gets its own.
    State::Stage& ended = state_->stages.back();
    ended.check = std::move(check);
    state_->stages.push_back({state_->items.size(), hints_from_here.empty() ? ended.hints : std::string{hints_from_here}});
    return *this;
}

Form& Form::on(int key, std::function<void()> action)
{
    state_->keys[key] = std::move(action);
    return *this;
}

Form& Form::accept(std::function<bool()> check)
{
    state_->accept = std::move(check);
    return *this;
}

Form& Form::abandon(std::function<bool()> sure)
{
    state_->abandon = std::move(sure);
    return *this;
}

int Form::run()
{
    State& form = *state_;
    constexpr auto ends = [](int key) { return key == key::ctrl_w || key == key::ctrl_enter; };
    constexpr auto moves = [](int key) {
        return key == key::enter || key == key::tab || key == key::up || key == key::down || key == key::page_up ||
               key == key::page_down;
    };

    // A form may be run again, and the editor of the earlier run must not be drawn as the current
    // one.
    form.editor.reset();
    form.draw(); // the first item may open a list at once
    // A target set before the run takes the place of the first item.
    if (!form.target)
        form.enter(form.nearest(0, 1));
    bool typing = false;
    while (true) {
        // Cleared before entering, so that an enter action may ask for yet another target. A
        // target that cannot be entered leaves the cursor where it was.
        if (const void* target = std::exchange(form.target, nullptr))
            for (std::size_t place = 0; place < form.items.size(); ++place)
                if (form.item(place).value.value == target && form.can_enter(place))
                    form.enter(place);
        // A plain keystroke changes only the current item, which saves asking every condition and
        // text of the form; anything else draws it all.
        if (std::exchange(typing, false))
            form.draw_item(form.current);
        else
            form.draw();

        const bool told = form.ending != key::none; // by end()
        int key = told ? std::exchange(form.ending, key::none) : form.read();
        if (!told) {
            // Bound keys come before the editor, so an action can take over a key that the editor
            // would use itself.
            if (const Action* action = form.binding(key)) {
                form.act(*action);
                continue;
            }
            if (form.editor && !form.item(form.current).shown && form.editor->act(key)) {
                typing = form.item(form.current).options.empty();
                if (!typing) // what depends on a choice follows it at once
                    form.store();
                continue;
            }
        }
        if (key == key::esc) {
            // Only an Esc from the keyboard asks for confirmation; one given by end() is a
            // decision already made.
            if (!told && !holds(form.abandon))
                continue;
            // Gives back the value of the current item only. Items left earlier keep what was
            // stored, so a caller who wants nothing changed has to edit copies.
            if (form.editor && form.item(form.current).value.text() != form.before)
                form.item(form.current).value.set(form.before);
            return key;
        }
        if (!told && !ends(key) && !moves(key))
            continue;
        // An ending by end() passes the item's check too, unless its key is Esc.
        if (!form.leave(key))
            continue;
        if (form.ending != key::none) // the check has ended the form
            key = std::exchange(form.ending, key::none);
        else if (form.target)
            continue;
        else if (!told && !ends(key)) {
            const auto next = form.destination(key);
            if (next)
                form.enter(next);
            // Enter with nowhere to go in the stage falls through and acts like Ctrl_W; other
            // moves stay where they are.
            if (next || key != key::enter)
                continue;
        }
        // An Esc given by the check leaves at once, without the stage checks and without giving
        // back the value, which leave() has stored.
        if (key == key::esc)
            return key;
        form.draw(); // the check may talk to the user
        // The accept check is asked last, when no further stage has anything to edit, and the key
        // that ended the form is the result.
        if (form.has_passed_all_stages() && form.passes(form.accept, State::wrong_data))
            return key;
        if (form.editor) // the check may have changed the value
            form.editor = form.item(form.current).editor();
    }
}

void Form::view()
{
    // While viewing no item can be entered, so every value is drawn as plain content rather than
    // as an input.
    state_->viewing = true;
    state_->hints.show("Nacis`nij dowolny klawisz ..."_t);
    state_->draw();
    console::read_key({});
}

bool Form::in(const void* value) const
{
    return state_->editor && state_->item(state_->current).value.value == value;
}

bool Form::in_last_stage() const
{
    return state_->stage_of(state_->current) + 1 == state_->stages.size();
}

void Form::go_to(const void* value)
{
    // Only notes the wish; the loop in run moves the cursor once the running action or check has
    // returned.
    state_->target = value;
}

void Form::end(int key)
{
    // Takes the place of the next key in run, or of the current one when called from an item's
    // check.
    state_->ending = key;
}

int Form::leaving_key() const
{
    return state_->leaving;
}

std::size_t Form::caret() const
{
    // 0 also when nothing is being edited.
    return state_->editor ? state_->editor->caret() : 0;
}

Window& Form::window()
{
    return state_->window;
}

}
