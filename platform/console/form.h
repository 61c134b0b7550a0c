// Forms: items with a place, a label and a value, edited in the order in which they were added.
//
//     auto edited = detached(kontrahe);
//     Form form{{2, 3, 21, 75}, "Kontrahent"_t, "F2-Lista,Ctrl_W-Zapis,Esc-Rezygnacja"_t};
//     form.field(4, 5, "Skro`t: "_t, edited.skrot).leave([&] { return short_code_is_free(edited); });
//     form.field(5, 5, "NIP: "_t, edited.nip).on(key::f2, [&] { choose_nip(edited); });
//     form.choice(6, 5, "Rodzaj: "_t, edited.wybrany, {"stal`y"_t, "jednokrotny"_t});
//     form.accept([&] { return complete(edited); });
//     if (form.run() != key::esc) ...
//
// After every entry condition, check and key action all items are drawn again from their values. Everything nests.
// A form over one row, without a title, has no frame: a value edited in place.
#pragma once

#include "platform/console/keys.h"
#include "platform/console/window.h"
#include "platform/table/field.h"
#include "platform/text/text.h"

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace dorva {

// The hints of most forms, and of those that consist of choices.
inline constexpr Text confirm_hints = "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t;
inline constexpr Text choice_hints = "F2-Lista,\x18\x19-Wybo`r pozycji,\x1B\x1ASPACE-Zmiana,Ctrl_W/Esc-Wyjs`cie"_t;

// A value as a form edits it: text of a type and width.
struct Edited {
    char type; // C, N, D, L, M
    int width, decimals;
    std::function<std::string()> text;
    std::function<void(std::string_view)> set;
    const void* value; // address of the edited variable; it identifies the item
};
Edited edited_value(std::string& text); // the present length of the text is the width of the item
Edited edited_value(Money& amount);
Edited edited_value(double& number);
Edited edited_value(int& number);
Edited edited_value(Date& date);
Edited edited_value(bool& flag);
Edited edited_value(Field& field);

// Values that stand for a text each.
using Codes = std::vector<std::pair<std::string, std::string>>;
Edited coded_value(Edited value, const Codes& codes); // the value as the position of its code in the list, from 1

// Codes that can be marked; the value holds every marked one followed by "|".
struct Marks {
    Lines codes, labels;
    std::vector<Lines> descriptions{}; // shown below the open list
    bool fixed = false;                // the marks cannot be changed
    std::string hints{};               // for keys bound to the item, "F7-Z pozycji dokumentu"
};

class AnyItem {
public:
    virtual ~AnyItem();

protected:
    friend class Form;
    struct State;
    explicit AnyItem(Edited value);
    virtual void remember() = 0; // keeps the value with which the cursor enters the item

    void place_at(int row, int column);
    void set_picture(std::string_view picture);
    void set_shown(std::function<std::string()> text);
    void set_options(std::function<Lines()> options);
    void set_editable(std::function<bool()> condition);
    void set_visible(std::function<bool()> condition);
    void set_enter(std::function<void()> action);
    void set_leave(std::function<bool()> check);
    void bind(int key, std::function<void()> action);

private:
    std::unique_ptr<State> state_;
};

template <class T> class Item : public AnyItem {
    static auto value_of(const T& target)
    {
        if constexpr (std::same_as<T, Field>) // of any type
            return target.as_text();
        else if constexpr (std::derived_from<T, Field>)
            return target();
        else
            return target;
    }

public:
    using Value = decltype(value_of(std::declval<const T&>()));

    explicit Item(T& target) : Item{target, edited_value(target)} {}
    Item(T& target, Edited value) : AnyItem{std::move(value)}, target_{target} {}

    Item& at(int row, int column) { return place_at(row, column), *this; } // place of the value; default: after the label
    // 9, X, N, A, !, "999 999 999.99", "@R 99-999", "@S15" (15 columns of a longer text), "@!"; default: by type and width.
    Item& picture(std::string_view text) { return set_picture(text), *this; }
    // Asked whenever the cursor is about to enter. An item that is not editable is shown, but skipped.
    Item& editable(std::function<bool()> condition) { return set_editable(std::move(condition)), *this; }
    Item& visible(std::function<bool()> condition) { return set_visible(std::move(condition)), *this; }
    // Runs before the cursor enters the item, and may change values.
    Item& enter(std::function<void()> action) { return set_enter(std::move(action)), *this; }
    Item& on(int key, std::function<void()> action) { return bind(key, std::move(action)), *this; }
    // Shown in place of the value, which only key actions change; typing runs that of F2.
    Item& shown_as(std::function<std::string()> text) { return set_shown(std::move(text)), *this; }
    // What a choice offers when that depends on other values.
    Item& options(std::function<Lines()> now) { return set_options(std::move(now)), *this; }

    // The check runs whenever the user leaves the item, except by Esc. False keeps the cursor there, with a general message
    // unless the check has shown one. A check with a parameter gets the value that the item had when it was entered.
    Item& leave(std::function<bool()> check) { return set_leave(std::move(check)), *this; }
    Item& leave(std::function<bool(const Value&)> check)
    {
        set_leave([this, check = std::move(check)] { return check(before_); });
        return *this;
    }
    // The check of a date or a field that must not stay empty.
    Item& required()
    {
        return leave([this] { return !target_.empty(); });
    }

private:
    void remember() override { before_ = value_of(target_); }

    T& target_;
    Value before_{};
};

class Form {
public:
    explicit Form(Area area, std::string_view title = {}, std::string_view hints = {});
    ~Form();
    Form(const Form&) = delete;
    Form& operator=(const Form&) = delete;

    void label(int row, int column, std::string_view text, Colour colour = Colour::plain);
    void shown(int row, int column, std::function<std::string()> text,
               Colour colour = Colour::bold); // drawn anew whenever a value changes

    // `value` is a std::string, Money, double, int, Date, bool ("Tak"/"Nie") or a field of a detached or locked record.
    template <class T> Item<T>& field(int row, int column, std::string_view label, T& value)
    {
        auto item = std::make_unique<Item<T>>(value);
        Item<T>& added = *item;
        add(std::move(item), row, column, label, {});
        return added;
    }
    // A list of texts switched by Space, Left and Right; F2 opens it. A number counts from 1, true is the first text.
    template <class T> Item<T>& choice(int row, int column, std::string_view label, T& value, Lines options)
    {
        auto item = std::make_unique<Item<T>>(value);
        Item<T>& added = *item;
        add(std::move(item), row, column, label, std::move(options));
        return added;
    }
    // The same for a value that holds a code:
    //     form.coded(13, 4, "Forma ksie`gowos`ci: "_t, edited.forma_ksg, {{"0", "Ksie`ga"_t}, {"1", "Ryczal`t"_t}});
    template <class T> Item<T>& coded(int row, int column, std::string_view label, T& value, const Codes& codes)
    {
        auto item = std::make_unique<Item<T>>(value, coded_value(edited_value(value), codes));
        Item<T>& added = *item;
        Lines options;
        for (const auto& [code, text] : codes)
            options.push_back(text);
        add(std::move(item), row, column, label, std::move(options));
        return added;
    }

    // Shows one row of a list; F2, Ins and typing open it. There Ins marks, Plus marks all, Minus none; further keys are
    // those bound to the item.
    Item<std::string>& marks(int row, int column, std::string_view label, std::string& value, Marks list);

    // Makes a stage of the items added since the last one. Only Page Up and go_to() take the cursor out of a stage; a key that
    // would end the form asks `check` and leads to the next stage. The items added last are the stage that accept() ends.
    Form& end_stage(std::function<bool()> check = {}, std::string_view hints_from_here = {});

    Form& on(int key, std::function<void()> action); // in every item that has no binding of its own
    Form& accept(std::function<bool()> check);       // asked on any ending key but Esc; false keeps the form open
    Form& abandon(std::function<bool()> sure);       // asked on Esc; false keeps the form open

    // Returns the ending key: Esc, or after the checks Enter on the last item, Ctrl+W, Ctrl+Enter. Page Up goes back to the first
    // item, Page Down to the last.
    int run();
    void view(); // only shows the values, until a key is pressed

    // For actions and checks that serve several items.
    bool in(const void* value) const; // is this value being edited?
    bool in_last_stage() const;
    void go_to(const void* value); // the cursor goes there next
    void end(int key);             // as if this key had been pressed, when the running action or check is done
    int leaving_key() const;       // the key that is leaving the item
    std::size_t caret() const;     // the cursor's place in the item as it is shown, from 0
    Window& window();

private:
    void add(std::unique_ptr<AnyItem> item, int row, int column, std::string_view label, Lines options);
    struct State;
    std::unique_ptr<State> state_;
};

}
