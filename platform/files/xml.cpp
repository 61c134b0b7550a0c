#include "platform/files/xml.h"

#include "platform/text/unicode.h"

#include <algorithm>

#include <pugixml.hpp>

namespace dorva {

namespace {

bool is_name(std::string_view text)
{
    const auto begins = [](char letter) {
        return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || letter == '_' || letter == ':' ||
               letter < 0;
    };
    return !text.empty() && begins(text[0]) && std::ranges::all_of(text, [&](char letter) {
        return begins(letter) || is_digit(letter) || letter == '-' || letter == '.';
    });
}

Encoding declared_encoding(std::string_view document)
{
    const std::size_t start = document.find('<');
    if (start == document.npos || document.substr(start, 5) != "<?xml")
        return Encoding::utf8;
    const std::string declaration = lower(document.substr(0, document.find('>')));
    const auto declares = [&](std::string_view name) { return declaration.find(name) != std::string::npos; };
    return declares("windows-1250") ? Encoding::windows1250 : declares("iso-8859-2") ? Encoding::latin2 : Encoding::utf8;
}

std::string character_reference(char32_t character)
{
    return "&#" + std::to_string(character) + ';';
}

struct StringWriter : pugi::xml_writer {
    std::string text;
    void write(const void* data, std::size_t size) override { text.append(static_cast<const char*>(data), size); }
};

}

std::string XmlNode::name() const
{
    const pugi::xml_node node{node_};
    return node.type() == pugi::node_document ? "#document" : node.name();
}

std::string XmlNode::text() const
{
    std::string text;
    for (const auto& part : pugi::xml_node{node_})
        if (part.type() == pugi::node_pcdata || part.type() == pugi::node_cdata)
            text += part.value();
    return text;
}

XmlNode::Attributes XmlNode::attributes() const
{
    Attributes all;
    for (const auto& attribute : pugi::xml_node{node_}.attributes())
        all.emplace_back(attribute.name(), attribute.value());
    return all;
}

std::vector<XmlNode> XmlNode::children() const
{
    std::vector<XmlNode> elements;
    for (const auto& child : pugi::xml_node{node_})
        if (child.type() == pugi::node_element)
            elements.push_back(XmlNode{child.internal_object()});
    return elements;
}

std::vector<XmlNode> XmlNode::children(std::string_view name) const
{
    auto elements = children();
    std::erase_if(elements, [&](const XmlNode& child) { return child.name() != name; });
    return elements;
}

XmlNode XmlNode::add(std::string_view name, std::string_view text, const Attributes& attributes)
{
    if (!is_name(name) || !std::ranges::all_of(attributes, is_name, &Attributes::value_type::first))
        return {};
    auto element = pugi::xml_node{node_}.append_child(std::string{name}.c_str());
    if (!text.empty())
        element.text().set(std::string{text}.c_str());
    for (const auto& [key, value] : attributes)
        element.append_attribute(key.c_str()).set_value(value.c_str());
    return XmlNode{element.internal_object()};
}

void XmlNode::append(XmlNode child)
{
    pugi::xml_node{node_}.append_move(pugi::xml_node{child.node_});
}

void XmlNode::remove(XmlNode child)
{
    pugi::xml_node{node_}.remove_child(pugi::xml_node{child.node_});
}

XmlDocument::XmlDocument() : document_{std::make_unique<pugi::xml_document>()} {}

XmlDocument::~XmlDocument() = default;

bool XmlDocument::parse(std::string_view text)
{
    encoding_ = declared_encoding(text);
    const std::string utf8 = encoding_ == Encoding::utf8 ? std::string{text} : page_to_utf8(text, encoding_);
    // Everything is kept for the next writing; texts come back as they are, line ends and lone blanks included.
    constexpr auto options = (pugi::parse_full | pugi::parse_ws_pcdata_single) & ~pugi::parse_eol;
    const bool parsed = !!document_->load_buffer(utf8.data(), utf8.size(), options, pugi::encoding_utf8);
    if (!parsed)
        document_->reset();
    return parsed;
}

XmlNode XmlDocument::top() const
{
    return XmlNode{document_->internal_object()};
}

std::string XmlDocument::text() const
{
    StringWriter writer;
    document_->save(writer, "   ", pugi::format_indent, pugi::encoding_utf8);
    return encoding_ == Encoding::utf8 ? std::move(writer.text) : utf8_to_page(writer.text, encoding_, character_reference);
}

}
