#include "platform/console/internal/field_editor.h"

#include "platform/console/dialog.h"
#include "platform/console/keys.h"
#include "platform/text/number.h"

#include <algorithm>
#include <array>

namespace dorva::console {

namespace {

bool is_digit(char letter)
{
    return letter >= '0' && letter <= '9';
}

bool is_letter(char letter)
{
    return upper(letter) != lower(letter);
}

// What may stand in a place of a picture.
constexpr std::string_view places = "9ANX!";

bool allowed(char place, char letter)
{
    switch (place) {
    case '9':
        return is_digit(letter) || letter == ' ';
    case 'A':
        return is_letter(letter) || letter == ' ';
    case 'N':
        return is_letter(letter) || is_digit(letter) || letter == ' ';
    default:
        return true;
    }
}

// Insert or overwrite: the user's choice holds for all fields until he changes it.
bool inserting = false;

// Characters in the places of a mask, between which others may be shown.
class TextEditor : public FieldEditor {
public:
    TextEditor(std::string mask, std::string_view text) : mask_{std::move(mask)}
    {
        for (std::size_t column = 0; column < mask_.size(); ++column)
            if (places.find(mask_[column]) != places.npos)
                columns_.push_back(column);
        text_ = fit(text, columns_.size());
        rest_ = part(text, columns_.size());
    }

    std::string shown() const override
    {
        std::string result = mask_;
        for (std::size_t i = 0; i < columns_.size(); ++i)
            result[columns_[i]] = text_[i];
        return result;
    }

    std::size_t caret() const override
    {
        return place_ < columns_.size() ? columns_[place_] : columns_.empty() ? 0 : columns_.back() + 1;
    }

    bool overwrites() const override { return !inserting || columns_.size() < mask_.size(); }

    std::optional<std::string> typed() const override { return text_ + rest_; }

    bool act(int key) override
    {
        switch (key) {
        case key::left:
            place_ -= place_ > 0 ? 1 : 0;
            return true;
        case key::right:
            place_ += place_ < text_.size() ? 1 : 0;
            return true;
        case key::home:
            place_ = 0;
            return true;
        case key::end:
            place_ = rtrim(text_).size();
            return true;
        case key::ins:
            inserting = !inserting;
            return true;
        case key::backspace:
            if (place_ > 0)
                erase(--place_);
            return true;
        case key::del:
            if (place_ < text_.size())
                erase(place_);
            return true;
        default:
            if (!key::is_character(key))
                return false;
            put(static_cast<char>(key));
            return true;
        }
    }

protected:
    virtual void put(char letter)
    {
        if (place_ == text_.size() || !allowed(mask_[columns_[place_]], letter))
            return;
        if (mask_[columns_[place_]] == '!')
            letter = upper(letter);
        if (overwrites())
            text_[place_] = letter;
        else if (text_.back() == ' ') // nothing typed falls off the end
            text_.insert(place_, 1, letter).pop_back();
        else
            return;
        ++place_;
        changed_ = true;
    }

    virtual void erase(std::size_t place)
    {
        if (columns_.size() < mask_.size())
            text_[place] = ' ';
        else
            text_.erase(place, 1) += ' ';
        changed_ = true;
    }

    std::string text_;
    std::size_t place_ = 0; // in the text

private:
    std::string mask_;
    std::vector<std::size_t> columns_; // of the characters in the mask
    std::string rest_;                 // of the value, behind the mask
};

// Day, month, year. A point, comma or dash goes on to the next part; typing over a part begins it anew, so that two
// digits of a year are a year.
class DateEditor : public TextEditor {
public:
    explicit DateEditor(Date date) : TextEditor{"99.99.9999", replaced(date.text(), ".", "")} {}

    std::optional<std::string> typed() const override
    {
        if (blank(text_))
            return Date{}.key();
        auto number = [&](std::size_t from, std::size_t count) {
            return static_cast<int>(number_from(part(text_, from, count)));
        };
        int year = number(4, 4);
        if (rtrim(part(text_, 4)).size() == 2) {
            const int newest = Date::today().year() + 20;
            year += newest - newest % 100;
            year -= year > newest ? 100 : 0;
        }
        const Date date{year, number(2, 2), number(0, 2)};
        return date.empty() || year < 1000 ? std::nullopt : std::optional{date.key()};
    }

private:
    static constexpr std::array<std::size_t, 4> parts{0, 2, 4, 8};

