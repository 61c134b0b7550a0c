// The records of a list that the user has chosen, and the printed table of them.
#include "platform/print/internal/report_parts.h"

#include "platform/console/dialog.h"
#include "platform/files/process.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/table.h"

#include <algorithm>

namespace dorva::report {

namespace {

bool is_detail(const Column& column, const Range* details)
{
    return details && column.of_detail.value_or(column.field && &column.field->table() == &details->table());
}

// Asks the tested columns of the record itself, or those of its details.
bool passes(const Parts& parts, const Choice& choice, const Range* details, bool of_detail)
{
    for (std::size_t i = 0; i < parts.columns.size(); ++i) {
        const Column& column = parts.columns[i];
        const Condition& condition = choice.layout.conditions[i];
        if (condition && is_detail(column, details) == of_detail && !condition.holds(column.value()))
            return false;
    }
    return true;
}

class Total {
public:
    void add(const PrintValue& value)
    {
        if (const auto* amount = std::get_if<Money>(&value))
            amount_ += *amount;
        else if (const auto* number = std::get_if<double>(&value))
            number_ += *number;
        else if (const auto* count = std::get_if<int>(&value))
            number_ += *count;
    }
    PrintValue value(const Column& column) const
    {
        return std::holds_alternative<Money>(column.type) ? PrintValue{amount_} : PrintValue{number_};
    }

private:
    Money amount_;
    double number_ = 0;
};

// Read whole before it is printed, so that every column is only as wide as what stands in it.
class ListTable {
public:
    ListTable(const Parts& parts, const Choice& choice) : parts_{parts}, choice_{choice}
    {
        for (const std::size_t place : choice.layout.printed)
            columns_.push_back({parts.columns[place], choice.layout.totalled[place]});
    }

    // The values of a record stand once, those of its details line by line.
    void read(Range* details)
    {
        std::vector<PrintValue> values(columns_.size());
        const auto take = [&](bool of_detail) {
            for (std::size_t i = 0; i < columns_.size(); ++i)
                if (is_detail(columns_[i].described, details) == of_detail)
                    values[i] = columns_[i].described.value();
        };
        take(false);
        const bool prints_details =
            std::ranges::any_of(columns_, [&](const Printed& column) { return is_detail(column.described, details); });
        const bool tests_details = this->tests_details(details);
        bool told = false;
        while ((prints_details || (tests_details && !told)) && details->next()) {
            if (parts_.details_related)
                parts_.details_related();
            if (!passes(parts_, choice_, details, true))
                continue;
            take(true);
            add(values);
            values.assign(columns_.size(), {});
            told = true;
        }
        if (!told && !tests_details)
            add(values);
    }

    bool empty() const { return rows_.empty(); }

    void print(PrintJob& job, const Lines& title)
    {
        const bool has_totals = std::ranges::any_of(columns_, &Printed::totalled);
        const Lines sums = has_totals ? this->sums() : Lines(columns_.size());
        std::vector<int> widths;
        for (std::size_t i = 0; i < columns_.size(); ++i) {
            columns_[i].width = std::max(columns_[i].width, sums[i].size());
            widths.push_back(static_cast<int>(columns_[i].width));
        }
        const TableFrame frame{widths};

        job.title = title;
        job.numbered = true;
        const std::size_t width = frame.top().size(), used = title.front().size(), page_number = 9;
        const std::size_t gap = width > used + page_number ? width - used - page_number : 2;
        job.title.front() = print::bold(title.front()) + std::string(gap, ' ') + "Str. ";
        for (std::string& line : wrap(conditions(), std::max<std::size_t>(width, 60)))
            job.title.push_back(std::move(line));
        job.title.push_back(frame.top());
        for (const Lines& line : headings())
            job.title.push_back(frame.row(aligned(line)));
        job.title.push_back(frame.rule());
        job.footer = {frame.bottom(), closing_line()};

        for (const Lines& row : rows_)
            job.line(frame.row(aligned(row)));
        if (has_totals) {
            Lines cells = aligned(sums);
            std::ranges::transform(cells, cells.begin(), print::bold);
            job.lines({frame.rule(), frame.row(cells)});
        }
    }

private:
    struct Printed {
        const Column& described;
        bool totalled;
        std::size_t width = heading_width(described.heading);
        Total total{};
    };

