/*
 * Tests when contractors may be deleted: one at a time through del_kontrah(), and all unused ones
 * of a kind through All_del_kontrah(). A test first writes records that name a contractor, then
 * queues keys and screen checks on the console, and last calls the function, which works through
 * that queue. The queue must therefore follow the order in which the windows appear. Whether a
 * contractor is gone is asked of the table itself, and for the mass deletion the archive and the
 * log are checked too.
 */
#include "contractors/contractor_deletion.h"
#include "contractors/contractor_lists.h"
#include "contractors/picks.h"
#include "tables/arch_knt.h"
#include "tables/fk_konta.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/kasa_obr.h"
#include "tables/naglowek.h"
#include "tables/platnosc.h"
#include "tables/przeds.h"
#include "tables/przelwez.h"
#include "tables/raport.h"
#include "tables/rozrach.h"
#include "tables/st_srodk.h"
#include "tables/vivuvu.h"
#include "tables/wyc_b_po.h"
#include "tables/zest_sam.h"
#include "tests/contractors/contractors.h"
#include "tests/support/stations.h"

namespace dorva {
namespace {

struct ContractorDeletion : Contractors {
    table::FkNagl fk_nagl;
    table::FkPoz fk_poz;
    table::FkKonta fk_konta;
    table::Naglowek naglowek;
    table::Vivuvu vivuvu;
    table::ZestSam zest_sam;
    table::KasaObr kasa_obr;
    table::Przelwez przelwez;
    table::StSrodk st_srodk;
    table::WycBPo wyc_b_po;

