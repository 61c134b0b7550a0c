// A list whose columns each bring an order. Each remembers the selection that the user has made in it.
#pragma once

#include "platform/console/screen.h"

#include <optional>
#include <vector>

namespace dorva {

class ColumnOrders {
public:
    explicit ColumnOrders(Browse& list) : list_{list} {}

    // The first column added is the one that restart() goes to.
    void add(Browse::Column& column, std::string caption, std::function<Range()> records)
    {
        column.entered([this, place = orders_.size()] { show(place); });
        orders_.push_back({std::move(caption), std::move(records)});
    }

    // Back to the first column, without selections.
    void restart()
    {
        for (Ordered& order : orders_)
            order.selection.clear();
        current_.reset();
        list_.go_to_column(0);
    }

    // The same without leaving the column.
    void forget_selections()
    {
        for (Ordered& order : orders_)
            order.selection.clear();
        list_.select("");
    }

private:
    struct Ordered {
        std::string caption;
        std::function<Range()> records;
        std::string selection{};
    };

    void show(std::size_t place)
    {
        if (current_)
            orders_[*current_].selection = list_.selected();
        current_ = place;
        const Ordered& order = orders_[place];
        list_.show(order.records(), order.caption);
        if (!order.selection.empty())
            list_.select(order.selection);
    }

    Browse& list_;
    std::vector<Ordered> orders_;
    std::optional<std::size_t> current_;
};

}
