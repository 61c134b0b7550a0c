/*
 * Wraps one file descriptor for reading, writing, flushing and locking. Reads and writes name
 * their offset, so they do not depend on a file position. A failed system call mostly ends in
 * refuse(), which takes the reason from errno: nothing that could change errno may come between
 * the two. A lock held by a stranger is not an error but an answer of false.
 */
#include "platform/table/internal/disk_file.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/text/text.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <utility>

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <sys/uio.h>
#include <unistd.h>

namespace dorva::detail {

std::string reason(int error)
{
    switch (error) {
    case ENOENT:
    case ENOTDIR:
        return "brak pliku"_t;
    case EACCES:
    case EPERM:
        return "brak uprawnien`"_t;
    case EROFS:
        return "dysk jest zabezpieczony przed zapisem"_t;
    case ENOSPC:
    case EDQUOT:
        return "brak miejsca na dysku"_t;
    case EMFILE:
    case ENFILE:
        return "zbyt wiele otwartych pliko`w"_t;
    case EFBIG:
        return "przekroczony dozwolony rozmiar pliku"_t;
    case ELOOP:
        return "plik jest dowia`zaniem symbolicznym"_t;
    default:
        return "bl`a`d systemu nr "_t + std::to_string(error);
    }
}

void refuse(const std::string& what, const std::string& path)
{
    throw TableError{what + " " + from_utf8(path) + ": " + reason(errno) + "."};
}

// No system call has failed here, so errno is not asked.
void refuse_replaced(const std::string& path)
{
    throw TableError{"Plik "_t + from_utf8(path) + " zostal` podmieniony lub usunie`ty w czasie pracy programu. "_t +
                     "Zapis nie jest mox`liwy: trzeba zakon`czyc` program i uruchomic` go ponownie."_t};
}

std::int64_t nanoseconds_now()
{
    return std::chrono::nanoseconds{std::chrono::system_clock::now().time_since_epoch()}.count();
}

// O_NOFOLLOW makes a symbolic link fail with ELOOP. Opening is tried without O_CREAT first, so
// that only a file that was missing is shared with the operators.
DiskFile::DiskFile(std::string path, Missing missing)
    : path_{std::move(path)}, descriptor_{::open(path_.c_str(), O_RDWR | O_CLOEXEC | O_NOFOLLOW)}
{
    if (descriptor_ < 0 && errno == ENOENT && missing == Missing::create) {
        descriptor_ = ::open(path_.c_str(), O_RDWR | O_CLOEXEC | O_NOFOLLOW | O_CREAT, 0666);
        if (descriptor_ >= 0)
            share_with_operators(path_);
    }
    if (descriptor_ < 0)
        refuse("Nie mox`na otworzyc` pliku"_t, path_);
}

DiskFile::~DiskFile()
{
    ::close(descriptor_);
}

// The content is written and flushed under a name with the process number, as in name.412, and
// only then linked to its real name. So nobody sees half a file under that name, and link() fails
// with EEXIST where a rename would replace the file that is there.
bool DiskFile::create(const std::string& path, std::string_view content)
{
    const std::string whole = path + '.' + std::to_string(::getpid());
    ::unlink(whole.c_str()); // whatever lies there is not ours
    {
        DiskFile file{whole, Missing::create};
        file.write(0, content);
        file.flush();
    }
    const bool made = ::link(whole.c_str(), path.c_str()) == 0;
    // The unlink() may change errno, which is still needed to tell EEXIST from a real failure.
    const int error = errno;
    ::unlink(whole.c_str());
    errno = error;
    if (!made && errno != EEXIST)
        refuse("Nie mox`na utworzyc` pliku"_t, path);
    return made;
}

struct stat DiskFile::status() const
{
    struct stat found;
    if (::fstat(descriptor_, &found) != 0)
        refuse("Nie mox`na odczytac` pliku"_t, path_);
    return found;
}

// Not from its status, which would ask for its time too: see TableFiles::untouched.
std::uint64_t DiskFile::size() const
{
    // This moves the file position, which does no harm as pread() and pwrite() ignore it.
    const off_t end = ::lseek(descriptor_, 0, SEEK_END);
    if (end < 0)
        refuse("Nie mox`na odczytac` pliku"_t, path_);
    return static_cast<std::uint64_t>(end);
}

std::size_t DiskFile::read(std::uint64_t offset, char* target, std::size_t length) const
{
    std::size_t done = 0;
    while (done < length) {
        const auto got = ::pread(descriptor_, target + done, length - done, static_cast<off_t>(offset + done));
        // Nothing more to read means the end of the file; a shorter piece than asked for only
        // means another round.
        if (got == 0)
            break;
        if (got > 0)
            done += static_cast<std::size_t>(got);
        else if (errno != EINTR)
            refuse("Nie mox`na odczytac` pliku"_t, path_);
    }
    return done;
}

std::string DiskFile::read(std::uint64_t offset, std::size_t length) const
{
    std::string bytes(length, '\0');
    bytes.resize(read(offset, bytes.data(), length));
    return bytes;
}

bool DiskFile::removed() const
{
    // A renamed file still has a name and does not count as removed.
    return status().st_nlink == 0;
}

// Asks for the identity alone: a full stat() would read the file's time too; see TableFiles::untouched.
std::optional<DiskFile::Identity> DiskFile::identity_of(int descriptor, const char* name)
{
    struct statx found;
    // An empty name asks about the descriptor itself; a path is asked without following a link. No
    // answer gives an empty identity.
    if (::statx(descriptor, name, AT_EMPTY_PATH | AT_SYMLINK_NOFOLLOW, STATX_INO, &found) != 0)
        return {};
    return Identity{found.stx_dev_major, found.stx_dev_minor, found.stx_ino};
}

void DiskFile::expect_in_place() const
{
    // An open file keeps its identity, so its own is asked once, but the name's every time. A name
    // that leads nowhere gives an empty identity, which differs from a known one.
    if (!identity_)
        identity_ = identity_of(descriptor_, "");
    if (identity_of(AT_FDCWD, path_.c_str()) != identity_)
        refuse_replaced(path_);
}

void DiskFile::write(std::uint64_t offset, std::string_view bytes)
{
    while (!bytes.empty()) {
        const auto written = ::pwrite(descriptor_, bytes.data(), bytes.size(), static_cast<off_t>(offset));
        if (written < 0 && errno != EINTR)
            refuse("Nie mox`na zapisac` pliku"_t, path_);
        // The disk may take only a part; the rest goes on from where it stopped.
        if (written > 0) {
            bytes.remove_prefix(static_cast<std::size_t>(written));
            offset += static_cast<std::uint64_t>(written);
        }
    }
}

// Head and text go out in one call, which returns when both are on the disk. Only the full length
// counts as success; after a failure or a partial write both are written again from the start and
// flushed.
void DiskFile::write_through(std::uint64_t offset, std::string_view head, std::string_view text)
{
    const iovec parts[] = {{const_cast<char*>(head.data()), head.size()}, {const_cast<char*>(text.data()), text.size()}};
    if (std::cmp_equal(::pwritev2(descriptor_, parts, 2, static_cast<off_t>(offset), RWF_DSYNC), head.size() + text.size()))
        return;
    write(offset, head); // interrupted, or a disk that cannot do it at once
    write(offset + head.size(), text);
    flush();
}

// The room is not taken: that would change the time of the file.
void DiskFile::expect_room(std::uint64_t size)
{
    constexpr std::uint64_t more = 1 << 20;
    if (size <= roomy_)
        return;
    const std::uint64_t from = this->size();
    struct statvfs disk;
    // The growth and a further 1 MiB must be free: to go from 9 to 10 MiB takes 2 MiB. Nothing is
    // reserved, so a later write may still fail. If the disk cannot be asked, the write is left to
    // find out.
    if (size > from && ::fstatvfs(descriptor_, &disk) == 0 && disk.f_bavail * disk.f_frsize < size - from + more) {
        errno = ENOSPC;
        refuse("Nie mox`na zapisac` pliku"_t, path_);
    }
    // Half of the margin is granted in advance, so small growth does not ask the disk each time:
    // after 10 MiB, nothing is asked up to 10.5.
    roomy_ = std::max(size, from) + more / 2;
}

void DiskFile::flush() const
{
    if (::fdatasync(descriptor_) != 0)
        refuse("Nie mox`na zapisac` pliku"_t, path_);
}

void DiskFile::flush_name() const
{
    // The slash stays in the name, so that a file in the root folder gives / and not an empty
    // path.
    const int folder = ::open(path_.substr(0, path_.rfind('/') + 1).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) // one may be allowed to use a folder without listing it
        return;
    ::fsync(folder);
    ::close(folder);
}

void DiskFile::shorten(std::uint64_t size)
{
    if (::ftruncate(descriptor_, static_cast<off_t>(size)) != 0)
        refuse("Nie mox`na zapisac` pliku"_t, path_);
}

std::int64_t DiskFile::time() const
{
    const timespec changed = status().st_mtim;
    return changed.tv_sec * 1'000'000'000 + changed.tv_nsec;
}

bool DiskFile::hold(std::uint64_t from, std::uint64_t count, Hold how) const
{
    // Locks of this kind belong to the open file and not to the process, so two objects in one
    // process can stand in each other's way. They require l_pid to be zero, which the empty braces
    // see to.
    struct flock lock = {};
    lock.l_type = how == Hold::none ? F_UNLCK : how == Hold::shared ? F_RDLCK : F_WRLCK;
    lock.l_whence = SEEK_SET;
    lock.l_start = static_cast<off_t>(from);
    lock.l_len = static_cast<off_t>(count);
    // Does not wait: a stranger's lock gives an answer at once.
    if (::fcntl(descriptor_, F_OFD_SETLK, &lock) == 0)
        return true;
    // Giving back must not throw, since an exception leaving a destructor would end the program.
    if (how != Hold::none && errno != EAGAIN && errno != EACCES) // destructors give locks back
        refuse("Nie mox`na zablokowac` pliku"_t, path_);
    return false;
}

}
