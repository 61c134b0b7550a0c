/*
 * Decides from the programs, the enterprise's books and the settlement settings whether an amount
 * may go on, and asks the user only where they leave the matter open.
 */
#include "accounting/posting/posting_choice.h"

#include "platform/console/dialog.h"
#include "records/descriptions.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

bool keeps_book()
{
    return _brv_vivuvu() && p_vivuvu();
}

bool may_go_to_book()
{
    constexpr int never = 3;
    return keeps_book() && rr_ksieg() != never;
}

bool goes_to_book(const std::string& question, const Lines& warning)
{
    constexpr int without_question = 1;
    if (!may_go_to_book())
        return false;
    return warning.empty() ? rr_ksieg() == without_question || confirm(true, question) : confirm(false, question, warning);
}

bool keeps_full_accounting()
{
    return _brv_fk() && p_fk();
}

bool has_posting_road()
{
    constexpr int never = 3;
    // At 3 the schema road is closed, and rr_dodfk() alone decides.
    return rr_fk() < never || rr_dodfk();
}

bool may_go_to_journal()
{
    return keeps_full_accounting() && has_posting_road();
}

bool goes_to_journal(const std::string& question, const Lines& about)
{
    constexpr int asks = 2;
    if (!may_go_to_journal())
        return false;
    // Only 2 asks. At 3, with lines by hand as the one road left, the answer is yes without a
    // question.
    return rr_fk() != asks || confirm(true, question, about);
}

std::string choose_event(SettingSet& set, Setting<std::string>& last)
{
    const Loaded loaded{set, p_przds(), p_zkld()};
    last = jaki_opis(last()).code;
    set.save();
    return last();
}

}
