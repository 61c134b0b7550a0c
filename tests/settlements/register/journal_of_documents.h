// Full books for two contractors, each with an account. Documents go there without a question.
#pragma once

#include "settlements/register/document_posting.h"
#include "suite/settings/settlement_settings.h"
#include "tests/accounting/posting/journal.h"

// Keys of contractors are right-aligned in six characters. The tests expect anna on account 201
// and bolek on 202, which is added below.
inline const std::string anna = "     1", bolek = "     2";

// Settings are globals, so the constructor sets them before a test runs; a test that wants a
// question changes rr_fk afterwards.
struct JournalOfDocuments : Journal {
    JournalOfDocuments()
    {
        add_account("202", {{"rozrach", "T"}, {"kontrahent", bolek}});
        _brv_fk = true;
        p_fk = true;
        p_vivuvu = false;
        rr_fk = 1;
    }

    // Of 15 May. A correction and an interest document name their base.
    static table::Rozrach typed(std::string symbol, std::string number, std::string contractor, std::string base = {},
                                double value = 0)
    {
        // The copy is cleared first, so that nothing of the current record of rozrach gets into
        // the typed document.
        table::Rozrach document = detached(rozrach);
        document.clear();
        document.przeds = p_przds();
        document.zaklad = p_zkld();
        document.oper_kier = "s";
        document.dokument = symbol;
        document.nr_dowodu = number;
        document.kontrahent = contractor;
        document.data_dok = Date{2024, 5, 15};
        // A base is taken for an invoice "Fa"; without a number both fields stay empty.
        document.dokument_r = base.empty() ? "" : "Fa";
        document.nr_dow_r = base;
        document.wartosc = zl(value);
        return document;
    }
    // Puts a document into the register without posting it. The empty record is appended first and
    // filled afterwards, within one transaction; the number returned is that of the committed
    // record.
    static RecordNumber registered(const table::Rozrach& document)
    {
        table::Rozrach stored;
        Transaction change;
        EXPECT_TRUE(change.append(stored));
        stored.take(document);
        EXPECT_TRUE(change.commit());
        return stored.number();
    }

    // Gives the console back, so that a test can add the keys that follow.
    ScriptedConsole& takes_default() { return is_told("przesl`ano jux` do FK"_t); }
    void takes_default_and_number(std::string_view number)
    {
        // Ctrl+Y clears the proposed number; without it the typed one would be mixed with it.
        takes_default().press({key::ctrl_y}).type(number).press({key::enter});
    }
};
