// The texts of the numbered errors of all exchanges. Outside programs read the logs, so the spelling stays as it is.
#pragma once

#include "platform/text/text.h"

#include <optional>

namespace dorva {

inline constexpr int file_failure = 1001; // the exchange error that stands for one of the file system

inline constexpr int disk_is_full = 29; // the file_error() of a write that ended short

struct FileFailure {
    int code; // see file_error()
    std::string file;
};
struct ExchangeError {
    std::string text, detail{};
};
// An error of the exchange programs. Only file_failure takes a cause, and then has a detail.
ExchangeError eherror(int number, const std::optional<FileFailure>& cause = {});

std::string doserr(int code, std::optional<std::string_view> file = {}); // an error of the file system, after the file's name

Text ttr_dajblad(int number); // an error of track-and-trace

}
