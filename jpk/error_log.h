// The errors in the data of one report. They are gathered in a text file, so that the user can mend all before the next try.
//
//     JpkLog log{file, report};
//     try {
//         log.start();
//         ... log.add({"Brak NIP!"}); ...
//     } catch (const JpkLog::Abort&) {
//     }
//     log.finish();
#pragma once

#include "jpk/report.h"
#include "platform/text/text.h"

#include <exception>

namespace dorva {

class JpkLog {
public:
    // The staging cannot go on: there are too many errors, or the log's own file has failed.
    struct Abort : std::exception {};
    enum class OnFailure { abort, tell };

    // `remark` is a further line of the heading. The end of the object releases the log (jpkerrZwol).
    JpkLog(std::string file, JpkReport report, std::string remark = {});

    bool start(OnFailure on_failure = OnFailure::abort); // removes the file of an earlier run (jpkerrIni)
    bool add(const Lines& error);                        // always false, so that it can end a check (jpkerrZap)
    void finish() const;                                 // shows the errors, or why they are not written (jpkerrClr)

private:
    Lines heading() const;
    void write(const Lines& lines, Text failure_to_open);

    std::string file_;
    JpkReport report_;
    std::string remark_;
    Text failure_; // empty while the file can be written
    int errors_ = 0;
};

}
