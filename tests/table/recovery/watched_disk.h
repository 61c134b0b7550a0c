// Stands between the tables, SQLite included, and the system's calls that write and flush, so that a test can watch them,
// make them fail, or end the process in the middle of a change.
#pragma once

#include <cerrno>
#include <filesystem>
#include <functional>
#include <string>

#include <sys/syscall.h>
#include <sys/uio.h>
#include <unistd.h>

namespace dorva::test {

struct DiskCall {
    enum class Kind { write, write_through, flush };
    Kind kind;
    int descriptor;
    std::size_t offset = 0, size = 0;

    std::filesystem::path path() const { return std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor)); }
};

struct WatchedDisk {
    std::function<bool(const DiskCall&)> admits; // false: the disk is full
    std::function<void(const DiskCall&)> has_done;

    template <class... Arguments> long pass(const DiskCall& call, long number, Arguments... arguments)
    {
        if (admits && !admits(call)) {
            errno = ENOSPC;
            return -1;
        }
        const long outcome = ::syscall(number, call.descriptor, arguments...);
        if (has_done && outcome >= 0)
            has_done(call);
        return outcome;
    }
};

inline WatchedDisk& disk = *new WatchedDisk; // tables are closed after the end of main() too

extern "C" {

[[gnu::used]] inline ssize_t pwrite(int descriptor, const void* bytes, size_t size, off_t offset)
{
    return disk.pass({DiskCall::Kind::write, descriptor}, SYS_pwrite64, bytes, size, offset);
}

[[gnu::used]] inline ssize_t pwrite64(int descriptor, const void* bytes, size_t size, off64_t offset)
{
    return disk.pass({DiskCall::Kind::write, descriptor}, SYS_pwrite64, bytes, size, offset);
}

[[gnu::used]] inline ssize_t pwritev2(int descriptor, const iovec* parts, int count, off_t offset, int flags)
{
    DiskCall call{flags & RWF_DSYNC ? DiskCall::Kind::write_through : DiskCall::Kind::write, descriptor,
                  static_cast<std::size_t>(offset)};
    for (int i = 0; i < count; ++i)
        call.size += parts[i].iov_len;
    return disk.pass(call, SYS_pwritev2, parts, count, offset, 0L, flags);
}

[[gnu::used]] inline int ftruncate(int descriptor, off_t size) noexcept
{
    return static_cast<int>(disk.pass({DiskCall::Kind::write, descriptor}, SYS_ftruncate, size));
}

[[gnu::used]] inline int fsync(int descriptor)
{
    return static_cast<int>(disk.pass({DiskCall::Kind::flush, descriptor}, SYS_fsync));
}

[[gnu::used]] inline int fdatasync(int descriptor)
{
    return static_cast<int>(disk.pass({DiskCall::Kind::flush, descriptor}, SYS_fdatasync));
}
}

}
