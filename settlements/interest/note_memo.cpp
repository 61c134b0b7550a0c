/*
 * Writes the documents of an interest note into its memo as text in fixed columns and reads them
 * back. Each memo_of() has its reader, lines_in() for the sums and daj_czastki() for the parts.
 * daj_czastki() decides which form a memo has, and lines_in() and renamed_in() ask it first. A
 * change of widths or bars therefore concerns the writer, the reader and has_separator() together,
 * and memos already stored must stay readable.
 */
#include "settlements/interest/note_memo.h"

#include "platform/text/number.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr Text bar{"\xB3", 1}, line_end = "\r\n"_t, part_mark = "^^^"_t;
constexpr std::size_t symbol_width = 3, number_width = 50, contractor_width = 6, date_width = 8, line_fields = 7;
constexpr int amount_width = 15, days_width = 5;

// Takes fields of fixed widths off the front of a text.
struct Fields {
    std::string_view rest;

    // Moves on by what was really taken, so at the end of a text the field is short and `rest`
    // becomes empty.
    std::string text(std::size_t width)
    {
        std::string taken = first(rest, width);
        rest.remove_prefix(taken.size());
        return taken;
    }
    double number(int width) { return number_from(text(static_cast<std::size_t>(width))); }
    Date date() { return Date::from_key(text(date_width)); }
};

std::string text_of(const InterestPart& part)
{
    const auto& rate = part.next_rate;
    // A change of rate puts its percentage and kind into the columns of a correction's symbol and
    // number, so both sorts of part have one width.
    return part_mark + part.end.day.key() + str(part.end.kwota, amount_width, 2) + str(part.days, days_width) +
           str(part.odsetki, amount_width, 2) + fit(rate ? str(rate->procent) : part.end.dokument, symbol_width) +
           fit(rate ? str(rate->rodz_proc) : part.end.nr_dowodu, number_width) + part.end.data_dok.key();
}

// Older notes have parts without marks, which name no correction.
constexpr std::size_t old_width = 43, marked_width = 104;

InterestParts parts_in(std::string_view text)
{
    const bool marked = text.starts_with(part_mark);
    const std::string unmarked = replaced(std::string{text}, part_mark, "");
    InterestParts parts;
    // A tail shorter than a whole part is dropped. The marks are gone by now: 43 is 8 + 15 + 5 +
    // 15, and 104 adds 3 + 50 + 8.
    for (Fields fields{unmarked}; fields.rest.size() >= (marked ? marked_width : old_width);) {
        // The braces guarantee evaluation from left to right, which matters because each call
        // takes the next field off the text.
        InterestPart part{{fields.date(), round2(fields.number(amount_width))},
                          static_cast<int>(fields.number(days_width)),
                          fields.number(amount_width)};
        if (marked) {
            part.end.dokument = fields.text(symbol_width);
            part.end.nr_dowodu = fields.text(number_width);
            part.end.data_dok = fields.date();
        }
        parts.push_back(part);
    }
    return parts;
}

// Whether the line has a bar outside the columns in which a line of parts keeps the numbers of documents.
bool has_separator(std::string_view line)
{
    Fields fields{line};
    // Skips the name. In a line of sums the first bar stands at offset 1 + 3 + 1 + 50 + 1 = 56,
    // within the six columns from 53 that are read next, so it is found there.
    fields.text(symbol_width + number_width);
    std::string others = fields.text(contractor_width);
    while (fields.rest.starts_with(part_mark)) {
        others += fields.text(part_mark.size() + old_width + symbol_width);
        fields.text(number_width);
        others += fields.text(date_width);
    }
    return others.append(fields.rest).find_first_of("|" + bar) != others.npos;
}

// The first field is the document's name; older notes have it narrower.
Lines fields_of(const std::string& line)
{
    constexpr std::size_t name_width = symbol_width + number_width + 2;
    // Cutting the name off first keeps a bar in the number from shifting the fields. The blank
    // before the first bar then counts as field 0, so dates and amounts have the same indexes as
    // after a split of the whole line.
    const Lines behind_name = split(part(line, name_width), bar);
    return behind_name.size() >= line_fields ? behind_name : split(line, bar);
}

}

