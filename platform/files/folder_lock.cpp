/*
 * Locks folders with flock(): exclusively for a FolderLock, shared for the folder that this
 * station works in. A lock lasts while its descriptor is open, so closing it or the program's end
 * releases it. Asking about other stations drops this station's shared lock for a moment and then
 * takes it again.
 */
#include "platform/files/folder_lock.h"

#include "platform/files/files.h"

#include <cerrno>
#include <map>
#include <thread>
#include <utility>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace dorva {

namespace {

int open_folder(const std::string& path)
{
    return ::open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

int workplace = -1; // the folder that this station works in, open and with a shared lock

}

FolderLock::FolderLock(std::string_view folder, std::chrono::milliseconds patience)
{
    // Weak, so that the last FolderLock releases the folder. Further ones share its descriptor,
    // since flock() on a second one would be refused even within this program.
    static std::map<std::string, std::weak_ptr<void>> locked;
    const std::string path = real_path(folder);
    held_ = locked[path].lock();
    if (held_)
        return;
    const int descriptor = open_folder(path);
    if (descriptor < 0)
        return;
    // Closes the descriptor on every way out, also when patience runs out.
    const std::shared_ptr<void> open{&locked, [descriptor](void*) { ::close(descriptor); }};
    const auto end = std::chrono::steady_clock::now() + patience;
    while (::flock(descriptor, LOCK_EX | LOCK_NB) != 0) {
        if (std::chrono::steady_clock::now() >= end)
            return;
        std::this_thread::sleep_for(std::chrono::milliseconds{2});
    }
    locked[path] = held_ = open;
}

void work_in_folder(std::string_view folder)
{
    const int entered = open_folder(real_path(folder));
    ::flock(entered, LOCK_SH); // waits at most for the moment of another station's question
    ::close(std::exchange(workplace, entered));
}

bool another_station_works_in(std::string_view folder)
{
    const int asked = open_folder(real_path(folder));
    if (asked < 0)
        return false;
    ::flock(workplace, LOCK_UN); // or this station would find itself
    const bool is_used = ::flock(asked, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    ::close(asked);
    ::flock(workplace, LOCK_SH);
    return is_used;
}

}
