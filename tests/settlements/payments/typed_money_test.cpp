// An office types payments, cash documents and transfer orders, and answers every question with Enter. Cash desk, bank, book and
// journal then have to hold what was typed, each amount once.
#include "cashbank/documents/sending.h"
#include "cashbank/transfers/transfer_order.h"
#include "platform/console/dialog.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "suite/settings/settlement_settings.h"
#include "tables/vivuvu.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// The parameter of the tests: it decides in the constructor which books are switched on, and in
// expect() which of them must hold amounts and which must stay empty.
enum class Books { revenue_and_expense, full, both };

// An office with a cash desk, built anew for each test and each kind of books. A test registers
// documents, pays them and then compares the amounts in the tables, so a posting that is lost or
// made twice shows as one amount too few or too many.
struct TypedMoney : CashDesk, testing::WithParamInterface<Books> {
    TypedMoney()
    {
        p_query = 1;
        set(kasa, "limit", "-10000"); // no question about an empty desk
        // "both" passes this condition and the one for the full accounts below, while the other
        // two values pass one of them.
        _brv_vivuvu = GetParam() != Books::full;
        p_vivuvu = GetParam() != Books::full;
        if (GetParam() != Books::revenue_and_expense) {
            Journal::keep_full_accounts();
            // Contractor 2 pays in some of the tests, and its postings go to an account of its
            // own. The contractor number is padded with blanks to six characters, as in the other
            // tables.
            Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
        }
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Kasa"}});
    }

    // Only the next number in the journal has to be typed. Nothing is printed, and the journal gets no further lines.
    void with_enter(const std::function<void()>& work)
    {
        // The callback is still queued when `work` returns, and it refers to the local variables
        // here. The message at the end makes it run once more, and with this flag set it presses
        // Enter without queuing itself again. Without that it would outlive the variables.
        bool is_done = false;
        int steps = 0;
        const std::function<void()> go_on = [&] {
            if (++steps > 100) // the next wait for a key shows where it does not go on
                return;
            if (is_done)
                return void(console.press({key::enter}));
            if (console.shows("Liczba kopii"))
                console.type("0").press({key::enter});
            else if (console.shows("Podaj numer dekretu FK:"))
                console.type(std::to_string(++last_number)).press({key::enter});
            else if (console.shows("Gdzie skierowac` wydruk"_t))
                console.answer("Ekran").press({key::esc});
            else
                console.press({console.shows("Podaj numer konta") ? key::esc : key::enter});
            console.look(go_on);
        };
        console.look(go_on);
        work();
        is_done = true;
        message("That was all.");
    }

    // Overrides the contractor that entry() fills in, so that a test can let another customer owe
    // the same amount.
    static void registers(std::string_view symbol, std::string_view number, double value, std::string_view contractor = "     1")
    {
        SettlementEntry document = entry(symbol, number, value);
        document.kontrahent = contractor;
        ASSERT_TRUE(zapis_rozr(document));
    }
    // Stores a payment of one document and then goes through what the program does after it, with
    // Enter for an answer. A failed ASSERT leaves just this method, and the test goes on to its
    // comparison.
    void pays(std::string_view number, double amount, Date day, std::string_view symbol = "Fa ")
    {
        // Moves the cursor `rozrach` to the document; the side, contractor and record number of
        // the payment are read from it below.
        ASSERT_TRUE(find(number, symbol));
        Payment payment{.oper_kier = rozrach.oper_kier(),
                        .kontrahent = rozrach.kontrahent(),
                        .data_zapl = day,
                        .zaplaty = {{.document = rozrach.number(), .kwota = zl(amount)}}};
        ASSERT_TRUE(zapis_zapl(payment));
        with_enter([&] { follow_payment(payment); });
    }

    int last_number = 0;

    // Joins the amounts of a whole table in the order of its records, such as "250 250". The
    // caller names Row, which lets a lambda be converted to the function pointer.
    template <class Row> static std::string amounts(Money (*amount)(const Row&))
    {
        Lines all;
        Row record;
        for (Range records = record.all(); records.next();)
            all.push_back(str(amount(record)));
        return join(all, " ");
    }
    // The cash and bank documents are compared with every kind of books. A book that is not kept
    // must be empty, so an entry in the wrong one fails as well. Without `in_book` the test
    // demands that nothing came into the book of revenue and expense.
    static void expect(const std::string& in_registers, const std::string& in_journal, const std::string& in_book = "")
    {
        EXPECT_EQ(amounts<table::KasaObr>([](const auto& document) { return document.kwota(); }), in_registers);
        EXPECT_EQ(amounts<table::FkPoz>([](const auto& line) { return line.kwota(); }),
                  GetParam() == Books::revenue_and_expense ? "" : in_journal);
        // The two columns are added up, so it does not matter which of them took the amount.
        EXPECT_EQ(amounts<table::Vivuvu>([](const auto& entry) { return entry.uslugi() + entry.inne_u(); }),
                  GetParam() == Books::full ? "" : in_book);
    }
};

