// What all actions share: the clerk, his calendar and his dice, the model, and the dialogues that any action may lead to.
#pragma once

#include "tests/clerk/clerk.h"
#include "tests/clerk/model.h"

#include <map>
#include <random>

inline const std::vector<std::string> contractors{"ALFA", "BETA"};

// A question, by a part of its text, and the button that the clerk takes in place of the default.
using Answers = std::map<std::string, std::string>;

// What has come of the dialogues that follow a save.
struct Aftermath {
    std::vector<Grosze> booked; // as he was told
    bool is_posted = false;     // in the journal
    std::string place;          // the cash desk or bank that has got a document
    bool has_given_up = false;  // in one of their forms
};

std::string cells_of(const Document& document); // in every list of documents

struct Work {
    Work(unsigned seed, Day first_day)
        : today{first_day}, dice{seed}, usual_side{"sz"[seed % 2]}, usual_currency{seed % 3 ? "PLN" : "EUR"}
    {
    }

    Clerk clerk;
    Model model;
    Day today;
    std::mt19937 dice;
    std::map<std::string, int> done; // how often each kind of action has got through
    int last_number = 0;

    // Faults hide in sequences, so he keeps to one side, currency and contractor, and to the last document, more often than
    // by chance.
    const char usual_side;
    const std::string usual_currency;
    int last_document = 0; // its id
    std::string any_contractor() { return contractors[sometimes(25)]; }

    int between(int least, int most) { return least + static_cast<int>(dice() % static_cast<unsigned>(most - least + 1)); }
    bool sometimes(int percent) { return between(1, 100) <= percent; }
    template <class Value> Value one_of(const std::vector<Value>& values) { return values[dice() % values.size()]; }
    std::string fresh_number() { return "N" + std::to_string(++last_number); }

    // Documents that pass the test and that the clerk can tell from all others in a list, in a random order
    // but for the last one.
    std::vector<Document*> documents(const std::function<bool(const Document&)>& is_wanted);
    Document* any_document(const std::function<bool(const Document&)>& is_wanted);

    void open(std::function<void()> screen, Day working_day);
    void open(std::function<void()> screen) { open(std::move(screen), today); }
    void open_register_at(const Document& document);
    Lines point_at(const Document& document);

    // Reads messages, takes the default at every question that is not named, and fills the forms of the book, the journal and the
    // cash desk. Stops at any other form, at a list, and at one of the texts.
    Aftermath carry_on(const Answers& answers = {}, const Lines& stops = {});
    void end_form(); // by Ctrl+W, or by Enter at every field
    void give_up();  // the form or list in front
    void close();    // everything

private:
    bool fill_side_form(Aftermath& aftermath);
};
