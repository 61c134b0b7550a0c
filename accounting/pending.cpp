/*
 * Books nothing: do_efki ignores its request and returns an empty result.
 */
#include "accounting/posting.h"

namespace dorva {

PostingResult do_efki(const PostingRequest&)
{
    return {};
}

}
