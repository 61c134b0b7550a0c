// A setting or cursor of the whole program is declared once, in a header, with the arguments of its constructor:
//
//     GLOBAL(Setting<int> rr_dni, rr, "rr_dni", 14);
//
// That is a declaration everywhere but in start/globals.cpp, which includes all such headers and makes the objects. So the
// library and every program that links it share one object, and no other source pays for compiling its construction.
#pragma once

#ifdef DORVA_DEFINES_GLOBALS
#define GLOBAL(declaration, ...)                                                                                                 \
    declaration                                                                                                                  \
    {                                                                                                                            \
        __VA_ARGS__                                                                                                              \
    }
#else
#define GLOBAL(declaration, ...) extern declaration
#endif
