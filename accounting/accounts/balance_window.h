// The window of debit and credit amounts below a list, and the balance of an account in it.
#pragma once

#include "accounting/accounts/turnovers.h"
#include "platform/console/window.h"

#include <functional>
#include <initializer_list>
#include <optional>

namespace dorva {

std::optional<AmountsIn> Fk_large(); // asks where the books are kept in a currency too; nothing when the user gives up

struct SidesRow {
    Text label;
    Sides amounts;
};
enum class ThirdColumn { difference, sum };
void draw_sides(Window& window, AmountsIn in, ThirdColumn third, std::initializer_list<SidesRow> rows);
void show_until_key(std::string_view title, const std::function<void(Window&)>& draw); // in a window of its own

struct BalanceView {
    int month;
    AmountsIn in = AmountsIn::pln;
    bool with_unbooked = false; // the journal lines that are not booked yet count too
};
void Pokaz_cos(Window& panel, const table::FkKonta& account, const BalanceView& view);
void Pokaz_cos(std::string_view title, const table::FkKonta& account, const BalanceView& view); // until a key is pressed

}
