/*
 * Takes bank statement files through import, matching with contractors, booking into documents and
 * the form of the finished statement. A test first queues on the console what the user will see,
 * be told and answer, then makes the call that uses up this script, and at last compares the
 * tables. An import waits as a record of imported with its operations; booking turns the
 * operations into documents and leaves a statement in place of the import. The helpers share the
 * table cursors, so where a cursor stands when a helper is called decides which bank and which
 * import it works on.
 */
#include "cashbank/statements/imports.h"

#include "cashbank/documents/sending.h"
#include "cashbank/registers/register_screen.h"
#include "cashbank/statements/booking.h"
#include "cashbank/statements/matching.h"
#include "cashbank/statements/operations.h"
#include "cashbank/statements/statement_form.h"
#include "cashbank/statements/statements.h"
#include "suite/settings/settlement_settings.h"
#include "tables/wyciag.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/cashbank/statements/statement_files.h"
#include "tests/support/stations.h"

using namespace statement_files;

namespace {

// A bank that opens with 10,000.00 and takes files of variant 4. The third contractor, the bank itself, has no account yet.
struct Import : CashDesk {
    Import()
    {
        p_query = 1;
        add_bank("Pekao");
        add_contractor("     3", "Bank");
        give_account(1, "konto", "27 1140 2004 0000 3002 0135 5387");
        give_account(2, "konto3", nowak);
    }

    // After a successful import this cursor stands on the new statement. The helpers and
    // numbered() read it from there without seeking.
    table::WycBank imported;
    table::WycBPo operation;
    table::Kontrahe contractor;
    table::Wyciag statement;

