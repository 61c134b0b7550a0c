/*
 * Lets the user mark which open documents of a contractor take part in an offset. open_documents
 * reads them into rows, with those already in the side's list marked. The screen works on these
 * rows through a shared `position`, and the side is changed only on Enter, or emptied when there
 * is nothing to list.
 */
#include "settlements/offsets/marking.h"

#include "documents/numbering.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "suite/parameters.h"

#include <algorithm>

namespace dorva {

namespace {

struct Row : OffsetDocument {
    bool marked;
};

std::vector<Row> open_documents(const OffsetSide& side, std::string_view currency)
{
    std::vector<Row> rows;
    table::Rozrach document;
    for (Range open = document.open_by_contractor_and_date.range(p_przds, p_zkld, "1", side.kontrahent, side.oper_kier);
         open.next();)
        if (const OffsetDocument row = as_marked(document); blank(currency) || row.waluta == currency)
            rows.push_back({row, std::ranges::find(side.tab_dok, row) != side.tab_dok.end()});
    return rows;
}

}

bool zaznacz_dokumenty(OffsetSide& side, std::string_view currency)
{
    std::vector<Row> rows = open_documents(side, currency);
    if (rows.empty()) {
        side.tab_dok.clear();
        return refuse({"Brak dokumento`w dla wybranego kontrahenta"_t});
    }
    std::size_t position = 0;
    const auto name = [&] { return rows[position].dokument + " " + daj_nr_15(rows[position].nr_dowodu, 14, true); };
    const auto first_marked = [&] { return std::ranges::find_if(rows, &Row::marked); };

    Browse list{[&] { return rows.size(); }, position};
    list.column("Dokumenty", name);
    list.column("Data dok.", [&] { return rows[position].data_dok; });
    list.column("Do zapl`aty"_t, [&] { return str(rows[position].kwota, 15, 2); }).right();
    list.column("Waluta", [&] { return rows[position].waluta; });
    list.column("", [&] { return mark_if(rows[position].marked); });

    Screen screen{list, {}, "Ins-Zaznacz/Odznacz", {9, 6, 22, 73}};
    screen.on({key::ins}, [&] {
        // All marked documents must share one currency, that of the first marked row.
        if (first_marked() != rows.end() && first_marked()->waluta != rows[position].waluta)
            return message({"Niezgodnos`c` walut dla dokumentu"_t, name()});
        rows[position].marked = !rows[position].marked;
        // Moves on to the next row and from the last back to the first: with 3 rows, 2 becomes 0.
        position = (position + 1) % rows.size();
    });
    screen.on({key::ctrl_w, key::ctrl_enter}, [] {}); // they would leave the list and lose the marks
    screen.ends_on({key::enter});
    if (screen.run() == key::enter) {
        // Enter without any mark takes the row under the cursor, so a single document needs no
        // Ins.
        if (first_marked() == rows.end())
            rows[position].marked = true;
        std::erase_if(rows, [](const Row& row) { return !row.marked; });
        // Copies only the OffsetDocument part of each row; `marked` stays behind.
        side.tab_dok.assign(rows.begin(), rows.end());
    }
    return true;
}

}
