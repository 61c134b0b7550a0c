/*
 * Builds the texts that name a firm or an establishment and checks names that were typed in; it
 * keeps no state.
 */
#include "enterprise/firm_names.h"

#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/firm.h"

namespace dorva {

std::string display_name(const table::Firm& firm)
{
    // The dots follow even a text that was not cut.
    if (jaki_system())
        return first(trim(firm.skrot()) + ", " + trim(firm.nazwa()) + ", " + trim(firm.miasto()), 71) + "...";
    constexpr std::size_t width = 100;
    const std::string name = trim(firm.nazwa() + firm.nazwa2());
    return fit(shortened(name, width), width);
}

bool pytajniki(std::string_view name)
{
    return trim(name).find_first_not_of('?') == std::string::npos;
}

bool spr_naz_o(std::string_view name)
{
    return !blank(name) || refuse({"Nazwa nie mox`e byc` pusta!"_t});
}

std::string SymbNrZkld(int number)
{
    // Negative numbers are sorted out before the cast, which would make a huge position of -1. 0
    // gives "0", 10 gives "A", 36 gives "a" and 61, the last, gives "z".
    return number < 0 ? "" : part(establishment_symbols, static_cast<std::size_t>(number), 1);
}

}