INSTANTIATE_TEST_SUITE_P(In, TypedMoney, testing::Values(Books::revenue_and_expense, Books::full, Books::both));

// Three payments of 500 differ in document, day or contractor, and none may be taken for one that
// is already there.
TEST_P(TypedMoney, OfEqualInvoicesIsThereForEach)
{
    registers("Fa ", "1", 500);
    registers("Fa ", "2", 500);
    registers("Fa ", "3", 500, "     2");
    pays("1", 500, {2024, 5, 20});
    // The first receipt gets another data_ksg before the next equal amounts arrive, so its date no
    // longer agrees with that of the payment behind it.
    ASSERT_TRUE(document.go(1) && save_cash_document(kasa, document, {DocumentChange::change, [](table::KasaObr& receipt) {
                                                                          receipt.data_ksg = Date{2024, 5, 28};
                                                                      }}));
    pays("2", 500, {2024, 5, 30});
    pays("3", 500, {2024, 5, 30});
    expect("500 500 500", "500 500 500");
}

// The two payments agree in document, amount and day, so nothing that is typed tells the second
// from a repetition of the first.
TEST_P(TypedMoney, InHalvesIsThereTwice)
{
    registers("Fa ", "1", 500);
    pays("1", 250, {2024, 5, 20});
    pays("1", 250, {2024, 5, 20});
    expect("250 250", "250 250");
}

// The 500 of the removed invoice has no document left that it belongs to. It must neither
// disappear nor be taken for the payment of invoice 2 or 3.
TEST_P(TypedMoney, StaysWhenItsInvoiceIsRemovedAndAnotherCustomerPaysAsMuch)
{
    registers("Fa ", "1", 500);
    pays("1", 500, {2024, 5, 20});
    ASSERT_TRUE(find("1") && kasuj_rekord(rozrach));
    registers("Fa ", "2", 500, "     2");
    pays("2", 500, {2024, 5, 22});
    registers("Fa ", "3", 500);
    pays("3", 500, {2024, 5, 23});
    expect("500 500 500", "500 500 500");
}

// The register holds both amounts twice, once from book() and once from pays(), but the journal
// holds them once. A cash document of the same amount and even the same day, as with the 70, must
// not pass for the payment.
TEST_P(TypedMoney, OfACashDocumentIsNotThatOfAnInvoice)
{
    book({{"Kw", 1, 246, {2024, 5, 20}}, {"Kp", 1, 70, {2024, 5, 20}}}); // fuel without an invoice, and a receipt
    registers("Fo ", "1", 246);
    pays("1", 246, {2024, 5, 22}, "Fo ");
    registers("Fa ", "1", 70);
    pays("1", 70, {2024, 5, 20});
    expect("246 70 246 70", "246 70");
}

TEST_P(TypedMoney, OfEqualTransferOrdersIsThereForEach)
{
    add_register("b", "PKO");
    set(kasa, "limit", "-10000");
    // Two orders that differ in nothing but the day. Both lower the balance by 300, which makes
    // -600, and both must be found in the book too.
    for (const int day : {20, 22}) {
        Transfer order{.kontrahent = "     1", .data = {2024, 5, day}, .kwota = zl(300)};
        with_enter([&] { EXPECT_TRUE(dr_przel(order, {.do_kasy = true})); });
    }
    EXPECT_EQ(balance(), "-600");
    expect("300 300", "300 300", "300 300");
}

// Unlike the invoices above, these documents are expected in the book after nothing more than
// registering and paying them.
TEST_P(TypedMoney, OfInterestIsInTheBookWhenItIsPaid)
{
    for (const char* number : {"1", "2"}) {
        registers("Oo ", number, 10);
        pays(number, 10, {2024, 5, 20}, "Oo ");
    }
    expect("10 10", "10 10", "10 10");
}

}
