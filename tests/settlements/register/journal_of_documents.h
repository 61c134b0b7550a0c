// Full books for two contractors, each with an account. Documents go there without a question.
#pragma once

#include "settlements/register/document_posting.h"
#include "suite/settings/settlement_settings.h"
#include "tests/accounting/posting/journal.h"

inline const std::string anna = "     1", bolek = "     2";

struct JournalOfDocuments : Journal {
    JournalOfDocuments()
    {
        add_account("202", {{"rozrach", "T"}, {"kontrahent", bolek}});
        _brv_fk = true;
        p_fk = true;
        p_vivuvu = false;
        rr_fk = 1;
    }

    ScriptedConsole& takes_default() { return is_told("przesl`ano jux` do FK"_t); }
    void takes_default_and_number(std::string_view number)
    {
        takes_default().press({key::ctrl_y}).type(number).press({key::enter});
    }
};
