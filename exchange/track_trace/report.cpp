#include "exchange/track_trace/report.h"

#include "exchange/error_texts.h"
#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/failure.h"
#include "exchange/track_trace/settings.h"
#include "platform/files/files.h"
#include "platform/table/errors.h"

#include <ctime>
#include <utility>

namespace dorva {

namespace {

std::string file_name(const std::string& type, std::time_t moment)
{
    std::tm local{};
    localtime_r(&moment, &local);
    char stamp[32];
    return type + std::string{stamp, std::strftime(stamp, sizeof stamp, "_%Y%m%d_%H%M%S.ttr", &local)};
}

// Writes a report into a new file. When another report has the name of this second, it takes the next free second.
void Json2File(const std::string& folder, const std::string& type, const std::string& text)
{
    if (blank(folder) || !folder_exists(folder))
        throw ReportFailure{1015, {"Nalex`y zdefiniowac` poprawny katalog w module ZIZIVAZE"_t}};
    bool has_failed = false; // one failure proves nothing: the file that was in the way may just have been sent and removed
    for (std::time_t moment = std::time(nullptr);; ++moment) {
        const std::string path = folder + file_name(type, moment);
        if (create_new_file(path, text))
            return;
        const int error = file_error() == disk_is_full ? 1017 : 1016;
        if (!file_exists(path) && std::exchange(has_failed, true))
            throw ReportFailure{error, {"Plik:", end_of(path, 70)}};
    }
}

}

TTrace::TTrace(ReportedDocument reported)
    : reported_{std::move(reported)}, is_on_{reports_track_trace()}, folder_{as_folder(ttr_fcat())}, cigarettes_{ttr_grtyt(),
                                                                                                                 ttr_magdet()}
{
}

void TTrace::write()
{
    if (!reported_)
        throw ReportFailure{1014, {"Bl`a`d w pocza`tkowej fazie tworzenia pliku"_t}};
    if (!is_on_)
        return;
    try {
        text_ = contents_of_report(*reported_, cigarettes_).text();
    } catch (const TableError& failure) { // the program goes on: the payment that is reported has further steps
        throw ReportFailure{ReportFailure::other, wrap(failure.what(), 65)};
    }
    Json2File(folder_, reported_->type, text_);
}

bool TTrace::ZrobDok()
{
    error_ = 0;
    details_.clear();
    try {
        write();
    } catch (const ReportFailure& failure) {
        if (failure.number == ReportFailure::no_cigarettes)
            return true;
        error_ = failure.number;
        details_ = failure.details;
        if (error_ != ReportFailure::incomplete_contractor)
            ttr_kom3(error_, details_);
    }
    return error_ == 0;
}

void TTrace::Destroy()
{
    if (error_ > 0 && file_exists("TTRACE.TST"))
        ttr_kom3(error_, details_);
    reported_.reset();
    error_ = 0;
    details_.clear();
}

}
