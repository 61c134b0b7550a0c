/*
 * Follows how reads move through a file and, once they have run forward long enough, serves them
 * from a block in memory; after a false result the target is untouched.
 */
#include "platform/table/internal/read_ahead.h"

#include <algorithm>
#include <cstring>

namespace dorva::detail {

// A block is no longer than the run that has earned it, so little is read in vain.
bool ReadAhead::read(const DiskFile& file, std::uint64_t offset, char* target, std::size_t length)
{
    constexpr std::uint64_t records_passed_over = 4, shortest_run = 64, largest_block = 128 << 10;
    const std::uint64_t end = offset + length;
    if (run_end_ == 0 || end < run_end_ || offset > run_end_ + records_passed_over * length)
        run_begin_ = offset;
    run_end_ = end;

    if (offset < begin_ || end > end_) {
        // With records of 100 bytes read in turn from offset 0, the first 64 reads return false;
        // the next, at 6400, fetches a block of up to 6400 bytes.
        const std::uint64_t run = offset - run_begin_;
        if (run < shortest_run * length)
            return false;
        begin_ = end_ = offset;
        block_.resize(std::min(run, largest_block));
        end_ += file.read(offset, block_.data(), block_.size());
        if (end > end_)
            return false;
    }
    std::memcpy(target, block_.data() + (offset - begin_), length);
    return true;
}

}