// Relies on the earliest part being first: one that ends on 31 May after 10 days gives 21 May.
Date DocumentParts::due() const
{
    return parts.empty() ? Date{} : parts.front().end.day - parts.front().days;
}

Money DocumentParts::interest() const
{
    Money sum;
    for (const InterestPart& part : parts)
        sum += round2(part.odsetki);
    return sum;
}

int DocumentParts::days() const
{
    int sum = 0;
    for (const InterestPart& part : parts)
        sum += part.days;
    return sum;
}

std::string memo_of(const NoteLines& lines)
{
    std::string memo;
    for (const NoteLine& line : lines)
        memo += " " +
                join({fit(line.dokument, symbol_width) + " " + fit(line.nr_dowodu, number_width), line.data_dok.text(),
                      line.data_plat.text(), transform(line.wartosc), transform(line.unpaid), transform(line.odsetki)},
                     " " + bar + " ") +
                " " + bar + str(line.days, days_width) + line_end;
    return memo;
}

std::string memo_of(const NoteParts& documents)
{
    std::string memo;
    for (const DocumentParts& document : documents) {
        memo += fit(document.dokument, symbol_width) + fit(document.nr_dowodu, number_width) +
                fit(document.kontrahent, contractor_width);
        for (const InterestPart& part : document.parts)
            memo += text_of(part);
        memo += line_end;
    }
    return memo;
}

NoteLines lines_in(std::string_view memo)
{
    NoteLines lines;
    if (!daj_czastki(memo).empty())
        return lines;
    for (const std::string& line : split(memo, line_end)) {
        const Lines fields = fields_of(line);
        if (fields.size() < line_fields)
            continue;
        const auto date = [&](std::size_t field) { return Date::from_text(trim(fields[field])); };
        const auto amount = [&](std::size_t field) { return round2(number_from(replaced(fields[field], " ", ""))); };
        lines.push_back({part(line, 1, symbol_width), part(line, symbol_width + 2, number_width), date(1), date(2), amount(3),
                         amount(4), amount(5), static_cast<int>(number_from(fields[6]))});
    }
    if (!lines.empty())
        lines.back().ended = rtrim(memo).ends_with(line_end);
    return lines;
}

NoteParts daj_czastki(std::string_view memo)
{
    constexpr std::size_t shortest_line = 77;
    const auto end = memo.rfind(line_end);
    // One line with a bar outside the numbers rejects the whole memo. Text behind the last line
    // break is left out below.
    if (end == memo.npos || std::ranges::any_of(split(memo, line_end), has_separator))
        return {};
    NoteParts documents;
    for (const std::string& line : split(memo.substr(0, end), line_end))
        if (Fields fields{line}; line.size() >= shortest_line)
            documents.push_back(
                {fields.text(symbol_width), fields.text(number_width), fields.text(contractor_width), parts_in(fields.rest)});
    return documents;
}

std::string renamed_in(std::string memo, const NoteLine& document, const NoteLine& renamed)
{
    const std::string gap = daj_czastki(memo).empty() ? " " : "";
    // Both names come out equally wide, so replacing one with the other leaves the columns behind
    // it in place.
    const auto name_of = [&](const NoteLine& named) {
        return gap + fit(named.dokument, symbol_width) + gap + fit(named.nr_dowodu, number_width);
    };
    const std::string name = name_of(document);
    const auto is_its_line = [&](const std::string& line) {
        // split() took the line break off, and daj_czastki() gives nothing for a text without one.
        return line.starts_with(name) &&
               (std::ranges::count(lines_in(line + line_end), document.data_plat, &NoteLine::data_plat) > 0 ||
                std::ranges::count(daj_czastki(line + line_end), document.data_plat, &DocumentParts::due) > 0);
    };
    const Lines lines = split(memo, line_end);
    const auto own = std::ranges::find_if(lines, is_its_line);
    return own == lines.end() ? memo : memo.replace(memo.find(*own), name.size(), name_of(renamed));
}

}
