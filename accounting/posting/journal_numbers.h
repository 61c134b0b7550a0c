// Numbers of journal documents. One is unique within its establishment, symbol and calendar year, also in common books; the
// blanks round it do not count.
#pragma once

#include "tables/fk_nagl.h"

#include <string>
#include <string_view>

namespace dorva {

std::string aligned_number(std::string_view number); // as it is stored, by the setting p_porzadek

struct JournalName {
    std::string dokument{}, nr_dowodu{}; // symbol and number
    Date data_ksg{};                     // posting date
};

struct JournalSeek {
    bool soft = false; // when there is none, the cursor stops on the next greater key
    Condition fits{};
};
// Puts the cursor on the document of an establishment that has this symbol and number in the year, however it was aligned.
bool seek_zkld(table::FkNagl& header, std::string_view zaklad, const JournalName& name, const JournalSeek& how = {});
// On the last one of a symbol in a period, "2024" or "202405".
bool lseek_zkld(table::FkNagl& header, std::string_view zaklad, std::string_view period, std::string_view dokument,
                bool soft = false);

// The number to propose: the last one of the numbering period, or the first of a year. Blank when numbers are given by hand.
std::string Szuk_ostatni(std::string_view dokument, Date data_ksg);

bool ok_fk_numer(const JournalName& name); // is the number free? False with a message

struct NumberQuestion {
    std::string dok_zewn{}, nr_zewn{}; // the source document: it is shown, and F3 copies its number
    bool from_source = false;          // that number is proposed
    bool powtorka = false;             // the user cannot give up
};
std::string Daj_nr_dowodu(const JournalName& proposed, const NumberQuestion& how = {}); // asks for a free one; empty: given up

}
