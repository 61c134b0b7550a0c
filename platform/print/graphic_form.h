// Declarations, transfer orders and other numbered forms on paper or as PDF: code, title and every position with its value.
#pragma once

#include "platform/print/value.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

// Values by their position on the form, from 1. A box to tick holds "@3" when the third is ticked, "@" when none is.
class FormValues {
public:
    PrintValue& operator[](int position); // the form grows to it
    const PrintValue& operator[](int position) const;
    int count() const { return static_cast<int>(values_.size()); }

    void set_amount(int position, Money amount); // whole zloty here, grosze in the next position

private:
    std::vector<PrintValue> values_;
};

struct GraphicForm {
    std::string code, title;
    FormValues values{};
    bool grouped = true; // 1 234 567.89; otherwise 1234567.89
    int copies = 1;
    std::map<int, std::string> captions{}; // by position; one without a caption shows only its number
};

bool print_form(const GraphicForm& form);                        // asks where to; true when it is there
bool write_form(const GraphicForm& form, std::string_view path); // as PDF; false, after a message, when that fails

}
