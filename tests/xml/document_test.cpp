/*
 * Tests TXml, which reads, walks, builds and saves XML around one current node. Reading leaves no
 * current node, so SetRoot() has to come before any step to a child, parent or sibling. Names
 * count from 1 among siblings of the same name. A failed call returns an empty or false result and
 * leaves a number in NrBledu(), which the tests compare right after it.
 */
#include "xml/document.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

// The root has five children, three of them Line: the second lacks a Price and the third is empty.
constexpr std::string_view order = R"(<?xml version="1.0"?>
<Order date="2024-05-13"><Line><Name>Tea</Name><Price>12.50</Price></Line><Line><Name>Milk</Name></Line><Line/>
<Paid>T</Paid><Day>2024-05-14</Day></Order>)";

struct Document : testing::Test {
    MainFolder folder;
    TXml xml;
};

TEST_F(Document, IsWalkedByNames)
{
    ASSERT_TRUE(xml.ReadString(order));
    EXPECT_FALSE(xml.ParentNode());
    EXPECT_EQ(xml.NrBledu(), 7);
    ASSERT_TRUE(xml.SetRoot());
    EXPECT_EQ(xml.GetChildCount(), 5);
    EXPECT_EQ(xml.GetChildCount("Line"), 3);
    EXPECT_FALSE(xml.ChildNode("Paid", 2));
    EXPECT_EQ(xml.NrBledu(), 6);

    ASSERT_TRUE(xml.ChildNode("Line"));
    // The index is written where a name repeats; the single root goes without.
    EXPECT_EQ(xml.CurNode(), "Order:Line[1]");
    EXPECT_TRUE(xml.JestWezlem());
    ASSERT_TRUE(xml.NextNode());
    EXPECT_EQ(xml.GetContent("Name"), "Milk");
    ASSERT_TRUE(xml.NextNode());
    // After the last sibling the position stays where it was.
    EXPECT_FALSE(xml.NextNode());
    EXPECT_EQ(xml.GetCurName(), "Line[3]");

    // Spaces around the separator are ignored. Name holds text and no children, so it counts as an
    // element but not as a node.
    xml.CurNode("Order : Line[1] : Name");
    EXPECT_FALSE(xml.JestWezlem());
    EXPECT_TRUE(xml.JestElement());
    EXPECT_EQ(xml.GetContent(), "Tea");
    EXPECT_FALSE(xml.ChildNode("Deeper")) << "a field has no children";
    EXPECT_EQ(xml.NrBledu(), 5);
    ASSERT_TRUE(xml.SetRoot());
    EXPECT_EQ(xml.CurNode(), "Order");
}

TEST_F(Document, GivesTypedValues)
{
    xml.ReadString(order);
    xml.SetRoot();
    EXPECT_EQ(xml.dajWartosc<Date>("Day"), (Date{2024, 5, 14}));
    EXPECT_EQ(xml.dajWartosc<bool>("Paid"), true);
    EXPECT_EQ(xml.GetAttributes()->at(0).second, "2024-05-13");
    xml.ChildNode("Line");
    EXPECT_EQ(xml.GetName(), "Line");
    EXPECT_EQ(xml.dajWartosc<std::string>("Name"), "Tea");
    EXPECT_EQ(xml.dajWartosc<double>("Price"), 12.5);
    // A missing field gives a zero value quietly; the third argument of GetContent() turns its
    // absence into an error.
    EXPECT_EQ(xml.dajWartosc<double>("Weight"), 0);
    EXPECT_FALSE(xml.GetContent("Weight", 1, true));
    EXPECT_EQ(xml.NrBledu(), 18);
    EXPECT_EQ(xml.OpisBledu(), (Lines{"Brak wymaganego we`zl`a: <Weight>"_t}));
}

