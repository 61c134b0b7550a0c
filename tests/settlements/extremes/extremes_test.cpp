// An account number typed as an amount: the user is told, nothing is written, and nothing follows as if it had been.
#include "cashbank/documents/document_screen.h"
#include "cashbank/registers/posting.h"
#include "contractors/debt.h"
#include "currency/conversion.h"
#include "currency/rate_entry.h"
#include "platform/files/process.h"
#include "settlements/payments/payment_allocation.h"
#include "settlements/register/amount_to_book.h"
#include "suite/main_screen.h"
#include "tables/waluty.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"

#include <filesystem>
#include <map>

namespace {

constexpr Text amount_field = "Kwota  zapl`acona:"_t, beyond_range = "przekracza zakres kwot"_t;

struct Extremes : CashDesk {
    // Only the journal dialogue loads fk, but releasing it here covers every case, also one that
    // ends early.
    ~Extremes() override { fk.release(); }

    // The contents of every table that holds money, behind the stamp that its first opening sets.
    static std::map<std::string, std::string> books()
    {
        // Maps each file's path to its bytes from offset 32 on. Names are compared by their
        // beginning, so tables whose names go on after these words are taken in too.
        std::map<std::string, std::string> tables;
        for (const auto& file : std::filesystem::recursive_directory_iterator{real_path("")})
            for (const char* name : {"KASA", "ROZRACH", "PLATNOSC", "FK_NAGL", "FK_POZ", "VIVUVU", "ZAKLAD_S"})
                if (file.path().extension() == ".dbf" && file.path().stem().string().starts_with(name))
                    tables[file.path()] = read_file(file.path().string()).value().substr(32);
        return tables;
    }

    void add_rate(double rate)
    {
        // All three rates are the same, so the result doesn't depend on which of them a conversion
        // picks. The day lies before the payments of 20 May.
        ASSERT_TRUE(store(waluty, {{.currency = "EUR", .day = {2024, 5, 15}, .buy = rate, .sell = rate, .middle = rate}}, true));
    }
    PaymentEntry typed{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};

    // Each prepares the data and the keys, and gives the dialogue. A step that followed the refusal would find no key.
    using Dialogue = std::function<void()>;

