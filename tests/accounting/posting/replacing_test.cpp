/*
 * Covers what happens when a posting meets one already in the journal: replacing it, renaming it,
 * choosing its number and symbol, and doing so while other stations work on the same records. The
 * fixture posts "Pk 1" first, and the tests then post again through do_efki, often changing a
 * table from within a queued question to play the other station. The common rule is that the old
 * posting goes only when a line of the new one can be written, and that it goes as a whole.
 */
#include "accounting/posting/journal_numbers.h"
#include "accounting/posting/journal_symbols.h"
#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "tests/accounting/posting/journal.h"
#include "tests/support/stations.h"

namespace {

const std::string first_posting = "Pk 1: 100 w 10.00, 700 m 10.00";

// The journal holds "Pk 1", and its first line is split.
struct Replacing : Journal {
    Replacing()
    {
        do_efki(transfer("1"));
        add<table::FkPozM>({{"odnosnik", "     1"}, {"nr_poz", "  1"}});
    }
    // Leaves renamed_from.day empty; the old posting is then found although its date is not given.
    static PostingRequest renamed(std::string number)
    {
        PostingRequest request = transfer(number, 20);
        request.renamed_from = {"Pk ", "1"};
        return request;
    }
    static test::HoldingStation hold_split()
    {
        return test::HoldingStation{[](const auto& hold) {
            table::FkPozM share;
            Transaction change;
            return change.lock(share, 1) && hold();
        }};
    }
};

// The number " 1" matches the stored "1" under each alignment tried. Even a quiet request asks
// here, since only the user can choose between replacing, a new number and giving up.
TEST_F(Replacing, IsAChoiceWhenTheNumberIsThereHoweverItWasAligned)
{
    PostingRequest again = transfer(" 1", 20);
    again.quiet = true;
    for (const int alignment : {1, 3, 4}) {
        p_porzadek = alignment;
        sees("Dok. Pk  1 przesl`ano jux` do FK !"_t).answer("Rezygnacja");
        EXPECT_EQ(do_efki(again).refusal, "Rezygnacja z zasta`pienia starego wpisu"_t);
    }
    // Pressing Enter keeps the number that is taken, so it is asked for again until "2" is free.
    console.answer("Nowy zapis").press({key::enter});
    is_told("w roku 2024 jux` istnieje !"_t);
    enters_number("2");
    do_efki(again);
    // With one line fewer, the replaced document shows that the old lines are gone and not merely
    // overwritten. The split of its first line goes with them.
    again.ready_lines.pop_back();
    console.answer("Zasta`pienie"_t);
    do_efki(again);
    EXPECT_THAT(documents(), ElementsAre("Pk 1: 100 w 20.00", "Pk 2: 100 w 20.00, 700 m 20.00"));
    EXPECT_EQ(table::FkPozM{}.count(), 0u);
}

// The posting is of 15 May, so a former day of 14 May finds nothing and "Pk 1" stays beside the
// new "Pk 2". Without a day, "Pk 1" is first replaced under its own number and then gives way to
// "Pk 3".
TEST_F(Replacing, RemovesThePostingUnderTheFormerNameAndDate)
{
    PostingRequest other_day = renamed("2");
    other_day.renamed_from.day = {2024, 5, 14};
    do_efki(other_day);
    EXPECT_THAT(documents(), Contains(first_posting));
    do_efki(renamed("1")); // without a question: the one that has the number goes
    do_efki(renamed("3"));
    EXPECT_THAT(documents(), ElementsAre(HasSubstr("Pk 2:"), HasSubstr("Pk 3:")));
}

// Account 900 is blocked and giving up leaves the new document without a line, so the old one must
// survive, whether it was to be renamed or replaced.
TEST_F(Replacing, LosesNothingWhenNoNewLineIsWritten)
{
    for (PostingRequest request : {renamed("2"), transfer("1")}) {
        request.ready_lines = {{"900", Side::debit, zl(1)}};
        if (request.nr_dowodu == "1")
            console.answer("Zasta`pienie"_t);
        console.answer("Rezygnacja");
        EXPECT_FALSE(do_efki(request).written);
    }
    PostingRequest refused = renamed("2");
    refused.data_ksg = {2025, 1, 2};
    // The new date lies in 2025, so the former day is given to name the old posting. It still
    // stays, because the refusal comes before the removal.
    refused.renamed_from.day = {2024, 5, 15};
    refused.quiet = true;
    EXPECT_EQ(do_efki(refused).refusal, "Brak kont analitycznych dla zakl`adu nr: 0"_t);
    EXPECT_THAT(documents(), ElementsAre(first_posting));
}

// The status is read again after the answer, as the document may be booked while the question
// stands. Replacing then stops the whole posting, whereas after a rename the new document is
// written and the booked one stays beside it.
TEST_F(Replacing, SparesADocumentThatIsBookedEvenWhileTheUserAnswers)
{
    console.look([] { set<table::FkNagl>(1, "status", "1"); }).answer("Zasta`pienie"_t);
    is_told("Zasta`pienie zabronione."_t);
    EXPECT_FALSE(do_efki(transfer("1", 20)).written);
    is_told("Usunie`cie zabronione !"_t);
    do_efki(renamed("2"));
    EXPECT_THAT(documents(), ElementsAre(first_posting, HasSubstr("Pk 2:")));
}

// While one split is locked, no part of "Pk 1" may go. Giving up a replacement cancels the
// posting; giving up a removal after a rename only keeps the old document, so "Pk 2" is written
// all the same.
TEST_F(Replacing, IsAllOrNothingWhenASplitIsBusy)
{
    auto other = hold_split();
    console.answer("Zasta`pienie"_t).answer("Nie");
    sees("Czy zrezygnowac` z przesyl`u do FK ?"_t).answer("Tak");
    EXPECT_FALSE(do_efki(transfer("1", 20)).written);
    console.answer("Nie");
    sees("Czy zrezygnowac` z kasowania dokumentu ?"_t).answer("Tak");
    do_efki(renamed("2"));
    EXPECT_THAT(documents(), ElementsAre(first_posting, HasSubstr("Pk 2:")));

    // The lock is released between two answers, so the next attempt removes "Pk 1".
    console.answer("Nie").look([&] { EXPECT_TRUE(other.release()); }).answer("Nie");
    do_efki(renamed("3"));
    EXPECT_THAT(documents(), ElementsAre(HasSubstr("Pk 2:"), HasSubstr("Pk 3:")));
}

// The question about the blocked second line gives the other station its moment. Header and month
// are checked again before the next line, so only the first line, 100 w 10.00, remains.
TEST_F(Replacing, ByAnotherStationOrAClosedMonthEndsAPostingBetweenItsLines)
{
    // Header 2 is the first new document, as the fixture made header 1. The closed month comes
    // last because it stays closed for whatever follows.
    const std::pair<std::function<void()>, Text> cases[]{
        {[] { set<table::FkNagl>(2, "status", "1"); }, "Dokument zostal` zmieniony"_t},
        {[] {
             add<table::FkStat>({{"miesiac", " 5"}, {"status", "1"}});
         },
         "Miesia`c zostal` zamknie`ty"_t},
    };
    for (const auto& [meanwhile, said] : cases) {
        PostingRequest request = transfer(first(said, 1));
        request.ready_lines.insert(request.ready_lines.begin() + 1, {"900", Side::debit, zl(1)});
        console.look(meanwhile).answer("Omin`"_t);
        is_told(said);
        do_efki(request);
        EXPECT_EQ(documents().back(), "Pk " + first(said, 1) + ": 100 w 10.00");
    }
}

using Numbers = Journal;

// The number is free when the posting starts and is taken while the user chooses the event. Esc
// does not end the question this time; only another number does.
TEST_F(Numbers, TakenWhileTheUserAnswersAreAskedAgainWithoutAWayOut)
{
    PostingRequest request = transfer("1", 20);
    request.event.reset();
    console.look([] { do_efki(transfer("1")); }).press({key::enter, key::enter});
    is_told("jux` istnieje !"_t).press({key::esc});
    enters_number("2");
    do_efki(request);
    EXPECT_THAT(documents(), ElementsAre(first_posting, "Pk 2: 100 w 20.00, 700 m 20.00"));
}

// Szuk_ostatni gives the last number of the period: 10 for the year, though it is dated before the
// 9, and 9 for May alone. A period without documents gives its first number with the year, such as
// "1/25", and numbering 3 gives none.
TEST_F(Numbers, AreProposedByTheNumberingPeriod)
{
    do_efki(transfer("9"));
    PostingRequest april = transfer("10");
    april.data_ksg = {2024, 4, 1};
    do_efki(april);
    const struct {
        int numbering;
        Date day;
        std::string proposed;
    } cases[]{{1, {2024, 6, 1}, "10"},
              {1, {2025, 6, 1}, "1/25"},
              {2, {2024, 5, 1}, "9"},
              {2, {2024, 6, 1}, "1/24"},
              {3, {2024, 5, 1}, ""}};
    for (const auto& [numbering, day, proposed] : cases) {
        fk_s_numer = numbering;
        EXPECT_EQ(Szuk_ostatni("Pk ", day), fit_right(proposed, 50));
    }
    fk_s_numer = 1;
    // The document's own number "FV 12" is proposed first; F2 brings the last number of the
    // journal and F3 goes back.
    sees("FK: FV 12").press({key::f2});
    sees("FK: 10").press({key::f3, key::enter});
    EXPECT_EQ(trim(Daj_nr_dowodu({"Pk ", "1", {2024, 5, 1}}, {"Fo ", "FV 12", true})), "FV 12");
    console.press({key::esc}).answer("Nie");
    EXPECT_EQ(Daj_nr_dowodu({"Pk ", "1", {2024, 5, 1}}), "");
}

// Three stations post without end until they are killed at an arbitrary point. Even numbers
// replace the odd ones before them, so removals are cut off as well as additions, while about
// every second document remains to be counted.
TEST_F(Numbers, AndDocumentsStayWholeWhenStationsAreKilled)
{
    std::vector<test::Station> stations;
    for (const std::string name : {"A", "B", "C"})
        stations.emplace_back([&] {
            // Nobody can answer at these stations, so a busy record has to be tried again without
            // a question.
            table_surroundings().go_on_trying = [](const std::string&) { return true; };
            for (int number = 1;; ++number) {
                PostingRequest request = transfer(name + str(number));
                request.renamed_from = {"Pk ", name + str(number % 2 ? 0 : number - 1)};
                do_efki(request);
            }
            return true;
        });
    // Waits for 30 headers, but no longer than 6000 times 10 ms, about a minute.
    for (int waited = 0; waited < 6000 && table::FkNagl{}.count() < 30; ++waited, look_anew())
        std::this_thread::sleep_for(std::chrono::milliseconds{10});
    stations.clear();
    close_tables();
    EXPECT_GE(documents().size(), 30u);
}

using Symbols = Journal;

// Payment and operation narrow the menu: "z" with "r" offers what the cash desk pays out and hides
// what it takes in. Esc gives no symbol.
TEST_F(Symbols, SuitTheOperationOrThePayment)
{
    const struct {
        std::string payment, operation, offered, hidden;
    } cases[]{{"", "s", "Faktura VAT", "Bank przyjmie"},
              {"", "z", "Faktura obca", "Faktura VAT"},
              {"z", "r", "Kasa wyda", "Kasa przyjmie"},
              {"sz", "r", "Kompensata", "Faktura"},
              {"", "a", "Amortyzacja", "Oferta"}};
    for (const auto& each : cases) {
        sees(each.offered).look([&] { EXPECT_FALSE(console.shows(each.hidden)); }).press({key::esc});
        EXPECT_FALSE(Daj_fk_dokum(each.payment, each.operation));
    }
    console.press({key::enter});
    EXPECT_EQ(Daj_fk_dokum("", "z"), "Fo ");
    // Once this file exists, a sale is offered the bank's currency symbol too, which the first
    // case above did not show.
    create_new_file("tervina");
    console.answer("Bank przyjmie dewizy");
    EXPECT_EQ(Daj_fk_dokum("", "s"), "Bpd");
}

}
