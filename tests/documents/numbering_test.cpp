/*
 * Checks how a template, a running number, a text and a date make up a document's number.
 * Templates are tested for faults first, and the numbers composed from the accepted ones are read
 * back into their parts. Then a number is typed on a form whose template follows from the type's
 * symbol. Last, several stations issue numbers at once: each reads the last number outside a
 * transaction, claims its successor inside one and commits it together with the document.
 */
#include "documents/numbering.h"

#include "platform/console/form.h"
#include "platform/table/errors.h"
#include "tables/dokument.h"
#include "tables/kasa_obr.h"
#include "tests/support/installation.h"
#include "tests/support/stations.h"

#include <gtest/gtest.h>

#include <set>

using namespace dorva;

namespace {

constexpr Text no_digit = "W teks`cie szablonu musi wyste`powac` przynajmniej 1 znak \"*\" !"_t,
               too_many = "W teks`cie szablonu mox`e wyste`powac` maksymalnie 6 znako`w \"*\" !"_t,
               divided = "W teks`cie szablonu mox`e wyste`powac` tylko jeden cia`g znako`w \"*\" !"_t;

// All documents are of 15 March 2024.
TEST(Numbering, FollowsTheTemplate)
{
    const struct {
        std::string szablon, vat_register;
        int running;
        std::string text;
        std::string number; // or why the template is refused
    } cases[]{
        // template       VAT    running text      document number
        {"******/@@/!!", "FV", 12, "", "    12/03/24"}, // month, year
        {"******/@@/!!!!", "FV", 12, "", "    12/03/2024"},
        {"FA/***/!!!!", "FV", 45, "", "FA/ 45/2024"}, // letters stand for themselves
        {"FA/***/!!!!", "FV", 999, "", "FA/999/2024"},
        {"****/##/!!", "", 7, "KR", "   7/KR/24"}, // free text
        {"****/##/!!", "", 7, "", "   7/  /24"},
        {"####-****", "", 7, "WA", "WA  -   7"},
        {"****/@@/@@", "", 7, "", "   7/03/@@"}, // the second month and a third sign of the year are no marks
        {"****/!!!", "", 7, "", "   7/24!"},
        {"****/!", "", 7, "", "   7/!"},
        {"FA/!!!!", "FV", 1, "", no_digit},
        {"", "", 1, "", no_digit},
        {"FA/*******", "FV", 1, "", too_many},
        {"*******/**", "FV", 1, "", too_many},
        {"**/**", "FV", 1, "", divided},
        {"", "ZV", 0, "", ""}, // purchases bear the supplier's number
        {"FZ/!!", "IU", 0, "", "FZ/24"},
    };
    // A refused template has its message in the column number and goes no further. A row that
    // wrongly passes fails below, where the composed number does not equal the message.
    for (const auto& [szablon, vat_register, running, text, number] : cases) {
        if (const std::string_view fault = fault_of_template(szablon, vat_register); !fault.empty()) {
            EXPECT_EQ(fault, number) << szablon;
            continue;
        }
        EXPECT_EQ(szabl_zloz(szablon, running, text, Date{2024, 3, 15}), number) << szablon;
        EXPECT_EQ(szabl_num(szablon, number), running) << number;
        EXPECT_EQ(trim(szabl_txt(szablon, number)), text) << number;
    }
    // The year alone is replaced: the month 05 still comes from the day of work, and 24 becomes
    // 1924.
    qen_data = Date{2024, 5, 31};
    EXPECT_EQ(szabl_zloz("**/@@/!!!!", 7, "", numbering_day(24)), " 7/05/1924");
}

TEST(Numbering, FitsNumbersIntoColumns)
{
    EXPECT_EQ(daj_nr_15("    12/03/24   "), "    12/03/24   ");
    EXPECT_EQ(daj_nr_15("    12/03/24   ", 10, true), "12/03/24  ");
    // The 16 characters are cut to 13, and two dots make up the 15.
    EXPECT_EQ(daj_nr_15("FA/12345/03/2024", 15), "FA/12345/03/2..");
}

struct Numbers : testing::Test, Installation {
    // Types into the number on a form, below the type's symbol.
    std::string edit(NewNumber& number)
    {
        std::string symbol = "   ";
        Form form{{10, 10, 15, 70}, "Dokument"};
        // Leaving the symbol puts the type's template and its last number plus one into number,
        // which the field below then edits. An unknown symbol leaves number as the caller set it.
        form.field(12, 12, "Dok.: ", symbol).leave([&] {
            table::Dokument type;
            if (type.by_symbol.seek(p_przds, p_zkld, symbol))
                number = {type.szablon(), type.nr_dow_os() + 1};
            return true;
        });
        szabl_get(form, 13, 12, number, [] { return Date{2024, 3, 15}; });
        form.run();
        EXPECT_TRUE(console.finished());
        return rtrim(number.composed(Date{2024, 3, 15}));
    }
};

TEST_F(Numbers, AreTypedAtTheirPlacesInTheTemplate)
{
    NewNumber number{"##########"}; // until the type is known
    console.type("Kp ").press({key::enter}).look([&] { EXPECT_EQ(part(console.row(13), 12, 12), "     1/03/24"); });
    console.type("15").press({key::enter});
    EXPECT_EQ(edit(number), "    15/03/24");

    number = {"FA/##/***/!!", 999, "KR"};
    // The symbol stays blank and finds no type, so the template set above is kept; WA and 8
    // replace KR and 999.
    console.press({key::enter}).type("WA").press({key::enter}).type("8").press({key::enter});
    EXPECT_EQ(edit(number), "FA/WA/  8/24");

    number.number = 1000;
    EXPECT_EQ(number.composed(Date{2024, 3, 15}), "") << "it has more digits than the template";
}

// Each station is offered a number, and writes its document later than it was offered.
TEST_F(Numbers, AreGivenOnceThoughStationsAreOfferedTheSame)
{
    constexpr int stations = 4, documents = 25;
    const auto add_document = [] {
        table::Dokument type;
        table::KasaObr document;
        type.by_symbol.seek(p_przds, p_zkld, "Kp ");
        const int number = type.nr_dow_os() + 1;
        const std::string text = szabl_zloz(type.szablon(), number, {}, qen_data());
        // The pause widens the gap between reading the last number and claiming it, so that
        // stations are likely to hold the same one.
        std::this_thread::sleep_for(std::chrono::milliseconds{1});
        Transaction change;
        // On false the caller starts again with a freshly read number, as text was composed for
        // the old one and cannot be used for another.
        if (!issue_number(change, type, number,
                          [&] { return document.by_number.seek(p_przds, p_zkld, "k", "  1", "Kp ", text); }) ||
            !change.append(document))
            return false;
        document.przeds = p_przds();
        document.zaklad = p_zkld();
        document.typ = "k";
        document.numer_ks = "  1";
        document.dokument = "Kp ";
        document.nr_dowodu = text;
        return change.commit();
    };
    table_surroundings().go_on_trying = [](const std::string&) { return true; };
    std::vector<test::Station> working;
    for (int i = 0; i < stations; ++i)
        working.emplace_back([&] {
            for (int written = 0; written < documents;)
                written += add_document() ? 1 : 0;
            return true;
        });
    for (test::Station& station : working)
        EXPECT_TRUE(station.ends_well());

    std::set<std::string> numbers;
    table::KasaObr document;
    Range all = document.all();
    while (all.next())
        numbers.insert(document.nr_dowodu());
    // The set drops duplicates, so 4 * 25 = 100 entries prove that no number was given twice; a
    // last number of 100 below shows that none was skipped.
    EXPECT_EQ(numbers.size(), stations * documents);
    table::Dokument type;
    ASSERT_TRUE(type.by_symbol.seek(p_przds, p_zkld, "Kp "));
    EXPECT_EQ(type.nr_dow_os(), stations * documents);
}

}