    // A record of any table, in establishment "A" where there are any.
    RecordNumber write(Table& table, const std::vector<std::pair<std::string_view, std::string_view>>& values)
    {
        Transaction change;
        EXPECT_TRUE(change.append(table));
        table.field("przeds")->from_text(p_przds());
        if (Field* establishment = table.field("zaklad"))
            establishment->from_text("A");
        // Set after the defaults above, so a caller may override them by naming the same field.
        for (const auto& [name, value] : values)
            table.field(name)->from_text(value);
        // The caller needs this number to find the record again for remove().
        const RecordNumber added = table.number();
        EXPECT_TRUE(change.commit());
        return added;
    }
    void remove(Table& table, RecordNumber number)
    {
        Transaction change;
        ASSERT_TRUE(change.lock(table, number));
        change.erase(table);
        ASSERT_TRUE(change.commit());
    }
    // Seeks through a table object of its own, so the record that kontrahe stands on does not
    // change.
    static bool exists(std::string_view number) { return table::Kontrahe{}.by_number.seek(p_przds, number); }
};

TEST_F(ContractorDeletion, IsRefusedWhileAnyTableHoldsHim)
{
    add({{"PIERWSZY"_t}, {"DRUGI"_t}});
    // The header that the fk_poz case refers to by its odnosnik of 5. That case gives no document
    // number itself, yet its line must read "5/24", which can only come from here.
    write(fk_nagl, {{"odnosnik", "     5"}, {"dokument", "PK "}, {"nr_dowodu", fit_right("5/24", 50)}});
    struct Case {
        Table& table;
        std::vector<std::pair<std::string_view, std::string_view>> values;
        std::string line; // of the list
    };
    // The last text of a case is what the list must show, not always what was written: the date
    // "20240105" appears as "05.01.2024".
    const Case cases[] = {
        {naglowek, {{"dokument", "FV "}, {"nr_dowodu", "1/24"}, {"data_dok", "20240105"}}, "05.01.2024"},
        {rozrach, {{"oper_kier", "s"}, {"dokument", "FV "}, {"nr_dowodu", "1/24"}}, "1/24"},
        {platnosc, {{"oper_kier", "S"}, {"dokument", "Po "}}, "Po"},
        {vivuvu, {{"nr_dowodu", "3/24"}}, "3/24"},
        {zest_sam, {{"nr_dowodu", "4/24"}}, "4/24"},
        {kasa_obr, {{"typ", "k"}, {"numer_ks", "   1"}, {"nr_dowodu", "KP 5"}}, "KP 5"},
        {przelwez, {{"co", "2"}}, "Wezwanie do zapl`aty"},
        {fk_konta, {{"rok", "2021"}, {"rozrach", "T"}, {"konto", "200001"}}, "200001"},
        {st_srodk, {{"numer_in", "ST-1"}}, "ST-1"},
        {fk_poz, {{"odnosnik", "     5"}}, "5/24"},
        {wyc_b_po, {{"numer", "WB 6"}}, "WB 6"},
    };
    for (const Case& held : cases) {
        SCOPED_TRACE(held.table.name());
        auto values = held.values;
        values.emplace_back("kontrahent", "     2");
        // The same record is first written for contractor 2 and stays to the end. The last
        // deletion thus also proves that records of somebody else do not hold contractor 1.
        write(held.table, values);
        // The contractor was appended last, so back() is his field whatever the case holds before
        // it.
        values.back().second = "     1";
        const RecordNumber record = write(held.table, values);
        ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
        console.press({key::enter})
            .look([&] {
                EXPECT_TRUE(console.shows(std::string{held.table.name()}));
                EXPECT_TRUE(console.shows(display(held.line)));
            })
            .press({key::f6, key::enter})
            .look([&] {
                EXPECT_TRUE(console.shows("Wykaz dokumento`w wystawionych przez kontrahenta: PIERWSZY"_t));
                EXPECT_TRUE(console.shows(display(held.line)));
            })
            .press({key::esc, key::esc})
            .look([&] { EXPECT_TRUE(console.shows("bazie \"" + std::string{held.table.name()} + ".DBF\"")); })
            .press({key::enter});
        EXPECT_FALSE(del_kontrah(kontrahe));
        // Without this the next round could be refused because of the earlier table, and would
        // prove nothing about its own.
        remove(held.table, record);
    }
    // With no record of his left, the single Enter is enough and no list or message follows.
    console.press({key::enter});
    EXPECT_TRUE(kontrahe.by_number.seek(p_przds, "     1") && del_kontrah(kontrahe));
    EXPECT_TRUE(console.finished());
    EXPECT_FALSE(exists("     1"));
    EXPECT_TRUE(exists("     2"));
}

// Here no document holds the contractor but a field of the enterprise's own record, so the refusal
// names PRZEDS.DBF.
TEST_F(ContractorDeletion, IsRefusedForTheContractorOfTheReverseCharge)
{
    add({{"PIERWSZY"_t}});
    table::Przeds enterprise;
    ASSERT_TRUE(enterprise.by_number.seek(p_przds) && change_record(enterprise, [&] { enterprise.knt_odwrob = "     1"; }));
    console.answer("Tak").press({key::esc});
    is_told("PRZEDS.DBF");
    EXPECT_FALSE(kontrahe.by_number.seek(p_przds, "     1") && del_kontrah(kontrahe));
}

// The other station holds the contractor's lock with a first cost not yet committed. A check made
// only before waiting for the lock would miss that cost, so the tables must be searched once the
// lock is held.
TEST_F(ContractorDeletion, LooksAgainBehindTheLock)
{
    add({{"PIERWSZY"_t}});
    test::HoldingStation other{[&](const auto& hold) { // is saving the first cost, in a table that has to be sorted
        Transaction change;
        if (!lock_contractor(change, "     1"))
            return false;
        write(zest_sam, {{"kontrahent", "     1"}});
        // The commit comes only after hold() returns, so the cost is stored between the first
        // attempt to lock and the next.
        return hold() && change.commit();
    }};
    // The station is released before "Tak" is answered, so that the repeated attempt can get the
    // lock.
    sees("Czy pro`bowac` dalej ?"_t).look([&] { EXPECT_TRUE(other.release()); }).answer("Tak").answer("Nie");
    is_told("ZEST_SAM.DBF");
    EXPECT_FALSE(kontrahe.by_number.seek(p_przds, "     1") && del_kontrah(kontrahe));
    EXPECT_TRUE(console.finished() && exists("     1"));
}

// Of four contractors only the first may go: 2 is named in rozrach, 3 has podrzedny set and 4 is
// not a regular one. The archived state of 1 does not hold him and is deleted with him, which
// leaves the archive empty.
TEST_F(ContractorDeletion, TakesAllThatNoDocumentHolds)
{
    add({{"WOLNY"_t, "Przedsiebiorstwo Handlowo-Uslugowe Wolny i Synowie"_t},
         {"UZYTY"_t},
         {"GLOWNY"_t},
         {"JEDNORAZ"_t, {}, false}});
    table::ArchKnt arch_knt;
    write(arch_knt, {{"kontrahent", "     1"}});
    write(rozrach, {{"kontrahent", "     2"}});
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     3"));
    {
        Transaction change;
        ASSERT_TRUE(change.lock(kontrahe));
        kontrahe.podrzedny = 3;
        ASSERT_TRUE(change.commit());
    }
    console.look([&] { EXPECT_TRUE(console.shows("Usunie`to 1 kontrahento`w stal`ych !"_t)); })
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Wolny i Synowie")); })
        .press({key::end, key::right, key::right, key::right, key::right, key::right})
        .look([&] { EXPECT_TRUE(console.shows("nadrze`dny KSeF"_t)); })
        .press({key::esc});
    All_del_kontrah(contractor_kind::regular);
    EXPECT_TRUE(console.finished());
    EXPECT_FALSE(exists("     1"));
    for (const std::string_view kept :
         {no_contractor, std::string_view{"     2"}, std::string_view{"     3"}, std::string_view{"     4"}})
        EXPECT_TRUE(exists(kept)) << kept;
    EXPECT_EQ(arch_knt.count(), 0u);
    Range log = raport.all();
    ASSERT_TRUE(log.last());
    EXPECT_EQ(raport.operation(), 1208);
    // The short code is padded to 10 characters and the number to 6.
    EXPECT_EQ(rtrim(raport.remarks()), "WOLNY      Nr      1 Przeds: " + p_przds());
}

}
}