    // Three lines are enough for a heading.
    static std::size_t heading_width(const std::string& heading)
    {
        std::size_t width = (heading.size() + 2) / 3;
        for (const std::string& word : split(heading, " "))
            width = std::max(width, word.size());
        return width;
    }

    bool tests_details(const Range* details) const
    {
        for (std::size_t i = 0; i < parts_.columns.size(); ++i)
            if (choice_.layout.conditions[i] && is_detail(parts_.columns[i], details))
                return true;
        return false;
    }

    void add(const std::vector<PrintValue>& values)
    {
        Lines& row = rows_.emplace_back();
        for (std::size_t i = 0; i < values.size(); ++i) {
            Printed& column = columns_[i];
            row.push_back(column.described.shown(values[i]));
            column.width = std::max(column.width, row.back().size());
            if (column.totalled)
                column.total.add(values[i]);
        }
    }

    Lines sums() const
    {
        Lines cells;
        Text name = "Razem"_t;
        for (const Printed& column : columns_)
            cells.push_back(column.totalled ? column.described.shown(column.total.value(column.described))
                                            : std::string{std::exchange(name, {})});
        return cells;
    }

    std::vector<Lines> headings() const
    {
        std::vector<Lines> lines;
        for (std::size_t i = 0; i < columns_.size(); ++i) {
            const Lines parts = wrap(columns_[i].described.heading, columns_[i].width);
            lines.resize(std::max(lines.size(), parts.size()), Lines(columns_.size()));
            for (std::size_t line = 0; line < parts.size(); ++line)
                lines[line][i] = parts[line];
        }
        return lines;
    }

    Lines aligned(Lines cells) const
    {
        for (std::size_t i = 0; i < cells.size(); ++i)
            if (columns_[i].described.is_number())
                cells[i] = fit_right(cells[i], columns_[i].width);
        return cells;
    }

    std::string conditions() const
    {
        Lines told;
        for (std::size_t i = 0; i < parts_.columns.size(); ++i)
            if (const Condition& condition = choice_.layout.conditions[i])
                told.push_back(parts_.columns[i].heading + " " + condition.told(parts_.columns[i]));
        return told.empty() ? "" : "Warunki: " + join(told, "; ");
    }

    const Parts& parts_;
    const Choice& choice_;
    std::vector<Printed> columns_;
    std::vector<Lines> rows_;
};

std::string file_name(std::string_view title)
{
    std::string name = trim(title);
    std::erase_if(name, [](char letter) { return std::string_view{"\\/:*?\"<>|."}.find(letter) != std::string_view::npos; });
    return name;
}

}

bool each_record(const Parts& parts, const Choice& choice, const std::function<void(Range* details)>& visit)
{
    Range records = parts.orders[choice.layout.order].records();
    const std::size_t total = records.count();
    bool any = false;
    Progress progress{parts.title.front()};
    for (std::size_t done = 0; records.next(); ++done) {
        progress.show(done, total, parts.caption ? parts.caption() : "");
        if (progress.interrupted())
            throw Stop{};
        if (!choice.marked.empty() && !choice.marked.contains(records.table().number()))
            continue;
        if (parts.related)
            parts.related();
        std::optional<Range> details;
        if (parts.details)
            details = parts.details();
        Range* const of_record = details ? &*details : nullptr;
        if (!passes(parts, choice, of_record, false))
            continue;
        visit(of_record);
        any = true;
    }
    return any;
}

void print(const Parts& parts, const Choice& choice, const Lines& title)
{
    ListTable table{parts, choice};
    each_record(parts, choice, [&](Range* details) { table.read(details); });
    if (table.empty())
        return message(nothing_found);
    print_out({.file = file_name(title.front())}, [&](PrintJob& job) { table.print(job, title); });
}

}
