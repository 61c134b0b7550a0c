/*
 * Checks the report of documents converted at one rate, which dajZmDoki gathers from the tables of
 * two enterprises. The fixture stores a EUR rate, use writes documents that point to it, and
 * report sets the status, queues the keys and reads the printed text. Position n of the status
 * switches on documents of kind n, and 111 also takes in kind 0.
 */
#include "currency/changed_rates.h"

#include "suite/enterprise_folder.h"
#include "tables/fk_nagl.h"
#include "tables/naglowek.h"
#include "tables/vat.h"
#include "tables/vivuvu.h"
#include "tables/vizivor.h"
#include "tests/currency/rates.h"
#include "tests/support/printed.h"

#include <gmock/gmock.h>

namespace dorva {
namespace {

using testing::HasSubstr;
using testing::Not;

struct ChangedRate : Rates {
    ChangedRate()
    {
        p_query = 1;
        add_enterprise("   1");
        add("EUR", {2024, 5, 13}, 4.2);
        rate.by_number.seek("     1");
        // The rate is still used after close_tables, so the row is detached from its table.
        rate.detach();
    }

    template <class Row>
    void use(std::string_view przeds, int kind, std::initializer_list<std::pair<const char*, std::string>> values)
    {
        Row document{folder_of_enterprise(przeds)};
        Transaction change;
        ASSERT_TRUE(change.append(document));
        document.przeds = przeds;
        document.zaklad = "0";
        document.id_kurs = rate.id_kurs;
        document.kurs_walut = kind;
        // Comes after the defaults, so a document can replace them, as INNY does with its id_kurs.
        for (const auto& [name, value] : values)
            document.field(name)->from_text(value);
        ASSERT_TRUE(change.commit());
    }
    std::string report(std::string_view status)
    {
        rate.status = status;
        print_to_file(console.press({key::f6}).answer("Tak")).press({key::esc});
        dajZmDoki(rate);
        EXPECT_TRUE(console.finished());
        return printed();
    }

    table::Waluty rate;
};

TEST_F(ChangedRate, IsFoundInAllEnterprisesByItsKind)
{
    use<table::Vizivor>("   1", 3, {{"nr_dow_spr", "R/1"}});
    use<table::FkNagl>("   1", 0, {{"dokument", "PK"}, {"nr_dowodu", fit_right("K/1", 50)}});
    use<table::Vivuvu>("   0", 2, {{"dokument", "FZ"}, {"nr_dowodu", "Z/1"}});
    use<table::Vivuvu>("   0", 1, {{"nr_dowodu", "INNY"}, {"id_kurs", "     2"}});
    use<table::Naglowek>("   0", 1,
                         {{"dokument", "FV"}, {"nr_dowodu", "S/1"}, {"odnosnik", "     7"}, {"do_vat", "1"}, {"lp", "12"}});
    // V/1 shares odnosnik 7 with the sales document S/1 and is reported as FV. V/2 has no such
    // partner, and its column stays empty.
    use<table::Vat>("   0", 1, {{"nr_dowodu", "V/1"}, {"odnosnik", "     7"}});
    use<table::Vat>("   0", 1, {{"nr_dowodu", "V/2"}, {"odnosnik", "     8"}});

    console.look([&] { EXPECT_TRUE(console.shows("S/1") && console.shows("R/1")); });
    const std::string text = report("1 1");
    EXPECT_THAT(text, HasSubstr("|   0   |0     |SPRZEDAZ|FV  |S/1                      |Tak|   12|   |zakupu   |"));
    EXPECT_THAT(squeezed(text),
                HasSubstr("|0|0|VAT||V/2||0||zakupu|\n|0|0|VAT|FV|V/1||0||zakupu|\n|1|0|VIZIVOR||R/1||0||s`redni|"_t));
    EXPECT_THAT(text, HasSubstr("Waluta: EUR, kurs NBP, data waluty: 13.05.2024"));
    // Z/1 has kind 2, K/1 kind 0 and INNY another rate.
    EXPECT_THAT(text, Not(testing::ContainsRegex("Z/1|K/1|INNY")));

    EXPECT_THAT(squeezed(report("111")), testing::AllOf(HasSubstr("|FK|PK|K/1||0||brak|"), HasSubstr("|VIVUVU|FZ|Z/1|")));
    // The search through the enterprises must leave the current one unchanged.
    EXPECT_EQ(p_przds(), "   0");
}

TEST_F(ChangedRate, NamesAnEnterpriseThatCannotBeOpened)
{
    rate.status = " 1 ";
    console.press({key::enter});
    dajZmDoki(rate);
    EXPECT_THAT(console.messages().back(), HasSubstr("Brak w systemie dokumento`w"_t));

    // Closed first, so that the next search has to open the damaged file.
    close_tables();
    ASSERT_TRUE(write_file(folder_of_enterprise("   0") + "VAT.dbf", "damaged"));
    console.press({key::enter});
    dajZmDoki(rate);
    ASSERT_EQ(console.messages().size(), 2u);
    EXPECT_THAT(console.messages().back(), testing::AllOf(HasSubstr("Raport jest niepel`ny"_t), HasSubstr("0 (")));

    use<table::Vivuvu>("   1", 2, {{"nr_dowodu", "Z/1"}});
    // This Enter closes the notice of the incomplete report. Z/1 from the other enterprise is
    // still printed.
    console.press({key::enter});
    EXPECT_THAT(report(" 1 "), testing::AllOf(HasSubstr("Raport jest niepel`ny"_t), HasSubstr("Z/1")));
}

TEST_F(ChangedRate, GivesNoVerdictWhenInterrupted)
{
    rate.status = "111";
    console.interrupt();
    dajZmDoki(rate);
    // An unfinished search cannot say that there are no documents, so it stays silent.
    EXPECT_TRUE(console.messages().empty());
}

}
}
