// The dialog in which the user chooses the order, the columns and the records of a list.
#pragma once

#include "platform/print/internal/report_parts.h"

namespace dorva::report {

// Runs the work whenever the user says so, until he leaves.
enum class Purpose { print, work };
void dialog(const Parts& parts, Choice& choice, Purpose purpose, const std::function<void()>& work);

}
