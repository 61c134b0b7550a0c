// The kinds of statement file, by the value of typwycbank. The reader of the files does not compile without a variant for each.
#pragma once

#include <iterator>
#include <string_view>

namespace dorva {

inline constexpr std::string_view statement_kinds[]{"                  ", " MT940 - ING      ", " MT940 - BS       ",
                                                    " MT940 - mBank    ", " MT940 - PROFFICE ", " MT940 - Pekao SA ",
                                                    " MT940 - PARIBAS  ", " MT940 - PKO BP   "};
constexpr int statement_kind(int stored) // 0 for an unknown one
{
    return stored > 0 && stored < std::ssize(statement_kinds) ? stored : 0;
}

}
