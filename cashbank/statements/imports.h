// Statement files of a bank, until their operations have become documents.
#pragma once

#include "tables/kasa.h"

namespace dorva {

void ShImpWyc(table::Kasa& kasa); // the screen that imports them and matches their operations with contractors

}
