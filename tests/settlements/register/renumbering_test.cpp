// An invoice that gets another number stays known to the documents that have charged its interest.
#include "settlements/interest/earlier_charges.h"
#include "settlements/interest/note_memo.h"
#include "settlements/interest/note_tables.h"
#include "tests/settlements/interest/debts.h"
#include "tests/support/records.h"

using namespace dorva;

namespace {

// Starts with two invoices numbered 7: one of August 2022 for 300, saved first as record 1, and
// one for 1000 as record 2, which the tests edit. The record numbers below depend on that order.
struct Renumbering : Debts {
    Renumbering()
    {
        auto older = entry("Fa ", "7", 300);
        older.data_dok = {2022, 8, 1};
        older.data_plat = older_due;
        EXPECT_TRUE(zapis_rozr(older));
        invoice("7", 1000);
    }

    const Date older_due{2022, 8, 31};
    const std::string seven = fit("7", 50);
    static constexpr RecordNumber namesake = 1;
    RecordNumber edited = 2;

    void edit(std::string_view number, Date issued, Date to_be_paid)
    {
        auto document = entry("Fa ", number, 1000);
        document.data_dok = issued;
        document.data_plat = to_be_paid;
        document.replaced = edited;
        ASSERT_TRUE(zapis_rozr(document));
        // Saving may put the document in another record, so the number is kept for the next edit
        // to replace the right one.
        edited = rozrach.number();
    }
    // The memo is a field of the shared rozrach, so the text lands in the document just saved. The
    // text has to be complete beforehand, since listed moves the same cursor.
    static RecordNumber charge(std::string_view symbol, std::string_view number, MemoField& memo, const std::string& text)
    {
        EXPECT_TRUE(zapis_rozr(entry(symbol, number, 5)) && change_record(rozrach, [&] { memo = text; }));
        return rozrach.number();
    }
    static std::string listed(RecordNumber invoice) { return rozrach.go(invoice) ? listed_as_charged(rozrach) : ""; }
};

TEST_F(Renumbering, IsFollowedByCollectiveInterestWhateverBecomesOfTheDate)
{
    const RecordNumber interest = charge("Oo ", "O1", rozrach.odsetki, listed(edited) + listed(namesake));
    // The first edit changes only the date, the second the number too, and the third makes the
    // invoice older than its namesake of 2022.
    const std::pair<std::string_view, Date> edits[]{{"7", {2023, 8, 2}}, {"8", {2023, 8, 2}}, {"8", {2021, 8, 2}}};
    for (const auto& [number, issued] : edits) {
        edit(number, issued, due);
        // Built before going to the interest document, because listed moves rozrach.
        const std::string memo = listed(edited) + listed(namesake);
        EXPECT_TRUE(rozrach.go(interest) && rozrach.odsetki() == memo) << number << " " << issued.text();
    }
}

TEST_F(Renumbering, IsFollowedByTheMemosOfAllNotes)
{
    const auto parts_from = [&](Date day) { return DocumentParts{"Fa ", seven, "     1", {{{day + 10, zero_zl}, 10, 2.5}}}; };
    // The issue day is 30 days before the due day, which for the older invoice gives 1 August
    // 2022, as it was saved. Number and dates together tell the namesakes apart.
    const auto line_from = [&](Date day) { return NoteLine{"Fa ", seven, day - 30, day, zl(1), zl(1), zl(2.5), 10}; };
    const RecordNumber earlier = charge("No ", "N1", rozrach.opis, memo_of(NoteLines{line_from(older_due), line_from(due)}));
    const RecordNumber note = charge("No ", "N2", rozrach.opis, memo_of(NoteParts{parts_from(older_due), parts_from(due)}));

    edit("8", {2023, 8, 1}, due);
    ASSERT_TRUE(rozrach.go(earlier));
    EXPECT_EQ(trim(lines_in(rozrach.opis()).front().nr_dowodu), "7") << "its namesake of another year";
    EXPECT_EQ(trim(lines_in(rozrach.opis()).back().nr_dowodu), "8");
    ASSERT_TRUE(rozrach.go(note));
    const NoteTotals totals = totals_of({"s", "     1", rozrach.opis(), "No ", rozrach.nr_dowodu()});
    // The 300 of the older invoice and the 1000 of the renumbered one; the interest is 2.5 from
    // each of the two parts.
    EXPECT_EQ(totals.wartosc, zl(1300)) << "a reprint finds both invoices";
    EXPECT_EQ(totals.odsetki, zl(5));
}

}