    // Leaves kasa on the new bank: the account and the variant are set on that record, and later
    // imports go to it.
    void add_bank(std::string_view name)
    {
        add_register("b", name, 10'000);
        set(kasa, "konto", own_account);
        set(kasa, "typwycbank", "4");
    }
    // Moves the shared contractor cursor and leaves it there. A test may then refresh the same
    // record after a booking to see what was added.
    void give_account(int number, const std::string& field, const std::string& account)
    {
        // Keys are padded to six places, so 3 is sought as "     3". A failed assertion leaves
        // only this function: no account is written to a wrong contractor, but the test itself
        // runs on.
        ASSERT_TRUE(contractor.by_number.seek(p_przds, str(number, 6)));
        set(contractor, field, account);
    }
    // The 4 must agree with the variant that add_bank gives to the bank. Each call overwrites the
    // same file, which the scripts choose as w.sta.
    static void put(const std::string& text) { ASSERT_TRUE(write_file("WYCIAGI\\w.sta", bytes_of(text, 4))); }
    bool imports(const std::string& text)
    {
        put(text);
        return File2Bazy(kasa, imported, "WYCIAGI\\w.sta");
    }
    // An operation of 1.00 for each account.
    void import_accounts(const Lines& accounts)
    {
        std::string operations;
        for (const std::string& account : accounts)
            operations += ":61:240520C1,00NTRF\n:86:^38" + account + "\n";
        // The opening balance is 0 and each operation adds 1.00, so the closing balance equals the
        // number of accounts: five accounts close at 5. With any other sum the import would ask
        // about the difference.
        ASSERT_TRUE(imports(proffice("1", "C240501PLN0,", operations, "C240531PLN" + std::to_string(accounts.size()) + ",")));
    }
    void import_matched_may()
    {
        ASSERT_TRUE(imports(may));
        // The receipt of 1,230.00 goes to contractor 1, the fee of 15.50 to the bank and the
        // payout of 4,000.00 to contractor 2. The fee is tested first, as it is a payout too.
        for (Range all = of_statement(operation.by_statement_and_line, imported); all.next();)
            set(operation, "kontrahent",
                operation.kwota() == zl(-15.5) ? "     3"
                : operation.kwota() > zero_zl  ? "     1"
                                               : "     2");
    }
    // Books without the screens. Receipts are numbered upwards from the first argument and payouts
    // from the second, so books(1, 3) on the May file makes Bp 1 and Bw 3 and 4.
    bool books(int receipt = 1, int payout = 1)
    {
        return kop_wyciag(kasa, imported, {"Bp ", {"***/@@/!!", receipt}}, {"Bw ", {"***/@@/!!", payout}});
    }
    // A digit for each operation, "-" for one without a contractor.
    std::string matches()
    {
        std::string all;
        // Goes through the whole table and not through one statement, so it suits tests with a
        // single import. The separate cursor leaves operation where it stands.
        table::WycBPo each;
        for (Range lines = each.all(); lines.next();)
            all += each.kontrahent.empty() ? "-" : trim(each.kontrahent());
        return all;
    }
    // Number and count of operations of every waiting statement.
    std::string waiting()
    {
        Lines all;
        table::WycBank each;
        // Takes only the imports of the bank at kasa. "1:2 6:1" means two of them, number 1 with
        // two operations and number 6 with one.
        for (Range imports = of_account(each.by_number, kasa); imports.next();)
            all.push_back(trim(each.numer()) + ":" + std::to_string(of_statement(operation.by_statement_and_line, each).count()));
        return join(all, " ");
    }
    void book_import()
    {
        // Booking refuses a statement with an operation that has no contractor, so each gets one
        // first.
        for (Range all = of_statement(operation.by_statement_and_line, imported); all.next();)
            set(operation, "kontrahent", "     1");
        is_told("zostal` utworzony!"_t);
        // With two documents in the table the next ones start at 3, for receipts and payouts
        // alike. The count is never below the highest number given here, so a further booking
        // meets no number twice.
        const int number = static_cast<int>(document.count()) + 1;
        ASSERT_TRUE(books(number, number));
    }
    // The work of another station, which does it when it is released. The cursors stand where they stood.
    std::unique_ptr<test::HoldingStation> other_station(const std::function<bool()>& work)
    {
        // Taken before the other station is set up, so that both sides can return to these
        // records. A number of 0 means that imported stands on no record, and then only the bank
        // is sought.
        const RecordNumber bank = kasa.number(), import = imported.number();
        const auto go_back = [=, this] { return kasa.go(bank) && (import == 0 || imported.go(import)); };
        // The work waits in hold() until the test calls release(). Only then does it find its
        // records and act, which places it in the middle of a question on this side.
        auto other = std::make_unique<test::HoldingStation>([&](const auto& hold) { return hold() && go_back() && work(); });
        go_back();
        return other;
    }
    // Imports, operations and finished statements: "1 3 0" is one waiting import with three
    // operations and nothing booked.
    std::string stored() { return str(imported.count()) + " " + str(operation.count()) + " " + str(statement.count()); }
};

TEST_F(Import, FromTheFileToASettledInvoiceAndTheNextStatement)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "7", 1230)));
    put(may);
    // These calls run nothing yet. Kasa below uses up the keys, answers and expected texts in
    // exactly this order.
    console.press({key::ctrl_f2}).answer("Tak").answer("w.sta");
    sees("7 214.50").press({key::enter});
    sees("KOWALSKI L`o`dz`"_t).press({key::f4});
    is_told("Zapl`ata za fakture` 7"_t).press({key::ctrl_f2}).answer("Wszystkie");
    is_told("Liczba przypisanych operacji:      2").press({key::down, key::f2}).type("Bank").press({key::enter}).answer("Tak");
    is_told("powiodl`o sie`!"_t).press({key::ctrl_enter, key::enter}).answer("Bp ").press({key::ctrl_w}).answer("Bw ");
    is_told("Liczba utworzonych dokumento`w: 3"_t).answer("Nie").press({key::esc});
    Kasa("b");
    EXPECT_THAT(documents(), ElementsAre("Bp 1/05/24 1230 NNN", "Bw 1/05/24 15.5 NNN", "Bw 2/05/24 4000 NNN"));
    // 10,000.00 + 1,230.00 - 15.50 - 4,000.00 = 7,214.50, the closing balance of the file.
    EXPECT_EQ(balance(), "7214.5 VAT -747.97");
    EXPECT_EQ(stored(), "0 0 1");
    statement.go(1);
    EXPECT_EQ(join({statement.wyciag(), trim(statement.nazwa() + statement.numer()), statement.data_k().text(),
                    str(statement.saldo_k()), str(statement.typ())},
                   " "),
              "     1 5 31.05.2024 7214.5 4");

    document.go(1);
    EXPECT_EQ(trim(document.tresc()), "Zapl`ata za fakture` 7"_t);
    p_query = 2;
    console.answer("Rozrachunki").answer("Zerazad").press({key::enter, key::enter, key::ctrl_w}).answer("Nie");
    Przeslij(kasa, document);
    EXPECT_EQ(to_pay("7"), zero_zl);
    p_query = 1;

    // The import is gone, but the booked statement still holds number 5, so the same file is
    // refused.
    is_told("Wycia`g o numerze 5 zostal` jux` utworzony!"_t);
    EXPECT_FALSE(imports(may));
    // The second replacement moves the booking days, which are written as month and day without a
    // year. 7,214.50 + 1,230.00 - 15.50 - 4,000.00 gives the closing balance of 4,429.00.
    const std::string june_operations = replaced(replaced(may_operations, "24052", "24062"), "052", "062");
    ASSERT_TRUE(imports(proffice("6", "C240531PLN7214,50", june_operations, "C240630PLN4429,00")));
    console.press({key::ctrl_f2}).answer("Wszystkie").press({key::enter, key::esc});
    WycOperacje(kasa, imported);
    // In May the bank was chosen by hand for the fee. Booking stored the account with contractor
    // 3, so in June all three operations find their contractors by account alone.
    EXPECT_EQ(matches(), "132");
    contractor.by_number.seek(p_przds, "     1");
    EXPECT_TRUE(contractor.konto[1].empty()) << "an account typed with blanks is not added again";
}

