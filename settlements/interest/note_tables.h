// The tables of an interest note, for the screen and for paper.
#pragma once

#include "settlements/interest/note_memo.h"

namespace dorva {

class PrintJob;

// A note of the current establishment. Its entry in the register of demands knows neither symbol nor number.
struct Note {
    std::string oper_kier, kontrahent, opis;
    std::string dokument{}, nr_dowodu{};
};

struct NoteTotals {
    Money wartosc{}, unpaid{}, odsetki{};
    int documents = 0;
};
NoteTotals totals_of(const Note& note); // whichever form its memo has

// Both continue below the job's title on further pages. `width` is that of the column of document names; 0 leaves it out.
inline constexpr int usual_name_width = 29;
NoteTotals Wnetrze_noty(PrintJob& job, const Note& note, int width); // one table with a row for each document
// A table for each document, in which the parts of its interest stand beside its payments and corrections. The
// interest is always that of the parts, also for a document that has left the register.
NoteTotals drukuj_czastki(PrintJob& job, const Note& note, const NoteParts& documents, int width);

struct PartsRow {
    Money to_pay;      // before the payment
    Reduction payment; // the closing row has none, only a day
    int days = 0;
    Money odsetki{};
};
// The rows of such a table: one for each payment, with the interest up to it, and a closing one for the time after them.
std::vector<PartsRow> scal_dane(InterestParts parts, const Reductions& payments, Money value);

}
