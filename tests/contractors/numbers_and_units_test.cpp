/*
 * Covers the numbers of contractors and the ties between parent units and sub-units: tying,
 * deleting, copying to another enterprise and mending doubled numbers. Tests drive the screens
 * through the scripted console, mostly with the shared kontrahe cursor placed beforehand, and then
 * compare the whole table as one line of text from all_of. Rows of other enterprises are written
 * by put through a table object of their own, so the shared cursor is not used for them.
 */
#include "contractors/contractor_deletion.h"
#include "contractors/copy.h"
#include "contractors/doubled_numbers.h"
#include "contractors/ksef_unit.h"

#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "tables/arch_knt.h"
#include "tests/contractors/contractors.h"
#include "tests/support/stations.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The numbers 1 to 4 follow this order and the expected texts depend on it. GMINA alone has a NIP,
// and BURSA alone is not a regular contractor.
struct ContractorNumbers : Contractors {
    ContractorNumbers()
    {
        add({{.skrot = "SZKOLA"_t},
             {.skrot = "GMINA"_t, .nip = "PL 123-456-32-18"},
             {.skrot = "POWIAT"_t},
             {.skrot = "BURSA"_t, .regular = false}});
    }

    // The screens work on the row under the shared cursor, so this has to come before them.
    static void stand_on(std::string_view skrot) { ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds, skrot)); }
    // Ctrl+Y clears the old parent before the new one is typed, so an empty parent unties the
    // unit. Saving also changes the counts on parent rows, hence the check that the cursor is back
    // on the unit.
    void tie(std::string_view unit, std::string_view parent)
    {
        stand_on(unit);
        console.go_to("Kontr. nad").press({key::ctrl_y}).type(parent).press({key::ctrl_w});
        dane_ksef(kontrahe);
        EXPECT_EQ(current(), unit);
    }
    // Takes the numbers from the caller, unlike add, so a test can make doubled ones or start
    // close to the last number.
    static void put(std::string_view przeds, std::initializer_list<std::pair<int, std::string_view>> contractors)
    {
        table::Kontrahe added{folder_of_enterprise(przeds)};
        Transaction change;
        for (const auto& [number, skrot] : contractors) {
            ASSERT_TRUE(change.append(added));
            added.przeds = przeds;
            added.kontrahent = str(number, 6);
            added.skrot = skrot;
        }
        ASSERT_TRUE(change.commit());
    }
    // "number short-code>parent", and "+count" for a parent.
    static std::string all_of(std::string_view przeds = "   0")
    {
        table::Kontrahe one{folder_of_enterprise(przeds)};
        Lines told;
        // Rows that are not contractors, such as the built-in one, are left out. For a parent
        // podrzedny holds the count of sub-units plus 2, so a stored 4 is told as "+2".
        for (Range all = one.by_number.range(przeds); all.next();)
            if (is_contractor(one.kontrahent()))
                told.push_back(trim(one.kontrahent()) + ' ' + trim(one.skrot()) +
                               (one.knt_glow.empty() ? "" : '>' + trim(one.knt_glow())) +
                               (is_parent_unit(one) ? '+' + str(one.podrzedny() - 2) : ""));
        return join(told, ", ");
    }
    // The copy goes into the current enterprise, so p_przds is switched to the target while "   0"
    // is named as the source.
    bool copy_into(const std::string& target, std::string_view kind)
    {
        const Temporarily current{p_przds, target};
        return copy_contractors("   0", kind);
    }
};

TEST_F(ContractorNumbers, AParentCountsItsSubUnits)
{
    tie("SZKOLA", "");
    EXPECT_EQ(table::ArchKnt{}.count(), 0u); // nothing has changed
    tie("SZKOLA", "GMINA");
    tie("BURSA", "GMINA");
    EXPECT_EQ(all_of(), "1 SZKOLA>2, 2 GMINA+2, 3 POWIAT, 4 BURSA>2");
    // A move changes two parents: GMINA drops from 2 to 1 and POWIAT gets its first.
    tie("SZKOLA", "POWIAT");
    EXPECT_EQ(all_of(), "1 SZKOLA>3, 2 GMINA+1, 3 POWIAT+1, 4 BURSA>2");
    tie("BURSA", "");
    // Without its last sub-unit GMINA is no longer a parent, so its "+" disappears instead of
    // becoming "+0".
    EXPECT_EQ(all_of(), "1 SZKOLA>3, 2 GMINA, 3 POWIAT+1, 4 BURSA");

    tie("BURSA", "POWIAT");
    // These two Enters are all the keys that both deletions below receive. The first one deletes
    // BURSA, where tie left the cursor, and lowers POWIAT from 2 to 1.
    console.press({key::enter, key::enter});
    EXPECT_TRUE(del_kontrah(kontrahe));
    EXPECT_EQ(all_of(), "1 SZKOLA>3, 2 GMINA, 3 POWIAT+1");
    stand_on("POWIAT");
    EXPECT_TRUE(del_kontrah(kontrahe));
    // Deleting a parent also unties its sub-units, so SZKOLA no longer points to 3.
    EXPECT_EQ(all_of(), "1 SZKOLA, 2 GMINA");
}

