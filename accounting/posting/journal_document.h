// One document of the journal, written line by line.
//
// Every line is a change of its own. The first one brings the header with it and takes an earlier posting away, so there is
// never a header without lines, and a user who gives up before it has lost nothing.
#pragma once

#include "accounting/posting/journal_numbers.h"
#include "accounting/posting/posted_document.h"
#include "accounting/posting/posting.h"
#include "tables/dokument.h"
#include "tables/fk_poz.h"

namespace dorva {

class Transaction;

// The side on which a document of this type stands on its contractor's account. Nothing for a type without a direction.
std::optional<Side> settlement_side(const table::Dokument& type);
bool takes_part_in_settlements(const table::Dokument& type);
PostedDocument as_posted(const PostingRequest& request); // as an earlier posting would know it: with its former day

// Why a posting cannot go on.
struct Refusal {
    std::string reason; // for a quiet caller
    Lines shown{};      // for the user of any other; none when he knows already
};

struct JournalLine : ReadyLine {
    enum class Source { ready, schema, settlement, hand };
    Source source;
    std::string quantity{}; // name of the amount
    std::string caption{};  // what a refusal calls the line, when not by that name
};

class JournalDocument {
public:
    // The request has its symbol, number and date; `type` stands on that symbol.
    JournalDocument(const PostingRequest& request, const table::Dokument& type);

    // Finds what was posted under the document's former name or its present one, and settles with the user what is to go.
    void meet_earlier_postings();

    // Writes a line. When it is refused the user may repeat it, give up, or skip a line that has others behind it.
    enum class Posted { written, skipped, given_up };
    Posted post(const JournalLine& line);

    const std::optional<Refusal>& refusal() const { return refusal_; } // the whole posting has come to an end
    bool has_lines() const { return lines_ > 0; }
    const JournalName& name() const { return name_; }
    const std::string& year() const { return year_; } // the accounting year
    const PostedEvent& event() const { return event_; }

private:
    enum class Outcome {
        go_on, // a step before the line has succeeded
        written,
        refused,
        blocked,
        // Found inside the change, and told after it
        number_taken,
        former_busy,
        former_booked,
        replaced_busy,
        replaced_booked,
        month_closed,
        changed_elsewhere,
        full,
    };
    struct Earlier {
        RecordNumber header = 0;
        PostedDocument posted{};
    };
    int ask_about(const PostedDocument& posted, bool is_own) const;

    Outcome Za_ewkuj_to(JournalLine line); // one attempt at a line, with what has to be asked and told round it
    bool may_try_again(Outcome obstacle);  // tells or asks the user what has stopped it; true: another attempt makes sense
    void keep_settlement_side(JournalLine& line) const;

    // `settles`: the line takes part in the contractor's settlements, so it names him and the source document.
    Outcome store(const JournalLine& line, bool settles);
    Outcome remove_former(Transaction& change);
    Outcome begin_document(Transaction& change, const JournalLine& line);
    Outcome continue_document(Transaction& change);

    const PostingRequest& request_;
    const table::Dokument& type_;
    JournalName name_;
    std::string year_;
    PostedEvent event_;
    std::optional<Refusal> refusal_;
    Earlier former_;   // the posting under the former name, which goes
    Earlier replaced_; // the one whose header gets the new lines

    table::FkNagl header_;
    table::FkPoz line_;
    RecordNumber last_line_ = 0;
    int lines_ = 0;
    Money balance_; // debit less credit
};

}
