// Lists made by the user: in a dialog he picks the order, states conditions on columns, chooses the columns and their places,
// and saves such layouts. Then the list is printed with totals, or work is done on the selected records. A list is described
// once, as data:
//
//     Report report{".dok", {"Wykaz dokumento`w"_t, "P: " + p_nazwa_p()}};
//     report.order("Symbolu dok."_t, [] { return dokument.by_symbol.range(p_przds, p_zkld); });
//     report.column("Symbol dok."_t, dokument.dokument);
//     report.column("Kierunek dok."_t, dokument.oper_kier).labels({{"s", "Sprzedax`"_t}, {"z", "Zakup"_t}});
//     report.column("Ost. nr dok."_t, dokument.nr_dow_os).not_totalled();
//     report.print({"Symbol dok."_t, "Kierunek dok."_t});
#pragma once

#include "platform/print/value.h"
#include "platform/table/order.h"
#include "platform/text/text.h"

#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace dorva {

class Browse;
namespace report {
struct Column;
struct Parts;
}

class Report {
public:
    Report(std::string_view key, Lines title); // `key` names the saved layouts of this list
    ~Report();
    Report(const Report&) = delete;
    Report& operator=(const Report&) = delete;

    // The orders offered. The records are asked for when the list is made, so that temporary orders can be built then.
    void order(std::string_view name, std::function<Range()> records);

    using Labels = std::vector<std::pair<std::string, std::string>>; // a text's code, and what is shown for it
    class Column {
    public:
        Column& picture(std::string_view picture); // default: by the type of the value
        Column& labels(Labels labels);
        Column& not_totalled();             // numeric columns are totalled by default
        Column& of_detail(bool yes = true); // printed for each detail record, as their fields are by default
        Column& picker(std::function<std::optional<std::string>()> pick); // F2 in a condition

    private:
        friend class Report;
        explicit Column(report::Column& described) : described_{&described} {}
        report::Column* described_;
    };
    // A field, or a function called on the current records when the column is chosen or tested.
    template <class Value> Column column(std::string_view heading, Value&& value)
    {
        using Source = std::remove_cvref_t<Value>;
        if constexpr (std::derived_from<Source, Field>)
            return add(
                heading, [&value]() -> PrintValue { return value(); }, PrintValue{decltype(value()){}}, &value);
        else
            return add(heading, std::forward<Value>(value), PrintValue{std::invoke_result_t<Source>{}}, nullptr);
    }

    void list(std::function<void(Browse& records)> columns); // what the dialog shows of the records when the user marks some
    void related(std::function<void()> position);            // puts other cursors in place, before the record is tested and read
    void caption(std::function<std::string()> of_record);    // for the progress window
    void option(std::string_view name, std::function<void()> action); // a further choice in the dialog

    // Detail records printed below each main record; `related` positions further cursors for each of them.
    void details(std::function<Range()> records, std::function<void()> related = {});
    void only_with_details(); // a main record that has none is left out

    // Totals get a line for each value of `unit`, a currency for instance. It is asked for every printed line.
    void totals_by(std::function<std::string()> unit);

    // Runs the report's dialog. `columns` are printed, in this order, unless the user says otherwise; none: all. `ask_first` runs
    // when he has confirmed and may add to the title; false: nothing is printed. The dialog stays until he leaves it.
    void print(const Lines& columns = {}, std::function<bool(Lines& title)> ask_first = {});

    // Runs `work` each time the user confirms the dialog; `each` calls an action on every selected record. An action may delete
    // its record. Esc, or a Stop in an action, ends the work:
    //
    //     report.run([&](const Report::Each& each) {
    //         if (ask(options))
    //             print_out({}, [&](PrintJob& job) { each([&] { print_letter(job, options); }); });
    //     });
    using Each = std::function<void(const std::function<void()>& action)>;
    void run(const std::function<void(const Each& each)>& work);

private:
    Column add(std::string_view heading, std::function<PrintValue()> value, PrintValue type, const Field* field);
    std::unique_ptr<report::Parts> parts_;
};

}
