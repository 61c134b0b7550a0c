/*
 * Runs a screen of one or more browses: it draws them, waits for a key and hands the key to a
 * binding or to the focused list. Screen only fills in and starts its State, which holds the
 * panes, the bindings and the key being handled. In each round of run(), show() brings panes,
 * details and hints up to date, leave_empty() deals with an empty list, and otherwise next_key()
 * feeds act(). The result of either tells the next show() whether the lists must be settled again.
 * The loop goes on until ended_by holds a key, which is why key::none has to be 0.
 */
#include "platform/console/screen.h"

#include "platform/console/dialog.h"
#include "platform/console/internal/browse.h"
#include "platform/console/keyboard.h"

#include <algorithm>
#include <chrono>

namespace dorva {

struct Screen::State {
    struct Binding {
        std::vector<int> keys;
        Action action;
        Condition when;
        std::string hint{};

        // No condition means that the binding holds at all times.
        bool holds() const { return !when || when(); }
        bool takes(int key) const
        {
            const auto bound = [this](int code) { return std::find(keys.begin(), keys.end(), code) != keys.end(); };
            // The key is compared before the condition is run, so a condition is asked only about
            // its own keys.
            return (bound(key) || (bound(any_character) && key::is_character(key))) && holds();
        }
    };

    State(Browse& list, std::string_view title, std::string_view hints, Area area)
        : window{area, title}, title{title}, hints{hints}, line{hints}, panes{&list}, focus{&list}
    {
    }

    // Follows the focus, so an action that moves the focus changes what this gives.
    Browse::State& list() { return *focus->state_; }
    void lay_out();
    void show(bool anew);
    bool leave_empty();
    std::string all_hints();
    int next_key();
    void perform(Action action);
    bool act(int key);
    bool changed_by_others();
    Binding* binding(int key);

