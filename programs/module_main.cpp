// The start of every module program; the build says which one it is.
#include "programs/modules/modules.h"

int main(int argc, char** argv)
{
    return dorva::run(dorva::MODULE_PROGRAM(), argc, argv);
}
