/*
 * Tests the types of documents: editing, copying, deleting and picking them, their attributes,
 * print formats and VAT registers. A typical test queues the user's keys and answers on the
 * console, runs edyc_dok or a picker, and then reads the type afresh from the table, so that it
 * sees what was stored and not what the form held. Where another station is needed, its work runs
 * inside look, while the form is open. The tests of edit_attributes give it a detached copy and
 * examine that copy.
 */
#include "documents/editor.h"
#include "documents/picker.h"
#include "documents/types.h"

#include "documents/attributes.h"
#include "documents/numbering.h"
#include "documents/print_formats.h"
#include "documents/vat_registers.h"
#include "suite/enterprise_folder.h"
#include "tables/catalogue.h"
#include "tables/poz_fakt.h"
#include "tables/vat.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct Types : testing::Test, Installation {
    Types() { p_query = 1; }

    // A type of this or another establishment as it is stored; blank when there is none.
    static table::Dokument type(std::string_view symbol, std::string_view zaklad = "0")
    {
        table::Dokument found;
        find_document_type(found, p_przds(), zaklad, symbol);
        return found;
    }

    static void add(std::string_view symbol, std::string_view kind = "", std::string_view number = "")
    {
        table::Dokument added;
        Transaction change;
        ASSERT_TRUE(change.append(added));
        // The copy of Fa comes first because it would overwrite the fields set below. dorvowy is
        // cleared, since the editor does not delete standard types.
        added.take(detached(type("Fa ")));
        added.dokument = symbol;
        added.dorvowy = false;
        added.rodz_ewid = kind;
        added.nr_ewid = number;
        ASSERT_TRUE(change.commit());
    }
};

// What the programs look for by themselves.
TEST_F(Types, AreThereFromTheStart)
{
    using namespace settlement_type;
    using namespace settlement_meaning;
    const struct {
        std::string_view symbol, direction, settlements, foreign;
    } expected[]{
        {interest.receivable, "s", regular, "0"},
        {interest.payable, "z", regular, "0"},
        {note.receivable, "s", regular, "0"},
        {note.payable, "z", regular, "0"},
        {foreign_note.receivable, "s", regular, "1"},
        {foreign_note.payable, "z", regular, "1"},
        {settlement_type::prepayment.receivable, "s", settlement_meaning::prepayment, "0"},
        {settlement_type::prepayment.payable, "z", settlement_meaning::prepayment, "0"},
        {"Kp ", "s", payment, "0"},
        {"Kw ", "z", payment, "0"},
        {"Bp ", "s", payment, "0"},
        {"Bw ", "z", payment, "0"},
        {"Km ", "i", payment, "0"}, // offsets
    };
    for (const auto& [symbol, direction, settlements, foreign] : expected) {
        const table::Dokument found = type(symbol);
        EXPECT_EQ(found.oper_kier() + found.rozrach() + found.dewizy(),
                  std::string{direction} + std::string{settlements} + std::string{foreign})
            << symbol;
    }
}

