/*
 * Builds the form items for an account, a side and an opposite account, with the lookups behind
 * them. Both account items come from looked_up_field() and differ in the lookup passed to it. The
 * items hold references to the caller's strings, which must therefore outlive the form.
 */
#include "accounting/accounts/account_fields.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/chart.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "suite/program.h"

namespace dorva {

namespace {

using Lookup = bool (*)(std::string_view year, std::string& number, bool always_list);

// Leaving the field checks the characters first, then looks the number up. F2 runs the same lookup
// with the list forced and ignores its result, as the check on leaving follows anyway.
Item<std::string>& looked_up_field(Form& form, int row, int column, std::string_view label, std::string_view year,
                                   std::string& number, Lookup lookup)
{
    number = fit(number, account_width);
    auto& item = form.field(row, column, label, number).picture(account_picture(number));
    // The picture is set again because the lookup may bring a number with another first digit, on
    // which the mask depends. The year is copied, as the handlers run after this call has
    // returned.
    const auto look_up = [&item, &number, lookup, year = std::string{year}](bool always_list) {
        const bool accepted = lookup(year, number, always_list);
        item.picture(account_picture(number));
        return accepted;
    };
    return item.leave([&number, look_up] { return Nr_ko_pic(number) && look_up(false); }).on(key::f2, [look_up] {
        look_up(true);
    });
}

}

// Outside the accounting program a found account is accepted at once. When the user refuses the
// warning, `number` stays as Pl_kont() left it.
bool ss_kont(std::string_view year, std::string& number, bool always_list)
{
    if (!Pl_kont(year, number, {.always_list = always_list}))
        return false;
    return qenconfig() != program::accounting || !czy_rozrach(year, number) ||
           confirm(false, "Czy akceptujesz wybo`r ?"_t,
                   {"Wybrane konto " + Zwroc_konto(number) + " jest kontem rozrachunkowym.",
                    "Podczas definiowania schemato`w nie jest zalecane umieszczanie"_t,
                    "tego typu kont w schematach. Mox`e to spowodowac`"_t,
                    "bl`e`dna` komunikacje` pomie`dzy FK i ROZRACHUNKAMI !"_t});
}

bool Sstrona(std::string& side, bool as_check, int row, int column)
{
    if (as_check && (side == "Wn" || side == "Ma"))
        return true;
    Menu sides;
    sides.lines = {"    Wn    ", "    Ma    "};
    // Anything but "Ma", a blank side included, starts on "Wn".
    sides.preselected = side == "Ma" ? 2 : 1;
    sides.row = row + 2;
    sides.column = column;
    const int chosen = sides.run();
    if (chosen)
        side = chosen == 2 ? "Ma" : "Wn";
    return chosen != 0;
}

Item<std::string>& account_field(Form& form, int row, int column, std::string_view label, std::string_view year,
                                 std::string& number)
{
    return looked_up_field(form, row, column, label, year, number, ss_kont);
}

Item<std::string>& side_field(Form& form, int row, int column, std::string_view label, std::string& side)
{
    side = fit(side, 2);
    // The menu opens where the value begins, behind the label: column 10 and a label of 4
    // characters give 14.
    const int place = column + static_cast<int>(label.size());
    return form.field(row, column, label, side)
        .picture("!A")
        .leave([&side, row, place] { return Sstrona(side, true, row, place); })
        .on(key::f2, [&side, row, place] { Sstrona(side, false, row, place); });
}

bool pick_opposite_account(std::string_view year, std::string& number, bool always_list)
{
    return Pl_kont(year, number, {.always_list = always_list, .commands = false});
}

Item<std::string>& opposite_account_field(Form& form, int row, int column, std::string_view year, std::string& number)
{
    return looked_up_field(form, row, column, {}, year, number, pick_opposite_account);
}

}