TEST_F(Import, NumberComesAgainEveryYear)
{
    // Gives the number under which the import was stored. There are no operations and both
    // balances are 0, so only the number and the days can make a difference.
    const auto numbered = [&](const std::string& from, const std::string& to) {
        return imports(proffice("12", "C" + from + "PLN0,", "", "C" + to + "PLN0,")) ? trim(imported.numer()) : "refused";
    };
    // A free number stays as it is. The second 12 gets the year of its closing day, 2 January
    // 2025. The third gets the month as well, since 12/2025 is taken by then.
    EXPECT_EQ(numbered("231201", "231231"), "12");
    EXPECT_EQ(numbered("241201", "250102"), "12/2025");
    EXPECT_EQ(numbered("251201", "251231"), "12/12/2025");
    // The first pair is another month of 2023 under the number already used in that year; the
    // other two repeat files that were taken.
    for (const auto& [from, to] : {std::pair{"231101", "231130"}, {"241201", "250102"}, {"251201", "251231"}}) {
        is_told("Wycia`g o numerze 12 zostal` jux` zaimportowany!"_t);
        EXPECT_EQ(numbered(from, to), "refused");
    }
}

// A statement with one receipt of 1,000.00. The days are of May 2024, the opening balance is in thousands.
std::string thousand(int number, int opened, int closed, int opening, const std::string& title = "Wplata")
{
    // thousand(2, 2, 3, 11) opens on 2 May with 11,000.00, receives 1,000.00 on 3 May and closes
    // that day with 12,000.00.
    const auto balance = [](int day, int thousands) { return "C2405" + str_zero(day, 2) + "PLN" + str(thousands) + "000,00"; };
    return proffice(str(number), balance(opened, opening),
                    ":61:2405" + str_zero(closed, 2) + "C1000,00NTRF\n:86:^20" + title + "\n", balance(closed, opening + 1));
}

// Banks date the opening balance with the day of the statement, or with the closing day of the one before.
struct Downloads : Import, testing::WithParamInterface<std::tuple<bool, bool>> {
    const bool opens_the_day_before = std::get<0>(GetParam()), is_booked = std::get<1>(GetParam());

