/*
 * Tests reading, changing and writing XML with XmlDocument and XmlNode. parse fills the document,
 * and top gives a node above the root element, so the root is its first child. Nodes are then
 * changed in place, and text writes the document out again.
 */
#include "platform/files/xml.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

std::string names(const std::vector<XmlNode>& nodes)
{
    std::string all;
    for (const auto& node : nodes)
        all += node.name() + '=' + node.text() + ';';
    return all;
}

TEST(Xml, ReadsElementsTextsAndAttributes)
{
    XmlDocument document;
    ASSERT_TRUE(
        document.parse("<?xml version=\"1.0\" encoding=\"iso-8859-1\"?><!-- x -->\r\n"
                       "<Rates a=\"1\" b=\"&lt;\xB3\">\r\n <Rate> 4.5\r\n</Rate><!-- y --><Mid>a&amp;<![CDATA[<b>]]></Mid>"
                       "<Rate>  </Rate></Rates>"));
    const XmlNode top = document.top();
    EXPECT_EQ(top.name(), "#document");
    ASSERT_EQ(top.children().size(), 1u);
    const XmlNode root = top.children()[0];
    // The byte B3 comes back as it was, without conversion.
    EXPECT_EQ(root.attributes(), (XmlNode::Attributes{{"a", "1"}, {"b", "<\xB3"}}));
    // Comments and the blanks between elements give no nodes. An entity and a CDATA part join into
    // one text, and the blanks inside the second Rate are kept.
    EXPECT_EQ(names(root.children()), "Rate= 4.5\r\n;Mid=a&<b>;Rate=  ;");
    EXPECT_EQ(names(root.children("Rate")), "Rate= 4.5\r\n;Rate=  ;");
    EXPECT_EQ(names(root.children("rate")), "");
}

TEST(Xml, RefusesWhatIsNoXml)
{
    XmlDocument document;
    for (const auto* text : {"", "Bad Request", "<a><b></a>", "<a>", "<?xml version=\"1.0\"?>"}) {
        EXPECT_FALSE(document.parse(text)) << text;
        // Even where <a> and <b> were already read, a refused text leaves no elements behind.
        EXPECT_TRUE(document.top().children().empty()) << text;
    }
}

TEST(Xml, IsBuiltAndWritten)
{
    XmlDocument document;
    ASSERT_TRUE(document.parse("<?xml version=\"1.0\" encoding=\"utf-8\"?>\r\n<Faktura/>"));
    XmlNode root = document.top().children()[0];
    EXPECT_TRUE(root.add("Nazwa", "a <\"b\">\r\n &", {{"kod", "\"x\" & <y>"}}));
    EXPECT_TRUE(root.add("Pole", "1"));
    EXPECT_TRUE(root.add("Inne").add("Pole", "  "));
    EXPECT_TRUE(root.add("Pole", "2"));
    for (const auto* name : {"", "1a", "a b", "a><b", "a\"", "-"})
        EXPECT_FALSE(root.add(name)) << name;
    // One bad attribute name refuses the whole element; the text below has no trace of it.
    EXPECT_FALSE(root.add("Pole", "", {{"a b", "1"}}));

    // Only direct children are found, so these are "1" and "2", not the field inside Inne. append
    // moves "1" to the end instead of copying it, and remove drops "2".
    const auto fields = root.children("Pole");
    root.append(fields[0]);
    root.remove(fields[1]);
    const std::string written = document.text();
    EXPECT_EQ(written, "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n"
                       "<Faktura>\n"
                       "   <Nazwa kod=\"&quot;x&quot; &amp; &lt;y>\">a &lt;\"b\"&gt;\r\n &amp;</Nazwa>\n"
                       "   <Inne>\n"
                       "      <Pole>  </Pole>\n"
                       "   </Inne>\n"
                       "   <Pole>1</Pole>\n"
                       "</Faktura>\n");
    ASSERT_TRUE(document.parse(written));
    // The indentation must not be read as text, or it would grow with each writing.
    EXPECT_EQ(document.text(), written);
    EXPECT_EQ(document.top().children()[0].children("Nazwa")[0].text(), "a <\"b\">\r\n &");
}

}
