/*
 * Drives forms with scripted keys and checks the variables, the screen and the messages. A script
 * is queued before run() starts and is consumed as the form asks for keys; a look() between keys
 * runs when the script reaches it, so it sees what the earlier keys left. Fields write straight
 * into the test's variables, whose addresses also name the fields for in() and go_to(). A refusal
 * opens a message that takes a key of its own, which is why many scripts hold an Enter that seems
 * one too many.
 */
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/table/table.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

constexpr Area area{2, 2, 20, 77};

// Types into one field of a form and gives back what its variable holds then.
template <class T> T typed(T value, std::string_view picture, std::string_view text, std::initializer_list<int> keys = {})
{
    ScriptedConsole console;
    Form form{area};
    form.field(5, 5, "x: ", value).picture(picture);
    console.type(text).press(keys).press({key::enter});
    EXPECT_EQ(form.run(), key::enter);
    return value;
}

Money zl(double amount)
{
    return round2(amount);
}

}

// The first key typed, or Del, replaces the whole number, while a cursor key keeps it for editing;
// Enter alone leaves the variable untouched.
TEST(Field, TakesNumbersWithCommaAndPoint)
{
    EXPECT_EQ(typed(Money{}, "9 999 999.99", "1234,5"), zl(1234.5));
    EXPECT_EQ(typed(zl(7), "9 999 999.99", "-12.34"), zl(-12.34));
    EXPECT_EQ(typed(zl(7), "9 999 999.99", ""), zl(7));
    // Where point and comma both occur, the last one marks the decimals: 1.230,00 and 1,230.0 are
    // both 1230. Zeros beyond the two decimals of the picture lose nothing, so they are accepted.
    for (const char* grouped : {"1.230,00", "1 230", "1,230.0", "+1230,", " 1 230,0000"})
        EXPECT_EQ(typed(Money{}, "9 999.99", grouped), zl(1230)) << grouped;
    EXPECT_EQ(typed(Money{}, "9 999 999.99", "1.230.000"), zl(1230000));
    // The cursor starts behind the last digit: Left puts it on the 4 and Ctrl_Y deletes from
    // there.
    EXPECT_EQ(typed(zl(12.34), "999.99", "", {key::left, key::ctrl_y}), zl(12.3));
    EXPECT_EQ(typed(zl(12.34), "999.99", "", {key::home, key::right, key::right, '5'}), zl(125.34));
    EXPECT_EQ(typed(zl(12.34), "999.99", "", {key::del}), zero_zl);
    EXPECT_EQ(typed(1.23456, "9.99", ""), 1.23456); // more decimals than are shown stay when nothing is typed
    EXPECT_EQ(typed(0.0, "999.9999", "4,5678"), 4.5678);
    EXPECT_EQ(typed(7, "", "12,"), 12);
}

TEST(Field, RefusesANumberThatItWouldHaveToCutOrGuess)
{
    // 1.230 could mean 1230 or 1.23, so a single point or comma before three digits is refused.
    // 12345 has a digit too many for the picture, and -1 234.00 would need nine places where the
    // picture has eight.
    for (const std::string wrong : {"1.230", "12,345", "1x2", "1O0", "12-3", "12345", "-1234", "1.23,00", "12 5", "1,2,3"}) {
        ScriptedConsole console;
        Money amount = zl(7);
        Form form{area};
        form.field(5, 5, "Kwota: ", amount).picture("9 999.99");
        console.type(wrong).press({key::enter}).look([&] { EXPECT_TRUE(console.shows("Niepoprawna liczba: " + wrong)); });
        console.press({key::enter, key::ctrl_w, key::enter}).type("5").press({key::enter}); // it stays wrong until it is retyped
        EXPECT_EQ(form.run(), key::enter);
        EXPECT_EQ(amount, zl(5)) << wrong;
        EXPECT_EQ(console.messages().size(), 2u);
    }
}

