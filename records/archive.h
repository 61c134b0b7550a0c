// Earlier states of enterprises, establishments and contractors: printouts show the data valid on a document's date.
// Row is table::Przeds, table::Zaklad or table::Kontrahe.
#pragma once

#include "platform/text/date.h"

namespace dorva {

// Stores an edited record inside the running change, which has locked the live one: archives the live state under today's
// date, then writes what the user changed since `before`. False: the change must not go on.
//     const auto before = detached(kontrahe);
//     auto edited = detached(before);
//     ...
//     if (edited.equals(before)) // nothing has changed (sa_zmiany)
//         return true;
//     Transaction change;
//     return change.lock(kontrahe) && zmiany2bazy(kontrahe, edited, before) && change.commit();
template <class Row> [[nodiscard]] bool zmiany2bazy(Row& live, const Row& edited, const Row& before);

// Returns a detached copy of the record as it was on a day.
template <class Row> Row dane_arch(const Row& live, Date day);

// Removes all earlier states of a record that the running change deletes. False: the record must stay.
template <class Row> [[nodiscard]] bool del_archiw(const Row& live);

}
