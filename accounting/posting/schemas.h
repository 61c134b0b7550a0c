// Posting schemas: each line of one tells which amount of a document goes to which account. Other programs define them.
#pragma once

#include "accounting/posting/journal_document.h"

namespace dorva {

// Has a schema of the operation chosen and posts its lines. False when there is none, the user chose none or interrupted, or
// it gave no line. Without any schema the user is told that nothing was sent, unless the contractor's line follows.
bool post_by_schema(JournalDocument& document, const PostingRequest& request, const Quantities& quantities,
                    bool contractor_line_follows = false);

}
