/*
 * Builds a menu from the code lists of documents and gives back the code of the chosen line. Line
 * numbers tie the parts together: the labels, the description under the cursor and the final
 * choice are all looked up in the same local list.
 */
#include "jpk/document_marking.h"

#include "jpk/marking_codes.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"

namespace dorva {

bool wyb_dow_dok(std::string_view direction, std::string& code)
{
    const bool sales = direction != "z", purchases = direction != "s", both = sales && purchases;
    MarkingCodes codes = sales ? sale_documents : purchase_documents;
    // Both lists begin with the entry for no marking; the + 1 skips the second one.
    if (both)
        codes.insert(codes.end(), purchase_documents.begin() + 1, purchase_documents.end());

    // The joined list has 4 + 4 - 1 = 7 lines instead of 4, so its window begins three rows
    // higher.
    const int top = both ? 6 : 9;
    const Window outer{{top, 0, 22, 79},
                       "Oznaczenie dowodu " + (both    ? "sprzedax`y/nabyc`"_t
                                               : sales ? "sprzedax`y"_t
                                                       : "nabyc`"_t),
                       Window::Kind::list};
    Window description{{18, 1, 21, 78}};
    Menu list;
    list.lines = labels_of(codes);
    list.title = "Wybierz oznaczenie dowodu";
    list.preselected = line_of(codes, code);
    list.row = top + 2;
    list.column = 2;
    list.hints = "\x18\x19-Wybo`r pozycji,Ctrl_W/Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t;
    list.end_keys = {key::ctrl_w};
    list.moved = [&](int line) {
        // Two rows are cleared, so a description in these lists may have two lines at most.
        int row = 19;
        description.clear(row, row + 1);
        for (const std::string& text : code_in_line(codes, line).description)
            description.print(row++, 4, text);
    };
    const int chosen = list.run();
    code = fit(chosen ? code_in_line(codes, chosen).code : "", 6);
    return chosen != 0;
}

std::string daj_ozdow1(std::string_view direction)
{
    std::string code;
    wyb_dow_dok(direction, code);
    return code;
}

}