TEST_F(Types, AreDefinedStepByStep)
{
    _brv_vat = true;
    // Fa is taken, so the field is not left: the second Enter closes the message, and Home goes
    // back to overwrite the symbol. The rest follows the order in which the editor asks: name,
    // last number, attributes, formats, VAT register, markings, numbering template.
    console.press({key::ins})
        .type("Fa ") // is there already
        .press({key::enter, key::enter, key::home})
        .type("Fu2")
        .press({key::enter})
        .type("Usl`ugi"_t)
        .press({key::enter})
        .type("17")
        .press({key::enter}) // the attributes open by themselves
        .go_to("w obrocie towarowym")
        .press({key::f2})
        .answer("Obro`t zewne`trzny"_t)
        .go_to("w rozrachunkach")
        .press({key::f2})
        .answer("Dokument zwykl`y"_t)
        .press({key::ctrl_w})
        .look([&] { EXPECT_TRUE(console.shows("Wybierz pierwszy format dokumentu")); })
        .press({key::enter})
        .answer("Nie")                  // no second format
        .press({key::home, key::enter}) // the first kind of VAT register
        .type("Usl`ugi"_t)
        .press({key::enter})
        .answer("Nie") // no markings
        .type("US/***/!!!!   ")
        .press({key::ctrl_w, key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished());

    const table::Dokument stored = type("Fu2");
    EXPECT_EQ(stored.nazwa_dok(), fit("Usl`ugi"_t, 20));
    EXPECT_EQ(stored.nr_dow_os(), 17);
    // The script did not touch the direction s; 3 is the external turnover and 1 the ordinary
    // settlement chosen in the lists.
    EXPECT_EQ(stored.oper_kier() + stored.magazyn() + stored.rozrach() + stored.vat(), "s310");
    EXPECT_EQ(stored.rodz_fa(), "tw");
    // The register takes the next number of its kind: FV is used up to 8, hence 9, right-aligned
    // in three places.
    EXPECT_EQ(stored.rodz_ewid() + stored.nr_ewid() + trim(stored.opis_ewid()), "FV  9" + "Usl`ugi"_t);
    EXPECT_EQ(trim(stored.szablon()), "US/***/!!!!");
    EXPECT_FALSE(stored.dorvowy());
}

// While the form is open, another station numbers a document of the type.
TEST_F(Types, KeepTheNumbersGivenWhileTheyAreEdited)
{
    // A record and a transaction of its own stand in for the other station; they have to be
    // committed within look, before the form is saved.
    const auto give = [](int number) {
        table::Dokument given = type("Fa ");
        Transaction change;
        ASSERT_TRUE(issue_number(change, given, number, [] { return false; }) && change.commit());
    };
    const auto keep_the_rest = [&] {
        console.press({key::ctrl_w}).answer("Nie").press({key::enter}); // the attributes are only shown
        console.press({key::enter}).answer("Nie").press({key::ctrl_w}); // formats and numbering
    };
    // The first round changes just the name while 12 is given. In the second the user types 5
    // while 13 is given, and the typed number wins.
    console.press({key::f10}).type("Fa").press({key::f4}).type("Sprzedax`"_t).look([&] { give(12); });
    keep_the_rest();
    console.press({key::f4, key::enter}).type("5").look([&] { give(13); });
    keep_the_rest();
    console.look([&] { EXPECT_EQ(type("Fa ").nr_dow_os(), 5) << "as the user wanted it"; }).press({key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished()) << join(console.messages(), "\n") << join(console.rows(), "\n");
    // The eight letters typed overwrite the first eight of the old name, so its VAT stays behind.
    EXPECT_EQ(trim(type("Fa ").nazwa_dok()), "Sprzedax`VAT"_t);
}

TEST_F(Types, GetARegisterNumberWhenTheyAreCopied)
{
    for (const std::string_view symbol : {"Fa", "Kp"}) {
        console.press({key::f10}).type(symbol).press({key::ctrl_ins}).type(std::string{symbol} + "9").press({key::ctrl_w});
        console.answer("Nie").press({key::enter}).press({key::enter}).answer("Nie").press({key::ctrl_w});
    }
    console.press({key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished()) << join(console.rows(), "\n");
    EXPECT_EQ(type("Fa9").rodz_ewid() + type("Fa9").nr_ewid(), "FV  9");
    // Two blanks for the kind, then the number in three places: types without a kind are numbered
    // among themselves, too.
    EXPECT_EQ(type("Kp9").rodz_ewid() + type("Kp9").nr_ewid(), "    1") << "also without a register";
}

TEST_F(Types, KeepTheirVatRegisterWhenTheirDirectionChanges)
{
    table::Dokument old = type("Fa ");
    // vivuvu is blanked first, to see that saving the form writes the 1 that it shows. The blank
    // typed later turns the direction from s to z, and the last Tak lets the type keep its FV
    // register.
    ASSERT_TRUE(change_record(old, [&] { old.vivuvu = ""; }));
    console.type("Fa").press({key::f4, key::ctrl_w}).answer("Tak").type(" ").press({key::ctrl_w}).answer("Tak");
    console.press({key::enter}).answer("Nie").press({key::ctrl_w, key::esc}); // formats and numbering
    edyc_dok();
    EXPECT_TRUE(console.finished()) << join(console.rows(), "\n");
    EXPECT_EQ(type("Fa ").oper_kier() + type("Fa ").vivuvu(), "z1") << "a blank attribute is stored as shown";
    EXPECT_EQ(type("Fa ").rodz_ewid(), "FV");
}

TEST_F(Types, TellWhichPriceASaleTakes)
{
    // Read anew at each call, since the pair is compared once while the editor is open and again
    // after a second visit left with Esc.
    const auto prices = [] { return std::pair{type("Fa ").cena_sp(), type("Fa ").prior_cen()}; };
    {
        // The block ends before the editor runs, so that neither this record nor its transaction
        // is still around.
        table::Dokument old = type("Fa ");
        Transaction change;
        ASSERT_TRUE(change.lock(old));
        old.cena_sp = 5; // no such price
        ASSERT_TRUE(change.commit());
    }
    console.type("Fa")
        .press({key::alt_f4})
        .look([&] { EXPECT_TRUE(console.shows("Brak") && console.shows("Kontrahent - dokument")); })
        .press({key::right, key::right, key::enter, key::right, key::enter, key::enter}) // and yes, store it
        .look([&] {
            EXPECT_EQ(prices(), (std::pair{2, 1}));
        })
        .press({key::alt_f4, key::right, key::esc, key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(prices(), (std::pair{2, 1}));
}

// Deleting is refused while a document of the type exists, and the user is told where.
TEST_F(Types, AreDeletedWhenNoDocumentIsOfThem)
{
    using Values = std::vector<std::pair<std::string, std::string>>;
    const auto add_to = [](std::string_view name, const Values& values, std::string_view symbol = {}) {
        // tables has to live as long as the reference taken from it. The name must be in the list,
        // as the result of the search is dereferenced at once.
        const Tables tables = enterprise_tables();
        Table& table = **std::ranges::find_if(tables, [&](const auto& one) { return one->name() == name; });
        Transaction change;
        ASSERT_TRUE(change.append(table));
        // The enterprise and establishment come first, so that a case can put its own zaklad over
        // the 0.
        table.field("przeds")->from_text(p_przds());
        table.field("zaklad")->from_text("0");
        // A ? stands for the symbol, which differs from case to case.
        for (const auto& [field, value] : values)
            table.field(field)->from_text(value == "?" ? symbol : value);
        ASSERT_TRUE(change.commit());
    };
    add_to("KASA", {{"typ", "k"}, {"numer_ks", "  1"}});

    const struct {
        std::string_view table;
        Values values;
        // Whether the row keeps the type from being deleted. A NAGLOWEK row of another
        // establishment does not, nor does a settlement of the opposite direction. VIVUVU counts
        // from establishment 1 as well, and FK_NAGL does so once p_wsp names establishment 0.
        bool is_use = true;
        std::string_view common_books = ""; // the establishment that keeps them
    } cases[]{
        {"NAGLOWEK", {{"dokument", "?"}}},
        {"NAGLOWEK", {{"dok_obcego", "?"}}},
        {"NAGLOWEK", {{"dokument", "?"}, {"zaklad", "1"}}, false},
        {"KASA_OBR", {{"typ", "k"}, {"numer_ks", "  1"}, {"data_ksg", "20240515"}, {"dokument", "?"}}},
        {"ROZRACH", {{"oper_kier", "s"}, {"dokument", "?"}}},
        {"ROZRACH", {{"oper_kier", "z"}, {"dokument", "?"}}, false}, // the type is of sales
        {"PLATNOSC", {{"oper_kier", "s"}, {"dokument", "?"}}},
        {"VIVUVU", {{"dokument", "?"}, {"zaklad", "1"}}},
        {"WYPOSAZ", {{"dokument", "?"}}},
        {"ZEST_SAM", {{"dokument", "?"}}},
        {"FK_NAGL", {{"data_ksg", "20240515"}, {"dokument", "?"}}},
        {"FK_NAGL", {{"dok_zewn", "?"}}},
        {"FK_NAGL", {{"dok_zewn", "?"}, {"zaklad", "1"}}, false},
        {"FK_NAGL", {{"dok_zewn", "?"}, {"zaklad", "1"}}, true, "0"},
        {"FK_POZ", {{"dok_zewn", "?"}}},
        {"FK_S_NAG", {{"operacja", "f"}, {"dokument", "?"}}},
    };
    int number = 100;
    for (const auto& [table, values, is_use, common_books] : cases) {
        SCOPED_TRACE(table);
        // A new symbol for each case: rows of earlier cases stay in the tables and would count as
        // uses of a shared one.
        const std::string symbol = std::to_string(number++);
        add(symbol);
        add_to(table, values, symbol);
        p_wsp = std::string{common_books};
        console.press({key::f10}).type(symbol).press({key::del}).answer("Tak");
        // The message comes up just when deleting is refused; an Enter without it would reach the
        // list.
        if (is_use)
            console.press({key::enter}); // the message
        console.press({key::esc});
        edyc_dok();
        EXPECT_TRUE(console.finished());
        EXPECT_EQ(type(symbol).at_record(), is_use);
        const std::string refusal = "Dokument wyste`puje w bazie: "_t + std::string{table} + " - brak mox`liwos`ci kasowania !"_t;
        EXPECT_EQ(console.messages().back() == refusal, is_use);
    }
    console.press({key::f10}).type("Fa").press({key::del, key::enter, key::esc});
    edyc_dok();
    EXPECT_TRUE(type("Fa ").at_record()) << "standard types stay";
}

// A further establishment begins without types: the editor shows the empty list, and F7 copies the standard ones.
TEST_F(Types, ComeToAFurtherEstablishmentFromThePattern)
{
    p_zkld = "1";
    // The keys that act on a type are pressed while the list is empty; afterwards there must still
    // be no type.
    console.press({key::f2, key::f3, key::enter, key::del, key::f6, key::f9, key::ins});
    is_told("nie posiada jeszcze standardowego").press({key::esc});
    edyc_dok();
    EXPECT_FALSE(type("No ", "1").at_record());
    // F7 copies from establishment 0: the name, the print format and the mark of a standard type
    // come along.
    console.press({key::f7, key::esc});
    edyc_dok();
    EXPECT_EQ(type("No ", "1").nazwa_dok(), type("No ", "0").nazwa_dok());
    EXPECT_TRUE(type("No ", "1").dorvowy());
    EXPECT_EQ(rtrim(type("Kp ", "1").rodz_fa()), "tw");

    const auto number = [](std::string_view zaklad, int last) {
        table::Dokument numbered = type("Fa ", zaklad);
        Transaction change;
        ASSERT_TRUE(issue_number(change, numbered, last, [] { return false; }) && change.commit());
    };
    // Different numbers in the two establishments show that F9 resets the one and spares the
    // other.
    number("0", 7);
    number("1", 8);
    console
        .press({key::f7, key::enter}) // they are there already
        .press({key::f9})
        .answer("Tak") // a new year begins
        .press({key::esc});
    edyc_dok();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(type("Fa ", "1").nr_dow_os(), 0);
    EXPECT_EQ(type("Fa ", "0").nr_dow_os(), 7);
}

TEST_F(Types, ArePickedAmongThoseThatFit)
{
    const DocumentTypeTest payments = [](const table::Dokument& one) {
        return one.rozrach() == settlement_meaning::payment && one.oper_kier() == "z";
    };
    // The types that fit are Bw, Bwd, Kw and Kwd, in this order. The cursor starts at the symbol
    // given, or at the last one when the symbol lies behind them all, like zzz.
    console.press({key::down, key::enter});
    EXPECT_EQ(daj_dokum("Kw ", payments), "Kwd");
    console.press({key::enter});
    EXPECT_EQ(daj_dokum("zzz", payments), "Kwd") << "the last one";
    console.press({key::esc});
    EXPECT_EQ(daj_dokum("Kw ", payments), "Kw ") << "Esc confirms, too";
    console.press({key::enter}); // there is none
    EXPECT_EQ(daj_dokum("", [](const auto&) { return false; }), std::nullopt);

    // Ins toggles the mark and steps down: it frees Bw, Down passes Bwd, and the second Ins marks
    // Kw.
    console.press({key::ins, key::down, key::ins, key::enter});
    EXPECT_EQ(mark_document_types({"Bw "}, payments), (Lines{"Kw "}));
    console.press({key::f8, key::esc});
    // Leaving with Esc gives no value at all, which differs from an empty list of marks.
    EXPECT_EQ(mark_document_types({"Bw "}, payments), std::nullopt);
    EXPECT_TRUE(console.finished());

    const DocumentTypes offered = daj_t_dokum(payments);
    EXPECT_EQ(offered.symbols, (Lines{"Bw ", "Bwd", "Kw ", "Kwd"}));
    EXPECT_EQ(offered.lines[2], " Kw   \xB3  Kasa wyda            ");
}

struct Attributes : Types {
    // Initialised after the base classes, so the installation with its tables is there when Fa is
    // read.
    table::Dokument edited = detached(type("Fa "));
};

TEST_F(Attributes, StoreWhatTheyShowForBlankCodes)
{
    // Blank codes are to come back as the choices that the form shows for them: 0, 1, 1 and 0. Of
    // the numbers, 7 comes back as 0, and the two 2s stay, 4 in sum.
    edited.rozrach = edited.vivuvu = edited.fk = edited.magazyn = "";
    edited.kurs_walut = 7;
    edited.bru_net = edited.uwzg_ksef = 2;
    console.press({key::ctrl_w});
    edit_attributes(edited);
    EXPECT_EQ(edited.rozrach() + edited.vivuvu() + edited.fk() + edited.magazyn(), "0110");
    EXPECT_EQ(edited.kurs_walut(), 0);
    EXPECT_EQ(edited.bru_net() + edited.uwzg_ksef(), 4);
}

TEST_F(Attributes, ThatAreBlankMeanNothingForSettlementsInThePicker)
{
    table::Dokument stored = type("Fa ");
    ASSERT_TRUE(change_record(stored, [&] { stored.rozrach = ""; }));
    sees("Nie ma").press({key::enter});
    daj_dokum("", [](const table::Dokument& one) { return one.dokument() == "Fa "; });
}

TEST_F(Attributes, AllowInstalmentsForSalesOnly)
{
    // The instalments are already in edited while the form is open. Turning the direction to a
    // purchase then brings a message and sets the settlements back to regular.
    console.go_to("w rozrachunkach").press({key::f2}).answer("Dokument ratalny").go_to("Kierunek");
    console.look([&] { EXPECT_EQ(edited.rozrach(), settlement_meaning::instalments); });
    console.press({key::f2}).answer("Zakup").press({key::down, key::enter, key::esc}); // the message, then out
    console.answer("Tak"); // although a register of sales belongs to the type
    edit_attributes(edited);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(edited.oper_kier(), "z");
    EXPECT_EQ(edited.rozrach(), settlement_meaning::regular);
}

TEST_F(Attributes, KeepTheDirectionThatAVatRegisterNeeds)
{
    // Right changes the direction, and saving asks because the type has a register of sales. No
    // restores the s, so the second Ctrl+W ends the form without a question.
    console.press({key::right, key::ctrl_w, key::enter, key::ctrl_w}); // asked, and no
    edit_attributes(edited);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(edited.oper_kier(), "s");
}

TEST_F(Types, HaveVatRegistersNumberedWithinTheirKind)
{
    // The name fills 28 places and the code 2; a blank kind gives 30 blanks, which keeps the
    // columns in line.
    EXPECT_EQ(Rodz_ewid("DP"), "Dostawa - nabywca podatnik  DP");
    EXPECT_EQ(Rodz_ewid("  "), std::string(30, ' '));
    EXPECT_EQ(next_nrewid("OS"), "  1");
    add("Fx1", "OS", " 41");
    EXPECT_EQ(next_nrewid("OS"), " 42");
    // Three places end at 999, so the highest number plus one does not fit; the search starts over
    // and finds 1 unused.
    add("Fx2", "OS", "999");
    EXPECT_EQ(next_nrewid("OS"), "  1") << "the first free one";
}

TEST_F(Types, KeepTheVatRegisterThatHasEntries)
{
    table::Vat entry;
    Transaction change;
    ASSERT_TRUE(change.append(entry));
    entry.przeds = p_przds();
    entry.zaklad = p_zkld();
    entry.rodz_ewid = "FV";
    entry.nr_ewid = type("Fa ").nr_ewid();
    ASSERT_TRUE(change.commit());

    const std::initializer_list<int> none{key::end, key::enter};
    auto invoice = detached(type("Fa ")), correction = detached(type("Kf "));
    console.press(none).press({key::enter, key::esc, key::enter}); // the message, then the register that it has
    daj_ewid(invoice);
    EXPECT_EQ(invoice.rodz_ewid(), "FV");
    // As a purchase, the invoice finds no FV of its own among the registers offered, and the entry
    // does not hold it back: Enter leaves it without one. The correction below has a register
    // without entries and can drop it.
    invoice.oper_kier = "z"; // none of the offered ones is its own
    console.press({key::enter});
    daj_ewid(invoice);
    EXPECT_EQ(trim(invoice.rodz_ewid() + invoice.nr_ewid() + invoice.opis_ewid()), "");
    console.press(none);
    daj_ewid(correction);
    EXPECT_EQ(trim(correction.rodz_ewid() + correction.nr_ewid() + correction.opis_ewid()), "");
    EXPECT_TRUE(console.finished());
}

TEST_F(Types, ArePrinted)
{
    report_shows(console, {"Wykaz dokumento`w"_t, trim(display(type("Bp ").nazwa_dok()))}).press({key::esc});
    t_edyc_dok();
}

TEST_F(Types, AreOfferedWithTheChoiceOfNone)
{
    // One key for each call: Enter returns the symbol, Esc returns nothing.
    console.press({key::enter, key::esc});
    EXPECT_EQ(offer_document_types("Kf "), "Kf ");
    EXPECT_FALSE(offer_document_types("Kf "));
}

TEST_F(Types, ShowTheEnterprisesOwnFileOfAFormat)
{
    table::PozFakt format;
    ASSERT_TRUE(format.by_code.seek(p_przds, p_zkld, "tw"));
    const std::string file = trim(format.plik()) + ".txt";
    // Both files have the same name; the one in the enterprise's folder must win over the common
    // one.
    ASSERT_TRUE(write_file(file, "wspolny") && write_file(enterprise_folder() + file, "wlasny uklad"));
    console.press({key::f4}).look([&] { EXPECT_TRUE(console.shows("wlasny uklad")); }).press({key::esc, key::enter});
    EXPECT_EQ(form_dom(1, "tw"), "tw");
}

}
