/*
 * Keeps the set of documents that the user has marked, and decides which may join it. Demands and
 * interest notes have separate ways in: a demand needs just an amount still to pay, while a note
 * also needs one side, one currency and a document that interest can be charged on. The set holds
 * record numbers, so the sums and the checks go back to the register by number. The callers use
 * the returned truth value to decide whether the list cursor moves on.
 */
#include "settlements/register/marked_documents.h"

#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/document_state.h"
#include "settlements/interest/rate_tables.h"
#include "suite/ask.h"
#include "suite/side.h"

#include <algorithm>
#include <map>

namespace dorva {

namespace {

// The messages below spell out 250 and 100 as text, so a changed limit has to be changed there
// too.
constexpr std::size_t most_in_demands = 250, most_in_note = 100;

bool is_marked(const MarkedDocuments& marked, const table::Rozrach& document)
{
    return std::ranges::find(marked, document.number()) != marked.end();
}

// Why the document cannot go into one note with those already marked; nothing when it can.
Lines obstacle(const MarkedDocuments& marked, const table::Rozrach& document)
{
    const std::string symbol = document.dokument();
    if (settlement_type::interest.has(symbol))
        return {"Pozycja jest dokumentem odsetek !"_t};
    if (is_interest_note(symbol))
        return {"Pozycja jest dokumentem noty odsetkowej !"_t};
    // The first mark settles side and currency. Comparing with the front one is enough, since each
    // later document has passed the same check against it.
    if (marked.empty())
        return {};
    table::Rozrach first;
    first.go(marked.front());
    if (first.oper_kier() != document.oper_kier())
        return {"Pozycja nie jest dokumentem "_t + (first.oper_kier() == side::receivable ? "nalex`nos`ci"_t : "zapl`aty"_t)};
    if (first.waluta() != document.waluta())
        return {"Niezgodnos`c` walut."_t, "Wybrana waluta to: " + first.waluta() + " !"};
    return {};
}

bool agrees_to_charge_again(const table::Rozrach& document)
{
    // A document without a note gives an empty text, and the question is skipped.
    return note_on(document).empty() || confirm(false, "Czy zaznaczyc` dokument ?"_t,
                                                {"Dla wybranego dok. byl`a jux` sporza`dzona nota odsetkowa"_t,
                                                 "o numerze " + trim(document.nr_noty()) + " !"});
}

// Asks whether interest has arisen, by working it out with debt_of(), and does not look at what is
// still to pay.
bool was_overdue(const table::Rozrach& document)
{
    const Notice notice{"obliczanie ..."};
    return debt_of(document).amount != zero_zl;
}

}

std::string note_on(const table::Rozrach& document)
{
    if (document.dok_noty.empty() || document.nr_noty.empty())
        return {};
    return trim(document.dok_noty()) + " " + trim(document.nr_noty());
}

bool mark_for_demand(MarkedDocuments& marked, const table::Rozrach& document)
{
    // Erasing comes before the limit and the amount are looked at, so a mark can be taken off when
    // 250 are set or when the document has been paid since.
    if (std::erase(marked, document.number()))
        return true;
    if (marked.size() == most_in_demands) {
        message({"Brak mox`liwos`ci zaznaczenia kolejnego dokumentu!"_t,
                 "Ilos`c zaznaczonych dokumento`w nie mox`e byc` wie`ksza"_t, "nix` 250."_t});
        return false;
    }
    if (document.do_zaplaty() == zero_zl)
        return refuse({"Dokument jest w cal`os`ci zapl`acony !"_t});
    marked.push_back(document.number());
    return true;
}

void mark_all_for_demand(MarkedDocuments& marked, table::Rozrach& cursor, Range documents)
{
    const RecordNumber begin = cursor.number();
    // The range moves the same cursor that is read here, so the starting record is kept and gone
    // back to at the end. Paid and already marked documents are passed over without using up room:
    // with 248 marks set, the next two that qualify are added and the loop ends.
    for (bool more = documents.go(begin); more && marked.size() < most_in_demands; more = documents.next())
        if (cursor.do_zaplaty() != zero_zl && !is_marked(marked, cursor))
            marked.push_back(cursor.number());
    cursor.go(begin);
}

bool mark_for_note(MarkedDocuments& marked, const table::Rozrach& document)
{
    constexpr Text refusal = "Brak mox`liwos`ci dodania wskazanego dokumentu."_t;
    if (is_marked(marked, document)) {
        if (confirm(false, "Czy odznaczyc` pozycje` ?"_t, {refusal, "Pozycja zostal`a jux` zaznaczona !"_t}))
            std::erase(marked, document.number());
        return true;
    }
    // The settings for the note are asked for with the first mark; later documents join what was
    // settled then.
    if (!Sa_odsetki() || (marked.empty() && !Ost_dok_noty(true, document.oper_kier(), document.waluta())))
        return false;
    if (marked.size() == most_in_note) {
        message({"Brak mox`liwos`ci dodania kolejnego dokumentu."_t, "Maksymalna liczba dokumento`w wynosi 100 !"_t});
        return false;
    }
    Lines reasons = obstacle(marked, document);
    if (reasons.empty() && !agrees_to_charge_again(document))
        return false;
    // The calculation runs last, when no cheaper reason has ruled the document out.
    if (reasons.empty() && !was_overdue(document))
        reasons = {"Pozycja jest cal`kowicie zapl`acona !"_t};
    // A refused document still returns true, so the list moves on to the next one; the refusals
    // above that return false leave the cursor where it is.
    if (!reasons.empty()) {
        reasons.insert(reasons.begin(), refusal);
        message(reasons);
        return true;
    }
    marked.push_back(document.number());
    marked.notes[document.number()] = note_on(document);
    report_success("Pozycja zostal`a zaznaczona !"_t);
    return true;
}

std::string still_to_pay(const MarkedDocuments& marked)
{
    table::Rozrach document;
    std::map<std::string, Money> sums;
    // Numbers whose record cannot be reached or is deleted add nothing to the sums.
    for (const RecordNumber number : marked)
        if (document.go(number) && !document.deleted())
            sums[is_pln(document.waluta()) ? "PLN" : document.waluta()] += document.do_zaplaty();
    Lines texts;
    // The map yields currencies in the order of their codes, so EUR stands before PLN whichever
    // was marked first. No marks give an empty text.
    for (const auto& [currency, sum] : sums)
        texts.push_back(amount_text(sum) + " " + currency);
    return join(texts, " + ");
}

bool Czy_w_nocie(const MarkedDocuments& marked, const table::Rozrach& document, bool tells)
{
    if (!is_marked(marked, document))
        return false;
    if (tells)
        message({"Dokument jest zaznaczony do sporza`dzenia noty."_t, "Operacja nie jest mox`liwa !"_t});
    return true;
}

}
