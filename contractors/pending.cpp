/*
 * Answers these contractor functions with not_built_yet(), whose result the functions returning
 * bool pass on. The arguments are not used, so no contractor is read or changed.
 */
#include "contractors/chip_card.h"
#include "contractors/copy.h"
#include "contractors/ksef_unit.h"
#include "contractors/verification.h"

#include "suite/not_built_yet.h"

namespace dorva {

bool KontZInter(table::ContractorRecord&)
{
    return not_built_yet();
}

void sprvies(const table::ContractorRecord&)
{
    not_built_yet();
}

void akn_sprawdz(const table::ContractorRecord&)
{
    not_built_yet();
}

bool WerBiaLi(std::span<const RecordNumber>)
{
    return not_built_yet();
}

void dane_ksef(table::Kontrahe&)
{
    not_built_yet();
}

bool dan_kon_kar(table::Kontrahe&, const table::Kontrahe*, bool)
{
    return not_built_yet();
}

// Differs from its neighbours: it returns no number and does not call not_built_yet().
std::optional<std::string> nip_z_czyt(char)
{
    return {};
}

void par_czyt_kart()
{
    not_built_yet();
}

bool copy_contractors(std::string_view, std::string_view)
{
    return not_built_yet();
}

}
