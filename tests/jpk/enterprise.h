// An installation whose enterprise has all that an audit file needs.
#pragma once

#include "jpk/error_log.h"
#include "platform/files/files.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/zaklad.h"
#include "tests/support/records.h"

struct ReportingEnterprise : testing::Test, Installation {
    ReportingEnterprise()
    {
        // The key with its leading blanks must be the same as in the enterprise below, which finds
        // its tax office, and so the code 1435, through it.
        put<dorva::table::Skarbowy>({{"skarbowy", "  1"}, {"nazwa", "Pierwszy"}, {"kod_urzedu", "1435"}});
        // Changes the enterprise that the installation already has instead of adding a second one.
        // The short name holds a letter outside ASCII, so it is converted from this source's
        // UTF-8.
        change_first<dorva::table::Przeds>({{"skrot", dorva::from_utf8("Żak i Syn")},
                                            {"nazwa", "Hurtownia"},
                                            {"nip", "PL123-456-78-90"},
                                            {"kod_kraju", "PL"},
                                            {"wojewodz", "mazowieckie"},
                                            {"powiat", "Warszawa"},
                                            {"gmina", "Wola"},
                                            {"ulica", "Prosta"},
                                            {"nr_d", "12"},
                                            {"nr_m", "3"},
                                            {"miasto", "Warszawa"},
                                            {"kod", "00950"},
                                            {"poczta", "Warszawa"},
                                            {"skarbowy", "  1"}});
    }
    // A test fails if its script of keys and answers was not used up.
    ~ReportingEnterprise() override { EXPECT_TRUE(console.finished()); }

    // The errors in a log, without its heading; "/" stands between the lines of one.
    static dorva::Lines errors_in(const std::string& file)
    {
        const std::string text = dorva::read_file(file).value_or("");
        // Three line breaks in a row, 6 bytes, end the heading; a missing or empty log has none
        // and gives no errors.
        const auto heading_end = text.find("\r\n\r\n\r\n");
        if (heading_end == text.npos)
            return {};
        // The 8 is those 6 bytes plus the 2 of the final line break. With the heading's end at 10
        // and a size of 30, the part starts at 16 and has 12 bytes, up to 28. A blank line
        // separates the errors.
        dorva::Lines errors = dorva::split(text.substr(heading_end + 6, text.size() - heading_end - 8), "\r\n\r\n");
        for (std::string& error : errors)
            error = dorva::replaced(error, "\r\n", "/");
        return errors;
    }

    // The fields of every record, with "|" between them.
    static dorva::Lines rows_of(dorva::Table&& table)
    {
        dorva::Lines rows;
        // next moves to the following record, whose values are then read through the table's own
        // fields.
        for (dorva::Range all = table.all(); all.next();) {
            dorva::Lines values;
            for (const dorva::Field* field : table.fields())
                values.push_back(dorva::trim(field->as_text()));
            rows.push_back(dorva::join(values, "|"));
        }
        return rows;
    }
};
