// A form is a list of cells. Each fills one or more numbered positions, so the numbers follow from the order:
//
//     constexpr Cell form[]{group<header>, at(17), source<&F::business>, pair<&F::exempt>, value<&Row::ulgi_pr>, ...};
//     static_assert(positions(form) == 214);
//
// The compiler checks each at(). What a cell shows is a member of Figures, a field of the sheet or of the taxpayer, or a
// function of the Filling.
#pragma once

#include "platform/text/number.h"
#include "tables/podatnik.h"
#include "tables/skarbowy.h"
#include "tax/forms/declaration.h"

#include <span>

namespace dorva::pit5 {

using F = Figures;
using Row = table::PodatnS;
using Person = table::Podatnik;

// A source that the form lists in a block of its own.
struct Listed {
    Lines texts; // a business: NIP, REGON, name, address; another source: name, place
    double percent = 0;
    IncomeSource amounts{};
};

// A declaration, and what its cells need from the registers.
struct Filling {
    explicit Filling(const Declaration& declaration);

    const Declaration& declaration;
    const YearToDate& year = declaration.year;
    const Figures& figures = declaration.figures;
    Person taxpayer;
    table::Skarbowy office;
    std::vector<Listed> businesses;    // the enterprises, and until 2000 the free profession
    std::vector<Listed> other_sources; // the rental and the co-ownerships

    PrintValue date(Date day) const; // a value on the official form, else a text
};

// Writes position after position.
struct Pen {
    FormValues values{};
    int position = 1;

