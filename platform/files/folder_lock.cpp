#include "platform/files/folder_lock.h"

#include "platform/files/files.h"

#include <map>
#include <thread>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace dorva {

FolderLock::FolderLock(std::string_view folder, std::chrono::milliseconds patience)
{
    static std::map<std::string, std::weak_ptr<void>> locked;
    const std::string path = real_path(folder);
    held_ = locked[path].lock();
    if (held_)
        return;
    const int descriptor = ::open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor < 0)
        return;
    const std::shared_ptr<void> open{&locked, [descriptor](void*) { ::close(descriptor); }};
    const auto end = std::chrono::steady_clock::now() + patience;
    while (::flock(descriptor, LOCK_EX | LOCK_NB) != 0) {
        if (std::chrono::steady_clock::now() >= end)
            return;
        std::this_thread::sleep_for(std::chrono::milliseconds{2});
    }
    locked[path] = held_ = open;
}

}
