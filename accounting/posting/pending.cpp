#include "accounting/posting/book.h"
#include "accounting/posting/posting.h"

namespace dorva {

PostingResult do_efki(const PostingRequest&)
{
    return {};
}

int ksieguj(const BookEntry&)
{
    return 0;
}

}