    void put(PrintValue value) { values[position++] = std::move(value); }
    void pair(Money amount);                 // whole zloty, grosze
    void source(const IncomeSource& source); // pairs of revenue, costs, income and loss
    void block(const Listed& listed);
};

struct Cell {
    int size;
    void (*write)(const Filling&, Pen&) = nullptr;
    int place = 0;      // where it must begin; 0: anywhere
    bool moves = false; // continues at `place`, instead of checking it
};
using Cells = std::span<const Cell>;

constexpr Cell at(int position)
{
    return {0, nullptr, position};
}
constexpr Cell from(int position) // the next cells are written over earlier ones
{
    return {0, nullptr, position, true};
}
constexpr Cell unwritten(int count)
{
    return {count};
}

consteval int positions(Cells cells)
{
    int next = 1, end = 1;
    for (const Cell& cell : cells) {
        if (cell.place != 0 && !cell.moves && cell.place != next)
            throw "a cell is not at the position that its list states";
        next = (cell.place != 0 ? cell.place : next) + cell.size;
        end = std::max(end, next);
    }
    return end - 1;
}

void write(Cells cells, const Filling& filling, Pen& pen);
FormValues filled(Cells cells, const Filling& filling); // in capitals, when the user wants them

// What a cell shows. An amount of the sheet is its sum from January, any other field that of the period's last month.
template <class Value> Value read(Value Figures::*figure, const Filling& filling)
{
    return filling.figures.*figure;
}
template <class Value> Value read(Value (*function)(const Filling&), const Filling& filling)
{
    return function(filling);
}
Money read(MoneyField Row::*field, const Filling& filling);
std::string read(TextField Row::*field, const Filling& filling);
int read(WholeField Row::*field, const Filling& filling);
PrintValue read(DateField Row::*field, const Filling& filling);
std::string read(TextField Person::*field, const Filling& filling); // trimmed
PrintValue read(DateField Person::*field, const Filling& filling);

template <auto what> constexpr Cell value{1, [](const Filling& filling, Pen& pen) { pen.put(read(what, filling)); }};
template <auto what> constexpr Cell zloty{1, [](const Filling& filling, Pen& pen) { pen.put(whole(read(what, filling))); }};
template <auto what> constexpr Cell pair{2, [](const Filling& filling, Pen& pen) { pen.pair(read(what, filling)); }};
template <auto what> constexpr Cell source{8, [](const Filling& filling, Pen& pen) { pen.source(read(what, filling)); }};
template <auto holds> constexpr Cell flag{1, [](const Filling& filling, Pen& pen) { pen.put(holds(filling) ? 1 : 0); }};
template <MoneyField Row::*amount>
constexpr Cell month_pair{2, [](const Filling& filling, Pen& pen) { pen.pair((filling.year.row.*amount)()); }};
template <DateField Row::*day>
constexpr Cell date_text{1, [](const Filling& filling, Pen& pen) { pen.put((filling.year.row.*day)().text()); }};

template <const auto& cells>
constexpr Cell group{positions(cells), [](const Filling& filling, Pen& pen) { write(cells, filling, pen); }};
template <int count, const Cell& cell>
constexpr Cell repeated{count * cell.size, [](const Filling& filling, Pen& pen) {
                            for (int written = 0; written < count; ++written)
                                cell.write(filling, pen);
                        }};

// Positions that the program never fills.
inline constexpr Cell zero{1, [](const Filling&, Pen& pen) { pen.put(0); }};
inline constexpr Cell zero_pair{2, [](const Filling&, Pen& pen) { pen.pair(zero_zl); }};
inline constexpr Cell no_share{1, [](const Filling&, Pen& pen) { pen.put(0.0); }};
inline constexpr Cell no_text{1, [](const Filling&, Pen& pen) { pen.put(" "); }};
inline constexpr Cell empty_text{1, [](const Filling&, Pen& pen) { pen.put(""); }};
inline constexpr Cell no_date{1, [](const Filling& filling, Pen& pen) { pen.put(filling.date({})); }};
inline constexpr Cell no_tick{1, [](const Filling&, Pen& pen) { pen.put("@ "); }};
inline constexpr Cell no_business{13, [](const Filling&, Pen& pen) { pen.block({Lines(4, " ")}); }};
inline constexpr Cell no_other_source{11, [](const Filling&, Pen& pen) { pen.block({Lines(2, " ")}); }};

// Blocks of listed sources. A form has room for `count` of them behind the `skipped` ones that stand elsewhere.
using List = std::vector<Listed> Filling::*;
std::span<const Listed> some_of(const std::vector<Listed>& all, std::size_t skipped, std::size_t count);

// Only the blocks that there are: the others keep what was written before.
template <List list, const Cell& blank, int skipped, int count>
constexpr Cell present_blocks{count * blank.size, [](const Filling& filling, Pen& pen) {
                                  for (const Listed& listed : some_of(filling.*list, skipped, count))
                                      pen.block(listed);
                              }};
template <List list, const Cell& blank, int skipped, int count>
constexpr Cell blocks_over_blanks[]{repeated<count, blank>, from(1), present_blocks<list, blank, skipped, count>};

template <int skipped, int count>
constexpr Cell businesses = group<blocks_over_blanks<&Filling::businesses, no_business, skipped, count>>;
template <int skipped, int count>
constexpr Cell other_sources = group<blocks_over_blanks<&Filling::other_sources, no_other_source, skipped, count>>;

template <List list, int skipped, int count> IncomeSource total_of(const Filling& filling)
{
    IncomeSource total;
    for (const Listed& listed : some_of(filling.*list, skipped, count))
        total = total + listed.amounts;
    return total;
}
template <std::size_t business_room, std::size_t other_room> bool overflows(const Filling& filling)
{
    return filling.businesses.size() > business_room || filling.other_sources.size() > other_room;
}

// Items of the headers.
std::string nip(const Filling& filling);
std::string period(const Filling& filling); // "03-2022", of the month or the quarter
std::string first_day(const Filling& filling);
std::string last_day(const Filling& filling);
std::string tax_office(const Filling& filling); // with its address
std::string postal_code(const Filling& filling);
std::string post_office(const Filling& filling);

Money stock_value(const Filling& filling);
int stock_percent(const Filling& filling);
Money stock_income(const Filling& filling);

std::string signer_first_name(const Filling& filling); // of the representative, when the installation has one
std::string signer_surname(const Filling& filling);
PrintValue completion_date(const Filling& filling);

bool has_exempt_income(const Filling& filling);
bool reports_liquidation_stock(const Filling& filling); // also with a percentage below 1, which gives no tax

}
