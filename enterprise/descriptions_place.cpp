/*
 * Keeps the descriptions in step when an enterprise changes where it keeps them.
 * ask_about_descriptions compares the edited record with the earlier one; a move into the
 * enterprise's folder is only agreed there and is done later by carry_descriptions. Copying from
 * earlier years, in contrast, is done at once during the question.
 */
#include "enterprise/descriptions_place.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/description_years.h"
#include "suite/enterprise_folder.h"
#include "suite/period.h"
#include "tables/opis.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

bool are_yearly(const table::Przeds& enterprise)
{
    return number_from(enterprise.zgroczne()) > 0;
}

}

bool ask_about_descriptions(table::Przeds& edited, const table::Przeds& before)
{
    // Keeping by year needs a folder of the enterprise's own, so giving that up clears the yearly
    // setting too.
    if (!edited.zgpodkat()) {
        edited.zgroczne = "";
        return false;
    }
    if (!before.zgpodkat())
        return confirm(true, "Przenies`c` dotychczas utworzone opisy ?"_t,
                       {"Zmienono miejsce przechowywania opiso`w zdarzen`"_t, "gospodarczych do katalogu przedsie`biorstwa."_t});
    // Just switching the yearly keeping on leads to a question; switching it off or leaving it
    // alone copies nothing.
    if (are_yearly(before) || !are_yearly(edited))
        return false;
    const std::string year = std::to_string(working_day().year());
    if (confirm(true, "Chcesz skopiowac` wczes`niejsze opisy na ten rok?"_t,
                {"Zmianie ulegl` parametr dotycza`cy przechowywania"_t, "opiso`w zdarzen` gospodarczych. Obecnie be`dzie"_t,
                 "mox`na posl`ugiwac` sie` opisami wprowadzonymi w roku: "_t + year + "."})) {
        // When the copying fails, the yearly setting goes back to its earlier value, so that it is
        // not stored without the descriptions.
        table::Opis own{folder_of_enterprise(edited.przeds())};
        if (!opisyzroku(own, before_years)) {
            message({"Parametr dotycza`cy przechowywania opiso`w zdarzen`"_t,
                     "gospodarczych w ramach roku nie zostal` zmieniony !"_t});
            edited.zgroczne = before.zgroczne();
        }
    }
    return false;
}

bool carry_descriptions(const table::Przeds& enterprise)
{
    table::Opis common{main_folder()}, own{folder_of_enterprise(enterprise.przeds())};
    Transaction change;
    // The folder's old descriptions go first, so the copies replace them. Any early return leaves
    // the change without its commit.
    if (!change.lock_all(own) || !erase_all(change, own.all()))
        return false;

    common.by_code.seek_last();
    // With 120 as the highest common code the first copy gets 121. Codes have four digits, so
    // passing 9999 ends the copying with false.
    double code = number_from(common.opis()); // the copies get the codes that follow
    Range used = opzgrocz(common) ? descriptions_of_working_year(common) : common.by_code.range();
    while (used.next()) {
        if (++code > 9999 || !change.append(own))
            return false;
        // take() has to come before the two assignments, or it would overwrite the new code and
        // year.
        own.take(common);
        own.opis = str(code, 4);
        own.rok = are_yearly(enterprise) ? std::to_string(working_day().year()) : "";
    }
    return change.commit();
}

}
