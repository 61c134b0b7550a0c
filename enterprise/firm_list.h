// What the list of enterprises and the list of establishments share, the colours of rows too (prz_kolory). Each list calls the
// offer_ functions that it needs, in the order in which the status line is to name their keys.
#pragma once

#include "enterprise/screens.h"
#include "platform/console/screen.h"
#include "platform/text/text.h"

#include <array>
#include <string>

namespace dorva {

namespace table {
struct Firm;
struct Przeds;
}

bool is_supervisor();   // is the supervisor program running? It alone removes enterprises
bool keeps_registers(); // may the running program add and edit them? The others only show them and choose
bool adds_establishments(Screens screens);
bool knows_details(); // false for the distribution program, which has no parameters and owners, and chooses no establishment

class FirmList {
public:
    struct Kind {
        std::string title;    // of the list
        Text name;            // heading of the names
        Text current, others; // what the colours of the rows mean
    };
    static const Kind enterprises, establishments;

    // `symbol` tells the records apart; the ranges are by short name, name and symbol.
    FirmList(const Kind& kind, Screens screens, table::Firm& record, const TextField& symbol, std::array<Range, 3> ranges,
             Condition is_current, Lines* marked = nullptr);

    void offer_data(Screen::Action edit); // F4, and the keys of banks and parameters
    void offer_owners(const table::Przeds& enterprise);
    void offer_marks(Text hint, int key, Text hint_of_clearing); // the symbols go to `marked`
    void offer_colours();
    int run(Text hint);

    // Only the supervisor program asks for the operator's right before an enterprise is changed. A refusal is reported.
    bool may_change_data(const table::Przeds& enterprise) const;
    Screens screens() const { return screens_; }
    bool is_older() const { return screens_ == Screens::older; }
    Screen& screen() { return screen_; }
    const Range& range() const { return list_.range(); } // in the order that the user sees

private:
    void mark();

    const Kind& kind_;
    const Screens screens_;
    table::Firm& record_;
    const TextField& symbol_;
    Lines* const marked_;
    Browse list_;
    Screen screen_;
};

}
