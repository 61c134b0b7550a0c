/*
 * Remembers, while a dialogue is open, which record the user picked under each contractor number,
 * and checks that record before a change relies on the number. The constructor and note() fill a
 * map that all dialogues share, find_meant() reads it, and lock_contractor() locks the record
 * found.
 */
#include "contractors/picks.h"

#include "contractors/contractors.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "suite/parameters.h"

#include <map>

namespace dorva {

namespace {

// Dialogues can nest, so the picks last until the outermost one ends.
int open_dialogues = 0;
std::map<std::string, RecordNumber> picked_records; // by enterprise and number

std::string key_of(std::string_view number)
{
    return p_przds() + std::string{number};
}

// Puts the cursor on the record that the number means, which may be a deleted one.
bool find_meant(table::Kontrahe& contractor, std::string_view number)
{
    if (!is_contractor(number))
        return false;
    const auto picked = picked_records.find(key_of(number));
    return picked == picked_records.end() ? contractor.by_number.seek(p_przds, number) : contractor.go(picked->second);
}

bool has_lost(const table::Kontrahe& contractor, std::string_view number)
{
    return contractor.deleted() || !same(contractor.kontrahent(), number);
}

}

ContractorPicks::ContractorPicks(std::string_view given)
{
    // A number already picked in an outer dialogue keeps its record, since find_meant() looks at
    // the picks first.
    if (table::Kontrahe contractor; find_meant(contractor, given))
        picked_records[key_of(given)] = contractor.number();
    ++open_dialogues;
}

ContractorPicks::~ContractorPicks()
{
    if (--open_dialogues == 0)
        picked_records.clear();
}

void ContractorPicks::note(const table::Kontrahe& picked)
{
    // Outside a dialogue a pick is dropped, as no destructor would clear it.
    if (open_dialogues > 0)
        picked_records[key_of(picked.kontrahent())] = picked.number();
}

bool ContractorPicks::is_gone(std::string_view number)
{
    table::Kontrahe contractor;
    return find_meant(contractor, number) && has_lost(contractor, number);
}

bool lock_contractor(Transaction& change, std::string_view number)
{
    table::Kontrahe contractor;
    if (!find_meant(contractor, number))
        return true;
    const RecordNumber record = contractor.number();
    contractor.leave(); // else the lock tells of a deletion in words of its own
    const bool is_locked = change.lock(contractor, record);
    // Read again after the lock, so that a deletion completed just before it is noticed. A lost
    // contractor gets the message even if the lock was refused.
    if (!contractor.go(record) || !has_lost(contractor, number))
        return is_locked;
    if (const auto& report = table_surroundings().report)
        report("Kontrahent "_t + trim(contractor.skrot()) + " zostal` usunie`ty na innym stanowisku."_t +
               " Dane nie zostal`y zapisane !"_t);
    return false;
}

}
