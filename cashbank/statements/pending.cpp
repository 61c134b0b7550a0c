#include "cashbank/statements/imports.h"
#include "cashbank/statements/statements.h"
#include "suite/not_built_yet.h"

namespace dorva {

void wyciagi(table::Kasa&, const StatementOptions&)
{
    not_built_yet();
}

void ShImpWyc(table::Kasa&)
{
    not_built_yet();
}

}
