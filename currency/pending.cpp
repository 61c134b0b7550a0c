#include "currency/changed_rates.h"
#include "platform/console/dialog.h"

namespace dorva {

void dajZmDoki(const table::Waluty&)
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

void documents_without_rate(const table::Waluty&) {}

}
