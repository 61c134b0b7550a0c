// Where the locks of a table lie in its file, and how long a refused one is tried.
#pragma once

#include "platform/table/transaction.h"

#include <chrono>
#include <cstdint>
#include <functional>
#include <string>

namespace dorva::detail {

// Far behind any record, where other dBase programs lock too: a byte for new records, then one for each record.
constexpr std::uint64_t record_locks = 1'000'000'000, record_lock_count = 1'000'000'000;
// Laid out like them. The reservation of a table takes all bytes.
constexpr std::uint64_t reservations = 3'000'000'000;
constexpr std::uint64_t use_lock = 2'000'000'001,
                        index_lock = 2'000'000'002; // shared by all who have the table or its orders open

// How long another station may be expected to keep a lock: for one change, or for flushing tables or building an index.
constexpr std::chrono::milliseconds short_moment{250}, long_moment{2500};

// Repeats an attempt at a lock for a moment; after that the user decides, unless the refusal is to be silent.
bool insist(const std::function<bool()>& attempt, const std::string& what, Refused refused,
            std::chrono::milliseconds moment = short_moment);

}
