/*
 * Plays a user at the list of a contractor's unpaid documents and checks which document he takes
 * and which ones he marks. The fixture registers four invoices, and a DocumentPick tells
 * nie_zaplacone() which of them to offer. Keys and looks at the screen have to be queued first,
 * because chosen() runs the list to its end and turns the result into a short text for comparison.
 */
#include "settlements/payments/unpaid_documents.h"

#include "suite/settings/settlement_settings.h"
#include "tests/settlements/register.h"

using namespace dorva;

namespace {

// By day of issue the order is 2, 1, 3, 4, and by due date it is 3, 4, 2, 1. The first line of the
// list therefore shows which order is in force. Invoice 4 is the one in euro.
struct UnpaidDocuments : Register {
    UnpaidDocuments()
    {
        add("1/05/24", 100, {2024, 5, 2}, {2024, 6, 30});
        add("2/05/24", 200, {2024, 5, 1}, {2024, 5, 31});
        add("3/05/24", 300, {2024, 5, 3}, {2024, 5, 17});
        add("4/05/24", 400, {2024, 5, 4}, {2024, 5, 18}, "EUR");
    }

    // The remarks repeat the number, so a look at the screen can tell whose details are shown.
    void add(std::string_view number, double value, Date day, Date due, std::string_view currency = "PLN")
    {
        auto document = entry("Fa ", number, value);
        document.waluta = currency;
        document.wartosc_n = zl(value);
        document.data_dok = day;
        document.data_plat = due;
        document.uwagi = "uwaga " + std::string{number};
        EXPECT_TRUE(zapis_rozr(document));
    }

    // Gives the document taken, a colon and the marked ones in their order: "2:213" is document 2
    // with 2, 1 and 3 marked. One character is enough, as the numbers begin with 1 to 4. A marked
    // record that cannot be read becomes "?".
    std::string chosen(const DocumentPick& pick) // "-": none
    {
        const auto documents = nie_zaplacone(pick);
        if (!documents)
            return "-";
        table::Rozrach document;
        document.go(documents->document);
        std::string numbers = first(document.nr_dowodu(), 1) + ":";
        for (const RecordNumber number : documents->marked)
            numbers += document.go(number) ? first(document.nr_dowodu(), 1) : "?";
        return numbers;
    }

    DocumentPick pick{.oper_kier = "s", .kontrahent = "     1"};
};

TEST_F(UnpaidDocuments, CanBeChosen)
{
    console.press({key::enter});
    EXPECT_EQ(chosen(pick), "2:") << "the oldest";
    console.press({key::esc});
    EXPECT_EQ(chosen(pick), "-");

    rr_zapl_or = 2;
    console.press({key::enter});
    EXPECT_EQ(chosen(pick), "3:") << "due first";

    // The list opens on the document named here, although it is neither the oldest nor the first
    // one due.
    pick.dokument = "Fa";
    pick.nr_dowodu = "1/05/24";
    console.press({key::f7}).look([&] { EXPECT_TRUE(console.shows("uwaga 1/05/24")); }).press({key::enter});
    console.press({key::f9}).answer("Symbolu i nr dok.").press({key::down, key::enter}); // the next one by number
    EXPECT_EQ(chosen(pick), "2:");

    // Of the four values only 400 is above 350, so the list is left with invoice 4.
    pick.is_offered = [](const table::Rozrach& document) { return document.wartosc() > zl(350); };
    console.press({key::enter});
    EXPECT_EQ(chosen(pick), "4:");
    pick.symbol = "Fo";
    console.press({key::enter});
    EXPECT_EQ(chosen(pick), "-");
    EXPECT_EQ(console.messages().back(), "Dla wybranego kontrahenta brak dok. o symbolu Fo !");
}

// Marks add up amounts, so they must not mix currencies. The sums on the screen show which
// documents are marked.
TEST_F(UnpaidDocuments, CanBeMarkedInOneCurrency)
{
    pick.several = true;
    console.press({key::enter});
    EXPECT_EQ(chosen(pick), "2:") << "none is marked";

    console
        .press({key::ins, key::down, key::ins}) // 2, 3
        .look([&] { EXPECT_TRUE(console.shows("Suma:          500.00")); })
        .press({key::ins, key::enter}) // not 4
        .press({key::page_up, key::ins, key::enter});
    EXPECT_EQ(chosen(pick), "3:3");

    // Plus marks the three invoices in zloty, 200 + 100 + 300 = 600, and passes over the one in
    // euro.
    console.press({key::plus, key::enter}).look([&] { EXPECT_TRUE(console.shows("Suma:          600.00")); }).press({key::enter});
    EXPECT_EQ(chosen(pick), "2:213");
    // Minus clears the marks, and with them the currency that they had fixed.
    console.press({key::plus, key::enter, key::minus, key::page_down, key::ins, key::enter});
    EXPECT_EQ(chosen(pick), "4:4") << "with no mark left another currency will do";
}

}
