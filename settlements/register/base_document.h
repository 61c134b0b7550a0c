// The document that a correction corrects.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/text.h"

#include <map>
#include <optional>

namespace dorva {

class Transaction;

namespace table {
struct Rozrach;
}

// Asks for the base and writes its name into the correction, a detached record. Returns the base's date, or an empty date when
// the user leaves the base out; nothing when the correction must not be saved.
std::optional<Date> Jaka_korekta(table::Rozrach& correction);
// The same for a correction that has a base already; `meant` is then the base that the user has agreed to, or 0.
std::optional<Date> Jaka_korekta(table::Rozrach& correction, RecordNumber& meant);

// A correction stores its base's name but not its year, so the dates alone choose among namesakes. What follows keeps that
// choice from changing unnoticed.

Range namesakes_of(const table::Rozrach& document, table::Rozrach& namesake); // in its currency; moves the cursor `namesake`

// Finds the base of a registered correction. In older data a namesake may have taken the correction over while its amount was
// left on the former base: then it finds that one.
bool find_lowered_by(const table::Rozrach& correction, table::Rozrach& base);

Lines other_base_warning(const table::Rozrach& correction, RecordNumber meant); // empty when it lowers the meant one

// Corrections follow their base to a new symbol or number, unless a namesake could take them there or has their name already.
bool corrections_follow(const table::Rozrach& base, const table::Rozrach& renamed);
[[nodiscard]] bool redirect_corrections(Transaction& change, table::Rozrach& base, const table::Rozrach& renamed);

// Notes the bases of the corrections that name a document, before a change adds that document or changes its date.
class NamesakeCorrections {
public:
    explicit NamesakeCorrections(const table::Rozrach& document);

    Lines warning() const;                                 // after the change: names the corrections that have a new base
    [[nodiscard]] bool move_set_offs(Transaction& change); // moves their amounts from the old base to the new one

private:
    bool has_passed(RecordNumber correction) const;

    std::map<RecordNumber, RecordNumber> bases_;
};

}
