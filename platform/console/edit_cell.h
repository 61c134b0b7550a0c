// A value edited in the cell under a browse's cursor, as the column shows it. False on Esc, which leaves the value unchanged.
// F2 runs `pick`, which may change the value.
//
//     screen.on({key::enter, key::f4, Screen::any_character}, [&] {
//         Money amount = year.zal_d();
//         if (edit_cell(sheet, amount, [&] { return not_negative(amount); }))
//             store(amount);
//     });
#pragma once

#include "platform/console/form.h"
#include "platform/console/screen.h"

#include <functional>

namespace dorva {

template <class T> bool edit_cell(const Browse& list, T& value, std::function<bool()> check = {}, std::function<void()> pick = {})
{
    const Area cell = list.cell_area();
    Form form{cell, {}, "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    auto& item = form.field(cell.top, cell.left, {}, value).picture(list.cell_picture());
    if (check)
        item.leave(std::move(check));
    if (pick)
        item.on(key::f2, std::move(pick));
    return form.run() != key::esc;
}

}
