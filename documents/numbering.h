// Document numbers. The template of a type tells what they look like: "*" a digit of the running number, "#" a character of
// free text, "!!" or "!!!!" the year, "@@" the month; anything else stands for itself. A number is as long as its template,
// and each part has the same place in both.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"

#include <functional>
#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Dokument;
}
class Form;
class Transaction;

inline constexpr std::string_view standard_template = "******/@@/!!";

// The date to give szabl_zloz() when only a year is known: a day of the working month in that year. 24 means 1924.
Date numbering_day(int year);
std::string szabl_zloz(std::string_view szablon, int numer, std::string_view txt, Date day); // composes a number
int szabl_num(std::string_view szablon, std::string_view number);                            // the running number in it
std::string szabl_txt(std::string_view szablon, std::string_view number);                    // the free text in it

// What is wrong with a template for a type with this kind of VAT register (ok_szablon); empty when nothing is.
std::string_view fault_of_template(std::string_view szablon, std::string_view rodz_ewid = {});

// Fits a document number into a column, ending a longer one in "..". `trimmed` drops its leading blanks.
std::string daj_nr_15(std::string_view number, std::size_t width = 15, bool trimmed = false);

// The number of a new document while a form edits it. The template may change meanwhile, when the user chooses
// another type on the same form. Each form has its own, so nothing needs resetting (Reset_szabl). `text` is the free text
// in the number (_szabl_tekst), and composed() gives the result (Szabl_read).
//
//     NewNumber number{type.szablon(), type.nr_dow_os() + 1};
//     szabl_get(form, 14, 24, number, [&] { return day; });
//     ...
//     const std::string text = number.composed(day);
struct NewNumber {
    std::string szablon;
    int number = 0;
    std::string text{};

    std::string composed(Date day) const; // empty when the running number has more digits than the template
};
// Adds the number to a form: running number and free text are typed at their places between the fixed parts.
void szabl_get(Form& form, int row, int column, NewNumber& number, std::function<Date()> day);

// Gives a running number to the document that this change writes, and raises the last number of its type. The type is locked
// before `used` looks whether a document has the number: of two stations that were offered the same one, one gets it.
// False: refused or used, the change must not go on.
[[nodiscard]] bool issue_number(Transaction& change, table::Dokument& type, int number, const Condition& used);

}