    std::string file(std::initializer_list<int> numbers) const
    {
        std::string text;
        // Statement 3 runs from 12,000.00 to 13,000.00 and closes on 4 May; statement 4 opens with
        // the same 13,000.00. Neighbouring numbers thus form an unbroken chain of balances.
        for (const int number : numbers)
            text += thousand(number, opens_the_day_before ? number : number + 1, number + 1, 9 + number);
        return text;
    }
    // Each statement as "2 1 15 10 +1@8 -1": number, first and last day, opening balance, and operations of the last day or of
    // another one.
    std::string april(const Lines& statements) const
    {
        std::string text;
        for (const std::string& each : statements) {
            const Lines told = split(each, " ");
            const auto number = [&](std::size_t place) { return static_cast<int>(number_from(told[place])); };
            int balance = number(3);
            // Subtracting the flag moves the opening one day back if it is true: a first day of 1
            // April becomes 31 March.
            const std::string opening = (Date{2024, 4, number(1)} - opens_the_day_before).key();
            std::string operations;
            for (const std::string& operation : std::span{told}.subspan(4)) {
                const Lines parts = split(operation, "@");
                const int day = parts.size() > 1 ? static_cast<int>(number_from(parts[1])) : number(2);
                // Only the sign is read from the text, and the amount is 1.00 whatever digit
                // follows it. "+1@8" is a receipt of 8 April, "-1" a payout of the last day.
                operations += ":61:2404" + str_zero(day, 2) + (operation[0] == '+' ? "C" : "D") + "1,NTRF\n:86:^20Wplata\n";
                balance += operation[0] == '+' ? 1 : -1;
            }
            // The closing balance is computed from the operations, so the file adds up and no
            // question about a difference gets into the script.
            text += proffice(told[0], "C" + part(opening, 2) + "PLN" + told[3] + ",", operations,
                             "C2404" + str_zero(number(2), 2) + "PLN" + str(balance) + ",");
        }
        return text;
    }
    // Makes the history with which later files are compared. It stays a waiting import or is
    // booked, so recognition is tested against both.
    void has_had(const std::string& text)
    {
        ASSERT_TRUE(imports(text));
        if (is_booked)
            book_import();
    }
    // What an import adds to the waiting statements, which it then removes again.
    std::string brings(const std::string& text)
    {
        // Entries such as "6:2" are compared as text. A new import is noticed only if its number
        // or its count of operations differs from those that waited before.
        Lines before = split(waiting(), " "), added;
        imports(text);
        for (const std::string& entry : split(waiting(), " "))
            if (std::ranges::count(before, entry) == 0) {
                added.push_back(entry);
                // Removing the new import gives the next call in the same test the same history
                // again.
                EXPECT_TRUE(of_account(imported.by_number, kasa, split(entry, ":")[0]).first() && usun_wyc_b(imported));
            }
        // A message or question that was expected but did not come is still in the script here.
        EXPECT_TRUE(console.finished());
        return join(added, " ");
    }
    void is_left_out(int number)
    {
        is_told("o numerze " + str(number) + " zostal` jux` "_t + (is_booked ? "utworzony" : "zaimportowany"));
    }
};
// Four runs of each test: both ways of dating the opening balance, each with a waiting and with a
// booked history.
INSTANTIATE_TEST_SUITE_P(, Downloads, testing::Combine(testing::Bool(), testing::Bool()));

TEST_P(Downloads, ThatOverlapBringOnlyWhatIsNew)
{
    has_had(file({3, 4, 5}));
    is_left_out(5);
    // Statement 5 is known. The new 6 and 7 are joined into one import under the number of the
    // first, hence 6 with two operations.
    EXPECT_EQ(brings(file({5, 6, 7})), "6:2");
    is_left_out(4);
    // The known statements 3 to 5 lie between the new ones, which therefore come as two imports: 1
    // joined with 2, and 6 alone.
    EXPECT_EQ(brings(file({1, 2, 3, 4, 5, 6})), "1:2 6:1");
    is_left_out(4);
    EXPECT_EQ(brings(file({3, 4, 5})), "");
    is_told("6 powtarza sie`"_t);
    EXPECT_EQ(brings(file({6, 6})), "6:1");

    is_left_out(4);
    EXPECT_EQ(brings(file({4})), "");
    // Statement 90 spans the whole of May and so covers days already known under other numbers.
    // Enter at the question leaves it out, while 91 from the same file is still brought.
    sees("obejmuje dni").press({key::enter});
    EXPECT_EQ(brings(thousand(90, 1, 31, 10) + thousand(91, 31, 31, 11, "Inna")), "91:1");
}

TEST_P(Downloads, ThatOnlyShareADayPassUnasked)
{
    has_had(file({2}));
    EXPECT_EQ(brings(file({1})), "1:1");
    EXPECT_EQ(brings(file({3})), "3:1");
    // Statement 2 closes on 3 May with 12,000.00. These two begin on that day with that balance,
    // so they continue it and nothing is asked.
    EXPECT_EQ(brings(thousand(3, 3, 3, 12, "Druga") + thousand(4, 3, 3, 13, "Trzecia")), "3:2");
    EXPECT_EQ(brings(thousand(3, 2, 3, 12, "Druga")), "3:1");
    // Two pages of one statement: the first ends with an intermediate balance and the second
    // begins with one. They count as number 3 with two operations.
    const std::string first_page = replaced(thousand(3, 3, 4, 12), ":62F:", ":62M:");
    EXPECT_EQ(brings(first_page + replaced(thousand(3, 4, 4, 13), ":60F:", ":60M:")), "3:2");

    has_had(thousand(3, 3, 3, 12, "Druga") + thousand(4, 3, 3, 13, "Trzecia"));
    is_left_out(4);
    EXPECT_EQ(brings(thousand(4, 3, 3, 13, "Trzecia") + thousand(5, 3, 3, 14, "Czwarta")), "5:1");
}

