/*
 * Drives the forms for enterprises, establishments and their parameters with scripted keys, then
 * checks the record left in memory, the messages and the number of attempts to store. A test
 * queues keys, text and `look` checks on `console` first and calls the form afterwards; the form
 * consumes that queue, so a `look` runs while its screen is up. `edit` hands the form a counting
 * callback in place of real storing, which lets a test refuse an attempt or prove that none was
 * made. The test with two stations passes a callback that does register the enterprise.
 */
#include "enterprise/enterprise_form.h"

#include "enterprise/parameters_form.h"
#include "platform/table/errors.h"
#include "tables/fk_poz.h"
#include "tables/skarbowy.h"
#include "tests/enterprise/office.h"
#include "tests/support/stations.h"

namespace dorva {
namespace {

struct EnterpriseForm : Office {
    // Being detached, `data` can be filled field by field without the append or lock in a
    // Transaction that table records get elsewhere in these tests.
    EnterpriseForm() { data.detach(); }

    // Edits the data; what was accepted comes to `stored`.
    template <class Row> bool edit(Row& record)
    {
        // Counted anew for this call, so `stores` speaks of the latest edit, while `refusals`
        // stays as the test has set it.
        stores = 0;
        // The count is raised before it is compared: with `refusals` 0 the first attempt succeeds
        // (1 > 0); with 1 the first fails (1 > 1) and the second succeeds (2 > 1).
        return edit_dorv(record, [&] { return ++stores > refusals; });
    }
    bool edit() { return edit(data); }
    EnterpriseForm& fill_in(Text skrot, Text nazwa)
    {
        data.skrot = skrot;
        data.nazwa = nazwa;
        // With an address present, Ctrl+W does not stop to ask for one, and the scripts need no
        // key for that question.
        data.email = "biuro@alfa.pl";
        return *this;
    }
    // An empty list gives "", so a missing message shows up as a failed comparison instead of a
    // call of `back` on an empty container.
    std::string last_message() const { return console.messages().empty() ? "" : console.messages().back(); }

    table::Przeds data;
    int stores = 0, refusals = 0;
};

TEST_F(EnterpriseForm, TakesTheWholeData)
{
    // Brought to 70 characters, the first part fills `nazwa` completely, so the text typed right
    // after it has to run over into `nazwa2`.
    const std::string begin = fit("Przedsie`biorstwo"_t, 70), end = "Handlowe";
    console.type("ALFA")
        .press({key::enter, key::enter})
        .type("5260001246")
        .press({key::enter})
        .type(begin + end)
        .press({key::enter})
        .type("Opole")
        .press({key::ctrl_w, key::enter}) // back for the address of e-mail
        .type("biuro@alfa.pl")
        .press({key::enter})
        .type("45018")
        .press({key::enter, key::enter, key::enter, key::f2}) // there is no tax office yet
        .press({key::enter})
        .type("Pierwszy US")
        .press({key::ctrl_w, key::enter, key::enter, key::f2}) // further accounts
        .type("Bank")
        .press({key::ctrl_w, key::ctrl_f4})
        .type("EU372000012")
        .press({key::ctrl_w, key::f2, key::esc})
        .look([&] {
            EXPECT_TRUE(console.shows("Dane przedsie`biorstwa - Nowy"_t));
            EXPECT_TRUE(console.shows("Poczta: 45-018"));
            EXPECT_TRUE(console.shows("Urza`d skarbowy: Pierwszy US"_t));
        })
        .press({key::ctrl_w});
    EXPECT_TRUE(edit());
    // The form could also return with part of the script unread; this proves that it went through
    // the whole of it.
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(data.nazwa(), begin);
    EXPECT_EQ(trim(data.nazwa2()), end);
    EXPECT_EQ(trim(data.gmina()), "Opole");
    // The office was added from within the form and got the first number, right-aligned in three
    // characters.
    EXPECT_EQ(data.skarbowy(), "  1");
    EXPECT_EQ(trim(data.bank[1]()), "Bank");
    // The index counts from 0 and the bare field is the first account. "Bank" was typed among the
    // further accounts, so it is in the second one and the first is still blank.
    EXPECT_TRUE(data.bank.empty());
    EXPECT_EQ(trim(data.euplvatid()), "EU372000012");
}

TEST_F(EnterpriseForm, StoresOnlyWhatIsCompleteAndUnique)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    // The symbol is "1" because the enterprise got its establishment "0" when it was registered.
    ASSERT_EQ(add_establishment("   1", "FILIA"_t), "1");

