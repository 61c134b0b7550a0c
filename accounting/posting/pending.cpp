/*
 * Reads the posting roads from the settlement settings, while do_efki ignores its request and
 * returns an empty result.
 */
#include "accounting/posting/posting.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

PostingRoads settlement_roads()
{
    return {.by_schema = rr_fk() != 3, .to_settlement_account = rr_na_rozr(), .by_hand = rr_dodfk()};
}

PostingResult do_efki(const PostingRequest&)
{
    return {};
}

}
