// The staging tables that every report has: its header and its subject. The staging folder must exist.
//
// A step that returns false has told the reason in the log, or in a message when the disk has refused.
#pragma once

#include "jpk/error_log.h"

namespace dorva {

class Table;

// Makes a staging table, empty, in the place of that of an earlier run; false when that fails. At the end of the scope the table
// is closed, so that the communication program can read it and another station replace it.
class StagingTable {
public:
    StagingTable(Table& table, JpkLog& log);
    ~StagingTable();
    StagingTable(const StagingTable&) = delete;
    StagingTable& operator=(const StagingTable&) = delete;
    explicit operator bool() const { return made_; }

private:
    bool made_;
};

bool b_epnagl(const JpkReport& report, JpkLog& log);                           // stages the header
bool b_eppodm1(const JpkReport& report, JpkLog& log, std::string& short_name); // stages the subject, and gives its short name

}
