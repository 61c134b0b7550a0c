/*
 * Finds the records a report is about: the constructor seeks both and ignores the outcome, which
 * absence() tells later.
 */
#include "jpk/subject.h"

#include "enterprise/enterprise_parameters.h"

namespace dorva {

int l_zakladow(std::string_view przeds)
{
    return ile_zakl(przeds);
}

JpkSubject::JpkSubject()
{
    enterprise.by_number.seek(p_przds);
    establishment.by_symbol.seek(p_przds, p_zkld);
}

const table::Firm& JpkSubject::firm() const
{
    // One establishment gives the enterprise, two give the establishment; none also gives the
    // enterprise, but absence() reports that case first.
    if (is_establishment())
        return establishment;
    return enterprise;
}

Text JpkSubject::absence() const
{
    if (establishments == 0)
        return "Brak zakl`ado`w w bazie ZAKLAD.dbf!"_t;
    if (firm().at_record())
        return {};
    return is_establishment() ? "Brak zakl`adu w bazie ZAKLAD.dbf!"_t : "Brak przedsie`biorstwa w bazie PRZEDS.dbf!"_t;
}

}
