/*
 * Finds out who the operator is and what that operator may do. Full names come from the system's
 * user database, numbers from the table Ho, rights and levels from UprOper. The checks of options
 * and enterprises both end in granted(), and the allowed functions only add a message to the
 * silent ones.
 */
#include "suite/operator.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/ho.h"
#include "tables/upr_oper.h"

#include <pwd.h>
#include <unistd.h>

namespace dorva {

namespace {

constexpr std::string_view option_kind = "f", enterprise_kind = "p", level_kind = "u";

// Whoever has entries of a kind has only the rights granted there; without any he may do everything.
bool granted(std::string_view kind, std::string_view program, std::string_view code)
{
    table::UprOper right{upr_oper};
    // The first seek asks whether there are entries of this kind at all, the second looks for the
    // exact one. Someone with entries of kind "p" only is limited to those enterprises but may use
    // every option.
    if (!right.by_operator.seek(qenoperator, kind))
        return true;
    return right.by_operator.seek(qenoperator, kind, program, code) && right.dostep();
}

bool refuse(const std::string& what)
{
    message(rtrim("Brak uprawnien` ! "_t + what));
    return false;
}

}

std::string login_name()
{
    const passwd* user = getpwuid(getuid());
    return user ? from_utf8(user->pw_name) : std::to_string(getuid());
}

std::string operator_name()
{
    const passwd* user = getpwnam(to_utf8(qenoperator()).c_str());
    // The name is what stands before the first comma of pw_gecos; the added comma gives split()
    // one to find in any case.
    const std::string name = user && user->pw_gecos ? trim(split(from_utf8(user->pw_gecos) + ',', ",").front()) : "";
    return name.empty() ? qenoperator() : name;
}

std::optional<int> operator_id()
{
    table::Ho found;
    // Names are kept with a blank in front, as note_operator() writes them; both places must
    // agree.
    return !blank(qenoperator()) && found.by_name.seek(' ' + qenoperator()) ? std::optional{found.id_ho()} : std::nullopt;
}

void note_operator()
{
    if (operator_id())
        return;
    table::Ho added;
    Transaction change;
    // Asked again under the lock, because another station may have added the same operator
    // meanwhile.
    if (!change.lock_all(added, Refused::silent) || operator_id()) // else at the next start
        return;
    // The new number is one above the highest: after 1, 2 and 7 comes 8, in an empty table 1. The
    // lock on the whole table keeps it free until the commit.
    int last = 0;
    for (Range all = added.all(); all.next();)
        last = std::max(last, added.id_ho());
    if (!change.append(added))
        return;
    added.id = ' ' + qenoperator();
    added.id_ho = last + 1;
    static_cast<void>(change.commit());
}

bool has_right(std::string_view option)
{
    return granted(option_kind, qenconfig(), option);
}

bool allowed(std::string_view option, std::string_view caption)
{
    return has_right(option) || refuse(std::string{caption});
}

bool has_right_to_enterprise(std::string_view przeds)
{
    return granted(enterprise_kind, "", przeds);
}

bool allowed_enterprise(std::string_view przeds)
{
    return has_right_to_enterprise(przeds) || refuse("Przedsie`biorstwo nr "_t + trim(przeds));
}

int operator_level()
{
    table::UprOper right{upr_oper};
    return right.by_operator.seek(qenoperator, level_kind) ? static_cast<int>(number_from(right.kod())) : 9;
}

}
