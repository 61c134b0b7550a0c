/*
 * Edits one value of a form in its place on the screen, with a separate editor for texts, dates,
 * numbers and choices from a list. The functions at the end pick the editor by the type of the
 * value and its picture. An editor takes keys through act(), which answers false for those it
 * leaves to its caller, and keeps its own working text; the edited value itself is not written
 * here. typed() gives the result in the form in which it is stored, or nothing if it makes no
 * sense, and refuse() then tells the user and prepares for another try. changed_ records that the
 * user has altered something.
 */
#include "platform/console/internal/field_editor.h"

#include "platform/console/dialog.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"

#include <algorithm>
#include <array>

namespace dorva::console {

namespace {

// A letter is what differs between capital and small, so this reaches as far as upper() and
// lower() do, beyond A to Z if they know more.
bool is_letter(char letter)
{
    return upper(letter) != lower(letter);
}

// What may stand in a place of a picture.
constexpr std::string_view places = "9ANX!";

// A blank passes in the places for digits and letters because it stands for an empty place. 'X'
// and '!' take anything.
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
    // For "99.99.9999" the places are columns 0, 1, 3, 4, 6, 7, 8 and 9, so text_ has 8
    // characters. text_ keeps that length through all editing, as shown() and put() index both by
    // the same number. What does not fit goes to rest_ and typed() puts it back, so that a short
    // mask does not cut the value.
    TextEditor(std::string mask, std::string_view text, bool capitals = false) : mask_{std::move(mask)}, capitals_{capitals}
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

    // place_ may stand one behind the last character; the caret is then just behind the last
    // place, or at 0 in a mask without places.
    std::size_t caret() const override
    {
        return place_ < columns_.size() ? columns_[place_] : columns_.empty() ? 0 : columns_.back() + 1;
    }

    // A mask with fixed signs is overwritten whatever the user chose, since inserting would push
    // characters across those signs into other groups.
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
            // Goes behind the last character that is not a blank, not to the end of the field.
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
        // Blanks everything from the caret on and keeps the length.
        case key::ctrl_y:
            text_ = fit(first(text_, place_), text_.size());
            changed_ = true;
            return true;
        default:
            if (!key::is_character(key))
                return false;
            // A character that does not fit its place is dropped by put() but still counts as
            // handled.
            put(static_cast<char>(key));
            return true;
        }
    }

protected:
    virtual void put(char letter)
    {
        if (place_ == text_.size() || !allowed(mask_[columns_[place_]], letter))
            return;
        if (capitals_ || mask_[columns_[place_]] == '!')
            letter = upper(letter);
        // Inserting needs a blank at the end to give up: "AB  " with X at place 1 becomes "AXB ",
        // while a full text takes nothing more.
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
        // Between fixed signs the place is only blanked, so that the other digits stay in their
        // groups. Otherwise the text closes up and a blank at the end restores its length.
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
    bool capitals_;                    // in every place, whatever the mask says
    std::vector<std::size_t> columns_; // of the characters in the mask
    std::string rest_;                 // of the value, behind the mask
};

// Day, month, year. A point, comma or dash goes on to the next part; typing over a part begins it anew, so that two
// digits of a year are a year.
class DateEditor : public TextEditor {
public:
    // The points belong to the mask, so text_ holds just digits and blanks: day at 0, month at 2,
    // year at 4.
    explicit DateEditor(Date date) : TextEditor{"99.99.9999", replaced(date.text(), ".", "")} {}

    std::optional<std::string> typed() const override
    {
        // An emptied field is a valid answer, the empty date, and not an error.
        if (blank(text_))
            return Date{}.key();
        auto number = [&](std::size_t from, std::size_t count) {
            return static_cast<int>(number_from(part(text_, from, count)));
        };
        int year = number(4, 4);
        // Two digits mean the year in the hundred that end 20 years from now. If it is 2030, the
        // newest is 2050: 50 becomes 2050, while 51 becomes 2051 and then 1951.
        if (rtrim(part(text_, 4)).size() == 2) {
            const int newest = Date::today().year() + 20;
            year += newest - newest % 100;
            year -= year > newest ? 100 : 0;
        }
        const Date date{year, number(2, 2), number(0, 2)};
        // Years below 1000 are refused, which catches a year left with one or three digits.
        return date.empty() || year < 1000 ? std::nullopt : std::optional{date.key()};
    }

    void refuse() override
    {
        message("Niepoprawna data !");
        // Back to the day, where the first digit typed clears the old one.
        place_ = 0;
    }

private:
    // Where day, month and year begin in text_, then its end, which put() uses as the limit of the
    // year.
    static constexpr std::array<std::size_t, 4> parts{0, 2, 4, 8};

