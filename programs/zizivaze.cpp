// Supervisor: the registers that all programs share.
#include "start/other_settings.h"
#include "start/start.h"

using namespace dorva;

const ProgramMenu screens{};

int main(int argc, char** argv)
{
    return run({program::supervisor, "System DORVA - program ZIZIVAZE"_t, {&nn}, screens}, argc, argv);
}
