// A saved document goes on to the journal, where it replaces the posting of what it was before.
#pragma once

#include "settlements/register/registration.h"

#include <functional>
#include <optional>

namespace dorva {

// As offer_to_book().
void offer_to_journal(const Registered& saved, const std::function<std::optional<Money>(Money)>& in_zloty,
                      const Condition& is_unchanged);

}
