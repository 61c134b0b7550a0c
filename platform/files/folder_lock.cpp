#include "platform/files/folder_lock.h"

#include "platform/files/files.h"

#include <map>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace dorva {

FolderLock::FolderLock(std::string_view folder)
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
    if (::flock(descriptor, LOCK_EX | LOCK_NB) == 0)
        locked[path] = held_ = open;
}

}
