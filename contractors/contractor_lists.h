// What the register and the printed lists of contractors have in common.
#pragma once

#include "contractors/contractors.h"
#include "platform/text/text.h"
#include "suite/parameters.h"

namespace dorva {

// The orders that a list can have, and the records of the enterprise in them.
struct ContractorOrder {
    Text caption; // of a search
    Text name;    // in printouts; empty for an order that they do not offer
    Order table::Kontrahe::*of_all;
    Order table::Kontrahe::*of_kind;

    // The contractors of a kind whose key goes on with these parts.
    template <class... Parts> Range range(table::Kontrahe& contractor, std::string_view kind, const Parts&... parts) const
    {
        return kind.empty() ? (contractor.*of_all).range(p_przds, parts...)
                            : (contractor.*of_kind).range(p_przds, kind, parts...);
    }
};
inline constexpr ContractorOrder contractor_orders[]{
    {"Skro`t"_t, "Skro`tu"_t, &table::Kontrahe::by_short_name, &table::Kontrahe::by_kind_and_short_name},
    {"Nazwa"_t, "Nazwy"_t, &table::Kontrahe::by_name, &table::Kontrahe::by_kind_and_name},
    {"Adres"_t, "Adresu"_t, &table::Kontrahe::by_address, &table::Kontrahe::by_kind_and_address},
    {"Nip"_t, "NIP-u"_t, &table::Kontrahe::by_nip, &table::Kontrahe::by_kind_and_nip},
    {"Nip UE"_t, "NIP-u UE"_t, &table::Kontrahe::by_eu_nip, &table::Kontrahe::by_kind_and_eu_nip},
    {"Numer"_t, "Numeru"_t, &table::Kontrahe::by_user_number, &table::Kontrahe::by_kind_and_user_number},
    {"ID Kontrahenta"_t, {}, &table::Kontrahe::by_number, &table::Kontrahe::by_kind_and_number},
};

struct ContractorKind {
    std::string_view kind;
    Text name;     // "Kontrahenci stali"
    Text genitive; // "Wykaz kontrahento`w stal`ych"
};
inline constexpr ContractorKind contractor_kinds[]{
    {contractor_kind::all, "wszyscy"_t, "wszystkich"_t},
    {contractor_kind::regular, "stali"_t, "stal`ych"_t},
    {contractor_kind::one_off, "jednokrotni"_t, "jednokrotnych"_t},
};
const ContractorKind& names_of(std::string_view kind);

std::string address_in_short(const table::ContractorRecord& contractor); // town, street

void gg_kontrah(std::string_view kind);                             // prints a list with columns that the user chooses
void Test_nip(std::string_view kind, const ContractorOrder& order); // prints the contractors with a reserved NIP

}
