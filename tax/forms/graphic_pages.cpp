/*
 * Builds single pages of captioned figures from a declaration, both the printed page and the
 * internal document. Tables pair a caption with a cell, and each page is an ordered choice of
 * these tables. One routine walks through the chosen tables, numbers the captions from 1 and has
 * the cells filled from the declaration. The position of a box therefore follows from the order of
 * the tables alone, and static assertions hold the totals at 37, 25 and 36.
 */
#include "tax/forms/graphic_pages.h"

#include "suite/settings/ledger_settings.h"
#include "tax/forms/cells.h"
#include "tax/forms/papers.h"

namespace dorva {

namespace pit5 {
namespace {

// Captions are counted by box, so a cell here should cover one position; a pair, which covers two
// in the lists of the forms, would put captions and values out of step.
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

// Keeps the box for income exempt in a zone in its place, with zero in it.
Money nothing(const Filling&)
{
    return zero_zl;
}

// Reaches an amount inside a source of income through two member pointers, so that the tables can
// name it as a single template argument.
template <IncomeSource F::*source, Money IncomeSource::*amount> Money of(const Filling& filling)
{
    return filling.figures.*source.*amount;
}
using S = IncomeSource;

constexpr Box head[]{
    {"NIP"_t, value<nip>},
    {"Miesia`c"_t, value<period_number>},
    {"Rok"_t, value<period_year>},
};
// Counted from 1, this is the box with the period in both head and exported_head; a box put before
// it in either table would make fill change the wrong caption.
constexpr int period_position = 2;

constexpr Box named[]{
    {"Nazwisko"_t, value<&Person::nazwisko>},
    {"Pierwsze imie`"_t, value<&Person::imie1>},
    {"Data urodzenia"_t, value<&Person::d_ur>},
};

constexpr Box sources[]{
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
};

constexpr Box correction[]{{"Zwie`kszenie (zmniejszenie) dochodu"_t, value<&F::correction>}};

constexpr Box deductions[]{
    {"Docho`d zwolniony"_t, value<&F::exempt>},
    {"Straty z lat ubiegl`ych"_t, value<&F::losses>},
    {"Docho`d po odliczeniu strat"_t, value<&F::after_losses>},
    {"Skl`adki spol`eczne"_t, value<&F::social>},
    {"Odliczenia od dochodu"_t, value<&F::general_deductions>},
    {"Docho`d zwolniony w strefie"_t, value<nothing>},
    {"Docho`d po odliczeniach"_t, value<&F::after_deductions>},
    {"Podstawa obliczenia podatku"_t, zloty<&F::base>},
};

constexpr Box on_the_scale[]{
    {"Podatek wedl`ug skali"_t, value<&F::tax>},
    {"Inne odliczenia od podatku"_t, value<&F::other_relief>},
};

// One table takes the place of sources, correction, deductions and on_the_scale: 11 boxes where
// the scale needs 23, which is the whole difference between 37 and 25.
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
};

constexpr Box payment[]{
    {"Ograniczenie poboru zaliczki"_t, zloty<&F::limitation_now>},
    {"Zaliczka po ograniczeniu"_t, zloty<&F::after_limitation>},
    {"Podatek od remanentu likwidacyjnego"_t, zloty<&F::stock_tax>},
    {"Do zapl`aty"_t, zloty<&F::declared>},
};

constexpr Box exported_head[]{
    {"NIP"_t, value<nip>},
    {"Miesia`c - rok"_t, value<period>},
};

// The form of the linear tax keeps the grosze of these sums.
template <Money F::*sum> PrintValue advances(const Filling& filling)
{
    // Only the sums before and up to date need this choice; the advance for the period itself is
    // in whole zloty for both taxes and uses zloty directly.
    return filling.year.linear() ? PrintValue{filling.figures.*sum} : PrintValue{whole(filling.figures.*sum)};
}

constexpr Box exported_tax[]{
    {"Podatek"_t, value<&F::tax>},
    {"Skl`adki zdrowotne odliczone od podatku"_t, value<&F::health_from_tax>},
    {"Inne odliczenia od podatku"_t, value<&F::other_relief>},
    {"Podatek po odliczeniach"_t, value<&F::after_reliefs>},
    {"Zaliczki za poprzednie okresy"_t, value<advances<&F::due_before>>},
    {"Zaliczka nalex`na za okres"_t, zloty<&F::due>},
    {"Zaliczki od pocza`tku roku"_t, value<advances<&F::due_to_date>>},
};

constexpr std::size_t boxes(const auto&... lists)
{
    return (std::size(lists) + ...);
}
// The sum is 3 + 3 + 12 + 1 + 8 + 2 + 4 + 4. It guards the number of boxes but not their order, so
// the lists here and in the calls of fill have to be kept alike by hand.
static_assert(boxes(head, named, sources, correction, deductions, on_the_scale, advance, payment) == 37);
static_assert(boxes(head, named, linear, advance, payment) == 25);
static_assert(boxes(exported_head, named, sources, deductions, exported_tax, payment) == 36);

// The spans only refer to the tables, which are constants of the namespace and outlive the call,
// and let tables of different lengths stand in one list.
void fill(GraphicForm& page, const Declaration& declaration, std::initializer_list<std::span<const Box>> lists)
{
    std::vector<Cell> cells;
    for (const auto list : lists)
        for (const Box& box : list) {
            cells.push_back(box.cell);
            // The size is read after the cell has been added, so the first caption gets number 1.
            page.captions[static_cast<int>(cells.size())] = box.caption;
        }
    // This has to follow the loop, which sets the caption. Only the word for the month is
    // replaced: "Miesia`c - rok" becomes "Kwartal` - rok".
    if (declaration.year.period.quarterly)
        page.captions[period_position] = replaced(page.captions[period_position], "Miesia`c"_t, "Kwartal`"_t);
    page.values = filled(cells, Filling{declaration});
}

}
}

