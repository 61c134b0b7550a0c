// One pass through the form of a document, which is open, and through what follows its save.
#pragma once

#include "tests/clerk/work.h"

class Entry {
public:
    Entry(Work& work, const Document& typed, Document* edited = nullptr);

    Answers answers;
    const Document* picked_base = nullptr; // of a new correction
    int instalments = 1;

    bool run(); // false: nothing was saved

private:
    void fill();
    bool name_base();
    bool save();

    // What the register must hold now.
    void follow_register();
    std::vector<Document> parts() const;
    void store(Document part);
    void realise_prepayment();

    void check_books(const Aftermath& aftermath) const;
    bool chose(std::string_view button) const { return clerk_.was_told("-> " + std::string{button}); }

    Work& work_;
    Clerk& clerk_ = work_.clerk;
    Model& model_ = work_.model;
    const Document typed_;
    Document* edited_;
    const Document before_;
    std::vector<int> stored_; // ids
};
