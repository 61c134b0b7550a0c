#include "accounting/posting/posting_choice.h"

#include "platform/console/dialog.h"
#include "records/descriptions.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

bool may_go_to_ledger()
{
    constexpr int never = 3;
    return _brv_vivuvu() && p_vivuvu() && rr_ksieg() != never;
}

bool goes_to_ledger(const std::string& question)
{
    constexpr int without_question = 1;
    return may_go_to_ledger() && (rr_ksieg() == without_question || confirm(true, question));
}

bool may_go_to_accounting()
{
    constexpr int never = 3;
    return _brv_fk() && p_fk() && (rr_fk() < never || rr_dodfk());
}

bool goes_to_accounting(const std::string& question, const Lines& about)
{
    constexpr int asks = 2;
    return may_go_to_accounting() && (rr_fk() != asks || confirm(true, question, about));
}

std::string choose_event()
{
    const Loaded last{orr, p_przds(), p_zkld()};
    orr_opis = jaki_opis(orr_opis()).code;
    orr.save();
    return orr_opis();
}

}