// Texts, unlike numbers, are typed over in place and keep their length: FA turns RACHUNEK into
// FACHUNEK, and End with Backspace then removes the K.
TEST(Field, KeepsTheWidthAndPictureOfTexts)
{
    const std::string blanks(10, ' ');
    EXPECT_EQ(typed(blanks, "", "Zak`ad"), fit("Zak`ad", 10));
    EXPECT_EQ(typed(blanks, "", "0123456789abc"), "0123456789");
    EXPECT_EQ(typed(std::string{"RACHUNEK  "}, "", "FA", {key::end, key::backspace}), "FACHUNE   ");
    EXPECT_EQ(typed(std::string{"MULLER"}, "", "ALFA", {key::ctrl_y}), "ALFA  ");
    EXPECT_EQ(typed(std::string{"   "}, "!!!", "p\xA5n"), "P\xA4N");
    // The a does not fit a 9 and is dropped; the dash belongs to the picture and with @R is not
    // stored, so five digits remain.
    EXPECT_EQ(typed(std::string{"     "}, "@R 99-999", "0a0-950"), "00950");
    EXPECT_EQ(typed(std::string{"     "}, "NXX", "-a-b"), "a-b  ");
    EXPECT_EQ(typed(std::string{}, "XXXXX", "ab"), "ab   ");
    EXPECT_EQ(typed(std::string(30, ' '), "@S5", "0123456789"), fit("0123456789", 30));
    EXPECT_EQ(typed(blanks, "", "Nowak", {key::pasted_line, 'J'}), "Nowak J   ");

    // In insert mode nothing falls off the end; the mode holds until it is changed.
    EXPECT_EQ(typed(std::string{"abcd "}, "", "", {key::ins, '1', '2'}), "1abcd");
    // The mode outlives the console and the form of the line above, so x finds the field full. The
    // Ins after it brings back typing over, which the later tests count on.
    EXPECT_EQ(typed(std::string{"ab"}, "", "x", {key::ins}), "ab");
}

