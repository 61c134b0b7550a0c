// How each version of the declaration is printed. A code names the form's templates and its layout on the form printer.
#pragma once

#include "platform/text/text.h"

namespace dorva {

// Since then an advance is not declared, and only a page of its settlement is printed.
inline constexpr int first_year_without_forms = 2007;

struct Paper {
    enum class AsText { templates, pictures, numbered_values };

    // Whether a transfer order is offered, and its date.
    enum class Order { never, when_paid_from_bank, on_day_of_declaration, today };

    struct Attachment {
        Text official, templates{}; // without templates it is printed like a form of the 1990s
    };

    Text code, title; // none: there is no official form
    int pages;
    AsText as_text;
    Attachment a, x;
    Order order;
    Text month{}, quarter{}; // templates of the settlement

    Text settlement(bool quarterly) const { return quarterly ? quarter : month; }
};

namespace paper {

using enum Paper::AsText;
using enum Paper::Order;

// clang-format off
inline constexpr Paper
//              code     title                pages                   PIT-5/A           PIT-5/X
    form_2     {"Q"_t,   "PIT-5 (wzo`r 2)"_t,  4, numbered_values, {"N"_t},          {"G"_t},          when_paid_from_bank},
    form_3     {"S"_t,   "PIT-5 (wzo`r 3)"_t,  4, numbered_values, {"N"_t},          {"G"_t},          when_paid_from_bank},
    form_4     {"B"_t,   "PIT-5 (wzo`r 4)"_t,  6, pictures,        {"A"_t},          {"G"_t},          when_paid_from_bank},
    form_5     {"C"_t,   "PIT-5 (wzo`r 5)"_t,  6, pictures,        {"A"_t},          {"G"_t},          when_paid_from_bank},
    form_7     {"R"_t,   "PIT-5 (wzo`r 7)"_t,  6, templates,       {"A"_t},          {"G"_t},          when_paid_from_bank},
    form_8     {"U"_t,   "PIT-5 (wzo`r 8)"_t,  6, templates,       {"A"_t},          {"G"_t},          when_paid_from_bank},
    form_8_new {"U1"_t,  "PIT-5 (wzo`r 8)"_t,  6, templates,       {"A"_t},          {"G"_t},          when_paid_from_bank},
    form_10    {"U2"_t,  "PIT-5 (wzo`r 10)"_t, 4, templates,       {"N1"_t, "N1"_t}, {"G1"_t, "G1"_t}, on_day_of_declaration},
    form_11    {"U3"_t,  "PIT-5 (wzo`r 11)"_t, 4, templates,       {"N1"_t, "N1"_t}, {"G1"_t, "G1"_t}, on_day_of_declaration},
    form_12    {"U4"_t,  "PIT-5 (wzo`r 12)"_t, 4, templates,       {"N1"_t, "N1"_t}, {"G2"_t, "G2"_t}, on_day_of_declaration},
    form_13    {"U5"_t,  "PIT-5 (wzo`r 13)"_t, 4, templates,       {"N2"_t, "N2"_t}, {"G3"_t, "G3"_t}, today},
    linear_13  {"5L"_t,  "PIT-5L (wzo`r 1)"_t, 3, templates,       {"N2"_t, "N2"_t}, {"G3"_t, "G3"_t}, today},
    form_14    {"U6"_t,  "PIT-5 (wzo`r 14)"_t, 4, templates,       {"A"_t,  "N1"_t}, {"G"_t,  "G1"_t}, never},
    linear_14  {"5L1"_t, "PIT-5L (wzo`r 2)"_t, 3, templates,       {"A"_t,  "N1"_t}, {"G"_t,  "G1"_t}, never},
    form_15    {"U7"_t,  "PIT-5 (wzo`r 15)"_t, 4, templates,       {"N2"_t, "N2"_t}, {"G4"_t, "G4"_t}, today, "U8"_t,  "U9"_t},
    linear_15  {"5L2"_t, "PIT-5L (wzo`r 3)"_t, 3, templates,       {"N2"_t, "N2"_t}, {"G4"_t, "G4"_t}, today, "5L3"_t, "5L4"_t},
    form_16    {{},      {},                   4, numbered_values, {"A"_t},          {"G"_t},          today, "U81"_t, "U91"_t},
    linear_16  {{},      {},                   3, numbered_values, {"A"_t},          {"G"_t},          today, "5L5"_t, "5L6"_t};
// clang-format on

}

}
