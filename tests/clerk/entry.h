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
    void check_removal(const Document& document) const;
    void store(Document part);
    void add_former(Document document);
    void check_bases(const std::map<int, int>& before);
    void realise_prepayment();

    // What the book and the journal must hold now.
    std::vector<BookEntry> changes_of_book(const Aftermath& aftermath) const;
    void follow_book(const Aftermath& aftermath);
    void follow_journal(const Aftermath& aftermath);
    bool is_held_with_series(const std::function<bool(const Name&)>& holds) const;
    bool chose(std::string_view button) const { return clerk_.was_told("-> " + std::string{button}); }

    Work& work_;
    Clerk& clerk_ = work_.clerk;
    Model& model_ = work_.model;
    const Document typed_;
    Document* edited_;
    const Document before_;
    std::vector<int> stored_;    // ids
    std::vector<int> succeeded_; // ids of the documents whose place the typed one takes
    Document former_{};          // the same as one, as they were
    Grosze prepaid_ = 0;
    bool was_in_book_ = false, is_merged_ = false;
};
