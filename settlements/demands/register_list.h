// What the register of transfers and demands prints of its entries.
#pragma once

#include "tables/przelwez.h"

#include <string>

namespace dorva {

// The entries of one kind and side, by date.
struct RegisterPart {
    std::string co, oper_kier;
    std::string kontrahent; // empty: of all contractors

    Range entries(table::Przelwez& cursor) const;
};

std::string tytulem(const table::Przelwez& entry);     // its title; a demand that has none is titled by its documents
std::string skr_tytulem(const table::Przelwez& entry); // the beginning of that, in 60 characters

void print_register(const RegisterPart& part); // the demands of all contractors have their documents below them

}
