// A saved document goes on to the revenue-and-expense book. When the book has it already, it gets the change.
#pragma once

#include "settlements/register/registration.h"

#include <functional>
#include <optional>

namespace dorva {

// `in_zloty` converts an amount of the document, unless the user gives up. `is_unchanged` is asked again before it is posted.
void offer_to_book(const Registered& saved, const std::function<std::optional<Money>(Money)>& in_zloty,
                   const Condition& is_unchanged);

bool is_in_book(const table::Rozrach& document); // under its name, in its year

}