    fill_in("ALFA"_t, "Alfa"_t);
    // The first Ctrl+W is refused because ALFA is taken, Enter closes the message, BETA replaces
    // the name and the second Ctrl+W succeeds.
    console.press({key::ctrl_w, key::enter}).type("BETA").press({key::ctrl_w});
    EXPECT_TRUE(edit());
    EXPECT_EQ(last_message(), "\"Skro`ty\" przedsie`biorstw musza` byc` unikalne !"_t);

    fill_in("GAMMA"_t, ""_t);
    // After the refusal Esc leaves the form, so `edit` returns false and the callback has not run
    // even once.
    console.press({key::ctrl_w, key::enter, key::esc});
    EXPECT_FALSE(edit());
    EXPECT_EQ(stores, 0);
    EXPECT_EQ(last_message(), "\"Nazwa\" i \"Skro`t\" przedsie`biorstwa musza` byc` wypel`nione !"_t);

    // Establishments are compared with those of their own enterprise.
    auto establishment = detached(table::Zaklad{enterprise_folder("   1")});
    establishment.take(fill_in("FILIA"_t, "Filia"_t).data);
    // Set after `take`, so that the number holds whatever was copied from the enterprise's data.
    establishment.przeds = "   1";
    console.press({key::ctrl_w, key::enter, key::esc});
    EXPECT_FALSE(edit(establishment));
    EXPECT_EQ(last_message(), "\"Skro`ty\" zakl`ado`w musza` byc` unikalne !"_t);
    // The same short name passes here, since FILIA belongs to enterprise 1 and not to enterprise
    // 0.
    establishment.przeds = "   0";
    console.press({key::ctrl_w});
    EXPECT_TRUE(edit(establishment));
}

TEST_F(EnterpriseForm, NeverSaysThatAnythingIsStoredWhenItIsNot)
{
    // Enterprise 7 is not registered, so there is no record to change: the form reports it before
    // reaching the callback and `stores` stays 0.
    fill_in("ALFA"_t, "Alfa"_t).data.przeds = "   7";
    console.press({key::ctrl_w, key::enter});
    EXPECT_FALSE(edit());
    EXPECT_EQ(stores, 0);
    EXPECT_TRUE(last_message().starts_with("Nie dokonano x`adnych zmian."_t));

    // The first Ctrl+W now reaches the callback and is refused. Enter closes the message, and the
    // form must still hold the typed BETA, so that the second Ctrl+W can store it.
    refusals = 1;
    console.type("BETA").press({key::ctrl_w, key::enter}).look([&] { EXPECT_TRUE(console.shows("Skro`t: BETA"_t)); });
    console.press({key::ctrl_w});
    EXPECT_TRUE(edit());
    EXPECT_EQ(last_message(), "Zmiany nie zostal`y zapisane!"_t);
}

TEST_F(EnterpriseForm, GivesAShortNameToOneOfTwoStations)
{
    const auto add_alfa = [this] {
        // Both stations want the same tables at once. Many attempts let the later one outlast the
        // other's lock and fail on the taken name, not on the lock.
        table_surroundings().lock_attempts = 100;
        fill_in("ALFA"_t, "Alfa"_t);
        console.press({key::ctrl_w, key::enter, key::esc}); // refused, he gives up
        table::Przeds added;
        // Both forms may find ALFA free before either has stored it, so the decision falls in
        // `add_enterprise`, inside the callback. The station that succeeds leaves the last two
        // keys unread.
        return edit_dorv(data, [&] { return dorva::add_enterprise(added, data); });
    };
    test::Station first{add_alfa}, second{add_alfa};
    // Exactly one may succeed; two successes or two failures would make the sides equal.
    EXPECT_NE(first.ends_well(), second.ends_well());
    EXPECT_EQ(numbers(), "0 1");
}

TEST_F(EnterpriseForm, SetsParameters)
{
    // F3 opens the parameters from within the form; the last Ctrl+W of the script accepts the form
    // itself, after the parameters have been accepted and their messages closed.
    console.press({key::f3})
        .look([&] {
            EXPECT_TRUE(console.shows("VAT: Nie"));
            EXPECT_TRUE(console.shows("Deklaracja VAT przedsie`biorstwa niepl`aca`cego VAT:  VAT-8"_t));
            EXPECT_TRUE(console.shows("prowadzona przez przedsie`biorstwo:       Brak"_t));
            EXPECT_TRUE(console.shows("dla FK:  Dosunie`ty do PRAWEJ strony"_t));
            EXPECT_TRUE(console.shows("roku obrachunkowego: 01.01.2024"));
        })
        .press({key::space})
        .go_to("Rodzaj podatnika")
        .press({key::f2})
        .answer("Osoba fizyczna")
        .go_to("Liczba dni")
        .type("5")
        .press({key::enter})
        .type("R") // flat rate
        .go_to("Sposo`b rozliczania VAT")
        .type("k")
        .go_to("Sposo`b rozliczenia rycz")
        .type("k")
        .go_to("Pocza`tek roku")
        .type("15042024")
        .press({key::ctrl_w, key::enter, key::enter, key::ctrl_w});
    // The 2 is there to be cleared: once Space has turned VAT on, the field must come back as 0.
    fill_in("ALFA"_t, "Alfa"_t).data.vat_nievat = 2;
    EXPECT_TRUE(edit());
    EXPECT_TRUE(console.finished());
    EXPECT_TRUE(data.czy_vat());
    EXPECT_EQ(data.vat_nievat(), 0);
    EXPECT_EQ(data.dekl(), "T  ");
    EXPECT_EQ(data.dniobow(), 5);
    EXPECT_EQ(data.forma_ksg(), "1");
    EXPECT_EQ(data.fk_wsp_zak(), " ");
    EXPECT_EQ(data.kasowa(), 2);
    EXPECT_EQ(data.rycz_okres(), 1);
    // The typed 15.04.2024 is taken back to the first day of its month.
    EXPECT_EQ(data.dpoczrok(), (Date{2024, 4, 1}));
    EXPECT_EQ(p_dpoczrok(), (Date{2024, 1, 1})); // the books of the current enterprise go on
    // Fatal on purpose, because the next line indexes the list.
    ASSERT_GE(console.messages().size(), 2u);
    EXPECT_TRUE(console.messages()[0].starts_with("Parametr okres`laja`cy liczbe` dni ma znaczenie"_t));

    // Space turns VAT off in the parameters but Esc drops that, so accepting the form afterwards
    // leaves the payer as he was.
    console.press({key::f3, key::space, key::esc, key::ctrl_w});
    EXPECT_TRUE(edit());
    EXPECT_TRUE(data.czy_vat());
}

TEST_F(EnterpriseForm, KeepsTheAccountingYearOnceThereAreDocuments)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    ASSERT_EQ(add_establishment("   1", "FILIA"_t), "1");
    table::FkPoz line{enterprise_folder("   1")};
    Transaction change;
    // One line in the enterprise's own folder is enough for the form to show the start of the year
    // with a notice that documents exist.
    ASSERT_TRUE(change.append(line) && change.commit());

