// Titles that name the documents which a payment pays.
#pragma once

#include "platform/table/order.h"
#include "platform/text/text.h"

#include <optional>
#include <span>
#include <string>

namespace dorva {

// `documents` are records of ROZRACH.
std::string getZaCo(std::span<const RecordNumber> documents);                        // one line, for a cash or bank document
Lines getZaCo_lines(std::span<const RecordNumber> documents, std::size_t count = 4); // so many lines, for a transfer

// A list such as "Fz -12,Fz -13", whole or else as many of its first documents as there is room for, with dots for the rest.
// One of `separators` stands between two documents. Nothing when there is no room even for the first.
std::optional<std::string> cut_between_documents(const std::string& list, std::string_view separators,
                                                 const std::function<bool(const std::string&)>& has_room);

// The same in one line. Where the first document is too long, it loses its symbol, and only then the end of its number.
std::string documents_within(const std::string& list, std::size_t width);

}
