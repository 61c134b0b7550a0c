// Whatever is typed, and though nearly every question is answered with Enter, the books hold each document once.
#include "accounting/posting/book.h"
#include "platform/console/dialog.h"
#include "settlements/register/instalments.h"
#include "tests/settlements/register/posted_documents.h"

#include <algorithm>
#include <map>
#include <random>

namespace {

using Amounts = std::map<std::string, Money>;

// Each run keeps the books set here: `book` goes into p_vivuvu and `journal` into p_fk, and
// compare() expects no postings of the register in one that is off.
struct Keeps {
    bool book, journal;
};

// A cost as the user types it.
struct Cost {
    std::string supplier{}, number{}, day{};
    int value = 0;
    // A day is typed as day, month, year: "15052024" gives the year "2024" and the month "202405".
    // The empty default has no year, and substr throws on it.
    std::string year() const { return day.substr(4); }
    std::string month() const { return year() + day.substr(2, 2); }
    std::string contractor() const { return supplier == "Kowalski" ? "     1" : "     2"; }
    bool operator==(const Cost&) const = default;
    // Month and value do not count: costs of 15052024 and 10062024 are namesakes, one of 20122023
    // is not.
    bool has_name_of(const Cost& other) const
    {
        return supplier == other.supplier && number == other.number && year() == other.year();
    }
};

struct DefaultAnswers : DocumentPosting, testing::WithParamInterface<Keeps> {
    DefaultAnswers()
    {
        keep_journal_instead();
        // Set after keep_journal_instead(), so that the parameter has the last word.
        p_vivuvu = GetParam().book;
        p_fk = GetParam().journal;
        rr_ksieg = 2; // asks
        rr_fk = 2;
        rr_dodfk = false;
        Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
        Journal::add_account("700");
        for (const char* symbol : {"Fa", "Fo", "Fr", "Kf"})
            Journal::add_schema("r", symbol, "Wprost", {{1, "700", "Ma"}});
    }

    // The user presses Enter until the form is left. Only a journal number that is taken he has to change.
    void accepts(const std::function<void()>& form)
    {
        // The queued looks hold this flag too, and one can still be waiting when the form returns.
        // Hence it is shared, not a local that they refer to.
        const auto is_open = std::make_shared<bool>(true);
        press_enter(is_open, 60);
        form();
        *is_open = false;
        // The look that is left over is spent on this message. It finds the flag cleared and
        // queues nothing, so no stray Enter gets into the next form.
        console.press({key::enter});
        message("It is left.");
    }
    // Queues one look at a time, as the number of questions is not known beforehand. Each judges
    // the screen it meets, presses Enter and queues the next. After 60 Enters it stops, so a form
    // that does not close gets no more keys.
    void press_enter(const std::shared_ptr<bool>& is_open, int times)
    {
        console.look([=, this] {
            if (!*is_open || times == 0)
                return;
            if (console.shows("Podaj numer dekretu FK:"))
                console.press({key::ctrl_y}).type("N" + std::to_string(++numbers_));
            console.press({key::enter});
            press_enter(is_open, times - 1);
        });
    }
    void types(const Items& items, const char* side = "s")
    {
        saves(items);
        accepts([=] { dodaj_nowy(side); });
    }
    void changes(std::string_view number, const Items& items, std::string_view symbol = "Fa ")
    {
        saves(items);
        accepts([=] { edit(number, symbol); });
    }
    // A new cost, or another in place of the `edited` one. It replaces a namesake, unless it is added to that.
    void types(const Cost& cost, const std::optional<Cost>& edited, bool is_added)
    {
        // The tenth item is the due date. It lies after each day drawn below, because the form
        // refuses a due date before that of the document.
        saves({"Fo", cost.number, cost.day, cost.supplier, std::to_string(cost.value), "", "", "", "", "31122024"});
        // A new day or value alone brings no such question. The answers are queued in the order of
        // the form's questions: this one, then whether to join.
        if (edited && (cost.supplier != edited->supplier || cost.number != edited->number))
            sees("Czy usuna`c` stary zapis ?"_t).press({key::enter});
        if (is_added)
            console.answer("Pol`a`czyc`"_t);
        if (!edited)
            return accepts([] { dodaj_nowy("z"); });
        // edit_document() opens the record on which rozrach stands. Number and contractor can fit
        // a cost of 2023 and one of 2024, so the year must decide.
        ASSERT_TRUE(rozrach.by_number.range(p_przds, p_zkld, "z", "Fo ", edited->number, edited->contractor())
                        .where([&] { return rozrach.data_dok().year_key() == edited->year(); })
                        .first());
        accepts([] { edit_document(rozrach); });
    }
    static void empty_register_and_books()
    {
        table::Rozrach document;
        table::Vivuvu entry;
        table::FkNagl header;
        table::FkPoz line;
        Transaction change;
        for (Table* const table : std::initializer_list<Table*>{&document, &entry, &header, &line})
            ASSERT_TRUE(erase_all(change, table->all()));
        ASSERT_TRUE(change.commit());
    }