TEST_P(Downloads, MayBringTheStatementsOfADayInAnyOrder)
{
    has_had(thousand(3, 3, 3, 12, "Trzecia"));
    // The balances show that these come before the known statement: they run from 10,000.00 to
    // 12,000.00, where number 3 begins.
    EXPECT_EQ(brings(thousand(1, 3, 3, 10, "Pierwsza") + thousand(2, 3, 3, 11, "Druga")), "1:2");
}

// The last statement leaves the balance as it was, so it looks like a further one of its day.
TEST_P(Downloads, ThatLackedAStatementAreStillRecognised)
{
    // Statement 1 closes with 11,000.00 and this one opens with 12,000.00. The gap brings up the
    // question about balances, which has_had must answer with Tak to store both.
    const std::string there_and_back =
        proffice("3", "C240504PLN12000,", ":61:240504C5,NTRF\n:61:240504D5,NTRF\n", "C240504PLN12000,");
    sees("nie zgadzaja` sie`"_t).answer("Tak");
    has_had(file({1}) + there_and_back);
    sees("obejmuje dni").press({key::enter});
    EXPECT_EQ(brings(there_and_back), "");
    sees("obejmuje dni").answer("Tak");
    EXPECT_EQ(brings(there_and_back), "3:2");
}

struct Download {
    std::vector<Lines> files; // see april()
    std::string brought;      // by the last file; the others are new
    int left_out = 0;         // a number of which the user is told
    // Enter is pressed at the question, so the statement asked about is not brought.
    bool is_asked = false;
};

TEST_P(Downloads, BringEveryOperationOnce)
{
    const std::string monday = "1 1 1 10 +1", tuesday = "2 2 2 11 +1", wednesday = "3 3 3 12 +1", thursday = "4 4 4 13 +1",
                      friday = "5 5 5 14 +1";
    const std::string morning = "1 3 3 10 +1", noon = "2 3 3 11 +1", afternoon = "3 3 3 12 +1", evening = "4 3 3 13 +1";
    const std::string first_half = "4 1 15 10 +1@15", second_half = "5 15 30 11 +1@15";
    const std::string month = "90 1 30 10 +1@10 +1", tenth = "1 10 10 10 +1", thirtieth = "2 30 30 11 +1";
    const std::string there_and_back = "2 2 2 11 +1 -1";
    // Days and balances together decide. first_half ends on the 15th with 11; second_half opens on
    // that day with 11 and passes, but one that opens on that day with 10 is asked about. A known
    // month leaves out its single days without a question, while a month that comes after its
    // single days is asked about.
    const Download downloads[]{
        {{{"1 3 3 10 +1 +1"}}, "1:2"},
        {{{monday}, {tuesday}}, "2:1"},
        {{{monday}, {"2 2 2 11 +1@1"}}, "2:1"},
        {{{monday, tuesday, wednesday}, {monday, tuesday, wednesday}}, "", 2},
        {{{monday, "2 2 2 11"}, {monday, "2 2 2 11"}}, "", 2},
        {{{monday, tuesday, wednesday}, {tuesday, wednesday, thursday}}, "4:1", 3},
        {{{monday, tuesday, wednesday}, {monday, tuesday, wednesday, thursday, friday}}, "4:2", 2},
        {{{morning}, {noon}, {afternoon}}, "3:1"},
        {{{morning}, {noon, afternoon}}, "2:2"},
        {{{morning, noon, afternoon}, {morning, noon, afternoon, evening}}, "4:1", 2},
        {{{morning, noon, afternoon}, {noon, afternoon, evening}}, "4:1", 2},
        {{{morning, noon, afternoon}, {morning, noon}}, "", 1, true},
        {{{morning, "2 3 3 11 -1"}, {morning, "2 3 3 11 -1"}}, "", 2},
        {{{noon, afternoon}, {morning}}, "1:1"},
        {{{"1 3 3 10 +1 -1"}, {"2 3 3 10 +1 -1"}}, "2:2"},
        {{{first_half}, {second_half}}, "5:1"},
        {{{second_half}, {first_half}}, "4:1"},
        {{{first_half}, {"5 16 30 20 +1"}}, "5:1"},
        {{{first_half}, {"5 15 30 10 +1@15 +1"}}, "", 0, true},
        {{{month}, {tenth, thirtieth}}, "", 2},
        {{{tenth}, {thirtieth}, {month}}, "", 0, true},
        {{{"1 1 10 10 +1@8 +1"}, {"2 8 15 10 +1@8 +1@10 +1"}}, "", 0, true},
        {{{monday, there_and_back}, {there_and_back, "3 3 3 11 +1"}}, "3:1", 0, true},
    };
    for (const auto& [files, brought, left_out, is_asked] : downloads) {
        SCOPED_TRACE(join(files.back(), ", "));
        // Each row gets a bank of its own, so the history of one row cannot meet the statements of
        // another.
        add_bank("Bank " + std::to_string(kasa.count()));
        for (const Lines& earlier : std::span{files}.first(files.size() - 1))
            has_had(april(earlier));
        // When a row expects both, the message about a known number comes before the question, so
        // it is queued first.
        if (left_out > 0)
            is_left_out(left_out);
        if (is_asked)
            sees("obejmuje dni").press({key::enter});
        EXPECT_EQ(brings(april(files.back())), brought);
    }
}