    Dialogue payout()
    {
        p_query = 1;
        console.answer("maj").answer("Tak").press({key::enter}).type("Kw").press({key::enter, key::enter}).type("Kowalski");
        // The typed amount is 100 000 000 100.00, and it is the desk's balance that can't hold it.
        // After the message the form still shows the amount, and Esc with "Nie" gives it up.
        console.press({key::enter}).type("100000000100").press({key::ctrl_w}).answer("Tak");
        is_told("w polu STAN tabeli KASA");
        sees("100 000 000 100.00").press({key::esc}).answer("Nie");
        return [this] { Dokumenty(kasa); };
    }
    Dialogue payment()
    {
        EXPECT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
        console.answer("Zerazad").press({key::enter}).go_to(amount_field).type("100000000100").press({key::ctrl_w});
        // An amount above the debt is questioned first. It is allowed here, so that the refusal
        // comes from the range: 100 less 100 000 000 100 would leave -100 000 000 000 to pay.
        console.answer("Dopus`cic`"_t);
        is_told("w polu DO_ZAPLATY");
        return [this] { EXPECT_FALSE(zapl_rozr(typed)); };
    }
    Dialogue refund()
    {
        EXPECT_TRUE(zapis_rozr(entry("Fa ", "1", 100)) && find("1"));
        // 150 paid on an invoice for 100 leaves the contractor 50 in credit, so the dialogue now
        // deals with money to be given back.
        pay(150);
        console.answer("Zerazad").press({key::enter}).go_to(amount_field).type("100000000000").press({key::ctrl_w});
        console.answer("Dopus`cic`"_t);
        is_told("w polu DO_ZAPLATY");
        return [this] { EXPECT_FALSE(zapl_rozr(typed)); };
    }
    Dialogue posting_to_cash_desk()
    {
        p_query = 1;
        sees("Wybierz dok. zapl`aty"_t).press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w}).answer("Tak");
        is_told("w polu STAN tabeli KASA").press({key::esc});
        return [] {
            // Here the amount comes from the caller and is not typed; the keys only accept what is
            // proposed. The refusal has to reach the caller as false.
            EXPECT_FALSE(inkasuj(
                {.typ = "k", .oper_kier = "z", .data_dok = {2024, 5, 20}, .kontrahent = "     1", .kwota = zl(100'000'000'100)}));
        };
    }
    Dialogue posting_to_journal()
    {
        fk.load(p_przds(), p_zkld());
        Journal::add_account("71000000000000");
        auto request = Journal::receivable("Fa", "1", 123);
        // Posting by schema is asked for while none is defined, so the user is told and goes on to
        // enter the items by hand, which is where the amount is typed.
        request.roads = {.by_schema = true, .to_settlement_account = false};
        is_told("Brak zdefiniowanych schemato`w"_t).answer("Tak").press({key::enter}).answer("Kwota dodatkowa");
        console.type("500000000000").press({key::enter}).type("71").press({key::enter, key::enter}).answer("Wn");
        console.type("200").press({key::ctrl_w}).answer("Tak");
        is_told("w polu KWOTA").press({key::esc, key::esc}).answer("Nie");
        // The request is copied into the dialogue, which runs after this function has returned.
        return [request] { EXPECT_FALSE(do_efki(request).written); };
    }
    Dialogue second_negative_book_entry()
    {
        _brv_vivuvu = true;
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
        const auto book = [] {
            z_do_ksieg({.oper_kier = "s", .dokument = "Fa ", .nr_dowodu = "1", .kontrahent = "     1", .kwota = zl(5)});
        };
        // Queues the keys for one entry of -60 000 000 000. It is called once for each booking,
        // before the keys run out.
        const auto types_entry = [this] {
            console.press({key::enter}).type("-60000000000").press({key::enter, key::enter, key::enter, key::enter});
        };
        types_entry();
        is_told("Zaksie`gowano"_t);
        // The first booking is made during preparation and succeeds, so it belongs to the state
        // that must not change. The returned one would bring the total to -120 000 000 000, which
        // the table can't hold, although each amount fits alone.
        book();
        types_entry();
        is_told("tabeli ZAKLAD_S");
        return book;
    }
    Dialogue conversion_to_currency()
    {
        // Dividing 9 999 999 999 by this rate gives nearly 10 to the 18th, so a valid amount in
        // zloty has no valid counterpart in euro.
        add_rate(0.00000001);
        auto invoice = entry("Fe ", "1", 9'999'999'999);
        invoice.waluta = "EUR";
        is_told(beyond_range);
        return [invoice] { EXPECT_FALSE(zapis_rozr(invoice)); };
    }
    Dialogue conversion_to_zloty()
    {
        add_rate(999'999);
        is_told(beyond_range);
        // A negative amount tries the lower end of the range: the product is about -10 to the
        // 17th.
        return [] { EXPECT_FALSE(przelicz_na_zl(zl(-99'999'999'999), {"EUR", {2024, 5, 15}})); };
    }
    Dialogue debt_in_currency()
    {
        add_rate(999'999);
        // The value in zloty is 0 and the large one is in euro, so the invoice itself can be
        // stored. Only adding up the debt converts it, to about 10 to the 16th, and the result
        // must then be marked as incomplete.
        auto invoice = entry("Fe ", "1", 0);
        invoice.waluta = "EUR";
        invoice.wartosc_n = zl(9'999'999'999);
        EXPECT_TRUE(zapis_rozr(invoice));
        is_told(beyond_range);
        return [] { EXPECT_FALSE(obl_zadluzenie("     1").complete); };
    }
    Dialogue any_other_calculation()
    {
        console.answer("Licz");
        is_told(beyond_range).press({key::esc});
        return [this] {
            // Stands for a calculation with no handling of its own. The limit is set before the
            // balance fails, so a changed record must not be written in part. The main screen has
            // to show the message and stay open until Esc ends it through ProgramEnd.
            const auto calculate = [this] { change_record(kasa, [&] { kasa.limit = zl(1), kasa.stan = round2(1e30); }); };
            EXPECT_THROW(main_screen("Test", {{"Licz"_t, calculate}}, [] { throw ProgramEnd{}; }), ProgramEnd);
        };
    }
};

// Pairs a readable name with the member function that prepares the dialogue; the fixture calls it
// on itself.
struct Case {
    const char* name;
    Extremes::Dialogue (Extremes::*prepare)();
};

// GoogleTest finds this by the argument's type and prints the name in its messages, where it would
// otherwise show the raw bytes of the struct.
void PrintTo(const Case& tried, std::ostream* out)
{
    *out << tried.name;
}

struct TypedExtreme : Extremes, testing::WithParamInterface<Case> {};

TEST_P(TypedExtreme, EndsInAMessageAndWritesNothing)
{
    const Dialogue dialogue = (this->*GetParam().prepare)();
    // Taken after the preparation, which stores invoices, rates and a first booking of its own,
    // and before the dialogue runs.
    const auto before = books();
    // Two empty maps would be equal too, so without this the comparison could pass with no table
    // found.
    ASSERT_FALSE(before.empty());
    dialogue();
    // Compared as a plain truth value, which keeps the binary contents of the tables out of a
    // failure message.
    EXPECT_TRUE(books() == before);
}

const Case cases[]{
    {"Payout", &Extremes::payout},
    {"Payment", &Extremes::payment},
    {"Refund", &Extremes::refund},
    {"PostingToCashDesk", &Extremes::posting_to_cash_desk},
    {"PostingToJournal", &Extremes::posting_to_journal},
    {"SecondNegativeBookEntry", &Extremes::second_negative_book_entry},
    {"ConversionToCurrency", &Extremes::conversion_to_currency},
    {"ConversionToZloty", &Extremes::conversion_to_zloty},
    {"DebtInCurrency", &Extremes::debt_in_currency},
    {"AnyOtherCalculation", &Extremes::any_other_calculation},
};
// The names become parts of test names, so each must be unique and made of letters, digits or
// underscores.
INSTANTIATE_TEST_SUITE_P(, TypedExtreme, testing::ValuesIn(cases), [](const auto& tried) { return tried.param.name; });

}
