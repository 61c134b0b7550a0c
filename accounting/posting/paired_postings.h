// Which postings are a document's own, where the journal does not name it clearly.
//
// Of a correction or an interest document it names the base. When their own number is taken there, their posting gets another one;
// an amount that is merged in has a posting of its own; and the base may have been renumbered since. And a posting names no
// contractor who has no account. So like documents are paired with the postings that are most like them:
//
//     register                               journal, with the source in brackets
//     Kf 1 to Fa 1, -10.00                   Kf 1  [Fa 1] -10.00
//     Kf 1 to Fa 2, -25.00                   Kf N1 [Fa 2] -20.00  and  Kf N2 [Fa 2] -5.00, which was merged in
#pragma once

#include "accounting/posting/earlier_postings.h"

namespace dorva {

struct PairedPostings {
    EarlierPostings own;
    EarlierPostings unclear; // not empty when that is a guess: all that may be its own
};

// For a correction or an interest document that is, or was, in the settlement register.
PairedPostings pair_postings(const PostedDocument& document);

// For one that is new there, or has a new name: what a deleted document has left under that name, or for its base with the same
// amount or day. `removed` are the postings under its former name, which go anyway.
EarlierPostings left_for(const PostedDocument& document, const EarlierPostings& removed);

// For any other document: which of these postings are its own. They name it, but no contractor, and others may have its name too.
EarlierPostings share_of(const PostedDocument& document, EarlierPostings postings);

}
