/*
 * Displays shares without changing them: a list of one taxpayer's enterprises and years, with a
 * panel for the twelve shares of the current row. Par_wlasnosc builds the list and gives
 * Disp_udzial to the screen as its detail painter; both read the same record, so the panel follows
 * the list.
 */
#include "tax/taxpayers/share_views.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/period.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tax/taxpayers/share.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

void Disp_udzial(Window& panel, const table::Wlasnosc& record)
{
    if (!record.at_record())
        return;
    const int top = panel.area().top + 1;
    panel.labelled(top, 3, "Rok: ", str(record.rok(), 4));
    for (int month = 1; month <= 12; ++month) {
        const bool is_left = month % 2 == 1;
        // Odd months stand on the left and even ones beside them: 1 and 2 fall on top + 1, 11 and
        // 12 on top + 6.
        const int row = top + (month + 1) / 2;
        const std::string label = fit(capitalised(month_name(month)), is_left ? 8 : 11) + ": ";
        panel.labelled(row, is_left ? 5 : 41, label, Show_udzial(share_in(record, month)));
    }
}

void Par_wlasnosc(const table::Podatnik& taxpayer)
{
    table::Wlasnosc record;
    table::Przeds enterprise;
    Browse list{record, share_list_top, share_list_bottom};
    list.column("Skro`t i nazwa przedsie`biorstwa"_t, [&] {
        // The share record holds only the enterprise's number, so its names are looked up for each
        // cell.
        enterprise.by_number.seek(record.przeds);
        return enterprise.skrot() + ' ' + first(enterprise.nazwa(), 53);
    });
    list.column("Rok", record.rok);
    list.show(record.by_taxpayer.range(taxpayer.podatnik));

    Screen screen{list, "Lista przeds. dla " + full_name(taxpayer), "Esc/Ctrl_W/Enter-Koniec"};
    screen.details([&](Window& panel) { Disp_udzial(panel, record); });
    screen.when_empty([&] {
        message(Lines{"Podatnik " + full_name(taxpayer), "nie figuruje na lis`cie wl`as`cicieli x`adnego przedsie`biorstwa !"_t});
    });
    screen.ends_on({key::enter});
    screen.run();
}

}
