#include "tax/forms/graphic_pages.h"

#include "suite/settings/ledger_settings.h"
#include "tax/forms/cells.h"

namespace dorva {

namespace pit5 {
namespace {

struct Box {
    Text caption;
    Cell cell;
};

std::string period_number(const Filling& filling)
{
    return str_zero(filling.year.period.number(), 2);
}

std::string period_year(const Filling& filling)
{
    return str(filling.year.period.year, 4);
}

Money nothing(const Filling&)
{
    return zero_zl;
}

template <IncomeSource F::*source, Money IncomeSource::*amount> Money of(const Filling& filling)
{
    return filling.figures.*source.*amount;
}
using S = IncomeSource;

constexpr Box head[]{
    {"NIP"_t, value<nip>},
    {"Miesia`c"_t, value<period_number>},
    {"Rok"_t, value<period_year>},
    {"Nazwisko"_t, value<&Person::nazwisko>},
    {"Pierwsze imie`"_t, value<&Person::imie1>},
    {"Data urodzenia"_t, value<&Person::d_ur>},
};
constexpr int period_position = 2;

constexpr Box on_the_scale[]{
    {"Dzial`alnos`c`: przycho`d"_t, value<of<&F::business, &S::revenue>>},
    {"Dzial`alnos`c`: koszty"_t, value<of<&F::business, &S::costs>>},
    {"Dzial`alnos`c`: docho`d"_t, value<of<&F::business, &S::income>>},
    {"Dzial`alnos`c`: strata"_t, value<of<&F::business, &S::loss>>},
    {"Najem i wspo`l`wl`asnos`c`: przycho`d"_t, value<of<&F::other_sources, &S::revenue>>},
    {"Najem i wspo`l`wl`asnos`c`: koszty"_t, value<of<&F::other_sources, &S::costs>>},
    {"Najem i wspo`l`wl`asnos`c`: docho`d"_t, value<of<&F::other_sources, &S::income>>},
    {"Najem i wspo`l`wl`asnos`c`: strata"_t, value<of<&F::other_sources, &S::loss>>},
    {"Razem przycho`d"_t, value<of<&F::total, &S::revenue>>},
    {"Razem koszty"_t, value<of<&F::total, &S::costs>>},
    {"Razem docho`d"_t, value<of<&F::total, &S::income>>},
    {"Razem strata"_t, value<of<&F::total, &S::loss>>},
    {"Zwie`kszenie (zmniejszenie) dochodu"_t, value<&F::correction>},
    {"Docho`d zwolniony"_t, value<&F::exempt>},
    {"Straty z lat ubiegl`ych"_t, value<&F::losses>},
    {"Docho`d po odliczeniu strat"_t, value<&F::after_losses>},
    {"Skl`adki spol`eczne"_t, value<&F::social>},
    {"Odliczenia od dochodu"_t, value<&F::general_deductions>},
    {"Docho`d zwolniony w strefie"_t, value<nothing>},
    {"Docho`d po odliczeniach"_t, value<&F::after_deductions>},
    {"Podstawa obliczenia podatku"_t, zloty<&F::base>},
    {"Podatek wedl`ug skali"_t, value<&F::tax>},
    {"Inne odliczenia od podatku"_t, value<&F::other_relief>},
};

constexpr Box linear[]{
    {"Przycho`d"_t, value<of<&F::total, &S::revenue>>},
    {"Koszty"_t, value<of<&F::total, &S::costs>>},
    {"Docho`d"_t, value<of<&F::total, &S::income>>},
    {"Strata"_t, value<of<&F::total, &S::loss>>},
    {"Zwie`kszenie (zmniejszenie) dochodu"_t, value<&F::correction>},
    {"Straty z lat ubiegl`ych"_t, value<&F::losses>},
    {"Skl`adki spol`eczne"_t, value<&F::social>},
    {"Skl`adki zdrowotne"_t, value<&F::health_from_income>},
    {"Docho`d po odliczeniach"_t, value<&F::after_deductions>},
    {"Podstawa obliczenia podatku"_t, zloty<&F::base>},
    {"Podatek 19 %"_t, value<&F::tax>},
};

constexpr Box advance[]{
    {"Podatek po odliczeniach"_t, value<&F::after_reliefs>},
    {"Zaliczki za poprzednie okresy"_t, zloty<&F::due_before>},
    {"Zaliczka nalex`na za okres"_t, zloty<&F::due>},
    {"Zaliczki od pocza`tku roku"_t, zloty<&F::due_to_date>},
    {"Ograniczenie poboru zaliczki"_t, zloty<&F::limitation_now>},
    {"Zaliczka po ograniczeniu"_t, zloty<&F::after_limitation>},
    {"Podatek od remanentu likwidacyjnego"_t, zloty<&F::stock_tax>},
    {"Do zapl`aty"_t, zloty<&F::declared>},
};

static_assert(std::size(head) + std::size(on_the_scale) + std::size(advance) == 37);
static_assert(std::size(head) + std::size(linear) + std::size(advance) == 25);

}
}

bool has_graphic_page(AdvancePeriod period)
{
    return Period{period.year, period.month} >= Period{2022, 6};
}

GraphicForm graphic_page(const Declaration& declaration)
{
    using Boxes = std::span<const pit5::Box>;
    const bool linear = declaration.year.linear(), quarterly = declaration.year.period.quarterly;
    GraphicForm page{.code = std::string{linear ? 'L' : 'P', quarterly ? 'K' : 'M', '1'},
                     .title = !linear     ? "PIT-5 (wzo`r 16)"_t
                              : quarterly ? "PIT-5L (wzo`r 4)"_t
                                          : "PIT-5L"_t,
                     .grouped = kkk_pitsza() == 1};
    std::vector<pit5::Cell> cells;
    for (const Boxes boxes : {Boxes{pit5::head}, linear ? Boxes{pit5::linear} : Boxes{pit5::on_the_scale}, Boxes{pit5::advance}})
        for (const pit5::Box& box : boxes) {
            cells.push_back(box.cell);
            page.captions[static_cast<int>(cells.size())] = box.caption;
        }
    if (quarterly)
        page.captions[pit5::period_position] = "Kwartal`"_t;
    page.values = filled(cells, pit5::Filling{declaration});
    return page;
}

}
