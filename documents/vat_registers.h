// VAT registers that document types belong to: a kind of two letters, and a number within the kind.
#pragma once

#include "platform/text/text.h"

#include <span>
#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Dokument;
}

struct VatRegisterKind {
    std::string_view code;
    char direction; // of the types: s sale, z purchase
    Text label;     // in lists
    Text offered;   // to choose from
};
std::span<const VatRegisterKind> vat_register_kinds();

std::string Rodz_ewid(std::string_view rodz_ewid); // label and code, as wide for every kind; blanks for no register

// The next free number of a kind in the current establishment; empty when all are taken.
std::string next_nrewid(std::string_view rodz_ewid);

// Lets the user choose a kind of register, or none, for the type that a form edits. A register that has entries stays, but
// one of the other direction can always be given up. After a change the number of the register is left blank.
void daj_ewid(table::Dokument& type);

}
