// Interest on late payments: documents that charge it for one document, and notes that charge it for several.
#pragma once

#include "documents/types.h"
#include "platform/text/date.h"
#include "platform/text/money.h"
#include "settlements/register/marked_documents.h"

#include <string_view>

namespace dorva {

struct Payment;

inline bool is_interest_note(std::string_view symbol)
{
    return settlement_type::note.has(symbol) || settlement_type::foreign_note.has(symbol);
}

// Can interest be charged at all? They tell what is missing.
bool Sa_odsetki();                                                   // rates
bool Ost_dok_noty(std::string_view side, std::string_view currency); // a document type for notes

// These are about the document under the cursor `rozrach`.
Money Daj_stan(Date day); // what was still to pay of it on a day, its corrections included
bool tworz_odsetki();     // charges interest on it; true when a document was written
void podl_odsetki();      // for what this interest was charged
void View_note();         // the documents of this note

bool charges_interest();                // of payments; else it is not offered
void odsetki_(const Payment& payment);  // on the documents that were paid late
int ustaldni(std::string_view remarks); // days of late payment, as an interest document tells them in its remarks

// The note over the marked documents: it can be issued, which takes off the marks. True: the user wants to mark more.
bool Tworz_noty(MarkedDocuments& marked);

}
