// Whoever reads a table record after record gets them from the file in blocks, which is quicker than to bring each of its
// pages into memory. A block is as old as its reading: its owner calls forget() whenever newer records must be seen.
#pragma once

#include "platform/table/internal/disk_file.h"

#include <cstdint>
#include <string>

namespace dorva::detail {

class ReadAhead {
public:
    // False when the record is not worth a block, or is not in the file.
    bool read(const DiskFile& file, std::uint64_t offset, char* target, std::size_t length);
    void forget() { begin_ = end_ = run_begin_ = run_end_ = 0; }

private:
    std::string block_;
    std::uint64_t begin_ = 0, end_ = 0;         // of the block, in the file
    std::uint64_t run_begin_ = 0, run_end_ = 0; // of the latest reads that went on from one another
};

}
