/*
 * Lets the user pick the KSeF environment of an enterprise and stores it. Two fields work
 * together: ksef_srod is the environment in use and may be blank, while ust_srod keeps the first
 * one assigned. The form limits the list by the second field, and store checks it again.
 */
#include "enterprise/e_invoices.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

// The first environment that an enterprise gets is permanent: later it can only be switched off and on.
bool store(table::Przeds& enterprise, const std::string& environment)
{
    const auto has_another = [&] { // another station may have set it meanwhile
        return !blank(environment) && !enterprise.ust_srod.empty() && enterprise.ust_srod() != environment;
    };
    // The check runs after the lock, so it sees what another station may have stored. A failed
    // lock or commit gives false, and the form stays open.
    if (Transaction change; change.lock(enterprise) && !has_another()) {
        enterprise.ksef_srod = environment;
        if (enterprise.ust_srod.empty())
            enterprise.ust_srod = environment;
        return change.commit();
    }
    return has_another() && refuse({"Przedsie`biorstwo ma jux` inne s`rodowisko KSeF !"_t});
}

}

void zmien_ksef(table::Przeds& enterprise)
{
    const std::string assigned = enterprise.ust_srod(), before = enterprise.ksef_srod();
    std::string environment = before;
    Codes environments{{" ", " Brak        "}, {"D", " Demo        "}, {"P", " Produkcyjne "}};
    // Once D is assigned, the list holds just the blank and D.
    if (!blank(assigned))
        std::erase_if(environments, [&](const auto& each) { return each.first != " " && each.first != assigned; });

    Form form{{3, 2, 6, 74},
              "Parametry KSeF przedsie`biorstwa"_t,
              "F2-Lista,\x1B\x1A SPACE-Zmiana,Enter-Potwierdzenie,Esc-Wyjs`cie bez zapisu,Ctrl_W-Wyjs`cie z zapisem"_t};
    form.coded(5, 4, "S`rodowisko: "_t, environment, environments);
    form.accept([&] {
        // Nothing to store when the choice is the same, except where an environment is in use but
        // none is assigned: then the user confirms it as the first one and ust_srod gets filled.
        if (environment == before && (blank(environment) || !blank(assigned)))
            return true;
        // Only the first assignment needs the confirmation, because switching off and back on can
        // be repeated later.
        const bool is_first = blank(assigned) && !blank(environment);
        return (!is_first || confirm(false, "Chcesz ustawic` s`rodowisko KSeF dla przedsie`biorstwa?"_t,
                                     {"Zapisanie parametru spowoduje przypisanie s`rodowiska KSeF"_t, "do przedsie`biorstwa."_t,
                                      "Po przypisaniu pozostanie tylko mox`liwos`c` wyl`a`czenia"_t,
                                      "pol`a`czenia z KSeF (brak s`rodowiska) albo powrotu do"_t,
                                      "s`rodowiska ustawionego w tym momencie."_t})) &&
               store(enterprise, environment);
    });
    form.run();
}

}
