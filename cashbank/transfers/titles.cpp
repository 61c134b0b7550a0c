#include "cashbank/transfers/titles.h"

#include "tables/rozrach.h"

namespace dorva {

namespace {

// Adds "Fa -12,Fa -13" to the last line. A document that would make it longer than `width` first moves it to the next of the
// `spare` lines before it, when there are such. Dots stand for the documents that find no room.
Lines listed(std::span<const RecordNumber> documents, std::string last, std::size_t width, std::size_t spare)
{
    Lines lines;
    table::Rozrach document;
    std::size_t taken = 0;
    for (; taken < documents.size() && last.size() < width; ++taken) {
        document.go(documents[taken]);
        const std::string name = document.dokument() + "-" + trim(document.nr_dowodu());
        if (spare > 0 && last.size() + name.size() > width) {
            if (lines.size() == spare)
                break;
            lines.push_back(first(last, last.size() - 1));
            last.clear();
        }
        last += name + ",";
    }
    if (last.ends_with(','))
        last.pop_back();
    lines.resize(spare);
    lines.push_back(taken < documents.size() ? first(last, width - 3) + "..." : last);
    return lines;
}

}

std::string getZaCo(std::span<const RecordNumber> documents)
{
    return listed(documents, "Zapl`ata:"_t, 60, 0).back();
}

Lines getZaCo_lines(std::span<const RecordNumber> documents)
{
    return listed(documents, "", 50, 3);
}

}