TEST_F(Document, IsBuiltSavedAndReadAgain)
{
    ASSERT_TRUE(xml.CreateDocument("Faktury", "1.0", "WINDOWS-1250"));
    // AddNode() moves into the new node, while AddField() stays, so the fields that follow all
    // land in the same Faktura.
    ASSERT_TRUE(xml.SetRoot() && xml.AddNode("Faktura", {{"uwagi", "\"pilne\" & z`o`l`te"_t}}));
    ASSERT_TRUE(xml.AddField("Nabywca", "Z`o`l`w <i> s-ka"_t));
    ASSERT_TRUE(xml.AddField("Data", Date{2024, 5, 13}) && xml.AddField("Kwota", Money::from_grosze(12'50)));
    ASSERT_TRUE(xml.AddField("Kurs", 4.2683) && xml.AddField("Pozycje", 3) && xml.AddField("Korekta", false));
    // Without the step up, the second Faktura would be placed inside the first.
    ASSERT_TRUE(xml.ParentNode() && xml.AddNode("Faktura"));
    EXPECT_EQ(xml.CurNode(), "Faktury:Faktura[2]");
    EXPECT_FALSE(xml.AddField("no name", ""));
    EXPECT_EQ(xml.NrBledu(), 13);
    // Neither folder exists yet; both levels are created on saving.
    ASSERT_TRUE(xml.SaveFile("nowy\\katalog", "faktury.xml"));

    TXml read{"nowy\\katalog", "faktury.xml"};
    ASSERT_TRUE(read.ReadFile() && read.SetRoot() && read.ChildNode("Faktura"));
    EXPECT_TRUE(read.HasChilds("Nabywca") && !read.HasChilds("Sprzedawca"));
    EXPECT_EQ(read.GetContent("Nabywca"), "Z`o`l`w <i> s-ka"_t);
    const auto written = [&](std::string_view name) { return *read.GetContent(name); };
    // Dates are written as year-month-day, money with two decimals, and false as F, here right
    // behind the 3.
    EXPECT_EQ(written("Data") + ' ' + written("Kwota") + ' ' + written("Kurs") + ' ' + written("Pozycje") + written("Korekta"),
              "2024-05-13 12.50 4.2683 3F");
    EXPECT_EQ(read.GetAttributes()->at(0).second, "\"pilne\" & z`o`l`te"_t);
}

TEST_F(Document, TakesAndGivesPathsAsLists)
{
    // The prefix uses the same colon that separates steps in a path string. A list of steps keeps
    // such names whole.
    xml.ReadString("<t:a><t:b>1</t:b><c/><t:b>2</t:b></t:a>");
    ASSERT_TRUE(xml.SetRoot() && xml.ChildNode(TXml::Step{"t:b"}));
    EXPECT_FALSE(xml.NextNode("c")) << "the current node has another name";
    ASSERT_TRUE(xml.NextNode("t:b"));
    // Setting a path returns the one that was current before, so a caller can go elsewhere and
    // come back.
    const TXml::Path second = xml.CurNode(TXml::Path{{"t:a"}, {"c"}});
    EXPECT_EQ(second, (TXml::Path{{"t:a"}, {"t:b", 2}}));
    EXPECT_EQ(xml.GetName(), "c");
    xml.CurNode(second);
    EXPECT_EQ(xml.GetContent(), "2");
    // An empty path gives the old position as text and leaves no current node.
    EXPECT_EQ(xml.CurNode(""), "t:a:t:b[2]");
    EXPECT_EQ(xml.path(), TXml::Path{});
    EXPECT_EQ(TXml::WezlyC2A("a: b[3]"), (TXml::Path{{"a"}, {"b", 3}}));
}

TEST_F(Document, WritesAFlagInTheCallersWords)
{
    ASSERT_TRUE(xml.CreateDocument("a") && xml.SetRoot());
    // The pair replaces the default words: the first is written for true, the second for false.
    for (const bool flag : {true, false})
        ASSERT_TRUE(xml.AddField("P_16", flag, {}, {"1", "2"}));
    EXPECT_EQ(*xml.GetContent("P_16", 1) + *xml.GetContent("P_16", 2), "12");
}

TEST_F(Document, KeepsItsEncodingAndUnderstandsCharacterReferences)
{
    const struct {
        std::string encoding, s_acute, euro;
    } pages[]{{"windows-1250", "\x9C", "\x80"}, {"ISO-8859-2", "\xB6", "&#8364;"}, {"UTF-8", "ś", "€"}};
    for (const auto& [encoding, s_acute, euro] : pages) {
        const std::string declaration = "<?xml version=\"1.0\" encoding=\"" + encoding + "\"?>";
        // 142 in hexadecimal and 322 in decimal are the same letter, so both kinds of reference
        // are tried.
        ASSERT_TRUE(xml.ReadString(declaration + "<a k='&#x142;'><b>&#322;o" + s_acute + "</b><c>&#347;" + euro + "</c></a>"));
        xml.SetRoot();
        EXPECT_EQ(xml.GetContent("b"), "l`os`"_t) << encoding;
        EXPECT_EQ(xml.GetAttributes()->at(0).second, "l`"_t) << encoding;
        ASSERT_TRUE(xml.RemoveChild("b") && xml.AddField("d", "s`"_t) && xml.SaveFile("", "a.xml"));
        const std::string saved = read_file("a.xml").value();
        EXPECT_TRUE(saved.starts_with(declaration));
        // The letter that came in as a reference is saved as a plain character, since all three
        // encodings have it.
        EXPECT_TRUE(saved.ends_with("<c>" + s_acute + euro + "</c>\n   <d>" + s_acute + "</d>\n</a>\n")) << saved;
    }
}

TEST_F(Document, ShowsNothingOfARemovedElementInANewOne)
{
    // Nests d in c in b, so that removing b takes a whole branch away. Nodes added later must not
    // pick up its leftovers.
    ASSERT_TRUE(xml.CreateDocument("a") && xml.SetRoot() && xml.AddNode("b") && xml.AddNode("c") && xml.AddField("d", 1));
    ASSERT_TRUE(xml.SetRoot() && xml.RemoveChild("b") && !xml.HasChilds());
    ASSERT_TRUE(xml.AddNode("e") && !xml.HasChilds() && xml.AddNode("f"));
    EXPECT_FALSE(xml.HasChilds());
}

TEST_F(Document, LosesChildren)
{
    xml.ReadString("<a><b>1</b><b>2</b><c/><b>3</b></a>");
    xml.SetRoot();
    EXPECT_FALSE(xml.RemoveChild("b", 4));
    EXPECT_FALSE(xml.RemoveChild("d"));
    ASSERT_TRUE(xml.RemoveChild("b", 2));
    // The third b has moved up to second place.
    EXPECT_EQ(xml.GetContent("b", 2), "3");
    // Without a number each b that is left goes, not just the first, so c remains alone.
    ASSERT_TRUE(xml.RemoveChild("b"));
    EXPECT_EQ(xml.GetChildCount(), 1);
}

TEST_F(Document, TellsWhatIsWrongWithAFile)
{
    EXPECT_FALSE(xml.ReadFile("dane", "brak.xml"));
    EXPECT_EQ(xml.NrBledu(), 2);
    EXPECT_EQ(xml.OpisBledu().back(), "dane\\");
    write_file("zly.xml", "<a><b></a>");
    EXPECT_FALSE(xml.ReadFile("", "zly.xml"));
    EXPECT_EQ(xml.NrBledu(), 20);
    EXPECT_FALSE(xml.SetRoot());
    // A plain file takes the name wanted for the folder, so the folder cannot be made.
    write_file("plik", "");
    ScriptedConsole console;
    console.press({key::enter});
    EXPECT_FALSE(xml.SaveFile("plik", "a.xml"));
    EXPECT_TRUE(console.messages().at(0).starts_with("Brak mox`liwos`ci zal`ox`enia katalogu:"_t));
    EXPECT_EQ(xml.NrBledu(), 3);
    // The three bytes of a UTF-8 byte order mark before the declaration must be skipped.
    write_file("bom.xml", "\xEF\xBB\xBF<?xml version=\"1.0\"?><a/>");
    EXPECT_TRUE(xml.ReadFile("", "bom.xml") && xml.SetRoot());
}

TEST_F(Document, TellsWhyThereIsNoCurrentNode)
{
    xml.ReadString(order);
    EXPECT_FALSE(xml.JestElement());
    EXPECT_EQ(xml.NrBledu(), 17);
    // Setting a path does not check it; the missing fourth Line is noticed when the node is asked
    // for.
    xml.CurNode("Order:Line[4]");
    EXPECT_FALSE(xml.JestWezlem());
    EXPECT_EQ(xml.NrBledu(), 15);
}

TEST_F(Document, ShowsAnErrorWithItsPlace)
{
    ScriptedConsole console;
    std::string deep;
    for (int i = 0; i < 12; ++i)
        deep = "<n" + std::to_string(11 - i) + ">" + deep + "</n" + std::to_string(11 - i) + ">";
    xml.ReadString(deep);
    for (int i = 0; i < 12; ++i)
        xml.ChildNode("n" + std::to_string(i));
    console
        .look([&] {
            EXPECT_TRUE(console.shows("S`ciex`ka we`zl`o`w:"_t));
            EXPECT_TRUE(console.shows("<n11>"));
            // Twelve levels are more than the window lists, so it keeps the deepest ones, nearest
            // to the error.
            EXPECT_FALSE(console.shows("<n3>"));
        })
        .press({key::enter});
    // The last argument asks for the error to be shown; the missing n12 then opens the window that
    // look() inspects.
    EXPECT_FALSE(xml.ChildNode("n12", 1, true));
    EXPECT_TRUE(console.finished());
}

}
