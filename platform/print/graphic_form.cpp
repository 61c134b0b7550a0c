#include "platform/print/graphic_form.h"

#include "platform/print/internal/output.h"
#include "platform/print/internal/pdf.h"
#include "platform/text/number.h"

#include <algorithm>

namespace dorva {

PrintValue& FormValues::operator[](int position)
{
    const auto place = static_cast<std::size_t>(position);
    values_.resize(std::max(values_.size(), place));
    return values_[place - 1];
}

const PrintValue& FormValues::operator[](int position) const
{
    static const PrintValue nothing;
    return position >= 1 && position <= count() ? values_[static_cast<std::size_t>(position) - 1] : nothing;
}

void FormValues::set_amount(int position, Money amount)
{
    (*this)[position] = whole(amount);
    if (amount < zero_zl && whole(amount) == 0)
        (*this)[position] = minus_zero;
    (*this)[position + 1] = hundredths(amount);
}

namespace {

constexpr double margin = 28, size = 9, label_size = 6;
constexpr double text_line = 11, label_line = 7.5, cell_bottom = 5.5; // heights in a cell
constexpr double heading = 46;
constexpr int columns = 4;
constexpr double column_width = (Pdf::short_side - 2 * margin) / columns;

std::size_t letters_in(int cell_columns, double letter_size = size)
{
    return static_cast<std::size_t>((cell_columns * column_width - 8) / (letter_size * Pdf::column));
}

std::string caption_of(const GraphicForm& form, int position)
{
    const auto found = form.captions.find(position);
    return found == form.captions.end() ? "" : found->second;
}

std::string in_groups(std::string number)
{
    const auto first_digit = number.find_first_of("0123456789");
    for (auto place = std::min(number.find('.'), number.size()); place > first_digit + 3;)
        number.insert(place -= 3, 1, ' ');
    return number;
}

std::string ticked_box(std::string_view text)
{
    const std::string box = trim(text.substr(1));
    return box.empty() ? "[ ]" : "[X] " + box;
}

std::string shown(const PrintValue& value, bool grouped)
{
    if (const auto* text = std::get_if<std::string>(&value))
        return text->starts_with('@') ? ticked_box(*text) : trim(*text);
    if (const auto* date = std::get_if<Date>(&value))
        return date->empty() ? "" : date->text();
    if (const auto* flag = std::get_if<bool>(&value))
        return *flag ? "Tak" : "Nie";
    return grouped ? in_groups(value_text(value)) : value_text(value);
}

struct Cell {
    int first_column, columns;
    Lines label, text;
    bool right;
};

struct Row {
    std::vector<Cell> cells;
    double height = 0;
};

// Each position gets as many columns as its value and its caption need, the last one of a row the rest of it.
std::vector<Row> laid_out(const GraphicForm& form)
{
    std::vector<Row> rows;
    int used = columns;
    for (int position = 1; position <= form.values.count(); ++position) {
        const PrintValue& value = form.values[position];
        const std::string text = shown(value, form.grouped);
        const std::string label = rtrim(std::to_string(position) + ". " + caption_of(form, position));
        int needed = 1;
        while (needed < columns && (text.size() > letters_in(needed) || label.size() > letters_in(needed, label_size)))
            ++needed;
        if (used + needed > columns) {
            if (!rows.empty())
                rows.back().cells.back().columns += columns - used;
            rows.emplace_back();
            used = 0;
        }
        Lines lines = wrap(text, letters_in(needed)), label_lines = wrap(label, letters_in(needed, label_size));
        Row& row = rows.back();
        row.height = std::max(row.height, label_line * static_cast<double>(label_lines.size()) + cell_bottom +
                                              text_line * static_cast<double>(std::max<std::size_t>(1, lines.size())));
        row.cells.push_back({used, needed, std::move(label_lines), std::move(lines), value_number(value).has_value()});
        used += needed;
    }
    if (!rows.empty())
        rows.back().cells.back().columns += columns - used;
    return rows;
}

// Where a page begins. Half of the first one is left for the form, whatever is fed.
double top_of(const GraphicForm& form, std::size_t page)
{
    constexpr double fed_line = 12;
    return margin + (page == 0 ? std::clamp(form.stationery.first_feed * fed_line, 0.0, Pdf::long_side / 2) : 0);
}

std::vector<std::vector<Row>> in_pages(const GraphicForm& form)
{
    std::vector<Row> rows = laid_out(form);
    std::vector<std::vector<Row>> pages(1);
    double y = top_of(form, 0) + heading;
    for (Row& row : rows) {
        if (y + row.height > Pdf::long_side - margin) {
            pages.emplace_back();
            y = margin + heading;
        }
        y += row.height;
        pages.back().push_back(std::move(row));
    }
    return pages;
}

void draw_box(Pdf& pdf, double left, double top, double right, double bottom)
{
    pdf.line(left, top, right, top);
    pdf.line(left, bottom, right, bottom);
    pdf.line(left, top, left, bottom);
    pdf.line(right, top, right, bottom);
}

void draw_heading(Pdf& pdf, const GraphicForm& form, std::size_t page, std::size_t pages)
{
    constexpr double right = Pdf::short_side - margin, code_size = 14;
    const double code_width = static_cast<double>(form.code.size()) * code_size * Pdf::column + 12;
    const auto room = static_cast<std::size_t>((right - margin - code_width - 10) / (11 * Pdf::column));
    const double top = top_of(form, page);
    double y = top + 12;
    for (const std::string& line : wrap(form.title, room)) {
        pdf.text(margin, y, line, Pdf::Font::bold, 11);
        y += 13;
    }
    draw_box(pdf, right - code_width, top, right, top + 20);
    pdf.text(right - code_width + 6, top + 15, form.code, Pdf::Font::bold_columns, code_size);
    if (pages > 1)
        pdf.text(right - code_width, top + 32, "Strona "_t + std::to_string(page + 1) + "/" + std::to_string(pages),
                 Pdf::Font::text, 8);
}

void draw_row(Pdf& pdf, const Row& row, double top)
{
    for (const Cell& cell : row.cells) {
        const double left = margin + cell.first_column * column_width, right = left + cell.columns * column_width;
        draw_box(pdf, left, top, right, top + row.height);
        double y = top;
        for (const std::string& line : cell.label)
            pdf.text(left + 2, y += label_line, line, Pdf::Font::text, label_size);
        for (const std::string& line : cell.text)
            pdf.text(cell.right ? right - 4 - static_cast<double>(line.size()) * size * Pdf::column : left + 4, y += text_line,
                     line, Pdf::Font::columns, size);
    }
}

Printout printout(const GraphicForm& form)
{
    const auto pages = std::make_shared<const std::vector<std::vector<Row>>>(in_pages(form));
    return {
        pages->size(),
        [form, pages](Pdf& pdf, std::size_t number) {
            const std::size_t page = number % pages->size(); // copies follow each other
            pdf.page();
            draw_heading(pdf, form, page, pages->size());
            double y = top_of(form, page) + heading;
            for (const Row& row : (*pages)[page]) {
                draw_row(pdf, row, y);
                y += row.height;
            }
        },
        [form] {
            Lines text{form.code + "  " + form.title, ""};
            std::ranges::move(listed_values(form), std::back_inserter(text));
            return std::vector<Lines>{text};
        },
    };
}

}

Lines listed_values(const GraphicForm& form)
{
    Lines lines;
    for (int position = 1; position <= form.values.count(); ++position) {
        const std::string caption = caption_of(form, position);
        lines.push_back(fit_right(std::to_string(position), 4) + ". " + (caption.empty() ? "" : caption + ": ") +
                        shown(form.values[position], form.grouped));
    }
    return lines;
}

bool print_form(const GraphicForm& form)
{
    const auto target = settled({.file = form.code});
    if (!target)
        return false;
    Printout pages = printout(form);
    if (target->device == PrintTarget::Device::printer)
        pages.pages *= static_cast<std::size_t>(std::max(1, form.copies));
    return deliver(pages, *target);
}

bool write_form(const GraphicForm& form, std::string_view path)
{
    Pdf pdf;
    const Printout pages = printout(form);
    for (std::size_t page = 0; page < pages.pages; ++page)
        pages.draw(pdf, page);
    return pdf.save(path);
}

void USTAL_PUNKT(std::string_view code, std::string_view title, const Stationery& stationery)
{
    GraphicForm sample{.code = std::string{code}, .title = std::string{title}, .stationery = stationery};
    const auto add = [&](Text caption, const std::string& value) {
        const int position = sample.values.count() + 1;
        sample.captions[position] = caption;
        sample.values[position] = value;
    };
    add("Punkt odniesienia"_t, "+");
    if (stationery.page_length > 0)
        add("Dl`ugos`c` strony"_t, str(stationery.page_length) + (stationery.in_inches ? " cali" : " linii"));
    if (stationery.first_feed > 0)
        add("Wysuw na pierwszej stronie"_t, str(stationery.first_feed) + " linii");
    if (!stationery.configuration.empty())
        add("Plik konfiguracyjny"_t, stationery.configuration);
    print_form(sample);
}

}
