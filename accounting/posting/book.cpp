/*
 * Writes entries into the book of revenues and costs and carries their amounts into the totals of
 * their month. Writing checks the entry, locks the contractor and the month, takes the next
 * position, fills the columns and commits all of it as one change. Removing takes the amounts off
 * again, but within the caller's transaction and with the costs worked out from the record.
 * Entries can also be listed or renamed by document, number, contractor and year.
 */
#include "accounting/posting/book.h"

#include "contractors/picks.h"
#include "enterprise/monthly_totals.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/period.h"
#include "suite/settings/ledger_settings.h"
#include "tables/vivuvu.h"
#include "tables/zaklad_s.h"

#include <algorithm>
#include <span>

namespace dorva {

namespace {

using table::Vivuvu, table::ZakladS;

constexpr int has_entries = 1, closed = 2; // status of a month
constexpr int last_position = 99'999;
constexpr Text out_of_range = "Przekroczenie zakresu pola !"_t;

struct Column {
    int code;
    MoneyField Vivuvu::*field;
    bool is_cost = false;
};

// The order matters to column_of, which reports the first column whose field holds an amount.
// Fields that occur twice are therefore reported under the earlier code: handel as sales, zakup as
// goods.
constexpr Column single_columns[]{
    {book_column::sales, &Vivuvu::handel},
    {book_column::other_revenue, &Vivuvu::uslugi},
    {book_column::goods, &Vivuvu::zakup, true},
    {book_column::incidental, &Vivuvu::ubocz_u, true},
    {book_column::turnover, &Vivuvu::obrotowy, true},
    {book_column::representation, &Vivuvu::reprezent, true},
    {book_column::wages, &Vivuvu::wynagr_got, true},
    {book_column::additional, &Vivuvu::dod, true},
    {book_column::other_costs, &Vivuvu::inne_u, true},
    {book_column::stock_taking, &Vivuvu::zakup},
    {book_column::both_revenues, &Vivuvu::handel},
    {book_column::research, &Vivuvu::badania},
    {book_column::owner_insurance, &Vivuvu::zus_wlas},
    {book_column::owner, nullptr}, // the amount is the owner's number
};

// Codes for entries that bring a list of amounts; they are looked up apart from the single ones.
constexpr Column list_columns[]{
    {7, &Vivuvu::handel},         {8, &Vivuvu::uslugi},           {10, &Vivuvu::zakup, true},
    {11, &Vivuvu::ubocz_u, true}, {12, &Vivuvu::reprezent, true}, {13, &Vivuvu::wynagr_got, true},
    {14, &Vivuvu::inne_u, true},  {16, &Vivuvu::dod, true},       {book_column::research, &Vivuvu::badania},
};

const Column* find_column(std::span<const Column> columns, int code)
{
    const auto found = std::ranges::find(columns, code, &Column::code);
    return found != columns.end() ? &*found : nullptr;
}

// The put functions dereference what find_column returns, so this must have passed before they
// run. In a list an unknown code is allowed with a zero amount, because put_several_amounts skips
// those.
bool has_known_columns(const BookEntry& entry)
{
    if (!entry.columns)
        return find_column(single_columns, entry.kolumna);
    return std::ranges::all_of(*entry.columns, [](const ColumnAmount& each) {
        return each.wartosc == zero_zl || find_column(list_columns, each.kolumna);
    });
}

bool is_in_range(const BookEntry& entry)
{
    // The bound itself does not fit: the largest amount accepted is 999 999 999,98.
    const auto fits = [](Money amount) { return amount < Money::from_grosze(999'999'999'99); };
    return entry.columns ? std::ranges::all_of(*entry.columns, fits, &ColumnAmount::wartosc)
                         : fits(entry.wartosc) && fits(entry.wart_dod);
}

// Why the month under the cursor takes no entry; empty when it does.
std::string refusal_of(const ZakladS& month)
{
    if (month.status() == closed)
        return capitalised(calendar_month_name(month.miesiac())) + str(month.rok(), 5) + " zostal` zamknie`ty !"_t;
    if (month.status() > closed)
        return "Przeprowadz` porza`dkowanie bazy \"ZAKLAD_S.DBF\" !"_t;
    const Loaded settings{kk, p_przds(), p_zkld()};
    ZakladS before{month};
    // Looks only at the month numbered one less in the same year, 4 for May, and a month without a
    // record refuses nothing.
    if (!kk_uprzywi() && before.by_month.seek(p_przds, p_zkld, month.rok, month.miesiac() - 1) && before.status() < closed)
        return "Nie zamknie`to poprzednich miesie`cy !"_t;
    return {};
}

// Looks from January up to the month of the given day, so entries of later months have no
// influence. If the last one found has position 41, the next is 42; a year without entries starts
// at 1.
int next_position(Date day)
{
    Vivuvu last;
    Range year_so_far = last.by_month.range_between({p_przds, p_zkld, day.year_key() + "01"}, {p_przds, p_zkld, day.month_key()});
    return year_so_far.last() ? last.lp() + 1 : 1;
}

// The next three give what the entry adds to the costs of its month.
Money put_amount(Vivuvu& record, const Column& column, Money amount, const BookEntry& entry)
{
    // Added rather than set, because a list may name the same column more than once.
    record.*column.field += amount;
    if (column.code == book_column::research) {
        // When the entry gives no separate amount, the whole of badania is taken.
        record.badan_odl = entry.wart_dod != zero_zl ? entry.wart_dod : record.badania();
        record.badan_opis = entry.badan_opis;
    }
    return column.is_cost ? amount : zero_zl;
}

Money put_several_amounts(Vivuvu& record, const BookEntry& entry)
{
    Money costs;
    for (const auto& [code, amount] : *entry.columns)
        if (amount != zero_zl)
            costs += put_amount(record, *find_column(list_columns, code), amount, entry);
    return costs;
}

Money put_single_amount(Vivuvu& record, const BookEntry& entry)
{
    const Column& column = *find_column(single_columns, entry.kolumna);
    Money costs = column.field ? put_amount(record, column, entry.wartosc, entry) : zero_zl;
    // True for goods and for stock-taking alike, since both use this field.
    if (column.field == &Vivuvu::zakup)
        (entry.czy_zak_16 ? record.inne_u : record.ubocz_u) = entry.wart_dod;
    switch (entry.kolumna) {
    case book_column::goods:
        costs += record.ubocz_u();
        break;
    case book_column::stock_taking:
        // The month as a letter: a for January, c for March, l for December. That it is filled is
        // how count() recognises a stock-taking.
        record.remanent = std::string(1, static_cast<char>('a' + entry.data.month() - 1));
        break;
    case book_column::both_revenues:
        record.uslugi = entry.wart_dod;
        break;
    case book_column::owner:
        record.wlasciciel = str(entry.wartosc, 4);
        break;
    }
    // These optional values come last and replace what the column itself may have put into the
    // same fields. They do not change the costs returned.
    if (entry.rubr_dod)
        record.dod = *entry.rubr_dod;
    if (entry.zus_wlas)
        record.zus_wlas = *entry.zus_wlas;
    if (entry.wlasciciel)
        record.wlasciciel = *entry.wlasciciel;
    return costs;
}

enum class Counted { in, out };

// A stock-taking counts only with its additional column.
void count(const Vivuvu& record, Money costs, ZakladS& month, Counted counted)
{
    // Removing adds the negated amount, so both directions go through the one list of fields
    // below.
    const auto add = [=](MoneyField& total, Money amount) { total += counted == Counted::in ? amount : -amount; };
    add(month.dod, record.dod());
    if (!record.remanent.empty())
        return;
    add(month.handel, record.handel());
    add(month.uslugi, record.uslugi());
    add(month.zakup, record.zakup());
    add(month.ubocz_u, record.ubocz_u());
    add(month.obrotowy, record.obrotowy());
    add(month.reprezent, record.reprezent());
    add(month.wynagr_got, record.wynagr_got());
    add(month.inne_u, record.inne_u());
    add(month.badania, record.badania());
    add(month.badan_odl, record.badan_odl());
    add(month.zus_wlas, record.zus_wlas());
    add(month.koszt, costs);
}

// An entry does not keep how it was written. The additional column is taken for a cost only when it stands alone.
Money costs_of(const Vivuvu& record)
{
    const Money costs =
        record.zakup() + record.ubocz_u() + record.obrotowy() + record.reprezent() + record.wynagr_got() + record.inne_u();
    const bool has_other_amounts = costs != zero_zl || !record.handel.empty() || !record.uslugi.empty() ||
                                   !record.badania.empty() || !record.zus_wlas.empty();
    // Purchases of 100,00 with incidental costs of 20,00 and an additional 30,00 give 120,00; the
    // additional 30,00 alone gives 30,00.
    return has_other_amounts ? costs : record.dod();
}

// Research costs may repeat what another column holds, so they count only when they stand alone.
Money amount_of(const Vivuvu& record)
{
    // Wages of 50,00 repeated as research costs give 50,00, not 100,00.
    const Money amount = record.handel() + record.uslugi() + costs_of(record);
    return amount != zero_zl ? amount : record.badania();
}

int column_of(const Vivuvu& entry)
{
    const auto has_amount = [&](const Column& column) { return column.field && !(entry.*column.field).empty(); };
    const auto column = std::ranges::find_if(single_columns, has_amount);
    return column != std::end(single_columns) ? column->code : 0;
}

// The order narrows the range to document and number, and the condition checks contractor and
// year. It refers to `name` and `entry`, so both must live as long as the range.
Range entries_under(const BookName& name, Vivuvu& entry)
{
    return entry.by_number.range(p_przds, p_zkld, name.dokument, name.nr_dowodu).where([&] {
        return entry.kontrahent() == name.kontrahent && entry.data().year() == name.year;
    });
}

// Position 0 means that nothing was written. An empty refusal beside it leaves ksieguj without a
// message to show.
struct Outcome {
    int position = 0;
    std::string refusal{};
};

Outcome write_entry(const BookEntry& entry, const WrittenWithEntry& with_it)
{
    if (!_brv_vivuvu())
        return {.refusal = "W systemie nie zainstalowano modul`u \"KSIE`GA\" !"_t};
    if (entry.data.empty())
        return {.refusal = "Bl`a`d okres`lenia przesyl`anej daty do f. ksie`guja`cej."_t};
    if (!is_in_range(entry))
        return {.refusal = out_of_range};
    ZakladS month;
    const auto find_month = [&] { return month.by_month.seek(p_przds, p_zkld, entry.data.year(), entry.data.month()); };
    // A month without totals gets them from Dod_sum_zakl and is then sought again; if either step
    // fails, nothing is written.
    if (!find_month() && !(Dod_sum_zakl(entry.data.year(), p_przds(), p_zkld()) && find_month()))
        return {};

    Transaction change;
    if (!lock_contractor(change, entry.kontrahent))
        return {};
    if (!change.lock(month))
        return {};
    // Asked only under the lock, so that another station cannot close the month between this check
    // and the commit.
    if (std::string why = refusal_of(month); !why.empty())
        return {.refusal = why};
    if (!has_known_columns(entry))
        return {.refusal = "Niewl`as`ciwa kolumna ksie`gi."_t};
    Vivuvu record;
    if (!change.append(record))
        return {};
    // Taken while the month is locked, so two stations writing to the same month do not get the
    // same number.
    const int position = next_position(entry.data);
    if (position > last_position)
        return {.refusal = out_of_range};
    record.przeds = p_przds();
    record.zaklad = p_zkld();
    record.data = entry.data;
    record.lp = position;
    record.dokument = entry.dokument;
    record.nr_dowodu = entry.nr_dowodu;
    record.kontrahent = entry.kontrahent;
    record.opis = entry.opis;
    record.szczegol = entry.szczegol;
    record.uwagi = entry.uwagi;
    record.id_kurs = entry.id_kurs;
    record.kurs_walut = entry.kurs_walut;
    record.nr_ksef = entry.nr_ksef;
    const Money costs = entry.columns ? put_several_amounts(record, entry) : put_single_amount(record, entry);
    count(record, costs, month, Counted::in);
    // count() does not handle the owner's column, so its value is added to the month here.
    if (!entry.columns && entry.kolumna == book_column::owner)
        month.wlasciciel += entry.wartosc;
    month.status = has_entries;
    // The caller's own writes join the same change and learn the position. If they return false
    // the commit is not reached, and the result is position 0.
    const bool written = (!with_it || with_it(change, position)) && change.commit();
    return {written ? position : 0};
}

}

int ksieguj(const BookEntry& entry, const WrittenWithEntry& with_it)
{
    const Outcome outcome = write_entry(entry, with_it);
    if (!outcome.refusal.empty())
        message(outcome.refusal);
    return outcome.position;
}

std::vector<BookedAmount> booked_under(const BookName& name)
{
    std::vector<BookedAmount> found;
    Vivuvu entry;
    for (Range all = entries_under(name, entry); all.next();)
        found.push_back({entry.data(), amount_of(entry), column_of(entry)});
    return found;
}

// The totals of the months stay as they are, since names do not enter them.
void rename_entries(const BookName& former, const BookName& present)
{
    Vivuvu entry;
    std::vector<RecordNumber> found; // the order changes with the names
    for (Range all = entries_under(former, entry); all.next();)
        found.push_back(entry.number());
    for (const RecordNumber number : found)
        if (entry.go(number))
            change_record(entry, [&] {
                entry.dokument = present.dokument;
                entry.nr_dowodu = present.nr_dowodu;
                entry.kontrahent = present.kontrahent;
            });
}

// Does not commit; that is left to the owner of the transaction. False when a lock is refused or
// the month is not found or is closed, and then neither the entry nor the totals have been
// changed.
bool remove_book_entry(Transaction& change, Vivuvu& entry)
{
    ZakladS month;
    if (!change.lock(entry) || !month.by_month.seek(entry.przeds, entry.zaklad, entry.data().year(), entry.data().month()) ||
        !change.lock(month) || month.status() >= closed)
        return false;
    // Comes before the erasure, because the amounts are read from the entry.
    count(entry, costs_of(entry), month, Counted::out);
    change.erase(entry);
    return true;
}

}
