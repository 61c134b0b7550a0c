/*
 * Checks how the day is chosen as of which the data of a contractor or of the establishment are
 * taken. arch_dat_k and arch_dat_z ask the user and write the answer into day: the document's day,
 * one after today for the latest entry, or the last day of a state picked from the archive. day
 * stays as it was when the user gives up or the archive is empty.
 */
#include "enterprise/data_date.h"

#include "tables/arch_knt.h"
#include "tables/arch_zkl.h"
#include "tests/contractors/contractors.h"

using namespace dorva;

namespace {

struct DataDate : Contractors {
    DataDate() { add({{.skrot = "KOT"_t}, {.skrot = "LIS"_t}}); }

    // owner points to the member that tells whose state it is, as the two archives differ in it:
    // kontrahent in one, zaklad in the other.
    template <class Archive> void archive(TextField Archive::*owner, std::string_view key, Date day, std::string_view town)
    {
        Archive state;
        Transaction change;
        ASSERT_TRUE(change.append(state));
        state.przeds = p_przds();
        state.*owner = key;
        state.data_wpisu = day;
        state.miasto = town;
        ASSERT_TRUE(change.commit());
    }

    const Date document{2024, 4, 2};
    Date day{2023, 8, 1};
};

TEST_F(DataDate, IsThatOfTheDocumentOrTodayOrStays)
{
    console.answer("Z archiwum").press({key::enter}).answer("Rezygnacja");
    EXPECT_TRUE(arch_dat_k("     1", document, day));
    EXPECT_EQ(console.messages().back(), "Brak zapiso`w archiwalnych dla kontrahenta: KOT"_t);
    EXPECT_FALSE(arch_dat_z(document, day, false));
    EXPECT_EQ(day, (Date{2023, 8, 1}));

    console.press({key::enter}).answer("Ostatni wpis");
    EXPECT_TRUE(arch_dat_z(document, day));
    EXPECT_EQ(day, document);
    EXPECT_FALSE(arch_dat_k("     1", document, day));
    EXPECT_GT(day, qen_data());
}

TEST_F(DataDate, IsTheLastDayOfTheStatePickedFromTheArchive)
{
    // The last day of a state is the one before its data_wpisu: 1 January 2023 gives 31 December
    // 2022, and 1 March 2024 gives 29 February.
    archive<table::ArchKnt>(&table::ArchKnt::kontrahent, "     1", {2022, 3, 5}, "Radom");
    archive<table::ArchKnt>(&table::ArchKnt::kontrahent, "     1", {2023, 1, 1}, "Kielce");
    archive<table::ArchKnt>(&table::ArchKnt::kontrahent, "     1", {2024, 3, 1}, "Opole");
    archive<table::ArchKnt>(&table::ArchKnt::kontrahent, "     2", {2023, 7, 1}, "Sopot");
    console.answer("Z archiwum").look([&] {
        EXPECT_TRUE(console.shows("Miejscowos`c`: Kielce"_t));
        EXPECT_FALSE(console.shows("Sopot"));
    });
    console.press({key::enter});
    EXPECT_FALSE(arch_dat_k("     1", document, day));
    EXPECT_EQ(day, (Date{2022, 12, 31}));

    console.answer("Z archiwum").type("2024").press({key::ctrl_f4, key::enter, key::ctrl_w});
    EXPECT_FALSE(arch_dat_k("     1", document, day));
    EXPECT_EQ(day, (Date{2024, 2, 29}));
}

TEST_F(DataDate, StaysWhenTheLastStateIsDeleted)
{
    archive<table::ArchZkl>(&table::ArchZkl::zaklad, "0", {2024, 3, 5}, "Radom");
    console.answer("Z archiwum").press({key::f4}).look([&] { EXPECT_TRUE(console.shows("Dane zakl`adu - Przegla`d"_t)); });
    // Deleting the sole state leaves an empty archive, so there is no day to take from it.
    console.press({key::esc, key::del}).answer("Tak").press({key::enter});
    EXPECT_TRUE(arch_dat_z(document, day));
    EXPECT_EQ(console.messages().back(), "Brak danych archiwalnych dla zakl`adu!"_t);
    EXPECT_EQ(day, (Date{2023, 8, 1}));
    EXPECT_EQ(table::ArchZkl{}.count(), 0u);
}

}
