// The versions of the declaration form: each is a row that names its computations and its lists of cells.
#pragma once

#include "tax/forms/cells.h"
#include "tax/forms/papers.h"

namespace dorva {

struct FormVersion {
    int first_year, last_year;
    double number; // 0 before 1997, 8.5 is the new form 8
    bool linear;
    EarlierPeriod& add_earlier_period;
    Computation& compute;
    pit5::Cells form, attachment_a, attachment_x;
    bool (*needs_attachment_a)(const pit5::Filling&);
    const Paper& paper;
};

// The forms of a year, the older one first where the user has the choice. Before the linear tax existed, those of the scale.
std::vector<const FormVersion*> form_versions(int year, bool linear);

}