TEST(Field, TakesDatesInAnyUsualWay)
{
    const Date day{2024, 3, 5};
    EXPECT_EQ(typed(Date{}, "", "05032024"), day);
    EXPECT_EQ(typed(Date{}, "", "5.3.24"), day);
    EXPECT_EQ(typed(Date{}, "", "05-03-2024"), day);
    EXPECT_EQ(typed(Date{2024, 3, 31}, "", "5,"), day);
    // The 24 is typed where 2023 begins, yet it is read as the year 2024 and not as 2423.
    EXPECT_EQ(typed(Date{2023, 3, 5}, "", "050324"), day);
    EXPECT_EQ(typed(Date{}, "", "1.1.1975"), (Date{1975, 1, 1}));
    EXPECT_EQ(typed(Date{}, "", "1.1.75"), (Date{1975, 1, 1}));
    EXPECT_EQ(typed(day, "", "          "), Date{});

    ScriptedConsole console;
    Date date;
    Form form{area};
    form.field(5, 5, "Data: ", date);
    console.look([&] { EXPECT_TRUE(console.shows("Data:   .  .    ")); })
        .type("31022024")
        .press({key::enter, key::enter})
        .type("28022024")
        .press({key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(console.messages().size(), 1u);
    EXPECT_EQ(date, (Date{2024, 2, 28}));
}

TEST(Form, ShowsWhereFieldsAreAndWhichIsActive)
{
    ScriptedConsole console;
    std::string name = "KOWALSKI  ", fixed = "FV";
    bool paid = false;
    Form form{area, "Dokument", "Esc-Rezygnacja"};
    form.field(5, 5, "Nazwa: ", name);
    form.field(6, 5, "Zaplacono: ", paid);
    form.field(7, 5, "Symbol: ", fixed).editable([] { return false; });
    console
        .look([&] {
            // One letter gives the colour of each cell: * the active field, i another one that can
            // be entered, b one that cannot, p the rest. Row 5 has seven cells of label, ten of
            // the name and one behind it.
            EXPECT_EQ(console.colours(5).substr(5, 18), "ppppppp**********p");
            EXPECT_EQ(console.colours(6).substr(5, 15), "pppppppppppiiip");
            EXPECT_EQ(console.colours(7).substr(5, 11), "ppppppppbbp");
            EXPECT_TRUE(console.row(24).starts_with(" Esc-Rezygnacja"));
        })
        .press({key::down, key::space})
        .look([&] { EXPECT_TRUE(console.shows("Zaplacono: Tak")); })
        .press({key::ctrl_w});
    EXPECT_EQ(form.run(), key::ctrl_w);
    EXPECT_TRUE(paid);
}

// The hand entry of a document: fields that depend on each other, lookups on keys, checks.
TEST(Form, EntersADocument)
{
    struct {
        std::string symbol = "   ", number = std::string(50, ' '), currency = "PLN";
        Date date{2024, 5, 1}, due;
        Money value, foreign;
    } v;
    ScriptedConsole console;
    Form form{area, "Nowy", "F2-Sl`owniki,Esc-Rezygnacja"_t};
    form.field(6, 5, "Dokument: ", v.symbol).picture("XXX").on(key::f2, [&] { v.symbol = "FV "; }).leave([&] {
        return !blank(v.symbol);
    });
    // Fifty characters are edited through fifteen cells. While typing, the view follows the
    // cursor, so the last fourteen characters and a blank show; after Enter it is back at the
    // beginning.
    form.field(6, 25, "Numer: ", v.number).picture("@S15").leave([&] { return !blank(v.number); });
    form.field(8, 5, "Waluta: ", v.currency).picture("!!!");
    form.field(10, 5, "Wartosc: ", v.value).picture("9 999 999 999.99");
    // The condition follows the currency while the form runs: with PLN, Enter goes from the amount
    // straight to the payment date; once EUR is typed, this field can be reached.
    form.field(12, 5, "W dewizach: ", v.foreign).picture("9 999 999.99").editable([&] { return v.currency != "PLN"; });
    // The date is filled in as the field is entered, 1 May giving 15 May, and checked against the
    // document's date on leaving.
    form.field(14, 5, "Platnosc: ", v.due).enter([&] { v.due = v.date + 14; }).leave([&] { return v.due >= v.date; });
    // The last check looks at the whole document: one of the two amounts must be given. Esc asks
    // first, and Enter on the default No keeps the form open.
    form.accept([&] { return v.value != zero_zl || v.foreign != zero_zl; }).abandon([] { return confirm(false, "Przerwac ?"); });

    console.press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("To pole musi byc` wypel`nione !"_t)); })
        .press({key::enter})
        .look([&] { EXPECT_TRUE(form.in(&v.symbol)); }) // kept there by its check
        .press({key::f2, key::enter})
        .type("A/123456789012345678")
        .look([&] { EXPECT_TRUE(console.shows("Numer: 56789012345678 ")); })
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Numer: A/1234567890123")); })
        .press({key::enter, key::enter})
        .look([&] { EXPECT_TRUE(form.in(&v.due)); }) // over the foreign amount
        .press({key::ctrl_w})
        .look([&] { EXPECT_TRUE(console.shows("Niepoprawnie wypel`nione dane !"_t)); }) // no amount
        .press({key::enter, key::page_up, key::down, key::down})
        .type("eur")
        .press({key::tab, key::down})
        .type("99,9")
        .press({key::esc, key::enter}) // not abandoned: what was typed is still there
        .press({key::enter, key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(v.symbol, "FV ");
    EXPECT_EQ(rtrim(v.number), "A/123456789012345678");
    EXPECT_EQ(v.currency, "EUR");
    EXPECT_EQ(v.foreign, zl(99.9));
    EXPECT_EQ(v.due, (Date{2024, 5, 15}));
}

TEST(Form, EditsARecord)
{
    struct Document : Table {
        Document() : Table{"DOCUMENT", Home::temporary} {}
        // Only the base is named, so the fields are built from their initializers and get the
        // copy's own this. A defaulted copy constructor would copy them from other instead.
        Document(const Document& other) : Table{other} {}
        TextField symbol{this, "symbol", 4};
        MoneyField value{this, "value"};
        NumberField rate{this, "rate", 8, 4};
        WholeField month{this, "month", 2};
        DateField day{this, "day"};
        FlagField paid{this, "paid"};
        MemoField notes{this, "notes"};
    } const documents;
    auto edited = detached(documents);
    ScriptedConsole console;
    Form form{area};
    form.field(4, 5, "Symbol: ", edited.symbol);
    form.field(5, 5, "Wartosc: ", edited.value);
    form.field(6, 5, "Kurs: ", edited.rate);
    // The parameter holds the value from before the edit, so leaving the month unchanged would be
    // refused.
    form.field(7, 5, "Miesiac: ", edited.month).leave([&](int before) { return edited.month() != before; });
    form.field(8, 5, "Dnia: ", edited.day);
    form.field(9, 5, "Zaplacono: ", edited.paid);
    form.field(10, 5, "Uwagi: ", edited.notes);
    console.type("FV").press({key::enter}).type("12,5").press({key::enter}).type("4.3215").press({key::enter}).type("12");
    console.press({key::enter}).type("5.3.24").press({key::enter}).type("t").press({key::enter});
    // The x only opens the editor of the memo and does not enter the text. Ctrl_W closes that
    // editor and not the form, so one more Enter is needed.
    console.type("x")
        .type("Dlugi opis")
        .press({key::ctrl_w})
        .look([&] { EXPECT_TRUE(console.shows("Uwagi: Dlugi opis")); })
        .press({key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(edited.symbol(), "FV  ");
    EXPECT_EQ(edited.value(), zl(12.5));
    EXPECT_EQ(edited.rate(), 4.3215);
    EXPECT_EQ(edited.month(), 12);
    EXPECT_EQ(edited.day(), (Date{2024, 3, 5}));
    EXPECT_TRUE(edited.paid());
    EXPECT_EQ(edited.notes(), "Dlugi opis");
}

// The parameters of an enterprise: a choice asks before it changes, and opens another item.
TEST(Form, SetsParameters)
{
    bool own_folder = false, yearly = false;
    // Neither line of the choice stands for 7. The first line is shown, but passing through the
    // field does not write its number back.
    int period = 7; // stored by someone else
    std::string register_number, books = "5", rule = " ";
    ScriptedConsole console;
    Form form{area, "Parametry"};
    // After a No the old value is put back here and the field is left all the same. Sposob is then
    // hidden again, so the next field is Okres.
    form.choice(5, 5, "Zdarzenia: ", own_folder, {"Przedsiebiorstwa", "Systemu"}).leave([&](bool before) {
        if (own_folder == before || confirm(true, "Na pewno ?"))
            return true;
        own_folder = before;
        return true;
    });
    // For a bool the first line stands for true and the second for false: yearly starts as false
    // and shows Wszystkie, and the r for Roczny makes it true.
    form.choice(6, 5, "Sposob: ", yearly, {"Roczny", "Wszystkie"}).visible([&] { return own_folder; });
    form.choice(7, 5, "Okres: ", period, {"miesiac", "kwartal"});
    form.field(8, 5, "Nr BDO: ", register_number).picture("XXXXXXXXXXXXXXX");
    // A code missing from the list shows the first line but is kept: 5 shows ksiega and is still 5
    // at the end. In the next field a blank matches the empty code and shows dowolna.
    form.coded(9, 5, "Ksiegi: ", books, {{"0", "ksiega"}, {"1", "ryczalt"}});
    form.coded(10, 5, "Zasada: ", rule, {{"T", "pierwsza"}, {"", "dowolna"}});

    // In the second round F2 opens the list and Home goes to its first line; the three Enters take
    // it, leave the field and answer Yes.
    console.look([&] { EXPECT_FALSE(console.shows("Sposob")); })
        .press({key::space})
        .look([&] { EXPECT_TRUE(console.shows("Sposob: Wszystkie")); })
        .press({key::enter, key::esc}) // asked: no
        .look([&] {
            EXPECT_FALSE(console.shows("Sposob"));
            EXPECT_TRUE(console.shows("Okres: miesiac"));
            EXPECT_TRUE(form.in(&period));
        })
        .press({key::up, key::f2, key::home, key::enter, key::enter, key::enter})
        .look([&] { EXPECT_TRUE(form.in(&yearly)); })
        .type("r")
        .press({key::down, key::down})
        .type("000123")
        .press({key::enter, key::enter})
        .look([&] {
            EXPECT_TRUE(console.shows("Ksiegi: ksiega"));
            EXPECT_TRUE(console.shows("Zasada: dowolna"));
        })
        .press({key::space, key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(books, "5");
    EXPECT_EQ(rule, "T");
    EXPECT_TRUE(own_folder && yearly);
    EXPECT_EQ(period, 7);
    EXPECT_EQ(register_number, fit("000123", 15));

    // Esc gives a choice its value back.
    console.press({key::space, key::esc});
    EXPECT_EQ(form.run(), key::esc);
    EXPECT_TRUE(own_folder);
}

// Space puts another code into the variable before Esc, so the stored text has to be remembered as
// it was: 7 and =1 match no line and could not be worked out from the one shown.
TEST(Form, GivesAnAbandonedChoiceItsStoredCodeBack)
{
    for (const std::string stored : {"1", " ", "7", "=1"}) {
        ScriptedConsole console;
        std::string books = stored;
        Form form{area};
        form.coded(5, 5, "Ksiegi: ", books, {{"0", "ksiega"}, {"1", "ryczalt"}});
        console.press({key::space, key::esc});
        EXPECT_EQ(form.run(), key::esc);
        EXPECT_EQ(books, stored);
    }
}

// Esc undoes only the active field. The 1 was kept when Down left the first field; the 2 was
// refused, so its field is still active and goes back to a.
TEST(Form, GivesAnAbandonedFieldItsValueBack)
{
    std::string refused = "a", kept = "b";
    ScriptedConsole console;
    Form form{area};
    form.field(5, 5, "", kept);
    form.field(6, 5, "", refused).leave([&] { return refused == "a"; }).on(key::f5, [&] { refused = "c"; });
    console.type("1").press({key::down}).type("2").press({key::enter, key::enter, key::esc});
    EXPECT_EQ(form.run(), key::esc);
    EXPECT_EQ(kept, "1");
    EXPECT_EQ(refused, "a");

    console.press({key::down, key::f5}).type("2").press({key::esc});
    EXPECT_EQ(form.run(), key::esc);
    EXPECT_EQ(refused, "c"); // as the action left it
}

TEST(Form, ObeysItsActions)
{
    std::string first = "a", second = "b", third = "c";
    ScriptedConsole console;
    Form form{area};
    // What was typed is stored before the action runs, so the line of all three shows 1bc; the
    // jump passes over the second field.
    form.field(5, 5, "", first).on(key::f5, [&] { form.go_to(&third); });
    form.field(6, 5, "", second);
    form.field(7, 5, "", third).leave([&] {
        EXPECT_EQ(form.leaving_key(), key::ctrl_w);
        return third == "x";
    });
    form.shown(8, 5, [&] { return first + second + third; });
    // Ending the form this way works like pressing the key given: the active field is still
    // checked, with Ctrl_W as its leaving key. The first F6 is therefore refused, and the second,
    // after the x, succeeds.
    form.on(key::f6, [&] { form.end(key::ctrl_w); });

    console.type("1")
        .press({key::f5})
        .look([&] { EXPECT_TRUE(console.shows("1bc")); })
        .press({key::f6})
        .look([&] { EXPECT_TRUE(console.shows("Niepoprawna wartos`c` !"_t)); })
        .press({key::enter})
        .type("x")
        .press({key::f6});
    EXPECT_EQ(form.run(), key::ctrl_w);
    // Asked for before run(), the end comes at once, without a key from the script.
    form.end(key::esc);
    EXPECT_EQ(form.run(), key::esc);
    EXPECT_TRUE(console.finished());
}

// A key that only shows something leaves the user where he was typing, also with what is no date yet.
TEST(Form, GoesOnAfterAnActionWhereTheUserWas)
{
    std::string name(10, ' ');
    Money amount;
    Date day;
    ScriptedConsole console;
    Form form{area};
    form.field(5, 5, "", name);
    form.field(6, 5, "", amount);
    form.field(7, 5, "", day);
    form.on(key::f5, [] {});
    // If the field were entered afresh after F5, the next key would count as its first: the amount
    // would be 3 instead of 123.
    console.type("ab").press({key::f5}).type("c").press({key::enter});
    console.type("12").press({key::f5}).type("3").press({key::enter});
    console.type("0503").press({key::f5}).type("2024").press({key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(name, "abc       ");
    EXPECT_EQ(amount, zl(123));
    EXPECT_EQ(day, (Date{2024, 3, 5}));
}

TEST(Form, OffersWhatOtherValuesAllow)
{
    int operation = 1, amount = 2;
    ScriptedConsole console;
    Form form{area};
    // A number means another line once the list changes: 2 would turn from VAT into Clo. A new
    // operation therefore starts again from 1.
    form.choice(5, 5, "", operation, {"Sprzedaz", "Zakup"}).leave([&](int before) {
        amount = operation == before ? amount : 1;
        return true;
    });
    // Left on the first of the three new lines goes round to the last, hence the 3 at the end.
    form.choice(6, 5, "", amount, {}).options([&] {
        return operation == 1 ? Lines{"Netto", "VAT"} : Lines{"Cena", "Clo", "Koszt"};
    });
    console.look([&] { EXPECT_TRUE(console.shows("VAT")); })
        .press({key::space, key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Cena")); })
        .press({key::left, key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(amount, 3);
}

TEST(Form, OnlyShowsItsValues)
{
    ScriptedConsole console;
    std::string name = "KOWALSKI";
    Form form{area, "Kontrahent", "Esc-Rezygnacja"};
    form.field(5, 5, "Nazwa: ", name);
    console
        .look([&] {
            EXPECT_EQ(console.colours(5).substr(5, 16), "pppppppbbbbbbbbp");
            EXPECT_TRUE(console.row(24).starts_with(" Nacis`nij dowolny klawisz"_t));
        })
        .type("x");
    form.view();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(name, "KOWALSKI");
}

TEST(Form, EditsAValueInPlace)
{
    ScriptedConsole console;
    Window list{full_screen};
    list.print(5, 8, "|12345678|");
    std::string cell = "12345678";
    // One row and columns 9 to 16 are just the eight characters between the bars, so the bars of
    // the list below stay visible.
    Form form{{5, 9, 5, 16}};
    form.field(5, 9, "", cell);
    push_key('9');
    console.look([&] { EXPECT_TRUE(console.shows("|92345678|")); }).press({key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(cell, "92345678");
}

TEST(Marks, AreSetInAList)
{
    const Marks list{{"EE", "WSTO_EE", "MPP"},
                     {"EE: uslugi", "WSTO_EE: wysylka", "MPP: podzielona"},
                     {{"opis EE"}, {"opis WSTO", "dalej"}, {}},
                     false,
                     "F7-Tylko MPP"};
    std::string value = "WSTO_EE|";
    ScriptedConsole console;
    Form form{area};
    form.marks(5, 5, "Oznaczenia: ", value, list).on(key::f7, [&] { value = "MPP|"; });
    console.look([&] { EXPECT_TRUE(console.shows(mark_sign() + " \xB3 WSTO_EE: wysylka")); })
        .press({key::f2})
        .look([&] { EXPECT_TRUE(console.shows("opis EE") && console.shows("F7-Tylko MPP")); })
        .press({key::ins})
        .look([&] { EXPECT_TRUE(console.shows("dalej")); })
        .press({key::ins, key::enter});
    // Ins on the field opens the list. Inside it Ins switches the mark of a line and steps to the
    // next, plus sets all three, and Enter keeps the result while Esc drops it.
    console.look([&] { EXPECT_EQ(value, "EE|"); }).press({key::ins, key::plus, key::enter});
    console.look([&] { EXPECT_EQ(value, "EE|WSTO_EE|MPP|"); }).press({key::ins, key::minus, key::esc});
    console.look([&] { EXPECT_EQ(value, "EE|WSTO_EE|MPP|"); }).press({key::ins, key::f7, key::enter, key::enter});
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(value, "MPP|");
}

TEST(Form, IsFilledStageByStage)
{
    int first = 0, second = 0, closed = 0, last = 0, checks = 0;
    ScriptedConsole console;
    Form form{area, {}, "F2-Lista"};
    form.field(5, 5, "a: ", first);
    form.field(6, 5, "b: ", second);
    // Until this check passes, Page_Down and Down stop at the last field of the stage. Its hint
    // takes the place of the form's own once the user is past it.
    form.end_stage([&] { return second > 0; }, "F3-Dalej");
    form.field(7, 5, "c: ", closed).editable([] { return false; });
    // With no field to enter, this stage is passed in one go, but its check still runs each time:
    // after the Enter on b and after the first Ctrl_W, two in all.
    form.end_stage([&] { return ++checks > 0; });
    form.field(8, 5, "d: ", last);
    const auto is_in = [&](const int& value, std::string_view hint) {
        // The look runs after is_in has returned, so hint must be copied; value refers to a
        // variable of the test and is still there.
        return [&, hint] { EXPECT_TRUE(form.in(&value) && console.shows(hint) && form.in_last_stage() == (&value == &last)); };
    };
    console.press({key::page_down, key::down}).look(is_in(second, "Lista"));
    console.press({key::enter, key::enter}).type("1").press({key::enter, key::up}).look(is_in(last, "Dalej"));
    // Up on d stayed within its stage, while Page_Up goes back to the first field of the form. The
    // first Ctrl_W then leads on to d and the second ends the form.
    console.press({key::page_up}).look(is_in(first, "Lista")).press({key::ctrl_w, key::ctrl_w});
    EXPECT_EQ(form.run(), key::ctrl_w);
    EXPECT_EQ(checks, 2);
}
