#include "records/archive.h"

#include "platform/table/transaction.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/arch_knt.h"
#include "tables/arch_prz.h"
#include "tables/arch_zkl.h"

namespace dorva {
namespace {

// Does some work on the archive of a record, given the parts of the record's key there. A state stands under the day of the
// change that ended it.
bool in_archive(const table::Przeds& record, auto&& work)
{
    table::ArchPrz archive;
    return work(archive, record.przeds());
}
bool in_archive(const table::Zaklad& record, auto&& work)
{
    table::ArchZkl archive{folder_of_enterprise(record.przeds())};
    return work(archive, record.przeds(), record.zaklad());
}
bool in_archive(const table::Kontrahe& record, auto&& work)
{
    table::ArchKnt archive;
    return work(archive, record.przeds(), record.kontrahent());
}

}

template <class Row> bool zmiany2bazy(Row& live, const Row& edited, const Row& before)
{
    Transaction change;
    const Date today = Date::today();
    // A record just added, or still with the question marks it was made with, has no past to keep.
    const bool has_past = !live.przeds.empty() && live.skrot().find_first_not_of('?') != std::string::npos;

    const auto keep_state = [&](auto& archive, const auto&... key) {
        if (archive.by_date.seek(key..., today))
            return true; // what a second change of the day replaces was valid on no other day
        if (!change.append(archive))
            return false;
        archive.take(live);
        archive.data_wpisu = today;
        return true;
    };
    if (has_past && jaki_system() && !in_archive(live, keep_state))
        return false;

    for (Field* field : live.fields())
        if (const std::string value = edited.field(field->name())->as_text(); value != before.field(field->name())->as_text())
            field->from_text(value);
    if (has_past)
        live.data_wpisu = today;
    return change.commit();
}

template <class Row> Row dane_arch(const Row& live, Date day)
{
    Row then = detached(live);
    const auto find_state = [&](auto& archive, const auto&... key) {
        Range later_changes = archive.by_date.range_between({key..., day + 1}, {key...});
        const bool found = later_changes.next();
        if (found)
            then.take(archive);
        return found;
    };
    if (jaki_system() && day < live.data_wpisu())
        in_archive(live, find_state);
    return then;
}

template <class Row> bool del_archiw(const Row& live)
{
    Transaction change;
    const auto erase_states = [&](auto& archive, const auto&... key) { return erase_all(change, archive.by_date.range(key...)); };
    return jaki_system() && in_archive(live, erase_states) && change.commit();
}

template bool zmiany2bazy(table::Przeds&, const table::Przeds&, const table::Przeds&);
template bool zmiany2bazy(table::Zaklad&, const table::Zaklad&, const table::Zaklad&);
template bool zmiany2bazy(table::Kontrahe&, const table::Kontrahe&, const table::Kontrahe&);
template table::Przeds dane_arch(const table::Przeds&, Date);
template table::Zaklad dane_arch(const table::Zaklad&, Date);
template table::Kontrahe dane_arch(const table::Kontrahe&, Date);
template bool del_archiw(const table::Przeds&);
template bool del_archiw(const table::Zaklad&);
template bool del_archiw(const table::Kontrahe&);

}