    // What the register has, and each of the books: by document, contractor and month or year.
    static std::string name_of(const std::string& symbol, const std::string& number, const std::string& contractor,
                               const std::string& period)
    {
        // Gives "Fa 1 of     1 in 202405", for example. The number is trimmed so that padding in
        // one table does not make two names of one document.
        return symbol + trim(number) + " of" + contractor + " in " + period;
    }
    // Computes what a book should hold. The book gets amounts less tax, by number and month; the
    // journal gets full amounts without the number, by year. Documents with one name are added up:
    // sales of 100 and 130 to one contractor are 230 in the journal.
    static Amounts registered(bool in_book)
    {
        Amounts amounts;
        table::Rozrach document;
        for (Range all = document.all(); all.next();) {
            const Date day = document.data_dok();
            if (in_book)
                amounts[name_of(document.dokument(), number_in_books(document), document.kontrahent(), day.month_key())] +=
                    document.wartosc() - document.kw_podatku();
            else
                amounts[name_of(document.dokument(), "", document.kontrahent(), day.year_key())] += document.wartosc();
        }
        return amounts;
    }
    static Amounts booked()
    {
        Amounts amounts;
        table::Vivuvu entry;
        for (Range all = entry.all(); all.next();)
            amounts[name_of(entry.dokument(), entry.nr_dowodu(), entry.kontrahent(), entry.data().month_key())] +=
                entry.handel() + entry.zakup();
        // Entries that cancel out, such as 100 and -100, leave a name with zero that the register
        // does not have. registered() drops no zeros, so a document worth nothing would make the
        // two differ.
        std::erase_if(amounts, [](const auto& amount) { return amount.second == zero_zl; });
        return amounts;
    }
    // Counts only lines with a contractor, so the opposite line on account 700 does not double the
    // amount. Lines whose header is not found are passed over.
    static Amounts posted()
    {
        Amounts amounts;
        table::FkPoz line;
        table::FkNagl header;
        for (Range all = line.all(); all.next();)
            if (!line.kontrahent.empty() && header.by_reference.seek(line.przeds, line.zaklad, line.odnosnik))
                amounts[name_of(header.dokument(), "", line.kontrahent(), line.data_ksg().year_key())] += line.kwota();
        return amounts;
    }
    // `only_booked` names entries that the book has without a document in the register; they are
    // expected even when the book is off. The name must not be one of the register's, as insert()
    // keeps the amount that is already there.
    void compare(const Amounts& only_booked = {}) const
    {
        Amounts wanted = registered(true);
        wanted.insert(only_booked.begin(), only_booked.end());
        EXPECT_EQ(booked(), GetParam().book ? wanted : only_booked);
        EXPECT_EQ(posted(), GetParam().journal ? registered(false) : Amounts{});
    }

private:
    // Not set back within a test: N1 is followed by N2, so no number is typed twice.
    int numbers_ = 0;
};

// A pair with neither book would be called "Book" as well, and gtest accepts no name twice.
INSTANTIATE_TEST_SUITE_P(Books, DefaultAnswers, testing::Values(Keeps{true, false}, Keeps{false, true}, Keeps{true, true}),
                         [](const auto& keeps) { return !keeps.param.journal ? "Book"
                                                        : keeps.param.book   ? "Both"
                                                                             : "Journal"; });

TEST_P(DefaultAnswers, BookAnInvoiceBesideAnEqualOneThatOnlyTheBookHas)
{
    // Written straight into the book, whatever the parameter says. The invoice typed next differs
    // from it only in the number and must not be taken for it.
    ASSERT_GT(ksieguj({{2024, 5, 15}, "Fo ", "1", "     1", "", "", book_column::goods, zl(246)}), 0);
    types({"Fo", "2", "", "Kowalski", "246"}, "z");
    compare({{name_of("Fo ", "1", "     1", "202405"), zl(246)}});
}

TEST_P(DefaultAnswers, BookALaterEditedCostThatWasNotBookedAtFirst)
{
    // Saved with both books off, then opened and left unchanged with them on: the edit alone has
    // to bring the postings.
    p_vivuvu = false;
    p_fk = false;
    types({"Fo", "1", "", "Kowalski", "246"}, "z");
    p_vivuvu = GetParam().book;
    p_fk = GetParam().journal;
    changes("1", {}, "Fo ");
    compare();
}

TEST_P(DefaultAnswers, KeepEqualInvoicesOfOneDayApart)
{
    for (const std::string_view number : {"1", "2"})
        for (const std::string_view supplier : {"Kowalski", "Nowak"})
            types({"Fo", number, "", supplier, "100"}, "z");
    compare();
    changes("2", {"", "", "", "", "130.00"}, "Fo ");
    compare();
}

TEST_P(DefaultAnswers, FollowAnInvoiceToAnotherValueMonthNumberAndContractor)
{
    types({"Fa", "1", "", "Kowalski", "123", "23"});
    types({"Fa", "9", "", "Kowalski", "123", "23"});
    // The changes build on one another: a new value in May, then the move to April, then back to
    // May with a third value. Invoice 9 starts out equal to invoice 1 and must stay as it is.
    for (const Items& items :
         {Items{"", "", "", "", "246.00", "46.00"}, {"", "", "30042024"}, {"", "", "02052024", "", "61.50", "11.50"}}) {
        changes("1", items);
        compare();
    }
    changes("1", {"", "2"});
    compare();
    // Nowak is padded to the eight characters of Kowalski, over which it is typed.
    changes("2", {"", "", "", "Nowak   ", "100.00"});
    compare();
    types({"Fa", "2", "", "Kowalski", "100"}); // a number that was put right is free again
    compare();
}

TEST_P(DefaultAnswers, FollowAnAmountThatReplacesAnotherOrIsAddedToIt)
{
    types({"Fa", "1", "", "Kowalski", "100"});
    types({"Fa", "1", "", "Kowalski", "130"}); // is proposed to replace the other
    compare();
    saves({"Fa", "1", "16052024", "Kowalski", "50"}).answer("Pol`a`czyc`"_t);
    accepts([] { dodaj_nowy("s"); });
    compare();
    // compare() only sets the books against the register, so the sum itself is checked here: 130 +
    // 50.
    EXPECT_EQ(rozrach.wartosc(), zl(180));
    changes("1", {"", "", "", "", "170.00"});
    compare();
}

TEST_P(DefaultAnswers, FollowASaleInInstalments)
{
    saves({"Fr", "9", "", "Kowalski", "900", "90"}).type("3").press({key::enter});
    accepts([] { dodaj_nowy("s"); });
    compare();
    // An instalment has its value as the fourth item, not the fifth.
    changes("9:02", {"", "", "", "200.00"}, "Fr ");
    compare();
    for (const std::string instalment : {":01", ":02", ":03"})
        changes("9" + instalment, {"8" + instalment}, "Fr ");
    compare();
}

TEST_P(DefaultAnswers, FollowBothPartsOfACorrectionOfTwoInvoices)
{
    // Both turns enter a correction K1, of -10 to invoice 1 and of -20 to invoice 2.
    for (const std::string number : {"1", "2"}) {
        types({"Fa", number, "", "Kowalski", "100"});
        saves({"Kf", "K1", "", "Kowalski", number == "1" ? "-10" : "-20"}).press({key::enter, key::ctrl_page_down, key::enter});
        accepts([] { dodaj_nowy("s"); });
        compare();
    }
    console.go_to("Wartos`c` w zl`:"_t).type("-30").press({key::ctrl_w, key::ctrl_w}); // what both came to before
    accepts([] { edit_document(rozrach); });
    compare();
}

TEST_P(DefaultAnswers, TakeADeletedInvoiceThatIsEnteredAgainForTheSame)
{
    types({"Fa", "1", "", "Kowalski", "100"});
    ASSERT_TRUE(kasuj_rekord(rozrach));
    types({"Fa", "1", "", "Kowalski", "100"});
    compare();
}

// The user's own list of his costs is what register and books must have.
TEST_P(DefaultAnswers, FollowCostsThatAreTypedAndEditedAtRandom)
{
    std::vector days{"15052024", "10062024"};
    if (!GetParam().journal) // its accounts are those of 2024
        days.push_back("20122023");
    // The round is the seed, so a failing round can be repeated. HasFailure() is needed because a
    // failed ASSERT in a helper leaves only that helper.
    for (unsigned round = 1; round <= 20 && !HasFailure(); ++round) {
        std::mt19937 dice{round};
        const auto any_of = [&]<class T>(const std::vector<T>& choices) { return choices[dice() % choices.size()]; };
        empty_register_and_books();
        std::vector<Cost> list;
        for (int step = 1; step <= 15 && !HasFailure(); ++step) {
            SCOPED_TRACE("Round " + std::to_string(round) + ", step " + std::to_string(step));
            // Braces are evaluated from left to right, which keeps the order of the draws the same
            // everywhere.
            const Cost drawn{any_of(std::vector{"Kowalski", "Nowak   "}), any_of(std::vector{"1", "2"}), any_of(days),
                             any_of(std::vector{100, 200, 400, 800})};
            // The first three costs are new, later about one in four. The check of the size also
            // keeps any_of() from an empty list, where it would divide by zero.
            const auto edited = list.size() < 3 || dice() % 4 == 0 ? std::nullopt : std::optional{any_of(list)};
            const Cost before = edited.value_or(drawn);
            // An edit takes over one drawn field and keeps the other three. For a new cost
            // `before` is the drawn one, so all four choices are equal.
            const Cost cost = any_of(std::vector<Cost>{{drawn.supplier, before.number, before.day, before.value},
                                                       {before.supplier, drawn.number, before.day, before.value},
                                                       {before.supplier, before.number, drawn.day, before.value},
                                                       {before.supplier, before.number, before.day, drawn.value}});
            // The draw can repeat the old field, and then there is nothing to edit. With no edited
            // cost the comparison is false.
            if (cost == edited)
                continue;

            // Taken out first, or the edited cost could be found as its own namesake. The list
            // holds no two namesakes, so this removes just one.
            if (edited)
                std::erase(list, *edited);
            const auto namesake = std::ranges::find_if(list, [&](const Cost& other) { return other.has_name_of(cost); });
            const bool is_added = namesake != list.end() && dice() % 2 == 0;
            types(cost, edited, is_added);
            // A joined cost keeps the day of the earlier one: 200 of June added to 100 of May is
            // 300 in May. A replacing cost brings its own day.
            if (is_added)
                namesake->value += cost.value;
            else if (namesake != list.end())
                *namesake = cost;
            else
                list.push_back(cost);

            Amounts listed;
            for (const Cost& each : list)
                listed[name_of("Fo ", each.number, each.contractor(), each.month())] += zl(each.value);
            // Checked against the list first, since compare() would not notice a mistake that
            // register and books share.
            EXPECT_EQ(registered(true), listed);
            compare();
        }
    }
}

}