TEST_P(Downloads, MayListTheNewestStatementFirst)
{
    has_had(file({3, 2, 1}));
    is_left_out(3);
    // Statements are put in order before they are joined: the import is called 4 although 5 stands
    // first in the file.
    EXPECT_EQ(brings(file({5, 4, 3})), "4:2");
}

TEST_F(Import, DoesNotTakeEqualStatementsOfADayForKnownOnes)
{
    ASSERT_TRUE(imports(thousand(1, 3, 3, 10)));
    book_import();
    is_told("o numerze 1 zostal`"_t);
    // The three agree in day, amount and title, and differ only in number and balances. Only the
    // booked number 1 may be left out.
    EXPECT_TRUE(imports(thousand(1, 3, 3, 10) + thousand(2, 3, 3, 11) + thousand(3, 3, 3, 12)));
    EXPECT_EQ(waiting(), "2:2");
}

TEST_F(Import, LooksAgainAtWhatAnotherStationDidDuringItsQuestion)
{
    // The closing balance is changed from 12,000.00 to 12,001.00 only to bring up a question. The
    // other station acts while it is open, so what was checked before the question no longer holds
    // when Tak is answered.
    const auto imports_during = [&](const std::function<bool()>& work, std::string_view refusal) {
        const auto other = other_station(work);
        console.look([&] { EXPECT_TRUE(other->release()); }).answer("Tak");
        is_told(refusal);
        return imports(replaced(thousand(2, 2, 3, 11), "12000", "12001"));
    };
    EXPECT_FALSE(imports_during([&] { return imports(thousand(2, 2, 3, 11)); }, "2 zostal` jux` zaimportowany"_t));
    ASSERT_TRUE(imported.go(1) && usun_wyc_b(imported));
    // The record has just been deleted. Without leaving it, other_station would remember its
    // number and try to return to it.
    imported.leave();
    EXPECT_FALSE(imports_during([&] { return change_record(kasa, [&] { kasa.waluta = "EUR"; }); }, "Waluta na wycia`gu"_t));
    set(kasa, "waluta", "PLN");
    EXPECT_FALSE(imports_during([&] { return Usun_poz(kasa); }, "Bank Pekao zostal` usunie`ty"_t));
    EXPECT_EQ(stored(), "0 0 0");
}

TEST_F(Import, IsNotBookedInAnotherCurrency)
{
    // The currency was right when the file was imported, so booking has to compare it once more.
    import_matched_may();
    set(kasa, "waluta", "EUR");
    is_told("Waluta na wycia`gu: PLN"_t);
    is_told("nie zostal` utworzony!"_t);
    EXPECT_FALSE(books());
}

TEST_F(Import, DoesNotMatchTheStrangerWhoGotTheNumberOfTheChosenContractor)
{
    import_accounts({"1"});
    const auto other = other_station([&] {
        // Number 3 passes to a new contractor while the user confirms the choice of Bank. Seeking
        // the number alone would still find somebody.
        const bool is_erased = contractor.by_number.seek(p_przds, "     3") && erase_record(contractor);
        add_contractor("     3", "Obcy");
        return is_erased;
    });
    operation.go(1);
    console.type("Bank").press({key::enter}).look([&] { EXPECT_TRUE(other->release()); }).answer("Tak");
    is_told("Kontrahent Bank zostal` usunie`ty"_t);
    is_told("nie powiodl`o sie`!"_t);
    EXPECT_FALSE(koj_kont1({imported, operation}));
    EXPECT_EQ(matches(), "-");
}

