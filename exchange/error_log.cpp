/*
 * Writes numbered errors to the log of the exchange program that is running.
 * log_of_running_program() finds the path and heading, zapisz_err() adds the error and writes the
 * lines, and the other functions supply text or detail to it. A program without a log counts as
 * success.
 */
#include "exchange/error_log.h"

#include "exchange/connectors/connector.h"
#include "exchange/e_commerce.h"
#include "exchange/error_texts.h"
#include "platform/files/files.h"
#include "suite/log.h"

namespace dorva {

namespace {

struct Log {
    std::string path;
    Lines lines{};
};

// With its heading, where it has one.
std::optional<Log> log_of_running_program()
{
    if (qenconfig() == "EHANDEL")
        return Log{as_folder(p_eh_wymiana() == "IMPORT" ? eh_i_fcat() : eh_e_fcat()) + "fhand.err"};
    // The code of the connector is matched with the running program and also names the log.
    for (const Connector* connector : {&ebi_connector, &pco_connector})
        if (qenconfig() == connector->code)
            return Log{connector->folder() + qenconfig() + ".ERR",
                       {"Data: " + Date::today().text() + ", Czas: " + time_of_day() + ", " + connector->operation() +
                        ", plik: " + connector->file()}};
    return {};
}

}

bool zapisz_err(int number, std::string_view text, std::string_view detail)
{
    auto log = log_of_running_program();
    if (!log)
        return true;
    log->lines.push_back("Blad #" + std::to_string(number) + ": " + std::string{text});
    if (!blank(detail))
        log->lines.emplace_back(detail);
    return write_lines(log->path, log->lines) || file_error() != disk_is_full;
}

bool eh_zap_err(int number, std::string_view detail)
{
    return zapisz_err(number, eherror(number).text, detail);
}

void log_file_failure()
{
    // The cause is fetched before zapisz_err() writes the log, as that is work on a file itself.
    const ExchangeError error = eherror(file_failure, FileFailure{file_error(), eb_plik()});
    zapisz_err(file_failure, error.text, error.detail);
}

bool zap_linie(std::string_view path, std::string_view line)
{
    const bool written = append_to_file(path, std::string{line} + "\r\n");
    if (!written)
        log_file_failure();
    return written;
}

}