    void put(char letter) override
    {
        if (place_ == parts.back())
            return;
        // Finds the part in which the caret stands: at place 3 the next part begins at 4 and this
        // one at 2. The check above keeps `next` inside the array.
        const auto next = std::upper_bound(parts.begin(), parts.end(), place_);
        const std::size_t begin = *(next - 1);
        if (std::string_view{".,-/"}.find(letter) != std::string_view::npos) {
            if (place_ == begin || *next == parts.back())
                return; // the digits before it have moved on already
            // One digit before the sign is completed with a zero: "5." gives the day 05.
            if (place_ == begin + 1)
                text_.replace(begin, 2, {'0', text_[begin]});
            place_ = *next;
            return;
        }
        // Clears the rest of the part with its first digit. Otherwise 31 typed over 1998 would
        // leave 3198 and not a year of two digits.
        if (is_digit(letter) && place_ == begin)
            text_.replace(begin, *next - begin, *next - begin, ' ');
        TextEditor::put(letter);
    }
};

// The digits of a whole number that is written plainly or in groups of three: "1230", "1.230", "1 230".
std::optional<std::string> ungrouped(const std::string& text)
{
    // Text of digits alone is returned as it stands, and so is an empty one, which lets ".5"
    // through as a number without wholes.
    const std::size_t end_of_first = text.find_first_not_of("0123456789");
    if (end_of_first == text.npos)
        return text;
    // The first group has one to three digits, and each further one takes four characters with its
    // sign. "12 345" passes with 4 characters after the 12, "12 34" does not with 3.
    if (end_of_first == 0 || end_of_first > 3 || (text.size() - end_of_first) % 4 != 0 ||
        std::string_view{" .,"}.find(text[end_of_first]) == text.npos)
        return {};
    std::string digits = first(text, end_of_first);
    for (std::size_t group = end_of_first; group < text.size(); group += 4) {
        // One number may not mix its grouping signs, as in "1.230 500".
        if (text[group] != text[end_of_first])
            return {};
        digits += part(text, group + 1, 3);
    }
    return std::ranges::all_of(digits, is_digit) ? std::optional{digits} : std::nullopt;
}

// What a typed number means, as "-1230.50". The last point or comma begins the decimals, unless the same sign stands before
// it too. Nothing is cut or guessed: "1.230" is no amount, since it may be meant either way.
std::optional<std::string> typed_number(std::string_view typed, std::size_t whole_places, std::size_t decimals)
{
    std::string text = trim(typed);
    const std::string sign = text.starts_with('-') ? "-" : "";
    text.erase(0, text.starts_with('-') || text.starts_with('+') ? 1 : 0);
    // In "1.230,50" the comma begins the decimals. In "1.230.500" the last point has another
    // before it, so both group digits and the number is whole.
    std::size_t point = text.find_last_of(".,");
    if (point == text.npos || text.find(text[point]) != point)
        point = text.size();
    const auto wholes = ungrouped(first(text, point));
    const std::string fraction = part(text, point + 1);
    // More decimals than the field has are accepted if the surplus is zeros, so with two decimals
    // "1.2300" is 1.23. Three digits are excepted, as they may be a group: "1.000" is refused
    // there.
    const bool only_zeros_more = fraction.size() != 3 && fraction.find_first_not_of('0', decimals) == fraction.npos;
    // A minus takes up one of the whole places, so with 3 of them -99 fits and -100 does not.
    if (!wholes || sign.size() + wholes->size() > whole_places || !std::ranges::all_of(fraction, is_digit) ||
        (fraction.size() > decimals && !only_zeros_more))
        return {};
    return sign + *wholes + (decimals > 0 ? '.' + first(fraction, decimals) : "");
}

// A number begins as a whole: what is typed takes its place, the cursor keys go into it. Every character is taken, and the
// text is judged when the user leaves.
class NumberEditor : public FieldEditor {
public:
    // Keeps two texts: formatted_ is shown until the user does something, text_ is the plain
    // number that is edited. place_ is set from text_, so text_ has to stay declared before it.
    NumberEditor(std::string_view value, std::string_view picture, int whole_places, int decimals)
        : whole_places_{static_cast<std::size_t>(whole_places)}, decimals_{static_cast<std::size_t>(decimals)},
          formatted_{transform(number_from(value), picture)},
          text_{trim(str(number_from(value), whole_places + decimals + 2, decimals))}, place_{text_.size()}
    {
    }

    // Once touched, the text is seen through a window as wide as the formatted number. With a
    // width of 10 and the caret at 12, it starts at character 2.
    std::string shown() const override { return untouched() ? formatted_ : fit(part(text_, scrolled()), formatted_.size()); }
    std::size_t caret() const override { return untouched() ? formatted_.size() - 1 : place_ - scrolled(); }
    bool overwrites() const override { return as_whole_; }
    std::optional<std::string> typed() const override { return typed_number(text_, whole_places_, decimals_); }

    void refuse() override
    {
        message({"Niepoprawna liczba: "_t + text_, "Cyfr przed przecinkiem mox`e byc` "_t + std::to_string(whole_places_) +
                                                       ", po przecinku " + std::to_string(decimals_) + "."});
        // The next character replaces the wrong text as a whole, while a cursor key goes into it
        // to correct it. The text stays visible until then, because changed_ is set.
        as_whole_ = true;
    }

