// What was still to pay of a settlement document on a day. It reads only that document's payments and corrections.
//
//     const DocumentState state = Daj_stan(rozrach, rozrach.data_plat());
#pragma once

#include "tables/rozrach.h"

#include <functional>
#include <string>
#include <vector>

namespace dorva {

// Something that changes what is to pay of a document: a payment, a correction, or a payment of that correction.
struct Reduction {
    Date day;
    Money kwota; // negative when more is to pay afterwards

    std::string dokument{}, nr_dowodu{}; // of the correction; empty for a payment of the document itself
    Date data_dok{};
    bool of_increase = false; // the correction does not lower the document
};
using Reductions = std::vector<Reduction>;

// A correction that raises its base is also a debt of its own. Where it is charged as such, it must not count in the base, nor
// must its payments. The test is asked only about raising corrections.
using ChargedApart = std::function<bool(const table::Rozrach& correction)>;

// All of them, by day.
Reductions ust_l_zapl(const table::Rozrach& document, bool with_corrections = true, const ChargedApart& apart = {});

struct DocumentState {
    Money to_pay{};     // at the end of the day
    Reductions later{}; // by day; a later correction that raises the document is a debt of its own and is left out
};

// Nothing is to pay of a document that is younger than the day, of one whose type is unknown, has no side or is a payment,
// and of a lowering correction, which counts in its base.
DocumentState Daj_stan(const table::Rozrach& document, Date day, bool with_corrections = true, const ChargedApart& apart = {});

// What bears interest.
struct Debt {
    Date due;
    Money amount;       // at the end of the due day
    Reductions later{}; // all after the due day
};
Debt debt_of(const table::Rozrach& document, const ChargedApart& apart = {}); // with its corrections

}
