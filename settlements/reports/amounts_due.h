// The amounts still to pay that lists and letters print. A correction is shown in the line of its base, or, with rr_uwz_kor off,
// at its value in a line of its own. Every document counts once: the total does not depend on the setting, and the state on a
// day after all entries is the amount to pay now. A document of an unknown type shows 0.
#pragma once

#include "settlements/interest/document_state.h"
#include "settlements/reports/list_period.h"
#include "suite/settings/settlement_settings.h"

#include <array>
#include <map>
#include <string>
#include <unordered_map>

namespace dorva {

Money poz_do_zap(const table::Rozrach& document, bool corrections_in_base = rr_uwz_kor()); // still to pay now

// Still to pay at the end of the day. With `payments_only` every document, a correction too, counts only its own payments, so
// that the value less the result is what was paid until then.
Money Daj_st_z_kor(const table::Rozrach& document, Date day, bool payments_only = false);

Money zapl_do(const Reductions& payments); // their sum

// The sum of Daj_st_z_kor over the documents of a period, without a search for each document's payments and corrections. First
// give it all payments up to the day, then add up the shares of all documents: corrections from outside the period count in those
// of the period.
class SumOfStates {
public:
    SumOfStates(Days period, Date day) : period_{period}, day_{day} {}

    void take(const table::Platnosc& payment);
    bool is_paid(const table::Rozrach& document); // by the day, at least in part
    Money share_of(const table::Rozrach& document);

private:
    enum class Type { unknown, debt, other };
    Type type_of(const table::Rozrach& document);
    Money state_of(const table::Rozrach& document); // its value less its own payments
    Money& paid(unsigned link) { return paid_[link / block][link % block]; }

    Days period_;
    Date day_;
    static constexpr unsigned block = 256; // neighbours in the tables have link numbers near each other
    std::unordered_map<unsigned, std::array<Money, block>> paid_;
    std::map<std::string, Type> types_; // by symbol
    std::map<std::string, Type>::iterator latest_ = types_.end();
    table::Rozrach base_{rozrach};
};

}
