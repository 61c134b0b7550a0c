// The documents of the current enterprise that name a contractor, in every table that refers to contractors.
#pragma once

#include <memory>
#include <optional>
#include <string>

namespace dorva {

namespace table {
struct Kontrahe;
}

// Some of the tables are sorted for the first question and after a change, so one object should answer all questions of a run.
class ContractorDocuments {
public:
    ContractorDocuments();
    ~ContractorDocuments();

    // The name of the first table with such a document; nothing when the contractor is unused.
    std::optional<std::string> first_table(const table::Kontrahe& contractor);
    // Lists the documents, from a temporary table (tworz_b_dok) on a screen where F6 prints them (obs_editk).
    void daj_k_doki(const table::Kontrahe& contractor);

private:
    struct AllBooks;
    std::unique_ptr<AllBooks> all_;
};

}
