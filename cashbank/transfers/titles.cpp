#include "cashbank/transfers/titles.h"

#include "tables/rozrach.h"

#include <utility>

namespace dorva {

namespace {

constexpr std::size_t symbol_width = 3;

std::string name_of(RecordNumber number)
{
    table::Rozrach document;
    document.go(number);
    return document.dokument() + "-" + trim(document.nr_dowodu());
}

// A blank may also stand inside a symbol or a number, so it counts only when a symbol and its dash follow.
bool parts_documents(const std::string& list, std::size_t place)
{
    const std::string next = part(list, place + 1, symbol_width + 1);
    if (next.starts_with(' ') || next.starts_with('-'))
        return false;
    return list[place] != ' ' || part(next, symbol_width) == "-";
}

}

std::string getZaCo(std::span<const RecordNumber> documents)
{
    constexpr std::size_t width = 60;
    std::string line = "Zapl`ata:"_t;
    std::size_t taken = 0;
    for (; taken < documents.size() && line.size() < width; ++taken)
        line += name_of(documents[taken]) + ",";
    if (line.ends_with(','))
        line.pop_back();
    return taken < documents.size() ? first(line, width - 3) + "..." : line;
}

// The last documents stand in the last line, also when lines before it stay empty.
Lines getZaCo_lines(std::span<const RecordNumber> documents, std::size_t count)
{
    constexpr std::size_t width = 50;
    const std::size_t spare = count - 1;
    Lines lines;
    std::string last;
    for (const RecordNumber document : documents) {
        const std::string name = name_of(document);
        if (!last.empty() && last.size() + 1 + name.size() > width && lines.size() < spare)
            lines.push_back(std::exchange(last, {}));
        last += (last.empty() ? "" : ",") + name;
    }
    lines.resize(spare);
    lines.push_back(documents_within(last, width));
    return lines;
}

std::optional<std::string> cut_between_documents(const std::string& list, std::string_view separators,
                                                 const std::function<bool(const std::string&)>& has_room)
{
    if (has_room(list))
        return list;
    for (std::size_t end = list.size(); end-- > 1;)
        if (separators.find(list[end]) != separators.npos && parts_documents(list, end) && has_room(first(list, end) + "..."))
            return first(list, end) + "...";
    return {};
}

std::string documents_within(const std::string& list, std::size_t width)
{
    const auto has_room = [&](const std::string& text) { return text.size() <= width; };
    if (const auto with_symbol = cut_between_documents(list, ",", has_room))
        return *with_symbol;
    const std::size_t dash = list.rfind('-', symbol_width);
    const std::string from_number = dash == list.npos || is_digit(list.front()) ? list : part(list, dash + 1);
    return cut_between_documents(from_number, ",", has_room).value_or(shortened(from_number, width));
}

}