TEST_F(ContractorNumbers, ASubUnitStaysWithAParentThatIsBusy)
{
    tie("SZKOLA", "GMINA");
    // Locks GMINA and then stays in hold(), so the screen below cannot lower the count of the old
    // parent.
    test::HoldingStation other{[](const auto& hold) {
        table::Kontrahe parent;
        Transaction change;
        return parent.by_short_name.seek(p_przds, "GMINA") && change.lock(parent) && hold();
    }};
    stand_on("SZKOLA");
    console.go_to("Kontr. nad").press({key::ctrl_y}).type("POWIAT").press({key::ctrl_w, key::esc}); // gives the lock up
    console.look([&] { EXPECT_TRUE(console.shows("kto`rego przypisanie jest usuwane"_t)); });
    console.press({key::enter, key::esc}).answer("Tak");
    dane_ksef(kontrahe);
    // The move is dropped as a whole: POWIAT gains nothing, and SZKOLA and GMINA still agree.
    EXPECT_EQ(all_of(), "1 SZKOLA>2, 2 GMINA+1, 3 POWIAT, 4 BURSA");
}

TEST_F(ContractorNumbers, NeitherASubUnitNorTheContractorItselfBecomesItsParent)
{
    tie("SZKOLA", "GMINA");
    // SZKOLA already is a sub-unit and POWIAT would be its own parent; both are refused with the
    // same message, and the form is then abandoned.
    for (const char* parent : {"SZKOLA", "POWIAT"}) {
        stand_on("POWIAT");
        console.go_to("Kontr. nad").type(parent).press({key::ctrl_w});
        console.look([&] { EXPECT_TRUE(console.shows("jako kontrahent nadrz")); });
        console.press({key::enter, key::esc, key::esc}).answer("Tak");
        dane_ksef(kontrahe);
    }
    stand_on("GMINA");
    console.look([&] { EXPECT_TRUE(console.shows("Jednostka nadrz")); }).type("K1").press({key::ctrl_w});
    dane_ksef(kontrahe);
    EXPECT_EQ(all_of(), "1 SZKOLA>2, 2 GMINA+1, 3 POWIAT, 4 BURSA");
}

TEST_F(ContractorNumbers, TheIdentifierFollowsTheParentAndOtherChangesStay)
{
    stand_on("SZKOLA");
    console.press({key::shift_f4}).go_to("Kontr. nad").type("GMINA").go_to("Identyfikator").type("000000000000007");
    console.press({key::up, key::down, key::f2}).go_to("Rola").press({key::space, key::space}).look([] {
        // Runs while the form is open and changes the same row through another table object. The
        // phone has to survive the later save, so the form must not write back its older copy of
        // the whole row.
        table::Kontrahe meanwhile;
        Transaction change;
        ASSERT_TRUE(meanwhile.by_number.seek(p_przds, "     1") && change.lock(meanwhile));
        meanwhile.tel = "112";
        ASSERT_TRUE(change.commit());
    });
    console.press({key::ctrl_w, key::esc});
    kontrahenci();
    // The front part is the NIP of GMINA without "PL" and dashes; of the 15 typed digits the last
    // five, 00007, stay behind it.
    EXPECT_EQ(kontrahe.id_wew() + ' ' + str(kontrahe.rola()) + ' ' + trim(kontrahe.tel()), "1234563218-00007 2 112");
    tie("SZKOLA", "POWIAT");
    // POWIAT has no NIP to build an identifier from, so the old one is cleared.
    EXPECT_TRUE(kontrahe.id_wew.empty());
}

TEST_F(ContractorNumbers, CopiesGetNewNumbersAndStayTiedToParentsThatAreCopied)
{
    tie("SZKOLA", "GMINA");
    tie("BURSA", "GMINA");
    // Copies start behind the 57 already in the target. Contractors without a parent come first,
    // so GMINA has its new number 58 when SZKOLA and BURSA are tied to it. Sub-units that are not
    // copied are not counted: without BURSA the count is 1. When BURSA is copied alone, its tie is
    // dropped, even though the target has a GMINA of its own.
    const std::pair<std::string_view, const char*> cases[]{
        {contractor_kind::all, "57 GMINA, 58 GMINA+2, 59 POWIAT, 60 SZKOLA>58, 61 BURSA>58"},
        {contractor_kind::regular, "57 GMINA, 58 GMINA+1, 59 POWIAT, 60 SZKOLA>58"},
        {contractor_kind::one_off, "57 GMINA, 58 BURSA"},
    };
    for (int number = 0; const auto& [kind, expected] : cases) {
        // A new enterprise for each case, "   1" to "   3", lets the numbers start again from 57.
        const std::string target = str(++number, 4);
        add_enterprise(target);
        put(target, {{57, "GMINA"}});
        console.answer("Tak");
        EXPECT_TRUE(copy_into(target, kind));
        EXPECT_EQ(all_of(target), expected);
    }
}

