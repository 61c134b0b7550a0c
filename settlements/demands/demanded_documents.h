// The documents on a payment demand, and the text in which the register of demands keeps them.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

namespace table {
struct Rozrach;
}

// A document as it was when the demand was printed. A vector of these does the work of open_wezw and close_wezw.
struct DemandedDocument {
    std::string dokument{}, nr_dowodu{}; // symbol and number
    Date d_dok{}, d_plat{};              // issued, due
    Money wartosc{}, kwota{};            // value, amount demanded
    std::string waluta{};

    std::string name() const; // "Fa  12/2024"
    bool operator==(const DemandedDocument&) const = default;
};
using DemandedDocuments = std::vector<DemandedDocument>;

DemandedDocument demanded(const table::Rozrach& document); // for what it has to pay now
Money total(const DemandedDocuments& documents, Money DemandedDocument::*amount = &DemandedDocument::kwota);

// The memo of a registered demand: a line of fixed columns per document, with the name of the template behind the first.
// Numbers are cut to 25 characters.
struct DemandMemo {
    DemandedDocuments documents;
    std::string template_file;

    static DemandMemo read(std::string_view text); // also the older, narrower layout; other lines are passed over
    std::string text() const;
};

}
