// Which document of the journal is the posting of a given document? Two suppliers may use the same numbers, and so may two
// corrections: the second one is then posted under another number, and its own stands in the remarks.
#pragma once

#include "accounting/posting/posted_document.h"
#include "tables/fk_nagl.h"

namespace dorva {

namespace table {
struct Rozrach;
}

PostedDocument as_posted(const table::Rozrach& document);
PostedDocument as_posted(const table::FkNagl& posting);
bool has_base(const PostedDocument& document); // its source is another document

// Puts the cursor on the document's posting; false when the journal has none. The posting has the document's symbol, number and
// year, and names its source and its contractor. A posting without a contractor is taken by its day, unless another
// contractor has a document of the same name and day; `successor`, who has got this document since, does not count as another.
bool find_own_posting(const PostedDocument& document, table::FkNagl& posting, const std::string& successor = {});

}
