/*
 * Turns a declaration into the numbered values of a form by running a list of cells over it.
 * Filling first gathers what the cells draw on: the rows of the taxpayer and his tax office, and
 * the lists of his sources. filled() passes it with a new Pen to write(), which lets each cell put
 * its values where the pen stands. The position of the pen is the state they share, so the order
 * of the cells decides which number a value gets.
 */
#include "tax/forms/cells.h"

#include "records/identifiers.h"
#include "suite/parameters.h"
#include "tables/przeds.h"

namespace dorva::pit5 {

namespace {

// The parts, each behind its separator, up to the first one that is blank.
std::string street_address(std::initializer_list<std::pair<const char*, const TextField&>> parts)
{
    // A blank street also drops the numbers behind it. The separators bring their own spaces, so
    // the result can be joined straight to the town.
    std::string text;
    for (const auto& [separator, field] : parts) {
        if (field.empty())
            break;
        text += separator + trim(field());
    }
    return text;
}

// Until 2000 the tax number of a business is written like the taxpayer's.
std::string business_nip(const Declaration& declaration, const std::string& stored)
{
    return declaration.oryginal && declaration.year.period.year <= 2000 ? plain_nip(stored) : daj_nip(stored);
}

Listed listed(const Declaration& declaration, const EnterpriseIncome& income)
{
    table::Przeds firm;
    firm.by_number.seek(income.przeds);
    // The share becomes a percentage with 8 decimals: a third is 33.33333333.
    return {{business_nip(declaration, firm.nip()), firm.regon(), trim(firm.nazwa()),
             trim(firm.miasto()) + street_address({{" ul.", firm.ulica}, {" ", firm.nr_d}, {" / ", firm.nr_m}})},
            round_to(income.share.value() * 100, 8),
            IncomeSource::of(income.revenue, income.costs)};
}

bool has_no_amounts(const Listed& source)
{
    // Revenue and costs are tested, not the result: a source whose costs equal its revenue still
    // has to be listed.
    return source.amounts.revenue == zero_zl && source.amounts.costs == zero_zl;
}

// The free profession comes first. Before 1997 it follows the first two enterprises, and never takes the first block.
std::vector<Listed> businesses_of(const Declaration& declaration)
{
    const YearToDate& year = declaration.year;
    std::vector<Listed> all;
    for (const EnterpriseIncome& income : year.enterprises)
        all.push_back(listed(declaration, income));

    const Row& row = year.row;
    const Listed profession{{business_nip(declaration, row.wol_nip()), row.wol_regon(), row.wol_nazwa(), row.wol_gdzie()},
                            row.wol_udz(),
                            IncomeSource::of(year.sheet.wolne_zaw(), year.sheet.k_wolne_za())};
    if (has_no_amounts(profession))
        return all;
    const bool comes_first = year.period.year >= 1997;
    // An empty business takes the first block, so that the profession lands in the second.
    if (!comes_first && all.empty())
        all.push_back({Lines(4)});
    // Before 1997, one enterprise puts the profession at index 1; three put it at index 2 and push
    // the third enterprise behind it.
    all.insert(all.begin() + (comes_first ? 0 : std::min(std::ssize(all), std::ptrdiff_t{2})), profession);
    return all;
}

// Those that have amounts, the rental first. Before 1997 it comes last, and also without amounts if the form has room.
std::vector<Listed> other_sources_of(const YearToDate& year)
{
    const Row& row = year.row;
    const SheetSums& sums = year.sheet;
    const Listed rental{{row.najem_prz(), row.najem_gd()}, row.najem_ud(), IncomeSource::of(sums.najem(), sums.k_najem())};
    std::vector<Listed> all{
        {{row.wsp_prz(), row.wsp_gdzie()}, row.wsp_pr1(), IncomeSource::of(sums.wsp_p1(), sums.wsp_k_p1())},
        {{row.wsp_prz1(), row.wsp_gdzie1()}, row.wsp_pr2(), IncomeSource::of(sums.wsp_p2(), sums.wsp_k_p2())},
    };
    // Blank co-ownerships must go before the rental is placed, because the size tested below
    // counts the blocks in use. Before 1997 a rental without amounts is added beside one
    // co-ownership, but not beside two.
    std::erase_if(all, has_no_amounts);
    const bool comes_first = year.period.year >= 1997;
    if (!has_no_amounts(rental) || (!comes_first && all.size() < 2))
        all.insert(comes_first ? all.begin() : all.end(), rental);
    return all;
}

bool is_represented()
{
    // Either setting is enough. Both signer functions ask here, so first name and surname come
    // from the same person.
    return !blank(p_rep_naz()) || !blank(p_rep_tel());
}

std::string day_text(const Filling& filling, Date day)
{
    return replaced(day.text(), ".", filling.declaration.oryginal ? "" : "-");
}

}

// The reference `year` is declared before the lists and so is already bound when
// other_sources_of() uses it. Filling keeps references into the declaration, which must outlive
// it.
Filling::Filling(const Declaration& declaration)
    : declaration{declaration}, businesses{businesses_of(declaration)}, other_sources{other_sources_of(year)}
{
    taxpayer.by_number.seek(year.taxpayer);
    // Needs the taxpayer's row, so it comes after the seek above.
    office.by_code.seek(taxpayer.skarbowy);
}

PrintValue Filling::date(Date day) const
{
    return declaration.oryginal ? PrintValue{day} : PrintValue{day.text()};
}

void Pen::pair(Money amount)
{
    values.set_amount(position, amount);
    // set_amount() has filled the next position too, with the grosze.
    position += 2;
}

void Pen::source(const IncomeSource& source)
{
    for (const Money amount : {source.revenue, source.costs, source.income, source.loss})
        pair(amount);
}

void Pen::block(const Listed& listed)
{
    // The number of texts sets the length: a business takes 4 + 1 + 8 = 13 positions, another
    // source 2 + 1 + 8 = 11. The sizes of no_business and no_other_source must agree with this.
    for (const std::string& text : listed.texts)
        put(text);
    put(listed.percent);
    source(listed.amounts);
}

// The places of a list count from where it begins.
void write(Cells cells, const Filling& filling, Pen& pen)
{
    // In a group that begins at position 30 this is 29, so from(1) leads back to 30.
    const int before_first = pen.position - 1;
    for (const Cell& cell : cells) {
        if (cell.moves)
            pen.position = before_first + cell.place;
        const int next = pen.position + cell.size;
        // A cell without a function leaves its positions empty; at() has size 0 and writes
        // nothing.
        if (cell.write)
            cell.write(filling, pen);
        else
            while (pen.position < next)
                pen.put({});
        // Set from the size, not from what was written. With one business in a room for three,
        // present_blocks writes 13 positions, yet the next cell begins 39 further on.
        pen.position = next;
    }
}

FormValues filled(Cells cells, const Filling& filling)
{
    Pen pen;
    write(cells, filling, pen);
    if (filling.declaration.remittance.pit5upper)
        for (int position = 1; position <= pen.values.count(); ++position)
            if (auto* text = std::get_if<std::string>(&pen.values[position]))
                *text = upper(*text);
    return std::move(pen.values);
}

Money read(MoneyField Row::*field, const Filling& filling)
{
    return (filling.year.sheet.*field)();
}

std::string read(TextField Row::*field, const Filling& filling)
{
    return (filling.year.row.*field)();
}

int read(WholeField Row::*field, const Filling& filling)
{
    return (filling.year.row.*field)();
}

PrintValue read(DateField Row::*field, const Filling& filling)
{
    return filling.date((filling.year.row.*field)());
}

std::string read(TextField Person::*field, const Filling& filling)
{
    return trim((filling.taxpayer.*field)());
}

PrintValue read(DateField Person::*field, const Filling& filling)
{
    return filling.date((filling.taxpayer.*field)());
}

std::span<const Listed> some_of(const std::vector<Listed>& all, std::size_t skipped, std::size_t count)
{
    // Both bounds are cut to the list, as a span may not reach past its end. Of 3 sources,
    // skipping 2 with room for 4 gives the third; skipping 5 gives none.
    const auto rest = std::span{all}.subspan(std::min(skipped, all.size()));
    return rest.first(std::min(count, rest.size()));
}

std::string nip(const Filling& filling)
{
    const std::string stored = filling.taxpayer.nip(), shown = daj_nip(stored);
    return filling.declaration.oryginal ? plain_nip(filling.year.period.year <= 2002 ? stored : shown) : shown;
}

std::string period(const Filling& filling)
{
    const AdvancePeriod& declared = filling.year.period;
    // The second quarter of 2022 ends in month 6, and 6 / 3 gives "02-2022", or "022022" on the
    // official form.
    return str_zero(declared.number(), 2) + (filling.declaration.oryginal ? "" : "-") + str(declared.year, 4);
}

std::string first_day(const Filling& filling)
{
    // For a quarter ending in June this is 6 - 3 + 1 = 4, the first of April; for a single month
    // it is that month.
    return day_text(filling, {filling.year.period.year, filling.year.period.month_before() + 1, 1});
}

std::string last_day(const Filling& filling)
{
    return day_text(filling, Date{filling.year.period.year, filling.year.period.month, 1}.month_end());
}

std::string tax_office(const Filling& filling)
{
    const table::Skarbowy& office = filling.office;
    return trim(office.nazwa()) + " " + transform(office.kod(), postal_picture) + " " + trim(office.miasto()) +
           street_address({{" ul.", office.ulica}, {" ", office.nr_d}});
}

std::string postal_code(const Filling& filling)
{
    return transform(filling.taxpayer.kod(), postal_picture);
}

std::string post_office(const Filling& filling)
{
    // Without a post office of its own, the address takes the town.
    return read(filling.taxpayer.poczta.empty() ? &Person::miasto : &Person::poczta, filling);
}

Money stock_value(const Filling& filling)
{
    return filling.figures.stock.value;
}

int stock_percent(const Filling& filling)
{
    return filling.figures.stock.percent;
}

Money stock_income(const Filling& filling)
{
    return filling.figures.stock.income;
}

std::string signer_first_name(const Filling& filling)
{
    return trim(is_represented() ? p_rep_im() : filling.taxpayer.imie1());
}

std::string signer_surname(const Filling& filling)
{
    return trim(is_represented() ? p_rep_naz() : filling.taxpayer.nazwisko());
}

PrintValue completion_date(const Filling& filling)
{
    return filling.date(filling.declaration.remittance.zm_data);
}

bool has_exempt_income(const Filling& filling)
{
    return filling.year.sheet.doch_zwoln() > zero_zl;
}

bool reports_liquidation_stock(const Filling& filling)
{
    return filling.year.row.remanent() > zero_zl && filling.year.row.wsk_proc() > 0;
}

}
