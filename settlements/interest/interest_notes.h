// Interest on late payments: documents that charge it for one document, and notes that charge it for several.
#pragma once

#include "documents/types.h"
#include "platform/text/date.h"
#include "platform/text/money.h"
#include "settlements/register/marked_documents.h"

#include <string_view>

namespace dorva {

struct Payment;

// Can interest be charged at all? False after a message about what is missing.
bool Sa_odsetki();                                                                      // there are rates
bool Ost_dok_noty(bool is_note, std::string_view side, std::string_view currency = {}); // there is a document type for it

bool tworz_odsetki(const table::Rozrach& document); // charges interest on it; true when a document was written
void View_note(const table::Rozrach& note);         // shows the documents of a note

// Charges interest on the documents of a saved payment that came late. `counts_payments`: their earlier payments lower it.
void odsetki_(const Payment& payment, bool counts_payments);
int ustaldni(std::string_view remarks); // days of late payment, as an interest document tells them in its remarks

// Shows the note over the marked documents; issuing it takes off the marks. True: the user wants to mark more.
bool Tworz_noty(MarkedDocuments& marked);

}
