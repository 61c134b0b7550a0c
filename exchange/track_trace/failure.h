// Why a track-and-trace report is not written.
#pragma once

#include "platform/text/text.h"

#include <exception>

namespace dorva {

// Whatever builds a part of a report throws it; TTrace::ZrobDok catches it.
struct ReportFailure : std::exception {
    static constexpr int incomplete_contractor = 1018, no_cigarettes = 1022, other = 1029;

    ReportFailure(int number, Lines details) : number{number}, details{std::move(details)} {}

    int number; // ttr_dajblad() has its text
    Lines details;
};

void ttr_kom3(int number, const Lines& details); // shows an error with its number and text

}
