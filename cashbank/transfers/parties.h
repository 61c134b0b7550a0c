// Payer and payee of a transfer, gathered from their records for whatever it is written on.
#pragma once

#include "cashbank/transfers/transfer.h"

#include <optional>

namespace dorva {

// All texts are trimmed, but for `nazwa` and `street`.
struct Party {
    std::string nazwa{}; // with the blanks of its fields, which are two for a taxpayer
    std::string name{}, skrot{};
    std::string ulica{}, nr_d{}, nr_m{};
    std::string street{};                  // "Kwiatowa 5/3"; a blank stands for a missing flat number
    std::string kod{}, miasto{}, poczta{}; // postal code as "00-950", town, post office
    std::string nip{}, regon{}, pesel{};
    std::string dow_osob{}, paszport{}; // identity card and passport of a taxpayer
    std::string mikrorach{};            // the party's own account at the tax office
    std::string bank{}, konto{};        // the account chosen; empty when there is none
};

struct Parties {
    Party payer, payee;
};

enum class Medium { text_template, bank_form, file };

// The user chooses among several accounts; the payer's is the first one unless `asks`. Nothing, after a message, when the paying
// establishment is missing.
std::optional<Parties> parties_of(const Transfer& transfer, Medium medium, bool asks = true);

}
