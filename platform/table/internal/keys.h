// Keys of installed orders, from records and from sought values: texts of fixed width.
#pragma once

#include "platform/table/internal/shape.h"

#include <span>
#include <string>
#include <string_view>

namespace dorva::detail {

std::string key_of(const TableShape& table, const OrderShape& order, std::string_view record);
// Whether the records have the same key as far as can be told without computing it.
bool same_key(const TableShape& table, const OrderShape& order, std::string_view a, std::string_view b);
std::string key_beginning(const TableShape& table, const OrderShape& order, std::span<const KeyValue> parts);

}