    void put(char letter) override
    {
        if (place_ == parts.back())
            return;
        const auto next = std::upper_bound(parts.begin(), parts.end(), place_);
        const std::size_t begin = *(next - 1);
        if (std::string_view{".,-/"}.find(letter) != std::string_view::npos) {
            if (place_ == begin || *next == parts.back())
                return; // the digits before it have moved on already
            if (place_ == begin + 1)
                text_.replace(begin, 2, {'0', text_[begin]});
            place_ = *next;
            return;
        }
        if (is_digit(letter) && place_ == begin)
            text_.replace(begin, *next - begin, *next - begin, ' ');
        TextEditor::put(letter);
    }
};

// A number begins as a whole: what is typed takes its place, the cursor keys go into it.
class NumberEditor : public FieldEditor {
public:
    NumberEditor(std::string_view value, std::string picture, int whole_places, int decimals)
        : picture_{std::move(picture)}, whole_places_{whole_places}, decimals_{decimals}, number_{number_from(value)}
    {
    }

    std::string shown() const override
    {
        const std::string text = transform(number_, picture_);
        return fresh_ ? text : fit(text_, text.size());
    }
    std::size_t caret() const override { return fresh_ ? shown().size() - 1 : place_; }
    bool overwrites() const override { return fresh_; }
    std::optional<std::string> typed() const override { return text_; }

    bool act(int key) override
    {
        if (key == key::ins)
            return true;
        if (key == key::backspace || key == key::del) {
            if (fresh_)
                change("", 0);
            else
                erase(key == key::del ? place_ : place_ - 1);
            return true;
        }
        if (key::is_character(key)) {
            const std::size_t place = fresh_ ? 0 : place_;
            change((fresh_ ? std::string{} : text_).insert(place, 1, key == ',' ? '.' : static_cast<char>(key)), place + 1);
            return true;
        }
        if (key != key::left && key != key::right && key != key::home && key != key::end)
            return false;
        if (std::exchange(fresh_, false)) {
            text_ = trim(str(number_, whole_places_ + decimals_ + 2, decimals_));
            place_ = text_.size();
        }
        if (key == key::home || key == key::end)
            place_ = key == key::home ? 0 : text_.size();
        else
            place_ = std::min(key == key::left ? std::max<std::size_t>(place_, 1) - 1 : place_ + 1, text_.size());
        return true;
    }

private:
    bool change(std::string text, std::size_t place)
    {
        if (!fits(text))
            return false;
        text_ = std::move(text);
        place_ = place;
        fresh_ = false;
        return changed_ = true;
    }

    void erase(std::size_t place)
    {
        if (place < text_.size() && !change(std::string{text_}.erase(place, 1), place))
            place_ = place; // a point that parts too many digits stays
    }

    bool fits(std::string_view text) const
    {
        const bool negative = text.starts_with('-');
        text.remove_prefix(negative ? 1 : 0);
        const std::size_t point = std::min(text.find('.'), text.size());
        const auto wholes = static_cast<int>(point), parts = static_cast<int>(text.size() - point) - 1;
        return std::all_of(text.begin(), text.begin() + wholes, is_digit) && wholes + (negative ? 1 : 0) <= whole_places_ &&
               (parts < 0 || decimals_ > 0) && parts <= decimals_ &&
               (parts < 1 || std::all_of(text.begin() + wholes + 1, text.end(), is_digit));
    }

    std::string picture_;
    int whole_places_, decimals_;
    double number_;
    std::string text_;
    std::size_t place_ = 0;
    bool fresh_ = true;
};

class ChoiceEditor : public FieldEditor {
public:
    ChoiceEditor(const Edited& value, const Lines& options, int row, int column)
        : value_{value}, options_{options}, row_{row}, column_{column}, chosen_{chosen()}
    {
    }

