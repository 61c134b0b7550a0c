// The letter of a payment demand. All demands are printed here, so every template knows the same codes; the supplied templates
// list them.
#pragma once

#include "settlements/demands/demanded_documents.h"

namespace dorva {

class PrintJob;
class Template;

struct Demand {
    std::string kontrahent, oper_kier, waluta;
    Date issued, due;
    DemandedDocuments documents; // what is demanded: the table and its sum

    // What the codes 07 to 10 tell of. A line with code 07 is repeated for each of `listed`, if there are any.
    DemandedDocument named{};
    DemandedDocuments listed{};

    bool of_interest = false; // it demands an interest document, and names the documents that bore the interest
    int ile_dni = 0;          // days of that interest; 0 when they are not known
};

// What becomes of a code that stands for nothing, also for want of the establishment or the contractor.
enum class UnknownCodes { stay, vanish };

// Prints the letter and ends its page. Gives the document that it named last.
DemandedDocument print_letter(PrintJob& job, const Template& form, const Demand& demand, UnknownCodes unknown);

}
