/*
 * Gathers the description of a list in report::Parts and hands it to the dialog together with a
 * choice, from which records are then printed or worked on. The describing calls come first: print
 * and run build their first layout from what is known by then, and the walk through the records
 * needs at least one order. Callbacks given while describing are only stored here and run later,
 * so whatever they refer to must live until then.
 */
#include "platform/print/report.h"

#include "platform/console/dialog.h"
#include "platform/print/internal/report_dialog.h"
#include "platform/print/internal/report_layouts.h"
#include "platform/print/internal/report_parts.h"
#include "platform/print/internal/report_print.h"

namespace dorva {

Report::Report(std::string_view key, Lines title)
    : parts_{std::make_unique<report::Parts>(report::Parts{std::string{key}, std::move(title)})}
{
}

Report::~Report() = default;

void Report::order(std::string_view name, std::function<Range()> records)
{
    parts_->orders.push_back({std::string{name}, std::move(records)});
}

Report::Column Report::add(std::string_view heading, std::function<PrintValue()> value, PrintValue type, const Field* field)
{
    report::Column column{std::string{heading}, std::move(value), std::move(type), field};
    column.totalled = column.is_number();
    // The columns lie in a deque, so the returned handle stays good while more are added.
    return Column{parts_->columns.emplace_back(std::move(column))};
}

Report::Column& Report::Column::picture(std::string_view picture)
{
    described_->picture = picture;
    return *this;
}

Report::Column& Report::Column::labels(Labels labels)
{
    described_->labels = std::move(labels);
    return *this;
}

Report::Column& Report::Column::not_totalled()
{
    described_->totalled = false;
    return *this;
}

Report::Column& Report::Column::of_detail(bool yes)
{
    // Set either way, this outweighs the table of the field.
    described_->of_detail = yes;
    return *this;
}

Report::Column& Report::Column::picker(std::function<std::optional<std::string>()> pick)
{
    described_->pick = std::move(pick);
    return *this;
}

void Report::list(std::function<void(Browse& records)> columns)
{
    parts_->list = std::move(columns);
}

void Report::related(std::function<void()> position)
{
    parts_->related = std::move(position);
}

// Runs before related has been called for the record, so it may rely only on the record itself.
void Report::caption(std::function<std::string()> of_record)
{
    parts_->caption = std::move(of_record);
}

void Report::option(std::string_view name, std::function<void()> action)
{
    parts_->options.push_back({std::string{name}, std::move(action)});
}

void Report::details(std::function<Range()> records, std::function<void()> related)
{
    parts_->details = std::move(records);
    parts_->details_related = std::move(related);
}

void Report::only_with_details()
{
    parts_->only_with_details = true;
}

// Asked once for each stored row; each different text with something to total gets its own sum
// line.
void Report::totals_by(std::function<std::string()> unit)
{
    parts_->unit = std::move(unit);
}

void Report::print(const Lines& columns, std::function<bool(Lines& title)> ask_first)
{
    report::Choice choice{report::first_layout(*parts_, columns)};
    report::dialog(*parts_, choice, report::Purpose::print, [&] {
        // A fresh copy each time, so what ask_first changes in it does not stay in the report.
        Lines title = parts_->title;
        if (!ask_first || ask_first(title))
            report::print(*parts_, choice, title);
    });
}

void Report::run(const std::function<void(const Each& each)>& work)
{
    report::Choice choice{report::first_layout(*parts_, {})};
    report::dialog(*parts_, choice, report::Purpose::work, [&] {
        work([&](const std::function<void()>& action) {
            // Stop leaves here before the marks are cleared, so an interrupted run keeps them.
            if (!report::each_record(*parts_, choice, [&](Range*) { action(); }))
                message(report::nothing_found);
            choice.marked.clear(); // the next run is for other records
        });
    });
}

}
