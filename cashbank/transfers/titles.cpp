#include "cashbank/transfers/titles.h"

#include "tables/rozrach.h"

#include <utility>

namespace dorva {

namespace {

std::string entry_of(RecordNumber number)
{
    table::Rozrach document;
    document.go(number);
    return document.dokument() + "-" + trim(document.nr_dowodu()) + ",";
}

// A list without the comma behind its last document. Dots stand for the documents that it has no room for.
std::string closed(std::string list, bool is_complete, std::size_t width)
{
    if (list.ends_with(','))
        list.pop_back();
    return is_complete ? list : first(list, width - 3) + "...";
}

}

std::string getZaCo(std::span<const RecordNumber> documents)
{
    constexpr std::size_t width = 60;
    std::string list = "Zapl`ata:"_t;
    std::size_t taken = 0;
    for (; taken < documents.size() && list.size() < width; ++taken)
        list += entry_of(documents[taken]);
    return closed(list, taken == documents.size(), width);
}

// The last documents stand in the last line, also when lines before it stay empty.
Lines getZaCo_lines(std::span<const RecordNumber> documents)
{
    constexpr std::size_t width = 50, spare = 3;
    Lines lines;
    std::string list;
    std::size_t taken = 0;
    for (; taken < documents.size() && list.size() < width; ++taken) {
        const std::string entry = entry_of(documents[taken]);
        if (list.size() + entry.size() - 1 > width) { // the comma needs no room
            if (lines.size() == spare)
                break;
            lines.push_back(closed(std::exchange(list, {}), true, width));
        }
        list += entry;
    }
    lines.resize(spare);
    lines.push_back(closed(list, taken == documents.size(), width));
    return lines;
}

}
