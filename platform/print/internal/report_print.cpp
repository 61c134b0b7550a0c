// The records of a list that the user has chosen, and the printed table of them.
#include "platform/print/internal/report_print.h"

#include "platform/console/dialog.h"
#include "platform/files/process.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/table.h"

#include <algorithm>
#include <map>

namespace dorva::report {

namespace {

// Without details every column is the record's own. Otherwise an explicit of_detail decides, and
// failing that whether the column's field lies in the details' table. The null test has to come
// first: value_or works out its argument even when of_detail is set, and that argument
// dereferences details.
bool is_detail(const Column& column, const Range* details)
{
    return details && column.of_detail.value_or(column.field && &column.field->table() == &details->table());
}

// Asks the tested columns of the record itself, or those of its details.
bool passes(const Parts& parts, const Choice& choice, const Range* details, bool of_detail)
{
    // Walks all columns of the list, printed or not, so a hidden column can still shut a record
    // out. The conditions are indexed like parts.columns and must be as many.
    for (std::size_t i = 0; i < parts.columns.size(); ++i) {
        const Column& column = parts.columns[i];
        const Condition& condition = choice.layout.conditions[i];
        if (condition && is_detail(column, details) == of_detail && !condition.holds(column.value()))
            return false;
    }
    return true;
}

// Sums Money apart from plain numbers, so amounts are not turned into double. Integers join the
// doubles; other values add nothing. The column's declared type decides which sum is handed back.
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
        // The order comes from layout.printed, but totalled is indexed by the place in
        // parts.columns: printed {3, 0} takes totalled[3], then totalled[0].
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
        // With detail columns every passing line is printed. When details are only tested, the
        // first passing line is enough and told ends the loop. When neither holds, as with null
        // details, next is not reached.
        while ((prints_details || (tests_details && !told)) && details->next()) {
            if (parts_.details_related)
                parts_.details_related();
            if (!passes(parts_, choice_, details, true))
                continue;
            take(true);
            add(values);
            // Later lines of the same record start empty, so its own values are printed and summed
            // once: an amount of 100 with three detail lines adds 100, not 300.
            values.assign(columns_.size(), {});
            told = true;
        }
        // A record without a passing detail still gets one line, unless details were tested: then
        // it has failed and is left out.
        if (!told && !tests_details)
            add(values);
    }

    bool empty() const { return rows_.empty(); }

    void print(PrintJob& job, const Lines& title)
    {
        // Sums widen the columns too, so they are made before the widths go to the frame: two
        // cells of 900 need three places, their sum 1800 needs four.
        std::vector<Lines> sum_rows;
        for (const auto& [unit, totals] : totals_)
            widen(sum_rows.emplace_back(sums(unit, totals)));
        std::vector<int> widths;
        for (const Printed& column : columns_)
            widths.push_back(static_cast<int>(column.width));
        const TableFrame frame{widths};

        job.title = title;
        job.numbered = true;
        // The 9 columns hold "Str. " and up to four digits, which PrintJob appends because
        // numbered is set. A table 80 wide with a title of 20 gets 80 - 20 - 9 = 51 spaces. The
        // comparison keeps the unsigned subtraction from wrapping.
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
        Lines closing{frame.rule()};
        for (const Lines& row : sum_rows) {
            Lines cells = aligned(row);
            std::ranges::transform(cells, cells.begin(), print::bold);
            closing.push_back(frame.row(cells) + (row.size() > columns_.size() ? " " + row.back() : ""));
        }
        if (!sum_rows.empty())
            job.lines(closing);
    }

private:
    struct Printed {
        const Column& described;
        bool totalled;
        // Reads described, so it must stay declared after it.
        std::size_t width = heading_width(described.heading);
    };

    // Three lines are enough for a heading.
    static std::size_t heading_width(const std::string& heading)
    {
        // A third of the length, rounded up, but not less than the longest word: "Numer faktury"
        // has 13 characters, giving 5, and its word of 7 makes the width 7.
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
        row.reserve(values.size());
        const std::string unit = parts_.unit ? parts_.unit() : "";
        for (std::size_t i = 0; i < values.size(); ++i) {
            row.push_back(columns_[i].described.shown(values[i]));
            // Empty values are skipped before try_emplace, so a unit gets a sum line only when a
            // totalled value was met in it.
            if (columns_[i].totalled && !std::holds_alternative<std::monostate>(values[i]))
                totals_.try_emplace(unit, columns_.size()).first->second[i].add(values[i]);
        }
        widen(row);
    }

    void widen(const Lines& row)
    {
        for (std::size_t i = 0; i < columns_.size(); ++i)
            columns_[i].width = std::max(columns_[i].width, row[i].size());
    }

    // The first column without a total names the line. When there is none, the unit is one more cell, for the margin.
    Lines sums(const std::string& unit, const std::vector<Total>& totals) const
    {
        Lines cells;
        std::string name = rtrim("Razem " + unit);
        for (std::size_t i = 0; i < columns_.size(); ++i) {
            const Column& column = columns_[i].described;
            // exchange hands out the name once and blanks afterwards. If every column is totalled,
            // the name is still there after the loop, which is how the need for the extra cell is
            // noticed.
            cells.push_back(columns_[i].totalled ? column.shown(totals[i].value(column)) : std::exchange(name, {}));
        }
        if (!name.empty() && !blank(unit))
            cells.push_back(unit);
        return cells;
    }

    std::vector<Lines> headings() const
    {
        std::vector<Lines> lines;
        for (std::size_t i = 0; i < columns_.size(); ++i) {
            const Lines parts = wrap(columns_[i].described.heading, columns_[i].width);
            // Headings folded into one and three lines give three lines here, the shorter one
            // blank below its first.
            lines.resize(std::max(lines.size(), parts.size()), Lines(columns_.size()));
            for (std::size_t line = 0; line < parts.size(); ++line)
                lines[line][i] = parts[line];
        }
        return lines;
    }

    Lines aligned(Lines cells) const
    {
        for (std::size_t i = 0; i < columns_.size(); ++i)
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

    // Held by reference, as are the columns in Printed, so both must outlive the table.
    const Parts& parts_;
    const Choice& choice_;
    std::vector<Printed> columns_;
    std::vector<Lines> rows_;
    std::map<std::string, std::vector<Total>> totals_; // by unit, then by column
};

std::string file_name(std::string_view title)
{
    std::string name = trim(title);
    // The dot goes as well, so a title like "Stan 1.5" is not taken for a name with an ending.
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
        // When printing, this happens before print_out is entered, so an interrupted reading
        // prints nothing.
        if (progress.interrupted())
            throw Stop{};
        if (!choice.marked.empty() && !choice.marked.contains(records.table().number()))
            continue;
        // Comes before the details are opened and the conditions tested, as both may read what it
        // positions.
        if (parts.related)
            parts.related();
        std::optional<Range> details;
        if (parts.details)
            details = parts.details();
        Range* const of_record = details ? &*details : nullptr;
        if (!passes(parts, choice, of_record, false) || (parts.only_with_details && details->empty()))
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
    // The result of each_record does not settle this: a visited record may have added no row when
    // its details failed their conditions.
    if (table.empty())
        return message(nothing_found);
    print_out({.file = file_name(title.front())}, [&](PrintJob& job) { table.print(job, title); });
}

}
