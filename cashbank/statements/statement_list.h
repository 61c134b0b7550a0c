// What the list of recorded statements (WYCIAG) and the list of imported ones (WYC_BANK) share.
#pragma once

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

inline bool confirm_statement_deletion(const Lines& explanation = {})
{
    return confirm(false, "Czy usuna`c` wycia`g bankowy?"_t, explanation);
}

// An operator who has switched the questions off is told afterwards what has happened.
inline void tell_unasked(const Lines& outcome)
{
    if (p_query() <= 1)
        message(outcome);
}

inline void tell_statement_deleted(std::string_view name)
{
    tell_unasked({"Wycia`g bankowy "_t + trim(name), "zostal` usnie`ty!"_t});
}

// A value in the panel below a list. Rows count from the panel's frame.
inline void show_labelled(Window& panel, int row, int column, std::string_view label, std::string_view value)
{
    row += panel.area().top;
    panel.labelled(row, column, label, value);
}

// Dates and balances, in two rows of the panel.
template <class Statement> void show_period(Window& panel, int row, const Statement& statement)
{
    show_labelled(panel, row, 2, "Data pocza`tkowa: "_t, statement.data_p().text());
    show_labelled(panel, row, 32, "Data kon`cowa: "_t, statement.data_k().text());
    show_labelled(panel, row + 1, 2, "Saldo pocza`tkowe: "_t, transform(statement.saldo_p()));
    show_labelled(panel, row + 1, 41, "Saldo kon`cowe: "_t, transform(statement.saldo_k()));
}

}