    bool act(int key) override
    {
        switch (key) {
        // Numbers have no overwriting to switch, so the key is taken without effect and the number
        // stays whole.
        case key::ins:
            return true;
        case key::left:
            place_ -= place_ > 0 ? 1 : 0;
            break;
        case key::right:
            place_ += place_ < text_.size() ? 1 : 0;
            break;
        case key::home:
            place_ = 0;
            break;
        case key::end:
            place_ = text_.size();
            break;
        case key::backspace:
            // At the start there is nothing to take away, but a number that is still whole is
            // cleared from any caret position.
            replace(place_ > 0 ? place_ - 1 : 0, place_ > 0 ? 1 : 0, "");
            break;
        case key::del:
            replace(place_, 1, "");
            break;
        case key::ctrl_y:
            replace(place_, text_.npos, "");
            break;
        default:
            if (!key::is_character(key))
                return false;
            replace(place_, 0, {static_cast<char>(key)});
        }
        // Comes after the switch, because replace() still has to know whether the number was
        // whole.
        as_whole_ = false;
        return true;
    }

private:
    // After a refusal as_whole_ is set again but the text has changed, so the user's text is shown
    // and not the formatted one.
    bool untouched() const { return as_whole_ && !changed_; }
    std::size_t scrolled() const { return place_ - std::min(place_, formatted_.size()); }

    void replace(std::size_t from, std::size_t count, const std::string& by)
    {
        // While the number is whole, the new text takes the place of all of it, and `from` and
        // `count` do not matter.
        text_ = as_whole_ ? by : text_.replace(from, count, by);
        place_ = (as_whole_ ? 0 : from) + by.size();
        changed_ = true;
    }

    std::size_t whole_places_, decimals_;
    std::string formatted_, text_;
    std::size_t place_;
    bool as_whole_ = true;
};

class ChoiceEditor : public FieldEditor {
public:
    // The value and the list are held by reference and must outlive the editor. chosen() reads
    // both, so chosen_ has to stay declared after them.
    ChoiceEditor(const Edited& value, const Lines& options, int row, int column)
        : value_{value}, options_{options}, row_{row}, column_{column}, chosen_{chosen()}
    {
    }

    std::string shown() const override
    {
        // As wide as the longest option, so that the field keeps its width while the user goes
        // through the list.
        std::size_t width = 0;
        for (const std::string& option : options_)
            width = std::max(width, option.size());
        return options_.empty() ? "" : fit(options_[std::min(chosen_, options_.size() - 1)], width);
    }
    std::optional<std::string> typed() const override
    {
        // A number is stored as the position counted from 1, a flag as T for the first option and
        // F for any other, and other types as the text of the option.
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
            // Menu lines count from 1, and 0 leaves the choice as it was.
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
    // A stored 3 gives index 2, and numbers below 1 give 0. A text that is not in the list yields
    // the size of the list, which the last line turns into 0.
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
        // Also marks a change when the same option is chosen again. This is how a first option
        // that the user picked differs from one merely shown for a value outside the list.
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

    // "@R 99-999" gives the function R and the places "99-999"; "@S20" gives S, 20 columns and no
    // places. Without an '@' the whole text is places. Just the first character after the '@' is
    // taken as the function.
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
    // Places without a function, and those under R, stay as they are even if the value is longer;
    // TextEditor then keeps the remainder. "@!" with a width of 5 becomes "!!!!!", and an empty
    // picture becomes that many X.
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
        return std::make_unique<TextEditor>(text_mask(picture, value.width), value.text(), picture.function == '!');

    // The decimals and their point take part of the width: 10 with 2 decimals leaves 7 wholes, and
    // without a picture the places become "9999999.99".
    int wholes = value.width - (value.decimals > 0 ? value.decimals + 1 : 0);
    std::string places = picture.places;
    if (places.empty()) {
        places.assign(static_cast<std::size_t>(wholes), '9');
        if (value.decimals > 0)
            places += '.' + std::string(static_cast<std::size_t>(value.decimals), '9');
    }
    // Taken only after `places` is complete, since appending to it could make the iterator
    // invalid.
    const auto point = places.begin() + static_cast<std::ptrdiff_t>(std::min(places.find('.'), places.size()));
    // The narrower of width and picture sets the limit: "9 999.99" allows 4 wholes even where the
    // width has room for 7.
    wholes = std::min(wholes, static_cast<int>(std::count(places.begin(), point, '9')));
    const int decimals = static_cast<int>(std::count(point, places.end(), '9'));
    return std::make_unique<NumberEditor>(value.text(), places, wholes, decimals);
}

// The editor refers to `value` and `options` for as long as it lives, so a temporary must not be
// passed for either.
std::unique_ptr<FieldEditor> make_choice(const Edited& value, const Lines& options, int row, int column)
{
    return std::make_unique<ChoiceEditor>(value, options, row, column);
}

}