    std::string shown() const override
    {
        std::size_t width = 0;
        for (const std::string& option : options_)
            width = std::max(width, option.size());
        return options_.empty() ? "" : fit(options_[std::min(chosen_, options_.size() - 1)], width);
    }
    std::optional<std::string> typed() const override
    {
        switch (value_.type) {
        case 'N':
            return std::to_string(chosen_ + 1);
        case 'L':
            return chosen_ == 0 ? "T" : "F";
        default:
            return options_[chosen_];
        }
    }

    bool act(int key) override
    {
        const std::size_t count = options_.size();
        if (count == 0)
            return false;
        if (key == key::f2) {
            Menu list;
            list.lines = options_;
            list.preselected = static_cast<int>(chosen_) + 1;
            list.row = row_ + 1;
            list.column = column_ - 2;
            if (const int line = list.run())
                choose(static_cast<std::size_t>(line - 1));
        } else if (key == key::space || key == key::right)
            choose((chosen_ + 1) % count);
        else if (key == key::left)
            choose((chosen_ + count - 1) % count);
        else if (key::is_character(key))
            choose(static_cast<std::size_t>(next_beginning_with(options_, static_cast<int>(chosen_) + 1, static_cast<char>(key)) -
                                            1));
        else
            return false;
        return true;
    }

private:
    std::size_t chosen() const // a value outside the list shows the first text and stays as it is
    {
        const std::string text = value_.text();
        std::size_t place = 0;
        if (value_.type == 'N')
            place = static_cast<std::size_t>(std::max(0.0, number_from(text) - 1));
        else if (value_.type == 'L')
            place = text == "T" ? 0 : 1;
        else
            place = static_cast<std::size_t>(
                std::find_if(options_.begin(), options_.end(), [&](const std::string& option) { return same(option, text); }) -
                options_.begin());
        return place < options_.size() ? place : 0;
    }

    void choose(std::size_t option)
    {
        chosen_ = option;
        changed_ = true;
    }

    const Edited& value_;
    const Lines& options_;
    int row_, column_;
    std::size_t chosen_;
};

struct Picture {
    char function = 0; // R, S, !, A, X, D
    int scrolled = 0;  // columns of "@S"
    std::string places;

    explicit Picture(std::string_view text)
    {
        places = text;
        if (!places.starts_with('@'))
            return;
        const std::size_t end = std::min(places.find(' '), places.size());
        function = end > 1 ? places[1] : '\0';
        if (function == 'S')
            scrolled = static_cast<int>(number_from(part(places, 2, end - 2)));
        places = part(places, end + 1);
    }
};

// A place for every character of the value where the picture names fewer.
std::string text_mask(const Picture& picture, int width)
{
    std::string mask = picture.places;
    const auto needed = static_cast<std::size_t>(std::max(width, picture.scrolled));
    if (picture.function != 'R' && (picture.function || mask.empty()) && mask.size() < needed)
        mask.append(needed - mask.size(), picture.function == '!' || picture.function == 'A' ? picture.function : 'X');
    return mask;
}

}

std::unique_ptr<FieldEditor> make_editor(const Edited& value, std::string_view text)
{
    const Picture picture{text};
    if (value.type == 'D')
        return std::make_unique<DateEditor>(Date::from_key(value.text()));
    if (value.type != 'N')
        return std::make_unique<TextEditor>(text_mask(picture, value.width), value.text());

    int wholes = value.width - (value.decimals > 0 ? value.decimals + 1 : 0);
    std::string places = picture.places;
    if (places.empty()) {
        places.assign(static_cast<std::size_t>(wholes), '9');
        if (value.decimals > 0)
            places += '.' + std::string(static_cast<std::size_t>(value.decimals), '9');
    }
    const auto point = places.begin() + static_cast<std::ptrdiff_t>(std::min(places.find('.'), places.size()));
    wholes = std::min(wholes, static_cast<int>(std::count(places.begin(), point, '9')));
    const int decimals = static_cast<int>(std::count(point, places.end(), '9'));
    return std::make_unique<NumberEditor>(value.text(), std::move(places), wholes, decimals);
}

std::unique_ptr<FieldEditor> make_choice(const Edited& value, const Lines& options, int row, int column)
{
    return std::make_unique<ChoiceEditor>(value, options, row, column);
}

}
