// Declarations, transfer orders and other numbered forms on paper or as PDF: code, title and every position with its value.
#pragma once

#include "platform/print/value.h"
#include "platform/text/text.h"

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

    // What stands for the whole zloty of an amount from -0.99 to -0.01. It is a text, since the number 0 has no sign.
    static constexpr const char* minus_zero = "-0";

private:
    std::vector<PrintValue> values_;
};

// The pre-printed paper that a form is meant for. No layouts of such paper are known here, so a form is always drawn whole:
// it heeds `first_feed`, and the rest is only shown on the calibration sample.
struct Stationery {
    int page_length = 0;         // of continuous paper; 0: sheets
    bool in_inches = false;      // otherwise in lines
    int first_feed = 0;          // lines left free above the first page
    std::string configuration{}; // file with the printer's parameters
};

struct GraphicForm {
    std::string code, title;
    FormValues values{};
    bool grouped = true; // 1 234 567.89; otherwise 1234567.89
    int copies = 1;
    std::map<int, std::string> captions{}; // by position; one without a caption shows only its number
    Stationery stationery{};
};

Lines listed_values(const GraphicForm& form); // a line for each position

bool print_form(const GraphicForm& form);                        // asks where to; true when it is there
bool write_form(const GraphicForm& form, std::string_view path); // as PDF; false, after a message, when that fails

// Prints the sample by which the paper of a form is aligned in the printer.
void USTAL_PUNKT(std::string_view code, std::string_view title, const Stationery& stationery = {});

}