TEST_F(ContractorNumbers, ACopyStopsAtTheLastNumberAndNeedsAnotherEnterpriseWithContractors)
{
    tie("SZKOLA", "GMINA");
    add_enterprise("   1");
    console.press({key::enter}).answer("Tak").press({key::enter});
    EXPECT_FALSE(copy_contractors("   0", contractor_kind::all));
    EXPECT_FALSE(copy_contractors("   1", contractor_kind::regular));
    // The first call names the current enterprise as its own source; the second, after its
    // question, finds no contractors to copy.
    EXPECT_THAT(console.messages(), ElementsAre(HasSubstr("to samo"), testing::_, HasSubstr("brak kontrahent")));

    put("   1", {{999'997, "X"}});
    console.answer("Tak").look([&] { EXPECT_TRUE(console.shows("maksymalny zakres")); }).press({key::enter});
    EXPECT_TRUE(copy_into("   1", contractor_kind::all));
    // Behind 999997 just two numbers are free. They go to GMINA and POWIAT, and as the sub-unit
    // SZKOLA no longer fits, GMINA is not marked as a parent. The copy still returns true.
    EXPECT_EQ(all_of("   1"), "999997 X, 999998 GMINA, 999999 POWIAT");
}

TEST_F(ContractorNumbers, TheRegisterCopiesFromTheEnterpriseThatTheUserPicks)
{
    console.press({key::f9, key::enter, key::esc});
    kontrahenci();
    EXPECT_THAT(console.messages(), ElementsAre(HasSubstr("tylko jedno")));

    add_enterprise("   1");
    put("   1", {{1, "OBCY"}});
    console.press({key::f9, key::ctrl_page_up, key::enter}).answer("Tak").press({key::enter});
    kontrahenci();
    // OBCY had number 1 in its own enterprise and gets the next one after BURSA's 4.
    EXPECT_THAT(all_of(), HasSubstr("5 OBCY"));
}

TEST_F(ContractorNumbers, DoubledOnesAreFoundAndMendedInEveryEnterprise)
{
    add_enterprise("   1");
    add_enterprise("   2");
    put("   1", {{4, "A"}, {4, "B"}, {9, "C"}, {4, "D"}});
    // The doubled numbers are in enterprise "   1", so a check of the current one finds nothing
    // yet.
    EXPECT_FALSE(sa_bledy(Enterprises::current));
    EXPECT_TRUE(sa_bledy(Enterprises::all));
    put("   0", {{2, "DRUGA"}});

    // Esc closes the list of doubled numbers and "Nie" declines the mending, which makes the
    // result false.
    console.answer("Tak").press({key::esc}).answer("Nie");
    EXPECT_FALSE(kon_nr_wew(Enterprises::current));
    console.answer("Tak").look([&] { EXPECT_TRUE(console.shows(" GMINA ") && console.shows(" DRUGA ")); });
    console.press({key::ctrl_page_down}).look([&] {
        EXPECT_TRUE(console.shows(" A ") && console.shows(" D ")) << join(console.rows(), "\n");
        EXPECT_FALSE(console.shows(" C "));
    });
    console.press({key::esc}).answer("Tak").press({key::enter});
    EXPECT_TRUE(kon_nr_wew(Enterprises::all));
    EXPECT_EQ(all_of(), "1 SZKOLA, 2 GMINA, 3 POWIAT, 4 BURSA, 5 DRUGA");
    // The first holder keeps the number 4. The others continue behind the highest number in use,
    // 9, so B gets 10 and D gets 11.
    EXPECT_EQ(all_of("   1"), "4 A, 9 C, 10 B, 11 D");
    console.answer("Tak").look([&] { EXPECT_TRUE(console.shows("Kontrola nie wykaza")); }).press({key::enter});
    // With nothing left to mend the result is true as well, after a message instead of a list.
    EXPECT_TRUE(kon_nr_wew(Enterprises::all));
}

TEST_F(ContractorNumbers, MendingStopsAtTheLastNumber)
{
    put("   0", {{1, "A"}, {1, "B"}, {999'998, "C"}});
    console.answer("Tak").press({key::esc}).answer("Tak").press({key::enter});
    EXPECT_FALSE(kon_nr_wew(Enterprises::current));
    // Three contractors share number 1 but 999999 is the one number left at the end. A takes it
    // and B stays doubled: the result is false, yet the change already made is kept.
    EXPECT_EQ(all_of(), "1 SZKOLA, 1 B, 2 GMINA, 3 POWIAT, 4 BURSA, 999998 C, 999999 A");
}

}
