// The list of enterprises and that of establishments are one screen over different records. Each says what it offers, in the
// order in which the keys are named.
#pragma once

#include "platform/console/screen.h"
#include "platform/text/text.h"

#include <array>
#include <string>

namespace dorva {

namespace table {
struct Firm;
struct Przeds;
}

bool keeps_registers(); // does the running program change them? The others show them and choose

class FirmList {
public:
    struct Kind {
        std::string title;    // of the list
        Text name;            // heading of the names
        Text current, others; // what the colours of the rows mean
    };
    // `symbol` tells the records apart; the ranges are by short name, name and symbol.
    FirmList(const Kind& kind, table::Firm& record, const TextField& symbol, std::array<Range, 3> ranges, Condition is_current,
             Lines* marked = nullptr);

    void offer_data(Screen::Action edit); // and banks and parameters
    void offer_owners(const table::Przeds& enterprise);
    void offer_marks(Text hint, int key); // the symbols go to `marked`
    void offer_colours();
    int run(Text hint);

    Screen& screen() { return screen_; }
    const Range& range() const { return list_.range(); } // in the order that the user sees

private:
    void mark();

    const Kind& kind_;
    table::Firm& record_;
    const TextField& symbol_;
    Lines* const marked_;
    Browse list_;
    Screen screen_;
};

}