// Year and month are compared together, so May 2022 gives false, and June 2022 and January 2023
// give true. Whether the period is quarterly plays no part.
bool has_graphic_page(AdvancePeriod period)
{
    return Period{period.year, period.month} >= Period{2022, 6};
}

GraphicForm graphic_page(const Declaration& declaration)
{
    const bool linear = declaration.year.linear(), quarterly = declaration.year.period.quarterly;
    // The braces make a string of three characters: a linear quarter gives LK1, a month on the
    // scale PM1.
    GraphicForm page{.code = std::string{linear ? 'L' : 'P', quarterly ? 'K' : 'M', '1'},
                     .title = !linear     ? "PIT-5 (wzo`r 16)"_t
                              : quarterly ? "PIT-5L (wzo`r 4)"_t
                                          : "PIT-5L"_t,
                     .grouped = kkk_pitsza() == 1};
    if (linear)
        pit5::fill(page, declaration, {pit5::head, pit5::named, pit5::linear, pit5::advance, pit5::payment});
    else
        pit5::fill(page, declaration,
                   {pit5::head, pit5::named, pit5::sources, pit5::correction, pit5::deductions, pit5::on_the_scale, pit5::advance,
                    pit5::payment});
    return page;
}

// The declaration is taken by value because the figures of a linear one are rearranged below
// before the boxes are filled.
GraphicForm internal_document(Declaration declaration)
{
    const bool linear = declaration.year.linear();
    if (Figures& figures = declaration.figures; linear) { // it goes into the boxes of the scale
        // The linear tax has only a total, so it is shown as business income too. The income after
        // losses is worked out here: 10000.00 less 2000.00 gives 8000.00.
        figures.business = figures.total;
        figures.after_losses = figures.total.income - figures.losses;
    }
    // The papers of version 15 give the code whatever the year of the declaration. Before :: only
    // namespaces and types are looked up, so paper:: still means the namespace although a variable
    // of that name is being declared.
    const Paper& paper = linear ? paper::linear_15 : paper::form_15;
    GraphicForm page{.code = paper.settlement(declaration.year.period.quarterly), .title = "Dokument wewnetrzny PIT5"};
    pit5::fill(page, declaration,
               {pit5::exported_head, pit5::named, pit5::sources, pit5::deductions, pit5::exported_tax, pit5::payment});
    return page;
}

}
