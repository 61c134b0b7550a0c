#include "platform/files/process.h"

#include "platform/files/files.h"

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <optional>
#include <set>
#include <sstream>

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

namespace dorva {

namespace {

// The full name, or none. Relative entries of PATH are passed over: they would lead into the data.
std::string system_command(const std::string& name)
{
    if (name.find('/') != name.npos)
        return name.starts_with('/') ? name : "";
    const char* const path = std::getenv("PATH");
    for (const std::string& folder : split(path ? path : "/usr/bin:/bin", ":"))
        if (folder.starts_with('/') && ::access((folder + '/' + name).c_str(), X_OK) == 0)
            return folder + '/' + name;
    return {};
}

// Stops the processes that are in the session of `leader` or were started by one of `family`, and adds them to it. False when
// there was none.
bool stop_relatives(pid_t leader, std::set<pid_t>& family)
{
    const std::size_t known = family.size();
    std::error_code ignored;
    for (std::filesystem::directory_iterator entry{"/proc", ignored}; entry != end(entry); entry.increment(ignored)) {
        std::string status; // "ID (NAME) STATE PARENT GROUP SESSION ..."
        std::getline(std::ifstream{entry->path() / "stat"}, status);
        std::istringstream behind_name{status.substr(status.rfind(')') + 1)};
        char state = 0;
        pid_t parent = 0, group = 0, session = 0;
        const pid_t process = std::atoi(status.c_str());
        if (behind_name >> state >> parent >> group >> session && (session == leader || family.contains(parent)) &&
            family.insert(process).second)
            ::kill(process, SIGSTOP);
    }
    return family.size() > known;
}

// A started program, which leads a session of its own. It does not outlive this object.
class Child {
public:
    explicit Child(pid_t id) : id_{id}, end_{static_cast<int>(::syscall(SYS_pidfd_open, id, 0)), POLLIN, 0} {}
    Child(const Child&) = delete;
    Child& operator=(const Child&) = delete;

    ~Child()
    {
        if (!has_ended_) {
            std::set<pid_t> family;
            while (stop_relatives(id_, family)) { // a stopped process starts no more
            }
            family.insert(-id_);
            for (const pid_t process : family)
                ::kill(process, SIGKILL);
            exit_code(); // a process that hangs in the kernel is not waited for
        }
        ::close(end_.fd);
    }

    // Waits a moment for the end; none while the program still runs.
    std::optional<int> exit_code()
    {
        ::poll(&end_, 1, 50);
        int state = 0;
        const pid_t ended = ::waitpid(id_, &state, WNOHANG);
        if (ended == 0)
            return {};
        has_ended_ = true;
        return ended < 0 ? program_not_started : WIFEXITED(state) ? WEXITSTATUS(state) : 128 + WTERMSIG(state);
    }

private:
    const pid_t id_;
    pollfd end_;
    bool has_ended_ = false;
};

}

int run_program(std::string_view program, const Lines& arguments, std::string_view folder, const std::function<bool()>& gives_up)
{
    const std::string place = real_path(folder);
    std::string name = folder.empty() ? system_command(std::string{program}) : real_path(place + '/' + std::string{program});
    if (name.empty())
        return program_not_started;

    std::vector<char*> words{name.data()};
    Lines copies = arguments;
    for (auto& argument : copies)
        words.push_back(argument.data());
    words.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addchdir_np(&actions, place.c_str());
    posix_spawn_file_actions_addopen(&actions, 0, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_adddup2(&actions, 0, 1);
    posix_spawn_file_actions_adddup2(&actions, 0, 2);
    posix_spawn_file_actions_addclosefrom_np(&actions, 3); // open tables and their locks stay ours
    posix_spawnattr_t own_session;
    posix_spawnattr_init(&own_session);
    posix_spawnattr_setflags(&own_session, POSIX_SPAWN_SETSID);
    pid_t id = 0;
    const int failure = posix_spawn(&id, name.c_str(), &actions, &own_session, words.data(), environ);
    posix_spawnattr_destroy(&own_session);
    posix_spawn_file_actions_destroy(&actions);
    if (failure)
        return program_not_started;

    Child child{id};
    do {
        if (const std::optional<int> code = child.exit_code())
            return *code;
    } while (!gives_up || !gives_up());
    return program_interrupted;
}

}
