// A track-and-trace report is one JSON file for a document that moves, invoices or pays for cigarettes. An outside program
// watches the folder and sends the files on; so a file appears whole or not at all, and never replaces another.
//
//     ttr_ini();
//     TTrace report{{.type = "Wz", .odnosnik = document.odnosnik()}};
//     report.ZrobDok();
//     report.Destroy();
#pragma once

#include "exchange/track_trace/contents.h"

#include <optional>

namespace dorva {

class TTrace {
public:
    explicit TTrace(ReportedDocument reported); // takes the settings as they are now (Init)

    // Writes the report. True also when the reporting is off or the document has no cigarettes. Shows every failure but that
    // of a contractor with incomplete data.
    bool ZrobDok();
    // Ends the use of the object. With a file TTRACE.TST in the main folder it first shows the failure, of whatever kind.
    void Destroy();

    int nBlad() const { return error_; }                 // number of the last failure, 0 for none
    const Lines& cBlad() const { return details_; }      // its details
    const std::string& DokJson() const { return text_; } // the last report that was built

private:
    void write();

    std::optional<ReportedDocument> reported_;
    bool is_on_;
    std::string folder_;
    Cigarettes cigarettes_;
    int error_ = 0;
    Lines details_{};
    std::string text_{};
};

}
