/*
 * Answers ksf_mozna with false and no message, whatever the argument.
 */
#include "xml/ksef_settings.h"

namespace dorva {

void zap2ksini() {}

bool ksf_mozna(bool)
{
    return false;
}

}
