// Supervisor: the registers that all programs share.
#include "start/other_settings.h"
#include "start/start.h"

using namespace dorva;

int main(int argc, char** argv)
{
    const ModuleProgram supervisor{program::supervisor, "System DORVA - program ZIZIVAZE"_t, {&nn}, {}};
    return run(supervisor, argc, argv);
}
