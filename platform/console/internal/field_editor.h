// A value while it is edited: what its place on the screen shows, and what the keys do to it.
#pragma once

#include "platform/console/form.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace dorva::console {

class FieldEditor {
public:
    virtual ~FieldEditor() = default;
    virtual std::string shown() const = 0;          // always of the same length
    virtual std::size_t caret() const { return 0; } // in the text shown; may stand right behind it
    virtual bool overwrites() const { return true; }
    virtual bool act(int key) = 0;                        // false: not a key of the editor's
    virtual std::optional<std::string> typed() const = 0; // the new value, none when it makes no sense
    virtual void refuse() {}                              // tells the user that it makes none; what he types next replaces it
    bool changed() const { return changed_; }

protected:
    bool changed_ = false;
};

std::unique_ptr<FieldEditor> make_editor(const Edited& value, std::string_view picture);

// One of several texts. Every change counts at once; the menu opens below `row` and `column`.
std::unique_ptr<FieldEditor> make_choice(const Edited& value, const Lines& options, int row, int column);

}
