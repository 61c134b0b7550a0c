/*
 * Builds the books that tax tests compute from: one taxpayer, firms with shares in them, ledger
 * entries, monthly totals and the taxpayer's monthly sheets. Entries and totals are separate
 * records, so a test that needs both in step books amounts through the overload that writes the
 * two. first_quarter combines these helpers into a ready example, and tax_year and positions_text
 * help to look at results.
 */
#include "tests/support/tax_books.h"

#include "enterprise/monthly_totals.h"

namespace dorva {

TaxBooks::TaxBooks()
{
    qenconfig = std::string{program::ledger};
    p_pdtnk = std::string{owner};
    p_query = 1;
    Transaction change;
    // EXPECT, because the ASSERT macros return from the function and cannot be used in a
    // constructor.
    EXPECT_TRUE(change.append(taxpayer));
    taxpayer.podatnik = owner;
    taxpayer.imie1 = "Jan";
    taxpayer.nazwisko = "Nowak";
    EXPECT_TRUE(change.commit());
}

void TaxBooks::add_firm(std::string_view przeds)
{
    add_enterprise(przeds);
    table::Przeds firm;
    ASSERT_TRUE(firm.by_number.seek(przeds));
    change(firm, [&](table::Przeds& firm) {
        firm.forma_ksg = "0";
        firm.nazwa = "Firma " + trim(przeds);
    });
}

void TaxBooks::own(int year, std::string_view przeds, Fraction share)
{
    ASSERT_TRUE(dodaj_wlasn(przeds, owner, year, share));
}

void TaxBooks::change_share(int year, std::string_view przeds, int first_month, int last_month, const Share& share)
{
    table::Wlasnosc record;
    ASSERT_TRUE(record.by_enterprise.seek(przeds, year, owner));
    // Both months are included: 4 to 6 changes three months.
    change(record, [&](table::Wlasnosc& record) {
        for (int month = first_month; month <= last_month; ++month)
            set_share(record, month, share);
    });
}

void TaxBooks::book(Date day, const std::function<void(Entry&)>& write, std::string_view przeds)
{
    // Entries are kept in the folder of their enterprise, so the table is opened there.
    Entry entry{folder_of_enterprise(przeds)};
    Transaction change;
    ASSERT_TRUE(change.append(entry));
    entry.przeds = przeds;
    entry.zaklad = "0";
    entry.data = day;
    // Comes after the key fields, so a test can still replace them.
    write(entry);
    ASSERT_TRUE(change.commit());
}

void TaxBooks::book(Date day, double revenue, double costs, std::string_view przeds)
{
    // Generic, since the same two fields are raised in an entry and in a monthly total.
    const auto add = [&](auto& record) {
        record.handel += round2(revenue);
        record.inne_u += round2(costs);
    };
    book(day, add, przeds);
    // Adds to what the month already has, so several bookings in one month accumulate.
    totals(day.year(), day.month(), add, przeds);
}

void TaxBooks::totals(int year, int month, const std::function<void(table::ZakladS&)>& write, std::string_view przeds)
{
    table::ZakladS record{folder_of_enterprise(przeds)};
    // Dod_sum_zakl goes first, so that the month can be found even when nothing has been totalled
    // in that year.
    ASSERT_TRUE(Dod_sum_zakl(year, przeds, "0") && record.by_month.seek(przeds, "0", year, month));
    change(record, write);
}

void TaxBooks::sheet(int year, int month, const std::function<void(Row&)>& write)
{
    Row row;
    // Dod_sum_po is called only when the month is not found, and then the search is repeated.
    ASSERT_TRUE(row.by_month.seek(owner, year, month) || (Dod_sum_po(year, owner) && row.by_month.seek(owner, year, month)));
    change(row, write);
}

void TaxBooks::first_quarter(int year, TaxForm form)
{
    own(year);
    ASSERT_TRUE(_ustaw_pod(owner, year, {form}));
    for (int month = 1; month <= 3; ++month) {
        // January gets 50,000 of revenue and 10,000 of costs, March 70,000 and 20,000; the quarter
        // makes 180,000 and 45,000.
        book({year, month, 10}, 40'000 + 10'000 * month, 5'000 + 5'000 * month);
        sheet(year, month, [](Row& row) { row.zus = round2(1'800); });
    }
}

TaxYear TaxBooks::tax_year(int year)
{
    return {owner, year, licz_poprzednie(owner, year, 12).value()};
}

std::string positions_text(const FormValues& values, int first, int last)
{
    // Called by std::visit with whichever type a position holds. Types without a branch of their
    // own go to str(), and an unset position still gives a text, so the places between the bars
    // keep their order.
    const auto text = []<class Value>(const Value& value) -> std::string {
        if constexpr (std::same_as<Value, std::string>)
            return trim(value);
        else if constexpr (std::same_as<Value, Date>)
            return "day " + trim(value.key());
        else if constexpr (std::same_as<Value, std::monostate>)
            return "none";
        else
            return str(value);
    };
    Lines texts;
    // Both ends are included: positions 3 to 5 give three texts.
    for (int position = first; position <= last; ++position)
        texts.push_back(std::visit(text, values[position]));
    return join(texts, "|");
}

}
