/*
 * Prints the main data of a firm as rows of labelled values into a window that the caller owns,
 * starting at a row that the caller picks. Each row is a list of pairs, and the loop sets them
 * side by side without fixed columns.
 */
#include "enterprise/firm_card.h"

#include "platform/console/window.h"
#include "platform/text/number.h"
#include "records/tax_offices.h"
#include "tables/firm.h"

#include <utility>
#include <vector>

namespace dorva {

void Show_dorv(Window& window, int row, const table::Firm& record)
{
    // The array size is firm_card_rows, so a tenth row does not compile until the constant grows;
    // a missing one would leave an empty line.
    const std::vector<std::pair<Text, std::string>> lines[firm_card_rows]{
        {{"Skro`t: "_t, record.skrot()}, {"Regon: "_t, record.regon()}, {"NIP: "_t, record.nip()}},
        {{"Nazwa: "_t, first(record.nazwa(), 67)}},
        {{"Gmina-dzielnica: "_t, record.gmina()}, {"Wojewo`dztwo: "_t, record.wojewodz()}},
        {{"Ulica: "_t, record.ulica()}, {"Nr domu: "_t, record.nr_d()}, {"Nr mieszk.: "_t, record.nr_m()}},
        {{"Miejscowos`c`: "_t, record.miasto()}, {"Poczta: "_t, transform(record.kod(), postal_picture) + ' ' + record.poczta()}},
        {{"Skrytka: "_t, record.skrytka()}, {"Telex: "_t, record.tlx()}, {"Tel: "_t, record.tel()}, {"Fax: "_t, record.fax()}},
        {{"Kraj: "_t, record.kraj()}, {"Urza`d skarbowy: "_t, first(name_of_tax_office(record.skarbowy()), 40)}},
        {{"   Nazwa banku: "_t, record.bank()}},
        {{"Numer rachunku: "_t, record.konto()}},
    };
    for (const auto& line : lines) {
        int column = 3;
        // The next label starts one column after the position that `labelled` returned, so each
        // pair depends on the one before it.
        for (const auto& [label, value] : line)
            column = window.labelled(row, column, label, value) + 1;
        ++row;
    }
}

}