TEST_F(Import, FormOfAStatementKeepsWhatAnotherStationHasSaved)
{
    ASSERT_TRUE(imports(thousand(1, 1, 2, 10)));
    book_import();
    imported.leave();
    const auto other =
        other_station([&] { return statement.go(1) && change_record(statement, [&] { statement.saldo_k = zl(5); }); });
    statement.go(1);
    // The balance of 5 is saved elsewhere while the name is typed here. Both must survive, so the
    // form may not write back the balance it showed at first.
    console.look([&] { EXPECT_TRUE(other->release()); }).type("Maj").press({key::ctrl_w});
    is_told("zaktualizowany!");
    EXPECT_TRUE(DaneWyciag(kasa, statement, false, 17));
    EXPECT_EQ(trim(statement.nazwa()) + " " + str(statement.saldo_k()), "Maj 5");
}

TEST_F(Import, WrongFileLeavesNothingAndADifferenceIsAskedAbout)
{
    // One script makes several attempts. This file ends before its closing balance; while that
    // message is open, it is exchanged for one that closes with 7,200.00.
    put(first(may, may.find(":62F:")));
    console.answer("Tak").answer("w.sta");
    is_told("Brak salda kon`cowego"_t).look([] { put(replaced(may, "7214,50", "7200,00")); }).answer("Tak").answer("w.sta");
    // The operations lead to 7,214.50, and 7,200.00 - 7,214.50 = -14.50. Nie stores nothing; Tak
    // then imports the same file with its three operations.
    sees("-14.50").answer("Nie").look([&] { EXPECT_EQ(stored(), "0 0 0"); });
    console.answer("Tak").answer("w.sta").answer("Tak").look([&] { EXPECT_EQ(stored(), "1 3 0"); });
    console.press({key::del}).answer("Tak");
    is_told("Wycia`g bankowy 5"_t).answer("Nie");
    ShImpWyc(kasa);
    EXPECT_EQ(stored(), "0 0 0");
}

TEST_F(Import, DeletesTheChosenFileButNoneOfTheInstallation)
{
    // The first file is really named *. Deleting it must not work as a pattern, which would take
    // b.txt along.
    ASSERT_TRUE(write_file("WYCIAGI\\*", "") && write_file("WYCIAGI\\b.txt", ""));
    console.press({key::del}).answer("Tak").press({key::esc});
    WycImport(kasa, imported);
    EXPECT_THAT(files_like("WYCIAGI\\*"), ElementsAre("b.txt"));

    // The folder of statements is now the working folder. Its .dbf and .jrn files are not listed,
    // and deleting the file that is chosen there is refused.
    rr_kat_wyc = ".";
    const Lines before = files_like("*");
    console.look([&] { EXPECT_FALSE(console.shows(".dbf") || console.shows(".jrn")); }).press({key::del}).answer("Tak");
    is_told("nie mox`e byc` sta`d usunie`ty"_t).press({key::esc});
    WycImport(kasa, imported);
    EXPECT_EQ(files_like("*"), before);
}

TEST_F(Import, AccountInAnEarlierFieldWinsThenTheOneWithItsCountry)
{
    const std::string shared = "11222233334444555566667777";
    // The constructor put nowak into konto3 of contractor 2, so konto1 of contractor 3 is the
    // earlier field and wins. shared stands in konto2 of both 1 and 2; the entry with PL in front
    // wins, which gives 2.
    give_account(3, "konto1", nowak);
    give_account(1, "konto", "PL" + kowalski + " EUR");
    give_account(1, "konto2", shared);
    give_account(2, "konto2", "PL" + shared);
    give_account(2, "konto4", "DE89370400440532013000");
    // The fourth account is only the first 20 characters of a number, which is enough to find
    // contractor 1. The last is empty and finds nobody.
    import_accounts({"PL" + nowak, shared, "DE89 3704 0044 0532 0130 00", first(kowalski, 20), ""});
    console.press({key::ctrl_f2}).answer("Wszystkie").press({key::enter}).look([&] { EXPECT_EQ(matches(), "3221-"); });
    console.press({key::ctrl_page_down, key::ctrl_f2}).answer("Aktualna");
    // The first and the third operation are marked and lose their contractors, so "3221-" becomes
    // "-2-1-".
    is_told("Brak numeru rachunku dla operacji.").press({key::ctrl_page_up, key::plus, key::down, key::plus, key::del});
    console.answer("Tak");
    is_told("Liczba usunie`tych skojarzen`:   2"_t).press({key::esc});
    WycOperacje(kasa, imported);
    EXPECT_EQ(matches(), "-2-1-");
}

