// What the track-and-trace reports say. The names of the members, misspelt ones too, are those that the receiver expects.
#pragma once

#include "exchange/track_trace/cash_receipt.h"
#include "platform/files/json.h"

namespace dorva {

// The document of this establishment that is to be reported.
struct ReportedDocument {
    struct CashDocument { // its key in KASA_OBR
        std::string typ{}, numer_ks{};
        Date data_ksg{};
        std::string dokument{}, nr_dowodu{};
    };

    // "Pz" goods receipt, "Wz" goods issue, "Ma" issue to our retail warehouse, "Fa" sales invoice, "Fo" purchase invoice,
    // "Fi" payment.
    std::string type;
    std::string odnosnik{};            // its reference number in NAGLOWEK, right-aligned; all types but "Fi"
    bool wtorny = false;               // "Fa": it was made from earlier goods issues, which its description lists
    CashDocument cash{};               // "Fi"
    std::vector<TracedPayment> paid{}; // "Fi"; without any, the document that the cash document names was paid
};

struct Cigarettes {
    std::string group;            // of materials
    std::string retail_warehouse; // its number
};

// Throws a ReportFailure, also when the document has nothing to do with cigarettes.
Json contents_of_report(const ReportedDocument& reported, const Cigarettes& cigarettes);

}
