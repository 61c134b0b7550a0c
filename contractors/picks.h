// While a form is open, another station can delete the contractor that it names, and the next new contractor gets the same
// number. So a change that stores a contractor's number first locks the very record that the user has picked:
//
//     const ContractorPicks picks;            // contractor_field() has one for as long as its form exists
//     if (!f_kontrah(skrot, number)) ...
//     Transaction change;
//     if (!lock_contractor(change, number)) ...
//
// A deletion takes the same lock before it asks whether the contractor is in use.
#pragma once

#include <string_view>

namespace dorva {

class Transaction;
namespace table {
struct Kontrahe;
}

// Surrounds a dialogue with the changes that follow it. While any exists, a number means the record last picked under it.
class ContractorPicks {
public:
    explicit ContractorPicks(std::string_view given = {}); // the contractor with whom the dialogue begins
    ~ContractorPicks();
    ContractorPicks(const ContractorPicks&) = delete;
    ContractorPicks& operator=(const ContractorPicks&) = delete;

    static void note(const table::Kontrahe& picked);
    static bool is_gone(std::string_view number); // the picked record has been deleted or renumbered
};

// False when the lock is refused, and after a message when the picked contractor is gone. It is a change's first lock, so that
// the message holds up nobody. A number that the user has not picked is locked if any contractor has it.
[[nodiscard]] bool lock_contractor(Transaction& change, std::string_view number);

}