    ASSERT_TRUE(przeds.by_number.seek("   1"));
    table::Przeds edited = detached(przeds);
    console.go_to("Wspo`lna` ksie`gowos`c`")
        .look([&] {
            EXPECT_TRUE(console.shows("01.01.2024   W FK sa` jux` dokumenty"_t));
            EXPECT_TRUE(console.shows("prowadzi zakl`ad:   X`aden"_t));
        })
        .type("F")
        .press({key::ctrl_w});
    EXPECT_TRUE(edit_parameters(edited));
    // Typing F picked FILIA, and the field holds its symbol.
    EXPECT_EQ(edited.fk_wsp_zak(), "1");
}

TEST_F(EnterpriseForm, ShowsParametersWithoutTheFolderOfTheEnterprise)
{
    // No folder exists for enterprise 7, yet the parameters must open and show what the record
    // holds.
    data.przeds = "   7";
    data.fk = "1";
    console.look([&] { EXPECT_TRUE(console.shows("ksie`gowos`c` FK:  Tak"_t)); }).press({key::esc});
    Zmien_vat(data);
}

// An establishment has only its own rules of business.
TEST_F(EnterpriseForm, ShowsAnEstablishmentTheParametersOfItsEnterprise)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    table::Zaklad establishment{enterprise_folder("   1")};
    // Establishment "0" came into being together with the enterprise.
    ASSERT_TRUE(establishment.by_symbol.seek("   1", "0"));
    auto edited = detached(establishment);
    // `Office::add` registers with `forma_ksg` "0"; the form of the establishment shows that as
    // the books of its enterprise.
    console.look([&] { EXPECT_TRUE(console.shows("przez przedsie`biorstwo:  Ksie`ga prz-roz"_t)); })
        .press({key::space, key::enter});
    EXPECT_TRUE(edit_parameters(edited));
    EXPECT_EQ(edited.zas_prow(), 2);
    // The short name stands for the rest of the record, which this form must leave alone.
    EXPECT_EQ(edited.skrot(), establishment.skrot());
}

}
}
