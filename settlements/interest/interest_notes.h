// Interest notes: one document charges the interest of several, all of one contractor, side and currency.
#pragma once

#include "settlements/register/marked_documents.h"

namespace dorva {

struct NoteOutcome {
    RecordNumber issued = 0; // the new note
    bool marks_more = false; // the user wants to go back and mark further documents
};

// Lists the marked documents and issues their note on request. That takes the marks off, and so can the user.
// The note is refused while another one has charged one of its documents since that was marked.
NoteOutcome Tworz_noty(MarkedDocuments& marked);

}
