// Documents are typed into the form, which offers them to the book or to the journal.
#pragma once

#include "settlements/register/document_form.h"
#include "suite/settings/settlement_settings.h"
#include "tables/vivuvu.h"
#include "tests/accounting/posting/journal.h"
#include "tests/settlements/register.h"

using Items = std::vector<std::string_view>;

// The book is kept, and the settings post without asking.
struct DocumentPosting : Register {
    DocumentPosting()
    {
        p_query = 1;
        _brv_vivuvu = true;
        p_vivuvu = true;
        rr_ksieg = 1;
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
    }
    void keep_journal_instead()
    {
        accounting.emplace(fk, p_przds(), p_zkld());
        fk_czystos = false; // no remark about the side of a line
        p_vivuvu = false;
        Journal::keep_full_accounts();
        rr_fk = 3;
        rr_dodfk = true;
    }

    // Types into the items of the document form, and saves it; what is not given stays.
    ScriptedConsole& saves(const Items& items)
    {
        for (const std::string_view item : items)
            console.type(item).press({key::enter});
        return console.press({key::ctrl_w});
    }
    void books() // the amount, the description, the column and the detail
    {
        sees("Data ksie`gowania"_t).press({key::enter, key::enter, key::enter, key::enter});
        is_told("Pozycja ksie`gi"_t);
    }
    void sends_to_journal() { console.press({key::enter, key::enter, key::esc}); } // the event, its detail, no lines by hand
    void is_warned(std::string_view text)                                          // and takes the proposed answer
    {
        sees("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t);
        sees(text).press({key::enter});
    }

    void books_as(std::string_view amount) // which he types over the proposed one
    {
        sees("Data ksie`gowania"_t).type(amount).press({key::enter, key::enter, key::enter, key::enter});
        is_told(amount);
    }
    void post(const Items& items)
    {
        saves(items);
        books();
        dodaj_nowy("s");
    }
    static void edit(std::string_view number, std::string_view symbol = "Fa ")
    {
        ASSERT_TRUE(find(number, symbol));
        edit_document(rozrach);
    }

    // "Fa 1 100.00" for every entry.
    static Lines book()
    {
        Lines all;
        table::Vivuvu entry;
        for (Range entries = entry.all(); entries.next();)
            all.push_back(entry.dokument() + trim(entry.nr_dowodu()) + " " + trim(str(entry.handel() + entry.uslugi(), 15, 2)));
        return all;
    }
    std::optional<Loaded> accounting;
    const std::string first_entry = "Fa 1 z dnia 15.05.2024 na kwote` 100.00"_t;
};
