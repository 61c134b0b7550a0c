// Lists made by the user: he picks order, conditions and columns in a dialog, saves such layouts, and prints the list
// with totals, or runs an action on every selected record. A list is described once, as data:
//
//     Report report{".dok", {"Wykaz dokumento`w"_t, "P: " + p_nazwa_p()}};
//     report.order("Symbolu dok."_t, [] { return dokument.by_symbol.range(p_przds, p_zkld); });
//     report.column("Symbol dok."_t, dokument.dokument).chosen();
//     report.column("Kierunek dok."_t, dokument.oper_kier).labels({{"s", "Sprzedax`"_t}, {"z", "Zakup"_t}});
//     report.column("Ost. nr dok."_t, dokument.nr_dow_os).not_totalled();
//     report.print();
#pragma once

#include "platform/console/screen.h"
#include "platform/table/order.h"
#include "platform/text/text.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace dorva {

class Report {
public:
    Report(std::string_view key, Lines title); // `key` names the saved layouts of this list
    ~Report();
    Report(const Report&) = delete;
    Report& operator=(const Report&) = delete;

    // The orders offered; the records are asked for when the user has picked one, so that temporary orders can be built then.
    void order(std::string_view name, std::function<Range()> records);

    using Labels = std::vector<std::pair<std::string, std::string>>; // code and label
    class Column {
    public:
        Column& width(int characters, int decimals = 0); // default: the field's
        Column& picture(std::string_view picture);
        Column& labels(Labels labels);
        Column& not_totalled();
        Column& chosen();                                                 // printed unless the user says otherwise
        Column& of_detail();                                              // a value of the detail record, line by line
        Column& picker(std::function<std::optional<std::string>()> pick); // for a value in a condition

    private:
        friend class Report;
        struct State;
        State* state_ = nullptr;
    };
    // A field, or a function computed on the current records when the column is chosen or tested.
    template <class Value> Column& column(std::string_view heading, Value&& value);

    void listed(std::string_view heading, std::function<std::string()> value); // columns of the on-screen list of records
    void before_record(std::function<void()> action);                          // once per record, before conditions and columns
    void details(std::function<Range()> records);                              // of the current record
    void before_run(std::function<bool()> action); // once, after the dialog; false ends the run with nothing printed
    void after_run(std::function<void()> action);
    void caption(std::function<std::string()> of_record);             // for the progress window
    void option(std::string_view name, std::function<void()> action); // a further button of the dialog
    void extra_title(std::string_view line);                          // for one run

    void print();                                // GENERUJ
    void for_each(std::function<bool()> action); // GEN: on every selected record; false ends the walk. The dialog stays open.

private:
    struct State;
    std::unique_ptr<State> state_;
};

}
