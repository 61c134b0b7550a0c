/*
 * Supplies an empty span, so it adds no form version.
 */
#include "tax/forms/versions.h"

namespace dorva {

std::span<const FormVersion> versions_before_2006()
{
    return {};
}

}