    Window window;
    std::string title, hints;
    Hints line;
    std::vector<Browse*> panes;
    Browse* focus;
    bool laid_out = false;
    std::vector<std::unique_ptr<console::Layer>> frames; // of the panes
    std::unique_ptr<Window> panel;
    std::vector<Binding> bindings;
    Condition sure;
    Binding if_empty;
    std::function<void(Window&)> details;
    // leave() copies it into ended_by, so it must be set before an action runs.
    int key = key::esc; // being handled
    int ended_by = key::none;
};

// Frames round the panes, and a panel for details in the room that they leave at the bottom.
void Screen::State::lay_out()
{
    laid_out = true;
    frames.clear();
    panel.reset();
    const Area area = window.area();
    int bottom = area.top;
    for (Browse* pane : panes) {
        Browse::State& list = *pane->state_;
        // A bottom of 0 asks for the whole window. The rows worked out are stored in the list, so
        // a later layout keeps them.
        if (list.bottom == 0) {
            list.top = area.top + 3;
            list.bottom = area.bottom - 2;
        }
        const Area frame{list.top - 1, area.left + 1, list.bottom + 1, area.right - 1};
        frames.emplace_back(std::make_unique<console::Layer>(frame, Window::Kind::list))->frame(frame);
        bottom = std::max(bottom, frame.bottom);
        // Forgets which record was announced, so that the next show() runs `moved` for each pane
        // again.
        list.told.reset();
    }
    // The panel needs at least three rows: with the last frame ending at row 18 and the window at
    // 22, it takes rows 19 to 21.
    if (details && bottom + 3 < area.bottom)
        panel = std::make_unique<Window>(Area{bottom + 1, area.left + 1, area.bottom - 1, area.right - 1});
}

void Screen::State::show(bool anew)
{
    if (!laid_out)
        lay_out();
    // Goes from the first pane to the last: `moved` of an upper pane may give a lower one another
    // range, and the lower one is settled after that. Nothing is drawn until all panes agree.
    for (Browse* pane : panes) {
        Browse::State& list = *pane->state_;
        if (anew)
            list.settle();
        if (list.told != list.number()) {
            // Noted before the call, so `moved` runs once for each new record under the cursor.
            list.told = list.number();
            if (list.moved)
                list.moved();
        }
    }
    for (std::size_t i = 0; i < panes.size(); ++i)
        panes[i]->state_->draw(*frames[i], panes[i] == focus);
    if (!title.empty())
        window.title(title); // also rubs out what the details wrote beside it
    if (details) {
        Window& place = panel ? *panel : window;
        place.clear(place.area().top + 1, place.area().bottom - 1);
        details(place);
    }
    for (Browse* pane : panes) // whatever the rows' values and the details looked up
        pane->state_->put_cursor();
    line.show(all_hints());
    // One pane with a caption is enough: a focused pane without one then passes its empty caption.
    if (std::any_of(panes.begin(), panes.end(), [](Browse* pane) { return !pane->state_->caption.empty(); }))
        caption(list().caption, list().selected + list().typed);
}

std::string Screen::State::all_hints()
{
    std::string text;
    // Hints of the bindings come first, each with its comma, so the text of the list or the screen
    // can follow directly.
    for (const Binding& binding : bindings)
        if (!binding.hint.empty() && binding.holds())
            text += binding.hint + ',';
    return text + (list().hints.empty() ? hints : list().hints);
}

// An empty list offers what can be done about it; after that the user goes on, or back to where he came from.
bool Screen::State::leave_empty()
{
    const auto offers = [this] { return list().shown.empty() && if_empty.action && if_empty.holds(); };
    if (!offers())
        return false;
    const Browse* asked = focus;
    // If the action calls leave(), the screen ends as if by Esc.
    key = key::esc;
    perform(if_empty.action);
    list().settle();
    // The action may have ended the screen, moved the focus or filled the list; then the user goes
    // on from there.
    if (ended_by || focus != asked || !offers())
        return true;
    if (focus == panes.front())
        ended_by = key::esc;
    else
        focus = *(std::find(panes.begin(), panes.end(), focus) - 1);
    return true;
}

bool Screen::State::changed_by_others()
{
    return std::any_of(panes.begin(), panes.end(),
                       [](Browse* pane) { return pane->state_->changes != pane->state_->rows->changes(); });
}

// Waits for a key, and meanwhile shows what other stations change. A key that was meant for a row as it no longer is
// does nothing: the user sees the row first.
int Screen::State::next_key()
{
    for (;;) {
        // Waits a second at most, so changes by others are noticed even when no key comes.
        const int pressed = console::read_key({}, std::chrono::seconds{1});
        if (changed_by_others()) {
            const std::string before = list().seen;
            show(true);
            // Drops the key only when what the focused list shows under the cursor has changed; a
            // change elsewhere is drawn and the key still counts.
            if (list().seen != before)
                continue;
        }
        if (pressed != key::none)
            return pressed;
    }
}

Screen::State::Binding* Screen::State::binding(int pressed)
{
    // The order of binding decides between several that hold. The pointer given back lasts only
    // until another binding is added.
    const auto found = std::find_if(bindings.begin(), bindings.end(), [&](const Binding& one) { return one.takes(pressed); });
    return found == bindings.end() ? nullptr : &*found;
}

// What is typed afterwards seeks something else.
void Screen::State::perform(Action action) // a copy: it may bind keys
{
    // Taken before the action, which may move the focus: the typed text to clear belongs to the
    // list where the key was pressed.
    Browse::State& acted_on = list();
    action();
    acted_on.typed.clear();
}

// True when more may have changed than the place in the list.
bool Screen::State::act(int pressed)
{
    key = pressed;
    if (const Binding* taken = binding(pressed)) {
        // A character taken only through any_character is put back, so that the first form or menu
        // of the action reads it. One bound by its own code is used up.
        if (key::is_character(pressed) && std::find(taken->keys.begin(), taken->keys.end(), pressed) == taken->keys.end())
            push_key(pressed);
        perform(taken->action);
        return true;
    }
    // Bindings have had their turn, so a screen can take over even the keys of movement.
    if (list().move_by(pressed))
        return false;
    if (pressed == key::tab) {
        list().typed.clear();
        const auto next = std::find(panes.begin(), panes.end(), focus) + 1;
        // Wraps from the last pane to the first; with a single pane the focus stays.
        focus = next == panes.end() ? panes.front() : *next;
    } else if (pressed == key::ctrl_f3) {
        search_by_column(*focus);
    } else if (pressed == key::ctrl_f1) {
        list().tell();
    } else if (pressed == key::esc || pressed == key::ctrl_w || pressed == key::ctrl_enter) {
        if (!sure || sure())
            ended_by = pressed;
    } else {
        list().search_by(pressed);
        return false;
    }
    return true;
}

Screen::Screen(Browse& list, std::string_view title, std::string_view hints, Area area)
    : state_{std::make_unique<State>(list, title, hints, area)}
{
}

// Defined here because unique_ptr needs the complete State to destroy it.
Screen::~Screen() = default;

void Screen::panes(std::initializer_list<Browse*> browses)
{
    state_->panes = browses;
    // At least one browse must be given. Frames and panel are made anew by the next show().
    state_->focus = state_->panes.front();
    state_->laid_out = false;
}

Browse& Screen::focused() const
{
    return *state_->focus;
}

Screen& Screen::on(std::initializer_list<int> keys, Action action, Condition when)
{
    state_->bindings.push_back({keys, std::move(action), std::move(when)});
    return *this;
}

Screen& Screen::offer(std::initializer_list<Command> commands)
{
    for (const Command& command : commands)
        state_->bindings.push_back({command.keys, command.action, command.when, std::string{command.hint}});
    return *this;
}

Screen& Screen::ends_on(std::initializer_list<int> keys, Condition when)
{
    // Holding `this` is possible because a Screen cannot be copied. The keys go through on(), so a
    // binding made earlier for the same key comes first.
    const auto end = [this] {
        if (!state_->list().shown.empty() && (!state_->sure || state_->sure()))
            leave();
    };
    return on(keys, end, std::move(when));
}

Screen& Screen::may_leave(Condition sure)
{
    state_->sure = std::move(sure);
    return *this;
}

Screen& Screen::when_empty(Action action, Condition when)
{
    state_->if_empty = {{}, std::move(action), std::move(when)};
    return *this;
}

Screen& Screen::when_empty(int key, Condition when)
{
    const auto press = [this, key] {
        // Looks the key up when the list is found empty, so it may be bound after this call. If no
        // binding takes it then, nothing is done and the list counts as still empty.
        if (const State::Binding* bound = state_->binding(key))
            bound->action();
    };
    return when_empty(press, std::move(when));
}

Screen& Screen::details(std::function<void(Window&)> draw)
{
    // To be set before the first show(): lay_out() makes the panel only if details are there, and
    // otherwise they are drawn in the window itself.
    state_->details = std::move(draw);
    return *this;
}

void Screen::title(std::string_view text)
{
    state_->title = text;
}

void Screen::hints(std::string_view text)
{
    state_->hints = text;
}

Window& Screen::window()
{
    return state_->window;
}

void Screen::leave()
{
    state_->ended_by = state_->key;
}

int Screen::run()
{
    State& screen = *state_;
    // Lets the same screen be run again after it has ended.
    screen.ended_by = key::none;
    for (bool anew = true; !screen.ended_by;) {
        screen.show(anew);
        // No key is awaited in a round where leave_empty() acted; the outcome is shown first, or
        // the loop ends.
        anew = screen.leave_empty() || screen.act(screen.next_key());
    }
    return screen.ended_by;
}

}
