/*
 * Answers each call of ShImpWyc with not_built_yet, whatever the account.
 */
#include "cashbank/statements/imports.h"
#include "suite/not_built_yet.h"

namespace dorva {

void ShImpWyc(table::Kasa&)
{
    not_built_yet();
}

}
