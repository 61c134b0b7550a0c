// A report for the tax office (JPK), and the dialogs that ask for its period and parameters.
//
// The library writes no XML. A report is laid out in tables of a staging folder, from which an outside program makes the file;
// bank_statement.cpp shows the steps in their order.
#pragma once

#include "platform/text/date.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

struct JpkReport {
    std::string kind; // "WB" a bank statement; it begins the names of the staging tables
    Date from{}, to{};
    int purpose = 1; // 1 first submission, 2 correction
    std::string currency = "PLN";
    int variant = 1;                  // of the form
    std::optional<bool> checks_nip{}; // whether a contractor must have a NIP; none: not asked, and it must

    std::string name() const { return "JPK_" + kind; } // of its control file, its logs and its program
};

// Asks for the parameters that the kind has in the year of `from`. False on Esc, which changes nothing.
bool jpk_par(JpkReport& report);

struct JpkPeriod {
    enum class Kind : char { none, day = 'D', range = 'O', month = 'M', quarter = 'K' };

    Date document_date{};
    Date from{}, to{};   // of a range or a quarter
    std::string month{}; // "202403"
    Kind kind = Kind::none;
};

// Asks for the kind of period, and then for that period. The range is first set to the week up to the document date. False
// on Esc in the menu of the kinds.
bool jpk_czasy(JpkPeriod& period, const std::string& title = {});

std::string staging_folder(); // of the current establishment

// The name of a report becomes a part of file names, so it may hold only letters, digits and "_".
bool is_report_name(std::string_view name);
bool check_report_name(std::string_view name); // the same, with a message

inline constexpr int write_error = 29; // of file_error(): the file was opened, but did not take the text

}
