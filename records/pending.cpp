/*
 * Gives each code back unchanged, with the second member empty, never nullopt.
 */
#include "records/descriptions.h"

namespace dorva {

std::optional<EventDescription> jaki_opis(std::string_view code)
{
    return EventDescription{std::string{code}, {}};
}

}
