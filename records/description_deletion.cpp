#include "records/description_deletion.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "records/description_years.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/fk_nagl.h"
#include "tables/opis.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/zest_sam.h"

#include <algorithm>
#include <map>

namespace dorva {

namespace {

// Who uses a description, as far as it is known.
struct Use {
    std::string enterprise, table;
};
using Uses = std::map<std::string, Use>; // by code

struct Enterprise {
    std::string przeds, skrot;
};

// Whose documents may use the descriptions: those of the current enterprise alone, or of all that have none of their own.
std::vector<Enterprise> users()
{
    if (p_zgpodkat())
        return {{p_przds(), ""}};
    std::vector<Enterprise> found;
    table::Przeds enterprise;
    for (Range all = enterprise.by_number.range(); all.next();)
        if (!enterprise.zgpodkat() && folder_exists(folder_of_enterprise(enterprise.przeds())))
            found.push_back({enterprise.przeds(), enterprise.skrot()});
    return found;
}

// Adds the uses in one enterprise to those known. What cannot be looked at counts as used.
void wew_test(const Enterprise& enterprise, const Lines& codes, Uses& uses)
{
    const std::string folder = folder_of_enterprise(enterprise.przeds);
    table::Vivuvu book{folder};
    table::ZestSam costs{folder};
    table::FkNagl journal{folder};
    if (!open_tables({&book, &costs, &journal})) {
        for (const std::string& code : codes)
            uses.try_emplace(code, Use{enterprise.skrot, ""});
        return;
    }
    TemporaryOrder costs_by_description{costs, [&] { return costs.opis(); }};
    Order* const orders[]{&book.by_description, &costs_by_description, &journal.by_description};
    for (Order* order : orders)
        for (const std::string& code : codes)
            if (!uses.contains(code) && order->seek(code))
                uses[code] = {enterprise.skrot, std::string{order->table().name()} + ".dbf"};
}

Uses test_opis(const Lines& codes)
{
    Uses uses;
    Progress progress{"testowanie mox`liwos`ci usunie`cia opisu ..."_t};
    const auto enterprises = users();
    for (std::size_t done = 0; done < enterprises.size() && uses.size() < codes.size(); progress.show(++done, enterprises.size()))
        wew_test(enterprises[done], codes, uses);
    return uses;
}

void refuse(const Use& use)
{
    Lines lines{"Brak mox`liwos`ci usunie`cia opisu."_t, "Jest wykorzystywany w innych modul`ach:"_t};
    if (!blank(use.enterprise))
        lines.push_back("Przedsie`biorstwo: "_t + trim(use.enterprise));
    if (!use.table.empty())
        lines.push_back("Baza: " + use.table);
    message(lines);
}

// Deletes the chosen ones, but tells the user of those in use, which stay. How many have gone?
int remove(table::Opis description, const std::vector<RecordNumber>& chosen)
{
    const auto reserved = Reservation::of_table(description); // another station may be changing one
    if (!reserved)
        return 0;
    const auto code_of = [&](RecordNumber number) {
        description.go(number);
        return description.opis();
    };
    Lines codes;
    std::ranges::transform(chosen, std::back_inserter(codes), code_of);
    Uses uses;
    const auto erase_unused = [&] {
        int erased = 0;
        Transaction change;
        std::vector<RecordNumber> locked;
        std::ranges::copy_if(chosen, std::back_inserter(locked),
                             [&](RecordNumber number) { return change.lock(description, number); });
        uses = test_opis(codes); // only now: the wait for a lock may have been long
        for (const RecordNumber number : locked)
            if (!uses.contains(code_of(number))) {
                change.erase(description);
                ++erased;
            }
        return change.commit() ? erased : 0;
    };
    const int erased = erase_unused();
    for (const std::string& code : codes)
        if (const auto use = uses.find(code); use != uses.end())
            refuse(use->second);
    return erased;
}

}

void Del_opis(const table::Opis& description)
{
    if (remove(description, {description.number()}) > 0)
        report_success("Opis zostal` usunie`ty !"_t);
}

void del_all_opis(const table::Opis& description)
{
    table::Opis any{description};
    std::vector<RecordNumber> listed;
    for (Range all = descriptions_of_working_year(any); all.next();)
        listed.push_back(any.number());
    remove(description, listed);
}

}
