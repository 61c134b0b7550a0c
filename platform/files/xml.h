// XML documents. Their texts are in UTF-8, also where the file declares windows-1250 or ISO-8859-2.
#pragma once

#include "platform/text/text.h"

#include <compare>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace pugi {
class xml_document;
struct xml_node_struct;
}

namespace dorva {

// An element, or the document above the root element; false for none. It lives as long as its document.
class XmlNode {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>; // name and value

    XmlNode() = default;
    explicit operator bool() const { return node_ != nullptr; }
    auto operator<=>(const XmlNode&) const = default; // by identity

    std::string name() const; // "#document" for the document
    std::string text() const; // its own, without that of its children
    Attributes attributes() const;
    std::vector<XmlNode> children() const; // elements only
    std::vector<XmlNode> children(std::string_view name) const;

    XmlNode add(std::string_view name, std::string_view text = {}, const Attributes& attributes = {}); // none for an invalid name
    void append(XmlNode child); // one of its children becomes the last
    void remove(XmlNode child);

private:
    friend class XmlDocument;
    explicit XmlNode(pugi::xml_node_struct* node) : node_{node} {}
    pugi::xml_node_struct* node_ = nullptr;
};

class XmlDocument {
public:
    XmlDocument(); // an empty one
    ~XmlDocument();

    bool parse(std::string_view text); // false, and an empty document, for a text that is no XML
    XmlNode top() const;               // the document itself, whose first child is the root element
    std::string text() const;          // with its declaration and in its encoding, a level indented by 3

private:
    std::unique_ptr<pugi::xml_document> document_;
    Encoding encoding_ = Encoding::utf8;
};

}
