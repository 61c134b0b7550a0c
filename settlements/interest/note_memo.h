// What an interest note keeps of its documents in its memo, so that it can be printed again with the same figures. The memo has
// one of two forms: a line of sums for each document, or the parts of each one's interest.
#pragma once

#include "settlements/interest/calculation.h"

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

struct NoteLine {
    std::string dokument, nr_dowodu;
    Date data_dok{}, data_plat{};
    Money wartosc{}, unpaid{}, odsetki{}; // unpaid: the most that was owed
    int days = 0;
    bool ended = true; // by a line break, as all are that the system writes
};
using NoteLines = std::vector<NoteLine>;

struct DocumentParts {
    std::string dokument, nr_dowodu, kontrahent;
    InterestParts parts;

    Date due() const; // from which the parts run; empty without any
    Money interest() const;
    int days() const;
};
using NoteParts = std::vector<DocumentParts>;

std::string memo_of(const NoteLines& lines);
std::string memo_of(const NoteParts& documents);

// Each gives nothing for a memo of the other form. Bars tell the forms apart, but not those inside a document's number.
NoteLines lines_in(std::string_view memo);
NoteParts daj_czastki(std::string_view memo); // a change of rate comes back as the texts of a correction

// The memo, of either form, with the name of `renamed` in the line of `document`. The due day tells namesakes apart.
std::string renamed_in(std::string memo, const NoteLine& document, const NoteLine& renamed);

}
