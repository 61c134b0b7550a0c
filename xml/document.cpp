/*
 * Reads, builds and saves an XML document through a current position. The position is a path of
 * names and indexes, which the navigation methods change; current() follows it from the top of the
 * document each time. On the way it uses lists of children by name, kept in levels_ and made when
 * a node is first visited. Adding a node extends these lists, while removing one or parsing anew
 * discards them. Names and texts are UTF-8 inside the document and converted at the borders, and
 * failures pass through fail, which stores a number and a description.
 */
#include "xml/document.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "platform/text/text.h"

#include <algorithm>

namespace dorva {

namespace {

// Blank texts between elements hold line ends too.
bool is_field(const XmlNode& node)
{
    // A node with any other character in its text counts as a field, and children() then reports
    // nothing below it.
    return node.text().find_first_not_of(" \t\r\n") != std::string::npos;
}

}

std::string data2iso(Date day)
{
    const std::string key = day.key();
    // The key has the form yyyymmdd, so "20240307" becomes "2024-03-07".
    return key.substr(0, 4) + "-" + key.substr(4, 2) + "-" + key.substr(6);
}

template <> std::string TXml::value(const std::string& text)
{
    return blank(text) ? "" : text;
}

template <> double TXml::value(const std::string& text)
{
    return number_from(text);
}

template <> bool TXml::value(const std::string& text)
{
    // Just a capital T means true; "true", "1" or "t" give false.
    return text == "T";
}

template <> Date TXml::value(const std::string& text)
{
    const Date day = Date::from_text(text);
    // Text that from_text does not recognise is tried again without its hyphens, so "2024-03-07"
    // is read as the key "20240307".
    return day.empty() ? Date::from_key(replaced(text, "-", "")) : day;
}

std::string TXml::written(double number)
{
    return str(number);
}

std::string TXml::written(Money amount)
{
    return trim(str(amount, 20, 2));
}

std::string TXml::Step::text() const
{
    // Index 0 marks an element that was alone under its name, and its step is written without
    // brackets.
    return which == 0 ? name : name + "[" + std::to_string(which) + "]";
}

TXml::TXml(std::string_view folder, std::string_view file) : NazwaPliku{file}, SciezkaPliku{as_folder(std::string{folder})} {}

// The result is false in every case, so a caller can record the failure and return in one
// statement. The methods below do not clear the error on success; it has meaning after a false
// result.
bool TXml::fail(int error, Lines description, bool shows)
{
    error_ = error;
    description_ = std::move(description);
    if (shows)
        wysw_kom();
    return false;
}

// File, failure and the path, as far as there is room for it.
void TXml::wysw_kom() const
{
    constexpr std::size_t width = 60, most_lines = 15;
    Lines lines{"   Plik: " + NazwaPliku, "Katalog: " + end_of(SciezkaPliku, 49), ""};
    // A long description is cut at 15 lines, the last of them replaced by dots.
    for (std::size_t i = 0; i < std::min(description_.size(), most_lines); ++i)
        lines.push_back(i + 1 < most_lines ? description_[i] : "...");
    lines.emplace_back();

    // The path needs two lines for its heading and start. The test also keeps the unsigned
    // subtraction of the room from wrapping round.
    if (lines.size() + 2 <= most_lines) {
        const std::size_t room = most_lines - lines.size(), depth = path_.size();
        // Two description lines make 6 lines in all and leave room for 9. A path of 10 steps then
        // starts at step 10 - 7 = 3, so the seven deepest steps are shown, under "..." instead of
        // "XML".
        const std::size_t first = depth + 2 < room ? 0 : depth - std::min(depth, room - 2);
        lines.push_back("S`ciex`ka we`zl`o`w:"_t);
        lines.push_back(std::string(2 * first + 3, ' ') + (first == 0 ? "XML" : "..."));
        for (std::size_t i = first; i < depth; ++i)
            lines.push_back(std::string(2 * i + 5, ' ') + "<" + path_[i].text() + ">");
    }
    for (std::string& line : lines)
        line = fit(line, width);
    message(lines);
}

bool TXml::parse(std::string_view text)
{
    // The path and the lists refer to nodes of the previous document, so they go before the new
    // text is parsed.
    path_.clear();
    levels_.clear();
    return document_.parse(text) || fail(20, {"Niepoprawny dokument XML."});
}

bool TXml::CreateDocument(std::string_view root, std::string_view version, std::string_view encoding)
{
    return parse("<?xml version=\"" + std::string{version} + "\" encoding=\"" + lower(encoding) + "\"?>\r\n<" +
                 std::string{root} + "/>");
}

bool TXml::ReadString(std::string_view text)
{
    return parse(text);
}

bool TXml::ReadFile(std::string_view folder, std::string_view file)
{
    SciezkaPliku = as_folder(std::string{folder});
    NazwaPliku = file;
    return ReadFile();
}

bool TXml::ReadFile()
{
    // The old document is emptied before the file is looked for, so after a failed read nothing of
    // it can be taken for the new contents.
    document_.parse("");
    path_.clear();
    levels_.clear();
    const Text what = "Odczyt zawartos`ci pliku XML."_t;
    const std::string file = SciezkaPliku + NazwaPliku;
    if (!file_exists(file))
        return fail(2, {what, "Brak pliku: " + NazwaPliku, "w katalogu ", SciezkaPliku});
    const auto text = read_file(file);
    if (!text)
        return fail(1, {what, "Bl`a`d otwarcia pliku "_t + file});
    // Without a "<" the search gives npos, and the limit to the text's size keeps substr from
    // throwing.
    const std::size_t start = std::min(text->find('<'), text->size()); // behind a byte-order mark or blank lines
    const std::string_view document = std::string_view{*text}.substr(start);
    // Text that has no declaration gets one and is thereby read as UTF-8.
    return parse(document.starts_with("<?xml")
                     ? std::string{document}
                     : R"(<?xml version="1.0" encoding="utf-8" standalone="yes"?>)" + std::string{document});
}

bool TXml::SaveFile(std::string_view folder, std::string_view file)
{
    SciezkaPliku = as_folder(std::string{folder});
    NazwaPliku = file;
    return SaveFile();
}

bool TXml::SaveFile()
{
    const std::string file = SciezkaPliku + NazwaPliku;
    // With an empty path there is no folder to make, and the file name is used as it is.
    if (!SciezkaPliku.empty() && !make_folders(SciezkaPliku)) {
        message({"Brak mox`liwos`ci zal`ox`enia katalogu:"_t, end_of(SciezkaPliku, 70),
                 "Bl`a`d DOS-a nr: "_t + std::to_string(file_error())});
        return fail(3, {"Tworzenie pliku XML.", "Bl`a`d tworzenia pliku:"_t, end_of(file, 70)});
    }
    return write_file(file, document_.text()) ||
           fail(4, {"W trakcie zapisu pliku:", end_of(file, 70), "wysta`pil` bl`a`d nr "_t + std::to_string(file_error())});
}

void TXml::Level::add(XmlNode child)
{
    // Each child is listed twice, under the empty name and under its own. A search with an empty
    // name therefore finds all children.
    children[""].push_back(child);
    children[child.name()].push_back(child);
}

TXml::Level& TXml::level_of(XmlNode node) const
{
    // The lists are made on the first visit and reused afterwards, so a later change of the
    // document must be entered here or the level forgotten.
    const auto [place, is_new] = levels_.try_emplace(node);
    Level& level = place->second;
    if (is_new) {
        level = {node, node != document_.top() && is_field(node)};
        for (const XmlNode& child : node.children())
            level.add(child);
    }
    return level;
}

// Drops the stored lists of the node and of all nodes below it, because a new node may get the identity of a removed one.
void TXml::forget(XmlNode node)
{
    // Levels are made from the top downwards, so a node without a stored level has none below it
    // and the descent can stop there.
    if (levels_.erase(node) > 0)
        for (const XmlNode& child : node.children())
            forget(child);
}

TXml::Level& TXml::current() const
{
    Level* level = &level_of(document_.top());
    for (const Step& step : path_) {
        const auto& same_name = level->children[to_utf8(step.name)];
        // Index 0 stands for the first element, just like 1.
        const auto which = static_cast<std::size_t>(std::max(step.which, 1));
        // A step that leads nowhere goes on with an empty node. The caller recognises this by
        // testing the node of the result.
        level = &level_of(which <= same_name.size() ? same_name[which - 1] : XmlNode{});
    }
    return *level;
}

const std::vector<XmlNode>& TXml::children(std::string_view name) const
{
    // The result is a reference, so the case of a field needs an empty list that outlives the
    // call.
    static const std::vector<XmlNode> none;
    Level& here = current();
    return here.is_field ? none : here.children[to_utf8(name)];
}

bool TXml::SetRoot(bool above)
{
    if (above) {
        path_.clear();
    } else if (!path_.empty()) {
        // The first step is the root element; dropping what follows it returns there from any
        // depth.
        path_.erase(path_.begin() + 1, path_.end());
    } else {
        const auto& elements = children({});
        if (elements.empty())
            return fail(16, {"Brak we`zl`o`w w XML. Pro`ba przejs`cia do ROOTa nieudana."_t});
        path_.push_back({from_utf8(elements.front().name()), 0});
    }
    return true;
}

bool TXml::ChildNode(std::string_view name, int which, bool shows_error)
{
    const int count = GetChildCount(name);
    const std::string what = "Proba przejs`cia do we`zl`a podrze`dnego: <"_t + std::string{name} + ">.";
    if (count == 0)
        return fail(5, {what, "Brak we`zl`o`w podrze`dnych we`zl`a \""_t + GetCurName() + "\"."}, shows_error);
    if (which < 1 || which > count)
        return fail(6, {what, "Nepoprawny indeks pola (" + std::to_string(which) + ")"}, shows_error);
    // The index is kept just when several elements share the name: the second of three becomes
    // "Poz[2]", a single one stays "Poz".
    path_.push_back({std::string{name}, count > 1 ? which : 0});
    return true;
}

bool TXml::NextNode(std::string_view name)
{
    if (path_.empty() || (!name.empty() && name != path_.back().name))
        return false;
    const Step step = path_.back();
    // The step comes off so that the siblings can be counted from the parent, and one is put back
    // in either case. From "Poz[2]" of three the path moves to "Poz[3]"; from there 4 exceeds the
    // count, and the position stays with false as the result.
    path_.pop_back();
    const int next = std::max(step.which, 1) + 1;
    const bool exists = next <= GetChildCount(step.name);
    path_.push_back(exists ? Step{step.name, next} : step);
    return exists;
}

bool TXml::ParentNode(bool shows_error)
{
    // Leaving the root element is allowed and gives an empty path; the failure comes when one
    // tries to go above that.
    if (path_.empty())
        return fail(7, {"Nieudana pro`ba przejs`cia do we`zl`a nadrze`dnego."_t, "Przejs`cie powyx`ej ROOTa."_t}, shows_error);
    path_.pop_back();
    return true;
}

std::string TXml::WezlyA2C(const Path& path)
{
    Lines steps;
    std::ranges::transform(path, std::back_inserter(steps), &Step::text);
    return join(steps, ":");
}

TXml::Path TXml::WezlyC2A(std::string_view text)
{
    Path path;
    for (const std::string& step : split(text, ":")) {
        // "Poz[2]" is cut at position 3 into the name "Poz" and "2]", from which the index 2 is
        // read. Without a bracket the whole step is the name and no text remains for the index,
        // which gives 0.
        const std::size_t bracket = std::min(step.find('['), step.size());
        path.push_back({trim(first(step, bracket)), static_cast<int>(number_from(part(step, bracket + 1)))});
    }
    return path;
}

std::string TXml::GetCurName() const
{
    // This name comes from the path and carries an index where there is one; GetName asks the
    // document instead.
    return path_.empty() ? "" : path_.back().text();
}

std::string TXml::GetName() const
{
    return from_utf8(current().node.name());
}

bool TXml::JestWezlem()
{
    if (path_.empty())
        return false;
    // False has two meanings here: the node is a field, or the path leads to no node, and then
    // error 15 is recorded.
    const Level& here = current();
    return here.node ? !here.is_field
                     : fail(15, {"Pro`ba odczytu wartos`ci we`zl`a."_t,
                                 "Indeks we`zl`a wie`kszy nix` ilos`c` we`zl`o`w podrze`dnych."_t});
}

int TXml::GetChildCount(std::string_view name) const
{
    return static_cast<int>(children(name).size());
}

bool TXml::JestElement(std::string_view name, int which)
{
    if (!name.empty())
        return which <= GetChildCount(name);
    // With an empty name the question is about the current node itself, which needs a path that is
    // not empty.
    return path_.empty() ? fail(17, {"Pro`ba odczytu nazwy we`zl`a powyx`ej we`zl`a gl`o`wnego."_t})
                         : static_cast<bool>(current().node);
}

// The node to be read, possibly none; nothing when a required one is missing.
std::optional<XmlNode> TXml::sought(std::string_view name, int which, bool required, int error)
{
    // Two kinds of absence are kept apart. An empty node means that an optional one was not found;
    // no value at all means that a required one is missing and the error has been recorded.
    XmlNode found;
    if (name.empty())
        found = path_.empty() ? XmlNode{} : current().node;
    else if (const auto& same_name = children(name); which >= 1 && which <= static_cast<int>(same_name.size()))
        found = same_name[static_cast<std::size_t>(which - 1)];
    if (!found && required) {
        fail(error, {"Brak wymaganego we`zl`a: <"_t + std::string{name.empty() ? "NIL" : name} + ">"});
        return {};
    }
    return found;
}

std::optional<std::string> TXml::GetContent(std::string_view name, int which, bool required)
{
    const auto node = sought(name, which, required, 18);
    // For an optional node that is absent, the caller gets the text of an empty node and not a
    // missing result.
    return node ? std::optional{from_utf8(node->text())} : std::nullopt;
}

std::optional<TXml::Attributes> TXml::GetAttributes(std::string_view name, int which, bool required)
{
    const auto node = sought(name, which, required, 19);
    if (!node)
        return {};
    Attributes attributes = node->attributes();
    for (auto& [key, value] : attributes) {
        key = from_utf8(key);
        value = from_utf8(value);
    }
    return attributes;
}

XmlNode TXml::add(std::string_view name, std::string_view text, Attributes attributes)
{
    for (auto& [key, value] : attributes) {
        key = to_utf8(key);
        value = to_utf8(value);
    }
    // The level is fetched before the node is added, so its list cannot contain the new child yet.
    // Entering it by hand afterwards lets GetChildCount see it, and exactly once.
    Level& here = current();
    const XmlNode added = here.node.add(to_utf8(name), to_utf8(text), attributes);
    if (added)
        here.add(added);
    return added;
}

bool TXml::AddNode(std::string_view name, const Attributes& attributes, bool shows_error)
{
    // The elements of this name are counted before the new one joins them: with two present it
    // gets index 3, with none index 0. The position then moves into the new node, unlike in
    // add_field, and ParentNode leads back.
    const int before = GetChildCount(name);
    if (!add(name, {}, attributes))
        return fail(12, {"Bl`a`d tworzenia we`zl`a: <"_t + std::string{name} + ">."}, shows_error);
    path_.push_back({std::string{name}, before > 0 ? before + 1 : 0});
    return true;
}

bool TXml::add_field(std::string_view name, std::string_view text, const Attributes& attributes, bool shows_error)
{
    // The position stays on the parent, so several fields can be added one after the other.
    return add(name, text, attributes) || fail(13, {"Bl`a`d tworzenia pola: <"_t + std::string{name} + ">."}, shows_error);
}

bool TXml::RemoveChild(std::string_view name, std::optional<int> which)
{
    // This is a copy on purpose: forget below discards the stored list while the loop still needs
    // its nodes.
    const auto same_name = children(name);
    const int count = static_cast<int>(same_name.size());
    // An index beyond the count is refused unless there is a single element, which is removed
    // whatever the index.
    if (count == 0 || (count > 1 && which > count))
        return false;
    XmlNode parent = current().node;
    // The lists go while the children are still attached, since forget finds the lower levels
    // through them.
    forget(parent);
    for (int i = 1; i <= count; ++i) {
        const XmlNode& child = same_name[static_cast<std::size_t>(i - 1)];
        if (!which || count == 1 || i == which)
            parent.remove(child);
        else
            parent.append(child);
    }
    return true;
}

}
