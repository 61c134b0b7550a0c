#include "platform/files/process.h"

#include "platform/files/files.h"

#include <cerrno>
#include <cstdlib>

#include <fcntl.h>
#include <spawn.h>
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

}

int run_program(std::string_view program, const Lines& arguments, std::string_view folder)
{
    const std::string place = real_path(folder);
    std::string name = folder.empty() ? system_command(std::string{program}) : real_path(place + '/' + std::string{program});
    if (name.empty())
        return -1;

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
    pid_t child = 0;
    const int failure = posix_spawn(&child, name.c_str(), &actions, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (failure)
        return -1;

    int state = 0;
    while (waitpid(child, &state, 0) < 0)
        if (errno != EINTR)
            return -1;
    return WIFEXITED(state) ? WEXITSTATUS(state) : 128 + WTERMSIG(state);
}

}
