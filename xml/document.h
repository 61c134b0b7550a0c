// XML documents with a current node, for programs that read and write them step by step:
//
//     TXml document;
//     if (document.ReadFile("JPK\\", "faktury.xml") && document.ChildNode("JPK") && document.ChildNode("Faktura"))
//         do
//             number = document.GetContent("P_2");
//         while (document.NextNode());
#pragma once

#include "platform/files/xml.h"
#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <algorithm>
#include <concepts>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace dorva {

std::string data2iso(Date day); // as documents write dates: 2024-03-05

// Texts are those of the program, converted from and to the document's encoding. An element whose own text is not blank is a
// field and counts as one without children. The current node is named by its path, "JPK:Faktura[2]"; at first it is the
// document itself, above the root element.
class TXml {
public:
    using Attributes = XmlNode::Attributes;
    struct Step {
        std::string name;
        int which = 0; // 0: the only one of its name
        std::string text() const;
        bool operator==(const Step&) const = default;
    };
    using Path = std::vector<Step>; // unlike the text of a path, it can hold a name with a prefix, "tns:Faktura"
    struct YesNo {
        std::string_view yes, no;
    };

    explicit TXml(std::string_view folder = {}, std::string_view file = {});

    std::string NazwaPliku, SciezkaPliku; // file and folder, the latter with its final separator

    bool CreateDocument(std::string_view root, std::string_view version = "1.0", std::string_view encoding = "utf-8");
    bool ReadString(std::string_view text);
    bool ReadFile(); // the file named before
    bool ReadFile(std::string_view folder, std::string_view file);
    bool SaveFile();
    bool SaveFile(std::string_view folder, std::string_view file);

    // The last failure; a success does not clear it. `shows_error` makes an operation show its failure in a message.
    int NrBledu() const { return error_; }
    const Lines& OpisBledu() const { return description_; }

    // Moving the current node. Elements of one name are counted from 1.
    bool SetRoot(bool above = false);
    bool ChildNode(std::string_view name, int which = 1, bool shows_error = false);
    bool ChildNode(const Step& step, bool shows_error = false)
    {
        return ChildNode(step.name, std::max(step.which, 1), shows_error);
    }
    bool NextNode(std::string_view name = {}); // to the next of the same name; with `name`, only when it is that one
    bool ParentNode(bool shows_error = false);
    std::string CurNode() const { return WezlyA2C(path_); }
    const Path& path() const { return path_; }
    // Both go to the path, and return the path that was current before.
    std::string CurNode(std::string_view path) { return WezlyA2C(CurNode(WezlyC2A(path))); }
    Path CurNode(Path path) { return std::exchange(path_, std::move(path)); }
    std::string GetCurName() const; // the last step of the path

    static std::string WezlyA2C(const Path& path); // a path as a text
    static Path WezlyC2A(std::string_view text);   // and back

    // Reading a child, or without a name the current node. A missing element gives an empty value, or std::nullopt when it
    // is `required`.
    std::string GetName() const;
    bool JestWezlem(); // an element that is no field
    int GetChildCount(std::string_view name = {}) const;
    bool HasChilds(std::string_view name = {}) const { return GetChildCount(name) > 0; }
    bool JestElement(std::string_view name = {}, int which = 1); // is there such an element?
    std::optional<std::string> GetContent(std::string_view name = {}, int which = 1, bool required = false);
    std::optional<Attributes> GetAttributes(std::string_view name = {}, int which = 1, bool required = false);

    // The content as a text, double, Date or bool ("T").
    template <class T> std::optional<T> dajWartosc(std::string_view name = {}, int which = 1, bool required = false)
    {
        const auto text = GetContent(name, which, required);
        return text ? std::optional{value<T>(*text)} : std::nullopt;
    }

    bool AddNode(std::string_view name, const Attributes& attributes = {}, bool shows_error = false); // and enters it
    // A text, number, Money, Date or bool, as dajWartosc reads it.
    template <class T>
    bool AddField(std::string_view name, const T& value, const Attributes& attributes = {}, bool shows_error = false)
    {
        if constexpr (std::convertible_to<const T&, std::string_view>)
            return add_field(name, value, attributes, shows_error);
        else
            return add_field(name, written(value), attributes, shows_error);
    }
    bool AddField(std::string_view name, bool value, const Attributes& attributes, YesNo texts, bool shows_error = false)
    {
        return add_field(name, value ? texts.yes : texts.no, attributes, shows_error);
    }
    // Removes all children of the name, or only one; the others of that name then move to the end.
    bool RemoveChild(std::string_view name, std::optional<int> which = {});

private:
    // The children of a node are listed once, so that a step costs the same in a document of any size.
    struct Level {
        XmlNode node;
        bool is_field = false;
        std::map<std::string, std::vector<XmlNode>> children{}; // by name; all of them under the empty one
        void add(XmlNode child);
    };

    template <class T> static T value(const std::string& text);
    static std::string written(double number);
    static std::string written(int number) { return std::to_string(number); }
    static std::string written(Money amount);
    static std::string written(Date day) { return data2iso(day); }
    static std::string written(bool flag) { return flag ? "T" : "F"; }
    bool parse(std::string_view text);
    bool fail(int error, Lines description, bool shows = false);
    void wysw_kom() const;
    Level& level_of(XmlNode node) const;
    void forget(XmlNode node);
    Level& current() const; // its node is none when the path leads nowhere
    const std::vector<XmlNode>& children(std::string_view name) const;
    std::optional<XmlNode> sought(std::string_view name, int which, bool required, int error);
    XmlNode add(std::string_view name, std::string_view text, Attributes attributes);
    bool add_field(std::string_view name, std::string_view text, const Attributes& attributes, bool shows_error);

    XmlDocument document_;
    Path path_;
    mutable std::map<XmlNode, Level> levels_; // of the nodes visited
    int error_ = 0;
    Lines description_;
};
template <> std::string TXml::value(const std::string& text);
template <> double TXml::value(const std::string& text);
template <> Date TXml::value(const std::string& text);
template <> bool TXml::value(const std::string& text);

}