TEST_F(Import, MatchingByHandStopsAtTheSeventhAccount)
{
    // Contractor 1 has one of six account fields filled. From the second operation on, accounts 1
    // to 5 fill the others; the empty, the known and the repeated account need no field. Account 6
    // finds no room and ends the matching, so the last operation stays open although its account 2
    // is already stored.
    import_accounts({"9", "1", "2", "3", "", "4", "PL" + kowalski, "5", "1", "6", "2"});
    console.press({key::down, key::alt_plus});
    is_told("Liczba Zaznaczonych pozycji: 10").press({key::f2}).type("Kowalski").press({key::down}).answer("Tak");
    is_told("wykorzystania wszystkich");
    is_told("Liczba przypisanych operacji:   8").press({key::esc});
    WycOperacje(kasa, imported);
    EXPECT_EQ(matches(), "-11111111--");
    is_told("nieskojarzone operacje");
    EXPECT_FALSE(books());
}

TEST_F(Import, RefusedStatementChangesNothingAndTheNextOneDecidesOnTheLastNumber)
{
    import_matched_may();
    const auto is_refused = [&](std::string_view why, int receipt, int payout) {
        is_told(why);
        is_told("nie zostal` utworzony!"_t);
        EXPECT_FALSE(books(receipt, payout));
        contractor.by_number.seek(p_przds, "     3");
        // The import is still whole, the balance is 10,000.00 less the 1.00 booked by hand below,
        // and the bank has no account, which a booked fee would have given it.
        EXPECT_EQ(stored() + " " + balance() + trim(contractor.konto()), "1 3 0 9999");
    };
    book({{"Bw ", 50, 1}});
    set(document, "nr_dowodu", "  2/05/24");
    // The two payouts would get 1 and 2, and 2 is taken.
    is_refused("2/05/24 w roku 2024", 1, 1);
    // Starting at 999, the second payout would need 1000.
    is_refused("Numer 1000 nie mies`ci sie`"_t, 1, 999);
    // Each field is filled with its own name, so contractor 2 has no room for the account in the
    // file.
    for (const char* field : {"konto", "konto1", "konto2", "konto3", "konto4", "konto5"})
        give_account(2, field, field);
    is_refused("Nowak wszystkie konta wypel`nione."_t, 1, 3);

    give_account(2, "konto2", "");
    is_told("Liczba utworzonych dokumento`w: 3"_t);
    // One free field is enough. The payouts become 3 and 4, hence 4 as the last number of the
    // type.
    EXPECT_TRUE(books(1, 3));
    contractor.refresh();
    EXPECT_EQ(trim(contractor.konto[2]()), "PL" + nowak);
    table::Dokument type;
    type.by_symbol.seek(p_przds, p_zkld, "Bw ");
    EXPECT_EQ(type.nr_dow_os(), 4);
    last_numbers_fall = true;
}

TEST_F(Import, IsNotBookedAgainAfterAnotherStation)
{
    import_matched_may();
    const RecordNumber bank = kasa.number(), import = imported.number();
    test::Station other{[&] {
        console.press({key::enter});
        return kasa.go(bank) && imported.go(import) && books();
    }};
    // The other station has finished booking before this one goes on. This side then returns to
    // its old record numbers, like a user whose list is out of date.
    ASSERT_TRUE(other.ends_well());
    kasa.go(bank);
    imported.go(import);
    is_told("Brak operacji bankowych!");
    // Numbers from 10 on are free, so the refusal cannot come from a number already used.
    EXPECT_FALSE(books(10, 10));
    EXPECT_EQ(document.count(), 3u);
}

TEST_F(Import, NamesAMissingFileAndTheFormatThatWasExpected)
{
    is_told("Na dysku nie znaleziono pliku:");
    is_told("MT940 PROFFICE (Pekao SA)!");
    EXPECT_FALSE(File2Bazy(kasa, imported, "WYCIAGI\\brak.sta"));
    EXPECT_EQ(imported.count(), 0u);
}

TEST_F(Import, AccountInEuroIsOfferedItsOwnTypes)
{
    set(kasa, "waluta", "EUR");
    set(kasa, "dok_przyj", "Bp ");
    set(kasa, "dok_wyd", "Bwd");
    ASSERT_TRUE(imports(proffice("1", "C240501EUR0,", ":61:240520DR2,50NTRF\n", "D240531EUR2,50")));
    operation.go(1);
    set(operation, "kontrahent", "     1");
    // Bpd is chosen for receipts, but the statement holds one payout of 2.50. The only document is
    // therefore of the preset type Bwd, with the typed number 40.
    console.press({key::enter}).answer("Bpd").press({key::enter, key::enter}).type("40").press({key::enter, key::enter});
    EXPECT_TRUE(tworz_doki(kasa, imported));
    EXPECT_THAT(documents(), ElementsAre("Bwd 40/05/24 2.5 NNN"));
}

}
